import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { ApproveRole, ApproveUser, CompanyApproveContent } from '~/services/methods/policy'
import { approversOf, toApprover } from './approversOf'

/** A level of an approval, and who may decide on it. */
export interface ApprovalLevel {
  /** 0 for approvers who are named one by one. */
  RoleID: number
  RoleName: string
  SeqNr: number
  users: ApproveUser[]
}

const namedLevels = (approves: readonly CompanyApproveContent[]): ApprovalLevel[] =>
  approves
    .flatMap(({ ApprovalPersons }) => ApprovalPersons ?? [])
    .map(({ SeqNr, ApprovalUsers }) => ({
      RoleID: 0,
      RoleName: '审批名单',
      SeqNr,
      users: (ApprovalUsers ?? []).map(toApprover),
    }))

/** Who approves an order: the persons whom the company's approvals name, else those who hold the roles of its rule. */
export async function approvalLevels(
  approves: readonly CompanyApproveContent[],
  roles: readonly ApproveRole[],
): Promise<Reply<ApprovalLevel[]>> {
  if (approves.length > 0) return answered(namedLevels(approves))
  const levels = await Promise.all(
    roles.map(async (role) =>
      mapReply(await approversOf(role), (users = []) => ({
        RoleID: role.ID,
        RoleName: role.Name,
        SeqNr: role.SeqNr,
        users,
      })),
    ),
  )
  return levels.find((level) => !level.ok) ?? answered(levels.flatMap((level) => (level.ok ? level.value : [])))
}
