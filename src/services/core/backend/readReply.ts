import { dropNullEntries, type HttpAnswer, parseJson } from '~/platform/request'
import type { MethodName, ResultOf } from '~/services/methods'
import { mayOmitCode } from '~/services/methods/mayOmitCode'
import { owedResults } from '~/services/methods/owedResults'
import { type Failed, NO_REASON, type Reply, refused, unreachable } from './reply'

/** The envelope of every answer. The account services spell it in small letters. */
interface Envelope {
  Code?: number | string
  Msg?: string
  code?: number | string
  msg?: string
  Result?: unknown
  Data?: unknown
  RowCount?: number
  IsTokenExpired?: boolean
}

const SIGNED_OUT = '登录信息已过期，请重新登录'

const isEmpty = (value: unknown) => value === undefined || value === null || value === ''

/** Some methods answer in `Data`, some beside `Code`, some in two places; nothing when the envelope is all there is. */
function answerIn({ Code, Msg, code, msg, Result, Data, RowCount, IsTokenExpired, ...beside }: Envelope): unknown {
  const inside = isEmpty(Data) ? Result : Data
  const hasMore = Object.keys(beside).length > 0
  if (isEmpty(inside)) return hasMore ? beside : undefined
  if (!hasMore || typeof inside !== 'object' || Array.isArray(inside)) return inside
  const stated = Object.entries(inside as object).filter(([name, value]) => !(isEmpty(value) && name in beside))
  return { ...beside, ...Object.fromEntries(stated) }
}

/** What a server has written as JSON, without null entries in its lists. */
export const parseAnswer = <T>(text: string): T | undefined => dropNullEntries(parseJson<T>(text))

/** A message may say why the result is missing. */
export function withoutResult(owed: 'record' | 'outcome', message: string): Failed {
  if (message && !/成功|success|^ok$/i.test(message)) return refused(message)
  return owed === 'record' ? refused('未找到相关数据') : { ...unreachable, message: '服务器未返回数据，请稍后重试' }
}

/** Whether an answer is a success that does not say so: the order system may answer a booking with the order alone. */
const isTacitSuccess = (method: MethodName, body: Envelope): boolean =>
  mayOmitCode.includes(method) ? !Object.values(body).every(isEmpty) : 'SOShortNr' in body && Boolean(body.SOShortNr)

const isOwing = (method: MethodName): method is keyof typeof owedResults => method in owedResults

/** Codes of people, telephone and document numbers are compared, masked and sent again as texts. */
const textFields = [
  'AccountCode AccountNo ApplicantUserCode BookerID PassengerCode PersonCode TeamHeadUserCode UserCode',
  'ApproveUserPhone BindAccountPhone ContactMobile ContactPhone DriverContactMobile driverPhone Mobile Phone Tel',
  'CertNr Value',
]
const wholeNumber = new RegExp(`"(${textFields.join(' ').replaceAll(' ', '|')})":\\s*(\\d+)(?=\\s*[,}])`, 'g')

/** Turns an HTTP answer into a reply; success is `Code` 0 with the result that the method owes. */
export function readReply<M extends MethodName>(method: M, answer: HttpAnswer | undefined): Reply<ResultOf<M>> {
  const body = answer && parseJson<Envelope>(answer.text.replace(wholeNumber, '"$1":"$2"'))
  if (!body || typeof body !== 'object') return unreachable
  if (answer.status === 500 && body.IsTokenExpired) return { ok: false, failure: 'signed-out', message: SIGNED_OUT }
  // The account services answer 429, and say why, when they are asked too often.
  if (!answer.ok && answer.status !== 429) return unreachable
  const said = body.Code ?? body.code ?? (isTacitSuccess(method, body) ? 0 : undefined)
  const code = Number.parseFloat(String(said))
  const message = body.Msg ?? body.msg ?? ''
  const found = dropNullEntries(answerIn(body))
  if (answer.ok && code === 0) {
    if (found === undefined && isOwing(method)) return withoutResult(owedResults[method], message)
    const value = found ?? {}
    const rowCount = body.RowCount || (value as { RowCount?: number }).RowCount || 0
    return { ok: true, value: value as ResultOf<M>, rowCount, message, serverDate: answer.header('date') ?? undefined }
  }
  return {
    ok: false,
    failure: code === -2 ? 'signed-out' : 'refused',
    code: Number.isNaN(code) ? undefined : code,
    message: message || (code === -2 ? SIGNED_OUT : NO_REASON),
    details: found,
  }
}
