/*
 * Shows one ride on a map, with a panel below that suits its stage. The page model starts
 * following the ride when it is made; what it reads decides the stage, the stage picks the panel,
 * and the panel calls back into the model to cancel or pay. The cancel question and the payment
 * sheet lie on top, each shown by state of the model.
 */
import { useEffect } from 'react'
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapBanner, MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import { CarPay } from '~/components/cars/ride/CarPay'
import { RideQuestion } from '~/components/cars/ride/RideQuestion'
import { Tips } from '~/components/kit/display/Tips'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { CarIngIndex } from './CarIngIndex'
import { Calling, Cancelled, Driven, Ended } from './stages'

/**
 * A ride without a driver has no panel, since the model then closes the page's polling and
 * explains itself in a dialog.
 */
const panels = {
  calling: Calling,
  toPickup: Driven,
  inCar: Driven,
  ended: Ended,
  cancelled: Cancelled,
  noDriver: undefined,
}

export default HOC()(function CarTrip() {
  const page = useModel(
    () => new CarIngIndex(),
    (made) => made.follow(),
  )
  // The effect only hands over its cleanup. `close` can be passed bare because the model binds its
  // methods.
  useEffect(() => page.close, [page])
  const { order, stage, map, payment } = page
  // Undefined before the first answer, and also for a status that has no stage.
  const Panel = stage && panels[stage]
  return (
    <MapScreen
      title="用车"
      map={<MapH5 markers={map.markers} polyline={map.polylines} includes={map.includes} />}
      banner={
        stage === 'calling' && (
          <MapBanner
            start={<img src={`${QlpCarApi.globalData.imageDomain}start-pic.png`} alt="" />}
            title="正在呼叫附近车辆"
          >
            {order?.OrderDetail.startAddress?.Address}
          </MapBanner>
        )
      }
      onBack={() => page.goIndex()}
    >
      {(Panel || (!page.isGivenUp && (!order || page.isOffline))) && (
        <MapPanel>
          {page.isOffline && <Tips tone="amber" text="网络不给力，正在重新获取行程…" />}
          {order ? Panel && <Panel page={page} ride={order} /> : <Skeleton rows={2} avatar={false} action={false} />}
        </MapPanel>
      )}
      {page.cancelVisible && <RideQuestion onConfirm={page.cancelOrder} onClose={() => page.showCancel(false)} />}
      {payment.checkOrder && <CarPay data={payment.checkOrder} close={payment.close} />}
    </MapScreen>
  )
})
