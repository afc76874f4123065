/*
 * Handles flash sales, group purchases and the use of presales. Sales, holds, groups and
 * reservations live in the world, and the rules of rules/tours decide on stock and status. A flash
 * sale is checked and then held for the caller; a group booking joins a running group or opens a
 * new one. A presale is used in two steps that must come in this order: ProductJournal reserves
 * units for a day, and CreateBookingOrder finds that reservation and confirms it.
 */
import { SaleMode } from '../../../src/services/codes/orderKinds'
import { ProductType } from '../../../src/services/codes/productTypes'
import { findTour } from '../data/tours'
import { groupSizes, surchargeOn } from '../offers/tours'
import { ownOrder } from '../rules/access'
import { refuse } from '../rules/refuse'
import {
  bookingStatus,
  checkOnSale,
  findBooking,
  findSale,
  hasStock,
  heldFor,
  isFull,
  isRunning,
  joinGroup,
  leftOf,
  membersOf,
  openGroup,
  soldOf,
  stockOn,
  unreserved,
} from '../rules/tours'
import { chinaDay, isoTime, readTime } from '../values/clock'
import { fen } from '../values/money'
import { optionId, toBooker, toGroupBooking, toOption, toRunningTeam } from '../views/tour'
import type { Person, World } from '../world/World'
import { answer } from './answer'

// Taking part in a flash sale or a group, and using what a presale has sold.

answer('QelApi.ProductCatalog.CheckSalesUnitStock', ({ SaleModeID, OwnerID }, { world, caller, ok }) => {
  // The sale's id is the part of OwnerID before the first hyphen: 'A7-2' looks for sale A7. Any
  // mode other than Spike is treated as a group sale.
  const sale =
    findSale(world, SaleModeID === ProductType.Spike ? 'flash' : 'group', OwnerID.split('-')[0]) ?? refuse('活动不存在')
  // Asked before the stock, so a caller who already holds some of this sale gets -1 even when
  // plenty is left. A sale that is not running counts as having 0 left.
  if (heldFor(world, sale, caller) > 0) return ok({ IsStockOK: false, ReturnValue: -1 })
  const left = isRunning(world, sale) ? leftOf(world, sale) : 0
  return ok({ IsStockOK: left > 0, ReturnValue: left })
})

answer('ProductCatalog.SKPSUAdvanceSalesCU', ({ SecondKillID, Qty }, { world, caller, ok }) => {
  const sale = findSale(world, 'flash', SecondKillID)
  // Has to run before the hold is stored; findSale may have found nothing, and that case is left
  // to this check as well.
  checkOnSale(world, sale, Qty)
  world.tours.holds.push({ sale, userCode: caller.userCode, quantity: Qty })
  return ok(null)
})

/**
 * For the group methods that cannot go on without a sale; an unknown id is refused here once for
 * all of them.
 */
const groupSale = (world: World, id: string) => findSale(world, 'group', id) ?? refuse('拼团活动不存在')

answer('QelApi.ProductCatalog.TeamBuyActivityByIDWS', ({ ID }, { world, ok }) => {
  const sale = groupSale(world, ID)
  // The percentage is rounded down, so 199 sold of 200 shows 99 and the bar does not reach 100
  // before the last one is sold.
  return ok({
    TBActivityDetail: {
      TeamBuyProgressPercentage: Math.floor((soldOf(world, sale) / sale.quantity) * 100),
      TeamBuys: groupSizes.map((size) => toOption(world, sale, size)),
    },
  })
})

answer('QelApi.ProductCatalog.BookingTeamBuyByCondition', ({ ID, TeamBuyID }, { world, ok }) => {
  const sale = groupSale(world, ID)
  // A group is offered for joining while its deadline lies ahead and it has room. The option id is
  // built from sale and size, so comparing it also picks the group size.
  const running = world.tours.groups.filter(
    (group) =>
      group.sale === sale &&
      optionId(group.sale, group.size) === TeamBuyID &&
      group.until > world.now &&
      !isFull(world, group),
  )
  // RowCount counts the groups found for this option, whereas BOQty is what the whole sale has
  // sold.
  return ok({
    RowCount: running.length,
    BOQty: soldOf(world, sale),
    BookingTeamBuyList: running.map((group) => toRunningTeam(world, group)),
  })
})

// A member's place is noted while the members still stand in the order of their group, because the
// sort that follows mixes the groups by time, newest first. PageSize cuts the list after that.
answer('QelApi.ProductCatalog.TeamBookingOrderByTBAID', ({ TBAID, PageSize }, { world, ok }) =>
  ok({
    Items: world.tours.groups
      .filter(({ sale }) => sale.id === TBAID)
      .flatMap((group) => membersOf(world, group).map((member, place) => ({ group, member, place })))
      .toSorted((one, other) => other.member.made - one.member.made)
      .slice(0, PageSize)
      .map(({ group, member, place }) => ({
        BookerName: toBooker(world, member).BookerName,
        ImgUrl: `/${member.userCode}.png`,
        CreateDate: isoTime(member.made),
        TeamBuyPersonQty: group.size,
        PersonQty: place,
      })),
  }),
)

