/*
 * Holds the insurance plans and service fees as fixed data, and brings them into the shape of the
 * client's `ProductConfiguration`. The domestic flight plans are multiplied by the agencies to
 * give the insurances offered beside a ticket, and the flight fees are repeated for each agency as
 * well. The train insurance is written out once more by hand, so a new name or price for `TRN10`
 * has to be entered in both places.
 */
import type { ConfiguredInsurance, ProductConfiguration } from '~/services/methods/company'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { TrainBuyWay } from '../../../src/services/codes/trainSeats'

/** The ticket agencies whose fares the flight searches offer. Only the first one's tickets are refunded by machine. */
export const agencies = ['1E', 'QLA'] as const

/**
 * Plans refer to these by `code`, so a code changed here has to change in `insurancePlans` too.
 */
export const insurers = [
  { code: 'ANHE', name: '安禾财产保险' },
  { code: 'LINC', name: '麟辰人寿保险' },
]

export interface InsurancePlan {
  /**
   * That of the ticket which the plan goes with, not `INSURANCE_CATEGORY`.
   */
  category: number
  /**
   * Tells the plans apart, since all of them have the same `plan` code `A`.
   */
  product: string
  name: string
  plan: string
  planName: string
  price: number
  /** Where children pay less. */
  childPrice?: number
  /**
   * A `code` from `insurers`.
   */
  insurer: string
}

/** Plans by product category; prices in yuan. */
export const insurancePlans: InsurancePlan[] = [
  {
    category: ProductCategory.DomesticFlight,
    product: 'AIR30',
    name: '航空意外险',
    plan: 'A',
    planName: '基础版',
    price: 30,
    insurer: 'ANHE',
  },
  {
    category: ProductCategory.DomesticFlight,
    product: 'AIRDL',
    name: '航班延误险',
    plan: 'A',
    planName: '延误3小时',
    price: 20,
    insurer: 'ANHE',
  },
  {
    category: ProductCategory.InternationalFlight,
    product: 'INT90',
    name: '境外旅行险',
    plan: 'A',
    planName: '全球版',
    price: 90,
    childPrice: 60,
    insurer: 'LINC',
  },
  {
    category: ProductCategory.InternationalFlight,
    product: 'INTMD',
    name: '境外紧急救援险',
    plan: 'A',
    planName: '标准版',
    price: 45,
    insurer: 'ANHE',
  },
  {
    category: ProductCategory.Train,
    product: 'TRN10',
    name: '火车意外险',
    plan: 'A',
    planName: '标准版',
    price: 10,
    insurer: 'ANHE',
  },
]

/**
 * Goes into `SubProductCategoryID` of each configured insurance, where the category of the insured
 * flight does not appear.
 */
export const INSURANCE_CATEGORY = 601

/**
 * One entry for each pair of agency and domestic plan: 2 agencies and 2 plans make 4, the first
 * with the rate code `AIR30-A`. The agency stands in both `GDSCode` and `DataSourceCode`.
 * International and train plans are filtered out.
 */
const configuredInsurances: ConfiguredInsurance[] = agencies.flatMap((agency) =>
  insurancePlans
    .filter(({ category }) => category === ProductCategory.DomesticFlight)
    .map(({ product, name, plan, planName, price, insurer }) => ({
      ProductCode: product,
      ProductName: name,
      PlanCode: plan,
      PlanName: planName,
      SubProductCategoryID: INSURANCE_CATEGORY,
      Provider: insurer,
      ProviderProductCode: product,
      ProviderPlanCode: plan,
      ProductPrice: price,
      IfGive: false,
      IfProductChecked: false,
      OfficeID: 'QEL001',
      GDSCode: agency,
      RateCode: `${product}-${plan}`,
      DataSourceCode: agency,
    })),
)

/** What the companies have agreed on: service fees and the insurances offered beside a ticket. */
export const productConfiguration: ProductConfiguration = {
  ProductConfigure: {
    Train: {
      IfGive: false,
      IfProductChecked: false,
      InsuredType: 'IND',
      ProductCode: 'TRN10',
      ProductName: '火车意外险',
      PlanCode: 'A',
      PlanName: '标准版',
      ProductPrice: 10,
      ProviderProductCode: 'TRN10',
    },
  },
  ProductExtraContent: {
    DomesticInsures: configuredInsurances,
    FlightServiceConfig: agencies.flatMap((agency) => [
      { DataSource: agency, ProductCategoryID: ProductCategory.DomesticFlight, ServicePrice: 10 },
      { DataSource: agency, ProductCategoryID: ProductCategory.InternationalFlight, ServicePrice: 30 },
    ]),
    ServiceFee: { ServicePrice: 5 },
    ServiceFeeV2: [
      {
        BuyWay: TrainBuyWay.RailwayAccount,
        DataSource: 'LT',
        ProductCategoryID: ProductCategory.Train,
        ServicePrice: 0,
      },
      { BuyWay: TrainBuyWay.Exempt, DataSource: 'JX', ProductCategoryID: ProductCategory.Train, ServicePrice: 5 },
    ],
  },
}
