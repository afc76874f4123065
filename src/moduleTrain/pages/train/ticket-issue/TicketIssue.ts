/*
 * Follows a train order while its seat is sought and its ticket issued, and carries out the
 * booker's requests. FollowedOrder loads the order every five seconds and hands it to take, which
 * sets the timers, asks the supplier and answers whether to go on. The getters derive what the
 * page may offer from the order, the supplier's answer and the state of the issue request. Issuing
 * and cancelling both end by starting the following again. Call getOrderInfo to begin and close
 * when the page goes.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { AfterSales } from '~/services/afterSales/afterSales'
import { isOneOf, namesOf, type Order, readOrder } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { PaymentMethod, SettlementType } from '~/services/codes/payments'
import { Countdown } from '~/services/core/async/Countdown'
import { Latest } from '~/services/core/async/Latest'
import { Submission } from '~/services/core/async/Submission'
import { sendChange } from '~/services/core/async/sendChange'
import type { Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { momentOf } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { paymentEvent } from '~/services/payments/paymentEvent'
import { FollowedOrder } from '~/services/trains/booking/FollowedOrder'
import { readSupplierOrder, type SupplierOrder } from './seats'

const { Submitted, AwaitingSeat, Waitlisted, SeatConfirmed, Ticketing, SeatFailed } = OrderStatus
const { Ticketed, Cancelled, MoneyRefunded, Completed, RefundFailed, Refunded } = OrderStatus
const { Cancelling, CancellationRequested } = OrderStatus

/**
 * Whether the ticket's issue was asked for. "unknown": the request got no answer, and the order has not been loaded
 * since.
 */
type Issuing = 'open' | 'sending' | 'unknown' | 'accepted'

/**
 * Everything that reaches beyond this class is collected here, so the constructor can be given
 * replacements of the same shape.
 */
const outside = {
  getOrder: AfterSales.getOrder,
  readSupplierOrder,
  issue: (PSOShortNr: string) =>
    ServingClient.execute('QelApi.Tundral.PSOExtend.TrainApplyOutTicketByShortNr', { PSOShortNr }),
  cancel: AfterSales.cancel,
  paymentEvent,
  showModal,
  showToast,
}

/** One train order from the search for its seat to the issued ticket, and what its booker can do on the way. */
export class TicketIssue {
  readonly followed = new FollowedOrder<Order>({
    ask: () => this.readOrder(),
    onOrder: (order) => this.take(order),
    every: 5000,
  })
  readonly countdown = new Countdown()
  supplierOrderInfo: SupplierOrder | undefined = undefined
  /** The railway does not report its progress: the bar only shows that the wait goes on. */
  progressPercent = 10
  /**
   * Moves from open to sending, then to accepted, back to open on a refusal, or to unknown. Only a
   * loaded order leads from unknown back to open.
   */
  private issuing: Issuing = 'open'
  #progressTimer: ReturnType<typeof setInterval> | undefined
  readonly #supplierQuestions = new Latest()
  readonly #submission = new Submission((title) => this.#use.showToast({ title }))
  readonly #orderID: string
  readonly #account: string
  readonly #use: typeof outside

  constructor(orderID: string, account: string, use = outside) {
    this.#orderID = orderID
    this.#account = account
    this.#use = use
    // autoBind lets methods be passed on without their object, as startProgressTimer does with
    // advance. The fields marked with # are not observable, so nothing redraws when they change.
    makeAutoObservable(this, { supplierOrderInfo: observableRef }, { autoBind: true })
  }

  get bookInfo(): Order | undefined {
    return this.followed.order
  }

  get hint(): string | undefined {
    if (this.status === Submitted) return '排队占座中，预计等待时间30秒'
    if (this.status !== SeatConfirmed || !this.isBooker) return undefined
    return `座位确认,请确认座位信息点击${this.isPayNow ? '立即支付' : '立即出票'}`
  }

