/*
 * Follows a sign-in link through Transition and checks the session, the address and the page's
 * message afterwards.
 */
import { expect, test, vi } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import { backend, person, signedIn, token } from '~tests/session'
import { Transition } from './Transition'

async function follow(answer: object | undefined): Promise<Transition> {
  // P1 is signed in beforehand, so the tests also show that an earlier session does not outlive
  // the link.
  signedIn(person({ code: 'P1' }))
  // Without an answer the token login gets undefined, which the second table expects to end as a
  // network failure.
  backend(({ method }) => (method === 'services/tokenlogin' && answer ? { body: answer } : undefined))
  history.replaceState(null, '', '#/packageAccount/pages/transition/index?token=a%3D')
  const transition = new Transition()
  await transition.start()
  return transition
}

test('the user whom the link names is signed in with a token of their own, for six hours', async () => {
  const sign = token(86_400, 'other')
  await follow({ Code: 0, Result: person({ code: 'P2', sign }) })
  expect([sessionState.person, sessionState.token, location.hash]).toEqual(['P2', sign, '#/pages/QELindex/QELindex'])
  // 21,602,000 ms is six hours (21,600 s) and two seconds more, just past the lifetime that
  // Transition asks for.
  vi.useFakeTimers({ now: Date.now() + 21_602_000 })
  expect(sessionState.record).toBeUndefined()
})

test.each([
  [{ Code: 5, Msg: '登录凭证已失效' }, '登录凭证已失效'],
  [undefined, '网络异常，请稍后重试'],
])('after the answer %o nobody is signed in, and the page says why', async (answer, message) => {
  const { failure } = await follow(answer)
  expect([failure, sessionState.token, sessionState.record]).toEqual([message, '', undefined])
  expect(document.querySelector('[role=status]')?.textContent).toBe(message)
  expect(location.href).not.toContain('token')
})
