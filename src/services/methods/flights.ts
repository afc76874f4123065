import type { List } from './List'
import type { CabinType } from './policy'

/** An airport with its city, as flights name it. */
export interface FlightPlace {
  airportCode: string
  airportNameCn: string
  airportNameEn: string
  cityCode: string
  cityIataCode: string
  cityNameCn: string
  cityNameEn: string
  countryCode: string
  countryNameCn: string
  countryNameEn: string
  continentCode: string
  continentNameCn: string
  /** Hours from UTC. */
  timeZone: string
}

/** One flight of a segment. Dates are "YYYY-MM-DD HH:mm:ss", local to the airport. */
export interface FlightLeg {
  DepartureInfo: FlightPlace
  ArrivalInfo: FlightPlace
  Departure: string
  Arrival: string
  DepartureDate: string
  ArrivalDate: string
  DepartureTerminal: string
  ArrivalTerminal: string
  MarketingAirline: string
  MarketingAirlineName: string
  /** The code of the operating airline may stand in this field or in the next. */
  OperatingAirline: string
  OperatingAirlineCode: string
  OperatingAirlineName: string
  FlightNumber: string
  Equipment: string
  EquipmentInfo: { label: string } | null
  StopQuantity: number
  StopAirport: string
  StopSites: List<{ AirportInfo?: FlightPlace | null }>
  /** "2h5m". */
  ElapsedTime: string
  /** The cabin class and the booking class of the cheapest fare. */
  Cabin: CabinType
  FlightCOS: string
  Seats: SeatsLeft
}

/** "A" nine or more, "C" none, else the number. */
export type SeatsLeft = string

/** What a search finds for one leg of the trip: a flight, or several with changes between them. */
export interface FlightSegment {
  SegmentCode: string
  Agency: string
  BasePrice: number
  Tax: number
  TotalPrice: number
  Departure: string
  Arrival: string
  DepartureDate: string
  NumberOfStops: number
  Route: string
  TotalMiles: number
  /** "H:M". */
  TotalFlightTime: string
  HasQuickTicket: boolean
  MaxAgencyFee: number
  MaxEncourageFee: number
  MaxBonusPoints: number
  Flights: FlightLeg[]
}

/** A rule of the travel policy that a fare or a choice breaks. */
export interface BreachPolicyItem {
  Id: number
  /** The rule's name in the policy. */
  SysKey: string
  Value: string
  Text?: string
  Name: string
}

export interface FareTax {
  /** "CN" airport fee, "YQ" fuel surcharge. */
  TaxCode: string
  Amount: number
}

/** The price of one passenger. */
export interface FarePricing {
  PassengerType: 'ADT' | 'CHD'
  BasePrice: number
  Tax: number
  TotalPrice: number
  SourceBasePrice: number
  SourceTax: number
  SourceTotalPrice: number
  TicketFee: number
  Commission: number
  SalePrice: number
  NonAgreedPrice: number
  AgencyFee?: number
  EncourageFee?: number
  Taxs: List<FareTax>
}

export interface FareBrand {
  BrandCode: string
  BrandName: string
  BrandCName: string
  BrandIcons: List<string>
  BrandTexts: List<string>
}

/** A fare as the search offers it, for one flight or for the whole trip. */
export interface CabinPrice {
  /** The booking classes of all flights, joined by "+". */
  Cabin: string
  CabinType: CabinType
  CabinTypeName: string
  Agency: string
  AgencyRay: string
  /** The key of the offer, which is sent with every question about it: verification, rules, seats and extras. */
  FQKey: string
  PCC: string
  ABFareId: string
  JourneyCode: string
  BasePrice: number
  Tax: number
  NonAgreedPrice: number
  BasePriceV1: number | null
  BasePriceV2: number | null
  BasePriceV3: number | null
  Seats: SeatsLeft
  /** In tenths of the full fare. */
  DiscountRate: number
  /** The company's agreement with the airline; empty without one. */
  BigCustomerCode: string
  IsConformPolicy: boolean
  BreachPolicies: List<BreachPolicyItem>
  /** Whether this is a full economy fare for which the policy wants a reason. */
  BookingYcabin: boolean
  PromotionEventTitle: string
  /** One value for each leg, separated by "|": yuan or a text, "-1" none, "-2" no refund or change. */
  BriefRule: { Change: string; Refund: string; Baggage: string }
  SegmentFlightCabins: List<{
    SegmentCode: string
    Penalty: { Changeable: string; Refundable: string; Baggage: string; Remark: string }
    Brand: FareBrand | null
  }>
  TicketPricings: FarePricing[]
  /** For the change of a ticket: the whole amount, the fee, and the difference of the fares. */
  ReissueAmt?: number
  ReissueFee?: number
  DifferFare?: number
}

