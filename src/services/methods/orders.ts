import type { PassengerType } from './company'
import type { List } from './List'
import type { OrderSections } from './orderSections'
import type { PriceDifferenceRequest, SalesOrderAddRequest, SalesOrderUpdateRequest } from './salesOrderRequest'
import type { Trade } from './trade'

export type { Trade, TradeOrder } from './trade'

/** What the order system answers to a booking. */
export interface SalesOrderAddResult {
  /** The order's id, by which its approval levels name it. */
  ID: number
  SOShortNr: string
  PSOInfos: List<PSOInfo>
}

/** A product order that was made. */
export interface PSOInfo {
  PSOID: number
  PSOShortNr: string
  /** For a car: the id of the ride. */
  PNR?: string
  BookingStatus?: boolean
  BookingInfo?: string
}

/** What orders are searched by. Every field narrows the search. */
export interface SalesOrderCondition {
  BookerID?: string
  BookerCompanyCode?: string
  /** Several codes are joined by commas. */
  BookerDepartmentCode?: string | null
  /** From 1. */
  PageCount: number
  PageSize: number
  StartDate?: string
  EndDate?: string
  /** A status that stands for a group: 2 awaiting approval, 3 awaiting payment, 11 and 29 finished. */
  CustomerDocStatusID?: number
  PaymentMethodID?: number | null
  /** Only orders under a business-trip application. */
  IsBookableRequestNote?: boolean
  /** Only orders under the application of this number. */
  RecordID?: string
  SOShortNr?: string | null
  PassengerName?: string | null
  BookerName?: string | null
  ProductCategoryID?: number | null
  ProductCategoryName?: string | null
  /** The first field finds orders that wait for this approver, the second those that they have decided. */
  PSOCARPUserCode?: string
  PSOCAAUserCode?: string
  IsAbleInvoice?: boolean
}

/** An order as the lists have it. */
export interface SalesOrder {
  SOShortNr: string
  BookerID: string
  BookerName: string
  /** "YYYY-MM-DDTHH:mm:ss", as all times of the lists. */
  OrderDate: string
  TotalAmount: number
  /** What is still to be paid. */
  BalanceAmount: number
  IsPayable: boolean
  /** 1 now, 5 monthly. */
  PaymentMethodID: number
  CustomerDocStatusCName: string
  LatestDocStatusID?: number
  LatestDocStatusCName: string
  StatusName: string
  SaleModeID?: number
  StaffCode?: string
  ServiceStaff?: { UserCode: string }
  /** The group purchase of a travel product; with status 6 others may still join. */
  BookingOrder?: { BONr: string; LatestStatusID: number; BTBEndDate: string }
  ProductSalesOrders: ProductOrderSummary[]
  /** The product orders that can be invoiced. */
  CompletedProductSalesOrders?: List<ProductOrderSummary>
}

export interface ProductOrderSummary {
  ID: number
  /** A "." and a number mark a change or refund that followed. */
  PSOShortNr: string
  /** 1 first, 2 change, 4 refund, 6 added. */
  PSOTypeID: number
  ProductCategoryID: number
  ProductCategoryCName?: string
  BusinessModeID?: number
  CustomerDocStatusID: number
  CustomerDocStatusCName: string
  /** The places, joined by "-". */
  Intro: string
  DisplayName: string
  CreateDate: string
  FirstDepartureDate: string
  LastArrivalDate: string
  TravelNatureCode: string
  ContrReason?: string | null
  PaymentMethodID: number
  /** Whether the user who asks may decide on the order now. */
  IsAllowCustomerApprove?: boolean
  TotalAmount: number
  TicketPrice?: number
  Tax?: number
  PassengerInfoOption?: number
  PSOPassengers: List<{ PassengerName: string; PassengerTypeCode: PassengerType }>
}

/** The whole order, one list for each kind of line. */
export interface SalesOrderDetail extends OrderSections {
  OrderRise: OrderRise
  CostCenter: List<{ CostCenterInfo: string; Amount: number; Percentage: number }>
  CashCouponInfo: List<{ CashCouponNr: string; CashCouponAmount: number }>
  RefundRise: List<{ TotalAmount: number }>
}

/** The header of an order. */
export interface OrderRise {
  ID: string
  SOShortNr: string
  /** The adviser who looks after the order. */
  UserCode: string
  BookerID: string
  BookerName: string
  BookerDepartmentName: string
  CompanyCode: string
  /** "YYYY-MM-DD HH:mm:ss" */
  OrderDate: string
  ProductCategoryID: number
  SubProductCategoryID: number
  BusinessModeID?: number
  CustomerDocStatusID: number
  CustomerDocStatusCName: string
  /** The product order that gives the order its status. */
  CustomerDocStatusPSOShortNr: string
  CustomerApproveStatusID: number
  LatestDocStatusID: number
  LatestOperationStatusID: number
  /** 1 now, 3 on account, 5 monthly. */
  PaymentMethodID: number
  SettlementTypeID: number
  TicketTimeLimit?: string | null
  IsPayable: boolean
  IsAllowClose: boolean
  IsAbleInvoice: boolean
  DocMgt: List<{ DNr: string }>
  IsContrPolicy?: boolean
  ContrReason?: string | null
  ContrContent?: string | null
  BookReason?: string | null
  TravelPurpose?: string | null
  TravelNatureCode: string
  /** The number of the business-trip application. */
  RecordID?: string | null
  ContactPerson: string
  ContactMobile: string
  ContactEmail?: string | null
  Remark?: string
  TotalAmount: number
  /** What is still to be paid. */
  BalanceAmount: number
  CashCouponAmount: number
}

