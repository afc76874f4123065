/*
 * Checks the page model and the amount breakdown against sample orders, without drawing anything.
 * Each sample is loaded into a real store with prepared answers; the tests then build OrderDetail
 * or call amountBlocks on that store and compare the texts that result. One test goes without a
 * prepared store and starts from the address instead, to follow the token of a link.
 */
import { expect, test, vi } from 'vitest'
import { installNavigator } from '~/platform/navigation'
import type { TicketedTrain } from '~/services/afterSales/order/trainView'
import { answered, unreachable } from '~/services/core/backend/reply'
import { addDays, toDay } from '~/services/core/values/dates'
import type { HotelRoom, HotelRoomFee, OrderInsurance } from '~/services/methods/orderSections'
import { fee, loaded, type Sample, seat, ticket, train, traveller, trip } from '~tests/orderSamples'
import { person, signedIn } from '~tests/session'
import { amountBlocks } from './amountBlocks'
import { OrderDetail } from './OrderDetail'

/**
 * IsAllowClose is what lets the booker cancel. With no IsPayable, 立即支付 must not appear.
 */
const awaited = { CustomerDocStatusID: 2, IsAllowClose: true }
/**
 * The colleague's row uses the same flags and expects no button, so the flags alone must not be
 * enough.
 */
const unpaid = { CustomerDocStatusID: 3, IsAllowClose: true, IsPayable: true }
/**
 * Days are counted from today, so the rows hold whenever they run. Check-out is always three days
 * ahead: 1 gives a stay that starts tomorrow, -2 one that began two days ago.
 */
const stay = (from: number) => [{ CheckInDate: addDays(toDay(), from), CheckOutDate: addDays(toDay(), 3) } as HotelRoom]
/**
 * The trip itself can be closed but neither changed nor refunded, which leaves the cancel button
 * alone. Its text follows the type: 2 expects 取消改签, 4 expects 取消退票.
 */
const pending = (PSOTypeID: number): Sample => ({
  OrderRise: { CustomerDocStatusID: 13 },
  TicketTrip: [trip({ PSOTypeID, IsAllowClose: true, IsChangeAble: false, IsRefundAble: false })],
})
/**
 * Payable and open to invoicing, so those two buttons must remain while trains are being picked.
 */
const trains: Sample = { OrderRise: { ...awaited, IsPayable: true, IsAbleInvoice: true }, TrainTrip: [train()] }
const issued: Sample = { OrderRise: { IsAbleInvoice: true }, TicketTrip: [trip()] }

// Each row gives a name, the order, who looks at it, the expected button texts in page order and,
// for trains, the mode begun. An empty text means no buttons. In the train rows 取消订单 and 催TA一下
// must disappear although the order awaits approval, because both need trains.mode to be
// undefined.
test.each<[string, Sample, 'booker' | 'approver' | 'colleague', string, ('change' | 'refund')?]>([
  ['awaited', { OrderRise: awaited }, 'booker', '取消订单 催TA一下'],
  ['awaited', { OrderRise: awaited }, 'approver', '审批通过 审批拒绝'],
  ['awaited', { OrderRise: awaited }, 'colleague', ''],
  ['unpaid', { OrderRise: unpaid }, 'booker', '取消订单 立即支付'],
  ['unpaid', { OrderRise: unpaid }, 'colleague', ''],
  ['issued', issued, 'booker', '我要退票 我要改签 留用票申请 申请发票'],
  ['issued', issued, 'colleague', ''],
  ['invoiced', { OrderRise: { DocMgt: [{ DNr: 'D1' }] } }, 'booker', '查看发票'],
  ['being changed', pending(2), 'booker', '取消改签'],
  ['being refunded', pending(4), 'booker', '取消退票'],
  ['a stay ahead', { OrderRise: { IsAllowClose: true }, HotelRoom: stay(1) }, 'booker', '取消订单'],
  ['a stay under way', { OrderRise: { IsAllowClose: true }, HotelRoom: stay(-2) }, 'booker', '提前离店'],
  ['a stay under way', { OrderRise: { IsAllowClose: true }, HotelRoom: stay(-2) }, 'colleague', ''],
  ['trains to change', trains, 'booker', '立即支付 取消 立即改签 申请发票', 'change'],
  ['trains to refund', trains, 'booker', '立即支付 取消 立即退票 申请发票', 'refund'],
])('buttons of an order: %s, %#', async (_, sample, viewer, buttons, mode) => {
  // This routing is served in each row, so the approval buttons must depend on who is looking and
  // not on the routing merely being there.
  const CusApproveRoutings = [{ ApproveUserCode: 'approver', IsLatestApprove: true, StatusID: 12 }]
  const answers = { PSOCustomerApproveRoutingPlanBySONr: () => answered({ CusApproveRoutings }) }
  const { store } = await loaded(sample, { viewer: viewer === 'booker' ? 'U1' : viewer, answers })
  // Passing a query and a store keeps the constructor from reading the current address.
  const page = new OrderDetail({}, store)
  if (mode) page.trains.begin(mode, store.trainInfo[0] as TicketedTrain)
  // Joining the texts checks presence, absence and order in one comparison.
  expect(page.buttons.map(({ text }) => text).join(' ')).toBe(buttons)
})

