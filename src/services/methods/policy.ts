import type { List } from './List'

/** A travel policy: one rule set for each product. A missing or empty rule set means that the product has no rules. */
export interface PolicyDetail {
  PolicyID: number
  PolicyName: string
  PolicyContent?: PolicyContent
}

export interface PolicyContent {
  PolicyDomestic?: AirPolicyRules
  PolicyInternational?: AirPolicyRules
  PolicyDomesticTrain?: TrainPolicyRules
  PolicyHotel?: HotelPolicyRules
  PolicyHotelV2?: HotelSeasonPolicyRules
  /** The older car rules: where cars may be used. */
  PolicyCar?: CarPolicyRules & { CarCityLimit?: List<{ Name: string }> }
  PolicyCarV2?: CarPolicyRules
}

/** A rule is in force when its field is set: present and not empty, 0 or false. */
export interface AirPolicyRules {
  HighestCabin?: CabinType
  /** In tenths of the full fare: 8 means 80 %. */
  TicketDiscountUpperLimit?: number | string
  /** Days before departure. */
  LatestBooking?: number
  /** The flight must be the cheapest within so many minutes before and after it. */
  TimeLowTicket?: number
  CurrentDayLowestTicket?: boolean
  FlightLowestPrice?: boolean
  BookingYcabin?: boolean
  AgreementAirline?: boolean
  /** "HH:mm", as all times of a rule. */
  DepartureTimeStart?: string
  DepartureTimeEnd?: string
  DepartureLowestCount?: number
  ArriveTimeStart?: string
  ArriveTimeEnd?: string
  DepartureTime?: string
  ArriveTime?: string
  OnlyDirectFlight?: boolean
}

/** Economy, premium economy, business and first class. */
export type CabinType = 'Y' | 'P' | 'C' | 'F'

/** Each limit is the code of the highest seat class allowed. */
export interface TrainPolicyRules {
  ExpreeTrainClassLimit?: string
  OtherClassLimit?: string
  /** "none": no sleeper at all. */
  BerthClassLimit?: string
  MovingClassLimit?: string
  NOShowOverCabin?: number
  /** Stands in the place of the limits for people who travel with a leader. */
  PolicyTrainLeader?: {
    LeaderANoFirstBerth?: boolean
    ExpreeTrainClassLimit?: string
    BerthClassLimit?: string
    MovingClassLimit?: string
  }
}

/** Prices in yuan for a room and night. */
export interface HotelPolicyRules {
  ConfigCityPriceLimits?: List<{
    /** The price for those of the cities that have none of their own. */
    Price?: number | string
    Cities: List<{ Code: string; Name: string; Price?: number | string }>
  }>
  OtherCityPriceLimit?: number | string
  /** 1 to 5; 0 is no limit. */
  StarLimit?: number | string
  AgreementHotel?: boolean
}

export interface HotelSeasonPolicyRules {
  DistrictAreas?: List<{
    DistrictAreaNr: List<{ Name: string }>
    /** Whether the area stands for all cities that no other area names. */
    IsOtherPriceLimit?: boolean
    PriceLimit?: number
    HotDateLimit?: {
      HotDate?: List<{ StartDate: string; EndDate: string }>
      HotMonth?: List<number>
      PriceLimit?: number
    }
    Stars?: List<number>
    AgreementHotel?: boolean
  }>
}

/**
 * What happens to a ride that breaks a rule: the excess or the whole ride is paid privately, a reason is asked for, it
 * cannot be booked, or it is not even shown.
 */
export type CarExceeding = 'MixedPay' | 'PersonPay' | 'Reasons' | 'ExceedNoPay' | 'Shield'

/** Hours in which cars may be called. */
export interface CarTimeWindow {
  /** 1 working days, 2 weekends, 3 from one date to another. */
  TimeType: number | string
  /** "HH:mm". */
  StartTime?: string | null
  EndTime?: string | null
  StartDate?: string
  EndDate?: string
}

/** A part is in force when its `IsUseful` is true. */
export interface CarPolicyRules {
  /** What rides are for: "S", "E", "W", "M" or "O". */
  Scene?: string
  Exceeding?: CarExceeding
  Grade?: { IsUseful: boolean; CarType?: List<{ CarTypeCode: string; Exceeding?: CarExceeding }> }
  Cost?: {
    IsUseful: boolean
    Detail?: {
      /** "S" limits each ride, "T" all rides of a day. */
      UpperLimitType: 'S' | 'T'
      UpperLimit: number
      Exceeding?: CarExceeding
      IsBookingLow?: boolean
    }
  }
  Time?: {
    IsUseful: boolean
    Detail?: {
      /** These three say which kinds of window count. */
      IsWeekday?: boolean
      IsWeekend?: boolean
      IsCustom?: boolean
      UseCarTimeTypes?: List<CarTimeWindow>
      Exceeding?: CarExceeding
    }
  }
  Place?: {
    IsUseful: boolean
    Detail?: {
      /** Whether only the cities of the application are allowed; else, with `IsRestrictedCity`, only `Cities` are. */
      IsApplyCity?: boolean
      IsRestrictedCity?: boolean
      Cities?: List<{ Name: string }>
      /** Whether a ride may lead into another city. */
      RestrictedCity?: 'Allow' | 'NOAllow' | 'Apply'
      /** The answer to the same question where `IsApplyCity` is set. */
      ApplyCity?: 'Allow' | 'NOAllow'
    }
  }
  Settlement?: { IsUseful: boolean; SetmentDetail?: List<{ Code: string }> }
}

