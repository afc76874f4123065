import { facade } from '~/services/core/backend/facade'

/** This id stands for having no policy: nobody asks the backend for it. */
const NO_POLICY = 53

export const hasPolicy = <ID extends number | string>(PolicyID: ID | null | undefined): PolicyID is ID =>
  Boolean(PolicyID) && Number(PolicyID) !== NO_POLICY

/** The travel policies of a company; `getPolicyDetail` puts them into words. */
export const PolicyInfo = facade({
  getList: 'QelApi.CRM.PolicyGetList',
  getPolicy: 'QelApi.CRM.PolicyByIDGet',
})

/** The reasons for a trip, and those for breaking the policy. */
export const ReasonInfo = facade({
  getTravelReasonList: 'QelApi.CRM.SysTravelReasonGetList',
  getPolicyReasonList: 'QelApi.CRM.SysPolicyReasonGetList',
})
