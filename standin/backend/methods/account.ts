/*
 * Answers the calls for signing in and for looking after one's own account. Importing it registers
 * the handlers: those under `answer` rely on a caller, those under `answerAnybody` also serve
 * people who are not signed in. A login either returns the person's record at once or only names
 * the accounts and notes the time in `world.named`, which lets the client fetch their records
 * shortly afterwards. A phone number ties the accounts of one person together, so access checks
 * compare phones, and a new phone or password is written to all of them.
 */
import { createHash } from 'node:crypto'
import type { PersonInfo, PersonQuery } from '~/services/methods/account'
import { agreement, privacy } from '../data/texts'
import { checkCode, sendCode } from '../rules/codes'
import { decryptPassword, encryptPassword } from '../rules/password'
import { accountsOf } from '../rules/people'
import { refuse } from '../rules/refuse'
import { makeToken, readToken, uploadSignature } from '../rules/token'
import { MINUTE } from '../values/clock'
import { toPermission, toPersonInfo, toTokenUser } from '../views/person'
import type { Person, World } from '../world/World'
import { answer, answerAnybody } from './answer'

/**
 * Uses the imported `refuse`, which does not return, so callers can rely on getting a person.
 */
function tokenHolder(world: World, token: string): Person {
  return readToken(world, token)?.person ?? refuse('登录凭证已失效', 'the access token is unknown or has run out')
}

/**
 * An account named at 12:00:00 counts until just before 12:10:00. One that was never named counts
 * from 0 and is long past.
 */
const isJustNamed = (world: World, userCode: string) => world.now < (world.named.get(userCode) ?? 0) + 10 * MINUTE

// Type 5 signs in by access token, and the token has to belong to the very user code given as
// account. Other types compare passwords, with the first account found under the name.
answerAnybody('services/login', ({ Account, Password, AccountType, AccessToken }, { world, ok, refuse }) => {
  const person = accountsOf(world, Account)[0]
  if (AccountType === 5) {
    const holder = tokenHolder(world, AccessToken ?? '')
    return holder.userCode === Account ? ok(toPersonInfo(world, holder)) : refuse('登录凭证与账号不符')
  }
  const password = decryptPassword(Password ?? '')
  // An unknown account and a wrong password get the same message; the second text only explains a
  // password that could not be decrypted.
  if (!person || person.password !== password)
    return refuse('账号或密码错误', password === undefined ? 'the password was not encrypted for this key' : '')
  return ok(toPersonInfo(world, person))
})

answerAnybody('services/sendGenerateCaptcha', ({ LoginName, Account }, { world, ok }) => {
  // `||` rather than `??`, so that an empty `LoginName` also falls back to `Account`.
  sendCode(world, LoginName || Account)
  return ok(null)
})

answerAnybody('services/quicklogin', ({ LoginName, SecurityCode }, { world, ok, refuse }) => {
  // The result is not looked at: a wrong code can stop the login only by throwing, before any
  // account is looked up.
  checkCode(world, LoginName, SecurityCode)
  const [person] = accountsOf(world, LoginName)
  return person ? ok(toPersonInfo(world, person)) : refuse('该手机号未注册')
})

answerAnybody('services/tokenlogin', ({ AccessToken }, { world, ok }) =>
  ok(toPersonInfo(world, tokenHolder(world, AccessToken))),
)

answerAnybody('services/OtTokenlogin', ({ AccessToken }, { world, ok }) => {
  const person = tokenHolder(world, AccessToken)
  // `User` comes after the spread, so it replaces one that the record may already have.
  return ok({ ...toPersonInfo(world, person), User: { UserAccount: person.userCode } })
})

/** A record comes with a token of its own: only for the caller's accounts, or those that a login has just named. */
function personRecord({ uCode, Person }: PersonQuery, world: World, caller: Person | undefined): PersonInfo {
  // `uCode` leads to the phone number, and `Person` then picks one of the accounts under it,
  // perhaps in another company.
  const known = world.persons.get(uCode)
  // Users who change the company ask under their present user code for the person they are there.
  const person = known && accountsOf(world, known.phone).find(({ personCode }) => personCode === Person)
  if (!person || person.isCancelled) return refuse('账号不存在')
  // Without a caller the phones differ, so only a recent login helps. It is looked up under the
  // code that was sent, not under that of the person found.
  if (caller?.phone !== person.phone && !isJustNamed(world, uCode))
    return refuse('无权查看该账号', 'neither an account of the caller nor named by a login')
  return toPersonInfo(world, person)
}
answerAnybody('services/qelpersonget', (asked, { world, caller, ok }) => ok(personRecord(asked, world, caller)))
answerAnybody('services/uploadqelperson', (asked, { world, caller, ok }) => ok(personRecord(asked, world, caller)))

