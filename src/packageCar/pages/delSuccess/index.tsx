/*
 * Draws the screen after an order is cancelled: a map with one marker at the start, and over it a
 * panel with a heading, both ends of the ride and a button. The places come from the shared
 * samples and the time is fixed text, so it needs no store or query.
 */
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import { sampleDestination, samplePlace, sampleStart } from '~/components/cars/older/samples'
import { RideActions, RideEnds, RideHead } from '~/components/cars/ride/rideParts'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'

/** A layout with sample content. */
export default function DelSuccess() {
  return (
    <MapScreen title="订单取消成功" map={<MapH5 markers={[sampleStart]} />}>
      <MapPanel>
        <RideHead title="订单取消成功" extra={<Iconfont icon="locate" size={20} />}>
          <p>您可以重新打车</p>
          <p>
            <Iconfont icon="clock" /> 05月06日 14:30
          </p>
        </RideHead>
        <RideEnds start={samplePlace.name} end={sampleDestination} />
        <RideActions>
          <Button>重新打车</Button>
        </RideActions>
      </MapPanel>
    </MapScreen>
  )
}
