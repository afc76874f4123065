import { EmptyState } from '~/components/lists/EmptyState'
import { PagedListView } from '~/components/lists/PagedListView'
import { OrderItem } from '~/components/orders/OrderItem'
import type { SalesOrder } from '~/services/methods/orders'
import type { PagedList } from '~/services/PagedList'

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
    list={list}
    renderEmpty={<EmptyState text="抱歉，您当前暂无数据" />}
    renderRow={(order) => <OrderItem key={order.SOShortNr} orderInfo={order} {...card} />}
  />
)
