import { AfterSales } from '~/services/afterSales/afterSales'
import { isAt, isUnused, type TicketedFlight, type TicketLine } from '~/services/afterSales/order/flightView'
import { namesOf, type Order, totalOf } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { OrderKind } from '~/services/codes/orderKinds'
import { answered, explained, type Reply, refused } from '~/services/core/backend/reply'
import { chinaNow } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { groupBy } from '~/services/core/values/lists'
import { multiply, subtract, sum } from '~/services/core/values/money'
import type { LegFee } from '~/services/methods/orderSections'
import type { SalesOrderUpdateRequest, TicketDetail, TicketExpense } from '~/services/methods/salesOrderRequest'
import type { Trade, TradeOrder } from '~/services/methods/trade'
import { OrderInfo } from '~/services/orders/orders'
import { isRefundedSince } from './TicketRequests'

/** How the price of one ticket is divided when it is given back. */
export interface RefundFee {
  /** The part that the airline keeps. */
  airlineRefund: number
  /** The part that comes back, and the commission within it: never positive. */
  netRefund: number
  commission: number
}

/** Stands where the airline will say later what comes back. */
export const noFee: RefundFee = { airlineRefund: 0, netRefund: 0, commission: 0 }

export const NO_FEE = '可能办理了值机或其他原因无法查询到退票费用，需退票请直接联系营业员操作！'
export const NO_TICKET = '未找到该客票的订单信息，请刷新后重试或联系客服'

/** The chosen travellers of one product order. */
export interface ChosenTicket {
  product: TradeOrder
  fare?: LegFee
  lines: [TicketLine, ...TicketLine[]]
}

/** A chosen ticket with its fare, which a refund has to name. */
export interface PricedTicket extends ChosenTicket {
  fare: LegFee
}

export const hasFare = (ticket: ChosenTicket): ticket is PricedTicket => ticket.fare !== undefined

/**
 * The chosen tickets by product order: within the country each traveller has one of their own. Fails where the order's
 * records do not fit together.
 */
export function chosenTickets(order: Order, trade: Trade, leg: TicketedFlight, chosen: readonly TicketLine[]) {
  const fares = order.LegFee.filter((fee) => isAt(fee, leg))
  const tickets: ChosenTicket[] = []
  for (const lines of groupBy(chosen, ({ PSOShortNr }) => PSOShortNr)) {
    const product = trade.Orders?.find(({ OrderID }) => sameId(OrderID, lines[0].PSOShortNr))
    const fare = fares.find(({ PassengerTypeCode }) => PassengerTypeCode === lines[0].PassengerTypeCode) ?? fares[0]
    if (!product?.InnerID) return refused(NO_TICKET)
    tickets.push({ product, fare, lines })
  }
  return answered(tickets)
}

/** Whether a ticket's holder has checked in; "no" where that cannot be learnt. */
export async function hasCheckedIn({ TicketNrDisplay }: TicketLine): Promise<boolean> {
  const reply = await AfterSales.getETicket({ TicketNrDisplays: TicketNrDisplay })
  const tickets = (reply.ok && reply.value.Tickets) || []
  return tickets.some(({ Flights }) => Flights?.some(({ FlgStatus }) => FlgStatus === 'C'))
}

async function askFee({ OrderID, OrderType }: TradeOrder, line: TicketLine): Promise<Reply<RefundFee>> {
  const asked = { TicketNumber: line.TicketNrDisplay, ETicketType: OrderType, OrderNo: OrderID }
  const reply = await AfterSales.getRefundFee(asked)
  if (!reply.ok) return explained(reply, NO_FEE)
  const { RefundInfo, CommissionInfo } = (reply.value.Flag && reply.value.ReissueResult) || {}
  const commission = CommissionInfo?.Commission ?? 0
  const net = totalOf(RefundInfo?.NetRefund, commission)
  if (!RefundInfo || net === undefined) return answered(noFee)
  const back = (amount: number) => 0 - Math.abs(amount)
  return answered({ airlineRefund: RefundInfo.Deduction ?? 0, netRefund: back(net), commission: back(commission) })
}

const byType = (lines: readonly TicketLine[]) => groupBy(lines, ({ PassengerTypeCode }) => PassengerTypeCode)

