/*
 * Checks the hotel helpers that turn raw fields into what a page shows, and the rule for booking
 * last night. The small-hours cases fake the clock first; the others compare fixed input with
 * exact output.
 */
import { expect, test, vi } from 'vitest'
import { distanceText, listedStarText } from './hotelFacts'
import { convertImgUri, hotelLogo } from './hotelPictures'
import { isInSmallhours } from './search/stay'

test.each([
  ['00:00:00', '2027-03-17', '2027-03-18', true],
  ['06:00:00', '2027-03-17', '2027-03-18', true],
  ['06:00:01', '2027-03-17', '2027-03-18', false],
  ['03:00:00', '2027-03-17', '2027-03-19', false],
  ['03:00:00', '2027-03-18', '2027-03-19', false],
])('at %s a stay from %s to %s is one of the small hours: %s', (time, checkIn, checkOut, expected) => {
  // The offset pins one moment whatever zone the machine runs in. On 18 March in China last night
  // is the stay from 17 to 18, and six o'clock sharp still counts while one second later does not.
  vi.useFakeTimers({ now: new Date(`2027-03-18T${time}+08:00`) })
  expect(isInSmallhours(checkIn, checkOut)).toBe(expected)
})

// A distance of 0 counts as unknown, so the second row falls back to the business area and rounds
// 2.26 to 2.3; a name without its distance gives no text.
test.each([
  [{ Distance: 1.04, NearBusinessName: '会展中心', NearBusinessDistance: 2.26 }, '距您当前位置约1.0公里'],
  [{ Distance: 0, NearBusinessName: '会展中心', NearBusinessDistance: 2.26 }, '距会展中心直线约2.3公里'],
  [{ NearBusinessName: '会展中心' }, ''],
])('how far a hotel is: %o', (hotel, text) => {
  expect(distanceText(hotel)).toBe(text)
})

test('official stars are named from five on', () => {
  expect(['5', '4', undefined].map(listedStarText)).toEqual(['五星级', undefined, undefined])
})

test('pictures are cut by their host', () => {
  expect(convertImgUri('https://a/b', { width: 260, height: 346 })).toBe(
    'https://a/b?imageView2/1/w/260/h/346/format/jpg',
  )
  expect(['https://a/b', 'b.jpg', ''].map(hotelLogo)).toEqual([
    'https://a/b?imageView2/1/w/780/h/520/format/jpg',
    '/sites/pictures/hotels/b.jpg!150x110',
    '',
  ])
})
