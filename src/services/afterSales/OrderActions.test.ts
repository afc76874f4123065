/*
 * Drives the order actions through a loaded page and checks what they ask, say and send. A sample
 * describes the order, and `answers` replaces the reply of a service method by the last part of
 * its name. `asked` then lists the requests that this method got, while the spies in `use` and the
 * toasts from `said` show what the user saw. Reloads run on timers, so tests that check the page
 * after a reload must advance the clock first.
 */
import { expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import type { Rental } from '~/services/methods/orderSections'
import type { CusApproveRouting } from '~/services/methods/orders'
import {
  fee,
  followedBy,
  loaded,
  order,
  product,
  refundTrain,
  type Sample,
  seat,
  sharedFlight,
  ticket,
  train,
  traveller,
  trip,
} from '~tests/orderSamples'

type Loaded = Awaited<ReturnType<typeof loaded>>

const DETAIL = 'QelNewSalesOrderDetailTrain'
const ROUTING = 'PSOCustomerApproveRoutingPlanBySONr'

/**
 * Gives a function, because an answer is computed when its request comes. Unless overridden, the
 * one level waits for U1, who is also the default viewer.
 */
const routed = (own: Partial<CusApproveRouting>) => () =>
  answered({ CusApproveRoutings: [{ ApproveUserCode: 'U1', SeqNr: 1, IsLatestApprove: true, StatusID: 12, ...own }] })

// The last two columns differ for a first ticket: its approval is looked up under A, but the
// decision names the order S1 alone. A change uses A.1 for both.
test.each<[string, Sample, object, string | undefined]>([
  ['a stay', {}, { SOShortNr: 'S1' }, undefined],
  [
    'a first ticket',
    { ...followedBy(), TicketTrip: [trip({ CustomerDocStatusID: 2 })] },
    { PSOShortNr: 'A' },
    undefined,
  ],
  ['a change', followedBy({ status: 46 }), { PSOShortNr: 'A.1' }, 'A.1'],
])('%s is asked about and decided under its number', async (_, sample, routing, PSOShortNr) => {
  const answers = { [ROUTING]: routed({ ApproveUserCode: 'U2' }) }
  const { actions, asked } = await loaded(sample, { viewer: 'U2', answers })
  await actions.toApprovalOrder(false)
  expect(asked(ROUTING)[0]).toEqual(routing)
  // `toEqual` ignores keys that are undefined, so the first two rows also match a request that has
  // no PSOShortNr.
  expect(asked('PSOCustomerActuallyApprovalAdd')).toEqual([
    { SOShortNr: 'S1', IsPass: false, UserCode: 'U2', PSOShortNr },
  ])
})

const seatOf = (PSOID: string, PSOShortNr: string, PassengerInfoID: string) =>
  seat({ PSOID, PSOShortNr, PassengerInfoID, PSOTypeID: 2, CustomerDocStatusID: 2 })
/**
 * Both colleagues sit in one train row, which carries the id f1 of the first change. That b
 * belongs to f2 and B.1 stands on the seat alone, so code that trusts the row would decide the
 * wrong change.
 */
const sharedTrain: Sample = {
  Passenger: [traveller('a'), traveller('b')],
  TrainTrip: [train({ PSOID: 'f1', PSOTypeID: 2, CustomerDocStatusID: 2 })],
  TrainPassenger: [seatOf('f1', 'A.1', 'a'), seatOf('f2', 'B.1', 'b')],
}

/** Only the second one waits for the viewer. */
const secondWaits = ({ PSOShortNr = '' }) => routed({ ApproveUserCode: PSOShortNr === 'B.1' ? 'U1' : 'U9' })()

// With two travellers the question must say whose change it is, so the expected name starts with
// the traveller b.
test.each([
  ['flight', sharedFlight, 'b北京-上海机票'],
  ['train', sharedTrain, 'bG1次车票'],
])('two colleagues change to one %s: the change that waits for the viewer is named and decided', async (...row) => {
  const [, sample, ticketName] = row
  const { store, actions, answers, asked, use } = await loaded(sample, { answers: { [ROUTING]: secondWaits } })
  await actions.toApprovalOrder(true)
  expect(use.showModal.mock.lastCall?.[0].content).toBe(`确定审批通过${ticketName}的改签单吗？`)
  expect(asked('PSOCustomerActuallyApprovalAdd')).toMatchObject([{ PSOShortNr: 'B.1' }])

  // From here nobody waits for the viewer. The decision reloads the page after 800 ms, so 1000 ms
  // are enough, and the routing shown falls back to the first change, A.1.
  answers[ROUTING] = routed({ ApproveUserCode: 'U9' })
  await vi.advanceTimersByTimeAsync(1000)
  expect([store.isAro, store.routing.value?.appSOShortNr]).toEqual([false, 'A.1'])
})

test('who approves a change that he has booked withdraws the one that he sees, and no reservation of a ticket', async () => {
  const { actions, asked } = await loaded(sharedFlight, { answers: { [ROUTING]: secondWaits } })
  await actions.cancelOrder()
  // Both changes are open, yet B.1 comes first because pending requests start with the trip that
  // the page shows. The reservation stays, since the ticket still depends on it.
  expect(asked('TDSalesOrderCancel')).toMatchObject([{ PSOShortNr: 'B.1', IsCancelTPBooking: false }])
})

// A.1 is read and waits for someone else, while B.1 is refused. Settling for A.1 would hide that
// B.1 may wait for the viewer, so the whole routing has to fail with the message of the refusal.
test('an approval that cannot be read is no approval that waits for nobody', async () => {
  const answers = {
    [ROUTING]: ({ PSOShortNr = '' }) =>
      PSOShortNr === 'A.1' ? routed({ ApproveUserCode: 'U9' })() : refused('维护中'),
  }
  const { store } = await loaded(sharedFlight, { answers })
  expect([store.routing.state, store.routing.message]).toEqual(['failed', '维护中'])
})

// The level has a phone number but is already passed. The action looks for the first level without
// a pass, finds none and must not offer that number.
test('where nobody is awaited, nobody is offered to be called', async () => {
  const answers = { [ROUTING]: routed({ IsPass: true, ApproveUserPhone: '1' }) }
  const { actions, use, said } = await loaded({}, { answers })
  await actions.toCallApproveUserPhone()
  expect([use.showModal.mock.calls, said()]).toEqual([[], ['暂无审批人的电话，请刷新后重试']])
})

// The last column is the number that gets paid: S1 is the order itself, A.1 and A.2 its changes in
// turn. A change that is surely unpaid goes before one whose payment failed, so 8 followed by 3
// pays A.2, although 8 alone pays A.1. A change that costs nothing is passed over. In the row with
// the child, both changes share one flight row, and the amounts 0 and 100 belong to a and b, so
// B.1 is due.
test.each([
  ['a change that was cancelled', followedBy({ status: 14 }), 'S1'],
  ['a paid change and an unpaid one', followedBy({ status: 11 }, { status: 3 }), 'A.2'],
  ['a change whose payment has failed', followedBy({ status: 8 }), 'A.1'],
  ['a change that was approved', followedBy({ status: 18 }, { status: 6 }), 'A.2'],
  ['an unpaid change and one that was just submitted', followedBy({ status: 3 }, { status: 1 }), 'A.1'],
  ['two unpaid changes', followedBy({ status: 3 }, { status: 3 }), 'A.1'],
  ['a change whose payment has failed and an unpaid one', followedBy({ status: 8 }, { status: 3 }), 'A.2'],
  [
    'a change that costs nothing and an unpaid one',
    { ...followedBy({ status: 3 }, { status: 3 }), LegFee: [fee({ PSOTypeID: 2, Level: 2, TotalAmount: 0 })] },
    'A.2',
  ],
  [
    'an unpaid change beside that of a child, which costs nothing',
    {
      ...sharedFlight,
      TicketTrip: [trip({ PSOTypeID: 2, Level: 2, CustomerDocStatusID: 8 })],
      Passenger: [traveller('a', { PassengerTypeCode: 'CHD' }), traveller('b')],
      LegFee: [0, 100].map((TotalAmount) =>
        fee({ PSOTypeID: 2, Level: 2, TotalAmount, PassengerTypeCode: TotalAmount ? 'ADT' : 'CHD' }),
      ),
    },
    'B.1',
  ],
  [
    'a changed train whose seats are held',
    { TrainTrip: [train()], TrainPassenger: [seat({ PSOTypeID: 2, PSOShortNr: 'A.1', CustomerDocStatusID: 23 })] },
    'A.1',
  ],
])('what is paid of an order with %s', async (_, sample, ordernr) => {
  const { actions, use } = await loaded(sample)
  await actions.toPayOrder()
  // The flag tells the payment which kind of number it gets; it is false just for S1.
  expect(use.paymentEvent).toHaveBeenCalledWith(expect.objectContaining({ ordernr, isPSOShortNr: ordernr !== 'S1' }))
})

/**
 * What a request to withdraw one change or refund must hold; the second argument says whether its
 * reservation is given up with it.
 */
const part = (PSOShortNr: string, IsCancelTPBooking: boolean) => ({
  PSOShortNr,
  IsCancelTdOrder: true,
  IsCancelTPBooking,
})
// A reservation may go only when no other live ticket uses it. A change on the ticket's own
// reservation therefore keeps it, while one with PNR2 gives it up, even if a withdrawn change also
// carries PNR2. Two changes that have no reservation yet do not count as sharing one. The order
// with two travellers names the ticket although a single change is open. In the last row the seat
// says nothing about withdrawal, so the train row decides.
test.each<[string, Sample, string, object]>([
  ['the order', followedBy(), '订单', { SOShortNr: 'S1', IsCancelTPBooking: true }],
  ['a stay', { OrderRise: { ProductCategoryID: 2, CustomerDocStatusPSOShortNr: 'H' } }, '订单', { OrderNo: 'H' }],
  ["a change on the ticket's reservation", followedBy({ status: 3, closes: true }), '改签单', part('A.1', false)],
  [
    'a change with a reservation of its own',
    followedBy({ status: 3, closes: true, PNR: 'PNR2' }),
    '改签单',
    part('A.1', true),
  ],
  [
    'an open refund behind a later one',
    followedBy({ kind: 4, status: 13, closes: true }, { status: 14 }),
    '退票单',
    part('A.1', false),
  ],
  [
    'a change without a reservation yet beside another one',
    followedBy({ status: 3, closes: true, PNR: '' }, { status: 13, PNR: '' }),
    '改签单',
    part('A.1', true),
  ],
  [
    'a change whose reservation only a withdrawn one has',
    followedBy({ status: 3, closes: true, PNR: 'PNR2' }, { status: 45, PNR: 'PNR2' }),
    '改签单',
    part('A.1', true),
  ],
  [
    'the last open change of two travellers',
    { ...followedBy({ status: 3, closes: true }), Passenger: [traveller('a'), traveller('b')] },
    'a北京-上海机票的改签单',
    part('A.1', false),
  ],
  [
    'the change of a train of which only the row says that it can be withdrawn',
    {
      TrainTrip: [train(), train({ PSOID: 'f1', JournalID: 'j2', PSOTypeID: 2, IsAllowClose: true })],
      TrainPassenger: [seat(), seat({ PSOID: 'f1', PSOShortNr: 'A.1', MergeJournalID: 'j2', PSOTypeID: 2, PNR: 'E2' })],
    },
    '改签单',
    part('A.1', true),
  ],
])('cancelling %s', async (_, sample, thing, request) => {
  const { actions, use, asked } = await loaded(sample)
  await actions.cancelOrder()
  expect(use.showModal.mock.lastCall?.[0].content).toBe(`确定是否取消${thing}？`)
  // Joining both lists proves that exactly one request went out and by the right method: a stay
  // uses OrderCancelFront, the other rows TDSalesOrderCancel.
  expect([...asked('TDSalesOrderCancel'), ...asked('OrderCancelFront')]).toEqual([
    { OperatorUserCode: 'U1', ...request },
  ])
})

// Three flight tickets give two questions, because the one with status 14 has ended. The three
// seats also give two, because a and b share the refund A.1 and are named together.
test.each<[string, Sample, string[]]>([
  [
    'flights with one reservation, one of three withdrawn',
    {
      ...sharedFlight,
      PassengerTicketNumber: [
        ...(sharedFlight.PassengerTicketNumber ?? []).map((each) => ({
          ...each,
          PNR: each.PSOTypeID === 2 ? 'PNR5' : each.PNR,
        })),
        ticket({ PSOID: 'f3', PSOTypeID: 2, Level: 2, StatusID: 14, PSOShortNr: 'C.1', PassengerInfoID: 'c' }),
      ],
    },
    ['a北京-上海机票的改签单', 'b北京-上海机票的改签单'],
  ],
  [
    'trains, one for two travellers',
    {
      Passenger: [traveller('a'), traveller('b'), traveller('c')],
      TrainTrip: [train({ PSOTypeID: 4 }), train({ PSOTypeID: 4, JournalID: 'j2', TrainNr: 'G2' })],
      TrainPassenger: [
        seat({ PSOTypeID: 4, PSOShortNr: 'A.1', IsAllowClose: true }),
        seat({ PSOTypeID: 4, PSOShortNr: 'A.1', IsAllowClose: true, PassengerInfoID: 'b' }),
        seat({ PSOTypeID: 4, PSOShortNr: 'B.1', IsAllowClose: true, PassengerInfoID: 'c', MergeJournalID: 'j2' }),
      ],
    },
    ['a、bG1次车票的退票单', 'cG2次车票的退票单'],
  ],
])('of several open requests for %s only the one that the user agrees to is withdrawn', async (_, sample, things) => {
  const { actions, use, asked } = await loaded(sample)
  // Refuses the first question and agrees to the second, so that B.1 is the one withdrawn.
  use.showModal.mockImplementation(async ({ content }) => content.includes(things[1] ?? '-'))
  await actions.cancelOrder()
  expect(use.showModal.mock.calls.map(([{ content }]) => content)).toEqual(
    things.map((thing) => `确定是否取消${thing}？`),
  )
  // The reservation stays because A.1, which was not withdrawn, is still open.
  expect(asked('TDSalesOrderCancel')).toMatchObject([{ PSOShortNr: 'B.1', IsCancelTPBooking: false }])

  use.showModal.mockResolvedValue(false)
  await actions.cancelOrder()
  // The list keeps the earlier request, so a length of one means that refusing every question sent
  // nothing.
  expect(asked('TDSalesOrderCancel')).toHaveLength(1)
})

const ride = { products: [product({ OrderType: 809, PNR: 'R1' })] }

// The numbers count pages opened and cancellations sent. With R1 the ride's own page opens and
// nothing is sent. Status 15 skips the lookup and cancels directly, although R1 exists. When the
// products cannot be read, neither happens, because a fee might go unmentioned.
test.each<[string, object, number, number, number?]>([
  ['its number', ride, 1, 0],
  ['no driver', ride, 0, 1, 15],
  ['none', { products: [product({ OrderType: 809, PNR: '' })] }, 0, 1],
  ['no answer about it', { answers: { SimTradeGet: () => refused('维护中') } }, 0, 0],
])(
  'a ride with %s is cancelled only where its fee is named, if it can be',
  async (_, options, opened, sent, CustomerDocStatusID = 21) => {
    // An empty rental will do, since cancelling looks at how many there are, not at what they
    // hold.
    const { actions, use, asked } = await loaded(
      { Rental: [{} as Rental], OrderRise: { CustomerDocStatusID } },
      options,
    )
    await actions.cancelOrder()
    expect([use.navigateTo.mock.calls, asked('TDSalesOrderCancel')].map(({ length }) => length)).toEqual([opened, sent])
    if (opened) expect(use.navigateTo).toHaveBeenCalledWith({ url: '/packageCar/pages/car/index?id=S1&pnr=R1' })
  },
)

const roads = {
  async approve({ actions }: Loaded) {
    await actions.toApprovalOrder(true)
  },
  cancel: ({ actions }: Loaded) => actions.cancelOrder(),
  refund: refundTrain,
}
const seated = { TrainTrip: [train()], TrainPassenger: [seat()] }
const CANCELLED = '取消订单已提交，稍后可刷新查看取消情况!'

// The columns are the action, the method that fails, the order before, the order as it stands if
// the request had its effect, and the toast for success.
test.each<[keyof typeof roads, string, Sample, Sample, string]>([
  ['approve', 'PSOCustomerActuallyApprovalAdd', {}, {}, '订单审批通过'],
  ['cancel', 'TDSalesOrderCancel', {}, { OrderRise: { CustomerDocStatusID: 14 } }, CANCELLED],
  [
    'cancel',
    'OrderCancelFront',
    { OrderRise: { ProductCategoryID: 2 } },
    { OrderRise: { ProductCategoryID: 2, CustomerDocStatusID: 13 } },
    CANCELLED,
  ],
  ['cancel', 'TDSalesOrderCancel', followedBy({ status: 3, closes: true }), followedBy({ status: 14 }), CANCELLED],
  [
    'refund',
    'RefundTicketV2',
    seated,
    { ...seated, TrainPassenger: [seat(), seat({ PSOTypeID: 4, PSOShortNr: 'A.1' })] },
    '退票申请已提交',
  ],
])('to %s: what the order shows counts, not the failure (%#)', async (road, method, before, after, success) => {
  // A lost answer and a refusal are each tried with and without an effect on the order, which
  // makes four runs for a row.
  for (const failure of [unreachable, refused('不可重复操作')])
    for (const hasArrived of [true, false]) {
      const page = await loaded(before, { answers: { [ROUTING]: routed({}) } })
      const { store, answers, asked, said } = page
      // Set after loading, so the page starts from the old order. The new state can be read only
      // once the request has come in, and the reply is a failure either way.
      answers[method] = () => {
        if (hasArrived) {
          answers[DETAIL] = () => answered(order(after))
          answers[ROUTING] = routed({ StatusID: 13, IsPass: true, OperationDate: '2027-03-05T08:30:00' })
        }
        return failure
      }
      const loads = asked(DETAIL).length
      await roads[road](page)
      // Checked before the clock moves: the page must count as outdated until the reload has run.
      expect(store.isOutdated).toBe(true)
      await vi.advanceTimersByTimeAsync(2000)
      expect([store.isOutdated, asked(DETAIL).length > loads]).toEqual([false, true])
      // A ticket can be given back only once: a refusal says that the request of this time had no effect.
      const isKnown = hasArrived && (road !== 'refund' || failure === unreachable)
      // A refund that is refused must not be reported as submitted, even though A.1 now shows in
      // the order; after a lost answer the same A.1 counts as success.
      expect(said().includes(success)).toBe(isKnown)
    }
})
