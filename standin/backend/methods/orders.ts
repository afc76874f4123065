/*
 * Takes orders through booking, change, approval and cancellation, and finds and shows them. The
 * handlers settle who may act and which order or line is meant, then leave the change itself to
 * rules such as `book`, `followUp`, `cancel` and `decide`. For reading, the views build the reply
 * from the world's orders. A search uses `lineFilter` twice: within `matches` to choose the
 * orders, and again to choose the lines that each row shows.
 */
import type { PSOInfo, SalesOrderCondition } from '~/services/methods/orders'
import type { SalesOrderUpdateRequest } from '~/services/methods/salesOrderRequest'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { hasFailed } from '../../../src/services/codes/orderStates'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { airportTime } from '../offers/airports'
import { checkCompanyList, mayRead, ownOrder, readableOrder } from '../rules/access'
import { decide, isAwaited, levelsOf, route } from '../rules/approval'
import { checkBooking } from '../rules/bookingRules'
import { departureOf, introOf } from '../rules/lines'
import { book, cancel, followUp } from '../rules/orders'
import { callRide, cancelRide } from '../rules/rides'
import { statusGroup, statusName } from '../rules/statuses'
import { readTime } from '../values/clock'
import { codesOf, page } from '../values/lists'
import { toDetail } from '../views/orderDetail'
import { canBePaid, canInvoice, statusOf, toSalesOrder } from '../views/salesOrder'
import { toTrade } from '../views/trade'
import type { Line, Order } from '../world/orders'
import type { World } from '../world/World'
import { answer } from './answer'

/**
 * A car line has its ride's code where other lines have the locator, so the client finds either
 * under `PNR`.
 */
const toInfo = (line: Line): PSOInfo => ({
  PSOID: line.id,
  PSOShortNr: line.number,
  PNR: line.car?.ride ?? line.locator,
  BookingStatus: line.status !== OrderStatus.SeatFailed,
  BookingInfo: statusName(line.status),
})

answer('QelApi.Tundral.SalesOrderAddAutoFlow', ({ SaleOrder }, { world, caller, ok }) => {
  // The result is not used, so a booking that breaks a rule has to be stopped by an exception, and
  // that before `book` runs.
  checkBooking(world, caller, SaleOrder)
  const order = book(world, caller, SaleOrder)
  // Rides are called before the reply is built, because `toInfo` reads `car.ride` from the same
  // lines.
  for (const line of order.lines) if (line.car) callRide(world, order, line)
  return ok({ ID: order.id, SOShortNr: order.number, PSOInfos: order.lines.map(toInfo) })
})

// Turns a posted change or refund into a follow-up of an existing line. Only the first product in
// the request is used, and the reply describes the new line, not the original.
answer('QelApi.Tundral.SalesOrderUpdateByPSOShortNr', (asked, { world, caller, ok, refuse }) => {
  // A difference in price leaves out much of what a change says.
  const posted = (asked as SalesOrderUpdateRequest).ProductSalesOrders[0]
  // The original is sought by its ID first and then by its number, since a request may leave out
  // `PSORelated`.
  const found = world.findLine(posted?.PSORelated?.OriginalID) ?? world.findLine(asked.OriginalPSOShortNr)
  if (!posted || !found) return refuse('订单不存在', `no line ${asked.OriginalPSOShortNr}`)
  ownOrder(found.order, caller)
  // Refunds say who they are for, and so do changes of a ticket that several travellers share. Any other change within the
  // country is for one traveller, told apart by the fare alone.
  const codes = (posted.PSOPassengers ?? []).flatMap(({ PassengerInfoID }) => PassengerInfoID?.toLowerCase() ?? [])
  // The fare is consulted only for a domestic change that names nobody. As it stays undefined once
  // codes are given, the two ways of finding travellers below cannot both add the same person.
  const isChange = posted.PSOTypeID === OrderKind.Change && posted.ProductCategoryID === ProductCategory.DomesticFlight
  const fare = isChange && codes.length === 0 ? posted.AirTicket?.TicketExpenses[0] : undefined
  // A line refers to its travellers by their `index` in the order, so the people on this line have
  // to be picked out of the order's list.
  const own = found.order.travellers.filter(({ index }) => found.line.travellers.includes(index))
  // Codes were put in lower case above, so a `guid` has to be stored that way to match. By fare,
  // only the first traveller of the type is taken: with two adults and a child on the line, a
  // child's fare names the child, and an adult's fare the first adult.
  const named = [
    ...found.order.travellers.filter(({ guid }) => codes.includes(guid)),
    ...own.filter(({ type }) => type === fare?.PassengerTypeCode).slice(0, 1),
  ].map(({ index }) => index)
  // When nobody could be named, undefined is passed instead of an empty list, which leaves it to
  // `followUp` whom the new line is for.
  const line = followUp(
    world,
    found.order,
    found.line,
    { ...posted, CurrencyID: 4 },
    named.length > 0 ? named : undefined,
  )
  return ok({ PSOInfos: [toInfo(line)] })
})

