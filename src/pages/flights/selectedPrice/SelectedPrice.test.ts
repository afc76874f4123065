import { autorun } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import type { FareOffer } from '~/services/flights/fareOffers'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { CabinFare, FlightSelection } from '~/services/flights/flightSelection'
import type { CheaperFlights } from '~/services/flights/lowestPrice'
import type { VerifiedFare } from '~/services/flights/verifyFare'
import type { BreachPolicyItem, CabinPrice } from '~/services/methods/flights'
import { SelectedPrice } from './SelectedPrice'

const flight = (SegmentCode: string) =>
  ({ Segment: { SegmentCode, ClassAvail: [] as unknown }, Price: 0 }) as FlightSelection
/**
 * The flight belongs to the second leg, as the booking below stands at sequence 1. The fare breaks
 * no policy by itself, so rules found on it later were added on the way.
 */
const offer = (FQKey: string, Price: number, Cabin = 'Y'): FareOffer => ({
  fare: { FQKey, Price, Tax: 50, Cabin, TicketPricings: [] as unknown, BreachPolicy: [] as unknown } as CabinFare,
  flights: [flight('back')],
})
const rule = { Id: 1, SysKey: 'TimeLowTicket', Value: '60', Name: '最低价' } as BreachPolicyItem

const booking = {
  sequence: 1,
  param: { departureDates: ['2026-05-20', '2026-05-27'], isPrivate: false, ticketType: 0 },
  toChange: false,
  selectedFlights: [flight('there'), flight('back')],
  jobID: 'J1',
  queryParam: {},
} as FlightBookingHandoff

/**
 * The flights of the offer as verification returns them, at the given price plus 50 tax: a price
 * of 900 makes a total of 950.
 */
const verified = (chosen: FareOffer, Price: number): VerifiedFare => ({
  flights: chosen.flights.map((one) => ({
    ...one,
    Price,
    Tax: 50,
    TotalPrice: Price + 50,
    selectedCabin: chosen.fare,
  })),
  fullFlights: 0,
  RawData: 'asked',
  ReturnRawData: 'answered',
})

/**
 * What a test can set. What it leaves out is harmless: no cheaper flights, a verified price equal
 * to the listed one, and a user who agrees.
 */
interface World {
  pages?: (Reply<FareOffer[]> & { isLast?: boolean })[]
  cheaper?: CheaperFlights
  check?: (chosen: FareOffer) => Reply<VerifiedFare>
  /** The user's answer to a dearer price, and to the offer to read the fares anew. */
  says?: boolean
  more?: Partial<FlightBookingHandoff>
}

