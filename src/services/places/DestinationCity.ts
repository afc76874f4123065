import type { FoundHotel } from '~/services/methods/hotels'

/**
 * A destination as the city picker returns it: always a city, and maybe a place in it. Which further fields it has
 * depends on where it was found; a hotel has all of its own.
 */
export interface DestinationCity extends Partial<FoundHotel> {
  /** For flights the airlines' code, otherwise the destination service's. */
  cityCode: string
  cityName: string
  /** In pinyin for trains. */
  cityNameEn?: string
  /** Told of flight cities, found cities and the user's position. */
  isDomestic?: boolean
  countryCode?: string
  countryName?: string
  /** "District" is a city, "Region" an area of one, "Location" a landmark; hot and suggested cities have none. */
  type?: 'District' | 'Region' | 'Airport' | 'Location' | 'Hotel' | 'CurrentLocation'
  /** The two lines of a search result. */
  row1?: string
  row2?: string

  /** Of suggestions for flights: one airport, or all of the city. */
  isAirport?: boolean
  airportCode?: string
  airportName?: string
  airportNameEn?: string

  RegionName?: string
  RegionCode?: string
  LocationID?: string
  LocationName?: string
  LocationCode?: string
  /** What the user's position is called. */
  address?: string
  HotelCode?: string
  HotelName?: string
  DistrictCode?: string
  DistrictName?: string
}
