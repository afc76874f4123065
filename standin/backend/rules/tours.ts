/*
 * Works out what is left of travel products and sales, manages group bookings, and checks a posted
 * order line against the price and stock on offer. Remaining amounts are not stored: they are
 * counted afresh from the world's orders, holds, groups and reservations, so an order that fails
 * gives its pieces back without further work. An order check goes through checkTour, which prices
 * each unit by the order's way of sale and compares the sum with the posted amount. Whatever does
 * not fit ends in refuse, which does not return.
 */
import type { ProductSalesOrder, PSOTravelProduct, SaleOrder } from '~/services/methods/salesOrderRequest'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind, SaleMode } from '../../../src/services/codes/orderKinds'
import { hasFailed } from '../../../src/services/codes/orderStates'
import { findTour, leadingUnit, type Tour, type TourUnit } from '../data/tours'
import { GROUP_DAYS, headPrice, isFullDay, memberPrice, periodOfUse, presalePrice, priceOn } from '../offers/tours'
import { chinaDay, DAY, readTime } from '../values/clock'
import { fen } from '../values/money'
import type { Line, Order } from '../world/orders'
import type { Group, GroupMember, Sale } from '../world/tours'
import type { Person, World } from '../world/World'
import { refuse } from './refuse'

// What is left of a travel product, who stands in which group, and whether it may be ordered.

const total = (counts: number[]) => counts.reduce((sum, count) => sum + count, 0)
/**
 * One unit can carry several expense rows, so quantities of 2 and 1 make 3 pieces.
 */
const piecesOf = (unit: PSOTravelProduct) => total(unit.TravelProductExpenses.map(({ Qty }) => Qty))

/** The units of all valid orders, either of presales or of all others. */
const ordered = (world: World, isPresale: boolean): PSOTravelProduct[] =>
  [...world.orders.values()]
    .filter(({ saleMode }) => (saleMode === SaleMode.Presale) === isPresale)
    .flatMap(({ lines }) => lines.filter(({ kind, status }) => kind === OrderKind.First && !hasFailed(status)))
    .flatMap(({ travel }) => travel?.units ?? [])

/**
 * The name may be a sale's id or a product code. The first match in the list wins, whether or not
 * the sale is running, so callers test the time themselves.
 */
export const findSale = (world: World, kind: Sale['kind'], name: string | undefined): Sale | undefined =>
  world.tours.sales.find((sale) => sale.kind === kind && (sale.id === name || sale.tour.code === name))

/**
 * Both ends belong to the sale.
 */
export const isRunning = (world: World, { from, until }: Sale): boolean => from <= world.now && world.now <= until

/**
 * A negative result means unlimited stock and zero means none, so read it through hasStock and not
 * with a plain comparison.
 */
export function stockOn(world: World, tour: Tour, unit: TourUnit, day: string): number {
  // This comes before the test for unlimited stock, so that a closed day yields 0 even for a unit
  // without a limit.
  if (isFullDay(tour, day) || world.tours.closedDays.has(`${tour.code} ${day}`)) return 0
  if (unit.stock < 0) return unit.stock
  // Presale orders are left out, because their day of use is fixed only by a reservation, which is
  // counted next.
  const bought = ordered(world, false).filter(
    ({ PPSalesUnitCode, StartDate }) => PPSalesUnitCode === unit.code && StartDate.startsWith(day),
  )
  // Unconfirmed reservations take stock too, unlike in unreserved, which counts confirmed ones
  // only.
  const reserved = world.tours.reservations.filter((each) => each.unit === unit.code && each.day === day)
  // With a stock of 10, 4 bought and 3 reserved, 3 are left. The floor of 0 matters, since a
  // negative number would be read as unlimited.
  return Math.max(0, unit.stock - total(bought.map(piecesOf)) - total(reserved.map(({ quantity }) => quantity)))
}

export const hasStock = (stock: number, quantity: number): boolean => stock < 0 || stock >= quantity

/** Members whose order has come to nothing have left their group. */
export const membersOf = (world: World, group: Group): GroupMember[] =>
  group.members.filter(({ booking }, place) => {
    const order = [...world.orders.values()].find(({ groupNumber }) => groupNumber === booking)
    // The head stays in place 0 whatever becomes of the order, and a member who has not ordered
    // yet counts as well. Others drop out once every line of their order has failed.
    return place === 0 || !order?.lines.every(({ status }) => hasFailed(status))
  })

