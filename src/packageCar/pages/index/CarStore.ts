import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import {
  bookerAsStaff,
  type CarBookingFilter,
  type CarPoint,
  type CarPriceRow,
  LEAVE_NOW,
} from '~/services/cars/booking/carBooking'
import { type CarPayWay, setCarPermission, setRequestNotePermission } from '~/services/cars/booking/carPayWays'
import { CarInfo } from '~/services/cars/cars'
import { coorsCompleted, locationText } from '~/services/cars/map/geometry'
import { type CarMapLine, type CarMapMarker, endMarker, setPolylines, startMarker } from '~/services/cars/map/mapPieces'
import { getCurrentLocation, getLocationAsync } from '~/services/cars/map/positions'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { readRides, readRoute, type SupplierRideOrder, toCarPoint } from '~/services/cars/ride/rides'
import { readOpenCities } from '~/services/cars/search/carCities'
import { Asked } from '~/services/core/async/Asked'
import { Latest } from '~/services/core/async/Latest'
import { mapReply } from '~/services/core/backend/reply'
import { chinaNow, toDay } from '~/services/core/values/dates'
import type { AccountRecord } from '~/services/methods/account'
import type { CarRoute } from '~/services/methods/cars'
import type { GeoPoint } from '~/services/places/GeoPoint'

/** Stands in for the user's position where nobody can tell it. */
export const defaultPosition = { latitude: 23.10647, longitude: 113.32446 }

/** Nothing when the backend does not answer; a position without a name when it knows no address there. */
async function addressAt(position: GeoPoint): Promise<CarPoint | undefined> {
  const reply = await CarInfo.CarGetAddress({ location: locationText(position) })
  if (!reply.ok && reply.failure !== 'refused') return undefined
  return toCarPoint(reply.ok ? reply.value.data : undefined, position)
}

async function readRidesInProgress() {
  const reply = await readRides(chinaNow().subtract(1, 'year').format('YYYY-MM-DD HH:mm:ss'), toDay(), 100)
  return mapReply(reply, (rides) => rides.filter(({ Status }) => QlpCarApi.isInProgress(Status)))
}

/** One ride while it is booked: what has been chosen, where the user is, and the way. */
export class CarStore {
  filter: CarBookingFilter
  /** The route between the two points. */
  distances?: CarRoute = undefined
  isLocating = false
  readonly progress = new Asked(readRidesInProgress)
  readonly #routes = new Latest()
  readonly #use
  #cities?: ReturnType<typeof readOpenCities>

  constructor(user: AccountRecord, use = { getCurrentLocation, getLocationAsync }) {
    this.#use = use
    this.filter = {
      locationCity: '',
      departureDate: LEAVE_NOW,
      staff: [bookerAsStaff(user)],
      isTrainTicket: false,
      orderId: '',
      priceMarks: [],
    }
    makeAutoObservable(this, { filter: observableRef, distances: observableRef, progress: false }, { autoBind: true })
  }

  get payWays(): CarPayWay[] {
    return this.filter.requestNote ? setRequestNotePermission() : setCarPermission()
  }

  /** Nothing for a user who has no way to pay. */
  get payWay(): CarPayWay | undefined {
    return this.payWays.find(({ name }) => name === this.filter.payWay?.name) ?? this.payWays[0]
  }

  /** What is called: an offer that is ticked under two classes counts once. */
  get offers(): CarPriceRow[] {
    const { priceMarks } = this.filter
    return priceMarks.filter((row) => row === priceMarks.find(({ PriceMark }) => PriceMark === row.PriceMark))
  }

  /** The user's rides in progress. */
  get progressData(): readonly SupplierRideOrder[] {
    return this.progress.value ?? []
  }

  get mapMarkers(): CarMapMarker[] {
    const { departure, arrival } = this.filter
    return [...(departure ? [startMarker(departure)] : []), ...(arrival ? [endMarker(arrival)] : [])]
  }

  get polylines(): CarMapLine[] {
    return setPolylines(coorsCompleted(this.distances?.polyline))
  }

  change(changes: Partial<CarBookingFilter>): void {
    this.filter = { ...this.filter, ...changes }
  }

  /** Begins the ride where the phone is; failing that where its network is, and last at a fixed place. */
  async getLocation(): Promise<void> {
    this.isLocating = true
    const position = await this.#use.getCurrentLocation()
    let departure = position && (await addressAt(position))
    if (!departure) {
      showToast({ title: '实时定位失败,获取定位可能不太准' })
      departure = await addressAt(position ?? (await this.#use.getLocationAsync()) ?? defaultPosition)
    }
    runInAction(() => {
      this.isLocating = false
      const known = departure ?? (position && toCarPoint(undefined, position))
      if (known) this.change({ departure: known, locationCity: known.city })
    })
  }

  /** The cities with cars: whoever asks waits for the same answer, and asks again where that was a failure. */
  async getCityDatas(): ReturnType<typeof readOpenCities> {
    const known = await this.#cities
    if (known?.ok) return known
    this.#cities = readOpenCities()
    return this.#cities
  }

  /** A ride can be called without its route. */
  async getRoute(from: GeoPoint, to: GeoPoint): Promise<void> {
    const isCurrent = this.#routes.begin()
    this.distances = undefined
    const route = await readRoute(from, to)
    runInAction(() => {
      if (isCurrent()) this.distances = route
    })
  }
}
