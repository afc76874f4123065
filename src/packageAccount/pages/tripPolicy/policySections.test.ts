/*
 * Checks the wording that policySections gives for a table of policies. Each row holds a name, a
 * policy and the lines expected in order; the shared body flattens the sections into plain text
 * and compares. Headings are not compared, so a changed heading would pass.
 */
import { expect, test } from 'vitest'
import type { PolicyContent } from '~/services/methods/policy'
import { policySections } from './policySections'

/**
 * Price is optional so that a row can test both a city's own price and the fallback to the price
 * of its limit.
 */
const city = (Name: string, Price?: number) => ({ Code: '', Name, Price })

// The rows concentrate on absent values. A zero limit gives no line, an end time without its start
// gives none either, and a start without an end leaves the gap after the hyphen. In the car row,
// the cost limit of 1 stays out of the result because its IsUseful is false.
test.each<[string, PolicyContent, string[]]>([
  [
    'rules that are not set',
    { PolicyDomestic: { LatestBooking: 0 }, PolicyHotel: { StarLimit: 0 }, PolicyCar: {} },
    [],
  ],
  [
    'flights, one with values missing',
    {
      PolicyDomestic: {
        DepartureTimeStart: '08:00',
        DepartureTimeEnd: '12:00',
        DepartureLowestCount: 3,
        HighestCabin: 'P',
      },
      PolicyInternational: { ArriveTimeStart: '09:00', DepartureTimeEnd: '12:00' },
    },
    ['最高舱位限制:高端经济舱', '起飞时间 08:00-12:00内价格最低的3个航班', '抵达时间 09:00-内价格最低航班'],
  ],
  ['an unknown seat', { PolicyDomesticTrain: { BerthClassLimit: 'x' } }, ['卧铺最高限制：']],
  [
    'the cities of every limit',
    {
      PolicyHotel: {
        ConfigCityPriceLimits: [
          { Price: 6, Cities: [city('A', 7)] },
          { Price: 5, Cities: [city('B')] },
        ],
      },
    },
    ['指定城市酒店价格限制:A,价格最高:7元/间/夜', '指定城市酒店价格限制:B,价格最高:5元/间/夜'],
  ],
  [
    'seasons',
    {
      PolicyHotelV2: {
        DistrictAreas: [
          {
            DistrictAreaNr: [city('A'), city('B')],
            HotDateLimit: {
              HotDate: [
                { StartDate: '2024-07-01T00:00', EndDate: '2024-08-31' },
                { StartDate: '2024-10-01', EndDate: '2024-10-07' },
              ],
              HotMonth: [7, 8],
            },
            Stars: [4, 5],
          },
          { DistrictAreaNr: null, IsOtherPriceLimit: true, PriceLimit: 500 },
        ],
      },
    },
    [
      '适用城市:A、B',
      '  标准房费管控:元/间/夜',
      '  旺季房费管控日期:2024年07月01日至2024年08月31日、2024年10月01日至2024年10月07日',
      '  旺季房费管控月份:7月份 8月份 ',
      '  酒店星级限制:四星级、五星级',
      '其他城市标准房费管控:500元/间/夜',
    ],
  ],
  [
    'cars, by both sets',
    {
      PolicyCar: { Scene: 'O', Grade: { IsUseful: true, CarType: [{ CarTypeCode: 'Unknown' }] } },
      PolicyCarV2: {
        Cost: { IsUseful: false, Detail: { UpperLimitType: 'T', UpperLimit: 1 } },
        Time: {
          IsUseful: true,
          Detail: {
            UseCarTimeTypes: [
              { TimeType: '1', StartTime: '09:00', EndTime: '18:00' },
              { TimeType: 3, StartDate: '2024-01-01', StartTime: '09:00', EndDate: '2024-01-02', EndTime: '18:00' },
            ],
          },
        },
        Place: {
          IsUseful: true,
          Detail: { IsRestrictedCity: true, Cities: [city('A'), city('B')], RestrictedCity: 'Allow' },
        },
      },
    },
    [
      '用车场景:其他用车',
      '用车时间:工作日：09:00--18:00；自定义：2024-01-01 09:00--2024-01-02 18:00',
      '用车地址:限定城市：A,B,允许跨域',
    ],
  ],
])('%s', (_, policy, lines) => {
  const sections = policySections(policy)
  // Detail lines get two leading spaces, so a lost or misplaced isDetail flag fails the comparison
  // just as wrong text does.
  expect(sections.flatMap(({ rules }) => rules.map(({ text, isDetail }) => (isDetail ? `  ${text}` : text)))).toEqual(
    lines,
  )
  // An empty section would vanish in the flattening above, so it needs a check of its own.
  expect(sections.filter(({ rules }) => rules.length === 0)).toEqual([])
})
