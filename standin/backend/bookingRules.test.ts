/*
 * Tries `checkBooking` with orders that should pass or be refused, and compares the words of the
 * refusal. A fresh seeded world stands behind each test, and prices come from the `offers`
 * modules, so a posted line can match its offer or miss it by a known amount. One test runs a
 * table of bookers, travellers and payments over a single flight; the other changes the price of a
 * hotel room and of a train seat.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ProductSalesOrder } from '~/services/methods/salesOrderRequest'
import { checkBooking } from './bookingRules'
import { MINUTE, readTime } from './clock'
import { fareKey, faresOf } from './offers/fares'
import { type Hotel, hotelsOf, ratesOf, totalOf } from './offers/hotels'
import { directJourneys } from './offers/journeys'
import { type City, findCity } from './offers/places'
import { seatNames, trainsBetween } from './offers/trains'
import { seed } from './seed'
import { flight, hotel, type LineOptions, sale, train } from './seed/posted'
import { type Person, World } from './world'

let world: World

beforeEach(() => {
  world = new World()
  // The fixed dates further down count from this day: 2026-05-16 is ten days on, 2026-05-10 four.
  world.clock.set(readTime('2026-05-06 12:00:00'))
  seed(world)
})

/** An offered flight in ten days, posted as the client does. */
function offered(options: LineOptions) {
  const [from, to] = [findCity('SZX'), findCity('SHA')]
  const [journey] = from && to ? directJourneys(from, to, '2026-05-16') : []
  const [fare] = journey ? faresOf([journey], world.now) : []
  // Without this, a missing city, journey or fare would show up later as a puzzling refusal by the
  // check.
  if (!fare) throw new Error('Nothing flies')
  // Number, route and times are written out by hand; the base price, the key and the summed taxes
  // come from the fare, so that the line agrees with an offer.
  const line = flight(world, [[10, 'SZX-SHA MU5332 08:30 2:20']], fare.adult.base, options)
  for (const detail of line.AirTicket?.TicketDetails ?? []) detail.FQKey = fareKey(fare)
  for (const expense of line.AirTicket?.TicketExpenses ?? [])
    expense.Tax = fare.adult.taxes.reduce((sum, { Amount }) => sum + Amount, 0)
  return line
}

const month = { payment: 'month' } as const
/**
 * A function, because `world` is replaced before each test: the application has to be looked up in
 * the present one.
 */
const running = () =>
  [...world.applications.values()].find(({ applicant, status }) => applicant === 'U1005' && status === 9)

// Each row has a label, the case and a part of the expected refusal, where empty text means that
// the booking passes. `late` is in minutes, `more` in yuan on each ticket price, and `for` is the
// booker himself when left out.
test.each<
  [string, { who: string; for?: string; options: LineOptions; under?: boolean; late?: number; more?: number }, string]
>([
  ['an employee for himself', { who: '01', options: month }, ''],
  ['for a colleague of his department', { who: '01', for: '22', options: month }, ''],
  ['for somebody of another one', { who: '01', for: '12', options: month }, '没有为'],
  ['the travel desk for an outsider', { who: '03', for: 'T5001', options: month }, ''],
  ['for an outsider on business without the right', { who: '01', for: 'T5001', options: month }, '没有为'],
  ['and privately', { who: '04', for: 'T5001', options: { payment: 'now', isPrivate: true } }, ''],
  ['on business without the right', { who: '04', options: { payment: 'now' } }, '因公'],
  ['monthly without the right', { who: '04', options: { payment: 'month', isPrivate: true } }, '支付方式'],
  ['without the application that he needs', { who: '05', options: month }, '出差申请单'],
  ['under it, for his companion', { who: '05', for: '10', options: month, under: true }, ''],
  [
    'against the policy where that is forbidden',
    { who: '05', options: { ...month, breach: '时间紧' }, under: true },
    '差旅标准',
  ],
  ['at a price that was never offered', { who: '01', options: month, more: 1 }, '价格已变动'],
  ['at a price of an hour ago', { who: '01', options: month, late: 61 }, '价格已过期'],
])('who may book: %s', (_, { who, for: traveller = who, options, under, late = 0, more = 0 }, refusal) => {
  const booker = world.findPerson(`138000000${who}`)
  // `22` becomes the phone number 13800000022, while `T5001` makes no phone number and is found
  // among the outside travellers.
  const person = world.findPerson(`138000000${traveller}`) ?? world.outsideTravellers.get(traveller)
  if (!booker || !person) throw new Error('Nobody')
  const line = offered(options)
  for (const expense of line.AirTicket?.TicketExpenses ?? []) expense.TicketPrice += more
  // Moved only after the fare was made, so with `late` 61 the fare is 61 minutes old when it is
  // checked.
  world.clock.offset += late * MINUTE
  const order = sale(world, [person], [line], {
    BookerID: booker.userCode,
    RecordID: under ? running()?.number : undefined,
    CustomerApproveStatusID: who === '01' ? 25 : options.isPrivate ? 13 : 0,
  })
  const book = () => checkBooking(world, booker, order)
  if (refusal) expect(book).toThrow(refusal)
  else expect(book).not.toThrow()
  // Holds for the refused orders too: a refusal alone must leave no suspicion behind.
  expect(world.suspicions).toEqual([])
})

test('rooms and seats cost what was offered', () => {
  const booker = world.findPerson('13800000001') as Person
  const city = findCity('SHA') as City
  const place = hotelsOf(city)[0] as Hotel
  const [rate] = ratesOf(place, { in: '2026-05-10', out: '2026-05-12', rooms: 1 }, world.now)
  const row = { id: place.id, name: place.name, address: place.address, city_code: 'SHA', city: '上海' }
  // Starting 4 days after the 6th and lasting 2 nights, the stay is the one from the 10th to the
  // 12th that the rate was asked for.
  const room = {
    ...hotel(world, [4, 2], row, 1, month),
    PriceRecord: rate?.code,
    TotalAmount: rate ? totalOf(rate) : 0,
  }
  const [offer] = trainsBetween('深圳北', '武汉', '2026-05-10', world.now)
  const seat = offer?.seats[0]
  const seatText = `${offer?.train.code} ${offer?.from.station}-${offer?.to.station} 08:00 4:00 ${seatNames[seat?.code ?? 'rz2']}`
  const ticket = train(world, 4, [seatText], seat?.price ?? 0, month)
  // Gives back a function, so that the order is made and checked only when `expect` calls it.
  const check = (line: ProductSalesOrder) => () =>
    checkBooking(world, booker, sale(world, [booker], [line], { BookerID: booker.userCode }))
  expect(check(room)).not.toThrow()
  // One fen less than the offer is enough for a refusal.
  expect(check({ ...room, TotalAmount: room.TotalAmount - 0.01 })).toThrow('房价已变动')
  expect(check(ticket)).not.toThrow()
  expect(check(train(world, 4, [seatText], 1, month))).toThrow('票价已变动')
})
