import type { ProductSalesOrder, SaleOrder } from '~/services/methods/salesOrderRequest'
import { ApproveStatus } from '../../../src/services/codes/approvals'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { BusinessMode, OrderKind } from '../../../src/services/codes/orderKinds'
import { hasFailed, isIssued } from '../../../src/services/codes/orderStates'
import { SettlementType } from '../../../src/services/codes/payments'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import type { Time } from '../values/clock'
import { DAY, MINUTE, SECOND } from '../values/clock'
import { hashBetween, hashGuid, hashPick } from '../values/hash'
import type { Fen } from '../values/money'
import type { Fare, Line, Order } from '../world/orders'
import type { Person, World } from '../world/World'
import { isCompanyPaid, readLine, readOrder } from './booking'
import {
  amountOf,
  canCancel,
  canCancelStay,
  canFollowUp,
  coveredLegs,
  departureOf,
  insurancesOf,
  introOf,
  isPayable,
  isReplaced,
  legsOf,
  owed,
} from './lines'
import { notify } from './notify'
import { refuse } from './refuse'

// Everything that changes an order. Lines move by `enter` alone, which keeps their history and what is due next.

/** Numbers that end in 9 never get a seat. */
const hasNoSeat = ({ flight, train }: Line) =>
  [...(flight?.segments ?? []), ...(train?.legs ?? [])].some(({ number }) => number.endsWith('9'))

type Step = [status: number, wait: number] | null

/** Where a line goes from its status by itself, and how long that takes. */
function nextStep(line: Line): Step {
  const { category, kind, status } = line
  const isTrain = category === ProductCategory.Train
  const isChange = kind === OrderKind.Change
  // A car's order follows its ride, an insurance its ticket.
  if (category === ProductCategory.Ride || category === ProductCategory.Insurance) return null
  const toPay: Step = owed(line) > 0 ? [OrderStatus.AwaitingPayment, 5 * SECOND] : [OrderStatus.Ticketing, 5 * SECOND]
  switch (status) {
    case OrderStatus.Submitted:
    case OrderStatus.Approved:
      if (isChange) return [OrderStatus.Changing, 5 * SECOND]
      if (category === ProductCategory.Tour)
        return owed(line) > 0 ? [OrderStatus.AwaitingPayment, 0] : [OrderStatus.Paid, 0]
      if (isTrain)
        return [line.mode === BusinessMode.Grabbing ? OrderStatus.Waitlisted : OrderStatus.AwaitingSeat, 3 * SECOND]
      return hasNoSeat(line) ? [OrderStatus.SeatFailed, 5 * SECOND] : toPay
    case OrderStatus.AwaitingPayment:
      return [OrderStatus.Cancelled, 30 * MINUTE]
    case OrderStatus.RefundOrChangeRequested:
      return kind === OrderKind.Refund ? [OrderStatus.Refunding, 20 * SECOND] : [OrderStatus.Changing, 5 * SECOND]
    case OrderStatus.Changing:
      // A changed train gets its seat like a new one.
      if (isTrain) return [OrderStatus.AwaitingSeat, 5 * SECOND]
      return hasNoSeat(line) ? [OrderStatus.ChangeFailed, 10 * SECOND] : toPay
    case OrderStatus.AwaitingSeat:
      return isChange
        ? [OrderStatus.Waitlisted, 5 * SECOND]
        : [hasNoSeat(line) ? OrderStatus.SeatFailed : OrderStatus.SeatConfirmed, 10 * SECOND]
    case OrderStatus.Waitlisted:
      if (isChange) return [hasNoSeat(line) ? OrderStatus.SeatFailed : OrderStatus.SeatConfirmed, 5 * SECOND]
      return [hasNoSeat(line) ? OrderStatus.SeatFailed : OrderStatus.Ticketing, 60 * SECOND]
    case OrderStatus.SeatConfirmed:
      if (isChange && owed(line) === 0) return [OrderStatus.Ticketing, 5 * SECOND]
      return [owed(line) > 0 ? OrderStatus.Cancelled : OrderStatus.Ticketing, 10 * MINUTE]
    case OrderStatus.Ticketing:
      return [OrderStatus.Ticketed, (line.flight ? 30 : 10) * SECOND]
    case OrderStatus.Paid:
      return category === ProductCategory.Tour ? null : [OrderStatus.Ticketing, 5 * SECOND]
    case OrderStatus.Cancelling:
      return [OrderStatus.Cancelled, 5 * SECOND]
    case OrderStatus.Refunding:
      return [OrderStatus.Refunded, 30 * SECOND]
    default:
      return null
  }
}

