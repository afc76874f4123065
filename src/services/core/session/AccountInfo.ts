import { storage } from '~/platform/storage'
import { newGuid } from '~/services/core/values/Guid'
import type { AccountRecord } from '~/services/methods/account'
import { backendTime } from './backendClock'
import { endSession, isLoginPage } from './endSession'
import { sessionState } from './sessionState'

interface TokenPayload {
  /** Seconds since 1970; a token without it never expires. */
  exp?: number
}

/** What a token says of itself; nothing when it is none. */
export function getPayload(token: string): TokenPayload | undefined {
  try {
    const bytes = Uint8Array.from(
      atob((token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/')),
      (character) => character.charCodeAt(0),
    )
    return JSON.parse(new TextDecoder().decode(bytes)) as TokenPayload
  } catch {
    return undefined
  }
}

/** Also true without a token, and for a text that is none. */
export function isTokenExpires(token: string): boolean {
  const payload = token && getPayload(token)
  return !payload || backendTime() > (payload.exp ?? Number.POSITIVE_INFINITY) * 1000
}

/** A record is stored, whatever has become of its token. */
export const isExists = (): boolean => sessionState.record !== undefined

export const getRefreshToken = (): string => storage.get<string>('QELREFRESHACCOUNTTOKEN', '') ?? ''
export const setRefreshToken = (token: string): void => storage.set('QELREFRESHACCOUNTTOKEN', token)

/** The session of the signed-in user, as pages ask for it. */
export const AccountInfo = {
  /**
   * The signed-in user; nothing when there is none. A session that has run out leads to the login page, unless
   * `redirect` is false; a page without any session has to see to that itself.
   */
  getUserInfo(redirect = true): AccountRecord | undefined {
    const { token } = sessionState
    if (isTokenExpires(token)) sessionState.dropRecord()
    const { record } = sessionState
    if (!record && token && redirect && !isLoginPage()) endSession(token)
    return record
  },

  /** Keeps what users have changed about themselves. What comes after another account has signed in is dropped. */
  setUserInfo(record: AccountRecord): void {
    if (record.EmpCode === sessionState.person) sessionState.update(sessionState.token, record)
  },

  /** Names this device wherever a code is asked for. */
  getNetID(): string {
    const known = storage.get<string>('QELACCOUNTNETID', '')
    if (known) return known
    const id = newGuid()
    storage.keep('QELACCOUNTNETID', id)
    return id
  },
}
