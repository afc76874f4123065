import { currentPosition } from '~/platform/host'
import { initMapAsync } from '~/platform/mapScript'
import { settings } from '~/platform/settings'
import { within } from '~/services/core/async/within'
import { type GeoPoint, toGeoPoint } from '~/services/places/GeoPoint'
import { wgs84_to_gcj02 } from './coordinates'

/** Where the phone is, on the map. The host answers in WGS-84 whatever it is asked for, and may not answer at all. */
export async function getCurrentLocation(): Promise<GeoPoint | undefined> {
  const position = await within(5000, currentPosition())
  const point = toGeoPoint(position?.latitude, position?.longitude)
  return point && wgs84_to_gcj02(point)
}

async function askVendor(timeout: number): Promise<GeoPoint | undefined> {
  await initMapAsync()
  const maps = window.qq?.maps
  if (!maps) return undefined
  return new Promise((resolve, reject) =>
    new maps.Geolocation(settings.mapLocationKey, 'qel5').getLocation(
      ({ lat, lng }) => resolve(toGeoPoint(lat, lng)),
      reject,
      { timeout, enableHighAccuracy: true },
    ),
  )
}

/**
 * Where the map vendor takes the phone to be, by its network. It is given one second, the loading of its script
 * included.
 */
export const getLocationAsync = (): Promise<GeoPoint | undefined> => within(1000, askVendor(1000))
