/*
 * Seeds a fresh world at several starting moments and checks that the result hangs together:
 * bookings that the booking rules accept, histories in order, trips that join up, and enough
 * material for the demo accounts. The world is built once per starting moment and shared by the
 * tests in that block, so they should not change its orders.
 */
import { describe, expect, test } from 'vitest'
import { isIssued } from '../../../src/services/codes/orderStates'
import { cityOfAirport } from '../offers/airports'
import { isAwaited } from '../rules/approval'
import { checkBooking } from '../rules/bookingRules'
import { departureOf, followUpsOf, isReplaced, legsOf } from '../rules/lines'
import { readTime } from '../values/clock'
import { toJourneys } from '../views/journey'
import type { Order } from '../world/orders'
import { type Person, World } from '../world/World'
import { seed } from '.'
import { sale } from './posted'

// Seeded times follow the clock, so the starts sit on awkward edges: just after midnight at the
// start of a month, the last minute of a year and a leap day.
describe.each(['2026-05-06 12:00:00', '2026-10-01 00:00:30', '2026-12-31 23:59:00', '2040-02-29 04:00:00'])(
  'a world that starts at %s',
  (start) => {
    const world = new World()
    world.clock.set(readTime(start))
    seed(world)
    const orders = [...world.orders.values()]
    const own = (userCode: string) => orders.filter(({ booker }) => booker === userCode)

    test('holds only orders that their bookers could have made, of what was offered then', () => {
      for (const order of orders) {
        const travellers = order.travellers.flatMap(
          ({ code }) => world.findPerson(code) ?? world.outsideTravellers.get(code) ?? [],
        )
        // Only lines of kind 1 are put back into a sale; lines of other kinds are left out of the
        // check.
        const lines = order.lines.filter(({ kind }) => kind === 1)
        const posted = sale(
          world,
          travellers,
          lines.map((line) => line.posted),
          {
            RecordID: order.application,
            CustomerApproveStatusID: order.approvalStatus as 0,
            SaleModeID: order.saleMode as 1,
            BookingOrderNr: order.groupNumber,
          },
        )
        // The check runs with the clock set back to when the order was made, since the same
        // booking may no longer be possible at the world's present time.
        world.at(order.made, () => checkBooking(world, world.persons.get(order.booker) as Person, posted))
        for (const line of lines) expect(departureOf(line)).toBeGreaterThanOrEqual(order.made - 1000)
      }
      expect(world.suspicions).toEqual([])
    })

    test('has nothing that has happened in the future, or before its cause', () => {
      const histories = orders.flatMap(({ made, lines }) =>
        lines.map(({ history }) => [made, ...history.map(({ time }) => time), world.now]),
      )
      // Comparing with a sorted copy allows equal times but no step backwards. The order's
      // creation opens each list and the present closes it, so both limits are tested at once.
      for (const times of histories) expect(times).toEqual(times.toSorted((one, other) => one - other))
      const others = [
        ...world.messages.flatMap(({ sent, read }) => [sent, read ?? sent]),
        ...[...world.invoices.values()].map(({ made }) => made),
      ]
      expect(Math.max(...others)).toBeLessThanOrEqual(world.now)
    })

    test.each(['P1001', 'P1003'])('lets %s set out from where the last trip ended', (personCode) => {
      const isTheirs = ({ travellers }: Order) => travellers.some(({ code }) => code === personCode)
      const legs = orders
        .filter(isTheirs)
        .flatMap((order) =>
          order.lines
            .filter((line) => isIssued(line.status) && !followUpsOf(order, line).some(({ kind }) => kind === 4))
            .flatMap((line) => legsOf(line).filter((_, leg) => !isReplaced(order, line, leg))),
        )
        .sort((one, other) => one.off - other.off)
      const cities = (end: 'from' | 'to') => legs.map((leg) => cityOfAirport(leg[end]).name)
      // Shifting the lists by one compares each arrival with the next departure. Shenzhen to
      // Beijing and back gives Shenzhen, Beijing, Shenzhen on both sides, so the chain must also
      // start and end in Shenzhen.
      expect([...cities('from'), '深圳']).toEqual(['深圳', ...cities('to')])
    })

    test('gives the demo accounts something in every state', () => {
      const statuses = new Set(own('U1001').flatMap(({ lines }) => lines.map(({ status }) => status)))
      expect([...statuses]).toEqual(expect.arrayContaining([2, 3, 7, 11, 13, 14, 18, 23, 50, 51]))
      const trips = own('U1001').flatMap((order) => toJourneys(order, 'P1001'))
      expect(trips.filter(({ DepartureDate }) => readTime(DepartureDate) > world.now).length).toBeGreaterThanOrEqual(12)
      // These counts are exact, so adding or removing a seeded order for these accounts means
      // adjusting them, whereas the status list above tolerates extra states.
      expect(orders.filter((order) => isAwaited(order, undefined, 'U1002'))).toHaveLength(24)
      expect(orders.filter(({ levels }) => levels.some(({ decision }) => decision?.by === 'U1002'))).toHaveLength(15)
      expect([own('U1003').length, own('U1004').length, own('U1005').length]).toEqual([45, 3, 3])
      expect(own('U1005').flatMap(({ lines }) => lines.map(({ status }) => status))).toEqual([11, 11, 11])
    })
  },
)
