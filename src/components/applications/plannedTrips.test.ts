/*
 * Checks the words for each product category, including those that give no row.
 */
import { expect, test } from 'vitest'
import type { BusinessTripContent, BusinessTripRoute } from '~/services/methods/applications'
import { plannedTrips } from './plannedTrips'

/**
 * Less than three full days apart, yet expected as 3 nights and 4 days: calendar dates count, not
 * hours.
 */
const [from, until] = ['2021-11-17T18:00:00', '2021-11-20T08:00:00']
/**
 * Has no arrival date, so the one-way case built from it reads as a single date; `Segment` adds
 * the end.
 */
const route = { TripType: 'RT', DepartureCityName: 'A', ArrivalCityName: 'B', DepartureDate: from } as BusinessTripRoute
const Segment = { ...route, ArrivalDate: until }
const Hotel = { DepartureCityName: 'B', DepartureCityCode: '', CheckInDate: from, CheckOutDate: until }

test.each<[BusinessTripContent, string[]]>([
  [{ ProductCategoryID: 8, Segment }, ['A-B-A 2021.11.17-2021.11.20 (4天)']],
  [{ ProductCategoryID: 9, Segment: { ...route, TripType: 'OW' } }, ['A-B 2021.11.17']],
  [{ ProductCategoryID: 3, Segment }, ['A-B 2021.11.17-2021.11.20 (4天)']],
  [{ ProductCategoryID: 2, Hotel }, ['B 2021.11.17-2021.11.20 (3晚)']],
  [{ ProductCategoryID: 809 }, ['用车 ----']],
  [{ ProductCategoryID: 2 }, []],
  [{ ProductCategoryID: 796, Segment }, []],
])('journey %#', (Content, rows) => {
  expect(plannedTrips({ Contents: [{ Content }] }).map(({ cities, dates }) => `${cities} ${dates}`)).toEqual(rows)
})
