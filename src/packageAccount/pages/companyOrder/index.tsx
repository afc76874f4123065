import { runInAction } from 'mobx'
import { useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { FilterButton } from '~/components/orders/FilterButton'
import { OrderList } from '~/components/orders/OrderList'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import { MyOrderStore } from '~/services/orders/MyOrderStore'

function openStore(): MyOrderStore {
  const store = new MyOrderStore(AccountInfo.getUserInfo() as AccountRecord)
  // The page is being drawn, where a store's own methods are no actions.
  runInAction(() => store.getCompanyOrder(currentPage().query.depCodes ?? ''))
  return store
}

export default HOC()(function CompanyOrder() {
  const [store] = useState(openStore)
  useEffect(() => void QlpTrack('公司订单'), [])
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
      <OrderList ofCompany store={store} />
    </Page>
  )
})
