/*
 * Binds a new phone number while the backend accepts, refuses or loses the change, and compares
 * the reply with the stored record. What counts in the end is the number that the backend holds,
 * even after a refusal.
 */
import { expect, test } from 'vitest'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { type Answer, backend, person, signedIn } from '~tests/session'
import { bingPhoneOrEmail } from './bingPhoneOrEmail'

// The columns are the case, the answer to AccountUpdate (undefined when it is lost), the number
// that a later read brings, and whether the binding counts as done.
test.each<[string, Answer | undefined, string, boolean]>([
  ['bound', { body: { Code: 0 } }, '13800000001', true],
  ['refused', { body: { Code: -1, Msg: '验证码错误' } }, '13800000001', false],
  ['lost, and has not arrived', undefined, '13800000001', false],
  ['lost, and has arrived', undefined, '13900000002', true],
  ['refused, for a try before has arrived', { body: { Code: -1, Msg: '验证码错误' } }, '13900000002', true],
])('a new number that is %s', async (_, answer, BindAccountPhone, isBound) => {
  const known = person()
  signedIn(known)
  const Annts = [{ Name: 'PHONE', Value: BindAccountPhone }]
  // In the first case this read still brings the old number: BindAccountPhone must become the new
  // one all the same, while Phone follows the read.
  const now = { ...known, Account: { ...known.Account, BindAccountPhone }, Annts }
  backend(({ method }) => (method.endsWith('AccountUpdate') ? answer : { body: { Code: 0, Result: now } }))
  expect(await bingPhoneOrEmail({ Phone: '13900000002' }, '1234')).toMatchObject({ ok: isBound })
  const user = AccountInfo.getUserInfo()
  expect(user?.MyInfo.Result.Account.BindAccountPhone === '13900000002').toBe(isBound)
  // All else is as the backend has it now.
  if (isBound) expect(user?.Phone).toBe(BindAccountPhone)
})
