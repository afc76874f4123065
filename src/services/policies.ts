import { facade } from './facade'

/** The travel policies of a company; `getPolicyDetail` puts them into words. */
export const PolicyInfo = facade({
  getList: 'QelApi.CRM.PolicyGetList',
  getPolicy: 'QelApi.CRM.PolicyByIDGet',
})

/** Why somebody travels, and why he breaks the policy. */
export const ReasonInfo = facade({
  getTravelReasonList: 'QelApi.CRM.SysTravelReasonGetList',
  getPolicyReasonList: 'QelApi.CRM.SysPolicyReasonGetList',
})
