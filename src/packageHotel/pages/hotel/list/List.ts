import { compareStructural, makeAutoObservable, observableRef, runInAction } from 'mobx'
import { afterDrawing } from '~/platform/afterDrawing'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { AskedRows } from '~/services/core/async/AskedRows'
import { aside } from '~/services/core/async/aside'
import { PolledSearch, stillAsking } from '~/services/core/async/PolledSearch'
import { answered, readRows } from '~/services/core/backend/reply'
import type { HotelListHandoff, HotelListRow, HotelTraveller } from '~/services/hotels/handOffs'
import { HotelInfo } from '~/services/hotels/hotels'
import { filterKey, type HotelFilter, NO_PRICE_LIMIT, priceOption } from '~/services/hotels/search/filterOptions'
import { findCountry } from '~/services/hotels/search/findCountry'
import {
  convertSearchReq,
  destinationOf,
  type HotelKeywordFilter,
  type KeywordChoice,
  movedBy,
} from '~/services/hotels/search/keywords'
import { type Stay, setIsSmallhours } from '~/services/hotels/search/stay'
import type { ResultOf } from '~/services/methods'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { DestInfo } from '~/services/places/places'
import { hasPolicy, PolicyInfo } from '~/services/policies/policies'
import { commonTexts } from '~/services/texts/commonTexts'
import { type FilterTree, getFilterData, grownTree, type LocationType, locationTabs, toListRow } from './listAnswer'
import { type Coordinate, listRequest, type OrderType } from './listRequest'

export const listCalls = {
  searchHotelList: HotelInfo.searchHotelList,
  getAllLocationTypeMTR: DestInfo.getAllLocationTypeMTR,
  getPolicy: PolicyInfo.getPolicy,
}

type Found = NonNullable<ResultOf<'QelApi.OpenAPI.Hotel.ListSearch'>['Result']>
type Summary = Partial<NonNullable<Found['SummaryInfo']>>

const isSame = (one: HotelFilter, other: HotelFilter) => filterKey(one) === filterKey(other)

/**
 * The hotels that a search finds, as far as the user has scrolled. The backend searches, sorts and filters. This class
 * asks until a page has all its prices, then for the next one, and drops late answers to earlier questions.
 */
export class List {
  request: HotelSearchCondition
  keyWords?: string
  filter?: HotelKeywordFilter
  orderType: OrderType
  /** The ticked options of the filters; missing before the filters were first applied. */
  chosen?: readonly HotelFilter[] = undefined
  hasBlankKeys: boolean
  /** The centre to which the map has been moved; `isOwn` when the user stands there. */
  centre?: Coordinate & { isOwn?: boolean } = undefined
  /** The hotel that was searched for has no room, and the rows are its neighbours. */
  recommendHotel = false
  employee: readonly HotelTraveller[]
  /** The hotel rules of the first traveller in words. */
  policy?: string = undefined

  data: readonly HotelListRow[] = []
  totalResults = 0
  readonly search = new PolledSearch()
  condition: FilterTree
  readonly locationTypes = new AskedRows<LocationType>()
  /** The pages that have arrived whole, and the rows in them: a hotel may come twice. */
  #pages = 0
  #received = 0
  /** How many of the last pages had no hotel that was not there before. */
  #repeated = 0
  /**
   * The filters still have to be read. They are taken from the first complete answer with hotels to a search that
   * nothing narrows; until then they only grow.
   */
  #isTreeDue = true
  #seed: HotelListHandoff['condition']
  readonly #use

  constructor(
    { param, keyWords, filter, employee, isProtocol, condition, priceRange }: HotelListHandoff,
    use = listCalls,
  ) {
    this.request = setIsSmallhours(param)
    this.keyWords = keyWords
    this.filter = filter
    this.hasBlankKeys = !filter
    this.employee = employee
    this.orderType = param.Coordinate ? 'orderByDistance' : isProtocol ? 'orderByAgreement' : 'orderByDefault'
    this.#seed = condition
    // Prices and classes that were chosen on the search page can be shown at once, before the city's own filters have
    // come.
    this.condition = {
      options: condition && priceRange ? [...condition.prices, ...condition.starts] : [],
      maxPrice: priceRange?.[1],
    }
    this.#use = use
    makeAutoObservable(
      this,
      {
        request: observableRef,
        filter: observableRef,
        chosen: observableRef,
        centre: observableRef,
        employee: observableRef,
        data: observableRef,
        condition: observableRef,
        search: false,
        locationTypes: false,
      },
      { autoBind: true },
    )
  }

