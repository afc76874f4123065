/*
 * Turns a typed keyword into one flat list of destinations. The backend answers in groups, one for
 * each kind of hit; every group has its own mapper, and all of them end in the same
 * `DestinationCity` shape with `row1` and `row2` ready for display. `destinationsOf` joins the
 * groups in a fixed order and needs no request, so it also works on hits that were fetched
 * elsewhere.
 */
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { joined } from '~/services/core/values/wording'
import type { FoundCity, FoundHotel, FoundPlace, FoundRegion, KeywordHits } from '~/services/methods/hotels'
import type { DestinationCity } from './DestinationCity'
import { DestInfo } from './places'

// A name that repeats is written once: Beijing lies in the province of Beijing.
const words = (...texts: (string | undefined)[]): string => [...new Set(texts)].filter(Boolean).join(' ')

/**
 * `||` lets an empty Chinese name fall back to the English one, which `??` would not do.
 */
const toCity = (city: FoundCity): DestinationCity => ({
  type: 'District',
  cityCode: city.Code,
  cityName: city.CName || city.EName,
  isDomestic: city.IsInternal,
  countryCode: city.CountryCode,
  countryName: city.CountryName,
  row1: city.CName || city.EName,
  row2: words(city.CountryName, city.ProviceName),
})

/**
 * The part that areas and landmarks share; the callers add `type` and `row1`. With province 北京 and
 * city 北京, `row2` is just "北京", because `words` drops the repeat.
 */
const inCity = (place: FoundRegion | FoundPlace) => ({
  cityCode: place.CityCode,
  cityName: place.CityName,
  Latitude: place.Latitude,
  Longitude: place.Longitude,
  LocationID: place.ID,
  countryCode: place.CountryCode,
  countryName: place.CountryName,
  row2: words(place.ProviceName, place.CityName),
})

const toRegion = (region: FoundRegion): DestinationCity => ({
  ...inCity(region),
  type: 'Region',
  RegionName: region.RegionName,
  RegionCode: region.RegionCode,
  row1: region.RegionName,
})

/**
 * Takes the type first and returns the mapper, since airports and landmarks arrive in the same
 * form and differ only in the label they get.
 */
const toPlace =
  (type: 'Airport' | 'Location') =>
  (place: FoundPlace): DestinationCity => ({
    ...inCity(place),
    type,
    LocationName: place.CName || place.EName,
    LocationCode: place.Code,
    row1: place.CName || place.EName,
  })

/**
 * The hotel's own fields are spread first, so the ones named below win where a key occurs in both.
 * The district is filled from the hotel's city.
 */
const toHotel = (hotel: FoundHotel): DestinationCity => ({
  ...hotel,
  type: 'Hotel',
  cityCode: hotel.CityCode,
  cityName: hotel.CityName,
  DistrictCode: hotel.CityCode,
  DistrictName: hotel.CityName,
  HotelCode: hotel.HotelID,
  HotelName: hotel.CName || hotel.EName,
  row1: hotel.CName || hotel.EName,
  row2: joined('/', hotel.StarCode && `${hotel.StarCode}星级`, hotel.CityName),
})

/** Where somebody may want to stay: cities, their areas, airports, landmarks and hotels, in this order. */
export const destinationsOf = ({ City, Region, Airport, District, HotelName }: KeywordHits): DestinationCity[] => [
  ...readRows(City?.Datas, toCity),
  ...readRows(Region?.Datas, toRegion),
  ...readRows(Airport?.Datas, toPlace('Airport')),
  ...readRows(District?.Datas, toPlace('Location')),
  ...readRows(HotelName?.Datas, toHotel),
]

/** The destinations that a typed text can mean. */
export async function searchFullTextDestn(Keyword: string): Promise<Reply<DestinationCity[]>> {
  const reply = await DestInfo.searchKeyword({
    Keyword,
    Labels: [3, 4, 6, 7, 8],
    PageIndex: 1,
    PageSize: 5,
    SearchInternational: true,
  })
  // Without a `Result` the empty object stands in, because `destinationsOf` destructures its
  // argument and would throw on undefined or null.
  return mapReply(reply, ({ Result }) => destinationsOf(Result ?? {}))
}
