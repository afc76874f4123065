/*
 * Checks how answers of the expense system become replies and how `Session` gets, renews and gives
 * up its tokens. `backend` plays the server: it answers through the given function and records
 * method, parameter and token of the calls in order. The tests sign in or store tokens first, then
 * call through `expenseApi`, and compare that record with what should have been sent.
 */
import { beforeEach, expect, test } from 'vitest'
import { expenseTokens } from '~/services/core/session/expenseTokens'
import { type Answer, backend, person, signedIn } from '~tests/session'
import { expenseApi } from './expense'
import { Session } from './Session'

/**
 * With a lifetime of -1 the access token has already run out while the refresh token, at 600,
 * still works, so the next call has to refresh first.
 */
const tokens = (name: string, lifetime = 60) => ({
  accessToken: `access-${name}`,
  expiresIn: lifetime,
  refreshToken: `refresh-${name}`,
  reExpiresIn: 600,
})

beforeEach(() => signedIn())

// A `code` of -1 is a refusal even under HTTP 200. The text of a 400 reaches the user because it
// is short and plain; the one with 500 contains angle brackets and gives way to the general
// message.
test.each<[string, Answer | undefined, { ok: boolean; value?: unknown; message?: string }]>([
  ['an answer without code', { body: { detail: { id: 1 } } }, { ok: true, value: { detail: { id: 1 } } }],
  ['a refusal', { body: { code: -1, msg: '申请不存在' } }, { ok: false, message: '申请不存在' }],
  ['nothing to say', { status: 204 }, { ok: true, value: undefined }],
  ['a sentence with 400', { status: 400, text: '参数有误' }, { ok: false, message: '参数有误' }],
  ['a page with 500', { status: 500, text: '<html>at line 3</html>' }, { ok: false, message: '操作失败，请稍后重试' }],
  ['403', { status: 403, text: 'x' }, { ok: false, message: 'Permission denied.' }],
  ['404', { status: 404, text: 'x' }, { ok: false, message: '404: RequestNote/Get' }],
  ['401', { status: 401, text: 'x' }, { ok: false, message: '会话超时，请重新登录' }],
  ['nonsense', { text: '<html>' }, { ok: false, message: '操作失败，请稍后重试' }],
  ['silence', undefined, { ok: false, message: '无法连接到服务器' }],
])('the expense system answers with %s', async (_, said, expected) => {
  backend(() => said)
  expect(await expenseApi.requestNote.get({ id: 1 })).toMatchObject(expected)
})

test('signs in on behalf of the account and calls with the token that it got', async () => {
  const calls = backend(({ method }) => {
    if (method === 'QelApi.CRM.CreateAccessToken') return { body: { Code: 0, Result: { AccessToken: 'short' } } }
    if (method === 'Account/GetTokenByApiToken') return { body: tokens('1') }
    return { body: { userCode: 'UP1' } }
  })
  expect((await Session.autoLogin()).ok).toBe(true)
  expect(Session.user).toEqual({ userCode: 'UP1' })
  await expenseApi.basic.hotelHot()
  // The first call, which fetches the short-lived token, is cut off. The exchange itself goes
  // without a token, since it is what brings one.
  expect(calls.slice(1)).toEqual([
    { method: 'Account/GetTokenByApiToken', param: { apiToken: 'short' }, token: '' },
    { method: 'Account/GetUser', param: null, token: 'access-1' },
    { method: 'Basic/HotelHot', param: null, token: 'access-1' },
  ])

  // Whoever is signed in next gets neither tokens nor user.
  signedIn(person({ code: 'P2' }))
  // The user is hidden without a logout, because `Session.user` compares the person stored at
  // sign-in with the one signed in now.
  expect(Session.user).toBeUndefined()
  await expenseApi.basic.hotelHot()
  expect(calls.at(-1)?.token).toBe('')
})

test('calls that find the access token run out wait for one refresh', async () => {
  expenseTokens.keep(tokens('old', -1), 'P1')
  const calls = backend(({ method }) => ({ body: method === 'Account/RefreshToken' ? tokens('new') : { list: [] } }))
  // Both calls start before the refresh is answered and share its promise, which makes three
  // requests instead of four.
  await Promise.all([expenseApi.basic.hotelHot(), expenseApi.basic.trainHot()])
  expect(calls.map(({ method, token }) => [method, token])).toEqual([
    ['Account/RefreshToken', ''],
    ['Basic/HotelHot', 'access-new'],
    ['Basic/TrainHot', 'access-new'],
  ])
  expect(expenseTokens.refresh).toBe('refresh-new')
})

test('a refresh that another view has already made does not end the session', async () => {
  expenseTokens.keep(tokens('old', -1), 'P1')
  const calls = backend(({ method }) => {
    if (method !== 'Account/RefreshToken') return { body: { list: [] } }
    // The stored refresh token is now `refresh-other`, no longer the one that was sent, so the 401
    // is ignored and the call goes on with `access-other`.
    expenseTokens.keep(tokens('other'), 'P1')
    return { status: 401, text: '' }
  })
  expect((await expenseApi.basic.hotelHot()).ok).toBe(true)
  expect(calls.at(-1)?.token).toBe('access-other')
})

test('tokens that arrive after a change of the account are thrown away', async () => {
  expenseTokens.keep(tokens('old', -1), 'P1')
  const calls = backend(({ method }) => {
    if (method !== 'Account/RefreshToken') return { body: { list: [] } }
    // The account changes while the refresh is under way. The late tokens are kept under the
    // person read before the request, P1, and so must not serve P2.
    signedIn(person({ code: 'P2' }))
    return { body: tokens('late') }
  })
  await expenseApi.basic.hotelHot()
  expect(calls.at(-1)?.token).toBe('')
  expect(expenseTokens.access).toBe('')
})
