import { storage } from '~/platform/storage'

const TOKEN = 'QELACCOUNTTOKEN'
export const RECORD = 'QELACCOUNTINFOv1'

/** The signed-in session as plain facts. It imports no service, so that every service may read it. */
export const sessionState = {
  /** A relaunch of the login page is under way: nothing else may navigate. */
  isLogout: false,

  /** The bearer token; empty when nobody is signed in. */
  get token(): string {
    return storage.get<string>(TOKEN) ?? ''
  },

  set token(token: string) {
    this.isLogout = false
    storage.set(TOKEN, token)
  },

  dropToken(): void {
    storage.remove(TOKEN)
  },

  /** The user code of the stored account: tells one session from the next. */
  get account(): string | undefined {
    return storage.get<{ Account: string }>(RECORD)?.Account
  },
}
