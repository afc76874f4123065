import { AfterSales } from '~/services/afterSales/afterSales'
import { isFollowUpNumber, type Order } from '~/services/afterSales/orderRecord'
import { LevelStatus } from '~/services/codes/approvals'
import { awaitsApproval } from '~/services/codes/orderStates'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { distinct, firstOfEach, groupBy } from '~/services/core/values/lists'
import type { CusApproveRouting } from '~/services/methods/orders'

/** Who approves an order, and the signed-in user's part in it. */
export interface OrderRouting {
  /** The number of the order, or of the product order, that is approved. */
  appSOShortNr: string
  /** Level after level, each with its approvers. */
  CusApproveRoutings: CusApproveRouting[][]
  /** Whether the user's decision is awaited now. */
  isAro: boolean
  /** Whether the user has agreed. */
  userIsPass: boolean
}

/** The numbers under which an approval is awaited: a first ticket's for the order, and each change's or refund's. */
export function awaitedNumbers(order: Order): string[] {
  const [trips, tickets] =
    order.TicketTrip.length > 0
      ? [order.TicketTrip, order.PassengerTicketNumber]
      : [order.TrainTrip, order.TrainPassenger]
  const ofTrips = trips
    .filter(({ CustomerDocStatusID }) => awaitsApproval(CustomerDocStatusID))
    .flatMap((trip) => tickets.find(({ PSOID }) => sameId(PSOID, trip.PSOID))?.PSOShortNr || [])
  // Colleagues who change to the same flight or train share its row: only their tickets tell who waits.
  const ofTickets = tickets
    .filter((ticket) => awaitsApproval('StatusID' in ticket ? ticket.StatusID : ticket.CustomerDocStatusID))
    .map(({ PSOShortNr }) => PSOShortNr)
  return distinct([...ofTrips.slice(0, 1), ...[...ofTrips, ...ofTickets].filter(isFollowUpNumber)])
}

export function readRouting(entries: readonly CusApproveRouting[], account: string, isFinished = false) {
  let isAro = false
  let userIsPass = false
  for (const { ApproveUserCode, StatusID, IsLatestApprove, IsPass } of entries) {
    if (!sameId(ApproveUserCode, account)) continue
    const hasDecided = StatusID === LevelStatus.Decided
    if (hasDecided || IsLatestApprove) isAro = !hasDecided
    if (hasDecided || isFinished) userIsPass = IsPass
  }
  const approvers = firstOfEach(entries, (each) => [each.RoleName, each.ApproveUserCode, each.ApproveUserName].join())
  return { CusApproveRoutings: groupBy(approvers, ({ SeqNr }) => SeqNr), isAro, userIsPass }
}

async function askRouting(
  asked: { SOShortNr: string } | { PSOShortNr: string },
  account: string,
  isFinished: boolean,
): Promise<Reply<OrderRouting>> {
  return mapReply(await AfterSales.getRouting(asked), ({ CusApproveRoutings }) => ({
    appSOShortNr: 'PSOShortNr' in asked ? asked.PSOShortNr : asked.SOShortNr,
    ...readRouting(CusApproveRoutings ?? [], account, isFinished),
  }))
}

/**
 * Reads the approval that is awaited now: the first that waits for this user, else the first of all. While one is not
 * known the user may be awaited there: that is a failure, not "nobody waits".
 */
export async function getApprovalInfo(SOShortNr: string, order: Order, account: string): Promise<Reply<OrderRouting>> {
  const [first, ...others] = awaitedNumbers(order)
  const read = (PSOShortNr: string) => askRouting({ PSOShortNr }, account, false)
  const replies = await Promise.all([
    first ? read(first) : askRouting({ SOShortNr }, account, false),
    ...others.map(read),
  ])
  return replies.find((reply) => reply.ok && reply.value.isAro) ?? replies.find(({ ok }) => !ok) ?? replies[0]
}

/** Reads the approval of the order as a whole, for users who look back on their decision. */
export const getApprovalFinishInfo = (SOShortNr: string, account: string): Promise<Reply<OrderRouting>> =>
  askRouting({ SOShortNr }, account, true)
