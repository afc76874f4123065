/*
 * Shows the orders of the company's departments. The store is made for the user, loads the orders
 * for the department codes in the address, and then feeds both the list and the filter button in
 * the navigation bar.
 */
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { useModel } from '~/components/kit/useModel'
import { FilterButton } from '~/components/orders/FilterButton'
import { ListedOrders } from '~/components/orders/ListedOrders'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { MyOrderStore } from '~/services/orders/MyOrderStore'

export default HOC()(function CompanyOrder() {
  const user = useUser()
  // The account page puts the codes into `depCodes` when it opens this page; an address without
  // them asks with an empty string.
  const store = useModel(
    () => new MyOrderStore(user),
    (made) => made.getCompanyOrder(currentPage().query.depCodes ?? ''),
  )
  useEffect(() => void QlpTrack('公司订单'), [])
  // There is no filter button until the store has `orderInfos`.
  const filter = store.orderInfos && (
    <FilterButton
      withPayment
      departments={store.departmentInfos}
      isFiltered={store.isFiltered}
      condition={store.condition}
      onChange={store.editCondition}
      onConfirm={store.screenCompanyOrder}
    />
  )
  return (
    <Page>
      <Navbar rightContent={filter}>公司订单</Navbar>
      <ListedOrders ofCompany store={store} />
    </Page>
  )
})
