import { makeAutoObservable, runInAction } from 'mobx'
import { SentOnce } from '~/services/core/async/SentOnce'
import { answered, explained, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { newGuid } from '~/services/core/values/Guid'
import { sameId } from '~/services/core/values/ids'
import { OrderInfo } from '~/services/orders/orders'
import { ownCode, TourInfo } from '~/services/tours/tours'
import { bookingRequest, dayIsFull, differenceOrder, journalEntry, type Reservation } from './reservation'

const NO_STOCK = -1
const notReserved = '添加预订单失败'

/**
 * Writes one reservation, step by step: the day's stock, its surcharge, the travellers. After a failure it goes on
 * where it has stopped. When an answer is lost, it first looks for what the step has made; only taken stock cannot be
 * looked for.
 */
export class TravelReserveStore {
  stepsDone = 0
  readonly #difference = new SentOnce()
  readonly #differenceID = newGuid()
  readonly #booking = new SentOnce()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async write(reservation: Reservation): Promise<Reply<unknown>> {
    const steps = [this.#journal, this.#orderUpdate, this.#createBooking, this.#orderMessageAdd]
    for (const step of steps.slice(this.stepsDone)) {
      const reply = await step.call(this, reservation)
      if (!reply.ok) return reply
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
    const { payment } = reservation
    if (!payment) return answered(null)
    const find = async () =>
      mapReply(await OrderInfo.getSimTrade({ BookerID: ownCode(), TradeID: reservation.shortNr }), ({ Trade }) =>
        Trade.Orders.find(({ InnerID }) => sameId(InnerID?.ID, this.#differenceID)),
      )
    return this.#difference.send<unknown>(
      () => TourInfo.orderUpdate(differenceOrder(reservation, payment, this.#differenceID)),
      find,
    )
  }

  async #createBooking(reservation: Reservation): Promise<Reply<unknown>> {
    const { psoid, unit } = reservation
    const find = async () =>
      mapReply(await TourInfo.reserveBooking({ PSOID: psoid }), ({ BookingBuyProducts }) =>
        BookingBuyProducts?.find(
          ({ PUnitCode, BalanceQty }) => PUnitCode === unit.PUnitCode && BalanceQty < unit.BalanceQty,
        ),
      )
    const reply = await this.#booking.send<unknown>(() => TourInfo.createBooking(bookingRequest(reservation)), find)
    // A lost answer is no failure, and who has given up is told nothing.
    return reply.ok || reply.failure !== 'refused' || !reply.message
      ? reply
      : explained(reply, `${notReserved}:${reply.message}`)
  }

  /** Leaves a note on the order. The reservation stands even when this fails. */
  async #orderMessageAdd({ orderId }: Reservation): Promise<Reply<unknown>> {
    await TourInfo.orderMessageAdd({ MessageTypeID: 1, Content: '5x预约', SOShortNr: orderId })
    return answered(null)
  }
}
