import { AfterSales } from '~/services/afterSales/afterSales'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { type Order, readOrder } from '~/services/afterSales/orderRecord'
import { isSome, sendEach } from '~/services/afterSales/sendEach'
import { answered, type Reply } from '~/services/core/backend/reply'

interface Sending<Job> {
  keyOf: (job: Job) => string
  /** Whose request it is. */
  nameOf: (job: Job) => string
  send: (job: Job) => Promise<Reply<unknown>>
  /** Whether the order, read anew, shows a request that was never answered. */
  hasArrived: (job: Job, now: Order) => boolean
  /** What is left to do for such a one. */
  onFound?: (job: Job) => Promise<unknown>
}

/** One request for each of an order's tickets, none of them twice: a second try sends only what has not gone through. */
export class TicketRequests {
  readonly #done = new Set<string>()
  readonly #unanswered = new Set<string>()
  #isRefused = false
  readonly #store

  constructor(store: Pick<OrderDetailStore, 'orderID' | 'bookID'>) {
    this.#store = store
  }

  /** By these requests, or by another phone: that is why one is refused. */
  get mayOrderHaveChanged(): boolean {
    return this.#isRefused || this.#done.size + this.#unanswered.size > 0
  }

  async send<Job>(
    jobs: readonly Job[],
    { keyOf, nameOf, send, hasArrived, onFound }: Sending<Job>,
  ): Promise<Reply<unknown>> {
    const isOpen = (job: Job) => !this.#done.has(keyOf(job))
    const onDone = (job: Job) => this.#done.add(keyOf(job))
    const inDoubt = jobs.filter((job) => isOpen(job) && this.#unanswered.has(keyOf(job)))
    if (inDoubt.length > 0) {
      const now = readOrder(await AfterSales.getOrder({ SOShortNr: this.#store.orderID, BookerID: this.#store.bookID }))
      if (!now.ok) return now
      for (const job of inDoubt.filter((each) => hasArrived(each, now.value))) {
        onDone(job)
        await onFound?.(job)
      }
    }
    const post = async (job: Job) => {
      const reply = await send(job)
      if (!reply.ok && reply.failure === 'unreachable') this.#unanswered.add(keyOf(job))
      else if (!reply.ok) this.#isRefused = true
      return reply
    }
    const open = jobs.filter(isOpen)
    return isSome(open) ? sendEach(open, { send: post, nameOf, onDone }) : answered(undefined)
  }
}
