/*
 * Rebuilds the flights of already issued tickets in the shape used for newly chosen ones.
 * heldFlights lists every segment of every ticketed line, groups those that are the same flight,
 * and hands each group to setFlightInfo. That takes the description of the flight from the first
 * member and the money from all of them, with toLeg and place converting the single legs.
 */
import { getCabinName } from '~/services/codes/cabins'
import { ProductCategory } from '~/services/codes/productCategory'
import { groupBy } from '~/services/core/values/lists'
import { roundToCent, sum } from '~/services/core/values/money'
import { airlineShortName } from '~/services/flights/airlineShortName'
import type { ChangedOrder } from '~/services/flights/flightHandOff'
import type { CabinFare, FlightSelection } from '~/services/flights/flightSelection'
import type { FlightLeg, FlightPlace } from '~/services/methods/flights'
import type { TicketExpense } from '~/services/methods/salesOrderRequest'
import type { TradeOrder, TradeSegment } from '~/services/methods/trade'

type Ticket = NonNullable<TradeOrder['Ticket']>
type HeldFlight = TradeSegment['Flights'][number]

type Names = ChangedOrder['airportNames']

/**
 * Without a known name the airport code stands in for it. The cast hides that only these four
 * fields are filled.
 */
const place = (names: Names, airport: HeldFlight['DepartureAirport'], city?: TradeSegment['DepartureCity']) =>
  ({
    airportCode: airport.AirportCode,
    airportNameCn: names?.[airport.AirportCode] || airport.AirportCode,
    cityCode: city?.CityCode ?? '',
    cityNameCn: city?.CityName ?? '',
  }) as FlightPlace

/**
 * The segment knows only the cities at its two ends, so just the first departure and the last
 * arrival get one; airports in between keep empty city fields. The ends are recognised by
 * identity, so `flight` must come from this segment's own Flights.
 */
function toLeg(flight: HeldFlight, { DepartureCity, ArrivalCity, Flights }: TradeSegment, names: Names) {
  const airline = flight.MarketingAirline.Code
  // The default covers only undefined, so a null list of stopovers still needs the `?.` below. 125
  // minutes become 2h5m, and a missing or zero time becomes an empty text. The airline code is cut
  // from the number: MU5101 with MU gives 5101.
  const { ElapsedTime: minutes, FlightStopovers: stops = [] } = flight
  return {
    DepartureInfo: place(names, flight.DepartureAirport, flight === Flights[0] ? DepartureCity : undefined),
    ArrivalInfo: place(names, flight.ArrivalAirport, flight === Flights.at(-1) ? ArrivalCity : undefined),
    DepartureDate: flight.DepartureTime,
    ArrivalDate: flight.ArrivalTime,
    DepartureTerminal: flight.DepartureTerminal ?? '',
    ArrivalTerminal: flight.ArrivalTerminal ?? '',
    MarketingAirline: airline,
    MarketingAirlineName: airlineShortName(airline) ?? '',
    FlightNumber: flight.FlightNumber.replace(airline, ''),
    Equipment: flight.Equipment,
    StopQuantity: stops?.length ?? 0,
    StopSites: stops?.map(({ ArrivalAirport }) => ({ AirportInfo: { cityNameCn: ArrivalAirport } })),
    ElapsedTime: minutes ? `${Math.floor(minutes / 60)}h${minutes % 60}m` : '',
  } as FlightLeg
}

/** What the travellers have paid together; `NaN` where a ticket does not say its part. */
function total(expenses: readonly TicketExpense[], amountOf: (expense: TicketExpense) => number): number {
  // An empty list gives NaN rather than 0, since a ticket without expenses has an unknown price,
  // not a free one. One amount that is not finite makes the whole sum NaN for the same reason.
  const amounts = expenses.map(amountOf)
  return amounts.length > 0 && amounts.every(Number.isFinite) ? roundToCent(sum(amounts)) : Number.NaN
}

/**
 * Keeps a segment together with the line and ticket it came from, as the price, fare rule and
 * discount are not on the segment itself.
 */
interface HeldSegment {
  segment: TradeSegment
  line: TradeOrder
  ticket: Ticket
}

/** A flight, with what the tickets of all its travellers have cost. */
function setFlightInfo([held, ...others]: [HeldSegment, ...HeldSegment[]], names: Names): FlightSelection[] {
  // Cabin, rule, discount and order type come from the first ticket of the group; the others add
  // only their expenses.
  const { segment, line, ticket } = held
  const legs = segment.Flights.map((flight) => toLeg(flight, segment, names))
  // A segment without flights yields an empty list, which flatMap in heldFlights drops.
  const [first, last] = [legs[0], legs.at(-1)]
  if (!first || !last) return []
  const expenses = [held, ...others].flatMap((each) => each.ticket.Expenses ?? [])
  // TicketPrice and Tax are for one passenger and are multiplied by the quantity, taken as 1 if
  // absent: 720 for two is 1440. TotalAmount already covers the whole row and is not multiplied.
  const Price = total(expenses, (each) => each.TicketPrice * (each.PassengerQty ?? 1))
  const Tax = total(expenses, (each) => each.Tax * (each.PassengerQty ?? 1))
  // The first leg gives the base and the last leg overrides the arrival, so a trip with a transfer
  // shows its true end.
  return [
    {
      ...first,
      Departure: first.DepartureInfo,
      Arrival: last.ArrivalInfo,
      ArrivalDate: last.ArrivalDate,
      Price,
      Tax,
      // Within the country the total includes the service fee.
      TotalPrice:
        line.OrderType === ProductCategory.DomesticFlight
          ? total(expenses, ({ TotalAmount }) => TotalAmount)
          : roundToCent(Price + Tax),
      TotalFlightTime: '',
      selectedCabin: {
        CabinName: getCabinName(segment.Flights[0]?.CabinLevel ?? '') ?? '',
        Rule: ticket.Rule?.replace(/<br\s*\/?>/g, '\n\n'),
        DiscountRate: line.QuotePrices?.[0]?.Discount,
      } as CabinFare,
      Segment: { ClassAvail: legs.map((Flight) => ({ Agency: '', Flight })) } as FlightSelection['Segment'],
      IsPreferential: false,
      StopAirportName: '',
      AgencyCode: '',
      AgencyRay: '',
      BerthList: [],
    },
  ]
}

/**
 * The flights of the tickets that are changed, in the form in which new flights are drawn. Some fields stay empty: less
 * is known of old flights.
 */
export function heldFlights({ Trade, airportNames }: ChangedOrder): FlightSelection[] {
  // Lines without a ticket, such as insurances, add nothing.
  const held = Trade.Orders.flatMap((line) => {
    const { Ticket: ticket } = line
    return ticket ? ticket.Segments.map((segment) => ({ segment, line, ticket })) : []
  })
  // Departure time, airline and number of every leg form the key, so two journeys that share only
  // their first leg stay apart.
  const keyOf = ({ segment: { Flights } }: HeldSegment) =>
    Flights.map((flight) => flight.DepartureTime + flight.MarketingAirline.Code + flight.FlightNumber).join()
  // Each traveller has a line of their own, so one flight stands in several.
  return groupBy(held, keyOf).flatMap((segments) => setFlightInfo(segments, airportNames))
}
