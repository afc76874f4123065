import type { FareTax, SeatsLeft } from '~/services/methods/flights'
import type { CabinType } from '~/services/methods/policy'
import { agencies } from '../data/products'
import { aircraftSizes, restDays } from '../data/tables'
import { chinaDay, DAY, dayStart, MINUTE } from '../values/clock'
import { hash, hashBetween } from '../values/hash'
import { type Journey, journeyCode, readJourney } from './journeys'
import { kilometres, localTime } from './places'
import type { Flight } from './schedule'

/** What one passenger pays, in whole yuan. */
export interface Price {
  base: number
  taxes: FareTax[]
}

/** One way to book a trip: a cabin and its conditions for all flights, at one price. */
export interface Fare {
  trip: Journey[]
  option: Option
  quotedAt: number
  verifiedAt: number | undefined
  cabin: CabinType
  /** The booking classes, one for each flight. */
  letters: string[]
  /** Of the full fare of the cabin, 1 is all of it. */
  share: number
  agency: string
  isAgreed: boolean
  seats: SeatsLeft
  adult: Price
  child: Price
  /** What it costs without the company's agreement. */
  marketPrice: number
}

/** Economy from the cheapest to the full fare ("A" by agreement), then the better cabins. */
const options = ['A', '0', '1', '2', 'Y', 'P', 'C', 'F'] as const
export type Option = (typeof options)[number]

export const cabinNames: Record<CabinType, string> = { Y: '经济舱', P: '高端经济舱', C: '商务舱', F: '头等舱' }
const cabinOf = (option: Option): CabinType => (option === 'P' || option === 'C' || option === 'F' ? option : 'Y')

/** Booking classes of economy by their share of the full fare. */
const classes: [letter: string, share: number][] = [
  ['Y', 1],
  ['B', 0.88],
  ['M', 0.78],
  ['H', 0.68],
  ['K', 0.58],
  ['L', 0.48],
  ['Q', 0.3],
  ['E', 0],
]
/** Fares abroad start lower; their classes are the same. */
const ABROAD = 0.6

const agreedAirlines = ['CA', 'MU', 'CZ']
export const [GDS, PLATFORM] = agencies
/** Low-cost airlines sell over a platform, some foreign ones through a door of their own. */
const ownAgencies: Record<string, string> = {
  ...Object.fromEntries(['9C', 'AQ', 'PN', '8L', 'KN', 'UQ', 'GX'].map((airline) => [airline, PLATFORM])),
  LH: 'LH',
  EK: 'EKD',
  AA: 'AAA',
  SQ: 'SQ',
  AY: 'AY',
}
export const vendorCode = (agency: string) => `MV${agency}`

const isDomestic = ({ from, to }: Flight) => from.city.isMainland && to.city.isMainland
const lengthOf = ({ from, to }: Flight) => kilometres(from.city, to.city)
const inTens = (amount: number) => Math.round(amount / 10) * 10

function fullFare(flight: Flight): number {
  const length = lengthOf(flight)
  return isDomestic(flight)
    ? inTens(1.25 * length * (Math.log(length * 0.6) / Math.log(150)))
    : inTens(900 + length * 1.9)
}

/** The cheapest share of the full fare that is still sold: more for busy hours and days, and the closer the flight. */
function lowestShare(flight: Flight, quotedAt: number): number {
  // Whoever may meet with something else than a ticket never has the best price.
  if (flight.fate) return 0.9
  const local = localTime(flight.off, flight.from.city)
  const [day, hour] = [local.slice(0, 10), Number(local.slice(11, 13))]
  const weekday = new Date(day).getUTCDay()
  const daysAhead = Math.round((dayStart(flight.off) - dayStart(quotedAt)) / DAY)
  const share =
    0.46 +
    ((hour >= 8 && hour <= 10) || (hour >= 17 && hour <= 19) ? 0.1 : hour < 8 || hour > 20 ? -0.07 : 0) +
    ([0.07, 0.04, -0.03, -0.03, 0, 0.08, -0.02][weekday] ?? 0) +
    (restDays.has(day) || restDays.has(chinaDay(flight.off + DAY)) ? 0.14 : 0) +
    (daysAhead < 3 ? 0.16 : daysAhead < 7 ? 0.08 : daysAhead < 14 ? 0.02 : -0.04) +
    (hash('price', flight.airline, flight.number, day) - 0.5) * 0.16
  return Math.min(0.8, Math.max(0.28, share)) * (isDomestic(flight) ? 1 : ABROAD)
}

function shareOf(flight: Flight, option: Option, quotedAt: number): number {
  const lowest = lowestShare(flight, quotedAt)
  const steps: Record<Option, number> = {
    A: lowest,
    '0': lowest,
    '1': lowest + (1 - lowest) * 0.2,
    '2': lowest + (1 - lowest) * 0.45,
    Y: 1,
    P: 1,
    C: flight.fate ? 1 : 0.9,
    F: 1,
  }
  return steps[option]
}

function isSold(flight: Flight, option: Option): boolean {
  const size = aircraftSizes.get(flight.aircraft)
  if (option === 'A') return agreedAirlines.includes(flight.airline) && !flight.fate
  if (option === '1' || option === '2') return !flight.fate
  if (option === 'P') return size === '大' || hash('premium', flight.airline, flight.number) < 0.2
  if (option === 'C') return size !== '小'
  if (option === 'F') return size === '大' || Boolean(flight.fate)
  return true
}

const cabinFactor: Record<CabinType, number> = { Y: 1, P: 1.25, C: 2.6, F: 3.4 }

