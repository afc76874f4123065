import { request } from '~/platform/request'
import { parseAnswer } from './readReply'
import { answered, type Reply, unreachable } from './reply'

interface ServerReply {
  code: number
  msg?: string
  result?: unknown
  /** The car map's name for it. */
  data?: unknown
}

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null

/**
 * Asks a service beside the backend: destinations, suggestions, the car map. Nested values travel as JSON text. Most
 * answer in an envelope, whose `result` is the value; the lists of suggestions are the value themselves.
 */
export async function invokeServer<T>(
  address: string,
  data: object = {},
  method: 'GET' | 'POST' = 'POST',
): Promise<Reply<T>> {
  const fields = Object.entries(data)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : value])
  const query = new URLSearchParams(fields.map(([name, value]) => [name, String(value)])).toString()
  const answer = await request(
    method === 'POST'
      ? {
          url: address,
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify(Object.fromEntries(fields)),
        }
      : { url: query ? `${address}${address.includes('?') ? '&' : '?'}${query}` : address, method },
  )
  const body = answer?.ok ? parseAnswer<ServerReply | T>(answer.text) : undefined
  if (!isRecord(body)) return { ...unreachable, message: '服务器错误，请稍候重试' }
  if (method === 'GET' && !('code' in body)) return answered(body as T)
  const { code, msg, result, data: beside } = body as ServerReply
  if (String(code) === '0') return answered((result ?? beside) as T)
  return { ok: false, failure: 'refused', code, message: msg || '服务器错误，请稍候重试' }
}
