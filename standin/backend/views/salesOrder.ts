/*
 * Shapes a stored order into the summaries that order lists show. One line of the order is chosen
 * to speak for it, and its status becomes the status of the whole; toSalesOrder then filters and
 * sorts the lines and maps them one by one through toLine. Totals and payability are worked out
 * from the complete order, whatever lines the reader gets to see. The status and payability
 * helpers are exported and also feed the trade view, so list and detail agree.
 */
import type { ProductOrderSummary, SalesOrder } from '~/services/methods/orders'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { hasEnded, isIssued } from '../../../src/services/codes/orderStates'
import { PaymentMethod } from '../../../src/services/codes/payments'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { airportTime } from '../offers/airports'
import { isAwaited } from '../rules/approval'
import { amountOf, arrivalOf, balanceOf, departureOf, introOf, isPayable } from '../rules/lines'
import { statusName } from '../rules/statuses'
import { findBooking, groupStatus } from '../rules/tours'
import { isoTime } from '../values/clock'
import { yuan } from '../values/money'
import type { Line, Order } from '../world/orders'
import type { World } from '../world/World'

/**
 * A category without an entry gives undefined at run time although the type promises a string,
 * which is why productName ends in an empty string.
 */
const categoryNames: Record<number, string> = {
  [ProductCategory.Hotel]: '酒店',
  [ProductCategory.Train]: '火车票',
  [ProductCategory.Insurance]: '保险',
  [ProductCategory.DomesticFlight]: '国内机票',
  [ProductCategory.InternationalFlight]: '国际机票',
  [ProductCategory.Tour]: '旅游产品',
  [ProductCategory.Ride]: '用车',
}

/** The line that speaks for its order: the newest on its way, else a valid ticket, else the last to end. */
export function leadingLine(order: Order): Line | undefined {
  // Insurance never leads. An order with nothing but insurance therefore has no leading line, just
  // like one without lines.
  const lines = order.lines.filter(({ category }) => category !== ProductCategory.Insurance)
  // A line without history counts as ended at 0, so it loses to a line with a later recorded time.
  const endOf = (line: Line) => line.history.at(-1)?.time ?? 0
  // Position matters: the search for an unfinished line starts at the end, the one for an issued
  // line at the front. In the reduce a tie goes to the later line: end times 500, 900, 900 pick
  // the third.
  return (
    lines.findLast(({ status }) => !hasEnded(status)) ??
    lines.find(({ status }) => isIssued(status)) ??
    lines.reduce<Line | undefined>((last, line) => (last && endOf(last) > endOf(line) ? last : line), undefined)
  )
}

export const statusOf = (order: Order): number => leadingLine(order)?.status ?? OrderStatus.Cancelled

export const canBePaid = (order: Order): boolean => order.lines.some(isPayable)

const productName = (line: Line) =>
  line.travel?.units[0]?.ProductName ??
  line.insurance?.product ??
  line.hotel?.name ??
  categoryNames[line.category] ??
  ''

function toLine(order: Order, line: Line, reader: string): ProductOrderSummary {
  // Fares that nobody uses are dropped first, so quantities 0 and 2 show the second fare's price
  // and tax. With no fare in use both are 0.
  const fares = line.fares.filter(({ quantity }) => quantity > 0)
  // The reader matters here just for the approval flag; a line without approval levels of its own
  // is passed as undefined, leaving isAwaited to judge by the order. Departure is told at the
  // first segment's airport and arrival at the last one's, and the space between date and time
  // becomes a T.
  return {
    ID: line.id,
    PSOShortNr: line.number,
    PSOTypeID: line.kind,
    ProductCategoryID: line.category,
    ProductCategoryCName: categoryNames[line.category],
    BusinessModeID: line.mode,
    CustomerDocStatusID: line.status,
    CustomerDocStatusCName: statusName(line.status),
    Intro: introOf(line),
    DisplayName: productName(line),
    CreateDate: isoTime(line.made),
    FirstDepartureDate: airportTime(departureOf(line), line.flight?.segments[0]?.from).replace(' ', 'T'),
    LastArrivalDate: airportTime(arrivalOf(line), line.flight?.segments.at(-1)?.to).replace(' ', 'T'),
    TravelNatureCode: line.isPublic ? 'Public' : 'Private',
    ContrReason: line.breach?.reason,
    PaymentMethodID: line.payment.method,
    IsAllowCustomerApprove: isAwaited(order, line.levels.length > 0 ? line : undefined, reader),
    TotalAmount: yuan(line.amount),
    TicketPrice: yuan(fares[0]?.ticket ?? 0),
    Tax: yuan(fares[0]?.tax ?? 0),
    PassengerInfoOption: line.travel?.units[0]?.PassengerInfoOption || undefined,
    PSOPassengers: order.travellers
      .filter(({ index }) => line.travellers.includes(index))
      .map(({ name, type }) => ({ PassengerName: name, PassengerTypeCode: type })),
  }
}

/** An order as the lists have it. Approvers see only the lines that are theirs to decide. */
export function toSalesOrder(
  world: World,
  order: Order,
  reader: string,
  shown: (line: Line) => boolean = () => true,
): SalesOrder {
  // Taken from all lines, not from the shown ones, so an approver who sees one line still reads
  // the status of the whole order.
  const lead = leadingLine(order)
  const group = findBooking(world, order.groupNumber)?.group
  const state = statusName(lead?.status ?? 0)
  // First-kind lines sort as 0 and others as 1. The sort is stable: other A, first B, other C
  // become B, A, C. It works on a copy, so the stored order keeps its sequence.
  const lines = order.lines
    .filter(shown)
    .toSorted((one, other) => Number(one.kind !== OrderKind.First) - Number(other.kind !== OrderKind.First))
  // The completed list is a subset of the shown lines, mapped a second time. canInvoice is a const
  // declared further down, so this function must not be called while the module is still loading.
  return {
    SOShortNr: order.number,
    BookerID: order.booker,
    BookerName: world.persons.get(order.booker)?.name ?? '',
    OrderDate: isoTime(order.made),
    TotalAmount: yuan(amountOf(order)),
    BalanceAmount: yuan(balanceOf(order)),
    IsPayable: canBePaid(order),
    PaymentMethodID: order.lines[0]?.payment.method ?? PaymentMethod.Now,
    CustomerDocStatusCName: state,
    LatestDocStatusID: lead?.status,
    LatestDocStatusCName: state,
    StatusName: state,
    SaleModeID: order.saleMode,
    BookingOrder: group && {
      BONr: order.groupNumber,
      LatestStatusID: groupStatus(world, group),
      BTBEndDate: isoTime(group.until),
    },
    StaffCode: order.adviser,
    ServiceStaff: { UserCode: order.adviser },
    ProductSalesOrders: lines.map((line) => toLine(order, line, reader)),
    CompletedProductSalesOrders: lines.filter(canInvoice).map((line) => toLine(order, line, reader)),
  }
}

/** Issued, paid for by the traveller, and without an invoice. */
export const canInvoice = (line: Line): boolean =>
  isIssued(line.status) && !line.invoice && line.amount > 0 && line.category !== ProductCategory.Insurance
