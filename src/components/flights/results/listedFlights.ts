/*
 * Filters and sorts flights that are already in memory and wraps them as one finished answer, in
 * the form FlightResults reads. PageNum and PageSize are not looked at: all matches are on page 1
 * of 1, so a list that takes this answer asks for no further page.
 */
import { type Answered, answered } from '~/services/core/backend/reply'
import { timeOfDay } from '~/services/core/values/dates'
import { type FlightSelection, isDirect } from '~/services/flights/flightSelection'
import type { SegmentQuery } from '~/services/methods/flights'
import type { FoundFlights } from './FlightResults'

/**
 * One entry for each key, in the order of first appearance; a later flight with the same key
 * replaces the entry.
 */
const each = <T>(flights: readonly FlightSelection[], read: (flight: FlightSelection) => [key: string, entry: T]) => [
  ...new Map(flights.map(read)).values(),
]

function isWanted(flight: FlightSelection, query: SegmentQuery): boolean {
  // The end is exclusive: 12:00 falls in 12:00-18:00, not in 06:00-12:00. Times are compared as
  // text, which needs two digits for the hour.
  const isIn = (ranges: SegmentQuery['ArrivalTimeRanges'], time: string) =>
    ranges.length === 0 || ranges.some(({ Start, End }) => time >= Start && time < End)
  const has = (wanted: string[] = [], value: string) => wanted.length === 0 || wanted.includes(value)
  return (
    isIn(query.DepatureTimeRanges, timeOfDay(flight.DepartureDate)) &&
    isIn(query.ArrivalTimeRanges, timeOfDay(flight.ArrivalDate)) &&
    has(query.DepatureAirports, flight.Departure.airportCode) &&
    has(query.ArrivalAirports, flight.Arrival.airportCode) &&
    has(query.Airlines, flight.MarketingAirline) &&
    has(query.AircraftLabels, flight.EquipmentInfo?.label ?? '')
  )
}

const ranks: Record<SegmentQuery['OrderBy'], (flight: FlightSelection) => number> = {
  Price: ({ Price }) => Price,
  DepatureTime: ({ DepartureDate }) => Date.parse(DepartureDate.replace(' ', 'T')),
  TransferTimes: (flight) => (isDirect(flight) ? 0 : flight.Segment.ClassAvail.length),
}

/** Flights that came all at once answer a query as a search at the backend would. */
export function listedFlights(flights: readonly FlightSelection[], query: SegmentQuery): Answered<FoundFlights> {
  const rank = ranks[query.OrderBy]
  // filter gives a new array, so the sort leaves the caller's flights in their order.
  const wanted = flights
    .filter((flight) => isWanted(flight, query))
    .sort((one, other) => (rank(one) - rank(other)) * (query.IsDes ? -1 : 1))
  // The choices come from all flights, not the wanted ones, so a filter does not remove its own
  // alternatives.
  return answered({
    IsFinish: true,
    PageCount: 1,
    flights: wanted,
    AllAirlines: each(flights, ({ MarketingAirline: Code, MarketingAirlineName: Name }) => [Code, { Code, Name }]),
    AllDepatureAirports: each(flights, ({ Departure: { airportCode: Code, airportNameCn: CName } }) => [
      Code,
      { Code, CName },
    ]),
    AllArrivalAirports: each(flights, ({ Arrival: { airportCode: Code, airportNameCn: CName } }) => [
      Code,
      { Code, CName },
    ]),
    AllAircraftLabels: each(flights, ({ EquipmentInfo }) => [EquipmentInfo?.label ?? '', EquipmentInfo?.label ?? '']),
    AllAgencies: [],
    policy: [],
  })
}
