/*
 * Tests booking a travel product from form to order, against the simulated backend of tourWorld.
 * Each test opens a TravelProductBooking for one item, changes its store where needed, submits,
 * and then compares the requests that were sent with the messages shown. Single backend answers
 * can be replaced, refused or lost, which is how retries and doubtful orders are covered. Dialogs,
 * toasts and the result page are mocked, so their calls stand for what the user would see.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { showNotice } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { ProductType } from '~/services/codes/productTypes'
import type { SaleOrder } from '~/services/methods/salesOrderRequest'
import { PayWay, paymentPair } from '~/services/payments/paymentMethods'
import { openOrderResult } from '~/services/tours/booking/openOrderResult'
import type { BookingExpense, GroupBuy, TravelProductBookingItem } from '~/services/tours/travelProduct'
import { type Instead, once, refusal, tourWorld } from '~tests/tourWorld'
import { TravelProductBooking } from './TravelProductBooking'

vi.mock('~/platform/dialog')
vi.mock('~/platform/overlay')
vi.mock('~/services/tours/booking/openOrderResult')
// Without this, lastCall could return a toast or notice of an earlier test, and
// toHaveBeenCalledOnce would count across tests.
afterEach(() => void vi.clearAllMocks())

/**
 * The two accounts differ in approval: when paying at once, the employee's order still needs it
 * and the secretary's does not.
 */
const [employee, secretary] = ['13800000001', '13800000003']

/**
 * The code doubles as the description, so a unit's price line can be recognised by it.
 */
const expense = (VendorCode: string, price: number, Qty = 1): BookingExpense => ({
  ...{ VendorCode, Qty, Desc: VendorCode },
  ...{ SalesPrice: price, BasePrice: price, VendorBasePrice: price - 10 },
})

type Item = Partial<TravelProductBookingItem>

/**
 * An ordinary tour of 880 without delivery. The changes are spread last and replace whole fields,
 * so a new Expenses list takes the place of the default one.
 */
const item = (changes: Item): TravelProductBookingItem => ({
  ...{ OriginalID: '1002', Code: 'TP1002', Name: '西湖', SubName: '标准房', UnitCode: 'TP1002-1' },
  ...{ CategoryID: 796, SubCategoryID: 851, ProductCategoryCName: '自由行', OwnerCode: 'QEL', OriginalVendorCode: 'V' },
  ...{ IsVirtual: 1, ExpressCharge: 0, SaleModeID: ProductType.General, PassengerInfoOption: '' },
  ...{ StartDate: '2026-05-13', EndDate: '2026-09-01', Expenses: [expense('TP1002-1', 880)] },
  ...changes,
})

const flash: Item = {
  ...{ Code: 'TP1005', SaleModeID: ProductType.Spike, UnitCode: 'SK1005-1', SecondKillID: 'SK1005' },
  Expenses: [expense('TP1005-1', 1299)],
}

/**
 * The changes reach only the GroupBuy part; the order's price comes from the expense of 398.
 */
const group = (changes: Partial<GroupBuy> = {}): Item => ({
  ...{ Code: 'TP1003', SaleModeID: ProductType.Group, UnitCode: 'TP1003-1', Expenses: [expense('TP1003-1', 398)] },
  GroupBuy: {
    ...{ ID: 'TB1003', TeamBuyID: 'TB1003-3', SalesUnitCode: 'TB1003-3', TeamBuyPersonQty: 3, Title: '温泉' },
    ...{ BTBID: null, HeadPrice: 398, MemberPrice: 428, SalesPrice: 528, PersonQty: 1, UseDate: '2026-05-13' },
    ...{ DurationUMID: 68, Duration: 3, ...changes },
  },
})

/**
 * Opens a form that is ready to submit. Here orders is a function because the orders are sent only
 * later, and each call reads those sent so far.
 */
async function open(phone: string, changes: Item = {}, instead?: Instead) {
  const { user, ...around } = tourWorld(phone, instead)
  const page = new TravelProductBooking(item(changes), user)
  await page.open()
  const orders = () => around.sent('SalesOrderAddAutoFlow').map(({ SaleOrder }) => SaleOrder as SaleOrder)
  return { ...around, page, store: page.store, orders }
}

