/*
 * Checks the numbers beside a fare: which higher grades are listed, how taxes enter the prices and
 * when the seats left are told.
 */
import { expect, test } from 'vitest'
import type { CabinFare } from '~/services/flights/flightSelection'
import { cabinFacts } from './cabinFacts'

const fare = {
  Price: 780.1,
  Tax: 70,
  NonAgreedPrice: 860.3,
  BasePriceV1: 770,
  BasePriceV2: 760,
  BasePriceV3: 741.6,
} as CabinFare

// Grades are compared as upper-case text, so "v2" leaves out V1 and V2; a company without a grade
// counts as V0.
test.each([
  ['', 'V1 V2 V3'],
  ['v2', 'V3'],
  ['V3', ''],
])('a company of grade "%s" sees the grades above its own', (grade, expected) => {
  const { grades } = cabinFacts({ fare, flights: [] }, false, grade)
  expect(grades.map((each) => `V${each.grade}`).join(' ')).toBe(expected)
})

test('abroad all prices include the taxes', () => {
  const facts = cabinFacts({ fare, flights: [] }, true, 'V2')
  expect(facts).toMatchObject({ price: 850.1, marketPrice: 930.3, saving: 80.2 })
  expect(facts.grades).toEqual([{ grade: 3, price: 812, content: '升级企业VIP③，预计再省￥118.3' }])
})

// Counts above 4 are kept back, while 0 is still told.
test.each([
  ['A', undefined],
  ['C', 0],
  ['3', 3],
  ['5', undefined],
  [undefined, undefined],
])('with seats "%s" %s are said to be left', (Seats, left) => {
  expect(cabinFacts({ fare: { ...fare, Seats } as CabinFare, flights: [] }, false).seatsLeft).toBe(left)
})
