/*
 * Checks grouping, rounding and signs.
 */
import { expect, test } from 'vitest'
import { number } from './formats'

// Decimals of -2 work like 2; zero ignores the decimals.
test.each<[string | number, number, string]>([
  ['12500.456', 2, '12,500.46'],
  ['1,234,567.005', -2, '1,234,567.01'],
  [-123456.78912, 4, '-123,456.7891'],
  [0, 1, '0.00'],
])('%j with %d decimals reads %s', (value, decimals, text) => {
  expect(number(value, decimals)).toBe(text)
})
