import { settings } from '~/platform/settings'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { xServer } from '~/services/core/backend/xServer'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection, ListedFare } from '~/services/flights/flightSelection'
import { getAirTicketReShopReq } from '~/services/flights/ticketReshop'
import type { ReshopFare, ReshopFlight } from '~/services/methods/flights'

/** The cheapest flight of each `Key`, sorted by price; the earlier one where two cost the same. */
function cheapestOfEach(flights: readonly ReshopFlight[]): ReshopFlight[] {
  const found = new Map<string, ReshopFlight>()
  for (const flight of [...flights].sort((one, other) => one.Price - other.Price)) {
    if (!found.has(flight.Key)) found.set(flight.Key, flight)
  }
  return [...found.values()]
}

/** A fare for a change, with the field names of a searched fare. A private trip breaks no policy. */
function toListedFare(offered: ReshopFare, flight: ReshopFlight, isPrivate: boolean): ListedFare {
  const { TicketPricing, BreachPolicy, FlightCOS, ...fare } = offered
  const AgencyCode = fare.AgencyCode ?? flight.AgencyCode
  const BreachPolicies = (!isPrivate && BreachPolicy) || []
  return {
    ...fare,
    AgencyCode,
    Agency: AgencyCode,
    Cabin: FlightCOS ?? flight.Segment.ClassAvail.map(({ Flight }) => Flight.FlightCOS).join('+'),
    CabinType: fare.Cabin,
    CabinTypeName: fare.CabinName,
    BasePrice: fare.Price,
    Tax: fare.Tax ?? flight.Tax,
    TicketPricings: TicketPricing ?? [],
    BreachPolicies,
    IsConformPolicy: isPrivate || (fare.IsConformPolicy ?? BreachPolicies.length === 0),
  }
}

type Change = Pick<FlightBookingHandoff, 'orderDetail' | 'param' | 'sequence'>

/**
 * Whether a flight belongs to another leg. The request names the whole ticket, so the answer may hold flights of all
 * its legs.
 */
function isOfOtherLeg({ Departure, Arrival }: ReshopFlight, { param, sequence }: Change): boolean {
  const fits = param.departures.map(
    ({ cityCode }, leg) => cityCode === Departure.cityCode && param.arrivals[leg]?.cityCode === Arrival.cityCode,
  )
  return !fits[sequence] && fits.includes(true)
}

/** The flights for which the tickets of a leg abroad can be changed, all at once and with their fares. */
export async function findChangeFlights(booking: Change, company: string): Promise<Reply<FlightSelection[]>> {
  const reply = await xServer.execute('TicketAir.Shopping.airReShop', getAirTicketReShopReq(booking, company))
  return mapReply(reply, ({ airSummary }) =>
    readRows(cheapestOfEach(airSummary ?? []), (flight) =>
      isOfOtherLeg(flight, booking)
        ? undefined
        : {
            ...flight,
            AgencyRay: settings.middleVendorCode,
            IsPreferential: false,
            BerthList: readRows(flight.BerthList, (fare) => toListedFare(fare, flight, booking.param.isPrivate)),
          },
    ),
  )
}
