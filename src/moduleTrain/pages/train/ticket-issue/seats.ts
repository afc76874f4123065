import type { Order } from '~/services/afterSales/orderRecord'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { sameId } from '~/services/core/values/ids'
import type { TrainTrip } from '~/services/methods/orderSections'
import type { SupplierTicket } from '~/services/methods/trains'

/** An order as the railway's supplier sees it, who knows the seats sooner than the order system. */
export interface SupplierOrder {
  holdsSeats: boolean
  /** The train's number is named only by our agent, who sells two trains as one. */
  tickets: (SupplierTicket & { trainNo?: string })[]
}

const SEATS_HELD = 3

export async function readSupplierOrder({ OrderRise }: Order): Promise<Reply<SupplierOrder>> {
  const asked = { orderId: OrderRise.CustomerDocStatusPSOShortNr }
  if (Number(OrderRise.SubProductCategoryID) === TrainBuyWay.Exempt)
    return mapReply(
      await ServingClient.execute('QelApi.Train.LT.Agent.AgentQueryOrderDetail', asked),
      ({ bookInfo }) => ({
        holdsSeats: Number(bookInfo?.status) === SEATS_HELD,
        tickets: (bookInfo?.trainInfos ?? []).flatMap(({ trainNo, ticketInfos }) =>
          (ticketInfos ?? []).map((ticket) => ({ ...ticket, trainNo })),
        ),
      }),
    )
  return mapReply(await ServingClient.execute('QelApi.Train.LT.Self.LTQueryOrderDetail', asked), ({ bookInfo }) => ({
    holdsSeats: Number(bookInfo?.status) === SEATS_HELD,
    tickets: bookInfo?.ticketInfos ?? [],
  }))
}

/** Every traveller of an order with the place on one of its trains, as far as that is known. */
export const seatsOn = (trip: TrainTrip, order: Order, supplier: SupplierOrder | undefined) =>
  order.Passenger.map((traveller) => {
    const line = order.TrainPassenger.find(
      ({ PassengerInfoID, PSOID, OriginalSegmentNr }) =>
        sameId(PassengerInfoID, traveller.ID) && sameId(PSOID, trip.PSOID) && OriginalSegmentNr === trip.SegmentNr,
    )
    const held = supplier?.tickets.find(
      ({ passengerName, trainNo = trip.TrainNr }) =>
        passengerName === traveller.PassengerName && trainNo === trip.TrainNr,
    )
    return {
      traveller,
      ticket: line && {
        coach: line.PassengerCabinCode || held?.coachNo,
        seat: line.PassengerSeat || held?.seatNo,
        seatClass: line.PassengerCabinClass || held?.seatName,
        amount: line.TotalAmount,
      },
    }
  })
