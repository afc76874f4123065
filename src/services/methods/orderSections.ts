import type { PassengerType } from './company'
import type { List } from './List'

/*
 * The lists of an order's detail. `PSOID` and `PassengerInfoID` are GUIDs in small letters; other lists hold the same
 * ones in capitals, so that they are compared without regard to case.
 */

/** A flight segment of a ticket, of a change or of a refund. */
export interface TicketTrip {
  PSOID: string
  /** The product order that a change or refund follows. */
  ParentID: string
  /** 1 first ticket, 2 change, 4 refund. */
  PSOTypeID: number
  /** Segments with the same number form one journey. */
  MergeNr: number
  /** 1 is the current version of the segment. */
  Level: number
  SegmentNr: number
  SegmentQty: number
  DirectionSeqNr: number
  Direction: number
  /** 2: part of a connection. */
  FlightTypeID: number
  CustomerDocStatusID: number
  CustomerDocStatusCName: string
  SegmentNrDisplayName: string
  RouteName: string
  IsAllowClose: boolean
  IsChangeAble: boolean
  IsRefundAble: boolean
  IsRefund: boolean
  CreateDate: string
  TakeOffDate: string
  ArrivalDate: string
  OldTakeOffDate?: string
  OldDepartureCityName?: string
  OldArrivalCityName?: string
  DepartureCity: string
  DepartureCityName: string
  DepartureAirport: string
  DepartureAirportName: string
  DepartureTerminal: string
  ArrivalCity: string
  ArrivalCityName: string
  ArrivalAirport: string
  ArrivalAirportName: string
  ArrivalAirportEName: string
  ArrivalTerminal: string
  CarrierAirline: string
  CarrierAirlineName: string
  MarketingAirline: string
  /** Digits only. */
  FlightNr: string
  AirEquipmentType: string
  CabinClass: string
  CabinCode: string
  /** "2小时5分" */
  ElapsedTime: string
  /** The rules of the fare. */
  EI: string
  RefundOtherFee: number
}

/** One traveller's ticket for one segment. */
export interface PassengerTicketNumber {
  PSOShortNr: string
  PSOID: string
  PSOTypeID: number
  PassengerInfoID: string
  TicketDetailID: string
  TicketNrDisplay: string
  PNR: string
  Level: number
  MergeNr: number
  /** The segment's `SegmentNr`. */
  Segments: number
  StatusID: number
  GDSCode: string
  InternalVendorCode: string
  MiddleVendorCode: string
}

/** The fare of a segment for one kind of traveller; negative in a refund. */
export interface LegFee {
  MergeNr: number
  Level: number
  SegmentNr: number
  FlightTypeID: number
  PSOTypeID: number
  PassengerTypeCode: PassengerType
  PassengerQty: number
  TicketPrice: number
  Tax: number
  OtherFee: number
  ExtraFee?: number
  TicketChangeFee: number
  RefundTicketFee: number
  TotalAmount: number
  VendorTicketPrice: number
  VendorTax: number
  VendorOtherFee: number
  Discount: number
  CurrencyID: number
}

/** A leg of a train ticket. */
export interface TrainTrip {
  PSOID: string
  ParentID: string
  JournalID: string
  PSOTypeID: number
  SegmentNr: number
  SegmentQty: number
  CustomerDocStatusID: number
  IsAllowClose: boolean
  IsChangeAble: boolean
  IsRefundAble: boolean
  IsRefund: boolean
  TrainNr: string
  CabinClass: string
  CabinCode: string
  DepartureCity: string
  DepartureTrainStationCode: string
  DepartureTrainStationName: string
  ArrivalCity: string
  ArrivalTrainStationCode: string
  ArrivalTrainStationName: string
  DepartureDate: string
  ArrivalDate: string
  CreateDate: string
  TicketPrice: number
}

interface TrainAmounts {
  TicketPrice: number
  /** Service fee and the fee for buying without verification. */
  OtherFee: number
  ExtraFee: number
  TicketChangeFee: number
  TotalAmount: number
  PassengerQty: number
  RefundTicketFee: number
  RefundTotalAmount: number
}

