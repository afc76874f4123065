import dayjs from 'dayjs'

/** "YYYY-MM-DD": such texts are compared like numbers. */
export type Day = string

const CHINA = 8 * 3_600_000

/**
 * A time of the backend as milliseconds since 1970, to compare with `Date.now()`. Without a zone it is China's, wherever
 * the phone is. Not a number where it cannot be read.
 */
export function momentOf(time: string | null | undefined): number {
  const [, day, hours = '00:00', zone = '+08:00'] =
    /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d(?::\d\d)?)(?:\.\d+)?)?(Z|[+-]\d\d:\d\d)?$/.exec(time ?? '') ?? []
  return day ? Date.parse(`${day}T${hours}${zone}`) : Number.NaN
}

const chinaText = (moment: number) => new Date(moment + CHINA).toJSON()?.slice(0, -1) ?? ''

/** What China's clocks show now, or at another moment: to write, to post, and to compare with the backend's texts. */
export const chinaNow = (moment = Date.now()): dayjs.Dayjs => dayjs(chinaText(moment))

/**
 * A moment as China's clocks show it, to post: "YYYY-MM-DD HH:mm:ss". Minutes are added to the moment, not to what is
 * written: in some nights the phone's own zone skips or repeats an hour.
 */
export const chinaTime = (moment: number): string => chinaText(moment).slice(0, 19).replace('T', ' ')

/** A time as the backend has written it, in another pattern; empty where there is none. */
export function formatTime(time: dayjs.ConfigType, pattern: string): string {
  const read = dayjs(time ?? '')
  return read.isValid() ? read.format(pattern) : ''
}

// A list writes hundreds of them: what stands there is not taken apart first.
const written = /^\d{4}-\d\d-\d\d[T ](\d\d:\d\d)(:\d\d(\.\d+)?)?$/

/** "08:05" */
export const timeOfDay = (time: dayjs.ConfigType): string =>
  (typeof time === 'string' && written.exec(time)?.[1]) || formatTime(time, 'HH:mm')

/** "03月18日" */
export const monthAndDay = (time: dayjs.ConfigType): string => formatTime(time, 'MM月DD日')

/** The day of a time, empty where a record lacks it. Asked without one, today in China. */
export const toDay = (...given: [] | [time: Exclude<dayjs.ConfigType, undefined>]): Day =>
  formatTime(given.length > 0 ? given[0] : chinaNow(), 'YYYY-MM-DD')
export const addDays = (day: Day, count: number): Day => toDay(dayjs(day).add(count, 'day'))
export const laterDay = (one: Day, other: Day): Day => (daysBetween(one, other) > 0 ? other : one)
export const earlierDay = (one: Day, other: Day): Day => (daysBetween(one, other) > 0 ? one : other)

/** The first day that can be booked: China's today. Abroad, the day before may not be over yet; the phone then has it. */
export const firstDay = (isAbroad?: boolean): Day => (isAbroad ? earlierDay(toDay(), toDay(dayjs())) : toDay())

/**
 * Whether somebody who sets out at this time has left. Abroad it may be written by the clock of the airport, which nobody
 * names: it has to lie behind China's and behind the phone's. A flight to America may land by an earlier clock than it
 * took off: where the arrival is given, too, the phone need only be past one of both.
 */
export const hasLeft = (time: string | null | undefined, arrival = time): boolean =>
  momentOf(time) < Date.now() && [time, arrival].some((each) => dayjs(each ?? '').valueOf() < Date.now())

const DAY = 86_400_000

/** By the calendar, whatever the hours: the nights of a stay, the "+1" of an arrival. */
export const daysBetween = (from: dayjs.ConfigType, until: dayjs.ConfigType): number =>
  (Date.parse(formatTime(until, 'YYYY-MM-DD')) - Date.parse(formatTime(from, 'YYYY-MM-DD'))) / DAY

/** "+1" for an arrival on the next day, nothing on the same. */
export const plusDays = (days: number): string => (days > 0 ? `+${days}` : '')

/** The same for two times, which are read by their days alone: long lists ask for many. */
export const dayOffset = (from: string, until: string): string =>
  plusDays((Date.parse(until.slice(0, 10)) - Date.parse(from.slice(0, 10))) / DAY)

/** Whole years from a birthday until today; not a number where there is no readable birthday. */
export function ageOf(birthday: string | null | undefined): number {
  const day = dayjs(birthday)
  return birthday && day.isValid() ? chinaNow().diff(day, 'year') : Number.NaN
}

const minuteOf = (time: dayjs.ConfigType) => Date.parse(`${formatTime(time, 'YYYY-MM-DD[T]HH:mm')}Z`) / 60_000

/** From one time to another in words, both cut to the minute. */
export function getDateDiff(start: dayjs.ConfigType, end: dayjs.ConfigType): string {
  const minutes = minuteOf(end) - minuteOf(start)
  const parts = [
    [Math.floor(minutes / 1440), '天'],
    [Math.floor(minutes / 60) % 24, '小时'],
    [minutes % 60, '分'],
  ] as const
  const text = parts.map(([count, unit]) => (count > 0 ? `${count}${unit}` : '')).join('')
  return minutes > 0 || Number.isNaN(minutes) ? text : String(minutes)
}

/** A day as seen from today: "明天", "6天后"; empty where there is none. */
export function getDiffDays(date: string | null | undefined): string {
  const days = daysBetween(chinaNow(), date ?? '')
  if (Number.isNaN(days)) return ''
  return ['前天', '昨天', '今天', '明天', '后天'][days + 2] ?? `${Math.abs(days)}天${days > 0 ? '后' : '前'}`
}
