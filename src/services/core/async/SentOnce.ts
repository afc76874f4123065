import { showModal, showNotice } from '~/platform/dialog'
import { hideLoading, loadingTitle, showLoading } from '~/platform/overlay'
import { guarded, type Reply, refused } from '~/services/core/backend/reply'
import { isFound, lookFor } from './lookFor'

type Find<Made> = () => Promise<Reply<Made | undefined>>

interface Sending {
  /** When the user tapped. */
  tappedAt?: number
  /** Whether to send again what may have arrived. */
  ask?: () => Promise<boolean>
  /** Where an earlier try turns out to have succeeded, the page keeps what was corrected since: the next tap sends it. */
  staysOpen?: boolean
}

/** The user knows how it has ended: there is nothing to tell. */
const givenUp = refused('')

/** Shows a dialog in the place of the mask. */
async function inFront<T>(show: () => Promise<T>): Promise<T> {
  const title = loadingTitle()
  hideLoading()
  const answer = await show()
  if (title) showLoading({ title })
  return answer
}

/** Whether to send again what may have arrived. */
export const askAgain = () =>
  showModal({
    title: '上一次提交可能已经成功',
    content: '没有查到它的结果，请先查看，以免重复提交。',
    confirmText: '仍要提交',
  })

/**
 * A request that must not arrive twice. When a try stays without an answer, what it may have made is looked for. The next
 * try looks again, and sends nothing without a yes.
 */
export class SentOnce {
  #lost?: { find: Find<unknown>; form?: string }

  /** `find` looks for what a try has made that was sent before this page was opened, and stayed without an answer. */
  constructor(find?: Find<unknown>) {
    if (find) this.#lost = { find }
  }

  /** A try has stayed without an answer, and nothing was found of it so far: it may have arrived all the same. */
  get isInDoubt(): boolean {
    return this.#lost !== undefined
  }

  /**
   * `form` is what the user has entered and may correct between two tries: nothing that changes by itself; undefined where
   * there is none. `find` answers what `post` has made, in the place of the lost answer; undefined for nothing.
   */
  async send<Made>(
    form: unknown,
    post: () => Promise<Reply<Made>>,
    find: Find<Made>,
    { tappedAt = Date.now(), ask = askAgain, staysOpen }: Sending = {},
  ): Promise<Reply<Made>> {
    const entered = JSON.stringify(form)
    const lost = this.#lost as { find: Find<Made>; form?: string } | undefined
    if (lost) {
      const found = await guarded(lost.find)
      if (isFound(found)) {
        this.#lost = undefined
        if (lost.form === entered) return found
        await inFront(() => showNotice('上一次提交已经成功，之后的修改没有提交。'))
        return staysOpen ? givenUp : found
      }
      if (!found.ok && found.failure !== 'refused') return found
      if (!(await inFront(ask))) return givenUp
    }
    const reply = await post()
    if (reply.ok) this.#lost = undefined
    if (reply.ok || reply.failure !== 'unreachable') return reply
    this.#lost = { find, form: entered }
    const found = await lookFor(find, tappedAt)
    if (found.ok) this.#lost = undefined
    return found
  }
}