answerAnybody('services/staticData', (_, { ok }) =>
  ok({ homeData: { policyTitle: '隐私政策', policy: privacy, agreement } }, { isAlsoBeside: true }),
)

answerAnybody('services/wxphonelogin', ({ js_code }, { ok }) =>
  ok({ UserInfo: { phoneNumber: '13800000001', openid: `wx-${js_code}` } }),
)

answerAnybody('services/checkaccountphone', ({ Phone }, { world, ok }) => {
  const [person] = accountsOf(world, Phone)
  // An unknown number gives empty codes, not a refusal.
  return ok({ PersonCode: person?.personCode ?? '', UserCode: person?.userCode ?? '' })
})

/** The host's one-click login: its token is the number itself. */
answerAnybody('services/getMobileByToken', ({ token }, { world, ok }) => {
  const accounts = accountsOf(world, token)
  // Without this, a client that is not signed in yet would be refused the record of the account it
  // chooses from the list.
  for (const { userCode } of accounts) world.named.set(userCode, world.now)
  return ok({
    PerAccounts: accounts.map(({ userCode, personCode, company }) => ({
      CompanyName: world.companies.get(company)?.name ?? '',
      UserCode: userCode,
      PersonCode: personCode,
      OrganizaType: 'US4',
    })),
  })
})
answerAnybody('services/getAuthToken', ({ type }, { ok }) => ok(`web-${type}`))
answerAnybody('services/getPhoneWithToken', (_, { ok }) => ok('13800000001'))

answerAnybody('services/getEncPassword', ({ pw }, { ok }) => ok(encryptPassword(pw)))

answerAnybody('QelApi.CRM.RelateUserByUserCode', ({ UserCode }, { world, caller, ok, refuse }) => {
  const accounts = accountsOf(world, UserCode)
  // Without a caller this compares with undefined and is false, which leaves only the recent
  // login.
  const isOwn = accounts.some(({ userCode }) => userCode === caller?.userCode)
  if (!isOwn && !isJustNamed(world, UserCode)) return refuse('无权查看该账号')
  return ok({
    List: accounts.map((person) => ({
      CompanyCode: person.company,
      CompanyCName: world.companies.get(person.company)?.name ?? '',
      PersonCode: person.personCode,
      AccountCode: person.userCode,
    })),
  })
})

answerAnybody('QelApi.CRM.UserFaceGet', (asked, { world, ok }) => {
  // The call comes with a list or with a single account. The answer serves both: `Path` is the
  // first picture, `UserFaces` has one entry for each code, with an empty path where there is no
  // picture.
  const codes = 'Accounts' in asked ? asked.Accounts : [asked.Account]
  const faces = codes.map((code) => ({ Account: code, Path: world.persons.get(code)?.picture ?? '' }))
  return ok({ Path: faces[0]?.Path, UserFaces: faces })
})

answer('QelApi.CRM.CreateAccessToken', ({ UserCode, User }, { world, caller, ok, refuse }) => {
  const person = world.persons.get(UserCode ?? User?.UserCode ?? '')
  // Equal phones allow a token for any account of the same person, also in another company; an
  // unknown user code fails the comparison.
  return person?.phone === caller.phone
    ? ok({ AccessToken: makeToken(world, person) })
    : refuse('无权为该账号创建凭证', 'not an account of the caller')
})

answerAnybody('QelApi.CRM.QueryAccessToken', ({ AccessToken }, { world, ok }) => {
  // Reads the token directly instead of through `tokenHolder`, so an unknown one gives an answer
  // without a user, not a refusal.
  const person = readToken(world, AccessToken)?.person
  return ok({ User: person && toTokenUser(world, person) })
})

answer('QelApi.CRM.QelPersonGet', ({ Person }, { world, caller, ok, refuse }) => {
  const person = world.findPerson(Person)
  return person?.phone === caller.phone ? ok(toPersonInfo(world, person)) : refuse('无权查看该账号')
})

// The role may arrive as text, hence `Number`. Only the caller's own role can be read, and
// `DataList` repeats its data permissions under another key.
answer('QelApi.SystemSecurity.AccessPermissionByRoleIDGet', ({ RoleID }, { world, caller, ok, refuse }) =>
  Number(RoleID) === caller.role
    ? ok({
        ...toPermission(world, caller),
        DataList: toPermission(world, caller).DataAccessPermissions?.map(({ SysKey }) => ({ PropKey: SysKey })),
      })
    : refuse('无权查看该角色'),
)

