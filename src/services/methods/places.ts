import type { List } from './List'

export interface Nationality {
  Code: string
  CName: string
  EName: string
}

export interface TrainStation {
  CityName: string
  StationCName: string
  Pinyin: string
  StationCode: string
}

export interface PlaceMethods {
  'QelApi.Destination.GetNationality': { request: object; result: { NationalityList: List<Nationality> } }
  /** Dialling codes; countries share some. */
  'QelApi.Destination.DistrictAreaCodeGet': {
    request: object
    result: { DistrictCountrys: List<{ Name: string; AreaCode: string }> }
  }
  /** The kinds of places near a hotel, as a tree. They may stand beside `Result`. */
  'QelApi.Destination.LocationTypeMTRGetAll': {
    request: object
    result: { LocationTypes: List<{ ID: number; ParentID: number; CName: string }> }
  }
  /** The city of a position. It may stand beside `Result`. */
  'QelApi.Destination.GeoDistrictLocationGet': {
    request: { Longitude: number; Latitude: number }
    result: { Location?: { LocationID: number; CityCode: string; CityIATACode: string; CityName: string } }
  }
  'QelApi.Destination.GeoDistrictLocationWGet': {
    request: PositionRequest
    result: { address?: string; location?: { lng: number; lat: number } }
  }
  'QelApi.Destination.DistrictTrainStation': { request: object; result: { TrainStations: List<TrainStation> } }
  'QelApi.Destination.HotCityByCountryCode': {
    request: { pageCount?: number; pageSize?: number; name?: string; isInternal?: boolean }
    result: { HotCityList: List<{ Name: string }> }
  }
  'QelApi.Destination.LabelMTRGetAllV2': {
    request: object
    result: { LabelMTRList: List<{ ID: number; Name: string }> }
  }
  'QelApi.Destination.GetSurroundingDistrict': {
    /** The cities around a position, or around a city. */
    request: { Latitude?: number; Longitude?: number; DistanceMile: number; districtCode?: string; TopN: number }
    result: { SurroundingDistricts: List<{ DistrictCode: string; DistrictName: string; ImageFileName: string }> }
  }
}

export interface PositionRequest {
  Latitude: number
  Longitude: number
  CoordinateSystemType: 1
  PageIndex: number
  PageSize: number
  Radius: number
  Policy: 1
}

/** What the destination service answers, an outside service that the client asks by plain GETs. */
export interface DestinationService {
  /** The hot places of a list: its first entry that has some. */
  hot: { value?: { value: string; text: string }[] }[]
  /** Airports and cities with airports; the small letters are the service's own. */
  flight: {
    cCity: string
    nCity: string
    neCity: string
    isAirport: boolean
    isDomestic: boolean
    cAirport: string
    nAirport: string
    neAirport: string
    cCountry: string
    nCountry: string
  }[]
  /** Cities for hotels, travel products and trains: code, names, pinyin, country code and name. */
  place: { c: string; n: string; ne: string; py: string; cne: string; cn: string }[]
  /** Airlines: code, name, short name, English name. */
  airline: { c: string; n: string; sn: string; ne: string }[]
}
