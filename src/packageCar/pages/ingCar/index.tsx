/*
 * Shows the time between a driver's acceptance and the start of the ride. The order's status, read
 * from the store that `olderTripPage` passes in, picks the banner and the news, while cancelling
 * goes back to the store through `showCancel`.
 */
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import { ArrivedBanner, ComingBanner, OlderDriver, olderTripPage } from '~/components/cars/older/olderParts'
import { SafetyTip } from '~/components/cars/ride/rideParts'
import { staffNames } from '~/services/cars/booking/carBooking'
import { inCarStep } from '~/services/cars/older/olderSteps'
import { joined } from '~/services/core/values/wording'

export default olderTripPage({ title: '车辆抵达出发地进行中', step: inCarStep }, function CarIngIndex({ store }) {
  const { order, car, searchStorage } = store
  const { distances } = store.map
  // Undefined until the order is there, which makes both flags below false and leaves only the
  // safety tip in the panel.
  const status = order?.OrderDetail.status
  const isThere = status === 'driverArrived'
  const isComing = status === 'dispatched' || status === 'driverStartService'
  // The second text is also the value for any other status, but the panel shows it only while one
  // of the two flags holds.
  const news = isThere ? '司机已到达您的出发地,请前往指定地点' : '司机正在火速前往您的出发地 请耐心等候'
  // The map keeps just the first marker, plus the car once its position is known. The banner of a
  // coming car waits for `distances`.
  return (
    <MapScreen
      title="车辆抵达出发地进行中"
      map={<MapH5 markers={[...searchStorage.Markers.slice(0, 1), ...(car ? [car] : [])]} />}
      banner={
        isThere ? (
          <ArrivedBanner />
        ) : (
          isComing && distances && <ComingBanner minutes={distances.min} distance={distances.km} />
        )
      }
    >
      <MapPanel>
        <SafetyTip isInCar={false} />
        {order && (isThere || isComing) && (
          <>
            <div>
              <b>{joined('-', order.OrderDetail.supplierName, news)}</b>
              <p>乘车人: {staffNames(searchStorage.staff)}</p>
            </div>
            <OlderDriver driver={order.DriverDetail} onCancel={() => store.showCancel(true)} />
          </>
        )}
      </MapPanel>
    </MapScreen>
  )
})
