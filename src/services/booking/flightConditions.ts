import dayjs from 'dayjs'
import { toDay } from '~/services/core/values/dates'
import type { DestinationCity } from '~/services/places/DestinationCity'
import type { FlightSearchCondition } from './searchConditions'

type Cities = Pick<FlightSearchCondition, 'departures' | 'arrivals'>
type CityCode = Pick<DestinationCity, 'cityCode'>

/** The ticket type of a trip: international as soon as one city lies abroad. */
export const getTicketType = ({ departures, arrivals }: Cities): 0 | 1 =>
  [...departures, ...arrivals].every(({ isDomestic }) => isDomestic) ? 0 : 1

/** The type of a trip: it goes there and back only when the second leg is the first one turned round. */
export function tripTypeOf(departures: readonly CityCode[], arrivals: readonly CityCode[]): 0 | 1 | 2 {
  if (departures.length < 2) return 0
  const isReturn =
    departures[0]?.cityCode === arrivals[1]?.cityCode && departures[1]?.cityCode === arrivals[0]?.cityCode
  return isReturn && departures.length === 2 ? 1 : 2
}

/**
 * The day that lies so many days after another, or after today, but not after the last day of the application that is
 * booked under.
 */
export function laterDate(date: string | undefined, days: number, limit?: string | null): string {
  const later = dayjs(date ?? toDay()).add(days, 'day')
  return (limit && later.isAfter(limit, 'day') ? dayjs(limit) : later).format('YYYY-MM-DD')
}

/** Whether no travel policy holds for a trip: a private one, or that of somebody who accompanies a leader. */
export const isFreeOfPolicy = ({ isPrivate, BTANr }: Pick<FlightSearchCondition, 'isPrivate' | 'BTANr'>): boolean =>
  isPrivate || Boolean(BTANr?.IsAccompanyingLeader)

/**
 * Mends the dates after that of one leg has changed: a later leg that would now leave before the one ahead of it moves
 * to five days after that.
 */
export function resetDate(dates: readonly string[], changed = 0, limit?: string | null): string[] {
  const pushed = [...dates]
  for (let leg = changed + 1; leg < pushed.length; leg++) {
    const before = pushed[leg - 1] ?? ''
    if (before > (pushed[leg] ?? '')) pushed[leg] = laterDate(before, 5, limit)
  }
  return pushed
}
