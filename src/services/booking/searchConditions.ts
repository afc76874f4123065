import type { CabinType } from '~/services/methods/policy'
import type { DestinationCity } from '~/services/places/DestinationCity'

/** A flight search. Dates are "YYYY-MM-DD", here and in the search for hotels; leg i has the i-th of each list. */
export interface FlightSearchCondition {
  /** 0 one way, 1 there and back, 2 several legs. */
  tripType: 0 | 1 | 2
  /** 1 when a city lies abroad. */
  ticketType: 0 | 1
  adultQty: number
  childQty: number
  /** Set by a search for a business-trip application. */
  transportation?: 1
  isPrivate: boolean
  berthType: CabinType | 'ALL'
  departures: DestinationCity[]
  arrivals: DestinationCity[]
  departureDates: string[]
  officeIds: string[]
  /** The person code of the traveller for whom the search is made. */
  clientCode?: string | null
  /** 0: direct flights only. */
  transferTimes?: 0
  airlines?: string[]
  BTANr?: RequestNoteBinding
  customerPSONr?: CustomerOrderNumber[]
  /** The cities to which a business-trip application leads. */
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
  /** Adults in each room. */
  Adult: number
  Children: 0
  ChildrenAge: never[]
  RoomCount: number
  /** Both hold the person code of the traveller for whom the search is made. */
  StaffCode?: string
  StaffUserCode?: string
  /** Whether the city lies abroad; missing while that is unknown, or makes no difference. It is not sent. */
  isAbroad?: boolean
  /** The user's position, and its name within the city. */
  Coordinate?: { Latitude: number; Longitude: number }
  CurrentLocationName?: string
  /** The guest comes between midnight and six for the night that began yesterday, at "YYYY-MM-DDTHH:mm". */
  isSmallhours?: boolean
  arriveInDate?: string
  isPrivate?: false
  Nationality?: string
  /** In seconds. */
  Timeout?: number
  ShowLocationData?: boolean
  BTANr?: RequestNoteBinding
  customerPSONr?: CustomerOrderNumber[]
  /** The cities to which a business-trip application leads. */
  allowedCities?: DestinationCity[]
  SearchTimeoutSeconds?: number
  CustomerUserAgent?: string
}

/** The customer's own number of the order that a trip will become. */
interface CustomerOrderNumber {
  CustomerPSONr?: string
}

/** Ties a booking to a journey of a business-trip application, or to an older application as a whole. */
export interface RequestNoteBinding {
  PayCompanyCode?: string
  /**
   * The application and the journey, as the page's address names them; for a change of tickets the application's number
   * alone.
   */
  ID: string | number
  JourneyID?: string
  /** The application's number. */
  BTANr?: string
  /** Whether the traveller accompanies a leader, and so books without approval. */
  IsAccompanyingLeader?: boolean
}
