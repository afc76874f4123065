import type { ProductSalesOrder, SaleOrder } from '~/services/methods/salesOrderRequest'
import { ApproveStatus } from '../../../src/services/codes/approvals'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { feeOf } from '../offers/fareRules'
import { type Fare, faresOf, readFare, taxOf } from '../offers/fares'
import { type Flight, flightsOn } from '../offers/schedule'
import { changeCost } from '../offers/ticketChange'
import { awaitedLevel, decide, route } from '../rules/approval'
import { expectedApproval } from '../rules/bookingRules'
import { balanceOf, isPayable } from '../rules/lines'
import { book, followUp, pay } from '../rules/orders'
import { holdersOf } from '../rules/people'
import { callRide } from '../rules/rides'
import { settle } from '../rules/settle'
import type { Time } from '../values/clock'
import { chinaDay, dayStart, HOUR, MINUTE, SECOND } from '../values/clock'
import { hashBetween } from '../values/hash'
import type { Line, Order } from '../world/orders'
import type { OutsideTraveller, Person, World } from '../world/World'
import { Picks } from './Picks'
import { flight, sale } from './posted'

// What happened before anybody asked, by the same offers and the same changes as what happens afterwards.

/** A moment in the office hours of a day that has passed. */
export const daysAgo = (world: World, days: number): Time =>
  dayStart(world.now, -days) + 9 * HOUR + hashBetween(0, 420, 'office', days, world.orders.size) * MINUTE

export interface Course extends Partial<SaleOrder> {
  /** The booker, unless others are named. */
  travellers?: (Person | OutsideTraveller)[]
  /** The roles that approve, where they are not those of the booker's rule. */
  roles?: number[]
  /** What the levels have said, one every half hour; without it they have all agreed. */
  decisions?: { isPass: boolean; remark?: string }[]
  isPaid?: boolean
}

export const agreed = { isPass: true, remark: '同意' }

function approve(world: World, order: Order, booker: Person, { roles, decisions }: Course): void {
  const levels = roles ?? world.approvalRules.get(booker.approvalRule ?? 0)?.orders.map(({ role }) => role) ?? []
  const plans = levels.map((role, index) => ({
    SOID: order.id,
    RoleID: role,
    RoleName: world.roles.get(role)?.name ?? '',
    SeqNr: index + 1,
    CusApproveRoleUsers: holdersOf(world, role, booker.department).map(({ userCode }) => ({ UserCode: userCode })),
  }))
  world.at(order.made + SECOND, () => route(world, plans))
  for (const [index, decision] of (decisions ?? levels.map(() => agreed)).entries()) {
    const approver = world.findPerson(awaitedLevel(order.levels)?.approvers[0])
    if (approver)
      world.at(order.made + (index + 1) * 30 * MINUTE, () => decide(world, approver, order.number, decision))
  }
}

/** Books at a moment that has passed; the order is approved as the rules ask, and paid unless it is to stay open. */
export function booked(
  world: World,
  moment: Time,
  booker: Person,
  choose: (pick: Picks) => ProductSalesOrder | ProductSalesOrder[],
  course: Course = {},
): Order {
  const { travellers = [booker], isPaid = true, roles, decisions, ...more } = course
  const picks = new Picks(world, travellers.find((each) => 'personCode' in each) ?? booker)
  const order = world.at(moment, () => {
    const lines = [choose(picks)].flat()
    const posted = sale(world, travellers, lines, more)
    // Rides need no approval.
    const [status = 0] = lines[0] && !lines[0].RentCar ? expectedApproval(world, booker, posted, lines[0]) : []
    const made = book(world, booker, { ...posted, CustomerApproveStatusID: status })
    for (const line of made.lines) if (line.car) callRide(world, made, line)
    return made
  })
  if (order.approvalStatus === ApproveStatus.Needed) approve(world, order, booker, course)
  else if (isPaid)
    world.at(moment + 20 * SECOND, () => {
      settle(world)
      if (order.lines.some(isPayable)) pay(world, order.number, balanceOf(order))
    })
  return order
}

/** What changing a ticket to another flight of its day costs; its own airline's, where that has one. */
function changeOf({ letters, adult }: Fare, { from, to, off, airline }: Flight, now: Time) {
  const others = flightsOn(from.city, to.city, chinaDay(off)).filter((each) => !each.fate && each.off !== off)
  const other = others.findLast((each) => each.airline === airline) ?? others.at(-1)
  const [fare] = other ? faresOf([[other]], now) : []
  if (!fare) throw new Error(`No other flight from ${from.code} to ${to.code}`)
  const cost = changeCost(fare, { letter: letters[0] ?? 'Y', base: adult.base, off, isInvoluntary: false })
  return { fare, TicketPrice: cost.DifferFare, Tax: 0, TicketChangeFee: cost.ReissueFee, TotalAmount: cost.ReissueAmt }
}

function refundOf(fare: Fare, { off }: Flight, now: Time) {
  const { base } = fare.adult
  const [fee, tax] = [feeOf('refund', fare.letters[0] ?? 'Y', base, off - now) ?? base, taxOf(fare.adult)]
  // As the app posts it: what comes back stands in place of the price.
  return { fare, TicketPrice: fee - base - tax, Tax: 0, RefundTicketFee: fee, TotalAmount: fee - base - tax }
}

/** Two hours after it was booked, somebody's ticket of one direct flight is changed or given back. */
export function followedUp(world: World, order: Order, kind: 'change' | 'refund', line = order.lines[0]): Line {
  const old = readFare(line?.posted.AirTicket?.TicketDetails[0]?.FQKey ?? '')
  const flown = old?.trip[0]?.[0]
  if (!line || !old || !flown) throw new Error(`${order.number} has no flight`)
  return world.at(order.made + 2 * HOUR, () => {
    settle(world)
    const { fare, ...expense } = (kind === 'change' ? changeOf : refundOf)(old, flown, world.now)
    const posted = flight(world, fare)
    for (const each of posted.AirTicket?.TicketExpenses ?? []) Object.assign(each, { OtherFee: 0, ...expense })
    return followUp(world, order, line, {
      ...posted,
      PSOTypeID: kind === 'change' ? OrderKind.Change : OrderKind.Refund,
      CustomerDocStatusID: OrderStatus.RefundOrChangeRequested,
      PaymentMethodID: line.posted.PaymentMethodID,
      SettlementTypeID: line.posted.SettlementTypeID,
      TotalAmount: expense.TotalAmount,
    })
  })
}
