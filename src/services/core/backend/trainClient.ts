import { request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { sessionState } from '~/services/core/session/sessionState'
import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import { readReply } from './readReply'
import type { Reply } from './reply'

/**
 * The client of the train pages: the main endpoint by plainer rules. It names no source, writes no operation log, and
 * leaves the session alone, also when the backend refuses it.
 */
export const trainClient = {
  async execute<M extends MethodName>(method: M, asked: RequestOf<M>): Promise<Reply<ResultOf<M>>> {
    const answer = await request({
      url: `${settings.backendUrl}api/v2`,
      headers: { Authorization: `Bearer ${sessionState.token}` },
      body: { method, param: JSON.stringify(asked) },
    })
    const reply = readReply(method, answer)
    return reply.ok || reply.failure !== 'signed-out' ? reply : { ...reply, failure: 'refused' }
  },
}
