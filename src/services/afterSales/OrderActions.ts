import { makeAutoObservable } from 'mobx'
import { showModal } from '~/platform/dialog'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { makePhoneCall } from '~/platform/phoneCall'
import { cancelledThing, type FollowUp, sendCancellation, ticketOf } from '~/services/afterSales/order/cancellation'
import { decideOrder } from '~/services/approvals/decisions'
import { tripPage } from '~/services/cars/ride/rides'
import { hasEnded, hasFailed, mayBeUnpaid } from '~/services/codes/orderStates'
import { ProductCategory } from '~/services/codes/productCategory'
import { Submission } from '~/services/core/async/Submission'
import { idOf } from '~/services/core/values/ids'
import { distinct, firstOfEach, groupBy } from '~/services/core/values/lists'
import { changesToPay } from '~/services/payments/changesToPay'
import { paymentEvent } from '~/services/payments/paymentEvent'
import type { OrderDetailStore } from './OrderDetailStore'
import { isFollowUp, namesOf, type Order } from './orderRecord'

const linesOf = (followUps: readonly FollowUp[]) =>
  followUps.flatMap((followUp) => followUp.Passenger.map((line) => ({ followUp, line })))

/** The changes and refunds to which lines belong, each product order with its own travellers. */
const byProductOrder = (lines: ReturnType<typeof linesOf>): FollowUp[] =>
  groupBy(lines, ({ line }) => line.PSOShortNr).map((part) => ({
    ...part[0].followUp,
    Passenger: firstOfEach(
      part.map(({ line }) => line),
      ({ PassengerInfoID }) => idOf(PassengerInfoID),
    ),
  }))

/** What the viewer of an order does about it: decide, pay, cancel, and call whoever it waits for. */
export class OrderActions {
  readonly #store: OrderDetailStore
  readonly #submission = new Submission((message) => this.#say(message))
  readonly #use

