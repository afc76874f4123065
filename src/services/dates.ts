import dayjs from 'dayjs'

/** Whole years from a birthday until today; not a number where there is no readable birthday. */
export function ageOf(birthday: string | undefined): number {
  const day = dayjs(birthday)
  return birthday && day.isValid() ? dayjs().diff(day, 'year') : Number.NaN
}

/** "周日" to "周六" for 0 to 6. */
export const getWeek = (day: number): string | undefined =>
  ['周日', '周一', '周二', '周三', '周四', '周五', '周六'][day]
