import { addDays, type Day, earlierDay, laterDay, toDay } from '~/services/core/values/dates'

/** How many days ahead tickets are sold; for later days they can be reserved. */
const SALE_DAYS = 14
const RESERVATION_DAYS = 90

/** The railway tries no more than so many combinations of trains, classes and days. */
export const MOST_TRIES = 20

export const lastDayOnSale = (): Day => addDays(toDay(), SALE_DAYS)
export const lastReservableDay = (): Day => addDays(toDay(), RESERVATION_DAYS)

export interface DayLimits {
  minDate?: string | null
  maxDate?: string | null
  /** An issued ticket can be changed only for one that is on sale. */
  isChange?: boolean
}

/** The first and the last day that can be booked; the last lies before the first when there is none. */
export function bookableDays({ minDate, maxDate, isChange }: DayLimits): [first: Day, last: Day] {
  const last = isChange ? lastDayOnSale() : lastReservableDay()
  return [minDate ? laterDay(toDay(minDate), toDay()) : toDay(), maxDate ? earlierDay(toDay(maxDate), last) : last]
}

/** How many midnights pass on a ride that leaves at "HH:mm". */
export function daysOnTrain(from_time: string | undefined, minutes: number | string): number {
  const [hour = Number.NaN, minute = 0] = from_time?.split(':').map(Number) ?? []
  return Math.floor((hour * 60 + minute + Number(minutes)) / 1440) || 0
}

/** "5h0m" */
export function runningTime(minutes: number | string): string {
  const all = Number(minutes)
  return all > 0 ? `${Math.floor(all / 60)}h${all % 60}m` : ''
}

/** A duration as text, "5h" or "35m", or with other units "1时30分": a part that is 0 is left out. */
export function getDuration(minutes: number | string | undefined, [hour, minute] = ['h', 'm']): string {
  const all = Number(minutes) || 0
  return (all >= 60 ? `${Math.floor(all / 60)}${hour}` : '') + (all % 60 > 0 ? `${all % 60}${minute}` : '')
}
