import { isShown, onShow } from '~/platform/visibility'
import { type Failed, unreadable } from '~/services/core/backend/reply'

interface PollOptions {
  /** Milliseconds between an answer and the next question. */
  every: number
  /** Questions asked at the most; without it until `ask` says that it is done. */
  limit?: number
  /** Called when the limit is reached without an end. */
  onLimit?: () => void
  /**
   * Called when `ask` has thrown: the asking ends with this failure. Without this function the problem is logged and
   * the asking goes on.
   */
  onFailure?: (failure: Failed) => void
}

/**
 * Asks again and again until `ask` answers true: never two questions at once, none while the page is hidden.
 * Returns the way to stop, which whoever starts it calls when the page closes.
 */
export function poll(
  ask: () => Promise<boolean>,
  { every, limit = Number.POSITIVE_INFINITY, onLimit, onFailure }: PollOptions,
): () => void {
  let asked = 0
  let isOver = false
  let timer: ReturnType<typeof setTimeout> | undefined
  let stopWaiting: (() => void) | undefined

  const stop = () => {
    isOver = true
    clearTimeout(timer)
    stopWaiting?.()
  }

  const next = async (): Promise<void> => {
    if (isOver) return
    if (!isShown()) {
      stopWaiting = onShow(() => {
        stopWaiting?.()
        void next()
      })
      return
    }
    asked++
    let isDone = false
    try {
      isDone = await ask()
    } catch (problem) {
      const failure = unreadable(problem)
      if (onFailure && !isOver) {
        stop()
        onFailure(failure)
      }
    }
    if (isOver) return
    if (isDone) return stop()
    if (asked >= limit) {
      stop()
      onLimit?.()
      return
    }
    timer = setTimeout(() => void next(), every)
  }

  void next()
  return stop
}
