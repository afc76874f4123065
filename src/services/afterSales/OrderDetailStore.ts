import { makeAutoObservable, runInAction, when } from 'mobx'
import { pageUrl, redirectTo } from '~/platform/navigation'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { partOf, setPlaneInfo, type TicketedFlight } from '~/services/afterSales/order/flightView'
import { type BookedStay, canCheckOut, setHotelInfo } from '~/services/afterSales/order/hotelView'
import { OrderNotify } from '~/services/afterSales/order/OrderNotify'
import { getApprovalFinishInfo, getApprovalInfo, type OrderRouting } from '~/services/afterSales/order/orderRouting'
import { setInsuranceInfo } from '~/services/afterSales/order/setInsuranceInfo'
import { hasTicketPage, isGrabbing, setTrainInfo, type TicketedTrain } from '~/services/afterSales/order/trainView'
import { awaitsPayment } from '~/services/codes/orderStates'
import { PaymentMethod } from '~/services/codes/payments'
import { Asked } from '~/services/core/async/Asked'
import { Latest } from '~/services/core/async/Latest'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { momentOf, toDay } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { HotelDetail } from '~/services/methods/hotels'
import type { Trade, TradeOrder } from '~/services/methods/trade'
import type { StationStop } from '~/services/methods/trains'
import { type Alternative, readAlternatives } from '~/services/orders/alternatives'
import { readTrade } from '~/services/orders/orders'
import { AfterSales } from './afterSales'
import { isFollowUp, isFollowUpNumber, type Order, readOrder } from './orderRecord'

export interface OrderAddress {
  orderID: string
  /** The booker's user code, where the link names it. */
  bookID?: string
  /** Whether the approval of the whole order is wanted, not the one that is awaited now. */
  showApprovalFinish?: boolean
}

const paymentNames: Partial<Record<number, string>> = {
  [PaymentMethod.Now]: '现付',
  [PaymentMethod.OnAccount]: '欠款',
}

/**
 * One order and all that follows from it; `OrderActions` does what its viewer decides. A page makes its own store,
 * calls `getOrderDetail`, and `close` when it is left. While the order is read anew, and after that has failed, what
 * was loaded stays.
 */
export class OrderDetailStore {
  readonly orderID: string
  /** Who looks at the order. */
  readonly account: string
  readonly order = new Asked<Order>()
  /** The older record of the order. Only its booker may read it. */
  readonly trade = new Asked<Trade>()
  readonly routing = new Asked<OrderRouting>()
  readonly notice = new OrderNotify(() => void this.getOrderInfoAgain())
  /** Something was done to the order, and it has not been read since: until then the page offers no further action. */
  isOutdated = false
  /** The tickets with a request that was never answered, by the keys of `TicketRequests`. */
  readonly ticketsInDoubt = new Set<string>()
  readonly #adviser = new Asked<string | undefined>()
  readonly #hotel = new Asked<HotelDetail | undefined>()
  readonly #alternatives = new Asked<Alternative[]>()
  readonly #stops = new Asked<Map<string, StationStop[]>>()
  readonly #loads = new Latest()
  readonly #address: OrderAddress
  readonly #use
  #timer: ReturnType<typeof setTimeout> | undefined

  constructor(address: OrderAddress, account = sessionState.account ?? '', use = { showToast, redirectTo }) {
    this.orderID = address.orderID
    this.#address = address
    this.account = account
    this.#use = use
    makeAutoObservable(this, { stopsOf: false, isDecided: false, ticketsInDoubt: false }, { autoBind: true })
  }

  get orderInfo(): Order | undefined {
    return this.order.value
  }

  get bookID(): string {
    return this.orderInfo?.OrderRise.BookerID ?? this.#address.bookID ?? ''
  }

  get isBooker(): boolean {
    return sameId(this.bookID, this.account)
  }

  /** The header as it is shown. */
  get orderTitleInfo() {
    const rise = this.orderInfo?.OrderRise
    if (!rise) return undefined
    // Some companies pay before the order system asks them to.
    const paysEarly =
      settings.payableCompanyCodes.includes(rise.CompanyCode) &&
      awaitsPayment(rise.CustomerDocStatusID) &&
      !this.notice.hasRunOut
    return {
      ...rise,
      StatusID: rise.CustomerDocStatusID,
      StatusName: rise.CustomerDocStatusCName,
      OrderDate: toDay(rise.OrderDate ?? ''),
      CreateTime: rise.OrderDate,
      PaymentMethodID: paymentNames[rise.PaymentMethodID] ?? '月结',
      ContrReason: rise.ContrReason || '----',
      Remark: rise.Remark || '未填写',
      IsPayable: this.isBooker && (rise.IsPayable || paysEarly),
    }
  }

