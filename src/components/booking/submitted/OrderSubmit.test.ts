/*
 * Takes an `OrderSubmit` through its twenty-second wait on fake timers and checks what it then
 * says, offers for payment and asks of the services. `later` builds the page over stubbed
 * services, lets the wait run out and returns both, so the tests begin after the first `resolve`.
 * The tables vary the booking info and the orders that the trade holds.
 */
import { expect, test, vi } from 'vitest'
import type { BookStateInfo } from '~/services/booking/orderSubmitted'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { OrderInfo } from '~/services/orders/orders'
import { OrderSubmit } from './OrderSubmit'

const order = (OrderID: string, StatusID: number, StatusName: string) => ({ OrderID, StatusID, StatusName })

/** The page of an order twenty seconds after the booking. */
async function later(info: Partial<BookStateInfo>, Orders: object[], { isReached = true, balance = 120 } = {}) {
  vi.useFakeTimers()
  const trade = answered({ Trade: { Orders, IsPayable: balance > 0, BalanceAmount: balance } })
  // One switch serves both reads: with `isReached` false the trade and the order detail both come
  // back as `unreachable`, while `paymentEvent` goes on working.
  const reply = (value: object) =>
    vi.fn(async (): Promise<Reply<never>> => (isReached ? (value as never) : unreachable))
  const use = {
    getSimTrade: reply(trade),
    getQelSalesOrderDetail: reply(answered({ CostCenter: [{}] })),
    paymentEvent: vi.fn(async () => {}),
  }
  const submitted = { OrderNum: 'S1', TotalAmount: 100, BookStateID: 1, BookState: '订单提交成功', PaymentMethodID: 1 }
  const page = new OrderSubmit(
    { ...submitted, CustomerApproveStatusID: 0, ...info },
    'U1',
    use as unknown as typeof OrderInfo & typeof use,
  )
  page.start()
  expect([page.isWaiting, page.seconds]).toEqual([true, 20])
  await vi.advanceTimersByTimeAsync(19_000)
  // `seconds` never drops below 1, so the call count is what proves that nothing was asked before
  // the last second.
  expect([page.seconds, use.getSimTrade.mock.calls.length]).toEqual([1, 0])
  // The async variant also lets the promises inside `resolve` settle, so stage and state are final
  // when `later` returns.
  await vi.advanceTimersByTimeAsync(1000)
  return { page, use }
}

// Each row gives a name, the booking info, the trade's orders, then the expected title, remark and
// payable sum. In the last row PSOShortNr '1.1' picks the second order, hence 改签失败 although order
// '1' comes first.
test.each<[string, Partial<BookStateInfo>, object[], string, string, number]>([
  ['is still on its way', {}, [order('1', 1, '提交成功')], '订单提交成功', '', 120],
  ['waits for its money', {}, [order('1', 3, '待付款')], '订单待付款', '您所选的结算方式为：现付，请及时完成付款', 120],
  [
    'is paid monthly',
    { PaymentMethodID: 5 },
    [order('1', 26, '出票中')],
    '订单出票中',
    '您所选的结算方式为：月付，正在为您出票',
    0,
  ],
  [
    'is paid monthly but for an own part',
    { PaymentMethodID: 5 },
    [order('1', 3, '待付款')],
    '订单待付款',
    '超出差旅政策限制的金额由您自付，请及时完成付款',
    120,
  ],
  [
    'is a change',
    { PSOInfos: [{ PSOID: 2, PSOShortNr: '1.1' }] },
    [order('1', 11, '已出票'), order('1.1', 48, '改签失败')],
    '订单改签失败',
    '',
    120,
  ],
])('an order that %s', async (_, info, orders, title, remark, payable) => {
  // The balance stays at 120 in each row. The 0 for the monthly order arises because it neither
  // awaits payment nor has payment method 1.
  const { page, use } = await later(info, orders)
  expect([page.isWaiting, page.title, page.remark, page.payable]).toEqual([false, title, remark, payable])
  await page.pay()
  // `split` is true because the stubbed detail lists one cost centre, and 1 > 0.
  expect(use.paymentEvent).toHaveBeenCalledWith({ ordernr: 'S1', accountnr: 'U1', BookerID: 'U1', split: true })
})

test.each<[Partial<BookStateInfo>, string]>([
  [{}, '该订单需要审批，已经发送给对应的审批人审批'],
  [{ lacksApprovers: true }, '该订单需要审批，但审批人可能未收到，请联系贵公司的差旅管理员'],
])('nobody is asked about an order that waits for its approval: %o', async (info, remark) => {
  const { page, use } = await later({ ...info, CustomerApproveStatusID: 25 }, [])
  expect([page.title, page.remark]).toEqual(['订单提交成功', remark])
  // No state was read, so `payable` is 0 even with payment method 1.
  expect([page.payable, use.getSimTrade.mock.calls.length]).toEqual([0, 0])
})

test('without an answer the wait ends all the same, and can be repeated', async () => {
  const { page, use } = await later({}, [], { isReached: false })
  expect([page.stage, page.title]).toEqual(['unknown', '订单提交成功'])
  await page.resolve()
  // One call came from the countdown, the second from the repeated `resolve`.
  expect(use.getSimTrade).toHaveBeenCalledTimes(2)
})

test('a page that closes asks no more', async () => {
  const { page, use } = await later({ CustomerApproveStatusID: 25 }, [])
  page.start()
  page.stop()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(use.getSimTrade).not.toHaveBeenCalled()
})
