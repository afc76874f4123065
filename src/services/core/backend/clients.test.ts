/*
 * Runs the backend clients, the logs and the car navigation against a faked network, and compares
 * both the replies and what was sent. `backend` fakes whole answers and records the calls; where a
 * test needs the raw text, the status or the request body, it stubs `fetch` itself. Each test
 * starts from `signedIn`, because the expected user fields and the checks on the session rest on
 * that account.
 */
import { gzipSync } from 'node:zlib'
import { beforeEach, expect, test, vi } from 'vitest'
import { AccountServices } from '~/services/account/account'
import { encryptRSA } from '~/services/account/encryptRSA'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { Log } from '~/services/core/logs/Log'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { sessionState } from '~/services/core/session/sessionState'
import { backend, signedIn } from '~tests/session'
import { decryptPassword } from '../../../../standin/backend/rules/password'
import { invokeServer } from './invokeServer'
import { ServingClient } from './ServingClient'
import { trainClient } from './trainClient'
import { xServer } from './xServer'

beforeEach(() => signedIn())

test('a call that changes data says who did what', async () => {
  const calls = backend(() => ({ body: { Code: 0 } }))
  const log = { operationLogRemark: '改名', operationLogAction: '更新', operationLogBusinessType: '个人' }
  await ServingClient.execute('QelApi.CRM.CreateAccessToken', { UserCode: 'UP1', ...log })
  // `businessNo` is missing here because the call names none: it is undefined in the log, and
  // `JSON.stringify` leaves such fields out.
  expect(calls[0]?.param).toEqual({
    UserCode: 'UP1',
    ...log,
    operationLog: {
      userCode: 'UP1',
      userName: '李雷',
      companyCode: 'C1',
      source: 'QelApi.CRM.CreateAccessToken',
      remark: '改名',
      action: '更新',
      businessType: '[h5]个人',
    },
  })
})

test('a refused train call is told to its page and leaves the session alone', async () => {
  // Code -2 reads as `signed-out`, which `trainClient` turns into `refused` with the message kept.
  // It never reads the token header, so `other` must not reach the session.
  backend(() => ({ body: { Code: -2, Msg: '请重新登录' }, headers: { token: 'other' } }))
  const reply = await trainClient.execute('QelApi.CRM.CreateAccessToken', {})
  expect(reply).toMatchObject({ ok: false, failure: 'refused', message: '请重新登录' })
  expect(sessionState.isLogout).toBe(false)
  expect(sessionState.token).not.toBe('other')
})

test.each<[string, object | undefined, object]>([
  ['an answer', { Status: 0, JobId: 'J1' }, { ok: true, value: { JobId: 'J1' } }],
  ['a refusal', { Status: 2, Msg: '航班已变化' }, { ok: false, code: 2, message: '航班已变化' }],
  ['a page that is no package', undefined, { ok: false, failure: 'unreachable' }],
])('the shopping proxy sends %s', async (_, packed, expected) => {
  // Without a package the fake sends plain `<p>`, which has to come back as a failure and not as
  // an exception.
  vi.stubGlobal('fetch', async () => new Response(packed ? gzipSync(JSON.stringify(packed)).toString('base64') : '<p>'))
  expect(await xServer.execute('TicketAir.Shopping.searchQelRTBack', { SessionId: 'S' })).toMatchObject(expected)
})

