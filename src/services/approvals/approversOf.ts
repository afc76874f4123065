import { RoleInfo } from '~/services/company/company'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import { sessionState } from '~/services/core/session/sessionState'
import type { ApproveRole, ApproveUser, UserRole } from '~/services/methods/policy'

/** Some answers name a person by `UserName`, others by `Name`. */
export const toApprover = ({
  UserCode,
  UserName,
  Name,
}: Partial<UserRole> & Pick<UserRole, 'UserCode'>): ApproveUser => ({
  UserCode,
  Name: UserName || Name || '',
})

/**
 * Who decides on a level: the people named with its role, else whoever holds the role in the signed-in user's
 * department. Nothing where the answer holds no list: the approvers are unknown then, and what would pass unapproved
 * without them must not be sent.
 */
export async function approversOf(role: ApproveRole): Promise<Reply<ApproveUser[] | undefined>> {
  if (role.ApproveUsers?.length) return answered(role.ApproveUsers.map(toApprover))
  const asked = {
    ResourceID: 10,
    RoleIDs: String(role.ID),
    DepartmentCode: sessionState.record?.DeptCode ?? '',
  } as const
  let reply = await RoleInfo.getUserRoleList(asked)
  if (!reply.ok || !reply.value.UserRoles) reply = await RoleInfo.getUserRoleList(asked)
  Log.writeLog('Info', { param: asked, result: reply }, 'SystemSecuritySys.UserRoleByResourceIDAndRoleID')
  return mapReply(reply, ({ UserRoles }) => (UserRoles === null ? [] : UserRoles?.map(toApprover)))
}
