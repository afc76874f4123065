/*
 * Checks the rows built from the journeys of an application that runs from 4 to 8 March 2024:
 * their order, day numbers, leg names and wording. Small builders make partial trips, and each
 * case compares the title, dates and places of its rows, joined by spaces, with the expected
 * lines.
 */
import { expect, test } from 'vitest'
import type { CarTrip, JourneyContent, RouteTrip, StayTrip } from '~/services/methods/applications'
import { tripRows } from './tripRows'

/**
 * The end carries a time of day, so the return at 23:59:59 on 8 March must still come out as D5
 * and not as outside the dates.
 */
const period = { StartDate: '2024-03-04', EndDate: '2024-03-08T23:59:59' }

const leg = (from: string, to: string, DepartureDate: string, Type?: string) =>
  ({ DepartureCode: from, DepartureName: from, ArrivalCode: to, ArrivalName: to, DepartureDate, Type }) as RouteTrip &
    CarTrip
const air = (...Trips: RouteTrip[]): JourneyContent => ({ Type: 'Air', Air: { Trips } })
const other = (...Trips: CarTrip[]): JourneyContent => ({ Type: 'Other', Other: { Trips } })
const stay = (CheckInDate: string, CheckOutDate: string): JourneyContent => ({
  Type: 'Hotel',
  Hotel: { Trips: [{ DistrictName: '北京', CheckInDate, CheckOutDate } as StayTrip] },
})

test.each<[string, JourneyContent[], string[]]>([
  [
    'there and back',
    [air(leg('深圳', '北京', '2024-03-04'), leg('北京', '深圳', '2024-03-08T23:59:59'))],
    ['D1 03月04日 周一 去程：深圳-北京', 'D5 03月08日 周五 回程：北京-深圳'],
  ],
  [
    'several legs, and what lies outside the dates last',
    [air(leg('深圳', '北京', '2024-03-03'), leg('上海', '广州', '2024-03-05')), air(leg('广州', '深圳', '2024-03-09'))],
    [
      'D2 03月05日 周二 行程2：上海-广州',
      '机票行程的出发时间错误 03月03日 周日 行程1：深圳-北京',
      '机票行程的出发时间错误 03月09日 周六 单程：广州-深圳',
    ],
  ],
  [
    'stays',
    [stay('2024-03-06', '2024-03-06'), stay('2024-03-05', '2024-03-07')],
    ['D2-D4 03月05日 周二至03月07日 周四 2晚 北京（1间）', 'D3-D3 03月06日 周三至03月06日 周三 1晚 北京（1间）'],
  ],
  [
    'car rental, whatever else stands between',
    [other(leg('大连', '烟台', '2024-03-04', 'Ship')), other(leg('深圳', '珠海', '2024-03-05', 'CarRental'))],
    ['D2 03月05日 周二（用车） 单程：深圳-珠海'],
  ],
])('%s', (_, contents, rows) => {
  const journeys = contents.map((JourneyContent) => ({ JourneyContent }))
  // The first journey's kind picks the rows. In the car rental case both journeys are of kind
  // Other, and the one by ship must yield no row.
  const type = contents[0]?.Type ?? 'Air'
  expect(tripRows(journeys, type, period).map(({ title, dates, places }) => `${title} ${dates} ${places}`)).toEqual(
    rows,
  )
})
