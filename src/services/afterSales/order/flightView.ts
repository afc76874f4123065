import { isFollowUp, isOneOf, type Order, totalOf, travellerOf } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { FlightRoute, OrderKind } from '~/services/codes/orderKinds'
import { hasEnded, hasFailed } from '~/services/codes/orderStates'
import { hasLeft, momentOf } from '~/services/core/values/dates'
import { idOf, sameId } from '~/services/core/values/ids'
import { firstOfEach, groupBy } from '~/services/core/values/lists'
import { divide, multiply, roundToCent, sum } from '~/services/core/values/money'
import type { LegFee, OrderTraveller, PassengerTicketNumber, TicketTrip } from '~/services/methods/orderSections'

const { Ticketed, AwaitingPayment, Paid, SeatConfirmed, TicketKept, Cancelled, SeatFailed } = OrderStatus

/** What one traveller pays, or gets back, both as positive amounts. Missing where the order names no fare. */
type Fare = Partial<
  Pick<LegFee, 'TotalAmount' | 'TicketPrice' | 'Tax' | 'OtherFee' | 'TicketChangeFee' | 'RefundTicketFee'>
>

/** One traveller's ticket for one flight. */
export interface TicketLine extends PassengerTicketNumber, Partial<OrderTraveller>, Fare {
  /** Whether this is the traveller's first line: what concerns the whole ticket stands on it. */
  showInfo: boolean
}

/** A flight of a ticket, of a change or of a refund. */
export interface TicketedFlight extends TicketTrip, Fare {
  Passenger: TicketLine[]
  PaymentMethodID: number
  /** The discount in tenths of the full fare, or "不打". */
  Discount?: number | string
  /** False on the second flight of a connection. */
  canShowTrip: boolean
  /** False on the first flight of a connection, whose `ArrivalCityName` is where the second ends. */
  showPassengerInfo: boolean
  /** Where the flight stops over; on the second flight of a connection, where and how long the traveller waits. */
  TransitAirportName?: string
  TransitTime?: string
  /** Whether the flight leads back to where the order's first flight began. */
  isWayBack: boolean
  /** Whether the traveller will take this flight: it has not been replaced or given back. */
  Highlight: boolean
  /**
   * Whether the first ticket has failed, while the order or another one stands elsewhere. In an order of several travellers
   * also whether it alone is kept for later.
   */
  isLost: boolean
}

type Place = Pick<TicketTrip, 'MergeNr' | 'Level' | 'SegmentNr'>

/** Fares, stops and tickets name their flight by these three numbers. */
export const isAt = (one: Place, other: Place): boolean =>
  one.MergeNr === other.MergeNr && one.Level === other.Level && one.SegmentNr === other.SegmentNr

/** "1天2h5m"; empty under a minute. */
export function filterTaskTime(start: string, end: string): string {
  const minutes = Math.floor((momentOf(end) - momentOf(start)) / 60_000)
  const parts = { 天: Math.floor(minutes / 1440), h: Math.floor(minutes / 60) % 24, m: minutes % 60 }
  return Object.entries(parts)
    .map(([unit, count]) => (count > 0 ? count + unit : ''))
    .join('')
}

const fareOf = (fee: LegFee | undefined): Fare | undefined =>
  fee && {
    TotalAmount: Math.abs(fee.TotalAmount ?? Number.NaN),
    TicketPrice: Math.abs(fee.TicketPrice ?? Number.NaN),
    Tax: Math.abs(fee.Tax ?? 0),
    OtherFee: fee.OtherFee ?? 0,
    TicketChangeFee: fee.TicketChangeFee ?? 0,
    RefundTicketFee: fee.RefundTicketFee ?? 0,
  }

function isLost({ OrderRise, TicketTrip, Passenger }: Order, trip: TicketTrip): boolean {
  const { Level, CustomerDocStatusID: status } = trip
  const firstTickets = TicketTrip.filter(({ PSOTypeID }) => PSOTypeID === OrderKind.First)
  return (
    firstTickets.includes(trip) &&
    Level === 1 &&
    (isOneOf(status, Cancelled, SeatFailed) || (status === TicketKept && Passenger.length > 1)) &&
    [OrderRise, ...firstTickets].some(({ CustomerDocStatusID }) => CustomerDocStatusID !== status)
  )
}

