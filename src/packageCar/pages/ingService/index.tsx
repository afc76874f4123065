/*
 * Follows a ride from its start to its payment on one screen, with the order's status as the
 * switch. While 'inService' the panel shows the trip and the driver, at 'endService' a note that
 * the fare is being settled, and at 'completed' or 'payed' the bill. Both panels get the store and
 * an order that is sure to exist, because the page renders them only once it is loaded.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import { ArrivalBanner, OlderDriver, olderTripPage } from '~/components/cars/older/olderParts'
import { CarPay } from '~/components/cars/ride/CarPay'
import { RideActions, RideFare, RideHead, SafetyTip } from '~/components/cars/ride/rideParts'
import { Button } from '~/components/kit/buttons/Button'
import { Tips } from '~/components/kit/display/Tips'
import { staffNames } from '~/services/cars/booking/carBooking'
import { kilometres } from '~/services/cars/map/mapPieces'
import { inServiceStep, openPaySuccess } from '~/services/cars/older/olderSteps'
import type { WaitStore } from '~/services/cars/older/WaitStore'
import { RidePayment } from '~/services/cars/ride/RidePayment'
import { rideTime } from '~/services/cars/ride/rides'
import { chinaNow } from '~/services/core/values/dates'
import { joined } from '~/services/core/values/wording'
import type { Ride } from '~/services/methods/cars'

interface PanelProps {
  store: WaitStore
  order: Ride
}

/**
 * A missing or zero distance gives the text '0', so the sentences around it stay whole.
 */
const lengthOf = ({ estimateDistance }: Ride['OrderDetail']) => (estimateDistance ? kilometres(estimateDistance) : '0')

function Riding({ store, order: { OrderDetail: ride, DriverDetail, PriceDetail } }: PanelProps) {
  const { driverArrivedTime, estimateDuration } = ride
  // The time of the driver's arrival is taken in milliseconds and the duration in minutes: 20
  // minutes add 1,200,000. Without a duration the text is empty, and the clause about the arrival
  // drops out below.
  const arrival = estimateDuration ? rideTime(Number(driverArrivedTime) + estimateDuration * 60_000, 'HH:mm') : ''
  return (
    <>
      <RideHead title={joined('-', ride.supplierName, '车辆行驶中')}>
        <p>乘车人: {staffNames(store.searchStorage.staff)}</p>
        <p>车辆正前往{ride.endAddress?.AddressDetail}</p>
        <p>
          全程{lengthOf(ride)}公里{arrival && `，预计到达时间${arrival}`}
        </p>
        {PriceDetail && (
          <p>
            费用：<b>￥{PriceDetail.TotalPrice}</b>
          </p>
        )}
      </RideHead>
      <OlderDriver driver={DriverDetail} onCancel={() => store.showCancel(true)} />
    </>
  )
}

const Bill = observer(function Bill({ store, order: { OrderDetail: ride, PriceDetail } }: PanelProps) {
  // The initializer makes one `RidePayment` for the life of the bill. Made afresh in each render,
  // it would lose the `checkOrder` that opens the payment.
  const [payment] = useState(() => new RidePayment())
  // The real duration goes first; the estimate serves only when that is null or undefined.
  const minutes = ride.duration ?? ride.estimateDuration
  // A bill without price details still appears, with '--' for the total. Paying is tied to the
  // order id in `searchStorage`, and the success page opens from the callback, not from the tap
  // itself.
  return (
    <>
      <p>{joined(' ', ride.supplierName, `全程 ${lengthOf(ride)} 公里`, minutes && `耗时 ${minutes} 分钟`)}</p>
      <RideFare total={`${PriceDetail?.TotalPrice ?? '--'}元`} fees={PriceDetail?.PriceList} foldText="收起明细" />
      <RideActions>
        <Button onClick={() => payment.pay({ rideId: store.searchStorage.orderId }, () => openPaySuccess(store))}>
          马上支付
        </Button>
      </RideActions>
      {payment.checkOrder && <CarPay data={payment.checkOrder} close={payment.close} />}
    </>
  )
})

export default olderTripPage(
  { title: '打车进行中', track: '打车进行中', step: inServiceStep },
  function CarIngServiceIndex({ store }) {
    const { order, car } = store
    const { Markers } = store.searchStorage
    // These figures drive the banner alone. Its arrival time counts from now, so 15 minutes at
    // 14:50 give 15:05, whereas the panel counts from the driver's arrival; the two can differ.
    const { distances } = store.map
    const status = order?.OrderDetail.status
    const isRiding = status === 'inService'
    // During the ride the map shows the car and the second marker, leaving out the starting point.
    // Before the car's position is known, and once the ride is over, all markers are shown.
    return (
      <MapScreen
        title="打车进行中"
        map={<MapH5 markers={isRiding && car ? [car, ...Markers.slice(1, 2)] : Markers} />}
        banner={
          isRiding && (
            <ArrivalBanner
              time={distances ? chinaNow().add(distances.m, 'minute').format('HH:mm') : ''}
              title={`正前往${order?.OrderDetail.endAddress?.Address ?? '终点'}`}
            >
              {distances && `距离终点${distances.km},预计行驶${distances.min}`}
            </ArrivalBanner>
          )
        }
      >
        <MapPanel>
          <SafetyTip isInCar />
          {order && isRiding && <Riding store={store} order={order} />}
          {status === 'endService' && <Tips text="行程已结束，正在结算费用" />}
          {order && (status === 'completed' || status === 'payed') && <Bill store={store} order={order} />}
        </MapPanel>
      </MapScreen>
    )
  },
)
