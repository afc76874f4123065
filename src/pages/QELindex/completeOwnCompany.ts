import { newCompany } from '~/services/account/registration/newCompany'
import type { AccountRecord } from '~/services/methods/account'

/** Saves what is missing where the signed-in user has registered the company on this phone. Nobody waits for it. */
export async function completeOwnCompany({ Tel, Phone, CorpCode, CorpName }: AccountRecord): Promise<void> {
  const phone = [Tel, Phone].find(newCompany.get)
  const company = phone && newCompany.get(phone)
  if (!company || (company.code ? company.code !== CorpCode : company.name !== CorpName)) return
  const { completeCompany } = await import('~/services/account/registration/dataSources')
  await completeCompany(phone, { ...company, code: CorpCode })
}
