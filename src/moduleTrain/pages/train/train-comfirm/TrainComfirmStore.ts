import { makeAutoObservable, observableRef } from 'mobx'
import { TrainBooking } from '~/components/trains/booking/TrainBooking'
import { showNotice } from '~/platform/dialog'
import { Confirmation } from '~/services/booking/Confirmation'
import { Asked } from '~/services/core/async/Asked'
import type { AccountRecord } from '~/services/methods/account'
import { isSamePayment, type PaymentPair } from '~/services/payments/paymentMethods'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import type { TrainUserRecord } from '~/services/trains/userStore'
import { orderableTrain } from './orderableTrain'
import { get_LedgerAccountCashGet, presetPayment, type TrainPayments } from './trainPayments'

/** The last look at a train booking: how it is paid, who approves it, and its order. */
export class TrainComfirmStore {
  readonly booking: TrainBooking
  readonly ledgers: Asked<TrainPayments>
  readonly confirmation
  chosenPayment: PaymentPair | undefined = undefined

  constructor(filter: ChosenTrain, user: TrainUserRecord, account: AccountRecord) {
    this.booking = new TrainBooking(filter, user)
    this.ledgers = new Asked(() => get_LedgerAccountCashGet(filter, user))
    this.confirmation = new Confirmation(orderableTrain(filter, account, user, () => this.payment))
    makeAutoObservable(
      this,
      { booking: false, ledgers: false, confirmation: false, chosenPayment: observableRef },
      { autoBind: true },
    )
  }

  get payment(): PaymentPair {
    return this.chosenPayment ?? this.ledgers.value?.preset ?? presetPayment(this.booking.filter, this.booking.user)
  }

  async fetch(): Promise<void> {
    await Promise.all([this.confirmation.load(), this.loadPayments()])
  }

  /** Who approves can depend on who pays: the approvers are asked for again where the accounts change that. */
  async loadPayments(): Promise<void> {
    const assumed = this.payment
    await this.ledgers.load()
    if (!isSamePayment(assumed, this.payment)) await this.confirmation.tryApproval()
  }

  setPayment(payment: PaymentPair): void {
    this.chosenPayment = payment
    void this.confirmation.tryApproval()
  }

  async handleSubmit(): Promise<void> {
    // Without the accounts, the order of a monthly customer would go out as paid by the traveller.
    if (!this.ledgers.value) void showNotice('支付方式尚未加载完成，请加载后再提交')
    else await this.confirmation.submit()
  }
}
