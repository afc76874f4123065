/*
 * Draws the stays of one order, each as three cards: the hotel, the days and room, and the guests.
 * The exported component reads the stays and the hotel address from the store and makes one set of
 * cards per stay. It leaves out cancelled stays, except the first, which is drawn whatever its
 * status. The wording comes from stayTexts, while pictures, guests and popups are handled here.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { HotelMap } from '~/components/hotels/HotelMap'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { ActionSheet } from '~/components/kit/popups/ActionSheet'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { RichText } from '~/components/kit/text/RichText'
import { makePhoneCall } from '~/platform/phoneCall'
import { settings } from '~/platform/settings'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { BookedStay } from '~/services/afterSales/order/hotelView'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { sensitiveInfoToHide } from '~/services/core/values/mask'
import styles from './sections.module.css'
import { stayTexts } from './stayTexts'

interface StayProps {
  stay: BookedStay
  /**
   * True when the order has more than one stay. Cancelled stays count too, so two stays of which
   * the second is cancelled still show the tag on the first.
   */
  showsTag: boolean
  /**
   * One address for the whole order, handed to each stay alike. Without a HotelName in it the map
   * button is not drawn.
   */
  address: OrderDetailStore['hotelAddress']
}

/**
 * Not an observer itself: it redraws when its parent does or when its own popup changes, so
 * observable values it depends on should be read in the parent.
 */
function StayCards({ stay, showsTag, address }: StayProps) {
  // A single value for both popups, so a stay can have at most one of them open; undefined means
  // none.
  const [popup, setPopup] = useState<'phones' | 'map'>()
  // Each entry of phones is both the line shown in the sheet and the number dialled, so it must
  // stay a plain number.
  const { tag, intro, phones, checkIn, checkOut, room, facts, arrival } = stayTexts(stay)
  const close = () => setPopup(undefined)
  // Missing addresses drop out and the rest become CSS layers, the first on top:
  // url("a.jpg"),url("b.jpg") shows b.jpg wherever a.jpg fails to load. JSON.stringify adds the
  // quotes and escapes those inside an address.
  const picture = [stay.HotelImg, settings.defaultHotelPicture].flatMap((url) =>
    url ? `url(${JSON.stringify(url)})` : [],
  )
  // Guests are numbered by their place in HotelRoomFee, counted from 1, so the first entry reads
  // 房间1入住人. Mobile numbers are masked before they are shown.
  return (
    <>
      <Card rows>
        <div className={styles.hotel}>
          <span className={styles.picture} style={{ backgroundImage: picture.join() }} />
          <div>
            {showsTag && tag && <Tag>{tag}</Tag>}
            <h2>
              {stay.HotelCName} <DescribePopup title="酒店简介" content={intro} className={styles.link} />
            </h2>
            <p className={styles.caption}>{stay.HotelAddress}</p>
          </div>
        </div>
        <div className={styles.ways}>
          {phones.length > 0 && (
            <button type="button" className={styles.link} onClick={() => setPopup('phones')}>
              <Iconfont icon="phone-hotline" size={16} /> 联系酒店
            </button>
          )}
          {address?.HotelName && (
            <button type="button" className={styles.link} onClick={() => setPopup('map')}>
              <Iconfont icon="address" size={16} /> 查看地图
            </button>
          )}
        </div>
      </Card>
      <Card title="入住信息" rows>
        <div className={styles.part}>
          <p className={styles.title}>
            <Tag tone="green">住</Tag> <strong>{checkIn}</strong>
          </p>
          <p className={styles.title}>
            <Tag>离</Tag> <strong>{checkOut}</strong>
          </p>
        </div>
        <div className={styles.part}>
          <p>{room}</p>
          <p className={styles.caption}>{facts}</p>
          {stay.EI && <RichText className={styles.caption} content={`取消规则:${stay.EI}`} />}
        </div>
      </Card>
      <Card title="入住人" rows>
        {stay.HotelRoomFee.map(({ HotelDetailID, DisplayPassengerName, ContactMobile }, place) => (
          <div key={HotelDetailID} className={styles.part}>
            <Facts
              facts={[
                [`房间${place + 1}入住人：`, DisplayPassengerName ?? ''],
                ['手机号码：', sensitiveInfoToHide(ContactMobile)],
              ]}
            />
          </div>
        ))}
        {arrival && (
          <div className={styles.part}>
            <Facts facts={[['预计到店：', arrival]]} />
          </div>
        )}
      </Card>
      {popup === 'phones' && (
        <ActionSheet
          vertical
          listItem={phones.map((title) => ({ title, onClick: () => makePhoneCall(title) }))}
          onClose={close}
        />
      )}
      {popup === 'map' && address && <HotelMap info={address} onClose={close} />}
    </>
  )
}

/** The stays of the order: hotel, days and room, guests. */
export const HotelInfo = observer(({ store: { hotelInfo, hotelAddress } }: { store: OrderDetailStore }) => (
  <>
    {hotelInfo.map(
      (stay, place) =>
        (place === 0 || stay.CustomerDocStatusID !== OrderStatus.Cancelled) && (
          <StayCards key={stay.PSOID} stay={stay} showsTag={hotelInfo.length > 1} address={hotelAddress} />
        ),
    )}
  </>
))
