/*
 * Follows coupons from the chosen flights to the order: a trip becomes a product, the product goes
 * into the request for coupons, and the coupons found become an amount and the entries of an
 * order. The backend is replaced by a function that returns a fixed reply.
 */
import { expect, test } from 'vitest'
import { flightProduct } from '~/services/flights/flightProduct'
import { backend, signedIn } from '~tests/session'
import { advanceCashCoupons, couponAmount, orderCoupons } from './coupons'

const place = (cityIataCode: string) => ({ countryCode: 'CN', cityIataCode })
const flight = (from: string, to: string, day: string, TotalPrice: number) => {
  const times = { DepartureDate: `${day} 08:00:00`, ArrivalDate: `${day} 10:00:00` }
  const Flight = { DepartureInfo: place(from), ArrivalInfo: place(to), ...times }
  // The cast is needed because the object holds only what `flightProduct` reads.
  return {
    ...times,
    AgencyCode: 'AG',
    MarketingAirline: 'MU',
    TotalPrice,
    Segment: { ClassAvail: [{ Agency: 'AG', Flight }] },
    selectedCabin: { FlightCOS: 'M', Cabin: 'Y' },
  } as unknown as Parameters<typeof flightProduct>[0][number]
}
/**
 * Out and back on different days and at different prices, so that a mix-up of first and last
 * flight would show.
 */
const trip = [flight('BJS', 'SHA', '2026-03-18', 800.1), flight('SHA', 'BJS', '2026-03-20', 650.2)]

test.each([
  [true, 8, 1450.3],
  [false, 9, 800.1],
])('coupons judge a trip (domestic: %s) by its days, flights and price', (isDomestic, category, amount) => {
  expect(flightProduct(trip, isDomestic)).toMatchObject({
    productcategoryid: category,
    air: {
      godate: '2026-03-18 08:00:00',
      backdate: '2026-03-20 10:00:00',
      amount,
      segments: [
        { segment: { departurecity: 'BJS', arrivalcity: 'SHA', cabincode: 'M', cabinclass: 'Y' } },
        { segment: { departurecity: 'SHA', arrivalcity: 'BJS' } },
      ],
    },
  })
})

test('what coupons take off the price is what the order names', async () => {
  // Has to come before the request, which takes the user and company codes from the session.
  signedIn()
  const found = { cashcoupontypeid: 6, startdate: '2026-01-01', enddate: '2026-12-31', remark: '', sharecode: 'S' }
  // The second coupon has no number and must be dropped; if it were kept, the amount would be
  // 160.3 and not 80.3.
  const RcashCoupons = [
    { ...found, cashcouponnr: 'A', name: '现金券', amount: 50.1 },
    { ...found, cashcouponnr: '', name: '还没有券号', amount: 80 },
    { ...found, cashcouponnr: 'B', name: '现金券', amount: 30.2 },
  ]
  const calls = backend(() => ({ body: { Code: 0, Result: { RcashCoupons } } }))
  const reply = await orderCoupons('cash', flightProduct(trip, true))
  expect(calls[0]?.param).toMatchObject({
    cashcoupontypeids: [6],
    RcashCouponProducts: [{ usercode: 'UP1', companycode: 'C1', sourcetypeid: 11, productcategoryid: 8 }],
  })
  // A failed reply turns into an empty list, which the expectations below then reject.
  const coupons = reply.ok ? reply.value : []
  expect(couponAmount(coupons)).toBe(80.3)
  // The share code "S" does not reach the order: it is kept as `ShareCode`, while an order entry
  // reads `UseShareCode`, which is undefined here and ignored by `toEqual`.
  expect(advanceCashCoupons(coupons)).toEqual([
    { CurrencyID: 4, CashCouponNr: 'A', CashCouponAmount: 50.1, CashCouponPrice: 50.1 },
    { CurrencyID: 4, CashCouponNr: 'B', CashCouponAmount: 30.2, CashCouponPrice: 30.2 },
  ])
})
