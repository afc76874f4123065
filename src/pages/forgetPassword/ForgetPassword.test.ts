/*
 * Runs the password reset against a faked backend, to see which answers let the user go on and
 * what is then sent or said.
 */
import { expect, test } from 'vitest'
import { type Answer, backend } from '~tests/session'
import { ForgetPassword } from './ForgetPassword'

test.each<[string, Answer | undefined, string, string | undefined]>([
  ['a text', { text: '"encrypted"' }, 'done', 'encrypted'],
  ['a result', { body: { Code: 0, Result: 'encrypted' } }, 'done', 'encrypted'],
  ['too many questions', { status: 429, body: { code: 429, msg: '操作过于频繁' } }, 'password', undefined],
  ['nothing', undefined, 'password', undefined],
  ['no text', { body: { Code: 0 } }, 'password', undefined],
])('the encryption of a new password answers %s', async (_, answer, step, sent) => {
  const calls = backend(({ method }) => (method === 'services/getEncPassword' ? answer : { body: { Code: 0 } }))
  const model = new ForgetPassword()
  model.confirmCode()
  model.setPassword('Demo1234!')
  await model.reset()
  // The repetition is still empty, so the first `reset` ends at the comparison of the two
  // passwords, before any request.
  expect(calls).toHaveLength(0)
  model.setRepetition('Demo1234!')
  await model.reset()
  expect(model.step).toBe(step)
  // The first call asks for the encryption and the second carries its result, not the typed
  // password. When the encryption fails, no password follows.
  expect(calls[1]?.param.Password).toBe(sent)
})

test.each([
  [{ UserCode: 'U1' }, 'code', []],
  [{ UserCode: null }, 'name', ['该手机号或邮箱未关联相关账户无法进行密码重置！']],
  [null, 'name', ['关联账户验证接口出错，请稍后再试！']],
])('whose password is forgotten: %j', async (Result, step, said) => {
  // Messages of an earlier case would otherwise still be in the document and be counted with those
  // of this one.
  document.body.replaceChildren()
  backend(() => ({ body: { Code: 0, Result } }))
  const model = new ForgetPassword()
  model.setName('13800000001')
  await model.findAccount()
  expect(model.step).toBe(step)
  expect([...document.querySelectorAll('[role=status]')].map(({ textContent }) => textContent)).toEqual(said)
})
