import { debug } from '~/platform/debug'
import { request } from '~/platform/request'
import { settings } from '~/platform/settings'
import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import { readReply } from './readReply'
import type { Reply } from './reply'

/** The backend's older endpoint, which knows no session. */
export const RestAPI = {
  async execute<M extends MethodName>(
    method: M,
    asked: RequestOf<M>,
    url = `${settings.backendUrl}api/v1`,
  ): Promise<Reply<ResultOf<M>>> {
    return readReply(method, await request({ url, body: { method, param: JSON.stringify(asked) } }))
  },

  /** The same, for methods that decode their parameters twice. */
  async invoke<M extends MethodName>(
    method: M,
    asked: RequestOf<M>,
    url = `${settings.backendUrl}api/v1`,
  ): Promise<Reply<ResultOf<M>>> {
    return readReply(method, await request({ url, body: { method, param: encodeURIComponent(JSON.stringify(asked)) } }))
  },
}

/** Asks the former backend, which knows no session either. No page calls this, so no setting holds its address. */
export const executeCar = <M extends MethodName>(address: string, method: M, asked: RequestOf<M>) =>
  RestAPI.execute(method, asked, `${address}api/v2`)

/** A developer's check: searches a destination through the proxy at `address`, and writes the answer to the console. */
export const test = async (address: string): Promise<void> =>
  debug(await executeCar(address, 'QelApi.Hotel.SearchKeyword', { Keyword: '上海' }))
