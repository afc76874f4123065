import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { SaleMode } from '~/services/codes/orderKinds'
import { CostInfo } from '~/services/company/company'
import { getDepartmentInfo } from '~/services/company/departments'
import type { PagedList } from '~/services/core/async/PagedList'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { reachedDepartments } from '~/services/core/session/permissions'
import { sameId } from '~/services/core/values/ids'
import type { AccountRecord } from '~/services/methods/account'
import {
  defaultCondition,
  type ListedOrder,
  lastMonths,
  type OrderCondition,
  type OrderQuery,
  readSalesOrders,
  salesOrderList,
} from './salesOrders'

export const listTabs: { title: string; query?: OrderQuery }[] = [
  { title: '全部订单' },
  { title: '申请单订单', query: { CustomerDocStatusID: OrderStatus.Completed, IsBookableRequestNote: true } },
  { title: '待审批', query: { CustomerDocStatusID: OrderStatus.AwaitingApproval } },
  { title: '待付款', query: { CustomerDocStatusID: OrderStatus.AwaitingPayment } },
  { title: '已完成', query: { CustomerDocStatusID: OrderStatus.Completed } },
]
const ALL_TAB = 0
const REQUEST_NOTE_TAB = 1

/** A search by order number ignores the rest of the filter, which could only hide that order. */
function searchQuery(condition: OrderCondition): OrderQuery {
  const SOShortNr = condition.SOShortNr?.trim() ?? ''
  if (SOShortNr) return { SOShortNr, PassengerName: null, BookerName: null, ProductCategoryID: null }
  const { StartDate, EndDate, ProductCategoryID, PaymentMethodID = null } = condition
  return {
    StartDate,
    EndDate,
    SOShortNr,
    PassengerName: condition.PassengerName?.trim() ?? '',
    BookerName: condition.BookerName?.trim() ?? '',
    ProductCategoryID,
    PaymentMethodID,
  }
}

/**
 * The order lists of a page: the user's own in tabs, or those of the departments that they may see, and a search in
 * them.
 */
export class MyOrderStore {
  tabNum = ALL_TAB
  /** The list of each tab that was opened. The company's orders are the only tab of their page. */
  tabLists: Partial<Record<number, PagedList<ListedOrder>>> = {}
  /** The orders that a search has found. They stand in the place of the tab's list until a tab is tapped. */
  screenOrders?: PagedList<ListedOrder> = undefined
  /** What the filter holds, confirmed or not. */
  condition = defaultCondition()
  /** The way of paying that was confirmed last: it also narrows the tabs. */
  payType: number | null = null
  /** The numbers of the user's applications, and the one chosen; empty stands for all. */
  selectorNum: string[] = []
  selectoredNum = ''
  departmentInfos: { value: string; label: string }[] = []
  /** Whose orders the page lists. */
  #scope: OrderQuery
  #opened?: string
  readonly #user

  constructor(user: AccountRecord) {
    this.#user = user
    this.#scope = { BookerID: user.Account }
    makeAutoObservable(
      this,
      {
        tabLists: observableRef,
        screenOrders: observableRef,
        condition: observableRef,
        selectorNum: observableRef,
        departmentInfos: observableRef,
      },
      { autoBind: true },
    )
  }

  /** The list that is shown; none where the user may see no department. */
  get orderInfos(): PagedList<ListedOrder> | undefined {
    return this.screenOrders ?? this.tabLists[this.tabNum]
  }

  get isFiltered(): boolean {
    return this.screenOrders !== undefined || this.payType !== null
  }

  get isRequestNoteTab(): boolean {
    return this.tabNum === REQUEST_NOTE_TAB
  }

