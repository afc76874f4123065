/*
 * Checks which days TrainDays opens and how many alternates it accepts, with days counted from the
 * current one so that the results hold on whatever date the tests run.
 */
import { expect, test, vi } from 'vitest'
import { addDays, toDay } from '~/services/core/values/dates'
import { TrainDays, type TrainDaysOptions } from './TrainDays'

const day = (days: number) => addDays(toDay(), days)

test.each<[string, TrainDaysOptions, string]>([
  ['a free search', {}, 'closed sale sale reserve reserve closed'],
  ['a change', { isChange: true, maxDate: day(30) }, 'closed sale sale closed closed closed'],
  ['an application', { minDate: day(3), maxDate: `${day(15)}T23:59:59` }, 'closed closed sale reserve closed closed'],
  ['alternate days', { isMultiple: true, activeDate: day(9) }, 'closed closed sale closed closed closed'],
])('the days of %s', (_, options, expected) => {
  const days = [-1, 0, 14, 15, 90, 91].map((ahead) => new TrainDays(options).dayOf(day(ahead)))
  const looks = days.map(({ isDisable, isReservable }) => (isDisable ? 'closed' : isReservable ? 'reserve' : 'sale'))
  expect(looks.join(' ')).toBe(expected)
})

// With 4 trains the limit is floor(20 / 5) - 1 = 3, and with 19 it is 0. A count of 0 is taken as
// 1, giving 9, so the fixed limit of 4 applies first.
test.each([
  [0, 4, '最多可选5天'],
  [4, 3, '最多可选3个备选日期（笛卡尔积不超过20）'],
  [19, 0, '最多可选0个备选日期（笛卡尔积不超过20）'],
])('%i other trains leave %i other days', (selectedTrainCount, count, title) => {
  const showToast = vi.fn()
  const days = new TrainDays({ isMultiple: true, activeDate: day(9), selectedTrainCount }, { showToast })
  // Day 9 is the day of travel and is ignored; the second 8 removes the first.
  for (const ahead of [9, 8, 8, 14, 13, 12, 11, 10]) days.handleAlterDate(day(ahead))
  expect(days.alterDate).toEqual([11, 12, 13, 14].slice(4 - count).map(day))
  expect(showToast).toHaveBeenLastCalledWith({ title })
})
