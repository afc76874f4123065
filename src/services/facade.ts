import type { MethodName, RequestOf, ResultOf } from './methods'
import type { Reply } from './reply'
import { type OperationLogFields, ServingClient } from './ServingClient'

type Facade<T extends Record<string, MethodName>> = {
  readonly [K in keyof T]: (asked: RequestOf<T[K]> & OperationLogFields) => Promise<Reply<ResultOf<T[K]>>>
}

/** The methods of one business area under the names that pages call them by. It decides nothing. */
export function facade<T extends Record<string, MethodName>>(methods: T): Facade<T> {
  const calls = Object.entries(methods).map(([name, method]) => [
    name,
    (asked: RequestOf<MethodName>) => ServingClient.execute(method, asked),
  ])
  return Object.fromEntries(calls) as Facade<T>
}
