import { parseJson, request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { noteBackendTime } from '~/services/core/session/backendClock'
import { endSession } from '~/services/core/session/endSession'
import { sessionState } from '~/services/core/session/sessionState'
import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import { readReply } from './readReply'
import { answered, type Reply } from './reply'

/** What a call that changes data says of itself; the client makes the operation log of it. */
export interface OperationLogFields {
  operationLogRemark?: string
  operationLogAction?: string
  operationLogBusinessType?: string
  operationLogBusinessNo?: string
}

export interface CallOptions {
  /** The token of an account that is not signed in yet, between its login and its record. */
  token?: string
}

function withOperationLog(method: string, asked: OperationLogFields): object {
  if (!asked.operationLogRemark && !asked.operationLogAction) return asked
  const account = sessionState.record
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

async function post(path: string, body: Record<string, string>, token: string) {
  const answer = await request({
    url: settings.backendUrl + path,
    headers: { Authorization: `Bearer ${token}`, source: 'qel5' },
    body,
  })
  noteBackendTime(answer?.header('date'))
  return answer
}

/** The main backend client: every method of the table, with the session's token and the reactions to its end. */
export const ServingClient = {
  async execute<M extends MethodName>(
    method: M,
    asked: RequestOf<M> & OperationLogFields,
    { token }: CallOptions = {},
  ): Promise<Reply<ResultOf<M>>> {
    const sentToken = token ?? sessionState.token
    const { person } = sessionState
    const answer = await post('api/v2', { method, param: JSON.stringify(withOperationLog(method, asked)) }, sentToken)
    const reply = readReply(method, answer)
    // A late answer must not touch a session that began after its question was sent.
    const isOurs = token === undefined && sessionState.person === person
    if (reply.ok || reply.failure !== 'signed-out') {
      const renewed = answer?.ok && answer.header('token')
      if (renewed && isOurs && sessionState.token) sessionState.token = renewed
      return reply
    }
    // Where the end of the session does not speak for itself, whoever asked does.
    return isOurs && endSession(sentToken, reply.message) ? reply : { ...reply, failure: 'refused' }
  },
}

// These methods may answer a text without an envelope.
const bareAnswers: MethodName[] = ['services/getEncPassword', 'services/getAuthToken', 'services/getPhoneWithToken']

/** A method that is posted to a path of its own. */
export type NodePath = MethodName & `${'services' | 'invoice'}/${string}`

/** The account services (sign-in, codes and person records) and the packing of invoice files. */
export const NodeService = {
  async execute<M extends NodePath>(
    path: M,
    asked: RequestOf<M>,
    { token = sessionState.token }: CallOptions = {},
  ): Promise<Reply<ResultOf<M>>> {
    const answer = await post(path, { param: JSON.stringify(asked) }, token)
    const text = answer?.ok && bareAnswers.includes(path) && parseJson(answer.text)
    const reply = typeof text === 'string' ? answered(text as ResultOf<M>) : readReply(path, answer)
    // These services end no session, so that the page has to say why its user cannot go on.
    return !reply.ok && reply.failure === 'signed-out' ? { ...reply, failure: 'refused' } : reply
  },
}
