import { within } from '~/services/core/async/within'
import type { FareOffer } from './fareOffers'
import type { CabinFare } from './flightSelection'
import { RuleInfo } from './flights'

type Rules = Pick<CabinFare, 'FareRule' | 'Rule'>

/** The milliseconds that a booking waits for the rules at the most. */
const PATIENCE = 10_000

/** The rules for refund and change of a fare abroad, as one text. */
async function ruleAbroad({ ABFareId, Agency }: CabinFare): Promise<Rules> {
  const reply = await within(PATIENCE, RuleInfo.getFareRule({ Agency, ABFareIds: [ABFareId] }))
  const rule = reply?.ok ? reply.value.Rules?.[0] : undefined
  if (!rule) return { Rule: '退改签条款以航空公司规定为准，详情请咨询旅行顾问' }
  const { MinStay, MaxStay, Change, Refund, Noshow } = rule
  const terms = { 最短停留: MinStay, 最长停留: MaxStay, 改期规定: Change, 退票规定: Refund, Noshow }
  const lines = Object.entries(terms).map(([name, term]) => `${name}：${term ?? ''}`)
  return { Rule: lines.join(' ') }
}

/** The rules of a domestic fare as tables; null where there are none, nothing where they cannot be had. */
async function domesticRule({ fare, flights: [flight] }: FareOffer): Promise<Rules> {
  if (!flight) return {}
  const [adult, child] = fare.TicketPricings
  const asked = RuleInfo.GetFareRuleDetailServing({
    Departure: flight.Departure.airportCode,
    Arrival: flight.Arrival.airportCode,
    FlightNumber: flight.FlightNumber,
    DepartureDate: flight.DepartureDate,
    Airline: flight.MarketingAirline,
    Cabins: (fare.FlightCOS ?? '').split('+').map((Cabin) => ({
      Cabin,
      AdultBasePrice: adult?.BasePrice ?? fare.BasePrice,
      ChildBasePrice: child?.BasePrice,
    })),
  })
  const reply = await within(PATIENCE, asked)
  return reply?.ok ? { FareRule: reply.value.Cabins[0] ?? null } : {}
}

/** The refund and change rules of a fare, as the pages show them. */
export const rulesOfFare = (offer: FareOffer, isAbroad: boolean): Promise<Rules> =>
  isAbroad ? ruleAbroad(offer.fare) : domesticRule(offer)
