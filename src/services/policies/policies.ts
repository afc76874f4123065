import { facade } from '~/services/core/backend/facade'

/** 53 stands for having no policy: nobody asks the backend for it. */
export const hasPolicy = <ID extends number | string>(PolicyID: ID | null | undefined): PolicyID is ID =>
  Boolean(PolicyID) && Number(PolicyID) !== 53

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
