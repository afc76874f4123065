import dayjs from 'dayjs'
import { addDays, daysBetween } from '~/services/core/values/dates'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { ConfiguredInsurance } from '~/services/methods/company'
import type { InsuranceRate } from '~/services/methods/insurance'

/** An insurance that a flight booking can add. */
export interface InsuranceProduct
  extends Omit<InsuranceRate, 'InsuredType' | 'Cost'>,
    Partial<Pick<InsuranceRate, 'Cost'>>,
    Partial<Pick<ConfiguredInsurance, 'ProductPrice' | 'IfGive' | 'IfProductChecked'>> {
  checked: boolean
  clearSelected?: undefined
  ChildPremium: number
  VendorUnitChildPrice?: number
  /** What is covered, and up to which amount. */
  productBenefits?: { ItemName: string; Cost: number }[]
  productFeatures?: { EnsureDescribe: string }[]
}

/** A flight with its place in the booking. */
type InsuredFlight = FlightSelection & { FlightIndex: number }

/** One insurance of a booking: for each flight inside the country, for the whole trip abroad. */
export interface InsuranceChoice {
  SubProductCategoryID: number
  /** The first and the last day of the cover, both as "YYYY-MM-DD". */
  EffectiveStart: string
  EffectiveEnd: string
  DayQty: number
  PassengerIndex: 0
  ProductCode: string
  ProductName: string
  InsuranceCompanyCode: string
  InsuranceCompanyName?: string
  InsurancePlanCode: string
  InsurancePlanName: string
  VendorInsuranceProductCode: string
  VendorInsurancePlanCode: string
  /** What each adult and each child pays, and what the insurer is paid for them. */
  AdultPrice: number
  ChildPrice: number
  VendorUnitPrice?: number
  VendorUnitChildPrice?: number
  CurrencyID: 4
  VendorCode: string
  IfProductChecked?: boolean
  GDSCode: string
  RateCode: string
  DataSourceCode?: string
  Flight: InsuredFlight[]
}

const dayOf = (date: string | undefined) => date?.slice(0, 10) ?? ''

const commonLine = (product: InsuranceProduct) => ({
  SubProductCategoryID: product.SubProductCategoryID,
  PassengerIndex: 0 as const,
  ProductCode: product.ProductCode,
  ProductName: product.ProductName,
  InsuranceCompanyCode: product.Provider,
  InsurancePlanCode: product.PlanCode,
  VendorInsuranceProductCode: product.ProviderProductCode,
  VendorInsurancePlanCode: product.ProviderPlanCode,
  VendorUnitPrice: product.Cost ?? undefined,
  CurrencyID: 4 as const,
  VendorCode: product.OfficeID,
  GDSCode: product.GDSCode,
  RateCode: product.RateCode,
})

/** What an insurance costs for one traveller on one flight inside the country: the company's price, or 0 for a gift. */
export const insurancePrice = ({ IfGive, ProductPrice = 0 }: InsuranceProduct): number => (IfGive ? 0 : ProductPrice)

/** Inside the country a product is bought for each flight. */
export function flightLine(product: InsuranceProduct, flight: InsuredFlight): InsuranceChoice {
  const price = insurancePrice(product)
  const DayQty = dayjs(flight.ArrivalDate).diff(flight.DepartureDate, 'day') + 1
  return {
    ...commonLine(product),
    EffectiveStart: dayOf(flight.DepartureDate),
    EffectiveEnd: addDays(flight.DepartureDate, DayQty),
    DayQty,
    InsuranceCompanyName: product.ProviderName,
    InsurancePlanName: product.PlanName,
    AdultPrice: price,
    ChildPrice: price,
    IfProductChecked: product.IfProductChecked,
    DataSourceCode: product.DataSourceCode,
    Flight: [flight],
  }
}

/** Abroad one line covers the whole trip, from the first to the last departure. */
export function tripLine(
  product: InsuranceProduct,
  flights: InsuredFlight[],
  departureDates: readonly string[],
): InsuranceChoice {
  const [start, end] = [dayOf(departureDates[0]), dayOf(departureDates.at(-1))]
  return {
    ...commonLine(product),
    EffectiveStart: start,
    EffectiveEnd: end,
    DayQty: daysBetween(start, end),
    InsurancePlanName: product.ProductName,
    AdultPrice: product.Premium,
    ChildPrice: product.ChildPremium,
    VendorUnitChildPrice: product.VendorUnitChildPrice ?? undefined,
    Flight: flights,
  }
}
