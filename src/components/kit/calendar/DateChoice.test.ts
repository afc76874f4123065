/*
 * Checks how DateChoice sets its window, lays out months, steps through a range and treats the
 * night after midnight. Every choice gets a mock logger, and each test starts on a faked clock.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateChoice, type DateChoiceOptions } from './DateChoice'

/**
 * Shared by all tests and not cleared here: the counts below hold because no earlier test calls
 * choose.
 */
const logAdd = vi.fn()
const calendar = (options: DateChoiceOptions = {}) => new DateChoice(options, { logAdd })
const stay = { labels: ['入住', '退房'], isDefault: false } satisfies DateChoiceOptions

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 4, 15, 2) })
})

// Month counts follow monthsOfWindow: 15 May to 14 May rounds up to 12 and adds 2, while a start
// on the 31st adds 1, giving 13.
test.each([
  ['a year from today', '2026-05-15', {}, '2026年05月', '2027年06月', 14, '2026-05-15', '2027-05-14'],
  ['a year from the end of a month', '2026-05-31', {}, '2026年05月', '2027年05月', 13, '2026-05-31', '2027-05-30'],
  [
    'the days of an application',
    '2026-05-15',
    { minDate: '2026-06-28T00:00:00', maxDate: '2026-07-02T00:00:00' },
    '2026年06月',
    '2026年08月',
    3,
    '2026-06-28',
    '2026-07-02',
  ],
])('the window is %s', (_, now, options, from, to, months, first, last) => {
  vi.setSystemTime(new Date(`${now}T12:00`))
  // isOpen is used apart from its object, which works because DateChoice binds its methods.
  const { months: shown, isOpen } = calendar(options)
  expect([shown[0]?.title, shown.at(-1)?.title, shown.length]).toEqual([from, to, months])
  const open = shown.flatMap(({ days }) => days).filter(isOpen)
  expect([open[0], open.at(-1)]).toEqual([first, last])
})

test('a month begins under its weekday', () => {
  const { months } = calendar()
  // 1 May 2026 is a Friday, so five cells from Sunday on stay empty.
  expect(months.map(({ blanks }) => blanks).slice(0, 4)).toEqual([5, 1, 3, 6])
})

test('a range is complete with its second day, and the third begins a new one', () => {
  const given = ['2026-05-20', '2026-05-22']
  const choice = calendar({ dates: given })
  expect(choice.title).toBe('请选择去程时间')
  expect(choice.choose('2026-06-01')).toBeUndefined()
  expect([choice.title, choice.isOpen('2026-05-31'), logAdd.mock.calls.length]).toEqual(['请选择返程时间', false, 0])
  // 31 May lies before the start, so the tap is ignored and 1 June stays.
  expect(choice.choose('2026-05-31')).toBeUndefined()
  expect(choice.choose('2026-06-03')).toEqual(['2026-06-01', '2026-06-03'])
  expect(['2026-06-01', '2026-06-02', '2026-06-03'].map(choice.isBetween)).toEqual([false, true, false])
  expect(logAdd).toHaveBeenCalledExactlyOnceWith('选择日期', '查询', '无', ['2026-06-01', '2026-06-03'])
  choice.choose('2026-05-20')
  expect(choice.dates).toEqual(['2026-05-20', ''])
  // choose assigns a new array, so the caller's dates are never changed.
  expect(given).toEqual(['2026-05-20', '2026-05-22'])
})

test('there and back on one day, but no stay without a night', () => {
  const trip = calendar({ dates: ['', ''] })
  trip.choose('2026-05-20')
  expect(trip.choose('2026-05-20')).toEqual(['2026-05-20', '2026-05-20'])
  expect(trip.noteOf('2026-05-20')).toBe('去/返')

  const nights = calendar({ ...stay, dates: ['', ''], maxDate: '2026-05-22' })
  // The 22nd is closed as a start because no later day could end the stay; once the 20th is chosen
  // it opens as an end.
  expect([nights.isOpen('2026-05-21'), nights.isOpen('2026-05-22')]).toEqual([true, false])
  nights.choose('2026-05-20')
  expect([nights.isOpen('2026-05-20'), nights.isOpen('2026-05-22')]).toEqual([false, true])
})

test('after midnight the night before can still be booked', () => {
  const [yesterday, now] = ['2026-05-14', '2026-05-15'] as const
  const choice = calendar({ ...stay, dates: [yesterday, now], isInSmallhours: true })
  expect([choice.isLastNight, choice.noteOf(yesterday), choice.noteOf(now)]).toEqual([true, '今天凌晨', '今天中午'])
  choice.choose(yesterday)
  // With the end empty, the 14th is closed as its own checkout and the 15th is open.
  expect([choice.isLastNight, choice.isOpen(yesterday), choice.isOpen(now)]).toEqual([false, false, true])
  expect(choice.choose('2026-05-16')).toEqual([yesterday, '2026-05-16'])

  expect(calendar(stay).isOpen(yesterday)).toBe(false)
  // A window that begins after today leaves yesterday closed and without a note, even in the small
  // hours.
  const later = calendar({ ...stay, dates: ['', ''], isInSmallhours: true, minDate: '2026-05-16' })
  expect([later.isOpen(yesterday), later.noteOf(yesterday)]).toEqual([false, ''])
})
