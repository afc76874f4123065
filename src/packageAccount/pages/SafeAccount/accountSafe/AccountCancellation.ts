import { makeAutoObservable } from 'mobx'
import { AccountServices } from '~/services/account/account'
import { LoginUtil } from '~/services/account/LoginUtil'
import { tell } from '~/services/account/tell'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply } from '~/services/core/backend/reply'
import { getGlobalData, setGlobalData } from '~/services/core/logs/QlpTrack'
import { signOut } from '~/services/core/session/endSession'
import type { PersonAccount } from '~/services/methods/account'

/** After a lost answer: the record of a closed account is refused. */
async function findClosed({ PersonCode, AccountNo }: PersonAccount): Promise<Reply<null | undefined>> {
  const reply = await LoginUtil.uploadAccountInfo(PersonCode, AccountNo)
  if (reply.ok) return answered(undefined)
  // Too many questions, the end of a session and what has no code say nothing of the account.
  const isAboutAccount = reply.failure === 'refused' && ![429, -2, undefined].includes(reply.code)
  return isAboutAccount ? answered(null) : reply
}

/** Closes the user's account for good, once they have accepted what that means. */
export class AccountCancellation {
  /** The agreement is shown. */
  showRemind = false
  /** The terms are accepted; they stay so while the app runs. */
  agreeClause: boolean
  readonly #submission = new Submission(tell)
  readonly #once = new SentOnce()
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
      this.#once.send(
        undefined,
        () => AccountServices.BatchUpdateEmployeeState({ Employees: [PersonCode], State: 1, OrganizaType }),
        () => findClosed(this.#account),
      )
    if (!(await this.#submission.run('账户注销中...', send))) return
    tell('账号注销成功！')
    await signOut(2000)
  }
}