answerAnybody('Quillop.Api.DingDing.GetSuitUserid', ({ Code }, { ok }) =>
  ok({ userid: Code.startsWith('ding-') ? Code : 'ding-01' }, { isAlsoBeside: true }),
)

answerAnybody('QelApi.CRM.ShareTerraceLogin', ({ UID }, { world, ok, refuse }) => {
  const person = [...world.persons.values()].find(({ partnerIds }) => partnerIds.includes(UID))
  if (!person) return refuse('该账号未绑定差旅账号')
  // Names all accounts of the person, not just the one bound, so that the client can go on to the
  // record of each.
  for (const { userCode } of accountsOf(world, person.userCode)) world.named.set(userCode, world.now)
  return ok({ ShareTerrace: { UserCode: person.userCode, Person: person.personCode } })
})

answer('QelApi.CRM.ShareTerrenceBinging', ({ UID }, { caller, ok }) => {
  // From now on `ShareTerraceLogin` finds the caller by this id.
  caller.partnerIds.push(UID)
  return ok(null)
})

answerAnybody('QelApi.CRM.CheckAccountPhone', ({ Phone, Email }, { world, ok }) =>
  ok({ UserCode: accountsOf(world, Phone || Email)[0]?.userCode ?? '' }),
)

answerAnybody('QelApi.CRM.ResetPasswordByPhone', ({ Phone, Captcha, Password }, { world, ok, refuse }) => {
  checkCode(world, Phone, Captcha)
  const password = decryptPassword(Password)
  const accounts = accountsOf(world, Phone)
  // Covers a password that cannot be decrypted, an empty one and a number without accounts, all
  // before anything is changed.
  if (!password || accounts.length === 0)
    return refuse('密码重置失败', 'an unknown account, or not an encrypted password')
  for (const person of accounts) person.password = password
  return ok(null)
})

answerAnybody('QelApi.CRM.UserLoginGetSecurityCode', ({ LoginName }, { world, ok }) => {
  sendCode(world, LoginName)
  return ok(null)
})

answer('QelApi.CRM.AccountUpdate', ({ Account, Phone, Email, SecurityCode }, { world, caller, ok, refuse }) => {
  if (Account !== caller.userCode) return refuse('无权修改该账号')
  // The code must have been sent to the new phone or mail address, which proves that the caller
  // can read messages there.
  checkCode(world, Phone || Email, SecurityCode)
  // The caller's other accounts share his phone number and do not count as taken.
  const taken = accountsOf(world, Phone || Email).some(({ phone }) => phone !== caller.phone)
  if (taken) return refuse(Phone ? '该手机号已被其他账号绑定' : '该邮箱已被其他账号绑定')
  // The accounts are collected under the old number before the first one changes, so all of them
  // move together. A mail address is changed for the caller's present account only.
  if (Phone)
    for (const person of accountsOf(world, caller.phone)) Object.assign(person, { phone: Phone, isPhoneUnbound: false })
  else caller.email = Email ?? ''
  return ok(null)
})

answer('QelApi.CRM.AccountPwdUpdate', ({ Password, OptPwd }, { world, caller, ok, refuse }) => {
  // The old password comes as an MD5 hash in lowercase hex, so the stored one is hashed the same
  // way to compare.
  if (OptPwd !== createHash('md5').update(caller.password).digest('hex')) return refuse('原密码错误')
  for (const person of accountsOf(world, caller.phone)) person.password = Password
  return ok(null)
})

answer('QelApi.CRM.BatchUpdateEmployeeState', ({ Employees, State }, { caller, ok, refuse }) => {
  // Joining makes a list of two codes differ from any single one, so the call passes only for the
  // caller alone.
  if (Employees.join() !== caller.personCode) return refuse('无权修改该账号')
  // State 1 cancels the account; any other value opens it again.
  caller.isCancelled = State === 1
  return ok(null)
})

answer('QelApi.ThirdParty.Upyun.UpyunSignFormAPI', (asked, { ok }) =>
  ok({ Authorization: uploadSignature(asked.Bucket, asked.Date, asked.Policy) }),
)

answer('QelApi.CRM.UserLogoCU', ({ Logo }, { world, caller, ok, refuse }) => {
  // Only a path that was uploaded before is taken, since `UserFaceGet` later hands it out as the
  // picture.
  if (!world.pictures.has(Logo)) return refuse('图片不存在', `nothing was uploaded to ${Logo}`)
  caller.picture = Logo
  return ok(null)
})
