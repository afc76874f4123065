import type { Answered, Reply } from '~/services/core/backend/reply'

/** By so much the phone's clock may be ahead of the backend's. */
export const CLOCK_SLACK = 5 * 60_000

/**
 * A request that must not arrive twice. When a try stays without an answer, what it may have made is looked for: at
 * once, and again before the next try.
 */
export class SentOnce {
  #lostAt?: number

  /** `lostAt`: a try from before this page was opened has stayed without an answer. */
  constructor(lostAt?: number) {
    this.#lostAt = lostAt
  }

  /** A try has stayed without an answer, and nothing was found of it so far: it may have arrived all the same. */
  get isInDoubt(): boolean {
    return this.#lostAt !== undefined
  }

  /** `find` answers what was made after the moment `since`, in the place of the lost answer; undefined for nothing. */
  async send<Made>(
    post: () => Promise<Reply<Made>>,
    find: (since: number) => Promise<Reply<Made | undefined>>,
  ): Promise<Reply<Made>> {
    if (this.#lostAt !== undefined) {
      const found = await this.#look(find, this.#lostAt)
      if (!found.ok || isMade(found)) return found
    }
    const sentAt = Date.now()
    const reply = await post()
    if (reply.ok || reply.failure !== 'unreachable') return reply
    this.#lostAt ??= sentAt
    const found = await this.#look(find, this.#lostAt)
    return found.ok && isMade(found) ? found : reply
  }

  async #look<Made>(
    find: (since: number) => Promise<Reply<Made | undefined>>,
    lostAt: number,
  ): Promise<Reply<Made | undefined>> {
    const found = await find(lostAt - CLOCK_SLACK)
    if (found.ok && isMade(found)) this.#lostAt = undefined
    return found
  }
}

const isMade = <Made>(found: Answered<Made | undefined>): found is Answered<Made> => found.value !== undefined
