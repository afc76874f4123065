import type { List } from './List'

/** As the catalogue counts: 4 ordinary sale, 3 presale, 1 flash sale, 2 group. */
type ProductType = 1 | 2 | 3 | 4

/** A number of pieces, or -1 plenty, -2 to be confirmed, -3 to be confirmed twice. */
export type StockQty = number

/** The fields that flash sales, group purchases and presales have in common in their lists. */
export interface SaleItem {
  ProductID: string
  ProductName: string
  LogoFileName?: string
  /** Joined by ",". */
  LabelDisplayName?: string
  StartDate: string
  EndDate: string
  /** The unit on sale, and its ordinary price. */
  PPSUCode: string
  PPSUSalesPrice: number
  /** 1 when the user has asked for a reminder. */
  IsRemindBs: number
}

export interface SecondKillItem extends SaleItem {
  SecondKillID: string
  SKPID: string
  SKPSUSalesPrice: number
  PPSUMarketPrice: number
}

export interface TeamBuyActivityItem extends SaleItem {
  TBAID: string
  HeadPrice: number
  MarketPrice: number
  /** How many pieces groups have bought. */
  BOQty: number
}

export interface PresaleItem extends SaleItem {
  ID: string
  SalesPrice: number
  MarketPrice: number
}

export interface ProductListItem {
  ID: string
  Name: string
  LogoFileName?: string
  LowestPrice: number
  DiscountLowestPrice?: number
  PPSalesUnitCode: string
  DestnDisplayName?: string
  DisplayTravelStartDate?: string
  LabelDisplayName?: string
  /** 0 to 10. */
  RecommendLevel?: number
  IsSecondKill?: boolean
  IsTeamBuy?: boolean
  IsPreSale?: boolean
}

/** What products are searched by. Size and number of a page may be sent in either spelling. */
export interface CatalogProductQuery {
  PageSize?: number
  pageSize?: number
  PageCount?: number
  pageCount?: number
  ProductCategoryID?: (string | number)[]
  /** The code of a city. */
  DistrictName?: string
  /** A keyword. */
  Condition?: string
  lableIDs?: number[]
  ProductName?: string
}

/** The company whose catalogue is meant. */
export interface CatalogOwner {
  PSPOwnerTypeID: 4
  PSPOwnerCode: string
}

interface SaleQuery {
  pageSize: number
  pageCount: number
  ownerTypeID: 4
  ownerCode: string
  serviceDate: null
}

export interface CatalogCategory {
  ID: number
  CName: string
  ParentID: number
}

export interface ProductDest {
  CountryCode: string
  CountryName: string
  CityCode: string
  CityName: string
}

/** The texts from `Special` on may hold markup. */
export interface ProductDetail {
  ID: string
  Code: string
  Name: string
  /** The product manager. */
  UserCode?: string
  ProductCategoryID: number
  ProductCategoryCName?: string
  OwnerCode?: string
  VendorCode?: string
  PPSalesUnitCode?: string
  /** 0 for goods that a courier brings. */
  IsVirtual: number | boolean
  ExpressCharge?: number
  MinTravelStartDate?: string
  MaxTravelEndDate: string
  Effectiveness: boolean
  IsPublish: boolean
  MinSalesPrice?: number
  RecommendLevel?: number
  DestnDisplayName?: string
  ProductImages?: List<{ FileName: string }>
  ProductVideos?: List<{ URL: string; FileName: string }>
  Special?: string
  ExpenseIntro?: string
  Intro?: string
  JourneyIntro?: string
  BookingInfo?: string
  CautionInfo?: string
  SecurityGuideInfo?: string
}

/** A price and a stock for one day, of which a day may have several. */
export interface PriceCalendarEntry {
  DayDate: string
  PPSUCode: string
  /** For a presale it is what this day costs on top. */
  SalesPrice: number
  StockQty: StockQty
  Week?: string
}

export interface FlashSaleRecord {
  SKPSUID: string
  EndDate: string
  SalesPrice: number
  SecondKillQty: StockQty
}

export interface PricingSalesUnit {
  ID: string
  Code: string
  DisplayName: string
  /** 2: a series, whose members name it as their parent. */
  SalesTypeID?: 1 | 2
  /** The empty GUID for a unit that belongs to no series. */
  ParentID?: string
  Effectiveness: boolean
  SalesPrice: number
  /** The vendor's price. */
  BasePrice: number
  MarketPrice?: number
  DiscountSalesPrice?: number
  StockQty: StockQty
  LimitSalesQty?: number
  LowestSalesQty?: number
  PassengerTypeDisplayName?: string
  PolicyInfo?: string
  PreferentialInfo?: string
  TicketPackageName?: string
  TBAID?: string
  TBAStartDate?: string
  TBAEndDate?: string
  TeamBuyMinPrice?: number
  SKPSUID?: string
  SKStartDate?: string
  IsHasSecondKill?: boolean
  SecondKillID?: string
  SecondKillPrice?: number
  SKPSecondKills?: List<FlashSaleRecord>
}

