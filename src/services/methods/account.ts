/** The person record of the account services. */
export interface PersonInfo {
  Account: PersonAccount
  Company: {
    CompanyCode: string
    CompanyName: string
    DepartmentCode: string
    DepartmentName: string
    DepartmentRootName?: string
    ThirdPartyID?: string
    CompanyVipLevelDisplaName?: string
  }
  Information: {
    FullName: string
    FirstNameEn: string
    LastNameEn: string
    /** "F" or "M". */
    Sex: string
    Birthday: string
    NickName?: string
    CompanyApproveTypeID: number
    SignedCompanyCode: string
  }
  Annts: { Name: string; Value: string }[]
  Proofs: { Name: string; Value: string }[]
  Milescards: { Name: string; AirwayShortName: string; Issuer: string }[]
  CostDetail: { CostID: number; CostName: string } | null
  PolicyDetail: { PolicyID: number; PolicyName: string } | null
  CustomerPermission: CustomerPermission
  UserImage?: string
}

export interface PersonAccount {
  /** The user code, sent to the backend as the user's code. */
  AccountNo: string
  PersonCode: string
  Mobile: string
  Email: string
  /** The bearer token that came with the record: a JWT. */
  Sign: string
  OrganizaType: string
  RoleID: number
  RoleName: string
}

export interface CustomerPermission {
  Role: { ID: number; RoleName: string }
  DataAccessPermissions: { SysKey: string; OptionSysKey?: string; ResourcePropertyID: number }[]
  AccessOUs: { ResourcePropertyID: number; OUCode: string }[]
}

export interface AccountMethods {
  'services/login': {
    request: {
      Account: string
      /** Encrypted with the service's public key; a partner login has none. */
      Password?: string
      /** 1 e-mail, 2 mobile number, 4 other name, 5 partner. */
      AccountType: number
      OrganizaType: string
      IsPasswordEncrypted?: false
      OtLogin?: true
    }
    result: PersonInfo
  }
}
