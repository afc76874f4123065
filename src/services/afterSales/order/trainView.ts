import { isFollowUp, isOneOf, type Order, travellerOf } from '~/services/afterSales/orderRecord'
import { ApproveStatus } from '~/services/codes/approvals'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { BusinessMode, OrderKind } from '~/services/codes/orderKinds'
import { awaitsApproval, awaitsSeat } from '~/services/codes/orderStates'
import { ProductCategory } from '~/services/codes/productCategory'
import { sameId } from '~/services/core/values/ids'
import type { OrderTraveller, TrainFee, TrainPassenger, TrainTrip } from '~/services/methods/orderSections'

/** One traveller's ticket for one train. */
export interface TrainTicket extends TrainPassenger, Partial<Omit<OrderTraveller, 'ID'>> {
  ID: string
  /** Coach and seat. */
  seatInfo: string
  /** The price and the status of the traveller's insurance, if there is one. */
  insUPrice?: number
  insCusCName?: string
}

/** A train of a ticket, of a change or of a refund. */
export interface TicketedTrain extends TrainTrip {
  TrainFee?: TrainFee
  Passenger: TrainTicket[]
  TravelNatureCode: string
}

function toTicket(order: Order, line: TrainPassenger): TrainTicket {
  const isHis = ({ PassengerInfoID }: { PassengerInfoID: string }) => sameId(PassengerInfoID, line.PassengerInfoID)
  return {
    ...line,
    ...travellerOf(order, line.PassengerInfoID),
    seatInfo: [line.PassengerCabinCode, line.PassengerSeat].join(''),
    insUPrice: order.InsuranceTrip.findLast(isHis)?.Amount ?? undefined,
    insCusCName: order.Insurance.findLast(isHis)?.CustomerDocStatusCName,
  }
}

/** The trains of an order as the backend lists them; neighbours of one kind stand in the order in which they are taken. */
export function setTrainInfo(order: Order): TicketedTrain[] {
  const runs: TicketedTrain[][] = []
  for (const trip of order.TrainTrip) {
    if (runs.at(-1)?.[0]?.PSOTypeID !== trip.PSOTypeID) runs.push([])
    const lines = order.TrainPassenger.filter(({ MergeJournalID }) => sameId(MergeJournalID, trip.JournalID))
    runs.at(-1)?.push({
      ...trip,
      TrainFee: order.TrainFee.findLast(({ JournalID }) => sameId(JournalID, trip.JournalID)),
      Passenger: lines.map((line) => toTicket(order, line)),
      TravelNatureCode: order.OrderRise.TravelNatureCode,
    })
  }
  return runs.flatMap((run) => run.sort((one, other) => one.SegmentNr - other.SegmentNr))
}

const { Submitted, AwaitingPayment, Approved, BookingSubmitted, AwaitingSeat, Waitlisted } = OrderStatus

/** The system is still trying to get the tickets. Only tickets that it has got can be changed or given back. */
export const isGrabbing = ({ OrderRise, TrainTrip }: Order): boolean =>
  OrderRise.BusinessModeID === BusinessMode.Grabbing &&
  !TrainTrip.some(isFollowUp) &&
  (awaitsApproval(OrderRise.CustomerDocStatusID) ||
    isOneOf(
      OrderRise.CustomerDocStatusID,
      Submitted,
      AwaitingPayment,
      Approved,
      BookingSubmitted,
      AwaitingSeat,
      Waitlisted,
    ))

/**
 * Whether a ticket has a page of its own: a new one has while its seat is being secured. Where the system keeps trying,
 * that can take days, and the order's page tells more.
 */
export const hasTicketPage = (order: Order): boolean =>
  order.OrderRise.ProductCategoryID === ProductCategory.Train &&
  awaitsSeat(order.OrderRise.CustomerDocStatusID) &&
  !isGrabbing(order) &&
  order.OrderRise.CustomerApproveStatusID === ApproveStatus.NotNeeded &&
  order.TrainTrip.every(({ PSOTypeID }) => PSOTypeID === OrderKind.First)

export function ticketKind({ PSOTypeID }: TrainTrip): string {
  if (PSOTypeID === OrderKind.First) return '原始票'
  return PSOTypeID === OrderKind.Change ? '改签票' : '退票单'
}
