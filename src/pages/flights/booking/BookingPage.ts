import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Booking, type BookingEntries, type BookingTerms } from '~/components/flightBooking/Booking'
import { showModal } from '~/platform/dialog'
import { addApproveRouting } from '~/services/addApproveRouting'
import type { BookingApproval } from '~/services/bookingApproval'
import { type ChangedOrder, dropFlightBooking, type FlightBookingHandoff } from '~/services/flightHandOff'
import { RuleInfo } from '~/services/flights'
import { HandOff } from '~/services/HandOff'
import { Latest } from '~/services/latest'
import type { ResultOf } from '~/services/methods'
import type { AccountRecord } from '~/services/methods/account'
import type { PSOInfo } from '~/services/methods/orders'
import { type BookStateInfo, openOrderSubmitted } from '~/services/orderSubmitted'
import type { PaymentMethod } from '~/services/paymentMethods'
import { Submission } from '~/services/Submission'
import { categoryOf } from '~/services/travellers'
import { bookingFault } from './bookingFault'
import { loadForm } from './loadForm'
import { approvalOf, changeTickets, isBookedAlready, orderFlights } from './submitBooking'

/** The chosen flights, and what the form has made of them: then it is to be confirmed. */
export interface OpenedBooking {
  props: FlightBookingHandoff
  entries?: BookingEntries & BookingTerms
}

/** The hand-off of the search stands beside it: a confirmed booking never takes another trip's flights. */
export const bookingSnapshot = new HandOff<OpenedBooking>('Booking')

type CustomerRule = ResultOf<'QelApi.AirTickets.Shopping.AirwaysCustomerRuleGetByCarrierCode'>['CustomerRules'][number]

const say = (content: string) => showModal({ content, showCancel: false })

const outside = {
  loadForm,
  approvalOf,
  isBookedAlready,
  orderFlights,
  changeTickets,
  addApproveRouting,
  openOrderSubmitted,
  showModal,
  getCustomerRules: RuleInfo.airwaysCustomerRuleGetByCarrierCode,
}

/** A flight booking on its way to the order: filled in, then shown again to be confirmed. A change of tickets is only confirmed. */
export class BookingPage {
  readonly store: Booking
  readonly isEditing: boolean
  state: 'loading' | 'ready' | 'failed' = 'loading'
  /** Why the form did not come. */
  message = ''
  /** What the airline wants its customers to know. */
  customerRules: readonly CustomerRule[] = []
  readonly #submission = new Submission(say)
  readonly #trial = new Latest()
  readonly #user: AccountRecord
  /** Changes of tickets that have gone through. */
  readonly #sent: PSOInfo[][] = []
  readonly #use

  constructor({ props, entries }: OpenedBooking, user: AccountRecord, use = outside) {
    this.store = new Booking(props)
    this.isEditing = !entries && !props.toChange
    this.#user = user
    this.#use = use
    if (entries) this.store.change(entries)
    makeAutoObservable(this, { store: false, isEditing: false, customerRules: observableRef }, { autoBind: true })
  }

  async load(): Promise<void> {
    if (!this.isEditing) {
      this.state = 'ready'
      void this.tryApproval()
      void this.#readCustomerRules()
      return
    }
    this.state = 'loading'
    const form = await this.#use.loadForm(this.store, this.#user)
    runInAction(() => {
      this.state = form.ok ? 'ready' : 'failed'
      if (form.ok) this.store.change(form.value)
      else this.message = form.message
    })
  }

  setPaymentType(method: PaymentMethod): void {
    this.store.setPaymentType(method)
    // Who approves can depend on who pays.
    void this.tryApproval()
  }

  /** Finds out which approval the order would need. The order asks again; without an answer here the form shows none. */
  async tryApproval(): Promise<void> {
    const isCurrent = this.#trial.begin()
    const approval = await this.#use.approvalOf(this.store, this.#user)
    if (isCurrent()) this.store.setApproval(approval.ok ? approval.value : undefined)
  }

