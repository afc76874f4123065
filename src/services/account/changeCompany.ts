import { Submission } from '~/services/core/async/Submission'
import { openSignedIn } from '~/services/core/navigation/pageAfterLogin'
import { homePage } from '~/services/core/routes'
import type { AccountRecord } from '~/services/methods/account'
import { LoginUtil } from './LoginUtil'

const submission = new Submission()

/** Changes the company: the user goes on with the account that they have in another one. */
export async function changeCompany({ EmpCode, Account }: AccountRecord, person: string): Promise<void> {
  if (person === EmpCode) return
  const isChanged = await submission.run('切换账户数据中...', () => LoginUtil.getAccountInfo(person, Account))
  if (isChanged) openSignedIn(homePage, EmpCode)
}
