/*
 * Fills a new world with tour sales and with groups, orders and presale pieces that hang on them.
 * The sales have to be seeded first, because the groups and purchases look theirs up again in the
 * world by kind and product. Times are counted from the world's present, so the seeded state looks
 * equally fresh whenever it starts.
 */
import type { ProductSalesOrder } from '~/services/methods/salesOrderRequest'
import { SaleMode } from '../../../src/services/codes/orderKinds'
import { findTour, leadingUnit, type Tour } from '../data/tours'
import { freeDayFrom, periodOfUse } from '../offers/tours'
import { findSale, joinGroup, openGroup } from '../rules/tours'
import { chinaDay, DAY, dayStart, HOUR, readTime } from '../values/clock'
import { presaleCode } from '../views/tour'
import type { Group, Sale } from '../world/tours'
import type { Person, World } from '../world/World'
import { booked, daysAgo } from './booked'
import { travel } from './posted'

const prefixes = { flash: 'SK', group: 'TB', presale: 'PS' }

/** The first and the last day of a sale, which begins at ten and ends with its day. */
const periods = { running: [-12, 1], long: [-12, 9], tomorrow: [1, 5], ended: [-9, -2] } as const

/**
 * The last number becomes soldElsewhere, while the quantity is 50 throughout; a row with 50
 * therefore has its whole quantity sold already.
 */
const sales: [Sale['kind'], product: number, keyof typeof periods, price: number, soldOfFifty: number][] = [
  ['flash', 1005, 'running', 1299, 32],
  ['flash', 1006, 'tomorrow', 1899, 0],
  ['flash', 1007, 'running', 799, 50],
  ['flash', 1008, 'ended', 29, 41],
  ['group', 1003, 'long', 398, 18],
  ['group', 1009, 'tomorrow', 568, 0],
  ['group', 1028, 'long', 88, 6],
  ['group', 1011, 'running', 198, 50],
  ['group', 1010, 'ended', 498, 27],
  ['presale', 1004, 'long', 1299, 21],
  ['presale', 1012, 'tomorrow', 999, 0],
  ['presale', 1013, 'running', 899, 50],
  ['presale', 1014, 'ended', 2380, 44],
]

/** A group that opened some hours ago; a member has come every hour. */
function seedGroup(world: World, product: string, size: number, hoursAgo: number, members: string[]): string[] {
  const sale = findSale(world, 'group', product) as Sale
  const opened = world.now - hoursAgo * HOUR
  const free = freeDayFrom(sale.tour, dayStart(world.now, 20))
  const group = world.at(opened, () => openGroup(world, sale, size, free))
  // Members join one hour apart, the first at the opening itself: three members of a group opened
  // 20 hours ago join 20, 19 and 18 hours ago. With more members than hours, the later ones would
  // join in the future.
  return members.map((code, place) => world.at(opened + place * HOUR, () => joinGroup(world, group, code, 1)))
}

export function seedTourSales(world: World): void {
  for (const [kind, product, period, price, soldElsewhere] of sales) {
    const [first, last] = periods[period]
    world.tours.sales.push({
      kind,
      price,
      soldElsewhere,
      quantity: 50,
      id: `${prefixes[kind]}${product}`,
      tour: findTour(String(product)) as Tour,
      from: dayStart(world.now, first) + 10 * HOUR,
      until: dayStart(world.now, last) + DAY - 1000,
    })
  }
  seedGroup(world, 'TP1003', 3, 30, ['U1021', 'U1022'])
  seedGroup(world, 'TP1003', 3, 20, ['U1023', 'U1024', 'U1025'])
  seedGroup(world, 'TP1003', 3, 80, ['U1026'])
  seedGroup(world, 'TP1028', 3, 5, ['U1027'])
}

/** Somebody has opened a group that lacks two, and has three pieces of a presale still to use. */
export function seedTourPurchases(world: World, buyer: Person): void {
  const [BookingOrderNr] = seedGroup(world, 'TP1003', 3, 48, [buyer.userCode])
  // The group just opened is the last in the list, so this must directly follow seedGroup.
  const { day, sale } = world.tours.groups.at(-1) as Group
  const line = travel(readTime(day), sale.tour.code, sale.price, { isPrivate: true })
  // The order carries the time of the group's opening, 48 hours ago, and the number that the
  // buyer's joining returned, which ties the two together.
  booked(world, world.now - 48 * HOUR, buyer, () => line, { SaleModeID: SaleMode.GroupBuy, BookingOrderNr })
  booked(world, daysAgo(world, 10), buyer, () => presold(findSale(world, 'presale', 'TP1004') as Sale), {
    SaleModeID: SaleMode.Presale,
  })
}

function presold(sale: Sale): ProductSalesOrder {
  const [first, last] = periodOfUse(sale)
  const line = travel(first, sale.tour.code, sale.price, { isPrivate: true, count: 3 })
  // The line starts on the first day of the period of use; its units end on the last.
  for (const unit of line.TravelProduct?.PSOTravelProducts ?? [])
    Object.assign(unit, { EndDate: chinaDay(last), PUnitCode: presaleCode(leadingUnit(sale.tour)) })
  return line
}
