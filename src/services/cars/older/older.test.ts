/*
 * Runs the older stores and page steps against a fake backend whose answers each test gives as a
 * table. The tests cover which offers are recommended, what is ordered and saved, when the order
 * status is asked for, when a failure is told and which page follows a status. The overlay is
 * mocked, so messages can be counted. The saved ride and the mock outlive a single test, which is
 * why some tests reset them first.
 */
import { expect, test, vi } from 'vitest'
import { currentPage, view } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { endMarker, startMarker } from '~/services/cars/map/mapPieces'
import type { CarOffer, RideStatus } from '~/services/methods/cars'
import { backend, signedIn } from '~tests/session'
import type { OlderStaff } from './comploSaleOrder'
import { MapStore } from './MapStore'
import { inCarStep, inServiceStep, waitingStep } from './olderSteps'
import { type SavedCarSearch, savedCarSearch } from './savedCarSearch'
import { type OlderStep, WaitStore } from './WaitStore'

// Vitest hoists this above the imports, so the stores, too, get the mocked `showToast`.
vi.mock('~/platform/overlay')

/** A backend that finds its answers by the last part of the method's name; all other answers are lost. */
function answer(results: Record<string, unknown>) {
  signedIn()
  const calls = backend(({ method }) => {
    // The table is read at each call, so a test may change its answers between two steps.
    // "QelApi.RentCar.QueryOrderList" is looked up as "QueryOrderList".
    const Result = results[method.split('.').at(-1) ?? '']
    // An empty object still counts as an answer; only a missing or falsy entry is a lost one.
    return Result ? { body: { Code: 0, Result } } : undefined
  })
  return (name: string) => calls.filter(({ method }) => method.endsWith(name)).map(({ param }) => param)
}

/**
 * "1:40" becomes an offer of supplier "1" with the fee 40 and the whole text as its mark.
 */
const offers = (text: string) =>
  text
    .split(' ')
    .map(
      (each) => ({ SupplierId: each.split(':')[0], TotalFee: Number(each.split(':')[1]), PriceMark: each }) as CarOffer,
    )

// The fees are expected in ascending order, but the cheapest offer need not be among them. In the
// second row supplier 3 is left out with a fee of 1, while all five offers of suppliers 1 and 11
// stay. In the first row 35 and 50 drop out, though 40 stays.
test.each([
  ['1:40 11:30 2:25 3:20 4:50 5:35', [20, 25, 30, 40]],
  ['1:5 1:4 11:3 11:2 1:9 3:1', [2, 3, 4, 5, 9]],
  ['2:9 3:8', [8, 9]],
])('of the offers %s the recommended ones cost %j', async (text, fees) => {
  answer({ QueryProductList: { orderId: 'E1', productPriceList: [{ VehicleId: 1, PriceList: offers(text) }] } })
  const store = new MapStore()
  expect(await store.callCarCompute({} as never)).toBe(true)
  expect(store.recommends.map(({ TotalFee }) => TotalFee)).toEqual(fees)
})

test.each([true, false])(
  'an order that is booked (%s) is left for the trip pages, with names only',
  async (BookingStatus) => {
    const asked = answer({
      SalesOrderAddAutoFlow: { SOShortNr: 'S1', PSOInfos: [{ PSOShortNr: 'P1', BookingStatus }] },
    })
    // The record is shared by both runs. Without this, the unbooked run could find the one that
    // the booked run has left.
    await savedCarSearch.drop()
    const store = new MapStore()
    const colleague = { PersonName: '韩梅', Sex: 0, Proofs: [{ Name: 'NI', Value: '4401' }] }
    store.change({
      priceMarks: offers('1:40'),
      staff: [{ AccountCode: 'UP1', PersonName: '我' }, colleague] as OlderStaff[],
    })
    expect(await store.onCallSubmit()).toBe(BookingStatus)
    // The first traveller has the account code of the user, so the name comes from the account and
    // not from "我".
    expect(asked('SalesOrderAddAutoFlow')[0]?.SaleOrder).toMatchObject({
      SourceTypeID: 5,
      Passengers: [
        { PassengerName: '李雷', Nation: 'CN', CertNr: '' },
        { Sex: 'F', CertNr: '4401' },
      ],
      ProductSalesOrders: [{ RentCar: { PSOCarRentals: [{ CarRentalExpenses: [{ Qty: 2, TotalAmount: 40 }] }] } }],
    })
    expect((await savedCarSearch.read())?.staff).toEqual(
      BookingStatus ? [{ PersonName: '我' }, { PersonName: '韩梅' }] : undefined,
    )
  },
)

test('an order in a final status is not asked about again', async () => {
  const Order = { StatusID: 23 }
  const asked = answer({ SimOrderGet: { Order } })
  const store = new MapStore()
  await store.updateOrderStatus('P1')
  // The table holds this same object, so the next read answers 29. After that the third call sends
  // nothing, which leaves two reads and one update.
  Order.StatusID = 29
  await store.updateOrderStatus('P1')
  await store.updateOrderStatus('P1')
  expect([asked('SimOrderGet').length, asked('UpdateOrderStatus').length]).toEqual([2, 1])
})

const point = { latitude: 23, longitude: 113 }
/**
 * The steps read `Markers` by position: the start has to come before the end.
 */
const saved: SavedCarSearch = {
  orderId: 'E1',
  qlpOrder: 'P1',
  staff: [],
  departureDate: '',
  priceMarks: [],
  payWay: 5,
  Markers: [startMarker(point), endMarker(point)],
}

test('a failure that lasts is told once, and the next one again', async () => {
  const store = new WaitStore(saved)
  const results: Record<string, unknown> = {}
  answer(results)
  vi.mocked(showToast).mockClear()
  const told = []
  // One store serves all four rounds because it remembers the last failure. The second failure
  // adds no message, the good round clears the memory, and the fourth round brings the count to 2.
  for (const isWell of [false, false, true, false]) {
    results.SimOrderGet = isWell ? { Order: { StatusID: 23 } } : undefined
    results.UpdateOrderStatus = {}
    // In this status the driver's position is not asked for, so the order status alone decides
    // whether the round went well.
    await inCarStep(store, 'driverArrived')
    told.push(vi.mocked(showToast).mock.calls.length)
  }
  expect(told).toEqual([1, 1, 1, 2])
})

test.each<[string, OlderStep, Partial<Record<RideStatus, string>>]>([
  [
    'waitCar',
    waitingStep,
    { canceling: 'stay', driverArrived: 'ingCar', inService: 'ingService', canceled: 'callCar' },
  ],
  ['ingCar', inCarStep, { dispatched: 'stay', inService: 'ingService', dispatching: 'callCar' }],
  [
    'ingService',
    inServiceStep,
    {
      inService: 'stay',
      endService: 'stay',
      completed: 'index',
      dispatched: 'ingCar',
      payed: 'paySuccess',
      canceled: 'callCar',
    },
  ],
])('%s hands the ride on by its status', async (_, step, pages) => {
  // Every backend answer is lost here, so the choice of page must not depend on the requests that
  // a step makes.
  answer({})
  for (const [status, page] of Object.entries(pages)) {
    // Each status starts from the index page. For "completed" the expected "index" therefore means
    // that the step has opened nothing.
    view.redirectTo({ url: '/packageCar/pages/index/index' })
    const next = await step(new WaitStore(saved), status as RideStatus)
    if (next !== 'stay') next()
    // The last page waits for its record.
    await vi.waitFor(() =>
      expect([status, next === 'stay' ? next : currentPage().path.split('/')[3]]).toEqual([status, page]),
    )
  }
})
