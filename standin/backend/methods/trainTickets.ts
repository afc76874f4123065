/*
 * Changes and gives back train tickets, and reports how far the supplier is with them. Each
 * request finds its line through `ownLine`, which also checks the caller. A change or refund is
 * then written by `posted` as if a client had sent it and handed to `followUp`, which makes the
 * new line of the same order. Requests and posted prices are in yuan, while prices kept on the
 * legs pass through `yuan` first.
 */
import type { ProductSalesOrder, PSOTrainDetail } from '~/services/methods/salesOrderRequest'
import type { SupplierTicket } from '~/services/methods/trains'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { cityOfStation } from '../offers/timetable'
import { seatNames, type TrainOffer, trainNamed } from '../offers/trains'
import { ownOrder } from '../rules/access'
import { trainWorth } from '../rules/lines'
import { followUp } from '../rules/orders'
import { refuse } from '../rules/refuse'
import { chinaDay, chinaTime, DAY, HOUR, MINUTE } from '../values/clock'
import { yuan } from '../values/money'
import type { Line, Order, TrainLeg } from '../world/orders'
import type { Person, World } from '../world/World'
import { answer } from './answer'

/**
 * `ownOrder` is asked before the line is looked at, so the caller's right to the order comes
 * first. A line without a train is refused like one that was not found.
 */
function ownLine(world: World, number: string, caller: Person): { order: Order; line: Line } {
  const found = world.findLine(number)
  ownOrder(found?.order, caller)
  return found?.line.train ? found : refuse('未找到火车票订单', `no train under ${number}`)
}

/** The travellers by name and document; nobody named by a known document means nobody. */
const namedIn = (order: Order, holders: { user_name: string; user_ids: string }[]): number[] =>
  order.travellers
    .filter(({ name, documentNumber }) =>
      holders.some(({ user_name, user_ids }) => user_name === name && (!user_ids || user_ids === documentNumber)),
    )
    .map(({ index }) => index)

/**
 * Describes an offered train in the form in which orders are posted, as a journey of a single
 * segment, 1 of 1. The difference of `on` and `off` is divided by `MINUTE` to give the travelling
 * time in minutes.
 */
const detailOf = ({ train, from, to, off, on }: TrainOffer, seat: string, price: number): PSOTrainDetail => ({
  RouteName: `${from.station}-${to.station}`,
  SegmentNr: 1,
  SegmentQty: 1,
  OriginDate: chinaDay(off),
  TrainNr: train.code,
  CabinClass: seat,
  DepartureCity: cityOfStation(from.station),
  DepartureTrainStationCode: '',
  DepartureTrainStationName: from.station,
  DepartureDate: chinaTime(off),
  ArrivalCity: cityOfStation(to.station),
  ArrivalTrainStationCode: '',
  ArrivalTrainStationName: to.station,
  ArrivalDate: chinaTime(on),
  ElapsedTime: (on - off) / MINUTE,
  Direction: 1,
  DisplayOrder: 0,
  TicketPrice: price,
})

/** A follow-up of a train ticket as a client would post it: one price for each traveller. */
function posted(
  line: Line,
  kind: ProductSalesOrder['PSOTypeID'],
  details: PSOTrainDetail[],
  quantity: number,
  price: number,
  CustomerApproveStatusID?: ProductSalesOrder['CustomerApproveStatusID'],
): ProductSalesOrder {
  // The original posting is the base, and the fields set to undefined after it must not pass to
  // the follow-up: its id, extra fees, purchase order and approval, unless a new approval is
  // given.
  const { Train } = line.posted
  // The price is negative for a refund: -525.5 for each of 2 travellers makes -1051.
  const TotalAmount = price * quantity
  return {
    ...line.posted,
    ID: undefined,
    PSOTypeID: kind,
    CustomerDocStatusID: OrderStatus.RefundOrChangeRequested,
    CustomerApproveStatusID,
    TotalAmount,
    PSOExtraFeeItems: undefined,
    PSOPurchaseOrder: undefined,
    BusinessModeID: undefined,
    Train: {
      PSOTrain: Train?.PSOTrain ?? { CabinClass: '', ProductCode: '', ArrivalDate: '' },
      TrainDetails: details,
      TrainExpenses: [
        {
          PassengerTypeCode: line.fares[0]?.type ?? 'ADT',
          TicketPrice: price,
          OtherFee: 0,
          Qty: quantity,
          TotalAmount,
          CurrencyID: 4,
          VendorTotalAmount: TotalAmount,
        },
      ],
    },
  }
}

