/*
 * Checks how search results become selections and how a connection is taken apart again into
 * single flights. Small builders supply only the fields under test and cast the rest away, so a
 * conversion that reads further fields finds them undefined.
 */
import { expect, test } from 'vitest'
import type { FlightLeg, FlightSegment } from '~/services/methods/flights'
import { convertData, flightsOf, isDirect } from './flightSelection'

/**
 * Flights from 武汉 state their time as "1:5" and others as "1h5m", so both notations must end as
 * "1h5m". An empty stop name stands for a stop without airport information, which must vanish from
 * the joined names without leaving a double comma.
 */
const flight = (from: string, to: string, stops: string[] = []) =>
  ({
    DepartureInfo: { cityNameCn: from },
    ArrivalInfo: { cityNameCn: to },
    DepartureDate: `离开${from}`,
    ArrivalDate: `抵达${to}`,
    ElapsedTime: from === '武汉' ? '1:5' : '1h5m',
    StopSites: stops.map((cityNameCn) => ({ AirportInfo: cityNameCn ? { cityNameCn } : null })),
  }) as FlightLeg
const segment = (TotalFlightTime: string, ...Flights: FlightLeg[]) =>
  ({ Agency: '1E', TotalFlightTime, Flights }) as FlightSegment

test('a connection reaches from its first departure to its last arrival', () => {
  const direct = segment('12:05', flight('广州', '上海'))
  const connection = segment('2:35', flight('广州', '武汉', ['长沙']), flight('武汉', '北京', ['郑州', '', '石家庄']))
  // The third segment has no flights and yields no selection, so `others` stays empty.
  const [first, second, ...others] = convertData({ Segments: [direct, connection, segment('1:00')] })
  expect(first).toMatchObject({ TotalFlightTime: '12h05m', StopAirportName: '' })
  expect(second).toMatchObject({
    TotalFlightTime: '2h35m',
    Departure: { cityNameCn: '广州' },
    Arrival: { cityNameCn: '北京' },
    DepartureDate: '离开广州',
    ArrivalDate: '抵达北京',
    StopAirportName: '长沙,郑州,石家庄',
    Segment: { ClassAvail: [{ Agency: '1E' }, { Agency: '1E' }] },
  })
  expect(others).toEqual([])

  const parts = second ? flightsOf(second) : []
  expect([first, second, ...parts].map((flight) => flight && isDirect(flight))).toEqual([true, false, true, true])
  expect(parts).toMatchObject([
    { Arrival: { cityNameCn: '武汉' }, ArrivalDate: '抵达武汉', StopAirportName: '长沙', ElapsedTime: '1h5m' },
    { Departure: { cityNameCn: '武汉' }, StopAirportName: '郑州,石家庄', ElapsedTime: '1h5m' },
  ])
})

test('flights that do not say how long they take are timed by the clocks of both airports', () => {
  const leg = (DepartureDate: string, ArrivalDate: string, from: string, to: string) =>
    ({ DepartureDate, ArrivalDate, DepartureInfo: { timeZone: from }, ArrivalInfo: { timeZone: to } }) as FlightLeg
  // The first flight's clocks differ by 285 minutes; taking off 330 for UTC+5.5 and adding 480 for
  // UTC+8 leaves 435, which is 7h15m. The second arrives at an airport without a time zone, which
  // makes the sum NaN and the duration empty.
  const flights = [
    leg('2026-12-28 23:30:00', '2026-12-29 04:15:00', '8', '5.5'),
    leg('2026-12-29 06:00:00', '2026-12-29 08:05:00', '5.5', ''),
  ]
  // Builds one segment with the first flight alone and one with both, whose last arrival lacks the
  // zone.
  const [first, both] = convertData({
    Segments: flights.map((_, count) => ({ Flights: flights.slice(0, count + 1) }) as FlightSegment),
  })
  expect([first?.TotalFlightTime, both?.TotalFlightTime]).toEqual(['7h15m', ''])
  expect(both && flightsOf(both).map(({ TotalFlightTime }) => TotalFlightTime)).toEqual(['7h15m', ''])
})
