import { makeAutoObservable, observableRef } from 'mobx'
import type { ApproveFilterGroup } from '~/components/approvals/approveFilterGroups'
import { noteList } from '~/services/applications/noteList'
import { readApplicationTasks } from '~/services/approvals/applicationTasks'
import { ApplicationStatus, TaskStatus, unsettledStatuses } from '~/services/codes/approvals'
import { PagedList } from '~/services/core/async/PagedList'
import { answered } from '~/services/core/backend/reply'
import type { PendingApproveItem } from '~/services/methods/applications'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { readApprovalOrders } from './readApprovalOrders'

export type ApproveRow = PendingApproveItem | ListedOrder

const defaultFilter: readonly ApproveFilterGroup[] = [
  {
    name: '申请类型',
    list: [
      { label: '全部', checked: true },
      { label: '出差申请单', value: 'requestNote' },
      { label: '出差订单', value: 'order' },
    ],
  },
]

const latestFirst = <T>(rows: readonly T[], timeOf: (row: T) => string | undefined): T[] =>
  [...rows].sort((one, other) => (timeOf(other) ?? '').localeCompare(timeOf(one) ?? ''))

/** All applications, then the orders page by page. Half a list would look whole: either failure fails it. */
function taskList(status: PendingApproveItem['StatusID'], kinds: ReadonlySet<string>) {
  let noteCount = 0
  return new PagedList<ApproveRow>({
    read: async (page) => {
      const [notes, orders] = await Promise.all([
        page === 1 && kinds.has('requestNote') ? readApplicationTasks(status) : answered([]),
        kinds.has('order') ? readApprovalOrders(status, page) : answered([]),
      ])
      if (!notes.ok) return notes
      if (!orders.ok) return orders
      const applications = notes.value.filter(({ BusinessNoteNr }) => BusinessNoteNr)
      if (page === 1) noteCount = applications.length
      const value = [
        ...latestFirst(applications, ({ CreateDate }) => CreateDate),
        ...(page === 1 ? latestFirst(orders.value, ({ OrderDate }) => OrderDate) : orders.value),
      ]
      return {
        ...orders,
        value,
        rowCount: orders.rowCount && orders.rowCount + noteCount,
        isLast: !orders.value.length,
      }
    },
    keyOf: (row) => ('SOShortNr' in row ? `order ${row.SOShortNr}` : row.ID),
  })
}

/** The approval centre. Every tab and filter has a list of its own, so that a late answer reaches no other. */
export class ApproveList {
  tabIndex = 0
  filterData = defaultFilter
  /** The list of the first tab, or that of the other two. */
  approveList: { own: ReturnType<typeof noteList> } | { tasks: PagedList<ApproveRow> }

  constructor(tabIndex: number) {
    if (tabIndex === 1 || tabIndex === 2) this.tabIndex = tabIndex
    this.approveList = this.getApprovalList()
    makeAutoObservable(this, { filterData: observableRef, approveList: observableRef }, { autoBind: true })
  }

  /** The kinds of rows that pass the filter. */
  get filterMap(): ReadonlySet<string> {
    return new Set(
      this.filterData.flatMap(({ list }) =>
        list.flatMap(({ value, checked }) => (value && (checked || list[0]?.checked) ? value : [])),
      ),
    )
  }

  /** The user's own applications are never filtered. */
  get isFiltered(): boolean {
    return this.tabIndex > 0 && this.filterData.some(({ list }) => !list[0]?.checked)
  }

  selectTab(index: number): void {
    this.tabIndex = index
    this.approveList = this.getApprovalList()
  }

  filter(filterData: readonly ApproveFilterGroup[]): void {
    this.filterData = filterData
    this.approveList = this.getApprovalList()
  }

  private getApprovalList(): ApproveList['approveList'] {
    if (this.tabIndex > 0)
      return { tasks: taskList(this.tabIndex === 1 ? TaskStatus.Waiting : TaskStatus.Decided, this.filterMap) }
    return { own: noteList([...unsettledStatuses, ApplicationStatus.Approved].sort((one, other) => one - other)) }
  }
}
