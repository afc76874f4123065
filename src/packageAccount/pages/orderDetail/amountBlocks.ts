/*
 * Turns an order and the store's views of its products into blocks of label and amount rows.
 * `amountBlocks` runs through the products in a fixed order, with one builder or inline mapping
 * for each kind, and `ticketRows` gives the same sort of rows for a single train ticket. Nothing
 * is kept between calls. Rows that do not apply are left in place as `false`, and amounts come out
 * as finished rows, not as numbers to add up.
 */
import { type AmountRow, timesPersons } from '~/components/afterSales/AmountRows'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { shownFees, type TicketedFlight, ticketLegLabel } from '~/services/afterSales/order/flightView'
import type { BookedStay } from '~/services/afterSales/order/hotelView'
import { type TicketedTrain, type TrainTicket, ticketKind } from '~/services/afterSales/order/trainView'
import { type Order, totalOf } from '~/services/afterSales/orderRecord'
import { getCabinClassName } from '~/services/codes/cabins'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { OrderKind } from '~/services/codes/orderKinds'
import { daysBetween } from '~/services/core/values/dates'
import { amountText, divide, NO_AMOUNT, roundToCent, yuan } from '~/services/core/values/money'
import type { LegFee } from '~/services/methods/orderSections'
import { breakfastOf } from './stayTexts'

/** What one product, or one flight of it, costs. */
interface AmountBlock {
  /** The text before the route; `note` stands behind it. */
  title?: string
  route?: { from: string; to: string }
  note?: string
  /**
   * A row is written as `condition && [label, amount, look]`, so the list may hold `false`.
   * Whoever draws the rows has to pass over those entries.
   */
  rows: (AmountRow | false)[]
}

/**
 * The part of one among `count`, rounded to the cent: 100 among 3 gives 33.33. A count of 0 or
 * none, or an amount that is no finite number, gives undefined instead of a division by zero or
 * NaN. An amount of 0 is kept as 0.
 */
const share = (amount: number | undefined, count: number | undefined) =>
  count && Number.isFinite(amount) ? roundToCent(divide(amount ?? 0, count)) : undefined

/**
 * Only these two codes are named; `flightBlock` labels every other code 婴儿, so a new passenger
 * type needs an entry here.
 */
const typeNames: Partial<Record<string, string>> = { ADT: '成人', CHD: '小孩' }

/**
 * The costs of one flight for one passenger type. The first row adds fare, tax and service fee for
 * one person and then goes through `timesPersons` like the rows below it, so all of them carry the
 * same PassengerQty. Change and refund fees stand as rows of their own and are not part of that
 * sum.
 */
function flightBlock({ fee, leg }: { fee: LegFee; leg: TicketedFlight }): AmountBlock {
  const each = (amount: number | undefined) => timesPersons(amount, fee.PassengerQty)
  const isChange = fee.PSOTypeID === OrderKind.Change
  const fare = `${isChange ? '改签机票差价' : '机票价'}（${getCabinClassName(leg.CabinClass)}${leg.Discount}折）`
  return {
    title: ticketLegLabel(leg) + (leg.SegmentNrDisplayName ?? ''),
    route: { from: leg.DepartureCityName, to: leg.ArrivalCityName },
    rows: [
      [typeNames[fee.PassengerTypeCode] ?? '婴儿', each(totalOf(fee.TicketPrice, fee.Tax, fee.OtherFee)), 'sum'],
      [fare, each(fee.TicketPrice)],
      ['机建/燃油', each(fee.Tax)],
      ['服务费', each(fee.OtherFee)],
      isChange && fee.TicketChangeFee > 0 && ['改签手续费', each(fee.TicketChangeFee)],
      Boolean(leg.IsRefund) && ['退票手续费', each(fee.RefundTicketFee)],
    ],
  }
}

/**
 * The costs of one train for all its tickets. Totals that cover several persons are first brought
 * down to one by `share`: a change total of 300 for 3 persons becomes 100, shown with the number
 * of tickets. A change fee of 0 still gets its row, while a missing one is read as -1 and gets
 * none.
 */
function trainBlock(trip: TicketedTrain): AmountBlock {
  const { TrainFee: fee, Passenger: tickets } = trip
  const each = (amount: number | string | undefined) => timesPersons(amount, tickets.length)
  // Refund rows count only the refunded tickets. With 3 tickets of which 1 is given back, the
  // price row is for 3 persons and the refund rows are for 1.
  const refunded = tickets.filter(({ IsRefund }) => IsRefund).length
  const isChange = trip.PSOTypeID === OrderKind.Change
  const isRefund = trip.IsRefund || refunded > 0
  return {
    route: { from: trip.DepartureTrainStationName, to: trip.ArrivalTrainStationName },
    note: `${trip.TrainNr ?? ''}(${ticketKind(trip)})`,
    rows: [
      ['票价', each(fee?.TicketPrice || NO_AMOUNT)],
      ['其他服务费用', each(fee?.OtherFee)],
      isChange && (fee?.TicketChangeFee ?? -1) > -1 && ['改签手续费', each(fee?.TicketChangeFee)],
      isChange && fee?.TotalAmount !== 0 && ['改签金额', each(share(fee?.TotalAmount, fee?.PassengerQty)), 'red'],
      isRefund && ['退票手续费', timesPersons(fee?.RefundTicketFee, refunded)],
      isRefund && ['退款金额', timesPersons(share(fee?.RefundTotalAmount, fee?.RefundQty), refunded), 'red'],
    ],
  }
}

