import { hideLoading, showLoading } from '~/platform/overlay'
import { ApproveInfo } from './approvals'
import { approversOf } from './approversOf'
import { Log } from './Log'
import type { ApproveRole, CompanyApproveContent, CusApproveRoutingPlan } from './methods/policy'
import { type Reply, refused } from './reply'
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

async function levelsOf(roles: ApproveRole[], tag: string): Promise<Level[] | undefined> {
  const levels: Level[] = []
  for (const role of roles) {
    const users = await approversOf(role, tag)
    if (!users.ok) return undefined
    levels.push({ RoleID: role.ID, RoleName: role.Name, SeqNr: role.SeqNr, CusApproveRoleUsers: codes(users.value) })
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