function toLeg(order: Order, trip: TicketTrip): TicketedFlight {
  const fees = order.LegFee.filter((fee) => isAt(fee, trip))
  const fee = fees.at(-1)
  const Passenger = order.PassengerTicketNumber.flatMap((ticket, place, tickets) => {
    if (ticket.PSOTypeID !== trip.PSOTypeID || !isAt({ ...ticket, SegmentNr: ticket.Segments }, trip)) return []
    const traveller = travellerOf(order, ticket.PassengerInfoID)
    const isRepeated = tickets
      .slice(0, place)
      .some((earlier) => sameId(earlier.PassengerInfoID, traveller.ID) && earlier.Segments <= ticket.Segments)
    const fare = fareOf(fees.findLast(({ PassengerTypeCode }) => PassengerTypeCode === traveller.PassengerTypeCode))
    return { ...ticket, ...traveller, ...fare, showInfo: ticket.PSOTypeID !== OrderKind.First || !isRepeated }
  })
  return {
    ...trip,
    ...fareOf(fee),
    Passenger: firstOfEach(Passenger, ({ PassengerInfoID }) => idOf(PassengerInfoID)),
    PaymentMethodID: order.OrderRise.PaymentMethodID,
    Discount: fee && (fee.Discount && fee.Discount < 10 ? fee.Discount : '不打'),
    TransitAirportName: order.TransitDetail.findLast((stop) => isAt(stop, trip))?.ArrivalAirport,
    canShowTrip: true,
    showPassengerInfo: true,
    isWayBack: false,
    Highlight: false,
    isLost: isLost(order, trip),
  }
}

const inFlyingOrder = (one: TicketTrip, other: TicketTrip) =>
  one.Direction - other.Direction || one.SegmentNr - other.SegmentNr || one.DirectionSeqNr - other.DirectionSeqNr

/**
 * Whether the second flight continues the first. Two changes of one ticket each count their flights from 1, and do not
 * continue each other.
 */
export const connects = (first: TicketTrip, second: TicketTrip): boolean =>
  second.FlightTypeID === FlightRoute.Connecting &&
  first.Direction === second.Direction &&
  (sameId(first.PSOID, second.PSOID) || first.DirectionSeqNr < second.DirectionSeqNr)

const added = (first: Fare, second: Fare | undefined): Fare => ({
  TicketPrice: totalOf(first.TicketPrice, second?.TicketPrice ?? 0),
  Tax: totalOf(first.Tax, second?.Tax ?? 0),
  TicketChangeFee: totalOf(first.TicketChangeFee, second?.TicketChangeFee ?? 0),
  RefundTicketFee: totalOf(first.RefundTicketFee, second?.RefundTicketFee ?? 0),
})

/** The travellers and the fare of a connection stand once, under its second flight. */
function pair(first: TicketedFlight, second: TicketedFlight): void {
  first.Passenger = first.Passenger.map((line) => {
    const onward = second.Passenger.find(({ PassengerInfoID }) => sameId(PassengerInfoID, line.PassengerInfoID))
    return { ...line, ...added(line, onward) }
  })
  first.showPassengerInfo = false
  first.ArrivalCityName = second.ArrivalCityName
  Object.assign(second, added(first, second), {
    TotalAmount: first.TotalAmount,
    Passenger: first.Passenger,
    canShowTrip: false,
    TransitAirportName: second.DepartureAirportName,
    TransitTime: filterTaskTime(first.ArrivalDate, second.TakeOffDate),
  })
}

/** The flights of one ticket, or of what follows one, in their order and with their connections paired. */
function connected(legs: TicketedFlight[]): TicketedFlight[] {
  for (const [place, leg] of legs.sort(inFlyingOrder).entries()) {
    const before = legs[place - 1]
    if (before && connects(before, leg) && (before.canShowTrip || leg.PSOTypeID !== OrderKind.First)) pair(before, leg)
  }
  return legs
}

/** A change or refund that has not replaced its ticket. */
const isFruitless = ({ PSOTypeID, CustomerDocStatusID: status }: TicketedFlight) =>
  PSOTypeID !== OrderKind.First &&
  (hasFailed(status) || isOneOf(status, OrderStatus.ManualTicketing, OrderStatus.Changing))

