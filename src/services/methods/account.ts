import type { List } from './List'
import type { ApproveRule, PolicyDetail } from './policy'

/** The person record of the account services: one for each company in which somebody works. */
export interface PersonInfo {
  Account: PersonAccount
  Company: {
    CompanyCode: string
    CompanyName: string
    DepartmentCode: string
    DepartmentName: string
    DepartmentRootName?: string
    /** The employee's number in the company's own books. */
    ThirdPartyID?: string
    CompanyVipLevelDisplaName?: string
  }
  Information: {
    FullName: string
    FirstNameEn: string
    LastNameEn: string
    Sex: 'F' | 'M'
    Birthday: string
    NickName?: string
    /** 2: the company still works with the older applications. */
    CompanyApproveTypeID: number
    /** The company code that many requests send as `CompanyCode`. */
    SignedCompanyCode: string
  }
  Annts?: List<PersonContact>
  Proofs?: List<EmployeeProof>
  Milescards?: List<MilesCardRecord>
  CostDetail?: { CostID: number; CostName: string; ApproveID?: number } | null
  PolicyDetail?: PolicyDetail | null
  CustomerPermission?: CustomerPermission
  ApproveRule?: ApproveRule | null
  /** The face picture, which the client adds to the record. */
  UserImage?: string
}

export interface PersonAccount {
  /** The user code, sent to the backend as the user's code. */
  AccountNo: string
  PersonCode: string
  Mobile?: string
  Email?: string
  /** The bearer token that came with the record: a JWT. */
  Sign: string
  /** "US4" for business travel; others may not sign in here. */
  OrganizaType: string
  RoleID?: number
  RoleName?: string
  BindAccountPhone?: string
  BindAccountEmail?: string
  ShareCode?: string
  IsVirtual?: boolean
}

export interface PersonContact {
  /** "PHONE" or "EMAIL"; some records spell it in small letters. */
  Name: string
  Value: string
  CountryAreaCode?: string
}

/** One identity document of an employee. */
export interface EmployeeProof {
  /** The type's code: "ID", "PP" … */
  Name: string
  Value: string
  Issuer?: string | null
  IssuerDate?: string | null
  StartDate?: string | null
  EndDate?: string | null
}

/** One membership card of an airline. */
export interface MilesCardRecord {
  /** The airline's name, code and short name. */
  Name: string
  Issuer: string
  AirwayShortName?: string
  /** The card's number. */
  Value: string
  /** Null on a new card. */
  MilesCardID?: number | null
  IsBigCustomerWhiteList?: boolean
}

/** The role and the rights of a user. */
export interface CustomerPermission {
  Role: { ID: number; RoleName: string }
  DataAccessPermissions?: List<DataAccessPermission>
  AccessOUs?: List<AccessOU>
}

/** One of a user's rights: it is granted when an entry with its `SysKey` is there. */
export interface DataAccessPermission {
  SysKey: string
  /** The group to which the right belongs: "Payment" … */
  OptionSysKey?: string
  ResourcePropertyID: number
  PropKey?: string
}

/** A department that the right with the same `ResourcePropertyID` reaches. */
export interface AccessOU {
  ResourcePropertyID: number
  OUCode: string
}

/** The signed-in user, as every page reads it from the storage. */
export interface AccountRecord {
  /** The user code, sent to the backend as the user's code. */
  Account: string
  CorpCode: string
  CorpName: string
  DeptCode: string
  DeptName: string
  /** The person code. */
  EmpCode: string
  EmpName: string
  FirstNameEn: string
  LastNameEn: string
  Sex: 'F' | 'M'
  /** Empty when there is none, like `Phone` and `Tel`. */
  Email: string
  Phone: string
  /** The account's mobile number, else its e-mail address. */
  Tel: string
  PolicyDetail?: PolicyDetail | null
  Permission?: CustomerPermission
  /** Whether the user sees only their own orders. */
  IsWait: boolean
  IsTrain: boolean
  IsHotel: boolean
  CompanyApproveTypeID: number
  MyInfo: { Result: PersonInfo; UserImage: string }
  Sign: string
  OpenId: string
  SignedAccount?: string
}

