/*
 * Builds the full record of one order: a header with booker, totals and status, and an entry for
 * each line. Status and payability come from the same helpers as the order lists, so both views
 * give the same answer. An entry gets its ticket, train, car or travel part according to what the
 * line carries, and much of the vendor data is handed back from what was posted with the line.
 * Flight times are given for the airport concerned, the other times as China time.
 */
import type { Trade, TradeOrder } from '~/services/methods/trade'
import { PaymentMethod, SettlementType } from '../../../src/services/codes/payments'
import { airportTime, cityOfAirport } from '../offers/airports'
import { amountOf, balanceOf, introOf } from '../rules/lines'
import { statusName } from '../rules/statuses'
import { bookingStatus, findBooking, groupStatus } from '../rules/tours'
import { chinaTime, MINUTE } from '../values/clock'
import { groupBy } from '../values/lists'
import { yuan } from '../values/money'
import type { Line, Order, Segment, TrainLeg } from '../world/orders'
import type { World } from '../world/World'
import { canBePaid, statusOf } from './salesOrder'

const toAirport = (code: string) => ({ AirportCode: code })

/**
 * Flights are stored by airport, but a journey is shown from city to city, so the city is looked
 * up from the airport's code.
 */
function toCity(airport: string) {
  const { code, name } = cityOfAirport(airport)
  return { CityCode: code, CityName: name }
}

/**
 * Flights with the same direction form one segment, from the first departure to the last arrival.
 * PVG to HKG and HKG to SIN in one direction, with SIN to PVG in another, make two segments:
 * Shanghai to Singapore and back. Nothing is sorted here, so the flights must already be in travel
 * order. The elapsed time is taken from the stored times before they are turned into local ones,
 * so a change of time zone does not distort it.
 */
const toTicket = (line: Line, segments: Segment[]): TradeOrder['Ticket'] => ({
  PNR: line.locator,
  AirPNR: line.locator,
  Rule: line.flight?.rule ?? '',
  Expenses: line.posted.AirTicket?.TicketExpenses ?? [],
  Policy: line.posted.PSOTicket,
  Segments: groupBy(segments, ({ direction }) => String(direction)).map((flights) => ({
    DepartureCity: toCity(flights[0]?.from ?? ''),
    ArrivalCity: toCity(flights.at(-1)?.to ?? ''),
    DepartureDate: airportTime(flights[0]?.off ?? 0, flights[0]?.from).slice(0, 10),
    Flights: flights.map((flight) => ({
      DepartureAirport: toAirport(flight.from),
      ArrivalAirport: toAirport(flight.to),
      DepartureTime: airportTime(flight.off, flight.from),
      ArrivalTime: airportTime(flight.on, flight.to),
      MarketingAirline: { Code: flight.airline },
      CarrierAirline: { Code: flight.carrier },
      FlightNumber: flight.number,
      Cabin: flight.cabinCode,
      CabinLevel: flight.cabinClass,
      Equipment: flight.aircraft,
      DepartureTerminal: flight.fromTerminal,
      ArrivalTerminal: flight.toTerminal,
      FlightStopovers: flight.stops.map((ArrivalAirport) => ({ ArrivalAirport })),
      ElapsedTime: Math.round((flight.on - flight.off) / MINUTE),
    })),
  })),
})

/**
 * All legs go into a single segment, whatever their number. The stored city serves as both code
 * and name, since a leg has no separate city code.
 */
const toTrains = (line: Line, legs: TrainLeg[]): TradeOrder['EurailP2P'] => ({
  OriginalVendorOrderID: `B${line.id}`,
  MiddleVendorOrderID: line.locator,
  Segments: [
    {
      Trains: legs.map((leg) => ({
        TrainNumber: leg.number,
        TicketPrice: yuan(leg.price),
        CabinLevel: leg.seatClass,
        DepartureTime: chinaTime(leg.off),
        ArrivalTime: chinaTime(leg.on),
        ElapsedTime: Math.round((leg.on - leg.off) / MINUTE),
        DepartureStation: {
          CityCode: leg.fromCity,
          CityName: leg.fromCity,
          StationCode: leg.fromCode,
          StationName: leg.from,
        },
        ArrivalStation: { CityCode: leg.toCity, CityName: leg.toCity, StationCode: leg.toCode, StationName: leg.to },
      })),
    },
  ],
})

function toDrivers(world: World, ride: string): TradeOrder['RentCar'] {
  const driver = world.rides.get(ride)?.driver
  // An unknown ride and a ride without a driver look the same to the caller: an empty list of
  // details.
  if (!driver) return { Details: [] }
  const { name, phone, plate, model, score } = driver
  return {
    Details: [
      { DriverName: name, DriverContactMobile: phone, LicensePlate: plate, Spec: model, GradeScore: Number(score) },
    ],
  }
}

