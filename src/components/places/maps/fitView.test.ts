import { expect, test } from 'vitest'
import { fitView, pixelsBetween } from './fitView'

const square = { latitude: 31.23, longitude: 121.47 }
// 13 kilometres to the west.
const airport = { latitude: 31.2, longitude: 121.33 }

test.each([
  ['one point', [square], 40, 16],
  ['two points', [square, airport], 40, 11],
  ['two points in a wide margin', [square, airport], 100, 10],
])('%s are shown as close as there is room', (_, points, margin, zoom) => {
  expect(fitView({ points, margin }, 375, 400).zoom).toBe(zoom)
})

test('a margin at the top alone moves the points down', () => {
  const { center } = fitView({ points: [square], margin: { top: 200, right: 0, bottom: 0, left: 0 } }, 375, 400)
  // 100 pixels at zoom 16 are 204 metres here.
  expect(center.latitude - square.latitude).toBeCloseTo(204 / 111_320, 5)
  expect(center.longitude).toBeCloseTo(square.longitude)
})

test('a place to the south-west lies to the left and below', () => {
  const { x, y } = pixelsBetween(square, airport, 14)
  // The airport is 13.3 kilometres west and 3.3 south, and a pixel is 8 metres.
  expect([Math.round(x / 100), Math.round(y / 100)]).toEqual([-16, 4])
})