export interface FlightRouting {
  /** City codes. */
  Departure: string
  Arrival: string
  DepartureDate: string
  DepartureType: 1
  ArrivalType: 1
}

export interface FlightSearch {
  /** Domestic or international. */
  Type: 'B' | 'A'
  /** Null stands for all cabins. */
  BerthType: CabinType | null
  IsOnBusiness: boolean
  Routings: FlightRouting[]
  OfficeIds: string[]
  Passengers: { PassengerType: 'ADT'; MemberCards: null }[]
  IsBrand: boolean
  /** The person code of the first traveller. */
  User: { UserCode: string | null }
  OnlyDirectFlight?: boolean
  /** 0: direct flights only. */
  TransferTimes?: number
  Airlines?: string[]
}

/** What is asked when an issued ticket shall be changed. */
export interface ReshopRequest {
  Agency: string
  PCC: string
  PNRNumber: string
  AgencyRay: string
  AirlinePNRNumber: ''
  OrderNumber: string
  OfficeId: string
  BerthType: null
  Type: 'B' | 'A'
  IsQueryAirport: true
  IsQueryEquipment: true
  IsQueryAirline: true
  IsQueryRule: true
  Currency: 'CNY'
  OnlyDirectFlight?: boolean
  CodeShare: false
  LowestOrAll: 'A'
  Language: 'ZH-CN'
  IsInvoluntary: boolean
  Segments: {
    IsChange: true
    ChangeDepartureDate?: string
    Legs: {
      FlightID: string
      Departure: string
      Arrival: string
      DepartureDate: string
      ArrivalDate: string
      Airline: string
      FlightNumber: string
      Cabin: string
      Equipment: string
      OpAirline: string
    }[]
  }[]
  Passengers: { OriginalTicketNumber: string; FirstName: string; FamilyName: string; PassengerType: string }[]
  User?: { UserCode: string }
}

/** Which rows of a search job are wanted. An empty list does not narrow them; some keys are misspelt by the backend. */
export interface SegmentQuery {
  JobId: string
  /** The segments chosen on earlier legs of the job. */
  SelectedSegmentCodes: string[]
  /** "HH:mm" each. */
  DepatureTimeRanges: { Start: string; End: string }[]
  ArrivalTimeRanges: { Start: string; End: string }[]
  Airlines: string[]
  Agencies: string[]
  DepatureAirports?: string[]
  ArrivalAirports?: string[]
  AircraftLabels?: string[]
  PageSize: number
  /** From 1. */
  PageNum: number
  OrderBy: 'Price' | 'DepatureTime' | 'TransferTimes'
  IsDes: boolean
  /** Whether prices include taxes, in the rows and in their order. */
  IsTax: boolean
}

export interface SegmentPage {
  /** False while the search goes on. */
  IsFinish?: boolean
  PageCount?: number
  SearchMsg?: string
  Segments: List<FlightSegment>
  AllAirlines: List<{ Code: string; Name: string }>
  AllDepatureAirports: List<{ Code: string; CName: string }>
  AllArrivalAirports: List<{ Code: string; CName: string }>
  AllAircraftLabels: List<string>
  AllAgencies: List<string>
  /** The rules of the traveller's policy that a choice in the list can break. */
  policy: List<BreachPolicyItem>
}

/** One flight as verification, seat map and extras name it. */
export interface AskedLeg {
  ArrivalDate: string
  Departure: string
  Arrival: string
  Airline: string
  FlightNumber: string
  OpAirline: string | null
  DepartureDate: string
  Equipment: string
  Cabin: string
  OpFltno: string | null
}

export interface PriceVerification {
  ABFareId: string | null
  IsVerifyCabin: true
  AgencyRay?: string
  BigCustomerCode?: string
  FQKey: string
  Currency: 'CNY'
  JourneyCode: string | null
  IsVerifyPricing: true
  PlatingCarrier: string
  Segments: { Legs: AskedLeg[] }[]
  OfficeIds: string[]
  IsBestBuy: false
  Agency: string
  AdultQty: number
  ChildQty: number
  IsVerifyRule: false
}