  /** From the form to the page that confirms it. */
  async next(): Promise<void> {
    const fault = bookingFault(this.store)
    if (fault) return void this.#say(fault)
    const { props, entries } = this.store
    const request = JSON.stringify({ operate: 'confirm' })
    await bookingSnapshot.open('/pages/flights/booking/booking', { props, entries }, { request })
  }

  async submit(): Promise<void> {
    const { orderDetail, toChange } = this.store.props
    const fault = toChange ? undefined : bookingFault(this.store)
    if (fault) return void this.#say(fault)
    if (!this.store.agreement) return void this.#say('请阅读并同意条款')
    if (toChange && orderDetail) await this.#change(orderDetail)
    else await this.#order()
  }

  async #order(): Promise<void> {
    const booked = await this.#submission.run('加载中...', () => this.#use.isBookedAlready(this.store))
    if (!booked) return
    const isWanted =
      !booked.value || (await this.#use.showModal({ content: '该旅客的航班信息已经下单，是否继续下单?' }))
    if (!isWanted) return
    const made = await this.#submission.run('加载中...', () => this.#use.orderFlights(this.store, this.#user))
    if (!made) return
    const { order, approval } = made.value
    await this.#routeApproval(approval, order.SOShortNr, order.ID)
    await this.#finish(approval, { BookState: '订单提交成功', OrderNum: order.SOShortNr })
  }

  async #change(order: ChangedOrder): Promise<void> {
    const made = await this.#submission.run('加载中...', () =>
      this.#use.changeTickets(this.store, this.#user, order, this.#sent),
    )
    if (!made) return
    const { changes, approval } = made.value
    const OrderNum = order.Trade.TradeID
    for (const { PSOID } of changes) await this.#routeApproval(approval, OrderNum, undefined, PSOID)
    await this.#finish(approval, { BookState: '改签申请提交成功', OrderNum, PSOInfos: changes })
  }

  /** The order is made: without approvers it would wait for ever, so the user learns of it and can try again. */
  async #routeApproval(approval: BookingApproval, number: string, SOID?: number, PSOID?: number): Promise<void> {
    if (approval.CustomerApproveStatusID !== 25) return
    const reply = await this.#use.addApproveRouting(approval.Approves, approval.Roles, SOID, PSOID, number)
    if (reply.ok || reply.failure === 'signed-out') return
    if (reply.failure === 'unreachable') {
      // Written twice, all levels would have to approve twice.
      await this.#say(`订单${number}已提交，但未收到审批人的写入结果，请稍后在订单详情中查看审批进度。`)
      return
    }
    const isRetried = await this.#use.showModal({
      content: `订单${number}已提交，但审批人未能写入：${reply.message}`,
      confirmText: '重新写入',
      cancelText: '暂不写入',
    })
    if (isRetried) await this.#routeApproval(approval, number, SOID, PSOID)
  }

  async #finish(approval: BookingApproval, made: Pick<BookStateInfo, 'BookState' | 'OrderNum' | 'PSOInfos'>) {
    await Promise.all([dropFlightBooking(), bookingSnapshot.drop()])
    this.#use.openOrderSubmitted({
      ...made,
      TotalAmount: this.store.getTotalPrice,
      BookStateID: 1,
      PaymentMethodID: this.store.payment.PaymentMethodID,
      CustomerApproveStatusID: approval.CustomerApproveStatusID,
    })
  }

  #say(content: string): Promise<boolean> {
    return this.#use.showModal({ content, showCancel: false })
  }

  async #readCustomerRules(): Promise<void> {
    const reply = await this.#use.getCustomerRules({ CarrierCode: this.store.flightList[0]?.MarketingAirline ?? '' })
    const category = categoryOf(this.store.ticketType)
    if (!reply.ok) return
    runInAction(() => {
      this.customerRules = (reply.value.CustomerRules ?? []).filter(
        ({ ProductCategoryID }) => ProductCategoryID === category,
      )
    })
  }
}
