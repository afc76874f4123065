import type { GeoPoint } from '~/services/places/GeoPoint'
import { toRad } from './geometry'

// Satellites give positions in WGS-84. Chinese maps and every car call use GCJ-02, which shifts them by some hundred
// metres in a fixed way; BD-09 shifts those once more.

const { abs, atan2, cos, hypot, PI, sin, sqrt } = Math
/** The ellipsoid of GCJ-02: its long half axis in metres, and the square of its eccentricity. */
const AXIS = 6_378_245
const ECCENTRICITY = 0.006693421622965943

const waves = (...terms: [height: number, angle: number][]) =>
  (terms.reduce((total, [height, angle]) => total + height * sin(angle * PI), 0) * 2) / 3

const transformlat = (x: number, y: number) =>
  -100 +
  2 * x +
  3 * y +
  0.2 * y * y +
  0.1 * x * y +
  0.2 * sqrt(abs(x)) +
  waves([20, 6 * x], [20, 2 * x]) +
  waves([20, y], [40, y / 3], [160, y / 12], [320, y / 30])

const transformlng = (x: number, y: number) =>
  300 +
  x +
  2 * y +
  0.1 * x * x +
  0.1 * x * y +
  0.1 * sqrt(abs(x)) +
  waves([20, 6 * x], [20, 2 * x]) +
  waves([20, x], [40, x / 3], [150, x / 12], [300, x / 30])

const out_of_china = ({ latitude, longitude }: GeoPoint) =>
  longitude < 72.004 || longitude > 137.8347 || latitude < 0.8293 || latitude > 55.8271

/** Shifts a position wherever it lies. */
export function wgs84togcj02({ latitude, longitude }: GeoPoint): GeoPoint {
  const [x, y] = [longitude - 105, latitude - 35]
  const flattening = 1 - ECCENTRICITY * sin(toRad(latitude)) ** 2
  const northRadius = (AXIS * (1 - ECCENTRICITY)) / flattening ** 1.5
  const eastRadius = (AXIS / sqrt(flattening)) * cos(toRad(latitude))
  return {
    latitude: latitude + (transformlat(x, y) * 180) / (northRadius * PI),
    longitude: longitude + (transformlng(x, y) * 180) / (eastRadius * PI),
  }
}

/** A position of the device on the map; outside China both are the same. */
export const wgs84_to_gcj02 = (point: GeoPoint): GeoPoint => (out_of_china(point) ? point : wgs84togcj02(point))

export function gcj02tobd09({ latitude, longitude }: GeoPoint): GeoPoint {
  const radius = hypot(longitude, latitude) + 0.00002 * sin(toRad(latitude * 3000))
  const angle = atan2(latitude, longitude) + 0.000003 * cos(toRad(longitude * 3000))
  return { latitude: radius * sin(angle) + 0.006, longitude: radius * cos(angle) + 0.0065 }
}
