/*
 * Tests the hotel methods through ask, from the list to the verified price of a room. The helpers
 * list and rates hide that a first answer may be incomplete: they ask again and return the full
 * one. All requests share one stay of two nights in two rooms, on which the sums in the tests
 * rest.
 */
import { beforeEach, expect, test } from 'vitest'
import type { HotelListSearch } from '~/services/methods/hotels'
import { visit } from '../visit'

/**
 * Bound anew before each test. The backend counts repeated questions, and rates expects its first
 * one to be incomplete, so counts carried over from another test could break it.
 */
let { ask } = visit()

beforeEach(() => {
  ;({ ask } = visit())
})

const stay = { CheckInDate: '2026-05-12', CheckOutDate: '2026-05-14', RoomCount: 2, Adult: 1, OfficeID: 'C01' }

function list(CityCode: string, more: Partial<HotelListSearch> = {}) {
  const request = { ...stay, CityCode, PageNo: 0, PageSize: 50, ...more }
  const first = ask('QelApi.OpenAPI.Hotel.ListSearch', request).Result
  // A second list for the same city and stay is complete at once, whatever its filters, so it is
  // asked only once.
  return first.IsCompleted ? first : ask('QelApi.OpenAPI.Hotel.ListSearch', request).Result
}

function rates(HotelID: string, isPrivate = false) {
  const request = { ...stay, HotelID, isPrivate }
  // This holds once per hotel and stay within a test; a second call of rates for the same hotel
  // would fail here.
  expect(ask('QelApi.OpenAPI.Hotel.RoomPriceAvail', request).Result.IsCompleted).toBe(false)
  return ask('QelApi.OpenAPI.Hotel.RoomPriceAvail', request).Result.RoomTypes.flatMap(({ Rates }) => Rates)
}

test.each([
  ['a big city', 'CNBJS', 10],
  ['a small one', 'CNKHG', 4],
  ['a foreign one', 'JPTYO', 4],
])('the price of the list is that of the cheapest room, and rooms add up: %s', (_, city, count) => {
  const { HotelList, TotalCount } = list(city)
  expect(TotalCount).toBeGreaterThanOrEqual(count)
  const [hotel] = HotelList
  const offered = rates(hotel?.HotelID ?? '')
  expect(Math.min(...offered.map(({ AveragePrice }) => AveragePrice))).toBe(hotel?.MinPrice)
  for (const rate of offered) {
    const nights = rate.NightlyRateList.reduce((sum, { Rate }) => sum + Rate, 0)
    // Two nights in two rooms make 4 room nights; any other fee type is charged once.
    const fee = rate.ServiceFee * (rate.ServiceFeeType === 'perNightroom' ? 4 : 1)
    // NightlyRateList is for one room. Nights at 300 and 320 with a single fee of 20 give 620 * 2
    // + 20 = 1260.
    expect(rate.TotalAmount).toBe(nights * 2 + fee)
  }
})

test('the cheapest room is verified at its price, the bargain is gone; suites are above every limit', () => {
  const [hotel] = list('CNBJS', { Sort: { SortType: 'Price', Ascending: true } }).HotelList
  const offered = rates(hotel?.HotelID ?? '').toSorted((a, b) => a.AveragePrice - b.AveragePrice)
  const verify = (RateCode = '') =>
    ask('QelApi.OpenAPI.Hotel.VerifyRoomPrice', { ...stay, RateCode, HotelID: hotel?.HotelID ?? '' }).Result
  expect(verify(offered[0]?.RateCode)?.TotalAmount).toBe(offered[0]?.TotalAmount)
  expect(offered[0]?.IsPolicyViolated).toBe(false)
  // A room that is gone is answered without a Result, not with a refusal.
  expect(verify(offered.find(({ RoomName }) => RoomName.startsWith('特惠'))?.RateCode)).toBeUndefined()

  const suite = offered.at(-1)
  const [violation] = suite?.PolicyViolations ?? []
  // The excess is summed over the nights of one room: 800 and 700 against 650 give 150 + 50 = 200.
  const over = suite?.NightlyRateList.reduce((sum, { Rate }) => sum + Rate - 650, 0)
  expect(violation).toMatchObject({ PriceLimit: 650, OutOfRange: true, Excess: over })
})

test('lists are narrowed by price, stars, quarter and position', () => {
  const all = list('CNSHA')
  const [area] = all.SummaryInfo?.Businesses ?? []
  const narrowed = [
    list('CNSHA', { Filter: { Price: { MinPrice: 300, MaxPrice: 450 } } }),
    list('CNSHA', { Filter: { Stars: ['5'] } }),
    list('CNSHA', { Filter: { Businesses: [area?.Key ?? ''] } }),
    list('CNSHA', { Coordinate: { Latitude: 31.23, Longitude: 121.47, Radius: 4 } }),
  ]
  // Both bounds matter: a filter that matches nothing fails the first, one that is ignored fails
  // the second.
  for (const { TotalCount } of narrowed) {
    expect(TotalCount).toBeGreaterThan(0)
    expect(TotalCount).toBeLessThan(all.TotalCount)
  }
  for (const { MinPrice } of narrowed[0]?.HotelList ?? []) expect(MinPrice).toBeLessThanOrEqual(450)
})

test('a keyword finds quarters, districts, hotels and brands', () => {
  const { Result } = ask('QelApi.Hotel.SearchKeyword', { Keyword: '国贸', CityCode: 'CNBJS' })
  expect(Result.District?.Datas[0]?.CName).toBe('国贸')
  expect(Result.HotelName?.Datas[0]?.CName).toContain('国贸')
  expect(ask('QelApi.Hotel.SearchKeyword', { Keyword: '广州' }).Result.City?.Datas[0]?.Code).toBe('CNCAN')
})
