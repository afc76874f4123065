/*
 * Checks what the user meets after each answer of the railway to a sign-in with the saved account.
 * Toasts, notices, page changes and the unlock callback all write into one list, so a row fixes
 * both what happens and in which order.
 */
import { expect, test, vi } from 'vitest'
import { showNotice } from '~/platform/dialog'
import { navigateTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { backend, signedIn } from '~tests/session'
import { AccountCheck } from './AccountCheck'

vi.mock('~/platform/dialog')
vi.mock('~/platform/overlay')
// The rest of the module stays real, because AccountCheck builds the login address with its
// pageUrl.
vi.mock('~/platform/navigation', async (original) => ({ ...(await original()), navigateTo: vi.fn() }))

const login = '/moduleTrain/pages/train/login/index/index'

test.each([
  ['100', []],
  ['472', [`${login}?mobileNo=139****0472`]],
  ['474', ['当前登录需先于12306app完成人脸识别']],
  ['475', ['unlocking']],
  ['500', ['密码已过期', login]],
])('the railway answers the saved account with %s', async (msgCode, expected) => {
  const seen: string[] = []
  vi.mocked(showToast).mockImplementation(({ title }) => void seen.push(title))
  // The new length is above zero, so the notice counts as confirmed and the login page follows it.
  vi.mocked(showNotice).mockImplementation(async (content) => seen.push(content) > 0)
  vi.mocked(navigateTo).mockImplementation(({ url }) => void seen.push(decodeURIComponent(url)))
  signedIn()
  const Accounts = [{ AccountNo: '', PlatformAcounts: [{ AccountNr: 'traveller', PWD: 'secret' }] }]
  backend(() => ({ body: { Code: 0, Result: { Accounts, msgCode, msgInfo: '密码已过期', mobileNo: '13900000472' } } }))
  await new AccountCheck(() => seen.push('unlocking')).login12306()
  expect(seen).toEqual(expected)
})
