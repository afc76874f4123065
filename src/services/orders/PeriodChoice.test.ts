/*
 * Checks periods and wheel entries against a fixed day that is handed to the constructor, so no
 * clock has to be faked. `turned` brings a choice to a given position, and the tests then read its
 * period, its columns or its value.
 */
import { expect, test } from 'vitest'
import { PeriodChoice } from './PeriodChoice'

function turned(isPast: boolean, today: string, [year = 0, quarter = 0, month = 0]: number[]) {
  const choice = new PeriodChoice(isPast, today)
  // One wheel at a time, from the left: a new year or quarter clears what stands to its right, so
  // a single call with all three values would lose the month.
  for (const value of [[year], [year, quarter], [year, quarter, month]]) choice.onColumnChange(value)
  return choice
}

// The running quarter is cut at today: the second of 2026 starts on 20 May for coming journeys and
// would end there for past ones.
test.each([
  [false, [2026], '2026-05-20', '2026-12-31'],
  [false, [2026, 2], '2026-05-20', '2026-06-30'],
  [false, [2026, 2, 6], '2026-06-01', '2026-06-30'],
  [false, [2028, 1], '2028-01-01', '2028-03-31'],
  [false, [2028, 1, 2], '2028-02-01', '2028-02-29'],
  [true, [2026], '2026-01-01', '2026-05-20'],
  [true, [2026, 1], '2026-01-01', '2026-03-31'],
  [true, [2026, 2, 5], '2026-05-01', '2026-05-20'],
  [true, [2023], '2023-01-01', '2023-12-31'],
  [true, [2023, 4, 11], '2023-11-01', '2023-11-30'],
])('on 20 May 2026, past %s, %j is %s to %s', (isPast, value, start, end) => {
  expect(turned(isPast, '2026-05-20', value).period).toEqual({ start, end })
})

// On 31 December only that month is left of the quarter; on 1 May, May already counts as past with
// its single day.
test.each([
  [false, '2026-12-31', [2026, 4], '现在到本年底 第四季度', '到本季度底 2026年12月'],
  [true, '2026-05-01', [2026, 2], '本年到现在 第一季度 第二季度', '到本季度底 2026年4月 2026年5月'],
  [true, '2026-01-05', [2025, 1], '全部 第一季度 第二季度 第三季度 第四季度', '全部 2025年1月 2025年2月 2025年3月'],
])('past %s, on %s at %j the wheels offer nothing across today', (isPast, today, value, quarters, months) => {
  const [years, ...parts] = turned(isPast, today, value).columnsData
  expect(years?.at(-1)?.label).toBe(isPast ? '2017' : '2030')
  expect(parts.map((wheel) => wheel.map(({ label }) => label).join(' '))).toEqual([quarters, months])
})

test('a wheel that is turned sets back those to its right', () => {
  const choice = turned(false, '2026-05-20', [2027, 1, 2])
  choice.onColumnChange([2027, 2, 2])
  expect(choice.value).toEqual([2027, 2, 0])
  choice.onColumnChange([2026, 2, 0])
  expect(choice.value).toEqual([2026, 0, 0])
})
