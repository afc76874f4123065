import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { CarInfo } from '~/services/cars/cars'
import { QlpCarApi, type RideStage } from '~/services/cars/QlpCarApi'
import { RidePayment } from '~/services/cars/ride/RidePayment'
import { carHomePage, contactPhone, readRide } from '~/services/cars/ride/rides'
import { type CarRouteMessage, readLink, readRouteMessage } from '~/services/cars/ride/routeMessage'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { PATIENCE } from '~/services/core/async/aside'
import { poll } from '~/services/core/async/poll'
import { Submission } from '~/services/core/async/Submission'
import { sendChange } from '~/services/core/async/sendChange'
import { within } from '~/services/core/async/within'
import { answered, guarded, type Reply, refused } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import type { ResultOf } from '~/services/methods'
import type { Ride } from '~/services/methods/cars'
import { isReservation, RideMap } from './RideMap'

type CarSalesOrder = ResultOf<'QelApi.Tundral.SalesOrderByUserCodeGet'>['SalesOrder']

/** Why a ride cannot be followed any further; `again` leads to a new estimate for it. */
const endings = {
  newPrice: { text: '您所选的车型价格发生变动，请返回首页重新下单', button: '重新叫车', again: true },
  noDriver: { text: '抱歉，您所选择的运力商暂无司机接单，您可以尝试重新呼叫', button: '重新呼叫', again: true },
  noRide: { text: '获取供应商订单信息异常，请稍后返回用车首页重新查看', button: '返回首页', again: false },
}

const stageOf = ({ OrderDetail }: Ride): RideStage | undefined => QlpCarApi.globalData.carStatus[OrderDetail.status]

/**
 * What cancelling would cost; nothing where the answer names no fee. It may also stand in an answer that refuses to
 * cancel.
 */
function readFee(reply: Reply<{ CancelAmount?: number } | null>): Reply<number | undefined> {
  const terms = (reply.ok ? reply.value : reply.details) as { CancelAmount?: number } | null | undefined
  const fee = Number.parseFloat(String(terms?.CancelAmount))
  if (fee >= 0) return answered(fee)
  return reply.ok ? answered(undefined) : reply
}

/** Follows one ride from the call to its end, and cancels it. */
export class CarIngIndex {
  /** The ride at the supplier. */
  order?: Ride = undefined
  /** The ride's order in our own system. */
  qlp_Order?: CarSalesOrder = undefined
  /** The last question went unanswered: what is shown may be out of date. */
  isOffline = false
  /** The ride cannot be followed any more, and a dialog says why. */
  isGivenUp = false
  cancelVisible = false
  readonly map: RideMap
  readonly payment = new RidePayment()
  readonly #id: string
  readonly #pnr: string
  readonly #submission = new Submission()
  /** How many times in a row the ride was found in its current status. */
  #repeats = 0
  #step: Promise<unknown> = Promise.resolve()
  /** The question about the order that is on its way. */
  #asked?: Promise<Reply<unknown>>
  #stop?: () => void

  constructor({ id = '', pnr = '' } = currentPage().query) {
    this.#id = id
    this.#pnr = pnr
    this.map = new RideMap(pnr)
    makeAutoObservable(
      this,
      { order: observableRef, qlp_Order: observableRef, map: false, payment: false },
      { autoBind: true },
    )
  }

  get stage(): RideStage | undefined {
    return this.order && stageOf(this.order)
  }

  get orderMessage(): CarRouteMessage {
    return readRouteMessage(this.qlp_Order?.SalesOrderMessages)
  }

  /** How many offers were called. */
  get offerCount(): number {
    return this.qlp_Order?.ProductSalesOrders?.[0]?.PSOCarRentals?.length ?? 0
  }

  /** Whether this is a ride for later whose driver has not set out. */
  get getIsBookingTypeStatus(): boolean {
    return this.order !== undefined && isReservation(this.order.OrderDetail) && !this.map.driver
  }

  /** Looks at the ride now and every five seconds from then on; a step that is under way ends first. */
  follow(): void {
    this.#stop?.()
    const next = () => {
      const step = this.#step.then(this.initOrderStatus, this.initOrderStatus)
      this.#step = step
      return step
    }
    this.#stop = poll(next, { every: 5000 })
  }

  close(): void {
    this.#stop?.()
    this.#stop = undefined
  }

