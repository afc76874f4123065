/*
 * Takes a user from a name to a new password, with `step` as the thread: `findAccount` opens the
 * code step, `confirmCode` the password step, and a successful `reset` ends at `done`. The account
 * check and the reset run through one `Submission`, and the step moves on only when that yields a
 * result. The code that was typed stays in `verification` until `reset` sends it along with the
 * name and the encrypted password.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { navigateBack } from '~/platform/navigation'
import { AccountServices, isNobody } from '~/services/account/account'
import { findPassword } from '~/services/account/passwordLogin'
import { tell } from '~/services/account/tell'
import { VerificationCode } from '~/services/account/VerificationCode'
import { LoginBy } from '~/services/codes/accounts'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { type Reply, refused } from '~/services/core/backend/reply'
import { isEmail, isMobile, isPassword, loginName } from '~/services/core/values/checks'

/**
 * Sends the name as either a phone or an address, and accepts only a reply with a `UserCode`. A
 * reply that names nobody becomes a refusal of its own, so the user can tell an unknown name from
 * a failed check.
 */
async function checkAccount(name: string): Promise<Reply<unknown>> {
  const reply = await AccountServices.CheckAccountByPhone({
    OrganizaType: 'US4',
    Source: 'forgetpw',
    ...(isMobile(name) ? { Phone: name } : { Email: name }),
  })
  if (reply.ok && reply.value.UserCode) return reply
  if (reply.ok && isNobody(reply.value)) return refused('该手机号或邮箱未关联相关账户无法进行密码重置！')
  // A failure with a code keeps its own message. One without a code, or a good reply that fits
  // neither case above, gets the general text.
  const isExplained = !reply.ok && reply.code !== undefined
  return isExplained ? reply : refused('关联账户验证接口出错，请稍后再试！')
}

/**
 * Encrypts first, because the reset request takes the password only in that form; a failure there
 * returns before anything is saved. The encrypted text is fetched anew on each try, while `reset`
 * is the model's own and lasts from one try to the next.
 */
async function resetPassword(reset: SentOnce, name: string, code: string, password: string): Promise<Reply<unknown>> {
  const encrypted = await AccountServices.getEncPassword({ pw: password })
  if (!encrypted.ok) return encrypted
  // Only a text can be the encrypted password: anything else would be saved as the new one.
  if (typeof encrypted.value !== 'string' || !encrypted.value) return refused('新密码设置失败，请稍后重试')
  const asked = { Phone: name, Captcha: code, Password: encrypted.value }
  return reset.send(
    { name, password },
    () => AccountServices.ResetPasswordByPhone(asked),
    () => findPassword(name, password),
    { staysOpen: true },
  )
}

/**
 * Sets a new password for users who cannot sign in: they give their number or address, a code that proves it, and the
 * password.
 */
export class ForgetPassword {
  step: 'name' | 'code' | 'password' | 'done' = 'name'
  name = ''
  password = ''
  repetition = ''
  readonly verification = new VerificationCode()
  readonly #submission = new Submission()
  readonly #reset = new SentOnce()
  /**
   * The timer that leaves the page two seconds after success; kept so that `back` can cancel it.
   */
  #leaving?: ReturnType<typeof setTimeout>

  constructor() {
    makeAutoObservable(this, { verification: false }, { autoBind: true })
  }

  /** Whether the user is past the first step: going back then leads to that step, not out of the page. */
  get isUnderWay(): boolean {
    return this.step === 'code' || this.step === 'password'
  }

  setName(text: string): void {
    this.name = loginName(text)
  }

  setPassword(text: string): void {
    this.password = text
  }

  setRepetition(text: string): void {
    this.repetition = text
  }

  async findAccount(): Promise<void> {
    const { name } = this
    if (!name) return tell('请输入手机号码或邮箱')
    if (!isMobile(name) && !isEmail(name)) return tell('手机号码或邮箱输入有误，请查看确认！')
    if (await this.#submission.run('验证手机号码或邮箱是否有账号关联...', () => checkAccount(name))) this.#show('code')
  }

  async sendCode(): Promise<void> {
    const { name, verification } = this
    await verification.getVerCode({
      loginMode: isMobile(name) ? LoginBy.Mobile : LoginBy.Email,
      loginName: name,
      isBinding: false,
    })
  }

  /** The code is checked together with the new password. */
  confirmCode(): void {
    this.verification.countdown.stop()
    this.step = 'password'
  }

  /**
   * Checks run from cheap to costly, and the first that fails ends the call with a message: the
   * form of the password, then the repetition, then the requests. After success a further call
   * does nothing while the page waits to close.
   */
  async reset(): Promise<void> {
    const { name, password, repetition, verification } = this
    if (this.step === 'done') return
    if (!isPassword(password)) return tell('密码不少于8位且需要包含大小写字母、数字、特殊字符，请确认！')
    if (password !== repetition) return tell('两次密码输入不一致，请确认！')
    const send = () => resetPassword(this.#reset, name, verification.vercode, password)
    if (!(await this.#submission.run('新密码重置中...', send))) return
    this.#show('done')
    tell('新密码设置成功！')
    this.#leaving = setTimeout(navigateBack, 2000)
  }

  back(): void {
    // `done` counts as not under way, so going back then leaves at once. The timer has to be
    // cleared first, or it would navigate back a second time.
    if (!this.isUnderWay) {
      clearTimeout(this.#leaving)
      navigateBack()
      return
    }
    this.verification.countdown.stop()
    this.step = 'name'
  }

  /**
   * Called after an `await`, where the action that MobX wrapped around the method has already
   * ended, so the change needs an action of its own.
   */
  #show(step: ForgetPassword['step']): void {
    runInAction(() => {
      this.step = step
    })
  }
}
