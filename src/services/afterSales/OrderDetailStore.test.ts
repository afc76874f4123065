import { describe, expect, test, vi } from 'vitest'
import { settings } from '~/platform/settings'
import { TrainTicketChoice } from '~/services/afterSales/changes/TrainTicketChoice'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { getDiffSecond } from '~/services/afterSales/order/OrderNotify'
import { readRouting } from '~/services/afterSales/order/orderRouting'
import type { TicketedTrain } from '~/services/afterSales/order/trainView'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import type { CusApproveRouting } from '~/services/methods/orders'
import type { TrainRefundRequest } from '~/services/methods/trains'
import { loaded, order, product, type Sample, seat, ticket, train, traveller, trip } from '~tests/orderSamples'

type Use = Awaited<ReturnType<typeof loaded>>['use']

const DETAIL = 'QelNewSalesOrderDetailTrain'
const NOTICE = 'NotifySmartTemplateByShortNr'
const ROUTING = 'PSOCustomerApproveRoutingPlanBySONr'

/** A ticket and what has followed it, oldest first. */
function followedBy(...followUps: { kind?: number; status: number; closes?: boolean; PNR?: string }[]): Sample {
  const rows = followUps.map(({ kind = 2, status, closes, PNR = 'PNR1' }, index) => {
    const own = { PSOID: `f${index}`, PSOTypeID: kind, Level: index + 2 }
    const CreateDate = `2026-05-0${index + 2} 10:00:00`
    return {
      trip: trip({ ...own, ParentID: 'P1', CustomerDocStatusID: status, IsAllowClose: closes, CreateDate }),
      ticket: ticket({ ...own, PSOShortNr: `A.${index + 1}`, PNR }),
    }
  })
  return {
    TicketTrip: [trip(), ...rows.map((row) => row.trip)],
    PassengerTicketNumber: [ticket(), ...rows.map((row) => row.ticket)],
  }
}

describe('loading', () => {
  test.each([
    ['waits for its seat', 0, [train()], 1],
    ['waits for an approval', 25, [train()], 0],
    ['has a change', 0, [train(), train({ PSOTypeID: 2 })], 0],
  ])('a train order that %s: the page for seats', async (_, CustomerApproveStatusID, TrainTrip, opened) => {
    const { use } = await loaded({
      OrderRise: { ProductCategoryID: 3, CustomerDocStatusID: 22, CustomerApproveStatusID },
      TrainTrip,
    })
    expect(use.redirectTo).toHaveBeenCalledTimes(opened)
  })

  test('the answer to an earlier load is dropped, and a failure leaves the order', async () => {
    const { store, answers, said } = await loaded({})
    const waiting: ((reply: Reply<unknown>) => void)[] = []
    answers[DETAIL] = () => new Promise((resolve) => waiting.push(resolve))
    const loads = [store.getOrderDetail(), store.getOrderDetail()]
    waiting[1]?.(refused('维护中'))
    waiting[0]?.(answered(order({ OrderRise: { CustomerDocStatusID: 3 } })))
    await Promise.all(loads)
    expect([store.orderTitleInfo?.StatusID, said()]).toEqual([11, ['维护中']])
  })

  test('who has not booked the order gets neither its older record nor its notice', async () => {
    const { asked } = await loaded({}, { viewer: 'U2' })
    expect([asked('SimTradeGet'), asked(NOTICE)]).toEqual([[], []])
  })

  test.each([
    [23, true],
    [11, false],
  ])('a company that pays early, status %i', async (CustomerDocStatusID, isPayable) => {
    settings.payableCompanyCodes.push('C9')
    const { store } = await loaded({ OrderRise: { CompanyCode: 'C9', CustomerDocStatusID, IsPayable: false } })
    expect(store.orderTitleInfo?.IsPayable).toBe(isPayable)
  })
})

