/*
 * Checks the helpers behind an order's approval card: its title, what a decision is about, the
 * days of a tour and the fare lines of a flight. Rows name only the fields that matter, and
 * `product` adds a number.
 */
import { expect, test } from 'vitest'
import type { ProductOrderSummary } from '~/services/methods/orders'
import { approvalTitle, awaitedOrder, fareLines, productOf } from './orderApproval'

const product = (values: Partial<ProductOrderSummary>) => ({ PSOShortNr: 'P1', ...values }) as ProductOrderSummary

// A reason outranks the payment method, and a method without a wording leaves the middle of the
// title empty.
test.each([
  [{ ContrReason: '客户指定', PaymentMethodID: 5 }, '违背差旅政策审批单'],
  [{ PaymentMethodID: 5 }, '订单月结审批'],
  [{ PaymentMethodID: 1 }, '订单现付审批'],
  [{ PaymentMethodID: 3 }, '订单审批'],
])('%o is titled %s', (values, title) => {
  expect(approvalTitle([product(values)])).toBe(title)
})

const waiting = { IsAllowCustomerApprove: true }

// The dot in "P1.2" marks a change. In the second row "P1.1" is passed over because it awaits
// nothing.
test.each<[string, Partial<ProductOrderSummary>[], object | undefined]>([
  ['the order', [waiting], { SOShortNr: 'S1' }],
  ['the order, though a change of it is decided', [{ PSOShortNr: 'P1.1' }, waiting], { SOShortNr: 'S1' }],
  ['the change that waits', [{ PSOShortNr: 'P1.1' }, { PSOShortNr: 'P1.2', ...waiting }], { PSOShortNr: 'P1.2' }],
  ['nothing', [{}], undefined],
])('a decision is about %s', (_, products, expected) => {
  expect(awaitedOrder('S1', products.map(product))).toEqual(expected)
})

test.each([
  ['a tour that is sold for months', 1, '2026-09-03', '使用日期：2026-05-13'],
  ['a presale', 4, '2026-09-03', '预约日期：2026-05-13 - 2026-09-03'],
  ['a presale whose day is chosen', 4, '2026-05-13', '使用日期：2026-05-13'],
])('the days of %s', (_, saleMode, LastArrivalDate, line) => {
  const tour = product({ ProductCategoryID: 796, Intro: '西湖', FirstDepartureDate: '2026-05-13', LastArrivalDate })
  expect(productOf([tour])?.describe?.(tour, 1, saleMode)).toEqual(['西湖', line])
})

/**
 * The amount is built so that exactly `service` is left as the fee: 960.1 less 900 and 50.1 gives
 * 10.
 */
const fare = (type: 'ADT' | 'CHD' | 'INF' | undefined, TicketPrice: number, service = 0) =>
  product({
    ProductCategoryID: 8,
    TotalAmount: TicketPrice + 50.1 + service,
    TicketPrice,
    Tax: 50.1,
    PSOPassengers: type ? [{ PassengerName: '', PassengerTypeCode: type }] : [],
  })

// The two adults add up to 1700, 100.2 and 20, the infant's fee of 0 is left out, and the fare
// without a passenger gets no line. An unknown tax hides the fee as well.
test.each<[string, ProductOrderSummary[], string[]]>([
  [
    'summed by who flies',
    [fare('ADT', 900, 10), fare('INF', 90), fare('ADT', 800, 10), fare(undefined, 7)],
    ['成人￥1700+基建燃油￥100.2+服务费￥20', '婴儿￥90+基建燃油￥50.1'],
  ],
  ['those of a change', [{ ...fare('ADT', 900, 10), PSOTypeID: 2 }], ['成人￥900+基建燃油￥50.1+改签手续费￥10']],
  ['not all known', [{ ...fare('ADT', 900, 10), Tax: null as never }], ['成人￥900+基建燃油￥--']],
])('the fares of a flight are %s', (_, orders, lines) => {
  expect(fareLines(orders)).toEqual(lines)
})