answer('QelApi.ProductCatalog.BookingOrderCreate', ({ BookingOrder }, { world, caller, ok }) => {
  const { ID, BTBID, TeamBuyID, BookingTeamBuy, BookingOrderDetails } = BookingOrder
  // The first detail alone is used for quantity and date; an order without details is refused.
  const { Qty, UseDate } = BookingOrderDetails[0] ?? refuse('订单内容为空')
  const sale = groupSale(world, ID)
  checkOnSale(world, sale, Qty)
  const size = groupSizes.find((each) => optionId(sale, each) === TeamBuyID) ?? refuse('拼团规格不存在')
  // Exactly one of the two must be given: BTBID to join a group, BookingTeamBuy to open one. Both
  // together or neither are refused, and this happens before openGroup could leave a group without
  // members.
  if (Boolean(BTBID) === Boolean(BookingTeamBuy)) refuse('拼团信息不正确', 'a booking either joins or opens a group')
  // A new group takes the date part of UseDate, its first ten characters: '2030-05-01T00:00:00'
  // becomes '2030-05-01'.
  const group = BTBID
    ? (world.tours.groups.find(({ id }) => id === BTBID) ?? refuse('该团不存在'))
    : openGroup(world, sale, size, UseDate.slice(0, 10))
  return ok({ BONr: joinGroup(world, group, caller.userCode, Qty), BTBNr: group.id })
})

// Whoever has the link of an invitation may read it.
answer('QelApi.ProductCatalog.BookingOrderCrtByID', ({ BONr, IsNeedBOQty }, { world, ok }) => {
  const { group, member } = findBooking(world, BONr) ?? refuse('拼团订单不存在')
  // BOQty is taken out of the booking and put back only if the request asks for it.
  const { BOQty, ...booking } = toGroupBooking(world, group, member)
  return ok(IsNeedBOQty ? { ...booking, BOQty } : booking)
})

/** The caller's own purchase of a presale. */
function purchase(world: World, caller: Person, name: string) {
  // The name is looked up as a line, and ownOrder sees the order before the kind of sale is
  // judged. Past the check the line is known to have travel data, so callers can rely on units.
  const found = world.findLine(name)
  const order = ownOrder(found?.order, caller)
  if (order.saleMode !== SaleMode.Presale || !found?.line.travel) refuse('该订单不是预售订单')
  return { order, line: found.line, units: found.line.travel.units }
}

answer('QelApi.ProductCatalog.Presale.BookingOrderbyPSOID', ({ PSOID }, { world, caller, ok }) => {
  const { line, units } = purchase(world, caller, PSOID)
  return ok({
    BookingBuyProducts: units.map((unit) => ({
      ProductCode: unit.ProductCode,
      PUnitCode: unit.PUnitCode ?? '',
      PPSalesUnitCode: unit.PPSalesUnitCode,
      PPSalesUnitDisplayName: unit.PPSalesUnitDisplayName,
      PPSalesCollectionDisplayName: unit.PPSalesCollectionDisplayName,
      BalanceQty: unreserved(world, line, unit),
    })),
  })
})

answer('QelApi.ProductCatalog.ProductJournal', ({ PJournals }, { world, caller, ok }) =>
  ok({
    JournalResults: PJournals.map(({ RecordNr, PPSalesUnitCode, TravelDate: day, Qty: quantity }) => {
      const { order, line, units } = purchase(world, caller, RecordNr)
      const bought = units.find((unit) => unit.PPSalesUnitCode === PPSalesUnitCode)
      const tour = findTour(bought?.ProductCode)
      const unit = tour?.units.find(({ code }) => code === PPSalesUnitCode)
      // An unknown unit, an order that cannot be booked or too few units left fails this one
      // journal, and the others go on.
      if (!bought || !tour || !unit || !bookingStatus(world, order) || unreserved(world, line, bought) < quantity)
        return { IsSuccess: false }
      // A day in the past or a lack of stock, by contrast, refuses the request as a whole. Today
      // itself is still allowed.
      if (day < chinaDay(world.now) || !hasStock(stockOn(world, tour, unit, day), quantity)) refuse('库存不足')
      // The reservation stays unconfirmed until CreateBookingOrder finds it by line, day and
      // quantity.
      world.tours.reservations.push({ line: line.number, unit: unit.code, day, quantity, isConfirmed: false })
      return { IsSuccess: true }
    }),
  }),
)

answer('QelApi.ProductCatalog.Presale.CreateBookingOrder', (asked, { world, caller, ok }) => {
  const { line, units } = purchase(world, caller, asked.PSOID)
  const { UseDate, BookingQty, DifferenceUnitPrice, BookingPsgCerts } = asked
  // Day and quantity must equal those sent to ProductJournal, and the day is compared as it was
  // written there. Confirmed reservations are skipped, so each one can be used for a single
  // booking.
  const taken = world.tours.reservations.find(
    (each) => !each.isConfirmed && each.line === line.number && each.day === UseDate && each.quantity === BookingQty,
  )
  if (!taken) return refuse('预约库存未锁定', `no stock was taken for ${BookingQty} on ${UseDate}`)
  // Both prices are compared in fen, so tiny differences between decimal fractions of a yuan do
  // not count as a change.
  if (fen(DifferenceUnitPrice) !== fen(surchargeOn(UseDate))) return refuse('差价已变动，请重新查询')
  // Entries without a document number are not counted: a BookingQty of 2 needs exactly two that
  // have one.
  if (BookingPsgCerts.filter(({ CertNr }) => CertNr).length !== BookingQty) return refuse('出行人信息不完整')
  // taken is the stored reservation itself, so this changes the world. It comes after all the
  // checks, and a refused request can be sent again with the reservation still open.
  taken.isConfirmed = true
  // The order now stands at the day of its use.
  if (line.travel) line.travel.from = readTime(UseDate)
  // The end is set once nothing is left to reserve in any unit. While some of the purchase is
  // unused, until stays as it was and just the start moves.
  if (line.travel && units.every((unit) => unreserved(world, line, unit) === 0)) line.travel.until = readTime(UseDate)
  return ok(null)
})
