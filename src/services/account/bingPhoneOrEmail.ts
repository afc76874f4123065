/*
 * Sends a new phone number or e-mail address with its code and then brings the stored record up to
 * date. The change goes through sendChange together with a check that reads the account anew and
 * compares it with what was typed. Once the binding holds, the record is read once more, the bound
 * value is laid over it, and the result is stored before the toast appears.
 */
import { showToast } from '~/platform/overlay'
import { aside } from '~/services/core/async/aside'
import { sendChange } from '~/services/core/async/sendChange'
import { type Reply, refused } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { PersonAccount } from '~/services/methods/account'
import { AccountServices } from './account'
import { LoginUtil } from './LoginUtil'

export type PhoneOrEmail = { Phone: string } | { Email: string }

/** Binds a new phone number or e-mail address to the signed-in account; the backend checks the code that it sent there. */
export async function bingPhoneOrEmail(value: PhoneOrEmail, vercode: string): Promise<Reply<unknown>> {
  if (!vercode) return refused('输入验证码有误，请确认！')
  const record = AccountInfo.getUserInfo()
  if (!record) return refused('登录信息已过期，请重新登录')
  const bound = 'Phone' in value ? { BindAccountPhone: value.Phone } : { BindAccountEmail: value.Email }
  const reply = await sendChange(
    () => AccountServices.AccountUpdate({ Account: record.Account, ...value, SecurityCode: vercode }),
    async () => {
      // This read also updates the session. If it fails, `account` is false and the binding does
      // not count as found.
      const now = await LoginUtil.uploadAccountInfo(record.EmpCode, record.Account)
      const account = now.ok && now.value.MyInfo.Result.Account
      return account && Object.entries(bound).every(([name, text]) => account[name as keyof PersonAccount] === text)
    },
  )
  if (!reply.ok) return reply
  // The number stands in other places of the record, too.
  const now = await aside(LoginUtil.uploadAccountInfo(record.EmpCode, record.Account))
  // When the new read brings nothing, the stored record serves, and failing that the one from the
  // start.
  const kept = now ?? AccountInfo.getUserInfo() ?? record
  const { Result } = kept.MyInfo
  // `bound` is spread last so that it wins over an older number in the record that was just read.
  const Account = { ...Result.Account, ...bound }
  AccountInfo.setUserInfo({ ...kept, MyInfo: { ...kept.MyInfo, Result: { ...Result, Account } } })
  showToast({ title: `${'Phone' in value ? '手机号码' : '邮箱'}绑定成功!`, duration: 3000 })
  return reply
}