describe('the notice', () => {
  const notice = (BusinessStatus: number, Content: string) => () =>
    answered({
      NotifyConfigs: [{ IsEnable: false }, { IsEnable: true, TemplateName: Content, BusinessStatus, Content }],
    })

  test.each([
    ['请在30分钟内完成支付', 1800],
    ['请在2026-06-01 12:00前支付', 3600],
    ['请在前完成支付', 0],
    ['请在几分钟内支付', 0],
  ])('"%s" leaves %i seconds', (text, seconds) => {
    expect(getDiffSecond(text, momentOf('2026-06-01 11:00'))).toBe(seconds)
  })

  test('when the time to pay is over the whole order is read anew, and no second countdown starts', async () => {
    const answers = { [NOTICE]: notice(3, '请在2分钟内支付') }
    const { store, asked } = await loaded(followedBy(), { answers })
    await vi.advanceTimersByTimeAsync(61_000)
    expect([store.notice.hasNotify, store.notice.timeStr]).toEqual([true, '00:00:59'])
    await vi.advanceTimersByTimeAsync(600_000)
    expect([store.notice.hasNotify, asked(DETAIL).length, store.planeTicket.length]).toEqual([false, 2, 1])
  })

  test('the latest change is asked about while it is being issued, and no longer once the page has gone', async () => {
    const products = [product(), product({ OrderID: 'A.1' }), product({ OrderID: 'A.2', StatusID: 26 })]
    const { store, asked } = await loaded({}, { products, answers: { [NOTICE]: notice(1, '出票中') } })
    await vi.advanceTimersByTimeAsync(25_000)
    store.close()
    await vi.advanceTimersByTimeAsync(25_000)
    expect(asked(NOTICE)).toEqual(Array(3).fill({ PSOShortNr: 'A.2' }))
  })
})

describe('approval', () => {
  const entry = (ApproveUserCode: string, SeqNr: number, own?: Partial<CusApproveRouting>) =>
    ({
      ApproveUserCode,
      ApproveUserName: ApproveUserCode,
      SeqNr,
      StatusID: 12,
      RoleName: '经理',
      ...own,
    }) as CusApproveRouting

  test('levels stand as they come, an approver once for each role; a decision ends the turn of its approver', () => {
    const entries = [
      entry('U2', 2, { IsLatestApprove: true }),
      entry('U3', 1),
      entry('U2', 2),
      entry('U2', 2, { RoleName: '总监' }),
    ]
    const { CusApproveRoutings, isAro } = readRouting(entries, 'U2')
    expect([CusApproveRoutings.map((level) => level.length), isAro]).toEqual([[2, 1], true])
    expect(readRouting([...entries, entry('U2', 2, { StatusID: 13, IsPass: true })], 'U2')).toMatchObject({
      isAro: false,
      userIsPass: true,
    })
  })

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
    const { store, asked } = await loaded(sample, { viewer: 'U2' })
    await store.toApprovalOrder(false)
    expect(asked(ROUTING)[0]).toEqual(routing)
    expect(asked('PSOCustomerActuallyApprovalAdd')).toEqual([
      { SOShortNr: 'S1', IsPass: false, UserCode: 'U2', PSOShortNr },
    ])
  })

  test('where nobody is awaited, nobody is offered to be called', async () => {
    const CusApproveRoutings = [entry('U2', 1, { IsPass: true, ApproveUserPhone: '1' })]
    const { store, use, said } = await loaded({}, { answers: { [ROUTING]: () => answered({ CusApproveRoutings }) } })
    await store.toCallApproveUserPhone()
    expect([use.showModal.mock.calls, said()]).toEqual([[], ['暂无审批人的电话，请刷新后重试']])
  })
})

test.each([
  ['a change that was cancelled', followedBy({ status: 14 }), 'S1'],
  ['a paid change and an unpaid one', followedBy({ status: 11 }, { status: 3 }), 'A.2'],
  ['a change whose payment has failed', followedBy({ status: 8 }), 'A.1'],
  [
    'a changed train whose seats are held',
    { TrainTrip: [train()], TrainPassenger: [seat({ PSOTypeID: 2, PSOShortNr: 'A.1', CustomerDocStatusID: 23 })] },
    'A.1',
  ],
])('what is paid of an order with %s', async (_, sample, ordernr) => {
  const { store, use } = await loaded(sample)
  await store.toPayOrder()
  expect(use.paymentEvent).toHaveBeenCalledWith(expect.objectContaining({ ordernr, isPSOShortNr: ordernr !== 'S1' }))
})

const part = (PSOShortNr: string, IsCancelTPBooking: boolean) => ({
  PSOShortNr,
  IsCancelTdOrder: true,
  IsCancelTPBooking,
})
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
])('cancelling %s', async (_, sample, thing, request) => {
  const { store, use, asked } = await loaded(sample)
  await store.cancelOrder()
  expect(use.showModal.mock.lastCall?.[0].content).toBe(`确定是否取消${thing}？`)
  expect([...asked('TDSalesOrderCancel'), ...asked('OrderCancelFront')]).toEqual([
    { OperatorUserCode: 'U1', ...request },
  ])
})