  get bookingUser() {
    return { BookerID: this.bookID, BookerName: this.orderInfo?.OrderRise.BookerName ?? '' }
  }

  get ServiceStaffInfo(): { Name: string } {
    return { Name: this.#adviser.value ?? '' }
  }

  get CusApproveRoutings() {
    return this.routing.value?.CusApproveRoutings ?? []
  }

  /** Whether the viewer's decision is awaited. */
  get isAro(): boolean {
    return this.routing.value?.isAro ?? false
  }

  /** The flights, journey by journey. */
  get planeTicket(): TicketedFlight[][] {
    return this.orderInfo ? setPlaneInfo(this.orderInfo) : []
  }

  get ticketChangeInfo(): TicketedFlight[] {
    return this.planeTicket.flat().filter(({ IsChangeAble }) => IsChangeAble)
  }

  get ticketReturnInfo(): TicketedFlight[] {
    return this.planeTicket.flat().filter(({ IsRefundAble }) => IsRefundAble)
  }

  /** The changes and refunds of flights, the latest first. */
  get changeTrip(): TicketedFlight[] {
    const followUps = this.planeTicket.flat().filter(isFollowUp)
    return followUps.sort((one, other) => momentOf(other.CreateDate) - momentOf(one.CreateDate))
  }

  /** The number of the change or refund that the viewer decides on. */
  get decidedNumber(): string | undefined {
    const number = this.isAro ? this.routing.value?.appSOShortNr : undefined
    return isFollowUpNumber(number) ? number : undefined
  }

  /** Whether the viewer decides on one of these tickets. Colleagues may share a row, and each has a number of their own. */
  isDecided(tickets: readonly { PSOShortNr: string }[]): boolean {
    const number = this.decidedNumber
    return number !== undefined && tickets.some(({ PSOShortNr }) => PSOShortNr === number)
  }

  /**
   * What stands above the order: the change or refund that the viewer decides on, flight by flight, else all of them, for
   * the booker first those that can be withdrawn.
   */
  get shownTrip(): TicketedFlight[] {
    const number = this.decidedNumber
    const decided = this.changeTrip.flatMap((leg) => (number && partOf(leg, number)) || [])
    if (decided.length > 0) return decided
    const isOpen = (leg: TicketedFlight) => this.isBooker && leg.IsAllowClose
    return [...this.changeTrip.filter(isOpen), ...this.changeTrip.filter((leg) => !isOpen(leg))]
  }

  get trainInfo(): TicketedTrain[] {
    return this.orderInfo ? setTrainInfo(this.orderInfo) : []
  }

  get grabbingInfo(): Alternative[] {
    return this.#alternatives.value ?? []
  }

  get hotelInfo(): BookedStay[] {
    return this.orderInfo ? setHotelInfo(this.orderInfo, this.#hotel.value) : []
  }

  get hotelAddress(): Pick<HotelDetail, 'HotelName' | 'Latitude' | 'Longitude'> | undefined {
    return this.#hotel.value
  }

  get showCheckOut(): boolean {
    return this.isBooker && this.orderInfo !== undefined && canCheckOut(this.orderInfo)
  }

  get insuranceInfo() {
    return this.orderInfo && setInsuranceInfo(this.orderInfo)
  }

  /** Only the booker sees the ride: where somebody has driven is their own affair. */
  get carInfo() {
    const [driver] = this.trade.value?.Orders?.findLast(({ RentCar }) => RentCar?.Details)?.RentCar?.Details ?? []
    const rides = (this.isBooker && this.orderInfo?.Rental) || []
    return rides.map((ride, place) => ({ ...ride, DriverDetail: place === 0 ? driver : undefined }))
  }

  /** The stops of a train, once they are known. */
  stopsOf({ TrainNr }: TicketedTrain): StationStop[] | undefined {
    return this.#stops.value?.get(TrainNr)
  }

  /** Reads the order as it is now; the page goes on showing what it has loaded. */
  async readOrder(): Promise<Reply<Order>> {
    return readOrder(await AfterSales.getOrder({ SOShortNr: this.orderID, BookerID: this.bookID }))
  }

  /** Resolves when the order itself is there; approvals, notices and the like follow. */
  getOrderDetail(): Promise<void> {
    this.notice.forgetRunOut()
    return this.getOrderInfoAgain()
  }

  async refreshEvent(): Promise<void> {
    showLoading()
    await this.getOrderDetail()
    hideLoading()
  }

  /** Reads the order again after something was done to it, which the order system takes a moment to show. */
  reloadAfter(milliseconds: number): void {
    this.isOutdated = true
    clearTimeout(this.#timer)
    this.#timer = setTimeout(() => void this.getOrderDetail(), milliseconds)
  }

  /** The older record, which changes and refunds start from: waits for it, or asks again where it has failed. */
  async oldOrderDetail(): Promise<Reply<Trade>> {
    const { trade } = this
    if (trade.state === 'idle' || trade.state === 'failed') void this.getOldOrderDetail()
    await when(() => trade.state !== 'loading', { timeout: 15_000 }).catch(() => undefined)
    return trade.state === 'ready' && trade.value ? answered(trade.value) : refused('订单数据加载失败，请稍后重试')
  }

  async tradeOrders(): Promise<Reply<TradeOrder[]>> {
    return mapReply(await this.oldOrderDetail(), ({ Orders }) => Orders ?? [])
  }

  close(): void {
    clearTimeout(this.#timer)
    this.notice.stop()
    this.order.clear()
    this.trade.clear()
  }

  private async getOrderInfoAgain(): Promise<void> {
    // Where the link names the viewer as the booker, the older record need not wait for the order.
    const isTradeAsked = this.isBooker
    if (isTradeAsked) void this.getOldOrderDetail()
    const isCurrent = this.#loads.begin()
    const order = await this.order.ask(this.readOrder)
    if (!order) {
      if (isCurrent() && this.orderInfo) this.#use.showToast({ title: this.order.message, duration: 3000 })
      return
    }
    if (hasTicketPage(order)) {
      this.close()
      const url = pageUrl('/moduleTrain/pages/train/ticket-issue/index', { orderID: order.OrderRise.SOShortNr })
      return this.#use.redirectTo({ url })
    }
    runInAction(() => {
      this.isOutdated = false
    })
    if (!this.isBooker) {
      this.trade.clear()
      this.notice.stop()
    } else if (!isTradeAsked) void this.getOldOrderDetail()
    void this.routing.ask(() =>
      this.#address.showApprovalFinish
        ? getApprovalFinishInfo(this.orderID, this.account)
        : getApprovalInfo(this.orderID, order, this.account),
    )
    if (this.#adviser.state !== 'ready') this.getStaffInfo(order)
    if (this.#hotel.state !== 'ready') this.getHotel(order)
    this.getTrainTimeStation(order)
  }

  private async getOldOrderDetail(): Promise<void> {
    const asked = { TradeID: this.orderID, OrderID: null, BookerID: this.bookID, UserCode: null }
    const trade = await this.trade.ask(async () => readTrade(await AfterSales.getTrade(asked)))
    if (trade) this.notice.getNotifyInfo(trade.Orders ?? [])
    else if (this.trade.state === 'failed') this.notice.stop()
  }

  private getStaffInfo({ OrderRise: { UserCode } }: Order): void {
    void this.#adviser.ask(async () =>
      mapReply(await AfterSales.getAdviser({ UserCode }), ({ StaffContacts }) => StaffContacts?.[0]?.StaffName),
    )
  }

  private getHotel({ HotelRoom: [stay] }: Order): void {
    if (!stay) return
    void this.#hotel.ask(async () =>
      mapReply(await AfterSales.getHotel({ HotelIDs: [stay.HotelCode] }), ({ HotelDetails }) => HotelDetails?.[0]),
    )
  }

  /**
   * Loads the alternatives that the system keeps trying for, and the stops of the trains. A timetable that could not be
   * loaded is asked for again by its link on the page.
   */
  private getTrainTimeStation(order: Order): void {
    const [ticket] = order.TrainPassenger
    if (ticket && isGrabbing(order)) void this.#alternatives.ask(() => readAlternatives(ticket.PSOShortNr))
    const known = this.#stops.value ?? new Map<string, StationStop[]>()
    const trains = new Set(order.TrainTrip.map(({ TrainNr }) => TrainNr).filter((train) => !known.has(train)))
    if (trains.size === 0) return
    const stopsOf = async (train_code: string) => {
      const reply = await AfterSales.getStops({ train_code })
      return [train_code, (reply.ok && reply.value.train_stationinfo) || []] as const
    }
    void this.#stops.ask(async () => answered(new Map([...known, ...(await Promise.all([...trains].map(stopsOf)))])))
  }
}
