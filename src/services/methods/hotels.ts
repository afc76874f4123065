import type { List } from './List'
import type { PositionRequest } from './places'

interface CountryFields {
  CountryCode?: string
  CountryName?: string
  ProviceName?: string
}

export interface FoundCity extends CountryFields {
  Code: string
  IATACode?: string
  CName: string
  EName: string
  /** Whether the city lies within the country. */
  IsInternal: boolean
}

export interface FoundRegion extends CountryFields {
  ID: string
  CityCode: string
  CityName: string
  RegionCode: string
  RegionName: string
  Latitude: number
  Longitude: number
}

/** An airport or a district. */
export interface FoundPlace extends CountryFields {
  ID: string
  Code: string
  CName: string
  EName: string
  CityCode: string
  CityName: string
  Latitude: number
  Longitude: number
}

export interface FoundHotel {
  /** The same as `HotelID`. */
  ID: string
  HotelID: string
  CName: string
  EName: string
  CityCode: string
  CityName: string
  StarCode?: string
  Latitude: number
  Longitude: number
}

/** Each kind of hit has its own list; a kind without hits may be missing. */
export interface KeywordHits {
  City?: { Datas: List<FoundCity> }
  Region?: { Datas: List<FoundRegion> }
  Airport?: { Datas: List<FoundPlace> }
  District?: { Datas: List<FoundPlace> }
  HotelName?: { Datas: List<FoundHotel> }
  Brand?: { Datas: List<{ Name: string; BrandID: string }> }
}

export interface SearchedKeyword {
  ID: string
  CName: string
  Label?: string
  Name?: string
  Code?: string
  Type: 1 | 2 | 3 | 4 | 5
  Latitude?: number
  Longitude?: number
}

/** What hotels, rooms and their prices are searched by. */
export interface HotelSearch {
  CityCode?: string
  /** An area, named in place of `CityCode`. */
  DistrictCode?: string
  CheckInDate: string
  CheckOutDate: string
  RoomCount: number
  Adult: number
  Children?: number
  ChildrenAge?: number[]
  StaffCode?: string
  OfficeID: string
  Nationality?: string
  /** Guests who come after midnight, and the day they come. */
  isSmallhours?: boolean
  arriveInDate?: string | null
  /** The business-trip application, with its number. */
  BTANr?: { BTANr?: string }
}

export interface HotelListSearch extends HotelSearch {
  /** From 0. */
  PageNo: number
  PageSize: number
  HotelIDs?: string[]
  /** `Radius` in kilometres. */
  Coordinate?: { Latitude: number; Longitude: number; Radius: number } | null
  Sort?: { SortType: 'Default' | 'Agreement' | 'Price' | 'ConsumerRating' | 'Distance'; Ascending?: boolean }
  Filter?: {
    Keyword?: string | null
    HotelID?: string | null
    Price?: { MinPrice?: number; MaxPrice?: number } | null
    Stars?: (string | number)[]
    Businesses?: string[]
    Brands?: string[]
    Groups?: string[]
    Regions?: (string | null)[]
    Keywords?: { HotelName?: string | null }
    Protocol?: { IsProtocol: boolean }
  }
  ShowSummaryInfo?: boolean
  ShoppingRealTime?: boolean
  OnlyDirect?: 2
  AsyncId?: null
  CustomerUserAgent?: string
  CustomerIpAddress?: null
}

export interface HotelSummary {
  HotelID: string
  HotelName: string
  Star: string
  ListedStar?: string
  Rating?: number
  SaleCount?: number
  LogoImage: string
  CAddress: string
  /** In kilometres. */
  Distance?: number
  NearBusinessName?: string
  NearBusinessDistance?: number
  NearDistrictCode?: string
  /** Codes of services, joined by commas. */
  ServiceContent?: string
  BrandName?: string
  MinPrice: number
  /** Whether the company has an agreement with the hotel. */
  IsProtocol: boolean
  Latitude: number
  Longitude: number
}

/** What a list can be narrowed by. */
export interface HotelFilters {
  Businesses: List<{ Key: string; Label: string; Code: string; Name: string; LocationTypeID: number }>
  /** "0-150" or "1200-". */
  Prices: List<{ Key: string; Label: string; MaxPrice?: number }>
  Stars: List<{ Key: string; Label: string }>
  Brands: List<{ Key: string; Label: string }>
  /** `Label` is "word:text". */
  Ratings: List<{ Key: number; Label: string }>
}

export interface HotelDetail {
  HotelID: string
  HotelName: string
  HotelEName: string
  BrandID?: string
  CityCode: string
  CityName: string
  Star: string
  ListedStar?: string
  OpenDate?: string
  Address: string
  Tel: string
  Fax?: string
  Intro?: string
  LogoImage?: string
  Latitude: number
  Longitude: number
  Services: List<{ ServiceItemID: number; ServiceItemName: string; TypeName: string }>
  ImageFiles: List<string>
  HBHotelImages: List<{ URL: string; ImageCategoryName: string }>
  HBHotelRooms?: List<{ Name: string; BedType: string; Area: string; IsNoSmoking: boolean }>
  Policy?: { CheckInPolicy?: { Start: string; End: string }; CheckOutPolicy?: { Start: string; End: string } }
  BreakfastPolicy?: { HasBreakfast: number }
}

