/*
 * Runs the form that searches for hotels and hands a valid search to the list page. Three parts
 * share the work: the store holds what is entered, the basis decides between private, public and
 * application-bound searches, and the travellers are the guests. Opening fills them from history,
 * a journey or a planned search; a tap on search then checks them in a fixed order and either
 * shows the first refusal or opens the list. Changes of place pass a check against the trip first.
 */
import { makeAutoObservable } from 'mobx'
import { basisCalls, isOpenedForJourney, SearchBasis } from '~/components/booking/search/SearchBasis'
import { TravellerChoice } from '~/components/booking/search/TravellerChoice'
import { showToast } from '~/platform/overlay'
import { isPlannedSearch, readPlannedSearch } from '~/services/booking/plannedSearch'
import { Asked } from '~/services/core/async/Asked'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import { hasRight } from '~/services/core/session/permissions'
import { type HotelListHandoff, type HotelTrip, hotelListHandOff } from '~/services/hotels/handOffs'
import { standardOptions, standardPriceRange } from '~/services/hotels/search/filterOptions'
import { type KeywordChoice, keywordOutsideTrip } from '~/services/hotels/search/keywords'
import { isPastStay, restOf, stayIsOver } from '~/services/hotels/search/stay'
import type { AccountRecord } from '~/services/methods/account'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { HotelSearchStore } from './HotelSearchStore'

/**
 * The calls that leave the form, gathered so that a test can pass its own.
 */
export const outside = {
  ...basisCalls,
  // Loaded on demand, as just an area without a code needs it.
  convertRegionCode: async (city: string, region: string) =>
    (await import('~/services/booking/convertCondition')).convertRegionCode(city, region),
  openList: (record: HotelListHandoff) => hotelListHandOff.open('/packageHotel/pages/hotel/list/index', record),
}

