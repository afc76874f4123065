import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import type { DestinationCity } from '~/services/places/DestinationCity'

export type KeywordCity = Pick<DestinationCity, 'cityCode' | 'cityName'>

/**
 * What a keyword narrows the hotels to. A position is that of a hotel: when this is full, others are searched around
 * it.
 */
export interface HotelKeywordFilter {
  Businesses?: string[]
  /** An area whose code is unknown stands as null. */
  Regions?: (string | null)[]
  Brands?: string[]
  Groups?: string[]
  HotelID?: string
  Keyword?: string
  Latitude?: number
  Longitude?: number
  city?: KeywordCity
}

/** The keyword of a search: what the user reads, and what the backend is asked. A plain city has none. */
export interface Keyword {
  keyWords?: string
  filter?: HotelKeywordFilter
}

/** A keyword with the city in which it is meant. */
export interface KeywordChoice extends Keyword {
  city?: KeywordCity
}

/** What a typed text can mean: a destination, a brand, or just itself. */
export interface KeywordRow extends Partial<Omit<DestinationCity, 'type'>> {
  type?: DestinationCity['type'] | 'Brand' | 'Keyword'
  BrandID?: string
  BrandName?: string
}

const named = (keyWords: string | undefined, kind: 'Businesses' | 'Brands', code?: string): Keyword =>
  code ? { keyWords, filter: { [kind]: [code] } } : {}

/** The keyword that a found or picked row stands for. */
export function convertSearchReq(row: KeywordRow): Keyword {
  const { ID: HotelID, HotelName, Latitude, Longitude } = row
  switch (row.type) {
    case 'Location':
    case 'Airport':
      return named(row.LocationName, 'Businesses', row.LocationCode)
    case 'Region':
      return row.RegionName ? { keyWords: row.RegionName, filter: { Regions: [row.RegionCode ?? null] } } : {}
    case 'Brand':
      return named(row.BrandName, 'Brands', row.BrandID)
    case 'Hotel':
      return { keyWords: HotelName, filter: { HotelID, Keyword: HotelName, Latitude, Longitude } }
    case 'Keyword':
      return { keyWords: row.row1, filter: { Keyword: row.row1 } }
    case 'CurrentLocation':
      return Latitude && Longitude ? { filter: {} } : {}
    default:
      return {}
  }
}

type Destination = Pick<
  HotelSearchCondition,
  'CityCode' | 'DistrictCode' | 'DistrictName' | 'isAbroad' | 'Coordinate' | 'CurrentLocationName'
>

/** The fields of a search that say where it looks. They change together: a position never outlives its city. */
export function destinationOf({
  cityCode,
  cityName,
  type,
  isDomestic,
  LocationName,
  Latitude,
  Longitude,
}: DestinationCity): Destination {
  const isPosition = type === 'CurrentLocation'
  return {
    // A position says that it lies within the country, wherever it is.
    isAbroad: isPosition || isDomestic === undefined ? undefined : !isDomestic,
    CityCode: cityCode,
    DistrictCode: cityCode,
    DistrictName: cityName,
    CurrentLocationName: isPosition ? LocationName?.replace(cityName, '').replace(/^市/, '') : undefined,
    Coordinate: isPosition && Latitude && Longitude ? { Latitude, Longitude } : undefined,
  }
}

/** Where a search looks after a keyword was chosen. A keyword within the same city leaves the position as it is. */
export const movedBy = ({ city, keyWords }: KeywordChoice, CityCode: string | undefined): Partial<Destination> =>
  city && (city.cityCode !== CityCode || !keyWords) ? destinationOf(city) : {}

export const keywordOutsideTrip =
  '抱歉，您选择的关键字不在您所选择行程的出差城市范围内，如果您要切换城市，请重新选择出差城市的行程预订，谢谢！'
