import type { IncomingMessage, ServerResponse } from 'node:http'
import { gzipSync } from 'node:zlib'
import { owedResults } from '../../src/services/methods/owedResults'
import type { Handler } from '../files'
import { readBody } from '../readBody'
import { command } from './commands'
import { takeFault } from './faults'
import { call, type Envelope, readPosted } from './methods/answer'
import { Refusal } from './rules/refuse'
import './methods'
import { regionTree } from './offers/areas'
import { settle } from './rules/settle'
import { makeToken, readToken } from './rules/token'
import type { World } from './world/World'
import { worldOf } from './worlds'

const readText = async (request: IncomingMessage) => (await readBody(request)).toString()

function send(response: ServerResponse, body: unknown, status = 200): void {
  response.statusCode = status
  const isText = typeof body === 'string'
  response.setHeader('content-type', isText ? 'text/plain; charset=utf-8' : 'application/json; charset=utf-8')
  response.end(isText ? body : JSON.stringify(body))
}

/** How each endpoint wraps an answer: the method's name in our table and the form of its replies. */
interface Endpoint {
  method(form: URLSearchParams, rest: string): string
  token?(request: IncomingMessage, form: URLSearchParams): string
  answer?(envelope: Envelope): unknown
  /** The HTTP status that ends a session; elsewhere the code -2 does. */
  signedOutStatus?: number
}

const bearer = (request: IncomingMessage) => request.headers.authorization?.replace(/^Bearer /, '') ?? ''
const named = (form: URLSearchParams) => form.get('method') ?? ''

const endpoints: Record<string, Endpoint> = {
  'api/v2': { method: named, token: bearer },
  'api/v1': { method: named },
  'api/xserver': {
    method: named,
    token: bearer,
    answer: ({ Code, Msg, Result }) =>
      gzipSync(JSON.stringify({ Status: Code, Msg, ...(Result as object | null) })).toString('base64'),
  },
  services: { method: (_, rest) => `services/${rest}`, token: bearer },
  'invoice/packFiles': { method: () => 'invoice/packFiles', token: bearer },
  'tolmex/invoke': {
    method: named,
    token: (_, form) => form.get('token') ?? '',
    // This endpoint knows one code for every failure.
    answer: ({ Code, Msg, Result }) => ({ code: Code === 0 ? 0 : -1, msg: Msg, ...(Result as object | null) }),
    signedOutStatus: 401,
  },
}

function readParam(form: URLSearchParams): object {
  const text = form.get('param') || '{}'
  return readPosted(text.startsWith('%') ? decodeURIComponent(text) : text) ?? {}
}

/** Whether a value is an empty list, or a record of nothing but such lists and the counts of their rows. */
const isNothing = (value: unknown, name = ''): boolean =>
  value === null ||
  (value === 0 && /Count$|Qty$|^Total$/.test(name)) ||
  (typeof value === 'object' &&
    !Array.isArray(value) &&
    Object.entries(value).every(([key, part]) => isNothing(part, key)))

/**
 * As many backends do, this one sends null for an empty list, and no result at all where it has found nothing. Only
 * what a method always owes stays: an approval rule that does not exist must not look like one that was lost.
 */
function stingy(method: string, envelope: Envelope): Envelope {
  const sent: Envelope = JSON.parse(
    JSON.stringify(envelope, (_, value) => (Array.isArray(value) && value.length === 0 ? null : value)),
  )
  return isNothing(sent.Result) && !(method in owedResults) ? { Code: sent.Code, Msg: sent.Msg, Result: null } : sent
}

async function answerCall(
  world: World,
  endpoint: Endpoint,
  rest: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const form = new URLSearchParams(await readText(request))
  const method = endpoint.method(form, rest)
  const fault = takeFault(world, method)
  if (fault?.kind === 'hang') return
  if (fault?.kind === 'offline') return void response.destroy()
  if (fault?.kind === 'nonsense') return send(response, '<html>502 Bad Gateway</html>')
  if (fault?.kind === 'expired') return send(response, { IsTokenExpired: true }, 500)
  if (fault?.kind === 'slow') await new Promise((resolve) => setTimeout(resolve, fault.milliseconds ?? 3000))

  const wrap = endpoint.answer ?? ((envelope: Envelope) => envelope)
  try {
    if (fault?.kind === 'refuse') throw new Refusal(fault.message ?? '系统繁忙，请稍后重试', 'a test asked for it')
    if (fault?.kind === 'signed-out') throw new Refusal(fault.message ?? '登录已失效', 'a test asked for it', -2)
    const token = endpoint.token?.(request, form)
    const session = token ? readToken(world, token) : undefined
    const envelope = call(world, method, readParam(form), session?.person)
    if (session?.isOld) response.setHeader('token', makeToken(world, session.person))
    send(response, wrap(stingy(method, envelope)))
  } catch (problem) {
    if (!(problem instanceof Refusal)) {
      console.error(`[backend] ${method} broke:`, problem)
      return send(response, wrap({ Code: -1, Msg: '系统异常，请稍后重试', Result: null }))
    }
    const { message, reason, code, httpStatus } = problem
    console.log(`[backend] ${method} refused: ${message}${reason && ` (${reason})`}`)
    if (code === -2 && endpoint.signedOutStatus) send(response, message, endpoint.signedOutStatus)
    else if (httpStatus === 200) send(response, wrap({ Code: code, Msg: message, Result: null }))
    else send(response, { code, msg: message }, httpStatus)
  }
}

/** Everything under "/backend/": the endpoints that the client calls, and the commands of tests. */
export function backend(): Handler {
  return async (request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://backend')
    const path = pathname.replace(/^\/|\/$/g, '')
    const world = worldOf(request)
    settle(world)
    response.setHeader('date', new Date(world.now).toUTCString())
    // A packaged client comes from another origin.
    response.setHeader('access-control-allow-origin', '*')
    response.setHeader('access-control-allow-headers', 'authorization, content-type, source')
    response.setHeader('access-control-expose-headers', 'token, date')
    if (request.method === 'OPTIONS') return response.end()

    if (path === 'command') {
      try {
        return send(response, (await command(request, JSON.parse(await readText(request)))) ?? null)
      } catch (problem) {
        return send(response, String(problem), 400)
      }
    }
    if (path === 'checkUpdateForApp') return send(response, world.version)
    if (path === 'destination/region') return send(response, regionTree())
    if (path.startsWith('invoice/download/')) {
      const files = world.invoiceArchives.get(path.slice('invoice/download/'.length))
      // The list of its files stands for an archive.
      return files ? send(response, files.join('\n')) : send(response, '文件不存在', 404)
    }
    const [name = '', rest = ''] = path.startsWith('services/') ? ['services', path.slice(9)] : [path]
    const endpoint = endpoints[name]
    if (!endpoint) return send(response, { Code: -1, Msg: `接口尚未提供：${path}` }, 404)
    return answerCall(world, endpoint, rest, request, response)
  }
}