test('an order that cannot be read after something was done to it offers only to be read', async () => {
  const { store, answers } = await loaded(issued)
  // Replaced only after the first load, so the store already holds an order when the next read
  // fails.
  answers.QelNewSalesOrderDetailTrain = () => unreachable
  store.reloadAfter(0)
  // The async form runs the timers that are due and also lets pending promises settle, so the
  // failed read is complete before the buttons are read.
  await vi.advanceTimersByTimeAsync(0)
  expect(new OrderDetail({}, store).buttons.map(({ text }) => text)).toEqual(['重新加载'])
})

// Unlike most rights this one removes something: canRebookTrains turns false when the user holds
// it.
test('the right that takes train changes away does', async () => {
  signedIn(person({ rights: ['Order_trainNoTC'] }))
  expect(new OrderDetail({}, (await loaded(trains)).store).canRebookTrains).toBe(false)
})

test('the token of a link goes to the hand-off page with the order, and leaves the address', () => {
  const reLaunch = vi.fn()
  installNavigator({ reLaunch, navigateTo: vi.fn(), navigateBack: vi.fn() })
  // Must be set before the page is built, since a constructor without arguments takes its query
  // from the current address.
  location.hash = '/packageAccount/pages/orderDetail/orderDetail?orderID=S1&bookID=U1&token=T'
  // With no user signed in, the call takes the token out of the address and relaunches instead of
  // reading the order.
  new OrderDetail().getOrRefreshData()
  expect(reLaunch).toHaveBeenCalledWith({ url: '/packageAccount/pages/transition/index?orderID=S1&bookID=U1&token=T' })
  // reLaunch is a mock and leaves the address alone, so the token can only have gone through
  // dropFromAddress.
  expect(location.hash).not.toContain('token')
})

/**
 * Shares the PSOID h with the stay below, which ties the room to it.
 */
const room = (HotelDetailID: string) => ({ HotelDetailID, PSOID: 'h', RoomPrice: 300, ServiceFee: 30 }) as HotelRoomFee
/**
 * Two rooms from 1 June, 14:00. Leaving on 4 June at 12:00 counts as three nights although it is
 * less than 72 hours; leaving the same evening counts as none.
 */
const nights = (CheckOutDate: string): Sample => ({
  HotelRoom: [{ PSOID: 'h', CheckInDate: '2026-06-01T14:00:00', CheckOutDate } as HotelRoom],
  HotelRoomFee: [room('1'), room('2')],
})

// The fee of 30 over three nights is 10 per room and night, so 300 + 10 gives 310; with no night
// there is nothing to divide by and -- stands in. The flight adds 1000 + 50 to 1050 for each
// adult, and insurance of 30 at 30 each covers one person. For the train, the returned ticket
// still counts among the three fares.
test.each<[string, Sample, string[]]>([
  [
    'three nights',
    nights('2026-06-04T12:00:00'),
    ['总房价 ￥310 x2间 x3晚', '房价 ￥300 x2间 x3晚', '服务费 ￥10/每间晚'],
  ],
  ['no night', nights('2026-06-01T18:00:00'), ['总房价 ￥-- x2间 x0晚', '房价 ￥300 x2间 x0晚', '服务费 ￥--/每间晚']],
  [
    'a flight of two, of whom one is insured, with a coupon',
    {
      Passenger: [traveller('a'), traveller('b')],
      TicketTrip: [trip()],
      PassengerTicketNumber: [ticket()],
      LegFee: [fee({ PassengerQty: 2, Discount: 8.5 })],
      Insurance: [{ ProductName: '航意险' } as OrderInsurance],
      InsuranceFee: [{ TotalAmount: 30, UnitPrice: 30 }],
      CashCouponInfo: [{ CashCouponNr: 'Q1', CashCouponAmount: 20 }],
    },
    [
      '成人 ￥1050 X2人',
      '机票价（经济舱8.5折） ￥1000 X2人',
      '机建/燃油 ￥50 X2人',
      '服务费 ￥0 X2人',
      '航意险 ￥30 X1人',
      '现金券(Q1) ￥  -20',
    ],
  ],
  [
    'a train of three travellers, of whom one has given their ticket back',
    {
      TrainTrip: [train()],
      TrainPassenger: [seat(), seat(), seat({ IsRefund: true })],
      TrainFee: [
        {
          JournalID: 'j1',
          TicketPrice: 100,
          OtherFee: 5,
          RefundTicketFee: 20,
          RefundTotalAmount: 80,
          RefundQty: 1,
        } as never,
      ],
    },
    ['票价 ￥100 X3人', '其他服务费用 ￥5 X3人', '退票手续费 ￥20 X1人', '退款金额 ￥80 X1人'],
  ],
])('the amount of %s', async (_, sample, rows) => {
  const { store } = await loaded(sample)
  const blocks = store.orderInfo ? amountBlocks(store.orderInfo, store) : []
  // Blocks are flattened into one list and empty rows skipped; only the first two entries of a
  // row, its label and its amount, are compared.
  expect(blocks.flatMap((block) => block.rows.flatMap((row) => (row ? `${row[0]} ${row[1]}` : [])))).toEqual(rows)
})
