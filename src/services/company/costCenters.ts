/*
 * Reads and adds cost centres for the company of the signed-in user. Both functions take the
 * company code from the session and go through `CostInfo`; reading hands a failure on in its
 * reply, while adding reports it by a notice and yields `undefined`.
 */
import { showNotice } from '~/platform/dialog'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { CostCenterRecord } from '~/services/methods/company'
import { CostInfo } from './company'

/** The cost centres of the user's company. */
export async function costGetList(): Promise<Reply<CostCenterRecord[]>> {
  const reply = await CostInfo.getList({ CompanyCode: AccountInfo.getUserInfo()?.CorpCode ?? '' })
  return mapReply(reply, ({ CostDetails }) => CostDetails ?? [])
}

/** Adds a cost centre to the user's company. A list that opens afterwards has it. */
export async function addCostItem(CostName: string): Promise<CostCenterRecord | undefined> {
  const user = AccountInfo.getUserInfo()
  // Without a user or a name nothing is sent and no notice appears.
  if (!user || !CostName) return undefined
  const reply = await CostInfo.costInsert({
    CompanyCode: user.CorpCode,
    CostName,
    Remark: '',
    CreateUser: user.Account,
    operationLogRemark: 'src-layouts-costCenterItem-stores-index',
    operationLogBusinessType: '新建成本中心-通用页面',
    operationLogAction: '新建',
  })
  // Only the id comes from the backend; the name is the one passed in.
  if (reply.ok) return { CostID: reply.value.CostID, CostName }
  await showNotice('添加失败，请重试')
  return undefined
}
