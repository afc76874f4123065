import dayjs from 'dayjs'
import { addDays, type Day } from '~/services/core/values/dates'
import { formatNumber } from '~/services/core/values/wording'

export interface CalendarMonth {
  /** "2026年03月" */
  title: string
  /** Empty cells before the first day: weeks begin on Sunday. */
  blanks: number
  days: Day[]
}

/** So many whole months, the first being that of the given day. */
export function monthsFrom(first: Day, count: number, titleForm = 'YYYY年MM月'): CalendarMonth[] {
  const start = dayjs(first).startOf('month')
  return Array.from({ length: count }, (_, index) => {
    const month = start.add(index, 'month')
    const prefix = month.format('YYYY-MM-')
    const days = Array.from({ length: month.daysInMonth() }, (_, day) => prefix + formatNumber(day + 1))
    return { title: month.format(titleForm), blanks: month.day(), days }
  })
}

/** The months of a window, mostly with one more whose days are all closed: there the choice visibly ends. */
export function monthsOfWindow(first: Day, last: Day): CalendarMonth[] {
  const isLastOfMonth = addDays(first, 1).endsWith('-01')
  return monthsFrom(first, Math.ceil(dayjs(last).diff(first, 'month', true)) + (isLastOfMonth ? 1 : 2))
}
