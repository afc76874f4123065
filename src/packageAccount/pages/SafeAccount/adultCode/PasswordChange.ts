/*
 * Changes the password of the signed-in user and then signs them out. The page writes the fields
 * through set, fault derives the first thing wrong with them, and submit sends the change only
 * while fault is empty. A change whose answer is lost is settled by looking for the new password
 * with findPassword.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { makeAutoObservable } from 'mobx'
import { AccountServices } from '~/services/account/account'
import { getPasswordStrength } from '~/services/account/getPasswordStrength'
import { findPassword } from '~/services/account/passwordLogin'
import { tell } from '~/services/account/tell'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { signOut } from '~/services/core/session/endSession'
import type { AccountRecord } from '~/services/methods/account'

export const passwordRule = '请设置为8-18位含有大小写字母、数字、特殊符号的密码'

/** Another password for the signed-in user, who signs in again with it. */
export class PasswordChange {
  oldPw = ''
  newPw = ''
  newPw2 = ''
  readonly #submission
  readonly #user
  readonly #change = new SentOnce()
  readonly #use

  constructor(
    user: Pick<AccountRecord, 'Account' | 'MyInfo'>,
    use = { update: AccountServices.AccountPwdUpdate, findPassword, tell, signOut },
  ) {
    this.#user = user
    this.#use = use
    // Takes the same tell as submit, so a test that replaces it sees the messages of both.
    this.#submission = new Submission(use.tell)
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** What is wrong with the new password; empty when nothing is. */
  get fault(): string {
    // The order decides which message is shown: presence, then length and strength, then the
    // repetition. The old password is not checked here.
    const { newPw, newPw2 } = this
    if (!newPw) return '新密码不能为空！'
    if (newPw.length < 8 || newPw.length > 18 || getPasswordStrength(newPw) < 3) return passwordRule
    return newPw === newPw2 ? '' : '新密码输入不一致！'
  }

  set(field: 'oldPw' | 'newPw' | 'newPw2', text: string): void {
    this[field] = text
  }

  async submit(): Promise<void> {
    if (this.fault) return this.#use.tell(this.fault)
    const { Account, MyInfo } = this.#user
    // The number may have changed since the user signed in.
    const { BindAccountPhone, BindAccountEmail } = MyInfo.Result.Account
    // Copied once, so that typing while the request runs cannot make the password that is sent
    // differ from the one that is looked up.
    const Password = this.newPw
    const OptPwd = bytesToHex(md5(utf8ToBytes(this.oldPw)))
    // The last function finds out whether a change without an answer has arrived. It uses the
    // first of bound number, bound address and user code that is not empty.
    const send = () =>
      this.#change.send(
        Password,
        () => this.#use.update({ UserCode: Account, Password, OptUserCode: Account, OptPwd }),
        () => this.#use.findPassword(BindAccountPhone || BindAccountEmail || Account, Password),
      )
    if (!(await this.#submission.run('密码修改中...', send))) return
    this.#use.tell('密码修改成功！')
    await this.#use.signOut(1500)
  }
}
