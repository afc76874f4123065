import type { List } from './List'

/** What a company that invites its people by a link gives them. */
export interface RegistrationConfig {
  Title: string
  CompanyName: string
  CompanyCode: string
  DepartmentCode: string
  CostCenterID: number
  PolicyID: number
  ApproveID: number
  RoleID: number
  UserCode: string
}

/** The adviser behind an invitation. */
export interface AdviserProfile {
  PersonName: string
  UserCode: string
  CompanyCode: string
  WeChatQRCodeURL: string
  UserLogo: string
  Phone: string
  Introductionurl: string
}

/** What a company that may become a client tells of its travel. */
export interface QuestionnaireRecord {
  /** What the company spends on travel in a month, in yuan: 1 20,000 to 100,000, 2 up to 300,000, 3 more, 4 less. */
  TripFeeType: 1 | 2 | 3 | 4
  /** City codes, or "other". */
  TravelDestination: string[]
  /** Airline codes, or "other". */
  Airline: string[]
  /** Whether the company has a travel agency of its own. */
  SpeciallyService: boolean
  CompanyName: string
  UserName: string
  Phone: string
  /**
   * The share code of the adviser who has sent the link, and in the next fields the adviser's name, user code and
   * company; empty without one.
   */
  SharaCode: string
  Salesperson: string
  SalesUserCode: string
  ServerCode: string
}

export interface RegistrationMethods {
  'QelApi.SystemSecurity.ValidateCaptcha': {
    request: { LoginModeID: 2; LoginName: string; SecurityCode: string; LoginIp: string; OrganizaType: string }
    result: null
  }
  'QelApi.CRM.FastRegistCompany': {
    request: { Email: string; CompanyName: string; UserName: string; Phone: string; Pwd: string; ShareCode?: string }
    result: { CompanyCode: string }
  }
  /** Saves where a new company's flights come from. */
  'QelApi.Tundral.SaveOffice2DataSource': {
    request: {
      Operator: string
      Office2DataSource: { OfficeID: string; AgencyRay: null; DiscountCode: string; DataSourceCode: string }
    }
    result: null
  }
  /** Saves where a new company's hotels come from, with one call for each source. */
  'QelApi.Tundral.SaveOffice2DataSourceServing': {
    request: {
      Operator: string
      Office2DataSource: {
        Office: { ID: string; Name: string; NameEn: string }
        AgencyRay: null
        DiscountCode: string
        DataSourceCode: string
        DetainedPerCent: null
        NonUseCity: string[]
        NonUseCountry: string[]
      }
    }
    result: null
  }
  'QelApi.ThirdParty.AI.OCRBusinessCard': {
    request: { ImageBase64: string }
    result: { BusinessCardInfo?: { CompanyName: string; Name: string; Phone: string } }
  }
  'QelApi.Qel.EnterpriseQuestionnaire': {
    /** The codes of the two lists are joined by commas. */
    request: Omit<QuestionnaireRecord, 'TravelDestination' | 'Airline'> & {
      QuestionType: null
      TravelDestination: string
      Airline: string
    }
    /** The service number of the questionnaire. */
    result: { Code?: string }
  }
  'QelApi.Qel.EnterpriseQuestionnaireGet': {
    request: { Code: string }
    result: { questionnaire?: { CompanyName: string; UserName: string; Phone: string } }
  }
  'QelApi.CRM.AccountInfoByUserCode': {
    request: { ShareCode: string } | { UserCodes: string }
    result: { AccountInfos?: List<AdviserProfile> }
  }
  'QelApi.CRM.QELCompanyRegisConfigbyCondition': {
    request: { PageSize: number; PageCount: number; ID: number }
    result: { List?: List<RegistrationConfig> }
  }

  // The full set-up of a company, step by step.
  'QelApi.CRM.ClientCompanyAdd': {
    request: { Email: string; OrganizaType: 'US4'; NameCn: string; Contact: string; Phone: string; OperateID: string }
    result: { CompanyCode: string }
  }
  /** Opens the administrator's account. */
  'QelApi.CRM.QelCompAdminUserCodeUpdate': {
    request: { AccountName: string; Password: string; CompanyCode: string; OperateUserCode: string }
    result: { AccountCode: string }
  }
  'QelApi.CRM.ClientDepartmentAdd': {
    request: { CompanyCode: string; NameCn: string; OperateId: string }
    result: { DepartmentCode: string }
  }
  'QelApi.SystemSecurity.RoleMTRAdd': {
    request: { RoleTypeID: 12; ResourceID: 10; RoleName: string; Remark: null; CompanyCode: string }
    result: { ID: number }
  }
  'QelApi.SystemSecurity.BatchAccessPermissionByRoleID': {
    request: { RoleID: number; AccessPermissions: { ResourcePropertyID: number; AccessOUs: string[] }[] }
    result: null
  }
  'QelApi.CRM.PolicyInsert': {
    /** `QelPolicyContent` and `Content` hold the same. */
    request: {
      CompanyName: string
      CompanyCode: string
      PolicyName: string
      CreateUser: string
      QelPolicyContent: object
      Content: object
    }
    result: { PolicyID: number }
  }
  'QelApi.ApproveMgt.CustomerApproveCU': {
    /** `ApproveContent` and `Content` hold the same. */
    request: {
      CompanyCode: string
      Name: string
      Remark: null
      ID: null
      OperationUserCode: string
      ApproveContent: object
      Content: object
      Roles: { ID: number; SeqNr: number; Name: string; ApproveUsers: string[] }[]
      RoleProductConfigures: string[]
    }
    result: { ID: number }
  }
  'QelApi.CRM.ServiceCompanyCU': {
    request: { ServiceCompanyCodes: string; CompanyCode: string }
    result: null
  }
}
