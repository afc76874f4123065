import { newCompany, settledSources } from '~/services/account/registration/newCompany'
import { worksAlone } from '~/services/company/company'
import type { AccountRecord } from '~/services/methods/account'

/** Saves what is missing where the signed-in user has registered the company on this phone. Nobody waits for it. */
export async function completeOwnCompany(user: AccountRecord): Promise<void> {
  const { Tel, Phone, EmpCode, CorpCode, CorpName } = user
  const phone = [Tel, Phone].find(newCompany.get)
  const company = phone && newCompany.get(phone)
  if (!company || (company.code ? company.code !== CorpCode : company.name !== CorpName)) return
  if (await settledSources.read()) return
  // Without an answer to the registration the company of that name may be an older one, in which others work.
  if (!company.code && !(await worksAlone(CorpCode, EmpCode))) return
  const { completeCompany } = await import('~/services/account/registration/dataSources')
  await completeCompany(phone, { ...company, code: CorpCode })
}
