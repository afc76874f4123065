import { makeAutoObservable } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Countdown } from '~/services/core/async/Countdown'
import { Submission } from '~/services/core/async/Submission'
import { isEmail, isMobile, loginName } from '~/services/core/values/checks'
import { loadLogins } from './Arrival'
import { type CaptchaPass, loadCaptcha } from './captcha'

const sendCode = async (name: string, pass: CaptchaPass) => (await loadLogins()).sendCode(name, pass)

/** A mobile number or e-mail address, and the code that was sent there. */
export class CodeForm {
  name = ''
  code = ''
  /** Whether a whole mobile number has been typed: from then on the user is told of a wrong one. */
  hasNumber = false
  readonly countdown = new Countdown()
  readonly #submission = new Submission()
  readonly #use

  constructor(use = { loadCaptcha, sendCode, showToast }) {
    this.#use = use
    makeAutoObservable(this, { countdown: false }, { autoBind: true })
  }

  setName(text: string): void {
    this.name = loginName(text)
    if (!isMobile(this.name)) return
    this.hasNumber = true
    // The check for humans is loaded ahead: the user will ask for a code next.
    void this.#use.loadCaptcha()
  }

  setCode(text: string): void {
    this.code = text.trim()
  }

  async send(): Promise<void> {
    const { name } = this
    if (!isMobile(name) && !isEmail(name)) return this.#use.showToast({ title: '请输入正确的手机号码或者邮箱！' })
    const captcha = await this.#submission.run('加载中...', this.#use.loadCaptcha)
    const pass = await captcha?.value()
    if (!pass) return
    if (!pass.ok) return this.#use.showToast({ title: pass.message })
    if (!(await this.#submission.run('获取验证码中...', () => this.#use.sendCode(name, pass.value)))) return
    this.countdown.start(60)
    this.#use.showToast({ title: '短信已发送' })
  }
}
