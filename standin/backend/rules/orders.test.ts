/*
 * Runs whole orders through a seeded world: the tests book or pick an order, let time pass and
 * compare statuses, amounts and what the detail view shows. Time passes through later(), which
 * shifts the clock and then lets settle advance what is due. Statuses are written as plain
 * numbers, and a line's history shows the path it took. Amounts of orders are in fen, written like
 * 860_50 for 860.50 yuan, while posted prices are in yuan.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { type Fare, faresOf } from '../offers/fares'
import { hotelsOf, type RoomRate, ratesOf } from '../offers/hotels'
import { directJourneys } from '../offers/journeys'
import { type City, findCity } from '../offers/places'
import { seed } from '../seed'
import { Picks } from '../seed/Picks'
import { flight, hotel, insurance, sale } from '../seed/posted'
import { chinaDay, DAY, HOUR, MINUTE, readTime, SECOND } from '../values/clock'
import { toDetail } from '../views/orderDetail'
import type { Line, Order } from '../world/orders'
import { type Person, World } from '../world/World'
import { decide, route } from './approval'
import { amountOf, balanceOf, canCancelStay, canFollowUp, insurancesOf, ticketWorth } from './lines'
import { book, cancel, cancelStay, enter, followUp, pay } from './orders'
import { settle } from './settle'

let world: World
/**
 * Takes the last two digits of a phone number; the cast assumes that the seed has such a person.
 */
let person: (phone: string) => Person

// The helpers read the variable world when they are called, so they work on the fresh world of the
// current test and no booking carries over to the next.
beforeEach(() => {
  world = new World()
  seed(world)
  person = (phone) => world.findPerson(`138000000${phone}`) as Person
})

/**
 * The clock has to move before settle runs, or settle would still see the old time and leave what
 * has come due since.
 */
function later(milliseconds: number): void {
  world.clock.offset += milliseconds
  settle(world)
}

const statuses = (line: Line | undefined) => line?.history.map(({ status }) => status)
/**
 * A charge lowers this, so tests read it before and after and compare the difference, not the
 * total.
 */
const credit = () => world.companies.get('C01')?.credit ?? 0

/** A flight at a price of our own, with 50 yuan of taxes. */
const costing = (base: number): Fare => ({
  ...new Picks(world, person('01')).fare([[5, 'SZX', 'SHA']]),
  adult: { base, taxes: [{ TaxCode: 'CN', Amount: 50 }] },
})

/**
 * The ticket is 800.50 and the taxes are 50; the tests pay 860.50, so another 10 yuan come on top
 * of the two.
 */
const bookFlight = (more = {}): Order =>
  book(world, person('01'), sale(world, [person('01')], [flight(world, costing(800.5))], more))

test('a room that is being given up is not taken back by a second cancellation', () => {
  // Takes the first seeded stay that can be cancelled, so the test depends on the seed having one.
  const found = [...world.orders.values()].flatMap((order) =>
    order.lines.flatMap((line) => (canCancelStay(world, order, line) ? [{ order, line }] : [])),
  )[0]
  if (!found) throw new Error('No room can be cancelled')
  const { order, line } = found
  cancelStay(world, order, line)
  // cancelStay appends the refund as the last line of the order.
  const refund = order.lines.at(-1) as Line
  expect(toDetail(world, order, person('01')).OrderRise.IsAllowClose).toBe(false)
  // The refund itself cannot be cancelled either, as canCancelStay accepts only lines of kind
  // First.
  for (const each of [line, refund]) expect(() => cancelStay(world, order, each)).toThrow('当前不能取消')
  expect(refund.status).toBe(13)
})

test("tonight's room can be given up until the hour that its offer names", () => {
  const today = chinaDay(world.now)
  const stay = { in: today, out: chinaDay(world.now + DAY), rooms: 1 }
  const rate = hotelsOf(findCity('BJS') as City)
    .flatMap((each) => ratesOf(each, stay, world.now))
    .find(({ freeUntil }) => freeUntil === 0)
  const posted = hotel(rate as RoomRate, ['周砚青'], { payment: 'month' })
  // Clients post the day alone.
  if (posted.Hotel) posted.Hotel.PSOHotel.CheckInDate = today
  const order = book(world, person('01'), sale(world, [person('01')], [posted]))
  // The stay is put straight to 11, because one that is still being confirmed could be cancelled
  // at any hour and the time would not matter.
  enter(world, order, order.lines[0] as Line, 11)
  const canCancelAt = (time: string) =>
    world.at(readTime(`${today} ${time}`), () => canCancelStay(world, order, order.lines[0] as Line))
  // canCancelStay compares now with the later of the arrival and the hour in the offer. That limit
  // lies between these two minutes, so the answer turns from true to false.
  expect([canCancelAt('17:59'), canCancelAt('18:01')]).toEqual([true, false])
})

