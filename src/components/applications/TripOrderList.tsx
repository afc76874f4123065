import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { OrderItem } from '~/components/orders/OrderItem'
import type { PagedList } from '~/services/core/async/PagedList'
import type { ListedOrder } from '~/services/orders/salesOrders'

interface TripOrderListProps {
  /** The orders to show, such as those of `tripOrders`. */
  list: PagedList<ListedOrder>
  /** The orders are there to be chosen. */
  isSelection?: boolean
  onClick?: (order: ListedOrder) => void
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
