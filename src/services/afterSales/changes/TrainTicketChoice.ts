import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { reLaunch } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { AfterSales } from '~/services/afterSales/afterSales'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { TicketedTrain, TrainTicket } from '~/services/afterSales/order/trainView'
import { namesOf, type Order } from '~/services/afterSales/orderRecord'
import { isSome } from '~/services/afterSales/sendEach'
import { Submission } from '~/services/core/async/Submission'
import { TicketRequests } from './TicketRequests'
import { trainChangePage, trainRefundRequest, trainRefundsOf } from './trainRequests'

type Store = Pick<
  OrderDetailStore,
  'orderID' | 'orderInfo' | 'readOrder' | 'ticketsInDoubt' | 'tradeOrders' | 'reloadAfter'
>

const isSame = (one: TrainTicket, other: TrainTicket) => one.ID === other.ID && one.PSOShortNr === other.PSOShortNr

/** The travellers of one train whose tickets the booker wants to change or to give back. */
export class TrainTicketChoice {
  mode: 'change' | 'refund' | undefined = undefined
  trip: TicketedTrain | undefined = undefined
  chosen: readonly TrainTicket[] = []
  // Several names and reasons take longer to read than a toast stands.
  readonly #submission = new Submission((message) =>
    this.#use.showNotice(message, { title: this.#requests.isInDoubt ? '退票结果未知' : '退票未完成' }),
  )
  readonly #store: Store
  readonly #use
  /** The order as it was when the user began: a refund that has joined since was sent from here. */
  #before: Order | undefined
  #requests: TicketRequests

  constructor(store: Store, use = { showModal, showNotice, showToast, reLaunch }) {
    this.#store = store
    this.#use = use
    this.#requests = new TicketRequests(store)
    makeAutoObservable(this, { trip: observableRef, chosen: observableRef, isChosen: false }, { autoBind: true })
  }

  begin(mode: 'change' | 'refund', trip: TicketedTrain): void {
    this.mode = mode
    this.trip = trip
    const open = trip.Passenger.filter(({ IsActive }) => IsActive)
    this.chosen = mode === 'change' && open.length === 1 ? open : []
    this.#before = this.#store.orderInfo
    this.#requests = new TicketRequests(this.#store)
  }

  /** The order may have been read anew since the ticket was ticked. */
  isChosen(ticket: TrainTicket): boolean {
    return this.chosen.some((each) => isSame(each, ticket))
  }

  toggle(ticket: TrainTicket): void {
    this.chosen =
      this.trip?.Passenger.filter((each) => each.IsActive && this.isChosen(each) !== isSame(each, ticket)) ?? []
  }

  cancelChangeRefund(): void {
    this.mode = undefined
    this.trip = undefined
    this.chosen = []
  }

  trainToChange(): void {
    const { trip, chosen } = this
    if (trip && chosen.length > 0) {
      this.cancelChangeRefund()
      this.#use.reLaunch({ url: trainChangePage(this.#store.orderID, trip, chosen) })
    } else this.#say('请先选择旅客！')
  }

  /**
   * Gives the chosen tickets back. Where no refund has gone through, or one may have, the choice stays: a second try
   * sends none that has arrived after all.
   */
  async trainToRefund(): Promise<void> {
    const { trip, chosen } = this
    const requests = this.#requests
    const before = this.#before
    if (!trip || !before || !isSome(chosen)) return this.#say('请先选择旅客！')
    const content = `确定为${namesOf(chosen)}办理${trip.TrainNr}次车票的退票吗？`
    if (!(await this.#use.showModal({ title: '提示', content }))) return
    const refunds = trainRefundsOf(before)
    const done = await this.#submission.run('退票中...', async () => {
      const orders = await this.#store.tradeOrders()
      if (!orders.ok) return orders
      // A product order without a number at the supplier is sent with that of the one before.
      let supplierOrder: string | null = null
      return requests.send(chosen, {
        ...refunds,
        async send(ticket) {
          const request = trainRefundRequest(ticket, orders.value)
          supplierOrder = request.order_id ?? supplierOrder
          return AfterSales.refundTrainTicket({ ...request, order_id: supplierOrder })
        },
      })
    })
    if (done) this.#say(done.value?.message || '退票申请已提交')
    if (done || (requests.isAnyThrough && !requests.isInDoubt)) this.cancelChangeRefund()
    else
      runInAction(() => {
        this.chosen = requests.openOf(chosen, refunds.keyOf)
      })
    if (requests.mayOrderHaveChanged) this.#store.reloadAfter(requests.isAnyThrough ? 2000 : 0)
  }

  #say(title: string): void {
    this.#use.showToast({ title, duration: 3000 })
  }
}
