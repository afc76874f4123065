/*
 * Checks the password rule and the path of a company registration through the Registered model,
 * with a fake backend whose code check can be changed between attempts. Each attempt gets one step
 * further, and the count of registration calls shows that nothing is sent too early or twice.
 */
import { expect, test } from 'vitest'
import { type Answer, backend } from '~tests/session'
import { Registered } from './Registered'

const toast = () => document.querySelector('[role=status]')?.textContent

// The lengths sit on the borders: 8 and 18 characters pass, 7 and 19 do not.
test.each<[string, boolean]>([
  ['Aa1!5678', true],
  ['Aa1!56789012345678', true],
  ['Aa1!567890123456789', false],
  ['Aa1!567', false],
  ['aa1!5678', false],
  ['Aa1-5678', false],
])('the password %s', (pwd, isAccepted) => {
  const model = new Registered()
  model.set({ pwd })
  expect(model.isPasswordAccepted).toBe(isAccepted)
})

test('a company is registered once, with a code that went to its own phone', async () => {
  let codeCheck: Answer | undefined
  const calls = backend(({ method }) =>
    method.endsWith('ValidateCaptcha') ? codeCheck : { body: { Code: 0, Result: { CompanyCode: 'C101' } } },
  )
  const registrations = () => calls.filter(({ method }) => method.endsWith('FastRegistCompany')).length
  const model = new Registered()
  await model.register()
  expect(toast()).toBe('请阅读以及同意我们的服务协议和隐私政策')

  model.toggleAgreed()
  model.proof.setPhone('+86 19900001234')
  await model.proof.sendCode()
  await model.register()
  expect(toast()).toBe('网络异常，请稍后重试')
  codeCheck = { body: { Code: 5, Msg: 'wrong' } }
  await model.register()
  expect(toast()).toBe('验证码不正确！')
  codeCheck = { body: { Code: 0 } }
  // The code was sent to the number ending in 1234, so changing the phone afterwards must be
  // refused even with a correct code.
  model.proof.setPhone('19900005678')
  await model.register()
  expect(toast()).toBe('验证码手机号19900001234与该手机号19900005678不一样！')
  expect(registrations()).toBe(0)

  model.proof.setPhone('19900001234')
  await model.register()
  // Closing the dialog and registering again only reopens it: the count stays at 1.
  model.showSuccess(false)
  await model.register()
  expect([registrations(), model.isSuccessShown]).toEqual([1, true])
  model.proof.verification.countdown.stop()
})
