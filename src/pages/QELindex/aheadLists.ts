import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { noteList } from '~/services/applications/noteList'
import { ApplicationStatus, TaskStatus } from '~/services/codes/approvals'
import { CostInfo } from '~/services/company/company'
import { PATIENCE } from '~/services/core/async/aside'
import { Latest } from '~/services/core/async/Latest'
import { PagedList } from '~/services/core/async/PagedList'
import { within } from '~/services/core/async/within'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { PendingApproveItem } from '~/services/methods/applications'
import type { CustomerJourneyInfo } from '~/services/methods/journeys'
import type { List } from '~/services/methods/List'
import type { SalesOrder } from '~/services/methods/orders'
import { isComing, journeyKey, readJourneys, upcomingWindow } from '~/services/orders/journeys'
import { OrderInfo } from '~/services/orders/orders'
import type { PendingItem } from './homeCards'

async function nextJourneys({ EmpCode }: AccountRecord): Promise<Reply<CustomerJourneyInfo[]>> {
  const reply = await readJourneys({ PassengerCode: EmpCode, PageSize: 10, ...upcomingWindow(12) })
  if (!reply.ok) return reply
  const coming = reply.value.filter(isComing)
  const gone = reply.value.length - coming.length
  return { ...reply, value: coming.slice(0, 3), rowCount: Math.max(0, reply.rowCount - gone) }
}

type Waiting = Pick<typeof OrderInfo, 'getQelSalesOrderByCondition'> &
  Pick<typeof CostInfo, 'getApproveRoutingPlanQueryPending'>

function newestOf(
  orders?: Reply<{ SalesOrders?: List<SalesOrder> }>,
  applications?: Reply<{ PendingApproveList?: List<PendingApproveItem> }>,
): PendingItem | undefined {
  const order = orders?.ok ? orders.value.SalesOrders?.[0] : undefined
  const application = applications?.ok ? applications.value.PendingApproveList?.at(-1) : undefined
  if (!order || !application) return order ?? application
  return dayjs(application.CreateDate).isAfter(order.OrderDate, 'second') ? application : order
}

/**
 * The newest order or application that waits for the user's approval. They come from two systems: where one is silent
 * for a while, it is enough that the other names something.
 */
export async function nextApproval(
  { Account }: AccountRecord,
  use: Waiting = { ...OrderInfo, ...CostInfo },
): Promise<Reply<PendingItem[]>> {
  const asked = [
    use.getQelSalesOrderByCondition({ PSOCARPUserCode: Account, PageCount: 1, PageSize: 1 }),
    use.getApproveRoutingPlanQueryPending({
      PageCount: 1,
      PageSize: 200,
      UserCode: Account,
      StatusID: TaskStatus.Waiting,
      BusinessDocTypeIDs: [7],
    }),
  ] as const
  const early = await Promise.all([within(PATIENCE, asked[0]), within(PATIENCE, asked[1])])
  const newest = newestOf(...early) ?? newestOf(...(await Promise.all(asked)))
  if (newest) return answered([newest])
  const [orders, applications] = await Promise.all(asked)
  return orders.ok ? mapReply(applications, () => []) : orders
}

const listsOf = (user: AccountRecord) => ({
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

type Part = keyof ReturnType<typeof listsOf>
const parts: readonly Part[] = ['journeys', 'approvals', 'notes']

const hasCome = ({ state }: Pick<PagedList<never>, 'state'>) => state === 'ready' || state === 'finished'

/** What the home page tells of the days to come. */
export class AheadLists {
  lists
  /** The parts that have come or failed, from top to bottom. */
  drawn: readonly Part[] = []
  #isPatient = true
  readonly #user
  readonly #newest = new Latest()

  constructor(user: AccountRecord) {
    this.#user = user
    this.lists = listsOf(user)
    makeAutoObservable(this, { lists: observableRef, drawn: observableRef }, { autoBind: true })
  }

  /** Whether all parts have their answers. */
  get isWhole(): boolean {
    return this.drawn.length === parts.length
  }

  get failed(): readonly Part[] {
    return this.drawn.filter((part) => this.lists[part].state === 'failed')
  }

  /** Asks for what is not there yet, or has failed. */
  async load(): Promise<void> {
    this.drawn = this.drawn.filter((part) => hasCome(this.lists[part]))
    this.#isPatient = true
    const asked = parts.filter((part) => !this.drawn.includes(part))
    await within(PATIENCE, Promise.all(asked.map((part) => this.lists[part].loadMore().then(this.#drawNext))))
    this.#isPatient = false
    this.#drawNext()
  }

  /**
   * Reads everything anew when the user comes back from a decision or a booking. The cards stay until then, and those
   * whose list fails or is silent also after it.
   */
  async refresh(): Promise<void> {
    const isCurrent = this.#newest.begin()
    const fresh = listsOf(this.#user)
    await within(PATIENCE, Promise.all(parts.map((part) => fresh[part].reload())))
    if (!isCurrent()) return
    const come = Object.fromEntries(Object.entries(fresh).filter(([, list]) => hasCome(list)))
    runInAction(() => {
      this.lists = { ...this.lists, ...come }
    })
    this.#drawNext()
  }

  /**
   * Nothing may move under the thumb: a part is drawn when those above it have their answers. After a while none waits
   * any more for one that stays silent, and what comes later is drawn below the others.
   */
  readonly #drawNext = (): void => {
    for (const part of parts.filter((each) => !this.drawn.includes(each))) {
      const isOpen = !hasCome(this.lists[part]) && this.lists[part].state !== 'failed'
      if (isOpen && this.#isPatient) return
      if (!isOpen)
        runInAction(() => {
          this.drawn = [...this.drawn, part]
        })
    }
  }
}
