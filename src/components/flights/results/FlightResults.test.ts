/*
 * Drives FlightResults through whole searches with scripted answers and a fake clock. The helper
 * results queues the replies, one for each question, and records the questions, the searches begun
 * and the notices shown; a test calls the list as a page would, lets time pass with wait and
 * compares what is shown. One test goes through the backend stub instead, so that the reading of
 * raw answers is covered as well. A question too many would take the reply meant for the next one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { SegmentQuery } from '~/services/methods/flights'
import { backend, signedIn } from '~tests/session'
import { FlightResults, type FoundFlights } from './FlightResults'

/** The flights with these codes, such as "MU1 MU2". */
const flights = (codes: string) =>
  codes
    .split(' ')
    .filter(Boolean)
    .map((SegmentCode) => ({ Segment: { SegmentCode } }) as FlightSelection)
/**
 * An empty string gives no flights, as the blank code is filtered out.
 */
const running = (codes: string) => answered({ IsFinish: false, flights: flights(codes) } as FoundFlights)
/**
 * With the default of one page the search ends as finished; a PageCount above the page asked for
 * leaves it ready for more.
 */
const finished = (codes: string, PageCount = 1, SearchMsg?: string) =>
  answered({ IsFinish: true, PageCount, SearchMsg, flights: flights(codes) } as FoundFlights)

type Answer = Reply<FoundFlights> | Promise<Reply<FoundFlights>>

/** Results whose questions are answered in this order. */
function results(answers: Answer[], options: { directFirst?: boolean } = {}) {
  const asked: SegmentQuery[] = []
  const searches: boolean[] = []
  const said: string[] = []
  const list = new FlightResults(
    {
      start: async (onlyDirect) => {
        searches.push(onlyDirect)
        // The names count up, J1, J2 and so on, so a test can tell from a question which search it
        // belongs to.
        return answered({ JobId: `J${searches.length}` })
      },
      read: async (query) => {
        asked.push(query)
        // Once the queue is used up, a further question fails as if the backend could not be
        // reached.
        return answers.shift() ?? unreachable
      },
      orderBy: 'Price',
      ...options,
    },
    { showNotice: async (content) => said.push(content) > 0 },
  )
  const shown = () => list.flights.map(({ Segment }) => Segment.SegmentCode).join(' ')
  return { list, asked, searches, said, shown }
}

// The fake clock moves Date.now as well, by which the age of a list is measured.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())
/**
 * Without seconds it only lets pending promises and timers already due run, enough for an answer
 * that needs no polling.
 */
const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000)

test('grows while the search runs, is put in order at its end, and goes on page by page', async () => {
  // Asked at 0, 1, 2 and 3 seconds: the empty second answer leaves B standing, and the finished
  // one replaces the running order B A with A B C. Page 2 of 2 then repeats C, which is kept once,
  // and the last loadMore asks nothing because the state is finished.
  const { list, asked, shown } = results([
    running('B'),
    running(''),
    running('B A'),
    finished('A B C', 2),
    finished('C D', 2),
  ])
  list.searchFlight()
  await wait()
  expect(shown()).toBe('B')
  await wait(2)
  expect(shown()).toBe('B A')
  await wait(1)
  expect([shown(), list.search.state]).toEqual(['A B C', 'ready'])
  list.loadMore()
  await wait()
  expect([shown(), list.search.state]).toEqual(['A B C D', 'finished'])
  list.loadMore()
  await wait(5)
  expect(asked.map(({ PageNum }) => PageNum)).toEqual([1, 1, 1, 1, 2])
})

const segments = (codes: string) =>
  codes.split(' ').map((SegmentCode) => ({ SegmentCode, Flights: [{ DepartureDate: '2026-05-20 10:00:00' }] }))

test('only an answer that says so ends the search, or one without a result: what was found until then stays', async () => {
  signedIn()
  // An answer with Segments but no IsFinish counts as still running, so B A is shown while
  // loading; the null after it has no Segments and ends the search.
  const results = [
    { IsFinish: false, Segments: segments('B') },
    { Segments: segments('B A') },
    null,
    { Segments: segments('C') },
    null,
    { Segments: [] },
    null,
  ]
  backend(() => ({ body: { Code: 0, Result: results.shift() } }))
  const list = new FlightResults({ start: async () => answered({ JobId: 'J' }), orderBy: 'Price' })
  const found = () => [list.flights.map(({ Segment }) => Segment.SegmentCode).join(' '), list.search.state]
  list.searchFlight()
  await wait(1)
  expect(found()).toEqual(['B A', 'loading'])
  await wait(1)
  expect(found()).toEqual(['B A', 'ready'])
  list.sortBy('Price')
  await wait(1)
  expect(found()).toEqual(['C', 'ready'])
  // What another question has found must not pass for the answer to this one.
  list.execSifteData({ Airlines: ['MU'] })
  await wait(1)
  expect(found()).toEqual(['', 'finished'])
})