/** The fee of each traveller: asked once for each product order and kind of traveller. */
export async function askFees(tickets: readonly ChosenTicket[]): Promise<Reply<Map<TicketLine, RefundFee>>> {
  const questions = tickets.flatMap(({ product, lines }) =>
    byType(lines).map(async (same) => ({ same, reply: await askFee(product, same[0]) })),
  )
  const fees = new Map<TicketLine, RefundFee>()
  for (const { same, reply } of await Promise.all(questions)) {
    if (!reply.ok) return reply
    for (const line of same) fees.set(line, reply.value)
  }
  return answered(fees)
}

export interface Refund extends PricedTicket {
  order: Order
  trade: Trade
  /** The flights that are given back. */
  segments: readonly TicketedFlight[]
  /** The flight that the user has chosen. */
  leg: TicketedFlight
  feeOf: (line: TicketLine) => RefundFee
  isVoluntary: boolean
}

/** A refund takes all current flights of its ticket that were not flown, whichever of them was chosen. */
export const refundedWith = (leg: TicketedFlight, legs: readonly TicketedFlight[]): TicketedFlight[] =>
  legs.filter(
    (each) =>
      each.MergeNr === leg.MergeNr && each.Level === leg.Level && sameId(each.PSOID, leg.PSOID) && isUnused(each),
  )

/** What every refund record says of a flight. */
export const flightOf = (leg: TicketedFlight) =>
  ({
    Action: 1,
    OriginDate: leg.TakeOffDate,
    FlightNr: leg.FlightNr,
    CabinClass: leg.CabinClass,
    CabinCode: leg.CabinCode,
    DepartureCity: leg.DepartureCity,
    DepartureAirport: leg.DepartureAirport,
    TakeOffDate: leg.TakeOffDate,
    ArrivalCity: leg.ArrivalCity,
    ArrivalAirport: leg.ArrivalAirport,
    ArrivalDate: leg.ArrivalDate,
    CarrierAirline: leg.CarrierAirline,
    CarrierFlightNr: leg.FlightNr,
    AirEquipmentType: leg.AirEquipmentType,
    DisplayOrder: 1,
  }) as const

/** What every refund record says of its ticket and its travellers. */
export const refundOf = ({ product, lines }: ChosenTicket, trade: Trade, isVoluntary: boolean) =>
  ({
    Action: 1,
    CustomerDocStatusID: OrderStatus.RefundOrChangeRequested,
    // The order system reads this field the other way round than its name says, and wants the company by name.
    InvoluntaryIdentifier: isVoluntary,
    CompanyCode: trade.BookerCompanyName,
    ProductCategoryID: product.OrderType,
    GDSCode: product.GDSCode,
    PNR: product.PNR,
    PSOTypeID: OrderKind.Refund,
    StaffCode: trade.StaffCode,
    UserCode: trade.UserCode,
    OwnerUserCode: trade.UserCode,
    PaymentMethodID: trade.PaymentMethodID,
    SettlementTypeID: trade.SettlementTypeID,
    CurrencyID: trade.CurrencyID,
    PSORelated: { Action: 1, OriginalID: product.InnerID.ID, DerivativeID: null, SeqNr: null },
    PSOPassengers: lines.map(({ PassengerInfoID, TicketNrDisplay, StatusID }, PassengerIndex) => ({
      Action: 1 as const,
      PassengerIndex,
      PassengerInfoID,
      SettlementCode: '145',
      TicketNrDisplay,
      StatusID,
    })),
  }) as const

const vendorAmount = ({ netRefund, commission }: RefundFee) => subtract([netRefund, commission])
const rank = ([{ PassengerTypeCode }]: [TicketLine, ...TicketLine[]]) => ['CHD', 'ADT'].indexOf(PassengerTypeCode ?? '')

function expenseOf(same: [TicketLine, ...TicketLine[]], { feeOf, fare }: Refund): TicketExpense {
  const fee = feeOf(same[0])
  const vendor = vendorAmount(fee)
  return {
    Action: 1,
    PassengerTypeCode: same[0].PassengerTypeCode ?? fare.PassengerTypeCode,
    TicketPrice: fee.netRefund,
    Tax: 0,
    OtherFee: 0,
    ExtraFee: 0,
    PassengerQty: same.length,
    // The total of one ticket, as all amounts of this line.
    TotalAmount: fee.netRefund,
    CurrencyID: fare.CurrencyID,
    RefundTicketFee: fee.airlineRefund,
    VendorTicketPrice: vendor,
    VendorTax: 0,
    VendorTotalAmount: vendor,
    OTVendorTax: 0,
    OTVendorTicketPrice: vendor,
    OTVendorTotalAmount: vendor,
    OTVendorOtherFee: 0,
  }
}

