import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import {
  addReason,
  askFees,
  type ChosenTicket,
  chosenTickets,
  hasCheckedIn,
  hasFare,
  NO_TICKET,
  noFee,
  type PricedTicket,
  type RefundFee,
  refundedWith,
  refundsOf,
  returnTicket,
} from '~/services/afterSales/changes/flightRefund'
import { TicketRequests } from '~/services/afterSales/changes/TicketRequests'
import { type Change, ticketChangeOf } from '~/services/afterSales/changes/ticketChangeOf'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { connects, type TicketedFlight, type TicketLine, ticketLegLabel } from '~/services/afterSales/order/flightView'
import { namesOf, type Order } from '~/services/afterSales/orderRecord'
import { isSome } from '~/services/afterSales/sendEach'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { Submission } from '~/services/core/async/Submission'
import { answered } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { openTicketChange } from '~/services/flights/flightHandOff'
import type { Trade } from '~/services/methods/trade'
import type { LabelledLeg } from './LegSheet'
import { RebookForm } from './RebookForm'

/** One entry for each way: a connection reads from its first departure to its last arrival. */
export function waysOf(legs: readonly TicketedFlight[], isDomestic: boolean): LabelledLeg[] {
  const ways: TicketedFlight[] = []
  for (const [place, leg] of legs.entries()) {
    const before = legs[place - 1]
    const way = before && sameId(before.PSOID, leg.PSOID) && connects(before, leg) ? ways.pop() : undefined
    ways.push(way ? { ...way, ArrivalCityName: leg.ArrivalCityName, isWayBack: leg.isWayBack } : leg)
  }
  return ways.map((way) => ({ ...way, label: ticketLegLabel(way, isDomestic) }))
}

/**
 * The order as it was when the user began: what was chosen then stays the same, also when the page reads the order
 * anew.
 */
interface Begun {
  form: RebookForm
  order: Order
  trade: Trade
  legs: TicketedFlight[]
}

