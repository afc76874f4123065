import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { awaitsSeat, hasEnded, hasFailed } from '../../../src/services/codes/orderStates'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { cityOfAirport } from '../offers/airports'
import { freeCancelTime, readRate } from '../offers/hotels'
import type { Fen } from '../values/money'
import type { Fare, Line, Order } from '../world/orders'
import type { World } from '../world/World'

// What follows from the records of an order. Nothing here changes them.

/** What the traveller still has to pay for a line. */
export const owed = (line: Line): Fen =>
  line.kind === OrderKind.Refund || hasFailed(line.status)
    ? 0
    : Math.max(0, line.amount - line.companyShare - line.paid)

/** Payment is awaited now; a train's seats are held meanwhile. */
export const isPayable = (line: Line): boolean =>
  owed(line) > 0 &&
  (line.status === OrderStatus.AwaitingPayment || (line.status === OrderStatus.SeatConfirmed && !line.car))

export const amountOf = (order: Order): Fen =>
  order.lines.reduce(
    (sum, line) =>
      sum +
      (line.kind === OrderKind.Refund || (line.kind === OrderKind.Change && hasFailed(line.status)) ? 0 : line.amount),
    0,
  )

export const balanceOf = (order: Order): Fen => order.lines.reduce((sum, line) => sum + owed(line), 0)

export const followUpsOf = (order: Order, line: Line): Line[] =>
  order.lines.filter(({ follows }) => follows === line.guid)

export const insurancesOf = (order: Order, line: Line) =>
  followUpsOf(order, line).filter(({ category }) => category === ProductCategory.Insurance)

export const departureOf = ({ flight, train, hotel, car, travel, insurance, made }: Line): number =>
  flight?.segments[0]?.off ?? train?.legs[0]?.off ?? hotel?.in ?? car?.pickUp ?? travel?.from ?? insurance?.from ?? made

export const arrivalOf = ({ flight, train, hotel, car, travel, insurance, made }: Line): number =>
  flight?.segments.at(-1)?.on ??
  train?.legs.at(-1)?.on ??
  hotel?.out ??
  car?.pickUp ??
  travel?.until ??
  insurance?.until ??
  made

/** The flights or trains of a line, as the pairs of places between which they go. */
export function legsOf({ flight, train }: Pick<Line, 'flight' | 'train'>): { from: string; to: string; off: number }[] {
  if (train) return train.legs.map(({ fromCity, toCity, off }) => ({ from: fromCity, to: toCity, off }))
  const segments = flight?.segments ?? []
  return [...new Set(segments.map(({ direction }) => direction))].map((direction) => {
    const own = segments.filter((segment) => segment.direction === direction)
    return { from: own[0]?.from ?? '', to: own.at(-1)?.to ?? '', off: own[0]?.off ?? 0 }
  })
}

/** Which legs of the line before it a change or refund takes the place of: those between the same places, else all. */
export function coveredLegs(parent: Line, followUp: Line): number[] {
  const legs = legsOf(parent)
  // A change may lead to another airport of the same city.
  const routeOf = ({ from, to }: { from: string; to: string }) =>
    `${cityOfAirport(from).code}-${cityOfAirport(to).code}`
  const routes = legsOf(followUp).map(routeOf)
  const same = legs.flatMap((leg, index) => (routes.includes(routeOf(leg)) ? [index] : []))
  return same.length > 0 ? same : legs.map((_, index) => index)
}

/** The change or refund after which a leg is no longer flown or taken. */
export const replacementOf = (order: Order, line: Line, leg: number): Line | undefined =>
  followUpsOf(order, line).find(
    (followUp) =>
      (followUp.kind === OrderKind.Change || followUp.kind === OrderKind.Refund) &&
      hasEnded(followUp.status) &&
      !hasFailed(followUp.status) &&
      coveredLegs(line, followUp).includes(leg),
  )

export const isReplaced = (order: Order, line: Line, leg: number): boolean =>
  replacementOf(order, line, leg) !== undefined

/** Each train of a journey is changed or given back on its own; flights of one ticket wait for each other. */
const isPending = (order: Order, line: Line, leg = 0) =>
  followUpsOf(order, line).some(
    (followUp) =>
      (followUp.kind === OrderKind.Change || followUp.kind === OrderKind.Refund) &&
      !hasEnded(followUp.status) &&
      (!line.train || coveredLegs(line, followUp).includes(leg)),
  )

