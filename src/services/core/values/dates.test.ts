/*
 * Checks that times without a zone are read as China's, whatever zone the phone is in. Zone and
 * clock are set per case, since both decide what the plain `Date` and dayjs would show.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { chinaNow, chinaTime, daysBetween, formatTime, getDateDiff, hasLeft, momentOf, toDay } from './dates'

afterEach(() => void vi.unstubAllEnvs())

test.each(['Asia/Shanghai', 'America/Los_Angeles', 'Pacific/Auckland'])("a phone in %s keeps China's time", (zone) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: new Date('2026-05-06T01:30:00+08:00') })
  expect(toDay()).toBe('2026-05-06')
  expect(getDateDiff(chinaNow(), '2026-05-07 08:00:00')).toBe('1天6小时30分')
  for (const time of ['2026-05-06 02:00', '2026-05-06T02:00:00.000', '2026-05-05T18:00:00Z'])
    expect(momentOf(time) - Date.now()).toBe(30 * 60_000)
})

// It is 01:30 on 6 May in China and 10:30 on 5 May in Los Angeles. There, 21:00 on 5 May is past
// by China's clock but not by the phone's, so nobody has left; for 13:00 the arrival at 10:00
// settles it.
test.each<[string, string, boolean, string?]>([
  ['Asia/Shanghai', '2026-05-06 01:00:00', true],
  ['Asia/Shanghai', '2026-05-06 02:00:00', false],
  ['America/Los_Angeles', '2026-05-05 21:00:00', false],
  ['America/Los_Angeles', '2026-05-05 10:00:00', true],
  ['America/Los_Angeles', '2026-05-05 13:00:00', true, '2026-05-05 10:00:00'],
  ['Asia/Shanghai', '2026-05-06 02:00:00', false, '2026-05-05 23:00:00'],
  ['Pacific/Auckland', '2026-05-06 02:00:00', false],
  ['Asia/Shanghai', '', false],
])('to a phone in %s, who sets out at "%s" has left: %s', (zone, time, expected, arrival) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: new Date('2026-05-06T01:30:00+08:00') })
  expect(hasLeft(time, arrival)).toBe(expected)
})

test.each([
  ['America/Santiago', '2026-09-05', '2026-09-06'],
  ['America/Los_Angeles', '2026-03-07', '2026-03-08'],
  ['America/Los_Angeles', '2026-10-31', '2026-11-01'],
])('the clocks of %s, which change that night, move no time of China', (zone, day, next) => {
  vi.stubEnv('TZ', zone)
  expect([daysBetween(day, next), getDateDiff(`${day} 22:00`, `${next} 04:30`)]).toEqual([1, '6小时30分'])
  // 270 minutes after 22:00 is 02:30, an hour that Los Angeles skips on 8 March.
  expect(chinaTime(momentOf(`${day} 22:00`) + 270 * 60_000)).toBe(`${next} 02:30:00`)
})

// An explicit `undefined` counts as given, so `toDay` answers with an empty text instead of today.
test.each([null, undefined, '', 'soon'])('%o is no time, and writes none', (time) => {
  expect([momentOf(time), formatTime(time, 'HH:mm'), toDay(time as string)]).toEqual([Number.NaN, '', ''])
})
