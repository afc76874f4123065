/*
 * Holds the state of switching between companies: the list, whether the choice is open, and the
 * person code chosen. Choosing only marks a company; confirm sends the change and, if it succeeds,
 * goes to the home page.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { redirectTo } from '~/platform/navigation'
import type { AccountRecord, RelatedCompany } from '~/services/methods/account'
import { Submission } from '~/services/Submission'
import { storedCompanies } from '~/services/storedCompanies'

// Neither is needed before the page is drawn.
const getCompanyList = async (userCode: string) =>
  (await import('~/services/MyInfoStore/companies')).getCompanyList(userCode)
const getAccountInfo = async (personCode: string, userCode: string) =>
  (await import('~/services/LoginUtil')).LoginUtil.getAccountInfo(personCode, userCode)

/** Somebody who works for several companies goes on as a member of another one. */
export class CompanySwitch {
  /**
   * Starts with the stored list, so isPossible has an answer before load has run.
   */
  companies: readonly RelatedCompany[] = storedCompanies()
  isOpen = false
  /** The person code that he has in the chosen company. */
  changePerson: string
  readonly #user: AccountRecord
  readonly #submission = new Submission()
  readonly #use

  /**
   * The calls can be replaced through the second parameter, for example in a test.
   */
  constructor(user: AccountRecord, use = { getCompanyList, getAccountInfo, redirectTo }) {
    this.#user = user
    this.#use = use
    this.changePerson = user.EmpCode
    // The list is observed by reference, so replace it whole and never change it in place. Binding
    // lets the methods be passed as handlers.
    makeAutoObservable(this, { companies: observableRef }, { autoBind: true })
  }

  get isPossible(): boolean {
    return this.companies.length > 1
  }

  async load(): Promise<void> {
    const companies = await this.#use.getCompanyList(this.#user.Account)
    // After an await the code is outside the action, so the change needs one of its own.
    runInAction(() => {
      this.companies = companies
    })
  }

  open(): void {
    this.isOpen = true
  }

  close(): void {
    this.isOpen = false
  }

  choose({ PersonCode }: RelatedCompany): void {
    this.changePerson = PersonCode
  }

  async confirm(): Promise<void> {
    this.isOpen = false
    const { changePerson } = this
    // The same person means the same company: nothing is sent and the page stays.
    if (changePerson === this.#user.EmpCode) return
    const send = () => this.#use.getAccountInfo(changePerson, this.#user.Account)
    if (await this.#submission.run('切换账户数据中...', send)) this.#use.redirectTo({ url: '/pages/QELindex/QELindex' })
  }
}
