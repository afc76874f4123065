/*
 * Checks the helpers that turn journey records into what is displayed, and the rule by which a
 * journey still counts as coming. The records hold just the fields that each helper reads.
 */
import { expect, test, vi } from 'vitest'
import type { CustomerTrain } from '~/services/methods/journeys'
import { dayOffsets, firstSeatOf, isComing, type Journey, rideEnds, seatsOf } from './journeys'

// A class that repeats as code is said once, and a seat beyond the listed classes stands alone.
// The short form drops the seat number if there is a class.
test.each([
  ['二等座,一等座', '05车,06车', '12F,01A', ['二等座 05车12F', '一等座 06车01A'], '二等座 05车...'],
  ['二等座', '二等座', '05车12F,05车12D', ['二等座 05车12F', '05车12D'], '二等座...'],
  ['', '05车,06车', '12F', ['05车12F', '06车'], '05车12F...'],
])('seats of "%s", "%s" and "%s"', (CabinClass, CabinCode, Seat, all, first) => {
  const leg = { CabinClass, CabinCode, Seat } as CustomerTrain
  expect([seatsOf(leg), firstSeatOf(leg)]).toEqual([all, first])
})

// Eight hours across midnight give 1. The onward leg is measured from the first one's departure,
// not its arrival, so it also leaves 1 day later.
test('a night on the train counts as a day, however short', () => {
  const night = { DepartureDate: '2026-05-20 22:00:00', ArrivalDate: '2026-05-21 06:00:00' } as CustomerTrain
  const onward = { DepartureDate: '2026-05-21 07:00:00', ArrivalDate: '2026-05-21 09:00:00' } as CustomerTrain
  expect([...dayOffsets(night), ...dayOffsets(onward, night)]).toEqual([0, 1, 1, 0])
})

// The journey's own departure at eight has passed in each case, so the last train decides.
test.each([
  ['the second train is still to come', ['08:00', '12:00'], true],
  ['both trains have left', ['08:00', '09:30'], false],
  ['the second was given back', ['08:00'], false],
])('who changes trains at ten: %s', (_, times, expected) => {
  vi.useFakeTimers({ now: new Date('2026-05-20T10:00:00') })
  const CustomerTrains = times.map((time) => ({ DepartureDate: `2026-05-20 ${time}:00` }))
  const journey = { ProductCategoryID: 3, DepartureDate: '2026-05-20 08:00:00', CustomerTrains } as Journey
  expect(isComing(journey)).toBe(expected)
})

// Without a dash in the name, the car's own locations are used.
test.each([
  ['机场-酒店', ['机场', '酒店']],
  ['专车', ['上车点', '下车点']],
])('the ends of the ride "%s"', (DisplayName, ends) => {
  const CustomerCars = [{ PickUpLocation: '上车点', ReturnLocation: '下车点' }]
  expect(rideEnds({ DisplayName, CustomerCars } as Journey)).toEqual(ends)
})
