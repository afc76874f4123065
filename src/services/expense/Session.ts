import { observable, runInAction } from 'mobx'
import { AccountServices } from '~/services/account/account'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { expenseTokens } from '~/services/core/session/expenseTokens'
import { sessionState } from '~/services/core/session/sessionState'
import type { ExpenseToken, ExpenseUser } from '~/services/methods/expense'
import { post } from './post'

/** The expense system's own session, opened on behalf of the signed-in account. */
class ExpenseSession {
  readonly #signedIn = observable.box<{ person?: string; user: ExpenseUser } | undefined>(undefined, { deep: false })
  #refreshing: Promise<Reply<string>> | undefined

  /** The signed-in user of the expense system; nothing until this page has signed in. */
  get user(): ExpenseUser | undefined {
    const signedIn = this.#signedIn.get()
    return signedIn?.person === sessionState.person ? signedIn?.user : undefined
  }

  /** Exchanges a short-lived token of the signed-in account for a session of the expense system. */
  async autoLogin(): Promise<Reply<ExpenseUser>> {
    const record = AccountInfo.getUserInfo()
    if (!record) return refused('登录信息已过期，请重新登录')
    const access = await AccountServices.CreateAccessToken({ UserCode: record.Account })
    if (!access.ok) return access
    const apiToken = access.value.AccessToken
    return this.#open(record.EmpCode, await post('Account/GetTokenByApiToken', { apiToken }, ''))
  }

  async login(signInData: object): Promise<Reply<ExpenseUser>> {
    return this.#open(sessionState.person, await post('Account/GetToken', signInData, ''))
  }

  logout(): void {
    expenseTokens.drop()
    runInAction(() => this.#signedIn.set(undefined))
  }

  /** Calls a method with the session's token; without a session it goes without one. */
  async call<T>(method: string, param: object | null): Promise<Reply<T>> {
    const token = await this.#token()
    if (!token.ok) return token
    const reply = await post<T>(method, param, token.value)
    // A late refusal must not end a session that has begun since.
    if (!reply.ok && reply.code === 401 && expenseTokens.access === token.value) this.logout()
    return reply
  }

  async #open(person: string | undefined, tokens: Reply<ExpenseToken>): Promise<Reply<ExpenseUser>> {
    if (!tokens.ok) return tokens
    expenseTokens.keep(tokens.value, person)
    const user = await this.call<ExpenseUser>('Account/GetUser', null)
    if (user.ok) runInAction(() => this.#signedIn.set({ person, user: user.value }))
    return user
  }

  async #token(): Promise<Reply<string>> {
    const { access, refresh } = expenseTokens
    if (access || !refresh) return answered(access)
    // A refresh token works once: calls that find the access token run out wait for the same new one.
    this.#refreshing ??= this.#refresh(refresh).finally(() => {
      this.#refreshing = undefined
    })
    return this.#refreshing
  }

  async #refresh(refreshToken: string): Promise<Reply<string>> {
    const { person } = sessionState
    const tokens = await post<ExpenseToken>('Account/RefreshToken', { refreshToken }, '')
    if (tokens.ok) expenseTokens.keep(tokens.value, person)
    // Another view may have used the refresh token first and stored what it got.
    else if (expenseTokens.refresh === refreshToken) {
      if (tokens.code === 401) this.logout()
      return tokens
    }
    return answered(expenseTokens.access)
  }
}

export const Session = new ExpenseSession()
