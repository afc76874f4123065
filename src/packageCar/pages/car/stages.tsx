/*
 * Holds the panels for the stages of a ride, from calling to its end or cancellation. Each takes
 * the ride's details from `ride` and everything that arrives separately, such as the order, the
 * driver's position and the arrival time, from `page`. They are observers, so a late answer about
 * the order or the map redraws them without a new ride. Buttons go back to the page model, which
 * cancels, pays or leaves.
 */
import { observer } from 'mobx-react-lite'
import { DriverCard, RideActions, RideEnds, RideFare, RideHead, SafetyTip } from '~/components/cars/ride/rideParts'
import { Button } from '~/components/kit/buttons/Button'
import { Tag } from '~/components/kit/display/Tag'
import { Tips } from '~/components/kit/display/Tips'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { makePhoneCall } from '~/platform/phoneCall'
import { kilometres } from '~/services/cars/map/mapPieces'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { rideTime } from '~/services/cars/ride/rides'
import { joined } from '~/services/core/values/wording'
import type { Ride, RidePlace } from '~/services/methods/cars'
import type { CarIngIndex } from './CarIngIndex'
import styles from './car.module.css'
import { isReservation } from './RideMap'

/**
 * `ride` is the page's current order, already known to exist. A new answer replaces that object as
 * a whole, so nothing here may change it in place.
 */
interface StageProps {
  page: CarIngIndex
  ride: Ride
}

/**
 * Read once when the module loads; a later change in globalData would not reach the pictures.
 */
const { imageDomain } = QlpCarApi.globalData

const cityAndPlace = (place?: RidePlace) => joined('-', place?.CityName, place?.Address)

/** Street address and name of a place. The address often ends in that name, which is then not repeated. */
const fullAddress = (place?: RidePlace) =>
  place?.AddressDetail?.endsWith(place.Address) ? place.AddressDetail : joined('', place?.AddressDetail, place?.Address)

/**
 * The order may arrive after the ride. Until then the offer count is 0 and the estimate is
 * missing, and both parts stay hidden.
 */
export const Calling = observer(function Calling({ page, ride: { OrderDetail: ride } }: StageProps) {
  const { estimateFee } = page.orderMessage
  // The tip for a ride booked ahead names this time twice, so it is left out when there is none.
  const departure = rideTime(ride.departureTime, 'MM月DD日 HH:mm')
  return (
    <>
      <RideHead title="全力呼叫中，请稍等…" picture="loading1.gif">
        <p className={styles.called}>
          {page.offerCount > 0 && (
            <span>
              已选<b>{page.offerCount}</b>个车型
            </span>
          )}
          {estimateFee && (
            <span>
              预估<b>{estimateFee}</b>元
            </span>
          )}
        </p>
      </RideHead>
      <RideEnds start={cityAndPlace(ride.startAddress)} end={cityAndPlace(ride.endAddress)} />
      {isReservation(ride) && departure && <Tips text={`${departure}出发，预约结果将在${departure}前短信告知`} />}
      <div className={styles.patience}>
        <img src={`${imageDomain}car-pic-two.png`} alt="" />
        <p>
          正在全力为您呼叫所选车型，请耐心等待
          <small>具体用车服务由第三方服务为您提供</small>
        </p>
      </div>
      <RideActions>
        <Button kind="second" onClick={() => page.showCancel(true)}>
          取消订单
        </Button>
      </RideActions>
    </>
  )
})

/**
 * The order of the cases matters. Being in the car comes first; an arrived driver comes before the
 * reservation, so that the arrival is told even if no position was ever received; a driver on the
 * way is what remains.
 */
const DrivenHead = observer(function DrivenHead({ page, ride: { OrderDetail: ride } }: StageProps) {
  const supplier = ride.supplierName && <Tag>{ride.supplierName}</Tag>
  // The two figures have different sources: the distance comes from the message saved with the
  // order, the arrival time from the last route on the map. Either may be missing. A route of 5
  // minutes read at 14:00 gives 14:05.
  if (page.stage === 'inCar') {
    const { distance } = page.orderMessage
    const { durationTime } = page.map
    return (
      <RideHead title="车辆行驶中" extra={supplier}>
        <p>
          车辆正在前往<b>{ride.endAddress?.Address}</b>
        </p>
        <p>
          {joined(
            '，',
            distance && `全程${kilometres(distance, 2)}公里`,
            durationTime && `预计到达时间 ${durationTime}`,
          )}
        </p>
      </RideHead>
    )
  }
  // Here the status is needed, because the stage does not tell an arrived driver from one who is
  // still coming.
  if (ride.status === 'driverArrived')
    return (
      <RideHead title="司机已经到达您的出发地" extra={supplier}>
        <p>
          司机已经到达请往指定点<b>{ride.startAddress?.Address}</b>
        </p>
      </RideHead>
    )
  // Turns false as soon as the map knows the driver's position, and the head then says that the
  // driver is coming.
  if (page.getIsBookingTypeStatus)
    return (
      <RideHead title="预约成功，等待司机出发">
        <p>
          <b>{rideTime(ride.departureTime, 'MM月DD日 HH:mm')}</b>出发 临近出发时间可查看司机位置
        </p>
      </RideHead>
    )
  // An empty street address falls back to the name of the place as well, hence `||` and not `??`.
  return (
    <RideHead title="司机正在赶来">
      <p>
        请尽快到<b>{ride.startAddress?.AddressDetail || ride.startAddress?.Address}</b>上车
      </p>
    </RideHead>
  )
})