/** The price of a train ticket for one traveller. */
export function ticketRows(trip: TicketedTrain, ticket: TrainTicket): AmountBlock['rows'] {
  // The amounts of a ticket already belong to one traveller, so the count is fixed at 1 and
  // nothing is shared out as in `trainBlock`.
  const one = (amount: number) => timesPersons(amount, 1)
  const isChange = trip.PSOTypeID === OrderKind.Change
  return [
    ['票价', one(ticket.TicketPrice || trip.TicketPrice)],
    ['其他服务费用', one(ticket.OtherFee)],
    isChange && ['改签手续费', one(ticket.TicketChangeFee)],
    isChange && ['改签金额', one(ticket.TotalAmount), 'red'],
    ticket.IsRefund && ['退票手续费', one(ticket.RefundTicketFee)],
    ticket.IsRefund && ['退款金额', one(ticket.RefundTotalAmount), 'red'],
  ]
}

/**
 * The costs of a hotel stay. Name, price, tax and breakfast are read from the first room entry,
 * which stands for all of them; only the service fee is gathered from every entry.
 */
function stayBlock({ HotelRoomFee: rooms, CheckInDate, CheckOutDate }: BookedStay): AmountBlock {
  const [first] = rooms
  const nights = daysBetween(CheckInDate, CheckOutDate)
  // The service fee is spread over rooms and nights: two rooms with 30 each over 3 nights make 60
  // / 6 = 10 per room and night. Zero nights leave `share` without a count, and it returns
  // undefined.
  const service = share(totalOf(...rooms.map(({ ServiceFee }) => ServiceFee ?? 0)), rooms.length * nights)
  const times = ` x${rooms.length}间 x${amountText(nights)}晚`
  return {
    title: first?.RoomTypeName,
    note: breakfastOf(first?.BreakfastQty),
    rows: [
      ['总房价', yuan(totalOf(first?.RoomPrice, service)) + times, 'sum'],
      ['房价', yuan(first?.RoomPrice) + times],
      ['服务费', `${yuan(service)}/每间晚`],
      Boolean(first?.Tax) && ['税费', yuan(first?.Tax)],
    ],
  }
}

/**
 * One block with a row for each coupon. The first coupon decides for all: if it is missing or has
 * no amount, the empty list returned here is dissolved by the caller's `flatMap` and no block
 * appears. For a cancelled order the rows are struck out.
 */
function couponBlock({ CashCouponInfo: coupons, OrderRise }: Order): AmountBlock | [] {
  const look = OrderRise.CustomerDocStatusID === OrderStatus.Cancelled ? 'struck' : undefined
  if (!coupons[0]?.CashCouponAmount) return []
  return {
    rows: coupons.map((each) => [
      `现金券(${each.CashCouponNr ?? ''})`,
      `￥  -${amountText(each.CashCouponAmount)}`,
      look,
    ]),
  }
}

/**
 * `planeTicket` is nested and gets flattened before fees and flights are paired. `insuranceInfo`
 * is one record or nothing, so it is wrapped into a list that yields one block or none.
 */
type Views = Pick<OrderDetailStore, 'planeTicket' | 'trainInfo' | 'hotelInfo' | 'insuranceInfo'>

/** The order's total, product by product; what coupons take off comes last. */
export const amountBlocks = (
  order: Order,
  { planeTicket, trainInfo, hotelInfo, insuranceInfo }: Views,
): AmountBlock[] => [
  ...shownFees(order, planeTicket.flat()).map(flightBlock),
  ...trainInfo.map(trainBlock),
  ...hotelInfo.map(stayBlock),
  ...(insuranceInfo ? [insuranceInfo] : []).map(
    ({ ProductName, UnitPrice, policies }): AmountBlock => ({
      rows: [[ProductName, timesPersons(UnitPrice, policies), 'sum']],
    }),
  ),
  ...order.Travle.map(
    ({ TotalAmount, UnitPrice, ExtraFee }): AmountBlock => ({
      rows: [
        ['总价', yuan(TotalAmount), 'sum'],
        ['单价', yuan(UnitPrice)],
        ExtraFee > 0 && ['其他费用', yuan(ExtraFee)],
      ],
    }),
  ),
  ...order.RentalFee.map(
    ({ TotalAmount, RentalFeeDetails }): AmountBlock => ({
      rows: [
        ['总价', yuan(TotalAmount), 'sum'],
        ...(RentalFeeDetails ?? []).map(({ FeeName, Fee }): AmountRow => [FeeName, yuan(Fee)]),
      ],
    }),
  ),
  ...[order].flatMap(couponBlock),
]
