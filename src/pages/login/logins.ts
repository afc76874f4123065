import { host, type OneKeyAnswer } from '~/platform/host'
import { storage } from '~/platform/storage'
import { AccountServices, accountOf } from '~/services/account/account'
import { LoginUtil, relatedCompanies } from '~/services/account/LoginUtil'
import { passwordLogin } from '~/services/account/passwordLogin'
import { LoginBy } from '~/services/codes/accounts'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { isEmail, isMobile } from '~/services/core/values/checks'
import type { LoginAnswer, LoginMode, PersonInfo, RelatedCompany } from '~/services/methods/account'
import type { CaptchaPass } from './captcha'

/** One of the accounts among which a user chooses. */
export type CompanyAccount = Pick<RelatedCompany, 'CompanyCName' | 'PersonCode' | 'AccountCode'>

/** The user whom a login has named, until they are signed in. */
export interface Visitor {
  PersonCode: string
  AccountCode: string
  /** The user's token. Empty where an outside identity has named them: then their record brings it. */
  token: string
  /** The user's record, where the login has answered all of it. */
  person?: PersonInfo
  /** The user's accounts, where the login has answered them. */
  accounts?: CompanyAccount[]
  /** The user's companies, where they have been asked for. */
  companies?: RelatedCompany[]
}

const ORGANISATION = 'US4'

const loginMode = (name: string): LoginMode =>
  isMobile(name) ? LoginBy.Mobile : isEmail(name) ? LoginBy.Email : LoginBy.Name

/** Some sign-ins answer the whole person record at once. */
const personOf = (answer: LoginAnswer): PersonInfo | undefined =>
  'Company' in answer && 'Information' in answer ? answer : undefined

function visitorOf(answer: LoginAnswer): Reply<Visitor> {
  const account = accountOf(answer)
  if (!account) return refused('手机号未注册Sorvik差旅')
  const { AccountNo, PersonCode, Sign } = account
  if (!Sign) return refused('登录失败，请重试！')
  return answered({ PersonCode, AccountCode: AccountNo, token: Sign, person: personOf(answer) })
}

/**
 * The user of an accepted login. Accounts of other services may not sign in here. What was typed is noted for the next
 * time, never a password or code.
 */
function travellerOf(reply: Reply<LoginAnswer>, note: object): Reply<Visitor> {
  if (!reply.ok) return reply
  const account = accountOf(reply.value)
  if (account && account.OrganizaType !== ORGANISATION) return refused('此账号非差旅账号，请确认！')
  const visitor = visitorOf(reply.value)
  if (visitor.ok) storage.keep('LOGININFO', note)
  return visitor
}

export async function toLoginEvent(name: string, password: string): Promise<Reply<Visitor>> {
  const { asked, reply } = await passwordLogin(name, password)
  return travellerOf(reply, asked)
}

export function sendCode(name: string, pass: CaptchaPass) {
  return AccountServices.GetVervode({
    ...pass,
    Account: name,
    LoginName: name,
    LoginModeID: loginMode(name),
    NetID: AccountInfo.getNetID(),
    ValidDuration: 180,
    OtLogin: true,
  })
}

export async function codeLogin(name: string, code: string): Promise<Reply<Visitor>> {
  const reply = await AccountServices.QuickLogin({
    LoginModeID: loginMode(name),
    LoginName: name,
    SecurityCode: code,
    LoginIp: '',
    OrganizaType: ORGANISATION,
  })
  return travellerOf(reply, { Account: name })
}

/** An access token that another page, a shared link or another system has handed over. */
export async function queryAccessTokenLogin(accessToken: string): Promise<Reply<Visitor>> {
  const reply = await AccountServices.TokenLogin({ AccessToken: accessToken }, { token: '' })
  return reply.ok ? visitorOf(reply.value) : reply
}

