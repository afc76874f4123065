/*
 * Converts the verified price of one passenger type into the two records that an order holds about
 * it: the expense and the quoted price. Fields named for a price, tax or fee stay as given, while
 * the totals are multiplied by the number of passengers. The functions are pure, and all amounts
 * carry the same CurrencyID.
 */
import { multiply, sum } from '~/services/core/values/money'
import type { VerifiedPricing } from '~/services/flights/flightSelection'
import type { FareTax } from '~/services/methods/flights'
import type { PSOQuotePrice, TicketExpense } from '~/services/methods/salesOrderRequest'

/** The price of one passenger as an order needs it. */
export type OrderedPricing = Pick<
  VerifiedPricing,
  'PassengerType' | 'SalePrice' | 'BasePrice' | 'Tax' | 'TicketFee' | 'Commission' | 'Total' | 'VendorTotalAmount'
> &
  Partial<Pick<VerifiedPricing, 'NonAgreedPrice' | 'AgencyFee' | 'EncourageFee'>>

interface Expense {
  /**
   * Multiplies the totals only; TicketPrice and Tax stay those of one passenger.
   */
  count: number
  isDomestic: boolean
  /**
   * Added once to the total, not per passenger: a Total of 1000 for 2 passengers with a fee of 30
   * gives 2030.
   */
  serviceFee?: number
  /**
   * Reported as TicketChangeFee and not added to TotalAmount.
   */
  changeFee?: number
  taxes?: TicketExpense['TicketExpenseDetails']
}

/**
 * Fixes which taxes are named and in what order. Given only a CN of 50, the result is CN 50 and
 * then YQ 0; other codes are left out.
 */
const orderedTaxes = ['CN', 'YQ'] as const

/** The taxes of a ticket within the country, which names both of them even when one is 0. */
export const domesticTaxes = (taxes: readonly FareTax[]) =>
  orderedTaxes.map((code) => ({
    Amount: sum(taxes.filter(({ TaxCode }) => TaxCode === code).map(({ Amount }) => Amount)),
    CurrencyID: 4 as const,
    TaxTypeCode: code,
  }))

export function setTicketExpenses(
  pricing: OrderedPricing,
  { count, isDomestic, serviceFee = 0, changeFee = 0, taxes }: Expense,
): TicketExpense {
  // The commission counts as the vendor's fee on domestic tickets only. It is reported beside
  // vendorTotal and not added to it.
  const vendorFee = isDomestic ? pricing.Commission : 0
  const vendorTotal = multiply(pricing.VendorTotalAmount, count)
  return {
    Action: 1,
    PassengerTypeCode: pricing.PassengerType,
    TicketPrice: pricing.SalePrice,
    Tax: pricing.Tax,
    OtherFee: isDomestic ? sum([pricing.TicketFee, serviceFee]) : 0,
    ExtraFee: 0,
    RefundTicketFee: 0,
    TicketChangeFee: changeFee,
    PassengerQty: count,
    TotalAmount: sum([multiply(pricing.Total, count), serviceFee]),
    CurrencyID: 4,
    DisplayOrder: 0,
    OTVendorExpenseID: null,
    VendorExpenseID: null,
    OTVendorTicketPrice: pricing.BasePrice,
    VendorTicketPrice: pricing.BasePrice,
    OTVendorTax: pricing.Tax,
    VendorTax: pricing.Tax,
    OTVendorOtherFee: vendorFee,
    VendorOtherFee: vendorFee,
    OTVendorExtraFee: 0,
    VendorExtraFee: 0,
    OTVendorTotalAmount: vendorTotal,
    VendorTotalAmount: vendorTotal,
    OTVendorCurrencyID: 4,
    VendorCurrencyID: 4,
    TicketExpenseDetails: taxes,
  }
}

/** A quoted price. That of a change also says what the new ticket costs in full, its taxes and the fee. */
interface Quote {
  count: number
  discount: number
  /**
   * Without a change the tax and the fee stay undefined. A fullPrice of 0 counts as not given, and
   * the price times the count is used.
   */
  change?: { fullPrice: number; tax: number; fee: number }
}

export const setPSOQuotePrices = (pricing: OrderedPricing, { count, discount, change }: Quote): PSOQuotePrice => ({
  Action: 1,
  DisplayType: pricing.PassengerType,
  MarketPrice: pricing.NonAgreedPrice,
  Discount: discount,
  RebatePercentage: pricing.AgencyFee,
  AfterRebatePercentage: pricing.EncourageFee,
  TicketPrice: pricing.SalePrice,
  FullTickPrice: change?.fullPrice || multiply(pricing.Total, count),
  EconomizeAmount: null,
  CurrencyID: 4,
  Tax: change?.tax,
  OutTicketFee: pricing.TicketFee,
  TicketChangeFee: change?.fee,
})
