import { makeAutoObservable, observableRef, when } from 'mobx'
import { AfterSales } from '~/services/afterSales/afterSales'
import { isFollowUpNumber } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { isBeingIssued } from '~/services/codes/orderStates'
import { Countdown } from '~/services/core/async/Countdown'
import { Latest } from '~/services/core/async/Latest'
import { poll } from '~/services/core/async/poll'
import { momentOf } from '~/services/core/values/dates'
import { formatNumber } from '~/services/core/values/wording'
import type { OrderNotice, TradeOrder } from '~/services/methods/orders'
import { changesToPay } from '~/services/payments/changesToPay'

/** `BusinessStatus` of a notice: what the order waits for. */
export const Awaited = { Approval: 2, Payment: 3 } as const

/** The text from the leftmost `start` to the nearest `end` behind it on the same line; letter case does not count. */
export function getStringBetween(text: string, start: string, end: string): string {
  const plain = (marker: string) => marker.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')
  return new RegExp(`${plain(start)}(.*?)${plain(end)}`, 'i').exec(text)?.[1] ?? ''
}

/** The seconds that a notice leaves for paying; 0 where it names no time. The backend says it only in words. */
export function getDiffSecond(Content: string, now = Date.now()): number {
  const seconds = Content.includes('分钟')
    ? Number.parseInt(getStringBetween(Content, '在', '分'), 10) * 60
    : Math.floor((momentOf(Content.slice(2, 18)) - now) / 1000)
  return Math.max(seconds || 0, 0)
}

/** What the order system says about an order's state, and the time that is left to pay. */
export class OrderNotify {
  notifyInfo: OrderNotice | undefined = undefined
  /** The change that has to be paid first. Its time is that of the countdown. */
  toPay: string | undefined = undefined
  /** The product order of whose state the notice tells. */
  private speaker = ''
  /** The product orders whose time for paying has run out under the user's eyes. */
  private lapsed: readonly string[] = []
  readonly #countdown = new Countdown()
  readonly #latest = new Latest()
  readonly #onMovedOn: () => void
  #stopAsking?: () => void
  #stopCounting?: () => void

  /** `onMovedOn`: the order is no longer what was loaded. */
  constructor(onMovedOn: () => void) {
    this.#onMovedOn = onMovedOn
    makeAutoObservable(this, { notifyInfo: observableRef }, { autoBind: true })
  }

  /** Whether there is something to show. A call for payment stands only while its time runs. */
  get hasNotify(): boolean {
    return this.notifyInfo?.BusinessStatus === Awaited.Payment ? this.#countdown.isRunning : Boolean(this.notifyInfo)
  }

  /** The same notice starts no second countdown. */
  get hasRunOut(): boolean {
    return this.lapsed.includes(this.speaker)
  }

  /** "01天01:01:01" */
  get timeStr(): string {
    const { left } = this.#countdown
    const days = left >= 86_400 ? `${formatNumber(Math.floor(left / 86_400))}天` : ''
    return days + [(left / 3600) % 24, (left / 60) % 60, left % 60].map(Math.floor).map(formatNumber).join(':')
  }

  /**
   * Asks for the notice of the change that has to be paid first, else of the latest change or refund, which speaks for the
   * order. While tickets are being issued it is asked again and again.
   */
  getNotifyInfo(orders: readonly TradeOrder[]): void {
    this.#stopAsking?.()
    const isCurrent = this.#latest.begin()
    const [first] = orders
    const latest = orders.findLast(({ OrderID }) => isFollowUpNumber(OrderID))
    const due = this.firstToPay(orders)
    this.toPay = due?.OrderID
    const speaker = due ?? (isFollowUpNumber(first?.OrderID) ? first : (latest ?? first))
    if (!speaker) return
    this.speaker = speaker.OrderID
    const isIssuing = isBeingIssued(speaker.StatusID)
    let znState: string | undefined
    const ask = async () => {
      const reply = await AfterSales.getNotices({ PSOShortNr: speaker.OrderID })
      if (!isCurrent()) return true
      if (!reply.ok) {
        // A notice from before this load may no longer hold.
        if (znState === undefined) this.show(undefined)
        return !isIssuing
      }
      const notice = reply.value.NotifyConfigs?.find(({ IsEnable }) => IsEnable)
      const state = notice?.TemplateName ?? ''
      this.show(notice)
      if (znState !== undefined && state !== znState) this.#onMovedOn()
      znState = state
      return !isIssuing
    }
    this.#stopAsking = poll(ask, { every: 10_000 })
  }

  /** Lets the same notice start a countdown again: the order is loaded anew, and another change may have to be paid. */
  forgetRunOut(): void {
    this.lapsed = []
    this.toPay = undefined
  }

  stop(): void {
    this.#latest.cancel()
    this.#stopAsking?.()
    this.toPay = undefined
    this.show(undefined)
  }

  private firstToPay(orders: readonly TradeOrder[]): TradeOrder | undefined {
    const changes = orders
      .filter(({ OrderID }) => !this.lapsed.includes(OrderID))
      .map((order) => ({ ...order, CustomerDocStatusID: order.StatusID, CreateDate: order.CreateTime }))
    return changesToPay(changes, (status) => status === OrderStatus.AwaitingPayment)[0]
  }

  private show(notice: OrderNotice | undefined): void {
    this.notifyInfo = notice
    this.#stopCounting?.()
    this.#countdown.stop()
    if (notice?.BusinessStatus === Awaited.Payment && !this.hasRunOut)
      this.countTime(getDiffSecond(notice.Content ?? ''))
  }

  private countTime(seconds: number): void {
    if (seconds === 0) return
    this.#countdown.start(seconds)
    this.#stopCounting = when(() => !this.#countdown.isRunning, this.runOut)
  }

  private runOut(): void {
    this.lapsed = [...this.lapsed, this.speaker]
    this.#onMovedOn()
  }
}