test('what comes for an earlier question is dropped', async () => {
  let answerLate = (_: Reply<FoundFlights>) => {}
  const late = new Promise<Reply<FoundFlights>>((resolve) => {
    answerLate = resolve
  })
  const { list, asked, shown } = results([finished('old', 9), late, running(''), finished('new')])
  list.searchFlight()
  await wait()
  list.loadMore()
  await wait()
  // The new search clears the list while page 2 of J1 is still open; old2 arrives before J2 has
  // finished and changes nothing.
  list.searchFlight()
  expect(shown()).toBe('')
  await wait()
  answerLate(finished('old2', 9))
  await wait(1)
  expect([shown(), list.search.state]).toEqual(['new', 'finished'])
  expect(asked.map(({ JobId, PageNum }) => `${JobId} ${PageNum}`)).toEqual(['J1 1', 'J1 2', 'J2 1', 'J2 1'])
})

test('another order and a filter ask the same search again; a new search has no filter', async () => {
  const { list, asked, shown } = results([finished('A B', 3), finished('B A', 3), finished(''), finished('C')])
  list.searchFlight()
  await wait()
  list.sortBy('Price')
  expect([shown(), list.isStale]).toEqual(['A B', true])
  await wait()
  expect([shown(), list.isStale]).toEqual(['B A', false])
  list.execSifteData({ Airlines: ['MU'], DepatureTimeRanges: ['06:00-12:00', '18:00-24:00'] })
  await wait()
  expect([shown(), list.search.state]).toEqual(['', 'finished'])
  list.searchFlight()
  await wait()
  const morning = { Start: '06:00', End: '12:00' }
  const night = { Start: '18:00', End: '24:00' }
  const sent = asked.map(({ JobId, IsDes, Airlines, DepatureTimeRanges }) => [
    JobId,
    IsDes,
    Airlines,
    DepatureTimeRanges,
  ])
  // The order outlives a new search, the filter does not: J2 still asks with IsDes true.
  expect(sent).toEqual([
    ['J1', false, [], []],
    ['J1', true, [], []],
    ['J1', true, ['MU'], [morning, night]],
    ['J2', true, [], []],
  ])
})

// In the second case only the message of the second search is shown: the first one just leads on
// to connections.
test.each([
  ['connections where nothing flies direct', [finished('', 0, '没有航班'), finished('A')], [true, false], 'A', []],
  ['neither', [finished('', 0, '没有航班'), finished('', 0, '没有航班')], [true, false], '', ['没有航班']],
  ['direct flights', [finished('A')], [true], 'A', []],
])('finds %s', async (_, answers, expected, codes, messages) => {
  const { list, searches, shown, said } = results(answers, { directFirst: true })
  list.searchFlight()
  await wait()
  expect([searches, shown(), said, list.search.state]).toEqual([expected, codes, messages, 'finished'])
})

test('a filter that leaves nothing looks for no connections; lifting it does, where nothing flies direct', async () => {
  const { list, searches, shown } = results([finished(''), finished(''), finished('A')], { directFirst: true })
  list.searchFlight()
  // No JobId has come yet, so the filter is only stored and goes out with the first question.
  list.execSifteData({ Airlines: ['MU'] })
  await wait()
  expect(searches).toEqual([true])
  list.execSifteData({})
  await wait()
  expect([searches, shown()]).toEqual([[true, false], 'A'])
})

test('a search that the backend has forgotten begins anew, with order and filter', async () => {
  const { list, asked, shown } = results([finished('A B', 2), finished('', 0, '已过期'), finished('B')])
  list.searchFlight()
  await wait()
  list.execSifteData({ Airlines: ['MU'] })
  await wait()
  expect(shown()).toBe('B')
  expect(asked.map(({ JobId, Airlines }) => `${JobId} ${Airlines}`)).toEqual(['J1 ', 'J1 MU', 'J2 MU'])
})

test('who comes back after half an hour sees what is sold now', async () => {
  const { list, asked, shown } = results([finished('A'), finished('', 0, '已过期'), finished('B')])
  list.searchFlight()
  await wait(25 * 60)
  // 25 minutes are within the limit of 30, so nothing is asked; at 31 the list is asked for again
  // and found expired.
  list.refresh()
  await wait(6 * 60)
  expect(shown()).toBe('A')
  list.refresh()
  await wait()
  expect(shown()).toBe('B')
  expect(asked.map(({ JobId }) => JobId)).toEqual(['J1', 'J1', 'J2'])
})

test('a failed question is asked again by the user; flights in the old order do not stand for the new one', async () => {
  const { list, shown } = results([finished('A', 2), unreachable, finished('B', 2), unreachable, finished('A B')])
  list.searchFlight()
  await wait()
  list.loadMore()
  await wait(5)
  // A failed page leaves the flights already shown, whereas the failed sort further down empties
  // the list.
  expect([shown(), list.search.state, list.search.message]).toEqual(['A', 'failed', unreachable.message])
  list.search.retry()
  await wait()
  expect([shown(), list.search.state]).toEqual(['A B', 'finished'])
  list.sortBy('DepatureTime')
  await wait()
  expect([shown(), list.search.state]).toEqual(['', 'failed'])
  list.search.retry()
  await wait()
  expect([shown(), list.search.state]).toEqual(['A B', 'finished'])
})
