/*
 * Sums up the booked stay. The hotel, days and terms come from the store's fixed props, while the
 * head count follows the entries. IsContrPolicy governs both the tag beside the name and the
 * explanation below, so they appear together; it is false for a private stay.
 */
import { observer } from 'mobx-react-lite'
import { CancelRule } from '~/components/hotels/CancelRule'
import { FactLine } from '~/components/hotels/FactLine'
import { StayDays } from '~/components/hotels/StayDays'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { paymentText, violationText } from '~/services/hotels/rateTexts'
import styles from './booking.module.css'
import type { Hotel } from './Hotel'

/** What is booked: the hotel, the days, the room and its terms. */
export const RoomCard = observer(({ store }: { store: Hotel }) => {
  // The store leaves props unobserved, so replacing a value inside them would not redraw the card.
  const { detail, data, param } = store.props
  const { RoomName, BreakFast, BedList, RoomInfo } = data
  // Counts the guests over all rooms: rooms with 2 and 1 give 3. Before the rooms are filled the
  // count is 0, so the searched numbers stand in, 2 rooms with 1 adult giving 2. It takes || here,
  // since ?? would keep the 0.
  const guests = store.entries.roomInfos.flat().length || param.RoomCount * param.Adult
  // Breakfast needs both the flag and a number above 0; otherwise the room is worded as without
  // it. The bed and the window may be undefined in the list of facts.
  return (
    <Card className={styles.room}>
      <h2>
        {detail.HotelName}{' '}
        {store.IsContrPolicy && (
          <Tag tone="amber" className={styles.tag}>
            超标
          </Tag>
        )}
      </h2>
      <StayDays stay={param} unit="日" night={['今天凌晨', '今天中午']} />
      <p>
        房型介绍: {RoomName}（{paymentText(data)}）
      </p>
      <FactLine
        className={styles.facts}
        facts={[
          BreakFast?.BreakFast && BreakFast.BreakFastNum > 0 ? `${BreakFast.BreakFastNum}份早餐` : '不含早餐',
          BedList?.[0]?.Name,
          `${param.RoomCount}间 ${guests}人`,
          RoomInfo?.Window,
        ]}
      />
      <div className={styles.terms}>
        <CancelRule rate={data} />
        {store.IsContrPolicy && (
          <DescribePopup
            title="违反政策说明"
            className={styles.breach}
            content={violationText(data)}
            renderContent={
              <>
                违反政策 <Iconfont icon="info" />
              </>
            }
          />
        )}
      </div>
    </Card>
  )
})
