import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { CarInfo } from '~/services/cars/cars'
import { computeAzimuth } from '~/services/cars/map/geometry'
import { type CarMapMarker, carMarker } from '~/services/cars/map/mapPieces'
import { contactPhone, readDriverPosition, readRide } from '~/services/cars/ride/rides'
import { poll } from '~/services/core/async/poll'
import { Submission } from '~/services/core/async/Submission'
import { orderPage } from '~/services/core/navigation/orderPage'
import { sessionState } from '~/services/core/session/sessionState'
import type { Ride, RideStatus } from '~/services/methods/cars'
import { MapStore } from './MapStore'
import type { SavedCarSearch } from './savedCarSearch'

/**
 * What a page does when it has seen the ride in a status. "stay" looks again later; otherwise the page is done, and the
 * returned function may open another.
 */
export type OlderStep = (store: WaitStore, status: RideStatus) => Promise<'stay' | (() => void)>

/** Follows the saved ride for one of the older trip pages, and cancels it. */
export class WaitStore {
  order?: Ride = undefined
  /** The car where it was last seen, turned in the direction in which it drives. */
  car?: CarMapMarker = undefined
  cancelVisible = false
  readonly map = new MapStore()
  readonly #submission = new Submission()
  #hasFailed = false

  constructor(readonly searchStorage: SavedCarSearch) {
    makeAutoObservable(this, { order: observableRef, car: observableRef, searchStorage: false }, { autoBind: true })
  }

  /**
   * Looks at the ride every ten seconds; returns the way to stop. When an answer is lost the next look follows as
   * usual.
   */
  follow(step: OlderStep): () => void {
    let isStopped = false
    const look = async () => {
      const status = await this.getOrderDetail()
      const next = status && !isStopped ? await step(this, status) : 'stay'
      if (next !== 'stay' && !isStopped) next()
      return next !== 'stay'
    }
    const stop = poll(look, { every: 10_000 })
    return () => {
      isStopped = true
      stop()
    }
  }

  async getOrderDetail(): Promise<RideStatus | undefined> {
    const reply = await readRide(this.searchStorage.orderId)
    if (!reply.ok) return undefined
    runInAction(() => {
      this.order = reply.value
    })
    return reply.value.OrderDetail.status
  }

  /** Moves the car and measures its way to `target`. Answers whether all questions were answered. */
  async get_driver_location(target: CarMapMarker | undefined): Promise<boolean> {
    const reply = await readDriverPosition(this.searchStorage.orderId)
    if (!reply.ok || !reply.value) return reply.ok
    const car = carMarker(reply.value, { rotate: computeAzimuth(this.car ?? reply.value, reply.value) })
    runInAction(() => {
      this.car = car
    })
    if (!target) return true
    const told = await Promise.all([this.map.installPolylines([car, target]), this.map.getDistance([car, target])])
    return told.every(Boolean)
  }

  updateOrderStatus(): Promise<boolean> {
    return this.map.updateOrderStatus(this.searchStorage.qlpOrder)
  }

  /** Shows a message when something has failed, and no second one before all has gone well again. */
  tell(isWell: boolean): void {
    if (!isWell && !this.#hasFailed) showToast({ title: '代码执行出错' })
    this.#hasFailed = !isWell
  }

  showCancel(isShown: boolean): void {
    this.cancelVisible = isShown
  }

  /** Cancels at the supplier, then in our own system, and opens the order. The supplier's word decides. */
  async cancelOrder(): Promise<void> {
    const { orderId: OrderId, qlpOrder: PSOShortNr } = this.searchStorage
    const done = await this.#submission.run('订单关闭中...', async () => {
      const reply = await CarInfo.cancelOrder({ OrderId, ...contactPhone() })
      await CarInfo.cancelQLPOrder({ OperatorUserCode: sessionState.account ?? '', PSOShortNr })
      if (reply.ok) await CarInfo.updateOrderStatus({ PSOShortNr })
      return reply
    })
    if (done) redirectTo({ url: orderPage({ SOShortNr: PSOShortNr }) })
  }
}
