import { redirectTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { LoginUtil } from '~/services/account/LoginUtil'
import { Submission } from '~/services/core/async/Submission'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { homePage } from '~/services/core/routes'
import type { AccountRecord } from '~/services/methods/account'

export { getCompanyList } from '~/services/account/companies'

/** The address of a company's logo, empty for none; nothing when nobody says. */
export async function logoOf(code: string): Promise<string | undefined> {
  const reply = await ServingClient.execute('QelApi.CRM.QELCompanyLogoGet', { CompanyCode: code })
  const path = reply.ok ? (reply.value.LogoPicUrl ?? '') : undefined
  return path && settings.companyLogoHost + path.replace(/^\//, '')
}

const submission = new Submission()

/** The user goes on as the person that he is in another of his companies. */
export async function changeCompany({ EmpCode, Account }: AccountRecord, person: string): Promise<void> {
  if (person === EmpCode) return
  const isChanged = await submission.run('切换账户数据中...', () => LoginUtil.getAccountInfo(person, Account))
  if (isChanged) redirectTo({ url: homePage })
}
