/*
 * Runs the approval of orders and of changes to them. The levels posted by a client are grouped
 * per order or line, sorted and stored once; after that each decision fills the first undecided
 * level. When no level is left, or one refuses, the waiting lines move to approved or refused and
 * the booker is told. Most functions take an optional line: given, it is decided on its own
 * levels, and without it the order's levels apply.
 */
import type { CusApproveRoutingPlan } from '~/services/methods/policy'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { groupBy } from '../values/lists'
import type { ApprovalStep, Line, Order } from '../world/orders'
import type { Person, World } from '../world/World'
import { introOf } from './lines'
import { notify } from './notify'
import { enter } from './orders'
import { refuse } from './refuse'

/** The levels that decide on an order: a change has its own, also while they are not written yet. */
export const levelsOf = (order: Order, line: Line | undefined): ApprovalStep[] =>
  line && (line.levels.length > 0 || line.kind === OrderKind.Change) ? line.levels : order.levels

/** The level whose decision is awaited now. */
export const awaitedLevel = (levels: ApprovalStep[]): ApprovalStep | undefined =>
  levels.some(({ decision }) => decision && !decision.isPass) ? undefined : levels.find(({ decision }) => !decision)

/**
 * Without a line, those that have levels of their own are left out, so a decision on the order
 * cannot settle a change that has its own approvers. With a line, only that line is considered,
 * whatever its levels.
 */
const waitingLines = (order: Order, line: Line | undefined) =>
  (line ? [line] : order.lines).filter(
    ({ status, levels }) => status === OrderStatus.AwaitingApproval && (line !== undefined || levels.length === 0),
  )

/**
 * Without a level nobody is told. The order is introduced by its first line alone, even when it
 * has several.
 */
function tellApprovers(world: World, order: Order, level: ApprovalStep | undefined): void {
  const booker = world.persons.get(order.booker)?.name ?? ''
  const intro = order.lines[0] ? introOf(order.lines[0]) : ''
  for (const approver of level?.approvers ?? [])
    notify(world, approver, '待审批提醒', `${booker}提交的订单${order.number}（${intro}）等待您审批。`, { order })
}

/** Writes the levels that the client worked out: to the order, or to one of its changes. */
export function route(world: World, plans: CusApproveRoutingPlan[]): void {
  // One call may carry plans for several targets. Empty and missing ids both become '', so such
  // plans still fall into the same group.
  for (const group of groupBy(plans, ({ SOID, PSOID }) => `${SOID || ''}/${PSOID || ''}`)) {
    const first = group[0]
    const found = world.findLine(first?.PSOID)
    // A line id takes precedence; the order id is used only if no line was found.
    const order = found?.order ?? [...world.orders.values()].find(({ id }) => id === Number(first?.SOID))
    if (!order) refuse('订单不存在', 'an approval for an order that is not there')
    // Sorting matters because awaitedLevel takes the first undecided level in list order and does
    // not look at the order field. Plans posted as 2, 1 would otherwise ask the second level
    // first.
    const levels = group
      .map(
        (plan): ApprovalStep => ({
          order: plan.SeqNr,
          role: plan.RoleID,
          roleName: plan.RoleName,
          approvers: plan.CusApproveRoleUsers.map(({ UserCode }) => UserCode),
          decision: null,
        }),
      )
      // A level that nobody holds is passed over.
      .filter(({ approvers }) => approvers.length > 0)
      .sort((one, other) => one.order - other.order)
    if (levels.length === 0) refuse('审批人为空', 'an approval without approvers')
    // Levels are written once per target. Writing them again would wipe out decisions already
    // made.
    if ((found?.line ?? order).levels.length > 0) refuse('该订单已有审批人', 'approvers written twice')
    if (found) found.line.levels = levels
    else order.levels = levels
    tellApprovers(world, order, levels[0])
  }
}

/** Whether somebody's decision is awaited now. */
export const isAwaited = (order: Order, line: Line | undefined, userCode: string): boolean =>
  waitingLines(order, line).length > 0 && (awaitedLevel(levelsOf(order, line))?.approvers.includes(userCode) ?? false)

export function decide(
  world: World,
  approver: Person,
  number: string,
  { isPass, remark = '' }: { isPass: boolean; remark?: string },
): void {
  // The number may be that of a line as well, which is why the line is looked for again below.
  const order = world.findOrder(number)
  if (!order) refuse('订单不存在')
  // A first line stands for its order; only a change has levels of its own.
  const named = order.lines.find((line) => line.number === number)
  // A named line without levels falls back to undefined, and the decision then goes to the order's
  // levels.
  const line = named && named.levels.length > 0 ? named : undefined
  // This covers a wrong approver, a level whose turn has not come, and an order with no line left
  // waiting.
  if (!isAwaited(order, line, approver.userCode)) refuse('该订单当前不需要您审批', 'not the awaited approver')
  const levels = levelsOf(order, line)
  const level = awaitedLevel(levels)
  if (level) level.decision = { by: approver.userCode, isPass, remark, time: world.now }
  // Read after the decision is stored, so it gives the following level. A refusal skips the
  // question and ends the approval.
  const next = isPass ? awaitedLevel(levels) : undefined
  if (next) {
    tellApprovers(world, order, next)
    return
  }
  // waitingLines builds its array before the first pass, so the status changes made by enter do
  // not disturb the loop.
  for (const each of waitingLines(order, line))
    enter(world, order, each, isPass ? OrderStatus.Approved : OrderStatus.ApprovalRefused)
  notify(
    world,
    order.booker,
    isPass ? '审批通过' : '审批拒绝',
    `您的订单${order.number}${isPass ? '已通过审批' : `被${approver.name}拒绝${remark && `：${remark}`}`}。`,
    { order },
  )
}
