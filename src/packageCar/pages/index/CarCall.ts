import { holdPage } from '~/platform/layers'
import { pageUrl, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { fareRange, LEAVE_NOW, lastBooking } from '~/services/cars/booking/carBooking'
import { carPolicy } from '~/services/cars/booking/carLimits'
import { postCarOrder } from '~/services/cars/booking/carOrder'
import { CarInfo } from '~/services/cars/cars'
import { readOrderNumber, type SupplierRideOrder, tripPage } from '~/services/cars/ride/rides'
import { type CarRouteMessage, linkText, ROUTE_MESSAGE } from '~/services/cars/ride/routeMessage'
import { aside } from '~/services/core/async/aside'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import {
  answered,
  type Failed,
  mapReply,
  type Reply,
  refused,
  unreachable,
  withFallback,
} from '~/services/core/backend/reply'
import { chinaNow } from '~/services/core/values/dates'
import type { AccountRecord } from '~/services/methods/account'
import type { SaleOrder } from '~/services/methods/salesOrderRequest'
import type { CarStore } from './CarStore'
import { checkRide } from './checkRide'
import { type CalledRide, saleOrder } from './saleOrder'

/** The query of the trip page: the order, and the ride at the supplier. */
type Trip = { id: string; pnr: string }

const tripOf = async ({ OrderId }: SupplierRideOrder): Promise<Reply<Trip>> =>
  mapReply(await readOrderNumber(OrderId), (id) => ({ id, pnr: OrderId }))

const unconfirmed: Failed = { ...unreachable, message: '暂时无法确认是否已叫车，请稍后重试' }

/** The way from the car home page to the trip page: by a new order, or to a ride in progress. */
export class CarCall {
  readonly #store: CarStore
  readonly #user: AccountRecord
  readonly #submission = new Submission((title) => showToast({ title, duration: 3000 }))
  readonly #sent = new SentOnce()

  constructor(store: CarStore, user: AccountRecord) {
    this.#store = store
    this.#user = user
  }

  /** Orders the ticked offers where the policy allows it, after the company has borne `used` yuan today. */
  async onSubmit(used: number): Promise<void> {
    const checked = this.#check(used)
    if (!checked.ok) return showToast({ title: checked.message })
    const { payWay } = checked.value
    const isOtherWay = payWay !== this.#store.payWay
    const hasLeft = await this.#leave('呼叫中...', () => this.#order(checked.value))
    if (hasLeft && isOtherWay) showToast({ title: `已按差旅政策改为${payWay.name}`, duration: 3000 })
  }

  async onHanderOrderIng(ride: SupplierRideOrder): Promise<void> {
    await this.#leave('加载中...', () => tripOf(ride))
  }

  async #leave(mask: string, findTrip: () => Promise<Reply<Trip>>): Promise<boolean> {
    const release = holdPage()
    const trip = await this.#submission.run(mask, findTrip).finally(release)
    if (trip) redirectTo({ url: pageUrl(tripPage, trip.value) })
    return trip !== undefined
  }

  #check(used: number): Reply<CalledRide> {
    const { filter, offers, payWay, payWays } = this.#store
    const { departure, arrival, departureDate } = filter
    if (offers.length === 0 || !departure || !arrival || !payWay) return refused('请选择车辆')
    if (filter.staff.length === 0) return refused('请先选择员工')
    const policy = carPolicy()
    const terms = checkRide(filter.isTrainTicket ? undefined : policy, {
      offers,
      time: departureDate === LEAVE_NOW ? chinaNow().format('YYYY-MM-DD HH:mm') : departureDate,
      cities: [departure.city, arrival.city],
      payWay,
      payWays,
      used,
      applicationCities: filter.requestNote?.departureName,
    })
    return mapReply(terms, (value) => ({
      ...filter,
      departure,
      arrival,
      offers,
      scene: policy?.Scene || 'S',
      ...value,
    }))
  }

  async #order(ride: CalledRide): Promise<Reply<Trip>> {
    // The ride is stored before it is ordered, so that it can be called again whatever becomes of the answer.
    const [order] = await Promise.all([saleOrder(this.#user, ride), lastBooking.leave(this.#store.filter)])
    const { departure, arrival, departureDate, staff, payWay } = this.#store.filter
    const entered = { departure, arrival, departureDate, staff, payWay }
    return this.#sent.send(entered, () => this.#post(order, ride), this.#findCalled)
  }

  async #post(order: SaleOrder, ride: CalledRide): Promise<Reply<Trip>> {
    const reply = await postCarOrder(order)
    if (!reply.ok) return reply.failure === 'refused' ? withFallback(reply, '叫车失败') : reply
    const { SOShortNr, PSOInfos } = reply.value
    await this.#noteRoute(ride, SOShortNr, PSOInfos?.[0]?.PSOShortNr)
    return answered({ id: SOShortNr, pnr: PSOInfos?.[0]?.PNR || ride.orderId })
  }

  /** Looks for the ride of an order whose answer was lost: before it the user had no ride in progress. */
  readonly #findCalled = async (): Promise<Reply<Trip | undefined>> => {
    const rides = await this.#store.progressIngOrder()
    if (rides?.length === 0) return answered(undefined)
    const trip = rides?.[0] && (await tripOf(rides[0]))
    // A ride can be under way before the order system knows its order: no other may be called then.
    return trip && (trip.ok || trip.failure === 'signed-out') ? trip : unconfirmed
  }

  /** Stores route and prices with the order for the trip page, which does without them when this fails or hangs. */
  #noteRoute({ offers, requestNote }: CalledRide, SOShortNr: string, PSOShortNr?: string): Promise<unknown> {
    const { distance, duration } = this.#store.distances ?? {}
    const RequestNote = requestNote && linkText(requestNote)
    const message: CarRouteMessage = { distance, duration, estimateFee: fareRange(offers), requestNote: RequestNote }
    const Content = JSON.stringify(message)
    return aside(
      CarInfo.salesOrderMessageAdd({ MessageTypeID: ROUTE_MESSAGE, Content, PSOShortNr, SOShortNr, RequestNote }),
    )
  }
}
