import { type RequestOptions, request } from '~/platform/request'
import { parseAnswer } from '~/services/core/backend/readReply'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'

/** The destination service lies outside: it knows no session and answers bare lists. */
export async function askDestinations<Entry>(
  url: string,
  query: Record<string, string>,
  how: Partial<RequestOptions> = { method: 'GET' },
): Promise<Reply<Entry[]>> {
  const answer = await request({ url: `${url}?${new URLSearchParams(query)}`, ...how })
  const list = answer?.ok ? parseAnswer<Entry[]>(answer.text) : undefined
  return Array.isArray(list) ? answered(list.filter(Boolean)) : unreachable
}
