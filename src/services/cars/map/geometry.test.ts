/*
 * Pins the map arithmetic to fixed numbers: shifts between coordinate systems, distances,
 * directions, zooms, the decoding of routes and the texts on the map.
 */
import { expect, test } from 'vitest'
import { gcj02tobd09, wgs84_to_gcj02, wgs84togcj02 } from './coordinates'
import {
  calculateDistance,
  computeAzimuth,
  coorsCompleted,
  formatLabelContent,
  getCenterPoint,
  getRotate,
  getZoomLevel,
} from './geometry'
import { metresText, setPolylines } from './mapPieces'

const at = (latitude: number, longitude: number) => ({ latitude, longitude })
/**
 * Five digits allow an error of 0.000005 degrees, about half a metre from north to south.
 */
const near = (latitude: number, longitude: number) => at(expect.closeTo(latitude, 5), expect.closeTo(longitude, 5))

test('a position of the device is shifted onto the map, inside China only', () => {
  expect(wgs84_to_gcj02(at(39.90923, 116.397428))).toEqual(near(39.910634, 116.403672))
  // Latitude 60 lies beyond the northern bound of 55.8271, so the point comes back as it was;
  // wgs84togcj02 has no such bound and shifts it.
  expect(wgs84_to_gcj02(at(60, 116))).toEqual(at(60, 116))
  expect(wgs84togcj02(at(60, 116))).not.toEqual(at(60, 116))
  expect(gcj02tobd09(at(39.915, 116.404))).toEqual(near(39.921337, 116.410369))
})

test('distances, the middle and directions', () => {
  expect(calculateDistance(at(23, 113), at(24, 113))).toBeCloseTo(111_195, 0)
  expect(getCenterPoint(at(23, 113), at(24, 115))).toEqual(at(23.5, 114))
  const goals = [at(23, 113), at(24, 113), at(23, 114), at(22, 112)]
  // Due east along the great circle starts at 89.8, because that way first bends north; the flat
  // reckoning below gives exactly 90. Two equal points give 0.
  expect(goals.map((goal) => getRotate(at(23, 113), goal).toFixed(1))).toEqual(['0.0', '0.0', '89.8', '222.9'])
  expect(goals.map((goal) => computeAzimuth(at(23, 113), goal))).toEqual([0, 0, 90, 225])
})

test('the zoom by the length of a way', () => {
  // A bound belongs to the next zoom: 14.9 is below 15 and gives 11, while 15 gives 10. NaN is
  // below no bound and ends at 3.
  expect([0.999, 1, 14.9, 15, 1999.9, 2000, Number.NaN].map(getZoomLevel)).toEqual([16, 14, 11, 10, 4, 3, 3])
})

test('a route is decoded without being changed, and only slow pieces get a line of their own', () => {
  // Freezing makes any write to the input throw. The last 5 has no partner and is dropped.
  const polyline = Object.freeze([39.9, 116.3, 1000, -2000, 1000, 0, 1000, 0, 5])
  const points = coorsCompleted(polyline)
  expect(points).toEqual([at(39.9, 116.3), near(39.901, 116.298), near(39.902, 116.298), near(39.903, 116.298)])
  // No start, a first latitude above 90, and a null latitude each give an empty route.
  expect([[], [121.4, 39.9, 1000, -2000], [null as never, 116.3]].map(coorsCompleted)).toEqual([[], [], []])
  const lines = setPolylines(points, [
    { polyline_idx: [0, 3], level: 3 },
    { polyline_idx: [2, 5], level: 4 },
  ])
  // Level 3 has no colour of its own. For [2, 5] the slice runs from 2 / 2 = 1 up to, but without,
  // 6 / 2 = 3: the second and third points.
  expect(lines).toEqual([
    { points, color: '#07AA74' },
    { points: points.slice(1, 3), color: '#FF0000' },
  ])
})

test('distances and labels in words', () => {
  expect([999, 1049, 1050].map(metresText)).toEqual(['999米', '1.0公里', '1.1公里'])
  // The break after the last full line is trimmed, so six characters make two lines and no empty
  // third.
  expect(formatLabelContent('一二三四五六', 3)).toBe('一二三\n四五六')
})
