/*
 * Checks the requests that change tickets already ordered. Each row sets up an order with some
 * lines, the new flights and the ticket holders, and compares which line every change follows,
 * which segments it has and what it costs. Two further tests cover how a change names its
 * traveller in a shared product order, and how a failed answer from the backend comes back. The
 * fixtures make one change cost 180.2, so the expected amounts are multiples of that.
 */
import { expect, test } from 'vitest'
import { accountRecord } from '~/services/core/session/accountRecord'
import { sum } from '~/services/core/values/money'
import type { FlightTraveller } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { backend, person, signedIn } from '~tests/session'
import { bookingOf, changedOrder, flight, holders } from './bookings.fixture'
import { changeRequests } from './changeOrders'
import { orderableFlights } from './orderableFlights'

const user = accountRecord(person(), '')
const approval = { CustomerApproveStatusID: 13 as const, Approves: [], Roles: [] }

/** Each expected text names the line of the order that a change follows, and the change's segments. */
test.each<[string, FlightSelection[], FlightTraveller[], 0 | 1, number, string[], number]>([
  ['each traveller has a change', [flight()], holders('ADT', 'ADT'), 0, 2, ['380: 1', '381: 1'], 360.4],
  [
    'more changes than lines: the last line takes them',
    [flight()],
    holders('ADT', 'ADT'),
    0,
    1,
    ['380: 1', '380: 1'],
    360.4,
  ],
  ['two flights of one airline change together', [flight(), flight()], holders('ADT'), 0, 2, ['380: 1,2'], 360.4],
  [
    'two airlines change one by one',
    [flight(), flight({ MarketingAirline: 'CA' })],
    holders('ADT'),
    0,
    2,
    ['380: 1', '381: 2'],
    360.4,
  ],
  ['a connection is charged once', [flight({ parts: 2 })], holders('ADT'), 0, 1, ['380: 1,2'], 180.2],
  ['abroad all adults pay one amount', [flight(), flight()], holders('ADT', 'ADT'), 1, 1, ['380: 1,2'], 180.2],
  ['and the children another', [flight()], holders('ADT', 'ADT', 'CHD'), 1, 1, ['380: 1'], 360.4],
])('%s', (_, flights, employee, ticketType, lines, changes, amount) => {
  // The lines are numbered 380, 381 and so on, with inner IDs line-0, line-1. The same order goes
  // into the booking and into the requests, as the two must agree.
  const changed = changedOrder(lines)
  const booking = bookingOf(flights, { toChange: true, orderDetail: changed, employee, param: { ticketType } })
  const requests = changeRequests({ booking, user, approval, order: changed })
  const orders = requests.flatMap(({ ProductSalesOrders }) => ProductSalesOrders)
  expect(
    requests.map(
      ({ OriginalPSOShortNr, ProductSalesOrders: [change] }) =>
        `${OriginalPSOShortNr}: ${change?.TicketDetails?.map(({ SegmentNr }) => SegmentNr)}`,
    ),
  ).toEqual(changes)
  // The form's price and the sum of the requests must both match: two travellers on a domestic
  // flight pay 2 × 180.2 = 360.4.
  expect(booking.getTotalPrice).toBe(amount)
  expect(sum(orders.map(({ TotalAmount }) => TotalAmount))).toBe(amount)
  // Payment, purpose and cost center are taken over from the old order, and the reason goes along
  // as a message. Its type is 7 for a domestic trip and 1 abroad.
  expect(orders[0]).toMatchObject({
    PSOTypeID: 2,
    PaymentMethodID: 5,
    TravelPurpose: '拜访客户',
    PSORelated: { OriginalID: 'line-0' },
    PSOMessage: { Content: '行程变化', MessageTypeID: ticketType === 0 ? 7 : 1 },
    PSOTicket: { CostCenterID: 2 },
  })
})

test('where colleagues share a product order, a change says whose ticket it is', () => {
  const changed = changedOrder(1)
  const [line] = changed.Trade.Orders
  const [colleague] = holders('ADT').map((holder) => ({ ...holder, ID: 'guid-2' }))
  const named = [1, 2].map((PassengerQty) => {
    // Alters the line inside the changed order, so it has to happen before the booking and the
    // requests are built from it. With a quantity of 1 the traveller's index is enough; with 2 the
    // ID of the ticket holder must be sent too.
    Object.assign(line ?? {}, { Ticket: { Expenses: [{ PassengerQty }] } })
    const booking = bookingOf([flight()], {
      toChange: true,
      orderDetail: changed,
      employee: colleague ? [colleague] : [],
    })
    return changeRequests({ booking, user, approval, order: changed })[0]?.ProductSalesOrders[0]?.PSOPassengers
  })
  expect(named).toEqual([
    [{ Action: 1, PassengerIndex: 0 }],
    [{ Action: 1, PassengerIndex: 0, PassengerInfoID: 'guid-2' }],
  ])
})

test.each<[string, object, string]>([
  ['a refusal', { Code: -1, Msg: '余额不足' }, '余额不足'],
  [
    'an answer without a product order',
    { Code: 0, Result: { PSOInfos: [] } },
    '未收到结果，可能已经成功，请先查看再重试',
  ],
])('%s is no change', async (_, body, message) => {
  // The session and the backend's answer must be in place before the post is called.
  signedIn()
  backend(() => ({ body }))
  const booking = bookingOf([flight()], { toChange: true, orderDetail: changedOrder(1), employee: holders('ADT') })
  // posts gives functions that are still to be called, and the one traveller here needs just the
  // first.
  const [post] = orderableFlights(booking, user).posts(approval, false)
  // A code of 0 is not enough: without a product order in the answer the change counts as failed,
  // with a message that it may have gone through.
  expect(await post?.()).toMatchObject({ ok: false, message })
})
