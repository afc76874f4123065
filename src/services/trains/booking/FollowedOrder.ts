import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { poll } from '~/services/core/async/poll'
import { guarded, type Reply } from '~/services/core/backend/reply'

/** How many loads may fail in a row before the user is told that what they see is old. */
const PATIENCE = 3

interface Following<T> {
  ask: () => Promise<Reply<T>>
  /** Takes each order that arrives, and answers whether it is still moving. */
  onOrder: (order: T) => boolean | Promise<boolean>
  every: number
  limit?: number
}

/** An order that is loaded again and again while the railway works on it. A failed load does not end that. */
export class FollowedOrder<T> {
  order: T | undefined = undefined
  /** Why the last load failed. */
  message = ''
  private failures = 0
  #stop?: () => void
  readonly #following

  constructor(following: Following<T>) {
    this.#following = following
    makeAutoObservable(this, { order: observableRef }, { autoBind: true })
  }

  get isOutOfTouch(): boolean {
    return this.failures >= (this.order ? PATIENCE : 1)
  }

  /** Loads the order at once. An answer that is still on its way no longer counts. */
  start(): void {
    this.stop()
    if (!this.order) this.failures = 0
    const { ask, onOrder, ...pace } = this.#following
    let isCurrent = true
    const stopPolling = poll(async () => {
      const reply = await guarded(ask)
      if (!isCurrent) return true
      runInAction(() => {
        this.failures = reply.ok ? 0 : this.failures + 1
        if (reply.ok) this.order = reply.value
        else this.message = reply.message
      })
      return reply.ok && !(await onOrder(reply.value))
    }, pace)
    this.#stop = () => {
      isCurrent = false
      stopPolling()
    }
  }

  stop(): void {
    this.#stop?.()
  }
}
