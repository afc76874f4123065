import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { storage } from '~/platform/storage'
import type { ExpenseToken } from '~/services/methods/expense'
import { sessionState } from './sessionState'

const ACCESS = 'accessToken'
const REFRESH = 'refreshToken'
const OWNER = 'expensePerson'

const stored = new ExpiredStorage()

// Whoever signs in or changes the company next must not go on with the tokens of the one before.
function read(key: string): string {
  if (storage.get(OWNER) !== sessionState.person) expenseTokens.drop()
  return stored.getItem<string>(key, '') ?? ''
}

/** The expense system's tokens. They outlive the page, but not the account that they were given to. */
export const expenseTokens = {
  /** Empty when there is none or it has run out. */
  get access(): string {
    return read(ACCESS)
  },

  get refresh(): string {
    return read(REFRESH)
  },

  /** Tokens that arrive after the account has changed are thrown away. */
  keep({ accessToken, expiresIn, refreshToken, reExpiresIn }: ExpenseToken, person: string | undefined): void {
    if (person !== sessionState.person) return
    expenseTokens.drop()
    storage.set(OWNER, person)
    stored.setItem(ACCESS, accessToken, expiresIn)
    stored.setItem(REFRESH, refreshToken, reExpiresIn)
  },

  drop(): void {
    stored.removeItem(ACCESS)
    stored.removeItem(REFRESH)
    storage.remove(OWNER)
  },
}
