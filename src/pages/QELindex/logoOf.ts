import { settings } from '~/platform/settings'
import { ServingClient } from '~/services/core/backend/ServingClient'

/** The address of a company's logo: empty when it has none, missing when that could not be learnt. */
export async function logoOf(code: string): Promise<string | undefined> {
  const reply = await ServingClient.execute('QelApi.CRM.QELCompanyLogoGet', { CompanyCode: code })
  const path = reply.ok ? (reply.value.LogoPicUrl ?? '') : undefined
  return path && settings.companyLogoHost + path.replace(/^\//, '')
}