test('a changed train holds its seats until the difference is paid under its own number', () => {
  const booker = person('03')
  // Finds a ticket of this booker whose first train can still be changed, and keeps the order with
  // it because followUp needs both.
  const [order, line] = [...world.orders.values()].flatMap((each): [Order, Line][] =>
    each.lines.flatMap((one) =>
      each.booker === booker.userCode && one.train && canFollowUp(world, each, one, 0) ? [[each, one]] : [],
    ),
  )[0] as [Order, Line]
  // Type 2 makes the follow-up a change. The original posting is reused, with the difference of 40
  // yuan as its amount.
  const change = followUp(world, order, line, {
    ...line.posted,
    PSOTypeID: 2,
    CustomerDocStatusID: 13,
    PaymentMethodID: 1,
    SettlementTypeID: 11,
    TotalAmount: 40,
  })
  later(MINUTE)
  // The change has stopped at 23 with its payment still open; 28, 26 and 11 come after it is paid.
  expect(statuses(change)).toEqual([13, 17, 21, 22, 23])
  // The change's own number is used, not the order's.
  pay(world, change.number, 40_00)
  later(MINUTE)
  // The first five statuses were compared above, so the slice leaves those that came after
  // payment.
  expect(statuses(change)?.slice(5)).toEqual([28, 26, 11])
})

