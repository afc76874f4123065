/*
 * Builds order records for unit tests and puts a real store on top of them. The row builders lay a
 * test's own values over usual ones, `order` passes the sections through readOrder, and `loaded`
 * serves the result from a mocked ServingClient to an OrderDetailStore. `followedBy` and
 * `sharedFlight` supply ready samples, and `refundTrain` goes on from what `loaded` returns. The
 * spy and the fake timers are still in place when `loaded` is done.
 */
import { vi } from 'vitest'
import { TrainTicketChoice } from '~/services/afterSales/changes/TrainTicketChoice'
import { OrderActions } from '~/services/afterSales/OrderActions'
import { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { TicketedTrain } from '~/services/afterSales/order/trainView'
import { type Order, readOrder } from '~/services/afterSales/orderRecord'
import { type Answered, answered, type Reply, refused } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import type * as Rows from '~/services/methods/orderSections'
import type { OrderRise } from '~/services/methods/orders'
import type { TradeOrder } from '~/services/methods/trade'

// Small orders for unit tests: each builder fills in what a test does not care about.

const builder =
  <T>(usual: Partial<T>) =>
  (own: Partial<T> = {}) =>
    ({ ...usual, ...own }) as T

/**
 * Shared by trips, tickets and fees, so that their default rows agree. A test that moves one row
 * to another Level or PSOTypeID has to move its counterparts too.
 */
const place = { MergeNr: 1, Level: 1, PSOTypeID: 1 }

/**
 * The ID is in capitals while tickets and seats name the passenger in small letters:
 * traveller('a') has the ID "A", and ticket() points to "a". The two meet only where case is
 * ignored.
 */
export const traveller = (ID: string, own?: Partial<Rows.OrderTraveller>) =>
  builder<Rows.OrderTraveller>({ ID: ID.toUpperCase(), PassengerName: ID, PassengerTypeCode: 'ADT' })(own)

/**
 * Created on 1 May, before the first row of `followedBy`, which is dated 2 May.
 */
export const trip = builder<Rows.TicketTrip>({
  ...place,
  PSOID: 'p1',
  ParentID: '',
  SegmentNr: 1,
  SegmentQty: 1,
  Direction: 1,
  DirectionSeqNr: 1,
  FlightTypeID: 1,
  CustomerDocStatusID: 11,
  DepartureCityName: '北京',
  ArrivalCityName: '上海',
  TakeOffDate: '2026-06-01 08:00:00',
  ArrivalDate: '2026-06-01 10:00:00',
  CreateDate: '2026-05-01 10:00:00',
  CabinClass: 'Y',
  IsChangeAble: true,
  IsRefundAble: true,
})

/**
 * Belongs to the default trip by its PSOID and to traveller('a') by its PassengerInfoID.
 */
export const ticket = builder<Rows.PassengerTicketNumber>({
  ...place,
  PSOID: 'p1',
  PSOShortNr: 'A',
  PassengerInfoID: 'a',
  Segments: 1,
  PNR: 'PNR1',
  TicketNrDisplay: '999-1',
  GDSCode: '1E',
})

/**
 * The total is 1000 + 50 + 0 = 1050, but it is written down, not computed: whoever overrides a
 * price or quantity sets TotalAmount as well.
 */
export const fee = builder<Rows.LegFee>({
  ...place,
  SegmentNr: 1,
  FlightTypeID: 1,
  PassengerTypeCode: 'ADT',
  PassengerQty: 1,
  TicketPrice: 1000,
  Tax: 50,
  OtherFee: 0,
  TotalAmount: 1050,
  CurrencyID: 4,
})

export const train = builder<Rows.TrainTrip>({
  PSOID: 'p1',
  JournalID: 'j1',
  PSOTypeID: 1,
  SegmentNr: 1,
  TrainNr: 'G1',
})

/**
 * MergeJournalID ties the seat to the JournalID of the default train. TotalAmount stays 210
 * whatever price or quantity a test gives.
 */
export const seat = builder<Rows.TrainPassenger>({
  PSOID: 'p1',
  PSOShortNr: 'A',
  MergeJournalID: 'j1',
  PassengerInfoID: 'a',
  PSOTypeID: 1,
  SegmentNr: 1,
  IsActive: true,
  TicketPrice: 100,
  ExtraFee: 0,
  TotalAmount: 210,
  PassengerQty: 2,
})

export const product = builder<TradeOrder>({
  OrderID: 'A',
  InnerID: { ID: 'p1' },
  OrderType: 8,
  PSOTypeID: 1,
  StatusID: 11,
})

export type Sample = Partial<Omit<Order, 'OrderRise'>> & { OrderRise?: Partial<OrderRise> }

/** An issued order of the user "U1". */
export function order({ OrderRise, ...sections }: Sample = {}): Order {
  // The booker is also the default viewer of `loaded`, so a test about somebody else's order has
  // to change one of them.
  const usual = { SOShortNr: 'S1', BookerID: 'U1', CompanyCode: 'C1', ProductCategoryID: 8, CustomerDocStatusID: 11 }
  // The sections may replace the passenger list. OrderRise comes last and is merged field by
  // field, so a test can give a single field of it.
  const detail = { Passenger: [traveller('a')], ...sections, OrderRise: builder<OrderRise>(usual)(OrderRise) }
  // The cast takes for granted that readOrder accepts the detail.
  return (readOrder(answered(detail)) as Answered<Order>).value
}

/** A ticket and what has followed it, oldest first. */
export function followedBy(...followUps: { kind?: number; status: number; closes?: boolean; PNR?: string }[]): Sample {
  // The first follow-up gets PSOID "f0", Level 2, the date 2026-05-02 and the ticket "A.1"; the
  // second "f1", Level 3, 2026-05-03 and "A.2". The date has room for one digit, so eight
  // follow-ups are the limit.
  const rows = followUps.map(({ kind = 2, status, closes, PNR = 'PNR1' }, index) => {
    // Trip and ticket of one follow-up share these values, which keeps them a pair.
    const own = { PSOID: `f${index}`, PSOTypeID: kind, Level: index + 2 }
    const CreateDate = `2026-05-0${index + 2} 10:00:00`
    return {
      trip: trip({ ...own, ParentID: 'P1', CustomerDocStatusID: status, IsAllowClose: closes, CreateDate }),
      ticket: ticket({ ...own, PSOShortNr: `A.${index + 1}`, PNR, StatusID: status }),
    }
  })
  return {
    TicketTrip: [trip(), ...rows.map((row) => row.trip)],
    PassengerTicketNumber: [ticket(), ...rows.map((row) => row.ticket)],
  }
}

/** Two colleagues change to one flight, and each change waits for an approval of its own. */
export const sharedFlight: Sample = {
  Passenger: [traveller('a'), traveller('b')],
  TicketTrip: [
    trip(),
    trip({ PSOID: 'f1', ParentID: 'P1', PSOTypeID: 2, Level: 2, CustomerDocStatusID: 2, IsAllowClose: true }),
  ],
  PassengerTicketNumber: [
    ticket(),
    ticket({ PSOID: 'p2', PSOShortNr: 'B', PassengerInfoID: 'b', PNR: 'PNR2' }),
    ticket({ PSOID: 'f1', PSOTypeID: 2, Level: 2, StatusID: 2, PSOShortNr: 'A.1' }),
    ticket({ PSOID: 'f2', PSOTypeID: 2, Level: 2, StatusID: 2, PSOShortNr: 'B.1', PassengerInfoID: 'b', PNR: 'PNR2' }),
  ],
  LegFee: [fee({ PSOTypeID: 2, Level: 2, PassengerQty: 2, TotalAmount: 1660 })],
}

/**
 * With `never` as its parameter the type admits answers that each expect a request of their own
 * shape.
 */
type Answer = (asked: never) => Reply<unknown> | Promise<Reply<unknown>>

/** A store that has loaded an order. Methods go by the last word of their name; those without an answer are refused. */
export async function loaded(
  sample: Sample,
  { viewer = 'U1', products = [product()], answers = {} as Record<string, Answer> } = {},
) {
  // The order is built anew at each call, so a reload doesn't get the object that the store
  // already holds.
  const usual: Record<string, Answer> = {
    QelNewSalesOrderDetailTrain: () => answered(order(sample)),
    SimTradeGet: () => answered({ Trade: { TradeID: 'S1', InnerID: { ID: '7' }, StaffCode: 'S', Orders: products } }),
  }
  const sent: [method: string, asked: unknown][] = []
  vi.spyOn(ServingClient, 'execute').mockImplementation((async (method: string, asked: never) => {
    const name = method.split('.').at(-1) ?? ''
    sent.push([name, asked])
    // A test's own answer goes before the usual one. It is looked up at each call, so a test can
    // change `answers` after loading.
    return (answers[name] ?? usual[name])?.(asked) ?? refused('不可用')
  }) as never)
  // The dialogs answer true, as if the user agreed to everything; a test that needs a refusal
  // overrides the mock.
  const use = {
    showModal: vi.fn(async (_: { content: string }) => true),
    showNotice: vi.fn(async (_: string) => true),
    showToast: vi.fn((_: { title: string }) => {}),
    paymentEvent: vi.fn(async () => {}),
    openTicketChange: vi.fn(async (_: object) => true),
    makePhoneCall: vi.fn(),
    redirectTo: vi.fn(),
    reLaunch: vi.fn(),
    navigateTo: vi.fn(),
    navigateBack: vi.fn(),
  }
  // Has to come before the store is made, or timers started by it would run on the real clock.
  vi.useFakeTimers()
  const store = new OrderDetailStore({ orderID: 'S1' }, viewer, use)
  await store.getOrderDetail()
  // Lets timers that are due at once fire, and their promises settle, before the test looks at the
  // store.
  await vi.advanceTimersByTimeAsync(0)
  return {
    store,
    actions: new OrderActions(store, use),
    use,
    answers,
    // What each call of this method has sent, in order of the calls, refused ones included; empty
    // if there was none.
    asked: <T = object>(name: string) => sent.flatMap(([method, asked]) => (method === name ? [asked as T] : [])),
    said: () => use.showToast.mock.calls.map(([{ title }]) => title),
  }
}

/** Gives all tickets of the order's first train back. */
export async function refundTrain({ store, use }: Awaited<ReturnType<typeof loaded>>) {
  // The sample needs a train, since the first one is taken unchecked. Passengers are picked after
  // `begin` and before the refund is sent; `toggle` is passed without its object, so it must not
  // depend on being called on `choice`.
  const choice = new TrainTicketChoice(store, use)
  const leg = store.trainInfo[0] as TicketedTrain
  choice.begin('refund', leg)
  leg.Passenger.forEach(choice.toggle)
  await choice.trainToRefund()
  return choice
}