function toOrder(world: World, order: Order, line: Line): TradeOrder {
  // Used for both passenger lists below, so they hold the same people in the same order.
  const travellers = order.travellers.filter(({ index }) => line.travellers.includes(index))
  const { posted } = line
  // The PNR of a car line is its ride id; an empty ride id falls through to the locator because of
  // the || operator. FQKEY is accepted in two spellings, the capital one first, and there ?? lets
  // an empty string stand. Ticket numbers are matched by traveller index and stay empty until a
  // ticket exists. Parts the line does not have come out undefined, not as empty objects.
  return {
    OrderID: line.number,
    InnerID: { ID: line.guid },
    OrderType: line.category,
    SubOrderType: line.channel,
    PSOTypeID: line.kind,
    StatusID: line.status,
    StatusName: statusName(line.status),
    Intro: introOf(line),
    CreateTime: chinaTime(line.made),
    TotalAmount: yuan(line.amount),
    PaymentTimeLimit: line.payUntil === null ? undefined : chinaTime(line.payUntil),
    TravelNatureCode: line.isPublic ? 'Public' : 'Private',
    TravelPurpose: line.purpose,
    CostCenterID: line.costCentre.id,
    CostCenterInfo: line.costCentre.name,
    IsContrPolicy: Boolean(line.breach),
    ContrReason: line.breach?.reason,
    GDSCode: line.agency,
    PCCNr: posted.PCCNr ?? '',
    PNR: line.car?.ride || line.locator,
    MiddleVendorCode: posted.MiddleVendorInfo?.MiddleVendorCode ?? '',
    OriginalVendorCode: posted.OriginalVendorCode ?? '',
    FQKEY: posted.FQKEY ?? posted.FQKey ?? '',
    TransferOrderFormulaID: posted.TransferOrderFormulaID,
    TransferOrderFormulaNr: posted.TransferOrderFormulaNr,
    QuotePrices: posted.PSOQuotePrices ?? [],
    Passengers: travellers.map((traveller) => ({
      ID: traveller.guid,
      Name: traveller.name,
      Type: traveller.type,
      PassengerCode: traveller.code,
      PersonCode: traveller.code,
      Birthday: traveller.birthday,
      CertType: traveller.documentType,
      CertNr: traveller.documentNumber,
      TicketNr: line.flight?.tickets.find((ticket) => ticket.traveller === traveller.index)?.number ?? '',
    })),
    PSOPassengers: travellers.map(({ guid, index }) => ({ PassengerInfoID: guid, PassengerIndex: index })),
    Ticket: line.flight && toTicket(line, line.flight.segments),
    EurailP2P: line.train && toTrains(line, line.train.legs),
    RentCar: line.car && toDrivers(world, line.car.ride),
    Travel: line.travel && {
      Details: line.travel.units.map(({ StartDate, EndDate }) => ({ StartDate, EndDate })),
    },
    PlatformInfo: posted.PlatformInfo,
  }
}

export function toTrade(world: World, order: Order): Trade {
  // A booker who is not among the persons leaves name and department empty; the lookup of the
  // department then runs with an empty code.
  const booker = world.persons.get(order.booker)
  // An order without a leading line, such as one with insurance alone, counts as cancelled.
  const status = statusOf(order)
  const group = findBooking(world, order.groupNumber)?.group
  // Coupons are added up in stored units and converted once. An empty application becomes null,
  // but an empty group number becomes undefined. The first line decides payment method and
  // settlement for the whole order, with Now and Ordinary when there are no lines. The timestamp
  // comes from the world's clock, not the machine's.
  return {
    TradeID: order.number,
    InnerID: { ID: String(order.id) },
    BookerID: order.booker,
    BookerName: booker?.name ?? '',
    BookerCompanyCode: order.company,
    BookerCompanyName: world.companies.get(order.company)?.name ?? '',
    BookerDepartmentCode: booker?.department ?? '',
    BookerDepartmentName: world.departments.get(booker?.department ?? '')?.name ?? '',
    CustCompanyCode: order.company,
    StaffCode: order.adviser,
    UserCode: order.adviser,
    StatusID: status,
    StatusName: statusName(status),
    CreateTime: chinaTime(order.made),
    TotalAmount: yuan(amountOf(order)),
    BalanceAmount: yuan(balanceOf(order)),
    CashCouponAmount: yuan(order.coupons.reduce((sum, { amount }) => sum + amount, 0)),
    CurrencyID: 4,
    IsPayable: canBePaid(order),
    PaymentMethodID: order.lines[0]?.payment.method ?? PaymentMethod.Now,
    SettlementTypeID: order.lines[0]?.payment.settlement ?? SettlementType.Ordinary,
    RecordID: order.application || null,
    Remark: order.remark,
    ContactPerson: order.contact.name,
    ContactMobile: order.contact.mobile,
    ContactEmail: order.contact.email,
    SaleModeID: order.saleMode,
    BookingOrderNr: order.groupNumber || undefined,
    BookingOrder: group && { LatestStatusID: groupStatus(world, group), TeamBuyPersonQty: group.size },
    BookingStatus: bookingStatus(world, order),
    Timestamp: chinaTime(world.now),
    Orders: order.lines.map((line) => toOrder(world, order, line)),
  }
}