export interface VerifiedTicket {
  TicketFee: number
  /** The commission, with its sign turned. */
  RmkCms: number
  Total: number
  SalePrice: number
  BasePrice: number
  SourceBasePrice: number
  SourceTax: number
  SourceTotalPrice: number
  Tax: number
  Taxs: List<FareTax>
  EncourageFee?: number
}

export interface VerifiedPrice {
  /** The key with which the flights are booked. */
  FQKey: string
  Segments: List<{
    Legs: {
      Airline: string
      Departure: string
      Arrival: string
      /** The day and the time, with a "T" between them. */
      DepartureDate: string
      ArrivalDate: string
      FlightNumber: string
      Seats: SeatsLeft
    }[]
  }>
  /** The prices, one for each passenger type and supplier. */
  Pricings: List<{
    PassengerType: 'ADT' | 'CHD'
    Agency: string
    AgencyRay: string
    PCC: string
    Taxs: List<FareTax>
    Tickets: List<VerifiedTicket>
  }>
}

/** The full rules of a domestic fare. */
export interface FareRule {
  /** The parts of the text are separated by "；". */
  Baggage?: string | null
  RefundDetails: List<{ Content: string; AdultFee: number }>
  ChangeDetails: List<{ Content: string; AdultFee: number }>
  /** The airline's own text, HTML. */
  AllContent: string
}

export interface AskedPassenger {
  FirstName?: string
  FamilyName?: string
  PassengerType: string
}

/** A paid extra that an airline offers to one passenger on one flight. */
export interface FlightExtra {
  Name: string
  TypeName: string
  TypeCode: string
  Description: string
  TotalAmount: number
  LegID: string
  ServiceKey: string
}

export interface SeatMapSeat {
  RowNumber: number
  ColumnCode: string
  /** "C" cannot be chosen, "B" taken, anything else free. */
  Status: string
  /** A first "A" marks a seat at the aisle. */
  Characteristics: List<string>
  TotalAmount: number
  PassengerSeatKeys: List<{ SeatKey: string }>
}

export interface SeatMapCompartment {
  FirstRowNumber?: number | null
  LastRowNumber?: number | null
  ColumnCodes?: List<string>
  Seats: List<SeatMapSeat>
}

/** A flight for which an issued ticket can be changed, with its fares: the form in which the client keeps a choice. */
export interface ReshopFlight {
  Key: string
  Departure: FlightPlace
  Arrival: FlightPlace
  DepartureDate: string
  ArrivalDate: string
  MarketingAirline: string
  MarketingAirlineName: string
  FlightNumber: string
  DepartureTerminal: string
  ArrivalTerminal: string
  Equipment: string
  EquipmentInfo: FlightLeg['EquipmentInfo']
  StopQuantity: number
  StopAirport: string
  StopAirportName: string
  AgencyCode: string
  TotalFlightTime: string
  Price: number
  Tax: number
  TotalPrice: number
  Segment: Pick<
    FlightSegment,
    | 'SegmentCode'
    | 'Departure'
    | 'Arrival'
    | 'DepartureDate'
    | 'NumberOfStops'
    | 'TotalFlightTime'
    | 'Route'
    | 'TotalMiles'
  > & { ClassAvail: { Agency: string; Flight: FlightLeg }[] }
  BerthList: List<ReshopFare>
  ABFareId?: string | null
  JourneyCode?: string | null
}

/** A fare of such a flight. It too has the names of a chosen one, not those of a search. */
export interface ReshopFare
  extends Omit<CabinPrice, 'Agency' | 'Cabin' | 'CabinType' | 'CabinTypeName' | 'BreachPolicies' | 'TicketPricings'> {
  AgencyCode: string
  Cabin: CabinType
  CabinName: string
  /** The booking classes of its flights, joined by "+". */
  FlightCOS?: string
  Price: number
  BreachPolicy: List<BreachPolicyItem>
  TicketPricing: List<FarePricing>
}

