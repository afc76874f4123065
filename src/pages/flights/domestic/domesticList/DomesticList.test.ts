/*
 * Runs a round trip through DomesticList against a faked backend, from the first search to the
 * total price. The recorded requests show which way was searched, in what order and with which
 * aircraft sizes.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import { backend, signedIn } from '~tests/session'
import { DomesticList } from './DomesticList'

const Flights = [{ DepartureDate: '2026-05-20 10:00:00' }]
const Segments = [{ SegmentCode: 'A', BasePrice: 1300, Tax: 90, TotalPrice: 1390, TotalFlightTime: '2:05', Flights }]

test('a size of aircraft narrows the way there, and the way back that is searched after it', async () => {
  signedIn()
  // Each answer is complete at once, so one search makes one request.
  const asked = backend(() => ({ body: { Code: 0, Result: { IsFinish: true, PageCount: 1, Segments } } }))
  // The JobId is what follows "RT" in the method's name, Go or Back, which lets the requests below
  // tell the two ways apart.
  const page = new DomesticList({ param: { departureDates: [] } } as unknown as FlightBookingHandoff, {
    execute: (async (method: string) => answered({ SessionId: 'S', JobId: method.replace(/.*RT/, '') })) as never,
    showModal: async () => true,
    openFlightPage: async () => true,
    keepSearchedDates: async () => {},
  })
  const { go, back } = page.columns
  page.search()
  await vi.waitFor(() => expect(go.search.state).toBe('finished'))
  page.toggleAircraft('大型机')
  await vi.waitFor(() => expect(go.search.state).toBe('finished'))
  const [flight] = go.flights
  // Choosing the way there is what starts the search for the way back.
  if (flight) page.choose('go', flight)
  await vi.waitFor(() => expect(back.search.state).toBe('finished'))
  // A second toggle takes the size away again and searches both ways, as one is now chosen.
  page.toggleAircraft('大型机')
  await vi.waitFor(() => expect([go.search.state, back.search.state]).toEqual(['finished', 'finished']))
  expect(asked.map(({ param }) => [param.JobId, String(param.AircraftLabels)])).toEqual([
    ['Go', ''],
    ['Go', '大型机'],
    ['Back', '大型机'],
    ['Go', ''],
    ['Back', ''],
  ])
  const [wayBack] = back.flights
  if (wayBack) page.choose('back', wayBack)
  // Both flights have a BasePrice of 1300, yet the total is neither their sum nor the 1390 with
  // tax.
  expect(page.getTotalAmount).toBe(1300)
})
