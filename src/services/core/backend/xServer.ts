import { gunzip } from '~/platform/gunzip'
import { request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { sessionState } from '~/services/core/session/sessionState'
import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import { parseAnswer } from './readReply'
import { type Reply, refused, unreachable } from './reply'

/** The shopping proxy, whose answers come packed. A refusal carries their `Status` as its `code`. */
export const xServer = {
  /** `url` tells the proxy whom to ask. */
  async execute<M extends MethodName>(method: M, asked: RequestOf<M>, url = ''): Promise<Reply<ResultOf<M>>> {
    const answer = await request({
      url: `${settings.backendUrl}api/xserver`,
      headers: { Authorization: `Bearer ${sessionState.token}` },
      body: { method, param: JSON.stringify(asked), url },
    })
    if (!answer?.ok) return unreachable
    const text = await gunzip(answer.text).catch(() => '')
    const body = parseAnswer<{ Status?: number | string; Msg?: string }>(text)
    if (!body) return unreachable
    // Some of its methods write the status as a text.
    const code = Number(body.Status ?? 0)
    if (code !== 0) return { ...refused(body.Msg || '操作失败，请稍后重试'), code }
    return { ok: true, value: body as ResultOf<M>, rowCount: 0, message: body.Msg ?? '' }
  },
}
