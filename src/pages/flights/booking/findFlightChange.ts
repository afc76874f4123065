/*
 * Reads an order again and looks in it for a change that matches an update request, so that a
 * caller can learn whether the request has taken effect. A trip must agree in kind, in the ticket
 * it replaces, in time and in flight; its PSOID then leads to the number in the separate list of
 * ticket numbers.
 */
import { AfterSales } from '~/services/afterSales/afterSales'
import { readOrder } from '~/services/afterSales/orderRecord'
import { OrderKind } from '~/services/codes/orderKinds'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { SalesOrderUpdateRequest } from '~/services/methods/salesOrderRequest'

/** Looks for a change of the same tickets to the same flights that was made after `since`; answers its number. */
export async function findFlightChange(
  { OriginalSOShortNr: SOShortNr = '', ProductSalesOrders: [asked] }: SalesOrderUpdateRequest,
  since: number,
): Promise<Reply<string | undefined>> {
  // Only the first product order of the request is compared. If it has no ticket details, `some`
  // is false for each trip and nothing is found.
  const flights = asked?.TicketDetails ?? []
  return mapReply(readOrder(await AfterSales.getOrder({ SOShortNr })), ({ TicketTrip, PassengerTicketNumber }) => {
    // One matching flight is enough, and the first trip that passes is taken. A change made
    // exactly at `since` still counts. Take-off times are compared as moments, so two spellings of
    // one time can agree.
    const change = TicketTrip.find(
      ({ PSOTypeID, ParentID, CreateDate, FlightNr, TakeOffDate }) =>
        Number(PSOTypeID) === OrderKind.Change &&
        sameId(ParentID, asked?.PSORelated?.OriginalID) &&
        momentOf(CreateDate) >= since &&
        flights.some(
          (flight) => flight.FlightNr === FlightNr && momentOf(flight.TakeOffDate) === momentOf(TakeOffDate),
        ),
    )
    // No match is still a successful reading of the order; it is not reported as an error.
    return PassengerTicketNumber.find(({ PSOID }) => sameId(PSOID, change?.PSOID))?.PSOShortNr
  })
}
