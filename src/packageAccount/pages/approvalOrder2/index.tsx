import { useState } from 'react'
import { ApprovalNavbar, approvalTabs } from '~/components/approvals/ApprovalNavbar'
import { ApproveFilter } from '~/components/approvals/ApproveFilter'
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Page } from '~/components/kit/chrome/Page'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { groupBy } from '~/services/core/values/lists'
import { ApproveList, type ApproveRow } from './ApproveList'
import styles from './approvalOrder2.module.css'

/** An order has one card for each kind of product in it. */
const renderTask = (row: ApproveRow) =>
  'SOShortNr' in row ? (
    <div key={row.SOShortNr} className={styles.order}>
      {groupBy(row.ProductSalesOrders, ({ ProductCategoryID }) => ProductCategoryID).map((orders) => (
        <RequestNotes key={orders[0].ProductCategoryID} type="order" item={row} orders={orders} />
      ))}
    </div>
  ) : (
    <RequestNotes key={row.ID} item={row} />
  )

const emptyTexts = ['暂无申请', '暂无待您审批的单据', '暂无审批记录']

export default HOC({ validLogin: true })(function ApprovalOrder() {
  const [store] = useState(() => new ApproveList(Number(currentPage().query.tabIndex)))
  const [filterVisible, setFilterVisible] = useState(false)
  const { approveList, tabIndex, isFiltered } = store
  const navbar = <ApprovalNavbar isFiltered={isFiltered} onFilter={() => setFilterVisible(!filterVisible)} />
  const empty = <NoData text={isFiltered ? '没有符合筛选条件的单据' : emptyTexts[tabIndex]} />
  return (
    <Page>
      {navbar}
      <ButtonBar plain sticky tabs={approvalTabs} activeTab={tabIndex} onTabClick={store.selectTab} />
      {'own' in approveList ? (
        <PagedListView
          cards
          list={approveList.own}
          renderRow={(note) => <RequestNotes key={note.ID} item={note} />}
          renderEmpty={empty}
        />
      ) : (
        <PagedListView cards grows list={approveList.tasks} renderRow={renderTask} renderEmpty={empty} />
      )}
      {filterVisible && (
        <ApproveFilter
          navbar={navbar}
          filterData={store.filterData}
          onConfirm={(filterData) => {
            setFilterVisible(false)
            store.filter(filterData)
          }}
          onClose={() => setFilterVisible(false)}
        />
      )}
    </Page>
  )
})
