import { facade } from '~/services/core/backend/facade'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { type CallOptions, type OperationLogFields, ServingClient } from '~/services/core/backend/ServingClient'
import { Log } from '~/services/core/logs/Log'
import { firstOfEach } from '~/services/core/values/lists'
import type { RequestOf } from '~/services/methods'
import type { EmployeeRecord } from '~/services/methods/company'

/** Cost centres, and the business-trip applications that are charged to them. */
export const CostInfo = facade({
  getList: 'QelApi.CRM.CostGetList',
  costInsert: 'QelApi.CRM.CostInsert',
  getCostByID: 'QelApi.CRM.CostByIDGet',
  requestNoteByID: 'QelApi.Qel.Cost.RequestNoteByID',
  requestNoteCUD: 'QelApi.Qel.Cost.RequestNoteCUD',
  getRequestNoteByUserCode: 'QelApi.Qel.Cost.RequestNoteByUserCode',
  getApproveRoutingPlanQueryPending: 'QelApi.Qel.Cost.ApproveRoutingPlanQueryPending',
  getApproveNoteFlowGetList: 'QelApi.Qel.Cost.ApproveNoteFlowGetList',
  approveNote: 'QelApi.Qel.Cost.ApproveNote',
  getProjectMTRAll: 'QelApi.Qel.Cost.ProjectMTRGetAll',
  getBCHeadlineByCondition: 'QelApi.Qel.Cost.BCHeadlineByCondition',
  getExpenseCatagroyByCompanyCode: 'QelApi.Qel.Cost.ExpenseCatagroyByCompanyCode',
  getBillRequestCombinedByCondition: 'QelApi.Qel.Cost.BillRequestCombinedByCondition',
})

export const DepartmentInfo = facade({ getList: 'QelApi.CRM.DeparmentGetList' })

export const EmployeeInfo = {
  ...facade({
    getList: 'QelApi.CRM.EmployeeByCondition',
    insertClientManInfo: 'QelApi.CRM.InsertClientManInfo',
    establishAccount: 'QelApi.CRM.ClientManNoInsert',
    getOnlineStaffProfileGet: 'QelApi.CRM.QLP.OnlineStaffProfileGet',
    getUserFace: 'QelApi.CRM.UserFaceGet',
  }),

  /** Who changed whose role, policy and approval is kept in the log. */
  async updateClientManInfo(asked: RequestOf<'QelApi.CRM.UpdateClientManInfo'> & OperationLogFields) {
    const reply = await ServingClient.execute('QelApi.CRM.UpdateClientManInfo', asked)
    const { Person, Account, RoleID, ApproveID, ClientMan } = asked
    const param = { Person, Account, RoleID, ApproveID, PolicyID: ClientMan.PolicyID, OperateID: ClientMan.OperateID }
    Log.writeLog('Info', { param }, '员工角色修改跟踪-(data-access、src/page/booking/employeeEdit)')
    return reply
  },
}

/** An employee's record as the company has it now, with the role. */
export async function readEmployee(PersonCode: string): Promise<Reply<EmployeeRecord>> {
  const reply = await EmployeeInfo.getList({ PersonCode, RoleResourceID: 10 })
  if (!reply.ok) return reply
  const found = reply.value.EmployeeInfos?.find((employee) => employee.PersonCode === PersonCode)
  return found ? answered(found) : refused('未找到该员工')
}

/** The records of these employees, for an application under which they travel. */
export async function employeesByCode(
  codes: readonly string[],
  NoteID: string | number | undefined,
): Promise<Reply<EmployeeRecord[]>> {
  const asked = { NoteID, PersonCode: codes.join(','), CostCenterID: null, PageSize: 100, PageCount: 1 }
  // The backend may list somebody twice.
  return mapReply(await EmployeeInfo.getList(asked), ({ EmployeeInfos }) =>
    firstOfEach(EmployeeInfos ?? [], ({ PersonCode }) => PersonCode),
  )
}

/** Whether somebody is the company's only employee, as its founder is at first. */
export async function worksAlone(CompanyCode: string, PersonCode: string, options?: CallOptions): Promise<boolean> {
  const reply = await EmployeeInfo.getList({ CompanyCode, PageSize: 2, PageCount: 1 }, options)
  const [first, ...others] = (reply.ok && reply.value.EmployeeInfos) || []
  return first?.PersonCode === PersonCode && others.length === 0
}

export const RoleInfo = facade({
  getsUserRole: 'QelApi.SystemSecurity.RoleMTRGetList',
  getUserRoleList: 'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID',
})

/** What a company has agreed on for its products and its travellers, and the insurances that go with them. */
export const ProductInfo = facade({
  getProductConfigure: 'QelApi.CRM.ProductConfigureGet',
  getClientCompany: 'QelApi.CRM.ClientCompanyGet',
  productsMultiSearch: 'QelApi.ProductCatalog.MultiProductsSearch',
  getRateByProductAndPlan: 'QelApi.Insurance.RateByProductAndPlan',
  insuranceRateReport: 'QelApi.Insurance.InsuranceRateReport',
  getGoodOwners: 'QelApi.CRM.GoodOwnersGet',
  productQuery: 'QelApi.Insurance.ProductQuery',
  insPremiumQuery: 'QelApi.Insurance.InsPremiumQuery',
})
