/*
 * Cuts an order's trade down to what the search for a new flight needs, and refuses where the
 * records do not fit together. The chosen flight and travellers select the segments and passengers
 * of one product order, which are then joined to trimmed copies of the ticket, the product order
 * and the trade. The result goes out as the only entry of `Orders`, beside the airport names and
 * the user's reason. Nothing is sent from here, and the order and trade passed in stay unchanged.
 */
import type { TicketedFlight } from '~/services/afterSales/order/flightView'
import type { Order } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { ProductCategory } from '~/services/codes/productCategory'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { hasLeft, momentOf } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { TicketChange } from '~/services/flights/flightHandOff'
import type { TicketTrip } from '~/services/methods/orderSections'
import type { Trade, TradeSegment } from '~/services/methods/trade'
import { type ChosenTicket, NO_TICKET } from './flightRefund'

// The fields that the pages of a change may read. All others stay behind, such as the access to the traveller's
// accounts.
const ofTrade = `BalanceAmount BookerCompanyCode BookerCompanyName BookerDepartmentCode BookerDepartmentName BookerID
  BookerName BookingOrderNr CashCouponAmount ComboProductCategoryID ContactEmail ContactMobile ContactPerson CreateTime
  CurrencyID CustCompanyCode CustomerGradeStatusID CustomerSONr DeliveryAddress DeliveryMethod InnerID IsAllowComment
  IsComboProduct IsPayable IsPayed PaymentMethodID ReceivedAmount Remark SaleModeID SettlementTypeID SourceID StatusID
  StatusName TeamTicketNr TotalAmount TradeID TradeMessages VendorTotalAmount RecordID`
/**
 * `Passengers`, `PSOPassengers` and `Ticket` are left out on purpose: `ticketChangeOf` adds its
 * own filtered ones after trimming.
 */
const ofProduct = `ApproveStatusID AutoFlowNr BalanceAmount BusinessMode BusinessTypeID CashCouponAmount
  CheckCustomerDocStatus ContrContent ContrReason CostCenterID CostCenterInfo CreateTime CurrencyID CustomerPSONr
  DepartureDate DisplayName FlowRouteNr GDSCode InnerID IsAllowClose IsAllowCustomerApprove IsContrPolicy IsProxyNote
  IsSettlementNote OrderID OrderType OrderTypeName OriginalVendorCode MiddleVendorCode PCCNr PNInnerID PNR PSOTypeID
  Policy QuotePrices SNInnerID SellingPoints StatusID StatusName SubOrderType TotalAmount Traces TransferOrderFormulaID
  TransferOrderFormulaNr TravelNatureCode TravelPurpose`
const ofTicket = 'AirPNR CostCenter Expenses PNR Policy Rule'

/**
 * Filters top-level fields only; a nested value that is kept goes along whole. The result still
 * has type `T`, so reading a field that is not listed compiles but yields undefined: list it
 * first.
 */
function trimmed<T extends object>(record: T, fields: string): T {
  // Splits on any run of white space, because the lists above wrap over several lines.
  const kept = fields.split(/\s+/)
  return Object.fromEntries(Object.entries(record).filter(([field]) => kept.includes(field))) as T
}

export interface Change extends ChosenTicket {
  order: Order
  trade: Trade
  leg: TicketedFlight
  reason: string
  isVoluntary: boolean
}

/** When a flight leaves: after a failed change still at the time before. */
const takeOffOf = (trip: TicketTrip) =>
  (trip.CustomerDocStatusID === OrderStatus.ChangeFailed && trip.OldTakeOffDate) || trip.TakeOffDate

/**
 * What the flight search needs for a change: one product order, the chosen travellers, and within the country one way,
 * abroad all that were not flown.
 */
export function ticketChangeOf({
  order,
  trade,
  product,
  lines,
  leg,
  reason,
  isVoluntary,
}: Change): Reply<TicketChange> {
  const isAt = (trip: TicketTrip, time?: string) => momentOf(takeOffOf(trip)) === momentOf(time)
  // A flight that the order still marks as changeable does not count as flown, even when its time
  // has passed.
  const changeable = order.TicketTrip.filter(({ IsChangeAble, PSOID }) => IsChangeAble && sameId(PSOID, leg.PSOID))
  // Of a connection the last flight counts.
  const isFlown = (last?: TradeSegment['Flights'][number]) =>
    hasLeft(last?.DepartureTime, last?.ArrivalTime) && !changeable.some((trip) => isAt(trip, last?.DepartureTime))
  // The last ticket record of this product order gives one ID, which replaces the ID of each
  // segment kept below.
  const ID = order.PassengerTicketNumber.findLast(({ PSOShortNr }) =>
    sameId(PSOShortNr, product.OrderID),
  )?.TicketDetailID
  // Within the country the first flight's departure must match the chosen one. Abroad, with an
  // outward segment already flown and a return still ahead, only the return is kept.
  const Segments = (product.Ticket?.Segments ?? [])
    .filter(({ Flights }) =>
      product.OrderType === ProductCategory.DomesticFlight
        ? isAt(leg, Flights?.[0]?.DepartureTime)
        : !isFlown(Flights?.at(-1)),
    )
    .map((segment) => ({ ...segment, ID }))
  // Follows the order of the chosen lines; a traveller without a record here adds nothing.
  const PSOPassengers = lines.flatMap(
    (line) =>
      product.PSOPassengers?.filter(({ PassengerInfoID }) => sameId(PassengerInfoID, line.PassengerInfoID)) ?? [],
  )
  // The index comes from the product order's own traveller records, matched by ID, and overrides
  // one that the passenger may carry. `PersonCode` falls back to `PassengerCode` when empty.
  const Passengers = lines
    .flatMap((line) => product.Passengers?.filter((each) => sameId(each.ID, line.PassengerInfoID)) ?? [])
    .map((passenger) => ({
      ...passenger,
      PersonCode: passenger.PersonCode || passenger.PassengerCode,
      PassengerIndex: PSOPassengers.findLast(({ PassengerInfoID }) => sameId(PassengerInfoID, passenger.ID))
        ?.PassengerIndex,
    }))
  // Past this point there is a ticket with at least one segment and one passenger.
  if (!product.Ticket || Segments.length === 0 || Passengers.length === 0) return refused(NO_TICKET)
  const Ticket = { ...trimmed(product.Ticket, ofTicket), Segments }
  const Orders = [{ ...trimmed(product, ofProduct), Passengers, PSOPassengers, Ticket }]
  // Maps airport code to name for all trips of the order, not just the chosen one; for a repeated
  // code the last trip wins.
  const airportNames = Object.fromEntries(
    order.TicketTrip.flatMap((trip) => [
      [trip.DepartureAirport, trip.DepartureAirportName],
      [trip.ArrivalAirport, trip.ArrivalAirportName],
    ]),
  )
  return answered({
    orderDetail: { Trade: { ...trimmed(trade, ofTrade), Orders }, airportNames },
    toChange: true,
    ChangeSeqNr: leg.SegmentNr,
    reason,
    voluntarily: isVoluntary,
  })
}
