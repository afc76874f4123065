/*
 * Checks by the keys of the request which searches are limited to a period: with the order number
 * 27001 neither date may be sent, while a blank number counts as none and keeps both.
 */
import { expect, test } from 'vitest'
import { defaultCondition } from '~/services/orders/salesOrders'
import { backend, signedIn } from '~tests/session'
import { tripOrders } from './tripOrders'

test.each([
  ['27001', false],
  [' ', true],
])('with the order number "%s" the search is limited to a period: %s', async (SOShortNr, isLimited) => {
  signedIn()
  const calls = backend(() => ({ body: { Code: 0, Result: { SalesOrders: [] } } }))
  await tripOrders(undefined, { ...defaultCondition(), SOShortNr }).reload()
  expect(calls.map(({ param }) => ['StartDate' in (param ?? {}), 'EndDate' in (param ?? {})])).toEqual([
    [isLimited, isLimited],
  ])
})
