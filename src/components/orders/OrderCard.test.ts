/*
 * Checks two answers of `OrderCard`: the date it shows for a product and whether it offers
 * payment. The date cases run `load` against a faked backend and count its requests; the payment
 * cases need no loading, since `canPay` reads the order and the session directly.
 */
import { expect, test } from 'vitest'
import type { ProductOrderSummary } from '~/services/methods/orders'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { backend, signedIn } from '~tests/session'
import { OrderCard } from './OrderCard'

const attempts = (...TrainNr: string[]) =>
  JSON.stringify(TrainNr.map((each) => ({ OriginDate: '2024-06-01', TrainNr: each })))
/**
 * Meets all the conditions of `isGrabbing`, so `load` asks for the trains tried for.
 */
const grabbing = { ProductCategoryID: 3, BusinessModeID: 5, CustomerDocStatusID: 22, PSOShortNr: 'P1' }

// With '<' as its raw data the product has no attempts and no departure date, so the order's own
// date appears: 2024-05-01 08:30.
test.each<[string, Partial<ProductOrderSummary>, string | undefined, string]>([
  ['several trains that are tried for', grabbing, attempts('G1', 'G2'), '2024-06-01等、G1等'],
  ['one train', grabbing, attempts('G1'), '2024-06-01、G1'],
  ['trains that cannot be read', grabbing, '<', '2024-05-01 08:30'],
  ['a stay', { ProductCategoryID: 2, FirstDepartureDate: '2024-06-03T14:00:00' }, undefined, '2024-06-03'],
  ['a flight', { ProductCategoryID: 8, FirstDepartureDate: '2024-06-03T14:00:00' }, undefined, '2024-06-03 14:00'],
])('%s: the date', async (_, product, RawData, date) => {
  signedIn()
  const calls = backend(() => ({ body: { Code: 0, Result: { PurchaseOrder: { RawData } } } }))
  const ProductSalesOrders = [product as ProductOrderSummary]
  const card = new OrderCard({ OrderDate: '2024-05-01T08:30:00', ProductSalesOrders } as ListedOrder)
  // `dateOf` reads what `load` has stored, so the order of these two calls matters.
  await card.load()
  expect(card.dateOf(product as ProductOrderSummary)).toBe(date)
  expect(calls).toHaveLength(RawData ? 1 : 0)
})

// Each row overrides a payable order booked by 'UP1'. Spelling the booker 'up1' must still allow
// payment, while 'UP2' must not.
test.each<[string, Partial<ListedOrder>, ofCompany: boolean, canPay: boolean]>([
  ['the booker, however the code is spelt', { BookerID: 'up1' }, false, true],
  ['a colleague', { BookerID: 'UP2' }, false, false],
  ['nothing to pay', { IsPayable: false }, false, false],
  ["the booker among the company's orders", {}, true, true],
  ['there, an order of the monthly bill', { PaymentMethodID: 5 }, true, false],
])('paying: %s', (_, order, ofCompany, canPay) => {
  signedIn()
  const card = new OrderCard(
    { BookerID: 'UP1', IsPayable: true, PaymentMethodID: 1, ...order } as ListedOrder,
    ofCompany,
  )
  expect(card.canPay).toBe(canPay)
})
