/*
 * Keeps two paged lists of orders, waiting and decided, and a tab number that picks the one on
 * view. The getters split the waiting rows by days since departure without asking the backend
 * again. A decision runs through a confirmation, the submission and a toast, after which the
 * waiting list is emptied and read anew. Dialog and toast come in through the constructor, so that
 * a test can replace them.
 */
import { makeAutoObservable } from 'mobx'
import { readApprovalOrders } from '~/packageAccount/pages/approvalOrder2/readApprovalOrders'
import { showModal } from '~/platform/dialog'
import { navigateTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { isFollowUpNumber } from '~/services/afterSales/orderRecord'
import { decideOrder } from '~/services/approvals/decisions'
import { TaskStatus } from '~/services/codes/approvals'
import { awaitsApproval } from '~/services/codes/orderStates'
import { PagedList } from '~/services/core/async/PagedList'
import { Submission } from '~/services/core/async/Submission'
import { orderPage } from '~/services/core/navigation/orderPage'
import { chinaNow } from '~/services/core/values/dates'
import type { ListedOrder } from '~/services/orders/salesOrders'

const orderList = (status: Parameters<typeof readApprovalOrders>[0]) =>
  new PagedList<ListedOrder>({ read: (page) => readApprovalOrders(status, page), keyOf: ({ SOShortNr }) => SOShortNr })

/**
 * Looks at the first product order only. A trip still ahead gives a negative number. A missing
 * date is compared with now and gives 0, and NaN becomes 0 too, so such orders join the most
 * recent group.
 */
const daysSinceDeparture = ({ ProductSalesOrders: [first] }: ListedOrder): number =>
  chinaNow().diff(first?.FirstDepartureDate ?? chinaNow(), 'day') || 0

/** The older view of order approvals, which sorts the waiting ones by how long ago their trip began. No page draws it. */
export class ApprovalOrderStore {
  tabNum = 0
  readonly waiting = orderList(TaskStatus.Waiting)
  readonly decided = orderList(TaskStatus.Decided)
  /**
   * The arrow function puts off the use of #use, which the constructor assigns only after this
   * field is set.
   */
  readonly #submission = new Submission((message) => this.#say(message))
  readonly #use

  constructor(use = { showModal, showToast }) {
    this.#use = use
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /**
   * This getter and the next two must meet at the same limits, 1 and 31, so that each waiting
   * order falls into exactly one group.
   */
  get waitApprovalInfo(): ListedOrder[] {
    return this.waiting.rows.filter((order) => daysSinceDeparture(order) < 1)
  }

  get laterOrder(): ListedOrder[] {
    return this.waiting.rows.filter((order) => daysSinceDeparture(order) >= 1 && daysSinceDeparture(order) < 31)
  }

  get latestOrder(): ListedOrder[] {
    return this.waiting.rows.filter((order) => daysSinceDeparture(order) >= 31)
  }

  get orderInfos(): readonly ListedOrder[] {
    return this.tabNum === 0 ? this.waitApprovalInfo : this.decided.rows
  }

  /**
   * The total is the whole list's own, so on tab 0 it is not narrowed to the group that orderInfos
   * returns.
   */
  get orderRowCount(): number {
    return (this.tabNum === 0 ? this.waiting : this.decided).total
  }

  getwaitApprovalInfo(): Promise<void> {
    return this.#loadMore(this.waiting)
  }

  getHasAprOrderInfo(): Promise<void> {
    return this.#loadMore(this.decided)
  }

  async selectTab(index: number): Promise<void> {
    this.tabNum = index
    const list = index === 0 ? this.waiting : this.decided
    // Coming back to a tab keeps the rows it already has; a tab without rows is asked again.
    if (list.rows.length === 0) await this.#loadMore(list)
  }

  async toApprovalOrder(IsPass: boolean, { SOShortNr, ProductSalesOrders }: ListedOrder): Promise<void> {
    const word = IsPass ? '通过' : '拒绝'
    if (!(await this.#use.showModal({ title: '提示', content: `确定审批${word}吗？` }))) return
    // A waiting follow-up order is decided on its own: for P1.2 the sales order number is sent as
    // null. Without one, the decision names the whole sales order.
    const change = ProductSalesOrders.find(
      (each) => awaitsApproval(each.CustomerDocStatusID) && isFollowUpNumber(each.PSOShortNr),
    )
    const decided = change ? { SOShortNr: null, PSOShortNr: change.PSOShortNr } : { SOShortNr }
    // After a failed submission the list is read again at once, and no success is announced.
    if (!(await this.#submission.run('提交中...', () => decideOrder(decided, IsPass)))) return this.waiting.reload()
    this.#say(`订单审批${word}`)
    // Empties the list right away, so that the decided order is not offered again before the
    // reload a second later.
    this.waiting.revise(() => [])
    // The order system needs a moment to show a decision.
    setTimeout(() => void this.waiting.reload(), 1000)
  }

  toOrderDetail(order: ListedOrder): void {
    navigateTo({ url: orderPage(order) })
  }

  async #loadMore(list: PagedList<ListedOrder>): Promise<void> {
    await list.loadMore()
    // A failed read shows in the list's state, so it has to be looked up after the wait.
    if (list.state === 'failed') this.#say(list.message)
  }

  #say(title: string): void {
    this.#use.showToast({ title, duration: 3000 })
  }
}
