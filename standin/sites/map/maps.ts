import type { Maps } from '../../../src/platform/maps'
import { event } from './event'
import { LatLng, Point, Size } from './geometry'
import { ControlPosition, MapView } from './MapView'
import { Marker, MarkerImage, Overlay, Polyline } from './pieces'

/** Finds the device by its network: always in Shanghai. */
class Geolocation {
  getLocation(success: (position: { lat: number; lng: number; city: string }) => void): void {
    setTimeout(() => success({ lat: 31.2304, lng: 121.4737, city: '上海市' }), 100)
  }
}

/** The map vendor's objects, as far as the client uses them. */
export const maps: Maps = {
  LatLng,
  Point,
  Size,
  Map: MapView,
  MarkerImage,
  Marker,
  Polyline,
  Overlay,
  Geolocation,
  ControlPosition,
  event,
}
