import { agencies } from '../data/products'
import { feeOf } from '../offers/fareRules'
import { ownOrder } from '../rules/access'
import { departureOf } from '../rules/lines'
import { enter } from '../rules/orders'
import { fen, yuan } from '../values/money'
import type { World } from '../world/World'
import { answer } from './answer'

function findTicket(world: World, number: string) {
  for (const order of world.orders.values())
    for (const line of order.lines)
      if (line.flight?.tickets.some((ticket) => ticket.number === number)) return { order, line }
  return undefined
}

answer('QelApi.AirTickets.GetETicketByTicketNr', ({ TicketNrDisplays }, { world, caller, ok, refuse }) => {
  const found = findTicket(world, TicketNrDisplays)
  if (!found) return refuse('未找到客票')
  ownOrder(found.order, caller)
  const isCheckedIn = world.checkedIn.has(TicketNrDisplays)
  return ok({
    Tickets: [{ Flights: (found.line.flight?.segments ?? []).map(() => ({ FlgStatus: isCheckedIn ? 'C' : 'O' })) }],
  })
})

/** What comes back of one ticket: only the first agency works that out by machine. */
answer('QelApi.AirTickets.AirRefundFeeCompute', ({ OrderNo, TicketNumber }, { world, caller, ok, refuse }) => {
  const order = ownOrder(world.findOrder(OrderNo), caller)
  const line = order.lines.find(({ number }) => number === OrderNo)
  const traveller = line?.flight?.tickets.find(({ number }) => number === TicketNumber)?.traveller
  const type = order.travellers.find(({ index }) => index === traveller)?.type
  const fare = line?.fares.find((each) => each.type === type)
  const letter = line?.flight?.segments[0]?.cabinCode ?? ''
  if (!line || !fare) return refuse('未找到客票')
  if (line.agency !== agencies[0]) return ok({ Flag: false })
  const fee = fen(feeOf('refund', letter, yuan(fare.ticket), departureOf(line) - world.now) ?? yuan(fare.ticket))
  return ok({
    Flag: true,
    ReissueResult: {
      RefundInfo: { NetRefund: yuan(fare.ticket + fare.tax - fee), Deduction: yuan(fee) },
      CommissionInfo: { Commission: 0 },
    },
  })
})

answer('QelApi.AirTickets.Shopping.PNRCancelByPSONr', ({ PSONr }, { world, caller, ok, refuse }) => {
  const order = ownOrder(world.findOrder(PSONr), caller)
  const line = order.lines.find(({ number }) => number === PSONr)
  if (line?.status !== 11) return refuse('该客票当前不能留用')
  enter(world, order, line, 47)
  return ok(null)
})
