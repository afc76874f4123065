/*
 * Renders the part of the product page that explains a special sale. ProContent watches the store
 * and chooses one of three results: the presale card, the group buy card with its participants, or
 * nothing. The participants only show data; tapping anywhere on the group card calls joinGroup.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { RichText } from '~/components/kit/text/RichText'
import { GroupSteps } from '~/components/tours/GroupSteps'
import { RuledTitle } from '~/components/tours/RuledTitle'
import { faceUrl } from '~/services/company/faces'
import { formatTime } from '~/services/core/values/dates'
import { isWhiteSpace } from '~/services/core/values/formatHtml'
import type { Presale, TeamBuyParticipant } from '~/services/methods/travel'
import { period } from '~/services/tours/sales'
import { missingIn } from '~/services/tours/travelProduct'
import styles from './ProContent.module.css'
import type { TravelDetailStore } from './TravelDetailStore'

function Advance({ presale }: { presale: Presale }) {
  // Starts folded. Folding only adds a style class, so the whole description is rendered either
  // way.
  const [advanceDescShow, setShown] = useState(false)
  // The default covers a missing description, so that isWhiteSpace gets a string. A blank one
  // hides the heading and its button too.
  const { Description = '' } = presale
  return (
    <Card>
      <RuledTitle>限时抢购</RuledTitle>
      <div className={styles.row}>
        <Iconfont icon="clock" size={26} color="var(--coral)" />
        <div className={styles.periods}>
          <p>抢购日期：{period(presale.StartDate, presale.EndDate)}</p>
          <p>预约日期：{period(presale.BookingStartDate, presale.BookingEndDate)}</p>
        </div>
      </div>
      {!isWhiteSpace(Description) && (
        <>
          <div className={styles.head}>
            <h3>预售说明</h3>
            <Button kind="link" onClick={() => setShown(!advanceDescShow)}>
              {advanceDescShow ? '收起' : '查看更多'}
              <Iconfont icon={advanceDescShow ? 'arrow-up' : 'arrow-down'} />
            </Button>
          </div>
          <RichText content={Description} className={classes(styles.description, !advanceDescShow && styles.short)} />
        </>
      )}
    </Card>
  )
}

/**
 * PersonQty is raised by one before it is compared with the size of the group: with a size of 3
 * and a PersonQty of 2, missingIn gets 3 and 3. The row reads "拼团成功" when the result is 0,
 * otherwise "参团".
 */
const Participant = ({ BookerName, ImgUrl, CreateDate, TeamBuyPersonQty, PersonQty }: TeamBuyParticipant) => (
  <li className={classes(styles.row, styles.participant)}>
    <Face url={faceUrl(ImgUrl)} />
    <span className={styles.name}>{BookerName}</span>
    <small>
      {formatTime(CreateDate, 'YYYY-MM-DD HH:mm')}{' '}
      {missingIn(TeamBuyPersonQty, PersonQty + 1) === 0 ? '拼团成功' : '参团'}
    </small>
  </li>
)

/** The description of a presale or a group buy. */
export const ProContent = observer(({ store, joinGroup }: { store: TravelDetailStore; joinGroup: () => void }) => {
  // A loaded presale comes first, even if isGroup is set as well.
  if (store.presale.value) return <Advance presale={store.presale.value} />
  if (!store.isGroup) return null
  // Participants that have not arrived count as an empty list: the title and the list stay away,
  // but the steps show and the card can be tapped. Rows are keyed by their place, so a reordered
  // list reuses them by position.
  const participants = store.participants.value ?? []
  return (
    <Card
      title={participants.length > 0 ? '以下小伙伴正在参与拼团活动' : undefined}
      rightContent={<Iconfont />}
      onClick={joinGroup}
    >
      {participants.length > 0 && (
        <ul className={styles.participants}>
          {participants.map((participant, place) => (
            <Participant key={place} {...participant} />
          ))}
        </ul>
      )}
      <GroupSteps />
    </Card>
  )
})
