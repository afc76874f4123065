import type { SegmentQuery } from '~/services/methods/flights'
import type { CabinType } from '~/services/methods/policy'
import { HOUR } from '../values/clock'
import { type Fare, faresOf, type Price, totalOf } from './fares'
import { connections, directJourneys, type Journey, lastOf, readJourney } from './journeys'
import { type City, localClock } from './places'
import { aircraftLabel } from './schedule'
import type { OldTicket } from './ticketChange'

/** What a search job was asked. */
export interface FlightQuestion {
  legs: { from: City; to: City; day: string }[]
  isDirectOnly: boolean
  /** Null: all. */
  cabin: CabinType | null
  airlines: string[]
  isOnBusiness: boolean
  /** The person whose policy counts; null: the caller. */
  traveller: string | null
  /** Segments that were chosen before this job began. */
  chosen: string[]
  oldTicket?: OldTicket
  /** Both ways are listed side by side: their prices include the taxes. */
  isSideBySide?: true
}

export interface Row {
  journey: Journey
  fare: Fare
  /** What the legs still to be chosen cost at least. */
  more: Price
}

const nothing: Price = { base: 0, taxes: [] }

function journeysOf({ legs, isDirectOnly, airlines }: FlightQuestion, leg: number): Journey[] {
  const asked = legs[leg]
  if (!asked) return []
  const { from, to, day } = asked
  const all = [...directJourneys(from, to, day), ...(isDirectOnly ? [] : connections(from, to, day))]
  return airlines.length === 0
    ? all
    : all.filter((journey) => journey.every(({ airline }) => airlines.includes(airline)))
}

/** The chosen segments as journeys; none where a code is unknown. */
export function readTrip(codes: readonly string[]): Journey[] | undefined {
  const trip = codes.map(readJourney)
  return trip.every((journey) => journey !== undefined) ? trip : undefined
}

export function faresFor({ cabin, legs }: FlightQuestion, trip: Journey[], now: number): Fare[] {
  return faresOf(trip, now, legs.length).filter((fare) => !cabin || fare.cabin === cabin)
}

/** The next leg's journeys, each at its cheapest fare; the prices are those of the whole trip. */
export function rowsOf(question: FlightQuestion, chosen: Journey[], now: number): Row[] {
  const before = chosen.at(-1)
  const earliest = before ? lastOf(before).on + HOUR : now
  const cheapestLater = question.legs.slice(chosen.length + 1).map((_, index) => {
    const fares = journeysOf(question, chosen.length + 1 + index).flatMap(
      (journey) => faresFor(question, [journey], now)[0]?.adult ?? [],
    )
    return fares.sort((a, b) => a.base - b.base)[0] ?? nothing
  })
  const more = {
    base: cheapestLater.reduce((sum, { base }) => sum + base, 0),
    taxes: cheapestLater.flatMap(({ taxes }) => taxes),
  }
  return journeysOf(question, chosen.length).flatMap((journey) => {
    const [fare] = journey[0].off > earliest ? faresFor(question, [...chosen, journey], now) : []
    return fare ? { journey, fare, more } : []
  })
}

export function filterRows(rows: readonly Row[], query: SegmentQuery): Row[] {
  const isIn = (ranges: SegmentQuery['DepatureTimeRanges'], time: string) =>
    ranges.length === 0 || ranges.some(({ Start, End }) => time >= Start && time < End)
  const has = (list: string[] | undefined, ...values: string[]) =>
    !list || list.length === 0 || values.some((value) => list.includes(value))
  return rows.filter(({ journey, fare }) => {
    const [first] = journey
    const last = lastOf(journey)
    return (
      isIn(query.DepatureTimeRanges, localClock(first.off, first.from.city)) &&
      isIn(query.ArrivalTimeRanges, localClock(last.on, last.to.city)) &&
      has(query.Airlines, ...journey.map(({ airline }) => airline)) &&
      has(query.Agencies, fare.agency) &&
      has(query.DepatureAirports, first.from.code) &&
      has(query.ArrivalAirports, last.to.code) &&
      has(query.AircraftLabels, ...journey.map(({ aircraft }) => aircraftLabel(aircraft)))
    )
  })
}

/** Rows of the same rank stand by price, then by departure, whatever the direction. */
export function sortRows(rows: readonly Row[], { OrderBy, IsDes, IsTax }: SegmentQuery): Row[] {
  const price = ({ fare, more }: Row) => (IsTax ? totalOf(fare.adult) + totalOf(more) : fare.adult.base + more.base)
  const off = ({ journey }: Row) => journey[0].off
  const rank =
    { Price: price, DepatureTime: off, TransferTimes: ({ journey }: Row) => journey.length }[OrderBy] ?? price
  return rows.toSorted((a, b) => (rank(a) - rank(b)) * (IsDes ? -1 : 1) || price(a) - price(b) || off(a) - off(b))
}

export const isAbroad = ({ legs }: FlightQuestion): boolean =>
  legs.some(({ from, to }) => !from.isMainland || !to.isMainland)
