import type { FoundHotel } from '~/services/methods/hotels'

/**
 * A destination as the city picker returns it: always a city, and maybe a place in it. Which further fields it has
 * depends on where it was found; a hotel has all of its own.
 */
export interface DestinationCity extends Partial<FoundHotel> {
  /** The city's code: for flights that of the airlines, otherwise that of the destination service. */
  cityCode: string
  cityName: string
  /** The English name; for trains it is in pinyin. */
  cityNameEn?: string
  /** Known of flight cities, of cities found by a text and of the user's position. */
  isDomestic?: boolean
  countryCode?: string
  countryName?: string
  /** "District" is a city, "Region" an area of one, "Location" a landmark; hot and suggested cities have none. */
  type?: 'District' | 'Region' | 'Airport' | 'Location' | 'Hotel' | 'CurrentLocation'
  /** The two lines of a search result. */
  row1?: string
  row2?: string

  /** Whether a suggestion for flights means one airport, or all airports of the city. */
  isAirport?: boolean
  airportCode?: string
  airportName?: string
  airportNameEn?: string

  RegionName?: string
  RegionCode?: string
  LocationID?: string
  LocationName?: string
  LocationCode?: string
  /** The name of the user's position. */
  address?: string
  HotelCode?: string
  HotelName?: string
  DistrictCode?: string
  DistrictName?: string
}
