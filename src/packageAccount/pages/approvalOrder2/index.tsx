/*
 * Draws the approval page: a row of tabs above either one paged list of notes or a two-part list
 * of tasks, with a filter that opens over it. The ApproveList store holds the tab, the filter data
 * and the lists, and the page picks its branch by whether the store's current list has an `own`
 * member. On the task side, applications come first and orders follow, and each part reports its
 * own failure. A card whose decision makes its row outdated calls back into the list or the store,
 * which reads the data again.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { ApprovalNavbar, approvalTabs } from '~/components/approvals/ApprovalNavbar'
import { ApproveFilter } from '~/components/approvals/ApproveFilter'
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Tips } from '~/components/kit/display/Tips'
import { FailedState } from '~/components/kit/lists/FailedState'
import type { RowsProps } from '~/components/kit/lists/ListRow'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { useFirstScreen } from '~/components/kit/lists/useFirstScreen'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import type { PagedList } from '~/services/core/async/PagedList'
import { groupBy } from '~/services/core/values/lists'
import { ApproveList, type TaskParts } from './ApproveList'
import styles from './approvalOrder2.module.css'

interface PartProps<T> extends Pick<RowsProps<T>, 'grows' | 'renderRow'> {
  name: string
  list: PagedList<T>
  /** It is not drawn before the user asks for it. */
  isLate?: boolean
  onRetry?: () => Promise<void>
}

/** The applications or the orders. A part that has failed or is late says so in its place. */
const Part = observer(<T,>({ name, list, isLate, onRetry = list.reload, ...rows }: PartProps<T>) => {
  // A list that failed after some rows had arrived does not stop here; it goes on to the paged
  // list, so the loaded rows stay visible. The wording depends on the message: with "超时" the
  // applications read "出差申请单未能加载：超时", and without one "出差申请单未能及时加载".
  if (isLate || (list.state === 'failed' && list.rows.length === 0))
    return (
      <Cards>
        <Tips
          tone="amber"
          text={`${name}未能${list.message ? `加载：${list.message}` : '及时加载'}`}
          onRetry={() => void onRetry()}
        />
      </Cards>
    )
  // An empty part leaves no trace, so the other one stands alone. The page's empty text belongs to
  // Tasks, which shows it once for both.
  return list.isEmpty ? null : <PagedListView cards list={list} {...rows} />
})

/**
 * The orders appear once `parts` has more than one entry, or at once when the applications turn
 * out to be empty, because then there is nothing above them to wait for.
 */
const Tasks = observer(({ tasks, renderEmpty }: { tasks: TaskParts; renderEmpty: ReactNode }) => {
  const { applications, orders } = tasks
  // The applications are painted before the orders below them are drawn.
  const parts = useFirstScreen(tasks.areOrdersNext ? [applications, orders] : [], 1, !applications)
  // The early returns have to stay below useFirstScreen, since React needs the same hooks on every
  // render. Emptiness is tested before failure and wins if both hold.
  if (tasks.isEmpty) return renderEmpty
  if (tasks.failure) return <FailedState text={tasks.failure} onRetry={tasks.reload} />
  return (
    <div className={styles.parts}>
      {applications && (
        <Part
          name="出差申请单"
          list={applications}
          isLate={tasks.areApplicationsLate}
          onRetry={tasks.drawApplications}
          renderRow={(task) => <RequestNotes key={task.ID} item={task} onOutdated={applications.reload} />}
        />
      )}
      {orders && (parts.length > 1 || applications?.isEmpty) && (
        <Part
          name="出差订单"
          grows
          list={orders}
          renderRow={(row) => (
            // An order has one card for each kind of product in it.
            <div key={row.SOShortNr} className={styles.order}>
              {groupBy(row.ProductSalesOrders, ({ ProductCategoryID }) => ProductCategoryID).map((products) => (
                <RequestNotes
                  key={products[0].ProductCategoryID}
                  type="order"
                  item={row}
                  orders={products}
                  onOutdated={(isDecided) => tasks.readAgain(row, isDecided)}
                />
              ))}
            </div>
          )}
        />
      )}
    </div>
  )
})

/**
 * Indexed by the tab number, so the order must follow the tabs: tab 1 reads "暂无待您审批的单据". The texts
 * apply only while no filter is set.
 */
const emptyTexts = ['暂无申请', '暂无待您审批的单据', '暂无审批记录']

export default HOC({ validLogin: true })(function ApprovalOrder() {
  // The address `?tabIndex=1` starts the store on 1. Without the parameter, Number(undefined)
  // passes NaN to the store.
  const store = useModel(() => new ApproveList(Number(currentPage().query.tabIndex)))
  const [filterVisible, setFilterVisible] = useState(false)
  const { approveList, tabIndex, isFiltered } = store
  // The same element is used on the page and inside the open filter, so its button toggles:
  // pressed within the filter, it closes it again without applying anything.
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
        <Tasks tasks={approveList.tasks} renderEmpty={empty} />
      )}
      {filterVisible && (
        <ApproveFilter
          navbar={navbar}
          filterData={store.filterData}
          onConfirm={(filterData) => {
            // The filter closes before the store starts to apply the new data, so the user is back
            // at the list while it changes.
            setFilterVisible(false)
            store.filter(filterData)
          }}
          onClose={() => setFilterVisible(false)}
        />
      )}
    </Page>
  )
})
