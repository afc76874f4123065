import { hideLoading, showLoading } from '~/platform/overlay'
import { isFound, lookFor } from '~/services/core/async/lookFor'
import { mapReply, type Reply, unreachable } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { Log } from '~/services/core/logs/Log'
import { sessionState } from '~/services/core/session/sessionState'
import type { CusApproveRoutingPlan } from '~/services/methods/policy'
import { OrderInfo, readTrade } from '~/services/orders/orders'
import type { ApprovalLevel } from './approvalLevels'
import { ApproveInfo } from './approvals'

/** An order that waits for its approvers, or the product order that a change has added to one. */
export interface RoutedOrder extends Pick<CusApproveRoutingPlan, 'SOID' | 'PSOID'> {
  SOShortNr: string
  PSOShortNr?: string
  /** The approvers may have been written before. */
  isInDoubt?: boolean
  /** A reload has cut off their writing, and the backend may still be at work on it. */
  isCutOff?: boolean
}

async function findRouting({ SOShortNr, PSOShortNr }: RoutedOrder): Promise<Reply<null | undefined>> {
  const asked = PSOShortNr ? { PSOShortNr } : { SOShortNr }
  return mapReply(
    await ServingClient.execute('QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr', asked),
    ({ CusApproveRoutings }) => (CusApproveRoutings?.length ? null : undefined),
  )
}

async function write(order: RoutedOrder, plans: Omit<CusApproveRoutingPlan, 'SOID' | 'PSOID'>[]): Promise<Reply<null>> {
  const { SOShortNr, PSOID } = order
  let { SOID } = order
  if (SOID === undefined && PSOID === undefined) {
    // An order that was found after its answer was lost is known by its number alone.
    const asked = { TradeID: SOShortNr, BookerID: sessionState.account ?? '' }
    const trade = mapReply(readTrade(await OrderInfo.getSimTrade(asked)), ({ InnerID }) => Number(InnerID.ID))
    if (!trade.ok) return trade
    SOID = trade.value
  }
  const param = { CusApproveRoutingPlans: plans.map((plan) => ({ SOID, PSOID, ...plan })) }
  const reply = await ApproveInfo.addPSOCustomerApproveRouting(param)
  Log.writeLog('Info', { param, result: reply }, `QEL.PSOCustomerApproveRoutingAdd ${SOShortNr}`)
  return reply
}

/**
 * Writes to an order who approves it, level by level. After a lost answer it only looks whether they were written: if
 * that happened twice, all levels would have to approve twice.
 */
export async function addApproveRouting(
  order: RoutedOrder,
  levels: readonly ApprovalLevel[],
  { withNames = false } = {},
): Promise<Reply<null>> {
  const plans = levels.map(({ users, ...level }) => ({
    ...level,
    CusApproveRoleUsers: users.map(({ UserCode, Name }) => (withNames ? { UserCode, UserName: Name } : { UserCode })),
  }))
  showLoading({ title: '正在写入审批人...' })
  try {
    if (order.isInDoubt) {
      const known = await findRouting(order)
      if (!known.ok || isFound(known)) return known
    }
    const sentAt = Date.now()
    const reply = order.isCutOff ? unreachable : await write(order, plans)
    if (reply.ok || reply.failure !== 'unreachable') return reply
    return await lookFor(() => findRouting(order), sentAt)
  } finally {
    hideLoading()
  }
}