answer('QelApi.Train.ToChange', (request, { world, caller, ok }) => {
  const { order, line } = ownLine(world, request.merchant_order_id, caller)
  // The key holds train, boarding station, arrival station and day, separated by points, in this
  // order. Missing parts become empty strings.
  const [code = '', from = '', to = '', day = ''] = request.queryKey.split('.')
  const train = trainNamed(code, from, to, day, world.now)
  const seat = train?.seats.find((one) => seatNames[one.code] === request.change_seatName)
  if (!train || !seat || seat.count === 0) return refuse('所选车次已无票，请重新选择')
  // When the named train is not on the line, the first leg counts as the one to be replaced.
  const left = line.train?.legs.find(({ number }) => number === request.before_change_train_no) ?? line.train?.legs[0]
  // Only a dearer seat costs more: 662 in place of 553 makes 109, while a cheaper one makes 0 and
  // pays nothing back.
  const difference = Math.max(0, seat.price - yuan(left?.price ?? 0))
  const [expense] = request.ExpenseInfos
  // The tolerance absorbs rounding in decimal fractions. Only the first expense is compared, and
  // without one the due difference is charged unchecked. `refuse` is called without `return` and
  // must throw to stop the change.
  if (expense && Math.abs(expense.TicketPrice - difference) > 0.001)
    refuse('票价已变动，请重新查询', `${expense.TicketPrice} yuan more were posted, ${difference} are due`)
  const travellers = namedIn(order, request.ticketinfo)
  // The detail carries the full price of the new seat, whereas the line itself is posted with the
  // difference.
  const details = [{ ...detailOf(train, request.change_seatName, seat.price), Seat: request.chooseSeats }]
  const changed = followUp(
    world,
    order,
    line,
    posted(line, OrderKind.Change, details, travellers.length, difference, request.CustomerApproveStatusID),
    travellers,
  )
  return ok({ return_code: '000', new_merchant_order_id: changed.number, new_psoid: changed.id })
})

// The change goes on by itself once it was asked for.
answer('QelApi.Train.ConfirmChange', (_, { ok }) => ok(null))

/** What the railway keeps of a ticket that is given back: in halves of a yuan, two at least. */
function refundFee(price: number, ahead: number): number {
  // The share grows as departure comes nearer: nothing from 8 days, 5% from 48 hours, 10% from 24
  // hours and 20% below that, also after departure. The limits are tested from the longest down,
  // so their order matters.
  const share = ahead >= 8 * DAY ? 0 : ahead >= 48 * HOUR ? 0.05 : ahead >= 24 * HOUR ? 0.1 : 0.2
  // Doubling before rounding and halving after it gives steps of half a yuan: 5% of 553 is 27.65,
  // which becomes 27.5. The fee is capped at the price, so a ticket of 1.5 costs 1.5 and not 2.
  return share === 0 ? 0 : Math.min(price, Math.max(2, Math.round(price * share * 2) / 2))
}

/** Gives back the named trains of a journey, or all when none is named. */
answer('QelApi.Train.RefundTicketV2', ({ merchant_order_id, refundinfo, TrainDetails }, { world, caller, ok }) => {
  const { order, line } = ownLine(world, merchant_order_id, caller)
  const travellers = namedIn(order, refundinfo)
  const legs = line.train?.legs ?? []
  const named = legs.filter(({ number }) => TrainDetails.some(({ TrainNr }) => TrainNr === number))
  const given = named.length > 0 ? named : legs
  // The fee is taken train by train, since each has its own departure and its own minimum. Two
  // trains of 300 and 200 yuan three days ahead give 285 and 190 back, 475 in all. The index must
  // be the one in the whole journey, not in `given`.
  const back = given.reduce((sum, leg) => {
    const price = yuan(trainWorth(order, line, legs.indexOf(leg)))
    return sum + price - refundFee(price, leg.off - world.now)
  }, 0)
  // The posted details are matched to the legs by position, so both lists must have the same
  // order.
  const details = (line.posted.Train?.TrainDetails ?? []).filter((_, leg) => given.includes(legs[leg] as TrainLeg))
  // No approval is passed on, so that of the original line is cleared. The amount is for one
  // traveller; `posted` multiplies it.
  followUp(world, order, line, posted(line, OrderKind.Refund, details, travellers.length, -back), travellers)
  return ok({ return_code: '000', message: '退票申请已提交' })
})

const HELD = 3

/** How far the supplier is: it looks for seats, holds them, or has issued them. */
const supplierStatus = ({ status }: Line) =>
  status === OrderStatus.SeatConfirmed
    ? HELD
    : status === OrderStatus.Ticketed || status === OrderStatus.Ticketing
      ? 4
      : 1

/**
 * Seats refer to their leg and traveller by index. Before any seats are assigned the list is
 * empty.
 */
const ticketsOf = (order: Order, { train }: Line, leg: number): SupplierTicket[] =>
  (train?.seats ?? [])
    .filter((seat) => seat.leg === leg)
    .map(({ traveller, coach, seat }) => ({
      passengerName: order.travellers[traveller]?.name ?? '',
      coachNo: coach,
      seatNo: seat,
      seatName: train?.legs[leg]?.seatClass ?? '',
    }))

// Groups the tickets under each train of the journey; the answer below gives them without trains,
// for the first leg only.
answer('QelApi.Train.LT.Agent.AgentQueryOrderDetail', ({ orderId }, { world, caller, ok }) => {
  const { order, line } = ownLine(world, orderId, caller)
  return ok({
    bookInfo: {
      status: supplierStatus(line),
      trainInfos: (line.train?.legs ?? []).map(({ number }, leg) => ({
        trainNo: number,
        ticketInfos: ticketsOf(order, line, leg),
      })),
    },
  })
})

answer('QelApi.Train.LT.Self.LTQueryOrderDetail', ({ orderId }, { world, caller, ok }) => {
  const { order, line } = ownLine(world, orderId, caller)
  return ok({ bookInfo: { status: supplierStatus(line), ticketInfos: ticketsOf(order, line, 0) } })
})
