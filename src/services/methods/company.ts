import type { EmployeeProof, MilesCardRecord, PersonContact } from './account'
import type { List } from './List'

/** An employee of the customer's company. */
export interface EmployeeRecord {
  PersonCode: string
  PersonName: string
  /** The name on the identity card. */
  PersonIDCardName?: string
  PersonLastNameEN?: string
  PersonFirstNameEN?: string
  /** 0 female, 1 male. */
  Sex: number
  Birthday?: string
  Nationality?: string
  CompanyCode: string
  CompanyName?: string
  DepartmentCode: string
  DepartmentName: string
  AccountCode?: string
  RoleID?: number
  ApproveID?: number
  PolicyID?: number | null
  PolicyName?: string
  CostCenterID?: number | null
  CostCenterName?: string
  ThirdPartyID?: string | null
  Proofs: List<EmployeeProof>
  Annts: List<PersonContact>
  Milescards?: List<MilesCardRecord>
}

/** An employee's record as it is sent. */
export interface ClientMan {
  /** No page has inputs for these fields, but a new employee is sent with all of them. */
  LoginName?: null
  PassWord?: null
  WorkGroup?: null
  Position?: null
  Addrs?: null
  OperateID: string
  CompanyCode: string
  DepartmentCode: string
  DepartmentInfo?: string
  Name: string
  /** Unknown where employees register themselves. */
  Sex?: 'Female' | 'Male'
  Birthday?: string | null
  LastNameEn?: string | null
  FirstNameEn?: string | null
  PetName?: string
  Nationality?: string
  NationalityName?: string
  CostCenterID?: number | null
  CostCenterInfo?: string | null
  PolicyID?: number | null
  ThirdPartyID?: string | null
  Annts: List<PersonContact & { IsOpen?: null; FuncRequired?: null }>
  Proofs?: List<EmployeeProof>
  Milescards?: List<NewMilesCard | (Pick<MilesCardRecord, 'Name' | 'Value'> & Partial<MilesCardRecord>)>
}

/** A membership card as the user has typed it. The first card is sent also when it is empty. */
interface NewMilesCard {
  Name: string | null
  Value: string | null
  Issuer?: null
  IssuerDate?: null
  StartDate?: null
  EndDate?: null
}

/** An outside traveller of an account's own list. */
export interface PassengerRecord {
  PersonCode: string
  AccountCode: string
  FullName: string
  LastNameEn?: string | null
  FirstNameEn?: string | null
  BirthDay?: string | null
  /** 0 female, 1 male. */
  Sex: number
  Nationality?: string
  PassengerAgeSection?: PassengerType
  IsSelf?: boolean
  Contacts: List<PassengerContact>
  Credentials: List<PassengerCredential>
  Milescards?: List<PassengerMilesCard>
}

/** Adult, child and infant. */
export type PassengerType = 'ADT' | 'CHD' | 'INF'

export interface PassengerContact {
  AnntID?: string | null
  PersonCode?: string | null
  /** "PHONE" in any letter case. */
  AnntType: string
  Annt: string | null
  CountryAreaCode?: string
}

export interface PassengerCredential {
  ProofID?: string | null
  ProofType: string
  CertificateName?: string
  Number: string | null
  Issuer?: string | null
  IssuerDate?: string | null
  StartDate?: string | null
  EndDate?: string | null
}

export interface PassengerMilesCard {
  MilesCardID?: string | null
  CardType?: string | null
  MilesCardNo?: string | null
  Issuer?: string | null
  IssuerDate?: string | null
  StartDate?: string | null
  EndDate?: string | null
}

/**
 * An outside traveller as they are sent. Some fields have other names than in the record that is read: the name stands
 * in `Name`, the birth date in `Birthday`.
 */
export interface PassengerForm extends Omit<PassengerRecord, 'PersonCode' | 'FullName'> {
  Name: string
  Birthday?: string | null
}

/** The fields of a person that the train pages send: their names begin with small letters. */
interface TrainPersonForm {
  name: string
  mobileNo: string
  certNo: string
  certType: string
  endDate: string
  birthday: string
  companyCode?: string
  departmentCode?: string
  operateID?: string
}

export interface TrainClientMan extends TrainPersonForm, Partial<ClientMan> {
  sex: 'Female' | 'Male'
  PersonCode: string
}