export interface PricingPackage {
  DisplayName: string
  Code: string
  PPSalesUnits: List<PricingSalesUnit>
}

/** A unit in a flash sale. The fields that begin with "PP" are those of the same unit in ordinary sale. */
export interface FlashSaleUnit {
  ID: string
  Code: string
  SKPSUID: string
  SecondKillID: string
  DisplayName: string
  TicketPackageName?: string
  EndDate: string
  SalesPrice: number
  SecondKillPrice?: number
  BasePrice: number
  LimitSalesQty?: number
  SecondKillQty: StockQty
  SKBalanceStockQty: number
  SKPSecondKills?: List<FlashSaleRecord>
  PPSalesUnitCode: string
  PPSUDisplayName?: string
  PPSUSalesPrice: number
  PPSUBasePrice: number
}

export interface PresaleSalesUnit {
  ID: string
  Code: string
  SalesTypeID: 1 | 2
  SalesPrice: number
  LimitSalesQty?: number
  PassengerTypeDisplayName?: string
  PPSalesUnitID: string
  PPSalesUnitCode: string
  PPSalesUnitName: string
  PPSalesUnitPrice: number
  PPSalesUnitBasePrice: number
  PPSalesUnitStockQty: StockQty
  /** The id of the package. */
  PPSUProductPricingID: string
  PPSUProductPricingName?: string
  PPSUParentID?: string
  PPSalesUnitParentID?: string
}

export interface Presale {
  /** The first two days say when the presale is sold, the next two when it is used. */
  StartDate: string
  EndDate: string
  BookingStartDate: string
  BookingEndDate: string
  /** How much of `PresaleQty` is left. */
  StockQty: StockQty
  PresaleQty: number
  MinSalesPrice: number
  MinPPSUSalesPrice: number
  Description?: string
  PresaleRule?: {
    /** 1 Chinese name and identity card, 2 English name and passport. */
    PassengerInfoOption?: number
    /** When a purchase can be refunded: 1 when it has expired, 2 at any time, 3 until some days before. */
    PRServices: List<{ ServicesOption: number; AdvanceDayQty?: number }>
  }
  PresaleProducts: List<{ ProductID: string; PSPSalesUnits: List<PresaleSalesUnit> }>
}

export interface TeamBuyUnit {
  TBPSUID: string
  Code: string
  PPSalesUnitCode: string
  PPSUDisplayName: string
  TicketPackageName?: string
  MemberPrice: number
  HeadPrice: number
  PPSUSalesPrice: number
  LimitSalesQty?: number
  StockQty: StockQty
}

/** A size of group that a group purchase offers. */
export interface TeamBuyOption {
  TeamBuyID: string
  PersonQty?: number
  /** How long a group stays open: unit 68 days, 69 hours, else minutes. */
  Duration: number
  DurationUMID: number
  Rule?: string
  TBProductSalesUnits: List<TeamBuyUnit>
}

export interface RunningTeam {
  BTBID: string
  TeamHeadUserCode: string
  TeamHeadUserName: string
  ImgUrl?: string
  TeamBuyPersonQty: number
  BookerList: List<{ BookerID: string; BookerName: string }>
  StartDate: string
  EndDate: string
  StatusID: number
}

export interface TeamBuyParticipant {
  BookerName: string
  ImgUrl?: string
  CreateDate: string
  TeamBuyPersonQty: number
  /** How many others are in this person's group. */
  PersonQty: number
}

/** The order that takes a place in a group: in that of `BTBID`, or in the new one of `BookingTeamBuy`. */
export interface GroupBuyBookingOrder {
  Action: 1
  BookingTypeID: 1
  BTBID?: string | null
  /** The id of the activity. */
  ID: string
  TeamBuyID: string
  BookerID: string
  BookerName: string
  Remark?: string
  PersonQty: number
  ActualTotalAmount: number
  TotalAmount: number
  ContactMobile: string
  ContactPerson: string
  ContactEmail: string
  CurrencyID: 4
  BookingOrderDetails: {
    Action: 1
    ProductID: string
    TBPSalesUnitCode: string
    PPSalesUnitCode: string
    Qty: number
    CurrencyID: 4
    TotalAmount: number
    HeadPrice?: number | null
    SalesPrice: number
    MemberPrice: number
    UseDate: string
  }[]
  BookingTeamBuy?: {
    Action: 1
    ID: string
    TeamBuyID: string
    TeamHeadUserCode: string
    /** ISO 8601, in UTC. */
    StartDate: string
    EndDate: string
    TeamBuyPersonQty?: number
    PersonQty: number
  }
}

