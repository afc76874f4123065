/*
 * Decides which view is shown and guards both ways forward. next() leaves the form only when the
 * store has no formFault, and submit() goes on to the confirmation only when there is no
 * paymentFault; otherwise the fault is shown as a toast and the view stays as it is.
 */
import { makeAutoObservable } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Confirmation } from '~/services/booking/Confirmation'
import { ProductType } from '~/services/codes/productTypes'
import type { AccountRecord } from '~/services/methods/account'
import type { TravelProductBookingItem } from '~/services/tours/travelProduct'
import { orderableTour } from './orderableTour'
import { TravelBookingStore } from './TravelBookingStore'

/** The two views of one form: it is filled in, then confirmed and sent. */
export class TravelProductBooking {
  readonly store
  isEditing = true
  readonly #confirmation

  constructor(item: TravelProductBookingItem, user: AccountRecord) {
    this.store = new TravelBookingStore(item, user)
    this.#confirmation = new Confirmation(orderableTour(this.store))
    // autoBind lets the page hand over edit and next as bare callbacks. The store is left out
    // because its reference is never reassigned.
    makeAutoObservable(this, { store: false }, { autoBind: true })
  }

  async open(): Promise<void> {
    await Promise.all([this.store.fetch(), this.#confirmation.resume()])
  }

  get saleText(): string | undefined {
    const { SaleModeID, GroupBuy } = this.store.item
    // A group buy wins over the sale mode. A size of 3 gives "3人拼团价"; a missing or zero size gives
    // just "拼团价".
    if (GroupBuy) return `${GroupBuy.TeamBuyPersonQty ? `${GroupBuy.TeamBuyPersonQty}人` : ''}拼团价`
    if (SaleModeID === ProductType.Spike) return '秒杀价'
    return SaleModeID === ProductType.Advance ? '抢鲜价' : undefined
  }

  edit(): void {
    this.isEditing = true
  }

  next(): void {
    const title = this.store.formFault
    if (title) showToast({ title })
    else this.isEditing = false
  }

  async submit(): Promise<void> {
    const title = this.store.paymentFault
    if (title) showToast({ title })
    else await this.#confirmation.submit()
  }
}
