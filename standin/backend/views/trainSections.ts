/*
 * Flattens an order's train lines into three lists of rows: trips, fees and passengers. Each leg
 * of a line gives one trip row and one fee row, then a passenger row for each traveller of that
 * line. Status, flags and refund amounts also depend on the lines that follow a ticket, so the
 * whole order is passed down, not just the line. Amounts are kept in fen and pass through `yuan`
 * as they enter a row.
 */
import type { OrderSections } from '~/services/methods/orderSections'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { hasFailed, isIssued } from '../../../src/services/codes/orderStates'
import type { WithLists } from '../../../src/services/methods/List'
import { canCancel, canFollowUp, coveredLegs, replacementOf } from '../rules/lines'
import { statusName } from '../rules/statuses'
import { chinaTime } from '../values/clock'
import { hashGuid } from '../values/hash'
import { yuan } from '../values/money'
import type { Line, Order } from '../world/orders'
import type { World } from '../world/World'

/** A train that was changed or given back alone ends before its ticket. */
function statusOfLeg(order: Order, line: Line, leg: number): number {
  // Asked leg by leg: if only the second train was given back, the first keeps the status of its
  // line.
  const kind = replacementOf(order, line, leg)?.kind
  if (kind === OrderKind.Refund) return OrderStatus.MoneyRefunded
  return kind === OrderKind.Change ? OrderStatus.Changed : line.status
}

type TrainSections = WithLists<Pick<OrderSections, 'TrainTrip' | 'TrainPassenger' | 'TrainFee'>>

/**
 * `price` and `service` belong to one leg, but `TotalAmount` is that of the whole line, so it
 * repeats on both rows of a two-leg ticket.
 */
function amountsOf(order: Order, line: Line, index: number, price: number, service: number) {
  const fare = line.fares[0]
  // A refund that failed is passed over, and one that covers other legs leaves this leg's amounts
  // alone.
  const refund = order.lines.find(
    (each) =>
      each.follows === line.guid &&
      each.kind === OrderKind.Refund &&
      !hasFailed(each.status) &&
      coveredLegs(line, each).includes(index),
  )
  // The refund's own fee wins, even when it is 0, since `??` falls back only on a missing value. A
  // refund line has a negative amount, so -45000 fen is shown as 45000 fen in yuan.
  return {
    TicketPrice: yuan(price),
    OtherFee: yuan(service),
    ExtraFee: 0,
    TicketChangeFee: yuan(fare?.changeFee ?? 0),
    TotalAmount: yuan(line.amount),
    PassengerQty: line.travellers.length,
    RefundTicketFee: yuan(refund?.fares[0]?.refundFee ?? fare?.refundFee ?? 0),
    RefundTotalAmount: yuan(Math.abs(refund?.amount ?? (line.kind === OrderKind.Refund ? line.amount : 0))),
  }
}

/** What one traveller pays for one train. */
const ticketAmount = ({ kind, amount, travellers }: Line, price: number, service: number) =>
  kind === OrderKind.First ? price + service : Math.round(amount / travellers.length)

/** One row for each train ticket and leg, tied to its travellers and fares by `JournalID`. */
export function trainSections(world: World, order: Order): TrainSections {
  const sections: TrainSections = { TrainTrip: [], TrainPassenger: [], TrainFee: [] }
  for (const line of order.lines) {
    // Lines without a train, such as insurance, add no rows.
    for (const [index, leg] of (line.train?.legs ?? []).entries()) {
      // The leg's index goes into the hash to tell the legs of one ticket apart.
      const journal = hashGuid('journal', line.guid, index)
      const status = statusOfLeg(order, line, index)
      // Decided for each leg. A line that is itself a change may still be refundable, but only a
      // first line can be changed.
      const isOpen = canFollowUp(world, order, line, index)
      const marks = {
        IsAllowClose: canCancel(line),
        IsChangeAble: isOpen && line.kind === OrderKind.First,
        IsRefundAble: isOpen,
        IsRefund: line.kind === OrderKind.Refund,
      }
      // The fee is charged once, however many trains the ticket has.
      const service = index === 0 ? (line.fares[0]?.service ?? 0) : 0
      const amounts = amountsOf(order, line, index, leg.price, service)
      sections.TrainTrip.push({
        ...marks,
        PSOID: line.guid,
        ParentID: line.follows.toUpperCase(),
        JournalID: journal,
        PSOTypeID: line.kind,
        SegmentNr: index + 1,
        SegmentQty: line.train?.legs.length ?? 1,
        CustomerDocStatusID: status,
        TrainNr: leg.number,
        CabinClass: leg.seatClass,
        CabinCode: leg.seatClass,
        DepartureCity: leg.fromCity,
        DepartureTrainStationCode: leg.fromCode,
        DepartureTrainStationName: leg.from,
        ArrivalCity: leg.toCity,
        ArrivalTrainStationCode: leg.toCode,
        ArrivalTrainStationName: leg.to,
        DepartureDate: chinaTime(leg.off),
        ArrivalDate: chinaTime(leg.on),
        CreateDate: chinaTime(line.made),
        TicketPrice: yuan(leg.price),
      })
      // Here `TotalAmount` stays the line's total; the passenger rows below replace it with one
      // traveller's share.
      sections.TrainFee.push({ ...amounts, JournalID: journal, Tax: 0, RefundQty: line.travellers.length })
      for (const traveller of line.travellers) {
        // Seats are matched by traveller and leg together, as one traveller has a seat on each
        // train; without a match, coach and seat stay empty.
        const seat = line.train?.seats.find((each) => each.traveller === traveller && each.leg === index)
        // `TotalAmount` must come after the spread of `amounts` to override it. On a first line
        // with a leg price of 50000 fen and a service fee of 500, leg 0 shows 50500 and later legs
        // their bare price; a change of 10001 fen for three travellers shows 3334 each. The gate
        // is computed from the line's id: 37 gives 1 + 37 % 18 = 2 and, being odd, "A".
        sections.TrainPassenger.push({
          ...marks,
          ...amounts,
          TotalAmount: yuan(ticketAmount(line, leg.price, service)),
          PSOID: line.guid,
          PSOShortNr: line.number,
          PassengerInfoID: order.travellers.find((each) => each.index === traveller)?.guid ?? '',
          MergeJournalID: journal,
          PSOTypeID: line.kind,
          SegmentNr: index + 1,
          OriginalSegmentNr: index + 1,
          CustomerDocStatusID: status,
          CustomerDocStatusName: statusName(status),
          PassengerCabinCode: seat?.coach ?? '',
          PassengerSeat: seat?.seat ?? '',
          PassengerCabinClass: leg.seatClass,
          Wicket: isIssued(status) ? `检票口${1 + (line.id % 18)}${line.id % 2 ? 'A' : 'B'}` : '',
          TicketNrDisplay: isIssued(status) ? line.locator : '',
          PNR: line.locator,
          IsActive: !hasFailed(line.status) && !replacementOf(order, line, index),
        })
      }
    }
  }
  return sections
}
