import { type HttpAnswer, parseJson, request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { endSession, refuseSession } from './endSession'
import type { MethodName, RequestOf, ResultOf } from './methods'
import { type Reply, unreachable } from './reply'
import { sessionState } from './sessionState'

/** The envelope of every answer; some methods put theirs into `Data`, the account services spell it in small letters. */
interface BackendReply {
  Code?: number | string
  Msg?: string
  code?: number | string
  msg?: string
  Result?: unknown
  Data?: unknown
  RowCount?: number
  IsTokenExpired?: boolean
}

/** What a call that changes data says of itself; the client makes the operation log of it. */
export interface OperationLogFields {
  operationLogRemark?: string
  operationLogAction?: string
  operationLogBusinessType?: string
  operationLogBusinessNo?: string
}

export interface CallOptions {
  /** Speaks for an account that is not signed in yet, between its login and its record. */
  token?: string
}

interface StoredAccount {
  Account: string
  EmpName: string
  MyInfo?: { Result?: { Company?: { CompanyCode: string } } }
}

function withOperationLog(method: string, asked: OperationLogFields): object {
  if (!asked.operationLogRemark && !asked.operationLogAction) return asked
  const account = storage.get<StoredAccount>('QELACCOUNTINFOv1')
  const company = account?.MyInfo?.Result?.Company
  return {
    ...asked,
    operationLog: {
      userCode: account && company ? account.Account : '用户编号',
      userName: account && company ? account.EmpName : '用户姓名',
      companyCode: company ? company.CompanyCode : '公司编号',
      source: method,
      remark: asked.operationLogRemark,
      action: asked.operationLogAction,
      businessType: `[h5]${asked.operationLogBusinessType ?? ''}`,
      businessNo: asked.operationLogBusinessNo,
    },
  }
}

const isEmpty = (value: unknown) => value === undefined || value === null || value === ''

/** Turns an HTTP answer into a reply; success is `Code` 0 alone. */
export function readReply<T>(answer: HttpAnswer | undefined): Reply<T> {
  const body = answer && parseJson<BackendReply>(answer.text)
  if (!body || typeof body !== 'object' || (!answer.ok && answer.status !== 429)) return unreachable
  const code = Number(body.Code ?? body.code ?? Number.NaN)
  const message = body.Msg ?? body.msg ?? ''
  if (answer.ok && code === 0) {
    return {
      ok: true,
      value: (isEmpty(body.Data) ? body.Result : body.Data) as T,
      rowCount: body.RowCount ?? 0,
      message,
    }
  }
  return {
    ok: false,
    failure: code === -2 ? 'signed-out' : 'refused',
    code: Number.isNaN(code) ? undefined : code,
    message: message || '操作失败，请稍后重试',
  }
}

async function post(path: string, body: Record<string, string>, { token }: CallOptions) {
  const sentToken = token ?? sessionState.token
  const account = sessionState.account
  const answer = await request({
    url: settings.backendUrl + path,
    headers: { Authorization: `Bearer ${sentToken}`, source: 'qel5' },
    body,
  })
  // A late answer must not touch a session that began after its question was sent.
  const isOurs = token === undefined && sessionState.account === account && sessionState.token !== ''
  return { answer, sentToken, isOurs }
}

/** The main backend client: every method of the table, with the session's token and the reactions to its end. */
export const ServingClient = {
  async execute<M extends MethodName>(
    method: M,
    asked: RequestOf<M> & OperationLogFields,
    options: CallOptions = {},
  ): Promise<Reply<ResultOf<M>>> {
    const param = JSON.stringify(withOperationLog(method, asked))
    const { answer, sentToken, isOurs } = await post('api/v2', { method, param }, options)
    if (answer?.status === 500 && parseJson<BackendReply>(answer.text)?.IsTokenExpired) {
      if (isOurs) endSession(sentToken)
      return unreachable
    }
    const reply = readReply<ResultOf<M>>(answer)
    const renewed = answer?.header('token')
    if (renewed && isOurs) sessionState.token = renewed
    if (!reply.ok && reply.failure === 'signed-out' && isOurs) refuseSession(sentToken, reply.message)
    return reply
  },
}

/** The account services: sign-in, codes and person records. */
export const NodeService = {
  async execute<M extends MethodName & `services/${string}`>(
    path: M,
    asked: RequestOf<M>,
    options: CallOptions = {},
  ): Promise<Reply<ResultOf<M>>> {
    const { answer } = await post(path, { param: JSON.stringify(asked) }, options)
    return readReply<ResultOf<M>>(answer)
  },
}
