/*
 * Looks up flight tickets, works out what a refund brings, and marks a ticket as kept for later
 * use. refundOf does the calculation for both refund methods, which differ in their extra checks
 * and in how much of the result they pass on. Amounts are summed in fen and leave in yuan; feeOf
 * works in yuan, so its result is converted back before the subtraction. Orders pass ownOrder
 * before anything about them is returned.
 */
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { agencies } from '../data/products'
import { feeOf } from '../offers/fareRules'
import { ownOrder } from '../rules/access'
import { canFollowUp, legsOf, ticketWorth } from '../rules/lines'
import { enter } from '../rules/orders'
import { refuse } from '../rules/refuse'
import { fen, yuan } from '../values/money'
import type { Person, World } from '../world/World'
import { answer } from './answer'

/**
 * Searches all orders one by one, as tickets have no index of their own. Lines without a flight
 * are passed over, and the caller decides what a missing ticket means.
 */
function findTicket(world: World, number: string) {
  for (const order of world.orders.values())
    for (const line of order.lines)
      if (line.flight?.tickets.some((ticket) => ticket.number === number)) return { order, line }
  return undefined
}

// The reply has one entry for each flight segment, all with the same status, because check-in is
// recorded for the ticket as a whole.
answer('QelApi.AirTickets.GetETicketByTicketNr', ({ TicketNrDisplays }, { world, caller, ok }) => {
  const found = findTicket(world, TicketNrDisplays)
  if (!found) return refuse('未找到客票')
  ownOrder(found.order, caller)
  const isCheckedIn = world.checkedIn.has(TicketNrDisplays)
  return ok({
    Tickets: [{ Flights: (found.line.flight?.segments ?? []).map(() => ({ FlgStatus: isCheckedIn ? 'C' : 'O' })) }],
  })
})

/** What comes back of one ticket, and what its airline keeps, in yuan. */
function refundOf(world: World, caller: Person, number: string) {
  const { order, line } = findTicket(world, number) ?? refuse('未找到客票')
  ownOrder(order, caller)
  const traveller = line.flight?.tickets.find((ticket) => ticket.number === number)?.traveller
  const type = order.travellers.find(({ index }) => index === traveller)?.type
  const legs = legsOf(line)
  // A way that was changed or flown does not come back.
  const open = legs.flatMap((_, leg) => (canFollowUp(world, order, line, leg) ? leg : []))
  // The worth depends on the kind of traveller and on the legs that are still open. A missing
  // traveller type or a ticket worth nothing ends in the same refusal.
  const fare = (type && ticketWorth(order, line, type, open)) || refuse('未找到客票')
  const letter = line.flight?.segments[0]?.cabinCode ?? ''
  // The fee depends on the time left until the first open leg; with no leg open, the first leg of
  // the line is taken.
  const off = legs[open[0] ?? 0]?.off ?? world.now
  // Without a fee from feeOf the whole fare is kept and just the tax comes back: a fare of 80000
  // fen with 5000 fen tax gives a deduction of 800 yuan and a refund of 50.
  const fee = fen(feeOf('refund', letter, yuan(fare.ticket), off - world.now) ?? yuan(fare.ticket))
  return { line, NetRefund: yuan(fare.ticket + fare.tax - fee), Deduction: yuan(fee) }
}

/** Only the first agency works a refund out by machine. */
answer('QelApi.AirTickets.AirRefundFeeCompute', ({ OrderNo, TicketNumber }, { world, caller, ok }) => {
  const { line, ...RefundInfo } = refundOf(world, caller, TicketNumber)
  if (line.number !== OrderNo) refuse('未找到客票', `${TicketNumber} is no ticket of ${OrderNo}`)
  // Lines of other agencies get no amounts, but they have passed the same checks by then, so a
  // wrong ticket is refused for them too.
  if (line.agency !== agencies[0]) return ok({ Flag: false })
  return ok({ Flag: true, ReissueResult: { RefundInfo, CommissionInfo: { Commission: 0 } } })
})

answer('Quillop.Shopping2.Server.AirRefundPrice', ({ TicketNumber }, { world, caller, ok }) => {
  if (world.checkedIn.has(TicketNumber)) refuse('客票已值机')
  return ok({ AirlineRefund: refundOf(world, caller, TicketNumber).NetRefund })
})

answer('QelApi.AirTickets.Shopping.PNRCancelByPSONr', ({ PSONr }, { world, caller, ok }) => {
  const order = ownOrder(world.findOrder(PSONr), caller)
  const line = order.lines.find(({ number }) => number === PSONr)
  // The number has to be that of a line. If it matches none, line is undefined and the request is
  // refused just like one for a line that is not ticketed.
  if (line?.status !== OrderStatus.Ticketed) return refuse('该客票当前不能留用')
  enter(world, order, line, OrderStatus.TicketKept)
  return ok(null)
})
