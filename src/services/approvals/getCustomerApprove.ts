import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import type { RequestNote } from '~/services/methods/applications'
import type { ApproveRole, ApproveUser, CustomerApproveRule } from '~/services/methods/policy'
import { ApproveInfo } from './approvals'
import { approversOf } from './approversOf'

type ApplicationLevel = ApproveRole & { ApproveUsers: ApproveUser[] }

/** Who has to approve a user's business-trip applications. */
export interface ApplicationApproval {
  /** Missing where the user has no rule. */
  rule?: CustomerApproveRule
  /** The levels in their order; one may lack approvers. */
  levels: ApplicationLevel[]
}

/**
 * Reads who approves a user's applications. It fails when an answer is missing and no approver is known: an application
 * without approvers would count as approved.
 */
export async function getCustomerApprove(userCode: string): Promise<Reply<ApplicationApproval>> {
  const reply = await ApproveInfo.getCusApproveUserByUserCode({ UserCodes: userCode })
  if (!reply.ok) return reply
  if (reply.value.ApproveRules === undefined) return unreachable
  const rule = reply.value.ApproveRules?.[0]
  const levels: ApplicationLevel[] = []
  let isUncertain = false
  for (const role of rule?.RequestNoteRule ?? []) {
    const approvers = await approversOf(role)
    if (!approvers.ok) return approvers
    isUncertain ||= !approvers.value
    levels.push({ ...role, ApproveUsers: approvers.value ?? [] })
  }
  if (isUncertain && levels.every(({ ApproveUsers }) => ApproveUsers.length === 0))
    return refused('没有找到审批人，申请单无法提交，请联系贵公司的差旅管理员')
  return answered({ rule, levels })
}

/** The status of an application that is sent, and what goes with it: without approvers it is approved at once. */
export function sentStatus({ rule, levels }: ApplicationApproval): Pick<RequestNote, 'StatusID' | 'ApproveContext'> {
  const roles = levels.filter(({ ApproveUsers }) => ApproveUsers.length > 0)
  return {
    StatusID: roles.length > 0 ? 2 : 9,
    ApproveContext: {
      // The rule is sent with the levels for applications alone.
      Rule: rule ? { ...rule, ApproveContent: rule.Condition, ArrayOfRole: [{ Roles: levels }], Roles: roles } : null,
      ApprovalUsers: roles.map(({ ID, ApproveUsers }) => ({ RoleID: ID, Users: ApproveUsers })),
    },
  }
}