/** The search for hotels: freely, or for a journey of an approved application. */
export class HotelIndex {
  /** Reads the journey that the page was opened for, before anything can be entered. */
  readonly opening = new Asked(() => this.#open().catch(() => unreachable))
  readonly store: HotelSearchStore
  readonly basis: SearchBasis
  readonly travellers: TravellerChoice
  readonly position: CurrentPosition
  readonly #user: AccountRecord
  readonly #use

  /**
   * The basis is given the same store that the form uses, so the store must be made before it.
   */
  constructor(user: AccountRecord, use = outside, position = new CurrentPosition()) {
    this.#user = user
    this.#use = use
    this.store = new HotelSearchStore(user)
    this.basis = new SearchBasis({ type: 'Hotel' }, this.store, use)
    this.travellers = new TravellerChoice(user, { isMyselfAlone: true })
    this.position = position
    makeAutoObservable(
      this,
      { opening: false, store: false, basis: false, travellers: false, position: false },
      { autoBind: true },
    )
    // A journey brings its own stay, so the latest search must not fill the form; opening stays
    // unanswered until #open has run.
    if (isOpenedForJourney()) return
    this.store.getHistory()
    // With neither journey nor planned search there is nothing to read, and the form is ready at
    // once.
    if (!isPlannedSearch()) this.opening.set(true)
  }

  /**
   * Missing without a bound application; the dates are null where the application's own are not
   * known.
   */
  get businessInfo(): HotelTrip['businessInfo'] {
    const { bound, application } = this.basis
    const { StartDate = null, EndDate = null } = application ?? {}
    return bound && { info: bound.info, detail: { StartDate, EndDate } }
  }

  async #open(): Promise<Reply<true>> {
    const planned = await readPlannedSearch()
    const journey = await this.basis.open(this.#user, planned)
    // Other kinds of request have no check-in date and are passed over.
    if (journey?.request && 'CheckInDate' in journey.request) {
      const { CityCode: cityCode, DistrictName: cityName, RegionName } = journey.request
      this.store.setRequest({ ...restOf(journey.request), isPrivate: false })
      this.travellers.setStaffData(journey.staffData)
      // Comes after setRequest, because setCity changes the request that is then in the store.
      if (RegionName) await this.setCity({ type: 'Region', cityCode, cityName, RegionName })
    }
    // Applied last, so a planned search wins over the journey's values. It also clears the keyword
    // that the journey's area may have set.
    if (planned && 'CheckInDate' in planned.store) {
      const { CityCode, DistrictCode, DistrictName, CheckInDate, CheckOutDate, RoomCount, allowedCities } = restOf(
        planned.store,
      )
      this.store.clearKeyword()
      this.store.change({ CityCode, DistrictCode, DistrictName, CheckInDate, CheckOutDate, RoomCount, allowedCities })
      this.travellers.setStaffData(planned.staffData)
    }
    return answered(true)
  }

  /** Searches in another city. An application names the city's areas without their codes, which are then asked for. */
  async setCity(city: DestinationCity): Promise<void> {
    // A city that the basis does not accept changes nothing.
    if (!this.basis.validateCities(city.cityCode)) return
    const { cityCode, RegionName, RegionCode } = city
    const code = RegionName && !RegionCode ? await this.#use.convertRegionCode(cityCode, RegionName) : RegionCode
    this.store.setSearchReq({ ...city, RegionCode: code })
  }

  async locate(): Promise<void> {
    // A second tap while the position is being looked up is ignored.
    if (this.position.positioning) return
    await this.position.getCurrentPosition()
    const { state, currentPosition } = this.position
    if (state !== 'found' || !currentPosition) return showToast({ title: '定位失败' })
    if (this.#leavesTrip(currentPosition))
      void this.#use.showNotice(
        '抱歉，您的定位没有在您选择的出差城市范围内，如果您要定位当前城市，请选择当前出差城市，谢谢！',
      )
    else this.store.setSearchReq(currentPosition)
  }

  resetSearchReq(choice: KeywordChoice): void {
    if (choice.city && this.#leavesTrip(choice.city)) void this.#use.showNotice(keywordOutsideTrip)
    else this.store.setKeyword(choice)
  }

  /**
   * On a trip to CNSHA a place in CNBJS leaves it; a free search has no such bound.
   */
  #leavesTrip({ cityCode }: { cityCode: string }): boolean {
    return !this.basis.isFree && cityCode !== this.store.request.CityCode
  }

  /** Why the search cannot be made as it stands; missing when it can. */
  #refusal(): string | undefined {
    const { basis, store, travellers } = this
    // Worked out at the moment of the tap, so a form left open is judged by the present time.
    const condition = store.condition()
    const { Adult, RoomCount, DistrictCode } = condition
    const places = Adult * RoomCount
    // The order decides which notice is seen: rights come before entries, which nobody should fill
    // in for nothing.
    if (basis.barred) return basis.barred
    if (!hasRight('ProductBooking_Hotel')) return '抱歉，您没有权限预定此产品'
    if (basis.refusal) return basis.refusal
    // The number must match exactly: 2 rooms for 2 adults need 4 travellers, no fewer and no more.
    if (!store.isPrivate && travellers.staffData.length !== places) return `请选择${places}位员工`
    if (!DistrictCode) return '请选择您出差的城市'
    // Stands before the question for an arrival time, which would be pointless for a night that is
    // over.
    if (isPastStay(condition)) return stayIsOver
    return condition.isSmallhours && !store.arrivalTime ? '请选择预计到店时间' : undefined
  }

  async pushToHotelList(): Promise<void> {
    const refusal = this.#refusal()
    if (refusal) return void this.#use.showNotice(refusal)
    const { store, businessInfo } = this
    const { isPrivate } = store
    const employee = isPrivate
      ? []
      : this.travellers.staffData.map(({ PersonCode, PersonName, PolicyID }) => ({ PersonCode, PersonName, PolicyID }))
    // A private search has no employees, so it falls back to the user.
    const StaffCode = employee[0]?.PersonCode ?? this.#user.EmpCode
    const BTANr = this.basis.bound?.BTANr
    // Reached by searches that passed the checks, so refused ones do not enter the history.
    store.saveHistory()
    // The fields after the condition override its own: BTANr is that of the bound application, or
    // undefined, even if the request still carries another.
    await this.#use.openList({
      param: { ...store.condition(), OfficeID: this.#user.CorpCode, StaffCode, StaffUserCode: StaffCode, BTANr },
      ...store.keyword,
      employee,
      isPrivate,
      businessInfo,
      isProtocol: false,
      condition: standardOptions,
      priceRange: standardPriceRange,
    })
  }
}