/** Moves a line on and does what comes with its new status. */
export function enter(world: World, order: Order, line: Line, status: number): void {
  line.status = status
  line.history.push({ status, time: world.now })
  const step = nextStep(line)
  line.due = step && { status: step[0], time: world.now + step[1] }
  if (status === OrderStatus.AwaitingPayment) line.payUntil = line.due?.time ?? null
  if (status === OrderStatus.SeatConfirmed) line.issueUntil = line.due?.time ?? null
  if (status === OrderStatus.Paid && line.travel)
    line.due = { status: OrderStatus.Completed, time: line.travel.until + DAY }
  if (status === OrderStatus.SeatConfirmed || (status === OrderStatus.Ticketing && line.train)) giveSeats(line)
  if (status === OrderStatus.Ticketed) issue(world, order, line)
  if (status === OrderStatus.Refunded) refund(world, order, line)
  if (hasFailed(status)) release(world, order, line)
  if (status === OrderStatus.Ticketed || status === OrderStatus.Cancelled || status === OrderStatus.SeatFailed) {
    const insured = status === OrderStatus.Ticketed ? OrderStatus.InsuranceSubmitted : OrderStatus.Cancelled
    for (const insurance of insurancesOf(order, line)) enter(world, order, insurance, insured)
  }
}

function giveSeats(line: Line): void {
  const { train } = line
  if (!train || train.seats.length > 0) return
  train.seats = train.legs.flatMap((leg, index) => {
    const coach = String(hashBetween(1, 16, leg.number, line.id)).padStart(2, '0')
    const chosen = line.posted.Train?.TrainDetails[index]?.Seat?.match(/\d[A-F]/g) ?? []
    const row = chosen.length > 0 ? 1 : hashBetween(1, 16, line.id, index)
    const inOrder = line.travellers.flatMap((_, place) => [...'ABCDF'].map((letter) => `${row + place}${letter}`))
    const seats = [...new Set([...chosen, ...inOrder])]
    return line.travellers.map((traveller, place) => ({
      traveller,
      leg: index,
      coach: `${coach}车`,
      seat: /座/.test(leg.seatClass)
        ? `${seats[place]?.padStart(3, '0')}号`
        : `${String(row + place).padStart(2, '0')}号${hashPick(['下', '中', '上'], line.id, place)}铺`,
    }))
  })
}

function issue(world: World, order: Order, line: Line): void {
  if (line.flight)
    line.flight.tickets = line.travellers.map((traveller) => ({
      traveller,
      number: `${hashBetween(100, 999, line.flight?.segments[0]?.airline ?? '')}-${hashBetween(1_000_000_000, 9_999_999_999, line.id, traveller)}`,
    }))
  if (line.train) line.locator = `E${hashBetween(100_000_000, 999_999_999, line.id)}`
  if (line.kind === OrderKind.Change) replaceParent(world, order, line, OrderStatus.Changed)
  notify(
    world,
    order.booker,
    line.kind === OrderKind.Change ? '改签成功' : line.hotel ? '酒店预订成功' : '出票成功',
    `您的订单${order.number}（${introOf(line)}）已${line.hotel ? '确认' : '出票'}，祝您旅途愉快。`,
    { order },
  )
}

