import { AccountServices, accountOf } from '~/services/account/account'
import { relatedCompanies } from '~/services/account/LoginUtil'
import { passwordLogin } from '~/services/account/passwordLogin'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { PersonAccount } from '~/services/methods/account'

// What a registration without an answer has made: by now whoever sent it can sign in.

async function findAccount(phone: string, password: string): Promise<Reply<PersonAccount | undefined>> {
  const { reply } = await passwordLogin(phone, password)
  return reply.ok || reply.failure === 'unreachable' ? mapReply(reply, accountOf) : answered(undefined)
}

/** The company of that name to which the account belongs. */
export async function findCompany(
  phone: string,
  password: string,
  name: string,
): Promise<Reply<{ CompanyCode: string } | undefined>> {
  const reply = await findAccount(phone, password)
  if (!reply.ok || !reply.value) return reply as Reply<undefined>
  const companies = await relatedCompanies(reply.value.AccountNo, reply.value.Sign)
  return answered(companies.find(({ CompanyCName }) => CompanyCName === name))
}

/** An access token that signs the new colleague in. */
export async function findEmployee(
  phone: string,
  password: string,
): Promise<Reply<{ AccessToken: string } | undefined>> {
  const reply = await findAccount(phone, password)
  if (!reply.ok || !reply.value) return reply as Reply<undefined>
  const { AccountNo, Sign } = reply.value
  return AccountServices.CreateAccessToken({ UserCode: AccountNo }, { token: Sign })
}
