/*
 * Turns chosen train tickets into what the next step needs: a page address for a change, a request
 * body for a refund, and the callbacks by which a refund is followed. Only data is built here;
 * sending is left to the caller. A refund covers one traveller on one train, and looks up the
 * train and the vendor's order number in the product orders that share the ticket's `PSOShortNr`.
 */
import { type PageUrl, pageUrl } from '~/platform/navigation'
import type { TicketedTrain, TrainTicket } from '~/services/afterSales/order/trainView'
import { namesOf, type Order, proofIDToName } from '~/services/afterSales/orderRecord'
import { OrderKind } from '~/services/codes/orderKinds'
import { idOf, sameId } from '~/services/core/values/ids'
import type { TradeOrder, TradeTrain } from '~/services/methods/trade'
import type { TrainRefundRequest } from '~/services/methods/trains'
import { isRefundedSince } from './TicketRequests'

/**
 * The address of the search for another train for these travellers. That page makes its own access token: an address
 * holds none.
 */
export const trainChangePage = (id: string, { SegmentNr }: TicketedTrain, tickets: readonly TrainTicket[]): PageUrl =>
  pageUrl('/moduleTrain/pages/train/index/index', {
    id,
    index: tickets.map(({ ID }) => idOf(ID)).join(),
    reason: '',
    passengercode: tickets.map(({ PassengerCode }) => PassengerCode).join(),
    trainnumber: SegmentNr - 1,
  })

/**
 * Renames the trade's train fields to those of the refund request; the two times pass through
 * unchanged.
 */
const toDetail = ({ TrainNumber, DepartureStation: from, ArrivalStation: to, ...train }: TradeTrain) => ({
  TrainNr: TrainNumber,
  DepartureCity: from.CityCode,
  DepartureTrainStationCode: from.StationCode,
  DepartureTrainStationName: from.StationName,
  DepartureDate: train.DepartureTime,
  ArrivalCity: to.CityCode,
  ArrivalTrainStationCode: to.StationCode,
  ArrivalTrainStationName: to.StationName,
  ArrivalDate: train.ArrivalTime,
})

/**
 * A refund states its amounts as negative: 120 becomes -120, while -120 and 0 stay as they are.
 */
const negative = (amount: number) => (amount > 0 ? -amount : amount)

/** Gives one traveller's ticket back. */
export function trainRefundRequest(ticket: TrainTicket, orders: readonly TradeOrder[]): TrainRefundRequest {
  // Without a match the request is still built, with a null `order_id`, an empty
  // `TravelNatureCode` and no train details.
  const own = orders.filter(({ OrderID }) => sameId(OrderID, ticket.PSOShortNr))
  // A ticket that names no kind of traveller counts as an adult, so `ticket_type` is 0; other
  // kinds give 1.
  const PassengerTypeCode = ticket.PassengerTypeCode ?? 'ADT'
  return {
    order_id: own.map(({ EurailP2P }) => EurailP2P?.MiddleVendorOrderID).find(Boolean) ?? null,
    merchant_order_id: ticket.PSOShortNr,
    refundinfo: [
      {
        bx: 'false',
        ticket_type: PassengerTypeCode === 'ADT' ? 0 : 1,
        id_type: proofIDToName(ticket.CertTypeCode),
        user_ids: ticket.CertNr ?? '',
        user_name: ticket.PassengerName ?? '',
      },
    ],
    comment: '',
    TravelPurpose: '',
    TravelNatureCode: own.at(-1)?.TravelNatureCode ?? '',
    TrainDetails: own.flatMap(({ PSOTypeID, EurailP2P }) => {
      // The product order of a change holds only the train that was changed.
      const train = EurailP2P?.Segments?.[0]?.Trains?.[Number(PSOTypeID) === OrderKind.First ? ticket.SegmentNr - 1 : 0]
      // Segment numbers start at 1 and the list at 0, so segment 2 of a first order reads
      // `Trains[1]`, and a change reads `Trains[0]`. A train that is not found is dropped by
      // `flatMap`.
      return train ? toDetail(train) : []
    }),
    ExpenseInfos: [
      {
        PassengerTypeCode,
        Qty: 1,
        TicketPrice: negative(ticket.TicketPrice),
        ExtraFee: negative(ticket.ExtraFee),
        TotalAmount: negative(ticket.TotalAmount),
      },
    ],
  }
}

/** How `TicketRequests` tells the refunds of train tickets apart, and knows one that has come into the order since. */
export const trainRefundsOf = (before: Order) => ({
  // The segment number is part of the key, so one traveller's tickets for two trains of an order
  // stay apart.
  keyOf: ({ PSOShortNr, SegmentNr, ID }: TrainTicket) => [PSOShortNr, SegmentNr, ID].join(),
  nameOf: (ticket: TrainTicket) => namesOf([ticket]),
  // Goes by the traveller alone, not by the train, and compares with `before`, which therefore has
  // to be the order as read before the refund was sent.
  hasArrived: ({ PassengerInfoID }: TrainTicket, now: Order) => isRefundedSince(before, now, PassengerInfoID),
})
