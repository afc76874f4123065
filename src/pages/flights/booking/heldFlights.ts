import { getCabinName } from '~/services/codes/cabins'
import { ProductCategory } from '~/services/codes/productCategory'
import { sum } from '~/services/core/values/money'
import { airlineShortName } from '~/services/flights/airlineShortName'
import type { ChangedOrder } from '~/services/flights/flightHandOff'
import type { CabinFare, FlightSelection } from '~/services/flights/flightSelection'
import type { FlightLeg, FlightPlace } from '~/services/methods/flights'
import type { TradeOrder, TradeSegment } from '~/services/methods/trade'

type Ticket = NonNullable<TradeOrder['Ticket']>
type HeldFlight = TradeSegment['Flights'][number]

type Names = ChangedOrder['airportNames']

const place = (names: Names, airport: HeldFlight['DepartureAirport'], city?: TradeSegment['DepartureCity']) =>
  ({
    airportCode: airport.AirportCode,
    airportNameCn: names?.[airport.AirportCode] || airport.AirportCode,
    cityCode: city?.CityCode ?? '',
    cityNameCn: city?.CityName ?? '',
  }) as FlightPlace

function toLeg(flight: HeldFlight, { DepartureCity, ArrivalCity, Flights }: TradeSegment, names: Names) {
  const airline = flight.MarketingAirline.Code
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
    TotalFlightTime: '',
  } as FlightLeg
}

function setFlightInfo(
  segment: TradeSegment,
  { Expenses, Rule }: Ticket,
  line: TradeOrder,
  names: Names,
): FlightSelection[] {
  const legs = segment.Flights.map((flight) => toLeg(flight, segment, names))
  const [first, last] = [legs[0], legs.at(-1)]
  const [expense] = Expenses ?? []
  if (!first || !last) return []
  // What the order does not say is shown as unknown.
  const [Price, Tax] = [expense?.TicketPrice ?? Number.NaN, expense?.Tax ?? Number.NaN]
  const ownTotal = Number.isNaN(Price + Tax) ? Number.NaN : sum([Price, Tax])
  return [
    {
      ...first,
      Departure: first.DepartureInfo,
      Arrival: last.ArrivalInfo,
      ArrivalDate: last.ArrivalDate,
      Price,
      Tax,
      // Abroad a line's amount is that of all its travellers.
      TotalPrice: line.OrderType === ProductCategory.DomesticFlight ? (expense?.TotalAmount ?? Number.NaN) : ownTotal,
      selectedCabin: {
        CabinName: getCabinName(segment.Flights[0]?.CabinLevel ?? '') ?? '',
        Rule: Rule?.replace(/<br\s*\/?>/g, '\n\n'),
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

/** The flights of the tickets that are changed, in the form in which new ones are drawn: of old ones less is known. */
export function heldFlights({ Trade, airportNames }: ChangedOrder): FlightSelection[] {
  const all = Trade.Orders.flatMap((line) => {
    const { Ticket } = line
    return Ticket ? Ticket.Segments.flatMap((segment) => setFlightInfo(segment, Ticket, line, airportNames)) : []
  })
  const keyOf = ({ DepartureDate, MarketingAirline, FlightNumber }: FlightSelection) =>
    DepartureDate + MarketingAirline + FlightNumber
  // Each traveller has a line of his own for the same flight.
  return [...new Map(all.map((flight) => [keyOf(flight), flight])).values()]
}
