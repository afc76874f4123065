import { AccountServices, accountOf } from '~/services/account/account'
import { encryptRSA } from '~/services/account/encryptRSA'
import { relatedCompanies } from '~/services/account/LoginUtil'
import { LoginBy } from '~/services/codes/accounts'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { PersonAccount } from '~/services/methods/account'
import { stranger } from './registration'

// What a registration without an answer has made: by now whoever sent it can sign in.

async function findAccount(phone: string, password: string): Promise<Reply<PersonAccount | undefined>> {
  const asked = {
    Account: phone,
    AccountType: LoginBy.Mobile,
    OrganizaType: 'US4',
    IsPasswordEncrypted: false,
  } as const
  const reply = await AccountServices.Login({ ...asked, Password: await encryptRSA(password) }, stranger)
  return reply.ok || reply.failure === 'unreachable' ? mapReply(reply, accountOf) : answered(undefined)
}

/** The company of that name to which he belongs. */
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

/** An access token that signs him in. */
export async function findEmployee(
  phone: string,
  password: string,
): Promise<Reply<{ AccessToken: string } | undefined>> {
  const reply = await findAccount(phone, password)
  if (!reply.ok || !reply.value) return reply as Reply<undefined>
  const { AccountNo, Sign } = reply.value
  return AccountServices.CreateAccessToken({ UserCode: AccountNo }, { token: Sign })
}