function priceOf(flight: Flight, option: Option, quotedAt: number, legs: number): number {
  const full = fullFare(flight) * cabinFactor[cabinOf(option)]
  // A return trip of one fare costs less than its two halves.
  const price = inTens(full * shareOf(flight, option, quotedAt) * (legs > 1 ? 0.88 : 1))
  return option === 'A' ? Math.round(price * 0.96) : price
}

function taxesOf(flights: Flight[], isChild: boolean): FareTax[] {
  const sum = (amount: (flight: Flight) => number) => flights.reduce((total, flight) => total + amount(flight), 0)
  const fuel = (flight: Flight) => {
    const length = lengthOf(flight)
    if (isDomestic(flight)) return (length > 800 ? 40 : 20) / (isChild ? 2 : 1)
    return inTens(120 + length * 0.11)
  }
  return [
    { TaxCode: 'CN', Amount: isChild ? 0 : sum((flight) => (isDomestic(flight) ? 50 : 90)) },
    { TaxCode: 'YQ', Amount: sum(fuel) },
  ]
}

export const taxOf = ({ taxes }: Price): number => taxes.reduce((total, { Amount }) => total + Amount, 0)
export const totalOf = (price: Price): number => price.base + taxOf(price)

function seatsLeft(flights: Flight[], option: Option): SeatsLeft {
  if (flights.some(({ fate }) => fate === 'full')) return 'C'
  const seats = flights.map(({ airline, number, off }) => hashBetween(3, 20, 'seats', option, airline, number, off))
  const fewest = Math.min(...seats)
  return fewest >= 9 ? 'A' : String(fewest)
}

const letterOf = (cabin: CabinType, share: number) =>
  cabin === 'Y' ? (classes.find(([, least]) => share >= least)?.[0] ?? 'Y') : cabin

/** What verification found to have become dearer. */
const SURCHARGE = 60

function makeFare(
  trip: Journey[],
  option: Option,
  quotedAt: number,
  { legs = trip.length, verifiedAt }: { legs?: number; verifiedAt?: number } = {},
): Fare {
  const flights = trip.flat()
  const sum = (of: (flight: Flight) => number) => flights.reduce((total, flight) => total + of(flight), 0)
  const surcharge = verifiedAt ? SURCHARGE * flights.filter(({ fate }) => fate === 'dearer').length : 0
  const base = sum((flight) => priceOf(flight, option, quotedAt, legs)) + surcharge
  const cabin = cabinOf(option)
  const shares = flights.map((flight) => shareOf(flight, option, quotedAt))
  const half = sum((flight) => inTens((fullFare(flight) * cabinFactor[cabin]) / 2))
  const [first] = flights
  // Abroad the flights of the first legs are found at another agency than the whole trip is sold by.
  const isPart = legs > trip.length && !flights.every(isDomestic)
  return {
    trip,
    option,
    quotedAt,
    verifiedAt,
    cabin,
    letters: flights.map((flight, place) => letterOf(cabin, (shares[place] ?? 1) / (isDomestic(flight) ? 1 : ABROAD))),
    share: Math.max(...shares),
    agency: (first && ownAgencies[first.airline]) ?? (isPart ? PLATFORM : GDS),
    isAgreed: option === 'A',
    seats: seatsLeft(flights, option),
    adult: { base, taxes: taxesOf(flights, false) },
    child: { base: Math.min(base, half), taxes: taxesOf(flights, true) },
    marketPrice: option === 'A' ? sum((flight) => priceOf(flight, '0', quotedAt, legs)) : base,
  }
}

/** All fares of a trip, the cheapest first. `legs` is given where some legs are still to be chosen. */
export function faresOf(trip: Journey[], quotedAt: number, legs = trip.length): Fare[] {
  const flights = trip.flat()
  return options
    .filter((option) => flights.every((flight) => isSold(flight, option)))
    .map((option) => makeFare(trip, option, quotedAt, { legs }))
    .sort((a, b) => a.adult.base - b.adult.base)
}

/** What the first of these fares costs an adult without taxes. */
export function lowestPrice(journey: Journey, quotedAt: number): number {
  const option = journey.every((flight) => isSold(flight, 'A')) ? 'A' : '0'
  return journey.reduce((sum, flight) => sum + priceOf(flight, option, quotedAt, 1), 0)
}

/** Holds all that is needed to compute the fare again, so that nobody has to remember what was offered. */
export const fareKey = ({ trip, option, quotedAt, verifiedAt }: Fare): string =>
  [trip.map(journeyCode).join(','), option, quotedAt.toString(36), verifiedAt?.toString(36) ?? ''].join(':')

export function readFare(key: string): Fare | undefined {
  const [codes = '', name, quoted = '', verified = ''] = (key.split('~')[0] ?? '').split(':')
  const trip = codes.split(',').map(readJourney)
  const option = options.find((known) => known === name)
  const quotedAt = Number.parseInt(quoted, 36)
  if (!option || Number.isNaN(quotedAt) || !trip.every((journey) => journey !== undefined)) return undefined
  return makeFare(trip, option, quotedAt, { verifiedAt: Number.parseInt(verified, 36) || undefined })
}

/** The fare as verification finds it: with what it has become dearer by, under a key of its own. */
export const verify = ({ trip, option, quotedAt }: Fare, verifiedAt: number): Fare =>
  makeFare(trip, option, quotedAt, { verifiedAt })

/** An offer holds for half an hour after it was made or verified. */
export const isExpired = ({ quotedAt, verifiedAt }: Fare, now: number): boolean =>
  now - (verifiedAt ?? quotedAt) > 30 * MINUTE

export const isInternational = (trip: readonly Journey[]): boolean => !trip.flat().every(isDomestic)