/** A member of a group. */
export interface BookingTeamBuy {
  BookerID: string
  BookerName: string
  BTBID: string
  BTBNr: string
  LatestStatusID: number
  IsTeamHeadUser: boolean
  PersonQty: number
  TeamBuyPersonQty: number
  EndDate: string
}

export interface GroupBookingProduct {
  ProductID: string
  ProductName: string
  ProductCode: string
  ProductCategoryID: number
  ProductLogoFileName?: string
  UseDate: string
  PPSalesUnitCode: string
  PPSalesUnitDisplayName: string
  PPSalesUnitBasePrice: number
  LimitSalesQty?: number
  HeadPrice: number
  MemberPrice: number
  SalesPrice: number
  TBPSalesUnitCode: string
  TicketPackageName?: string
}

/** Somebody's place in a group, as it is read back. */
export interface GroupBooking {
  /** 6 open; 4 and 14 full. */
  LatestStatusID: number
  BOQty?: number
  BookingOrderDetail: {
    BONr: string
    TBAID: string
    TeamBuyID: string
    DurationUMID: number
    Duration: number
    /** The end of the activity; that of the group itself stands with its head. */
    TeamBuyEndDate: string
    Rule?: string
    TotalAmount: number
    BookingOrderDetails: List<GroupBookingProduct>
    BookingTeamBuys: List<BookingTeamBuy>
  }
}

export interface PresaleBookingProduct {
  ProductCode: string
  PUnitCode: string
  PPSalesUnitCode: string
  PPSalesUnitDisplayName: string
  PPSalesCollectionDisplayName?: string
  /** Pieces for which no day is reserved yet. */
  BalanceQty: number
}

export interface ProductJournalEntry {
  PPSalesUnitCode: string
  PSPSUCode: string
  TravelDate: string
  SourceTypeID: 1
  Qty: number
  /** The number of the product order. */
  RecordNr: string
  UserCode: string
  CustomerCode: string
  Direction: 2
}

export interface PresaleBookingRequest {
  PSOID: string
  TravelProductID: string
  UseDate: string
  BookingQty: number
  VendorCode?: string
  DifferenceUnitPrice: number
  PersonQty: number
  DifferenceTotalAmount: number
  CurrencyID: 4
  ContactPerson: string
  ContactMobile: string
  ContactEmail: string
  /** The number of the product order, whatever its name says; `ShortNr` is the order's. */
  SOShortNr: string
  ShortNr: string
  BookingPsgCerts: {
    PassengerTypeCode: 'ADT'
    PassengerName: string
    CertTypeCode: 'ID' | 'PP'
    CertNr: string
    PassengerInfoID: string
  }[]
}

/** A text message that is sent once, at `RemindTime` of the cycle's day. */
export interface MemoRemindRequest {
  Action: 1
  ID: string
  Content: string
  FreqTypeID: 1
  InformTypeID: 2
  IsInterval: false
  MemoRemindInformSMSs: { InformMothedID: 1; InformTypeID: 2; IsSend: true; Action: 1; ID: string }[]
  MemoRemindRecipients: { InformTypeID: 2; Action: 1; Mobile: string; UserCode: string }[]
  RemindCycle: {
    Action: 1
    ID: string
    ActiveStartDate: string
    ActiveStartTime: string
    ActiveEndDate: string
    ActiveEndTime: string
    Qty: 1
    RemindTime: string
  }
  OwnerTypeID: 7
  ResourceID: 2
  StatusID: 1
}

/** Travel products. */
export interface TravelMethods {
  'QelApi.ProductCatalog.GetAllProductCategory': {
    request: CatalogOwner
    result: { CategoryList: List<CatalogCategory> }
  }
  'QelApi.ProductCatalog.ProductDestnGetAll': { request: CatalogOwner; result: { ProductDests: List<ProductDest> } }
  'QelApi.ProductCatalog.ProductSalesPriceByDistrictCode': {
    request: { DistrictCodes: string }
    result: { DistrictList: List<{ LowestPrice: number }> }
  }
  /** Searches products. The answer does not say how many there are in all. */
  'QelApi.ProductCatalog.ProductByConditionWSGet': {
    request: CatalogOwner & CatalogProductQuery & { OrderBy: string }
    result: { ProductLists: List<ProductListItem> }
  }
  'QelApi.ProductCatalog.SecondKillByConditionWS': {
    request: SaleQuery & { OrderBy: string }
    result: { RowCount?: number; SecondKillLists: List<SecondKillItem> }
  }
  'QelApi.ProductCatalog.TeamBuyActivityByConditionWS': {
    request: { TBAParticipantOwnerTypeID: 4; TBAParticipantOwnerCode: string; pageSize: number; pageCount: number }
    result: { TeamBuyActivityList: List<TeamBuyActivityItem> }
  }
  'QelApi.ProductCatalog.PresaleWSByCondition': { request: SaleQuery; result: { PresaleList: List<PresaleItem> } }