  get isSeeking(): boolean {
    return isOneOf(this.status, Submitted, AwaitingSeat, Waitlisted)
  }

  get hasFailed(): boolean {
    return isOneOf(this.status, Cancelled, SeatFailed)
  }

  /**
   * An order whose seat failed is over and can still be cancelled: showCancel does not look at
   * this.
   */
  get isOver(): boolean {
    return this.hasFailed || isOneOf(this.status, Ticketed, MoneyRefunded, Completed, RefundFailed, Refunded)
  }

  /** Seconds until the ticket is issued by itself; 0 where that does not happen. */
  get timerData(): number {
    return this.isPayNow ? 0 : this.countdown.left
  }

  /**
   * The supplier may know of a seat before the order's status does, so either source is enough.
   * The check on isOver keeps a cancelled order from being issued while the supplier still reports
   * its seat.
   */
  get canIssue(): boolean {
    return this.isBooker && this.isSeated && !this.isPayNow && !this.isOver
  }

  /**
   * An unknown outcome locks as well, since the first request may have got through and a second
   * one could repeat it.
   */
  get isLock(): boolean {
    return this.issuing !== 'open'
  }

  /**
   * A place in the queue can be given up only where the order allows it. Once the issue is
   * accepted, cancelling is no longer offered, even while the status still says that the seat is
   * confirmed.
   */
  get showCancel(): boolean {
    const isQueued = this.status === Waitlisted && Boolean(this.bookInfo?.OrderRise.IsAllowClose)
    return this.isBooker && this.issuing !== 'accepted' && (isQueued || isOneOf(this.status, SeatFailed, SeatConfirmed))
  }

  get canPay(): boolean {
    return this.isBooker && Boolean(this.bookInfo?.OrderRise.IsPayable)
  }

  /** Only the booker can act; a colleague who may see the order only watches. */
  private get isBooker(): boolean {
    return sameId(this.bookInfo?.OrderRise.BookerID, this.#account)
  }

  private get status(): number | undefined {
    return this.bookInfo?.OrderRise.CustomerDocStatusID
  }

  private get psid(): string {
    return this.bookInfo?.OrderRise.CustomerDocStatusPSOShortNr ?? ''
  }

  private get isSeated(): boolean {
    return this.status === SeatConfirmed || Boolean(this.supplierOrderInfo?.holdsSeats)
  }

  /** The ticket is issued as soon as the traveller has paid. */
  private get isPayNow(): boolean {
    const { PaymentMethodID, SettlementTypeID } = this.bookInfo?.OrderRise ?? {}
    return PaymentMethodID === PaymentMethod.Now && SettlementTypeID === SettlementType.Ordinary
  }

  getOrderInfo(): void {
    this.followed.start()
  }

  /**
   * Also cancels the open supplier question, so that a late answer no longer changes a closed
   * page.
   */
  close(): void {
    this.followed.stop()
    this.#supplierQuestions.cancel()
    this.countdown.stop()
    clearInterval(this.#progressTimer)
  }

  async confirmTicket(): Promise<void> {
    if (this.isLock) return this.#use.showToast({ title: '请勿重复提交' })
    this.issuing = 'sending'
    // Stays unknown unless the reply settles the matter: any failure other than a refusal leaves
    // open whether the request arrived.
    let outcome: Issuing = 'unknown'
    const isAccepted = await this.#submission.run('提交中...', async () => {
      // Where the request itself gets no answer, the second function looks at the order: if it is
      // being ticketed by now, the request counts as accepted.
      const reply = await sendChange(
        () => this.#use.issue(this.psid),
        () => this.isNow(Ticketing, Ticketed),
      )
      if (reply.ok || reply.failure === 'refused') outcome = reply.ok ? 'accepted' : 'open'
      return reply
    })
    // The outcome must be set before the following restarts, because take frees the lock only if
    // it finds it unknown.
    runInAction(() => {
      this.issuing = outcome
    })
    if (isAccepted) this.#use.showToast({ title: '申请出票成功,请等待出票' })
    this.getOrderInfo()
  }

