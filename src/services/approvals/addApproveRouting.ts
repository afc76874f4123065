import { hideLoading, showLoading } from '~/platform/overlay'
import { answered, type Failed, type Reply, unreachable } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { Log } from '~/services/core/logs/Log'
import type { CusApproveRoutingPlan } from '~/services/methods/policy'
import type { ApprovalLevel } from './approvalLevels'
import { ApproveInfo } from './approvals'

/** An order that waits for its approvers, or the product order that a change has added to one. */
export interface RoutedOrder extends Pick<CusApproveRoutingPlan, 'SOID' | 'PSOID'> {
  SOShortNr: string
  PSOShortNr?: string
  /** The approvers may have been written before. */
  isInDoubt?: boolean
}

const isLost = (reply: Reply<unknown>): reply is Failed => !reply.ok && reply.failure === 'unreachable'

async function write(order: RoutedOrder, CusApproveRoutingPlans: CusApproveRoutingPlan[]): Promise<Reply<null>> {
  const { SOShortNr, PSOShortNr, isInDoubt } = order
  // If the routing were written twice, all levels would have to approve twice.
  if (isInDoubt) {
    const asked = PSOShortNr ? { PSOShortNr } : { SOShortNr }
    const known = await ServingClient.execute('QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr', asked)
    if (!known.ok) return known.failure === 'signed-out' ? known : unreachable
    if (known.value.CusApproveRoutings?.length) return answered(null)
  }
  const param = { CusApproveRoutingPlans }
  const reply = await ApproveInfo.addPSOCustomerApproveRouting(param)
  Log.writeLog('Info', { param, result: reply }, `QEL.PSOCustomerApproveRoutingAdd ${SOShortNr}`)
  return reply
}

/**
 * Writes to a new order who approves it, level by level. After a lost answer it first looks whether they were written,
 * and writes them once more if not.
 */
export async function addApproveRouting(
  order: RoutedOrder,
  levels: readonly ApprovalLevel[],
  { withNames = false } = {},
): Promise<Reply<null>> {
  const plans = levels.map(({ users, ...level }) => ({
    SOID: order.SOID,
    PSOID: order.PSOID,
    ...level,
    CusApproveRoleUsers: users.map(({ UserCode, Name }) => (withNames ? { UserCode, UserName: Name } : { UserCode })),
  }))
  showLoading({ title: '正在写入审批人...' })
  try {
    const reply = await write(order, plans)
    return isLost(reply) ? await write({ ...order, isInDoubt: true }, plans) : reply
  } finally {
    hideLoading()
  }
}
