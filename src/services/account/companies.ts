import { Log } from '~/services/core/logs/Log'
import { sessionState } from '~/services/core/session/sessionState'
import { storeCompanies, storedCompanies } from '~/services/core/session/storedCompanies'
import type { RelatedCompany } from '~/services/methods/account'
import { AccountServices } from './account'

/** The companies in which the person has an account, read anew. When that fails or brings nothing the known ones stay. */
export async function getCompanyList(userCode: string): Promise<RelatedCompany[]> {
  const asked = { UserCode: userCode, OTypeCode: 'US4' } as const
  const reply = await AccountServices.RelateUserByUserCode(asked)
  const companies = reply.ok ? reply.value.List : undefined
  if (!companies?.length) {
    Log.writeLog('Error', { Param: asked, Result: reply }, 'QelApi.CRM.RelateUserByUserCode')
  } else if (sessionState.account === userCode) storeCompanies(companies)
  return storedCompanies()
}
