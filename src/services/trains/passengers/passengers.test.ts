/*
 * Checks the age limits of 2, 15 and 18 from both sides, a day apart.
 */
import { expect, test, vi } from 'vitest'
import { computeYear, getPassengeType12306, getTrainPassengerAgeSection } from './passengers'

test.each([
  ['', 'ADT', '成人', '2'],
  ['not a date', 'INF', '成人', '2'],
  ['2008-03-10', 'ADT', '成人', '1'],
  ['2008-03-11', 'CHD', '成人', '2'],
  ['2011-03-10', 'CHD', '成人', '2'],
  ['2011-03-11', 'CHD', '儿童', '2'],
  ['2024-03-10', 'CHD', '儿童', '2'],
  ['2024-03-11', 'INF', '儿童', '2'],
])('born "%s": %s, %s, railway type %s', (birthday, section, name, railwayType) => {
  // With today fixed, somebody born on 2008-03-10 is 18, and one born a day later still 17.
  vi.useFakeTimers({ now: new Date('2026-03-10T09:00:00') })
  expect([getTrainPassengerAgeSection(birthday), computeYear(birthday), getPassengeType12306(birthday)]).toEqual([
    section,
    name,
    railwayType,
  ])
})
