/*
 * Reads an order back and looks in it for a change made from a given moment on, to a train of the
 * booking and for exactly its travellers. It answers the number of the first ticket of that
 * change, or `undefined` where no trip or more than one matches.
 */
import { AfterSales } from '~/services/afterSales/afterSales'
import { readOrder, travellerOf } from '~/services/afterSales/orderRecord'
import { OrderKind } from '~/services/codes/orderKinds'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { type ChosenTrain, legsOf } from '~/services/trains/booking/trainLegs'

/**
 * Looks for a change of tickets that was made after `since`, to the same train and for the same travellers; answers its
 * number.
 */
export async function findTrainChange(
  SOShortNr: string,
  booking: ChosenTrain,
  since: number,
): Promise<Reply<string | undefined>> {
  // Both lists of names are sorted before they are compared as joined text, so the order of the
  // travellers does not matter.
  const names = booking.employees.map(({ PersonName }) => PersonName).sort()
  return mapReply(readOrder(await AfterSales.getOrder({ SOShortNr })), (order) => {
    const found = order.TrainTrip.flatMap((trip) => {
      const isNew = Number(trip.PSOTypeID) === OrderKind.Change && momentOf(trip.CreateDate) >= since
      if (!isNew || !legsOf(booking).some(({ train_code }) => train_code === trip.TrainNr)) return []
      const tickets = order.TrainPassenger.filter(({ PSOID }) => sameId(PSOID, trip.PSOID))
      const holders = tickets.map(({ PassengerInfoID }) => travellerOf(order, PassengerInfoID).PassengerName).sort()
      return holders.join() === names.join() ? tickets.slice(0, 1) : []
    })
    const [change, ...others] = found
    // Two matches cannot be told apart, so neither is answered.
    return others.length > 0 ? undefined : change?.PSOShortNr
  })
}
