/*
 * Follows a wrapped page from signing in to an open session, and from an ended or refused session
 * to the login page. The backend is mocked by method name, and each check reads the page's text
 * together with the status message. Fake timers let the two seconds before the redirect pass at
 * once.
 */
import { render } from 'preact'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Session } from '~/services/expense/Session'
import { backend, signedIn } from '~tests/session'
import { withExpenseSession } from './withExpenseSession'

const Page = withExpenseSession(({ title }: { title: string }) => <p>{title}</p>)
const LOGIN = '#/pages/login/index'

const answers: Record<string, object> = {
  'QelApi.CRM.CreateAccessToken': { Code: 0, Result: { AccessToken: 'short' } },
  'Account/GetTokenByApiToken': { accessToken: 'a', expiresIn: 60, refreshToken: 'r', reExpiresIn: 60 },
  'Account/GetUser': { userCode: 'UP1' },
}

const root = document.createElement('main')
/**
 * A pair of the page's text, empty while the page is not drawn, and the status message, undefined
 * when none stands there.
 */
const shown = () => [root.querySelector('p')?.textContent ?? '', document.querySelector('[role=status]')?.textContent]

beforeEach(() => {
  vi.useFakeTimers()
  signedIn()
  location.hash = '#/packageTravelProduct/pages/trip/index'
})
// Unmounting also clears a redirect timer that is still waiting.
afterEach(() => render(null, root))

test('shows the page once a session is open, and says so before it leaves one that has ended', async () => {
  backend(({ method }) => ({ body: answers[method] }))
  render(<Page title="行程" />, root)
  await vi.waitFor(() => expect(shown()).toEqual(['', '登录中...']))
  expect(root.querySelector('button[aria-label=返回]')).not.toBeNull()
  await vi.waitFor(() => expect(shown()).toEqual(['行程', undefined]))
  Session.logout()
  await vi.waitFor(() => expect(shown()).toEqual(['', '会话超时，请重新登录']))
  // The message must be readable first, so the address may not change before the two seconds are
  // over.
  expect(location.hash).not.toBe(LOGIN)
  await vi.advanceTimersByTimeAsync(2000)
  expect(location.hash).toBe(LOGIN)
})

test('a sign-in that fails says why and leads to the login page', async () => {
  // Only the calls to the expense system fail here; the access token before them is still granted.
  backend(({ method }) => ({ body: method.startsWith('Account/') ? { code: -1, msg: '未开通费控' } : answers[method] }))
  render(<Page title="行程" />, root)
  await vi.waitFor(() => expect(shown()).toEqual(['', '未开通费控']))
  await vi.advanceTimersByTimeAsync(2000)
  expect(location.hash).toBe(LOGIN)
})
