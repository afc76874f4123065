/*
 * Checks reading and writing of date texts as a round trip, and the limiting of chosen parts to
 * the wheels' entries.
 */
import { expect, test } from 'vitest'
import { type DateMode, dateWheels, readDate, writeDate } from './dates'

test.each<[string, DateMode, string | undefined]>([
  ['2024-03-05 08:07', 'datetime', '2024-03-05 08:07'],
  ['2024-03-05T08:07:59', 'datetime', '2024-03-05 08:07'],
  ['2024/3/5', 'datetime', '2024-03-05 00:00'],
  ['2026-03-18T23:59:59', 'date', '2026-03-18'],
  ['08:07', 'time', '08:07'],
  ['', 'date', undefined],
  ['待定', 'date', undefined],
  ['2024-13-05', 'date', undefined],
])('%s is read as %s', (text, mode, expected) => {
  const parts = readDate(text, mode)
  // An unreadable text gives undefined, which skips writing and is itself the expected result.
  expect(parts && writeDate(parts, mode)).toBe(expected)
})

// The last column is the length of the day wheel: from the 18th to the 31st are 14 entries. In
// April the March minimum no longer binds, leaving all 30.
test.each([
  ['a shorter month', [2023, 2, 31], {}, [2023, 2, 28], 28],
  ['a leap year', [2024, 2, 31], {}, [2024, 2, 29], 29],
  ['a day before the earliest', [2026, 3, 1], { min: [2026, 3, 18] }, [2026, 3, 18], 14],
  ['a month after the earliest', [2026, 4, 1], { min: [2026, 3, 18] }, [2026, 4, 1], 30],
  ['a year after the latest', [2027, 5, 20], { max: [2026, 3, 18] }, [2026, 3, 18], 18],
])('%s keeps the day possible', (_, chosen, limits, expected, days) => {
  const { wheels, parts } = dateWheels(chosen, { mode: 'date', ...limits })
  expect(parts).toEqual(expected)
  expect(wheels[2]).toHaveLength(days)
})
