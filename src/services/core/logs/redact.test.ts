/*
 * Pins down both what redact hides and what it leaves readable, by comparing the whole parsed
 * result of one order.
 */
import { expect, test } from 'vitest'
import { redact } from './redact'

test('a log learns what was done, and nothing that opens an account or names a document', () => {
  // SecurityCode is a number on purpose: a secret key masks its value whatever the type. The JSON
  // text in param is parsed and redacted by key again.
  const order = {
    SOShortNr: 'SO250801001',
    BookerID: 'U1001',
    BookerName: '李雷',
    ContactEmail: 'lei.li@danchuan.example',
    Passengers: [{ Name: '李雷', CertTypeCode: 'ID', CertNr: '110101199003070011', Phone: '+852 5555 1234' }],
    Proofs: [{ Name: 'PP', Value: 'E12345678' }],
    Account: { Sign: 'eyJhbGciOi.eyJleHAi.c2ln', PassWord: 'Demo1234', SecurityCode: 246810 },
    Railway: { accountPwd: 'Demo1234', captchaCode: '246810', idNoSuffix: '001X' },
    param: JSON.stringify({ AccessToken: 'abc', Account: '13800000001' }),
    Remark: '乘客 13800000001 改签，见 /pages/login/index?token=abc&orderID=7',
  }
  // BookerName is masked by its key, while a bare Name stays. Account within param is masked by
  // its value, an 11-digit mobile number.
  expect(JSON.parse(redact(order))).toEqual({
    SOShortNr: 'SO250801001',
    BookerID: 'U1001',
    BookerName: '***',
    ContactEmail: '***',
    Passengers: [{ Name: '李雷', CertTypeCode: 'ID', CertNr: '***', Phone: '***' }],
    Proofs: [{ Name: 'PP', Value: '***' }],
    Account: { Sign: '***', PassWord: '***', SecurityCode: '***' },
    Railway: { accountPwd: '***', captchaCode: '***', idNoSuffix: '***' },
    param: '{"AccessToken":"***","Account":"***"}',
    Remark: '乘客 *** 改签，见 /pages/login/index?token=***&orderID=7',
  })
})
