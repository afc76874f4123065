import type { PassengerType } from './company'
import type { List } from './List'
import type { PSOQuotePrice, TicketExpense } from './salesOrderRequest'

/** The older record of an order, from which changes start. */
export interface Trade {
  TradeID: string
  InnerID: { ID: string }
  BookerID: string
  BookerName: string
  BookerCompanyCode: string
  BookerCompanyName: string
  BookerDepartmentCode: string
  BookerDepartmentName: string
  CustCompanyCode: string
  StaffCode: string
  /** The adviser who looks after the order. */
  UserCode: string
  StatusID: number
  StatusName: string
  CreateTime: string
  TotalAmount: number
  BalanceAmount: number
  CashCouponAmount: number
  CurrencyID: number
  IsPayable: boolean
  PaymentMethodID: number
  SettlementTypeID: number
  /** The application's number. */
  RecordID?: string | null
  Remark: string
  ContactPerson: string
  ContactMobile: string
  ContactEmail: string
  /** 1 plain, 2 flash sale, 3 group, 4 presale. */
  SaleModeID: number
  BookingOrderNr?: string
  BookingOrder?: { LatestStatusID: number; TeamBuyPersonQty: number }
  /** 1 and 5: a day can be reserved for what a presale has sold. */
  BookingStatus?: number
  /** The present time by the backend's clock. */
  Timestamp: string
  Orders: TradeOrder[]
}

export interface TradeOrder {
  /** The product order's number. */
  OrderID: string
  InnerID: { ID: string }
  /** The product category. */
  OrderType: number
  SubOrderType: number
  /** 1 first, 2 change, 4 refund, 6 added. */
  PSOTypeID: number
  StatusID: number
  StatusName: string
  Intro: string
  CreateTime: string
  TotalAmount: number
  PaymentTimeLimit?: string
  TravelNatureCode: string
  TravelPurpose: string
  CostCenterID: number | null
  CostCenterInfo: string
  IsContrPolicy: boolean
  ContrReason?: string
  GDSCode: string
  PCCNr: string
  PNR: string
  MiddleVendorCode: string
  OriginalVendorCode: string
  FQKEY: string
  TransferOrderFormulaID?: string
  TransferOrderFormulaNr?: string
  QuotePrices: List<PSOQuotePrice>
  Passengers: List<TradePassenger>
  PSOPassengers: List<{ PassengerInfoID: string; PassengerIndex: number }>
  Ticket?: {
    PNR: string
    AirPNR: string
    Rule: string | null
    Expenses: List<TicketExpense>
    Policy?: unknown
    /** The trip by directions. The direction of a connection has two flights. */
    Segments: TradeSegment[]
  }
  EurailP2P?: {
    OriginalVendorOrderID: string
    MiddleVendorOrderID: string
    Segments: List<{ Trains: List<TradeTrain> }>
  }
  RentCar?: { Details: List<TradeDriver> }
  Travel?: { Details: List<{ StartDate: string; EndDate: string }> }
  PlatformInfo?: { PlatformUserName: string; PlatformPassword: string }
}

export interface TradePassenger {
  ID: string
  Name: string
  Type: PassengerType
  PassengerCode: string
  PersonCode: string
  Birthday: string
  CertType: string
  CertNr: string
  TicketNr: string
}

interface NamedCity {
  CityCode: string
  CityName: string
}

export interface TradeSegment {
  ID?: string
  DepartureCity: NamedCity
  ArrivalCity: NamedCity
  DepartureDate: string
  Flights: {
    DepartureAirport: { AirportCode: string }
    ArrivalAirport: { AirportCode: string }
    DepartureTime: string
    ArrivalTime: string
    MarketingAirline: { Code: string }
    CarrierAirline: { Code: string }
    FlightNumber: string
    /** The booking class, and the cabin that it belongs to: Y, P, C or F. */
    Cabin: string
    CabinLevel?: string
    Equipment: string
    DepartureTerminal?: string
    ArrivalTerminal?: string
    /** In minutes. */
    ElapsedTime?: number
    FlightStopovers?: List<{ ArrivalAirport: string }>
  }[]
}

interface TradeStation extends NamedCity {
  StationCode: string
  StationName: string
}

export interface TradeTrain {
  TrainNumber: string
  TicketPrice: number
  /** The seat class by name. */
  CabinLevel: string
  DepartureTime: string
  ArrivalTime: string
  /** In minutes. */
  ElapsedTime: number
  DepartureStation: TradeStation
  ArrivalStation: TradeStation
}

export interface TradeDriver {
  DriverName: string
  DriverContactMobile: string
  LicensePlate: string
  Spec: string
  GradeScore: number
}
