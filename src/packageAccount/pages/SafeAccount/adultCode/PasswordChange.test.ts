import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { PasswordChange, passwordRule } from './PasswordChange'

test.each([
  ['', '', '新密码不能为空！'],
  ['abcd1234', 'abcd1234', passwordRule],
  ['abCD123', 'abCD123', passwordRule],
  ['abCD12!890123456789', '', passwordRule],
  ['abCD1234', 'abCD123', '新密码输入不一致！'],
  ['abCD1234', 'abCD1234', '密码修改成功！'],
])('the new password "%s", repeated as "%s": %s', async (password, repetition, said) => {
  const use = { update: vi.fn(async () => answered(null)), tell: vi.fn(), signOut: vi.fn() }
  const form = new PasswordChange('U1', use)
  form.set('oldPw', 'abc')
  form.set('newPw', password)
  form.set('newPw2', repetition)
  await form.submit()
  expect(use.tell.mock.calls).toEqual([[said]])
  const sent = { UserCode: 'U1', Password: password, OptUserCode: 'U1', OptPwd: '900150983cd24fb0d6963f7d28e17f72' }
  expect(use.update.mock.calls).toEqual(said === '密码修改成功！' ? [[sent]] : [])
  expect(use.signOut).toHaveBeenCalledTimes(use.update.mock.calls.length)
})
