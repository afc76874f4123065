import { storage } from '~/platform/storage'
import { AccountServices } from '~/services/AccountServices'
import { COMPANIES } from '~/services/LoginUtil'
import type { RelatedCompany } from '~/services/methods/account'
import { sessionState } from '~/services/sessionState'

/** The companies in which the person has an account, as this device last knew them. */
export const storedCompanies = (): RelatedCompany[] => storage.get<RelatedCompany[]>(COMPANIES) ?? []

/** The same, read anew. When that fails or brings nothing the known ones stay. */
export async function getCompanyList(userCode: string): Promise<RelatedCompany[]> {
  const reply = await AccountServices.RelateUserByUserCode({ UserCode: userCode, OTypeCode: 'US4' })
  const isOurs = sessionState.account === userCode
  if (reply.ok && reply.value.List?.length && isOurs) storage.set(COMPANIES, reply.value.List)
  return storedCompanies()
}