function highlight(journey: TicketedFlight[]): void {
  let followsChange = false
  for (const leg of journey) {
    const status = leg.CustomerDocStatusID
    followsChange ||= leg.PSOTypeID !== OrderKind.First
    const isValid = followsChange || isOneOf(status, Ticketed, SeatConfirmed, TicketKept)
    leg.Highlight = isOneOf(status, AwaitingPayment, Paid) || (leg.Level === 1 && !leg.IsRefund && isValid)
  }
  const fruitless = journey.filter(isFruitless)
  for (const leg of fruitless) leg.Highlight = false
  // The tickets of fruitless changes are still valid, but for a flight that another change has replaced.
  const replacing = journey.filter(({ PSOTypeID, Highlight }) => PSOTypeID !== OrderKind.First && Highlight)
  for (const [place, ticket] of journey.entries()) {
    if (ticket.CustomerDocStatusID !== Ticketed) continue
    if (!fruitless.some(({ ParentID }) => sameId(ParentID, ticket.PSOID))) continue
    ticket.Highlight ||= ticket.canShowTrip
      ? !replacing.some(({ DepartureCityName }) => DepartureCityName === ticket.DepartureCityName)
      : Boolean(journey[place - 1]?.Highlight)
  }
}

/** Whether a traveller of a row that counts as lost has a valid ticket all the same. */
export const stillFlies = ({ StatusID }: TicketLine): boolean => StatusID === Ticketed

/**
 * The flights of a journey on which its travellers can rely. Until a change or refund has ended, that is the ticket before
 * it: what was only asked for may come to nothing.
 */
export function validFlights(flights: readonly TicketedFlight[]): readonly TicketedFlight[] {
  const journey = flights.flatMap((leg) => {
    if (!leg.isLost) return leg
    // Colleagues on one flight may share its row, also where only one of them has lost it.
    const Passenger = leg.Passenger.filter(stillFlies)
    return Passenger.length > 0 ? { ...leg, Passenger, CustomerDocStatusID: Ticketed } : []
  })
  if (!journey.some(isFollowUp)) return journey
  const legs = journey.map((leg) =>
    isFollowUp(leg) && !hasEnded(leg.CustomerDocStatusID)
      ? { ...leg, CustomerDocStatusID: OrderStatus.Changing }
      : { ...leg },
  )
  highlight(legs)
  return journey.filter((_, place) => legs[place]?.Highlight)
}

/** Whether a flight is left of its ticket: it has not gone yet, or can be given back all the same. */
export const isUnused = ({ IsRefundAble, TakeOffDate, ArrivalDate }: TicketTrip): boolean =>
  IsRefundAble || !hasLeft(TakeOffDate, ArrivalDate)

/** Whether a first ticket can be kept for later. */
export const isKeepable = (leg: TicketedFlight): boolean =>
  leg.PSOTypeID === OrderKind.First &&
  leg.Level === 1 &&
  leg.CustomerDocStatusID !== TicketKept &&
  !leg.isLost &&
  isUnused(leg)

/** The flights of an order, journey by journey. */
export function setPlaneInfo(order: Order): TicketedFlight[][] {
  const legs = groupBy(
    order.TicketTrip.map((trip) => toLeg(order, trip)),
    ({ PSOTypeID, PSOID, ParentID, CustomerDocStatusID }) =>
      PSOTypeID === OrderKind.First ? idOf(PSOID) : [PSOTypeID, idOf(ParentID), CustomerDocStatusID].join(),
  ).flatMap(connected)
  const [start] = legs
    .filter(({ PSOTypeID }) => PSOTypeID === OrderKind.First)
    .sort((one, other) => momentOf(one.TakeOffDate) - momentOf(other.TakeOffDate))
  for (const leg of legs)
    leg.isWayBack = Boolean(leg.ArrivalCityName) && leg.ArrivalCityName === start?.DepartureCityName
  const journeys = groupBy(legs, ({ MergeNr }) => MergeNr)
  journeys.forEach(highlight)
  return journeys
}

