/*
 * Checks what the user is told, and whether they stay signed in, after asking to close their
 * account. Each case gives the backend's answer to the closing and to the lookup of the record,
 * with undefined for a lost answer.
 */
import { expect, test, vi } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import { type Answer, backend, person, signedIn } from '~tests/session'
import { AccountCancellation } from './AccountCancellation'

// The login page follows when the test is over.
vi.mock('~/platform/navigation', async (load) => ({ ...(await load<object>()), reLaunch: vi.fn() }))

const refusal = (Msg: string): Answer => ({ body: { Code: -1, Msg } })
const unknown = '未收到结果，可能已经成功，请先查看再重试'

// In the first case the lookup would report the account as gone, yet the refusal is told as it
// came: the record counts only after a lost closing.
test.each<[string, Answer | undefined, Answer | undefined, string, boolean]>([
  ['refused', refusal('有未完成的订单'), refusal('用户不存在'), '有未完成的订单', true],
  ['lost, and the record is refused', undefined, refusal('用户不存在'), '账号注销成功！', false],
  ['lost, and the record is there', undefined, { body: { Code: 0, Result: person() } }, unknown, true],
  ['lost, and so is the record', undefined, undefined, unknown, true],
  ['lost, and too much was asked', undefined, { status: 429, body: { code: 429, msg: '操作过于频繁' } }, unknown, true],
  ['lost, and the session is over', undefined, { body: { Code: -2, Msg: '会话已失效' } }, unknown, true],
  ['lost, and the token has run out', undefined, { status: 500, body: { IsTokenExpired: true } }, unknown, true],
])('the closing of an account is %s', async (_, closing, record, said, isSignedIn) => {
  vi.stubGlobal('prompt', () => '')
  signedIn()
  backend(({ method }) => (method === 'services/uploadqelperson' ? record : closing))
  const cancellation = new AccountCancellation(person().Account)
  // The acceptance is kept in global data and can outlast a case, so toggling without this check
  // could withdraw it.
  if (!cancellation.agreeClause) cancellation.toggleAgreement()
  void cancellation.submit()
  await vi.waitFor(() => expect(document.querySelector('[role=status]')?.textContent).toBe(said))
  expect(sessionState.token !== '').toBe(isSignedIn)
})
