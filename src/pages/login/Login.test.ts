/*
 * Drives the login model from a page address to its outcome and then reads the toast, the session,
 * the storage and the address. The backend is replaced by one that answers by method name, so a
 * test states just the answers that matter to it. A test of the form opens an address, accepts the
 * agreements, fills in the fields and signs in, in that order; a test of a link calls start
 * instead. DingTalk's login is called directly, without the model.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { callbackMethods } from '~/platform/host'
import { storage } from '~/platform/storage'
import { sessionState } from '~/services/core/session/sessionState'
import { type Answer, type Asked, backend, person, signedIn } from '~tests/session'
import { Login } from './Login'
import { dingdingLogin } from './logins'

// Just the tracking call becomes empty. The rest of the module stays real, because Login also
// takes setGlobalData from it.
vi.mock('~/services/core/logs/QlpTrack', async (original) => ({ ...(await original<object>()), QlpTrack() {} }))

const home = '#/pages/QELindex/QELindex'
/**
 * Gives undefined while no toast stands, which is why a test that expects none compares with an
 * empty text.
 */
const toast = () => document.querySelector('[role=status]')?.textContent

const [first, second] = ['P1', 'P2'].map((code) => person({ code }))
/**
 * The index ties a company to its person: P1 belongs to 公司0 and P2 to 公司1.
 */
const companies = [first, second].map((each, index) => ({
  CompanyCode: `C${index}`,
  CompanyCName: `公司${index}`,
  PersonCode: each?.Account.PersonCode,
  AccountCode: each?.Account.AccountNo,
}))

/** A backend that answers the given methods; no picture, no companies and no logs unless they are given. */
const answering = (answers: Record<string, unknown>): Asked[] =>
  backend(({ method }): Answer | undefined => {
    const answer = answers[method]
    // The answer is spread after Code: 0, so one with a Code of its own, such as 5, turns into a
    // refusal, while one with just a Result counts as a success.
    return answer === undefined ? undefined : { body: { Code: 0, ...(answer as object) } }
  })

function open(address: string): Login {
  // The address has to be set first, since Login reads the link and the route while its fields are
  // initialised.
  history.replaceState(null, '', address)
  return new Login()
}

beforeEach(() => {
  // A toast left by one test would otherwise be read by the next.
  document.body.replaceChildren()
  vi.stubGlobal('prompt', () => '')
})

// Each row holds what the backend answers, the toast that follows and whether the user ends up
// signed in. The account of US1 is turned away before its token is looked at, so its message
// differs from that of a missing token.
test.each<[string, object, string, boolean]>([
  ['the person record', { Result: first }, '', true],
  [
    'an account of another service',
    { Result: { Account: { ...first?.Account, OrganizaType: 'US1' } } },
    '此账号非差旅账号，请确认！',
    false,
  ],
  ['an account without token', { Result: { Account: { ...first?.Account, Sign: '' } } }, '登录失败，请重试！', false],
  ['no account', { Result: {} }, '手机号未注册Sorvik差旅', false],
  ['that some session is over', { Code: -2, Msg: '会话已失效' }, '会话已失效', false],
  ['a refusal', { Code: 3, Msg: '账号已冻结' }, '账号已冻结', false],
])('a login that answers %s', async (_, answer, message, isSignedIn) => {
  storage.set('RELATECOMPANY', [{ PersonCode: 'P9' }])
  answering({ 'services/quicklogin': answer })
  const login = open('#/pages/login/index')
  // Without the agreement or the code, fastType would end in a toast of its own before the backend
  // is asked.
  login.toggleAgreed()
  login.codeForm.setCode('246810')
  await login.fastType()
  expect(toast() ?? '').toBe(message)
  expect([sessionState.person, sessionState.token !== '']).toEqual([isSignedIn ? 'P1' : undefined, isSignedIn])
  // The companies of the user before are not offered to the next one.
  expect(storage.get('RELATECOMPANY') === undefined).toBe(isSignedIn)
  expect(location.hash === home).toBe(isSignedIn)
})

