import { hideLoading, showLoading } from '~/platform/overlay'
import { within } from '~/services/core/async/within'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { sessionState } from '~/services/core/session/sessionState'
import { momentOf } from '~/services/core/values/dates'
import type { RequestOf } from '~/services/methods'
import type { BreachPolicyItem, CabinPrice } from '~/services/methods/flights'
import { type CabinFare, convertData, type FlightSelection } from './flightSelection'

/**
 * What users are told whose choice is dearer than the travel policy allows: the rules that it breaks, and the flights
 * that keep them.
 */
export interface CheaperFlights {
  flights: FlightSelection[]
  /** The fares, one for each flight. The first of a fare's `SegmentFlightCabins` names its flight. */
  fares: CabinPrice[]
  rules: BreachPolicyItem[]
}

/**
 * Asks whether a domestic flight, or one of its fares, breaks a lowest-price rule of the user's own policy, whoever
 * travels. Answers nothing when it does not; a check that fails keeps nobody from booking, nor does one that takes
 * longer than so many milliseconds, where `patience` names them.
 */
export async function getTimeLowTicket(
  asked: RequestOf<'QelApi.AirTickets.SimpleAir.CheckMinPricePolicy'>,
  patience?: number,
): Promise<CheaperFlights | undefined> {
  const rules = sessionState.record?.PolicyDetail?.PolicyContent?.PolicyDomestic
  if (!rules?.TimeLowTicket && !rules?.CurrentDayLowestTicket) return undefined
  showLoading()
  const question = ServingClient.execute('QelApi.AirTickets.SimpleAir.CheckMinPricePolicy', asked)
  const reply = await (patience ? within(patience, question) : question)
  hideLoading()
  if (!reply?.ok || !reply.value.Segments?.length) return undefined
  const { RecommendPirces, BreachPolicies } = reply.value
  return { flights: convertData(reply.value), fares: RecommendPirces ?? [], rules: BreachPolicies ?? [] }
}

/** The rule by which a choice has to be the cheapest around its departure; its value is in minutes. */
export const lowestPriceRule = (rules: readonly BreachPolicyItem[]): BreachPolicyItem | undefined =>
  rules.find(({ SysKey }) => SysKey === 'TimeLowTicket')

/**
 * Finds cheaper flights in a list that came with its fares: the cheapest fares below `price` that leave within so many
 * minutes of the chosen flight, each as a flight with this fare chosen.
 */
export function cheaperAround(
  candidates: readonly FlightSelection[],
  { DepartureDate }: Pick<FlightSelection, 'DepartureDate'>,
  price: number,
  rule: BreachPolicyItem | undefined,
): FlightSelection[] {
  const window = Number.parseInt(rule?.Value ?? '', 10) * 60_000
  const cheaper = candidates
    .filter((flight) => Math.abs(momentOf(flight.DepartureDate) - momentOf(DepartureDate)) <= window)
    .flatMap((flight) =>
      (flight.BerthList ?? [])
        .filter((fare) => fare.Price < price)
        .map((fare: CabinFare & { Price: number }) => ({
          ...flight,
          ...fare,
          selectedCabin: fare,
        })),
    )
  const lowest = Math.min(...cheaper.map(({ Price }) => Price))
  return cheaper.filter(({ Price }) => Price === lowest)
}
