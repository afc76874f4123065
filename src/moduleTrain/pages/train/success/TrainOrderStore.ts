import { navigateTo, pageUrl, redirectTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { awaitsSeat, hasFailed } from '~/services/codes/orderStates'
import { PaymentMethod } from '~/services/codes/payments'
import { ProductCategory } from '~/services/codes/productCategory'
import type { Reply } from '~/services/core/backend/reply'
import { orderPage } from '~/services/core/navigation/orderPage'
import type { Trade, TradeOrder } from '~/services/methods/trade'
import { readTrade } from '~/services/orders/orders'
import { bookingTexts } from '~/services/texts/bookingTexts'
import { FollowedOrder } from '~/services/trains/booking/FollowedOrder'
import { qlpws } from '~/services/trains/trains'

const { Submitted, AwaitingApproval, AwaitingPayment, Ticketing, SeatFailed } = OrderStatus

const PAY_NOW = '您所选的结算方式为：现付，请及时完成付款'

const remarks: [status: number, remark: string, paidBy?: number][] = [
  [Submitted, '正在努力为你订座中，请稍等...'],
  [SeatFailed, '有可能因为位置不够而导致订座失败，稍后我们的差旅顾问将会联系您确定订单!'],
  [AwaitingApproval, '该订单需要审批，已经发送给对应的审批人审批'],
  [AwaitingPayment, PAY_NOW, PaymentMethod.Now],
  [Ticketing, '您所选的结算方式为：月付，正在为您出票', PaymentMethod.Monthly],
]

interface OrderAddress {
  tradeID: string
  /** The number of the change, where a ticket was changed. */
  changeId?: string
  /** The order waits for an approval, but its approvers may not have been saved. */
  lacksApprovers?: boolean
  BookerID: string
}

/**
 * A train order that gets no seats at once: it is watched for half a minute, and its next page opens when the railway
 * has it.
 */
export class TrainOrderStore {
  readonly trade = new FollowedOrder<Trade>({
    ask: () => this.getSimTrade(),
    onOrder: (order) => this.#isMoving(order),
    every: 3000,
    limit: 11,
  })
  readonly #address
  readonly #use

  constructor(address: OrderAddress, use = { simTradeGet: qlpws.api.order.simTradeGet, redirectTo, navigateTo }) {
    this.#address = address
    this.#use = use
  }

  async getSimTrade(): Promise<Reply<Trade>> {
    const { tradeID: TradeID, BookerID } = this.#address
    return readTrade(await this.#use.simTradeGet({ TradeID, BookerID, Environment: settings.environmentName }))
  }

  /** The line of the order that was just made: of the change, else of the ticket. */
  get line(): TradeOrder | undefined {
    const { changeId } = this.#address
    return this.trade.order?.Orders?.find(({ OrderID, OrderType }) =>
      changeId ? OrderID === changeId : Number(OrderType) === ProductCategory.Train,
    )
  }

  get hasFailed(): boolean {
    return hasFailed(this.line?.StatusID)
  }

  get amount(): number | undefined {
    return (this.#address.changeId ? this.line : this.trade.order)?.TotalAmount
  }

  get amountLabel(): string | undefined {
    return this.#address.changeId ? '改签费用' : undefined
  }

  getRemark(): string | undefined {
    const { StatusID, PaymentMethodID, IsPayable } = this.trade.order ?? {}
    if (this.#address.lacksApprovers && StatusID === AwaitingApproval) return bookingTexts.booking_lacks_approvers
    const known = remarks.find(([status, , paidBy]) => status === StatusID && (!paidBy || paidBy === PaymentMethodID))
    // The difference that a change costs can be due while the order has its tickets.
    return known?.[1] ?? (IsPayable ? PAY_NOW : undefined)
  }

  openOrder(): void {
    const { tradeID: SOShortNr, BookerID } = this.#address
    this.#use.navigateTo({ url: orderPage({ SOShortNr, BookerID }, { needRefresh: true }) })
  }

  #isMoving({ TradeID: orderID, Orders }: Trade): boolean {
    const first = Orders?.[0]
    if (!first) return false
    if (!awaitsSeat(first.StatusID)) return true
    const url = pageUrl('/moduleTrain/pages/train/ticket-issue/index', { orderID, psid: first.OrderID })
    if (!this.#address.changeId) this.#use.redirectTo({ url })
    return false
  }
}
