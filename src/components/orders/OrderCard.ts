/*
 * Works out what a row in a list of orders may show and offer, and carries out the steps behind
 * its buttons. The order is fixed when the card is made; the signed-in account is read from the
 * session when needed. Titles, states and permissions are answered at once, but the trains that a
 * ticket grab tries for arrive through `load`. Until then `dateOf` falls back to the dates in the
 * order itself.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { BusinessMode, SaleMode } from '~/services/codes/orderKinds'
import { PaymentMethod } from '~/services/codes/payments'
import { ProductCategory } from '~/services/codes/productCategory'
import { orderPage } from '~/services/core/navigation/orderPage'
import { sessionState } from '~/services/core/session/sessionState'
import { formatTime, momentOf } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { ProductOrderSummary } from '~/services/methods/orders'
import { type Alternative, readAlternatives } from '~/services/orders/alternatives'
import { type ListedOrder, RESERVABLE } from '~/services/orders/salesOrders'
import { changesToPay } from '~/services/payments/changesToPay'
import { paymentEvent } from '~/services/payments/paymentEvent'

/** The status of a group purchase that others may still join. */
const GROUP_IS_OPEN = 6

/**
 * Goes by the displayed status name, so the wording must match exactly. A missing record counts as
 * not cancelled.
 */
export const isCancelled = (record?: { CustomerDocStatusCName: string }): boolean =>
  record?.CustomerDocStatusCName === '已取消'

const isGrabbing = ({ ProductCategoryID, BusinessModeID, CustomerDocStatusID: status }: ProductOrderSummary) =>
  ProductCategoryID === ProductCategory.Train &&
  BusinessModeID === BusinessMode.Grabbing &&
  (status === OrderStatus.Waitlisted || status === OrderStatus.AwaitingPayment)

/**
 * A failed read becomes an empty list, so it does not spoil the other products loaded beside it,
 * and `dateOf` falls back to an ordinary date.
 */
async function attemptsOf({ PSOShortNr }: ProductOrderSummary): Promise<Alternative[]> {
  const reply = await readAlternatives(PSOShortNr)
  return reply.ok ? reply.value : []
}

/** An order in a list, and what can be done with it there. */
export class OrderCard {
  /**
   * Keyed by the product object itself, not by its number: a copy of a product finds nothing here.
   * MobX watches the reference alone, so the map has to be replaced, not added to.
   */
  attempts: ReadonlyMap<ProductOrderSummary, Alternative[]> = new Map()
  readonly #order
  readonly #ofCompany

  /** `ofCompany`: the list is that of a whole department. */
  constructor(order: ListedOrder, ofCompany = false) {
    this.#order = order
    this.#ofCompany = ofCompany
    // Binding lets `open` or `reserve` be handed over as bare callbacks without losing `this`.
    makeAutoObservable(this, { attempts: observableRef }, { autoBind: true })
  }

  /**
   * In a department's list the order's own status counts, elsewhere that of its first product.
   * Without products the answer is false.
   */
  get isCancelled(): boolean {
    return isCancelled(this.#ofCompany ? this.#order : this.#order.ProductSalesOrders[0])
  }

  /** Paying is the booker's, whoever else may read the order. */
  get canPay(): boolean {
    const { IsPayable, BookerID, PaymentMethodID: method } = this.#order
    const isBooker = sameId(BookerID, sessionState.account)
    // In a department's list the booker may pay here just for orders with immediate payment; one
    // on the monthly bill is refused even if it is payable.
    return IsPayable && isBooker && (!this.#ofCompany || method === PaymentMethod.Now)
  }

  get canReserve(): boolean {
    return !this.#ofCompany && this.#order.BookingStatus === RESERVABLE
  }

  get canInvite(): boolean {
    const { SaleModeID, BookingOrder } = this.#order
    return !this.#ofCompany && SaleModeID === SaleMode.GroupBuy && BookingOrder?.LatestStatusID === GROUP_IS_OPEN
  }

  /**
   * Asks once for each product being grabbed, all at the same time: two such trains and a hotel
   * make two requests. A department's list makes none.
   */
  async load(): Promise<void> {
    const grabbed = this.#order.ProductSalesOrders.filter(isGrabbing)
    if (this.#ofCompany || grabbed.length === 0) return
    const attempts = await Promise.all(grabbed.map(async (each) => [each, await attemptsOf(each)] as const))
    // Code after an `await` is no longer part of the action, so the write needs an action of its
    // own.
    runInAction(() => {
      this.attempts = new Map(attempts)
    })
  }

  titleOf({ Intro, DisplayName, BusinessModeID }: ProductOrderSummary): string {
    // 'A-B' becomes 'A — B'. An intro that is missing or has at most two characters gives way to
    // the display name.
    const name = Intro?.length > 2 ? Intro.replaceAll('-', ' — ') : (DisplayName ?? '')
    return BusinessModeID === BusinessMode.Grabbing ? `${name}(抢票)` : name
  }

  dateOf(product: ProductOrderSummary): string {
    // Attempts G1 and G2, the first on 2024-06-01, give '2024-06-01等、G1等'; G1 alone gives
    // '2024-06-01、G1'. The mark follows from the number of attempts, so it stands after the date
    // even when both are on the same day.
    const [first, ...others] = this.attempts.get(product) ?? []
    const more = others.length > 0 ? '等' : ''
    if (first) return `${first.OriginDate}${more}、${first.TrainNr}${more}`
    const isStay = product.ProductCategoryID === ProductCategory.Hotel
    // An empty result moves on to the next choice: departure, then the order date, then dashes.
    // Stays show no hour, and a department's list skips the order date.
    return (
      formatTime(product.FirstDepartureDate, isStay ? 'YYYY-MM-DD' : 'YYYY-MM-DD HH:mm') ||
      (!this.#ofCompany && formatTime(this.#order.OrderDate, 'YYYY-MM-DD HH:mm')) ||
      '----'
    )
  }

  open(): void {
    navigateTo({ url: orderPage(this.#order) })
  }

  /** A change that waits for its payment is paid alone. */
  pay(): Promise<void> {
    const { SOShortNr, BookerID, ProductSalesOrders } = this.#order
    // With a change to pay, its own number is sent and `isPSOShortNr` is true; otherwise the
    // number of the whole order goes out with false. The passengers are those of the change if it
    // lists some, else those of the first product. An order without products yields no `payText`.
    const [change] = changesToPay(ProductSalesOrders)
    const { PSOPassengers } = (change?.PSOPassengers?.length ? change : ProductSalesOrders[0]) ?? {}
    return paymentEvent({
      ordernr: change?.PSOShortNr ?? SOShortNr,
      isPSOShortNr: change !== undefined,
      SOShortNr,
      BookerID,
      accountnr: sessionState.account ?? '',
      payText: PSOPassengers?.map(({ PassengerName }) => PassengerName).join('、'),
      from: 'list',
    })
  }

  /** Reserves the day on which a presale is used. */
  reserve(): void {
    const { StaffCode, SOShortNr, ProductSalesOrders } = this.#order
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
    const { BookingOrder } = this.#order
    // The end is checked at the tap, as a card may stay on the screen past it while `canInvite`
    // still holds.
    if (Date.now() > momentOf(BookingOrder?.BTBEndDate)) showToast({ title: '拼团已结束' })
    else navigateTo({ url: pageUrl('/packageTravelProduct/pages/joinTeam/joinTeam', { nr: BookingOrder?.BONr }) })
  }
}
