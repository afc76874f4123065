import type { GeoPoint } from '~/services/places/GeoPoint'

/** What a map has to show whole. */
export interface Fit {
  points: readonly GeoPoint[]
  /** Screen pixels that stay free at the edges, for labels and for what lies over the map. */
  margin?: number | { top: number; right: number; bottom: number; left: number }
  /** The zoom for points that lie close together. */
  closest?: number
}

const farthest = 3
const radians = Math.PI / 180

// Web maps lay the earth out on a square that is 256 pixels wide at zoom 0, and twice as wide with each further step.
const across = (longitude: number) => (longitude / 360) * 256
const down = (latitude: number) => (-Math.asinh(Math.tan(latitude * radians)) / Math.PI) * 128

/** How many pixels a point lies to the right of another and below it. */
export function pixelsBetween(from: GeoPoint, to: GeoPoint, zoom: number): { x: number; y: number } {
  return {
    x: (across(to.longitude) - across(from.longitude)) * 2 ** zoom,
    y: (down(to.latitude) - down(from.latitude)) * 2 ** zoom,
  }
}

/** The closest view that holds all points, with their middle in the middle of what the margin leaves. */
export function fitView({ points, margin = 40, closest = 16 }: Fit, width: number, height: number) {
  const { top, right, bottom, left } =
    typeof margin === 'number' ? { top: margin, right: margin, bottom: margin, left: margin } : margin
  const along = (values: number[], room: number) => {
    const [low, high] = [Math.min(...values), Math.max(...values)]
    return { middle: (low + high) / 2, zoom: Math.log2(Math.max(1, room) / (high - low)) }
  }
  const x = along(
    points.map(({ longitude }) => across(longitude)),
    width - left - right,
  )
  const y = along(
    points.map(({ latitude }) => down(latitude)),
    height - top - bottom,
  )
  const zoom = Math.max(farthest, Math.floor(Math.min(closest, x.zoom, y.zoom)))
  const middleX = x.middle + (right - left) / 2 / 2 ** zoom
  const middleY = y.middle + (bottom - top) / 2 / 2 ** zoom
  const center = {
    latitude: Math.atan(Math.sinh((-middleY / 128) * Math.PI)) / radians,
    longitude: (middleX / 256) * 360,
  }
  return { center, zoom }
}
