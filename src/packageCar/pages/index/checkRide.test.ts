/*
 * Runs one ordinary Wednesday ride through `checkRide` again and again, each time under another
 * policy and with a few fields changed. The small builders each make one fragment of the car
 * rules, so a row names only the rule it is about, and fragments can be spread together when two
 * rules have to meet. Every answer is boiled down to one string: the way of paying with the amount
 * the company bears, or the refusal.
 */
import { expect, test } from 'vitest'
import { monthly, payNow, prepaid } from '~/services/cars/booking/carPayWays'
import type { CarExceeding, CarPolicyRules } from '~/services/methods/policy'
import { type CheckedRide, checkRide } from './checkRide'

/**
 * Takes the shape of a rule's details from `CarPolicyRules` itself, so the builders below stop
 * compiling when that type changes. `NonNullable` is needed because a policy may lack the rule.
 */
type Detail<Rule extends 'Time' | 'Place'> = NonNullable<CarPolicyRules[Rule]>['Detail']

/**
 * 'T' makes the limit a daily one that `used` eats into: 100 with 30.1 used leaves 69.9. 'S'
 * limits the single ride, so `used` plays no part and 50 stays 50.
 */
const cost = (UpperLimitType: 'S' | 'T', UpperLimit: number, Exceeding?: CarExceeding): CarPolicyRules => ({
  Exceeding,
  Cost: { IsUseful: true, Detail: { UpperLimitType, UpperLimit } },
})
/**
 * Type 1 runs past midnight and type 2 stays within a day, while the two of type 3 are tied to
 * dates. At noon on the Wednesday the first is missed, as 12:00 is neither from 21:00 on nor up to
 * 06:00, but the last one fits. The types are strings here and a number in `since`; `checkRide`
 * turns both into numbers before it compares.
 */
const windows = [
  { TimeType: '1', StartTime: '21:00', EndTime: '06:00' },
  { TimeType: '2', StartTime: '08:00', EndTime: '20:00' },
  { TimeType: '3', StartDate: '2026-05-01', StartTime: '08:00', EndDate: '2026-05-01', EndTime: '20:00' },
  { TimeType: '3', StartDate: '2026-05-06', StartTime: '08:00', EndDate: '2026-05-06', EndTime: '20:00' },
]
/**
 * All windows are present in each of these policies; the flags in `kinds` alone decide which of
 * them count.
 */
const time = (kinds: Detail<'Time'>, Exceeding?: CarExceeding): CarPolicyRules => ({
  Exceeding,
  Time: { IsUseful: true, Detail: { ...kinds, UseCarTimeTypes: windows } },
})
/**
 * A null start is read as 00:00 and a null end as 24:00. So null to 08:00 refuses noon, and 08:00
 * to null still holds at 23:59.
 */
const since = (StartTime: string | null, EndTime: string | null): CarPolicyRules => ({
  Time: { IsUseful: true, Detail: { IsWeekday: true, UseCarTimeTypes: [{ TimeType: 1, StartTime, EndTime }] } },
})
const place = (Detail: Detail<'Place'>): CarPolicyRules => ({ Place: { IsUseful: true, Detail } })
/**
 * The rule refuses only when 'A' is the sole code and the ride has no application. With 'A' and
 * 'M' the codes join to 'A,M', which passes.
 */
const settlement = (...codes: string[]) => ({
  Settlement: { IsUseful: true, SetmentDetail: codes.map((Code) => ({ Code })) },
})
/**
 * One name has the suffix and the other has not: cities are compared by their short names, but the
 * refusal prints the names as the policy spells them.
 */
const listed = { IsRestrictedCity: true, Cities: [{ Name: '广州' }, { Name: '深圳市' }] }
/**
 * Both flags together split the days between the two kinds of hours and let a night's late hours
 * reach into the next morning. With one flag alone, its hours hold on all days.
 */
const both = { IsWeekday: true, IsWeekend: true }
/**
 * Each offer counts as bookable, so that the final check on `CarFeeIsReserve` stays silent and a
 * row about fares meets the limit alone.
 */
const fares = (...fees: number[]) => ({ offers: fees.map((TotalFee) => ({ TotalFee, CarFeeIsReserve: true })) })
/**
 * `as const` keeps the pair a tuple; a plain array of strings would not fit `cities`.
 */
const toFoshan = { cities: ['广州市', '佛山市'] } as const

// A ride on a Wednesday.
const ride: CheckedRide = {
  ...fares(45),
  time: '2026-05-06 12:00',
  cities: ['广州市', '广州'],
  payWay: monthly,
  payWays: [monthly, payNow],
  used: 0,
}

