import { readRows } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { firstOfEach } from '~/services/core/values/lists'
import type { HotelListHandoff, HotelListRow } from '~/services/hotels/handOffs'
import { filterKey, type HotelFilter, NO_PRICE_LIMIT, priceOption } from '~/services/hotels/search/filterOptions'
import type { ResultOf } from '~/services/methods'
import type { HotelFilters, HotelSummary } from '~/services/methods/hotels'

/** The filters by which a list can be narrowed. */
export interface FilterTree {
  options: HotelFilter[]
  /** The top of the price slider, which stands for that price and above; none without price bands. */
  maxPrice?: number
}

/**
 * The filters that an answer names. Prices and classes that the search page hands over take the place of the city's
 * own.
 */
export function getFilterData(summary: Partial<HotelFilters>, seed: HotelListHandoff['condition']): FilterTree {
  const prices = readRows(summary.Prices, ({ Key, Label }) => {
    const [low = 0, high] = Key.split('-').map((bound) => Number.parseInt(bound, 10) || undefined)
    return priceOption(Label, low, high)
  }).sort((one, other) => one.value.MinPrice - other.value.MinPrice)
  const bounds = prices.flatMap(({ value }) => Object.values(value)).filter((bound) => bound < NO_PRICE_LIMIT)
  return {
    maxPrice: prices.length > 0 ? Math.max(...bounds) : undefined,
    options: [
      ...readRows(
        summary.Businesses,
        ({ Key, Label, LocationTypeID }): HotelFilter => ({
          group: 'Businesses',
          label: Label,
          value: Key,
          locationType: LocationTypeID,
        }),
      ),
      ...(seed && prices.length > 0 ? seed.prices : prices),
      ...(seed?.starts ??
        readRows(summary.Stars, ({ Key, Label }): HotelFilter => ({ group: 'Stars', label: Label, value: Key }))),
      ...readRows(summary.Brands, ({ Key, Label }): HotelFilter => ({ group: 'Brands', label: Label, value: Key })),
    ].filter(({ label }) => label),
  }
}

/**
 * Adds up the filters of narrowed searches, each of which may name only some of them. The prices are those that were
 * named last: bands of two answers can overlap.
 */
export function grownTree(known: FilterTree, found: FilterTree): FilterTree {
  const hasPrices = found.options.some(({ group }) => group === 'Price')
  const kept = known.options.filter(({ group }) => !(hasPrices && group === 'Price'))
  return {
    options: firstOfEach([...kept, ...found.options], filterKey),
    maxPrice: Math.max(known.maxPrice ?? 0, found.maxPrice ?? 0) || undefined,
  }
}

export type LocationType = NonNullable<ResultOf<'QelApi.Destination.LocationTypeMTRGetAll'>['LocationTypes']>[number]

/**
 * The tabs of the places in a city: the first ten of each kind, which is named after its parent. While the kinds are
 * unknown all places stand together.
 */
export function locationTabs(options: readonly HotelFilter[], types: readonly LocationType[]) {
  const places = options.flatMap((option) => (option.group === 'Businesses' ? option : []))
  if (types.length === 0) return places.length > 0 ? [{ key: '酒店位置', source: places }] : []
  const tabs = new Map<string, HotelFilter[]>()
  for (const option of places) {
    const own = types.find(({ ID }) => sameId(ID, option.locationType))
    const key = (types.find(({ ID }) => sameId(ID, own?.ParentID)) ?? own)?.CName
    if (key) tabs.set(key, [...(tabs.get(key) ?? []), option].slice(0, 10))
  }
  return [...tabs].map(([key, source]) => ({ key, source }))
}

/** A row of the list: a hotel with the words that the summary has for its rating, its class and its district. */
export function toListRow(
  hotel: HotelSummary,
  summary: Partial<HotelFilters>,
  CityCode: string,
): HotelListRow | undefined {
  const { HotelID, Rating = 0, Star, NearDistrictCode } = hotel
  if (!HotelID) return undefined
  return {
    ...hotel,
    RatingDes: summary.Ratings?.find(({ Key }) => Number(Key) <= Rating)?.Label?.split(':')[0],
    StarDes: summary.Stars?.find(({ Key }) => String(Key) === String(Star))?.Label,
    NearDistrict: summary.Businesses?.find(({ Code }) => Code === NearDistrictCode && Code !== CityCode)?.Name,
  }
}
