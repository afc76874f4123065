import { makeAutoObservable, observableRef, runInAction, when } from 'mobx'
import type { ApproveFilterGroup } from '~/components/approvals/approveFilterGroups'
import { hideLoading, showLoading } from '~/platform/overlay'
import { noteList } from '~/services/applications/noteList'
import { readApplicationTasks } from '~/services/approvals/applicationTasks'
import { ApplicationStatus, TaskStatus, unsettledStatuses } from '~/services/codes/approvals'
import { aside } from '~/services/core/async/aside'
import { PagedList } from '~/services/core/async/PagedList'
import { within } from '~/services/core/async/within'
import { mapReply } from '~/services/core/backend/reply'
import type { PendingApproveItem } from '~/services/methods/applications'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { readApprovalOrders } from './readApprovalOrders'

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

/** How long the orders, or who asks again, wait for the applications, in milliseconds. */
const PATIENCE = 10_000

const latestFirst = <T>(rows: readonly T[], timeOf: (row: T) => string | undefined): T[] =>
  [...rows].sort((one, other) => (timeOf(other) ?? '').localeCompare(timeOf(one) ?? ''))

/**
 * What waits for an approver, or what they have decided on. Applications and orders come from two systems: either part
 * stands when the other fails.
 */
export class TaskParts {
  readonly applications?: PagedList<PendingApproveItem>
  readonly orders?: PagedList<ListedOrder>
  /** The orders are drawn without the applications: these come when the user asks for them, and move nothing before. */
  areApplicationsLate = false

  constructor(status: PendingApproveItem['StatusID'], kinds: ReadonlySet<string>) {
    if (kinds.has('requestNote'))
      this.applications = new PagedList<PendingApproveItem>({
        read: async () =>
          mapReply(await readApplicationTasks(status), (tasks) =>
            latestFirst(
              tasks.filter(({ BusinessNoteNr }) => BusinessNoteNr),
              ({ CreateDate }) => CreateDate,
            ),
          ),
        keyOf: ({ ID }) => ID,
      })
    if (kinds.has('order'))
      this.orders = new PagedList<ListedOrder>({
        read: async (page) => {
          const reply = await readApprovalOrders(status, page)
          return page === 1 ? mapReply(reply, (orders) => latestFirst(orders, ({ OrderDate }) => OrderDate)) : reply
        },
        keyOf: ({ SOShortNr }) => SOShortNr,
      })
    makeAutoObservable(this, { applications: false, orders: false }, { autoBind: true })
    void this.reload()
  }

  get #parts() {
    return [this.applications ?? [], this.orders ?? []].flat()
  }

  get isEmpty(): boolean {
    return !this.areApplicationsLate && this.#parts.every((part) => part.isEmpty)
  }

  /** Why neither applications nor orders have come; missing when one of them has. */
  get failure(): string | undefined {
    const isWithout = this.#parts.every(({ state, rows }) => state === 'failed' && rows.length === 0)
    return isWithout ? this.#parts[0]?.message : undefined
  }

  /**
   * Whether the orders can be drawn. They stand below the applications, and must not move while somebody decides on
   * them.
   */
  get areOrdersNext(): boolean {
    const { state = 'finished', rows = [] } = this.applications ?? {}
    return this.areApplicationsLate || rows.length > 0 || state === 'finished' || state === 'failed'
  }

  async reload(): Promise<void> {
    this.areApplicationsLate = false
    const orders = this.orders?.reload()
    await within(PATIENCE, this.applications?.reload() ?? Promise.resolve())
    await orders
    runInAction(() => {
      this.areApplicationsLate = this.orders?.isEmpty === false && !this.areOrdersNext
    })
  }

  /** Draws missing applications, which may be there by now. While they are awaited the orders keep their places. */
  async drawApplications(): Promise<void> {
    const { applications } = this
    this.areApplicationsLate = true
    showLoading()
    if (applications?.state === 'failed') void applications.reload()
    await within(
      PATIENCE,
      when(() => applications?.state !== 'loading'),
    )
    hideLoading()
    runInAction(() => {
      this.areApplicationsLate = applications?.state === 'loading'
    })
  }

  /**
   * Reads an order again after a decision on it, which may have failed. Its row shows what the order is now, and goes
   * when no decision is awaited any more.
   */
  async readAgain({ SOShortNr }: ListedOrder, isDecided: boolean): Promise<void> {
    const orders = await aside(readApprovalOrders(TaskStatus.Waiting, 1, SOShortNr))
    if (!orders && !isDecided) return
    const left = (orders ?? []).filter((order) => order.SOShortNr === SOShortNr)
    this.orders?.revise((rows) => rows.flatMap((row) => (row.SOShortNr === SOShortNr ? left : row)))
    if (this.orders?.rows.length === 0) void this.orders.reload()
  }
}

/** The approval centre. Every tab and filter has a list of its own, so that a late answer reaches no other. */
export class ApproveList {
  tabIndex = 0
  filterData = defaultFilter
  /** The user's own applications under the first tab, or the approver's tasks under the other two. */
  approveList: { own: ReturnType<typeof noteList> } | { tasks: TaskParts }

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
      return { tasks: new TaskParts(this.tabIndex === 1 ? TaskStatus.Waiting : TaskStatus.Decided, this.filterMap) }
    return { own: noteList([...unsettledStatuses, ApplicationStatus.Approved].sort((one, other) => one - other)) }
  }
}