/** One attempt to change flights or to give them back, from the button to the flight search or the refund. */
export class Rebooking {
  begun: Begun | undefined = undefined
  fees: ReadonlyMap<TicketLine, RefundFee> = new Map()
  readonly sta: number
  readonly #store: OrderDetailStore
  readonly #onClose: () => void
  readonly #use
  readonly #waiting = new Submission((message) => this.#say(message))
  // A failed refund is told in a dialog: a toast is too easily missed.
  readonly #sending = new Submission((message) =>
    this.#use.showNotice(message, { title: this.#requests.isInDoubt ? '退票结果未知' : '退票未完成' }),
  )
  readonly #requests

  constructor(
    store: OrderDetailStore,
    sta: number,
    onClose: () => void,
    use = { showToast, showNotice, openTicketChange },
  ) {
    this.sta = sta
    this.#store = store
    this.#requests = new TicketRequests(store)
    this.#onClose = onClose
    this.#use = use
    makeAutoObservable(this, { begun: observableRef, fees: observableRef }, { autoBind: true })
  }

  get isRefund(): boolean {
    return this.sta === AfterSalesKind.Refund
  }

  /** The flights that the request takes: a refund takes all of its ticket. */
  get taken(): readonly LabelledLeg[] {
    const { form, legs = [] } = this.begun ?? {}
    if (!form?.leg || !this.isRefund) return form?.marked ?? []
    return waysOf(refundedWith(form.leg, legs), form.request.OrderType === ProductCategory.DomesticFlight)
  }

  /** What the airline keeps, said once where it is the same for all; nothing for a refund that the airline has caused. */
  get feeTexts(): string[] {
    const { chosen = [], isVoluntary } = this.begun?.form ?? {}
    if (!this.isRefund || !isVoluntary) return []
    const fees = chosen.map((line) => this.fees.get(line)?.airlineRefund ?? 0)
    const [first = 0] = fees
    const text = (fee = 0) => (fee > 0 ? `￥${fee}` : '退票费以航司规定为准则')
    if (fees.every((fee) => fee === first)) return [text(first) + (first > 0 && fees.length > 1 ? '/人' : '')]
    return chosen.map((line, place) => `${namesOf([line])} ${text(fees[place])}`)
  }

  get confirmText(): string {
    const { chosen = [], isVoluntary } = this.begun?.form ?? {}
    if (!this.isRefund) return '确定改签'
    return isVoluntary && chosen.every((line) => this.fees.get(line)?.airlineRefund) ? '确定退票' : '提交退票申请单'
  }

  async getOldOrderInfo(): Promise<void> {
    const store = this.#store
    const trade = (await this.#waiting.run('数据加载中...', store.oldOrderDetail))?.value
    const { orderInfo: order, planeTicket, ticketReturnInfo, ticketChangeInfo } = store
    if (!trade || !order) return this.#onClose()
    const { Insurance, Visa, DomesticFlight } = ProductCategory
    const flights = trade.Orders?.findLast(({ OrderType }) => OrderType !== Insurance && OrderType !== Visa)
    const OrderType = flights?.OrderType ?? DomesticFlight
    const ways = waysOf(this.isRefund ? ticketReturnInfo : ticketChangeInfo, OrderType === DomesticFlight)
    const form = new RebookForm(ways, { sta: this.sta, OrderType }, (title) => this.#say(title))
    runInAction(() => {
      this.begun = { form, order, trade, legs: planeTicket.flat() }
    })
  }

  /** Goes on with the chosen travellers. */
  async setTicketInfo(lines: readonly TicketLine[]): Promise<void> {
    this.begun?.form.choose(lines)
    this.fees = new Map()
    if (!(await this.#isFreeToGo())) return
    if (this.isRefund) await this.getReturnCost()
    else this.begun?.form.showConfirmation()
  }

  /**
   * Called after the reminder to cancel the check-in: looks whether that is done. A refund then goes on as an
   * application, without a fee.
   */
  async getCheckInState(): Promise<void> {
    if (await this.#isFreeToGo()) this.begun?.form.showConfirmation()
    else this.#say('值机仍未取消，请先到原值机渠道取消值机')
  }

  async sureEvent(): Promise<void> {
    const { begun } = this
    const tickets = this.#tickets()
    const leg = begun?.form.leg
    if (!begun || !leg || !isSome(tickets)) return
    const { order, trade, form } = begun
    const common = { order, trade, leg, isVoluntary: form.isVoluntary, reason: form.reason.trim() }
    if (!this.isRefund) await this.toChangeTicket({ ...common, ...tickets[0] })
    else if (tickets.every(hasFare)) await this.#refund(tickets, common, refundedWith(leg, begun.legs))
  }

  /** The user gives up; what may have been done until then shows in the order. */
  close(): void {
    if (this.#requests.mayOrderHaveChanged) this.#store.reloadAfter(0)
    this.#onClose()
  }

  private async toChangeTicket(wanted: Change): Promise<void> {
    const change = ticketChangeOf(wanted)
    if (!change.ok) this.#say(change.message)
    else if (await this.#use.openTicketChange(change.value)) this.#onClose()
  }

  private async getReturnCost(): Promise<void> {
    const fees = await this.#waiting.run('获取退票费用中...', () => askFees(this.#tickets()))
    if (!fees) return
    runInAction(() => {
      this.fees = fees.value
      this.begun?.form.showConfirmation()
    })
  }

  #tickets(): ChosenTicket[] {
    const { begun } = this
    if (!begun?.form.leg) return []
    const tickets = chosenTickets(begun.order, begun.trade, begun.form.leg, begun.form.chosen)
    if (tickets.ok && (!this.isRefund || tickets.value.every(hasFare))) return tickets.value
    this.#say(NO_TICKET)
    return []
  }

  /** The tickets are known and their holder has not checked in. */
  async #isFreeToGo(): Promise<boolean> {
    const [line] = this.#tickets()[0]?.lines ?? []
    const isCheckedIn =
      line && (await this.#waiting.run('查看是否有值机...', async () => answered(await hasCheckedIn(line))))
    if (isCheckedIn?.value) this.begun?.form.remindOfCheckIn()
    return isCheckedIn?.value === false
  }

  async #refund(
    tickets: readonly PricedTicket[],
    common: Omit<Change, keyof ChosenTicket>,
    segments: TicketedFlight[],
  ): Promise<void> {
    const feeOf = (line: TicketLine): RefundFee => {
      const fee = this.fees.get(line) ?? noFee
      // Where the airline has moved the flight, the airline says what comes back.
      return common.isVoluntary ? fee : { ...noFee, commission: fee.commission }
    }
    const done = await this.#sending.run('退票操作进行中...', () =>
      this.#requests.send(tickets, {
        ...refundsOf(tickets, common.order),
        send: (ticket) => returnTicket({ ...common, ...ticket, segments, feeOf }, common.reason),
        onFound: (ticket) => addReason(ticket, common.reason),
      }),
    )
    if (!done) return
    this.#say('退票已提交，请稍后查看退票情况！')
    this.#store.reloadAfter(2000)
    this.#onClose()
  }

  #say(title: string): void {
    this.#use.showToast({ title, duration: 3000 })
  }
}
