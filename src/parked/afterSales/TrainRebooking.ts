/*
 * Changes or refunds the tickets of one train with the help of the old order. `getOldOrderInfo`
 * has to come first, since it stores the trade and opens the choice of travellers. After that
 * `toChangeTrain` only opens a page, while `toReturnTrain` sends the refunds itself and closes the
 * choice once they are accepted.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { navigateTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { AfterSales } from '~/services/afterSales/afterSales'
import { TicketRequests } from '~/services/afterSales/changes/TicketRequests'
import { trainChangePage, trainRefundRequest, trainRefundsOf } from '~/services/afterSales/changes/trainRequests'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { TicketedTrain, TrainTicket } from '~/services/afterSales/order/trainView'
import { Submission } from '~/services/core/async/Submission'
import { NO_REASON, refused } from '~/services/core/backend/reply'
import { divide, roundToCent } from '~/services/core/values/money'
import type { Trade } from '~/services/methods/trade'

const ACCEPTED = '000'

type Store = Pick<OrderDetailStore, 'orderInfo' | 'readOrder' | 'ticketsInDoubt' | 'oldOrderDetail'>

/** The change or refund of one train's tickets, for a place that has no train section to tick them in. */
export class TrainRebooking {
  isChoosing = false
  readonly #store: Store
  readonly #use
  readonly #submission = new Submission((message) => this.#use.showNotice(message))
  readonly #requests
  /**
   * MobX cannot see `#` fields, so a change here draws nothing again; views react to `isChoosing`
   * instead.
   */
  #trade?: Trade

  constructor(store: Store, use = { showToast, showNotice, navigateTo }) {
    this.#store = store
    this.#requests = new TicketRequests(store)
    this.#use = use
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async getOldOrderInfo(): Promise<void> {
    this.#trade = (await this.#submission.run('数据加载中...', this.#store.oldOrderDetail))?.value
    // The code after an `await` no longer runs inside the action, so the observable is set in one
    // of its own. A failed load sets it to false and the choice stays shut.
    runInAction(() => {
      this.isChoosing = this.#trade !== undefined
    })
  }

  close(): void {
    this.isChoosing = false
  }

  toChangeTrain(trip: TicketedTrain, chosen: readonly TrainTicket[]): void {
    this.close()
    // Without a loaded trade there is no number to put in the address, so the choice just closes.
    if (this.#trade) this.#use.navigateTo({ url: trainChangePage(this.#trade.TradeID, trip, chosen) })
  }

  /** Answers whether the supplier has accepted the refunds. */
  async toReturnTrain({ TravelNatureCode }: TicketedTrain, chosen: readonly TrainTicket[]): Promise<boolean> {
    const before = this.#store.orderInfo
    if (!before) return false
    const done = await this.#submission.run('退票中...', () =>
      this.#requests.send(chosen, {
        ...trainRefundsOf(before),
        send: async (ticket) => {
          const { TicketPrice, ExtraFee, PassengerQty } = ticket
          const request = trainRefundRequest(ticket, this.#trade?.Orders ?? [])
          // One traveller's share of the total: 210 for a quantity of 2 gives 105. A missing or
          // zero quantity counts as 1, which avoids a division by zero.
          const TotalAmount = roundToCent(divide(ticket.TotalAmount, PassengerQty || 1))
          // The ticket's figures come after the spread, so they replace fields of the same name in
          // each line of the request.
          const ExpenseInfos = request.ExpenseInfos.map((each) => ({ ...each, TicketPrice, ExtraFee, TotalAmount }))
          const reply = await AfterSales.refundTrainTicket({
            ...request,
            TravelNatureCode: TravelNatureCode ?? '',
            ExpenseInfos,
          })
          if (!reply.ok) return reply
          // The supplier can decline inside a reply that is itself ok. A reply without a code
          // counts as accepted, while '001' is turned into a refusal, so that its message reaches
          // the user and the run does not pass as a success.
          const { return_code = ACCEPTED, message } = reply.value
          return return_code === ACCEPTED ? reply : refused(message || NO_REASON)
        },
      }),
    )
    // The choice is left open here, so the same travellers can be sent again.
    if (!done) return false
    this.#use.showToast({ title: done.value?.message || '退票申请已提交', duration: 3000 })
    this.close()
    return true
  }
}
