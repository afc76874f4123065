import { facade } from '~/services/core/backend/facade'
import { type CallOptions, ServingClient } from '~/services/core/backend/ServingClient'

/**
 * People who register have no account yet: a session left on this phone neither speaks for them nor ends while they
 * type.
 */
export const stranger: CallOptions = { token: '' }

const methods = {
  fastcreateRegitCompany: 'QelApi.CRM.FastRegistCompany',
  saveAirOfficeDataSource: 'QelApi.Tundral.SaveOffice2DataSource',
  saveHotelOfficeDataSource: 'QelApi.Tundral.SaveOffice2DataSourceServing',
  userLoginBySecurityCode: 'QelApi.SystemSecurity.ValidateCaptcha',
  cardRecognition: 'QelApi.ThirdParty.AI.OCRBusinessCard',
  saveQuestionnaire: 'QelApi.Qel.EnterpriseQuestionnaire',
  GetQuestionnaire: 'QelApi.Qel.EnterpriseQuestionnaireGet',
  sharecodeByAccount: 'QelApi.CRM.AccountInfoByUserCode',
  GetCompanyRegisConfig: 'QelApi.CRM.QELCompanyRegisConfigbyCondition',
  createToken: 'QelApi.CRM.CreateAccessToken',

  // The full set-up, step by step in this order.
  createCompany: 'QelApi.CRM.ClientCompanyAdd',
  openAccount: 'QelApi.CRM.QelCompAdminUserCodeUpdate',
  createDept: 'QelApi.CRM.ClientDepartmentAdd',
  createRole: 'QelApi.SystemSecurity.RoleMTRAdd',
  createPermission: 'QelApi.SystemSecurity.BatchAccessPermissionByRoleID',
  createPolicy: 'QelApi.CRM.PolicyInsert',
  createApprove: 'QelApi.ApproveMgt.CustomerApproveCU',
  createCost: 'QelApi.CRM.CostInsert',
  createPerson: 'QelApi.CRM.InsertClientManInfo',
  openPesonCode: 'QelApi.CRM.ClientManNoInsert',
  saveServiceCompany: 'QelApi.CRM.ServiceCompanyCU',

  sendVerificationCode: 'QelApi.SystemSecurity.GenerateCaptcha',
  SmsSend: 'QelApi.Tundral.SmsSend',
  fastRegitEmployee: 'QelApi.CRM.InsertClientManInfo',
  handleAccountSate: 'QelApi.CRM.AccountInvaild',
} as const

/** A company gets an account by itself, its people join. The registration page uses the quick way only. */
export const companyInfo = facade(methods, {
  execute: (method, asked, options = stranger) => ServingClient.execute(method, asked, options),
})