/**
 * An outside traveller as the train pages send them. In each document and contact the changed values stand behind the
 * fields that were read.
 */
export interface TrainPassengerForm extends TrainPersonForm {
  sex: number
  /** Empty for a new traveller. */
  passengerCode: string
  AccountCode: string
  Credentials: Partial<PassengerCredential & { proofType: string; number: string; endDate: string }>[]
  Contacts: Partial<PassengerContact & { personCode: string; anntType: string; annt: string }>[]
}

export interface CostCenterRecord {
  CostID: number
  CostName: string
}

export interface DepartmentRecord {
  DepartmentCode: string
  /** Empty for a department at the top. */
  ParentDepartmentCode: string
  NameCn: string
}

/** A type of identity document. */
export interface CertificateType {
  TypeCode: string
  Name: string
  Invalid?: 0 | 1
}

/** What a company has agreed on for its products. */
export interface ProductConfiguration {
  ProductConfigure?: { Insure?: unknown; Train?: TrainInsurance; ServiceFee?: unknown }
  ProductExtraContent?: {
    DomesticInsures?: List<ConfiguredInsurance>
    FlightServiceConfig?: List<ServiceFeeConfig>
    /** For trains: one fee, or fees by channel. */
    ServiceFee?: { ServicePrice: number }
    ServiceFeeV2?: List<ServiceFeeConfig & { BuyWay: number }>
  }
}

/** An agency's service fee. */
export interface ServiceFeeConfig {
  DataSource: string
  ProductCategoryID: number
  ServicePrice: number
}

/** An insurance that a company offers with its domestic flights. */
export interface ConfiguredInsurance {
  ProductCode: string
  ProductName: string
  PlanCode: string
  PlanName: string
  SubProductCategoryID: number
  Provider: string
  ProviderProductCode: string
  ProviderPlanCode: string
  ProductPrice: number
  /** Whether travellers get the insurance free of charge. */
  IfGive: boolean
  /** Whether the insurance is ticked when the form opens. */
  IfProductChecked: boolean
  OfficeID: string
  /** The agency of the flights that it goes with. */
  GDSCode: string
  RateCode: string
  DataSourceCode: string
}

export interface TrainInsurance {
  IfGive: boolean
  IfProductChecked: boolean
  InsuredType: string
  ProductCode: string
  ProductName: string
  PlanCode: string
  PlanName: string
  ProductPrice: number
  ProviderProductCode: string
}

/** A travel adviser who is online. */
export interface StaffContact {
  UserCode: string
  StaffName: string
  UserCommentScore?: { ObjectAVGScore: number }
  UserServiceCount?: { CustomerServiceCount: number; FormulaCount: number }
}

export interface CompanyMethods {
  'QelApi.CRM.EmployeeByCondition': {
    request: {
      /** Several codes are joined by commas, here and in `DepartmentCode`. */
      PersonCode?: string | null
      CompanyCode?: string | null
      DepartmentCode?: string | null
      /** A text to search for. */
      Condition?: string | null
      PolicyID?: number | string | null
      CostCenterID?: number | null
      NoteID?: number | string | null
      RoleResourceID?: 10
      QelcommissionerUserCode?: string | null
      PageSize?: number
      PageCount?: number
    }
    result: { EmployeeInfos: List<EmployeeRecord>; RowCount?: number }
  }
  'QelApi.CRM.InsertClientManInfo': {
    request: { RoleID: number[]; ApproveID: number | null; ClientMan: ClientMan }
    result: { PersonCode: string }
  }
  'QelApi.CRM.UpdateClientManInfo': {
    request: {
      Person: string
      Account?: string
      /** A list that holds the one role. */
      RoleID?: (number | null)[] | null
      ApproveID?: number | null
      ClientMan:
        | ClientMan
        | TrainClientMan
        | (Omit<EmployeeRecord, 'Sex' | 'Milescards'> & Pick<ClientMan, 'OperateID' | 'Sex' | 'Milescards'>)
    }
    result: null
  }
  /** Opens the login account of an employee. */
  'QelApi.CRM.ClientManNoInsert': {
    /** The set-up of a company spells `OperateID` its own way. */
    request: ({ OperateID: string; OperateId?: null } | { OperateId: string }) & {
      PersonCode: string
      Phone?: string | null
      Email?: string | null
      PassWord: string
      RePassWord?: string
      /** The name with which the account signs in, where that is not settled. */
      AccountName?: string
      LoginName?: string | null
      MemeberCardNo?: null
      IP: string
    }
    result: { Account?: string }
  }
  'QelApi.CRM.DeparmentGetList': {
    /** The train pages spell the fields with small letters. */
    request:
      | { CompanyCode: string; DepartmentInvalid: false; IsEmployee: false }
      | { companyCode: string; departmentInvalid: false }
    result: { Deparments: List<DepartmentRecord> }
  }
  /** The face pictures of one account, or of several, as paths on their host. */
  'QelApi.CRM.UserFaceGet': {
    request: { Account: string } | { Accounts: string[] }
    result: { Path?: string; UserFaces?: List<{ Account: string; Path: string }> }
  }
  'QelApi.CRM.QLP.OnlineStaffProfileGet': {
    request: { UserCount: number; QelCommissionerCompanyCode: string }
    result: { StaffContacts: List<StaffContact> }
  }