/** Shows a ride that has a driver, who is coming, waiting or driving. */
export const Driven = observer(function Driven({ page, ride }: StageProps) {
  // The driver may be missing although the stage has one; then both the card and the call button
  // are left out.
  const { DriverDetail: driver, OrderDetail } = ride
  const { supplierName } = OrderDetail
  // Once the traveller sits in the car, the ride can no longer be cancelled from here.
  const isInCar = page.stage === 'inCar'
  return (
    <>
      <SafetyTip isInCar={isInCar} />
      <DrivenHead page={page} ride={ride} />
      {driver && (
        <DriverCard
          plate={driver.vehicleNo}
          lines={[
            joined(' · ', driver.vehicleColor, supplierName),
            joined(' · ', driver.driverScore && `${driver.driverScore}分`, driver.driverName),
          ]}
          caption={supplierName}
        />
      )}
      <RideActions>
        {!isInCar && (
          <Button kind="second" onClick={() => page.showCancel(true)}>
            取消订单
          </Button>
        )}
        {driver?.driverPhone && (
          <Button onClick={() => makePhoneCall(driver.driverPhone)}>
            <Iconfont icon="phone" /> 联系司机
          </Button>
        )}
      </RideActions>
    </>
  )
})

export const Ended = observer(function Ended({ page, ride: { OrderDetail: ride, PriceDetail: price } }: StageProps) {
  // A missing figure becomes NaN, which fails both comparisons below, so its text is dropped. A
  // distance of 0 hides the whole line, while a duration of 0 still counts.
  const [metres, minutes] = [Number(ride.distance), Number(ride.duration)]
  // The duration stands inside the line for the distance, so it is seen only if that is above 0.
  const took = minutes >= 0 && `耗时${QlpCarApi.displayTime(minutes)}`
  // A total of 0 is shown as 0; only a missing one becomes "--". The pay button waits for the
  // order, which can learn of the end later than the ride does.
  return (
    <>
      <RideHead title="行程已结束" picture="route-two.png">
        {metres > 0 && <p>{joined(' ', ride.supplierName, `全程 ${kilometres(metres, 2)}公里`, took)}</p>}
        <p className={styles.time}>{rideTime(ride.endServiceTime, 'YYYY-MM-DD HH:mm')}</p>
      </RideHead>
      {price && (
        <RideFare
          total={
            <>
              <small>￥</small>
              {price.TotalPrice ?? '--'}
            </>
          }
          fees={price.PriceList}
        />
      )}
      <RideEnds start={fullAddress(ride.startAddress)} end={fullAddress(ride.endAddress)} />
      <RideActions>{page.qlp_Order?.IsPayable && <Button onClick={page.pay}>立即支付</Button>}</RideActions>
    </>
  )
})

/** Shows a cancelled ride. A fee for cancelling has to be paid before the next one. */
export const Cancelled = observer(function Cancelled({ page, ride: { OrderDetail: ride } }: StageProps) {
  // Undefined until the order is read, which counts as nothing owed; the buttons change when it
  // arrives.
  const isOwed = page.qlp_Order?.IsPayable
  // `goIndex` is wrapped in a function because its first parameter means "with the order": an
  // event passed there would be truthy and carry the cancelled ride along. `pay` takes no argument
  // and can be passed as it is.
  return (
    <>
      <RideHead title="行程已取消，再来一单吧" picture="route-two.png">
        <p>{ride.supplierName}</p>
      </RideHead>
      <RideEnds start={fullAddress(ride.startAddress)} end={fullAddress(ride.endAddress)} />
      <RideActions>
        <Button kind={isOwed ? 'second' : 'main'} onClick={() => page.goIndex()}>
          再来一单
        </Button>
        {isOwed && <Button onClick={page.pay}>立即支付</Button>}
      </RideActions>
    </>
  )
})
