/*
 * Shows the trip while a car is being booked. The wrapper supplies the store: its searchStorage
 * gives the start, the offers, the travellers and the departure, and its order, once there is one,
 * picks the banner. Cancelling only asks the store to show its cancel question.
 */
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import styles from '~/components/cars/older/older.module.css'
import { ArrivalBanner, ArrivedBanner, ComingBanner, olderTripPage } from '~/components/cars/older/olderParts'
import { RideActions, RideHead } from '~/components/cars/ride/rideParts'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { LEAVE_NOW, staffNames } from '~/services/cars/booking/carBooking'
import { metresText } from '~/services/cars/map/mapPieces'
import { waitingStep } from '~/services/cars/older/olderSteps'
import { chinaNow, formatTime } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import { joined } from '~/services/core/values/wording'
import type { Ride } from '~/services/methods/cars'

/**
 * LEAVE_NOW is a marker and not a time, so it is shown as it is and never reaches the formatter. A
 * time on 6 May at 08:30 starts with "05 月 06 日 08:30", and a weekday such as 周一 becomes 星期一.
 */
const departureText = (time: string) =>
  time === LEAVE_NOW ? time : `${formatTime(time, 'MM 月 DD 日 HH:mm')} ${weekdayOf(time).replace('周', '星期')}`

/** The banner is shown only until the page for the ride's next status has opened. */
function bannerOf({ status, duration = 0, estimateDistance = 0, endAddress }: Ride['OrderDetail']) {
  // The defaults above replace undefined but not null, so a missing distance is worded as 0
  // metres.
  const distance = metresText(estimateDistance)
  if (status === 'driverArrived') return <ArrivedBanner />
  if (status === 'dispatched' || status === 'driverStartService')
    return <ComingBanner minutes={`${duration}分钟`} distance={distance} />
  // A status not handled up to here has no banner.
  if (status !== 'inService') return undefined
  // The arrival time is counted from the moment of rendering: at 14:30 with 18 minutes left it
  // reads 14:48, and a later render with the same duration moves it on.
  return (
    <ArrivalBanner
      time={chinaNow().add(duration, 'minute').format('HH:mm')}
      title={`正前往${endAddress?.Address ?? '终点'}`}
    >
      {`全程${distance},预计行驶${duration}分钟`}
    </ArrivalBanner>
  )
}

export default olderTripPage({ title: '填写资料', step: waitingStep }, function CarWaitIndex({ store }) {
  // Only the first marker, taken as the start, goes on the map. Slicing instead of indexing keeps
  // an empty list empty, and the spread leaves the stored marker without the callout.
  const { Markers, priceMarks, staff, departureDate } = store.searchStorage
  const callout = { content: `正在预约${priceMarks.length}种车型` }
  return (
    <MapScreen
      title="正在为您预约车辆"
      map={<MapH5 markers={Markers.slice(0, 1).map((start) => ({ ...start, callout }))} />}
      banner={store.order && bannerOf(store.order.OrderDetail)}
    >
      <MapPanel>
        <RideHead title="正在为您预约车辆" picture="red-loading.gif">
          <p>乘车人: {staffNames(staff)}</p>
          <p>{departureText(departureDate)}</p>
        </RideHead>
        <ul className={styles.offers}>
          {priceMarks.map(({ PriceMark, SupplierName, VehicleName }) => (
            <li key={PriceMark}>
              {joined(' • ', SupplierName, VehicleName)}
              <span className={styles.note}>
                <Iconfont icon="clock" /> 平均等待1分钟
              </span>
            </li>
          ))}
        </ul>
        <RideActions>
          <Button kind="second" onClick={() => store.showCancel(true)}>
            取消订单
          </Button>
        </RideActions>
      </MapPanel>
    </MapScreen>
  )
})