  async cancelTicket(): Promise<void> {
    if (!(await this.#use.showModal({ title: '确认取消', content: '确定要取消吗？' }))) return
    // The lookup accepts a cancellation that is merely requested or under way, not just a finished
    // one.
    const isCancelled = await this.#submission.run('订单取消中...', () =>
      sendChange(
        () => this.#use.cancel({ OperatorUserCode: this.#account, PSOShortNr: this.psid }),
        () => this.isNow(Cancelled, Cancelling, CancellationRequested),
      ),
    )
    if (isCancelled) this.#use.showToast({ title: '取消成功' })
    this.getOrderInfo()
  }

  async pay(): Promise<void> {
    if (!this.bookInfo) return
    await this.#use.paymentEvent({
      accountnr: this.#account,
      ordernr: this.#orderID,
      BookerID: this.bookInfo.OrderRise.BookerID,
      payText: namesOf(this.bookInfo.Passenger),
      from: 'ticket-issue',
    })
  }

  private async readOrder(): Promise<Reply<Order>> {
    return readOrder(await this.#use.getOrder({ SOShortNr: this.#orderID }))
  }

  /**
   * An order that cannot be loaded counts as no, so a failed lookup never confirms a change.
   */
  private async isNow(...statuses: number[]): Promise<boolean> {
    const now = await this.readOrder()
    return now.ok && isOneOf(now.value.OrderRise.CustomerDocStatusID, ...statuses)
  }

  /** Takes over an order that was read; answers whether its status can still change by itself. */
  private take(order: Order): boolean {
    // An accepted request stays locked here, because loads that follow can still show the old
    // status.
    if (this.issuing === 'unknown') this.issuing = 'open'
    // The status is read through followed.order and not from the parameter, so FollowedOrder must
    // have stored the order before it calls take.
    if (this.status === SeatConfirmed) this.startCountdown(order)
    else this.countdown.stop()
    if (this.status === Submitted) this.startProgressTimer()
    // Not awaited: a slow supplier must not hold up the decision about the next load.
    void this.askSupplier(order)
    return this.isSeeking || isOneOf(this.status, SeatConfirmed, Ticketing)
  }

  private async askSupplier(order: Order): Promise<void> {
    const isCurrent = this.#supplierQuestions.begin()
    const reply = await this.#use.readSupplierOrder(order)
    // Each load asks again, so answers can overtake each other; only the latest question counts. A
    // failed answer keeps what was known before.
    if (!isCurrent() || !reply.ok) return
    runInAction(() => {
      this.supplierOrderInfo = reply.value
      if (this.isSeated) this.progressPercent = 100
    })
  }

  private startCountdown({ OrderRise }: Order): void {
    // With the limit at 12:10:00 and the clock at 12:00:00 this gives 600; a limit that has passed
    // gives a negative number and starts nothing.
    const left = Math.floor((momentOf(OrderRise.TicketTimeLimit) - Date.now()) / 1000)
    // The order is loaded every five seconds, and a running countdown is left alone so that these
    // loads do not restart it.
    if (!this.countdown.isRunning && left > 0) this.countdown.start(left)
  }

  private startProgressTimer(): void {
    // Repeated loads of a submitted order find the interval already set and add no second one.
    this.#progressTimer ??= setInterval(this.advance, 2000)
  }

  private advance(): void {
    // Each step adds 2 to 5 but stops at 90, so 88 becomes 90 and not 93. The jump to 100 is left
    // to askSupplier, once there is a seat.
    if (this.progressPercent >= 90 || !this.isSeeking) clearInterval(this.#progressTimer)
    else this.progressPercent = Math.min(90, this.progressPercent + 2 + Math.floor(Math.random() * 4))
  }
}