/**
 * Replaces the answer of each method whose name ends this way; undefined leaves other methods to
 * the simulated backend.
 */
const answering =
  (name: string, Result: object): Instead =>
  ({ method }) =>
    method.endsWith(name) ? { body: { Code: 0, Result } } : undefined

// The goods come to 2 × 100 + 50 = 250, with the courier 260, and less the cash coupon of 50 the
// order asks 210. The lines carry the fee of 10 each, 200 + 10 and 50 + 10, so they add up to 270
// and not to the order's amount.
test('each unit has its own line with the courier fee in it; the order counts that fee once, and takes off the coupons', async () => {
  const goods = { IsVirtual: 0, ExpressCharge: 10, Expenses: [expense('A', 100, 2), expense('B', 50)] }
  const { page, store, orders, sent } = await open(employee, goods)
  await store.address?.load()
  // An empty choice differs from no choice: it keeps the first discount coupon from being taken by
  // default.
  store.coupons[1]?.choose([])
  await page.submit()
  expect(sent('RcashCouponByOrder')[0]).toMatchObject({
    CashCouponTypeIDs: [6],
    RcashCouponProducts: [{ id: 'Tour', amount: 150, sourcetypeid: 5 }],
  })
  expect(store.priceLines.map(({ title, price }) => title + price)).toEqual(['A100', 'B50', '现金券-50', '快递费10'])
  const line = (PPSalesUnitCode: string, TotalAmount: number) => ({
    ...{ PPSalesUnitCode, SKUnitCode: '' },
    TravelProductExpenses: [{ TotalAmount, ExtraFee: 10 }],
  })
  expect(orders()[0]).toMatchObject({
    ...{ TotalAmount: 210, SaleModeID: 1 },
    ProductSalesOrders: [
      {
        ...{ ExpenseAmount: 260, DeliveryMethodID: 1, DeliveryAddress: expect.stringMatching(/市.+ \S+ 1\d{10}$/) },
        TravelProduct: { PSOTravelProducts: [line('A', 210), line('B', 60)] },
        SalesOrderAdvanceCashCoupons: [{ CashCouponAmount: 50, OwnerTypeID: 2 }],
      },
    ],
  })
})

// Spaces, brackets, plus signs and hyphens are removed before the check, so the last number is
// tested as 85285223456.
test.each([
  ['', '请输入联系人号码'],
  ['138', '请输入正确的联系人号码'],
  ['zhou20240506@example.com', '请输入正确的联系人号码'],
  ['85223456', undefined],
  ['+852 8522-3456', undefined],
])('the number "%s" of a contact is answered with %s', async (ContactMobile, fault) => {
  const { store } = await open(employee)
  store.changeContact({ ...store.contact, ContactMobile })
  expect(store.formFault).toBe(fault)
})

// No coupon is chosen here, so the first of each kind applies; together they exceed 55, and the
// amount stops at 0.
test('coupons worth more than the goods leave nothing to pay, on the page and on the order', async () => {
  const { page, store, orders } = await open(employee, { Expenses: [expense('A', 55)] })
  await page.submit()
  expect([store.payable, orders()[0]?.TotalAmount]).toEqual([0, 0])
})

const noLevels = answering('CustomerApproveByCondition', { ApproveRules: [{ ArrayOfRole: null }] })
const oneLevel = answering('CustomerApproveByCondition', {
  ApproveRules: [
    { ArrayOfRole: [{ Roles: [{ ID: 1, Name: '经理', SeqNr: 1, ApproveUsers: [{ UserCode: 'U1002' }] }] }] },
  ],
})

