import { isGone } from '~/services/codes/orderStates'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { sameId } from '~/services/core/values/ids'
import { type ListedOrder, lastMonths, readSalesOrders } from '~/services/orders/salesOrders'
import type { MadeOrder } from './Confirmation'

/** What tells an order from others. */
export interface OrderedTrip {
  /** The product category. */
  category: number
  /** The travellers' names, as they were ordered; missing where the form forgets them. */
  travellers?: readonly string[]
  /** "YYYY-MM-DDTHH:mm" of every flight or train; for a stay its first day. */
  departures: readonly string[]
  /** The name of a tour: somebody may order several for the same day. */
  product?: string
}

interface FoundOrder extends MadeOrder {
  PaymentMethodID: number
  TotalAmount: number
}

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
    (!travellers || listed(names) === listed(travellers)) &&
    times.every((time) => planned.some((each) => time.startsWith(each))) &&
    times.some((time) => first && time.startsWith(first)) &&
    (!product || tickets.every(({ Intro, DisplayName }) => [Intro, DisplayName].includes(product))) &&
    !tickets.some(({ CustomerDocStatusID }) => isGone(CustomerDocStatusID))
  )
}

/** The standing orders of the signed-in user for the same travellers and the same trip. */
export async function findOrders(trip: OrderedTrip): Promise<Reply<FoundOrder[]>> {
  const BookerID = sessionState.account ?? ''
  const orders = await readSalesOrders({ BookerID, ProductCategoryID: trip.category, ...lastMonths() })
  return mapReply(orders, (rows) =>
    rows
      .filter((each) => sameId(each.BookerID, BookerID) && isFor(trip, each))
      .map(({ SOShortNr, PaymentMethodID, TotalAmount }) => ({ SOShortNr, PaymentMethodID, TotalAmount })),
  )
}
