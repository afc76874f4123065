/** "周日" to "周六" for 0 to 6. */
export const getWeek = (day: number): string | undefined =>
  ['周日', '周一', '周二', '周三', '周四', '周五', '周六'][day]

/** "周三" of "2026-03-18", with or without a time behind it. */
export const weekdayOf = (day: string): string => getWeek(new Date(day.slice(0, 10)).getUTCDay()) ?? ''
