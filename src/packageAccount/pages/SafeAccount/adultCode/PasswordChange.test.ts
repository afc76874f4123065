/*
 * Checks the rules for a new password and what happens when the answer to a change is lost. The
 * functions that PasswordChange uses are replaced by mocks, so the tests can read what was told,
 * sent and looked up.
 */
import { expect, test, vi } from 'vitest'
import type { AccountServices } from '~/services/account/account'
import type { Reply } from '~/services/core/backend/reply'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import { person, signedIn } from '~tests/session'
import { PasswordChange, passwordRule } from './PasswordChange'

// Two passwords lie just outside the limits, with 7 and 19 characters, while abcd1234 has 8 and
// fails by its strength alone. The one with 19 is repeated as nothing, yet the rule is told,
// because it is checked before the repetition.
test.each([
  ['', '', '新密码不能为空！'],
  ['abcd1234', 'abcd1234', passwordRule],
  ['abCD123', 'abCD123', passwordRule],
  ['abCD12!890123456789', '', passwordRule],
  ['abCD1234', 'abCD123', '新密码输入不一致！'],
  ['abCD1234', 'abCD1234', '密码修改成功！'],
])('the new password "%s", repeated as "%s": %s', async (password, repetition, said) => {
  const update = vi.fn(async () => answered(null))
  const use = { update, findPassword: vi.fn(), tell: vi.fn(), signOut: vi.fn() }
  const form = new PasswordChange(signedIn(), use)
  form.set('oldPw', 'abc')
  form.set('newPw', password)
  form.set('newPw2', repetition)
  await form.submit()
  expect(use.tell.mock.calls).toEqual([[said]])
  // OptPwd is the MD5 of the old password "abc" in hex.
  const sent = { UserCode: 'UP1', Password: password, OptUserCode: 'UP1', OptPwd: '900150983cd24fb0d6963f7d28e17f72' }
  expect(use.update.mock.calls).toEqual(said === '密码修改成功！' ? [[sent]] : [])
  expect(use.signOut).toHaveBeenCalledTimes(use.update.mock.calls.length)
})

test('a new password whose answer is lost is found at the next try, which would fail with the old one', async () => {
  const update = vi.fn<(typeof AccountServices)['AccountPwdUpdate']>(async () => refused('原密码错误'))
  const findPassword = vi.fn<() => Promise<Reply<null>>>(async () => answered(null))
  const use = { update, findPassword, tell: vi.fn(), signOut: vi.fn() }
  const { Account, ...rest } = person()
  const form = new PasswordChange(signedIn({ ...rest, Account: { ...Account, BindAccountPhone: '13900000009' } }), use)
  form.set('newPw', 'abCD1234')
  form.set('newPw2', 'abCD1234')
  // The first try loses both the change and the lookup, so its outcome stays open. After that a
  // change would be refused, so the success of the second try can only come from the lookup.
  update.mockResolvedValueOnce(unreachable)
  findPassword.mockResolvedValueOnce(unreachable)
  await form.submit()
  await form.submit()
  expect(use.tell.mock.calls).toEqual([['未收到结果，可能已经成功，请先查看再重试'], ['密码修改成功！']])
  expect(findPassword).toHaveBeenLastCalledWith('13900000009', 'abCD1234')
})
