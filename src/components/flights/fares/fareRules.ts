import { joined } from '~/services/core/values/wording'
import type { FareRule } from '~/services/methods/flights'
import { flightTexts } from '~/services/texts/flightTexts'

export interface RuledCabin {
  CabinName?: string
  /** The booking class. */
  FlightCOS?: string
  /** The discount, in tenths of the full fare. */
  DiscountRate?: number
  /** The company's agreement with the airline. */
  BigCustomerCode?: string | null
  /** One value for each leg, separated by "|": yuan or a text, "-1" none, "-2" no refund or change. */
  BriefRule?: { Change?: string; Refund?: string; Baggage?: string }
  /** The rules of the fare. Null: there are none. Missing: they could not be asked for. */
  FareRule?: FareRule | null
  /** A rule as one text. */
  Rule?: string
}

/** A flight with its fare: the chosen one, else the first that is offered. */
export interface RuledLeg {
  Departure?: { cityNameCn: string }
  Arrival?: { cityNameCn: string }
  selectedCabin?: RuledCabin | null
  BerthList?: readonly RuledCabin[] | null
}

export const cabinOf = ({ selectedCabin, BerthList }: RuledLeg): RuledCabin | undefined =>
  selectedCabin ?? BerthList?.[0]

export const routeOf = ({ Departure, Arrival }: RuledLeg): string =>
  joined('-', Departure?.cityNameCn, Arrival?.cityNameCn)

/** A rule that came as one text, with a line for each of its terms. */
export const ruleLines = (rule: string): string => rule.replace(/<br\s*\/?>| (?=[^\s：]{4,6}：)/gi, '\n')

/** The rule of a fare in one line. */
interface RuleSummary {
  /** Which way it goes, where there are several. */
  direction: '去' | '回' | ''
  isAgreement: boolean
  cabin: string
  conditions: string[]
}

function discountOf(rate: number | undefined): string {
  if (!rate) return ''
  return rate < 10 ? `${rate}${flightTexts.flights_discount}` : flightTexts.flights_fullPrice
}

function feeOf(name: string, value: string | undefined): string {
  if (!value || value === '-1') return ''
  return value === '-2' ? '不可退改' : `${name}￥${value}起`
}

/** What stands under a fare for the leg at this place; nothing for a leg whose fare says nothing of changes. */
export function summaryOf(legs: readonly RuledLeg[], place: number): RuleSummary | undefined {
  const cabin = legs[place] && cabinOf(legs[place])
  const [change, refund, baggage] = [cabin?.BriefRule?.Change, cabin?.BriefRule?.Refund, cabin?.BriefRule?.Baggage].map(
    // A fee alone may come as a number.
    (text) => String(text ?? '').split('|')[place],
  )
  if (!cabin || !change) return undefined
  const conditions = [feeOf('改签', change), feeOf('退票', refund), !baggage || baggage === '-1' ? '' : baggage]
  return {
    direction: legs.length < 2 ? '' : place === 0 ? '去' : '回',
    isAgreement: Boolean(cabin.BigCustomerCode),
    cabin: `${cabin.CabinName ?? ''}${cabin.FlightCOS ?? ''}${discountOf(cabin.DiscountRate)}`,
    // A fare that allows neither refund nor change has the same text for both: it stands there once.
    conditions: [...new Set(conditions)].filter(Boolean),
  }
}
