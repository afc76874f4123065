/*
 * Draws whichever list the store holds in `orderInfos` and, as an observer, follows it when the
 * store swaps that list. Rows report an opened order through `noteOpened`, and `readOpenedAgain`
 * is handed to `onShow`, so the two work as a pair on the same store.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useLayoutEffect } from 'react'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { onShow } from '~/platform/visibility'
import type { MyOrderStore } from '~/services/orders/MyOrderStore'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { OrderItem } from './OrderItem'

/** The list that a page of orders shows now. */
export const ListedOrders = observer(({ store, ofCompany }: { store: MyOrderStore; ofCompany?: boolean }) => {
  const list = store.orderInfos
  useEffect(() => onShow(store.readOpenedAgain), [store])
  // Runs before the browser paints, so a new list does not flash at the old scroll position.
  useLayoutEffect(() => void scrollTo(0, 0), [list])
  const renderRow = useCallback(
    (order: ListedOrder) => (
      <OrderItem key={order.SOShortNr} orderInfo={order} ofCompany={ofCompany} onLeave={store.noteOpened} />
    ),
    [store, ofCompany],
  )
  // Having no list differs from having an empty one, which `renderEmpty` covers. The hooks stay
  // above this return, as their order must not change between renders.
  if (!list) return <NoData text="您暂无可查看订单的部门" />
  return (
    <PagedListView
      cards
      grows
      byTap
      list={list}
      renderRow={renderRow}
      endText={ofCompany ? '数据已加载完' : undefined}
      renderEmpty={<NoData text="暂无任何数据" />}
    />
  )
})
