/*
 * Plays sessions through from sign-in to their end, by way of `AccountInfo`, `LoginUtil` and
 * `ServingClient`. The outcome is read from `sessionState`, the toasts in the document and the
 * addresses handed to `reLaunch`. Clock, backend and navigator are replaced, so the delays of
 * `endSession` pass at once and no page really opens. Storage is the state that the parts share,
 * and some cases write to it directly to set up a state that the normal calls would not leave.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { installNavigator, view } from '~/platform/navigation'
import { storage } from '~/platform/storage'
import { LoginUtil } from '~/services/account/LoginUtil'
import { ServingClient } from '~/services/core/backend/ServingClient'
import type { AccountRecord } from '~/services/methods/account'
import { backend, person, signedIn, token } from '~tests/session'
import { AccountInfo } from './AccountInfo'
import { sessionState } from './sessionState'

const ask = () => ServingClient.execute('QelApi.CRM.CreateAccessToken', { UserCode: 'UP1' })
const toasts = () => [...document.querySelectorAll('[role=status]')].map(({ textContent }) => textContent)

let opened: string[] = []
beforeEach(() => {
  vi.useFakeTimers()
  opened = []
  installNavigator({ ...view, reLaunch: ({ url }) => opened.push(url) })
  vi.stubGlobal('prompt', () => '')
  location.hash = '#/pages/QELindex/QELindex'
  // After `endSession` has relaunched, the flag stays set. Left over from an earlier test, it
  // would keep the next ending silent, without toast or navigation.
  sessionState.isLogout = false
  document.body.replaceChildren()
})

test.each<[string, string, boolean, { user: boolean; leaves: boolean }]>([
  ['a valid token with its record', token(), true, { user: true, leaves: false }],
  ['a valid token without record', token(), false, { user: false, leaves: true }],
  ['a token that has run out', token(-1), true, { user: false, leaves: true }],
  ['a token that is none', 'nonsense', true, { user: false, leaves: true }],
  ['no token, a record left behind', '', true, { user: false, leaves: false }],
])('who is signed in with %s', async (_, stored, hasRecord, expected) => {
  signedIn()
  if (!hasRecord) sessionState.dropRecord()
  // Written past `sessionState`, so that token and record can disagree. With an empty token the
  // record is dropped as well, but there is no session to end, hence no toast.
  storage.set('QELACCOUNTTOKEN', stored)
  expect(AccountInfo.getUserInfo() !== undefined).toBe(expected.user)
  // The second call meets a session that is already ending: `isLogout` is set, so no second toast
  // appears.
  AccountInfo.getUserInfo()
  expect(toasts()).toEqual(expected.leaves ? ['登录信息已过期，请重新登录'] : [])
  // Long enough for both timers of `endSession`: the session is cleared after one second, the
  // login page follows after two.
  await vi.advanceTimersByTimeAsync(5000)
  expect(opened).toEqual(expected.leaves ? ['/pages/login/index'] : [])
  expect(sessionState.record !== undefined).toBe(expected.user)
})

test('refusals of one session lead to the login page once, and the next session is not theirs to end', async () => {
  // The refusal carries a token, too. If that were stored, the timers would find another token
  // than the refused one and leave the session open.
  backend(() => ({ body: { Code: -2, Msg: '已在别处登录' }, headers: { token: token(60) } }))
  signedIn()
  const replies = await Promise.all([ask(), ask()])
  expect(replies[0]).toMatchObject({ ok: false, failure: 'signed-out', message: '已在别处登录' })
  expect(toasts()).toEqual(['已在别处登录'])
  await vi.advanceTimersByTimeAsync(5000)
  expect(opened).toEqual(['/pages/login/index'])
  expect(sessionState.token).toBe('')

  signedIn()
  await ask()
  // P2 signs in before the first timer fires. Both timers then see a token that is not the refused
  // one, so P2 stays and `opened` keeps its single entry from the first half.
  signedIn(person({ code: 'P2' }))
  await vi.advanceTimersByTimeAsync(5000)
  expect(sessionState.person).toBe('P2')
  expect(opened).toHaveLength(1)
})

test('a late answer renews the token of its own account only', async () => {
  // Each request puts its own resolver here, and the reply waits until it is called. The request
  // has to reach the handler before `ask` returns; otherwise `answer()` would release nothing and
  // the test would hang.
  let answer = () => {}
  backend(async () => {
    await new Promise<void>((resolve) => {
      answer = resolve
    })
    return { body: { Code: 0 }, headers: { token: 'renewed' } }
  })
  signedIn()
  const first = ask()
  answer()
  await first
  expect(sessionState.token).toBe('renewed')
  const late = ask()
  // The request went out under P1, and its answer with "renewed" comes when P2's token is already
  // stored.
  signedIn(person({ code: 'P2', sign: 'second' }))
  answer()
  await late
  expect(sessionState.token).toBe('second')
})

test('signing in stores record and token together and leaves nothing of whoever was there before', async () => {
  const calls = backend(({ method }) =>
    method === 'QelApi.CRM.UserFaceGet' ? { body: { Code: 0, Result: { Path: '/p2.png' } } } : undefined,
  )
  const companies = [{ CompanyCode: 'C1', CompanyCName: '甲公司', PersonCode: 'P2', AccountCode: 'UP2' }]
  signedIn()
  storage.set('RELATECOMPANY', [{ ...companies[0], PersonCode: 'P1' }])
  storage.set('searchHistoryV1', ['Shanghai'])
  storage.set('accessToken', 'expense')
  // One of the lasting keys in `accountData`, so it survives the change of person, unlike the
  // searches and the expense token.
  storage.set('AgreePrivacy', 'true')
  const second = person({ code: 'P2', rights: ['Order_Self', 'ProductBooking_Hotel'], sign: token(60, 'P2') })
  // Without a mobile number `Tel` falls back to the account's email. Of two "EMAIL" entries the
  // first one counts, and without a "PHONE" entry `Phone` is empty.
  Object.assign(second.Account, { Mobile: '', Email: 'account@firm.info' })
  second.Annts = [
    { Name: 'EMAIL', Value: 'first@firm.info' },
    { Name: 'EMAIL', Value: 'second@firm.info' },
  ]
  const reply = await LoginUtil.signIn(second, { companies })
  expect(reply.ok).toBe(true)
  expect(calls[0]?.token).toBe(second.Account.Sign)
  expect(sessionState.token).toBe(second.Account.Sign)
  expect(sessionState.record).toMatchObject({
    Account: 'UP2',
    Email: 'first@firm.info',
    Phone: '',
    Tel: 'account@firm.info',
    IsWait: true,
    IsHotel: true,
    IsTrain: false,
    MyInfo: { UserImage: '/sites/faces/p2.png', Result: { UserImage: '/sites/faces/p2.png' } },
  })
  // The comparison is exact: a further key that signing in leaves in the storage fails here.
  expect(storage.keys().sort()).toEqual(['AgreePrivacy', 'QELACCOUNTINFOv1', 'QELACCOUNTTOKEN', 'RELATECOMPANY'])

  // Another company of the same person: the list stays, and so do the searches.
  storage.set('RELATECOMPANY', [...companies, { ...companies[0], PersonCode: 'P3' }])
  storage.set('searchHistoryV1', ['Shanghai'])
  await LoginUtil.signIn(person({ code: 'P3' }))
  expect(storage.get('RELATECOMPANY')).toHaveLength(2)
  expect(storage.get('searchHistoryV1')).toEqual(['Shanghai'])
})

test('a phone whose clock is days ahead stays signed in', async () => {
  const date = new Date().toUTCString()
  const sign = token(7200)
  // The phone jumps 72 hours ahead, but the `Date` header still tells the real time. The
  // difference is kept as `clockAhead`, so the two-hour token is still valid. Three more hours on
  // the phone are three hours for the backend as well, and the token runs out.
  vi.setSystemTime(Date.now() + 3 * 86_400_000)
  backend(() => ({ body: { Code: 0, Result: {} }, headers: { date } }))
  expect(await LoginUtil.signIn(person({ sign }))).toMatchObject({ ok: true })
  expect(AccountInfo.getUserInfo(false)).toBeDefined()
  vi.setSystemTime(Date.now() + 3 * 3_600_000)
  expect(AccountInfo.getUserInfo(false)).toBeUndefined()
})

test('a full storage keeps the record that was known', () => {
  signedIn()
  const known = sessionState.record as AccountRecord
  // `update` writes the record before the token, so this failure leaves both as they were.
  vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  AccountInfo.setUserInfo({ ...known, EmpName: '韩梅' })
  expect(AccountInfo.getUserInfo()).toEqual(known)
})

test('a sign-in that fails keeps the session, and a refresh that comes after the sign-out changes nothing', async () => {
  let answer = () => {}
  backend(async ({ method }) => {
    if (!method.endsWith('uploadqelperson')) return undefined
    await new Promise<void>((resolve) => {
      answer = resolve
    })
    return { body: { Code: 0, Result: person() } }
  })
  signedIn()
  expect(await LoginUtil.loginByToken('shared link')).toMatchObject({ ok: false, failure: 'unreachable' })
  expect(await LoginUtil.signIn(person({ code: 'P2', sign: '' }))).toMatchObject({ ok: false })
  expect(sessionState.person).toBe('P1')
  const refresh = LoginUtil.uploadAccountInfo('P1', 'UP1')
  // The session ends while the refresh still waits. Its answer brings a complete person, which
  // must not sign anybody in again.
  sessionState.end()
  answer()
  expect(await refresh).toMatchObject({ ok: false })
  expect(sessionState.token).toBe('')
})
