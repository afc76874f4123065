import type { InsuranceOffer } from './Insurance'

const tiers = new Map([
  [20, '基础保障'],
  [30, '标准保障'],
  [50, '尊享保障'],
])

/** The tier of a domestic insurance is told by its price. */
export const offerName = ({
  ProductPrice,
  ProductName,
}: Pick<InsuranceOffer, 'ProductPrice' | 'ProductName'>): string => tiers.get(ProductPrice ?? 0) ?? ProductName
