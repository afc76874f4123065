/*
 * Signs a phone number in by two HTTP calls, with no page opened, and returns a storage state in
 * Playwright's shape. The login must come first: its Sign is the bearer token of the second call,
 * and its AccountNo the user whose companies that call lists. Both calls send the same world
 * cookie, but the returned state carries no cookies.
 */
import { constants, publicEncrypt } from 'node:crypto'
import { accountRecord } from '~/services/core/session/accountRecord'
import type { PersonInfo, RelatedCompany } from '~/services/methods/account'
import { readSettings } from '../settings.config'
import { password } from '../standin/host/accounts'

const { passwordPublicKey, faceImageHost } = readSettings({})

/** What the storage of a phone holds after somebody has signed in, for the first of their companies. */
export async function signedIn(address: string, world: string, phone: string) {
  async function ask<T>(path: string, param: object, { token = '', method = '' } = {}): Promise<T> {
    const answer = await fetch(`${address}/backend/${path}`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${token}`, cookie: `world=${world}` },
      body: new URLSearchParams({ method, param: JSON.stringify(param) }),
    })
    const { Code, Msg, Result } = await answer.json()
    // A refusal is told by a Code other than 0 in the JSON body; the HTTP status is not looked at.
    if (Code !== 0) throw new Error(`${phone} cannot sign in: ${Msg}`)
    return Result
  }

  const key = { key: passwordPublicKey, padding: constants.RSA_PKCS1_PADDING }
  const Password = publicEncrypt(key, Buffer.from(password)).toString('base64')
  const person = await ask<PersonInfo>('services/login', { Account: phone, AccountType: 2, Password })
  const { AccountNo, Sign } = person.Account
  const { List } = await ask<{ List: RelatedCompany[] }>(
    'api/v2',
    { UserCode: AccountNo, OTypeCode: 'US4' },
    { token: Sign, method: 'QelApi.CRM.RelateUserByUserCode' },
  )
  const stored = {
    AgreePrivacy: 'true',
    QELACCOUNTTOKEN: Sign,
    QELACCOUNTINFOv1: accountRecord(person, `${faceImageHost}/face.png`),
    RELATECOMPANY: List,
  }
  // Every value is encoded as JSON, strings too: AgreePrivacy is stored as "true" with its quotes.
  const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value: JSON.stringify(value) }))
  return { cookies: [], origins: [{ origin: address, localStorage }] }
}
