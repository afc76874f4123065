import { ApproveInfo } from '~/services/approvals/approvals'
import { toApprover } from '~/services/approvals/approversOf'
import { RoleInfo } from '~/services/company/company'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { ApproveRole } from '~/services/methods/policy'
import { TourInfo } from '~/services/tours/tours'

/**
 * The levels of the user's own approval rule, each with its approvers. A tour needs all of them, whatever the rule's
 * conditions say. An answer without the list of rules is a failure, for it does not say that there are none.
 */
export async function get_CustCompany({ EmpCode, DeptCode }: AccountRecord): Promise<Reply<ApproveRole[]>> {
  const person = await TourInfo.getPerson({ Person: EmpCode, OrganizaType: 'US4' })
  if (!person.ok) return person
  const approveID = person.value.ApproveRule?.ID
  if (!approveID) return answered([])

  const rules = await ApproveInfo.getApproveRule({ approveID })
  if (!rules.ok) return rules
  if (rules.value.ApproveRules === undefined) return unreachable
  const roles = rules.value.ApproveRules?.[0]?.ArrayOfRole?.[0]?.Roles ?? []
  if (roles.every(({ ApproveUsers }) => ApproveUsers?.length)) return answered(roles)

  const holders = await RoleInfo.getUserRoleList({
    ResourceID: 10,
    OrganizaType: 'US4',
    RoleIDs: roles.map(({ ID }) => ID).join(),
    DepartmentCode: DeptCode,
  })
  if (!holders.ok) return holders
  const holdersOf = ({ ID }: ApproveRole) =>
    (holders.value.UserRoles ?? []).filter(({ RoleID }) => Number(RoleID) === Number(ID)).map(toApprover)
  return answered(roles.map((role) => (role.ApproveUsers?.length ? role : { ...role, ApproveUsers: holdersOf(role) })))
}
