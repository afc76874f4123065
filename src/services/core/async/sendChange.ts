import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { lookFor } from './lookFor'

/**
 * Sends what only changes a state, such as a decision or a cancellation. After every failure `look` reads the record
 * again: where it shows the change, that has arrived, by this try or by one before.
 */
export async function sendChange<T>(
  post: () => Promise<Reply<T>>,
  look: () => Promise<boolean>,
  tappedAt = Date.now(),
): Promise<Reply<T | undefined>> {
  const reply = await post()
  if (reply.ok || reply.failure === 'signed-out') return reply
  if (reply.failure === 'refused') return (await look()) ? answered(undefined) : reply
  return mapReply(await lookFor(async () => answered((await look()) || undefined), tappedAt), () => undefined)
}
