import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { type CarPoint, type CarPriceRow, isSameOffer, LEAVE_NOW } from '~/services/cars/booking/carBooking'
import { carPolicy } from '~/services/cars/booking/carLimits'
import { pickUpTime } from '~/services/cars/booking/carOrder'
import { monthly } from '~/services/cars/booking/carPayWays'
import { CarInfo } from '~/services/cars/cars'
import { RidePayment } from '~/services/cars/ride/RidePayment'
import { type CarPendingPayment, contactPhone, readPending } from '~/services/cars/ride/rides'
import { type CarOpenCity, shortCityName } from '~/services/cars/search/carCities'
import { Latest } from '~/services/core/async/Latest'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { RideEnd } from '~/services/methods/cars'
import type { CarStore } from './CarStore'
import { PREFERRED, type RideClass, recastCarData } from './rideClasses'

const NO_CARS = '没有相关车辆信息'

/** A point as the suppliers want it; missing in a city without cars. */
function toAddress(
  { latitude, longitude, address, detail, city }: CarPoint,
  cities: CarOpenCity[],
): RideEnd | undefined {
  const CityId = cities.find(({ CityName }) => CityName === shortCityName(city))?.CityId
  if (CityId === undefined) return undefined
  return { Latitude: latitude, Longitude: longitude, Address: address, AddressDetail: detail || address, CityId }
}

const isSameRow = (one: CarPriceRow, other: CarPriceRow) =>
  one.MVehicleId === other.MVehicleId && isSameOffer(one, other)

type Outcome = { unpaid: CarPendingPayment } | { orderId: string; carData: RideClass[] }

/** What the suppliers ask for the ride between the two points, and which of their offers the user ticks. */
export class Estimate {
  /** The classes of the newest estimate, while they are shown. */
  carData?: readonly RideClass[] = undefined
  /** What the company has paid for the user's rides today; known before there is an estimate. */
  currentDatePublicAmount?: number = undefined
  readonly payment = new RidePayment()
  readonly #store: CarStore
  readonly #latest = new Latest()

  constructor(store: CarStore) {
    this.#store = store
    makeAutoObservable(this, { carData: observableRef, payment: false }, { autoBind: true })
  }

  /** The limits of the policy are marked only where the company is billed. */
  get isMonthly(): boolean {
    return this.#store.payWay === monthly
  }

  isChosen(row: CarPriceRow): boolean {
    return this.#store.filter.priceMarks.some((chosen) => isSameRow(chosen, row))
  }

  countOf({ PriceList }: RideClass): number {
    return PriceList.filter(this.isChosen).length
  }

  /** Whether all offers of a class that can be ticked are ticked. */
  isClassChosen({ PriceList }: RideClass): boolean {
    const allowed = PriceList.filter((row) => this.#isAllowed(row))
    return allowed.length > 0 && allowed.every(this.isChosen)
  }

  toggle(row: CarPriceRow): void {
    if (this.isChosen(row)) this.#replace([row], [])
    else this.#replace([], [row])
  }

  toggleClass(rideClass: RideClass): void {
    this.#replace(rideClass.PriceList, this.isClassChosen(rideClass) ? [] : rideClass.PriceList)
  }

  /** Drops the estimate, also one that is still on its way. */
  close(): void {
    this.#latest.cancel()
    this.carData = undefined
    this.#store.change({ orderId: '', priceMarks: [] })
  }

  async readUsedAmount(): ReturnType<typeof readPending> {
    const reply = await readPending()
    runInAction(() => {
      if (reply.ok) this.currentDatePublicAmount = reply.value.used
    })
    return reply
  }

  /**
   * Asks for the offers, unless the user is on another ride or still has to pay for one. `isAgain`: the page asks by
   * itself, without a tap.
   */
  async goHiCar(departure: CarPoint, arrival: CarPoint, isAgain = false): Promise<void> {
    this.close()
    const isCurrent = this.#latest.begin()
    showLoading({ title: '叫车中...' })
    const reply = await this.#ask(departure, arrival)
    if (!isCurrent()) return
    hideLoading()
    if (!reply.ok) {
      const title = isAgain && reply.failure === 'unreachable' ? '自动叫车失败,请手动叫车' : reply.message
      if (reply.failure !== 'signed-out') showToast({ title, duration: 3000 })
    } else if ('unpaid' in reply.value) await this.#offerToPay(reply.value.unpaid)
    else this.show(reply.value.orderId, reply.value.carData)
  }

  /** Shows an estimate, with the cheapest preferred offer ticked that the policy allows. */
  show(orderId: string, carData: RideClass[]): void {
    const preferred = carData.find(({ MVehicleId }) => MVehicleId === PREFERRED)?.PriceList ?? []
    this.carData = carData
    this.#store.change({ orderId, priceMarks: preferred.filter(({ CarFeeIsReserve }) => CarFeeIsReserve).slice(0, 1) })
  }

  #isAllowed({ CarFeeIsReserve }: CarPriceRow): boolean {
    return CarFeeIsReserve || !this.isMonthly || this.#store.filter.isTrainTicket
  }

  #replace(dropped: readonly CarPriceRow[], wanted: readonly CarPriceRow[]): void {
    const kept = this.#store.filter.priceMarks.filter((chosen) => !dropped.some((row) => isSameRow(chosen, row)))
    const added = wanted.filter((row) => this.#isAllowed(row))
    if (wanted.length > 0 && added.length === 0) showToast({ title: '费用超标不能预订' })
    this.#store.change({ priceMarks: [...kept, ...added] })
  }

  async #ask(departure: CarPoint, arrival: CarPoint): Promise<Reply<Outcome>> {
    const store = this.#store
    // A ride that was under way when the page opened may be over by now.
    const isFree = store.progress.state === 'ready' && store.progressData.length === 0
    const [pending, cities] = await Promise.all([
      this.readUsedAmount(),
      store.getCityDatas(),
      isFree || store.progressIngOrder(),
    ])
    if (store.progressData.length > 0) return refused('你有正在进行的订单')
    // Without this answer an unpaid ride would be forgotten, and the company would bear its daily limit once more.
    if (!pending.ok) return pending
    const { unpaid, used } = pending.value
    if (unpaid) return answered({ unpaid })
    if (!cities.ok) return cities
    const [DepartAddress, ArriveAddress] = [toAddress(departure, cities.value), toAddress(arrival, cities.value)]
    if (!DepartAddress || !ArriveAddress) return refused(NO_CARS)
    const { departureDate } = store.filter
    const asked = await CarInfo.queryProductList({
      BookingType: departureDate === LEAVE_NOW ? '1' : '2',
      UseTime: pickUpTime(departureDate),
      ...contactPhone(),
      DepartAddress,
      ArriveAddress,
    })
    const reply = mapReply(asked, ({ orderId = '', productPriceList }) => ({
      orderId,
      carData: recastCarData(productPriceList ?? [], carPolicy(), used),
    }))
    return reply.ok && !(reply.value.orderId && reply.value.carData.length > 0) ? refused(NO_CARS) : reply
  }

  async #offerToPay(unpaid: CarPendingPayment): Promise<void> {
    const content =
      '抱歉，系统检测到您有未支付的订单， 请支付以后重新下单叫车。支付结算时间约1分钟，支付后请等候1分钟重新叫车，感谢！'
    if (await showModal({ title: '提醒', content })) this.payment.open(unpaid)
  }
}
