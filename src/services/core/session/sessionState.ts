import { debug } from '~/platform/debug'
import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { storage } from '~/platform/storage'
import type { AccountRecord } from '~/services/methods/account'

const TOKEN = 'QELACCOUNTTOKEN'
const RECORD = 'QELACCOUNTINFOv1'
const kept = new ExpiredStorage()
// The parts of the record that pages take for granted.
const sample = { Account: '', EmpCode: '', MyInfo: { Result: { Account: {}, Company: {}, Information: {} } } }

/** The signed-in session as plain facts. It imports no service, so that every service may read it. */
export const sessionState = {
  /** A relaunch of the login page is under way: nothing else may navigate. */
  isLogout: false,

  /** The bearer token; empty when nobody is signed in. */
  get token(): string {
    return storage.get<string>(TOKEN, '') ?? ''
  },

  /** A newer token of the same session. With the storage full the one before still serves. */
  set token(token: string) {
    storage.keep(TOKEN, token)
    this.isLogout = false
  },

  get record(): AccountRecord | undefined {
    if (kept.isExpired(RECORD)) this.dropRecord()
    return storage.getShared<AccountRecord>(RECORD, sample)
  },

  /** The user code, under which the backend knows the signed-in user. */
  get account(): string | undefined {
    return this.record?.Account
  },

  /** The person code, one for each company in which somebody works: tells one session from the next. */
  get person(): string | undefined {
    return this.record?.EmpCode
  },

  /** What is known anew about the signed-in account. A session that ends by itself still does. */
  update(token: string, record: AccountRecord): void {
    try {
      storage.set(RECORD, record)
      this.token = token
    } catch (problem) {
      // The storage is full: what was known before still serves.
      debug(problem)
    }
  },

  /** Token and record begin together. Fails when the storage is full; then nobody is signed in. */
  begin(token: string, record: AccountRecord, lifetimeSeconds?: number): void {
    this.end()
    try {
      kept.setItem(RECORD, record, lifetimeSeconds)
      storage.set(TOKEN, token)
      this.isLogout = false
    } catch (problem) {
      this.end()
      throw problem
    }
  },

  /** Token and record leave together. */
  end(): void {
    storage.remove(TOKEN)
    this.dropRecord()
  },

  dropRecord(): void {
    kept.removeItem(RECORD)
  },
}
