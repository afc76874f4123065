/*
 * Fixes how amounts are rounded and added where binary fractions would go wrong.
 */
import { expect, test } from 'vitest'
import { subtract, sum, toFixed } from './money'

// Without decimals -2.5 goes up to -2, while with two decimals -1.235 goes away from zero.
test.each<[number, number, string]>([
  [1.005, 2, '1.01'],
  [2.675, 2, '2.68'],
  [0.995, 2, '1.00'],
  [1.2349, 2, '1.23'],
  [-1.235, 2, '-1.24'],
  [0.1 + 0.2, 2, '0.30'],
  [10, 2, '10.00'],
  [2.5, 0, '3'],
  [-2.5, 0, '-2'],
])('%d with %d decimals reads %s', (value, decimals, text) => {
  expect(toFixed(value, decimals)).toBe(text)
})

test('sums are exact', () => {
  expect(sum([0.1, 0.2, '0.3'])).toBe(0.6)
  expect(subtract([10, 2.2, 0.1])).toBe(7.7)
})
