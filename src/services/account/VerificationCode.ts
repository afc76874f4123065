import { makeAutoObservable, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { LoginBy } from '~/services/codes/accounts'
import { Countdown } from '~/services/core/async/Countdown'
import { Submission } from '~/services/core/async/Submission'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { AccountServices } from './account'

interface CodeRequest {
  /** A mobile number gets the code by text message, an e-mail address by mail. */
  loginMode: 1 | 2
  loginName: string
  /** True where the signed-in user binds the number or address; otherwise somebody has forgotten a password. */
  isBinding: boolean
}

function send({ loginMode, loginName, isBinding }: CodeRequest) {
  const asked = {
    LoginName: loginName,
    NetID: AccountInfo.getNetID(),
    LoginModeID: loginMode,
    ...(loginMode === LoginBy.Mobile && { IsSendSms: true }),
  }
  return isBinding ? AccountServices.SecurityCodeGet({ ...asked, Type: 2 }) : AccountServices.GetVervode(asked)
}

/** A code that proves a mobile number or an e-mail address. Only the backend knows it; another one comes after a minute. */
export class VerificationCode {
  vercode = ''
  /** The number or address to which the last code went. */
  sentTo = ''
  readonly countdown = new Countdown()
  readonly #sending = new Submission()
  readonly #use

  constructor(use = { send, showToast }) {
    this.#use = use
    makeAutoObservable(this, { countdown: false }, { autoBind: true })
  }

  setVercode(text: string): void {
    this.vercode = text.trim()
  }

  async getVerCode(request: CodeRequest): Promise<void> {
    if (this.countdown.isRunning) return
    const sent = await this.#sending.run('发送验证码中...', () => this.#use.send(request))
    if (!sent) return
    runInAction(() => {
      this.sentTo = request.loginName
    })
    this.countdown.start(59)
    this.#use.showToast({ title: '验证码已发送，请注意查收', duration: 3000 })
  }
}
