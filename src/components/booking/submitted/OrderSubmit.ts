import { makeAutoObservable, observableRef, runInAction, when } from 'mobx'
import { reLaunch } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import type { BookStateInfo } from '~/services/booking/orderSubmitted'
import { ApproveStatus } from '~/services/codes/approvals'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { PaymentMethod } from '~/services/codes/payments'
import { aside } from '~/services/core/async/aside'
import { Countdown } from '~/services/core/async/Countdown'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { homePage } from '~/services/core/routes'
import { OrderInfo, readTrade } from '~/services/orders/orders'
import { paymentEvent } from '~/services/payments/paymentEvent'
import { bookingTexts } from '~/services/texts/bookingTexts'

interface OrderState {
  StatusID: number
  StatusName: string
  IsPayable: boolean
  /** What is still to be paid. */
  BalanceAmount: number
  /** The costs are shared between cost centres; nothing while that could not be read. */
  IsSplit?: boolean
}

const outside = { ...OrderInfo, paymentEvent }

/** An order that was just made: after a while the order system says what has become of it. */
export class OrderSubmit {
  readonly info: BookStateInfo
  readonly countdown = new Countdown()
  /** "unknown" when the order system did not say. */
  stage: 'waiting' | 'asking' | 'known' | 'unknown' = 'waiting'
  state?: OrderState
  readonly #account: string
  readonly #use
  #stopWaiting = () => {}

  constructor(info: BookStateInfo, account: string, use = outside) {
    this.info = info
    this.#account = account
    this.#use = use
    makeAutoObservable(this, { info: false, countdown: false, state: observableRef }, { autoBind: true })
  }

  start(): void {
    this.countdown.start(20)
    this.#stopWaiting = when(() => !this.countdown.isRunning, this.resolve)
  }

  /** The page closes. */
  stop(): void {
    this.#stopWaiting()
    this.countdown.stop()
  }

  get statusID(): number {
    return this.state?.StatusID ?? (this.stage === 'known' ? 2 : this.info.BookStateID)
  }

  get title(): string {
    const { state, info } = this
    return state && state.StatusID !== OrderStatus.Submitted
      ? bookingTexts.booking_order + state.StatusName
      : info.BookState
  }

  get isWaiting(): boolean {
    return this.stage === 'waiting' || this.stage === 'asking'
  }

  /** The seconds that the page counts down; the last one lasts until the answer is there. */
  get seconds(): number {
    return Math.max(this.countdown.left, 1)
  }

  get isTrouble(): boolean {
    return this.statusID === OrderStatus.SeatFailed || this.statusID === OrderStatus.ChangeFailed
  }

  get remark(): string {
    const { PaymentMethodID } = this.info
    if (this.stage === 'unknown') return '暂时无法获取订单的最新状态'
    if (this.statusID === OrderStatus.SeatFailed)
      return '有可能因为位置不够而导致订座失败，稍后我们的差旅顾问将会联系您确定订单!'
    if (this.statusID === OrderStatus.AwaitingApproval) {
      if (this.info.lacksApprovers) return bookingTexts.booking_lacks_approvers
      return bookingTexts.booking_the_order_is_subject_to_approval_and_has_been_sent_to_the_appropriate_approver_for_approval
    }
    if (this.statusID === OrderStatus.AwaitingPayment && PaymentMethodID === PaymentMethod.Now)
      return '您所选的结算方式为：现付，请及时完成付款'
    if (this.statusID === OrderStatus.AwaitingPayment && this.payable > 0)
      return '超出差旅政策限制的金额由您自付，请及时完成付款'
    if (this.statusID === OrderStatus.Ticketing && PaymentMethodID === PaymentMethod.Monthly)
      return '您所选的结算方式为：月付，正在为您出票'
    return ''
  }

  /** What the user can pay now; where the company pays, too, once the order waits for the traveller's own part. */
  get payable(): number {
    const { state, info, statusID } = this
    const isDue = statusID === OrderStatus.AwaitingPayment || info.PaymentMethodID === PaymentMethod.Now
    return state?.IsPayable && isDue ? state.BalanceAmount : 0
  }

  async resolve(): Promise<void> {
    // The order waits for its approval: the order system has nothing new to say.
    if (this.info.CustomerApproveStatusID === ApproveStatus.Needed) {
      this.stage = 'known'
      return
    }
    this.stage = 'asking'
    const reply = await this.getOrderState(this.info.PSOInfos?.[0]?.PSOShortNr)
    runInAction(() => {
      this.stage = reply.ok ? 'known' : 'unknown'
      if (reply.ok) this.state = reply.value
    })
  }

  /** Reads the state of the product order with this number, else of the first one. */
  async getOrderState(number?: string): Promise<Reply<OrderState>> {
    const { OrderNum } = this.info
    const trade = readTrade(await this.#use.getSimTrade({ TradeID: OrderNum, BookerID: this.#account }))
    if (!trade.ok) return trade
    const { Orders, IsPayable, BalanceAmount } = trade.value
    const order = Orders?.find(({ OrderID }) => OrderID === number) ?? Orders?.[0]
    if (!order) return refused('未找到该订单')
    const { StatusID, StatusName } = order
    return answered({ StatusID, StatusName, IsPayable, BalanceAmount, IsSplit: await this.#readSplit() })
  }

  async #readSplit(): Promise<boolean | undefined> {
    const asked = { SOShortNr: this.info.OrderNum, BookerID: this.#account }
    const detail = await aside(this.#use.getQelSalesOrderDetail(asked))
    return detail && (detail.CostCenter ?? []).length > 0
  }

  async pay(): Promise<void> {
    const split = this.state?.IsSplit ?? (await this.#readSplit())
    if (split === undefined) return showToast({ title: '订单信息获取失败，请稍后重试' })
    await this.#use.paymentEvent({
      ordernr: this.info.OrderNum,
      accountnr: this.#account,
      BookerID: this.#account,
      split,
    })
  }

  goHome(): void {
    reLaunch({ url: homePage })
  }
}