  'QelApi.CRM.MobilePassengerGet': {
    request: { AccountCode: string; PageNo?: number; PassengerName?: string; isHide?: boolean }
    result: { Passengers: List<PassengerRecord> }
  }
  'QelApi.CRM.MobilePassengerByCodeGet': {
    request: { PersonCode: string }
    result: { Passenger: PassengerRecord }
  }
  'QelApi.CRM.MobilePassengerAdd': {
    request: PassengerForm | TrainPassengerForm
    result: { PassengerCode?: string }
  }
  'QelApi.CRM.MobilePassengerUpdate': {
    request: (PassengerForm & { PassengerCode: string }) | TrainPassengerForm
    result: null
  }
  'QelApi.CRM.ProofTypeGet': {
    /** Without a category all types are found. */
    request: { ProductCategoryID?: number }
    result: { ProofTypes: List<CertificateType> }
  }

  'QelApi.CRM.CostGetList': {
    request: { CompanyCode: string }
    result: { CostDetails: List<CostCenterRecord> }
  }
  'QelApi.CRM.CostInsert': {
    request: { CompanyCode: string; CostName: string; Remark?: string; CreateUser: string }
    result: { CostID: number }
  }
  'QelApi.CRM.CostByIDGet': {
    request: { CostID: number }
    /**
     * `CostDetail` is missing for a cost centre that is no longer there. `ApproveID` is the cost centre's own approval
     * rule.
     */
    result: { CostDetail?: CostCenterRecord & { ApproveID?: number } }
  }
  'QelApi.CRM.ProductConfigureGet': {
    request: { CompanyCode: string }
    result: { ProductConfigures: List<ProductConfiguration> }
  }
  'QelApi.CRM.ClientCompanyGet': {
    request: { CompanyCode: string }
    result: { QelCompany?: { IsAgeLimit: boolean; AgeLowerLimit?: number | null; AgeUpperLimit?: number | null } }
  }

  /** A path on the host of company logos; empty without one. */
  'QelApi.CRM.QELCompanyLogoGet': { request: { CompanyCode: string }; result: { LogoPicUrl?: string } }

  'QelApi.CRM.DeliveryAddress.DeliveryAddressGet': {
    request: { AccountCode: string }
    result: { DeliveryAddressDetails: List<DeliveryAddress> }
  }
  'QelApi.CRM.DeliveryAddress.DeliveryAddressAdd': { request: DeliveryAddressForm; result: null }
  'QelApi.CRM.DeliveryAddress.DeliveryAddressUpdate': { request: DeliveryAddressForm & { ID: number }; result: null }
  'QelApi.CRM.DeliveryAddress.DeliveryAddressDelete': { request: { ID: number }; result: null }
}

/** Where tickets and papers are sent to. */
export interface DeliveryAddress {
  ID: number
  Consignee: string
  Phone: string
  Address: string
  PostCode: string
  IsDefault: 0 | 1
  /** Not shown: it is sent back as it was read. */
  AddressTypeID?: number
  Area?: Area
}

/** A part of China by the official codes: some cities have no districts. */
export interface Area {
  ProvinceCode: string
  ProvinceName: string
  CityCode?: string
  CityName?: string
  DistrictCode?: string
  DistrictName?: string
}

export interface DeliveryAddressForm extends Omit<DeliveryAddress, 'ID' | 'IsDefault' | 'Area'> {
  AccountCode: string
  CityCode: string
  DistrictCode: string
}
