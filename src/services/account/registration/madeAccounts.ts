import { AccountServices, accountOf } from '~/services/account/account'
import { passwordLogin } from '~/services/account/passwordLogin'
import { worksAlone } from '~/services/company/company'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { PersonAccount, PersonInfo } from '~/services/methods/account'

// These functions find what a registration has made whose answer was lost: whoever sent it can sign in by now.

interface FoundCompany {
  CompanyCode: string
  /** Asks whether nobody else works there: it may have long existed. */
  isNew: () => Promise<boolean>
}

async function findAccount(
  phone: string,
  password: string,
): Promise<Reply<(PersonAccount & { company?: PersonInfo['Company'] }) | undefined>> {
  const { reply } = await passwordLogin(phone, password)
  return mapReply(reply, (answer) => {
    const account = accountOf(answer)
    return account && { ...account, company: 'Company' in answer ? answer.Company : undefined }
  })
}

/** The company of that name to which the account belongs. */
export async function findCompany(
  phone: string,
  password: string,
  name: string,
): Promise<Reply<FoundCompany | undefined>> {
  const reply = await findAccount(phone, password)
  if (!reply.ok || !reply.value) return reply as Reply<undefined>
  const { AccountNo, PersonCode, Sign, company } = reply.value
  const found = (CompanyCode: string, founder: string): FoundCompany => ({
    CompanyCode,
    isNew: () => worksAlone(CompanyCode, founder, { token: Sign }),
  })
  // A person with a single company needs no list of companies.
  if (company?.CompanyName === name) return answered(found(company.CompanyCode, PersonCode))
  const asked = { UserCode: AccountNo, OTypeCode: 'US4' } as const
  return mapReply(await AccountServices.RelateUserByUserCode(asked, { token: Sign }), ({ List }) => {
    const own = List?.find(({ CompanyCName }) => CompanyCName === name)
    return own && found(own.CompanyCode, own.PersonCode)
  })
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