/** "去程", "回程" or the flight's number in its ticket. The flight block counts the two flights of a ticket abroad, too. */
export function ticketLegLabel(leg: TicketedFlight, namesTwo = true): string {
  const { SegmentQty, SegmentNr, FlightTypeID, canShowTrip, isWayBack } = leg
  if (SegmentQty !== 1 && !(SegmentQty === 2 && namesTwo)) return SegmentNr ? `第 ${SegmentNr} 程` : ''
  if (SegmentQty === 2 && FlightTypeID !== FlightRoute.Connecting) return SegmentNr === 1 ? '去程' : '回程'
  return (isWayBack ? '回程' : '去程') + (canShowTrip ? '' : '中转')
}

/** What a traveller of a kind pays for a flight, on average, and the last such traveller; nothing where there is none. */
export function priceOf({ Passenger, PSOTypeID }: TicketedFlight, type: string) {
  const lines = Passenger.filter(({ PassengerTypeCode }) => PassengerTypeCode === type)
  const line = lines.at(-1)
  const total = totalOf(
    ...lines.flatMap((each) => [
      each.TicketPrice,
      each.Tax,
      each.OtherFee,
      PSOTypeID === OrderKind.Change ? each.TicketChangeFee : 0,
    ]),
  )
  return line && { line, price: total && roundToCent(divide(total, lines.length)) }
}

/** What a change costs, or what a refund gives back, for all ways of its product order. A connection counts once. */
export function followUpAmount({ PSOID, PSOTypeID }: TicketedFlight, legs: readonly TicketedFlight[]) {
  const ways = legs.filter((leg) => leg.canShowTrip && sameId(leg.PSOID, PSOID))
  return totalOf(
    ...ways.flatMap(({ TotalAmount, Tax = 0, OtherFee = 0 }) =>
      PSOTypeID === OrderKind.Change ? TotalAmount : [TotalAmount, -Tax, -OtherFee],
    ),
  )
}

/**
 * The fee for one traveller. The backend may count a connection's travellers once for each flight, at the price of one
 * flight: then the row's total says how many flights there are.
 */
function perTraveller(fee: LegFee, { Passenger }: TicketedFlight): LegFee {
  const { TicketPrice, Tax, TotalAmount, PassengerQty, PassengerTypeCode } = fee
  if (totalOf(TicketPrice, Tax, TotalAmount, PassengerQty) === undefined || TotalAmount === 0) return fee
  const flights = divide(TotalAmount, sum([TicketPrice, Tax]) || 1)
  const count = divide(PassengerQty, flights)
  const travellers = Passenger.filter((line) => line.PassengerTypeCode === PassengerTypeCode).length
  if (!Number.isInteger(count) || count < travellers) return fee
  return { ...fee, TicketPrice: multiply(TicketPrice, flights), Tax: multiply(Tax, flights), PassengerQty: count }
}

/** The fares that explain the order's amount, each with its flight. A connection has a single one. */
export const shownFees = ({ LegFee }: Order, legs: readonly TicketedFlight[]): { fee: LegFee; leg: TicketedFlight }[] =>
  LegFee.flatMap((fee) => {
    const leg = legs.find((each) => isAt(each, fee))
    if (!leg || (fee.FlightTypeID === FlightRoute.Connecting && !leg.canShowTrip)) return []
    const own = leg.showPassengerInfo ? fee : perTraveller(fee, leg)
    return { leg, fee: { ...own, OtherFee: leg.IsRefund ? 0 : (own.OtherFee ?? 0) } }
  })

/** What one traveller has in the total of a flight, which is that of all its travellers of a kind. */
export const shareOf = ({ TotalAmount, PassengerTypeCode }: TicketLine, { Passenger }: TicketedFlight) =>
  TotalAmount && divide(TotalAmount, Passenger.filter((line) => line.PassengerTypeCode === PassengerTypeCode).length)

/** A flight for the travellers of one product order alone; nothing where none of them is on it. */
export function partOf(leg: TicketedFlight, PSOShortNr: string): TicketedFlight | undefined {
  const Passenger = leg.Passenger.filter((line) => line.PSOShortNr === PSOShortNr)
  if (Passenger.length === 0) return undefined
  if (Passenger.length === leg.Passenger.length) return leg
  const total = totalOf(...Passenger.map((line) => shareOf(line, leg)))
  return { ...leg, Passenger, TotalAmount: total && roundToCent(total) }
}
