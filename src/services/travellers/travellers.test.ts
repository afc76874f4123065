import { expect, test, vi } from 'vitest'
import { getCertificateDisplay, getPassengerAgeSection } from './travellers'

test.each([
  ['2014-06-15', 'ADT'],
  ['2014-06-16', 'CHD'],
  ['2024-06-15', 'CHD'],
  ['2024-06-16', 'INF'],
  ['', 'ADT'],
])('somebody born on "%s" flies as %s on 2026-06-15', (birthday, type) => {
  vi.useFakeTimers({ now: new Date(2026, 5, 15, 9) })
  expect(getPassengerAgeSection(birthday)).toBe(type)
})

test.each([
  ['ID', '110101199003071234', '110101********1234'],
  ['ID', '110101900307123', '1101********123'],
  // The first eight digits are the same as those of the middle: the middle is hidden all the same.
  ['ID', '111111111111111111', '111111********1111'],
  ['ID', '', '********'],
  ['PP', 'E12345678', 'E12345678'],
])('a certificate "%s" with the number "%s" reads %s', (type, number, shown) => {
  expect(getCertificateDisplay(type, number)).toBe(shown)
})