  selectTab(tab: number): void {
    this.tabNum = listTabs[tab] ? tab : ALL_TAB
    this.screenOrders = undefined
    this.condition = { ...defaultCondition(), PaymentMethodID: this.payType }
    if (this.orderInfos?.rows.length || this.orderInfos?.state === 'loading') return
    const query = { ...this.#scope, ...lastMonths(), PaymentMethodID: this.payType, ...listTabs[this.tabNum]?.query }
    this.#showInTab(query, this.tabNum === ALL_TAB ? (orders) => void this.#checkPresales(orders) : undefined)
    if (!this.isRequestNoteTab) return
    this.selectoredNum = ''
    void this.getBookableRequestNr()
  }

  editCondition(condition: OrderCondition): void {
    this.condition = condition
  }

  /** Searches orders of every status, whatever tab is open. */
  screenOrder(condition: OrderCondition): void {
    this.#search(condition, { IsBookableRequestNote: this.isRequestNoteTab })
  }

  selectBookableRequestNote(number: string): void {
    this.selectoredNum = number
    this.screenOrders = undefined
    this.#showInTab({ ...this.#scope, IsBookableRequestNote: true, RecordID: number })
  }

  /** Loads the numbers of the user's applications. Without an answer only all applications together can be chosen. */
  async getBookableRequestNr(): Promise<void> {
    const reply = await CostInfo.getRequestNoteByUserCode({
      ...lastMonths(3),
      UserCode: this.#user.Account,
      IsParticipantVisit: 1,
    })
    if (!reply.ok) return
    runInAction(() => {
      this.selectorNum = (reply.value.RequestNotes ?? []).flatMap(({ RNNr }) => RNNr || [])
    })
  }

  /**
   * Opens the orders of departments, "D1,D12,". The codes come from the address, so only those count that the user may
   * see; and a query without any would ask for the whole company.
   */
  getCompanyOrder(depCodes: string): void {
    const reached = reachedDepartments(this.#user, 'Order')
    const codes = depCodes.split(',').flatMap((code) => reached.filter((own) => sameId(own, code)))
    if (codes.length === 0) return
    const all = `${codes.join(',')},`
    this.#scope = { BookerCompanyCode: this.#user.CorpCode, BookerDepartmentCode: codes.join(',') }
    this.condition = { ...this.condition, BookerDepartmentCode: all }
    this.departmentInfos = [{ value: all, label: '全部部门' }]
    this.#showInTab({ ...this.#scope, ...lastMonths() })
    void this.getDepartmentInfo()
  }

  screenCompanyOrder(condition: OrderCondition): void {
    this.#search(condition, { BookerDepartmentCode: condition.BookerDepartmentCode })
  }

  /** The departments to filter by, the user's own first. */
  async getDepartmentInfo(): Promise<void> {
    const { CorpCode, DeptCode } = this.#user
    const reply = await getDepartmentInfo(CorpCode)
    if (!reply.ok) return showToast({ title: reply.message, duration: 3000 })
    const named = reachedDepartments(this.#user, 'Order')
      .sort((one, other) => Number(other === DeptCode) - Number(one === DeptCode))
      .flatMap((code) => reply.value.find(({ value }) => value === code) ?? [])
      .map(({ value, DeparmentName }) => ({ value, label: DeparmentName }))
    runInAction(() => {
      this.departmentInfos = [...this.departmentInfos.slice(0, 1), ...named]
    })
  }

  /** Notes which order the user opens: they may pay or cancel it there. */
  noteOpened({ SOShortNr }: ListedOrder): void {
    this.#opened = SOShortNr
  }

  /** Called when the user is back: reads that order alone anew, so that the list stays where they left it. */
  async readOpenedAgain(): Promise<void> {
    const SOShortNr = this.#opened
    if (!SOShortNr) return
    const reply = await readSalesOrders({ ...this.#scope, SOShortNr })
    const fresh = reply.ok && reply.value.find((order) => order.SOShortNr === SOShortNr)
    if (!fresh) return
    this.#revise(SOShortNr, fresh)
    await this.#checkPresales([fresh])
  }

  #showInTab(query: OrderQuery, onPage?: (orders: ListedOrder[]) => void): void {
    const list = salesOrderList(query, onPage)
    this.tabLists = { ...this.tabLists, [this.tabNum]: list }
    void list.reload()
  }

  #search(condition: OrderCondition, more: OrderQuery): void {
    const payType = condition.PaymentMethodID ?? null
    this.condition = condition
    // The lists of the other tabs were loaded for another way of paying.
    if (payType !== this.payType) this.tabLists = {}
    this.payType = payType
    this.screenOrders = salesOrderList({ ...this.#scope, ...searchQuery(condition), ...more })
    void this.screenOrders.reload()
  }

  /** Asks which presales can be reserved now. The list does not wait for this, which brings no more than a button. */
  async #checkPresales(orders: ListedOrder[]): Promise<void> {
    const SOShortNrs = orders.filter(({ SaleModeID }) => SaleModeID === SaleMode.Presale).map((each) => each.SOShortNr)
    if (SOShortNrs.length === 0) return
    const reply = await ServingClient.execute('QelApi.ProductCatalog.Presale.CheckBookingOrderBySOShortNr', {
      SOShortNrs,
    })
    if (!reply.ok) return
    for (const { SOShortNr, Status } of reply.value.BookingOrders ?? [])
      this.#revise(SOShortNr, { BookingStatus: Status })
  }

  #revise(number: string, change: Partial<ListedOrder>): void {
    for (const list of [...Object.values(this.tabLists), this.screenOrders]) {
      list?.revise((orders) => orders.map((order) => (order.SOShortNr === number ? { ...order, ...change } : order)))
    }
  }
}
