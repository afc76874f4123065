import type { Order } from '~/services/afterSales/orderRecord'
import { formatTime } from '~/services/core/values/dates'

interface InsuranceSummary {
  ProductName: string
  EffectiveStart: string
  EffectiveEnd: string
  /** Company, product, plan, time and who is insured, line by line. */
  Content: string
  TotalAmount?: number
  /** The price of one policy. */
  UnitPrice?: number
  /** How many policies of this product there are. */
  policies: number
}

const insuredIn = (Content: string | undefined) =>
  (Content?.split('被保人')[1] ?? '').replace(':', '').replace('：', '').trim()

/** The policies of an order as one; nothing where it has none. */
export function setInsuranceInfo({ Insurance, InsuranceFee: [fee] }: Order): InsuranceSummary | undefined {
  const [first] = Insurance
  if (!first?.ProductName) return undefined
  const { ProductName, EffectiveStart, EffectiveEnd } = first
  const names = new Set(Insurance.flatMap(({ Content }) => insuredIn(Content) || []))
  const Content = [
    `公司：${first.InsuranceCompanyName || (first.InsuranceCompanyCode ?? '')}`,
    `产品：${ProductName}`,
    `计划：${first.InsurancePlanName ?? ''}`,
    `日期：${[EffectiveStart, EffectiveEnd].map((time) => formatTime(time, 'YYYY-MM-DD HH:mm')).join(' - ')}`,
    `被保人:${[...names].join(' ')}`,
  ].join('\n')
  return {
    ProductName,
    EffectiveStart: formatTime(EffectiveStart, 'YYYY-MM-DD'),
    EffectiveEnd: formatTime(EffectiveEnd, 'YYYY-MM-DD'),
    Content: Content.replaceAll('公司:\r\n', '').replaceAll('~', '至'),
    TotalAmount: fee?.TotalAmount,
    UnitPrice: fee?.UnitPrice,
    policies: Insurance.filter((each) => each.ProductName === ProductName).length,
  }
}
