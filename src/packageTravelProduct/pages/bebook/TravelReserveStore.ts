import { makeAutoObservable, runInAction } from 'mobx'
import { aside } from '~/services/core/async/aside'
import { SentOnce } from '~/services/core/async/SentOnce'
import { answered, explained, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { newGuid } from '~/services/core/values/Guid'
import { sameId } from '~/services/core/values/ids'
import { OrderInfo } from '~/services/orders/orders'
import { ownCode, TourInfo } from '~/services/tours/tours'
import { begunSurcharges, type Surcharge } from './begunSurcharges'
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
  #difference = new SentOnce()
  #differenceID = newGuid()
  readonly #booking = new SentOnce()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /**
   * Takes up what an earlier try has left of the same reservation, also one of another form: a surcharge that stands is
   * not due again. Answers whether this day's would come on top of that of another reservation.
   */
  async takeUp(reservation: Reservation): Promise<Reply<Surcharge | undefined>> {
    const begun = await begunSurcharges.read(reservation)
    if (!begun.ok) return begun
    const { own, other } = begun.value
    if (own) {
      const isLapsed = own.state === 'lapsed'
      runInAction(() => {
        this.stepsDone = isLapsed ? 1 : Math.max(this.stepsDone, own.state === 'standing' ? 2 : 1)
      })
      this.#differenceID = isLapsed ? newGuid() : own.ID
      // It may still be under way.
      if (own.state === 'missing') this.#difference = new SentOnce(() => this.#findDifference(reservation))
    }
    return answered(reservation.payment && this.stepsDone < 2 ? other : undefined)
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
    begunSurcharges.add(reservation, this.#differenceID)
    const reply = await this.#difference.send<unknown>(
      undefined,
      () => TourInfo.orderUpdate(differenceOrder(reservation, payment, this.#differenceID)),
      () => this.#findDifference(reservation),
    )
    if (!reply.ok && reply.failure === 'refused' && !this.#difference.isInDoubt) begunSurcharges.remove(reservation)
    return reply
  }

  async #findDifference({ shortNr }: Reservation): Promise<Reply<unknown>> {
    return mapReply(await OrderInfo.getSimTrade({ BookerID: ownCode(), TradeID: shortNr }), ({ Trade }) =>
      Trade.Orders.find(({ InnerID }) => sameId(InnerID?.ID, this.#differenceID)),
    )
  }

  async #createBooking(reservation: Reservation): Promise<Reply<unknown>> {
    const { psoid, unit, contact, travellers } = reservation
    const find = async () =>
      mapReply(await TourInfo.reserveBooking({ PSOID: psoid }), ({ BookingBuyProducts }) =>
        BookingBuyProducts?.find(
          ({ PUnitCode, BalanceQty }) => PUnitCode === unit.PUnitCode && BalanceQty < unit.BalanceQty,
        ),
      )
    const reply = await this.#booking.send<unknown>(
      { contact, travellers },
      () => TourInfo.createBooking(bookingRequest(reservation)),
      find,
    )
    if (reply.ok) begunSurcharges.remove(reservation, reservation.qty)
    // A lost answer is no failure, and who has given up is told nothing.
    return reply.ok || reply.failure !== 'refused' || !reply.message
      ? reply
      : explained(reply, `${notReserved}:${reply.message}`)
  }

  /** Leaves a note on the order. The reservation stands even when this fails or hangs. */
  async #orderMessageAdd({ orderId }: Reservation): Promise<Reply<unknown>> {
    await aside(TourInfo.orderMessageAdd({ MessageTypeID: 1, Content: '5x预约', SOShortNr: orderId }))
    return answered(null)
  }
}
