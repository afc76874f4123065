/*
 * Checks how the answer to a new order is read and when a payment leaves the app, with `backend`
 * supplying the replies. `salesOrderAddServer` has to tell an order from a refusal in several
 * shapes of answer. `paymentEvent` asks for the order's state first, then either passes an address
 * to the spied `location.assign` or keeps the user here with a message.
 */
import { expect, test, vi } from 'vitest'
import type { SalesOrderAddRequest } from '~/services/methods/salesOrderRequest'
import { type PaymentRequest, paymentEvent } from '~/services/payments/paymentEvent'
import { backend } from '~tests/session'
import { salesOrderAddServer } from './orders'

const order = { ID: 7, SOShortNr: 'S7', PSOInfos: [] }

// The fourth case succeeds by its code, but a result without `SOShortNr` still has to come out as
// refused.
test.each<[string, object, boolean]>([
  ['an order', { Code: 0, Result: order }, true],
  ['an order without envelope', order, true],
  ['a refusal in small letters', { code: 1, msg: '余额不足' }, false],
  ['an answer without order', { Code: 0, Msg: '余额不足', Result: {} }, false],
  ['nonsense', { state: 'fine' }, false],
])('%s is taken for what it is', async (_, body, isOrder) => {
  backend(() => ({ body }))
  const reply = await salesOrderAddServer({} as SalesOrderAddRequest)
  expect(reply).toMatchObject(isOrder ? { ok: true, value: order } : { ok: false, failure: 'refused' })
})

const payment = (changes: Partial<PaymentRequest> = {}): PaymentRequest => ({
  ordernr: 'S7',
  accountnr: 'U1',
  BookerID: 'U1',
  ...changes,
})
const toast = () => document.querySelector('[role=status]')?.textContent

// The dot in `S7-1.1` makes it a product order: it is asked for by `PSOShortNr` and paid under its
// own number, while the way back names the order S7. An `amount` of 20 wins over the balance of
// 120.5.
test.each<[string, Partial<PaymentRequest>, object, object, string]>([
  [
    'an order, whatever the names of its travellers hold',
    { payText: '李&PayMoney=1#、王', split: true },
    { SOShortNr: 'S7' },
    { PayMoney: '120.5', PayText: '李&PayMoney=1#、王', split: 'true' },
    '#/packageAccount/pages/orderDetail/orderDetail?orderID=S7&bookID=U1&payid=',
  ],
  [
    'a change of it',
    { ordernr: 'S7-1.1', SOShortNr: 'S7', from: 'list' },
    { PSOShortNr: 'S7-1.1' },
    { OrderId: 'S7-1.1' },
    '#/packageAccount/pages/orderDetail/orderDetail?orderID=S7&bookID=U1&payid=list',
  ],
  [
    'the own part of a ride',
    { amount: 20 },
    { SOShortNr: 'S7' },
    { PayMoney: '20' },
    '#/packageAccount/pages/orderDetail/orderDetail?orderID=S7&bookID=U1&payid=',
  ],
])('pays %s', async (_, changes, query, values, back) => {
  const leave = vi.spyOn(location, 'assign').mockImplementation(() => undefined)
  const calls = backend(() => ({ body: { Code: 0, Result: { OrderRise: { IsPayable: true, BalanceAmount: 120.5 } } } }))
  await paymentEvent(payment(changes))
  expect(calls[0]?.param).toEqual(query)
  const address = new URL(String(leave.mock.lastCall?.[0]), 'http://here')
  // Reading the parsed query back proves the escaping: a raw `payText` would add a second
  // `PayMoney` and end the query at its `#`.
  expect(Object.fromEntries(address.searchParams)).toMatchObject(values)
  expect(address.searchParams.get('returnurl')).toBe(location.href.split('#')[0] + back)
})

test.each<[string, object | undefined, string]>([
  ['an order that is paid', { OrderRise: { IsPayable: false } }, '订单无法支付，请刷新看看最新状态！'],
  ['an answer without order', {}, '支付状态获取失败，请稍后重试'],
  ['no answer', undefined, '支付状态获取失败，请稍后重试'],
])('with %s the user stays and is told', async (_, Result, text) => {
  const leave = vi.spyOn(location, 'assign').mockClear()
  // Without a `Result` the handler returns undefined, which stands for no answer; `{}` is truthy
  // and gives a successful answer that lacks `OrderRise`.
  backend(() => Result && { body: { Code: 0, Result } })
  await paymentEvent(payment())
  expect(leave).not.toHaveBeenCalled()
  expect(toast()).toBe(text)
})
