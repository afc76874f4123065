import type { List } from './List'

/** A company's account with the travel service. */
export interface LedgerAccountCash {
  /** 1 cash, 2 credit. */
  AccountTypeID: 1 | 2
  AvailableBalance: number
}

/** A coupon as the account's own list has it. */
export interface CashCoupon {
  /** The coupon's number. */
  cashcoupon: string
  /** 1 to 5 discount coupons, 6 cash coupons. */
  cashcoupontypeid: number
  /** 1 unused, 2 used, 3 expired. */
  statusid: 1 | 2 | 3
  /** In yuan. */
  fixedprice: number
  effectivestart: string
  effectiveend: string
  displayname: string
  remark: string
  /** How many coupons the entry stands for. */
  CouponQty: number
  /** Some entries say name, end, amount and rules in the fields from here on. */
  PlanName?: string
  ExpirationDate?: string
  CcpAmounts?: number
  totalamount?: number
  PlanDescription?: string
  /** The words that stand in the place of a missing end. */
  expiryLabel?: string
}

/** A coupon that fits an order. */
export interface OrderCoupon {
  cashcouponnr: string
  cashcoupontypeid: number
  amount: number
  startdate: string
  enddate: string
  sharecode: string
  name: string
  remark: string
  /** How many coupons of this kind the user holds. */
  CouponQty?: number
}

/** What is about to be booked, as coupons judge it. */
export interface CouponProduct {
  usercode: string
  companycode: string
  productcategoryid: number
  sourcetypeid: number
  /** Travel products add these four. The amount is that of one piece of each unit. */
  id?: 'Tour'
  amount?: number
  receivecompany?: string
  travelproduct?: {
    traveldate: string
    productcode: string
    salemodeid: 4
    subproductcategoryid: number
    vendorcode?: string
  }
  air?: {
    godate: string
    backdate?: string
    gdscode: string
    airline: string
    amount: number
    segments: {
      segment: {
        departurecountry: string
        departurecity: string
        departuredate: string
        arrivalcountry: string
        arrivalcity: string
        arrivaldate: string
        cabincode: string
        cabinclass: string
      }
    }[]
  }
  hotel?: {
    brandcode?: string
    citycode: string
    checkindate: string
    checkoutdate: string
    star?: string | number
    hotelid: string
    vendorcode: string
    amount: number
  }
}

/** The result of an activation. A refusal stands here, beside a good `Code` of the reply. */
export interface CouponActivation {
  Code: number
  Msg: string
}

export interface PaymentMethods {
  'QelApi.PayCenter.LedgerAccountCashGet': {
    request: { OwnerTypeID: 1; OwnerCode: string; AccountTypeID?: 1 | 2; remark?: string }
    /** All accounts, or with `AccountTypeID` only the balance of that one. */
    result: { LedgerAccountCashs?: List<LedgerAccountCash>; AvailableBalance?: number }
  }
  'QelApi.CRM.CompanyAuthPaymentByCompCode': {
    request: { CompanyCode: string }
    result: { CompanyAuthPayment?: { IsEnable: boolean } }
  }
  'QelApi.CRM.CompanyMonthyApprove': {
    request: { CompanyCode: string; MonthyApproveContactPerson: string; MonthyApproveContactPhone: string }
    result: null
  }

  'QelApi.Coupon.ReceivesCashCouponByUserCode': {
    request: {
      UserCode: string
      CompanyCode: string
      PageSize: number
      PageCount?: number
      CashCouponTypeIDs?: number[]
      remark?: string
    }
    result: { CashCoupons: List<CashCoupon> }
  }
  'QelApi.Coupon.RcashCouponByOrder': {
    /** Travel products send the types as `CashCouponTypeIDs`, all others as `cashcoupontypeids`. */
    request: { RcashCouponProducts: CouponProduct[]; cashcoupontypeids?: number[]; CashCouponTypeIDs?: number[] }
    result: { RcashCoupons: List<OrderCoupon> }
  }
  'QelApi.Coupon.RechargeCashCoupon': {
    request: { CashCouponNr: string; OwnerCode: string; OUSubTypeCode: 'US0'; remark?: string }
    result: CouponActivation
  }
  'QelApi.Coupon.CrecievecashCoupon': {
    request: {
      coupon: { fnr: string; usercode: string; ousubtypecode: 'US0'; Phone?: string; OUSubTypeCode?: 'US0' }[]
    }
    result: CouponActivation
  }
  'QelApi.Coupon.CcpInfoStatusUpdate': {
    request: { CcpCode: string; Status: 4 }
    result: null
  }
}
