/*
 * Takes issued flight tickets from the choice of a leg to the request that changes or refunds
 * them. `begin` builds a form over the store's legs, `choose` records the travellers and moves on
 * to the confirmation, and `sureEvent` reads the old order, finds the tickets and either opens the
 * flight search or sends the refunds. The form is the state they share: without one `choose` does
 * nothing, and `sureEvent` stops before it sends anything.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { RebookForm } from '~/components/afterSales/changes/RebookForm'
import { navigateBack } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { chosenTickets, hasFare, NO_TICKET, refundsOf } from '~/services/afterSales/changes/flightRefund'
import { TicketRequests } from '~/services/afterSales/changes/TicketRequests'
import { ticketChangeOf } from '~/services/afterSales/changes/ticketChangeOf'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { TicketLine } from '~/services/afterSales/order/flightView'
import { isSome } from '~/services/afterSales/sendEach'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { Submission } from '~/services/core/async/Submission'
import { refused } from '~/services/core/backend/reply'
import { openTicketChange } from '~/services/flights/flightHandOff'
import { returnAtAirlinePrice } from './returnAtAirlinePrice'

/**
 * The short way to change issued flights or to give them back: it neither looks whether somebody has checked in nor
 * shows the airline's price.
 */
export class IssuedTickets {
  form: RebookForm | undefined = undefined
  readonly #store: OrderDetailStore
  readonly #use
  readonly #submission = new Submission((message) => this.#say(message))
  readonly #requests

  constructor(store: OrderDetailStore, use = { showToast, navigateBack, openTicketChange }) {
    this.#store = store
    this.#requests = new TicketRequests(store)
    this.#use = use
    // `autoBind` lets the toolbar pass `choose`, `sureEvent` and `close` as bare callbacks without
    // losing `this`.
    makeAutoObservable(this, { form: observableRef }, { autoBind: true })
  }

  begin(sta: number): void {
    const { ticketReturnInfo, ticketChangeInfo } = this.#store
    const legs = sta === AfterSalesKind.Refund ? ticketReturnInfo : ticketChangeInfo
    this.form = new RebookForm(
      legs.map((leg, place) => ({ ...leg, label: `第 ${place + 1} 程` })),
      { sta },
    )
  }

  choose(lines: readonly TicketLine[]): void {
    this.form?.choose(lines)
    this.form?.showConfirmation()
  }

  close(): void {
    this.form = undefined
  }

  async sureEvent(): Promise<void> {
    // Read before the first wait, so that closing or replacing the form meanwhile does not switch
    // this run to another one.
    const { form } = this
    const order = this.#store.orderInfo
    const trade = (await this.#submission.run('数据加载中...', this.#store.oldOrderDetail))?.value
    if (!form?.leg || !order || !trade) return
    const found = chosenTickets(order, trade, form.leg, form.chosen)
    // A failed match counts as an empty list, so it ends in the same message as a match that finds
    // nothing.
    const tickets = found.ok ? found.value : []
    if (!isSome(tickets)) return this.#say(NO_TICKET)
    const common = { order, trade, leg: form.leg, reason: form.reason, isVoluntary: form.isVoluntary }
    if (form.request.sta === AfterSalesKind.Change) {
      // The flight search changes one product order at a time, and this picker always chooses all travellers: those of
      // several orders are told to use the order's page.
      const change =
        tickets.length > 1 ? refused('多位旅客请在订单详情中分别改签') : ticketChangeOf({ ...common, ...tickets[0] })
      if (!change.ok) this.#say(change.message)
      else if (await this.#use.openTicketChange(change.value)) this.close()
      return
    }
    // One ticket without a fare stops the whole refund before anything is sent.
    if (!tickets.every(hasFare)) return this.#say(NO_TICKET)
    const done = await this.#submission.run('退票操作进行中...', () =>
      this.#requests.send(tickets, {
        ...refundsOf(tickets, order),
        send: (ticket) => returnAtAirlinePrice({ ...common, ...ticket }),
      }),
    )
    // Without a result the form stays open, so the same choice can be confirmed again; the toast,
    // the closing and the way back belong to success alone.
    if (!done) return
    this.#say('退票已提交，请稍后查看退票情况！')
    this.close()
    this.#use.navigateBack()
  }

  #say(title: string): void {
    this.#use.showToast({ title, duration: 3000 })
  }
}
