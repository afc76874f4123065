import { type HttpAnswer, request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { parseAnswer } from '~/services/core/backend/readReply'
import { answered, type Reply, refused } from '~/services/core/backend/reply'

const general = '操作失败，请稍后重试'

/** A server that breaks may answer with a page or a stack trace: only a short plain sentence is for the user. */
const sentence = (text: string): string => (/^[^<>{}\r\n]{1,80}$/.test(text.trim()) ? text.trim() : general)

function messageOf(method: string, { status, text }: HttpAnswer): string {
  if (status === 401) return '会话超时，请重新登录'
  if (status === 403) return 'Permission denied.'
  if (status === 404) return `404: ${method}`
  return sentence(text)
}

/** One call of the expense system. HTTP 204 is a success with nothing in it; a failure's `code` is the HTTP status. */
export async function post<T>(method: string, param: object | null, token: string): Promise<Reply<T>> {
  const answer = await request({
    url: `${settings.backendUrl}tolmex/invoke/`,
    body: { token, method, param: JSON.stringify(param) },
  })
  if (!answer) return { ok: false, failure: 'unreachable', message: '无法连接到服务器' }
  if (answer.status === 204) return answered(undefined as T)
  if (answer.status !== 200) return { ...refused(messageOf(method, answer)), code: answer.status }
  const body = parseAnswer<{ code?: number; msg?: string }>(answer.text)
  if (!body || typeof body !== 'object') return refused(general)
  if (body.code === -1) return refused(body.msg || general)
  return answered(body as T)
}
