import { answered, type Reply } from '~/services/core/backend/reply'
import type { ApproveRole, ApproveUser, CompanyApproveContent } from '~/services/methods/policy'
import { approversOf } from './approversOf'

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
      users: (ApprovalUsers ?? []).map(({ UserCode, UserName = '' }) => ({ UserCode, Name: UserName })),
    }))

/** Who approves an order: the persons whom the company's approvals name, else those who hold the roles of its rule. */
export async function approvalLevels(
  approves: readonly CompanyApproveContent[],
  roles: readonly ApproveRole[],
  /** Names the order in the log. */
  tag?: string,
): Promise<Reply<ApprovalLevel[]>> {
  if (approves.length > 0) return answered(namedLevels(approves))
  const levels: ApprovalLevel[] = []
  for (const role of roles) {
    const users = await approversOf(role, tag)
    if (!users.ok) return users
    levels.push({ RoleID: role.ID, RoleName: role.Name, SeqNr: role.SeqNr, users: users.value })
  }
  return answered(levels)
}
