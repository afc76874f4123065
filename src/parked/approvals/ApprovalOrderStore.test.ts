/*
 * Checks how the store groups waiting orders by departure and which number a decision sends to the
 * backend.
 */
import { expect, test, vi } from 'vitest'
import { chinaNow } from '~/services/core/values/dates'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { backend, signedIn } from '~tests/session'
import { ApprovalOrderStore } from './ApprovalOrderStore'

/**
 * Dates are counted back from now, so the groups come out the same on any day.
 */
const order = (daysAgo: number, PSOShortNr = 'P1') => ({
  SOShortNr: `S${daysAgo}`,
  ProductSalesOrders: [
    { PSOShortNr, CustomerDocStatusID: 2, FirstDepartureDate: chinaNow().subtract(daysAgo, 'day').format() },
  ],
})

test('waiting orders are sorted by how long ago their trip began', async () => {
  signedIn()
  // Three days ahead and today fall below 1, days 1 and 30 share the middle group, and 31 opens
  // the last.
  backend(() => ({ body: { Code: 0, Result: { SalesOrders: [-3, 0, 1, 30, 31].map((days) => order(days)) } } }))
  const store = new ApprovalOrderStore()
  await store.selectTab(0)
  expect(
    [store.orderInfos, store.laterOrder, store.latestOrder].map((list) => list.map((each) => each.SOShortNr)),
  ).toEqual([['S-3', 'S0'], ['S1', 'S30'], ['S31']])
})

test.each([
  ['P1', { SOShortNr: 'S0' }],
  ['P1.2', { SOShortNr: null, PSOShortNr: 'P1.2' }],
])('the decision on %s names %o', async (number, named) => {
  // Fakes setTimeout alone, so the delayed reload does not add a call during the test.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  signedIn()
  const calls = backend(() => ({ body: { Code: 0 } }))
  const store = new ApprovalOrderStore({ showModal: async () => true, showToast: vi.fn() })
  await store.toApprovalOrder(true, order(0, number) as ListedOrder)
  expect(calls[0]?.param).toEqual({ ...named, IsPass: true, UserCode: 'UP1' })
})