/** A ticket ends when all its flights or trains were changed or refunded. */
function replaceParent(world: World, order: Order, line: Line, status: number): void {
  const parent = order.lines.find(({ guid }) => guid === line.follows)
  if (parent && legsOf(parent).every((_, leg) => isReplaced(order, parent, leg))) enter(world, order, parent, status)
}

function refund(world: World, order: Order, line: Line): void {
  const company = world.companies.get(order.payingCompany)
  if (company && isCompanyPaid(line.payment)) giveBack(company, line, -line.amount)
  replaceParent(world, order, line, OrderStatus.MoneyRefunded)
  const rootOf = ({ number }: Line) => number.split('.')[0]
  const ticket = order.lines.filter((each) => rootOf(each) === rootOf(line))
  // The insurance of a ticket that was changed stands with its first line.
  if (!ticket.some(({ status }) => isIssued(status)))
    for (const insurance of ticket.flatMap((each) => insurancesOf(order, each)))
      enter(world, order, insurance, OrderStatus.InsuranceRefunded)
  notify(world, order.booker, '退票成功', `您的订单${order.number}退款${-line.amount / 100}元已原路退回。`, { order })
}

const accountOf = (line: Line) => (line.payment.settlement === SettlementType.CashAccount ? 'cash' : 'credit')

function giveBack(company: { cash: Fen; credit: Fen }, line: Line, amount: Fen): void {
  company[accountOf(line)] += amount
}

function reserve(world: World, order: Order, line: Line): void {
  const company = world.companies.get(order.payingCompany)
  if (!company || line.companyShare <= 0) return
  if (company[accountOf(line)] < line.companyShare)
    refuse('公司账户余额不足', `${company[accountOf(line)] / 100} yuan are left`)
  company[accountOf(line)] -= line.companyShare
}

/** A price that was only estimated becomes another. */
export function reprice(world: World, order: Order, line: Line, amount: Fen, companyShare: Fen): void {
  const company = world.companies.get(order.payingCompany)
  if (company) company[accountOf(line)] += line.companyShare - companyShare
  line.amount = amount
  line.companyShare = companyShare
}

/** Nothing came of a line: what it held is free again. */
function release(world: World, order: Order, line: Line): void {
  const company = world.companies.get(order.payingCompany)
  if (company && line.kind !== OrderKind.Refund) giveBack(company, line, line.companyShare)
  line.companyShare = 0
  if (order.lines.every(({ status }) => hasFailed(status)))
    for (const { code } of order.coupons) {
      const coupon = world.coupons.get(code)
      if (coupon?.order === order.number) coupon.order = ''
    }
}

export function book(world: World, booker: Person, posted: SaleOrder): Order {
  if (!posted.ProductSalesOrders?.length) return refuse('订单内容为空')
  const order = readOrder(world, booker, posted)
  for (const { code } of order.coupons) {
    const coupon = world.coupons.get(code)
    if (coupon?.owner !== booker.userCode || coupon.order || coupon.until < world.now)
      return refuse('优惠券不可用', `${code} is not free`)
  }
  const trip = order.lines.map((line) => [introOf(line), departureOf(line), line.travellers].join()).join()
  const isTwin = ({ booker: code, made, lines }: Order) =>
    code === booker.userCode &&
    order.made - made < MINUTE &&
    lines.map((line) => [introOf(line), departureOf(line), line.travellers].join()).join() === trip
  if ([...world.orders.values()].some(isTwin)) world.suspicions.push(`The same trip was booked twice: ${trip}`)
  for (const line of order.lines) reserve(world, order, line)
  for (const { code } of order.coupons) {
    const coupon = world.coupons.get(code)
    if (coupon) coupon.order = order.number
  }
  world.orders.set(order.number, order)
  for (const line of order.lines) start(world, order, line)
  notify(
    world,
    booker.userCode,
    '订单提交成功',
    `您的订单${order.number}已提交，订单金额${amountOf(order) / 100}元。`,
    { order },
  )
  return order
}

