import { settings } from '~/platform/settings'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { xServer } from '~/services/core/backend/xServer'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { getAirTicketReShopReq } from '~/services/flights/ticketReshop'
import type { ReshopFlight } from '~/services/methods/flights'

/** The cheapest of each key, by price; the earlier one where they cost the same. */
function cheapestOfEach(flights: readonly ReshopFlight[]): ReshopFlight[] {
  const found = new Map<string, ReshopFlight>()
  for (const flight of [...flights].sort((one, other) => one.Price - other.Price)) {
    if (!found.has(flight.Key)) found.set(flight.Key, flight)
  }
  return [...found.values()]
}

/** The flights for which the tickets of a leg abroad can be changed, all at once and with their fares. */
export async function findChangeFlights(
  booking: Pick<FlightBookingHandoff, 'orderDetail' | 'param' | 'sequence'>,
  company: string,
): Promise<Reply<FlightSelection[]>> {
  const { isPrivate } = booking.param
  const reply = await xServer.execute('TicketAir.Shopping.airReShop', getAirTicketReShopReq(booking, company))
  return mapReply(reply, ({ airSummary }) =>
    cheapestOfEach(airSummary ?? []).map((flight) => ({
      ...flight,
      AgencyRay: settings.middleVendorCode,
      IsPreferential: false,
      // Whoever pays for himself breaks no policy.
      BerthList: isPrivate
        ? (flight.BerthList ?? []).map((fare) => ({ ...fare, BreachPolicies: [], IsConformPolicy: true }))
        : flight.BerthList,
    })),
  )
}
