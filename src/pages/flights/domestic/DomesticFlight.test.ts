/*
 * Checks how DomesticFlight moves the days of a trip and how a chosen flight gets to its fares.
 * Each test opens the second leg of a three-leg trip with mocks in place of the backend and the
 * navigation. It then acts on the page and reads the result from the page itself or from what the
 * mocks were called with.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { unreachable } from '~/services/core/backend/reply'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { DomesticFlight } from './DomesticFlight'

/**
 * Only the segment code is filled in; it is what tells the three flights apart.
 */
const flight = (SegmentCode: string) => ({ Segment: { SegmentCode } }) as FlightSelection
const [there, dear, cheap] = [flight('there'), flight('dear'), flight('cheap')]
const cities = ['上海', '北京', '广州'].map((cityName) => ({ cityName, cityCode: cityName }))

// The earliest day on offer is never before today, so with the real clock the expected limits
// would shift once the trip's days have passed.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') }))

/**
 * The second argument is spread last, so a param in it replaces the whole default one, along with
 * anything in search.
 */
function open(search: object = {}, more: Partial<FlightBookingHandoff> = {}) {
  // New mocks for each page keep the call counts of one page out of another. The searches fail,
  // which is enough here because the tests hand their flights to choose directly.
  const use = {
    searchDomestic: vi.fn(async () => unreachable),
    searchChange: vi.fn(async () => unreachable),
    getTimeLowTicket: vi.fn(async () => ({ flights: [cheap], fares: [], rules: [] })),
    judgeByDepartureDate: vi.fn(async () => true),
    openFlightPage: vi.fn(async () => true),
    keepSearchedDates: vi.fn(async () => {}),
  }
  const param = {
    tripType: 2,
    isPrivate: false,
    departures: cities,
    arrivals: cities.slice(1),
    departureDates: ['2026-05-04', '2026-05-06', '2026-05-07'],
    ...search,
  }
  const page = new DomesticFlight({ sequence: 1, selectedFlights: [there, dear], param, ...more } as never, use)
  // The first argument of openFlightPage is the name of the page, the second the booking that is
  // handed on.
  return { page, use, opened: () => use.openFlightPage.mock.calls.map((call) => (call as unknown[])[1]) }
}

test('another day is searched, not before the leg before; later legs make way as far as the application lasts, and return', () => {
  const detail = { StartDate: '2026-04-20', EndDate: '2026-05-10' }
  const { page, use } = open({}, { businessInfo: { detail } as FlightBookingHandoff['businessInfo'] })
  expect(page.title).toBe('北京 - 广州(第2程)')
  // The earliest day is the latest of today (1 May), the start of the application (20 April) and
  // the leg before (4 May).
  expect(page.limits).toEqual({ minDate: '2026-05-04', maxDate: '2026-05-10' })
  page.setDepartureDate('2026-05-08')
  // The last leg was searched for 7 May, one day after this one. It would now leave too early, so
  // it moves to 8 May plus one day.
  expect(page.param.departureDates).toEqual(['2026-05-04', '2026-05-08', '2026-05-09'])
  // The test does not wait for an answer, so it sees just the first search, the one for direct
  // flights.
  expect(use.searchDomestic).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({
      OnlyDirectFlight: true,
      Routings: [expect.objectContaining({ Departure: '北京', Arrival: '广州', DepartureDate: '2026-05-08' })],
    }),
  )
  page.setDepartureDate('2026-05-10')
  // One day later would be 11 May, beyond the application, so the leg stops at its end.
  expect(page.param.departureDates).toEqual(['2026-05-04', '2026-05-10', '2026-05-10'])
  page.setDepartureDate('2026-05-05')
  // The last leg is back on 7 May: it is reckoned from the search, not from the 10 May of the look
  // before.
  expect(page.param.departureDates).toEqual(['2026-05-04', '2026-05-05', '2026-05-07'])
})

test('a list that is loaded again between two looks still reckons from the days of the search', () => {
  const { page, use } = open()
  page.setDepartureDate('2026-05-20')
  const [record, departureDates] = use.keepSearchedDates.mock.lastCall as unknown as [FlightBookingHandoff, string[]]
  // Stands for the reloaded list: the kept record brings the searched days along, while its param
  // holds the days last looked at. Without the former the last leg would stay on 21 May.
  const again = open({}, { ...record, param: { ...record.param, departureDates } }).page
  again.setDepartureDate('2026-05-06')
  expect(again.param.departureDates).toEqual(['2026-05-04', '2026-05-06', '2026-05-07'])
})

// Answering undefined sets off the default parameter of answerAgainst, which is the first choice
// marked as insisted on.
test.each([
  ['stays with the first choice', undefined, { ...dear, isInsisted: true }],
  ['takes another flight', cheap, cheap],
])('where the choice breaks the policy the user %s', async (_, answer, taken) => {
  const { page, opened } = open()
  await page.choose(dear)
  // The cheaper flight is offered and no page has opened yet: the choice waits for the answer.
  expect([page.against?.flights, opened()]).toEqual([[cheap], []])
  await page.answerAgainst(answer)
  expect(page.against).toBeUndefined()
  // The new choice takes the place of dear, the earlier selection for this leg; only the legs
  // before are kept.
  expect(opened()).toMatchObject([{ sequence: 1, selectedFlights: [there, taken] }])
})

test.each([
  ['a private trip', { isPrivate: true }],
  ['a trip with a leader', { BTANr: { IsAccompanyingLeader: true } }],
])('%s has no policy; who does not want a flight that is about to leave stays', async (_, search) => {
  const { page, use, opened } = open(search)
  // Holds for one call only, so the second choice of the same flight goes through.
  use.judgeByDepartureDate.mockResolvedValueOnce(false)
  await page.choose(dear)
  expect(opened()).toEqual([])
  await page.choose(dear)
  expect(opened()).toHaveLength(1)
  // The flight of the leg before is handed over too, for the judgement to compare with.
  expect(use.judgeByDepartureDate).toHaveBeenLastCalledWith(dear, there)
  expect(use.getTimeLowTicket).not.toHaveBeenCalled()
})
