/*
 * Draws the screen for calling a ride: a map with a bubble at each end of the route, and one panel
 * over it. A single `CarIndex` holds the state that the map, the panels and the popups share, and
 * taps go back to it as method calls. As soon as the estimate has `carData`, the estimate takes
 * the place of the form, and a pending `checkOrder` brings up the payment on top.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { Figures, liftOf, MapH5 } from '~/components/cars/map/MapH5'
import { MapScreen } from '~/components/cars/map/MapScreen'
import { CarPay } from '~/components/cars/ride/CarPay'
import { useModel } from '~/components/kit/useModel'
import { MapBubble } from '~/components/places/maps/MapBubble'
import { HOC } from '~/components/shell/HOC'
import { metresText } from '~/services/cars/map/mapPieces'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { CarIndex } from './CarIndex'
import { EstimatePanel } from './EstimatePanel'
import { Popups } from './Popups'
import { RidePanel } from './RidePanel'

/** The two points with their names, and the route between them. */
const RouteMap = observer(function RouteMap({ page }: { page: CarIndex }) {
  const { filter, mapMarkers, polylines, distances: route } = page.store
  const { departure, arrival } = filter
  // Until a route with a distance is known the arrival label only invites a tap; a route without a
  // duration shows '--' for the minutes.
  const way = route?.distance
    ? `全程${metresText(route.distance)}，预计需要${route.duration ?? '--'}分钟`
    : '点击可修改'
  // So that the labels cover neither each other nor the route, the southern one hangs under its pin.
  const [lowest] = mapMarkers.length > 1 ? [...mapMarkers].sort((a, b) => a.latitude - b.latitude) : []
  return (
    <MapH5
      markers={mapMarkers}
      polyline={polylines}
      includes={[...mapMarkers, ...(polylines[0]?.points ?? [])]}
      // One step closer than usual for a ride of this length: the screen has the room.
      zoom={departure && arrival ? QlpCarApi.getZoomLevel(QlpCarApi.getDistance(departure, arrival)) + 1 : 15}
      hasLabelBelow={lowest !== undefined}
    >
      {mapMarkers.map((marker) => {
        // Any marker whose id is not 'start' counts as the arrival. The result doubles as the key
        // into `filter` and as the argument of `chooseAddress`, so it must match the field names
        // there.
        const end = marker.id === 'start' ? 'departure' : 'arrival'
        return (
          <MapBubble
            key={end}
            at={marker}
            lift={marker === lowest ? -6 : liftOf(marker)}
            title={filter[end]?.address}
            onClick={() => page.chooseAddress(end)}
          >
            {end === 'arrival' ? (
              <Figures text={way} />
            ) : departure?.address ? (
              '已选择合适上车点，点击可修改'
            ) : (
              '请选择上车点'
            )}
          </MapBubble>
        )
      })}
    </MapH5>
  )
})

export default HOC()(function CarHome() {
  const user = useUser()
  const page = useModel(
    () => new CarIndex(user),
    (made) => made.open(),
  )
  // The effect returns `page.close` as its cleanup, so it runs when the screen goes away or `page`
  // is replaced. React calls it as a bare function, so it must not rely on being called on `page`.
  useEffect(() => page.close, [page])
  const { carData, payment } = page.estimate
  return (
    <MapScreen title="叫车" map={<RouteMap page={page} />} onBack={page.onBack}>
      {carData ? <EstimatePanel page={page} classes={carData} /> : <RidePanel page={page} />}
      <Popups page={page} />
      {payment.checkOrder && <CarPay data={payment.checkOrder} close={payment.close} />}
    </MapScreen>
  )
})
