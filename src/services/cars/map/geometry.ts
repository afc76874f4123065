import { type GeoPoint, toGeoPoint } from '~/services/places/GeoPoint'

const EARTH_RADIUS = 6_371_000

export const toRad = (degrees: number): number => (degrees * Math.PI) / 180
const toCompass = (radians: number) => ((radians * 180) / Math.PI + 360) % 360

/** The distance in metres along the great circle. */
export function calculateDistance(from: GeoPoint, to: GeoPoint): number {
  const haversine = (degrees: number) => Math.sin(toRad(degrees) / 2) ** 2
  const part =
    haversine(to.latitude - from.latitude) +
    Math.cos(toRad(from.latitude)) * Math.cos(toRad(to.latitude)) * haversine(to.longitude - from.longitude)
  return EARTH_RADIUS * 2 * Math.atan2(Math.sqrt(part), Math.sqrt(1 - part))
}

/** The distance in kilometres. */
export const getDistance = (from: GeoPoint, to: GeoPoint): number => calculateDistance(from, to) / 1000

export const getCenterPoint = (one: GeoPoint, other: GeoPoint): GeoPoint => ({
  latitude: (one.latitude + other.latitude) / 2,
  longitude: (one.longitude + other.longitude) / 2,
})

/** The longest distances in kilometres for zoom 14, 13, 12 and so on. */
const zoomBounds = [2, 5, 10, 15, 30, 50, 100, 200, 500, 1000, 2000]

/** The zoom at which a way of so many kilometres is shown. */
export function getZoomLevel(kilometres: number): number {
  if (kilometres < 1) return 16
  const step = zoomBounds.findIndex((bound) => kilometres < bound)
  return step < 0 ? 3 : 14 - step
}

/** The direction in which the great circle sets out: degrees clockwise from north. */
export function getRotate(from: GeoPoint, to: GeoPoint): number {
  const [start, end, east] = [toRad(from.latitude), toRad(to.latitude), toRad(to.longitude - from.longitude)]
  const north = Math.cos(start) * Math.sin(end) - Math.sin(start) * Math.cos(end) * Math.cos(east)
  return toCompass(Math.atan2(Math.sin(east) * Math.cos(end), north))
}

/** The direction as if the earth were flat, which is close enough between two positions of a car. */
export const computeAzimuth = (from: GeoPoint, to: GeoPoint): number =>
  toCompass(Math.atan2(to.longitude - from.longitude, to.latitude - from.latitude))

/** The points of a route that names the first one in degrees and all others as differences in millionths. */
export function coorsCompleted(polyline: readonly number[] | null | undefined): GeoPoint[] {
  const points: GeoPoint[] = []
  // All points are counted from the first: a route that begins nowhere would lead the map away.
  const start = toGeoPoint(polyline?.[0], polyline?.[1])
  if (!polyline || !start || Math.abs(start.latitude) > 90) return points
  for (let place = 0; place + 1 < polyline.length; place += 2) {
    const [north, east] = [Number(polyline[place]), Number(polyline[place + 1])]
    const last = points.at(-1)
    points.push({
      latitude: last ? last.latitude + north / 1e6 : north,
      longitude: last ? last.longitude + east / 1e6 : east,
    })
  }
  return points
}

/** A text in lines of so many characters. */
export const formatLabelContent = (text: string, length = 5): string =>
  text.replace(new RegExp(`[^]{${length}}`, 'g'), '$&\n').trim()

/** A position as the backend takes it. */
export const locationText = ({ latitude, longitude }: GeoPoint): string => `${latitude},${longitude}`
