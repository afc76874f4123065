import type { Tour, TourUnit } from '../data/tours'
import { leadingUnit } from '../data/tours'
import { chinaDay, DAY, dayStart, type Time } from '../values/clock'
import type { Sale } from '../world/tours'

// Prices in yuan. Weekends cost more, and the 4th, 14th and 24th of every month are sold out.

const isWeekend = (day: string) => new Date(day).getUTCDay() % 6 === 0

/** Goods and devices cost the same on all days, and are always there. */
const isDated = ({ category }: Tour) => category !== 872 && category !== 803

export const isFullDay = (tour: Tour, day: string): boolean => isDated(tour) && day.endsWith('4')

export const freeDayFrom = (tour: Tour, time: Time): string =>
  chinaDay(isFullDay(tour, chinaDay(time)) ? time + DAY : time)

export const priceOn = (tour: Tour, unit: TourUnit, day: string): number =>
  unit.price + (isDated(tour) && isWeekend(day) ? Math.round(leadingUnit(tour).price / 90) * 10 : 0)

export const vendorPrice = (price: number): number => Math.round(price * 0.8)
export const marketPrice = (price: number): number => Math.round(price * 0.125) * 10

/** A presale takes the same amount off every unit. */
export const presalePrice = (sale: Sale, unit: TourUnit): number =>
  unit.price - leadingUnit(sale.tour).price + sale.price

/** What using a presale purchase on a day costs on top. */
export const surchargeOn = (day: string): number => (isWeekend(day) ? 80 : 0)

/** The first and the last day on which a presale purchase can be used. */
export const periodOfUse = ({ from }: Sale): [Time, Time] => [dayStart(from, 7), dayStart(from, 100)]

/** The sizes of group that are offered: a larger one is cheaper. A group stays open for so many days. */
export const groupSizes = [5, 3]
export const GROUP_DAYS = 3
export const headPrice = (sale: Sale, size: number): number => sale.price - (size - 3) * 10
export const memberPrice = (sale: Sale, size: number): number => headPrice(sale, size) + 30

/** The days from one time to another, both included. */
export const daysFrom = (from: Time, until: Time): string[] =>
  Array.from({ length: Math.max(0, (dayStart(until) - dayStart(from)) / DAY + 1) }, (_, place) =>
    chinaDay(from + place * DAY),
  )
