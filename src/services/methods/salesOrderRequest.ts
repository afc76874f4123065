import type { PassengerType } from './company'
import type { FareTax } from './flights'
import type { List } from './List'

/** What a booking posts: one order, with a product order for each thing that is booked. */
export interface SalesOrderAddRequest {
  SaleOrder: SaleOrder
  IsUsePSOAssign?: true
  SalesPerson?: string
  IsBook?: true
  IsAsynch?: false
}

/**
 * The head of an order. Its amounts mean something else for each product: what the order costs is said by its product
 * orders.
 */
export interface SaleOrder {
  BookerID: string
  BookerName: string
  CustCompanyCode?: string
  CompanyCode: string
  /** The paying company of the business-trip application. */
  PayCompanyCode?: string | null
  /** The application's number. */
  RecordID?: string | null
  /** 0 no approval needed, 13 none applies, 25 needed. */
  CustomerApproveStatusID: 0 | 13 | 25
  /** ISO 8601 with the offset from UTC, to the second. */
  OrderDate?: string
  TotalAmount: number
  Remark?: string
  CustContactInfo?: OrderContact | null
  Passengers?: (SaleOrderPassenger | ContactPassenger)[]
  ProductSalesOrders?: ProductSalesOrder[]
  SalesOrderRawData: {
    LatestStatusID: number
    /** For trains the number and the journey of the application, for cars the id of the estimate. */
    CustomerSONr?: string
    CustomerPSONr?: string | null
    CreateDate?: string
    SourceTypeID?: number
  }
  SalesOrderMessages?: { Action: 1; MessageTypeID: number; OperationID: string }[]
  /** How a travel product is sold: 1 plain, 2 flash sale, 3 group, 4 presale. */
  SaleModeID?: 1 | 2 | 3 | 4
  BookingOrderNr?: string
  TeamTicketNr?: string

  IsWait?: false
  OfficeCode: string
  StaffCode: string
  UserCode: string
  OwnerUserCode?: string
  SourceTypeID: number
  CurrencyID?: 4
  LastesDocStatusID?: 9
  LatestDocStatusID?: number
  PaymentMethodID?: number
  SettlementTypeID?: number
  ContactPerson?: string | null
  ContactMobile?: string | null
  ContactEmail?: string | null
  Memo?: null
  SalesOrderAdvanceReceipts?: null
  SalesOrderTags?: null
  Watcher?: null
}

export interface OrderContact {
  ContactPerson: string
  ContactMobile: string
  ContactEmail?: string | null
  ContactTel?: string
  ContactSex?: string
}

export interface SaleOrderPassenger {
  /** Absent for a traveller who was typed in. */
  PassengerCode?: string
  /** Chinese with an identity card, else "family name/given name". */
  PassengerName: string
  CertTypeCode?: string
  CertNr?: string | null
  CertValid?: string | null
  Birthday?: string | null
  Sex?: number | string
  ContactMobile?: string | null
  PassengerTypeCode: PassengerType
  /** The number by which product orders name the traveller; without it they count the place in the list. */
  Index?: number
  Nation?: string
  DepartmentCode?: string
  DepartmentCName?: string
  CompanyCode?: string
  CompanyCName?: string
}

/** The contact of a travel product, who is named as its traveller. */
export interface ContactPassenger extends Partial<SaleOrderPassenger> {
  PassengerIndex: 0
  PassengerName: string
  Email: string
}