// The statuses are those of the order and then of its product order; the last number counts the
// approver requests. In the last row the answer stays unusable at the second try too, so no order
// is sent at all.
test.each<[string, string, PayWay, Instead | undefined, number[], number]>([
  ['monthly, under a rule with levels', employee, PayWay.Month, undefined, [25, 25], 1],
  ['monthly, under a rule without', employee, PayWay.Month, noLevels, [0, 0], 0],
  ['now, where that needs approval too', employee, PayWay.Now, undefined, [25, 25], 1],
  ['now, where it does not', secretary, PayWay.Now, oneLevel, [0, 13], 0],
  ['monthly, the levels read at the second try', employee, PayWay.Month, once('QelPersonGet', refusal), [25, 25], 1],
  ['monthly, with an answer that lacks the rule', employee, PayWay.Month, answering('ByCondition', { a: 1 }), [], 0],
])('the approval of an order paid %s', async (_, phone, way, instead, statuses, routings) => {
  const { page, store, orders, sent } = await open(phone, {}, instead)
  store.choosePayment(paymentPair(way))
  await page.submit()
  const posted = orders().flatMap((order) => [order, ...(order.ProductSalesOrders ?? [])])
  expect(posted.map(({ CustomerApproveStatusID }) => CustomerApproveStatusID)).toEqual(statuses)
  expect(sent('PSOCustomerApproveRoutingAdd')).toHaveLength(routings)
})

/**
 * Each pair is an account type and its balance, which may be text where the company hides it.
 */
const ledgers = (...accounts: [number, number | string][]) =>
  answering('LedgerAccountCashGet', {
    LedgerAccountCashs: accounts.map(([AccountTypeID, AvailableBalance]) => ({ AccountTypeID, AvailableBalance })),
  })

// With nothing picked, the last way offered is used. The limit is compared with the 880 before
// coupons: 879.5 is refused and 880 is enough. A second cash account is not added to the first,
// but credit lines are: 100 + 250 falls short, 500 + 500 suffices. A hidden balance is no number,
// so the form lets the order through.
test.each<[string, Instead, string | undefined, string?]>([
  ['cash that falls short before coupons', ledgers([1, 879.5], [1, 9000]), '现金账户', '现金账户不足'],
  ['cash that is just enough', ledgers([1, 880]), '现金账户'],
  ['credit lines that fall short', ledgers([1, 9000], [2, 100], [2, 250]), '月结', '企业剩余额度不足'],
  ['credit lines that are enough together', ledgers([2, 500], [2, 500]), '月结'],
  ['a secret balance', ledgers([2, '***']), '月结'],
  ['no accounts', ledgers(), '现付'],
  ['balances that cannot be read', once('LedgerAccountCashGet', refusal), undefined, '支付方式加载失败，请重试'],
])('880 yuan against %s', async (_, instead, chosen, said) => {
  const { page, store, orders } = await open(secretary, {}, instead)
  await page.submit()
  expect([store.paymentMethod?.name, vi.mocked(showToast).mock.lastCall?.[0].title]).toEqual([chosen, said])
  expect(orders()).toHaveLength(said ? 0 : 1)
})

// Stock or a place taken before the refusal must be reused, or a second try would take it twice.
test.each([
  ['BookingOrderCreate', group(), { SaleModeID: 3, BookingOrderNr: expect.any(String) }],
  ['SKPSUAdvanceSalesCU', flash, { SaleModeID: 2 }],
])('%s is not repeated after a refused order, and its quantity stays', async (method, sale, header) => {
  const { page, store, orders, sent } = await open(employee, sale, once('SalesOrderAddAutoFlow', refusal))
  await page.submit()
  expect(openOrderResult).not.toHaveBeenCalled()
  // Has no effect, because the quantity is fixed once something is held.
  store.setQuantity(2, 0)
  await page.submit()
  expect(sent(method)).toHaveLength(1)
  expect(orders()).toMatchObject([header, header])
  expect(openOrderResult).toHaveBeenCalledOnce()
})

// The order exists although its answer never came; sending it again would double it, so exactly
// one may be sent and its approvers are still added.
test.each([
  ['an ordinary tour', {}],
  ['a group', group()],
])('an order of %s whose answer is lost is found, and gets its approvers', async (_, sale) => {
  const { page, world, orders, sent } = await open(employee, sale, once('SalesOrderAddAutoFlow', 'lost'))
  await page.submit()
  expect([orders().length, sent('PSOCustomerApproveRoutingAdd').length]).toEqual([1, 1])
  const made = [...world.orders.values()].at(-1)
  expect(made?.levels).toHaveLength(2)
  expect(openOrderResult).toHaveBeenCalledWith(made?.number)
})

