import { OrderStatus } from '~/services/codes/OrderStatus'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { chinaNow, momentOf, toDay } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { OrderInfo } from '~/services/orders/orders'
import { endOfDay, type ListedOrder, readSalesOrders, startOfDay } from '~/services/orders/salesOrders'
import type { MadeOrder } from './Confirmation'

/** What tells an order from others. */
export interface OrderedTrip {
  /** The product category. */
  category: number
  /** The travellers' names, as they were ordered. */
  travellers: readonly string[]
  /** "YYYY-MM-DDTHH:mm" of every flight or train; for a stay its first day. */
  departures: readonly string[]
  /** The name of a tour: somebody may order several for the same day. */
  product?: string
}

interface FoundOrder extends MadeOrder {
  PaymentMethodID: number
  TotalAmount: number
}

const gone: readonly number[] = [
  OrderStatus.Cancelled,
  OrderStatus.Cancelling,
  OrderStatus.CancellationRequested,
  OrderStatus.ApprovalRefused,
]

const listed = (names: readonly string[]) => [...new Set(names)].sort().join()

function isFor(
  { category, travellers, departures, product }: OrderedTrip,
  { ProductSalesOrders }: ListedOrder,
): boolean {
  const tickets = ProductSalesOrders.filter(({ ProductCategoryID }) => ProductCategoryID === category)
  const names = tickets.flatMap(({ PSOPassengers }) => (PSOPassengers ?? []).map(({ PassengerName }) => PassengerName))
  const times = tickets.map(({ FirstDepartureDate }) => (FirstDepartureDate ?? '').replace(' ', 'T'))
  const planned = departures.map((time) => time.replace(' ', 'T').slice(0, 16))
  const [first] = [...planned].sort()
  return (
    listed(names) === listed(travellers) &&
    times.every((time) => planned.some((each) => time.startsWith(each))) &&
    times.some((time) => first && time.startsWith(first)) &&
    (!product || tickets.every(({ Intro, DisplayName }) => [Intro, DisplayName].includes(product))) &&
    !tickets.some(({ CustomerDocStatusID }) => gone.includes(CustomerDocStatusID))
  )
}

/**
 * The order that a booking without an answer has made. It must be certain: the signed-in user has made it since then,
 * for the same travellers and the same trip, and no other like it.
 */
export async function findOrder(trip: OrderedTrip, since: number): Promise<Reply<FoundOrder | undefined>> {
  const BookerID = sessionState.account ?? ''
  const orders = await readSalesOrders({
    BookerID,
    ProductCategoryID: trip.category,
    StartDate: startOfDay(toDay(chinaNow(since))),
    EndDate: endOfDay(toDay()),
  })
  if (!orders.ok) return orders
  const [order, ...others] = orders.value.filter(
    (each) => sameId(each.BookerID, BookerID) && momentOf(each.OrderDate) >= since && isFor(trip, each),
  )
  if (!order || others.length > 0) return answered(undefined)
  const { SOShortNr, PaymentMethodID, TotalAmount } = order
  // The lists do not say the id to which the approvers are written.
  return mapReply(await OrderInfo.getSimTrade({ TradeID: SOShortNr, BookerID }), ({ Trade }) =>
    Trade.InnerID?.ID ? { ID: Trade.InnerID.ID, SOShortNr, PaymentMethodID, TotalAmount } : undefined,
  )
}
