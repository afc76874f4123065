/*
 * Keeps the search, its day and the open tab, and tells the stores of direct trains and of
 * transfers when to ask. Whether transfers exists decides the tab, so no second field can disagree
 * with it. A change of day or tab starts the question that fits, and a tapped train or journey
 * becomes the address of its detail page.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showToast } from '~/platform/overlay'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { type Day, toDay } from '~/services/core/values/dates'
import { routeConfig } from '~/services/trains/routeConfig'
import { openTrainPage, type TrainSearchFilter, trainHandOff } from '~/services/trains/trainBooking'
import { lastDayOnSale } from '~/services/trains/trainTimes'
import { type ListedTrain, TrainItemsDataStore } from './TrainItemsDataStore'
import { TrainsferItemsDataStore, type TransferJourney } from './TrainsferItemsDataStore'

/** The trains of a search, day by day: direct ones, or journeys with a transfer. */
export class TrainList {
  filter: TrainSearchFilter
  /** The journeys with a transfer; only while their tab is open. */
  transfers?: TrainsferItemsDataStore = undefined
  /**
   * Made once and kept through all days. It takes only isChange and the kinds of train from the
   * filter, which setDate leaves alone.
   */
  readonly direct: TrainItemsDataStore
  readonly #use

  constructor(filter: TrainSearchFilter, use = { openTrainPage, showToast }) {
    this.filter = filter
    this.direct = new TrainItemsDataStore(filter)
    this.#use = use
    makeAutoObservable(this, { filter: observableRef, transfers: observableRef, direct: false }, { autoBind: true })
  }

  /** Journeys with a transfer can neither be reserved before their sale nor replace a ticket. */
  get hasTransfers(): boolean {
    // The last day on sale itself still counts.
    return !this.filter.isChange && this.filter.travel_time <= lastDayOnSale()
  }

  /** The open tab: 0 for direct trains, 1 for journeys with a transfer. */
  get activeWay(): number {
    return this.transfers ? 1 : 0
  }

  /**
   * Built anew from filter, so a changed day must be stored before anything is asked.
   */
  get #query() {
    const { from_station, arrive_station, travel_time } = this.filter
    return { arrive_station, from_station, travel_time, CompanyCode: AccountInfo.getUserInfo()?.CorpCode }
  }

  /** Reads the trains anew whenever the page comes into sight: seats are sold by the minute. */
  show(): void {
    // Drops ticks and orders of the direct trains in either tab. Open journeys with a transfer are
    // not asked for again.
    this.direct.sitefeData({})
    if (!this.transfers) void this.direct.fetch(this.#query)
  }

  setDate(travel_time: Day): void {
    this.filter = { ...this.filter, travel_time }
    void trainHandOff.amend(this.filter)
    // A day beyond the sale closes the transfer tab and falls back to direct trains. Otherwise the
    // same store goes on, and keeps its ticks on waits and stations.
    if (this.transfers && this.hasTransfers) this.transfers.fetch(this.#query)
    else this.#showDirect()
  }

  setWay(way: number): void {
    // Without this, a tap on the open tab would throw away its results and ask again.
    if (way === this.activeWay) return
    if (way === 0) this.#showDirect()
    else {
      // A new store each time the tab opens, so ticks from an earlier visit are gone.
      this.transfers = new TrainsferItemsDataStore(this.filter)
      this.transfers.fetch(this.#query)
      QlpTrack('火车票转程列表')
    }
  }

  #showDirect(): void {
    // Must come before transfers is dropped, since stop reaches the running search through it.
    this.stop()
    this.transfers = undefined
    // The store's own fetch leaves the old trains on screen until the answer comes; clearing
    // removes those of another day at once.
    this.direct.trainList.clear()
    void this.direct.fetch(this.#query)
  }

  stop(): void {
    // Does nothing while the direct tab is open.
    this.transfers?.search.stop()
  }

  openTrain({ train_code, start_station, from_station, end_station, arrive_station }: ListedTrain): void {
    // An empty station name falls back as well as a missing one.
    const [from, to] = [start_station || from_station, end_station || arrive_station]
    void this.#use.openTrainPage(
      routeConfig.routes.TrainDetail(train_code, this.filter.travel_time, from, to),
      this.filter,
    )
  }

  openTransfer({ legs, from_time, mid_start_time, mid_end_time, day, cost_time, change_time }: TransferJourney): void {
    // The address below needs two trains; a journey with fewer gets a message instead.
    if (legs.length < 2) {
      this.#use.showToast({ title: '当前所选没有转车车次' })
      return
    }
    // The arguments go by position, and lists are joined by commas in the order of the legs:
    // trains G1 and D2 become "G1,D2". The stations keep that order too, so each entry belongs to
    // the train at the same place.
    const url = routeConfig.routes.TrainTransferDetail(
      legs.map(({ train_code }) => train_code).join(),
      [toDay(from_time), toDay(mid_end_time)].join(),
      legs.map(({ from_station }) => from_station).join(),
      legs.map(({ end_station, arrive_station }) => end_station || arrive_station).join(),
      day,
      String(cost_time),
      String(change_time),
      [mid_start_time, mid_end_time].join(),
    )
    void this.#use.openTrainPage(url, this.filter)
  }
}
