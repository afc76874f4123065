import { makeAutoObservable, runInAction } from 'mobx'
import { isLeaving } from '~/platform/navigation'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { type Answered, guarded, type Reply } from '~/services/core/backend/reply'

/**
 * Something the user sends: one run at a time, under a mask that ends in every case. A failure says why and leaves the
 * form as it was; only a success gives a value.
 */
export class Submission {
  isRunning = false
  #hasSucceeded = false
  readonly #tell: (message: string) => unknown

  /** A reason that takes longer to read than a toast stands goes into a dialog. */
  constructor(tell: (message: string) => unknown = (title) => showToast({ title })) {
    this.#tell = tell
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async run<T>(title: string, send: () => Promise<Reply<T>>): Promise<Answered<T> | undefined> {
    // A form that has been sent stays on the screen, with its button, until the next page is there.
    if (this.isRunning || (this.#hasSucceeded && isLeaving())) return undefined
    this.isRunning = true
    showLoading({ title })
    const reply = await guarded(send)
    hideLoading()
    this.#hasSucceeded = reply.ok
    runInAction(() => {
      this.isRunning = false
    })
    if (reply.ok) return reply
    // An ended session shows a message of its own, and who has given up knows it.
    if (reply.failure !== 'signed-out' && reply.message) this.#tell(reply.message)
    return undefined
  }
}