export interface ProductSalesOrder {
  /** An id made by the client, by which an insurance names its flight or train. */
  ID?: string
  Action?: number
  ProductCategoryID: number
  SubProductCategoryID?: number
  /** 2 change, 4 refund, 6 added to a booking; absent on a first order. */
  PSOTypeID?: 2 | 4 | 6
  /** 5: a train ticket that the system keeps trying for. */
  BusinessModeID?: number
  CustomerDocStatusID: number
  CustomerApproveStatusID?: 0 | 13 | 25
  /** With the settlement type: 1/11 now, 1/12 digital yuan, 1/8 cash account, 5/11 monthly, 5/9 authorised. */
  PaymentMethodID: number
  SettlementTypeID: number
  TotalAmount: number
  /** The part that the company bears, and the part that is left to the traveller. */
  PublicAmount?: number
  PrivateAmount?: number
  TravelNatureCode?: 'Public' | 'Private'
  TravelPurpose?: string | null
  CustomerPSONr?: string | null
  PSOTicket?: PSOTicket
  PSOPassengers?: PSOPassenger[] | null
  /** The coupons and the cost centres stand on the first product order only and count for the whole order. */
  SalesOrderAdvanceCashCoupons?: SalesOrderAdvanceCashCoupon[]
  PSOCostCenters?: PSOCostCenter[]
  PSORelated?: PSORelated
  PSOMessage?: { Action: 1; Content: string; MessageTypeID: number }
  InvoluntaryIdentifier?: boolean
  /** The price check, or the trains, days and seats to keep trying for, as JSON text. */
  PSOPurchaseOrder?: {
    Action?: 1
    RawData?: string | null
    ReturnRawData?: string
    FomartType?: 1
    FileVersion?: 4
    VPriceVersion?: 0
  }
  PSOQuotePrices?: PSOQuotePrice[] | null
  PSOExtraFeeItems?: { ExtraFeeItemID: number; ExtraFeeItemDisplayName: string; Amount: number }[]
  PlatformInfo?: { PlatformID: 1; PlatformUserName: string; PlatformPassword: string }

  AirTicket?: AirTicketPart
  Insurance?: InsurancePart
  Train?: TrainPart
  Hotel?: HotelPart
  RentCar?: { PSOCarRentals: PSOCarRental[] }
  TravelProduct?: { PSOTravelProducts: PSOTravelProduct[] }

  /** The supplier's price key; flights spell it `FQKEY`, insurances `FQKey`. */
  FQKEY?: string
  FQKey?: string
  PriceSource?: string
  PriceSourceRawData?: string
  PriceRecord?: string
  PNR?: string
  PCCNr?: string
  GDSCode?: string
  OriginalVendorCode?: string
  BigCustomerCode?: string | null
  CompanyCode: string
  StaffCode?: string
  UserCode?: string
  OwnerUserCode?: string
  UserNr?: string
  AutoFlowNr?: string
  FlowRouteNr?: string
  CheckCustomerDocStatus?: string
  TransferOrderFormulaID?: string
  TransferOrderFormulaNr?: string
  ServerCacheID?: string
  InternalVendorInfo?: { VendorTotalAmount: number | null; VendorCurrencyID: 4; InternalVendorCode: string }
  MiddleVendorInfo?: { MiddleVendorTotalAmount: number | null; MiddleVendorCurrencyID: 4; MiddleVendorCode?: string }
  VendorTotalAmount?: number | null
  VendorCurrencyID?: 4
  MiddleVendorTotalAmount?: number | null
  MiddleVendorCurrencyID?: 4
  ReceivedAmount?: 0
  BalanceAmount?: 0
  CashCouponAmount?: 0
  ExpenseAmount?: number
  CurrencyID: 4
  LatestDocStatusID?: number
  LatestOperationStatusID?: number
  CreateDate?: string
  PreBookingDay?: number | null
  DeliveryMethodID?: number | null
  DeliveryAddress?: string | null
  ContactInfo?: { PassengerIndex: number } | OrderContact
  PSORawData?: { OTAgentRebates: { DisplayType: string; Percentage?: number; CurrencyID: '4' }[] }
  IsApprove?: false
  IsProxyNote?: false
  IsSettlementNote?: false
  IsAllowClose?: false
  IsServiceItem?: false

  // These keys are expected by the order system, but their values stand elsewhere.
  IP?: null
  IsAllowCustomerApprove?: null
  IsContrPolicy?: null
  ContrReason?: null
  ContrContent?: null
  Discount?: null
  CustomerRefundAmount?: null
  ReschedulingTicketAmount?: null
  ReschedulingIntro?: null
  CostCenterID?: null
  CostCenterInfo?: null
  TicketPrice?: null
  Tax?: null
  PSOInsurance?: null
  InsuranceDetails?: null
  InsuranceExpenses?: null
  PSOTravelProducts?: null
  SalesOrderAdvanceCashCoupon?: null
  /** Changes have the two lists here as well as in `AirTicket`. */
  TicketExpenses?: TicketExpense[] | null
  TicketDetails?: TicketDetail[]
  PSOHotel?: PSOHotel
  HotelDetails?: HotelRoomDetail[]
  HotelExpenses?: HotelExpense[]
}

