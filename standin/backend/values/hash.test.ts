/*
 * Checks that a name keeps its number, that neighbouring names spread evenly and that codes stick
 * to their alphabet.
 */
import { expect, test } from 'vitest'
import { hash, hashBetween, hashCode } from './hash'

test('the same name gives the same number; neighbours are spread evenly', () => {
  expect(hash('CA', 1831, '2026-05-01')).toBe(hash('CA', 1831, '2026-05-01'))
  const tens = Array.from({ length: 10 }, () => 0)
  for (let number = 0; number < 10_000; number += 1) {
    const ten = hashBetween(0, 9, 'CA', number)
    tens[ten] = (tens[ten] ?? 0) + 1
  }
  // Ten thousand names over ten values make 1000 expected for each.
  for (const share of tens) expect(Math.abs(share - 1000)).toBeLessThan(150)
  expect(hashCode(6, 'P1')).toMatch(/^[A-Z2-9]{6}$/)
})
