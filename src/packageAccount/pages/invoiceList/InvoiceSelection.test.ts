/*
 * Checks which product orders InvoiceSelection lets onto one invoice, and that ticks survive
 * loading further pages. The reading of orders and the notice are replaced through the second
 * constructor parameter, so no backend or dialog is involved.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import type { ProductOrderSummary } from '~/services/methods/orders'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { InvoiceSelection } from './InvoiceSelection'

/**
 * Two fields are enough here, as the selection compares rows by identity and not by ID.
 */
const row = (PaymentMethodID: number, TotalAmount: number) => ({ PaymentMethodID, TotalAmount }) as ProductOrderSummary

test('one invoice takes one way of payment: the head of a mixed card keeps the ticks made before', async () => {
  // Plain floating-point addition makes 0.1 + 0.2 into 0.30000000000000004, so the exact 0.3
  // expected below also tests the sum.
  const [now, monthly, later] = [row(1, 500), row(5, 0.1), row(5, 0.2)]
  const mixed = [now, monthly]
  const orders = [mixed, [later]].map((ProductSalesOrders) => ({ ProductSalesOrders }) as ListedOrder)
  const showNotice = vi.fn(async () => true)
  const selection = new InvoiceSelection(undefined, {
    getQelSalesOrderByCondition: async () => answered(orders),
    showNotice,
  })
  await selection.load()
  await selection.toInvoice()
  selection.toggle([later])
  selection.toggle([now])
  // The first notice comes from toInvoice with nothing ticked, the second from tapping now while
  // later is ticked.
  expect(showNotice.mock.calls).toEqual([['请选择订单进行开票'], ['不能同时勾选结算类型不同的订单']])

  // With later ticked, now is disabled, so the head of the card adds only monthly. The ticks
  // follow the list, which puts monthly before later although it was ticked after it.
  selection.toggle(mixed)
  expect([selection.ticked, selection.amount, selection.isChecked(mixed)]).toEqual([[monthly, later], 0.3, true])
  selection.toggle(mixed)
  selection.toggle([later])
  expect(selection.isDisabled(now)).toBe(false)
  // With nothing ticked, the first row of the card sets the way of payment: now goes in and
  // monthly stays out.
  selection.toggle(mixed)
  expect([selection.ticked, selection.isDisabled(later)]).toEqual([[now], true])
})

test('what is ticked stays ticked when further orders come; those without anything to invoice stay out', async () => {
  const order = (SOShortNr: string, ...ProductSalesOrders: ProductOrderSummary[]) =>
    ({ SOShortNr, ProductSalesOrders }) as ListedOrder
  const [first, later] = [row(5, 1), row(5, 2)]
  // B, C and D have no product orders, so the whole second page shows nothing. A single loadMore
  // has to go on to the third page to reach E.
  const pages = [[order('A', first), order('B')], [order('C'), order('D')], [order('E', later)]]
  const selection = new InvoiceSelection(undefined, {
    getQelSalesOrderByCondition: async (_, page = 1) => ({ ...answered(pages[page - 1] ?? []), rowCount: 5 }),
    showNotice: vi.fn(),
  })
  await selection.load()
  selection.toggle([first])
  await selection.salesOrders.loadMore()
  selection.toggle([later])
  expect(selection.salesOrders.rows.map(({ SOShortNr }) => SOShortNr)).toEqual(['A', 'E'])
  expect(selection.ticked).toEqual([first, later])
})