  /** Whether the search is narrowed: its answers then name only some of the city's filters. */
  get isNarrowed(): boolean {
    return Boolean(this.keyWords || this.chosen?.length || this.recommendHotel)
  }

  get locations() {
    return locationTabs(this.condition.options, this.locationTypes.rows)
  }

  /** The chosen range of the price slider; missing while the prices of the city are unknown. */
  get priceRange(): [low: number, high: number] | undefined {
    const { maxPrice } = this.condition
    if (!maxPrice) return undefined
    const { MinPrice = 0, MaxPrice = maxPrice } = this.chosen?.find((option) => option.group === 'Price')?.value ?? {}
    return [Math.min(MinPrice, maxPrice), Math.min(MaxPrice, maxPrice)]
  }

  optionsOf(group: HotelFilter['group']): HotelFilter[] {
    return this.condition.options.filter((option) => option.group === group)
  }

  isChecked(option: HotelFilter): boolean {
    return this.chosen?.some((other) => isSame(option, other)) ?? false
  }

  /** Asks for what no hotel card shows, once the first cards are drawn. */
  #readMore(): void {
    void this.locationTypes.ask(async () =>
      answered((await aside(this.#use.getAllLocationTypeMTR({})))?.LocationTypes ?? []),
    )
    void this.getPolicy()
  }

  /** Reads the hotel rules of the first traveller's policy. They go along to the next page. */
  async getPolicy(): Promise<void> {
    const [first, ...others] = this.employee
    if (!first) return
    const reply = hasPolicy(first.PolicyID) ? await this.#use.getPolicy({ PolicyID: first.PolicyID }) : undefined
    if (reply && !reply.ok) return
    const PolicyContent = reply?.value.PolicyDetail?.PolicyContent?.PolicyHotel
    // The texts of the rules are a large file: it is fetched apart, and no hotel card waits for it.
    const words = PolicyContent && (await import('~/services/policies/policyTexts').catch(() => undefined))
    runInAction(() => {
      this.employee = [{ ...first, PolicyContent }, ...others]
      this.policy = PolicyContent
        ? words?.getPolicyDetail(2, PolicyContent).join('；')
        : commonTexts.noBusinessTripPolicy
    })
  }

  /** Searches from the first page. */
  getHotelList(): void {
    this.data = []
    this.#pages = 0
    this.#received = 0
    this.#repeated = 0
    this.searchHotelList()
  }

  /** Asks for the next page until its prices are complete. */
  searchHotelList(): void {
    const asked = listRequest(this, this.#pages)
    this.search.ask(
      () => this.#use.searchHotelList(asked),
      ({ Result }) => this.#take(Result),
      { every: 2000 },
    )
  }

  /** Takes over an answer. Of the first page every answer is shown, of a later one only the last. */
  #take(found: Found | null | undefined): 'ready' | 'finished' | typeof stillAsking {
    // An answer without a result has found nothing more: the rows before it stay.
    if (!found && this.data.length > 0) return 'ready'
    const { HotelList, TotalCount } = found ?? {}
    const summary = found?.SummaryInfo ?? {}
    const isWhole = !found || found.IsCompleted
    if (this.#isTreeDue) this.#readFilters(summary)
    const before = this.#pages === 0 ? [] : this.data
    const rows = this.#newRows(HotelList, summary, before)
    if (isWhole || this.#pages === 0) this.data = [...before, ...rows]
    this.totalResults = TotalCount ?? this.data.length
    if (!isWhole) return stillAsking

    this.#isTreeDue &&= this.isNarrowed || this.data.length === 0
    if (this.locationTypes.state === 'idle') {
      this.locationTypes.expect()
      afterDrawing(() => this.#readMore())
    }
    const isEnd = this.#countPage(HotelList?.length ?? 0, rows.length, TotalCount)
    if (this.data.length === 0 && !this.recommendHotel && this.filter?.Latitude && this.filter.Longitude) {
      this.#searchNearby()
      return stillAsking
    }
    if (isEnd) return 'finished'
    if (rows.length > 0) return 'ready'
    // The next page is asked for at once: there is nothing new to scroll, which would ask for it.
    this.searchHotelList()
    return stillAsking
  }

  #readFilters(summary: Summary): void {
    const tree = getFilterData(summary, this.#seed)
    this.condition = this.isNarrowed ? grownTree(this.condition, tree) : tree
  }

  /** The hotels that are not among those of the pages before. */
  #newRows(hotels: Found['HotelList'] | undefined, summary: Summary, before: readonly HotelListRow[]): HotelListRow[] {
    // A distance from another point must not be shown as the distance from the user.
    const isElsewhere = this.centre ? !this.centre.isOwn : this.recommendHotel
    return readRows(hotels, (hotel) => {
      if (before.some(({ HotelID }) => HotelID === hotel.HotelID)) return undefined
      const row = toListRow(isElsewhere ? { ...hotel, Distance: 0 } : hotel, summary, this.request.CityCode)
      // Each answer repeats all hotels. A row that has not changed stays the same object, so that it is not drawn anew.
      const shown = this.data.find(({ HotelID }) => HotelID === hotel.HotelID)
      return compareStructural(shown, row) ? shown : row
    })
  }

  /** Counts a page that is complete, and answers whether it was the last: the backend may name no total, or repeat it. */
  #countPage(received: number, added: number, total: number | undefined): boolean {
    this.#pages += 1
    this.#received += received
    this.#repeated = added > 0 ? 0 : this.#repeated + 1
    return received === 0 || this.#repeated === 2 || (total ? this.#received >= total : added === 0)
  }

  /** Where nothing is found, the hotels nearby are searched for. */
  #searchNearby(): void {
    this.recommendHotel = true
    this.#renewTree()
    this.getHotelList()
  }

  sort(orderType: OrderType): void {
    if (orderType === this.orderType) return
    this.orderType = orderType
    this.getHotelList()
  }

  /** Searches with the ticked options. */
  execSifteData(chosen = this.chosen ?? []): void {
    this.chosen = chosen
    this.getHotelList()
  }

  /** Ticks or unticks an option. Of the price ranges only one can be ticked. */
  toggleChecked(option: HotelFilter): void {
    const others =
      this.chosen?.filter(
        (other) => !isSame(option, other) && !(option.group === 'Price' && other.group === 'Price'),
      ) ?? []
    this.execSifteData(this.isChecked(option) ? others : [...others, option])
  }

  resetCondition(...groups: HotelFilter['group'][]): void {
    this.execSifteData(this.chosen?.filter(({ group }) => !groups.includes(group)))
  }

  /** Searches in a range of the price slider. Its top end stands for any higher price too. */
  setPriceRange([low, high]: readonly [number, number]): void {
    const range = priceOption(`${low}-${high}元`, low, high >= (this.condition.maxPrice ?? 0) ? NO_PRICE_LIMIT : high)
    if (!this.isChecked(range)) this.toggleChecked(range)
  }

  /** Changes the days. A hotel that was full may have a room on others, so it is searched for again. */
  setDates(days: Stay): void {
    this.request = setIsSmallhours({ ...this.request, ...days })
    this.recommendHotel = false
    this.execSifteData()
  }

  /** Searches with another keyword, or without one. */
  setKeyword(choice: KeywordChoice): void {
    const { CityCode } = this.request
    this.request = { ...this.request, ...movedBy(choice, CityCode) }
    this.keyWords = choice.keyWords
    this.filter = choice.filter
    this.recommendHotel = false
    void findCountry(this)
    if (this.request.CityCode === CityCode) this.execSifteData()
    else this.getHotelListAsyncId()
  }

  /** Searches in a city, at a place in it, or at the user's position. */
  setSearchReq(choice: DestinationCity): void {
    const { keyWords, filter } = convertSearchReq(choice)
    this.request = { ...this.request, ...destinationOf(choice) }
    this.keyWords = keyWords
    this.filter = filter
    this.recommendHotel = false
    void findCountry(this)
    if (this.request.Coordinate) this.orderType = 'orderByDistance'
    this.getHotelListAsyncId()
  }

  /** Searches anew without the ticked options: their places and brands belong to the city before. */
  getHotelListAsyncId(): void {
    this.chosen = undefined
    this.hasBlankKeys = false
    this.#renewTree()
    this.getHotelList()
  }

  #renewTree(): void {
    this.condition = { options: [] }
    this.#seed = undefined
    this.#isTreeDue = true
  }

  /** Searches around the centre of the map; without one, as before the map was moved. */
  searchByCoordinate(centre?: List['centre']): void {
    this.centre = centre
    this.execSifteData()
  }
}