// Only code 0 in an answer with a good status counts. An envelope without a code compares as
// `undefined` and fails, an empty 202 holds no object to read, and a 502 fails although its text
// says 0. Without a `msg` the general sentence is used.
test.each<[string, string, number, object]>([
  ['a result', '{"code":0,"result":[1]}', 200, { ok: true, value: [1] }],
  ['without a code', '{"Message":"An error has occurred."}', 200, { ok: false, message: '服务器错误，请稍候重试' }],
  ['a refusal', '{"code":3,"msg":"没有路线"}', 200, { ok: false, code: 3, message: '没有路线' }],
  ['nothing', '', 202, { ok: false, message: '服务器错误，请稍候重试' }],
  ['an error', '{"code":0}', 502, { ok: false, message: '服务器错误，请稍候重试' }],
])('a service beside the backend answers %s', async (_, text, status, expected) => {
  const asked = vi.fn(async () => new Response(text, { status }))
  vi.stubGlobal('fetch', asked)
  expect(await invokeServer('/sites/x', { city: 'SHA', from: { lat: 1 } })).toMatchObject(expected)
  // The nested `from` is turned into JSON text first and then again with the whole body, hence the
  // escaped quotes.
  expect(asked).toHaveBeenCalledWith(
    '/sites/x',
    expect.objectContaining({ body: '{"city":"SHA","from":"{\\"lat\\":1}"}' }),
  )
})

test('a bare answer counts where a service is known to give one', async () => {
  vi.stubGlobal('fetch', async () => Response.json([{ c: 'CA' }]))
  // A list without `code` is taken as the value only for GET; the same list answered to a POST
  // would be a refusal.
  expect(await invokeServer('/sites/x', {}, 'GET')).toMatchObject({ ok: true, value: [{ c: 'CA' }] })
  backend(() => ({ body: 'cipher' }))
  expect(await AccountServices.getEncPassword({ pw: 'a' })).toMatchObject({ ok: true, value: 'cipher' })
  // The same bare text fails here, as this method is not among those listed for bare answers and a
  // string is no envelope.
  expect(await AccountServices.TokenLogin({ AccessToken: 'a' })).toMatchObject({ ok: false })
})

test('the password reaches the login service under its key', async () => {
  // The cipher is not compared; decrypting it must give back the same text, with its space and its
  // Chinese characters.
  expect(decryptPassword(await encryptRSA('Demo1234 密码'))).toBe('Demo1234 密码')
})

test('logs and page views name no secret and end no session', async () => {
  vi.useFakeTimers()
  location.hash = '#/pages/login/index?token=secret'
  const sent: string[] = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    // Decoded before it is kept, since a percent-encoded value could slip past the pattern below.
    sent.push(decodeURIComponent(String(body)))
    // Code -2 would end the session if a log call went through the usual handling, so this answer
    // puts the last check to work.
    return Response.json({ Code: -2, Msg: '' })
  })
  QlpTrack('登录')
  Log.writeLog('Info', { param: { Password: 'Demo1234' } }, 'login')
  Log.logAdd('国内航班查询', '查询', '无', { phone: '13800000001' })
  await vi.advanceTimersByTimeAsync(1000)
  // The count comes first: with nothing sent, the search for secrets would pass without proving
  // anything.
  expect(sent).toHaveLength(3)
  expect(sent.join()).not.toMatch(/secret|Demo1234|13800000001/)
  expect(sent.join()).toContain('"AccessURL":"/pages/login/index"')
  expect(sessionState.isLogout).toBe(false)
})

test('page views name one device, also after its record was spoilt', async () => {
  vi.useFakeTimers()
  // A lone brace cannot be parsed as JSON, so the stored record is unusable when the first view is
  // sent.
  localStorage.setItem('QELTRACKINFO', '{')
  const sent: { SessionID: string; ClientHostID: string }[] = []
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => Response.json(sent.push(JSON.parse(String(body)))))
  QlpTrack('首页')
  QlpTrack()
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent[0]).toMatchObject({
    PageTitle: '首页',
    UserCode: 'UP1',
    SessionID: expect.stringMatching(/^[\da-f-]{36}$/),
  })
  // All but the title must agree, so the identifiers made for the first view have to be kept for
  // the second.
  expect(sent[1]).toEqual({ ...sent[0], PageTitle: '' })
})

test('a car page takes the place of another in the folder that the host has opened', () => {
  history.replaceState(null, '', '/pages/v7/index.html#/packageCar/pages/waitCar/index')
  QlpCarApi.navigateTo('/packageCar/pages/ingCar/index')
  expect(location.pathname + location.hash).toBe('/pages/v7/index.html#/packageCar/pages/ingCar/index')
})
