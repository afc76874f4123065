import { makeAutoObservable, observableRef } from 'mobx'
import { TelTraffic } from '~/services/afterSales/afterSales'
import { PagedList } from '~/services/core/async/PagedList'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { TrafficOrder } from '~/services/methods/afterSales'

/** What narrows the list; null stands for all. */
interface TicketFilter {
  OrderNr: string | null
  BusinessTypeID: number | null
  LatestStatusID: number | null
}

const all: TicketFilter = { OrderNr: null, BusinessTypeID: null, LatestStatusID: null }

export async function getTelephoneTrafficOrderByConditionV2(
  filter = all,
  PageCount = 1,
): Promise<Reply<TrafficOrder[]>> {
  const UserCode = AccountInfo.getUserInfo()?.Account ?? ''
  const reply = await TelTraffic.getTelephoneTrafficOrderByConditionV2({ ...filter, PageSize: 20, PageCount, UserCode })
  return mapReply(reply, ({ TrafficOrders }) => TrafficOrders ?? [])
}

/** The user's service tickets, and the filter that narrows them. */
export class ServiceTicketStore {
  /** The filter as it stands in the sheet. */
  filter = all
  /** The filter as it was when the list was begun: all pages of a list are asked with the same one. */
  private query = all
  readonly trafficOrders = new PagedList<TrafficOrder>({
    read: (page) => getTelephoneTrafficOrderByConditionV2(this.query, page),
    keyOf: ({ ID }) => ID,
  })

  constructor() {
    makeAutoObservable<this, 'query'>(
      this,
      { filter: observableRef, query: observableRef, trafficOrders: false },
      { autoBind: true },
    )
  }

  get isFiltered(): boolean {
    return Object.values(this.query).some(Boolean)
  }

  edit(change: Partial<TicketFilter>): void {
    this.filter = { ...this.filter, ...change }
  }

  reload(): Promise<void> {
    this.query = this.filter
    return this.trafficOrders.restart()
  }
}
