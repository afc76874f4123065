/*
 * Shows the user's orders under tabs, with a filter beside the title. One MyOrderStore is behind
 * all of it: the tab bar, the filter and the picker of request notes change it, and ListedOrders
 * draws what it holds. The page's query sets the start: orderType chooses the first tab, and
 * isFirst makes the way back lead home.
 */
import { useEffect, useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { useModel } from '~/components/kit/useModel'
import { FilterButton } from '~/components/orders/FilterButton'
import { ListedOrders } from '~/components/orders/ListedOrders'
import { HOC } from '~/components/shell/HOC'
import { TabBar } from '~/components/shell/TabBar'
import { keepBackKey } from '~/platform/layers'
import { currentPage, reLaunch } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { homePage } from '~/services/core/routes'
import { listTabs, MyOrderStore } from '~/services/orders/MyOrderStore'
import styles from './myOrder.module.css'

export default HOC()(function MyOrder() {
  const user = useUser()
  // The query holds text, hence the conversion. Where orderType is missing, selectTab receives
  // NaN.
  const store = useModel(
    () => new MyOrderStore(user),
    (made) => made.selectTab(Number(currentPage().query.orderType)),
  )
  // The pages below were closed when an order was made: the way back then leads home.
  const [isFirst] = useState(() => 'isFirst' in currentPage().query)
  // Only the presence of isFirst in the query counts, whatever its value. What keepBackKey returns
  // is the effect's cleanup.
  useEffect(() => (isFirst ? keepBackKey(() => reLaunch({ url: homePage })) : undefined), [isFirst])
  // An effect may return nothing but a cleanup function, so void drops the result of the call.
  useEffect(() => void QlpTrack('我的订单'), [])
  // The picker of request notes starts with an empty value labelled 全部. It returns to that value
  // while screenOrders is set, whichever number was chosen before.
  return (
    <Page>
      <Navbar
        isFirst={isFirst}
        rightContent={
          <FilterButton
            allProducts
            withPayment
            isFiltered={store.isFiltered}
            condition={store.condition}
            onChange={store.editCondition}
            onConfirm={store.screenOrder}
          />
        }
      >
        我的订单
      </Navbar>
      <div className={styles.head}>
        <ButtonBar
          plain
          scroll
          className={styles.tabs}
          tabs={listTabs}
          activeTab={store.tabNum}
          onTabClick={store.selectTab}
        />
        {store.isRequestNoteTab && (
          <div className={styles.notes}>
            <PickerItem
              label="申请单号："
              range={['', ...store.selectorNum].map((value) => ({ value, label: value || '全部' }))}
              value={store.screenOrders ? '' : store.selectoredNum}
              onChange={({ value }) => store.selectBookableRequestNote(value)}
            />
          </div>
        )}
      </div>
      <ListedOrders store={store} />
      {settings.orderListTabBar !== 'hidden' && <TabBar current={3} />}
    </Page>
  )
})
