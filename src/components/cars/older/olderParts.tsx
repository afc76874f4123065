import { observer } from 'mobx-react-lite'
import { type FunctionComponent, useEffect, useState } from 'react'
import { MapBanner } from '~/components/cars/map/MapScreen'
import { RideQuestion } from '~/components/cars/ride/RideQuestion'
import { DriverCard, RideActions } from '~/components/cars/ride/rideParts'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { withRecord } from '~/components/shell/withRecord'
import { makePhoneCall } from '~/platform/phoneCall'
import { savedCarSearch } from '~/services/cars/older/savedCarSearch'
import { type OlderStep, WaitStore } from '~/services/cars/older/WaitStore'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { carHomePage } from '~/services/cars/ride/rides'
import { joined } from '~/services/core/values/wording'
import type { Ride } from '~/services/methods/cars'

const { carHey } = QlpCarApi.globalData

/** What `withRecord` needs for a page that cannot do without the saved ride. */
export const savedRide = {
  read: () => savedCarSearch.read(),
  gone: { text: '没有进行中的行程', action: '去叫车', leave: () => QlpCarApi.navigateTo(carHomePage) },
}

/** Asks whether the saved ride is to be cancelled, and does it. */
const CarCancel = ({ store, onCancel }: { store: WaitStore; onCancel: () => void }) => (
  <RideQuestion onConfirm={store.cancelOrder} onClose={onCancel} />
)

/** One of the older pages that follow the saved ride: `step` decides, `View` draws. */
export function olderTripPage(
  { title, track = false, step }: { title: string; track?: string | false; step: OlderStep },
  View: FunctionComponent<{ store: WaitStore }>,
) {
  const Observed = observer(View)
  return withRecord(
    title,
    { ...savedRide, track },
    observer(function OlderTrip({ booking }) {
      const [store] = useState(() => new WaitStore(booking))
      useEffect(() => store.follow(step), [store])
      return (
        <>
          <Observed store={store} />
          {store.cancelVisible && <CarCancel store={store} onCancel={() => store.showCancel(false)} />}
        </>
      )
    }),
  )
}

/** When the car or the traveller will be there. */
export const ArrivalBanner = ({ time, title, children }: { time: string; title: string; children?: string }) => (
  <MapBanner
    start={
      <>
        <b>{time}</b>预计到达
      </>
    }
    title={title}
  >
    {children}
  </MapBanner>
)

export const ComingBanner = ({ minutes, distance }: { minutes: string; distance: string }) => (
  <ArrivalBanner time={minutes} title="司机正在前往上车地点">{`距离你约${distance}`}</ArrivalBanner>
)

export const ArrivedBanner = () => (
  <MapBanner start={<b>到达</b>} title="司机已到达上车地点">
    请您尽快前往上车地点
  </MapBanner>
)

/** The car and its driver, with the ways to call the driver and to cancel the ride. */
export const OlderDriver = ({ driver, onCancel }: { driver: Ride['DriverDetail']; onCancel: () => void }) => (
  <>
    {driver && (
      <DriverCard
        plate={driver.vehicleNo}
        lines={[
          joined(' ', driver.vehicleColor, driver.vehicleModel),
          <>
            {driver.driverName} <Iconfont icon="star" color="var(--amber)" /> {driver.driverScore}
          </>,
        ]}
        pictures={[`${carHey}new-car2.png`, `${carHey}driver-img.png`]}
      />
    )}
    <RideActions>
      <Button kind="second" onClick={onCancel}>
        取消订单
      </Button>
      {driver && <Button onClick={() => makePhoneCall(driver.driverPhone ?? '')}>打电话</Button>}
    </RideActions>
  </>
)