/** Policy, cost centre and time limits of a product order. */
export interface PSOTicket {
  Action?: 1
  TravelPolicyID?: number | null
  CostCenterID?: number | null
  CostCenterInfo?: string | null
  /** 1 one way, 2 there and back, 3 several legs. */
  JourneyType?: 1 | 2 | 3 | null
  IsContrPolicy?: boolean | null
  ContrReason?: string | null
  ContrContent?: string | null
  BookReason?: string | null
  EI?: string | null
  PaymentTimeLimit?: string | null
  TicketTimeLimit?: string | null
  RefundTicketTimeLimit?: string | null
  CoreFareid?: null
  CustomerCode?: null
}

export interface PSOPassenger {
  Action?: 1
  PassengerIndex: number
  /** The id by which a refund names the traveller of the order. */
  PassengerInfoID?: string
  TicketNrDisplay?: string
  SettlementCode?: string
  StatusID?: number
}

export interface SalesOrderAdvanceCashCoupon {
  CurrencyID: 4
  CashCouponNr: string
  ShareCode?: string
  CashCouponAmount: number
  CashCouponPrice: number
  OwnerTypeID?: 2
}

/** A cost centre's share of an order. */
export interface PSOCostCenter {
  CostCenterID: number | null
  CostCenterInfo: string | null
  CurrencyID: 4
  Amount: number | null
  Percentage: number | null
  /** From 1. */
  SeqNr: number | null
  /** Sent with the lines that the user has entered; nobody reads it. */
  IsBlur?: true
}

export interface PSORelated {
  Action: 1
  /** The product order that this one follows. */
  OriginalID: string
  DerivativeID?: string | null
  SeqNr?: null
}

export interface AirTicketPart {
  TicketDetails: TicketDetail[]
  TicketExpenses: TicketExpense[]
  ServiceItemFees?: { Amount: number }[]
}

/** A flight segment. */
export interface TicketDetail {
  Action: 1
  SegmentNr: number
  SegmentQty: number
  /** The place of the segment's flight in the booking, and the segment's own place in that flight, both from 1. */
  Direction: number
  DirectionSeqNr?: number
  /** 2: the flight has a connection. */
  FlightTypeID: number
  OriginDate: string
  MarketingAirline: string
  FlightNr: string
  CarrierAirline?: string
  CarrierFlightNr?: string
  CabinClass: string
  CabinCode: string
  DepartureCity?: string
  DepartureAirport: string
  DepartureTerminal?: string
  TakeOffDate: string
  ArrivalCity?: string
  ArrivalAirport: string
  ArrivalTerminal?: string
  ArrivalDate: string
  AirEquipmentType?: string
  /** "2:5:00" */
  ElapsedTime?: string
  ElapsedMimutes?: number | string
  Stopover?: number
  FlightStopovers?: { ArrivalAirport: string }[] | null
  TicktPrice?: number
  Tax?: number
  CurrencyID: number
  Availability?: string
  FQKey?: string
  PCC?: string
  AgencyRay?: string
  AgencyCode?: string
  OriginalVendorCode?: string
  Key?: string
  Pricings?: unknown[]
  /** A change of tickets keeps the chosen fare here, and what it was verified with. */
  selectedCabin?: unknown
  RawData?: string
  ReturnRawData?: string
  PSOID?: string
  RouteName?: string
  DisplayOrder?: number
}

