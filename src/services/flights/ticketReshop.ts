/*
 * Turns a booked order into the request for flights to which its tickets can be changed. The
 * segments of all orders become lists of legs, repeated lists are dropped, and each remaining one
 * gets its new date. The order at `sequence` supplies the agency, the ID and the passengers, the
 * first order the booking numbers. The ticket type decides how legs are grouped, which date they
 * get and how many passengers are sent.
 */
import { TicketType } from '~/services/codes/flightTrips'
import type { ReshopRequest } from '~/services/methods/flights'
import type { TradePassenger, TradeSegment } from '~/services/methods/trade'
import type { FlightBookingHandoff } from './flightHandOff'

const isChinese = (name: string) => /^[\u4e00-\u9fa5\uf900-\ufa2d]+$/.test(name)

function toPassenger({ Name, TicketNr, Type }: TradePassenger): ReshopRequest['Passengers'][number] {
  // A purely Chinese name is cut after its first character: 张三 gives 张 and 三. A slash makes
  // `isChinese` fail, so 欧阳/娜娜 is split there instead. Without a slash, as in LEE, the first name
  // stays empty.
  const [FamilyName = '', FirstName = ''] = isChinese(Name) ? [Name.slice(0, 1), Name.slice(1)] : Name.split('/')
  return { OriginalTicketNumber: TicketNr, FirstName, FamilyName, PassengerType: Type }
}

const toLeg = (flight: TradeSegment['Flights'][number], FlightID: string) => ({
  FlightID,
  Departure: flight.DepartureAirport.AirportCode,
  Arrival: flight.ArrivalAirport.AirportCode,
  DepartureDate: flight.DepartureTime,
  ArrivalDate: flight.ArrivalTime,
  Airline: flight.MarketingAirline.Code,
  FlightNumber: flight.FlightNumber,
  Cabin: flight.Cabin,
  Equipment: flight.Equipment,
  OpAirline: flight.CarrierAirline.Code,
})

/**
 * Compares by JSON text, because a Set would keep equal objects apart. A repeated entry keeps the
 * place of its first appearance, on which the dates by position rely.
 */
const distinct = <T>(entries: T[]): T[] => [...new Map(entries.map((entry) => [JSON.stringify(entry), entry])).values()]

/** The request for the flights to which the tickets of an order can be changed; `company` is the user's own. */
export function getAirTicketReShopReq(
  { orderDetail, param, sequence }: Pick<FlightBookingHandoff, 'orderDetail' | 'param' | 'sequence'>,
  company: string,
  OnlyDirectFlight?: boolean,
): ReshopRequest {
  const { Orders = [], IsInvoluntary = true } = orderDetail?.Trade ?? {}
  const [first] = Orders
  // One product order may hold the tickets of all legs.
  const order = Orders[sequence] ?? first
  const passengers = order?.Passengers ?? []
  const isAbroad = param.ticketType === TicketType.International
  // Every leg carries the ID of the one chosen order. With the ID of its own order, a flight
  // shared by two travellers would differ in each and be asked for twice.
  const tickets = distinct(
    Orders.flatMap(({ Ticket }) => Ticket?.Segments ?? []).map(({ Flights }) =>
      Flights.map((flight) => toLeg(flight, order?.InnerID.ID ?? '')),
    ),
  )
  // Abroad the position of a ticket segment picks its date, and each flight becomes a segment of
  // its own. Within the country connecting flights stay together and take the date at `sequence`.
  const Segments = tickets.flatMap((Legs, leg) => {
    const date = { IsChange: true, ChangeDepartureDate: param.departureDates[isAbroad ? leg : sequence] } as const
    return isAbroad ? Legs.map((one) => ({ ...date, Legs: [one] })) : [{ ...date, Legs }]
  })
  const traveller = passengers[0]?.PassengerCode
  return {
    Agency: order?.GDSCode ?? '',
    PCC: order?.PCCNr ?? '',
    PNRNumber: first?.Ticket?.PNR ?? '',
    AgencyRay: first?.MiddleVendorCode ?? '',
    AirlinePNRNumber: '',
    OrderNumber: first?.Ticket?.AirPNR ?? '',
    OfficeId: company,
    BerthType: null,
    Type: isAbroad ? 'A' : 'B',
    IsQueryAirport: true,
    IsQueryEquipment: true,
    IsQueryAirline: true,
    IsQueryRule: true,
    Currency: 'CNY',
    CodeShare: false,
    LowestOrAll: 'A',
    Language: 'ZH-CN',
    // The order says it the other way round: there true means that the travellers themselves want the change.
    IsInvoluntary: !isAbroad && !IsInvoluntary,
    Segments,
    Passengers: (isAbroad ? passengers : passengers.slice(0, 1)).map(toPassenger),
    ...(!isAbroad && { OnlyDirectFlight }),
    ...(!isAbroad && traveller && { User: { UserCode: traveller } }),
  }
}
