/*
 * Reads an order back and lists the changes in it that still stand, go to a train of the booking
 * and are held by exactly its travellers. A trip yields one number or none, so an empty list means
 * that no such change was found.
 */
import { AfterSales } from '~/services/afterSales/afterSales'
import { readOrder, travellerOf } from '~/services/afterSales/orderRecord'
import { OrderKind } from '~/services/codes/orderKinds'
import { isChangeGone } from '~/services/codes/orderStates'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { type ChosenTrain, legsOf } from '~/services/trains/booking/trainLegs'

/** The numbers of the order's standing changes to the chosen train, for the same travellers. */
export async function findTrainChanges(SOShortNr: string, booking: ChosenTrain): Promise<Reply<string[]>> {
  // The whole lists must agree: a change for 旅客1 alone does not match a booking for 旅客1 and 旅客2.
  const names = booking.employees.map(({ PersonName }) => PersonName).sort()
  return mapReply(readOrder(await AfterSales.getOrder({ SOShortNr })), (order) =>
    order.TrainTrip.flatMap((trip) => {
      const stands = Number(trip.PSOTypeID) === OrderKind.Change && !isChangeGone(trip.CustomerDocStatusID)
      if (!stands || !legsOf(booking).some(({ train_code }) => train_code === trip.TrainNr)) return []
      const tickets = order.TrainPassenger.filter(({ PSOID }) => sameId(PSOID, trip.PSOID))
      const holders = tickets.map(({ PassengerInfoID }) => travellerOf(order, PassengerInfoID).PassengerName).sort()
      // The tickets of one trip stand for one change, so the number of the first is enough.
      return holders.join() === names.join() ? tickets.slice(0, 1).map(({ PSOShortNr }) => PSOShortNr) : []
    }),
  )
}