/** The price of one kind of traveller. */
export interface TicketExpense {
  Action: 1
  PassengerTypeCode: PassengerType
  TicketPrice: number
  Tax: number
  OtherFee: number
  ExtraFee: number
  RefundTicketFee: number
  TicketChangeFee?: number
  PassengerQty: number
  TotalAmount: number
  CurrencyID: number
  DisplayOrder?: 0
  /** The taxes; abroad they stay as the fare has them. */
  TicketExpenseDetails?: List<{ Amount: number; CurrencyID: 4; TaxTypeCode: string } | FareTax>
  VendorExpenseID?: null
  VendorTicketPrice?: number
  VendorTax?: number
  VendorOtherFee?: number
  VendorExtraFee?: number
  VendorTotalAmount?: number
  VendorCurrencyID?: 4
  OTVendorExpenseID?: null
  OTVendorTicketPrice?: number
  OTVendorTax?: number
  OTVendorOtherFee?: number
  OTVendorExtraFee?: number
  OTVendorTotalAmount?: number
  OTVendorCurrencyID?: 4
}

export interface PSOQuotePrice {
  Action: 1
  DisplayType: string
  MarketPrice?: number
  Discount?: number
  RebatePercentage?: number
  AfterRebatePercentage?: number
  TicketPrice: number
  FullTickPrice: number
  EconomizeAmount?: null
  CurrencyID: number
  Tax?: number
  OutTicketFee?: number
  TicketChangeFee?: number
  RefundTicketFee?: number
}

export interface InsurancePart {
  PSOInsurance: {
    PassengerIndex?: 0
    EffectiveStart: string
    EffectiveEnd: string
    ProductCode: string
    ProductName: string
    InsurancePlanCode: string
    InsurancePlanName: string
    InsuranceCompanyCode: string
    InsuranceCompanyName?: string
    AdultPrice: number
    ChildPrice?: number
    VendorInsuranceProductCode: string
    VendorInsurancePlanCode: string
    [more: string]: unknown
  }
  InsuranceDetails: {
    PassengerIndex: number
    DisplayOrder: 0
    /** The flights or the train that are insured. */
    InsuranceFlightDetails: { Amount: number; FlightNr: string; TakeOffDate: string; [more: string]: unknown }[]
  }[]
  InsuranceExpenses: {
    PassengerTypeCode: PassengerType
    UnitPrice: number
    Qty: number
    TotalAmount: number
    CurrencyID: 4
    DisplayOrder: 0
    OtherFee?: 0
    /** Absent, and the totals null, where the insurer names no price for children. */
    VendorUnitPrice?: number
    VendorExtraFee: 0
    VendorTotalAmount: number | null
    OTVendorUnitPrice?: number
    OTVendorExtraFee: 0
    OTVendorTotalAmount: number | null
  }[]
}

export interface TrainPart {
  /** Absent for a journey with a change of trains. */
  PSOTrain?: { CabinClass: string; ProductCode: string; ArrivalDate: string; [more: string]: unknown }
  /** The trains: two for a journey with a change. */
  TrainDetails: PSOTrainDetail[]
  /** The prices: a single line for all travellers. */
  TrainExpenses: TrainExpense[]
}

export interface PSOTrainDetail {
  RouteName: string
  SegmentNr: number
  SegmentQty: number
  OriginDate: string
  TrainNr: string
  CabinClass: string
  /** The seats or berths asked for, such as "1A1C". */
  Seat?: string
  DepartureCity: string
  DepartureTrainStationCode: string
  DepartureTrainStationName: string
  DepartureDate: string
  ArrivalCity: string
  ArrivalTrainStationCode: string
  ArrivalTrainStationName: string
  ArrivalDate: string
  /** In minutes. */
  ElapsedTime: number | string
  Direction: 1
  DisplayOrder: 0
  TicketPrice: number
  [unfilled: string]: unknown
}

export interface TrainExpense {
  PassengerTypeCode: PassengerType
  TicketPrice: number
  /** The service fee of one traveller. */
  OtherFee: number
  Qty: number
  TotalAmount: number
  CurrencyID: 4
  VendorTotalAmount: number
  [unfilled: string]: unknown
}

export interface HotelPart {
  PSOHotel: PSOHotel
  /** One for each room. */
  HotelDetails: HotelRoomDetail[]
  HotelExpenses: HotelExpense[]
}