answer('QelApi.Tundral.TDSalesOrderCancel', ({ SOShortNr, PSOShortNr }, { world, caller, ok }) => {
  // `||` lets an empty line number give way to the order's number, which `??` would not. The
  // line's number comes first, so that `cancel` below is given the narrower of the two.
  const order = ownOrder(world.findOrder(PSOShortNr || SOShortNr), caller)
  // The ride is looked up by the order's first line only. If there is one, the cancellation goes
  // through `cancelRide` in place of `cancel`.
  const ride = world.rides.get(order.lines[0]?.car?.ride ?? '')
  if (ride) cancelRide(world, ride)
  else cancel(world, PSOShortNr || SOShortNr || '')
  return ok(null)
})

/** Which lines of an order a search is about; without a special question all. */
function lineFilter(asked: SalesOrderCondition, order: Order): (line: Line) => boolean {
  // A line with approval levels of its own is judged by them; for a line without, undefined makes
  // the question one about the order.
  const ownPart = (line: Line) => (line.levels.length > 0 ? line : undefined)
  const { PSOCARPUserCode: waiting, PSOCAAUserCode: decided } = asked
  // If both codes are given, this one wins and `PSOCAAUserCode` is ignored.
  if (waiting) return (line) => line.status === OrderStatus.AwaitingApproval && isAwaited(order, ownPart(line), waiting)
  if (decided)
    return (line) =>
      line.category !== ProductCategory.Insurance &&
      levelsOf(order, line).some(({ decision }) => decision?.by === decided)
  return () => true
}

/**
 * All conditions must hold, and one that is left empty holds for every order. The last one
 * requires a line that passes `lineFilter`, so a found order has at least one line to show.
 */
function matches(world: World, asked: SalesOrderCondition, order: Order): boolean {
  // Finds part of a text, with case mattering and outer blanks removed: " 123 " finds the number
  // 81234. A text of blanks alone becomes empty and matches everything.
  const has = (text: string | null | undefined, value: string) => !text || value.includes(text.trim())
  // One status asked for may stand for a group of them. Awaiting payment is wider still: below, it
  // also admits an order that can be paid although its own status lies outside the group.
  const group = asked.CustomerDocStatusID ? statusGroup(asked.CustomerDocStatusID) : undefined
  return (
    (!asked.BookerID || order.booker === asked.BookerID) &&
    (!asked.BookerCompanyCode || order.company === asked.BookerCompanyCode) &&
    (!asked.BookerDepartmentCode ||
      codesOf(asked.BookerDepartmentCode).includes(world.persons.get(order.booker)?.department ?? '')) &&
    !(order.made < readTime(asked.StartDate)) &&
    !(order.made > readTime(asked.EndDate)) &&
    (!group ||
      group.includes(statusOf(order)) ||
      (asked.CustomerDocStatusID === OrderStatus.AwaitingPayment && canBePaid(order))) &&
    (!asked.PaymentMethodID || order.lines.some(({ payment }) => payment.method === asked.PaymentMethodID)) &&
    (!asked.IsBookableRequestNote || order.application !== '') &&
    (!asked.RecordID || order.application === asked.RecordID) &&
    has(asked.SOShortNr, order.number) &&
    has(asked.BookerName, world.persons.get(order.booker)?.name ?? '') &&
    (!asked.PassengerName || order.travellers.some(({ name }) => has(asked.PassengerName, name))) &&
    (!asked.ProductCategoryID || order.lines.some(({ category }) => category === Number(asked.ProductCategoryID))) &&
    (!asked.IsAbleInvoice || order.lines.some(canInvoice)) &&
    order.lines.some(lineFilter(asked, order))
  )
}

answer('QelApi.Tundral.QelSalesOrderByConditionGet', (asked, { world, caller, ok }) => {
  // Naming a company or a department asks for more than the caller's own orders, so that right is
  // checked before the search; a department without a company is checked too. `mayRead` still
  // decides on each order afterwards.
  if (asked.BookerCompanyCode || asked.BookerDepartmentCode)
    checkCompanyList(world, caller, codesOf(asked.BookerDepartmentCode))
  // Orders made at the same moment are sorted by ID, newest first, so that they keep their places
  // from one page to the next.
  const found = [...world.orders.values()]
    .filter((order) => mayRead(world, order, caller) && matches(world, asked, order))
    .toSorted((one, other) => other.made - one.made || other.id - one.id)
  // The filter is applied again because an order found through one line may hold others that the
  // search is not about.
  const rows = page(found, asked.PageSize, asked.PageCount).map((order) =>
    toSalesOrder(world, order, caller.userCode, lineFilter(asked, order)),
  )
  return ok({ SalesOrders: rows, RowCount: found.length }, { rowCount: found.length })
})

answer('QelApi.Tundral.QelNewSalesOrderDetail', ({ SOShortNr }, { world, caller, ok }) =>
  ok(toDetail(world, readableOrder(world, caller, SOShortNr), caller)),
)

