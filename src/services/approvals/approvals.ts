import { facade } from '~/services/core/backend/facade'
import type { Reply } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import type { RequestOf } from '~/services/methods'

const { getCusApproveUserByUserCode, getCustomerCompanyApproveByCompCode, ...others } = facade({
  getApproveRule: 'QelApi.ApproveMgt.CustomerApproveByCondition',
  getCusApproveUserByUserCode: 'QelApi.ApproveMgt.CusApproveUserByUserCode',
  getCustomerCompanyApproveByCompCode: 'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode',
  addPSOCustomerApproveRouting: 'QelApi.Tundral.PSOCustomerApproveRoutingAdd',
  PSOCustomerActuallyApprovalAdd: 'QelApi.Tundral.PSOCustomerActuallyApprovalAdd',
})

/**
 * Reports approval rules that the backend refuses to the service desk: until they can be read nobody of the company can
 * book.
 */
async function reported<T>(name: string, asked: object, answer: Promise<Reply<T>>): Promise<Reply<T>> {
  const reply = await answer
  if (!reply.ok && reply.failure === 'refused') void Log.QuillopComLogs(reply, `Qel3.${name}`, asked, 2)
  return reply
}

/** Who must approve what, and an approver's decision. A new order gets its approvers by `addApproveRouting`. */
export const ApproveInfo = {
  ...others,

  getCusApproveUserByUserCode: (asked: RequestOf<'QelApi.ApproveMgt.CusApproveUserByUserCode'>) =>
    reported('CusApproveUserByUserCode', asked, getCusApproveUserByUserCode(asked)),

  getCustomerCompanyApproveByCompCode: (asked: RequestOf<'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode'>) =>
    reported('CustomerCompanyApproveByCompCode', asked, getCustomerCompanyApproveByCompCode(asked)),
}
