import { loadingTitle, showLoading } from '~/platform/overlay'
import { type Answered, type Failed, guarded, type Reply, unreachable } from '~/services/core/backend/reply'
import { within } from './within'

/** How long after the tap a backend may still be at work on what it was sent: seats take their time. */
const PATIENCE = 20_000
const PAUSE = 2000
const ONE_LOOK = 5000

/** What is said wherever nobody knows what became of a request. */
export const unknownOutcome: Failed = { ...unreachable, message: '未收到结果，可能已经成功，请先查看再重试' }

export const isFound = <Found>(reply: Reply<Found | undefined>): reply is Answered<Found> =>
  reply.ok && reply.value !== undefined

/**
 * Looks for what a request without an answer has made, and answers it or that nobody knows. While nothing is found or the
 * backend is out of reach, it looks again. A refusal ends it: a look may be a login, of which only so many may fail.
 */
export async function lookFor<Found>(
  find: () => Promise<Reply<Found | undefined>>,
  tappedAt: number,
): Promise<Reply<Found>> {
  const title = loadingTitle()
  if (title) showLoading({ title: '正在确认结果...' })
  try {
    for (;;) {
      const reply = (await within(ONE_LOOK, guarded(find))) ?? unreachable
      if (isFound(reply) || (!reply.ok && reply.failure === 'signed-out')) return reply
      const isRefused = !reply.ok && reply.failure === 'refused'
      // A clock that was put back meanwhile ends it, too.
      if (isRefused || Math.abs(Date.now() + PAUSE - tappedAt) > PATIENCE) return unknownOutcome
      await new Promise((resolve) => setTimeout(resolve, PAUSE))
    }
  } finally {
    // A message may have taken the mask's place.
    if (title && loadingTitle()) showLoading({ title })
  }
}