  /** `StatusID` 1: a reminder is set. */
  'QelApi.ProductCatalog.CheckCustomerRemind': {
    request: { UserCode: string; ownerID: string; saleModeID: ProductType }
    result: { StatusID?: number }
  }
  /** `StatusID` 1 sets a reminder, 3 says that the user has bought. */
  'QelApi.ProductCatalog.CustomerRemindCU': {
    request: { OwnerID: string; SaleModeID: ProductType; StatusID: 1 | 3; UserCode: string; Qty: 1 }
    result: null
  }
  'QelApi.CommentDB.MemoRemindCU': { request: MemoRemindRequest; result: null }

  'QelApi.ProductCatalog.ProductByIDGet': {
    request: { ProductID?: string; ProductCode: string }
    result: { ProductDetail: ProductDetail | null }
  }
  /** The days of a product, a sale or a unit of a presale. A unit that was bought is named by `RecordCode`. */
  'QelApi.ProductCatalog.CalendarByDate': {
    request: { RecordTypeID: ProductType; RecordID?: string; RecordCode?: string; StartDate?: string; EndDate: string }
    result: { CalendarList: List<PriceCalendarEntry> }
  }
  'QelApi.ProductCatalog.ProductPricingByIDWS': {
    request: CatalogOwner & { ProductID: string; TravelDate: string }
    result: { PPProductSales: List<PricingPackage> }
  }
  'QelApi.ProductCatalog.SKPSalesUnitByID': {
    request: { SKPID: string; Date: string | null }
    result: { SKPSalesUnits: List<FlashSaleUnit> }
  }
  /** `ReturnValue` -1: the user has bought this flash sale before; 0: it is sold out. */
  'QelApi.ProductCatalog.CheckSalesUnitStock': {
    request: { SaleModeID: ProductType; OwnerID: string; Date: string; UserCode: string }
    result: { IsStockOK: boolean; ReturnValue: number }
  }
  /** Holds pieces of a flash sale. The method's name lacks the usual beginning. */
  'ProductCatalog.SKPSUAdvanceSalesCU': {
    request: {
      SecondKillID: string
      PPSalesUnitCode: string
      Qty: number
      StatusID: 3
      UserCode: string
      TravelDate: string
    }
    result: null
  }

  'QelApi.ProductCatalog.TeamBuyActivityByIDWS': {
    request: { ID: string }
    result: { TBActivityDetail: { TeamBuyProgressPercentage?: number; TeamBuys: List<TeamBuyOption> } | null }
  }
  'QelApi.ProductCatalog.BookingTeamBuyByCondition': {
    request: { ID: string; TeamBuyID: string; StatusID: 6; PPSalesUnitCode: string }
    result: { RowCount?: number; BOQty?: number; BookingTeamBuyList: List<RunningTeam> }
  }
  'QelApi.ProductCatalog.TeamBookingOrderByTBAID': {
    request: { TBAID: string; PageSize: number }
    result: { Items: List<TeamBuyParticipant> }
  }
  'QelApi.ProductCatalog.BookingOrderCreate': {
    request: { BookingOrder: GroupBuyBookingOrder }
    result: { BONr: string; BTBNr: string }
  }
  'QelApi.ProductCatalog.BookingOrderCrtByID': {
    request: { BONr: string; IsNeedBOQty?: boolean }
    result: GroupBooking
  }

  'QelApi.ProductCatalog.PresaleByIDWS': {
    request: { ID: string; PSPSUCode: string }
    result: { Presale: Presale | null }
  }
  'QelApi.ProductCatalog.Presale.BookingOrderbyPSOID': {
    request: { PSOID: string }
    result: { BookingBuyProducts: List<PresaleBookingProduct> }
  }
  /** Takes the stock of a day; refused with `Code` -1 when there is none. */
  'QelApi.ProductCatalog.ProductJournal': {
    request: { PJournals: ProductJournalEntry[] }
    result: { JournalResults: List<{ IsSuccess: boolean }> }
  }
  'QelApi.ProductCatalog.Presale.CreateBookingOrder': { request: PresaleBookingRequest; result: null }
}
