import dayjs from 'dayjs'
import { noteList } from '~/services/applications/noteList'
import { ApplicationStatus, TaskStatus } from '~/services/codes/approvals'
import { CostInfo } from '~/services/company/company'
import { PATIENCE } from '~/services/core/async/aside'
import { PagedList } from '~/services/core/async/PagedList'
import { within } from '~/services/core/async/within'
import { answered, mapReply, type Reply, unreachable } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { CustomerJourneyInfo } from '~/services/methods/journeys'
import { journeyKey, readJourneys, upcomingWindow } from '~/services/orders/journeys'
import { OrderInfo } from '~/services/orders/orders'
import type { PendingItem } from './homeCards'

async function nextJourneys({ EmpCode }: AccountRecord): Promise<Reply<CustomerJourneyInfo[]>> {
  const reply = await readJourneys({ PassengerCode: EmpCode, PageSize: 3, ...upcomingWindow(12) })
  return mapReply(reply, (journeys) => journeys.slice(0, 3))
}

type Waiting = Pick<typeof OrderInfo, 'getQelSalesOrderByCondition'> &
  Pick<typeof CostInfo, 'getApproveRoutingPlanQueryPending'>

const inTime = async <T>(asked: Promise<Reply<T>>): Promise<Reply<T>> => (await within(PATIENCE, asked)) ?? unreachable

/**
 * The newest order or application that waits for the user's approval. They come from two systems: the answer of one is
 * enough.
 */
export async function nextApproval(
  { Account }: AccountRecord,
  use: Waiting = { ...OrderInfo, ...CostInfo },
): Promise<Reply<PendingItem[]>> {
  const [orders, applications] = await Promise.all([
    inTime(use.getQelSalesOrderByCondition({ PSOCARPUserCode: Account, PageCount: 1, PageSize: 1 })),
    inTime(
      use.getApproveRoutingPlanQueryPending({
        PageCount: 1,
        PageSize: 200,
        UserCode: Account,
        StatusID: TaskStatus.Waiting,
        BusinessDocTypeIDs: [7],
      }),
    ),
  ])
  const order = orders.ok ? orders.value.SalesOrders?.[0] : undefined
  const application = applications.ok ? applications.value.PendingApproveList?.at(-1) : undefined
  const newest =
    order && application && dayjs(application.CreateDate).isAfter(order.OrderDate, 'second')
      ? application
      : (order ?? application)
  if (newest) return answered([newest])
  return orders.ok ? mapReply(applications, () => []) : orders
}

/** What the home page tells of the days to come, from top to bottom. */
export const aheadLists = (user: AccountRecord) => ({
  journeys: new PagedList<CustomerJourneyInfo>({
    read: () => nextJourneys(user),
    keyOf: journeyKey,
  }),
  approvals: new PagedList<PendingItem>({
    read: () => nextApproval(user),
    keyOf: () => 'newest',
  }),
  notes: noteList([ApplicationStatus.Approved]),
})
