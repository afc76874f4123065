/*
 * Checks the address that opens an order in the back office: the token is percent-encoded and the
 * callback is not. An id that is empty or holds special characters, or a missing token, gives a
 * refusal.
 */
import { expect, test } from 'vitest'
import { backOfficeOrder } from './backOfficeOrder'

test('the token is encoded, the callback is not', async () => {
  expect(await backOfficeOrder({ orderId: '27.1', bookerID: 'U1' }, async () => 'a+b&c')).toMatchObject({
    value:
      '/sites/office/?access_token=a%2Bb%26c&callbackurl=/sites/office/account/orderDetail?info={"OrderId":"27.1","BookerID":"U1"}',
  })
})

test.each([
  ['27&callbackurl=//elsewhere', 'U1', 'token'],
  ['27', 'U1#', 'token'],
  ['', 'U1', 'token'],
  ['27', 'U1', undefined],
])('order "%s" of "%s" with %s leads nowhere', async (orderId, bookerID, token) => {
  expect((await backOfficeOrder({ orderId, bookerID }, async () => token)).ok).toBe(false)
})
