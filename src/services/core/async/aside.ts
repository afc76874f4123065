import type { Reply } from '~/services/core/backend/reply'
import { within } from './within'

/** Nobody waits longer than this for what a page or request can do without. */
export const PATIENCE = 5000

/** What stands at the side of a page or request: nothing where it fails, or takes longer than anybody would wait for it. */
export async function aside<T>(question: Promise<Reply<T>>): Promise<T | undefined> {
  const reply = await within(PATIENCE, question)
  return reply?.ok ? reply.value : undefined
}