  constructor(store: OrderDetailStore, use = { showModal, showToast, paymentEvent, makePhoneCall, navigateTo }) {
    this.#store = store
    this.#use = use
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The changes and refunds that can still be withdrawn, each product order by itself; first what the page shows. */
  get pendingFollowUps(): FollowUp[] {
    const open = [...this.#store.shownTrip, ...this.followUps].filter(({ IsAllowClose }) => IsAllowClose)
    const lines = linesOf(open)
    // Colleagues on one flight or train may share its row: only their tickets tell whose request has ended.
    const openLines = lines.filter(({ line }) => !hasEnded(line.StatusID))
    const parts = byProductOrder(openLines.length > 0 ? openLines : lines)
    return parts.length > 0 ? parts : open.slice(0, 1)
  }

  get cancelState(): boolean {
    const { isBooker, orderInfo } = this.#store
    const { OrderRise, TicketTrip = [], TrainTrip = [] } = orderInfo ?? {}
    return isBooker && [OrderRise, ...TicketTrip, ...TrainTrip].some((each) => each?.IsAllowClose)
  }

  /** The changes that wait for a payment; those that are surely unpaid come first. */
  get unpaidChanges(): string[] {
    // Colleagues may share a row whose changes do not cost the same.
    const changes = linesOf(this.followUps).map(({ followUp, line: { PSOShortNr, TotalAmount } }) => ({
      ...followUp,
      PSOShortNr,
      TotalAmount,
    }))
    const due = [...changesToPay(changes), ...changesToPay(changes, mayBeUnpaid)]
    return distinct(due.map(({ PSOShortNr }) => PSOShortNr))
  }

  /** Whether the order has several travellers: then a question about a change or refund says whose it is. */
  private get isForSeveral(): boolean {
    return (this.#store.orderInfo?.Passenger.length ?? 0) > 1
  }

  private get followUps(): FollowUp[] {
    const ofTrains = this.#store.trainInfo.flatMap((trip) =>
      trip.Passenger.map((line) => ({
        ...trip,
        // What a ticket does not say, its row tells.
        PSOID: line.PSOID ?? trip.PSOID,
        PSOTypeID: line.PSOTypeID ?? trip.PSOTypeID,
        CustomerDocStatusID: line.CustomerDocStatusID ?? trip.CustomerDocStatusID,
        IsAllowClose: line.IsAllowClose ?? trip.IsAllowClose,
        Passenger: [{ ...line, StatusID: line.CustomerDocStatusID }],
      })),
    )
    return [...this.#store.changeTrip, ...ofTrains.filter(isFollowUp)]
  }

  /** Sends the viewer's decision, and answers whether it was taken. */
  async toApprovalOrder(IsPass: boolean): Promise<boolean> {
    const word = IsPass ? '通过' : '拒绝'
    const { orderID: SOShortNr, decidedNumber: PSOShortNr, isAro, account, routing, reloadAfter } = this.#store
    const followUps = byProductOrder(linesOf(this.followUps))
    const asked = followUps.find(({ Passenger: [line] }) => line?.PSOShortNr === PSOShortNr)
    const thing = asked && this.isForSeveral ? `${ticketOf(asked)}的${cancelledThing(asked)}单` : ''
    if (!isAro || !(await this.#confirms(`确定审批${word}${thing}吗？`))) return false
    const decided = PSOShortNr ? { SOShortNr, PSOShortNr } : { SOShortNr }
    const done = await this.#submission.run('提交中...', () => decideOrder(decided, IsPass, undefined, account))
    if (!done) {
      reloadAfter(0)
      return false
    }
    this.#say(`订单审批${word}`)
    if (routing.value) routing.set({ ...routing.value, isAro: false, userIsPass: IsPass })
    reloadAfter(800)
    return true
  }

  async toPayOrder(): Promise<void> {
    const { orderInfo, orderID, bookID, account, notice } = this.#store
    if (!orderInfo) return
    // Colleagues may share the row of their changes: only the notice knows whose time runs out first.
    const pSOShortNr = notice.toPay ?? this.unpaidChanges[0]
    await this.#use.paymentEvent({
      accountnr: account,
      ordernr: pSOShortNr ?? orderID,
      isPSOShortNr: pSOShortNr !== undefined,
      SOShortNr: orderID,
      BookerID: bookID,
      split: orderInfo.CostCenter.length > 0,
      payText: namesOf(orderInfo.Passenger),
      from: 'detail',
    })
  }

  /** Withdraws a pending change or refund, of several the first that the user agrees to; without one it cancels the order. */
  async cancelOrder(): Promise<void> {
    const { pendingFollowUps: pending } = this
    const { orderInfo: order, orderID: id } = this.#store
    // A ride that nobody has taken costs nothing, and its page has no such button.
    if (order?.Rental.length && !hasFailed(order.OrderRise.CustomerDocStatusID)) {
      const products = await this.#submission.run('加载中...', this.#store.tradeOrders)
      if (!products) return
      const pnr = products.value.find(({ OrderType, PNR }) => OrderType === ProductCategory.Ride && PNR)?.PNR
      // Cancelling a ride may cost a fee, which its own page names first.
      if (pnr) return this.#use.navigateTo({ url: pageUrl(tripPage, { id, pnr }) })
    }
    if (!order) return
    for (const followUp of pending.length > 0 ? pending : [undefined]) {
      const ticket = followUp && (pending.length > 1 || this.isForSeveral) ? `${ticketOf(followUp)}的` : ''
      const thing = followUp ? `${ticket}${cancelledThing(followUp)}单` : '订单'
      if (await this.#confirms(`确定是否取消${thing}？`)) return this.#cancel(order, followUp)
    }
  }

  async #cancel(order: Order, followUp: FollowUp | undefined): Promise<void> {
    const { orderID: SOShortNr, account, readOrder, reloadAfter } = this.#store
    const cancellation = { order, followUp, SOShortNr, OperatorUserCode: account, read: readOrder }
    const done = await this.#submission.run('订单取消中...', () => sendCancellation(cancellation))
    if (done) this.#say('取消订单已提交，稍后可刷新查看取消情况!')
    reloadAfter(0)
  }

  /** Offers to call the approver for whom the order waits. */
  async toCallApproveUserPhone(): Promise<void> {
    const [approver] = this.#store.CusApproveRoutings.find((level) => !level.some(({ IsPass }) => IsPass)) ?? []
    if (!approver?.ApproveUserPhone) return this.#say('暂无审批人的电话，请刷新后重试')
    const { ApproveUserName, ApproveUserPhone } = approver
    if (await this.#confirms(`是否拨打审批人${ApproveUserName ?? ''}电话：${ApproveUserPhone}？`))
      this.#use.makePhoneCall(ApproveUserPhone)
  }

  #confirms(content: string): Promise<boolean> {
    return this.#use.showModal({ title: '提示', content })
  }

  #say(title: string): void {
    this.#use.showToast({ title, duration: 3000 })
  }
}
