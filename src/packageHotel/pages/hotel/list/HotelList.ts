import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import {
  type HotelListHandoff,
  type HotelListRow,
  hotelListHandOff,
  type SelectedHotelHandoff,
  selectedHotelHandOff,
} from '~/services/hotels/handOffs'
import { type KeywordChoice, keywordOutsideTrip } from '~/services/hotels/search/keywords'
import type { Stay } from '~/services/hotels/search/stay'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { type GeoPoint, pointOf } from '~/services/places/GeoPoint'
import { List, listCalls } from './List'

export const outside = {
  ...listCalls,
  showNotice,
  keepRecord: (record: HotelListHandoff) => hotelListHandOff.amend(record),
  openDetail: (record: SelectedHotelHandoff) =>
    selectedHotelHandOff.open('/packageHotel/pages/hotel/detail/index', record),
}

/** The page of the found hotels: what an application allows it to search, and how its list and maps follow each other. */
export class HotelList {
  mapVisible = false
  isMiniMapClosed = false
  /** The hotel that the user has last looked at, in the list or on a map. */
  selectedID = ''
  /** The card to which the list scrolls. */
  reveal?: { index: number } = undefined
  /** The position at which the map's position button has found the user. */
  located?: GeoPoint = undefined
  readonly store: List
  readonly trip: HotelListHandoff
  readonly #position
  readonly #use

  constructor(trip: HotelListHandoff, use = outside, position = new CurrentPosition()) {
    this.trip = trip
    this.store = new List(trip, use)
    this.#position = position
    this.#use = use
    makeAutoObservable(
      this,
      { store: false, trip: false, reveal: observableRef, located: observableRef },
      { autoBind: true },
    )
  }

  /** The user's position, where the search is made around it. */
  get ownPosition(): GeoPoint | undefined {
    return pointOf(this.store.request.Coordinate)
  }

  get showMiniMap(): boolean {
    const { data, search } = this.store
    return Boolean(this.ownPosition) && !this.isMiniMapClosed && (data.length > 0 || search.state === 'loading')
  }

  /** The place of the selected hotel in the list. The selection stays when a new search finds its hotel again. */
  get currentIndex(): number {
    return Math.max(
      0,
      this.store.data.findIndex(({ HotelID }) => HotelID === this.selectedID),
    )
  }

  select(index: number): void {
    this.selectedID = this.store.data[index]?.HotelID ?? ''
  }

  /** Called by a tap on a label of the small map: the list scrolls to its hotel. */
  activitySelectedLabel(index: number): void {
    this.select(index)
    this.reveal = { index }
  }

  closeMiniMap(): void {
    this.isMiniMapClosed = true
  }

  /** Changes the days. The phone may load this page again, which then begins with them. */
  setDates({ CheckInDate, CheckOutDate }: Stay): void {
    this.store.setDates({ CheckInDate, CheckOutDate })
    void this.#use.keepRecord({ ...this.trip, param: { ...this.trip.param, CheckInDate, CheckOutDate } })
  }

  setCity(city: DestinationCity): void {
    if (this.#leavesTrip(city))
      return void this.#use.showNotice('抱歉，您选择的城市与您的出差城市不一致，请选择当前出差城市，谢谢！')
    this.isMiniMapClosed = false
    this.store.setSearchReq(city)
  }

  setKeyword(choice: KeywordChoice): void {
    if (choice.city && this.#leavesTrip(choice.city)) void this.#use.showNotice(keywordOutsideTrip)
    else this.store.setKeyword(choice)
  }

  #leavesTrip({ cityCode }: { cityCode: string }): boolean {
    return this.trip.businessInfo !== undefined && cityCode !== this.store.request.CityCode
  }

  openMap(): void {
    this.mapVisible = true
    this.reveal = undefined
    this.store.searchByCoordinate()
  }

  /** Closes the map. The list shows the hotels of the search again, wherever the map has been moved. */
  closeMap(): void {
    this.mapVisible = false
    this.located = undefined
    this.selectedID = ''
    this.store.searchByCoordinate()
  }

  searchHotelByCoordinate({ latitude, longitude }: GeoPoint, isOwn = false): void {
    this.store.searchByCoordinate({ Latitude: latitude, Longitude: longitude, isOwn })
  }

  async geolocation(): Promise<void> {
    showLoading({ title: '正在定位中...' })
    await this.#position.getCurrentPosition()
    hideLoading()
    const { state, currentPosition } = this.#position
    const point = state === 'found' && pointOf(currentPosition)
    if (!point) return showToast({ title: '定位失败' })
    if (!this.mapVisible) return
    runInAction(() => {
      this.located = point
      this.searchHotelByCoordinate(point, true)
    })
  }

  openHotel(rowData: HotelListRow): void {
    const { isPrivate, businessInfo } = this.trip
    const { request: param, employee } = this.store
    void this.#use.openDetail({ rowData, param, employee: [...employee], isPrivate, businessInfo })
  }
}
