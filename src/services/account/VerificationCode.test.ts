/*
 * Runs VerificationCode and bingPhoneOrEmail against a fake backend that hands out queued answers
 * and lists the calls it got. The first test follows the wait between two codes, the second the
 * way of an e-mail address into the stored record. Since each answer is taken from the queue once,
 * the order of the calls decides which of them is refused.
 */
import { expect, test, vi } from 'vitest'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { backend, signedIn } from '~tests/session'
import { bingPhoneOrEmail } from './bingPhoneOrEmail'
import { VerificationCode } from './VerificationCode'

const request = { loginMode: 2, loginName: '13800000001', isBinding: true } as const

test('another code may be asked for at once after a refusal, and a minute after one was sent', async () => {
  const answers = [{ code: 1, msg: '发送过于频繁' }, { Code: 0 }]
  const calls = backend(() => ({ body: answers.shift() }))
  const code = new VerificationCode()
  await code.getVerCode(request)
  expect(code.countdown.isRunning).toBe(false)

  // The fake clock has to be in place before the countdown starts, or advancing the time would not
  // move it.
  vi.useFakeTimers()
  await code.getVerCode(request)
  await code.getVerCode(request)
  // Three requests make two calls: the refused one and the accepted one. The third returns early
  // because the countdown is running.
  expect(calls).toHaveLength(2)
  expect(calls[0]?.param).toEqual({
    LoginName: '13800000001',
    NetID: AccountInfo.getNetID(),
    LoginModeID: 2,
    IsSendSms: true,
    Type: 2,
  })
  expect(code.countdown.left).toBe(59)
  vi.advanceTimersByTime(58_000)
  expect(code.countdown.left).toBe(1)
  vi.advanceTimersByTime(1000)
  expect(code.countdown.isRunning).toBe(false)
})

test('a binding stands in the record once the backend has accepted the code', async () => {
  signedIn()
  const answers = [{ Code: -1, Msg: '验证码错误' }, { Code: 0 }]
  // All but AccountUpdate fails, so the record cannot be read anew after the binding and the
  // address must come from what was typed.
  const calls = backend(({ method }) => ({ body: method.endsWith('AccountUpdate') ? answers.shift() : { Code: -1 } }))
  const bound = () => AccountInfo.getUserInfo()?.MyInfo.Result.Account.BindAccountEmail
  expect((await bingPhoneOrEmail({ Email: 'li@firm.cn' }, '')).message).toBe('输入验证码有误，请确认！')
  expect(calls).toHaveLength(0)
  expect((await bingPhoneOrEmail({ Email: 'li@firm.cn' }, '1')).message).toBe('验证码错误')
  expect(bound()).toBeUndefined()
  await bingPhoneOrEmail({ Email: 'li@firm.cn' }, '246810')
  // The last AccountUpdate is looked for, because the read of the record comes after it.
  expect(calls.findLast(({ method }) => method.endsWith('AccountUpdate'))?.param).toEqual({
    Account: 'UP1',
    Email: 'li@firm.cn',
    SecurityCode: '246810',
  })
  expect(bound()).toBe('li@firm.cn')
  expect(document.body.textContent).toContain('邮箱绑定成功!')
})