function fares({ pages = [], cheaper, check, says = true, more }: World = {}) {
  const opened: [string, FlightBookingHandoff][] = []
  const asked: number[] = []
  const happened: string[] = []
  const page = new SelectedPrice(
    { ...booking, ...more },
    {
      readFares: async (_, __, number) => {
        asked.push(number)
        // Replies are used up in order, and a read beyond the last one finds the backend
        // unreachable.
        return pages.shift() ?? unreachable
      },
      getTimeLowTicket: async () => cheaper,
      judgeByDepartureDate: async () => true,
      allowsBreach: async () => true,
      checkFare: async (chosen) => (check ? check(chosen) : answered(verified(chosen, chosen.fare.Price ?? 0))),
      // The 50 is the tax of every offer. A listed 900 allows a total of 950 without a question;
      // anything above depends on the user's answer.
      acceptsPrice: async (chosen, { TotalPrice }) => TotalPrice <= (chosen.fare.Price ?? 0) + 50 || says,
      openFlightPage: async (name, record) => opened.push([name, record]) > 0,
      showModal: async ({ title = '' }) => {
        happened.push(title)
        return says
      },
      navigateBack: () => void happened.push('back'),
    },
  )
  const shown = () => page.shown.map(({ fare }) => fare.FQKey).join(' ')
  return { page, opened, asked, happened, shown }
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

async function load({ page }: ReturnType<typeof fares>): Promise<void> {
  page.load()
  // Moving the clock in this way also lets pending promises settle, so the pages that follow one
  // another are all read.
  await vi.advanceTimersByTimeAsync(2000)
}

test('all pages are read once; the list follows its tab, the cheapest fare first', async () => {
  // These are functions so that the second load gets fresh offers, not objects the first one has
  // already held.
  const first = () => answered([offer('K', 900), offer('Q', 700), offer('C', 3000, 'C')])
  const last = () => ({ ...answered([offer('P', 800, 'P'), offer('F', 2900, 'F')]), isLast: true })
  const world = fares({ pages: [first(), last(), first(), last()] })
  await load(world)
  expect(world.asked).toEqual([1, 2])
  // Y and P share the first tab, which starts at 700; C and F share the second, which starts at
  // 2900.
  expect([world.shown(), world.page.tabs.map(({ text }) => text)]).toEqual(['Q P K', ['￥700起', '￥2900起']])
  world.page.onTabClick(1)
  expect(world.shown()).toBe('F C')
  // A second load keeps the tab that the user has opened.
  await load(world)
  expect(world.shown()).toBe('F C')
})

test('who watches the list sees more fares when asking for them', async () => {
  const many = Array.from({ length: 25 }, (_, place) => offer(`K${place}`, 900))
  const world = fares({ pages: [{ ...answered(many), isLast: true }] })
  await load(world)
  const seen: unknown[] = []
  // The autorun notes the list once at the start and again on each change. Exactly two entries
  // mean that the rows and the text of the button change together.
  const stop = autorun(() => seen.push([world.page.shown.length, world.page.moreText]))
  world.page.showMore()
  stop()
  expect(seen).toEqual([
    [20, '更多经济舱'],
    [25, undefined],
  ])
})

test('a failed page keeps the fares before it and can be asked for again', async () => {
  // The first page is not marked as the last, so a second one is asked for and fails.
  const world = fares({ pages: [answered([offer('K', 900)]), unreachable] })
  await load(world)
  expect([world.shown(), world.page.fares.state, world.asked]).toEqual(['K', 'failed', [1, 2]])
})

test('the verified flight takes its place behind those of the earlier legs, without the old search', async () => {
  const world = fares()
  await world.page.book(offer('K', 900))
  const [name, record] = world.opened[0] ?? []
  expect(name).toBe('booking')
  // The new flight replaces the one that stood at its own leg, while the flight before it is kept.
  expect(record).toMatchObject({ sequence: 2, selectedFlights: [flight('there'), { RawData: 'asked', Price: 900 }] })
  expect([record?.jobID, record?.queryParam]).toEqual([undefined, undefined])

  // On the first of two legs the next page is another list, not the booking. Both flights selected
  // before give way to the new one, since they belong to this leg and a later one.
  const before = fares({ more: { sequence: 0 } })
  await before.page.book(offer('K', 900))
  expect(before.opened[0]).toMatchObject(['domesticList', { sequence: 1, selectedFlights: [{ Price: 900 }] }])
})

test('who stays with a choice that breaks the policy takes the rules along', async () => {
  const price = {
    Agency: '1E',
    SegmentFlightCabins: [{ SegmentCode: 'other' }],
    FQKey: 'O',
    BasePrice: 600,
    Tax: 50,
    TicketPricings: [] as unknown,
  }
  // Only the first flight has a fare with its segment code. The other could not be booked, so it
  // is not offered.
  const cheaper = { flights: [flight('other'), flight('no fare')], fares: [price as CabinPrice], rules: [rule] }
  const world = fares({ cheaper })
  await world.page.book(offer('K', 900))
  // The question holds the booking back; nothing opens until it is answered.
  expect(world.opened).toEqual([])
  const flights = world.page.against?.flights ?? []
  expect(flights.map(({ Segment }) => Segment.SegmentCode)).toEqual(['other'])
  // No flight is given, so the first choice goes on, together with the rule it breaks.
  await world.page.answerAgainst()
  await world.page.book(offer('K', 900))
  // The cheaper flight is taken with its own fare O, and no rule comes along.
  await world.page.answerAgainst(flights[0])
  // Users who have insisted on the flight in the list are not asked again.
  await world.page.book({ ...offer('K', 900), flights: [{ ...flight('back'), isInsisted: true }] })
  const taken = world.opened.map(([, { selectedFlights }]) => selectedFlights?.[1]?.selectedCabin)
  // The third entry got here without a question, but it still carries the rule.
  expect(taken.map((fare) => [fare?.FQKey, fare?.BreachPolicy])).toEqual([
    ['K', [rule]],
    ['O', []],
    ['K', [rule]],
  ])
})

// The first two are refused by the backend: the user either reads the fares anew or goes back. In
// the third the price rises from 900 to 960, so the total of 1010 exceeds 950 and the user
// declines.
test.each<[string, boolean, (chosen: FareOffer) => Reply<VerifiedFare>, string[], string]>([
  ['sold out, and wants fresh fares', true, () => refused('该舱位已售完'), ['该舱位已售完'], 'K'],
  ['sold out, and wants another flight', false, () => refused(''), ['价格或舱位已变动', 'back'], 'K'],
  ['dearer than wanted', false, (chosen) => answered(verified(chosen, 960)), [], 'K'],
])('a fare is %s: nothing is booked', async (_, says, check, expected, codes) => {
  // Two equal pages are at hand, one for the first load and one for a fresh read after the
  // refusal.
  const page = () => ({ ...answered([offer('K', 900)]), isLast: true })
  const world = fares({ pages: [page(), page()], says, check })
  await load(world)
  const [chosen] = world.page.shown
  if (chosen) await world.page.book(chosen)
  // Gives a fresh read the time to finish before the list is compared.
  await vi.advanceTimersByTimeAsync(1000)
  expect([world.happened, world.shown(), world.opened]).toEqual([expected, codes, []])
  // What is listed is what will be asked for.
  if (expected.length === 0) expect(world.page.shown[0]?.fare.Price).toBe(960)
})
