import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { toFixed } from '~/services/core/values/money'
import type { CarRoute } from '~/services/methods/cars'
import type { GeoPoint } from '~/services/places/GeoPoint'

export interface CarMapMarker extends GeoPoint {
  /** A marker that keeps its id is moved, not made anew. */
  id: 'start' | 'end' | 'car'
  iconPath: string
  width: number
  height: number
  /** The turn of the picture, clockwise in degrees. */
  rotate?: number
  callout?: { content: string }
}

export interface CarMapLine {
  points: readonly GeoPoint[]
  color: string
}

const { depImg, arrImg, carImg } = QlpCarApi.globalData

const marker =
  (look: Omit<CarMapMarker, keyof GeoPoint>) =>
  ({ latitude, longitude }: GeoPoint, more?: Partial<CarMapMarker>): CarMapMarker => ({
    ...look,
    latitude,
    longitude,
    ...more,
  })

export const startMarker = marker({ id: 'start', iconPath: depImg, width: 30, height: 45 })
export const endMarker = marker({ id: 'end', iconPath: arrImg, width: 30, height: 45 })
export const carMarker = marker({ id: 'car', iconPath: carImg, width: 22, height: 35 })

/**
 * The colours of slow pieces of a route by their level. Where the traffic flows, or nobody knows, the route keeps its
 * own colour.
 */
const trafficColours: Record<number, string> = { 1: '#FFFF00', 2: '#FF7F00', 4: '#FF0000' }

/** The whole route, and over it the pieces where the traffic is slow. */
export function setPolylines(points: readonly GeoPoint[], speed?: CarRoute['speed']): CarMapLine[] {
  const slow = (speed ?? []).flatMap(({ polyline_idx, level }) => {
    const color = trafficColours[level]
    // The two places count the numbers of the line, of which each point has two.
    const [first = 0, last = 0] = polyline_idx ?? []
    return color ? { color, points: points.slice(Math.floor(first / 2), Math.floor((last + 1) / 2)) } : []
  })
  return [{ points, color: '#07AA74' }, ...slow].filter((line) => line.points.length > 1)
}

export const kilometres = (metres: number, decimals = 1): string => toFixed(metres / 1000, decimals)

export const metresText = (metres: number): string => (metres < 1000 ? `${metres}米` : `${kilometres(metres)}公里`)
