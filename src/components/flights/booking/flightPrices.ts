import type { PriceDetailLine } from '~/components/booking/BookToolbar'
import { multiply, subtract, sum } from '~/services/core/values/money'
import type { FlightSelection, VerifiedPricing } from '~/services/flights/flightSelection'
import type { PassengerType, ServiceFeeConfig } from '~/services/methods/company'

/** Flights that one fare pays for: they are priced and ordered together. */
export interface FareGroup {
  flights: readonly FlightSelection[]
  /** The one among them that has their price. */
  fare: FlightSelection
}

export function fareGroups(flights: readonly FlightSelection[], isDomestic: boolean): FareGroup[] {
  const [first, last] = [flights[0], flights.at(-1)]
  if (!first || !last) return []
  if (!isDomestic) return [{ flights, fare: last }]
  return first.IsPreferential ? [{ flights, fare: first }] : flights.map((fare) => ({ flights: [fare], fare }))
}

/** Two direct flights of one airline are changed together, any others one by one. */
export function changedFares(flights: readonly FlightSelection[]): (readonly FlightSelection[])[] {
  const [first, second, ...more] = flights
  const isPair =
    more.length === 0 &&
    first?.MarketingAirline === second?.MarketingAirline &&
    flights.every(({ Segment }) => Segment.ClassAvail.length === 1)
  return isPair ? [flights] : flights.map((flight) => [flight])
}

/** The price of a flight for one kind of passenger; nothing for infants, to whom no search sells a ticket. */
export const pricingOf = ({ Pricings }: FlightSelection, type: PassengerType): VerifiedPricing | undefined =>
  Pricings?.find(({ PassengerType }) => PassengerType === type)

/** The service fee of an agency, among those of the booking's category; not a number as long as these are unknown. */
export const serviceFeeOf = (agency: string, fees: readonly ServiceFeeConfig[] | undefined): number =>
  fees ? (fees.find(({ DataSource }) => DataSource === agency)?.ServicePrice ?? 0) : Number.NaN

/** Within the country every ticket bears the fee, abroad the order does. */
export function serviceFee(
  groups: readonly FareGroup[],
  isDomestic: boolean,
  travellers: number,
  fees: readonly ServiceFeeConfig[] | undefined,
): number {
  if (!fees) return Number.NaN
  const each = sum(groups.map(({ flights }) => serviceFeeOf(flights[0]?.AgencyCode ?? '', fees)))
  return multiply(each, isDomestic ? travellers : Math.min(travellers, 1))
}

const taxNames = [
  { code: 'YQ', title: '燃油' },
  { code: 'CN', title: '机建' },
]

/** The price lines for one kind of passenger. Together they make the amount for which the tickets are ordered. */
export function getPriceDetailByType(
  groups: readonly FareGroup[],
  isDomestic: boolean,
  type: 'ADT' | 'CHD',
  number: number,
): PriceDetailLine[] {
  const name = type === 'ADT' ? '成人' : '儿童'
  const pricings = groups.flatMap(({ fare }) => pricingOf(fare, type) ?? [])
  const taxes = isDomestic
    ? taxNames.map(({ code, title }) => ({
        title,
        price: sum(
          pricings.flatMap(({ Taxs }) =>
            (Taxs ?? []).filter(({ TaxCode }) => TaxCode === code).map(({ Amount }) => Amount),
          ),
        ),
        number,
      }))
    : [{ title: `${name}税费`, price: sum(pricings.map(({ Tax }) => Tax)), number }]
  const total = sum(pricings.map(({ Total }) => Total))
  return [{ title: `${name}票价`, price: subtract([total, ...taxes.map(({ price }) => price)]), number }, ...taxes]
}

/** What one traveller pays for the change to these flights; nothing where the airline has not said it. */
export function changeCost(flights: readonly FlightSelection[], isDomestic: boolean) {
  const cabins = (isDomestic ? flights : flights.slice(-1)).map(({ selectedCabin }) => selectedCabin)
  const fees = cabins.flatMap((cabin) => cabin?.ReissueFee ?? [])
  const differences = cabins.flatMap((cabin) => cabin?.DifferFare ?? [])
  if (fees.length < cabins.length || differences.length < cabins.length) return undefined
  return { fee: sum(fees), difference: sum(differences) }
}

/**
 * What a change of tickets costs. Within the country each traveller pays it for each flight; abroad the airline asks one
 * amount for all adults and one for all children.
 */
export function changeLines(
  flights: readonly FlightSelection[],
  isDomestic: boolean,
  types: readonly PassengerType[],
): PriceDetailLine[] {
  const cost = changeCost(flights, isDomestic)
  if (!cost) return []
  const number = isDomestic ? types.length : new Set(types.filter((type) => type !== 'INF')).size
  return [
    { title: '改签手续费', price: cost.fee, number },
    { title: '票面差价', price: cost.difference, number },
  ]
}

/**
 * The total of the lines, never below 0, whatever coupons take off. Not a number where the price of a line is unknown.
 */
export const linesTotal = (lines: readonly PriceDetailLine[]): number =>
  lines.some(({ price }) => Number.isNaN(price))
    ? Number.NaN
    : Math.max(0, sum(lines.map(({ price, number = 1 }) => multiply(price, number))))
