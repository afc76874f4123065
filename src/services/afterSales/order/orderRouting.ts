import { AfterSales } from '~/services/afterSales/afterSales'
import type { Order } from '~/services/afterSales/orderRecord'
import { LevelStatus } from '~/services/codes/approvals'
import { OrderKind } from '~/services/codes/orderKinds'
import { awaitsApproval } from '~/services/codes/orderStates'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { firstOfEach, groupBy } from '~/services/core/values/lists'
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

/** The number of the first flight or train that waits for approval; with `onlyFollowUps`, of such a change or refund. */
export function awaitedNumber(order: Order, { onlyFollowUps = false } = {}): string | undefined {
  const [trips, lines] =
    order.TicketTrip.length > 0
      ? [order.TicketTrip, order.PassengerTicketNumber]
      : [order.TrainTrip, order.TrainPassenger]
  return trips
    .filter(
      (trip) => awaitsApproval(trip.CustomerDocStatusID) && !(onlyFollowUps && trip.PSOTypeID === OrderKind.First),
    )
    .map((trip) => lines.find(({ PSOID }) => sameId(PSOID, trip.PSOID))?.PSOShortNr)
    .find(Boolean)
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

/** Reads the approval that is awaited now: that of a product order, else that of the order. */
export function getApprovalInfo(SOShortNr: string, order: Order, account: string): Promise<Reply<OrderRouting>> {
  const PSOShortNr = awaitedNumber(order)
  return askRouting(PSOShortNr ? { PSOShortNr } : { SOShortNr }, account, false)
}

/** Reads the approval of the order as a whole, for users who look back on their decision. */
export const getApprovalFinishInfo = (SOShortNr: string, account: string): Promise<Reply<OrderRouting>> =>
  askRouting({ SOShortNr }, account, true)
