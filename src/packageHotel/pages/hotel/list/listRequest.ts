import { settings } from '~/platform/settings'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import type { HotelFilter } from '~/services/hotels/search/filterOptions'
import type { HotelKeywordFilter } from '~/services/hotels/search/keywords'
import type { HotelListSearch } from '~/services/methods/hotels'

/**
 * The ways to sort the hotels, in the order in which the user can choose them. The two by price are named after the end
 * of the list: `orderByHighPrice` begins with the cheapest.
 */
export const sorts = {
  orderByAgreement: { label: '协议酒店优先', Sort: { SortType: 'Agreement', Ascending: true } },
  orderByDefault: { label: '综合排序', Sort: { SortType: 'Default' } },
  orderByHighPrice: { label: '低价优先', Sort: { SortType: 'Price', Ascending: true } },
  orderByLowPrice: { label: '高价优先', Sort: { SortType: 'Price', Ascending: false } },
  orderByConsumerRating: { label: '评分高优先', Sort: { SortType: 'ConsumerRating' } },
  orderByDistance: { label: '近距离优先', Sort: { SortType: 'Distance', Ascending: true } },
} satisfies Record<string, { label: string; Sort: HotelListSearch['Sort'] }>

export type OrderType = keyof typeof sorts
export type Coordinate = NonNullable<HotelSearchCondition['Coordinate']>

/** All that a list of hotels depends on. */
interface ListQuestion {
  request: HotelSearchCondition
  filter?: HotelKeywordFilter
  /** The ticked options of the filters; missing before the filters were first applied. */
  chosen?: readonly HotelFilter[]
  /** The list began without a keyword, and is still in its first city. */
  hasBlankKeys: boolean
  orderType: OrderType
  /** The centre to which the map has been moved. */
  centre?: Coordinate
  /** The hotel that was searched for has no room: its neighbours are asked for. */
  recommendHotel: boolean
}

type Filter = NonNullable<HotelListSearch['Filter']>

function sifted(filter: HotelKeywordFilter = {}, chosen: readonly HotelFilter[]): Filter {
  const codes = (kind: 'Businesses' | 'Brands') => [
    ...(filter[kind] ?? []),
    ...chosen.flatMap(({ group, value }) => (group === kind ? value : [])),
  ]
  return {
    Keyword: '',
    HotelID: null,
    Groups: [],
    Regions: [],
    ...filter,
    Price: chosen.find((option) => option.group === 'Price')?.value ?? null,
    Stars: chosen.flatMap(({ group, value }) => (group === 'Stars' ? value : [])),
    Businesses: codes('Businesses'),
    Brands: codes('Brands'),
  }
}

/**
 * The circle in which hotels are searched: around the map's centre, a full hotel or the user. Its radius is in
 * kilometres.
 */
function circleOf({ request, filter, centre, recommendHotel }: ListQuestion): HotelListSearch['Coordinate'] {
  const { Latitude, Longitude } = centre ?? (recommendHotel ? filter : request.Coordinate) ?? {}
  return Latitude && Longitude ? { Latitude, Longitude, Radius: recommendHotel ? 2 : 100 } : undefined
}

/** The request for one page of hotels, counted from 0. */
export function listRequest(question: ListQuestion, PageNo: number): HotelListSearch {
  const { request, filter, chosen, hasBlankKeys, orderType, recommendHotel } = question
  const { DistrictCode, DistrictName, isAbroad, ...search } = request
  const Filter: Filter = {
    ...(hasBlankKeys && { Keywords: { HotelName: null }, Protocol: { IsProtocol: false } }),
    ...(chosen ? sifted(filter, chosen) : filter),
    ...(recommendHotel && { Keyword: null, HotelID: null }),
  }
  return {
    ...search,
    ShowSummaryInfo: true,
    AsyncId: null,
    PageNo,
    PageSize: 10,
    Filter,
    Sort: sorts[orderType].Sort,
    CustomerUserAgent: settings.hotelUserAgent,
    CustomerIpAddress: null,
    Coordinate: circleOf(question),
    HotelIDs: [],
    OnlyDirect: 2,
    ...(Filter.HotelID && { HotelIDs: [Filter.HotelID], ShoppingRealTime: true, Filter: { ...Filter, Keyword: null } }),
  }
}
