import { afterDrawing } from '~/platform/afterDrawing'
import type { Reply } from '~/services/core/backend/reply'
import { type OperationLogFields, ServingClient } from '~/services/core/backend/ServingClient'
import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import { Log } from './Log'

/** A search or a price check: the log of user actions keeps what was looked for, once the answer is drawn. */
export const loggedSearch =
  <M extends MethodName>(method: M, businessType: string) =>
  async (asked: RequestOf<M> & OperationLogFields): Promise<Reply<ResultOf<M>>> => {
    const reply = await ServingClient.execute(method, asked)
    if (reply.ok || reply.failure === 'refused') afterDrawing(() => Log.logAdd(businessType, '查询', method, asked))
    return reply
  }