export const isFull = (world: World, group: Group): boolean => membersOf(world, group).length >= group.size

/** 6 open, 14 full. */
export const groupStatus = (world: World, group: Group): number => (isFull(world, group) ? 14 : 6)

/**
 * Searches the raw member lists, so a booking is found even after its member no longer counts in
 * membersOf. The member returned is the stored object itself, which priceInGroup relies on.
 */
export function findBooking(world: World, booking: string | undefined) {
  for (const group of world.tours.groups)
    for (const member of group.members) if (member.booking === booking) return { group, member }
  return undefined
}

/**
 * The head is recognised by identity, so a copy of the first member would get the ordinary
 * member's price.
 */
export const priceInGroup = (group: Group, member: GroupMember): number =>
  (group.members[0] === member ? headPrice : memberPrice)(group.sale, group.size)

/**
 * Holds and group members count by their own quantities, and orders are added for presales only,
 * so a flash or group purchase is not counted twice. For instance 5 sold elsewhere, a hold of 2
 * and two members with 1 each make 9.
 */
export function soldOf(world: World, sale: Sale): number {
  const { holds, groups } = world.tours
  const taken = [
    ...holds.filter((hold) => hold.sale === sale),
    ...groups.filter((group) => group.sale === sale).flatMap((group) => membersOf(world, group)),
  ]
  const bought = sale.kind === 'presale' ? ordered(world, true) : []
  return total([
    sale.soldElsewhere,
    ...taken.map(({ quantity }) => quantity),
    ...bought.filter(({ ProductCode }) => ProductCode === sale.tour.code).map(piecesOf),
  ])
}

export const leftOf = (world: World, sale: Sale): number => Math.max(0, sale.quantity - soldOf(world, sale))

export const heldFor = (world: World, sale: Sale, { userCode }: Person): number =>
  total(
    world.tours.holds.filter((hold) => hold.sale === sale && hold.userCode === userCode).map((hold) => hold.quantity),
  )

/**
 * After a normal return the compiler knows that the sale exists, so callers can use it without
 * another test.
 */
export function checkOnSale(world: World, sale: Sale | undefined, quantity: number): asserts sale is Sale {
  if (!sale || !isRunning(world, sale)) refuse('活动未开始或已结束')
  if (leftOf(world, sale) < quantity) refuse('活动库存不足', `${leftOf(world, sale)} are left of ${sale.id}`)
}

/**
 * The group starts empty. Whoever joins first takes place 0 and with it the head's price, so the
 * opener has to join before anybody else.
 */
export function openGroup(world: World, sale: Sale, size: number, day: string): Group {
  const id = `G${world.next('group', 6001)}`
  const group = { id, sale, size, day, until: world.now + GROUP_DAYS * DAY, members: [] }
  world.tours.groups.push(group)
  return group
}

/** Answers the number of the booking. */
export function joinGroup(world: World, group: Group, userCode: string, quantity: number): string {
  if (group.until < world.now) refuse('拼团已超时')
  if (isFull(world, group)) refuse('该团已满员')
  // Only present members are compared, so someone whose order failed can join again, except the
  // head, who stays a member.
  if (membersOf(world, group).some((member) => member.userCode === userCode)) refuse('您已经在拼团中')
  const booking = `BO${world.next('group booking', 7001)}`
  group.members.push({ booking, userCode, quantity, made: world.now })
  return booking
}

/** The pieces of a bought unit for which no day is reserved. */
export const unreserved = (world: World, line: Line, unit: PSOTravelProduct): number =>
  piecesOf(unit) -
  total(
    world.tours.reservations
      .filter((each) => each.isConfirmed && each.line === line.number && each.unit === unit.PPSalesUnitCode)
      .map(({ quantity }) => quantity),
  )

/** 1: a paid presale has pieces left, and its time has come. */
export function bookingStatus(world: World, order: Order | undefined): number {
  const line = order?.saleMode === SaleMode.Presale ? order.lines[0] : undefined
  // The first unit's start date opens booking for the whole line, though any unit with unreserved
  // pieces is enough below.
  const isOpen = line?.status === OrderStatus.Paid && readTime(line.travel?.units[0]?.StartDate) <= world.now
  return isOpen && line.travel?.units.some((unit) => unreserved(world, line, unit) > 0) ? 1 : 0
}

