/*
 * Books travel products through the same requests that the client posts and checks what comes
 * back. Most steps go through `ask` of a `visit`, while `sellOut` and the orders of the world are
 * reached directly where a request could not set up or find the case. The steps within a test
 * build on each other: a hold or a place in a group comes before its order, and a check is often
 * repeated to see what the step changed.
 */
import { expect, test } from 'vitest'
import type { SaleOrder } from '~/services/methods/salesOrderRequest'
import type { GroupBuyBookingOrder, PresaleBookingRequest, ProductJournalEntry } from '~/services/methods/travel'
import { sellOut } from '../rules/tours'
import { travel } from '../seed/posted'
import { readTime } from '../values/clock'
import { visit } from '../visit'
import { call } from './answer'

type Visit = ReturnType<typeof visit>

/** As the booking page posts it: for the contact, neither on business nor privately. */
function order({ ask }: Visit, product: string, day: string, price: number, more: Partial<SaleOrder> = {}) {
  // The nature of travel that `travel` may have filled in is overwritten with undefined, and
  // `more` is spread last below so that a case can set fields such as `SaleModeID`.
  const line = { ...travel(readTime(day), product, price), TravelNatureCode: undefined }
  const SaleOrder = { Passengers: [{ PassengerName: '周砚青' }], ProductSalesOrders: [line], ...more } as SaleOrder
  return ask('QelApi.Tundral.SalesOrderAddAutoFlow', { SaleOrder, IsBook: true, IsAsynch: false }).SOShortNr
}

// The last column is part of the expected refusal; a row without it must go through. 2026-05-16 is
// a Saturday, so the working day's 880 no longer matches the price.
test.each<[string, string, string, number, Partial<SaleOrder>, string?]>([
  ['a working day', 'TP1002', '2026-05-13', 880, {}],
  ['a weekend at the price of a working day', 'TP1002', '2026-05-16', 880, {}, '价格已变动'],
  ['a day that is sold out', 'TP1002', '2026-05-14', 880, {}, '库存不足'],
  ['a withdrawn product', 'TP1029', '2026-05-13', 160, {}, '已下架'],
  ['goods without an address', 'TP1015', '2026-05-13', 211, {}, '收货地址'],
  ['a flash sale of which nothing is held', 'TP1005', '2026-05-13', 1299, { SaleModeID: 2 }, '已抢完'],
  ['a group without a place in it', 'TP1003', '2026-05-13', 398, { SaleModeID: 3 }, '拼团订单不存在'],
])('an order of a travel product: %s', (_, product, day, price, more, refusal) => {
  // Booking is wrapped in a function so that `expect` can catch the refusal, and it opens a fresh
  // visit so that no row uses up another's stock.
  const book = () => order(visit(), product, day, price, more)
  if (refusal) expect(book).toThrow(refusal)
  else expect(book).not.toThrow()
})

test('a flash sale is bought once, and not at all when others were faster', () => {
  const check = ({ ask }: Visit) =>
    ask('QelApi.ProductCatalog.CheckSalesUnitStock', { SaleModeID: 1, OwnerID: 'SK1005', Date: '', UserCode: 'U1001' })
  const first = visit()
  expect(check(first).IsStockOK).toBe(true)
  // The hold has to come before the order: the table above shows that a flash order without one is
  // refused.
  first.ask('ProductCatalog.SKPSUAdvanceSalesCU', {
    ...{ SecondKillID: 'SK1005', PPSalesUnitCode: 'SK1005-1', TravelDate: '2026-05-13' },
    ...{ Qty: 1, StatusID: 3, UserCode: 'U1001' },
  })
  order(first, 'TP1005', '2026-05-13', 1299, { SaleModeID: 2 })
  // Both refusals say that stock is not OK, and `ReturnValue` tells them apart: -1 after the
  // caller's own purchase, 0 when others took everything.
  expect(check(first)).toEqual({ IsStockOK: false, ReturnValue: -1 })

  const late = visit()
  sellOut(late.world, 'TP1005')
  expect(check(late)).toEqual({ IsStockOK: false, ReturnValue: 0 })
})

