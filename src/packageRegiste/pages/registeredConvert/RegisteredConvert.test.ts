/*
 * Checks that `pageOfCode` escapes what it puts into an address, drops an empty `type` to the
 * registration pages, and replaces an unknown folder by `registered`.
 */
import { expect, test } from 'vitest'
import { pageOfCode } from './RegisteredConvert'

test.each([
  [
    { type: 'itinerary', orderID: '7&x=1', page: 'registered' },
    '/packageItinerary/pages/itinerary/itinerary?orderID=7%26x%3D1',
  ],
  [{ type: '', page: 'enterpriseQes', sharaCode: 'A 2' }, '/packageRegiste/pages/enterpriseQes/index?sharaCode=A%202'],
  [{ type: 'register', page: '../../pages/pay' }, '/packageRegiste/pages/registered/index'],
])('the code %o', (code, page) => {
  expect(pageOfCode(code)).toBe(page)
})
