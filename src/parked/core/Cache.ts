import { request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { parseAnswer } from '~/services/core/backend/readReply'

async function post(url: string, body: Record<string, string>): Promise<unknown> {
  const answer = await request({ url, body })
  return answer?.ok ? parseAnswer(answer.text) : undefined
}

/** Values that the backend keeps under a key of its own choice; nothing after a failure. */
export const Cache = {
  storeKey: (value: string, url = `${settings.backendUrl}api/storeKey`): Promise<unknown> => post(url, { value }),
  getKey: (key: string, url = `${settings.backendUrl}api/takeKey`): Promise<unknown> => post(url, { key }),
}