export interface TrainFee extends TrainAmounts {
  JournalID: string
  Tax: number
  RefundQty: number
}

/** One traveller on one leg. */
export interface TrainPassenger extends TrainAmounts {
  PSOID: string
  PSOShortNr: string
  PassengerInfoID: string
  /** The leg's `JournalID`. */
  MergeJournalID: string
  PSOTypeID: number
  SegmentNr: number
  OriginalSegmentNr: number
  CustomerDocStatusID: number
  CustomerDocStatusName: string
  /** Coach and seat. */
  PassengerCabinCode: string
  PassengerSeat: string
  PassengerCabinClass: string
  Wicket: string
  TicketNrDisplay: string
  PNR: string
  IsActive: boolean
  IsRefund: boolean
  IsAllowClose: boolean
  IsChangeAble: boolean
  IsRefundAble: boolean
}

export interface HotelRoom {
  PSOID: string
  HotelCode: string
  CustomerDocStatusID: number
  HotelCName: string
  HotelAddress: string
  HotelTel: string
  Intro: string
  EI: string
  /** "YYYY-MM-DDTHH:mm:ss" */
  CheckInDate: string
  CheckOutDate: string
  ArriveInDate?: string
}

export interface HotelRoomFee {
  HotelDetailID: string
  PSOID: string
  RoomTypeName: string
  DisplayPassengerName: string
  IsWindow: string
  RoomNr: number
  ADTQty: number
  CHDQty: number
  BreakfastQty: number
  /** The price for one night. */
  RoomPrice: number
  /** The fee for the whole stay. */
  ServiceFee: number
  Tax: number
}

export interface OrderTraveller {
  ID: string
  PassengerName: string
  PassengerNameMIText: string
  PassengerCode: string
  PassengerTypeCode: PassengerType
  Sex: number
  Birthday: string
  Nation: string
  CertTypeCode: string
  CertNr: string
  CertNrMIText: string
  CertIssue: string
  IDTypeCode: string
  ContactMobile: string
  ContactMobileMIText: string
  EMail: string
}

export interface Rental {
  PSOID: string
  PickUpDate: string
  ReturnDate?: string
  PickUpLocation: string
  ReturnLocation: string
  BrandName: string
  /** In metres. */
  ActualDistance?: number
  EstimateDistance?: number
}

/** An insured traveller; `Content` ends in their name. */
export interface OrderInsurance {
  PassengerInfoID: string
  InsuranceCompanyName: string
  InsuranceCompanyCode: string
  ProductName: string
  InsurancePlanName: string
  Content: string
  CustomerDocStatusCName: string
  EffectiveStart: string
  EffectiveEnd: string
}

/** The lists of an order; each is there, if need be empty. */
export interface OrderSections {
  TicketTrip: List<TicketTrip>
  PassengerTicketNumber: List<PassengerTicketNumber>
  LegFee: List<LegFee>
  TransitDetail: List<{ MergeNr: number; Level: number; SegmentNr: number; ArrivalAirport: string }>
  TrainTrip: List<TrainTrip>
  TrainPassenger: List<TrainPassenger>
  TrainFee: List<TrainFee>
  HotelRoom: List<HotelRoom>
  HotelRoomFee: List<HotelRoomFee>
  HotelPassenger: List<{ PassengerInfoID: string; HotelDetailID: string }>
  HotelDayFee: List<{ PSOID: string; RoomTypeName: string; TotalAmount: number }>
  Rental: List<Rental>
  RentalFee: List<{ TotalAmount: number; RentalFeeDetails: List<{ FeeName: string; Fee: number }> }>
  Insurance: List<OrderInsurance>
  InsuranceFee: List<{ TotalAmount: number; UnitPrice: number }>
  InsuranceTrip: List<{ PassengerInfoID: string; Amount: number }>
  Travle: List<{ TotalAmount: number; UnitPrice: number; ExtraFee: number }>
  Passenger: List<OrderTraveller>
  ExtraFeeItem: List<{ Amount: number }>
}
