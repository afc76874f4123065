import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Submission } from '~/services/core/async/Submission'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { CompanyAccount, Visitor } from './logins'

/** Loads the code of the ways to sign in: the form is drawn sooner without it. */
export const loadLogins = () => import('./logins')

/** One of the ways to sign in. */
export type Way = (logins: typeof import('./logins')) => Promise<Reply<Visitor>>

/** The way from an accepted login to the signed-in session. Users with several companies choose one of them first. */
export class Arrival {
  /** The accounts to choose from; the choice is open while there are any. */
  accounts: CompanyAccount[] = []
  chosen?: CompanyAccount
  readonly #submission = new Submission()
  #visitor?: Visitor
  readonly #onSignedIn: () => void

  constructor(onSignedIn: () => void) {
    this.#onSignedIn = onSignedIn
    makeAutoObservable(this, { accounts: observableRef, chosen: observableRef }, { autoBind: true })
  }

  get isChoosing(): boolean {
    return this.accounts.length > 0
  }

  /**
   * Signs in the user whom the login names. Answers false when the login was refused, or when the user has to choose a
   * company first.
   */
  async welcome(login: Way): Promise<boolean> {
    const done = await this.#submission.run('加载中...', async () => {
      const logins = await loadLogins()
      const reply = await login(logins)
      if (!reply.ok) return reply
      const visitor = await logins.withCompanies(reply.value)
      const accounts = visitor.accounts ?? []
      if (accounts.length < 2) return mapReply(await logins.signIn(visitor, visitor), () => true)
      this.#visitor = visitor
      runInAction(() => {
        this.accounts = accounts
        this.chosen = accounts[0]
      })
      return answered(false)
    })
    const isSignedIn = done?.value ?? false
    if (isSignedIn) this.#onSignedIn()
    return isSignedIn
  }

  choose(account: CompanyAccount): void {
    this.chosen = account
  }

  async confirm(): Promise<void> {
    const [visitor, account] = [this.#visitor, this.chosen]
    if (!visitor || !account) return
    const signIn = async () => (await loadLogins()).signIn(visitor, account)
    if (await this.#submission.run('加载中...', signIn)) this.#onSignedIn()
  }

  /** Back to the login form: nobody is signed in. */
  cancel(): void {
    this.accounts = []
  }
}
