/*
 * Reads the order afresh and collects the numbers of changes that already stand for the chosen
 * flights. Trips are first filtered by kind, replaced ticket, state and flight, and the survivors
 * are then joined by PSOID with the list of ticket numbers. No match gives an empty list.
 */
import type { Booking } from '~/components/flights/booking/Booking'
import { AfterSales } from '~/services/afterSales/afterSales'
import { readOrder } from '~/services/afterSales/orderRecord'
import { OrderKind } from '~/services/codes/orderKinds'
import { isChangeGone } from '~/services/codes/orderStates'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { ChangedOrder } from '~/services/flights/flightHandOff'

/** The numbers of the standing changes of the order's first ticket to the chosen flights. */
export async function findFlightChanges(
  { flightList }: Pick<Booking, 'flightList'>,
  { Trade: { TradeID: SOShortNr, Orders } }: ChangedOrder,
): Promise<Reply<string[]>> {
  // Connecting flights are spread out into their single legs, because the order's trips are
  // compared by the flight number and departure of one leg.
  const flights = flightList.flatMap(({ Segment }) => Segment.ClassAvail.map(({ Flight }) => Flight))
  return mapReply(readOrder(await AfterSales.getOrder({ SOShortNr })), ({ TicketTrip, PassengerTicketNumber }) => {
    // One agreeing leg suffices. Only changes whose parent is the first line of the order are
    // seen; a change that hangs on another line is passed over, as is one that isChangeGone
    // reports as gone.
    const changes = TicketTrip.filter(
      ({ PSOTypeID, ParentID, CustomerDocStatusID, FlightNr, TakeOffDate }) =>
        Number(PSOTypeID) === OrderKind.Change &&
        sameId(ParentID, Orders[0]?.InnerID.ID) &&
        !isChangeGone(CustomerDocStatusID) &&
        flights.some(
          (flight) => flight.FlightNumber === FlightNr && momentOf(flight.DepartureDate) === momentOf(TakeOffDate),
        ),
    )
    // Several changes may stand at once, so all their tickets are gathered. The Set then keeps one
    // of each number: rows with 380.1, 380.1 and 380.2 give two numbers, in the order they were
    // read.
    const tickets = PassengerTicketNumber.filter(({ PSOID }) => changes.some((change) => sameId(change.PSOID, PSOID)))
    return [...new Set(tickets.map(({ PSOShortNr }) => PSOShortNr))]
  })
}
