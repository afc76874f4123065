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

export interface RegistrationMethods {
  'QelApi.SystemSecurity.ValidateCaptcha': {
    request: { LoginModeID: 2; LoginName: string; SecurityCode: string; LoginIp: string; OrganizaType: string }
    result: null
  }
  'QelApi.CRM.FastRegistCompany': {
    request: { Email: string; CompanyName: string; UserName: string; Phone: string; Pwd: string; ShareCode?: string }
    result: { CompanyCode: string }
  }
  /** Where a new company's flights come from. */
  'QelApi.Tundral.SaveOffice2DataSource': {
    request: {
      Operator: string
      Office2DataSource: { OfficeID: string; AgencyRay: string; DiscountCode: string; DataSourceCode: string }
    }
    result: null
  }
  /** Where its hotels come from: one call for each source. */
  'QelApi.Tundral.SaveOffice2DataSourceServing': {
    request: {
      Operator: string
      Office2DataSource: {
        Office: { ID: string; Name: string; NameEn: string }
        AgencyRay: string
        DiscountCode: string
        DataSourceCode: string
        DetainedPerCent: number | string
        NonUseCity: unknown
        NonUseCountry: unknown
      }
    }
    result: null
  }
  'QelApi.ThirdParty.AI.OCRBusinessCard': {
    request: { ImageBase64: string }
    result: { BusinessCardInfo: { CompanyName: string; Name: string; Phone: string } }
  }
  'QelApi.Qel.EnterpriseQuestionnaire': {
    request: {
      QuestionType: null
      TripFeeType: number
      /** Codes joined by commas, here and in `Airline`. */
      TravelDestination: string
      Airline: string
      SpeciallyService: string
      CompanyName: string
      UserName: string
      Phone: string
      Salesperson?: string
      SalesUserCode?: string
      ServerCode?: string
      SharaCode?: string
    }
    result: { Code: string }
  }
  'QelApi.Qel.EnterpriseQuestionnaireGet': {
    request: { Code: string }
    result: { questionnaire: { CompanyName: string; UserName: string; Phone: string } }
  }
  'QelApi.CRM.AccountInfoByUserCode': {
    request: { ShareCode: string } | { UserCodes: string }
    result: { AccountInfos: AdviserProfile[] }
  }
  'QelApi.CRM.QELCompanyRegisConfigbyCondition': {
    request: { PageSize: number; PageCount: number; ID: number }
    result: { List: RegistrationConfig[] }
  }
}
