import { beforeEach, expect, test } from 'vitest'
import { checkBooking } from './bookingRules'
import { MINUTE, readTime } from './clock'
import { fareKey, faresOf } from './offers/fares'
import { directJourneys } from './offers/journeys'
import { findCity } from './offers/places'
import { seed } from './seed'
import { flight, type LineOptions, sale } from './seed/posted'
import { World } from './world'

let world: World

beforeEach(() => {
  world = new World()
  world.clock.set(readTime('2026-05-06 12:00:00'))
  seed(world)
})

/** An offered flight in ten days, posted as the client does. */
function offered(options: LineOptions) {
  const [from, to] = [findCity('SZX'), findCity('SHA')]
  const [journey] = from && to ? directJourneys(from, to, '2026-05-16') : []
  const [fare] = journey ? faresOf([journey], world.now) : []
  if (!fare) throw new Error('Nothing flies')
  const line = flight(world, [[10, 'SZX-SHA MU5332 08:30 2:20']], fare.adult.base, options)
  for (const detail of line.AirTicket?.TicketDetails ?? []) detail.FQKey = fareKey(fare)
  for (const expense of line.AirTicket?.TicketExpenses ?? [])
    expense.Tax = fare.adult.taxes.reduce((sum, { Amount }) => sum + Amount, 0)
  return line
}

const month = { payment: 'month' } as const
const running = () =>
  [...world.applications.values()].find(({ applicant, status }) => applicant === 'U1005' && status === 9)

test.each<
  [string, { who: string; for?: string; options: LineOptions; under?: boolean; late?: number; more?: number }, string]
>([
  ['an employee for himself', { who: '01', options: month }, ''],
  ['for a colleague of his department', { who: '01', for: '22', options: month }, ''],
  ['for somebody of another one', { who: '01', for: '12', options: month }, '没有为'],
  ['the travel desk for an outsider', { who: '03', for: 'T5001', options: month }, ''],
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
  const person = world.findPerson(`138000000${traveller}`) ?? world.outsideTravellers.get(traveller)
  if (!booker || !person) throw new Error('Nobody')
  const line = offered(options)
  for (const expense of line.AirTicket?.TicketExpenses ?? []) expense.TicketPrice += more
  world.clock.offset += late * MINUTE
  const order = sale(world, [person], [line], {
    BookerID: booker.userCode,
    RecordID: under ? running()?.number : undefined,
    CustomerApproveStatusID: who === '01' ? 25 : 0,
  })
  const book = () => checkBooking(world, booker, order)
  if (refusal) expect(book).toThrow(refusal)
  else expect(book).not.toThrow()
  expect(world.suspicions).toEqual([])
})