  /**
   * Reads the ride once. Answers whether there is nothing more to wait for. Its order and its map are asked for beside
   * that: where they hang, the look goes on without them.
   */
  async initOrderStatus(): Promise<boolean> {
    const first = this.qlp_Order ? undefined : this.#getQlpOrder()
    const ride = await readRide(this.#pnr)
    // The page opens with both, and a new price, of which the order knows, is said before all else.
    if (first && !this.order) await within(PATIENCE, first)
    if (!this.#stop || (!ride.ok && ride.failure === 'signed-out')) return true
    if (!ride.ok && ride.failure === 'refused') return this.#end(endings.noRide)
    this.take(ride)
    if (!ride.ok) return false
    void guarded(() => this.map.follow(ride.value.OrderDetail))
    if (this.stage === 'noDriver') return this.#end(endings.noDriver)
    if (this.stage !== 'ended' && this.stage !== 'cancelled') return false
    // The order learns of the end a little later than the ride, and only then knows what is to be paid.
    const order = await within(PATIENCE, first ?? this.#getQlpOrder())
    const isSettling = ['endService', 'canceling'].includes(ride.value.OrderDetail.status)
    return (order?.ok || order?.failure === 'refused') && this.#repeats >= (isSettling ? 12 : 2)
  }

  take(ride: Reply<Ride>): void {
    this.isOffline = !ride.ok
    if (!ride.ok) return
    this.#repeats = ride.value.OrderDetail.status === this.order?.OrderDetail.status ? this.#repeats + 1 : 1
    this.order = ride.value
  }

  showCancel(isShown: boolean): void {
    this.cancelVisible = isShown
  }

  /** Cancels the ride. It asks first what that would cost; the user has to confirm a fee, also an unknown one. */
  async cancelOrder(): Promise<void> {
    this.cancelVisible = false
    const cancel = (force: boolean) => CarInfo.cancelOrder({ orderId: this.#pnr, ...contactPhone(), force })
    const terms = await this.#submission.run('加载中...', async () => readFee(await cancel(false)))
    if (!terms) return
    const fee = terms.value
    const content = fee === undefined ? '取消费用未知，是否确认取消' : `订单取消手续费用为${fee}元,是否确认取消`
    if (fee !== 0 && !(await showModal({ content, cancelText: '不取消', confirmText: '确认取消' }))) return
    const done = await this.#submission.run('加载中...', () =>
      sendChange<unknown>(() => (fee ? this.#cancelWithFee() : cancel(true)), this.#isCancelled),
    )
    if (done) showToast({ title: '取消成功' })
    if (this.#stop) this.follow()
  }

  pay(): Promise<void> {
    return this.payment.pay({ SOShortNr: this.qlp_Order?.SOShortNr ?? this.#id })
  }

  /** Opens the car home page, under the same application; with the order the same ride is called again. */
  goIndex(withOrder = false): void {
    this.close()
    const order = withOrder ? { id: this.#id, pnr: this.#pnr } : {}
    redirectTo({ url: pageUrl(carHomePage, { ...order, ...readLink(this.orderMessage.requestNote) }) })
  }

  readonly #isCancelled = async (): Promise<boolean> => {
    const ride = await readRide(this.#pnr)
    return ride.ok && stageOf(ride.value) === 'cancelled'
  }

  /** Reads the order. Whoever asks while an answer is on its way gets that one. */
  #getQlpOrder(): Promise<Reply<unknown>> {
    this.#asked ??= this.#askOrder().finally(() => {
      this.#asked = undefined
    })
    return this.#asked
  }

  async #askOrder(): Promise<Reply<unknown>> {
    const reply = await CarInfo.salesOrderByUserCodeGet({ SOShortNr: this.#id, BookerID: sessionState.account ?? '' })
    if (!reply.ok) return reply
    if (!reply.value.SalesOrder) return refused('未找到该行程的订单')
    runInAction(() => {
      this.qlp_Order = reply.value.SalesOrder
    })
    if (reply.value.SalesOrder.CustomerDocStatusID === OrderStatus.SeatFailed) this.#end(endings.newPrice)
    return reply
  }

  #cancelWithFee() {
    const OperatorUserCode = sessionState.account ?? ''
    return CarInfo.cancelQLPOrder({
      OperatorUserCode,
      SOShortNr: this.#id,
      IsCancelTdOrder: false,
      IsCancelTPBooking: true,
    })
  }

  #end({ text, button, again }: (typeof endings)[keyof typeof endings]): true {
    if (!this.#stop) return true
    this.close()
    runInAction(() => {
      this.isGivenUp = true
      this.cancelVisible = false
    })
    void showNotice(text, { confirmText: button }).then((isTapped) => this.goIndex(again && isTapped))
    return true
  }
}
