/*
 * Takes one railway account from a login that demands a phone check, through a wrong code and then
 * the right one, to a login that succeeds.
 */
import { expect, test } from 'vitest'
import { visit } from '../visit'

const login = { accountPwd: 'Demo1234', loginModel: '0', captchaCode: '' }

test('an account that needs a phone check is open once the railway has confirmed the code', () => {
  const { ask } = visit()
  const enter = () => ask('QelApi.Train.TCLogin', { ...login, accountNo: 'rail472' })
  const { msgCode, mobileNo } = enter()
  expect([msgCode, mobileNo]).toEqual(['472', '13900000472'])

  // Starts a new check and polls it three times: the first two answers are still pending (-5), the
  // third carries the outcome.
  const check = (captcha: string) => {
    const { RequestId = '' } = ask('QelApi.Train.TCVerifyMobile', { ...login, accountNo: 'rail472', mobileNo, captcha })
    const askAgain = () => ask('QelApi.Train.GetCallBackData', { RequestId, TablesName: 'SmsLog' }).code
    return [askAgain(), askAgain(), askAgain()]
  }
  expect(check('000000')).toEqual([-5, -5, -1])
  // A failed check leaves the account as it was, so the login asks for the phone again.
  expect(enter().msgCode).toBe('472')
  expect(check('246810')).toEqual([-5, -5, 1])
  expect(enter().msgCode).toBe('100')
})
