import type { Reply } from '~/services/core/backend/reply'

/** By so much the phone's clock may be ahead of the backend's. */
const CLOCK_SLACK = 5 * 60_000

/** A request that must not arrive twice: after a try without an answer, the next one first looks for what it has made. */
export class SentOnce {
  #lostAt?: number

  /** A try has stayed without an answer: it may have arrived all the same. */
  get isInDoubt(): boolean {
    return this.#lostAt !== undefined
  }

  /** `hasArrived` looks for a record that was made after the moment `since`. */
  async send(
    post: () => Promise<Reply<unknown>>,
    hasArrived: (since: number) => Promise<Reply<boolean>>,
  ): Promise<Reply<unknown>> {
    if (this.#lostAt !== undefined) {
      const found = await hasArrived(this.#lostAt - CLOCK_SLACK)
      if (!found.ok || found.value) return found
    }
    const sentAt = Date.now()
    const reply = await post()
    if (!reply.ok && reply.failure === 'unreachable') this.#lostAt ??= sentAt
    return reply
  }
}
