import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import { refuse } from '../rules/refuse'
import type { Person, World } from '../world/World'

export interface Envelope {
  Code: number
  Msg: string
  Result: unknown
  RowCount?: number
}

declare const answered: unique symbol
/** Only `ok` makes one, so that the compiler compares every field of an answer with the table of methods. */
export interface Answer<M extends MethodName> extends Envelope {
  [answered]: M
}

interface More {
  message?: string
  rowCount?: number
  /** The result's fields also stand at the top, where some callers read them. */
  isAlsoBeside?: boolean
  /** A few methods answer in `Data`. */
  isData?: boolean
}

interface Context<M extends MethodName, Caller> {
  world: World
  caller: Caller
  ok(result: ResultOf<M>, more?: More): Answer<M>
  refuse: typeof refuse
}

type Handle<M extends MethodName, Caller> = (request: RequestOf<M>, context: Context<M, Caller>) => Answer<M>
interface Method {
  isOpen: boolean
  handle: (request: never, context: never) => Envelope
}

const methods = new Map<string, Method>()

/** Writes a method that only a signed-in account may call. */
export function answer<M extends MethodName>(name: M, handle: Handle<M, Person>): void {
  add(name, { isOpen: false, handle })
}

function add(name: string, method: Method): void {
  if (methods.has(name)) throw new Error(`${name} is written twice`)
  methods.set(name, method)
}

/** Writes a method that does without a token: sign-in, registration, logs. */
export function answerAnybody<M extends MethodName>(name: M, handle: Handle<M, Person | undefined>): void {
  add(name, { isOpen: true, handle })
}

export const isWritten = (name: string): boolean => methods.has(name)

function ok(
  result: unknown,
  { message = '', rowCount = 0, isAlsoBeside = false, isData = false }: More = {},
): Envelope {
  return {
    ...(isAlsoBeside && (result as object)),
    Code: 0,
    Msg: message,
    Result: isData ? null : result,
    ...(isData && { Data: result }),
    RowCount: rowCount,
  }
}

/** These ask about somebody else by the name that all others give the caller. */
const aboutOthers = ['QelApi.CRM.StaffByCondition', 'QelApi.CRM.CreateAccessToken']

/** Callers speak for themselves and their company, or for their account in another one. */
function checkSpeaker(world: World, name: string, request: object, caller: Person): void {
  const { UserCode, OperatorUserCode } = request as { UserCode?: string | null; OperatorUserCode?: string | null }
  for (const code of [UserCode, OperatorUserCode])
    if (code && !aboutOthers.includes(name) && world.persons.get(code)?.phone !== caller.phone)
      refuse('无权以其他账号操作', `${caller.userCode} calls for ${code}`)
  const { CompanyCode } = request as { CompanyCode?: string | null }
  const isOwn = ({ phone, company }: Person) => phone === caller.phone && company === CompanyCode
  if (world.companies.has(CompanyCode ?? '') && ![...world.persons.values()].some(isOwn))
    refuse('无权查看该公司的数据', `${caller.userCode} asks about ${CompanyCode}`)
}

/** Runs a method for a caller; what it refuses is thrown as a `Refusal`. */
export function call(world: World, name: string, request: object, caller: Person | undefined): Envelope {
  const method = methods.get(name)
  if (!method) return refuse(`接口尚未提供：${name}`, 'nobody has written this method yet')
  if (!caller && !method.isOpen) return refuse('登录信息已失效，请重新登录', 'no valid token', -2)
  if (caller && !method.isOpen) checkSpeaker(world, name, request, caller)
  return method.handle(request as never, { world, caller, ok, refuse } as never)
}

/** Reads posted JSON; keys are found without regard to case, the last one wins. */
export function readPosted(text: string): object {
  return JSON.parse(text, (_, value: unknown) =>
    typeof value === 'object' && value !== null && !Array.isArray(value) ? anyCase(value) : value,
  )
}

function anyCase(record: object): object {
  const names = new Map(Object.keys(record).map((key) => [key.toLowerCase(), key]))
  const own = (key: string | symbol) => (typeof key === 'string' ? (names.get(key.toLowerCase()) ?? key) : key)
  return new Proxy(record, {
    get: (target, key) => Reflect.get(target, own(key)),
    has: (target, key) => Reflect.has(target, own(key)),
  })
}
