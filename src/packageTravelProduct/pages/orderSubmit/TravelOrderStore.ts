import { makeAutoObservable } from 'mobx'
import { OrderCard } from '~/components/orders/OrderCard'
import { navigateTo, reLaunch } from '~/platform/navigation'
import { SaleMode } from '~/services/codes/orderKinds'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { orderPage } from '~/services/core/navigation/orderPage'
import { homePage } from '~/services/core/routes'
import { momentOf } from '~/services/core/values/dates'
import type { Trade } from '~/services/methods/trade'
import type { BookingTeamBuy } from '~/services/methods/travel'
import { OrderInfo, readTrade } from '~/services/orders/orders'
import { readSalesOrders } from '~/services/orders/salesOrders'
import { paymentEvent } from '~/services/payments/paymentEvent'
import { type Group, readGroup } from '~/services/tours/booking/readGroup'
import { ownCode } from '~/services/tours/tours'
import { reserved, type StatusEntry, statusEntry } from './statusEntry'

/** Statuses of a place in a group: given up, and those in which others can still be invited. */
const WITHDRAWN = 4
const inviting = [6, 7, 9, 10]
/** `BookingStatus` of a presale for which a day can be reserved. */
const reservable = [1, 5]

const notFound = refused('未找到该订单')

/** The order, and the backend's time when it answered. */
export type ReadTrade = Trade & { serviceDate?: number }

async function readOrder(TradeID: string): Promise<Reply<ReadTrade>> {
  const reply = readTrade(await OrderInfo.getSimTrade({ BookerID: ownCode(), TradeID }))
  if (!reply.ok) return reply
  return reply.value.Orders?.length
    ? answered({ ...reply.value, serviceDate: Date.parse(reply.serverDate ?? '') || undefined })
    : notFound
}

/** The order of a travel product that was just made: its status, and what can be done next. */
export class TravelOrderStore {
  readonly trade
  readonly group = new Asked<Group>()
  readonly #id
  readonly #isReserved
  readonly #opening = new Submission()

  constructor({ id = '', reserved }: Record<string, string | undefined>) {
    this.#id = id
    this.#isReserved = Boolean(reserved)
    this.trade = new Asked(() => readOrder(id))
    makeAutoObservable(this, { trade: false, group: false }, { autoBind: true })
  }

  async getOrder(): Promise<void> {
    const { SaleModeID, BookingOrderNr: BONr } = (await this.trade.load()) ?? {}
    if (SaleModeID === SaleMode.GroupBuy && BONr) await this.#groupOrder(BONr)
  }

  #groupOrder(BONr: string) {
    return this.group.ask(() => readGroup({ BONr }))
  }

  get TeamBuys(): BookingTeamBuy[] {
    return this.group.value?.members.filter(({ LatestStatusID }) => LatestStatusID !== WITHDRAWN) ?? []
  }

  get status(): StatusEntry | undefined {
    const trade = this.trade.value
    return trade && (this.#isReserved ? reserved : statusEntry(trade, this.TeamBuys))
  }

  /** The group, while others can join it. */
  get invitation(): Group | undefined {
    return this.TeamBuys.some(({ LatestStatusID }) => inviting.includes(LatestStatusID)) ? this.group.value : undefined
  }

  /** When the order lapses if it is not paid. For the surcharge of a reserved day there is no such limit. */
  get deadline(): number | undefined {
    return (!this.#isReserved && momentOf(this.trade.value?.Orders[0]?.PaymentTimeLimit)) || undefined
  }

  get canReserve(): boolean {
    return reservable.includes(this.trade.value?.BookingStatus ?? 0)
  }

  async pay(): Promise<void> {
    await paymentEvent({ ordernr: this.#id, accountnr: ownCode(), BookerID: ownCode() })
  }

  /** Opens the page that reserves a day. It needs the order's record from the lists, which holds more. */
  async reserve(): Promise<void> {
    const found = await this.#opening.run('数据加载中…', async () => {
      const reply = await readSalesOrders({ BookerID: ownCode(), SOShortNr: this.#id })
      if (!reply.ok) return reply
      const order = reply.value.find(({ SOShortNr }) => SOShortNr === this.#id)
      return order ? answered(order) : notFound
    })
    if (found) new OrderCard(found.value).reserve()
  }

  openOrder(): void {
    navigateTo({ url: orderPage({ SOShortNr: this.#id, BookerID: this.trade.value?.BookerID }) })
  }

  goHome(): void {
    reLaunch({ url: homePage })
  }
}
