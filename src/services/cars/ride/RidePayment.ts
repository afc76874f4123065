import { makeAutoObservable, observableRef } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Submission } from '~/services/core/async/Submission'
import { answered } from '~/services/core/backend/reply'
import { type CarPendingPayment, readOrderNumber, readPending } from './rides'

/** The unpaid ride that a page offers to pay: `CarPay` is drawn while there is one. */
export class RidePayment {
  checkOrder?: CarPendingPayment = undefined
  readonly #asking = new Submission()

  constructor() {
    makeAutoObservable(this, { checkOrder: observableRef }, { autoBind: true })
  }

  /** Asks what is still to be paid of an order, or of the order of a ride, and offers to pay that. */
  async pay(
    of: { SOShortNr: string } | { rideId: string },
    onNothingOpen = () => showToast({ title: '该订单当前无需支付' }),
  ): Promise<void> {
    const reply = await this.#asking.run('加载中...', async () => {
      const number = 'rideId' in of ? await readOrderNumber(of.rideId) : answered(of.SOShortNr)
      return number.ok ? readPending(number.value) : number
    })
    if (reply?.value.unpaid) this.open(reply.value.unpaid)
    else if (reply) onNothingOpen()
  }

  open(unpaid: CarPendingPayment): void {
    this.checkOrder = unpaid
  }

  close(): void {
    this.checkOrder = undefined
  }
}
