import type { List } from './List'
import type { ApproveRole, ApproveUser, CustomerApproveRule } from './policy'

/** A business-trip application: once approved, the authority under which its travellers book. */
export interface RequestNote {
  /** Absent until the application is stored. */
  ID?: number
  RNNr?: string
  /** The application's number in the system it came from; shown in place of `RNNr`. */
  SourceRNNr?: string
  DocTypeID: 7
  CompanyCode: string
  UserCode: string
  UserName?: string
  StaffCode: string
  DepartmentCode: string
  DepartmentCName: string
  BusinessPurpose: string
  Participants: RequestNoteParticipant[]
  DisplayParticipant: string
  StartDate: string | null
  /** The last second of the last day, so that the whole day counts. */
  EndDate: string | null
  CostCenterID: number | null
  CostCenterInfo: string
  TotalAmount: number | string | null
  StatusID: number
  StatusName?: string
  Action: RecordAction
  RequestNoteJourneys: RequestNoteJourney[]
  /** The budget lines as they are sent. In answers they stand in the next field. */
  RNExpenseCategoryDetails: List<ExpenseCategoryDetail>
  /** The budget lines as they are answered. */
  ExpenseCategoryDetails?: List<ExpenseCategoryDetail>
  PurchaserDetails: List<never>
  HeadlineID: number
  Headline: string
  HeadlineCompanyCode: string
  ProjectID: number
  ProjectName: string
  Remark: string
  PayCompanyCode?: string
  CreateDate?: string
  /** Sent only with an application that goes to its approvers. */
  ApproveContext?: {
    Rule:
      | (CustomerApproveRule & { ApproveContent?: CustomerApproveRule['Condition']; Roles?: List<ApproveRole> })
      | null
    ApprovalUsers: List<{ RoleID: number; Users: List<ApproveUser> }>
  }
}

/** 0 unchanged, 1 add, 2 update, 3 delete. */
type RecordAction = 0 | 1 | 2 | 3

export interface RequestNoteParticipant {
  DisplayOrder: number
  Action: RecordAction
  StaffCode: string
  UserCode: string
  UserName: string
  PolicyID?: number | null
}

export interface ExpenseCategoryDetail {
  ExpenseCategoryID: number
  ExpenseCategoryCode: string
  ExpenseCategoryCName: string
  Amount: number
  IsCompanyPay: boolean
  DisplayOrder: number
  Action: RecordAction
}

export interface RequestNoteJourney {
  ID?: number
  Action?: RecordAction
  JourneyContent: JourneyContent
}

/**
 * What is planned for a journey. Exactly one member stands beside `Type`, under its name. Car use has none of its own:
 * it stands under "Other".
 */
export interface JourneyContent {
  Type: 'Air' | 'Hotel' | 'Train' | 'Other'
  /** 0 one way, 1 there and back, 2 several legs. */
  TripType?: number
  Air?: { Trips: RouteTrip[] }
  Hotel?: { Trips: StayTrip[] }
  Train?: { Trips: RouteTrip[] }
  Other?: { Trips: CarTrip[] }
}

interface TripBase {
  /** JSON text of a list of `AccompanyingPerson`. */
  AccompanyingPerson?: string
  /** Whether the traveller accompanies a leader, and so books without approval. */
  IsAccompanyingLeader?: boolean
  /** The customer's own order number, carried into the booking. */
  CustomerOrderNr?: string
  Remark?: string
}

export interface RouteTrip extends TripBase {
  DepartureCode: string
  DepartureName: string
  ArrivalCode: string
  ArrivalName: string
  DepartureDate: string
}

export interface StayTrip extends TripBase {
  DistrictCode: string
  DistrictName: string
  /** An area within the city. */
  RegionName?: string
  CheckInDate: string | null
  CheckOutDate: string | null
  RoomCount?: number
}

export interface CarTrip extends TripBase {
  /** A "CarRental" comes from another system and has the fields of a route. */
  Type: 'Car' | 'CarRental'
  OtherName?: string
  IsGoBack?: boolean
  /** 1 within a town; 2 to a station, an airport or another town. */
  UseMode?: List<number>
  Qty?: number
  StartTime?: string | null
  EndTime?: string | null
  StartDate?: string
  EndDate?: string
  DepartureLocation?: string
  ArrivalLocation?: string
  DepartureInfos?: List<{ cityCode?: string; cityName: string }>
  /** Codes and names of `DepartureInfos`, joined by commas. */
  DepartureCode: string
  DepartureName: string
  ArrivalCode: string
  ArrivalName: string
  DepartureDate: string
}

export type JourneyTrip = RouteTrip | StayTrip | CarTrip

export interface AccompanyingPerson {
  AccountCode?: string
  PersonCode: string
  FullName: string
  PolicyID?: number | null
  PolicyName?: string
  Phone?: string
}

/** An application as the lists have it. */
export interface RequestNoteSummary {
  ID: number
  RNNr: string
  SourceRNNr?: string
  BusinessPurpose: string
  StartDate: string
  EndDate: string
  CreateDate: string
  StatusID: number
  StatusName: string
  /** The contents of the journeys, without the journeys around them. */
  JourneyContent: List<JourneyContent>
}

/** A step of an approval: taken, awaited or still to come. */
export interface ApproveNoteFlow {
  FlowType: 'History' | 'Current' | 'Future'
  ActionType:
    | 'Submit'
    | 'Recall'
    | 'Agree'
    | 'Reject'
    | 'PayPending'
    | 'Pay'
    | 'ApprovePending'
    | 'Forward'
    | 'Countersign'
    | 'CountersignPending'
  ApproveType: 'None' | 'Initiate' | 'Financial' | 'Countersign' | 'Cashier'
  Operator?: ApproveUser
  Targets?: List<ApproveUser>
  RoleName?: string
  Time?: string
  Remark?: string
}

