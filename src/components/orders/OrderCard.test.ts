import { expect, test } from 'vitest'
import type { ProductOrderSummary, SalesOrder } from '~/services/methods/orders'
import { backend, signedIn } from '../../../tests/session'
import { OrderCard } from './OrderCard'

const attempts = (...TrainNr: string[]) =>
  JSON.stringify(TrainNr.map((each) => ({ OriginDate: '2024-06-01', TrainNr: each })))
const grabbing = { ProductCategoryID: 3, BusinessModeID: 5, CustomerDocStatusID: 22, PSOShortNr: 'P1' }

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
  const card = new OrderCard({ OrderDate: '2024-05-01T08:30:00', ProductSalesOrders } as SalesOrder)
  await card.load()
  expect(card.dateOf(product as ProductOrderSummary)).toBe(date)
  expect(calls).toHaveLength(RawData ? 1 : 0)
})