/** The price of one piece in the order's way of sale. */
function offeredPrice(world: World, caller: Person, order: SaleOrder, tour: Tour, posted: PSOTravelProduct): number {
  const [day, quantity] = [posted.StartDate.slice(0, 10), piecesOf(posted)]
  // A flash sale is priced by the product's leading unit, whatever unit code was posted.
  const unit =
    order.SaleModeID === SaleMode.FlashSale
      ? leadingUnit(tour)
      : tour.units.find(({ code }) => code === posted.PPSalesUnitCode)
  if (!unit || unit.isSeries) refuse('该套餐不存在', `${tour.code} has no unit ${posted.PPSalesUnitCode}`)
  if (quantity < unit.lowest || quantity > unit.highest) refuse('预订数量不正确', `${quantity} of ${unit.code}`)
  // Presales return from this branch and so skip the stock of a single day; the posted day has to
  // be the first day of the period of use.
  if (order.SaleModeID === SaleMode.Presale) {
    const sale = findSale(world, 'presale', tour.code) ?? refuse('预售活动不存在')
    if (leftOf(world, sale) < quantity) refuse('活动库存不足')
    if (day !== chinaDay(periodOfUse(sale)[0])) refuse('使用日期不正确', `${day} is not the first day of use`)
    return isRunning(world, sale) ? presalePrice(sale, unit) : unit.price
  }
  // Days are compared as text, which works because year, month and day stand in that order with
  // fixed widths. Today itself is still allowed.
  if (day < chinaDay(world.now) || !hasStock(stockOn(world, tour, unit, day), quantity))
    refuse('所选日期库存不足，请选择其他日期', `${quantity} of ${unit.code} on ${day}`)
  if (order.SaleModeID === SaleMode.FlashSale) {
    const sale = findSale(world, 'flash', tour.code)
    // The booker must already hold the pieces: a hold of 1 does not cover an order for 2.
    if (!sale || heldFor(world, sale, caller) < quantity) refuse('秒杀产品已抢完', 'nothing is held for the booker')
    return sale.price
  }
  if (order.SaleModeID !== SaleMode.GroupBuy) return priceOn(tour, unit, day) - unit.discount
  const { group, member } = findBooking(world, order.BookingOrderNr) ?? refuse('拼团订单不存在')
  // A booking number alone is not enough: it must belong to the caller and cover exactly the
  // posted quantity.
  if (member.userCode !== caller.userCode || member.quantity !== quantity)
    refuse('拼团订单与订单不符', `${member.booking} is for ${member.quantity} of ${member.userCode}`)
  return priceInGroup(group, member)
}

/** A travel product is on sale, in stock and costs what was offered; goods have somewhere to go. */
export function checkTour(world: World, caller: Person, order: SaleOrder, line: ProductSalesOrder): void {
  const units = line.TravelProduct?.PSOTravelProducts ?? []
  const tour = findTour(units[0]?.ProductCode)
  if (!tour?.isPublished) refuse('该产品已下架')
  if (tour.courierFee !== undefined && !line.DeliveryAddress) refuse('请填写收货地址')
  // The first unit's product code stands for the whole line, and the courier fee is added once per
  // line: 2 pieces at 120 with a fee of 10 give 250.
  const goods = total(units.map((unit) => offeredPrice(world, caller, order, tour, unit) * piecesOf(unit)))
  const offered = goods + (tour.courierFee ?? 0)
  if (fen(line.TotalAmount) !== fen(offered))
    refuse('价格已变动，请重新查询', `${line.TotalAmount} posted, ${offered} offered`)
}

/** Others have bought the rest: of a day, or without one of the product's sale. */
export function sellOut(world: World, product: string, day?: string): void {
  // The key must have the same form as the one stockOn looks up. Without a day, each sale of the
  // product is raised by what is left, which brings leftOf to 0.
  if (day) world.tours.closedDays.add(`${product} ${day}`)
  else for (const sale of world.tours.sales) if (sale.tour.code === product) sale.soldElsewhere += leftOf(world, sale)
}
