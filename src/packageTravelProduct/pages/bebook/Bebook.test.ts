import { afterEach, expect, test, vi } from 'vitest'
import { showToast } from '~/platform/overlay'
import { openOrderResult } from '~/services/tours/booking/openOrderResult'
import type { ReservationHandoff } from '~/services/tours/booking/presalePurchase'
import { type Instead, once, refusal, tourWorld } from '~tests/tourWorld'
import type { Order } from '../../../../standin/backend/world/orders'
import { Bebook } from './Bebook'

vi.mock('~/platform/overlay', { spy: true })
vi.mock('~/services/tours/booking/openOrderResult')
afterEach(() => void vi.clearAllMocks())

const said = () => vi.mocked(showToast).mock.lastCall?.[0].title
const traveller = (PersonName: string, document: string, PersonLastNameEN?: string) => ({
  ...{ PersonCode: PersonName, PersonName, PersonLastNameEN },
  Proofs: [{ Name: document, Value: '123456' }],
})

/** Opens the form for two of three bought pieces, on a Saturday that costs 80 more. */
async function open(changes: Partial<ReservationHandoff> = {}, instead?: Instead) {
  const { world, user, sent } = tourWorld('13800000003', instead)
  const order = [...world.orders.values()].find(({ saleMode }) => saleMode === 4) as Order
  const { guid: psoid = '', number: orderId = '' } = order.lines[0] ?? {}
  const asked = { psoid, orderId, shortNr: order.number, passengerInfoOption: '1', date: '2026-05-16', qty: 2 }
  const page = new Bebook({ ...asked, ...changes }, user)
  await page.book.load()
  page.toggleRule()
  page.setPassengers([traveller('张三', 'ID'), traveller('李四', 'ID')])
  return { page, world, order, sent }
}

test('the difference is the whole one, whatever price and pieces an address claims', async () => {
  const { page, sent, order } = await open({ price: 1, balanceQty: 99, qty: 50 } as Partial<ReservationHandoff>)
  expect(page.qty).toBe(3)
  page.setQty(2)
  await Promise.all([page.submit(), page.submit()])
  expect(sent('SalesOrderUpdateByPSOShortNr')).toMatchObject([
    {
      ProductSalesOrders: [
        {
          ...{ TotalAmount: 160, InternalVendorInfo: { VendorTotalAmount: 160 } },
          PSOPassengers: [{ PassengerIndex: 0 }, { PassengerIndex: 1 }],
          TravelProduct: { PSOTravelProducts: [{ TravelProductExpenses: [{ Qty: 2, UnitPrice: 80 }] }] },
        },
      ],
    },
  ])
  expect(sent('CreateBookingOrder')).toMatchObject([{ TravelProductID: '1004', DifferenceTotalAmount: 160 }])
  expect(order.messages.at(-1)?.text).toBe('5x预约')
})

test('a working day adds nothing to the order', async () => {
  const { page, order } = await open({ date: '2026-05-13' })
  await page.submit()
  expect([order.lines.length, vi.mocked(openOrderResult).mock.calls.length]).toEqual([1, 1])
})

test.each([
  ['1', traveller('张三', 'PP'), '出行人信息必须是中文姓名+身份证'],
  ['1', traveller('Zhang', 'ID'), '出行人信息必须是中文姓名+身份证'],
  ['2', traveller('张三', 'ID', 'ZHANG'), '出行人信息必须是英文名+护照'],
  ['2', traveller('张三', 'PP'), '出行人信息必须是英文名+护照'],
  ['', traveller('张三', 'ID'), '张三缺少护照信息，请先补充'],
])('under document rule "%s" nothing is sent for %j', async (passengerInfoOption, person, text) => {
  const { page, sent } = await open({ passengerInfoOption, qty: 1 })
  page.setPassengers([person])
  await page.submit()
  expect([said(), sent('ProductJournal')]).toEqual([text, []])
})

test.each([
  [[{ IsSuccess: false }], '添加预订单失败'],
  [null, '预订失败'],
])('a journal that answers %j leaves nothing to pay', async (JournalResults, text) => {
  const { page, order } = await open({}, once('ProductJournal', { body: { Code: 0, Result: { JournalResults } } }))
  await page.submit()
  expect([said(), order.lines.length, page.isQtyFixed]).toEqual([text, 1, false])
})

test.each([
  ['SalesOrderUpdateByPSOShortNr', refusal, 2],
  ['SalesOrderUpdateByPSOShortNr', 'lost', 1],
  ['CreateBookingOrder', refusal, 2],
  ['CreateBookingOrder', 'lost', 1],
] as const)('with %s ending in %j each step is written once, in %i attempts', async (method, answer, attempts) => {
  const { page, world, order } = await open({}, once(method, answer))
  await page.submit()
  expect(openOrderResult).toHaveBeenCalledTimes(2 - attempts)
  page.setQty(1)
  if (attempts > 1) await page.submit()
  expect(world.tours.reservations).toMatchObject([{ quantity: 2, isConfirmed: true }])
  expect(order.lines.slice(1).map(({ amount }) => amount)).toEqual([160_00])
  expect(openOrderResult).toHaveBeenCalledOnce()
})
