import { Card } from '~/components/display/Card'
import { EmptyState } from '~/components/lists/EmptyState'
import { PagedListView } from '~/components/lists/PagedListView'
import { navigateTo, pageUrl } from '~/platform/navigation'
import type { SalesOrder } from '~/services/methods/orders'
import type { PagedList } from '~/services/PagedList'
import styles from './TripOrderList.module.css'

/** The orders of a `PagedList` such as `tripOrders`. */
export const TripOrderList = ({ list }: { list: PagedList<SalesOrder> }) => (
  <PagedListView
    cards
    list={list}
    renderEmpty={<EmptyState text="抱歉，您当前暂无数据" />}
    renderRow={({ SOShortNr, BookerID, StatusName, TotalAmount, ProductSalesOrders }) => (
      <Card
        title={`订单号：${SOShortNr}`}
        rightContent={StatusName}
        onClick={() =>
          navigateTo({
            url: pageUrl('/packageAccount/pages/orderDetail/orderDetail', { orderID: SOShortNr, bookID: BookerID }),
          })
        }
      >
        {ProductSalesOrders.map(({ ID, Intro }) => (
          <p key={ID}>{Intro}</p>
        ))}
        <p className={styles.amount}>¥{TotalAmount}</p>
      </Card>
    )}
  />
)
