import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import type { Reply } from './reply'
import { type CallOptions, type NodePath, NodeService, type OperationLogFields, ServingClient } from './ServingClient'

type Asked<M extends MethodName> = RequestOf<M> extends string ? RequestOf<M> : RequestOf<M> & OperationLogFields
type Facade<T extends Record<string, MethodName>> = {
  readonly [K in keyof T]: (asked: Asked<T[K]>, options?: CallOptions) => Promise<Reply<ResultOf<T[K]>>>
}

const isNodePath = (method: MethodName): method is NodePath => /^(services|invoice)\//.test(method)

/**
 * The methods of one business area under the names that pages call them by. It decides nothing. The train pages hand
 * over their own client.
 */
export function facade<T extends Record<string, MethodName>>(
  methods: T,
  client: Pick<typeof ServingClient, 'execute'> = ServingClient,
): Facade<T> {
  const calls = Object.entries(methods).map(([name, method]) => [
    name,
    (asked: never, options?: CallOptions) =>
      isNodePath(method) ? NodeService.execute(method, asked, options) : client.execute(method, asked, options),
  ])
  return Object.fromEntries(calls) as Facade<T>
}
