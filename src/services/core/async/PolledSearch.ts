import { makeAutoObservable, runInAction } from 'mobx'
import type { Reply } from '~/services/core/backend/reply'
import { Latest } from './Latest'
import { poll } from './poll'

/** The search has not ended: more is to come, or another one has begun in its place. */
export const stillAsking = undefined

interface PolledSearchOptions {
  /** Milliseconds between an answer and the next question: a second, where nothing else is said. */
  every?: number
  /** Questions asked at the most, and why the search has failed when no complete answer came. */
  limit?: number
  limitText?: string
  onFailure?: () => void
}

/** A search that is asked until its answer is complete. Of several searches only the newest counts. */
export class PolledSearch {
  /** `ready`: the answer is complete. `finished`: no further page can follow it either. */
  state: 'loading' | 'ready' | 'finished' | 'failed' = 'loading'
  /** Why the search has failed. */
  message = ''
  #stopPoll = () => {}
  #again = () => {}
  readonly #latest = new Latest()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /**
   * Begins a search in the place of the one before. `take` takes in what has been found so far, and answers how the search
   * has ended.
   */
  ask<Found>(
    question: () => Promise<Reply<Found>>,
    take: (found: Found) => 'ready' | 'finished' | typeof stillAsking,
    options: PolledSearchOptions = {},
  ): void {
    const { every = 1000, limit, limitText = '' } = options
    this.stop()
    this.#again = () => this.ask(question, take, options)
    this.state = 'loading'
    const isCurrent = this.#latest.begin()
    const fail = ({ message }: { message: string }) =>
      runInAction(() => {
        this.state = 'failed'
        this.message = message
        options.onFailure?.()
      })
    this.#stopPoll = poll(
      async () => {
        const reply = await question()
        if (!isCurrent()) return true
        if (!reply.ok) {
          fail(reply)
          return true
        }
        return runInAction(() => {
          const end = take(reply.value)
          if (end) this.state = end
          return end !== undefined
        })
      },
      { every, limit, onLimit: () => fail({ message: limitText }), onFailure: fail },
    )
  }

  /** Goes on with a search that has failed. */
  retry(): void {
    this.#again()
  }

  /** Stops the search: answers that still come are dropped. */
  stop(): void {
    this.#stopPoll()
    this.#latest.cancel()
  }
}
