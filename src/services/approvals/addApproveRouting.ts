import { hideLoading, showLoading } from '~/platform/overlay'
import { explained, type Reply, refused } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import type { ApproveRole, CompanyApproveContent, CusApproveRoutingPlan } from '~/services/methods/policy'
import { bookingTexts } from '~/services/texts/bookingTexts'
import { approvalLevels } from './approvalLevels'
import { ApproveInfo } from './approvals'

async function write(plans: CusApproveRoutingPlan[], tag: string): Promise<Reply<null>> {
  const param = { CusApproveRoutingPlans: plans }
  // Never asked twice: when the first answer is lost, its levels may be there, and all would stand twice.
  const reply = await ApproveInfo.addPSOCustomerApproveRouting(param)
  Log.writeLog('Info', { param, result: reply }, `QEL.PSOCustomerApproveRoutingAdd ${tag}`)
  return reply
}

/**
 * Writes to a new order who approves it, level by level. An order that comes to a level without approvers would wait
 * for ever: then nothing is written, and the booking pages show why.
 */
export async function addApproveRouting(
  approves: CompanyApproveContent[],
  roles: ApproveRole[],
  /** The order; a change names its product order alone. */
  SOID?: number,
  PSOID?: number,
  /** Names the order in the log. */
  tag = '',
): Promise<Reply<null>> {
  const { booking_approver_failed: failed } = bookingTexts
  showLoading({ title: '正在写入审批人...' })
  try {
    const levels = await approvalLevels(approves, roles, tag)
    // Nothing is written yet: the booking page may try again.
    if (!levels.ok) return levels.failure === 'signed-out' ? levels : refused(failed)
    if (levels.value.length === 0 || levels.value.some(({ users }) => users.length === 0)) return refused(failed)
    const plans = levels.value.map(({ users, ...level }) => ({
      SOID,
      PSOID,
      ...level,
      CusApproveRoleUsers: users.map(({ UserCode }) => ({ UserCode })),
    }))
    const reply = await write(plans, tag)
    return reply.ok ? reply : explained(reply, failed)
  } finally {
    hideLoading()
  }
}
