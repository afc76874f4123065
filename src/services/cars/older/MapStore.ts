import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { type CarPoint, LEAVE_NOW } from '~/services/cars/booking/carBooking'
import { postCarOrder } from '~/services/cars/booking/carOrder'
import { monthly, payNow } from '~/services/cars/booking/carPayWays'
import { CarInfo } from '~/services/cars/cars'
import { locationText } from '~/services/cars/map/geometry'
import { type CarMapMarker, endMarker, metresText, startMarker } from '~/services/cars/map/mapPieces'
import { getCurrentLocation } from '~/services/cars/map/positions'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { type CarGeocodeResult, readRides, toCarPoint } from '~/services/cars/ride/rides'
import { AddressHistory } from '~/services/cars/search/AddressHistory'
import { readCarCities } from '~/services/cars/search/carCities'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { invokeServer } from '~/services/core/backend/invokeServer'
import { parseAnswer } from '~/services/core/backend/readReply'
import { answered, explained, type Reply, refused } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { toDay } from '~/services/core/values/dates'
import type { RequestOf, ResultOf } from '~/services/methods'
import type { AccountRecord } from '~/services/methods/account'
import type { CarOffer, CarRoute } from '~/services/methods/cars'
import type { GeoPoint } from '~/services/places/GeoPoint'
import { comploSaleOrder, type OlderStaff } from './comploSaleOrder'
import { savedCarSearch } from './savedCarSearch'

interface MapBookingFilter {
  departure: CarPoint
  arrival: Pick<CarPoint, 'address' | 'city'>
  departureDate: string
  staff: readonly OlderStaff[]
  priceMarks: readonly CarOffer[]
  /** `PaymentMethodID`. */
  payWay: number
  /** The id of the estimate, and the number of the product order that was made under it. */
  orderId: string
  qlpOrder: string
}

type Estimate = 'QelApi.RentCar.QueryProductList'
type Way = readonly [from: GeoPoint, to: GeoPoint]

/** Once the order of a ride has one of these statuses it does not change any more. */
const finalStatuses: readonly number[] = [
  OrderStatus.Ticketed,
  OrderStatus.CancellationRequested,
  OrderStatus.Cancelled,
  OrderStatus.SeatFailed,
  OrderStatus.Paid,
  OrderStatus.Completed,
]

/** The destination service passes the map vendor's answer on as JSON text. */
async function askMap<T>(path: string, data: object): Promise<T | undefined> {
  const reply = await invokeServer<string>(`${settings.destinationUrl}Car/${path}`, data, 'GET')
  return reply.ok ? parseAnswer<T>(reply.value) : undefined
}

const wayOf = ([from, to]: Way) => ({ startLocation: locationText(from), endLocation: locationText(to) })
const byFee = (a: CarOffer, b: CarOffer) => a.TotalFee - b.TotalFee

/** All offers of two favoured suppliers, filled up to four with the cheapest of the others. */
function recommend(offers: readonly CarOffer[]): CarOffer[] {
  const favoured = offers.filter(({ SupplierId }) => ['1', '11'].includes(String(SupplierId)))
  const others = offers.filter((offer) => !favoured.includes(offer)).sort(byFee)
  return [...favoured, ...others.slice(0, Math.max(0, 4 - favoured.length))].sort(byFee)
}

/** The booking store of the older car pages; those that follow a ride use its route, distance and status. */
export class MapStore {
  filter: MapBookingFilter = {
    departure: { latitude: 23.21042, longitude: 113.270448, address: '', city: '' },
    arrival: { address: '', city: '' },
    departureDate: LEAVE_NOW,
    staff: [],
    priceMarks: [],
    payWay: monthly.pay,
    orderId: '',
    qlpOrder: '',
  }
  /** The last estimate, and the offers recommended from its cheapest class. */
  cost?: ResultOf<Estimate> = undefined
  recommends: readonly CarOffer[] = []
  mapMarkers: readonly CarMapMarker[] = []
  /** The points of the last route. */
  includes: readonly GeoPoint[] = []
  /** The last way that was measured: its length and its minutes in words, and the minutes as a number. */
  distances?: { km: string; min: string; m: number } = undefined
  /** Whether the order has reached a final status. */
  stopUpdate = false
  readonly payWays = [payNow, monthly]
  readonly citysStore = new Asked(readCarCities)
  /** Today's rides, in whatever status. */
  readonly progressData = new Asked(() => readRides(`${toDay()} 00:00:00`, toDay(), 50))
  readonly history = new AddressHistory()
  readonly #submission = new Submission()

  constructor() {
    const ref = observableRef
    const annotations = { filter: ref, cost: ref, recommends: ref, mapMarkers: ref, includes: ref, distances: ref }
    makeAutoObservable(this, { ...annotations, payWays: false }, { autoBind: true })
  }

