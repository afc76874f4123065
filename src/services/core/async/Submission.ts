import { makeAutoObservable, runInAction } from 'mobx'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import type { Answered, Reply } from '~/services/core/backend/reply'

/**
 * Something the user sends: one run at a time, under a mask that ends in every case. A failure says why and leaves the
 * form as it was; only a success gives a value.
 */
export class Submission {
  isRunning = false
  readonly #tell: (message: string) => unknown

  /** A reason that takes longer to read than a toast stands goes into a dialog. */
  constructor(tell: (message: string) => unknown = (title) => showToast({ title })) {
    this.#tell = tell
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async run<T>(title: string, send: () => Promise<Reply<T>>): Promise<Answered<T> | undefined> {
    if (this.isRunning) return undefined
    this.isRunning = true
    showLoading({ title })
    try {
      const reply = await send()
      hideLoading()
      if (reply.ok) return reply
      // The end of a session speaks for itself.
      if (reply.failure !== 'signed-out') this.#tell(reply.message)
      return undefined
    } catch (problem) {
      hideLoading()
      showToast({ title: '操作失败，请稍后重试' })
      throw problem
    } finally {
      runInAction(() => {
        this.isRunning = false
      })
    }
  }
}