/** What had left by then is lost: of a kept ticket what had left when it was kept, else what has left by now. */
const countedFrom = (world: World, { status, history }: Line): number =>
  status === OrderStatus.TicketKept ? (history.at(-1)?.time ?? world.now) : world.now

/** Whether one leg can still be changed or refunded: issued, ahead or kept for later, and nothing else under way. */
export const canFollowUp = (world: World, order: Order, line: Line, leg: number): boolean =>
  line.kind !== OrderKind.Refund &&
  !isReplaced(order, line, leg) &&
  !isPending(order, line, leg) &&
  (line.status === OrderStatus.Ticketed || line.status === OrderStatus.TicketKept) &&
  (legsOf(line)[leg]?.off ?? departureOf(line)) > countedFrom(world, line)

const beforeChange = (order: Order, { kind, follows }: Line): Line | undefined =>
  kind === OrderKind.Change ? order.lines.find(({ guid }) => guid === follows) : undefined

/** What some flights of a ticket are worth: their share of its price, and the differences that changes have cost. */
export function ticketWorth(
  order: Order,
  line: Line,
  type: string,
  legs: number[],
): Pick<Fare, 'ticket' | 'tax'> | undefined {
  const own = line.fares.find((fare) => fare.type === type)
  const parent = beforeChange(order, line)
  const before = parent && ticketWorth(order, parent, type, coveredLegs(parent, line))
  const part = legs.length / legsOf(line).length
  return (
    own && {
      ticket: Math.round(((before?.ticket ?? 0) + own.ticket) * part),
      tax: Math.round(((before?.tax ?? 0) + own.tax) * part),
    }
  )
}

/** The same of one train of a ticket. */
export function trainWorth(order: Order, line: Line, leg: number): Fen {
  const parent = beforeChange(order, line)
  if (!parent) return line.train?.legs[leg]?.price ?? 0
  return trainWorth(order, parent, coveredLegs(parent, line)[0] ?? 0) + (line.fares[0]?.ticket ?? 0)
}

const { Submitted, AwaitingApproval, AwaitingPayment, Approved, SeatFailed, RefundOrChangeRequested } = OrderStatus
/** Nothing was issued yet, and no seat is sought. */
const early: number[] = [Submitted, AwaitingApproval, AwaitingPayment, Approved, SeatFailed]
const earlyFollowUp: number[] = [AwaitingApproval, AwaitingPayment, RefundOrChangeRequested]

/** A room that was given up may be somebody else's by now: that is never taken back. */
export const canCancel = (line: Line): boolean =>
  !(line.hotel && line.kind === OrderKind.Refund) &&
  (awaitsSeat(line.status) ||
    (line.kind === OrderKind.Change || line.kind === OrderKind.Refund ? earlyFollowUp : early).includes(line.status))

/** Tonight's room can be given up until the hour that its offer has named. */
const freeUntil = ({ posted }: Line): number => {
  const rate = readRate(posted.PriceRecord ?? '')
  return (rate && freeCancelTime(rate)) ?? 0
}

/** A stay that is being confirmed, or is confirmed and still ahead. */
export const canCancelStay = (world: World, order: Order, line: Line): boolean =>
  line.hotel !== undefined &&
  line.kind === OrderKind.First &&
  (line.status === OrderStatus.Ticketing ||
    (line.status === OrderStatus.Ticketed &&
      Math.max(line.hotel.in, freeUntil(line)) > world.now &&
      !isPending(order, line)))

/** Where a line goes, places joined by "-", or the hotel's or product's name. */
export function introOf({ flight, train, hotel, car, travel, insurance }: Line): string {
  const legs = flight && legsOf({ flight })
  if (legs) return [legs[0]?.from, ...legs.map(({ to }) => to)].map((code) => cityOfAirport(code ?? '').name).join('-')
  if (train) return [train.legs[0]?.from, train.legs.at(-1)?.to].join('-')
  if (hotel) return hotel.name
  if (car)
    return [car.offers[0]?.PickUpLocation, car.offers[0]?.ReturnLocation]
      .map((place) => place?.replaceAll('-', ''))
      .join('-')
  return travel?.units[0]?.ProductName ?? insurance?.product ?? ''
}
