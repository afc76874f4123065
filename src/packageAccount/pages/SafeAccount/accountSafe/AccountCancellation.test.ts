import { expect, test, vi } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import { backend, person, signedIn } from '~tests/session'
import { AccountCancellation } from './AccountCancellation'

test.each([
  ['is still there', '13800000001', 'UP1', '有未完成的订单', true],
  ['was closed by a try before', '13800000001', '', '账号注销成功！', false],
  ['has neither number nor address', '', '', '有未完成的订单', true],
])('the closing is refused for an account that %s', async (_, Mobile, UserCode, said, isSignedIn) => {
  vi.stubGlobal('prompt', () => '')
  signedIn()
  backend(({ method }) => ({
    body: method.endsWith('CheckAccountPhone')
      ? { Code: 0, Result: { UserCode } }
      : { Code: -1, Msg: '有未完成的订单' },
  }))
  const cancellation = new AccountCancellation({ ...person().Account, Mobile })
  if (!cancellation.agreeClause) cancellation.toggleAgreement()
  void cancellation.submit()
  await vi.waitFor(() => expect(document.querySelector('[role=status]')?.textContent).toBe(said))
  expect(sessionState.token !== '').toBe(isSignedIn)
})
