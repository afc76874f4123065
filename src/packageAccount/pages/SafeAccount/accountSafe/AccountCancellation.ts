import { makeAutoObservable } from 'mobx'
import { AccountServices, isNobody } from '~/services/account/account'
import { tell } from '~/services/account/tell'
import { Submission } from '~/services/core/async/Submission'
import { sendChange } from '~/services/core/async/sendChange'
import { getGlobalData, setGlobalData } from '~/services/core/logs/QlpTrack'
import { signOut } from '~/services/core/session/endSession'
import type { PersonAccount } from '~/services/methods/account'

/**
 * Whether the account is closed: nobody is then found by its number or address. An account with neither counts as open.
 */
async function isClosed({ Mobile, Email }: PersonAccount): Promise<boolean> {
  if (!Mobile && !Email) return false
  const name = Mobile ? { Phone: Mobile } : { Email }
  const reply = await AccountServices.CheckAccountByPhone({ OrganizaType: 'US4', Source: 'forgetpw', ...name })
  return reply.ok && isNobody(reply.value)
}

/** Closes the user's account for good, once they have accepted what that means. */
export class AccountCancellation {
  /** The agreement is shown. */
  showRemind = false
  /** The terms are accepted; they stay so while the app runs. */
  agreeClause: boolean
  readonly #submission = new Submission(tell)
  readonly #account

  constructor(account: PersonAccount) {
    this.#account = account
    this.agreeClause = getGlobalData(this.#clause) === true
    makeAutoObservable(this, {}, { autoBind: true })
  }

  setShowRemind(isShown: boolean): void {
    this.showRemind = isShown
  }

  get #clause(): string {
    return `agreeClause/${this.#account.PersonCode}`
  }

  toggleAgreement(): void {
    this.agreeClause = !this.agreeClause
    setGlobalData(this.#clause, this.agreeClause)
  }

  async submit(): Promise<void> {
    if (!this.agreeClause) return tell('注销账号需阅读以上说明并同意上述相关规定要求!')
    this.showRemind = false
    const { PersonCode, OrganizaType } = this.#account
    const send = () =>
      sendChange(
        () => AccountServices.BatchUpdateEmployeeState({ Employees: [PersonCode], State: 1, OrganizaType }),
        () => isClosed(this.#account),
      )
    if (!(await this.#submission.run('账户注销中...', send))) return
    tell('账号注销成功！')
    await signOut(2000)
  }
}