/** One of the companies in which the person has an account. */
export interface RelatedCompany {
  CompanyCode: string
  CompanyCName: string
  PersonCode: string
  /** The user code of that account. */
  AccountCode: string
}

/** What a sign-in answers: the person record, or only the account, in one of three places. */
export type LoginAnswer = PersonInfo | PersonAccount | { Account: PersonAccount } | { ULoginInfo: PersonAccount }

/** The person to whom an access token belongs, as the train pages keep them. */
export interface TokenUser {
  UserCode: string
  StaffCode: string
  StaffNumber?: number
  RoleType?: string
  CompanyCode: string
  CompanyName?: string
  DepartmentCode: string
  DepartmentName?: string
  FullName: string
  NickName?: string
  Birthday?: string
  Email?: string
  PhoneNumber?: string
  IsVirtual?: boolean
  ShareCode?: string
}

export interface PersonQuery {
  uCode: string
  Person: string
  OrganizaType: 'US4'
  OperateID: null
  ResourceID: 10
  ResourceTypeID: 1
  IsLogin?: boolean
}

/** 1 e-mail address, 2 mobile number, 3 any other name. */
export type LoginMode = 1 | 2 | 3

/** Agreement, privacy policy and the like: titles and paragraphs. */
export interface StaticText {
  title: string
  content: string
}

export interface AccountMethods {
  'services/login': {
    request: {
      Account: string
      /** Encrypted with the service's public key; a partner login has none. */
      Password?: string
      /** 1 e-mail, 2 mobile number, 4 other name, 5 partner. */
      AccountType: 1 | 2 | 4 | 5
      OrganizaType: 'US4'
      IsPasswordEncrypted?: false
      OtLogin?: true
      /** The partner's token, which proves a partner login. */
      AccessToken?: string
    }
    result: LoginAnswer
  }
  'services/quicklogin': {
    request: { LoginModeID: LoginMode; LoginName: string; SecurityCode: string; LoginIp: string; OrganizaType: 'US4' }
    result: LoginAnswer
  }
  'services/sendGenerateCaptcha': {
    request: {
      Account?: string
      LoginName?: string
      LoginModeID?: LoginMode
      /** The ticket that the passed captcha has answered. */
      Ticket?: string
      Randstr?: string
      /** The id of the device. */
      NetID?: string
      /** The lifetime of the session in seconds. */
      ValidDuration?: number
      OtLogin?: true
      IsSendSms?: boolean
    }
    result: null
  }
  'services/tokenlogin': { request: { AccessToken: string }; result: PersonInfo }
  'services/OtTokenlogin': { request: { AccessToken: string }; result: { User?: { UserAccount: string } } }
  'services/qelpersonget': { request: PersonQuery; result: PersonInfo }
  /** The person record, read anew from the company's books. */
  'services/uploadqelperson': { request: PersonQuery; result: PersonInfo }
  'services/staticData': {
    request: 'qel5' | 'qel5_mevar' | ''
    result: { homeData: { policyTitle: string; policy: List<StaticText>; agreement: List<StaticText> } }
  }
  'services/wxphonelogin': {
    request: { iv: string; encryptedData: string; js_code: string }
    result: { UserInfo: { phoneNumber: string; openid: string } }
  }
  'services/checkaccountphone': { request: { Phone: string }; result: { PersonCode: string; UserCode: string } }
  'services/fastRegitEmployee': { request: FastEmployeeRegistration; result: { AccessToken: string } }
  'services/getMobileByToken': {
    request: { token: string }
    result: { PerAccounts: List<{ CompanyName: string; UserCode: string; PersonCode: string; OrganizaType: string }> }
  }
  'services/getEncPassword': { request: { pw: string }; result: string }
  'services/getAuthToken': { request: { type: number }; result: string }
  'services/getPhoneWithToken': { request: { spToken: string }; result: string }

