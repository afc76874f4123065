/*
 * Pins the exact sentences of `getPolicyDetail` and their order for each product, and that rules
 * without words fall back to the single "none" line.
 */
import { expect, test } from 'vitest'
import type { AirPolicyRules, HotelPolicyRules, TrainPolicyRules } from '~/services/methods/policy'
import { getPolicyDetail } from './policyTexts'

const none = ['无差旅政策']

// A start time without an end gives no window, hence `none`. Where `Value` is 2 and
// `DepartureLowestCount` is 3, the sentence says 2.
test.each<[AirPolicyRules & { Value?: number }, string[]]>([
  [{ HighestCabin: 'Y', LatestBooking: 3 }, ['最高舱位限制经济舱', '最晚提前预订时间3天']],
  [{ DepartureTimeStart: '08:00', DepartureTimeEnd: '10:00' }, ['起飞时间 08:00-10:00 内最低航班']],
  [{ DepartureTimeStart: '08:00' }, none],
  [{ TicketDiscountUpperLimit: 8, TimeLowTicket: 120 }, ['机票价格在8折以内', '航班价格前后120分钟内是最低价']],
  [{ DepartureLowestCount: 3, Value: 2, CurrentDayLowestTicket: true }, ['起飞时间最低票价的2个航班', '全天最低价']],
  // A class that nobody knows must not break the page.
  [{ HighestCabin: 'y' as 'Y', FlightLowestPrice: true }, ['航司最低舱位价']],
  [{ OnlyDirectFlight: true }, none],
])('domestic flights with %o', (rules, lines) => {
  expect(getPolicyDetail(0, rules)).toEqual(lines)
})

// The expected order is that of the describing code, not of the rules passed in: the agreement
// airline comes first.
test('only international flights are bound to be direct', () => {
  expect(getPolicyDetail(1, { OnlyDirectFlight: true, AgreementAirline: true })).toEqual([
    '协议航空公司优先',
    '仅限直飞',
  ])
})

/**
 * Has no price of its own, so in the hotel case the second line shows the limit's 600, while the
 * copy with 500 keeps its own.
 */
const shanghai = { Code: 'SHA', Name: '上海' }

test.each<[HotelPolicyRules | undefined, string[]]>([
  [
    { ConfigCityPriceLimits: [{ Price: 600, Cities: [{ ...shanghai, Price: 500 }, shanghai] }] },
    ['指定酒店价格限制:上海,价格最高:500元/间/夜', '指定酒店价格限制:上海,价格最高:600元/间/夜'],
  ],
  [{ OtherCityPriceLimit: '400', StarLimit: '4' }, ['其他城市价格限制:400元/间/夜', '酒店星级限制:四星级']],
  [{ StarLimit: 0 }, none],
  [undefined, none],
])('hotels with %o', (rules, lines) => {
  expect(getPolicyDetail(2, rules)).toEqual(lines)
})

// A seat code without a name gives no line, rather than a title with nothing behind it.
test.each<[TrainPolicyRules, string[]]>([
  [{ BerthClassLimit: 'yw' }, ['卧铺最高限制:硬卧']],
  [{ BerthClassLimit: 'dw2', ExpreeTrainClassLimit: 'rz2' }, ['快车等座最高限制:二等座', '卧铺最高限制:二等卧']],
  [{ OtherClassLimit: 'unknown' }, none],
])('trains with %o', (rules, lines) => {
  expect(getPolicyDetail(3, rules)).toEqual(lines)
})