test.each([
  ['a place in a group', 'BookingOrderCreate', group()],
  ['a flash sale', 'SKPSUAdvanceSalesCU', flash],
])('%s that was taken counts for another form until an order stands, or its time is over', async (_, method, sale) => {
  const instead = once('SalesOrderAddAutoFlow', refusal)
  const { page, store, orders, sent } = await open(employee, { ...sale, SaleEnd: '2026-05-09 12:00:00' }, instead)
  // A new form looks up held places in its constructor, so each call shows what is kept at that
  // moment.
  const choose = () => new TravelProductBooking(item(sale), store.user)
  store.setQuantity(2, 0)
  await page.submit()
  const now = Date.now()
  // Four days on, the hold has run out. The clock is then set back, and the same hold must count
  // again for the next form.
  vi.setSystemTime(now + 4 * 24 * 3600_000)
  expect(choose().store.held).toBeUndefined()
  vi.setSystemTime(now)
  const again = choose()
  await again.open()
  await again.submit()
  expect(sent(method)).toHaveLength(1)
  // Equal totals show that the quantity of 2 came along with the hold, although the second form
  // was built with 1.
  expect(orders().map(({ TotalAmount }) => TotalAmount)).toEqual(Array(2).fill(orders()[0]?.TotalAmount))
  expect(openOrderResult).toHaveBeenCalledOnce()
  expect(choose().store.held).toBeUndefined()
})

test.each([
  [69, 24, 24 * 60],
  [68, 3, 72 * 60],
  [1, 30, 30],
])('a group of unit %i and duration %i stays open for %i minutes', async (DurationUMID, Duration, minutes) => {
  const { page, sent } = await open(employee, group({ DurationUMID, Duration }))
  await page.submit()
  // The times are compared to the millisecond, so the clock must not move between the submit and
  // this line.
  const EndDate = new Date(Date.now() + minutes * 60_000).toISOString()
  expect(sent('BookingOrderCreate')).toMatchObject([{ BookingOrder: { BookingTeamBuy: { EndDate } } }])
})

// Without a place in a group no order may follow, and the notice must say plainly that the group
// booking failed.
test.each<[string, Item, Instead?]>([
  ['has no duration', group({ Duration: 0 })],
  ['is never answered', group(), once('BookingOrderCreate', 'lost')],
])('a group that %s sends no order, and leaves no doubt about that', async (_, sale, instead) => {
  const { page, orders } = await open(employee, sale, instead)
  await page.submit()
  expect([orders(), vi.mocked(showNotice).mock.lastCall?.[0]]).toEqual([[], expect.stringMatching(/^拼团下单失败/)])
})

// The reminder is secondary: its refusal must not keep the user from the result of an order that
// stands.
test('a presale ends the reminder, and stands when that fails', async () => {
  const presale: Item = {
    ...{ Code: 'TP1004', SaleModeID: ProductType.Advance, OwnerID: 'PS-TP1004-1', StartDate: '2026-05-01T00:00:00' },
    Expenses: [{ ...expense('TP1004-1', 1299), PUnitCode: 'PS-TP1004-1' }],
  }
  const { page, sent } = await open(secretary, presale, once('CustomerRemindCU', refusal))
  await page.submit()
  expect(sent('CustomerRemindCU')).toMatchObject([{ OwnerID: 'PS-TP1004-1', SaleModeID: 3, StatusID: 3 }])
  expect(openOrderResult).toHaveBeenCalledOnce()
})

// A blank description falls back to the counting word of the category. Only devices start at their
// lowest sales quantity, here 2; the other categories ignore it and start at 1.
test.each([
  [803, '台数', 2],
  [839, '单数', 1],
  [851, '份数', 1],
])('a unit of category %i without a name counts %s, from %i', async (SubCategoryID, label, min) => {
  const Expenses = [{ ...expense('A', 18, 2), Desc: ' ', LowestSalesQty: 2, MaxQty: 5 }]
  const { store } = await open(employee, { SubCategoryID, Expenses })
  expect(store.quantities).toEqual([{ label, min, max: 5, value: 2 }])
})
