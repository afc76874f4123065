import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { OrderItem } from '~/components/orders/OrderItem'
import type { PagedList } from '~/services/core/async/PagedList'
import type { SalesOrder } from '~/services/methods/orders'

interface TripOrderListProps {
  /** Such as `tripOrders`. */
  list: PagedList<SalesOrder>
  /** The orders are there to be chosen. */
  isSelection?: boolean
  onClick?: (order: SalesOrder) => void
}

/** The orders booked under an application, or the user's latest ones. */
export const TripOrderList = ({ list, ...card }: TripOrderListProps) => (
  <PagedListView
    cards
    byTap
    list={list}
    renderEmpty={<NoData text="抱歉，您当前暂无数据" />}
    renderRow={(order) => <OrderItem key={order.SOShortNr} orderInfo={order} {...card} />}
  />
)
