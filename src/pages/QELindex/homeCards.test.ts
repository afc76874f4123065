/*
 * Checks the sentences, times and links that pendingCard and itineraryCard make of raw records,
 * and which waiting record nextApproval puts first. The builders order and application give
 * partial records cast to the full types, so a card that starts to read a further field needs that
 * field added here. Tests of the time left set a fake clock before they build a card, since the
 * cards read the current time themselves.
 */
import { expect, test, vi } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { PendingApproveItem } from '~/services/methods/applications'
import type { CustomerJourneyInfo } from '~/services/methods/journeys'
import type { SalesOrder } from '~/services/methods/orders'
import { nextApproval } from './aheadLists'
import { durationText, itineraryCard, pendingCard } from './homeCards'

// Both times are compared by the minute, so 59 seconds later still reads as just now, and so does
// an end that lies before the start. A part that is zero is left out: two days and five minutes
// name no hours.
test.each([
  ['2026-05-01T09:00:59', '刚刚'],
  ['2026-05-01T08:00:00', '刚刚'],
  ['2026-05-01T10:01:00', '1小时1分'],
  ['2026-05-03T09:05:00', '2天5分'],
])('from nine o’clock until %s: %s', (end, text) => expect(durationText('2026-05-01T09:00:00', end)).toBe(text))

/**
 * OrderDate fills the CreateDate of the product too, so one argument moves both times.
 */
const order = (ProductCategoryID: number, ProductCategoryCName: string, OrderDate = '2026-05-01T09:00:00') =>
  ({
    SOShortNr: 'S1',
    BookerID: 'U2',
    OrderDate,
    ProductSalesOrders: [
      {
        ProductCategoryID,
        ProductCategoryCName,
        CreateDate: OrderDate,
        FirstDepartureDate: '2026-05-09T08:30:00',
        PSOPassengers: [{ PassengerName: '李雷' }, { PassengerName: '韩梅梅' }],
      },
    ],
  }) as SalesOrder
/**
 * ID and DocID differ so that the link shows which one was taken: DocID 7 leads to id=7, DocID 0
 * to id=1.
 */
const application = (CreateDate: string, DocID = 7) =>
  ({
    ID: 1,
    DocID,
    CreateDate,
    StartDate: '2026-05-09T00:00:00',
    BusinessDocTypeName: '出差申请',
    ResponsibleStaffName: '李雷',
  }) as PendingApproveItem

const orderPage = '/packageAccount/pages/orderDetail/orderDetail?orderID=S1&bookID=U2'

const [flight] = order(8, '机票').ProductSalesOrders
/**
 * The second product may be approved and has passengers, so pendingCard prefers it to the first
 * one; its single traveller shows which product was chosen.
 */
const change = { ...flight, IsAllowCustomerApprove: true, PSOPassengers: [{ PassengerName: '韩梅梅' }] }

// An order's date keeps its minutes, an application's is cut to the day. A visa has an empty date,
// so its sentence begins with the product. Each passenger's name is followed by a space, also the
// last.
test.each([
  [order(8, '机票'), '2026-05-09 08:30出发的机票出差行程', '李雷 韩梅梅 ', orderPage],
  [
    { ...order(8, '机票'), ProductSalesOrders: [flight, change] } as SalesOrder,
    '2026-05-09 08:30出发的机票出差行程',
    '韩梅梅 ',
    orderPage,
  ],
  [order(2, '酒店'), '2026-05-09 08:30入住的酒店出差行程', '李雷 韩梅梅 ', orderPage],
  [order(5, '签证'), '签证出差行程', '李雷 韩梅梅 ', orderPage],
  [
    application('2026-05-01T09:00:00'),
    '2026-05-09出发的出差申请单',
    '李雷',
    '/packageA/pages/business/detail/detail?id=7',
  ],
  [
    application('2026-05-01T09:00:00', 0),
    '2026-05-09出发的出差申请单',
    '李雷',
    '/packageA/pages/business/detail/detail?id=1',
  ],
])('%# what waits for an approval', (item, text, travellers, url) => {
  const card = pendingCard(item)
  expect([`${card?.date}${card?.description}`, card?.travellers, card?.url]).toEqual([text, travellers, url])
})

// The outer brackets of each row are its argument list, so the values tried are an empty list,
// null and a list of one product without a date. That null differs from the empty date of a visa,
// which does give a card.
test.each<[unknown]>([[[]], [null], [[{ ...order(8, '机票').ProductSalesOrders[0], FirstDepartureDate: null }]]])(
  '%# a record that lacks a part of the sentence has no card',
  (ProductSalesOrders) =>
    expect(pendingCard({ ...order(8, '机票'), ProductSalesOrders } as SalesOrder)).toBeUndefined(),
)

