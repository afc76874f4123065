import { storage } from '~/platform/storage'
import { AccountServices } from '~/services/AccountServices'
import { Log } from '~/services/Log'
import { COMPANIES } from '~/services/LoginUtil'
import type { RelatedCompany } from '~/services/methods/account'
import { sessionState } from '~/services/sessionState'

/** The companies in which the person has an account, as this device last knew them. */
export const storedCompanies = (): RelatedCompany[] => storage.get<RelatedCompany[]>(COMPANIES) ?? []

/** The same, read anew. When that fails or brings nothing the known ones stay. */
export async function getCompanyList(userCode: string): Promise<RelatedCompany[]> {
  const asked = { UserCode: userCode, OTypeCode: 'US4' } as const
  const reply = await AccountServices.RelateUserByUserCode(asked)
  const companies = reply.ok ? reply.value.List : undefined
  if (!companies?.length) {
    Log.writeLog('Error', { Param: asked, Result: reply }, 'QelApi.CRM.RelateUserByUserCode')
  } else if (sessionState.account === userCode) storage.set(COMPANIES, companies)
  return storedCompanies()
}
