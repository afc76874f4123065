/*
 * Checks the way of a fare from the backend's offer to the flights that are booked with it: the
 * amounts per type of passenger, the travel policy and the end of paging. `pricing` and `offered`
 * build raw offers, which pass through `toCabinFare` and, for the amounts, on through
 * `flightsWith`. Only the paging test reads from a played backend.
 */
import { expect, test, vi } from 'vitest'
import type { FarePricing } from '~/services/methods/flights'
import { backend } from '~tests/session'
import { flightsWith, readFares, toCabinFare } from './fareOffers'
import type { FlightBookingHandoff } from './flightHandOff'
import type { CabinFare, FlightSelection } from './flightSelection'

// A search is logged after it, when the test is over.
vi.mock('~/platform/afterDrawing')

const pricing = (PassengerType: 'ADT' | 'CHD', more: object = {}) =>
  ({
    PassengerType,
    BasePrice: 800,
    SourceBasePrice: 790,
    Tax: 50,
    TicketFee: 10,
    Commission: 5,
    ...more,
  }) as FarePricing
/**
 * The policy fields all speak against the offer, so a trip that is free of policy has to turn each
 * of them around.
 */
const offered = (FQKey: string, ...TicketPricings: FarePricing[]) => ({
  FQKey,
  BasePrice: 800,
  Tax: 50,
  TicketPricings,
  BreachPolicies: [{ Id: 1, SysKey: 'TimeLowTicket', Value: '60', Name: '最低价' }],
  IsConformPolicy: false,
  BookingYcabin: true,
})
/**
 * Matched in part, because `toCabinFare` adds a `Text` to the rule.
 */
const rule = expect.objectContaining({ SysKey: 'TimeLowTicket' })
const param = { isPrivate: false, ticketType: 0 } as FlightBookingHandoff['param']
const flight = { Segment: { SegmentCode: 'S1', ClassAvail: [] as unknown } } as FlightSelection

// Expected are type, total and vendor total. In the first case 790 + 50 + 10 makes 850, and 790 +
// 50 - 5 makes 835. Without a fare of the source the 800 of `BasePrice` steps in, giving 860 and
// 845. A child's pricing without tax is dropped, after which children pay as much as adults.
test.each<[string, FarePricing[], [string, number, number][]]>([
  [
    'all amounts',
    [pricing('ADT')],
    [
      ['ADT', 850, 835],
      ['CHD', 850, 835],
    ],
  ],
  [
    'no fee and no commission',
    [pricing('ADT', { TicketFee: null, Commission: null })],
    [
      ['ADT', 840, 840],
      ['CHD', 840, 840],
    ],
  ],
  [
    'no fare of the source',
    [pricing('ADT', { SourceBasePrice: null })],
    [
      ['ADT', 860, 845],
      ['CHD', 860, 845],
    ],
  ],
  [
    'no tax for children',
    [pricing('ADT'), pricing('CHD', { Tax: null })],
    [
      ['ADT', 850, 835],
      ['CHD', 850, 835],
    ],
  ],
])('an offer with %s', (_, pricings, expected) => {
  const fare = toCabinFare(offered('K', ...pricings) as unknown as CabinFare, param)
  const [first] = flightsWith({ fare, flights: [flight] })
  const found = first?.Pricings?.map(({ PassengerType, Total, VendorTotalAmount }) => [
    PassengerType,
    Total,
    VendorTotalAmount,
  ])
  expect(found).toEqual(expected)
})

test.each<[string, object, unknown[], boolean]>([
  ['business', {}, [rule], true],
  ['private', { isPrivate: true }, [], false],
  ['in company of a leader', { BTANr: { IsAccompanyingLeader: true } }, [], false],
])('the policy on a trip that is %s', (_, search, BreachPolicy, BookingYcabin) => {
  const fare = toCabinFare(offered('K') as unknown as CabinFare, { ...param, ...search })
  expect(fare).toMatchObject({ BreachPolicy, BookingYcabin, IsConformPolicy: !BookingYcabin })
})

// With two pages, page 1 is not the last and page 2 is. Without a count the end stays unknown, and
// a message from the search ends the list on whatever page it comes.
test.each([
  [{ PageCount: 2 }, [false, true]],
  [{}, [undefined, undefined]],
  [{ SearchMsg: '已过期' }, [true, true]],
])('the pages of fares end where %j says it', async (said, ends) => {
  backend(() => ({ body: { Code: 0, Result: { CabinPrices: [offered('K', pricing('ADT'))], ...said } } }))
  const pages = await Promise.all([1, 2].map((page) => readFares({ param, jobID: 'J' }, [flight], page)))
  expect(pages.map(({ isLast }) => isLast)).toEqual(ends)
})