/** An application that an approver has to decide on, or has decided on. */
export interface PendingApproveItem {
  ID: number
  /** The application's `ID`. */
  DocID: number
  /** 4 waiting, 5 decided. */
  StatusID: 4 | 5
  DocStatusName: string
  BusinessDocTypeName?: string
  BusinessPurpose: string
  StartDate: string
  EndDate: string
  CreateDate: string
  NoteNr: string
  BusinessNoteNr: string
  CurrencyCode: string
  TotalAmount: number
  ResponsibleStaffName: string
  UserName: string
  OperationStaffName: string
  JourneyContent?: List<JourneyContent>
}

/** An application of the older kind, which some companies still have. */
export interface BusinessTripApplication {
  ID: number
  BTANr: string
  ApplicantUserCode: string
  ApplicantUserName: string
  StatusID: number
  StatusCName: string
  Reason: string
  CostCenterID: number
  CostCenterInfo: string
  CompantionDisplay: string
  /** The rules, joined by semicolons. */
  TravelPolicyContent: string
  CreateDate: string
  Persons: List<{ PersonCode: string }>
  Contents: List<{ Content: BusinessTripContent }>
  AApproveUser: List<{
    UserCode: string
    UserName: string
    RoleID: number
    IsPass: boolean
    StatusID: number
    StatusCName: string
    CreateDate: string
    OperationDate?: string
  }>
}

export interface BusinessTripContent {
  ProductCategoryID: number
  Segment?: BusinessTripRoute
  Train?: BusinessTripRoute
  Hotel?: { DepartureCityName: string; DepartureCityCode: string; CheckInDate: string; CheckOutDate: string }
}

export interface BusinessTripRoute {
  TripType: 'OW' | 'RT'
  DepartureDate: string
  ArrivalDate?: string
  DepartureCityName: string
  DepartureCityCode: string
  ArrivalCityName: string
  ArrivalCityCode: string
}

export interface ApplicationMethods {
  'QelApi.Qel.Cost.RequestNoteByID': {
    request: { ID?: number | string; RNNr?: string; OperationUserCode?: string }
    result: {
      RequestNote: Omit<RequestNote, 'Participants' | 'RequestNoteJourneys'> & {
        Participants: List<RequestNoteParticipant>
        RequestNoteJourneys: List<RequestNoteJourney>
      }
      /** What the user named in `OperationUserCode` may do. */
      OperableState?: { AllowApprove: boolean }
      /** What has been spent under the application. */
      TotalAmount?: number
    }
  }
  'QelApi.Qel.Cost.RequestNoteByUserCode': {
    request: {
      StartDate: string
      EndDate: string
      UserCode: string
      IsParticipantVisit: 1
      DocTypeIDs?: number[]
      StatusIDs?: number[]
      IsIncludedExpireRN?: 1
    }
    result: { RequestNotes: List<RequestNoteSummary> }
  }
  'QelApi.Qel.Cost.RequestNoteCUD': {
    request: RequestNote
    result: { ID: number }
  }
  'QelApi.Qel.Cost.ApproveNoteFlowGetList': {
    request: { DocTypeID: 2; DocID: number | string }
    result: { Flows: List<ApproveNoteFlow> }
  }
  'QelApi.Qel.Cost.ApproveNote': {
    request: { DocTypeID: 2; DocID: number | string; UserCode: string; Result: 'Agree' | 'Reject'; Remark?: string }
    result: null
  }
  'QelApi.Qel.Cost.ApproveRoutingPlanQueryPending': {
    request: { PageCount: number; PageSize: number; UserCode: string; StatusID: 4 | 5; BusinessDocTypeIDs: number[] }
    result: { PendingApproveList: List<PendingApproveItem> }
  }
  'QelApi.Qel.Cost.ProjectMTRGetAll': {
    request: Record<string, never>
    result: { ProjectList: List<{ ID: number; Name: string }> }
  }
  'QelApi.Qel.Cost.BCHeadlineByCondition': {
    request: { HeadlineCompanyCode: string; PageSize: number; PageCount: number }
    result: { BCHeadlines: List<{ ID: number; HeadlineCompanyName: string; DisplayName: string }> }
  }
  'QelApi.Qel.Cost.ExpenseCatagroyByCompanyCode': {
    request: { CompanyCode: string }
    result: { ExpenseCategoryList: List<{ ID: number; Code: string; CName: string; ParentID: number }> }
  }

  'QelApi.Qel.BTAByApplicantByCondition': {
    request: {
      ApplicantUserCode: string
      ApprovingUserCode: null
      StatusID: null
      PageSize: number
      PageCount: number
    }
    result: {
      ApplicantUsers: List<Pick<BusinessTripApplication, 'ID' | 'ApplicantUserName' | 'StatusCName' | 'Contents'>>
    }
  }
  'QelApi.Qel.BusinessTripApplicationByID': {
    request: { ID: number | string }
    result: { Detail: BusinessTripApplication }
  }
  'QelApi.Qel.ActuallyApprovalAdd': {
    request: { BTAID: number; UserCode: string; IsPass: boolean; Remark: string }
    result: null
  }
  'QelApi.Qel.BTAUpdateStatus': {
    request: { ID: number; StatusID: number }
    result: null
  }
}
