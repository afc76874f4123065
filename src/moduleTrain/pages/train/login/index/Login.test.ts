import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import { RailwaySms } from '~/services/trains/railwayAccount/railwayChecks'
import { TrainLoginStore } from '~/services/trains/railwayAccount/TrainLoginStore'
import { qlpws } from '~/services/trains/trains'
import { backend } from '~tests/session'
import { Login } from './Login'

const savedWith = (PWD: string) =>
  backend(() => ({
    body: { Code: 0, Result: { Accounts: [{ AccountNo: '', PlatformAcounts: [{ AccountNr: 'rail', PWD }] }] } },
  }))

beforeEach(() => {
  vi.useFakeTimers()
  savedWith('former')
})
afterEach(() => void vi.useRealTimers())

async function signIn(answer: object, saving: object = answered(null)) {
  const train = {
    ...qlpws.api.train,
    loginTc: vi.fn().mockResolvedValue(answered(answer)),
    verifyMobile: vi.fn().mockResolvedValue(answered({ Code: 0, RequestId: 'R1' })),
  }
  const person = { ...qlpws.api.person, personPlatformInfo: vi.fn().mockResolvedValue(saving) }
  const use = {
    ...RailwaySms,
    getCallBackTable: vi.fn(),
    savedAccount: vi.fn(),
    navigateBack: vi.fn(),
    showToast: vi.fn(),
  }
  const page = new Login(new TrainLoginStore({ ...qlpws.api, train, person }), use)
  page.stores.change({ accountNo: 'rail', accountPwd: 'secret' })
  page.toggleAgreement()
  await page.handleLogin()
  const end = () => (use.navigateBack.mock.calls.length > 0 ? 'closed' : use.showToast.mock.lastCall?.[0].title)
  return { page, train, use, end }
}

test.each<[object, object | undefined, string]>([
  [{ msgCode: '100' }, undefined, 'closed'],
  [{ msgCode: '100' }, unreachable, '未收到结果，可能已经成功，请先查看再重试'],
  [{ msgCode: '474' }, undefined, '当前登录需先于12306app完成人脸识别'],
  [{ msgCode: '500', isLogin: 0, msgInfo: '失败' }, undefined, '登录超时,请重新登录'],
  [{ msgCode: '500', isLogin: 1, msgInfo: '密码错误' }, undefined, '密码错误'],
])('a login answered with %o', async (answer, saving, expected) => {
  expect((await signIn(answer, saving)).end()).toBe(expected)
})

test('an account whose saving got no answer is looked for', async () => {
  savedWith('secret')
  expect((await signIn({ msgCode: '100' }, unreachable)).end()).toBe('closed')
})

test('after a check without an answer the account itself shows whether it has passed', async () => {
  const { page, train, end } = await signIn({ msgCode: '472', mobileNo: '139****0472' })
  train.verifyMobile.mockResolvedValue(unreachable)
  await page.handlerSubmitVerify('1234', '246810')
  expect(end()).toBe(unreachable.message)
  train.loginTc.mockResolvedValue(answered({ msgCode: '100' }))
  await page.handlerSubmitVerify('1234', '246810')
  expect(end()).toBe('closed')
})

test.each([answered({ Code: 100 }), { ...refused(''), code: 100 }])(
  'a phone check that passes at once (%#)',
  async (passed) => {
    const { page, train, end } = await signIn({ msgCode: '472', mobileNo: '139****0472' })
    train.verifyMobile.mockResolvedValue(passed)
    await page.handlerSubmitVerify('1234', '246810')
    expect(end()).toBe('closed')
  },
)

const pending = answered({ code: -5 })

test.each<[string, object[], string]>([
  ['passes', [pending, unreachable, pending, answered({ code: 1 })], 'closed'],
  ['fails', [pending, answered({ code: 0, failMsg: '验证码错误' })], '验证码错误'],
  ['is not known', [refused('请求已失效')], '请求已失效'],
  ['cannot be asked for', [unreachable, unreachable, unreachable], unreachable.message],
])('a phone check that %s', async (_, outcomes, expected) => {
  const { page, train, use, end } = await signIn({ msgCode: '472', mobileNo: '139****0472' })
  for (const outcome of outcomes) use.getCallBackTable.mockResolvedValueOnce(outcome)
  void page.handlerSubmitVerify('1234', '246810')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(train.verifyMobile.mock.calls).toEqual([
    [{ accountNo: 'rail', accountPwd: 'secret', mobileNo: '13912340472', captcha: '246810' }],
  ])
  expect([end(), use.getCallBackTable.mock.calls.length]).toEqual([expected, outcomes.length])
})
