import { loadingTitle, showLoading } from '~/platform/overlay'
import { type Failed, guarded, type Reply, unreachable } from '~/services/core/backend/reply'
import { within } from './within'

/** So long after the tap a backend may still be at work on what it was sent: seats take their time. */
const PATIENCE = 20_000
const PAUSE = 2000
const ONE_LOOK = 5000

/** What is said wherever nobody knows what became of a request. */
export const unknownOutcome: Failed = { ...unreachable, message: '未收到结果，可能已经成功，请先查看再重试' }

/**
 * Looks for what a request without an answer has made. While nothing is found or the backend is out of reach, it looks
 * again; a refusal ends it, since a look may be a login, of which only so many may fail.
 */
export async function lookFor<Found>(
  find: () => Promise<Reply<Found | undefined>>,
  tappedAt: number,
): Promise<Reply<Found | undefined>> {
  const title = loadingTitle()
  if (title) showLoading({ title: '正在确认结果...' })
  try {
    for (;;) {
      const reply = (await within(ONE_LOOK, guarded(find))) ?? unreachable
      const isKnown = reply.ok ? reply.value !== undefined : reply.failure !== 'unreachable'
      if (isKnown || Date.now() + PAUSE > tappedAt + PATIENCE) return reply
      await new Promise((resolve) => setTimeout(resolve, PAUSE))
    }
  } finally {
    if (title) showLoading({ title })
  }
}