const segmentOf = (leg: TicketedFlight, { product, fare }: Refund): TicketDetail => ({
  ...flightOf(leg),
  PSOID: product.InnerID.ID,
  RouteName: leg.RouteName,
  SegmentNr: 1,
  SegmentQty: 1,
  MarketingAirline: leg.MarketingAirline,
  Direction: leg.Direction,
  DirectionSeqNr: leg.DirectionSeqNr,
  FlightTypeID: leg.FlightTypeID,
  TicktPrice: leg.TicketPrice,
  CurrencyID: fare.CurrencyID,
})

/** The refund of one product order, for those of its travellers who were chosen. */
function refundRequest(refund: Refund): SalesOrderUpdateRequest {
  const { order, trade, product, fare, lines, leg, feeOf } = refund
  const { TravelNatureCode, LatestOperationStatusID, LatestDocStatusID } = order.OrderRise
  const kinds = byType(lines).sort((one, other) => rank(other) - rank(one))
  const totalBy = (amountOf: (fee: RefundFee) => number) =>
    sum(kinds.map((same) => multiply(amountOf(feeOf(same[0])), same.length))) + 0
  const { netRefund, airlineRefund } = feeOf(lines[0])
  const { InternalVendorCode, MiddleVendorCode } = lines.at(-1) ?? lines[0]
  const vendorTotal = totalBy(vendorAmount)
  return {
    IsAsynch: false,
    IsBook: true,
    IsRecordFlow: true,
    OriginalPSOShortNr: product.OrderID,
    ProductSalesOrders: [
      {
        ...refundOf(refund, trade, refund.isVoluntary),
        SalesOrderID: trade.InnerID?.ID,
        PSOShortNr: product.OrderID,
        TotalAmount: totalBy((fee) => fee.netRefund),
        CreateDate: chinaNow().format('YYYY-MM-DDTHH:mm:ss'),
        DiscountCode: leg.Discount,
        TravelNatureCode: TravelNatureCode as 'Public' | 'Private',
        TransferOrderFormulaID: product.TransferOrderFormulaID,
        TransferOrderFormulaNr: product.TransferOrderFormulaNr,
        LatestOperationStatusID,
        LatestDocStatusID,
        PSOTicket: { EI: leg.EI, Action: 1 },
        PSOQuotePrices: [
          {
            Action: 1,
            DisplayType: fare.PassengerTypeCode,
            Tax: 0,
            FullTickPrice: netRefund,
            TicketPrice: netRefund,
            CurrencyID: fare.CurrencyID,
            RefundTicketFee: airlineRefund,
          },
        ],
        InternalVendorInfo: { VendorTotalAmount: vendorTotal, VendorCurrencyID: 4, InternalVendorCode },
        MiddleVendorInfo: { MiddleVendorTotalAmount: vendorTotal, MiddleVendorCurrencyID: 4, MiddleVendorCode },
        AirTicket: {
          TicketDetails: refund.segments.map((segment) => segmentOf(segment, refund)),
          TicketExpenses: kinds.map((same) => expenseOf(same, refund)),
        },
      },
    ],
  }
}

/** Adds the reason to a refund, which stands whether or not this succeeds. */
export async function addReason({ product }: ChosenTicket, reason: string): Promise<void> {
  const CreateDate = `${chinaNow().format('YYYY-MM-DDTHH:mm:ss')}+08:00`
  if (reason)
    await AfterSales.addMessage({ MessageTypeID: 8, Content: reason, PSOShortNr: product.OrderID, CreateDate })
}

export async function returnTicket(refund: Refund, reason: string): Promise<Reply<unknown>> {
  const reply = await OrderInfo.updateSalesOrder(refundRequest(refund))
  if (reply.ok) await addReason(refund, reason)
  return reply
}

/** How `TicketRequests` tells the refunds of these tickets apart, and knows one that has come into the order since. */
export const refundsOf = (tickets: readonly ChosenTicket[], before: Order) => ({
  keyOf: ({ product, lines }: ChosenTicket) => [product.OrderID, lines[0].PassengerInfoID].join(),
  nameOf: ({ lines }: ChosenTicket) => (tickets.length > 1 ? namesOf(lines) : ''),
  hasArrived: ({ lines }: ChosenTicket, now: Order) => isRefundedSince(before, now, lines[0].PassengerInfoID),
})