export interface FlightMethods {
  'QelApi.AirTickets.SimpleAir.Search': { request: FlightSearch; result: { JobId: string } }
  'QelApi.AirTickets.SimpleAir.SimpleAirReshop': { request: ReshopRequest; result: { JobId: string } }
  'QelApi.AirTickets.SimpleAir.GetSegments': { request: SegmentQuery; result: SegmentPage }
  'QelApi.AirTickets.SimpleAir.GetCabinPrices': {
    request: {
      JobId?: string
      SelectedSegmentCodes: string[]
      OrderBy: SegmentQuery['OrderBy']
      IsDes: boolean
      PageSize: number
      PageNum: number
    }
    result: { PageCount?: number; SearchMsg?: string; CabinPrices: List<CabinPrice> }
  }
  /** Asks whether a flight of the list, or one of its fares, breaks a lowest-price rule. */
  'QelApi.AirTickets.SimpleAir.CheckMinPricePolicy': {
    request: { JobId: string; SelectedSegmentCodes?: string[]; FQKey?: string }
    /**
     * `RecommendPirces` is the backend's spelling; a fare goes with the segment that its first `SegmentFlightCabins`
     * names.
     */
    result: { Segments: List<FlightSegment>; RecommendPirces: List<CabinPrice>; BreachPolicies: List<BreachPolicyItem> }
  }
  'QelApi.AirTickets.Shopping.VerifyPriceServing': { request: PriceVerification; result: VerifiedPrice }
  /** What an international change costs, for the agencies that say it only when asked. */
  'QelApi.OpenAPI.Shopping.VerifyAirReshopServing': {
    request: { PNRNumber: string; ChangeFQKey: string; OrderNumber: string; PCC: string; Agency: string }
    result: { ChangeFQKey: string; Details: List<{ ReissueAmt: number; ReissueFee: number; DifferFare: number }> }
  }

  'QelApi.AirTickets.Shopping.GetFareRuleDetailServing': {
    request: {
      Departure: string
      Arrival: string
      FlightNumber: string
      DepartureDate: string
      Airline: string
      /** The fares, one entry for each of their booking classes. */
      Cabins: { Cabin: string; AdultBasePrice: number; ChildBasePrice?: number }[]
    }
    result: { Cabins: List<FareRule> }
  }
  'QelApi.AirTickets.GetFareRule': {
    request: { Agency: string; ABFareIds: string[] }
    result: { Rules: List<{ MinStay: string; MaxStay: string; Change: string; Refund: string; Noshow: string }> }
  }
  'QelApi.AirTickets.Shopping.AirwaysCustomerRuleGetByCarrierCode': {
    request: { CarrierCode: string }
    /** 8 domestic, 9 international; the text is HTML. */
    result: { CustomerRules: List<{ ProductCategoryID: number; Title: string; Content: string }> }
  }
  /** Notices for travellers to a city: entry, customs, weather. */
  'QelApi.AirTickets.GetSituationList': {
    request: { CityCode: string; PageSize: number; PageNo: number }
    /** The notices may stand once more within `Result`. */
    result: SituationList & { Result?: SituationList }
  }

  'QelApi.OpenAPI.Shopping.ServiceListServing': {
    request: {
      PNRNumber: ''
      AirlinePNRNumber: ''
      OrderNumber: ''
      FQKey: string
      Agency: string
      PCC: string
      Passengers: AskedPassenger[]
    }
    result: {
      Passengers: List<AskedPassenger & { ServiceList: List<FlightExtra> }>
      Segments: List<{ Legs: { LegID: string; DepartureName: string; ArrivalName: string }[] }>
    }
  }
  'QelApi.OpenAPI.Shopping.SeatMapsServing': {
    request: {
      Agency: string
      FQKey: string
      PCC: string
      Passengers: AskedPassenger[]
      Segments: { Legs: AskedLeg[] }[]
    }
    result: {
      Segments: List<{
        Legs: {
          DepartureName: string
          ArrivalName: string
          SeatMap?: { CabinCompartments: List<SeatMapCompartment> }
        }[]
      }>
    }
  }

  /** These three go through the shopping proxy. */
  'TicketAir.Shopping.airReShop': { request: ReshopRequest; result: { airSummary: List<ReshopFlight> } }
  'TicketAir.Shopping.searchQelRTGo': {
    /** The whole search condition is sent; these fields decide what is found. */
    request: {
      departures: { cityCode: string }[]
      arrivals: { cityCode: string }[]
      departureDates: string[]
      isPrivate: boolean
      clientCode?: string | null
      Language: string | null
      onlyDirectFlight: boolean
    }
    result: { SessionId: string; JobId: string }
  }
  /**
   * With `Status` 2 the flights have changed and have to be searched again. Any other `Status` but 0 is a refusal,
   * which `Msg` explains.
   */
  'TicketAir.Shopping.searchQelRTBack': {
    request: { SessionId: string; GoSegmentCode?: string; BackSegmentCode?: string }
    result: { Status: number; Msg?: string; JobId?: string }
  }
}

export interface SituationList {
  Situations: List<{ Info_Content: string }>
}
