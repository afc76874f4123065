import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Booking } from '~/components/flights/booking/Booking'
import type { AirlineCustomerRule } from '~/components/flights/terms/documentTitles'
import { showModal, showNotice } from '~/platform/dialog'
import { holdPage } from '~/platform/layers'
import { addApproveRouting } from '~/services/approvals/addApproveRouting'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { type BookStateInfo, openOrderSubmitted } from '~/services/booking/orderSubmitted'
import { ApproveStatus } from '~/services/codes/approvals'
import { Latest } from '~/services/core/async/Latest'
import { Submission } from '~/services/core/async/Submission'
import { explained, type Reply } from '~/services/core/backend/reply'
import { type ChangedOrder, dropFlightBooking } from '~/services/flights/flightHandOff'
import { RuleInfo } from '~/services/flights/flights'
import type { AccountRecord } from '~/services/methods/account'
import type { PSOInfo } from '~/services/methods/orders'
import type { PayWay } from '~/services/payments/paymentMethods'
import { categoryOf } from '~/services/travellers/travellers'
import { bookingFault } from './bookingFault'
import { changeRequests } from './changeOrders'
import { bookingSnapshot, type FilledBooking } from './FillIn'
import { approvalOf, changeTicket, isBookedAlready, orderFlights } from './submitBooking'

const outside = {
  approvalOf,
  isBookedAlready,
  orderFlights,
  changeTicket,
  addApproveRouting,
  openOrderSubmitted,
  showModal,
  showNotice,
  getCustomerRules: RuleInfo.airwaysCustomerRuleGetByCarrierCode,
}

const maybeSent = '上一次提交可能已经成功'

/** A flight booking, or a change of tickets, from its last look to the order: it is sent once, and as it is shown. */
export class Confirmation {
  readonly store: Booking
  /** What a trial has found: the approval that the order will need. */
  approval: BookingApproval | undefined
  /** What the airline wants its customers to know. */
  customerRules: readonly AirlineCustomerRule[] = []
  readonly #submission = new Submission((message) => this.#say(message))
  readonly #trial = new Latest()
  readonly #user: AccountRecord
  readonly #use
  #isSending = false
  /** Something was posted and never answered: it may have arrived. */
  #isInDoubt = false
  /** What the changes of tickets that have gone through have made. */
  readonly #changes: PSOInfo[][] = []
  #lacksApprovers = false
  #made: BookStateInfo | undefined

  constructor({ props, entries }: FilledBooking, user: AccountRecord, use = outside) {
    this.store = new Booking(props)
    this.#user = user
    this.#use = use
    if (entries) this.store.change(entries)
    makeAutoObservable(
      this,
      { store: false, approval: observableRef, customerRules: observableRef },
      { autoBind: true },
    )
  }