// The expected names show what is cleaned: +86, spaces, hyphens and the invisible direction marks
// go from a mainland number, while +852 5123 4567 keeps its prefix and inner spaces. The hyphen of
// a mail address stays.
test.each([
  ['+86 138-0000 0001', '13800000001', 2],
  ['\u202d138 0000 0001\u202c', '13800000001', 2],
  ['\u202d+852 5123 4567\u202c', '+852 5123 4567', 4],
  ['last-name@company.com ', 'last-name@company.com', 1],
  ['first.last@company.com', 'first.last@company.com', 4],
  ['admin_13800000001', 'admin_13800000001', 4],
])('the name "%s" signs in as %s, and no password is noted', async (typed, Account, AccountType) => {
  const calls = answering({ 'services/login': { Result: first } })
  const login = open('#/pages/login/index')
  login.toggleAgreed()
  login.setAccount(typed)
  login.setPassword('Demo1234')
  await login.loginEvent()
  expect(calls[0]?.param).toMatchObject({ Account, AccountType })
  // The search runs over all requests as text, so a plain password in any field of any call would
  // be found.
  expect(JSON.stringify(calls)).not.toContain('Demo1234')
  expect(storage.get('LOGININFO')).toEqual({ Account, AccountType, OrganizaType: 'US4' })
})

test('a record without a usable token does not lead to the home page, which would lead back', async () => {
  signedIn(first)
  // The person stays in the session while the token is spoilt. Were that taken for a signed-in
  // user, the first stage would be "leaving" and start would open the home page.
  sessionState.token = 'no token'
  answering({})
  const login = open('#/pages/login/index')
  await login.start()
  expect([login.stage, location.hash]).toEqual(['form', '#/pages/login/index'])
})

test("a partner's splash stays behind the choice of a company; whoever is not signed in gets the form", async () => {
  const link = '?otToken=abc#/pages/login/index'
  answering({ 'services/OtTokenlogin': { Result: {} } })
  const unknown = open(link)
  await unknown.start()
  expect([toast(), unknown.stage]).toEqual(['登录错误！无法获取用户信息', 'form'])

  answering({
    'services/OtTokenlogin': { Result: { User: { UserAccount: 'U1' } } },
    'services/login': { Result: first },
    'QelApi.CRM.RelateUserByUserCode': { Result: { List: companies } },
  })
  const login = open(link)
  // Not awaited yet: start waits until the choice is over, so awaiting it before the cancel below
  // would never end.
  const started = login.start()
  await vi.waitUntil(() => login.arrival.isChoosing && !toast())
  expect(login.stage).toBe('partner')
  login.arrival.cancel()
  await started
  expect([login.stage, sessionState.token]).toEqual(['form', ''])
})

test('a link with a token leaves the signed-in user alone until the token is accepted, and none in the address', async () => {
  signedIn(first)
  // The values are percent-encoded: a%2Bb%3D%3D has to reach the backend as a+b==, and the target
  // carries a query of its own, tab=2, that must survive.
  const link = '?token=a%2Bb%3D%3D&redirect_uri=%2Fpages%2Forder%2Flist%2Flist%3Ftab%3D2#/pages/login/index'
  answering({ 'services/tokenlogin': { Code: 5, Msg: '登录凭证已失效' } })
  await open(link).start()
  expect([toast(), sessionState.person]).toEqual(['登录凭证已失效', 'P1'])
  // Holds after a refusal too, because start drops the tokens from the address before it asks the
  // backend.
  expect(location.href).not.toContain('token')

  const calls = answering({ 'services/tokenlogin': { Result: second } })
  await open(link).start()
  expect(calls[0]?.param).toEqual({ AccessToken: 'a+b==' })
  expect(sessionState.person).toBe('P2')
  // Once the user is accepted, the remaining keys of the link are dropped as well, so redirect_uri
  // is gone and just its target is left.
  expect(location.search + location.hash).toBe('#/pages/order/list/list?tab=2')
})