/** When orders need an approval. */
export interface ApproveCondition {
  /** Whether no order needs an approval. */
  NoNeed?: boolean
  ViolationApproval?: boolean
  /** Whether orders need one when somebody travels who is no employee. */
  HasPassenger?: boolean
  PersonalPayment?: boolean
  CompanyMonthPayment?: boolean
  CompanyPayment?: boolean
  CompanyCashAccount?: boolean
  /** Whether an order that keeps to the policy is approved by the first level alone. */
  NoApprovalSecond?: boolean
  /** Whether orders under an approved application need an approval of their own. */
  CompanyTravelApply?: boolean
}

/** One level of an approval. */
export interface ApproveRole {
  ID: number
  Name: string
  SeqNr: number
  /** Who decides on this level. Missing or empty: whoever holds the role in the traveller's department. */
  ApproveUsers?: List<ApproveUser & { UserName?: string }>
}

export interface ApproveUser {
  UserCode: string
  Name: string
}

export interface CustomerApproveRule {
  ID: number
  Name: string
  Condition: ApproveCondition | null
  /** The levels for orders. */
  ArrayOfRole?: List<{ Roles: List<ApproveRole> }>
  /** The levels for single product categories. */
  RoleProductConfigures?: List<{ ProductCategoryID: number; Roles: List<ApproveRole> }>
  /** The levels for business-trip applications. */
  RequestNoteRule?: List<ApproveRole>
}

/** The approval rule of a signed-in person, within their record. */
export interface ApproveRule extends CustomerApproveRule {
  Roles?: List<{ Name: string }>
  ApproveContent?: Pick<ApproveCondition, 'CompanyTravelApply'>
}

/** An approval of the company that names its approvers; it comes before the rules. */
export interface CompanyApproveContent {
  /** The product categories it applies to. */
  ApplyProducts: List<number>
  /** The travellers it applies to. */
  ApprovalUsers: List<{ PersonCode: string }>
  ApprovalPersons: List<{ SeqNr: number; ApprovalUsers?: List<{ UserCode: string; UserName?: string }> }>
}

/** One approval level as it is written to an order. */
export interface CusApproveRoutingPlan {
  /** The order, or one of its product orders. */
  SOID?: number | string
  PSOID?: number
  /** 0 for approvers who are named one by one. */
  RoleID: number
  RoleName: string
  SeqNr: number
  CusApproveRoleUsers: { UserCode: string; UserName?: string }[]
}

/** A reason for a trip, or for breaking the policy. */
export interface Reason {
  ID: number
  ReasonContent: string
}

export interface PolicyMethods {
  'QelApi.CRM.PolicyGetList': {
    request: { CompanyCode: string }
    result: { PolicyDetails: List<PolicyDetail> }
  }
  'QelApi.CRM.PolicyByIDGet': {
    request: { PolicyID: number }
    result: { PolicyDetail: PolicyDetail }
  }
  'QelApi.CRM.SysTravelReasonGetList': {
    request: { CompanyCode: string }
    result: { Reasons: List<Reason> }
  }
  'QelApi.CRM.SysPolicyReasonGetList': {
    request: { CompanyCode: string }
    result: { Reasons: List<Reason> }
  }

  'QelApi.ApproveMgt.CustomerApproveByCondition': {
    /**
     * With `ApproveID` only that rule is found, for instance that of a cost centre. Travel products send `approveID`
     * instead, and no company.
     */
    request: { CompanyCode?: string; ApproveID?: number; approveID?: number }
    result: { ApproveRules: List<CustomerApproveRule>; ApproveUsers?: List<ApproveUser> }
  }
  'QelApi.ApproveMgt.CusApproveUserByUserCode': {
    request: { UserCodes: string }
    result: { ApproveRules: List<CustomerApproveRule> }
  }
  'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode': {
    request: { CompanyCode: string }
    result: { CusCompanyApproves: List<{ Content: CompanyApproveContent }> }
  }
  'QelApi.Tundral.PSOCustomerApproveRoutingAdd': {
    request: { CusApproveRoutingPlans: CusApproveRoutingPlan[] }
    result: null
  }
  'QelApi.Tundral.PSOCustomerActuallyApprovalAdd': {
    request: { SOShortNr?: string | null; PSOShortNr?: string; IsPass: boolean; Remark?: string; UserCode: string }
    result: null
  }

  'QelApi.SystemSecurity.RoleMTRGetList': {
    request: { ResourceID: 10; CompanyCode: string }
    result: { Roles: List<{ ID: number; RoleName: string }> }
  }
  'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID': {
    /** `RoleIDs` are joined by commas. */
    request: {
      ResourceID: 10
      RoleIDs: string
      DepartmentCode?: string
      SeqNr?: number
      Name?: string
      OrganizaType?: 'US4'
    }
    result: { UserRoles: List<UserRole> }
  }
}

/** Who holds a role. */
export interface UserRole {
  RoleID: number
  UserCode: string
  UserName: string
  /** The name once more, in the field that some pages read. */
  Name?: string
  PersonCode: string
}
