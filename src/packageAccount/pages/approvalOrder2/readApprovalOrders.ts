import { TaskStatus } from '~/services/codes/approvals'
import { mapReply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { readSalesOrders } from '~/services/orders/salesOrders'

/**
 * A page of the orders that wait for the signed-in user, or that they have decided on, whenever it was; with a number
 * only that order.
 */
export async function readApprovalOrders(
  status: (typeof TaskStatus)[keyof typeof TaskStatus],
  page: number,
  SOShortNr?: string,
) {
  const { account } = sessionState
  const query = {
    ...(status === TaskStatus.Waiting ? { PSOCARPUserCode: account } : { PSOCAAUserCode: account }),
    StartDate: '2011-01-01T00:00:00',
    EndDate: '2059-12-31T23:59:59',
    SOShortNr,
  }
  return mapReply(await readSalesOrders(query, page), (orders) =>
    orders.map((order) => ({ ...order, StatusName: order.LatestDocStatusCName })),
  )
}
