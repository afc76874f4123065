import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import {
  type CarMapLine,
  type CarMapMarker,
  carMarker,
  endMarker,
  kilometres,
  setPolylines,
  startMarker,
} from '~/services/cars/map/mapPieces'
import { QlpCarApi, type RideStage } from '~/services/cars/QlpCarApi'
import { readDriverPosition, readRoute } from '~/services/cars/ride/rides'
import { chinaNow } from '~/services/core/values/dates'
import type { CarRoute, Ride } from '~/services/methods/cars'
import type { GeoPoint } from '~/services/places/GeoPoint'
import { pointOf } from '~/services/places/GeoPoint'

/** Metres that the car must move before its route is asked for again. */
const POSITION_CHANGE_THRESHOLD = 50

export const isReservation = ({ bookingType }: Ride['OrderDetail']): boolean => bookingType === '预约'

const present = <T>(...values: (T | undefined)[]) => values.filter((value): value is T => value !== undefined)

/** The car stands on the first point of its route and looks along it. */
function carOn(points: GeoPoint[], driver: GeoPoint, route: CarRoute | undefined, goal: string): CarMapMarker {
  const [car = driver] = points
  const ahead = points.find(({ latitude, longitude }) => latitude !== car.latitude && longitude !== car.longitude)
  const isUnderWay = route && route.distance > 0 && route.duration > 0
  return carMarker(car, {
    rotate: ahead ? QlpCarApi.getRotate(car, ahead) : 0,
    callout: isUnderWay
      ? { content: `距离${goal} ${kilometres(route.distance)}公里，预计${route.duration}分钟` }
      : undefined,
  })
}

/** What the map of a ride shows: where the car is, and the way that lies before it. */
export class RideMap {
  markers: readonly CarMapMarker[] = []
  polylines: readonly CarMapLine[] = []
  /**
   * The points that the map must show. They change only with the stage of the ride, so that the user can look around.
   */
  includes: readonly GeoPoint[] = []
  /** The driver's position; missing until the supplier has named one. */
  driver?: GeoPoint = undefined
  /** When the traveller will arrive, "HH:mm"; empty until they sit in the car. */
  durationTime = ''
  readonly #pnr: string
  /** The status and the position for which the route on the map was read. */
  #routed?: { status: string; from: GeoPoint }
  #heading: number | '' = ''
  #fitted = ''
  #stage?: RideStage
  #isAsking = false

  constructor(pnr: string) {
    this.#pnr = pnr
    const annotations = {
      markers: observableRef,
      polylines: observableRef,
      includes: observableRef,
      driver: observableRef,
    }
    makeAutoObservable(this, annotations, { autoBind: true })
  }

  /** Draws the ride as it is now. The driver and the route are not asked for again before the last answer is there. */
  async follow(ride: Ride['OrderDetail']): Promise<void> {
    const stage = QlpCarApi.globalData.carStatus[ride.status]
    this.#stage = stage
    const [start, end] = [pointOf(ride.startAddress), pointOf(ride.endAddress)]
    const [startPin, endPin] = [start && startMarker(start), end && endMarker(end)]
    const pin = stage === 'inCar' || stage === 'ended' ? endPin : startPin
    const isDriven = stage === 'toPickup' || stage === 'inCar'
    if (!isDriven || this.markers.length === 0) this.draw('pin', present(pin))
    if (!isDriven || !pin || this.#isAsking) return
    this.#isAsking = true
    try {
      await this.#getDriverPosition(isReservation(ride) ? undefined : start)
      if (this.driver) await this.#initMap(ride.status, stage, this.driver, pin)
      else if (isReservation(ride) && startPin && endPin) await this.#initReservationMap(stage, startPin, endPin)
    } finally {
      this.#isAsking = false
    }
  }

  draw(scene: string, markers: CarMapMarker[], polylines: CarMapLine[] = []): void {
    this.markers = markers
    this.polylines = polylines
    const fitted = [scene, ...markers.map(({ id }) => id)].join()
    if (fitted !== this.#fitted) this.includes = [...markers, ...(polylines[0]?.points ?? [])]
    this.#fitted = fitted
  }

  async #getDriverPosition(fallback: GeoPoint | undefined): Promise<void> {
    const reply = await readDriverPosition(this.#pnr)
    runInAction(() => {
      this.driver = reply.ok ? (reply.value ?? this.driver) : (this.driver ?? fallback)
    })
  }

  /** Whether the route on the map is out of date. */
  #updatePosition(status: string, driver: GeoPoint): boolean {
    const last = this.#routed
    return last?.status !== status || QlpCarApi.calculateDistance(last.from, driver) > POSITION_CHANGE_THRESHOLD
  }

  async #initMap(status: string, stage: RideStage, driver: GeoPoint, target: CarMapMarker): Promise<void> {
    if (!this.#updatePosition(status, driver)) return
    const route = await readRoute(driver, target, { accuracy: 1, policy: 'TRIP', heading: this.#heading, road_type: 3 })
    if (stage !== this.#stage) return
    const points = QlpCarApi.coorsCompleted(route?.polyline)
    const car = carOn(points, driver, route, stage === 'inCar' ? '终点' : '起点')
    // Without a route the car is shown all the same, and the next step asks again.
    if (route) {
      this.#routed = { status, from: driver }
      this.#heading = car.rotate ?? 0
    }
    runInAction(() => {
      if (stage === 'inCar' && route && route.duration >= 0)
        this.durationTime = chinaNow().add(route.duration, 'minute').format('HH:mm')
      this.draw(stage, [target, car], setPolylines(points, route?.speed))
    })
  }

  /** Until the driver of a ride for later sets out, the map shows the whole way. */
  async #initReservationMap(stage: RideStage, start: CarMapMarker, end: CarMapMarker): Promise<void> {
    if (this.polylines.length > 0) return
    const route = await readRoute(start, end)
    if (stage !== this.#stage) return
    this.draw('reservation', [start, end], setPolylines(QlpCarApi.coorsCompleted(route?.polyline), route?.speed))
  }
}
