import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import {
  bookerAsStaff,
  type CarBookingFilter,
  type CarPriceRow,
  isSameOffer,
  LEAVE_NOW,
} from '~/services/cars/booking/carBooking'
import { type CarPayWay, setCarPermission, setRequestNotePermission } from '~/services/cars/booking/carPayWays'
import { CarInfo } from '~/services/cars/cars'
import { locationText } from '~/services/cars/map/geometry'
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

  /** The chosen way to pay, else the first one; missing for a user who has none. */
  get payWay(): CarPayWay | undefined {
    return this.payWays.find(({ name }) => name === this.filter.payWay?.name) ?? this.payWays[0]
  }

  /** The offers that will be called. One that is ticked under two classes counts once. */
  get offers(): CarPriceRow[] {
    const { priceMarks } = this.filter
    return priceMarks.filter((row) => row === priceMarks.find((each) => isSameOffer(each, row)))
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
    return setPolylines(QlpCarApi.coorsCompleted(this.distances?.polyline))
  }

  change(changes: Partial<CarBookingFilter>): void {
    this.filter = { ...this.filter, ...changes }
  }

  /** Reads the rides in progress; nothing when that fails. */
  progressIngOrder(): Promise<SupplierRideOrder[] | undefined> {
    return this.progress.load()
  }

  /** Begins the ride at the phone's position, or where it is guessed to be. */
  async getLocation(): Promise<void> {
    this.isLocating = true
    const position = await this.#use.getCurrentLocation()
    if (!position || !(await this.setLocation(position))) {
      showToast({ title: '实时定位失败,获取定位可能不太准' })
      await this.setLocation(position ?? (await this.getLocationIp()))
    }
    runInAction(() => {
      this.isLocating = false
    })
  }

  /** The position of the phone's network, or a fixed place where nobody knows that. */
  async getLocationIp(): Promise<GeoPoint> {
    return (await this.#use.getLocationAsync()) ?? defaultPosition
  }

  /**
   * Begins the ride at a position, with its address where the backend names one. False when the backend has not
   * answered.
   */
  async setLocation(position: GeoPoint): Promise<boolean> {
    const reply = await CarInfo.CarGetAddress({ location: locationText(position) })
    const departure = toCarPoint(reply.ok ? reply.value.data : undefined, position)
    this.change({ departure, locationCity: departure.city })
    return reply.ok || reply.failure === 'refused'
  }

  /** The cities with cars. All callers wait for the same answer; after a failure the next one asks again. */
  async getCityDatas(): ReturnType<typeof readOpenCities> {
    const known = await this.#cities
    if (known?.ok) return known
    this.#cities = readOpenCities()
    return this.#cities
  }

  /** Reads the route between two points. A ride can be called without it. */
  async getRoute(from: GeoPoint, to: GeoPoint): Promise<void> {
    const isCurrent = this.#routes.begin()
    this.distances = undefined
    const route = await readRoute(from, to)
    runInAction(() => {
      if (isCurrent()) this.distances = route
    })
  }
}
