/*
 * Checks what happens when a flight abroad is chosen: either the booking goes on to the next page,
 * or the page holds back and offers other flights under `against` with the rules that are broken.
 * `open` builds a page with replaced services and puts flights and policy straight into its
 * results. A test then awaits `choose` and looks at `against` and at the calls recorded by
 * `openFlightPage`.
 */
import { runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { BreachPolicyItem } from '~/services/methods/flights'
import { IntlFlight } from './IntlFlight'

/** A connection with the given number of flights, leaving at 10 o'clock unless said otherwise. */
const flight = (code: string, flights: number, prices: number[] = [], time = '10:00') =>
  ({
    Departure: {},
    Arrival: {},
    DepartureDate: `2026-05-20 ${time}:00`,
    ArrivalDate: '',
    Segment: { SegmentCode: code, ClassAvail: Array(flights).fill({}) },
    BerthList: prices.map((Price) => ({ Price })),
  }) as FlightSelection
const rule = (SysKey: string, Value: string) => ({ SysKey, Value }) as BreachPolicyItem
const [lowest, direct] = [rule('TimeLowTicket', '60'), rule('OnlyDirectFlight', '1')]

/**
 * The two departure dates make this a trip of two legs; `booking` overrides the defaults, for
 * example to start at the second leg.
 */
function open(flights: FlightSelection[], policy: BreachPolicyItem[], booking: Partial<FlightBookingHandoff> = {}) {
  const openFlightPage = vi.fn(async () => true)
  const page = new IntlFlight(
    { sequence: 0, param: { departureDates: ['2026-05-20', '2026-05-29'] }, ...booking } as FlightBookingHandoff,
    {
      searchAbroad: async () => unreachable,
      // Of the two searches only this one yields flights, which the test of a ticket change relies
      // on.
      findChangeFlights: async () => answered(flights),
      openFlightPage,
      getSituation: async () => undefined,
    },
  )
  runInAction(() => Object.assign(page.results, { flights, found: { policy } }))
  // The calls are read when `opened` is called, so it must come after `choose`.
  return { page, opened: () => openFlightPage.mock.calls.map((call) => call as unknown[]) }
}

const codes = (flights: readonly FlightSelection[] = []) => flights.map(({ Segment }) => Segment.SegmentCode).join(' ')

test.each([
  ['no rule', [], 'long', undefined, []],
  ['only direct flights, for a direct one', [direct], 'direct', undefined, []],
  ['only direct flights, for a connection', [direct], 'long', 'direct early', [direct]],
  ['both rules, where no fares are known', [lowest, direct], 'long', 'direct early', [direct]],
  ['both rules, for a direct flight', [lowest, direct], 'direct', undefined, []],
])('the policy has %s', async (_, policy, chosen, others, broken) => {
  // Without prices the lowest-fare rule finds nothing to compare. The direct rule offers all
  // direct flights, even the one eight hours earlier.
  const flights = [flight('long', 2), flight('direct', 1), flight('early', 1, [], '02:00')]
  const { page, opened } = open(flights, policy)
  await page.choose(flights.find(({ Segment }) => Segment.SegmentCode === chosen) as FlightSelection)
  expect(page.against && codes(page.against.flights)).toBe(others)
  expect(page.against?.rules ?? []).toEqual(broken)
  expect(opened()).toHaveLength(others ? 0 : 1)
})

test('cheaper fares around a choice come before others that are only direct', async () => {
  // The direct flight counts by its cheapest fare, 700 against 900, not by the 950 listed first.
  // The late one costs only 600 but leaves 61 minutes after the choice, beyond the 60 of the rule.
  // Though direct as well, it is not offered, because the cheaper flights take precedence.
  const flights = [flight('long', 2, [900]), flight('direct', 1, [950, 700]), flight('late', 1, [600], '11:01')]
  const { page } = open(flights, [lowest, direct])
  await page.choose(flights[0] as FlightSelection)
  expect([codes(page.against?.flights), page.against?.rules]).toEqual(['direct', [lowest, direct]])
})

test('after the last leg come the fares; a change of tickets has no search to go on with', async () => {
  const chosen = flight('back', 1)
  const { page, opened } = open([chosen], [], { sequence: 1, selectedFlights: [flight('there', 1)], toChange: true })
  page.results.searchFlight()
  // The search answers asynchronously, so the choice has to wait until it has finished.
  await vi.waitFor(() => expect(page.results.search.state).toBe('finished'))
  await page.choose(chosen)
  // The empty default lets a missing call fail at the expectation for `target` instead of at the
  // destructuring.
  const [[target, record] = []] = opened()
  expect(target).toBe('intlFares')
  // Sequence 1 was the last of two legs, so the record goes on with 2 and carries both flights in
  // the order they were chosen.
  expect(record).toMatchObject({ sequence: 2, jobID: undefined })
  expect(codes((record as FlightBookingHandoff).selectedFlights)).toBe('there back')
})