export interface HotelRoomType {
  RoomInfo?: {
    Name: string
    BedType: string
    ADTQty: number
    Area: string
    Internet: string
    IsNoSmoking: string
    Floor: string
    Window: string
    RoomImage: List<string>
  }
  Rates: List<HotelRate>
}

/** One way to book a room. Amounts of the stay are for all its rooms and nights. */
export interface HotelRate {
  RateCode: string
  RoomName: string
  RoomTypeCode?: string
  RoomDescription?: string
  AveragePrice: number
  TotalAmount: number
  VendorAveragePrice: number
  VendorAveragePriceExchange: number
  VendorTotalAmount: number
  VendorTotalAmountExchange: number
  VendorTax: number
  VendorTaxExchange: number
  ServiceFee: number
  ServiceFeeType: 'perBooking' | 'perNightroom'
  NightlyRateList: { Date: string; Rate: number; IsViolated: boolean; ViolationReason?: string }[]
  BreakFast: { BreakFast: boolean; BreakFastNum: number; BreakFastDesc: string }
  /** The text may stand in `Des` or in `Desc`. */
  BedList: List<{ Des?: string; Desc?: string; Name: string }>
  /** "SelfPay" is paid at the hotel. */
  PayType: string
  CancelPolicy?: { Cancelable: boolean; FreeCancelDate?: string; PolicyIntro: string; PolicyDetails: List<string> }
  IsProtocol: boolean
  EarlyMorningRoom: boolean
  LatestArrivalTime?: string
  AvailableCount?: number
  FacilityList?: List<string>
  ExtendedProps?: { Activity?: string }
  IsPolicyViolated: boolean
  PolicyViolations?: List<{
    ViolationReason: string
    PriceLimit: number
    OutOfRange?: boolean
    InRange?: List<List<string>>
    /** The amount above the limit, for one room. */
    Excess?: number
  }>
  Vendor: string
  VendorHotelID: string
  AgencyRay: string
  BigCustomerCode?: string
  GrossPercent?: number
}

export interface HotelMethods {
  'QelApi.Hotel.SearchKeyword': {
    request: {
      Keyword: string
      /** The kinds of hits wanted; 3 regions. */
      Labels?: number[]
      PageIndex?: number
      PageSize?: number
      SearchInternational?: boolean
      CityCode?: string
      ShowRecommendOtherCityHotel?: -1
    }
    result: { Result?: KeywordHits }
  }
  'QelApi.Hotel.SearchLog': {
    request: { CityCode?: string; UserCode: string; OnlyShowSearch: true }
    result: {
      Result?: {
        HotKeywords?: List<SearchedKeyword>
        HotelNames?: List<SearchedKeyword>
        Businesses?: List<SearchedKeyword>
        Areas?: List<SearchedKeyword>
        Brands?: List<SearchedKeyword>
        Groups?: List<SearchedKeyword>
      }
    }
  }
  'QelApi.Hotel.GetAttribution': {
    request: { CityCode: string }
    /** 1: a city of this country. */
    result: { AttributionCode?: number }
  }
  'QelApi.OpenAPI.Hotel.GetLocationGeo': {
    request: PositionRequest
    result: {
      Result?: {
        LandMark?: {
          Title: string
          Location: { Longitude: number; Latitude: number }
          CityCode: string
          CityName: string
        }
      }
    }
  }
  'QelApi.OpenAPI.Hotel.ListSearch': {
    request: HotelListSearch
    /** The search is asked again until `IsCompleted`. */
    result: {
      Result?: {
        IsCompleted: boolean
        TotalCount: number
        SummaryInfo?: Partial<HotelFilters>
        HotelList: List<HotelSummary>
      }
    }
  }
  'QelApi.OpenAPI.Hotel.HotelDetail': {
    request: { HotelIDs: string[]; StaffCode?: string }
    result: { HotelDetails: List<HotelDetail> }
  }
  'QelApi.OpenAPI.Hotel.RoomPriceAvail': {
    request: HotelSearch & {
      HotelID: string
      Star?: string
      PolicyID?: number | null
      isPrivate: boolean
      SourceCode?: 1
      ShowNonMemberPrice?: boolean
    }
    /** Every answer holds all rates that were found so far. */
    result: { Result?: { IsCompleted: boolean; Msg?: string; RoomTypes: List<HotelRoomType> } }
  }
  'QelApi.OpenAPI.Hotel.VerifyRoomPrice': {
    request: HotelSearch & { RateCode: string; HotelID: string }
    /** An answer without a rate means that the price has changed. */
    result: { Result?: HotelRate }
  }
  'QelApi.OpenAPI.Hotel.GetRoomRateCode': {
    request: { RateCode: string }
    /** More about the rate, where there is more. */
    result: { Result?: Partial<HotelRate> }
  }
}
