import { RoleInfo } from '~/services/company/company'
import { answered, mapReply, type Reply, unreachable } from '~/services/core/backend/reply'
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

/** Who decides on a level: those named with its role, else whoever holds it in the signed-in user's department. */
export async function approversOf(role: ApproveRole): Promise<Reply<ApproveUser[]>> {
  if (role.ApproveUsers?.length) return answered(role.ApproveUsers.map(toApprover))
  const asked = {
    ResourceID: 10,
    RoleIDs: String(role.ID),
    DepartmentCode: sessionState.record?.DeptCode ?? '',
  } as const
  let reply = await RoleInfo.getUserRoleList(asked)
  if (!reply.ok) reply = await RoleInfo.getUserRoleList(asked)
  Log.writeLog('Info', { param: asked, result: reply }, 'SystemSecuritySys.UserRoleByResourceIDAndRoleID')
  // A result without its list does not say that nobody holds the role.
  if (reply.ok && reply.value.UserRoles === undefined) return unreachable
  return mapReply(reply, ({ UserRoles }) => (UserRoles ?? []).map(toApprover))
}