  'QelApi.CRM.RelateUserByUserCode': {
    request: { UserCode: string; OTypeCode: 'US4' }
    result: { List?: List<RelatedCompany> }
  }
  'QelApi.CRM.UserFaceGet': {
    request: { Account: string } | { Accounts: string[] }
    result: { Path?: string; UserFaces?: List<{ Account: string; Path: string }> }
  }
  /** A short-lived token that opens a session elsewhere: the expense system, the train pages, a shared link. */
  'QelApi.CRM.CreateAccessToken': {
    request: { UserCode?: string; User?: TokenUser }
    result: { AccessToken: string }
  }
  'QelApi.CRM.QueryAccessToken': { request: { AccessToken: string }; result: { User?: TokenUser } }
  'QelApi.CRM.QelPersonGet': {
    request: { Person: string; OrganizaType: 'US4'; OperateID?: null; ResourceID?: 10; ResourceTypeID?: 1 }
    result: PersonInfo
  }
  'QelApi.SystemSecurity.AccessPermissionByRoleIDGet': {
    request: { RoleID: number }
    /** The train pages read the rights from `DataList`. */
    result: Partial<CustomerPermission> & { DataList?: List<{ PropKey: string }> }
  }
  'Quillop.Api.DingDing.GetSuitUserid': { request: { Code: string; CorpId: string }; result: { userid?: string } }
  'QelApi.CRM.ShareTerraceLogin': {
    request: { UID: string; TerraceType: '2'; TerraceName: string }
    result: { ShareTerrace?: { UserCode: string; Person: string } }
  }
  /** Binds a messenger's id to the account. */
  'QelApi.CRM.ShareTerrenceBinging': {
    request: { TetyNo: 2; TetyName: '微信'; UID: string; Phone: string }
    result: null
  }
  /** Answers whose number or address it is; an empty `UserCode` means nobody's. */
  'QelApi.CRM.CheckAccountPhone': {
    request: { OrganizaType: 'US4'; Source: 'forgetpw'; Phone?: string; Email?: string }
    result: { UserCode: string }
  }
  'QelApi.CRM.ResetPasswordByPhone': {
    /** `Phone` holds the e-mail address where the code went there. */
    request: { Phone: string; Captcha: string; Password: string }
    result: null
  }
  'QelApi.CRM.UserLoginGetSecurityCode': {
    request: { LoginName: string; NetID: string; LoginModeID: LoginMode; Type: 2; IsSendSms?: boolean }
    result: null
  }
  /** Binds a phone number or an e-mail address to the account. */
  'QelApi.CRM.AccountUpdate': {
    request: { Account: string; Phone?: string; Email?: string; SecurityCode: string }
    result: null
  }
  /** `OptPwd` is the MD5 digest of the old password. */
  'QelApi.CRM.AccountPwdUpdate': {
    request: { UserCode: string; Password: string; OptUserCode: string; OptPwd: string }
    result: null
  }
  /** With `State` 1 it closes the accounts of these person codes. */
  'QelApi.CRM.BatchUpdateEmployeeState': {
    request: { Employees: string[]; State: 1; OrganizaType: string }
    result: null
  }
  /** Signs the upload of a picture to the picture store. */
  'QelApi.ThirdParty.Upyun.UpyunSignFormAPI': {
    request: { Bucket: string; Date: string; Policy: string }
    result: { Authorization: string }
  }
  /** Makes an uploaded picture the user's face; `Logo` is its path. */
  'QelApi.CRM.UserLogoCU': { request: { UserCode: string; Logo: string; UploadDate: string }; result: null }
}

/** The registration of an invited employee, who is signed in at once. */
export interface FastEmployeeRegistration {
  ApproveID: number
  RoleID: number[]
  ClientMan: {
    Name: string
    CompanyCode: string
    DepartmentCode: string
    CostCenterID: number
    PolicyID: number
    OperateID: string
    Password: string
    Annts: { IsOpen: boolean; Name: string; Value: string }[]
    [field: string]: unknown
  }
  IsLogin: true
  verifiCode: string
}
