import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { parseJson } from '~/platform/request'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { BusinessMode, OrderKind, SaleMode } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { orderPage } from '~/services/core/navigation/orderPage'
import { sessionState } from '~/services/core/session/sessionState'
import { chinaNow } from '~/services/core/values/dates'
import type { ProductOrderSummary, SalesOrder } from '~/services/methods/orders'
import { paymentEvent } from '~/services/payments/paymentEvent'

/** A train that the system keeps trying for. */
interface Attempt {
  OriginDate: string
  TrainNr: string
}

/** The list marks presales whose use can be reserved now: 1. */
export type ListedOrder = SalesOrder & { BookingStatus?: number }

const isGrabbing = ({ ProductCategoryID, BusinessModeID, CustomerDocStatusID }: ProductOrderSummary) =>
  ProductCategoryID === ProductCategory.Train &&
  BusinessModeID === BusinessMode.Grabbing &&
  (CustomerDocStatusID === OrderStatus.Waitlisted || CustomerDocStatusID === OrderStatus.AwaitingPayment)

async function attemptsOf({ PSOShortNr }: ProductOrderSummary): Promise<Attempt[]> {
  const reply = await ServingClient.execute('QelApi.Tundral.PSOPurchaseOrderByPSOID', { PSOShortNr })
  const attempts = reply.ok && parseJson<Attempt[]>(reply.value.PurchaseOrder?.RawData ?? '')
  return Array.isArray(attempts) ? attempts : []
}

/** An order in a list, and what can be done with it there. */
export class OrderCard {
  readonly order: ListedOrder
  attempts: ReadonlyMap<ProductOrderSummary, Attempt[]> = new Map()

  constructor(order: ListedOrder) {
    this.order = order
    makeAutoObservable(this, { order: false, attempts: observableRef }, { autoBind: true })
  }

  /** A group purchase that others may still join. */
  get canInvite(): boolean {
    const { SaleModeID, BookingOrder } = this.order
    return SaleModeID === SaleMode.GroupBuy && BookingOrder?.LatestStatusID === 6
  }

  async load(): Promise<void> {
    const grabbed = this.order.ProductSalesOrders.filter(isGrabbing)
    if (grabbed.length === 0) return
    const attempts = await Promise.all(grabbed.map(async (each) => [each, await attemptsOf(each)] as const))
    runInAction(() => {
      this.attempts = new Map(attempts)
    })
  }

  dateOf(product: ProductOrderSummary): string {
    const [first, ...others] = this.attempts.get(product) ?? []
    const more = others.length > 0 ? '等' : ''
    if (first) return `${first.OriginDate}${more}、${first.TrainNr}${more}`
    const { ProductCategoryID, FirstDepartureDate } = product
    const date = FirstDepartureDate || this.order.OrderDate
    if (!date) return '----'
    return dayjs(date).format(
      ProductCategoryID === ProductCategory.Hotel && FirstDepartureDate ? 'YYYY-MM-DD' : 'YYYY-MM-DD HH:mm',
    )
  }

  open(): void {
    navigateTo({ url: orderPage(this.order) })
  }

  /** A change that waits for its payment is paid alone. */
  pay(): Promise<void> {
    const { SOShortNr, BookerID, ProductSalesOrders } = this.order
    const change = ProductSalesOrders.find(
      (each) => each.PSOTypeID === OrderKind.Change && each.CustomerDocStatusID === OrderStatus.AwaitingPayment,
    )
    return paymentEvent({
      ordernr: change?.PSOShortNr ?? SOShortNr,
      isPSOShortNr: change !== undefined,
      SOShortNr,
      BookerID,
      accountnr: sessionState.account ?? '',
      payText: ProductSalesOrders[0]?.PSOPassengers?.map(({ PassengerName }) => PassengerName).join('、'),
      from: 'list',
    })
  }

  /** Reserves the day on which a presale is used. */
  reserve(): void {
    const { StaffCode, SOShortNr, ProductSalesOrders } = this.order
    const [product] = ProductSalesOrders
    navigateTo({
      url: pageUrl('/packageTravelProduct/pages/bespeak/bespeak', {
        psoid: product?.ID,
        orderId: product?.PSOShortNr,
        staffCode: StaffCode,
        shortNr: SOShortNr,
        passengerInfoOption: product?.PassengerInfoOption,
      }),
    })
  }

  invite(): void {
    const { BookingOrder } = this.order
    if (chinaNow().isAfter(BookingOrder?.BTBEndDate)) showToast({ title: '拼团已结束' })
    else navigateTo({ url: pageUrl('/packageTravelProduct/pages/joinTeam/joinTeam', { nr: BookingOrder?.BONr }) })
  }
}
