/*
 * Looks up addresses and rides round given coordinates. Paths that begin with
 * `/mapapi/getaddressby` are handled first and return plain data; the rest go through a table of
 * functions, and a path found in neither gives undefined, which tells the caller there is no
 * answer.
 */
import { cityAt, routeBetween, stopsNear } from '../backend/offers/cars'
import { findCityByName, kilometres } from '../backend/offers/places'

/**
 * Addresses for rides, round a position; older pages ask for ways as well and get their answers as JSON text. The names
 * of the values are in small letters.
 */
export function carMap(path: string, values: Map<string, string>, now: number) {
  // Reads 'lat,lon', in that order; a missing value gives 0 for both.
  const read = (name: string) => {
    const [lat = 0, lon = 0] = (values.get(name) ?? '').split(',').map(Number)
    return { lat, lon }
  }
  const here = read('location')
  if (path.startsWith('/mapapi/getaddressby')) {
    const city = findCityByName(values.get('city')) ?? cityAt(here)
    const keyword = values.get('keyword') ?? ''
    // A keyword that names the city itself keeps every stop, instead of only those whose text
    // contains it.
    const isCity = findCityByName(keyword) === city
    const stops = stopsNear(here, city).filter(
      ({ Address, AddressDetail }) => isCity || `${Address}${AddressDetail}`.includes(keyword),
    )
    const MapAddressInfos = stops.slice(0, 20).map(({ lat, lon, ...stop }) => {
      const metres = Math.round(kilometres(here, { lat, lon }) * 1000)
      // Below 1000 metres the distance is shown whole; 1234 becomes 12 hundreds, so 1.2公里.
      return {
        ...stop,
        _distance: metres,
        distanceDesc: metres < 1000 ? `${metres}米` : `${Math.round(metres / 100) / 10}公里`,
      }
    })
    return { code: 0, msg: '', data: { city: `${city.name}市`, MapAddressInfos } }
  }
  const [from, to] = [read('startlocation'), read('endlocation')]
  const route = () => routeBetween(from, to, now)
  // Functions, so a route is worked out only for a path that needs one.
  const results: Record<string, () => unknown> = {
    '/car/getaddress': () => ({
      formatted_addresses: { recommend: stopsNear(here)[0]?.Address },
      ad_info: { city: `${cityAt(here).name}市` },
      location: { lat: here.lat, lng: here.lon },
    }),
    '/car/driving': () => ({ routes: [route()] }),
    '/car/distance': () => ({
      rows: [{ elements: [{ distance: route().distance, duration: route().duration * 60 }] }],
    }),
  }
  const result = results[path]
  return result && { code: 0, msg: '', result: JSON.stringify(result()) }
}
