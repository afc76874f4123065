import { hideLoading, showLoading } from '~/platform/overlay'
import { ApproveInfo } from './approvals'
import { RoleInfo } from './company'
import { Log } from './Log'
import type { ApproveRole, CompanyApproveContent, CusApproveRoutingPlan } from './methods/policy'
import { type Reply, refused } from './reply'
import { sessionState } from './sessionState'
import { bookingTexts } from './texts/bookingTexts'

type Level = Pick<CusApproveRoutingPlan, 'RoleID' | 'RoleName' | 'SeqNr' | 'CusApproveRoleUsers'>

const codes = (users: { UserCode: string }[]) => users.map(({ UserCode }) => ({ UserCode }))

const namedLevels = (approves: CompanyApproveContent[]): Level[] =>
  approves
    .flatMap(({ ApprovalPersons }) => ApprovalPersons)
    .map(({ SeqNr, ApprovalUsers }) => ({
      RoleID: 0,
      RoleName: '审批名单',
      SeqNr,
      CusApproveRoleUsers: codes(ApprovalUsers ?? []),
    }))

/** Who holds a role in the department of the signed-in user; nothing when nobody could say. */
async function holdersOf(role: ApproveRole, tag: string): Promise<{ UserCode: string }[] | undefined> {
  const asked = {
    ResourceID: 10,
    RoleIDs: String(role.ID),
    DepartmentCode: sessionState.record?.DeptCode ?? '',
  } as const
  let reply = await RoleInfo.getUserRoleList(asked)
  if (!reply.ok) reply = await RoleInfo.getUserRoleList(asked)
  const title = `SystemSecuritySys.UserRoleByResourceIDAndRoleID ${tag}`
  Log.writeLog('Info', { param: asked, result: reply }, title)
  return reply.ok ? reply.value.UserRoles : undefined
}

async function levelsOf(roles: ApproveRole[], tag: string): Promise<Level[] | undefined> {
  const levels: Level[] = []
  for (const role of roles) {
    const users = role.ApproveUsers?.length ? role.ApproveUsers : await holdersOf(role, tag)
    if (!users) return undefined
    levels.push({ RoleID: role.ID, RoleName: role.Name, SeqNr: role.SeqNr, CusApproveRoleUsers: codes(users) })
  }
  return levels
}

async function write(plans: CusApproveRoutingPlan[], tag: string): Promise<Reply<null>> {
  const param = { CusApproveRoutingPlans: plans }
  // Never asked twice: when the first answer is lost, its levels may be there, and all would stand twice.
  const reply = await ApproveInfo.addPSOCustomerApproveRouting(param)
  Log.writeLog('Info', { param, result: reply }, `QEL.PSOCustomerApproveRoutingAdd ${tag}`)
  return reply
}

/**
 * Writes to a new order who approves it, level by level: the persons whom the company's approvals name, else those who
 * hold the roles of its rule. An order that needs an approval and gets no approver would wait for ever: that is a failure,
 * whose message the booking pages show.
 */
export async function addApproveRouting(
  approves: CompanyApproveContent[],
  roles: ApproveRole[],
  SOID: number,
  PSOID?: number,
  /** Names the order in the log. */
  tag = '',
): Promise<Reply<null>> {
  const failed = refused(bookingTexts.booking_approver_failed)
  showLoading({ title: '正在写入审批人...' })
  try {
    const levels = approves.length > 0 ? namedLevels(approves) : await levelsOf(roles, tag)
    if (!levels?.some(({ CusApproveRoleUsers }) => CusApproveRoleUsers.length > 0)) return failed
    const reply = await write(
      levels.map((level) => ({ SOID, PSOID, ...level })),
      tag,
    )
    return reply.ok || reply.failure === 'signed-out' ? reply : { ...reply, message: failed.message }
  } finally {
    hideLoading()
  }
}
