/*
 * Looks up the first and last entries of the list, a name with a space, an unknown code and a
 * lowercase one.
 */
import { expect, test } from 'vitest'
import { airlineShortName } from './airlineShortName'

test.each([
  ['3U', '川航'],
  ['MU', '东航'],
  ['WV', 'AERO VIP'],
  ['GX', '北部湾'],
  ['ZZ', null],
  ['mu', null],
])('the airline %s is called %s', (code, name) => {
  expect(airlineShortName(code)).toBe(name)
})
