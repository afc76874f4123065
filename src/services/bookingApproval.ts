import type { ApproveRole, CompanyApproveContent } from './methods/policy'

/** Whether an order that is about to be made needs an approval, and whose. */
export interface BookingApproval {
  /** 25 needed, 0 not needed, 13 none applies. */
  CustomerApproveStatusID: 0 | 13 | 25
  /** The approvers whom the company names one by one; they come before the roles. */
  Approves: CompanyApproveContent[]
  /** The levels of the rule that applies. */
  Roles: ApproveRole[]
}
