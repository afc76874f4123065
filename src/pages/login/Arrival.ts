import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { LoginUtil, relatedCompanies } from '~/services/LoginUtil'
import type { RelatedCompany } from '~/services/methods/account'
import { answered, mapReply, type Reply } from '~/services/reply'
import { Submission } from '~/services/Submission'
import type { CompanyAccount, Visitor } from './logins'

/** The way from an accepted login to the signed-in session. Somebody with several companies chooses one of them first. */
export class Arrival {
  /** The choice is open while there are any. */
  accounts: CompanyAccount[] = []
  chosen?: CompanyAccount
  readonly #submission = new Submission()
  #visitor?: Visitor
  #companies?: RelatedCompany[]
  readonly #onSignedIn: () => void

  constructor(onSignedIn: () => void) {
    this.#onSignedIn = onSignedIn
    makeAutoObservable(this, { accounts: observableRef, chosen: observableRef }, { autoBind: true })
  }

  /** Signs in whom the login names; answers whether he is: a refusal or the choice of a company ends here. */
  async welcome(login: () => Promise<Reply<Visitor>>): Promise<boolean> {
    const done = await this.#submission.run('加载中...', async () => {
      const reply = await login()
      if (!reply.ok) return reply
      const visitor = reply.value
      const { AccountCode, token } = visitor
      this.#visitor = visitor
      this.#companies = visitor.accounts ? undefined : await relatedCompanies(AccountCode, token)
      const accounts = visitor.accounts ?? this.#companies ?? []
      if (accounts.length < 2) return mapReply(await this.#signIn(visitor, visitor), () => true)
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
    if (await this.#submission.run('加载中...', () => this.#signIn(visitor, account))) this.#onSignedIn()
  }

  /** Back to the login form: nobody is signed in. */
  cancel(): void {
    this.accounts = []
  }

  #signIn({ person, token }: Visitor, { PersonCode, AccountCode }: Omit<CompanyAccount, 'CompanyCName'>) {
    const companies = this.#companies
    if (person?.Account.PersonCode === PersonCode) return LoginUtil.signIn(person, { companies })
    return LoginUtil.getAccountInfo(PersonCode, AccountCode, { companies, token, IsLogin: !token || undefined })
  }
}
