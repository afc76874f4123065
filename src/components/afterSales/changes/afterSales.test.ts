/*
 * Runs changes, refunds and the keeping of tickets against a sample order, with the backend's
 * answers supplied by each test. Most tests drive a `Rebooking` or `Keeping` directly, without its
 * views, and check what was sent, what the user was told and whether the attempt was closed. The
 * helpers `confirming` and `openSheet` carry a request as far as the confirmation; `sureOnceAsked`
 * answers the question that may come before sending. The tables at the start and end test the
 * rules for travellers and the progress texts by themselves. Waits are passed by moving Vitest's
 * clock.
 */
import { describe, expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import type { TicketChange } from '~/services/flights/flightHandOff'
import type { SalesOrderUpdateRequest } from '~/services/methods/salesOrderRequest'
import type { TradeOrder } from '~/services/methods/trade'
import { fee, loaded, order, product, type Sample, ticket, traveller, trip } from '~tests/orderSamples'
import { Keeping } from './Keeping'
import type { LabelledLeg } from './LegSheet'
import { afterTap, preselected } from './passengerRules'
import { progressTexts, type RebookRecord } from './progressTexts'
import type { RebookForm } from './RebookForm'
import { Rebooking } from './Rebooking'

/**
 * Serves both as the key under which an answer is supplied and as the name by which the sent
 * requests are read back.
 */
const UPDATE = 'SalesOrderUpdateByPSOShortNr'
const [CHANGE, REFUND, KEEP] = [1, 2, 3]

// The last two columns are the ticked travellers on opening and the outcome of tapping b. A train
// refund goes from abc to ac, since the tap unticks b alone; a train change goes from a to b,
// since the tap moves the single tick. Where all have to go together the outcome is the message
// instead, and the ticks stay.
test.each([
  ['a train refund', REFUND, 3, '', 'abc', 'ac'],
  ['a train change', CHANGE, 3, '', 'a', 'b'],
  ['keeping', KEEP, 8, '1E', 'abc', 'b'],
  ['a refund in the system that splits', REFUND, 8, '1E', 'a', 'b'],
  ['a refund in another system', REFUND, 8, 'QLA', 'abc', '非1E票需整单退票，若无需整单退票请联系营业员进行人工退票！'],
  ['a change in another system', CHANGE, 8, 'QLA', 'a', 'b'],
  ['a change abroad', CHANGE, 9, '1E', 'abc', '国际机票同一产品单下旅客只能同时进行退改！'],
])('who is ticked for %s, and after a tap on the second', (_, sta, OrderType, GDSCode, before, after) => {
  const line = (PassengerInfoID: string) => ({ PassengerInfoID, GDSCode })
  const lines = [line('a'), line('b'), line('c')] as const
  const chosen = preselected(lines, { sta, OrderType })
  // A text is a refusal and passes unchanged; chosen lines become their joined ids. One column can
  // so hold either outcome.
  const ids = (result: typeof chosen | string) =>
    typeof result === 'string' ? result : result.map(({ PassengerInfoID }) => PassengerInfoID).join('')
  expect([ids(chosen), ids(afterTap(lines[1], chosen, { sta, OrderType }))]).toEqual([before, after])
})

/** Two adults and a child on one flight, under these product orders. */
const family = (...numbers: string[]): Sample => ({
  Passenger: [traveller('a'), traveller('b'), traveller('c', { PassengerTypeCode: 'CHD' })],
  TicketTrip: [trip()],
  PassengerTicketNumber: numbers.map((PSOShortNr, index) =>
    ticket({ PSOShortNr, PassengerInfoID: 'abc'[index], TicketNrDisplay: 'abc'[index] }),
  ),
  LegFee: [fee(), fee({ PassengerTypeCode: 'CHD' })],
})
/**
 * The inner ids idA, idB and idC come back as `PSORelated.OriginalID` in the requests, which is
 * how the tests tell whose refund was sent.
 */
const three = ['A', 'B', 'C'].map((OrderID) => product({ OrderID, InnerID: { ID: `id${OrderID}` } }))

/**
 * Ticket c is the child's: 100 comes back and 70 is kept. Any other number gets 300 back, 150 kept
 * and a commission of 20.
 */
const AirRefundFeeCompute = ({ TicketNumber }: { TicketNumber: string }) =>
  answered({
    Flag: true,
    ReissueResult: {
      RefundInfo: TicketNumber === 'c' ? { NetRefund: -100, Deduction: 70 } : { NetRefund: 300, Deduction: 150 },
      CommissionInfo: { Commission: TicketNumber === 'c' ? 0 : 20 },
    },
  })

/**
 * `way` is the place of the tapped entry in `form.legs`. The answers stay open to change through
 * the returned page, so a test can let a later request fail.
 */
async function confirming(sta: number, sample: Sample, products: TradeOrder[] = three, way = 0) {
  const page = await loaded(sample, { products, answers: { AirRefundFeeCompute, [UPDATE]: () => answered({}) } })
  return { ...page, ...(await openSheet(page, sta, way)) }
}

/** A request that has come as far as the confirmation, for all travellers of one way. */
async function openSheet(page: Awaited<ReturnType<typeof loaded>>, sta: number, way = 0) {
  // The order of calls matters: there is no form until `getOldOrderInfo` is through, and no
  // travellers to choose until a flight is marked. For a refund `setTicketInfo` also fetches the
  // fees before it shows the confirmation.
  const onClose = vi.fn()
  const rebooking = new Rebooking(page.store, sta, onClose, page.use)
  await rebooking.getOldOrderInfo()
  const form = rebooking.begun?.form as RebookForm
  form.tap(form.legs[way] as LabelledLeg)
  form.showPassengers()
  await rebooking.setTicketInfo(form.leg?.Passenger ?? [])
  // Reads everything sent since the page was loaded, so the list grows from one try to the next,
  // also across several sheets on one page.
  const refunds = () =>
    page.asked<SalesOrderUpdateRequest>(UPDATE).flatMap(({ ProductSalesOrders }) => ProductSalesOrders)
  return { rebooking, form, onClose, refunds }
}

/** Sends what has to be confirmed first. */
async function sureOnceAsked(rebooking: Rebooking, choice: '取消' | '仍要提交') {
  // Not awaited yet, because it waits for the answer in the dialog. Moving the clock by 0 lets
  // pending promises run until the dialog is in the document; only after the click can `done`
  // settle.
  const done = rebooking.sureEvent()
  await vi.advanceTimersByTimeAsync(0)
  const buttons = [...document.querySelectorAll<HTMLButtonElement>('dialog button')]
  buttons.find(({ textContent }) => textContent === choice)?.click()
  await done
}

describe('a refund of flights', () => {
  test("a child in the adults' product order gets back its own fare", async () => {
    const { rebooking, refunds, asked } = await confirming(REFUND, family('A', 'A', 'A'))
    // The fees differ, so each traveller gets a line of their own; with equal fees there would be
    // a single text for all.
    expect([rebooking.feeTexts, rebooking.confirmText]).toEqual([['a ￥150', 'b ￥150', 'c ￥70'], '确定退票'])
    await rebooking.sureEvent()
    // Two fee requests serve three tickets: the answer for one adult also covers the other, and
    // the child is asked about separately. Nothing is left for a message to the staff's side of
    // the order.
    expect([asked('AirRefundFeeCompute').length, asked('SalesOrderMessageAdd')]).toEqual([2, []])
    // An adult's 320 is the fare of 300 plus the commission of 20. The total is 2 × 320 + 100 =
    // 740, and the vendor's part 2 × 300 + 100 = 700, both negative because the money flows back.
    expect(refunds()).toMatchObject([
      {
        TotalAmount: -740,
        InvoluntaryIdentifier: true,
        InternalVendorInfo: { VendorTotalAmount: -700 },
        PSOPassengers: [0, 1, 2].map((PassengerIndex) => ({ PassengerIndex, SettlementCode: '145' })),
        PSOQuotePrices: [{ DisplayType: 'ADT', TicketPrice: -320, RefundTicketFee: 150 }],
        AirTicket: {
          TicketExpenses: [
            {
              PassengerTypeCode: 'ADT',
              PassengerQty: 2,
              TotalAmount: -320,
              RefundTicketFee: 150,
              VendorTicketPrice: -300,
            },
            { PassengerTypeCode: 'CHD', PassengerQty: 1, TotalAmount: -100, RefundTicketFee: 70 },
          ],
        },
      },
    ])
  })

  // `#refund` swaps the looked-up fee for `noFee` and carries over only the commission, here 20.
  // `InvoluntaryIdentifier` is false in this request and true in the voluntary one above.
  test('one that the airline has caused names no amounts but the commission', async () => {
    const { rebooking, form, refunds } = await confirming(REFUND, family('A'))
    form.setVoluntary(false)
    expect([rebooking.feeTexts, rebooking.confirmText]).toEqual([[], '提交退票申请单'])
    await rebooking.sureEvent()
    expect(refunds()).toMatchObject([
      { TotalAmount: 0, InvoluntaryIdentifier: false, MiddleVendorInfo: { MiddleVendorTotalAmount: 20 } },
    ])
  })

  test('each product order has its request; a second try leaves out what has arrived, answered or not', async () => {
    const sample = family('A', 'B', 'C')
    const { rebooking, refunds, answers, use, onClose } = await confirming(REFUND, sample)
    // Answered in the order of sending: A succeeds, B gets no reply, C is refused. Once the list
    // is used up, every further request succeeds.
    const replies = [answered({}), unreachable, refused('客票状态异常')]
    answers[UPDATE] = () => replies.shift() ?? answered({})
    await rebooking.sureEvent()
    // The notice names only b and c, and the sheet stays open for another try.
    expect([use.showNotice.mock.lastCall?.[0], onClose.mock.calls]).toEqual([
      'b：未收到结果，可能已经成功，请先查看再重试\nc：客票状态异常',
      [],
    ])

    // The order read anew now holds a refund under B, which shows that the unanswered request did
    // arrive.
    const arrived = ticket({ PSOTypeID: 4, PSOShortNr: 'B.1', PassengerInfoID: 'b' })
    answers.QelNewSalesOrderDetailTrain = () => answered(order({ ...sample, PassengerTicketNumber: [arrived] }))
    await rebooking.sureEvent()
    // Of the second try only C is sent: A was answered and B was found in the order.
    expect(refunds().map(({ PSORelated }) => PSORelated?.OriginalID)).toEqual(['idA', 'idB', 'idC', 'idC'])
    expect(onClose).toHaveBeenCalledOnce()
  })

  test('those that nobody finds are sent again only after a yes, asked once for all', async () => {
    const { rebooking, refunds, answers, use, onClose } = await confirming(REFUND, family('A', 'B', 'C'))
    // A is refused, which is a clear answer, while B and C stay in doubt.
    const replies = [refused('客票状态异常'), unreachable, unreachable]
    answers[UPDATE] = () => replies.shift() ?? answered({})
    await rebooking.sureEvent()
    // After "取消" A is still sent again, since a refused request cannot have gone through, but B
    // and C are held back. After "仍要提交" one yes sends both B and C.
    for (const [choice, sent] of [
      ['取消', ['idA', 'idB', 'idC', 'idA']],
      ['仍要提交', ['idA', 'idB', 'idC', 'idA', 'idB', 'idC']],
    ] as const) {
      await sureOnceAsked(rebooking, choice)
      expect(refunds().map(({ PSORelated }) => PSORelated?.OriginalID)).toEqual(sent)
    }
    // Declining the question is no failure and brings no second notice; the sheet closes once,
    // when everything is through.
    expect([use.showNotice.mock.calls.length, onClose.mock.calls.length]).toEqual([1, 1])
  })

  // Both travellers share product order A, so a refund found under it must not be taken for the
  // other one's. The two rows differ in whether the order shows a refund A.1 after the first try.
  test.each([
    ['is not in the order', []],
    ['is in the order', [ticket({ PSOTypeID: 4, PSOShortNr: 'A.1' })]],
  ])(
    'one without an answer that %s stands for nobody else, and is asked about when the user begins anew',
    async (_, arrived) => {
      const sample = family('A', 'A')
      // The answer below reads this array each time it is asked for, so a later `push` shows in
      // the next reading of the order.
      const tickets = [...(sample.PassengerTicketNumber ?? []), ...arrived]
      const page = await confirming(REFUND, sample)
      const { rebooking, form, refunds, answers } = page
      const [first, second] = (form.leg as LabelledLeg).Passenger.map((line) => [line])
      // Only the first traveller's request goes without an answer; the second one's succeeds and
      // closes the sheet.
      answers[UPDATE] = () => unreachable
      await rebooking.setTicketInfo(first ?? [])
      await rebooking.sureEvent()
      answers[UPDATE] = () => answered({})
      answers.QelNewSalesOrderDetailTrain = () => answered(order({ ...sample, PassengerTicketNumber: tickets }))
      await rebooking.setTicketInfo(second ?? [])
      await rebooking.sureEvent()
      // A successful refund reloads the order after 2000 ms. The wait comes before the new sheet,
      // which starts from the order that the store then holds.
      await vi.advanceTimersByTimeAsync(2000)

      // A new `Rebooking` on the same store, with a `TicketRequests` of its own: the doubt about
      // the first refund has to outlast the first attempt.
      const { rebooking: again } = await openSheet(page, REFUND)
      // The refund of another ticket of this traveller shows only now.
      tickets.push(ticket({ PSOTypeID: 4, PSOShortNr: 'B.1' }))
      await again.setTicketInfo(first ?? [])
      await sureOnceAsked(again, '取消')
      const travellers = () => refunds().map(({ PSOPassengers }) => PSOPassengers?.[0]?.PassengerInfoID)
      // Declined, so nothing is added to the two requests of the first sheet.
      expect(travellers()).toEqual(['a', 'b'])
      await sureOnceAsked(again, '仍要提交')
      expect(travellers()).toEqual(['a', 'b', 'a'])
    },
  )

  test('a refusal has the order read anew: another phone may have given the ticket back', async () => {
    const { rebooking, answers, asked } = await confirming(REFUND, family('A'))
    answers[UPDATE] = () => refused('该订单当前不能退改签')
    await rebooking.sureEvent()
    // Counted after the refusal and before closing, so that the one extra request can only come
    // from `close`.
    const before = asked('QelNewSalesOrderDetailTrain').length
    rebooking.close()
    // `close` reloads with a delay of 0, which still needs the clock to move.
    await vi.advanceTimersByTimeAsync(0)
    expect(asked('QelNewSalesOrderDetailTrain')).toHaveLength(before + 1)
  })

  // The first row has product order X while the ticket belongs to A; the second has no fare at
  // all. In both, `#tickets` comes back empty, so the check-in query is skipped, the form stays
  // with the travellers, and the message appears just once.
  test.each<[string, Sample, TradeOrder[]]>([
    ['its product order', family('A'), [product({ OrderID: 'X' })]],
    ['its fare', { ...family('A'), LegFee: [] }, three],
  ])('a ticket without %s goes no further', async (_, sample, products) => {
    const { form, said } = await confirming(REFUND, sample, products)
    expect([form.step, said()]).toEqual(['passengers', ['未找到该客票的订单信息，请刷新后重试或联系客服']])
  })

  // `#tickets` asks for a fare only when refunding, so the empty `LegFee` that stops a refund
  // above lets a change through.
  test('a change needs no fare', async () => {
    const { form } = await confirming(CHANGE, { ...family('A'), LegFee: [] })
    expect(form.step).toBe('confirmation')
  })

  test('the wait for the older record ends after 15 seconds', async () => {
    // `SimTradeGet` never settles, so only the time limit can end the wait. Without the older
    // record there is nothing to begin with, and `getOldOrderInfo` closes the sheet.
    const { store, use, said } = await loaded(family('A'), { answers: { SimTradeGet: () => new Promise(() => {}) } })
    const onClose = vi.fn()
    // Not awaited, because the clock has to be moved while the call is still waiting.
    void new Rebooking(store, REFUND, onClose, use).getOldOrderInfo()
    await vi.advanceTimersByTimeAsync(15_000)
    expect([said(), onClose.mock.calls.length]).toEqual([['订单数据加载失败，请稍后重试'], 1])
  })
})

describe('there and back with connections, in one product order', () => {
  // Flight n goes from one city to the next in this list: two flights out by way of 武汉, two back
  // by way of 西安.
  const cities = ['北京', '武汉', '上海', '西安', '北京']
  // The flights leave at 08:00 on four days in a row, 1 to 4 June. The fares are given only for
  // flights 1 and 3, the first of each way.
  const sample: Sample = {
    TicketTrip: [0, 1, 2, 3].map((index) =>
      trip({
        SegmentNr: index + 1,
        SegmentQty: 4,
        FlightTypeID: 2,
        Direction: index < 2 ? 1 : 2,
        DirectionSeqNr: (index % 2) + 1,
        DepartureCityName: cities[index],
        ArrivalCityName: cities[index + 1],
        TakeOffDate: `2026-06-0${index + 1} 08:00:00`,
      }),
    ),
    PassengerTicketNumber: [1, 2, 3, 4].map((Segments) => ticket({ Segments })),
    LegFee: [1, 3].map((SegmentNr) => fee({ SegmentNr })),
  }
  // The older record of the same journey, with one segment per way and two flights in each. It
  // carries login data and a second traveller, so that a test can show that neither is handed
  // over.
  const withTicket = (OrderType: number) =>
    product({
      OrderType,
      PlatformInfo: { PlatformUserName: 'a', PlatformPassword: 'secret' },
      Passengers: ['A', 'B'].map((ID) => ({ ID, PassengerCode: `P${ID}` })),
      PSOPassengers: [{ PassengerInfoID: 'a', PassengerIndex: 3 }],
      Ticket: {
        Segments: [
          [1, 2],
          [3, 4],
        ].map((days) => ({ Flights: days.map((day) => ({ DepartureTime: `2026-06-0${day}T08:00` })) })),
      },
    } as Partial<TradeOrder>)

  // The way back is tapped in both rows. Category 8 hands over that way alone, category 9 the
  // whole journey, since abroad the flights of a product order change together.
  test.each([
    [8, ['2026-06-03T08:00']],
    [9, ['2026-06-01T08:00', '2026-06-03T08:00']],
  ])('a change of the way back in category %i hands over these flights', async (OrderType, flights) => {
    const { rebooking, form, use } = await confirming(CHANGE, sample, [withTicket(OrderType)], 1)
    // `waysOf` joins each connection, so four flights read as two ways without the cities in
    // between.
    expect(form.legs.map((leg) => leg.DepartureCityName + leg.ArrivalCityName)).toEqual(['北京上海', '上海北京'])
    await rebooking.sureEvent()
    const change = use.openTicketChange.mock.lastCall?.[0] as TicketChange
    const [changed] = change.orderDetail.Trade.Orders ?? []
    expect(changed?.Ticket?.Segments?.map(({ Flights }) => Flights?.[0]?.DepartureTime)).toEqual(flights)
    // Traveller B is left out, and A carries the index 3 listed under a lower-case a: ids match
    // whatever their case.
    expect(changed?.Passengers).toEqual([{ ID: 'A', PassengerCode: 'PA', PersonCode: 'PA', PassengerIndex: 3 }])
    expect(JSON.stringify(change)).not.toMatch(/secret|StaffCode/)
  })

  /** At noon of the day on which the last of so many flights was flown. */
  async function underWay(flown: number, sta: number) {
    // A flown flight can be neither changed nor given back. With `flown` = 2, the flights at
    // places 0 and 1 are marked so.
    const own = (isLeft: boolean) => ({ IsChangeAble: isLeft, IsRefundAble: isLeft })
    const TicketTrip = sample.TicketTrip?.map((leg, place) => ({ ...leg, ...own(place >= flown) }))
    const page = await confirming(sta, { ...sample, TicketTrip }, [withTicket(9)])
    // Set only after the confirmation is reached, so it is the sending that sees this time. Noon
    // lies after the 08:00 departure of the last flown flight and before that of the next day.
    vi.setSystemTime(`2026-06-0${flown}T12:00+08:00`)
    return page
  }

  // After flight 1 the way out is only half flown and still goes along, read by its first
  // departure on 1 June. After flight 2 it is complete, and only the way back remains.
  test.each([
    [1, ['2026-06-01T08:00', '2026-06-03T08:00']],
    [2, ['2026-06-03T08:00']],
  ])('abroad, after flight %i, a change is for these ways', async (flown, ways) => {
    const { rebooking, use } = await underWay(flown, CHANGE)
    await rebooking.sureEvent()
    const change = use.openTicketChange.mock.lastCall?.[0] as TicketChange
    const [changed] = change.orderDetail.Trade.Orders
    expect(changed?.Ticket?.Segments?.map(({ Flights }) => Flights[0]?.DepartureTime)).toEqual(ways)
  })

  test('flights that were flown are neither given back nor kept', async () => {
    const { rebooking, refunds, store, use } = await underWay(2, REFUND)
    // `taken` joins the two flights left into a single way from 上海.
    expect(rebooking.taken.map(({ DepartureCityName }) => DepartureCityName)).toEqual(['上海'])
    const keeping = new Keeping(store, vi.fn(), use)
    keeping.setTicketInfo(keeping.passenageInfo)
    expect(keeping.ticketInfo.flat().map(({ DepartureCityName }) => DepartureCityName)).toEqual(['上海'])
    await rebooking.sureEvent()
    // The refund lists single flights, not ways, so the one way shown gives two entries: 3 and 4
    // June.
    expect(refunds()[0]?.AirTicket?.TicketDetails.map(({ OriginDate }) => OriginDate)).toEqual([
      '2026-06-03 08:00:00',
      '2026-06-04 08:00:00',
    ])
  })

  // Only the way back is tapped, yet `taken` reads the whole ticket through `refundedWith`. The
  // pairs are `SegmentNr` and `Direction`: all four flights are sent, and the direction tells the
  // ways apart.
  test('a refund says that it takes both ways, and does', async () => {
    const { rebooking, refunds } = await confirming(REFUND, sample, [withTicket(8)], 1)
    expect(rebooking.taken).toHaveLength(2)
    await rebooking.sureEvent()
    expect(
      refunds()[0]?.AirTicket?.TicketDetails.map(({ SegmentNr, Direction }) => [SegmentNr, Direction].join()),
    ).toEqual(['1,1', '1,1', '1,2', '1,2'])
  })
})

// The second and third traveller share product order B, so two requests cover three tickets. The
// first is refused and the second succeeds; the next try sends A alone. The three lines in
// `passenageInfo` show that equal names are not merged.
test('namesakes can both keep their tickets; a second try is only for the one who was refused', async () => {
  const replies = [refused('已值机')]
  const Passenger = ['a', 'b', 'c'].map((id) => traveller(id, { PassengerName: '李明' }))
  const answers = { PNRCancelByPSONr: () => replies.shift() ?? answered({}) }
  const { store, use, asked, said } = await loaded({ ...family('A', 'B', 'B'), Passenger }, { answers })
  const keeping = new Keeping(store, vi.fn(), use)
  keeping.setTicketInfo(keeping.passenageInfo)
  await keeping.cancelPNR()
  expect([keeping.passenageInfo.length, use.showNotice.mock.lastCall?.[0], said()]).toEqual([3, '李明：已值机', []])
  await keeping.cancelPNR()
  expect(asked<{ PSONr: string }>('PNRCancelByPSONr').map(({ PSONr }) => PSONr)).toEqual(['A', 'B', 'A'])
  expect(said()).toEqual(['该订单留用票申请完成！'])
})

// Only b is chosen, but c has a seat under the same product order B, and cancelling that takes
// both. The flights therefore have to name c as well before the user goes on.
test('keeping one ticket names everybody whose seat goes with it', async () => {
  const { store, use } = await loaded(family('A', 'B', 'B'))
  const keeping = new Keeping(store, vi.fn(), use)
  keeping.setTicketInfo(keeping.passenageInfo.slice(1, 2))
  expect(keeping.ticketInfo.flat().flatMap((leg) => leg.Passenger.map((line) => line.PassengerName))).toEqual([
    'b',
    'c',
  ])
})

// Each row changes a few fields of one base record, a refund of two travellers with status 13. A
// train refund comes to 100 − 20 = 80, and a change fee of 40 for two travellers reads as 20 each.
test.each<[string, Partial<RebookRecord>, number, object]>([
  ['a refund that is through', { CustomerDocStatusID: 11 }, REFUND, { state: '退票完成', amount: '----' }],
  ['an open refund of two', { TotalAmount: 80 }, REFUND, { state: '退票中，请稍后查看', names: 'a;b', amount: 80 }],
  ['a train change without a seat', { PSOTypeID: 2, CustomerDocStatusID: 15 }, CHANGE, { state: '已取消' }],
  ['a cancelled change', { PSOTypeID: 2, CustomerDocStatusID: 14 }, CHANGE, { state: '已取消' }],
  ['a train refund', { TrainFee: { TicketPrice: 100, RefundTicketFee: 20 } }, REFUND, { amount: 80 }],
  [
    'a train change',
    { PassengerQty: 2, TrainFee: { TicketChangeFee: 40 } },
    CHANGE,
    {
      fees: [
        ['成人改签票差价', '￥---- X1人'],
        ['改签手续费', '￥20 X1人', 'red'],
      ],
    },
  ],
])('the progress of %s', (_, record, sta, texts) => {
  const Passenger = ['a', 'b'].map((PassengerName) => ({ PassengerName, PSOID: 'f', PSOShortNr: 'A.1' }))
  // `record` is spread last, so that a row's values win over the base. The base status name is
  // 已取消, yet the open refund reads as under way: its state is not simply copied from that name.
  const info = { PSOTypeID: 4, CustomerDocStatusID: 13, CustomerDocStatusCName: '已取消', Passenger, ...record }
  expect(progressTexts(info, sta, true)).toMatchObject(texts)
})

// The price and tax lines come from the original ticket, not from the 90 in the record: 470 + 90 −
// 470 = 90, which equals `TotalAmount`. The service fee of 10 stands outside this sum and is
// listed only to say that it is not returned.
test('the lines of a refund add up to what comes back, and say what is kept', () => {
  const info = { PSOTypeID: 4, CustomerDocStatusID: 50, TotalAmount: 90, TicketPrice: 90, Tax: 0, RefundTicketFee: 470 }
  expect(progressTexts(info, REFUND, false, { TicketPrice: 470, Tax: 90, OtherFee: 10 }).fees).toEqual([
    ['成人票价', '￥470 X1人'],
    ['税费', '￥90 X1人'],
    ['退票手续费', '￥-470 X1人', 'red'],
    ['服务费（不退）', '￥10 X1人'],
  ])
})
