/*
 * Checks day offset and waiting time on the same pairs: past midnight, across the end of February,
 * and with an empty time giving empty texts.
 */
import { expect, test } from 'vitest'
import { dayOffset } from '~/services/core/values/dates'
import { stayBetween } from './flightTimes'

test.each([
  ['2026-03-18 22:40:00', '2026-03-18 23:45:00', '', '1h5m'],
  ['2026-03-18 22:40:00', '2026-03-19T00:05:00', '+1', '1h25m'],
  ['2026-02-28 10:00:00', '2026-03-01 11:05:00', '+1', '25h5m'],
  ['2026-03-18 22:40:00', '', '', ''],
])('from %s to %s', (from, to, days, stay) =>
  expect([dayOffset(from, to), stayBetween(from, to)]).toEqual([days, stay]),
)
