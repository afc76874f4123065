import { request } from '~/platform/request'
import { parseAnswer } from '~/services/core/backend/readReply'
import { sessionState } from '~/services/core/session/sessionState'
import { chinaNow } from '~/services/core/values/dates'

interface ServingAccess {
  url: string
  appKey: string
  /** 16 characters: the key of the body. */
  appSecret: string
  /** The initialization vector of the encryption: 16 bytes. */
  vector: Uint8Array<ArrayBuffer>
}

/** The servings endpoint, whose questions travel encrypted. The app in its own host asks the main endpoint instead. */
export class EncryptedServingClient {
  readonly #access: ServingAccess

  constructor(access: ServingAccess) {
    this.#access = access
  }

  async encrypt(asked: object): Promise<string> {
    const { appSecret, vector } = this.#access
    const text = new TextEncoder()
    const key = await crypto.subtle.importKey('raw', text.encode(appSecret), 'AES-CBC', false, ['encrypt'])
    const body = await crypto.subtle.encrypt({ name: 'AES-CBC', iv: vector }, key, text.encode(JSON.stringify(asked)))
    return btoa(Array.from(new Uint8Array(body), (byte) => String.fromCharCode(byte)).join(''))
  }

  /** The answer's body, also that of a failure that the endpoint explains; on request with the endpoint's time. */
  async invokeAsync<T>(method: string, asked: object = {}, sessionId?: string, hasDate = false): Promise<T> {
    const { url, appKey } = this.#access
    const query = new URLSearchParams({ app_key: appKey, method, ...(sessionId && { session_id: sessionId }) })
    const answer = await request({
      url: `${url}?${query}`,
      headers: {
        'Content-Type': 'application/x-www-form-urlencoded',
        Authorization: `Bearer ${sessionState.token}`,
      },
      body: await this.encrypt(asked),
    })
    const body = answer && [200, 500].includes(answer.status) ? parseAnswer<T>(answer.text) : undefined
    if (body === undefined) throw new Error('Failed to fetch')
    return hasDate
      ? {
          ...body,
          serverDate: chinaNow(Date.parse(answer?.header('date') ?? '') || Date.now()).format('YYYY-MM-DD HH:mm:ss'),
        }
      : body
  }
}
