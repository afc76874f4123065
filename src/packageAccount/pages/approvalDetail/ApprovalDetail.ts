import { makeAutoObservable, runInAction } from 'mobx'
import { OrderActions } from '~/services/afterSales/OrderActions'
import { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { awaitedNumbers } from '~/services/afterSales/order/orderRouting'
import { isFollowUpNumber } from '~/services/afterSales/orderRecord'
import { type ApprovalLine, linesOf } from './approvalLines'

/** An order as its approver gets it by a link: what it is about, who approves it, and the decision on it. */
export class ApprovalDetail {
  readonly store: OrderDetailStore
  /** What the user has decided here: whether they have agreed to everything. */
  decision?: boolean = undefined
  readonly #type
  readonly #actions

  constructor({ orderID = '', bookID, type }: Partial<Record<string, string>>) {
    this.#type = type
    this.store = new OrderDetailStore({ orderID, bookID, showApprovalFinish: type !== 'true' })
    this.#actions = new OrderActions(this.store)
    makeAutoObservable(this, { store: false }, { autoBind: true })
  }

  /** "true": a decision is asked for; "false": the page looks back on one. After a decision another may be awaited. */
  get approvalType(): string | undefined {
    return this.decision !== undefined && !this.store.isAro ? 'false' : this.#type
  }

  /**
   * The address alone does not allow a decision, since anybody can write one: the approval must be waiting for this
   * user.
   */
  get canDecide(): boolean {
    return this.approvalType === 'true' && this.store.isAro
  }

  get hasPassed(): boolean {
    return this.approvalType === 'false' && this.decision !== false && this.store.routing.value?.userIsPass === true
  }

  /** The lines of the order. Where a change or a refund is approved, only its own. */
  get lines(): ApprovalLine[] {
    const { orderInfo, trade } = this.store
    const lines = trade.value?.Orders ?? (orderInfo ? linesOf(orderInfo) : [])
    const number = this.followUpNumber
    return number ? lines.filter(({ OrderID }) => OrderID === number) : lines
  }

  /** Number, time and amount of what is decided on: the change or refund, else the whole order. */
  get subject(): Pick<ApprovalLine, 'OrderID' | 'TotalAmount'> & { CreateTime?: string } {
    const { orderID, orderTitleInfo } = this.store
    const number = this.approvalType === 'true' && this.followUpNumber
    const { CreateTime, TotalAmount } = (number ? this.lines[0] : orderTitleInfo) ?? {}
    return { OrderID: number ? `${orderID} /${number}` : orderID, CreateTime, TotalAmount }
  }

  async decide(isPass: boolean): Promise<void> {
    if (!(await this.#actions.toApprovalOrder(isPass))) return
    runInAction(() => {
      this.decision = isPass && this.decision !== false
    })
  }

  private get followUpNumber(): string | undefined {
    const { routing, orderInfo } = this.store
    const expected = this.approvalType === 'true' && orderInfo ? awaitedNumbers(orderInfo)[0] : undefined
    const number = routing.value?.appSOShortNr ?? expected
    return isFollowUpNumber(number) ? number : undefined
  }
}