export interface PSOHotel {
  CityCode: string
  CityName: string
  HotelCode: string
  HotelCName: string
  HotelEName?: string
  CheckInDate: string
  CheckOutDate: string
  /** The day of arrival of guests who come after midnight. */
  ArriveInDate: string | null
  HotelStar?: string
  HotelAddress?: string
  HotelTel?: string
  HotelFax?: string
  Intro?: string
  HotelRoomTypes: {
    RoomTypeCode: string
    RoomTypeName: string
    RoomQty: number
    DayQty: number
    RoomPrice: number
    TotalAmount: number
    /** The guests of each room. */
    RoomPassengers: { RoomNr: string; HotelPassengers: { PassengerName: string; [more: string]: unknown }[] }[]
    [more: string]: unknown
  }[]
  [more: string]: unknown
}

export interface HotelRoomDetail {
  RoomTypeCode: string
  RoomTypeName: string
  BreakfastQty: number
  /** The names of the room's guests, joined by commas. */
  DisplayPassengerName: string
  IsWindow?: string
  ADTQty: number
  CHDQty: number
  /** One for each night. */
  HotelSubDetails: {
    InDate: string
    RoomPrice: number
    ServiceFee: number
    TotalAmount: number
    [more: string]: unknown
  }[]
  HotelPassengerDetails: { PassengerIndex: number; [more: string]: unknown }[]
  [more: string]: unknown
}

export interface HotelExpense {
  RoomTypeName: string
  RoomQty: number
  DayQty: number
  /** For the whole stay. */
  RoomPrice: number
  TotalAmount: number
  [more: string]: unknown
}

/** One of the offers that are called for a ride; a driver takes one of them. */
export interface PSOCarRental {
  BrandName: string
  /** The supplier's mark of the price. */
  ExpenseCode: string
  NumberOfPeople?: number
  PickUpModeID: 2
  PickUpDate: string
  PickUpCityCode: string
  PickUpLocation: string
  ReturnCityCode: string
  ReturnLocation: string
  UnitPrice: number
  UseCarTypeID: 1
  ProductName: string
  CarRentalExpenses: { Qty: number; UnitPrice: number; TotalAmount: number; CurrencyID: 4; ExtraFee: 0 }[]
  CarRentalDetails: { PassengerIndex: number }[]
}

/** One unit of a travel product's package. */
export interface PSOTravelProduct {
  ProductName: string
  ProductCode: string
  ProductTypeID: 1
  StartDate: string
  EndDate: string
  PPSalesUnitCode: string
  PPSalesUnitDisplayName: string
  SKUnitCode: string
  PPSalesCollectionDisplayName?: string
  Remark?: string
  PassengerInfoOption?: number | ''
  PUnitCode?: string
  TravelProductDetails: { PassengerIndex: number; Status: -1 }[]
  /** The base prices of the unit. Each has the courier's fee in it. */
  TravelProductExpenses: {
    CurrencyID: 4
    Qty: number
    UnitPrice: number
    TotalAmount: number
    ExtraFee?: number
    VendorUnitPrice: number
    VendorTotalAmount: number
    OTVendorUnitPrice: number
    OTVendorTotalAmount: number
  }[]
}

/** Adds a product order to an order: a change, a refund or a difference in price. */
export interface SalesOrderUpdateRequest {
  Action?: 0
  OriginalSOShortNr?: string
  OriginalPSOShortNr: string
  ProductSalesOrders: (Omit<ProductSalesOrder, 'CurrencyID'> & {
    CurrencyID: number
    PSOShortNr?: string
    SalesOrderID?: string
    DiscountCode?: number | string
  })[]
  IsBook?: boolean
  IsAsynch?: boolean
  IsRecordFlow?: boolean
}

/** What a presale purchase costs on top when it is used on a certain day. */
export interface PriceDifferenceRequest {
  OriginalPSOShortNr: string
  ProductSalesOrders: (Omit<ProductSalesOrder, 'CompanyCode' | 'InternalVendorInfo' | 'TravelProduct'> & {
    Intro: string
    DisplayName: string
    InternalVendorInfo: { VendorTotalAmount: number; VendorCurrencyID: 4 }
    TravelProduct: {
      PSOTravelProducts: {
        StartDate: string
        TravelProductExpenses: { Action: 1; Qty: number; UnitPrice: number }[]
        TravelProductDetail: { PSOID: string; PassengerIndex: number; StatusID: -1 }[]
      }[]
    }
  })[]
}
