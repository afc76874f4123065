import { PagedList } from '~/services/core/async/PagedList'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import { chinaNow, type Day, toDay } from '~/services/core/values/dates'
import type { ProductOrderSummary, SalesOrder, SalesOrderCondition } from '~/services/methods/orders'
import { OrderInfo } from './orders'

/** An order of a list, as the pages read it. */
export interface ListedOrder extends SalesOrder {
  ProductSalesOrders: ProductOrderSummary[]
  /** Only for a presale in the user's own list: `RESERVABLE` when the day of its use can be reserved now. */
  BookingStatus?: number
}

export const RESERVABLE = 1

export type OrderQuery = Omit<SalesOrderCondition, 'PageCount' | 'PageSize'>

/** What the filter of an order list edits, in the form in which it is sent. */
export type OrderCondition = Required<
  Pick<
    OrderQuery,
    'ProductCategoryID' | 'ProductCategoryName' | 'StartDate' | 'EndDate' | 'SOShortNr' | 'PassengerName' | 'BookerName'
  >
> &
  Pick<OrderQuery, 'PaymentMethodID' | 'BookerDepartmentCode'>

export const startOfDay = (day: Day): string => `${day}T00:00:00`
export const endOfDay = (day: Day): string => `${day}T23:59:59`

/** The period of so many months that ends today. */
export const lastMonths = (count = 2) => ({
  StartDate: startOfDay(toDay(chinaNow().subtract(count, 'month'))),
  EndDate: endOfDay(toDay()),
})

export const defaultCondition = (): OrderCondition => ({
  ProductCategoryID: null,
  ProductCategoryName: null,
  ...lastMonths(),
  SOShortNr: null,
  PassengerName: null,
  BookerName: null,
})

export async function readSalesOrders(query: OrderQuery, page = 1): Promise<Reply<ListedOrder[]>> {
  const param = { ...query, PageCount: page, PageSize: 10 }
  const reply = await OrderInfo.getQelSalesOrderByCondition(param)
  if (!reply.ok && reply.failure === 'refused') {
    Log.writeLog('Info', { param, result: reply }, 'QelApi.Tundral.QelSalesOrderByConditionGet')
  }
  return mapReply(reply, ({ SalesOrders }) =>
    readRows(SalesOrders, (order) => ({ ...order, ProductSalesOrders: order.ProductSalesOrders ?? [] })),
  )
}

/** The orders that one query finds, page by page. Another query is another list. */
export const salesOrderList = (query: OrderQuery, onPage?: (orders: ListedOrder[]) => void) =>
  new PagedList<ListedOrder>({
    read: async (page) => {
      const reply = await readSalesOrders(query, page)
      if (reply.ok) onPage?.(reply.value)
      return reply
    },
    keyOf: ({ SOShortNr }) => SOShortNr,
  })
