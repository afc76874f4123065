import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { Order } from '~/services/afterSales/orderRecord'
import { isSome, sendEach } from '~/services/afterSales/sendEach'
import { OrderKind } from '~/services/codes/orderKinds'
import { askAgain, SentOnce } from '~/services/core/async/SentOnce'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'

interface Sending<Job, T> {
  /** Tells the request from those for other tickets of the order, and from another kind for the same one. */
  keyOf: (job: Job) => string
  /** The name of the traveller whose request it is. */
  nameOf: (job: Job) => string
  send: (job: Job) => Promise<Reply<T>>
  /** Whether the order, read anew, shows a request that was never answered. */
  hasArrived: (job: Job, now: Order) => boolean
  /** What is left to do for a request that was found in the order. */
  onFound?: (job: Job) => Promise<unknown>
}

/** Whether the order has got a refund for this traveller that it did not have before. */
export function isRefundedSince(before: Order, now: Order, PassengerInfoID: string): boolean {
  const refunds = (order: Order) =>
    [...order.PassengerTicketNumber, ...order.TrainPassenger].filter(
      (line) => line.PSOTypeID === OrderKind.Refund && sameId(line.PassengerInfoID, PassengerInfoID),
    )
  const known = refunds(before).map(({ PSOShortNr }) => PSOShortNr)
  return refunds(now).some(({ PSOShortNr }) => !known.includes(PSOShortNr))
}

/**
 * Who begins anew after a lost answer is always asked: a refund that joins the order by then may be that of another ticket
 * of the same traveller.
 */
const nothingFound = async () => answered(undefined)

/**
 * One request for each of an order's tickets, none of them twice: a second try sends only what has not gone through. Who
 * begins anew after a lost answer is asked before another is sent.
 */
export class TicketRequests {
  /**
   * Whether the order may have changed since it was loaded, by these requests or by another phone: a refusal can mean
   * that.
   */
  mayOrderHaveChanged = false
  readonly #done = new Set<string>()
  readonly #sent = new Map<string, SentOnce>()
  readonly #store

  constructor(store: Pick<OrderDetailStore, 'readOrder' | 'ticketsInDoubt'>) {
    this.#store = store
  }

  get isAnyThrough(): boolean {
    return this.#done.size > 0
  }

  /** A request has stayed without an answer, and nothing was found of it: nobody knows whether it has gone through. */
  get isInDoubt(): boolean {
    return [...this.#sent.values()].some((once) => once.isInDoubt)
  }

  /** Those of which no request has gone through yet. */
  openOf<Job>(jobs: readonly Job[], keyOf: (job: Job) => string): Job[] {
    return jobs.filter((job) => !this.#done.has(keyOf(job)))
  }

  /**
   * Sends what has not gone through yet. Answers the last reply, without a value for a request that was found in the
   * order.
   */
  async send<Job, T>(jobs: readonly Job[], sending: Sending<Job, T>): Promise<Reply<T | undefined>> {
    const { keyOf, nameOf, send, hasArrived, onFound } = sending
    const open = this.openOf(jobs, keyOf)
    if (!isSome(open)) return answered(undefined)
    this.mayOrderHaveChanged = true
    // All tickets of a tap share one wait for lost answers and one question.
    const tappedAt = Date.now()
    let answer: Promise<boolean> | undefined
    const ask = () => {
      answer ??= askAgain()
      return answer
    }
    return sendEach(open, {
      nameOf,
      onDone: (job) => this.#done.add(keyOf(job)),
      send: async (job) => {
        const key = keyOf(job)
        const { ticketsInDoubt } = this.#store
        const once = this.#sent.get(key) ?? new SentOnce(ticketsInDoubt.has(key) ? nothingFound : undefined)
        this.#sent.set(key, once)
        const reply = await once.send<{ reply?: T }>(
          undefined,
          async () => mapReply(await send(job), (value) => ({ reply: value })),
          async () => mapReply(await this.#store.readOrder(), (now) => (hasArrived(job, now) ? {} : undefined)),
          { tappedAt, ask },
        )
        if (once.isInDoubt) ticketsInDoubt.add(key)
        else ticketsInDoubt.delete(key)
        if (reply.ok && !('reply' in reply.value)) await onFound?.(job)
        return mapReply(reply, (made) => made.reply)
      },
    })
  }
}