/** The token of a partner platform, whose page has led here. */
export async function OtqueryAccessTokenLogin(accessToken: string): Promise<Reply<Visitor>> {
  const check = { AccessToken: accessToken }
  const checked = await AccountServices.OtTokenLogin(check, { token: '' })
  Log.writeLog('Info', { request: check, reply: checked }, 'QelApi.ThirdParty.OT.OTUserVerifyByToken')
  if (!checked.ok && checked.failure === 'unreachable') return checked
  const user = checked.ok ? checked.value.User : undefined
  if (!user) return refused('登录错误！无法获取用户信息')
  const asked = { Account: user.UserAccount, AccountType: 5, OrganizaType: ORGANISATION, OtLogin: true } as const
  const reply = await AccountServices.Login({ ...asked, AccessToken: accessToken }, { token: '' })
  Log.writeLog('Info', { request: asked, reply }, 'QelApi.CRM.AccountLogin By OtTokenLogin')
  return travellerOf(reply, asked)
}

/** Signs in the user of DingTalk, by the code that it has given to this page. */
export async function dingdingLogin(code: string, corpId: string): Promise<Reply<Visitor>> {
  const user = await AccountServices.DDGetSuitUserid({ Code: code, CorpId: corpId }, { token: '' })
  if (!user.ok) return user
  if (!user.value.userid) return refused(user.message || '登录失败，请重试！')
  const asked = { UID: user.value.userid, TerraceType: '2', TerraceName: '钉钉' } as const
  const reply = await AccountServices.ShareTerraceLogin(asked, { token: '' })
  if (!reply.ok) return reply
  const known = reply.value.ShareTerrace
  if (!known) return refused(reply.message || '登录失败，请重试！')
  return answered({ PersonCode: known.Person, AccountCode: known.UserCode, token: '' })
}

// A host that never answers must not keep the user waiting for good.
const askHost = () =>
  new Promise<OneKeyAnswer | undefined>((resolve) => {
    setTimeout(resolve, 60_000, undefined)
    host.oneKeyLogin({ success: resolve, fail: () => resolve(undefined) })
  })

/** Signs in by the phone's own number, which the native host has the operator confirm. */
export async function oneKeyLogin(): Promise<Reply<Visitor>> {
  const answer = await askHost()
  if (!answer) return refused('获取失败，请稍后重试')
  if (answer.resultCode !== '600000') {
    Log.writeLog('Error', { msg: answer.msg }, '获取token失败！')
    return refused(answer.msg || '获取失败，请稍后重试')
  }
  const reply = await AccountServices.GetMobileByToken({ token: answer.token }, { token: '' })
  if (!reply.ok) {
    Log.writeLog('Error', reply, '手机获取失败')
    return reply.failure === 'unreachable' ? reply : refused('号码验证失败，请稍后重新试下!')
  }
  const accounts = (reply.value.PerAccounts ?? [])
    .filter(({ OrganizaType }) => OrganizaType === ORGANISATION)
    .map(({ CompanyName, PersonCode, UserCode }) => ({ CompanyCName: CompanyName, PersonCode, AccountCode: UserCode }))
  const first = accounts[0]
  return first ? answered({ ...first, token: '', accounts }) : refused('当前手机号未注册Sorvik差旅')
}

/** The visitor with all the accounts that they may choose from. */
export async function withCompanies(visitor: Visitor): Promise<Visitor> {
  if (visitor.accounts) return visitor
  const companies = await relatedCompanies(visitor.AccountCode, visitor.token)
  return { ...visitor, companies, accounts: companies }
}

export function signIn(
  { person, token, companies }: Visitor,
  { PersonCode, AccountCode }: Omit<CompanyAccount, 'CompanyCName'>,
) {
  if (person?.Account?.PersonCode === PersonCode) return LoginUtil.signIn(person, { companies })
  return LoginUtil.getAccountInfo(PersonCode, AccountCode, { companies, token, IsLogin: !token || undefined })
}
