import { RoleInfo } from '~/services/company/company'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { CustomerApproveRule } from '~/services/methods/policy'
import { ApproveInfo } from './approvals'
import { toApprover } from './approversOf'

const withRoles = (rule: CustomerApproveRule) => ({
  ...rule,
  ApproveContent: rule.Condition,
  Roles: (rule.ArrayOfRole ?? []).flatMap(({ Roles }) => Roles ?? []),
})

/** A company's approval rules, each with the roles of all its levels, and the approvers who come with them. */
export const getCustomerApproveByCondition = async (CompanyCode: string) =>
  mapReply(await ApproveInfo.getApproveRule({ CompanyCode }), ({ ApproveRules, ApproveUsers }) => ({
    approveRules: (ApproveRules ?? []).map(withRoles),
    approveUsers: ApproveUsers ?? [],
  }))

/**
 * A user's approval rule for orders, each role with the people who hold it in any department; nothing for a user
 * without a rule.
 */
export async function getCusApproveUserByUserCode(
  UserCodes: string,
): Promise<Reply<ReturnType<typeof withRoles> | undefined>> {
  const reply = await ApproveInfo.getCusApproveUserByUserCode({ UserCodes })
  if (!reply.ok) return reply
  const [rule] = (reply.value.ApproveRules ?? []).map(withRoles)
  if (!rule) return answered(undefined)
  const Roles: typeof rule.Roles = []
  for (const role of rule.Roles) {
    const { ID, SeqNr, Name } = role
    const holders = await RoleInfo.getUserRoleList({ ResourceID: 10, RoleIDs: String(ID), SeqNr, Name })
    if (!holders.ok) return holders
    Roles.push({
      ...role,
      ApproveUsers: holders.value.UserRoles?.map((user) => ({ ...user, ...toApprover(user) })) ?? [],
    })
  }
  return answered({ ...rule, Roles })
}
