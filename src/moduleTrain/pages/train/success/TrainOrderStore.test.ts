/*
 * Runs the store against scripted replies and a fake clock, and checks when it stops loading, when
 * it moves on and what it tells the user.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { Trade } from '~/services/methods/trade'
import { TrainOrderStore } from './TrainOrderStore'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The order and its ticket share StatusID, while the change has its own. The amounts 550 and 50
 * add up to 600, so a test can tell which one the store picked.
 */
const trade = (StatusID: number, PaymentMethodID = 5, changeStatus = 15, IsPayable = false) =>
  answered({
    Trade: {
      ...{ TradeID: '27', StatusID, PaymentMethodID, IsPayable, TotalAmount: 600 },
      Orders: [
        { OrderID: '27.0', OrderType: 3, StatusID, TotalAmount: 550 },
        { OrderID: '27.1', OrderType: 3, StatusID: changeStatus, TotalAmount: 50 },
      ],
    } as Trade,
  })

/**
 * Plays the replies in turn and repeats the last one for as long as the store asks.
 */
async function watch(replies: Reply<{ Trade: Trade }>[], changeId?: string) {
  const use = {
    simTradeGet: vi.fn(async () => (replies.length > 1 ? replies.shift() : replies[0]) ?? unreachable),
    redirectTo: vi.fn(),
    navigateTo: vi.fn(),
  }
  const store = new TrainOrderStore({ tradeID: '27', changeId, BookerID: 'U1' }, use)
  store.trade.start()
  // Eleven loads three seconds apart take about 30 seconds, so a minute shows that no twelfth
  // follows.
  await vi.advanceTimersByTimeAsync(60_000)
  return { store, loads: use.simTradeGet.mock.calls.length, opened: use.redirectTo.mock.calls[0]?.[0].url }
}

test('an order is handed on when the railway has it, also after a load that got lost', async () => {
  expect(await watch([trade(1), unreachable, trade(22)])).toMatchObject({
    loads: 3,
    opened: '/moduleTrain/pages/train/ticket-issue/index?orderID=27&psid=27.0',
  })
})

// The ticket's status 21 ends the watch after one load, and the changeId keeps the page from being
// replaced.
test('a change stays, with its own amount and state', async () => {
  const { store, loads, opened } = await watch([trade(21)], '27.1')
  expect([loads, opened, store.amount, store.hasFailed]).toEqual([1, undefined, 50, true])
})

// The order has status 21 throughout, so the result must come from the change's line.
test.each([7, 14, 15, 48])('a change in status %i has failed', async (status) => {
  const { store } = await watch([trade(21, 5, status)], '27.1')
  expect(store.hasFailed).toBe(true)
})

// No remark is listed for status 11; the text comes from IsPayable.
test('a change whose difference is due asks for the payment', async () => {
  const { store } = await watch([trade(11, 1, 23, true)], '27.1')
  expect(store.getRemark()).toBe('您所选的结算方式为：现付，请及时完成付款')
})

// Status 3 has a remark for payment method 1 only, hence the undefined with method 5.
test.each([
  [2, 5, '该订单需要审批，已经发送给对应的审批人审批'],
  [3, 1, '您所选的结算方式为：现付，请及时完成付款'],
  [3, 5, undefined],
  [26, 5, '您所选的结算方式为：月付，正在为您出票'],
])('status %i, paid by %i, is loaded eleven times', async (status, method, remark) => {
  const { store, loads } = await watch([trade(status, method)])
  expect([loads, store.getRemark(), store.amount]).toEqual([11, remark, 600])
})
