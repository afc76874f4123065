/*
 * Turns a change of tickets into update requests for an existing order. changeRequests splits the
 * booking into pairs of flights and ticket holders, matches each pair by position with a line of
 * the old order, and has changeOrder build the product order that request then wraps. What is
 * charged comes from changeCost, while newTicket only adds up what a new ticket would cost, for
 * the quotes. Trips within the country and abroad differ in how the work is split, which flights
 * are priced and how passengers are named.
 */
import type { Booking } from '~/components/flights/booking/Booking'
import { changeCost, changedFares } from '~/components/flights/booking/flightPrices'
import { settings } from '~/platform/settings'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { OrderKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { firstOfEach, sumOfNumbers } from '~/services/core/values/lists'
import { divide, multiply, sum } from '~/services/core/values/money'
import type { ChangedOrder } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { AccountRecord } from '~/services/methods/account'
import type { ProductSalesOrder, SalesOrderUpdateRequest, TicketDetail } from '~/services/methods/salesOrderRequest'
import type { TradeOrder } from '~/services/methods/trade'
import { airProduct, discountOf } from './airOrders'
import { setTicketDetail } from './setTicketDetail'
import { type OrderedPricing, setPSOQuotePrices, setTicketExpenses } from './ticketPrices'

interface ChangedBooking {
  booking: Booking
  user: AccountRecord
  approval: BookingApproval
  order: ChangedOrder
}

/**
 * Infants have no place here: changeRequests drops holders of type INF before it makes any Holder.
 */
type Types = 'ADT' | 'CHD'

interface Holder {
  type: Types
  /** By which the order knows the traveller. */
  ID?: string
}

/** What a new ticket for one kind of passenger would cost by itself. */
function newTicket(flights: readonly FlightSelection[], type: Types): { price: number; tax: number } {
  // A flight without a chosen cabin, or whose cabin has no price for this type, yields an empty
  // list and so drops out of both sums.
  const pricings = flights.flatMap(
    ({ selectedCabin }) => selectedCabin?.TicketPricings.find(({ PassengerType }) => PassengerType === type) ?? [],
  )
  return {
    price: sum(pricings.map(({ SourceBasePrice }) => SourceBasePrice)),
    tax: sum(pricings.map(({ Tax }) => Tax)),
  }
}

/** The product order that changes the tickets of `line`, for one passenger of each type that `holders` have. */
function changeOrder(
  { booking, user, approval, order }: ChangedBooking,
  line: TradeOrder,
  flights: readonly FlightSelection[],
  holders: readonly Holder[],
): ProductSalesOrder {
  const { isDomestic } = booking
  // An agency may have put several travellers into one product order.
  const isShared = sumOfNumbers((line.Ticket?.Expenses ?? []).map(({ PassengerQty }) => PassengerQty)) > 1
  // Abroad only the last flight supplies price, tax and discount, so the price of a new ticket is
  // counted once; within the country the flights are added up.
  const priced = isDomestic ? flights : flights.slice(-1)
  const cost = changeCost(flights, isDomestic)
  // The error also leaves changeRequests, which builds all requests before it returns, so a
  // missing price stops the whole change before anything is sent.
  if (!cost) throw new Error('No price for the change')
  const { fee, difference } = cost
  const charge = sum([fee, difference])
  // With a fee of 50 and a difference of 120, SalePrice is 120 while BasePrice, Total and
  // VendorTotalAmount are 170.
  const pricings = holders.map(
    ({ type: PassengerType }): OrderedPricing => ({
      PassengerType,
      TicketFee: 0,
      Commission: 0,
      Tax: 0,
      SalePrice: difference,
      BasePrice: charge,
      Total: charge,
      VendorTotalAmount: charge,
    }),
  )
  const TicketExpenses = pricings.map((pricing) => setTicketExpenses(pricing, { count: 1, isDomestic, changeFee: fee }))
  // The details are made for the whole flightList and filtered afterwards, because Direction
  // counts from 1 within that list. The test is by identity: `flights` must hold the very objects
  // of booking.flightList, as copies would leave no details.
  const TicketDetails = setTicketDetail(booking.flightList, isDomestic).flatMap((detail): TicketDetail[] => {
    const flight = booking.flightList[detail.Direction - 1]
    if (!flight || !flights.includes(flight)) return []
    const { selectedCabin, RawData, ReturnRawData } = flight
    return [{ ...detail, selectedCabin, RawData, ReturnRawData }]
  })
  // Within the country there is one holder, abroad one for each type: a charge of 170 for an adult
  // and a child makes 340.
  const amount = multiply(charge, holders.length)
  // The fields below the spread replace those of the same name from airProduct, so they must stay
  // after it. PassengerInfoID is sent only for a shared line, where it tells which of its
  // travellers is meant.
  return {
    ...airProduct(
      { booking, user, approval },
      {
        flights,
        amount,
        vendorAmount: amount,
        tickets: { TicketExpenses, TicketDetails },
        quotes: pricings.map((pricing) => {
          // The quote carries the full price of a new ticket beside the change fee. Its discount
          // is the mean over the priced flights: 80 and 60 give 70.
          const { price, tax } = newTicket(priced, pricing.PassengerType)
          return setPSOQuotePrices(pricing, {
            count: 1,
            discount: divide(sum(priced.map(discountOf)), priced.length),
            change: { fullPrice: price, tax, fee },
          })
        }),
      },
    ),
    TicketExpenses,
    TicketDetails,
    PSOTypeID: OrderKind.Change,
    CustomerDocStatusID: OrderStatus.RefundOrChangeRequested,
    PriceSource: order.Trade.Orders.find(({ OrderType }) => OrderType === ProductCategory.Insurance)?.FQKEY,
    PSOPassengers: isDomestic
      ? [{ Action: 1, PassengerIndex: 0, ...(isShared && { PassengerInfoID: holders[0]?.ID }) }]
      : (line.PSOPassengers ?? []).map(({ PassengerIndex }) => ({ Action: 1, PassengerIndex })),
    PSORelated: { Action: 1, OriginalID: line.InnerID.ID },
    OwnerUserCode: settings.orderUserCode,
    UserNr: settings.orderUserCode,
    PSOMessage: { Action: 1, Content: order.Reason ?? '', MessageTypeID: isDomestic ? 7 : 1 },
    // Despite its name this field says whether the travellers themselves want the change.
    InvoluntaryIdentifier: isDomestic ? order.Trade.IsInvoluntary : true,
  }
}

const request = (order: ChangedOrder, line: TradeOrder, change: ProductSalesOrder): SalesOrderUpdateRequest => ({
  Action: 0,
  OriginalSOShortNr: order.Trade.TradeID,
  OriginalPSOShortNr: line.OrderID,
  ProductSalesOrders: [change],
  IsBook: true,
})

/**
 * The requests of a change of tickets, sent one after the other: within the country one for each traveller, abroad a
 * single one. Each belongs to a line of the order; the last line takes those that are left.
 */
export function changeRequests(changed: ChangedBooking): SalesOrderUpdateRequest[] {
  const { booking, order } = changed
  const lines = order.Trade.Orders
  // A holder without a type counts as an adult.
  const holders = booking.ticketHolders.flatMap(({ ID, Type }) => (Type === 'INF' ? [] : { ID, type: Type ?? 'ADT' }))
  // Two changed fares and two holders within the country make four entries, ordered by fare and
  // then by holder. Abroad three adults and a child make one entry with two holders, the first of
  // each type.
  const wanted = booking.isDomestic
    ? changedFares(booking.flightList).flatMap((flights) => holders.map((holder) => ({ flights, ordered: [holder] })))
    : [{ flights: booking.flightList, ordered: firstOfEach(holders, ({ type }) => type) }]
  return wanted.flatMap(({ flights, ordered }, place) => {
    const line = lines[Math.min(place, lines.length - 1)]
    return line ? request(order, line, changeOrder(changed, line, flights, ordered)) : []
  })
}
