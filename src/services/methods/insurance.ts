import type { List } from './List'

/** A price of an insurance plan for adults or children; the fields are the insurer's and the order system's codes. */
export interface InsuranceRate {
  InsuredType: 'IND' | 'CHD'
  ProductCode: string
  ProductName: string
  PlanCode: string
  PlanName: string
  SubProductCategoryID: number
  Provider: string
  ProviderName: string
  ProviderProductCode: string
  ProviderPlanCode: string
  /** What the insured pays. */
  Premium: number
  /** What the insurer is paid. */
  Cost: number
  OfficeID: string
  GDSCode: string
  RateCode: string
  DataSourceCode: string
  ProductDescribe: string
}

export interface InsuranceMethods {
  /** Add-on products for an international trip. */
  'QelApi.ProductCatalog.MultiProductsSearch': {
    request: {
      OfficeID: string
      TravelStartDate: string
      TravelEndDate: string
      DestinationIataCode: string
      /** Joined by commas. */
      ProductCategoryID: string
      TrafficAir: { Departures: string[]; Arrivals: string[]; DepartureDates: string[] }
    }
    result: { Insurances: List<InsuranceRate> }
  }
  'QelApi.Insurance.RateByProductAndPlan': {
    request: { StartDate: string; EndDate: string; Plans: { ProductCode: string; PlanCode: string }[] }
    result: {
      ProductPlans: List<InsuranceRate>
      /** What is covered, and up to which amount. */
      ProductBenefits: List<{ ProductCode: string; PlanCode: string; ItemName: string; Cost: number }>
      ProductFeatures: List<{ ProductCode: string; EnsureDescribe: string }>
    }
  }
  /** The one plan that goes with train tickets. */
  'QelApi.Insurance.InsuranceRateReport': {
    request: { Start: string; End: string; InsuredType: 'IND'; ProductCode: string; PlanCode: string }
    result: { InsuranceRates: List<InsuranceRate> }
  }
  /** Insurers by their codes. */
  'QelApi.CRM.GoodOwnersGet': {
    request: { GoodTypeCode: 'I'; PageIndex: number; PageSize: number }
    result: { GoodOwners: List<{ GoodOwnerCode: string; OwnerNameCn: string }> }
  }
}
