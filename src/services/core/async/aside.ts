import type { Reply } from '~/services/core/backend/reply'
import { within } from './within'

/** What stands at the side of a page or request: nothing where it fails, or takes longer than anybody would wait for it. */
export async function aside<T>(question: Promise<Reply<T>>): Promise<T | undefined> {
  const reply = await within(5000, question)
  return reply?.ok ? reply.value : undefined
}