  change(changes: Partial<MapBookingFilter>): void {
    this.filter = { ...this.filter, ...changes }
  }

  async fetch(): Promise<void> {
    await Promise.all([this.getLocation(), this.citysStore.load(), this.progressData.load(), this.history.getHistory()])
  }

  async getLocation(): Promise<void> {
    showLoading({ title: '定位中...' })
    const position = await getCurrentLocation()
    if (!position) return showToast({ title: '未开启定位' })
    const found = await askMap<CarGeocodeResult>('GetAddress', { location: locationText(position) })
    hideLoading()
    if (!found) return
    const departure = toCarPoint(found, position)
    this.change({ departure })
    this.installMarkers([{ ...departure, type: 'start' }])
  }

  /** Sets the markers of the map. The first point becomes the start of the ride. */
  installMarkers(points: readonly (GeoPoint & { type?: string })[]): void {
    this.mapMarkers = points.map((point) => (point.type === 'start' ? startMarker(point) : endMarker(point)))
    const { latitude, longitude } = points[0] ?? this.filter.departure
    this.change({ departure: { ...this.filter.departure, latitude, longitude } })
  }

  /** Asks for an estimate, and answers whether there are offers. */
  async callCarCompute(request: RequestOf<Estimate>): Promise<boolean> {
    showLoading({ title: '费用计算中…' })
    const reply = await CarInfo.queryProductList(request)
    hideLoading()
    if (!reply.ok || !reply.value.productPriceList?.length) {
      showToast({ title: '没有相关车辆信息', duration: 3000 })
      return false
    }
    const economy = reply.value.productPriceList.find(({ VehicleId }) => String(VehicleId) === '1')
    runInAction(() => {
      this.cost = reply.value
      if (economy?.PriceList?.length) this.recommends = recommend(economy.PriceList)
      this.change({ orderId: reply.value.orderId })
    })
    return true
  }

  /** Loads the route of a way, and answers whether the map has found one. */
  async installPolylines(way: Way): Promise<boolean> {
    const route = (await askMap<{ routes?: CarRoute[] }>('Driving', wayOf(way)))?.routes?.[0]
    runInAction(() => {
      if (route) this.includes = QlpCarApi.coorsCompleted(route.polyline)
    })
    return route !== undefined
  }

  async getDistance(way: Way): Promise<boolean> {
    type Matrix = { rows?: { elements?: { distance: number; duration: number }[] }[] }
    const found = (await askMap<Matrix>('Distance', wayOf(way)))?.rows?.[0]?.elements?.[0]
    if (!found) return false
    const m = Math.floor(found.duration / 60)
    runInAction(() => {
      this.distances = { km: metresText(found.distance), min: `${m}分钟`, m }
    })
    return true
  }

  /** Orders the chosen offers and leaves the ride for the older trip pages. Answers whether a car is being called. */
  async onCallSubmit(): Promise<boolean> {
    const user = AccountInfo.getUserInfo()
    const made = user && (await this.#submission.run('叫车下单中…', () => this.#order(user)))
    if (!made) return false
    this.change({ qlpOrder: made.value })
    const { orderId, qlpOrder, departureDate, priceMarks, payWay } = this.filter
    const staff = this.filter.staff.map(({ PersonName }) => ({ PersonName }))
    await savedCarSearch.leave({
      orderId,
      qlpOrder,
      departureDate,
      priceMarks,
      payWay,
      staff,
      Markers: this.mapMarkers,
    })
    return true
  }

  /**
   * Makes the backend bring the ride's order up to date, until that has a final status. Answers whether the request has
   * succeeded.
   */
  async updateOrderStatus(PSOShortNr: string): Promise<boolean> {
    if (this.stopUpdate) return true
    const reply = await CarInfo.simOrderGet({ OrderID: PSOShortNr })
    if (!reply.ok) return false
    if (!finalStatuses.includes(reply.value.Order?.StatusID))
      return (await CarInfo.updateOrderStatus({ PSOShortNr })).ok
    runInAction(() => {
      this.stopUpdate = true
    })
    return true
  }

  /** Makes the order and answers the number of its product order. */
  async #order(user: AccountRecord): Promise<Reply<string>> {
    const { filter } = this
    const order = await comploSaleOrder(user, { ...filter, offers: filter.priceMarks }, filter.payWay).catch(
      (problem: Error) => {
        void CarInfo.logError({ OrderID: filter.orderId, ErrorLog: problem.message })
      },
    )
    if (!order) return refused('下单失败,请重新下单')
    const reply = await postCarOrder(order)
    if (!reply.ok) return explained(reply, '程序内部错误')
    const [info] = reply.value.PSOInfos ?? []
    return info?.BookingStatus ? answered(info.PSOShortNr) : refused(info?.BookingInfo || '程序内部错误')
  }
}