test('whoever takes the last place of a group pays as a member, and the group no longer runs', () => {
  const guest = visit()
  // A function and not a value, because the list is asked for again after the group has filled up.
  const running = () =>
    guest.ask('QelApi.ProductCatalog.BookingTeamBuyByCondition', {
      ...{ ID: 'TB1003', TeamBuyID: 'TB1003-3', StatusID: 6, PPSalesUnitCode: 'TP1003-1' },
    }).BookingTeamBuyList
  const [{ BTBID = '' } = {}] = running()
  const join = () =>
    guest.ask('QelApi.ProductCatalog.BookingOrderCreate', {
      BookingOrder: {
        ...{ ID: 'TB1003', TeamBuyID: 'TB1003-3', BTBID },
        BookingOrderDetails: [{ Qty: 1, UseDate: '2026-05-13' }],
      } as GroupBuyBookingOrder,
    })
  // `join()` runs while the arguments are built, so the place in the group exists before the order
  // that names its number.
  const TradeID = order(guest, 'TP1003', '2026-05-13', 428, { SaleModeID: 3, BookingOrderNr: join().BONr })
  const { Trade } = guest.ask('QelApi.Tundral.SimTradeGet', { TradeID, BookerID: 'U1001' })
  expect(Trade.BookingOrder).toEqual({ LatestStatusID: 14, TeamBuyPersonQty: 3 })
  expect(running().map((group) => group.BTBID)).not.toContain(BTBID)
  // The same `BTBID` is posted again, now that the group is full.
  expect(join).toThrow('已满员')
})

test('a presale purchase is used by its buyer alone, on days with stock, until nothing is left', () => {
  const { world, ask } = visit('13800000003')
  const bought = [...world.orders.values()].find(({ saleMode }) => saleMode === 4)
  const PSOID = bought?.lines[0]?.number ?? ''
  const journal = (TravelDate: string, Qty: number) =>
    ask('QelApi.ProductCatalog.ProductJournal', {
      PJournals: [{ RecordNr: PSOID, PPSalesUnitCode: 'TP1004-1', TravelDate, Qty } as ProductJournalEntry],
    }).JournalResults[0]?.IsSuccess
  const status = () =>
    ask('QelApi.Tundral.SimTradeGet', { TradeID: bought?.number ?? '', BookerID: 'U1003' }).Trade.BookingStatus

  // `ask` speaks for the visitor, so another person has to go through `call`, on the same world.
  const asOther = () =>
    call(world, 'QelApi.ProductCatalog.Presale.BookingOrderbyPSOID', { PSOID }, world.findPerson('U1001'))
  expect(asOther).toThrow('只有预订人')
  expect(() => journal('2026-05-14', 1)).toThrow('库存不足')
  // The entries run from left to right: 4 are too many and fail, 3 still succeed afterwards, so
  // the failed attempt used nothing up. The status stays 1 until the booking below is made.
  expect([journal('2026-05-16', 4), journal('2026-05-16', 3), status()]).toEqual([false, true, 1])
  ask('QelApi.ProductCatalog.Presale.CreateBookingOrder', {
    ...{ PSOID, UseDate: '2026-05-16', BookingQty: 3, DifferenceUnitPrice: 80 },
    BookingPsgCerts: ['1', '2', '3'].map((CertNr) => ({ CertNr })),
  } as PresaleBookingRequest)
  // Booking all 3 leaves nothing to use, which turns the status from 1 to 0.
  expect(status()).toBe(0)
  const { SalesOrders } = ask('QelApi.Tundral.QelSalesOrderByConditionGet', {
    ...{ BookerID: 'U1003', SOShortNr: bought?.number, PageCount: 1, PageSize: 10 },
  })
  expect(SalesOrders[0]?.ProductSalesOrders[0]?.FirstDepartureDate).toBe('2026-05-16T00:00:00')
})