// The last column names a field that tells the two kinds apart: an order has its CreateDate inside
// the product and not at the top.
test.each([
  ['the newer application', order(8, '机票'), application('2026-05-01T10:00:00'), 'CreateDate'],
  ['the order of the same time', order(8, '机票'), application('2026-05-01T09:00:00'), 'OrderDate'],
  ['an application alone', undefined, application('2026-05-01T08:00:00'), 'CreateDate'],
  ['an order, when nobody tells of applications', order(8, '机票'), undefined, 'OrderDate'],
])('the user is told of %s', async (_, waiting, task, field) => {
  const use = {
    getQelSalesOrderByCondition: async () => answered({ SalesOrders: waiting ? [waiting] : [], RowCount: 1 }),
    // The application of 2 May is newer than the order, yet the order wins in the second row: it
    // is not the one that counts in the comparison.
    getApproveRoutingPlanQueryPending: async () =>
      task ? answered({ PendingApproveList: [application('2026-05-02T00:00:00'), task] }) : unreachable,
  }
  const reply = await nextApproval({ Account: 'U1' } as AccountRecord, use)
  expect(reply.ok && Object.keys(reply.value[0] ?? {})).toContain(field)
})

test('journeys by air, by train and in hotels; others have no card', () => {
  // Departure at 23:10 is one hour after this moment, hence 1小时 below.
  vi.useFakeTimers({ now: new Date('2026-05-01T22:10:00') })
  // The empty and the repeated ticket number must both vanish from the foot of the card. Fields in
  // parts replace those above them.
  const journey = (ProductCategoryID: number, parts: object) =>
    itineraryCard({
      ProductCategoryID,
      SOShortNr: 'S1',
      BookerID: 'U2',
      DepartureDate: '2026-05-01T23:10:00',
      ArrivalDate: '2026-05-02T01:20:00',
      CustomerTickets: [
        { TicketNrDisplay: '999-1' },
        { TicketNrDisplay: '' },
        { TicketNrDisplay: '999-2' },
        { TicketNrDisplay: '999-2' },
      ],
      ...parts,
    } as unknown as CustomerJourneyInfo)
  const flight = {
    DepartureAirportName: '首都',
    ArrivalAirportName: '虹桥',
    CarrierAirline: 'CA',
    FlightNr: '1',
    CabinClass: 'W',
    CabinCode: 'K',
  }

  // With two flights the card runs from the first departure to the last arrival, so 虹桥 in between
  // is not named, while the number is that of the first flight. Arrival at 01:20 on the next day
  // gives +1.
  expect(journey(8, { CustomerFlights: [flight, { ...flight, ArrivalAirportName: '宝安' }] })).toEqual({
    kind: 'Air',
    url: orderPage,
    time: '2026.05.01 23:10',
    left: '1小时',
    start: '23:10',
    end: '01:20',
    offset: '+1',
    from: '首都',
    to: '宝安',
    number: 'CA1',
    foot: ['高端经济舱K', '票号：999-1,999-2'],
  })
  expect(journey(9, { CustomerFlights: [{ ...flight, FlightNr: 'CA1' }] })?.number).toBe('CA1')
  // The hour 12:00 is fixed for hotels; the 23:10 of DepartureDate does not show.
  expect(journey(2, { CustomerHotels: [{ CheckInDate: '2026-05-01', CheckOutDate: '2026-05-03' }] })).toMatchObject({
    time: '2026.05.01 12:00',
    start: '2026.05.01',
    end: '2026.05.03',
  })
  expect(journey(809, {})).toBeUndefined()
})

test('who changes trains reads how long it is until the second one', () => {
  // At 10:00 in China the train of 08:00 has left, so the count runs to the one of 12:00.
  vi.useFakeTimers({ now: new Date('2026-05-02T10:00:00+08:00') })
  const CustomerTrains = ['08:00', '12:00'].map((time) => ({ DepartureDate: `2026-05-02T${time}:00` }))
  const journey = { ProductCategoryID: 3, DepartureDate: '2026-05-02T08:00:00', CustomerTrains } as CustomerJourneyInfo
  expect(itineraryCard(journey)?.left).toBe('2小时')
})

test.each([
  ['the phone tells how long it is until a flight home', 9, '1天11小时'],
  ['China’s clock, until a flight at home', 8, '20小时'],
  ['China’s clock, until a train', 3, '20小时'],
])('abroad: %s', (_, ProductCategoryID, left) => {
  // The moment set below is 10:00 on 1 May in Los Angeles. From there to 21:00 on 2 May are 35
  // hours, or 1天11小时; from 01:00 in China it is 20 hours.
  vi.stubEnv('TZ', 'America/Los_Angeles')
  vi.useFakeTimers({ now: new Date('2026-05-02T01:00:00+08:00') })
  const card = itineraryCard({ ProductCategoryID, DepartureDate: '2026-05-02T21:00:00' } as CustomerJourneyInfo)
  // The zone is put back before the expectation, so that a failing one does not leave it to later
  // tests.
  vi.unstubAllEnvs()
  expect(card?.left).toBe(left)
})

test('an application is told of while the orders stay silent', async () => {
  vi.useFakeTimers()
  // The fake timers must be in place before this call, or a time limit set within it would run on
  // the real clock.
  const waiting = nextApproval({ Account: 'U1' } as AccountRecord, {
    getQelSalesOrderByCondition: () => new Promise(() => {}),
    getApproveRoutingPlanQueryPending: async () =>
      answered({ PendingApproveList: [application('2026-05-01T10:00:00')] }),
  })
  await vi.advanceTimersByTimeAsync(5000)
  expect(await waiting).toMatchObject({ ok: true, value: [{ DocID: 7 }] })
})