function start(world: World, order: Order, line: Line): void {
  if (line.category === ProductCategory.Insurance) enter(world, order, line, OrderStatus.InsuranceToSubmit)
  else if (
    (line.kind === OrderKind.First ? order.approvalStatus : line.posted.CustomerApproveStatusID) ===
    ApproveStatus.Needed
  )
    enter(world, order, line, OrderStatus.AwaitingApproval)
  else if (line.category === ProductCategory.Ride) enter(world, order, line, OrderStatus.AwaitingSeat)
  else
    enter(
      world,
      order,
      line,
      line.kind === OrderKind.First ? OrderStatus.Submitted : OrderStatus.RefundOrChangeRequested,
    )
}

/** Part of an amount, to the cent. */
const share = (amount: Fen, part: number, whole: number): Fen => (whole === 0 ? 0 : Math.round((amount * part) / whole))

/**
 * Gives some travellers of a line one of their own, as an airline splits a booking: whoever changes or refunds alone
 * leaves the others' line as it is.
 */
function split(world: World, order: Order, line: Line, travellers: number[]): Line {
  const typeOf = (index: number) => order.travellers.find((traveller) => traveller.index === index)?.type
  const countOf = (fare: Fare) => travellers.filter((index) => typeOf(index) === fare.type).length
  const whole = line.fares.reduce((sum, fare) => sum + fare.total, 0)
  const parts = line.fares.flatMap((fare): Fare[] => {
    const quantity = Math.min(fare.quantity, countOf(fare))
    return quantity > 0 ? [{ ...fare, quantity, total: share(fare.total, quantity, fare.quantity) }] : []
  })
  const part = parts.reduce((sum, fare) => sum + fare.total, 0)
  const id = world.next('line', 3_800_001)
  const own: Line = {
    ...(JSON.parse(JSON.stringify({ ...line, posted: null })) as Line),
    posted: line.posted,
    id,
    guid: hashGuid('line', id),
    number: String(id),
    travellers,
    fares: parts,
    amount: share(line.amount, part, whole),
    companyShare: share(line.companyShare, part, whole),
    paid: share(line.paid, part, whole),
  }
  const isOwn = ({ traveller }: { traveller: number }) => travellers.includes(traveller)
  for (const [of, keep] of [
    [own, isOwn],
    [line, (each: { traveller: number }) => !isOwn(each)],
  ] as const) {
    if (of.flight) of.flight.tickets = of.flight.tickets.filter(keep)
    if (of.train) of.train.seats = of.train.seats.filter(keep)
  }
  line.travellers = line.travellers.filter((index) => !travellers.includes(index))
  line.fares = line.fares.flatMap((fare): Fare[] => {
    const left = fare.quantity - (parts.find(({ type }) => type === fare.type)?.quantity ?? 0)
    const taken = parts.find(({ type }) => type === fare.type)?.total ?? 0
    return left > 0 ? [{ ...fare, quantity: left, total: fare.total - taken }] : []
  })
  line.amount -= own.amount
  line.companyShare -= own.companyShare
  line.paid -= own.paid
  order.lines.splice(order.lines.indexOf(line) + 1, 0, own)
  for (const insurance of insurancesOf(order, line)) {
    const insured = insurance.travellers.filter((index) => travellers.includes(index))
    if (insured.length === 0) continue
    const moved = insured.length === insurance.travellers.length ? insurance : split(world, order, insurance, insured)
    moved.follows = own.guid
  }
  return own
}

