import { expect, test } from 'vitest'
import { accountRecord } from '~/services/accountRecord'
import type { ChangedOrder, FlightTraveller } from '~/services/flightHandOff'
import type { FlightSelection } from '~/services/flightSelection'
import { sum } from '~/services/money'
import { backend, person, signedIn } from '../../../../tests/session'
import { bookingOf, flight } from './bookings.fixture'
import { changeRequests } from './changeOrders'
import { changeTickets } from './submitBooking'

const user = accountRecord(person(), '')
const approval = { CustomerApproveStatusID: 13 as const, Approves: [], Roles: [] }

const order = (lines: number): ChangedOrder =>
  ({
    Trade: {
      TradeID: '2700001',
      PaymentMethodID: 5,
      SettlementTypeID: 11,
      IsInvoluntary: true,
      Orders: Array.from({ length: lines }, (_, place) => ({
        OrderID: `38${place}`,
        InnerID: { ID: `line-${place}` },
        PSOPassengers: [{ PassengerIndex: 0 }, { PassengerIndex: 1 }],
        CostCenterID: 2,
        CostCenterInfo: '华南销售费用',
        TravelPurpose: '拜访客户',
      })),
    },
    Reason: '行程变化',
  }) as unknown as ChangedOrder

const travellers = (...types: ('ADT' | 'CHD')[]) =>
  types.map((Type, place) => ({ PersonCode: `P${place}`, PersonName: '', Type }) as FlightTraveller)

/** The line that each change follows, and its segments. */
test.each<[string, FlightSelection[], FlightTraveller[], 0 | 1, number, string[], number]>([
  ['each traveller has his own change', [flight()], travellers('ADT', 'ADT'), 0, 2, ['380: 1', '381: 1'], 360.4],
  [
    'more changes than lines: the last line takes them',
    [flight()],
    travellers('ADT', 'ADT'),
    0,
    1,
    ['380: 1', '380: 1'],
    360.4,
  ],
  ['two flights of one airline change together', [flight(), flight()], travellers('ADT'), 0, 2, ['380: 1,2'], 360.4],
  [
    'two airlines change one by one',
    [flight(), flight({ MarketingAirline: 'CA' })],
    travellers('ADT'),
    0,
    2,
    ['380: 1', '381: 2'],
    360.4,
  ],
  ['a connection is charged once', [flight({ parts: 2 })], travellers('ADT'), 0, 1, ['380: 1,2'], 180.2],
  ['abroad all adults pay one amount', [flight(), flight()], travellers('ADT', 'ADT'), 1, 1, ['380: 1,2'], 180.2],
  ['and the children another', [flight()], travellers('ADT', 'ADT', 'CHD'), 1, 1, ['380: 1'], 360.4],
])('%s', (_, flights, employee, ticketType, lines, changes, amount) => {
  const changed = order(lines)
  const booking = bookingOf(flights, { toChange: true, orderDetail: changed, employee, param: { ticketType } })
  const requests = changeRequests({ booking, user, approval, order: changed })
  const orders = requests.flatMap(({ ProductSalesOrders }) => ProductSalesOrders)
  expect(
    requests.map(
      ({ OriginalPSOShortNr, ProductSalesOrders: [change] }) =>
        `${OriginalPSOShortNr}: ${change?.TicketDetails?.map(({ SegmentNr }) => SegmentNr)}`,
    ),
  ).toEqual(changes)
  expect(booking.getTotalPrice).toBe(amount)
  expect(sum(orders.map(({ TotalAmount }) => TotalAmount))).toBe(amount)
  expect(orders[0]).toMatchObject({
    PSOTypeID: 2,
    PaymentMethodID: 5,
    TravelPurpose: '拜访客户',
    PSORelated: { OriginalID: 'line-0' },
    PSOMessage: { Content: '行程变化', MessageTypeID: ticketType === 0 ? 7 : 1 },
    PSOTicket: { CostCenterID: 2 },
  })
})

test('after a refusal only the rest is posted', async () => {
  signedIn()
  const update = 'QelApi.Tundral.SalesOrderUpdateByPSOShortNr'
  let posted = 0
  const calls = backend(({ method }) => {
    if (method !== update) return { body: { Code: 0, Result: {} } }
    posted += 1
    return {
      body: posted === 2 ? { Code: -1, Msg: '余额不足' } : { Code: 0, Result: { PSOInfos: [{ PSOID: posted }] } },
    }
  })
  const changed = order(2)
  const booking = bookingOf([flight()], { toChange: true, orderDetail: changed, employee: travellers('ADT', 'ADT') })
  const sent: [] = []
  expect(await changeTickets(booking, user, changed, sent)).toMatchObject({
    ok: false,
    message: '余额不足\n2张机票中有1张已提交改签，重试只提交其余的。',
  })
  expect(await changeTickets(booking, user, changed, sent)).toMatchObject({
    value: { changes: [{ PSOID: 1 }, { PSOID: 3 }] },
  })
  expect(calls.filter(({ method }) => method === update).map(({ param }) => param.OriginalPSOShortNr)).toEqual([
    '380',
    '381',
    '381',
  ])
})