/** A trip that somebody is about to book. */
export interface PassengerJournal {
  Name: string
  CertNr: string | null
  Segments: {
    DepartureDate: string
    ArrivalDate: string
    DepartureCity: string
    ArrivalCity?: string
    /** The product category. */
    ProductType: number
  }[]
}

export interface OrderMethods {
  'QelApi.Tundral.SalesOrderAddAutoFlow': {
    request: SalesOrderAddRequest
    result: SalesOrderAddResult
  }
  'QelApi.Tundral.SalesOrderUpdateByPSOShortNr': {
    request: SalesOrderUpdateRequest | PriceDifferenceRequest
    result: { PSOInfos?: List<PSOInfo> }
  }
  'QelApi.Tundral.QelSalesOrderByConditionGet': {
    request: SalesOrderCondition
    result: { SalesOrders: List<SalesOrder>; RowCount?: number }
  }
  'QelApi.Tundral.QelNewSalesOrderDetail': {
    request: { SOShortNr: string; BookerID?: string }
    result: SalesOrderDetail
  }
  'QelApi.Tundral.QelNewSalesOrderDetailTrain': {
    request: { SOShortNr: string; BookerID?: string } | { PSOShortNr: string }
    result: SalesOrderDetail
  }
  'QelApi.Tundral.SimTradeGet': {
    request: { TradeID: string; BookerID: string; OrderID?: null; UserCode?: null; Environment?: string }
    result: { Trade: Trade }
  }
  'QelApi.Tundral.TDSalesOrderCancel': {
    request: {
      OperatorUserCode: string
      SOShortNr?: string
      PSOShortNr?: string
      IsCancelTdOrder?: boolean
      IsCancelTPBooking?: boolean
    }
    result: null
  }
  'QelApi.Tundral.SalesOrderMessageAdd': {
    request: {
      /** 1 reservation, 2 what is noted on a ride, 8 reason of a refund. */
      MessageTypeID: 1 | 2 | 8
      Content: string
      SOShortNr?: string
      PSOShortNr?: string
      /** Application, journey and persons of a ride, joined by "-". */
      RequestNote?: string
      CreateDate?: string
    }
    result: null
  }
  /** The orders that the travellers already have for the same trips. */
  'QelApi.Tundral.CheckPassengerJournal': {
    request: { Passengers: PassengerJournal[] }
    result: { PassengerOrders: List<{ SOShortNr?: string; PassengerName?: string }>; Message?: string }
  }
  'QelApi.Tundral.PSOPassengerByBookerID': {
    request: { BookerID: string; StartDate: string; EndDate: string; PageSize: number; PageCount: number }
    result: { PSOPassengerList: List<{ PersonCode: string }>; RowCount?: number }
  }

  /** Who approves an order or one of its changes. */
  'QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr': {
    request: { SOShortNr: string } | { PSOShortNr: string }
    result: { CusApproveRoutings: List<CusApproveRouting> }
  }
  /** What the order's page says above the order. */
  'QelApi.Tundral.SMS.NotifySmartTemplateByShortNr': {
    request: { PSOShortNr: string }
    result: { NotifyConfigs: List<OrderNotice> }
  }
  'QelApi.CRM.StaffByCondition': {
    request: { UserCode: string }
    result: { StaffContacts: List<{ StaffName: string }> }
  }
  /** The days, trains and seats that the system keeps trying for, as JSON text. */
  'QelApi.Tundral.PSOPurchaseOrderByPSOID': {
    request: { PSOShortNr: string }
    result: { PurchaseOrder: { RawData: string } | null }
  }
  'QelApi.Tundral.ProductStatusRecord': {
    request: { PSOID: string }
    result: { Detail: List<{ StatusName: string; EffectiveStart: string }> }
  }
  /** Issues a train ticket whose seats are held. */
  'QelApi.Tundral.PSOExtend.TrainApplyOutTicketByShortNr': { request: { PSOShortNr: string }; result: null }
  /** Cancels a stay, also one that is confirmed. */
  'QelApi.OpenAPI.Hotel.OrderCancelFront': { request: { OrderNo: string; OperatorUserCode: string }; result: null }
  /** Asks which presales can be reserved now: those with `Status` 1. */
  'QelApi.ProductCatalog.Presale.CheckBookingOrderBySOShortNr': {
    request: { SOShortNrs: string[] }
    result: { BookingOrders: List<{ SOShortNr: string; Status: number }> }
  }
}

/** One approver of an order. */
export interface CusApproveRouting {
  /** Entries with the same number form one level. */
  SeqNr: number
  RoleName: string
  ApproveUserCode: string
  ApproveUserName: string
  ApproveUserPhone: string
  /** Whether this is the level that is awaited now. */
  IsLatestApprove: boolean
  /** 12 awaited, 13 decided. */
  StatusID: 12 | 13
  StatusName: string
  IsPass: boolean
  /** Empty while nothing was decided. */
  OperationDate: string
  PSOCreateDate: string
}

export interface OrderNotice {
  IsEnable: boolean
  TemplateName: string
  /** 2 waiting for approval, 3 waiting for payment: the text then holds "在", the minutes and "分钟". */
  BusinessStatus: number
  Content: string
}
