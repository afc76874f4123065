import { makeAutoObservable } from 'mobx'
import { showToast } from '~/platform/overlay'
import { AddCompanyStore } from '~/services/account/registration/AddCompanyStore'
import { VerificationCode } from '~/services/account/VerificationCode'
import { LoginBy } from '~/services/codes/accounts'
import { isMobile, loginName } from '~/services/core/values/checks'

/** What is wrong with a mobile number; empty when nothing is. */
export function phoneFault(phone: string): string {
  if (!phone) return '手机号为空！'
  return isMobile(phone) ? '' : '手机号格式不正确！'
}

/** The mobile number with which somebody registers, and the code that proves it to be theirs. */
export class PhoneProof {
  phone = ''
  readonly verification = new VerificationCode({
    send: (request) => AddCompanyStore.onSendVerifiCode(request.loginName),
    showToast,
  })

  constructor() {
    makeAutoObservable(this, { verification: false }, { autoBind: true })
  }

  get fault(): string {
    return phoneFault(this.phone)
  }

  setPhone(text: string): void {
    this.phone = loginName(text)
  }

  async sendCode(): Promise<void> {
    if (this.fault) return showToast({ title: this.fault })
    await this.verification.getVerCode({ loginMode: LoginBy.Mobile, loginName: this.phone, isBinding: false })
  }
}
