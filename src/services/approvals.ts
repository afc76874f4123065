import { facade } from './facade'

/** Who must approve what, and an approver's decision. */
export const ApproveInfo = facade({
  getApproveRule: 'QelApi.ApproveMgt.CustomerApproveByCondition',
  getCusApproveUserByUserCode: 'QelApi.ApproveMgt.CusApproveUserByUserCode',
  getCustomerCompanyApproveByCompCode: 'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode',
  addPSOCustomerApproveRouting: 'QelApi.Tundral.PSOCustomerApproveRoutingAdd',
  PSOCustomerActuallyApprovalAdd: 'QelApi.Tundral.PSOCustomerActuallyApprovalAdd',
})
