import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { addDays, chinaNow, type Day, daysBetween, firstDay, momentOf, toDay } from '~/services/core/values/dates'

export type Stay = Pick<
  HotelSearchCondition,
  'CheckInDate' | 'CheckOutDate' | 'isSmallhours' | 'arriveInDate' | 'isAbroad'
>

export const nightsOf = ({ CheckInDate, CheckOutDate }: Stay): number => daysBetween(CheckInDate, CheckOutDate)

/** The night that began yesterday. */
export const lastNight = (): Stay => ({ CheckInDate: addDays(toDay(), -1), CheckOutDate: toDay() })

/**
 * Whether a stay is that of last night, which can still be booked from midnight to six o'clock. Without days it tells
 * whether it is that early.
 */
export function isInSmallhours(checkIn: Day = addDays(toDay(), -1), checkOut: Day = toDay()): boolean {
  const { CheckInDate, CheckOutDate } = lastNight()
  return chinaNow().format('HH:mm:ss') <= '06:00:00' && checkIn === CheckInDate && checkOut === CheckOutDate
}

/** Whether last night is still sold. Where the day has not ended yet, it is that night which lies ahead. */
export const sellsLastNight = ({ isAbroad }: Stay): boolean => isInSmallhours() && firstDay(isAbroad) === toDay()

/** The search with its mark for the small hours as it has to be now. */
export const setIsSmallhours = <Search extends Stay>(search: Search): Search => ({
  ...search,
  isSmallhours: sellsLastNight(search) && isInSmallhours(search.CheckInDate, search.CheckOutDate),
})

/**
 * Whether a stay can no longer be booked: its first day has passed, and with it the small hours in which last night is
 * still sold.
 */
export const isPastStay = ({ CheckInDate, CheckOutDate, isSmallhours, isAbroad }: Stay): boolean =>
  CheckInDate < firstDay(isAbroad) && !(isSmallhours && isInSmallhours(CheckInDate, CheckOutDate))

/**
 * What is left of a stay that was planned earlier: once it has begun it starts today, or, in the small hours of its last
 * day, with the night that still runs.
 */
export function restOf<Search extends Stay>(stay: Search): Search {
  const { CheckInDate, CheckOutDate } = stay
  const finalNight = addDays(CheckOutDate, -1)
  const first = isInSmallhours(finalNight, CheckOutDate) ? finalNight : firstDay(true)
  return CheckInDate < first && first < CheckOutDate ? { ...stay, CheckInDate: first } : stay
}

export const stayIsOver = '入住时间不能早于当前时间'

/** The day on which guests come: in the small hours that is the day on which they leave. */
export const arrivalDay = (stay: Stay): Day => (stay.isSmallhours ? stay.CheckOutDate : stay.CheckInDate)

/** Whether a guest of the small hours plans to come after this time. */
export const arrivesAfter = ({ isSmallhours, arriveInDate }: Stay, time: string | undefined): boolean =>
  Boolean(isSmallhours) && momentOf(arriveInDate) > momentOf(time)