test('a user who is known by the phone chooses the company; their record brings token and list', async () => {
  // The page of the test before has closed a moment ago: nothing is sent twice while it does.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 2000)
  // The phone's answer names the fields differently: CompanyName and UserCode, which oneKeyLogin
  // maps to CompanyCName and AccountCode.
  const accounts = companies.map(({ CompanyCName, PersonCode, AccountCode }) => ({
    CompanyName: CompanyCName,
    PersonCode,
    UserCode: AccountCode,
    OrganizaType: 'US4',
  }))
  // The US1 account comes first on purpose: it has to be filtered out, leaving two of the three to
  // choose from.
  const calls = answering({
    'services/getMobileByToken': { Result: { PerAccounts: [{ OrganizaType: 'US1' }, ...accounts] } },
    'services/qelpersonget': { Result: second },
    'QelApi.CRM.RelateUserByUserCode': { Result: { List: companies } },
  })
  // Plays the native host. The command's text carries the index of the callback to call, and the
  // answer goes back as JSON text; 600000 is the result code with which oneKeyLogin goes on.
  vi.stubGlobal('prompt', (command: string, text: string) => {
    if (command !== 'oneKeyLogin') return
    callbackMethods[JSON.parse(text).__GLOBAL_FUNC_INDEX__]?.('{"resultCode":"600000","token":"host"}')
  })

  const login = open('#/pages/login/index')
  // The first try stops at the agreement, before the host is asked.
  await login.aliCloundLogin()
  expect(toast()).toBe('请阅读以及同意我们的服务协议和隐私政策')
  login.toggleAgreed()
  await login.aliCloundLogin()
  const { arrival } = login
  expect(arrival.accounts.map(({ CompanyCName }) => CompanyCName)).toEqual(['公司0', '公司1'])
  // Finding the accounts signs nobody in; that waits for confirm.
  expect(sessionState.token).toBe('')
  if (arrival.accounts[1]) arrival.choose(arrival.accounts[1])
  await arrival.confirm()
  // The phone login gives its visitor an empty token, so the record is asked for with IsLogin set.
  expect(calls.find(({ method }) => method === 'services/qelpersonget')?.param).toMatchObject({
    Person: 'P2',
    IsLogin: true,
  })
  expect(sessionState.person).toBe('P2')
  expect(storage.get('RELATECOMPANY')).toEqual(companies)
})

test('a record that brings no token leaves that of the login in force', async () => {
  // The login answers just an account, so the record is fetched separately. That record has null
  // for Sign, and the token of the first answer must outlast it.
  answering({
    'services/quicklogin': { Result: { ULoginInfo: second?.Account } },
    'services/qelpersonget': { Result: { ...second, Account: { ...second?.Account, Sign: null } } },
  })
  const login = open('#/pages/login/index')
  login.toggleAgreed()
  login.codeForm.setCode('246810')
  await login.fastType()
  expect([sessionState.person, sessionState.token]).toEqual(['P2', second?.Account.Sign])
})

test.each([
  [{ userid: 'D7' }, { ok: true, value: { PersonCode: 'P2', AccountCode: 'UP2' } }],
  [{ Msg: '应用未授权' }, { ok: false, message: '应用未授权' }],
])('DingTalk names its user as %o', async (body, reply) => {
  // The first answer is sent without a Code around it, which the answering helper would add; hence
  // the bare backend here.
  backend(({ method }) =>
    method.endsWith('GetSuitUserid')
      ? { body }
      : { body: { Code: 0, Result: { ShareTerrace: { UserCode: 'UP2', Person: 'P2' } } } },
  )
  expect(await dingdingLogin('code', 'corp')).toMatchObject(reply)
})
