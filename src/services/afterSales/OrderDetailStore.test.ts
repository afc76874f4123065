/*
 * Checks what the page of one order shows and does, with faked backend answers and timers that are
 * moved by hand. The store tests build their order with `loaded`, which returns the store together
 * with the requests recorded so far; `DETAIL` and `NOTICE` name the requests to answer or count.
 * They follow one chain: the order is read, the booker's older record comes along with it, and
 * that record leads to the notice and its countdown. Reading a deadline from text and grouping
 * approvers are tested directly, without a store.
 */
import { describe, expect, test, vi } from 'vitest'
import { settings } from '~/platform/settings'
import { getDiffSecond } from '~/services/afterSales/order/OrderNotify'
import { readRouting } from '~/services/afterSales/order/orderRouting'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import type { CusApproveRouting } from '~/services/methods/orders'
import { followedBy, loaded, order, product, train } from '~tests/orderSamples'

const DETAIL = 'QelNewSalesOrderDetailTrain'
const NOTICE = 'NotifySmartTemplateByShortNr'

describe('loading', () => {
  test.each([
    ['waits for its seat', {}, [train()], 1],
    ['waits for an approval', { CustomerApproveStatusID: 25 }, [train()], 0],
    ['is queued for a seat', { BusinessModeID: 5 }, [train()], 0],
    ['has got its seat from the queue', { BusinessModeID: 5, CustomerDocStatusID: 23 }, [train()], 1],
    ['has a change', {}, [train(), train({ PSOTypeID: 2 })], 0],
  ])('a train order that %s: the page for seats', async (_, own, TrainTrip, opened) => {
    // `own` is spread last, so a case can override the shared status 22 and approval 0.
    const { use } = await loaded({
      OrderRise: { ProductCategoryID: 3, CustomerDocStatusID: 22, CustomerApproveStatusID: 0, ...own },
      TrainTrip,
    })
    expect(use.redirectTo).toHaveBeenCalledTimes(opened)
  })

  test('the answer to an earlier load is dropped, and a failure leaves the order', async () => {
    const { store, answers, said } = await loaded({})
    const waiting: ((reply: Reply<unknown>) => void)[] = []
    answers[DETAIL] = () => new Promise((resolve) => waiting.push(resolve))
    const loads = [store.getOrderDetail(), store.getOrderDetail()]
    // The later load answers first. Both requests must be out by now: the optional call would skip
    // a missing resolver, and the loads would never settle.
    waiting[1]?.(refused('维护中'))
    // Status 3 would show up in the title if this late answer were taken; the expected 11 is what
    // the first loading left.
    waiting[0]?.(answered(order({ OrderRise: { CustomerDocStatusID: 3 } })))
    await Promise.all(loads)
    expect([store.orderTitleInfo?.StatusID, said()]).toEqual([11, ['维护中']])
  })

  test('who has not booked the order gets neither its older record nor its notice', async () => {
    const { asked } = await loaded({}, { viewer: 'U2' })
    // The notice is asked for only after the older record has arrived, so leaving out the one
    // leaves out the other.
    expect([asked('SimTradeGet'), asked(NOTICE)]).toEqual([[], []])
  })

  test.each([
    [23, true],
    [11, false],
  ])('a company that pays early, status %i', async (CustomerDocStatusID, isPayable) => {
    settings.payableCompanyCodes.push('C9')
    // The order itself says it is not payable, so `true` can only come from the company's entry in
    // the settings together with a status that awaits payment.
    const { store } = await loaded({ OrderRise: { CompanyCode: 'C9', CustomerDocStatusID, IsPayable: false } })
    expect(store.orderTitleInfo?.IsPayable).toBe(isPayable)
  })
})

describe('the notice', () => {
  // The disabled config stands first and has no text, so a notice appears only if the enabled one
  // is picked.
  const notice = (BusinessStatus: number, Content: string) => () =>
    answered({
      NotifyConfigs: [{ IsEnable: false }, { IsEnable: true, TemplateName: Content, BusinessStatus, Content }],
    })

  // Minutes are counted from now, 30 × 60 = 1800, while a clock time is measured against 11:00.
  // Text without a usable number gives 0 rather than NaN.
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
    // Of the 120 seconds 61 have passed, which leaves 59.
    expect([store.notice.hasNotify, store.notice.timeStr]).toEqual([true, '00:00:59'])
    // The backend keeps answering with the same two minutes, so ten more minutes would bring
    // several reloads if the store forgot that the time had run out. Two reads are expected: the
    // first loading and the one at zero.
    await vi.advanceTimersByTimeAsync(600_000)
    expect([store.notice.hasNotify, asked(DETAIL).length, store.planeTicket.length]).toEqual([false, 2, 1])
  })

  test('of two unpaid changes the older one has its countdown and is paid first, then the other one', async () => {
    // Older records may write the kind as a text.
    const change = { PSOTypeID: '2' as never, StatusID: 3 }
    // The newer change is listed first, so it must be the creation time, not the place in the
    // list, that puts A.1 ahead.
    const products = [
      product(),
      product({ ...change, OrderID: 'A.2', CreateTime: '2026-05-03 10:00:00' }),
      product({ ...change, OrderID: 'A.1', CreateTime: '2026-05-02 10:00:00' }),
    ]
    const answers = { [NOTICE]: notice(3, '请在2分钟内支付') }
    const { store, actions, use, asked } = await loaded({}, { products, answers })
    for (const PSOShortNr of ['A.1', 'A.2']) {
      expect([asked(NOTICE).at(-1), store.notice.hasNotify]).toEqual([{ PSOShortNr }, true])
      await actions.toPayOrder()
      expect(use.paymentEvent).toHaveBeenLastCalledWith(expect.objectContaining({ ordernr: PSOShortNr }))
      // One second more than the two minutes: the countdown of A.1 ends, the order is read again,
      // and the next round finds A.2 asked about.
      await vi.advanceTimersByTimeAsync(121_000)
    }
  })

  test('the latest change is asked about while it is being issued, and no longer once the page has gone', async () => {
    const products = [product(), product({ OrderID: 'A.1' }), product({ OrderID: 'A.2', StatusID: 26 })]
    const { store, asked } = await loaded({}, { products, answers: { [NOTICE]: notice(1, '出票中') } })
    await vi.advanceTimersByTimeAsync(25_000)
    store.close()
    // As long as before closing, so a timer that had survived `close` would add to the three
    // requests: one on loading and two in the first 25 seconds.
    await vi.advanceTimersByTimeAsync(25_000)
    expect(asked(NOTICE)).toEqual(Array(3).fill({ PSOShortNr: 'A.2' }))
  })
})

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
  // The level with `SeqNr` 2 comes first and stays first. It holds U2 twice, as 经理 and as 总监,
  // since the repeated 经理 entry is merged; U3 forms the second level, hence [2, 1].
  const entries = [
    entry('U2', 2, { IsLatestApprove: true }),
    entry('U3', 1),
    entry('U2', 2),
    entry('U2', 2, { RoleName: '总监' }),
  ]
  const { CusApproveRoutings, isAro } = readRouting(entries, 'U2')
  expect([CusApproveRoutings.map((level) => level.length), isAro]).toEqual([[2, 1], true])
  // The entries with status 12 are still in the list, yet the added decision outweighs them, and
  // U2 is no longer asked.
  expect(readRouting([...entries, entry('U2', 2, { StatusID: 13, IsPass: true })], 'U2')).toMatchObject({
    isAro: false,
    userIsPass: true,
  })
})