answer('QelApi.Tundral.QelNewSalesOrderDetailTrain', (asked, { world, caller, ok }) => {
  // Here the order's number has priority over the line's. If no line bears the number, `line` is
  // undefined and the detail is built without a particular line.
  const number =
    'SOShortNr' in asked && asked.SOShortNr ? asked.SOShortNr : (asked as { PSOShortNr?: string }).PSOShortNr
  const order = readableOrder(world, caller, number)
  const line = order.lines.find((each) => each.number === number)
  return ok(toDetail(world, order, caller, line))
})

answer('QelApi.Tundral.SimTradeGet', ({ TradeID }, { world, caller, ok }) =>
  ok({ Trade: toTrade(world, readableOrder(world, caller, TradeID)) }),
)

answer('QelApi.Tundral.SalesOrderMessageAdd', (asked, { world, caller, ok }) => {
  // A line's number is enough to find the order, but the message is stored with the order as a
  // whole.
  const order = ownOrder(world.findOrder(asked.PSOShortNr || asked.SOShortNr), caller)
  order.messages.push({ type: asked.MessageTypeID, text: asked.Content, note: asked.RequestNote ?? '' })
  return ok(null)
})

/** The same kind of trip on the same day, and neither cancelled nor given back. */
const isSameTrip = (line: Line, departure: string, category: number) =>
  line.category === Number(category) &&
  (line.kind === OrderKind.First || line.kind === OrderKind.Change) &&
  !hasFailed(line.status) &&
  line.status !== OrderStatus.Changed &&
  line.status !== OrderStatus.MoneyRefunded &&
  airportTime(departureOf(line), line.flight?.segments[0]?.from).slice(0, 10) === departure.slice(0, 10)

// Looks through the orders of all bookers for trips that the passengers already have. A document
// number, when given, decides alone; the name counts only without one. `isSameTrip` compares the
// first ten characters of the times, the day at the departure airport, so 08:00 and 23:30 on one
// date are the same day.
answer('QelApi.Tundral.CheckPassengerJournal', ({ Passengers }, { world, ok }) => {
  const found = Passengers.flatMap(({ Name, CertNr, Segments }) =>
    [...world.orders.values()].flatMap((order) =>
      order.lines.some(
        (line) =>
          line.travellers.some((index) => {
            // The index is used directly as a position, so the order's travellers must stay in the
            // order of their `index`; sorting or removing one would point lines at the wrong
            // people.
            const traveller = order.travellers[index]
            return traveller && (CertNr ? traveller.documentNumber === CertNr : traveller.name === Name)
          }) && Segments.some((segment) => isSameTrip(line, segment.DepartureDate, segment.ProductType)),
      )
        ? [{ SOShortNr: order.number, PassengerName: Name }]
        : [],
    ),
  )
  // The message speaks of the first match only and stays undefined when nothing was found.
  const first = found[0] && world.findOrder(found[0].SOShortNr)
  const intro = first?.lines[0] ? introOf(first.lines[0]) : ''
  return ok({
    PassengerOrders: found,
    Message: found[0] && `${found[0].PassengerName}在相近时间已预订${intro}（订单${found[0].SOShortNr}）`,
  })
})

answer('QelApi.Tundral.PSOPassengerByBookerID', (asked, { world, caller, ok }) => {
  const from = readTime(asked.StartDate)
  // Newest orders come first, and codes that `findPerson` does not know are dropped before
  // counting.
  const codes = [...world.orders.values()]
    .filter((order) => order.booker === caller.userCode && !(order.made < from))
    .toSorted((one, other) => other.made - one.made)
    .flatMap(({ travellers }) => travellers.map(({ code }) => code))
    .filter((code) => world.findPerson(code))
  // A set keeps the first occurrence, so a person who travelled in May and in March stands at the
  // place of the May order.
  const unique = [...new Set(codes)]
  return ok(
    {
      PSOPassengerList: page(unique, asked.PageSize, asked.PageCount).map((code) => ({ PersonCode: code })),
      RowCount: unique.length,
    },
    { rowCount: unique.length },
  )
})

answer('QelApi.Tundral.PSOCustomerApproveRoutingAdd', ({ CusApproveRoutingPlans }, { world, caller, ok }) => {
  // All plans are checked before the first is routed, so one that concerns another person's order
  // stops the request with nothing changed. Without a line's ID the orders are searched one by
  // one, because the map is keyed by number and not by ID.
  for (const { SOID, PSOID } of CusApproveRoutingPlans)
    ownOrder(
      PSOID ? world.findLine(PSOID)?.order : [...world.orders.values()].find(({ id }) => id === Number(SOID)),
      caller,
    )
  route(world, CusApproveRoutingPlans)
  return ok(null)
})

answer('QelApi.Tundral.PSOCustomerActuallyApprovalAdd', (asked, { world, caller, ok }) => {
  // There is no `ownOrder` here, since approvers act on orders that others have booked; `decide`
  // is given the caller instead.
  decide(world, caller, asked.PSOShortNr || asked.SOShortNr || '', { isPass: asked.IsPass, remark: asked.Remark })
  return ok(null)
})
