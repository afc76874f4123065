import type { FoundHotel } from './methods/hotels'
import type { CabinType } from './methods/policy'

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

/** A flight search. Dates are "YYYY-MM-DD", here and in the search for hotels; leg i has the i-th of each list. */
export interface FlightSearchCondition {
  /** 0 one way, 1 there and back, 2 several legs. */
  tripType: 0 | 1 | 2
  /** 1 when a city lies abroad. */
  ticketType: 0 | 1
  adultQty: number
  childQty: number
  isPrivate: boolean
  berthType: CabinType | 'ALL'
  departures: DestinationCity[]
  arrivals: DestinationCity[]
  departureDates: string[]
  officeIds: string[]
  /** The person code of whom the search is made for. */
  clientCode?: string | null
  /** 0: direct flights only. */
  transferTimes?: 0
  airlines?: string[]
  BTANr?: RequestNoteBinding
  customerPSONr?: CustomerOrderNumber[]
  /** Where a business-trip application leads. */
  allowedCities?: DestinationCity[]
}

/** A hotel search. */
export interface HotelSearchCondition {
  DistrictCode: string
  DistrictName: string
  CityCode: string
  RegionName?: string
  CheckInDate: string
  CheckOutDate: string
  OfficeID: string
  /** In each room. */
  Adult: number
  Children: 0
  ChildrenAge: never[]
  RoomCount: number
  StaffCode?: string
  BTANr?: RequestNoteBinding
  customerPSONr?: CustomerOrderNumber[]
  /** Where a business-trip application leads. */
  allowedCities?: DestinationCity[]
  SearchTimeoutSeconds?: number
  CustomerUserAgent?: string
}

/** The customer's own number of the order that a trip will become. */
export interface CustomerOrderNumber {
  CustomerPSONr?: string
}

/** Ties a booking to a journey of a business-trip application. */
export interface RequestNoteBinding {
  PayCompanyCode?: string
  /** The application and the journey, as the page's address names them. */
  ID: string
  JourneyID: string
  /** The application's number. */
  BTANr?: string
  /** Who travels with a leader books without approval. */
  IsAccompanyingLeader: boolean
}
