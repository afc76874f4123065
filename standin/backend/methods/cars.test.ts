/*
 * Checks price estimates and driving routes by calling the methods through visit, as a client
 * would. Both tests start from the same point in the south of China and compare answers with each
 * other or with the requested end, not with fixed prices.
 */
import { expect, test } from 'vitest'
import { visit } from '../visit'

const place = (Latitude: number, Longitude: number) => ({
  Latitude,
  Longitude,
  Address: '',
  AddressDetail: '',
  CityId: 'CNSZX',
})
const start = place(22.54, 113.95)

test('a longer way costs more; every supplier names its price by a mark of its own', () => {
  const { ask } = visit()
  const estimate = (to: ReturnType<typeof place>) =>
    ask('QelApi.RentCar.QueryProductList', {
      BookingType: '1',
      UseTime: '',
      ContactPhone: '',
      DepartAddress: start,
      ArriveAddress: to,
    }).productPriceList
  const [near, far] = [estimate(place(22.55, 113.97)), estimate(place(22.64, 114.11))]
  const offers = far.flatMap(({ PriceList }) => PriceList)
  // A set drops duplicates, so equal sizes mean that no two offers of the estimate share a mark.
  expect(new Set(offers.map(({ PriceMark }) => PriceMark)).size).toBe(offers.length)
  expect(far[0]?.PriceList[0]?.TotalFee).toBeGreaterThan((near[0]?.PriceList[0]?.TotalFee ?? 0) * 2)
})

test('a way leads where it should: the first point in degrees, then differences in millionths', () => {
  const { ask } = visit()
  const [route] = ask('QelApi.RentCar.CarDriving', {
    startLocation: '22.54,113.95',
    endLocation: '22.64,114.11',
  }).routes
  // The first two numbers are the starting point; after them latitude and longitude steps take
  // turns. Even positions in steps therefore add up to the change in latitude and odd ones to that
  // in longitude, and dividing by 1e6 turns millionths into degrees.
  const [lat = 0, lon = 0, ...steps] = route?.polyline ?? []
  const sum = (parity: number) =>
    steps.filter((_, place) => place % 2 === parity).reduce((total, step) => total + step, 0) / 1e6
  expect(lat + sum(0)).toBeCloseTo(22.64, 4)
  expect(lon + sum(1)).toBeCloseTo(114.11, 4)
})