test.each(['b', 'c'])(
  'of three train tickets that of %s is refused: the traveller is named, and the order is read anew',
  async (name) => {
    const ids = ['a', 'b', 'c']
    const RefundTicketV2 = ({ refundinfo }: TrainRefundRequest) =>
      refundinfo[0]?.user_name === name ? refused('已取票') : answered({ message: '已提交' })
    const { store, use, asked, said } = await loaded(
      {
        Passenger: ids.map((id) => traveller(id, { CertTypeCode: 'PP', CertNr: 'E1' })),
        TrainTrip: [train()],
        TrainPassenger: ids.map((PassengerInfoID) => seat({ PassengerInfoID })),
      },
      { answers: { RefundTicketV2 } },
    )
    const choice = new TrainTicketChoice(store, use)
    const leg = store.trainInfo[0] as TicketedTrain
    choice.begin('refund', leg)
    leg.Passenger.forEach(choice.toggle)
    await choice.trainToRefund()
    await vi.advanceTimersByTimeAsync(2000)
    expect([use.showNotice.mock.calls.map(([text]) => text), said(), asked(DETAIL).length]).toEqual([
      [`${name}：已取票`],
      [],
      2,
    ])
    expect(asked('RefundTicketV2')[2]).toMatchObject({
      merchant_order_id: 'A',
      refundinfo: [{ bx: 'false', ticket_type: 0, id_type: '护照', user_ids: 'E1', user_name: 'c' }],
      ExpenseInfos: [{ PassengerTypeCode: 'ADT', Qty: 1, TicketPrice: -100, ExtraFee: 0, TotalAmount: -210 }],
    })
  },
)

const roads = {
  async approve(store: OrderDetailStore) {
    await store.toApprovalOrder(true)
  },
  cancel: (store: OrderDetailStore) => store.cancelOrder(),
  async refund(store: OrderDetailStore, use: Use) {
    const choice = new TrainTicketChoice(store, use)
    const leg = store.trainInfo[0] as TicketedTrain
    choice.begin('refund', leg)
    leg.Passenger.forEach(choice.toggle)
    await choice.trainToRefund()
    return choice
  },
}
const routed = (own: Partial<CusApproveRouting>) => () =>
  answered({ CusApproveRoutings: [{ ApproveUserCode: 'U1', SeqNr: 1, IsLatestApprove: true, StatusID: 12, ...own }] })
const seated = { TrainTrip: [train()], TrainPassenger: [seat()] }
const CANCELLED = '取消订单已提交，稍后可刷新查看取消情况!'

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
  for (const failure of [unreachable, refused('不可重复操作')])
    for (const hasArrived of [true, false]) {
      const { store, use, answers, asked, said } = await loaded(before, { answers: { [ROUTING]: routed({}) } })
      answers[method] = () => {
        if (hasArrived) {
          answers[DETAIL] = () => answered(order(after))
          answers[ROUTING] = routed({ StatusID: 13, IsPass: true })
        }
        return failure
      }
      const loads = asked(DETAIL).length
      await roads[road](store, use)
      expect(store.isOutdated).toBe(true)
      await vi.advanceTimersByTimeAsync(2000)
      expect([store.isOutdated, asked(DETAIL).length > loads]).toEqual([false, true])
      // A ticket can be given back only once: a refusal says that the request of this time had no effect.
      const isKnown = hasArrived && (road !== 'refund' || failure === unreachable)
      expect(said().includes(success)).toBe(isKnown)
    }
})

test('a train refund without an answer stays ticked, and is looked for before it is sent again', async () => {
  const { store, use, answers, asked } = await loaded(seated, { answers: { RefundTicketV2: () => unreachable } })
  const choice = await roads.refund(store, use)
  answers[DETAIL] = () =>
    answered(order({ ...seated, TrainPassenger: [seat(), seat({ PSOTypeID: 4, PSOShortNr: 'A.1' })] }))
  await choice.trainToRefund()
  expect([asked('RefundTicketV2').length, choice.mode]).toEqual([1, undefined])
})
