import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import type { RequestNote } from '~/services/methods/applications'
import type { ApproveRole, ApproveUser, CustomerApproveRule } from '~/services/methods/policy'
import { ApproveInfo } from './approvals'
import { approversOf } from './approversOf'

type ApplicationLevel = ApproveRole & { ApproveUsers: ApproveUser[] }

/** Who has to approve somebody's business-trip applications. */
export interface ApplicationApproval {
  /** Nothing when they have none. */
  rule?: CustomerApproveRule
  /** In order; one may lack approvers. */
  levels: ApplicationLevel[]
}

/** Fails when an answer is missing and nobody is known: an application without approvers counts as approved. */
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
      // For applications only their own levels count.
      Rule: rule ? { ...rule, ApproveContent: rule.Condition, ArrayOfRole: [{ Roles: levels }], Roles: roles } : null,
      ApprovalUsers: roles.map(({ ID, ApproveUsers }) => ({ RoleID: ID, Users: ApproveUsers })),
    },
  }
}
