/*
 * Feeds one small estimate to `recastCarData` and checks which offers end up in which class, which
 * classes a grade rule leaves, and how the cost rule marks an offer.
 */
import { expect, test } from 'vitest'
import type { CarClassOffers } from '~/services/methods/cars'
import type { CarPolicyRules } from '~/services/methods/policy'
import { recastCarData } from './rideClasses'

/**
 * The `PriceMark` joins class and supplier, as in '1-11', so an expected list shows where each
 * offer came from.
 */
const offers = (VehicleId: number, ...fees: [string, number | null][]) =>
  ({
    VehicleId,
    VehicleName: `等级${VehicleId}`,
    PriceList: fees.map(([SupplierId, TotalFee]) => ({
      SupplierId,
      TotalFee,
      PriceMark: `${VehicleId}-${SupplierId}`,
    })),
  }) as CarClassOffers

/**
 * Supplier 7 is the cheapest but not a preferred one, 3 and 11 tie at 25, supplier 1 asks 30 in
 * both classes, and the null fare reads as 0 and is dropped.
 */
const estimate = [offers(1, ['3', 25], ['11', 25], ['1', 30], ['7', 9], ['16', null]), offers(2, ['1', 30], ['16', 28])]

test('the preferred class holds the cheapest offer of four suppliers; one without a fare is dropped', () => {
  const marks = recastCarData(estimate, undefined, 0).map(({ PriceList }) =>
    PriceList.map(({ PriceMark }) => PriceMark).join(),
  )
  // In the tie '11' precedes '3' because ids compare as text. Of supplier 1's equal offers the
  // earlier class wins, since sorting is stable. The ordinary classes keep the order of the
  // estimate.
  expect(marks).toEqual(['1-11,1-3,2-16,1-1', '1-3,1-11,1-1,1-7', '2-1,2-16'])
})

test.each([
  [['Comfortable'], ['优选出行', '等级2']],
  [[], []],
])('a grade rule that allows %j', (codes, names) => {
  const Grade = { IsUseful: true, CarType: codes.map((CarTypeCode) => ({ CarTypeCode })) }
  expect(recastCarData(estimate, { Grade }, 0).map(({ VehicleName }) => VehicleName)).toEqual(names)
})

// Of the daily 40, 15 used leaves 25, which the fare just meets; 20 used leaves 20, and 50 used
// leaves 0, not -10.
test.each<[string, 'S' | 'T', boolean, number, string, boolean]>([
  ['within what is left', 'T', true, 15, '', true],
  ['above what is left', 'T', true, 20, '用车费用每天上限40元\n还剩20.00元 超标不可预订', false],
  ['with nothing left', 'T', true, 50, '用车费用每天上限40元\n还剩0元 超标不可预订', false],
  ['under a limit for each ride', 'S', true, 50, '', true],
  ['under a rule that is not in use', 'T', false, 50, '', true],
])('an offer of 25 yuan %s', (_, UpperLimitType, IsUseful, used, FeeExceedingTitle, CarFeeIsReserve) => {
  const policy: CarPolicyRules = {
    Exceeding: 'ExceedNoPay',
    Cost: { IsUseful, Detail: { UpperLimitType, UpperLimit: 40 } },
  }
  expect(recastCarData(estimate, policy, used)[0]?.PriceList[0]).toMatchObject({ FeeExceedingTitle, CarFeeIsReserve })
})