describe('an order', () => {
  test('is approved level by level, paid once and issued', () => {
    const order = bookFlight({ CustomerApproveStatusID: 25 })
    // Builds one level of approval with a single approver; SeqNr gives its place in the order of
    // deciding.
    const level = (SeqNr: number, code: string) => ({
      SOID: order.id,
      RoleID: 12,
      RoleName: '审批',
      SeqNr,
      CusApproveRoleUsers: [{ UserCode: code }],
    })
    // Level 2 stands first in the list, yet level 1 has to decide first: SeqNr counts, not the
    // position.
    route(world, [level(2, 'U1008'), level(1, 'U1002')])
    expect(() => decide(world, person('08'), order.number, { isPass: true })).toThrow('不需要您审批')
    decide(world, person('02'), order.number, { isPass: true })
    // One of two approvals leaves the order at 2.
    expect(order.lines[0]?.status).toBe(2)
    decide(world, person('08'), order.number, { isPass: true })
    later(10 * SECOND)
    // A wrong amount is refused and changes nothing, as the right payment still goes through
    // afterwards.
    expect(() => pay(world, order.number, 1)).toThrow('支付金额')
    pay(world, order.number, 860_50)
    expect(() => pay(world, order.number, 860_50)).toThrow('无需支付')
    later(MINUTE)
    expect(statuses(order.lines[0])).toEqual([2, 6, 3, 28, 26, 11])
    // The reminder for approval appears twice because there are two levels, each with its own
    // approver.
    expect(world.messages.filter(({ subject }) => subject === order.number).map(({ title }) => title)).toEqual([
      '订单提交成功',
      '待审批提醒',
      '待审批提醒',
      '审批通过',
      '出票成功',
    ])
  })

  test('lapses unpaid, and gives back account and coupon when cancelled', () => {
    // Coupon amounts are kept in fen, so 50_00 here is the same as the 50 yuan posted below.
    const coupon = [...world.coupons.values()].find(({ owner, amount }) => owner === 'U1001' && amount === 50_00)
    const before = credit()
    const line = flight(world, costing(800), { payment: 'month' })
    const used = { CurrencyID: 4 as const, CashCouponNr: coupon?.code ?? '', CashCouponAmount: 50, CashCouponPrice: 50 }
    line.SalesOrderAdvanceCashCoupons = [used]
    const order = book(world, person('01'), sale(world, [person('01')], [line]))
    // 800 + 50 + 10 makes 860 yuan, and the coupon of 50 leaves 810 to be charged to the account.
    // The coupon now names the order that uses it.
    expect([before - credit(), coupon?.order]).toEqual([810_00, order.number])
    cancel(world, order.number)
    // Cancelling has to undo both, else the account would stay charged or the coupon bound to a
    // cancelled order.
    expect([before - credit(), coupon?.order]).toEqual([0, ''])

    const unpaid = bookFlight()
    later(DAY)
    // Nobody pays within the day, so the order goes from 3 to 14 by itself.
    expect(statuses(unpaid.lines[0])).toEqual([1, 3, 14])
  })

  test('is split when one of three travellers gives a ticket back, to the cent', () => {
    const travellers = [person('01'), person('08'), person('09')]
    // Three tickets at 333.33 make 999.99, a sum in which a rounding error from splitting would
    // show.
    const line = flight(world, costing(333.33), { adults: 3, payment: 'month' })
    const order = book(
      world,
      person('01'),
      sale(world, travellers, [line, insurance(line, 30, { travellers: [0, 1, 2], payment: 'month' })]),
    )
    later(MINUTE)
    const total = amountOf(order)
    const first = order.lines[0] as Line
    const refund = { ...line, PSOTypeID: 4 as const, CustomerDocStatusID: 13, TotalAmount: -200 }
    // The list holds positions among the travellers: 1 is the second, who gives the ticket back.
    const back = followUp(world, order, first, refund, [1])
    expect(back.number).toMatch(/^\d+\.1$/)
    // Travellers 0 and 2 stay on the first line. amountOf leaves refunds out, so the total has to
    // be the same after the split, not 200 yuan less.
    expect([first.travellers, amountOf(order), balanceOf(order)]).toEqual([[0, 2], total, 0])
    // The refund must hang on the part that was split off; if it followed this line, isPending
    // would block the other two travellers.
    expect(canFollowUp(world, order, first, 0)).toBe(true)
    const before = credit()
    later(MINUTE)
    // The refund posted as -200 comes back as 200 yuan of credit.
    expect([back.status, credit() - before]).toEqual([50, 200_00])

    const { TicketTrip, PassengerTicketNumber } = toDetail(world, order, person('01'))
    // Group 1 is the ticket of the two who stay. In group 2 the refund is level 1 and the ticket
    // that it gave back is level 2, now at 20.
    expect(
      (TicketTrip ?? []).map(({ MergeNr, Level, PSOTypeID, CustomerDocStatusID }) => [
        MergeNr,
        Level,
        PSOTypeID,
        CustomerDocStatusID,
      ]),
    ).toEqual([
      [1, 1, 1, 11],
      [2, 1, 4, 50],
      [2, 2, 1, 20],
    ])
    expect((PassengerTicketNumber ?? []).filter(({ MergeNr }) => MergeNr === 1)).toHaveLength(2)
  })

  test('has a changed ticket that is worth both prices, and one that was kept is open after its flight, too', () => {
    const order = bookFlight({ PaymentMethodID: 5 })
    const line = order.lines[0] as Line
    later(10 * SECOND)
    pay(world, order.number, 860_50)
    later(MINUTE)
    const posted = flight(world, costing(199.5), { payment: 'month' })
    const change = followUp(world, order, line, { ...posted, PSOTypeID: 2, CustomerDocStatusID: 13 })
    later(2 * MINUTE)
    // 800.50 + 199.50 makes 1000.00, and the taxes of 50 count twice. The change covers the
    // ticket's single leg, so the full worth of the first ticket is carried over.
    expect(ticketWorth(order, change, 'ADT', [0])).toEqual({ ticket: 1000_00, tax: 100_00 })
    // 47 marks the ticket as kept. From then on canFollowUp compares the departure with the time
    // of this entry, so the 30 days that follow do not close it.
    enter(world, order, change, 47)
    later(30 * DAY)
    expect(canFollowUp(world, order, change, 0)).toBe(true)
  })

  test('that was kept stays open for the flights that were ahead then', () => {
    const line = new Picks(world, person('01')).flight(
      [
        [1, 'SZX', 'BJS'],
        [9, 'BJS', 'SZX'],
      ],
      { payment: 'month' },
    )
    const order = book(world, person('01'), sale(world, [person('01')], [line]))
    later(3 * DAY)
    const ticket = order.lines[0] as Line
    enter(world, order, ticket, 47)
    later(30 * DAY)
    // After three days the way out had left and the way back had not. Keeping the ticket freezes
    // that state, so leg 0 stays closed and leg 1 open.
    expect([0, 1].map((leg) => canFollowUp(world, order, ticket, leg))).toEqual([false, true])
  })

  test('of flights abroad goes by the clock of each airport', () => {
    const fare = new Picks(world, person('01')).fare([
      [5, 'SHA', 'NYC'],
      [9, 'NYC', 'SHA'],
    ])
    const line = flight(world, fare, { payment: 'month' })
    const order = book(world, person('01'), sale(world, [person('01')], [line]))
    later(MINUTE)
    const { TicketTrip } = toDetail(world, order, person('01'))
    const shown = (TicketTrip ?? []).map(({ TakeOffDate, ArrivalDate }) => [TakeOffDate, ArrivalDate])
    expect(shown).toEqual(line.AirTicket?.TicketDetails.map((each) => [each.TakeOffDate, each.ArrivalDate]))
    // on and off are points in time, so their difference is the true flying time, however far
    // apart the clocks of the two airports are.
    const hours = fare.trip.flat().map(({ on, off }) => Math.floor((on - off) / HOUR))
    // parseInt reads the hours at the start of the text and drops the rest, which matches the
    // rounding down above.
    expect((TicketTrip ?? []).map(({ ElapsedTime }) => Number.parseInt(ElapsedTime ?? '', 10))).toEqual(hours)
    const home = fare.trip[1]?.[0].off ?? 0
    const isOpenAt = (time: number) => world.at(time, () => canFollowUp(world, order, order.lines[0] as Line, 1))
    expect([isOpenAt(home - MINUTE), isOpenAt(home + MINUTE)]).toEqual([true, false])
  })

  test('gives the insurance back with a ticket that was changed before', () => {
    const [found] = [...world.orders.values()].flatMap((order) =>
      order.lines.flatMap((line) => {
        // The insurance follows the first ticket, not the change, so it is found one step back
        // from the changed line.
        const first = order.lines.find(({ guid, kind }) => guid === line.follows && kind === 1)
        const insurance = first && insurancesOf(order, first)[0]
        return line.kind === 2 && line.status === 11 && insurance ? [{ order, line, insurance }] : []
      }),
    )
    const { order, line, insurance } = found as NonNullable<typeof found>
    // Type 4 gives the changed ticket back; the insurance has to go with it although it belongs to
    // another line.
    followUp(world, order, line, { ...line.posted, ID: undefined, PSOTypeID: 4, CustomerDocStatusID: 13 })
    later(MINUTE)
    expect([line.status, insurance.status]).toEqual([20, 56])
  })

  test('shows the way back changed, refused and changed again, the way there as it was', () => {
    const line = new Picks(world, person('01')).flight(
      [
        [5, 'SZX', 'BJS'],
        [9, 'BJS', 'SZX'],
      ],
      { payment: 'month' },
    )
    const [there, back] = line.AirTicket?.TicketDetails ?? []
    const order = book(world, person('01'), sale(world, [person('01')], [line]))
    later(MINUTE)
    const others = directJourneys(findCity('BJS') as City, findCity('SZX') as City, chinaDay(world.now + 10 * DAY))
    const change = (fate: 'noSeat' | undefined) => {
      // The flight that is already booked is left out, else its row and the change's could not be
      // told apart by number.
      const journey = others.filter(([each]) => each.fate === fate && each.number !== back?.FlightNr).slice(0, 1)
      const posted = flight(world, faresOf(journey, world.now)[0] as Fare, { payment: 'month' })
      // Both changes follow the first line. That works the second time because replacementOf
      // passes over a change that has failed, so the ticket is open again.
      followUp(world, order, order.lines[0] as Line, { ...posted, PSOTypeID: 2, CustomerDocStatusID: 13 })
      later(2 * MINUTE)
      return journey[0]?.[0].number
    }
    const rows = () =>
      (toDetail(world, order, person('01')).TicketTrip ?? []).map(
        ({ FlightNr, SegmentNr, Level, CustomerDocStatusID, IsChangeAble }) =>
          `${FlightNr} ${SegmentNr}/${Level} ${CustomerDocStatusID}${IsChangeAble ? ' open' : ''}`,
      )
    const kept = `${there?.FlightNr} 1/1 11 open`
    const refused = change('noSeat')
    // The refused change is listed at level 2, while the booked way back stays at level 1 and
    // open.
    expect(rows()).toEqual([`${refused} 2/2 48`, kept, `${back?.FlightNr} 2/1 11 open`])
    const changed = change(undefined)
    // The new flight takes level 1 and the old one moves to level 2, closed. The refused change is
    // no longer listed.
    expect(rows()).toEqual([`${changed} 2/1 11 open`, kept, `${back?.FlightNr} 2/2 11`])
  })
})
