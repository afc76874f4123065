import { makeAutoObservable, runInAction } from 'mobx'
import { answered, explained, type Reply, refused } from '~/services/core/backend/reply'
import { newGuid } from '~/services/core/values/Guid'
import { sameId } from '~/services/core/values/ids'
import { OrderInfo } from '~/services/orders/orders'
import { ownCode, TourInfo } from '~/services/tours/tours'
import { bookingRequest, dayIsFull, differenceOrder, journalEntry, type Reservation } from './reservation'

const NO_STOCK = -1
const notReserved = '添加预订单失败'

/**
 * Writes one reservation, step by step: the day's stock, what the day costs on top, the travellers. After a failure it
 * goes on where it has stopped, and a step whose answer was lost is looked up before it is sent again.
 */
export class TravelReserveStore {
  stepsDone = 0
  #isInDoubt = false
  readonly #differenceID = newGuid()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async write(reservation: Reservation): Promise<Reply<unknown>> {
    const steps = [this.#journal, this.#orderUpdate, this.#createBooking, this.#orderMessageAdd]
    for (const step of steps.slice(this.stepsDone)) {
      const reply = await step.call(this, reservation)
      if (!reply.ok) {
        this.#isInDoubt ||= reply.failure === 'unreachable'
        return reply
      }
      this.#isInDoubt = false
      runInAction(() => {
        this.stepsDone += 1
      })
    }
    return answered(null)
  }

  async #journal(reservation: Reservation): Promise<Reply<unknown>> {
    const reply = await TourInfo.journal({ PJournals: [journalEntry(reservation)] })
    if (!reply.ok) return reply.code === NO_STOCK ? explained(reply, dayIsFull) : reply
    const result = reply.value.JournalResults?.[0]
    return result?.IsSuccess ? reply : refused(result ? notReserved : '预订失败')
  }

  async #orderUpdate(reservation: Reservation): Promise<Reply<unknown>> {
    if (reservation.price === 0) return answered(null)
    if (this.#isInDoubt) {
      const known = await OrderInfo.getSimTrade({ BookerID: ownCode(), TradeID: reservation.shortNr })
      const isWritten = ({ InnerID }: { InnerID?: { ID?: string } }) => sameId(InnerID?.ID, this.#differenceID)
      if (!known.ok || known.value.Trade.Orders.some(isWritten)) return known
    }
    return TourInfo.orderUpdate(differenceOrder(reservation, this.#differenceID))
  }

  async #createBooking(reservation: Reservation): Promise<Reply<unknown>> {
    if (this.#isInDoubt) {
      const { psoid, unit } = reservation
      const known = await TourInfo.reserveBooking({ PSOID: psoid })
      if (!known.ok) return known
      const now = known.value.BookingBuyProducts?.find(({ PUnitCode }) => PUnitCode === unit.PUnitCode)
      if (now && now.BalanceQty < unit.BalanceQty) return known
    }
    const reply = await TourInfo.createBooking(bookingRequest(reservation))
    return reply.ok ? reply : explained(reply, `${notReserved}:${reply.message}`)
  }

  /** Leaves a note on the order. The reservation stands even when this fails. */
  async #orderMessageAdd({ orderId }: Reservation): Promise<Reply<unknown>> {
    await TourInfo.orderMessageAdd({ MessageTypeID: 1, Content: '5x预约', SOShortNr: orderId })
    return answered(null)
  }
}