// The rows near midnight hang on the day before. Saturday 01:00 passes because Friday's 21:00 to
// 06:00 still runs; at 06:01 it has ended and the weekend's 08:00 to 20:00 refuses. Sunday 01:00
// follows a Saturday whose hours never cross midnight. In the last row 9 of 9 is used, so the ride
// turns to paying now, which the user may do, yet the settlement refusal found earlier has to
// survive that turn.
test.each<[string, CarPolicyRules | undefined, Partial<CheckedRide>, string]>([
  ['no policy', undefined, {}, '月结 0'],
  ['above a final limit', cost('S', 50, 'ExceedNoPay'), fares(45, 60), '单次打车上限为50元,请取消超过上限的车型'],
  ['just at it', cost('S', 50, 'ExceedNoPay'), fares(50), '月结 50'],
  ['above a shared limit', cost('S', 50, 'MixedPay'), fares(60), '月结 50'],
  [
    'above a limit that is not in use',
    { Exceeding: 'ExceedNoPay', Cost: { ...cost('S', 5).Cost, IsUseful: false } },
    {},
    '月结 0',
  ],
  ['a daily limit partly used', cost('T', 100), { used: 30.1 }, '月结 69.9'],
  ['used up', cost('T', 100), { used: 120 }, '现付 0'],
  [
    'used up, without the right to pay',
    cost('T', 100),
    { used: 100, payWays: [monthly] },
    '抱歉，您的企业额度已用完，没有现付的权限，如有疑问，请联系客服！',
  ],
  [
    'ticked under another way of paying',
    cost('T', 9, 'ExceedNoPay'),
    { offers: [{ TotalFee: 45, CarFeeIsReserve: false }] },
    '费用超标不能预订',
  ],
  ['a wrong hour', time(both), {}, '不在工作日可预订时间段'],
  ['hours that run past midnight', time(both), { time: '2026-05-06 01:00' }, '月结 0'],
  ['the hours of the weekend on a Saturday', time(both), { time: '2026-05-09 12:00' }, '月结 0'],
  ['a wrong hour on a Saturday', time(both), { time: '2026-05-09 22:00' }, '不在周末可预订时间段'],
  ['the late hours of a Friday, on the Saturday that follows', time(both), { time: '2026-05-09 01:00' }, '月结 0'],
  ['the same after their end', time(both), { time: '2026-05-09 06:01' }, '不在周末可预订时间段'],
  ['a Sunday, which no late hours precede', time(both), { time: '2026-05-10 01:00' }, '不在周末可预订时间段'],
  ['working hours alone, on a Saturday', time({ IsWeekday: true }), { time: '2026-05-09 22:00' }, '月结 0'],
  [
    'weekend hours alone, on a Wednesday',
    time({ IsWeekend: true }),
    { time: '2026-05-06 22:00' },
    '不在周末可预订时间段',
  ],
  ['hours without a beginning, after their end', since(null, '08:00'), {}, '不在工作日可预订时间段'],
  ['hours without an end', since('08:00', null), { time: '2026-05-06 23:59' }, '月结 0'],
  ['one of two periods', time({ IsCustom: true }), {}, '月结 0'],
  ['the first minute of a period', time({ IsCustom: true }), { time: '2026-05-06 08:00' }, '不在可预订时间段'],
  ['a wrong hour, paid by the user', time(both, 'PersonPay'), {}, '现付 0'],
  ['the same without that right', time(both, 'PersonPay'), { payWays: [monthly] }, '没有现付权限'],
  ['a wrong hour that is shared', time(both, 'MixedPay'), { payWay: payNow }, '月结 0'],
  ['the same without that right', time(both, 'MixedPay'), { payWay: prepaid, payWays: [prepaid] }, '没有月结权限'],
  ['a city outside the policy', place(listed), toFoshan, '差旅政策限定出发城市 广州,深圳市'],
  ['cities within it', place(listed), { cities: ['广州市', '深圳市'] }, '月结 0'],
  [
    'into another city',
    place({ ...listed, RestrictedCity: 'NOAllow' }),
    toFoshan,
    '不允许跨域(起点与终点须在相同城市)',
  ],
  ['one city in two spellings', place({ RestrictedCity: 'NOAllow' }), {}, '月结 0'],
  ['no application', place({ IsApplyCity: true }), {}, '非出差申请单城市不能叫车'],
  [
    'the cities of the application',
    place({ IsApplyCity: true }),
    { ...toFoshan, applicationCities: '佛山,广州' },
    '月结 0',
  ],
  ['only under an application', settlement('A'), {}, '非申请不能叫车'],
  ['that, or monthly', settlement('A', 'M'), {}, '月结 0'],
  [
    'a refusal stays when the user has to pay for the ride',
    { ...cost('T', 9), ...settlement('A') },
    { used: 9 },
    '非申请不能叫车',
  ],
])('%s', (_, policy, changes, answer) => {
  // The spread is shallow: a changed field replaces the base one whole, so `payWays` or `offers`
  // in a row must be complete lists.
  const reply = checkRide(policy, { ...ride, ...changes })
  expect(reply.ok ? `${reply.value.payWay.name} ${reply.value.publicAmount}` : reply.message).toBe(answer)
})
