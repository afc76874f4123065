import dayjs from 'dayjs'

/** "YYYY-MM-DD": such texts are compared like numbers. */
export type Day = string

/** The day of a time; without one, today. */
export const toDay = (date?: dayjs.ConfigType): Day => dayjs(date).format('YYYY-MM-DD')
export const addDays = (day: Day, count: number): Day => toDay(dayjs(day).add(count, 'day'))

/** By the calendar, whatever the hours: the nights of a stay, the "+1" of an arrival. */
export const daysBetween = (from: dayjs.ConfigType, until: dayjs.ConfigType): number =>
  dayjs(until).startOf('day').diff(dayjs(from).startOf('day'), 'day')

/** Whole years from a birthday until today; not a number where there is no readable birthday. */
export function ageOf(birthday: string | undefined): number {
  const day = dayjs(birthday)
  return birthday && day.isValid() ? dayjs().diff(day, 'year') : Number.NaN
}

/** From one time to another in words, both cut to the minute. */
export function getDateDiff(start: dayjs.ConfigType, end: dayjs.ConfigType): string {
  const minutes = dayjs(end).startOf('minute').diff(dayjs(start).startOf('minute'), 'minute')
  const parts = [
    [Math.floor(minutes / 1440), '天'],
    [Math.floor(minutes / 60) % 24, '小时'],
    [minutes % 60, '分'],
  ] as const
  const text = parts.map(([count, unit]) => (count > 0 ? `${count}${unit}` : '')).join('')
  return minutes > 0 ? text : String(minutes)
}
