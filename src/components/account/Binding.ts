import { makeAutoObservable, runInAction } from 'mobx'
import { navigateBack } from '~/platform/navigation'
import { bingPhoneOrEmail } from '~/services/account/bingPhoneOrEmail'
import { tell } from '~/services/account/tell'
import { VerificationCode } from '~/services/account/VerificationCode'
import { LoginBy } from '~/services/codes/accounts'
import { Submission } from '~/services/core/async/Submission'
import { isEmail, isMobile, loginName } from '~/services/core/values/checks'

const kinds = {
  Phone: {
    loginMode: LoginBy.Mobile,
    isValid: isMobile,
    missing: '请输入手机号码',
    unchanged: '输入手机号码与原绑定手机号码一致，请重新输入!',
    wrong: '手机号码输入有误，请查看确认！',
  },
  Email: {
    loginMode: LoginBy.Email,
    isValid: isEmail,
    missing: '请输入邮箱地址',
    unchanged: '输入邮箱地址与原绑定邮箱一致，请重新输入!',
    wrong: '邮箱地址输入有误，请查看确认！',
  },
} as const

export type BindingKind = keyof typeof kinds

/** A new mobile number or e-mail address for the account: first the value, then the code that was sent to it. */
export class Binding {
  step: 'value' | 'code' | 'done' = 'value'
  value = ''
  /** The area code is only shown: the backend takes numbers of the mainland alone. */
  areaCode = '86'
  readonly verification = new VerificationCode()
  readonly #submission = new Submission(tell)
  readonly #kind
  #leaving?: ReturnType<typeof setTimeout>

  constructor(kind: BindingKind) {
    this.#kind = kind
    makeAutoObservable(this, { verification: false }, { autoBind: true })
  }

  setValue(text: string): void {
    this.value = loginName(text)
  }

  setAreaCode(code: string): void {
    this.areaCode = code
  }

  /** `bound` is what the account has now. */
  next(bound: string | undefined): void {
    const { isValid, missing, unchanged, wrong } = kinds[this.#kind]
    if (!this.value) tell(missing)
    else if (this.value === bound) tell(unchanged)
    else if (!isValid(this.value)) tell(wrong)
    else this.step = 'code'
  }

  async sendCode(): Promise<void> {
    const { loginMode } = kinds[this.#kind]
    await this.verification.getVerCode({ loginMode, loginName: this.value, isBinding: true })
  }

  async bind(): Promise<void> {
    if (this.step !== 'code') return
    const value = this.#kind === 'Phone' ? { Phone: this.value } : { Email: this.value }
    if (!(await this.#submission.run('绑定中...', () => bingPhoneOrEmail(value, this.verification.vercode)))) return
    runInAction(() => {
      this.step = 'done'
    })
    // The page closes a second later, so that its toast can be read.
    this.#leaving = setTimeout(navigateBack, 1000)
  }

  back(): void {
    if (this.step === 'code') {
      this.verification.setVercode('')
      this.step = 'value'
      return
    }
    clearTimeout(this.#leaving)
    navigateBack()
  }
}
