import { settings } from '~/platform/settings'
import { aside } from '~/services/core/async/aside'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { type CallOptions, NodeService, ServingClient } from '~/services/core/backend/ServingClient'
import { forgetAccount, forgetPerson } from '~/services/core/session/accountData'
import { accountRecord } from '~/services/core/session/accountRecord'
import { sessionState } from '~/services/core/session/sessionState'
import { storeCompanies, storedCompanies } from '~/services/core/session/storedCompanies'
import type { AccountRecord, PersonInfo, PersonQuery, RelatedCompany } from '~/services/methods/account'

/** The address of an account's picture. `known` is the one it had before, which stays when the question fails. */
async function faceOf(account: string, { token, known }: { token?: string; known?: string }): Promise<string> {
  const found = await aside(ServingClient.execute('QelApi.CRM.UserFaceGet', { Account: account }, { token }))
  if (!found && known) return known
  return settings.faceImageHost + (found?.Path || found?.UserFaces?.[0]?.Path || '/face.png')
}

/** The companies in which a person has an account; none when that could not be learnt. */
export async function relatedCompanies(userCode: string, token: string): Promise<RelatedCompany[]> {
  const asked = { UserCode: userCode, OTypeCode: 'US4' } as const
  const found = await aside(ServingClient.execute('QelApi.CRM.RelateUserByUserCode', asked, { token }))
  return (found?.List ?? []).filter(({ PersonCode }) => PersonCode)
}

interface SignInOptions {
  /** All companies of the person, for the company switch, where they are known already. */
  companies?: RelatedCompany[]
  /** Seconds after which the session ends by itself. */
  lifetime?: number
}

/** A record that brings no token of its own leaves the known one in force. */
const withToken = (person: PersonInfo, token = ''): PersonInfo => ({
  ...person,
  Account: { ...person.Account, Sign: person.Account?.Sign || token },
})

/** Whether a record has all the parts without which nobody is signed in. */
const isWhole = ({ Account, Company, Information }: PersonInfo) =>
  Boolean(Account?.Sign && Account.AccountNo && Account.PersonCode && Company && Information)

const names = (companies: RelatedCompany[], person: string) => companies.some(({ PersonCode }) => PersonCode === person)

/** Puts the new account in the place of `before`, who was signed in when the first question was asked. */
async function enter(
  before: string | undefined,
  person: PersonInfo,
  { companies, lifetime }: SignInOptions,
): Promise<Reply<AccountRecord>> {
  if (!isWhole(person)) return refused('登录失败，请重试！')
  const { Account } = person
  const known = companies ?? storedCompanies()
  const [face, offered] = await Promise.all([
    faceOf(Account.AccountNo, { token: Account.Sign }),
    names(known, Account.PersonCode) ? known : relatedCompanies(Account.AccountNo, Account.Sign),
  ])
  if (sessionState.person !== before) return refused('登录信息已变更，请重试')
  await (names(storedCompanies(), Account.PersonCode) ? forgetAccount() : forgetPerson())
  const record = accountRecord(person, face)
  const begin = () => sessionState.begin(Account.Sign, record, lifetime)
  try {
    try {
      begin()
    } catch {
      // The storage is full: earlier searches and what pages have kept make room.
      await forgetPerson()
      begin()
    }
  } catch {
    return refused('手机存储空间不足，无法登录')
  }
  storeCompanies(names(offered, Account.PersonCode) ? offered : undefined)
  return answered(record)
}

const question = (person: string, userCode: string): PersonQuery => ({
  uCode: userCode,
  Person: person,
  OrganizaType: 'US4',
  OperateID: null,
  ResourceID: 10,
  ResourceTypeID: 1,
})

/** Makes somebody the signed-in user. Until that has succeeded whoever was signed in before stays so. */
export const LoginUtil = {
  /** Signs in with the record that a login has answered. */
  signIn: (person: PersonInfo, options: SignInOptions = {}): Promise<Reply<AccountRecord>> =>
    enter(sessionState.person, person, options),

  /**
   * Opens one of the person's accounts: the signed-in user changes the company, or somebody signs in. Who signs in
   * hands over a new `token` (an empty one where the way in has none), and `IsLogin` where an outside identity has
   * named them.
   */
  async getAccountInfo(
    personCode: string,
    userCode: string,
    { token, IsLogin, ...options }: SignInOptions & CallOptions & Pick<PersonQuery, 'IsLogin'> = {},
  ): Promise<Reply<AccountRecord>> {
    const before = sessionState.person
    const reply = await NodeService.execute(
      'services/qelpersonget',
      { ...question(personCode, userCode), IsLogin },
      { token },
    )
    return reply.ok ? enter(before, withToken(reply.value, token), options) : reply
  },

  async loginByToken(accessToken: string, options: SignInOptions = {}): Promise<Reply<AccountRecord>> {
    const before = sessionState.person
    const reply = await NodeService.execute('services/tokenlogin', { AccessToken: accessToken }, { token: '' })
    return reply.ok ? enter(before, reply.value, options) : reply
  },

  /** Reads what has changed about the signed-in user since the login: rights, policy, department. */
  async uploadAccountInfo(personCode: string, userCode: string): Promise<Reply<AccountRecord>> {
    const [reply, face] = await Promise.all([
      NodeService.execute('services/uploadqelperson', question(personCode, userCode)),
      faceOf(userCode, { known: sessionState.record?.MyInfo.UserImage }),
    ])
    if (!reply.ok) return reply
    const person = withToken(reply.value, sessionState.token)
    if (!isWhole(person)) return refused('获取用户信息失败')
    if (sessionState.person !== person.Account.PersonCode) return refused('登录信息已变更，请重试')
    const record = accountRecord(person, face)
    sessionState.update(person.Account.Sign, record)
    return answered(record)
  },
}
