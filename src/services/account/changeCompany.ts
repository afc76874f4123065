import { redirectTo } from '~/platform/navigation'
import { Submission } from '~/services/core/async/Submission'
import { homePage } from '~/services/core/routes'
import type { AccountRecord } from '~/services/methods/account'
import { LoginUtil } from './LoginUtil'

const submission = new Submission()

/** The user goes on as the person that he is in another of his companies. */
export async function changeCompany({ EmpCode, Account }: AccountRecord, person: string): Promise<void> {
  if (person === EmpCode) return
  const isChanged = await submission.run('切换账户数据中...', () => LoginUtil.getAccountInfo(person, Account))
  if (isChanged) redirectTo({ url: homePage })
}
