/*
 * Checks which bookings are let through and with what message the others are refused. A pick made
 * from the seeded world is wrapped in a sale and handed to checkBooking, after single values were
 * bent to break one rule at a time. A wrong approval status is not refused but noted among the
 * world's suspicions, which the tests read as well.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ProductSalesOrder } from '~/services/methods/salesOrderRequest'
import { seed } from '../seed'
import { Picks } from '../seed/Picks'
import { type LineOptions, sale } from '../seed/posted'
import { MINUTE, readTime } from '../values/clock'
import { type Person, World } from '../world/World'
import { checkBooking } from './bookingRules'

let world: World

// Tests change the clock and the records, so each gets a world of its own. The fixed date keeps
// the outcome independent of the day on which they run.
beforeEach(() => {
  world = new World()
  world.clock.set(readTime('2026-05-06 12:00:00'))
  seed(world)
})

const month = { payment: 'month' } as const
/**
 * Looked up on call, because the world is replaced before each test.
 */
const running = () =>
  [...world.applications.values()].find(({ applicant, status }) => applicant === 'U1005' && status === 9)

// Each row holds a title, the case and a part of the expected refusal; an empty text means that
// the booking must pass. Without 'for' the booker travels, and without 'to' the flight goes to
// BJS.
test.each<
  [
    string,
    { who: string; for?: string; options: LineOptions; under?: boolean; to?: string; late?: number; more?: number },
    string,
  ]
>([
  ['employees for themselves', { who: '01', options: month }, ''],
  ['for a colleague of their department', { who: '01', for: '22', options: month }, ''],
  ['for somebody of another one', { who: '01', for: '12', options: month }, '没有为'],
  ['the travel desk for an outsider', { who: '03', for: 'T5001', options: month }, ''],
  ['for an outsider on business without the right', { who: '01', for: 'T5001', options: month }, '没有为'],
  ['and privately', { who: '04', for: 'T5001', options: { payment: 'now', isPrivate: true } }, ''],
  ['on business without the right', { who: '04', options: { payment: 'now' } }, '因公'],
  ['monthly without the right', { who: '04', options: { payment: 'month', isPrivate: true } }, '支付方式'],
  ['without the application that they need', { who: '05', options: month }, '出差申请单'],
  ['under it, to a city that it does not name', { who: '05', options: month, under: true, to: 'SHA' }, '不符'],
  ['under that of somebody else', { who: '01', for: '10', options: month, under: true }, '不在该出差申请单中'],
  ['under it, for a companion', { who: '05', for: '10', options: month, under: true }, ''],
  [
    'against the policy where that is forbidden',
    { who: '05', options: { ...month, ticket: { IsContrPolicy: true } }, under: true },
    '差旅标准',
  ],
  ['at a price that was never offered', { who: '01', options: month, more: 1 }, '价格已变动'],
  ['at a price of an hour ago', { who: '01', options: month, late: 61 }, '价格已过期'],
])('who may book: %s', (_, { who, for: traveller = who, options, under, to = 'BJS', late = 0, more = 0 }, refusal) => {
  // The two digits complete the key for findPerson. A traveller may also be an outsider, who is
  // found by the plain code instead.
  const booker = world.findPerson(`138000000${who}`)
  const person = world.findPerson(`138000000${traveller}`) ?? world.outsideTravellers.get(traveller)
  if (!booker || !person) throw new Error('Nobody')
  // The flight is picked before the clock moves, so that its price can grow old.
  const line = new Picks(world, booker).flight([[5, 'SZX', to]], options)
  line.PSOTicket = { ...line.PSOTicket, ...options.ticket }
  // Raises the posted ticket price alone; the totals stay as they were picked.
  for (const expense of line.AirTicket?.TicketExpenses ?? []) expense.TicketPrice += more
  // With 61 minutes the order is checked just over an hour after the pick, which is late enough
  // for the price to have expired.
  world.clock.offset += late * MINUTE
  // The approval status has to be the one that the rules give for the case, or a suspicion would
  // be noted and the last expectation would fail.
  const order = sale(world, [person], [line], {
    BookerID: booker.userCode,
    RecordID: under ? running()?.number : undefined,
    CustomerApproveStatusID: who === '01' ? 25 : options.isPrivate ? 13 : 0,
  })
  // Wrapped in a function so that expect can catch what is thrown.
  const book = () => checkBooking(world, booker, order)
  if (refusal) expect(book).toThrow(refusal)
  else expect(book).not.toThrow()
  // Holds for refused bookings too: a plain refusal leaves no suspicion behind.
  expect(world.suspicions).toEqual([])
})

test('rooms and seats cost what was offered', () => {
  const booker = world.findPerson('13800000001') as Person
  const pick = new Picks(world, booker)
  const room = pick.hotel(4, 2, 'SHA', month)
  const ticket = pick.train([4, 'SZX', 'WUH'], month)
  // Returns a function, so each expectation builds its sale anew from the line as it is at that
  // moment.
  const check = (line: ProductSalesOrder) => () =>
    checkBooking(world, booker, sale(world, [booker], [line], { BookerID: booker.userCode }))
  expect(check(room)).not.toThrow()
  // One hundredth less is already refused. The copy leaves the room itself unchanged.
  expect(check({ ...room, TotalAmount: room.TotalAmount - 0.01 })).toThrow('房价已变动')
  expect(check(ticket)).not.toThrow()
  // This changes the ticket in place, so the check that passes has to come first.
  for (const leg of ticket.Train?.TrainDetails ?? []) leg.TicketPrice -= 0.5
  expect(check(ticket)).toThrow('票价已变动')
})

test('a room may be shared with a typed guest and settled by authorisation; a wrong approval status is noticed', () => {
  const booker = world.findPerson('13800000001') as Person
  const room = new Picks(world, booker).hotel(4, 2, 'SHA', month)
  const order = sale(world, [booker], [room], { BookerID: booker.userCode, CustomerApproveStatusID: 13 })
  // The guest has no passenger code and is added after the sale was built, so no record of a
  // person stands behind the name.
  order.Passengers?.push({ PassengerName: '韩梅梅', PassengerTypeCode: 'ADT' })
  checkBooking(world, booker, order)
  // The call above did not throw: the wrong status is recorded and the booking goes on.
  expect(world.suspicions).toEqual(['Approval status 13 was posted, the rules give 25'])
  const authorised = { ...room, PaymentMethodID: 1, SettlementTypeID: 9 }
  // The same order is used again with only its line replaced, so the shared room and the typed
  // guest are still part of it.
  expect(() => checkBooking(world, booker, { ...order, ProductSalesOrders: [authorised] })).not.toThrow()
})