/** Adds a change, a refund or a difference in price to an issued line, for some of its travellers or for all. */
export function followUp(
  world: World,
  order: Order,
  before: Line,
  posted: ProductSalesOrder,
  travellers: number[] = before.travellers,
): Line {
  const isChange = posted.PSOTypeID === OrderKind.Change || posted.PSOTypeID === OrderKind.Refund
  const asked = readLine(world, order, posted)
  if (isChange && !coveredLegs(before, asked).some((leg) => canFollowUp(world, order, before, leg)) && !before.hotel)
    return refuse('该订单当前不能退改签', `${before.number} is in status ${before.status}`)
  const own = travellers.filter((index) => before.travellers.includes(index))
  if (own.length === 0) return refuse('未找到对应的乘客')
  const parent = own.length < before.travellers.length ? split(world, order, before, own) : before
  const root = parent.number.split('.')[0] ?? ''
  const count = order.lines.filter(({ number }) => number.startsWith(`${root}.`)).length
  const line: Line = {
    ...asked,
    number: `${root}.${count + 1}`,
    follows: parent.guid,
    travellers: own,
    channel: parent.channel,
    purpose: parent.purpose,
    isPublic: parent.isPublic,
    costCentre: parent.costCentre,
  }
  if (line.kind !== OrderKind.Refund) line.companyShare = isCompanyPaid(line.payment) ? line.amount : 0
  reserve(world, order, line)
  order.lines.push(line)
  if (line.kind === OrderKind.Added)
    enter(world, order, line, owed(line) > 0 ? OrderStatus.AwaitingPayment : OrderStatus.Paid)
  else start(world, order, line)
  return line
}

/** Pays what is open of an order, or of one of its lines: exactly that amount, once. */
export function pay(world: World, number: string, amount: Fen): void {
  const order = world.findOrder(number)
  if (!order) refuse('订单不存在')
  const main = order.lines.filter((line) => isPayable(line) && (order.number === number || line.number === number))
  const lines = main.flatMap((line) => [line, ...insurancesOf(order, line)])
  const open = lines.reduce((sum, line) => sum + owed(line), 0)
  if (open === 0) refuse('该订单无需支付', `${number} has nothing open`)
  // Of a ride the traveller may pay the company's share too.
  const isWholeFare = lines.every(({ car, amount: fare }) => car && fare === amount)
  if (isWholeFare) for (const line of lines) reprice(world, order, line, amount, 0)
  else if (open !== amount) refuse('支付金额与订单不符', `${open / 100} yuan are open, not ${amount / 100}`)
  for (const line of lines) line.paid += owed(line)
  for (const line of main)
    enter(world, order, line, line.category === ProductCategory.Ride ? OrderStatus.Completed : OrderStatus.Paid)
}

/** Cancels an order, or one of its lines, as far as nothing was issued yet. */
export function cancel(world: World, number: string): void {
  const order = world.findOrder(number)
  const lines = order?.lines.filter((line) => canCancel(line) && (order.number === number || line.number === number))
  if (!order || !lines?.length) refuse('该订单当前不能取消', `nothing of ${number} can be cancelled`)
  for (const line of lines) enter(world, order, line, OrderStatus.Cancelled)
}

/** A stay can be cancelled after it was confirmed, too: then its price comes back. */
export function cancelStay(world: World, order: Order, line: Line): void {
  if (!canCancelStay(world, order, line)) cancel(world, line.number)
  else if (line.status === OrderStatus.Ticketing) enter(world, order, line, OrderStatus.Cancelling)
  else
    followUp(world, order, line, {
      ...line.posted,
      ID: undefined,
      PSOTypeID: OrderKind.Refund,
      CustomerDocStatusID: OrderStatus.RefundOrChangeRequested,
      CustomerApproveStatusID: undefined,
      TotalAmount: -line.amount / 100,
    })
}

/** Something that happens by itself. */
export interface DueStep {
  time: Time
  act(): void
}

export function* dueLines(world: World): Generator<DueStep> {
  for (const order of world.orders.values())
    for (const line of order.lines) {
      const { due } = line
      if (due) yield { time: due.time, act: () => enter(world, order, line, due.status) }
    }
}