  async load(): Promise<void> {
    await Promise.all([this.#tryApproval(), this.#readCustomerRules()])
  }

  setPaymentType(method: PayWay): void {
    this.store.setPaymentType(method)
    // Who approves can depend on who pays.
    void this.#tryApproval()
  }

  async submit(): Promise<void> {
    if (this.#isSending) return
    if (this.#made) return this.#use.openOrderSubmitted(this.#made)
    const fault = bookingFault(this.store) ?? (this.store.agreement ? undefined : '请阅读并同意条款')
    if (fault) return void this.#say(fault)

    const { orderDetail, toChange } = this.store.props
    this.#isSending = true
    // Whoever left now would never learn of his order, and its approvers would not be written.
    const release = holdPage()
    try {
      await (toChange && orderDetail ? this.#change(orderDetail) : this.#order())
    } finally {
      release()
      this.#isSending = false
    }
  }

  async #order(): Promise<void> {
    const booked = await this.#ask(() => this.#use.isBookedAlready(this.store))
    if (booked === undefined) return
    const title = this.#isInDoubt ? maybeSent : undefined
    if (booked && !(await this.#use.showModal({ title, content: '该旅客的航班信息已经下单，是否继续下单?' }))) return
    const approval = await this.#ask(() => this.#use.approvalOf(this.store, this.#user))
    if (!approval) return
    const order = await this.#post(() => this.#use.orderFlights(this.store, this.#user, approval))
    if (!order) return
    await this.#routeApproval(approval, order.SOShortNr, order.ID)
    await this.#finish(approval, { BookState: '订单提交成功', OrderNum: order.SOShortNr })
  }

  /** Tickets are changed one by one; after a failure the next try posts only the rest. */
  async #change(order: ChangedOrder): Promise<void> {
    const question = {
      title: maybeSent,
      content: '请先在订单详情中查看改签结果，以免重复改签。',
      confirmText: '仍要提交',
    }
    if (this.#isInDoubt && !(await this.#use.showModal(question))) return
    const approval = await this.#ask(() => this.#use.approvalOf(this.store, this.#user))
    if (!approval) return
    const OrderNum = order.Trade.TradeID
    const requests = changeRequests({ booking: this.store, user: this.#user, order, approval })
    for (const request of requests.slice(this.#changes.length)) {
      const done = this.#changes.length
      const made = await this.#post(async () => {
        const reply = await this.#use.changeTicket(request)
        if (reply.ok || done === 0) return reply
        return explained(reply, `${reply.message}\n${requests.length}张机票中有${done}张已提交改签，重试只提交其余的。`)
      })
      if (!made) return
      this.#changes.push(made)
      // At once: the next ticket may fail, and the user give up.
      for (const { PSOID } of made) await this.#routeApproval(approval, OrderNum, undefined, PSOID)
    }
    await this.#finish(approval, { BookState: '改签申请提交成功', OrderNum, PSOInfos: this.#changes.flat() })
  }

  async #ask<T>(send: () => Promise<Reply<T>>): Promise<T | undefined> {
    return (await this.#submission.run('加载中...', send))?.value
  }

  #post<T>(send: () => Promise<Reply<T>>): Promise<T | undefined> {
    return this.#ask(async () => {
      const reply = await send()
      if (!reply.ok && reply.failure === 'unreachable') this.#isInDoubt = true
      return reply
    })
  }

  /** The order is made: without approvers it would wait for ever, so the user learns of it and can try again. */
  async #routeApproval(approval: BookingApproval, number: string, SOID?: number, PSOID?: number): Promise<void> {
    if (approval.CustomerApproveStatusID !== ApproveStatus.Needed) return
    const reply = await this.#use.addApproveRouting(approval.Approves, approval.Roles, SOID, PSOID, number)
    if (reply.ok) return
    if (reply.failure === 'refused') {
      const content = `订单${number}已提交，但审批人未能写入：${reply.message}`
      if (await this.#use.showModal({ content, confirmText: '重新写入', cancelText: '暂不写入' }))
        return this.#routeApproval(approval, number, SOID, PSOID)
    }
    // Not offered again: written twice, all levels would have to approve twice.
    if (reply.failure === 'unreachable')
      await this.#say(`订单${number}已提交，但未收到审批人的写入结果，请稍后在订单详情中查看审批进度。`)
    this.#lacksApprovers = true
  }

  async #finish(approval: BookingApproval, made: Pick<BookStateInfo, 'BookState' | 'OrderNum' | 'PSOInfos'>) {
    this.#made = {
      ...made,
      TotalAmount: this.store.getTotalPrice,
      BookStateID: 1,
      PaymentMethodID: this.store.payment.PaymentMethodID,
      CustomerApproveStatusID: approval.CustomerApproveStatusID,
      ...(this.#lacksApprovers && { lacksApprovers: true }),
    }
    // A storage that fails must not keep the user from his order.
    await Promise.allSettled([dropFlightBooking(), bookingSnapshot.drop()])
    this.#use.openOrderSubmitted(this.#made)
  }

  #say(content: string): Promise<boolean> {
    return this.#use.showNotice(content)
  }

  /** The order asks again; without an answer here the page shows no approval. */
  async #tryApproval(): Promise<void> {
    const isCurrent = this.#trial.begin()
    const reply = await this.#use.approvalOf(this.store, this.#user)
    if (!isCurrent()) return
    runInAction(() => {
      this.approval = reply.ok ? reply.value : undefined
    })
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
