import { expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { AheadLists } from './aheadLists'

/** Answers so many seconds later; no `count` is no answer. */
type Answer = [seconds: number, count?: number]

test('what comes late is drawn below the rest, and a list that fails holds up no other', async () => {
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00') })
  const answers: Record<string, Answer> = {
    CustomerJourneyByConditionGet: [12, 1],
    QelSalesOrderByConditionGet: [8, 1],
    ApproveRoutingPlanQueryPending: [0, 0],
    RequestNoteByUserCode: [0, 1],
  }
  backend(async ({ method }) => {
    // A method is looked up by its last segment; one that is not listed gets no answer at once.
    const [seconds, count] = answers[method.split('.').at(-1) ?? ''] ?? [0]
    await new Promise((resolve) => setTimeout(resolve, seconds * 1000))
    if (count === undefined) return undefined
    const rows = Array.from({ length: count }, () => ({ ID: 1, EndDate: '2026-06-01T00:00:00' }))
    // One reply carries the rows under all four names, and each list reads its own.
    const Result = { CustomerJourneyInfos: rows, SalesOrders: rows, PendingApproveList: rows, RequestNotes: rows }
    return { body: { Code: 0, Result } }
  })
  const ahead = new AheadLists(signedIn())
  // Moves the clock on by so many seconds, so the checks below stand at 4, 6, 9 and 13 seconds
  // after the load.
  const drawn = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return ahead.drawn.map((part) => `${part} ${ahead.lists[part].rows.length}`)
  }
  void ahead.load()
  // The notes are there from the start but wait for the silent parts above them.
  expect(await drawn(4)).toEqual([])
  expect(await drawn(2)).toEqual(['notes 1'])
  // The applications came back empty, so the approval had to wait for the orders, which answer at
  // 8 seconds.
  expect(await drawn(3)).toEqual(['notes 1', 'approvals 1'])
  expect(await drawn(4)).toEqual(['notes 1', 'approvals 1', 'journeys 1'])

  // The order was approved meanwhile; one list fails now, another is silent.
  Object.assign(answers, {
    CustomerJourneyByConditionGet: [99, 0],
    QelSalesOrderByConditionGet: [0, 0],
    RequestNoteByUserCode: [0],
  })
  void ahead.refresh()
  // Only the approvals have a new answer. The failed notes and the silent journeys keep their old
  // rows, and the order on the page does not change.
  expect(await drawn(6)).toEqual(['notes 1', 'approvals 0', 'journeys 1'])
})

test('what has left today takes no place among the next journeys, and is not counted', async () => {
  vi.useFakeTimers({ now: new Date('2026-05-01T18:00:00') })
  const journeys = ['01T08:00:00', '01T17:00:00', '01T19:00:00', '02T08:00:00', '03T08:00:00', '04T08:00:00']
  const CustomerJourneyInfos = journeys.map((time) => ({ ProductCategoryID: 8, DepartureDate: `2026-05-${time}` }))
  const calls = backend(() => ({ body: { Code: 0, Result: { RowCount: 12, CustomerJourneyInfos } } }))
  const ahead = new AheadLists(signedIn())
  await ahead.load()
  const { rows, total } = ahead.lists.journeys
  // At 18:00 the journeys of 08:00 and 17:00 are gone. Three of the remaining four are kept, and
  // the total is 12 - 2 = 10.
  expect([rows.map(({ DepartureDate }) => DepartureDate.slice(8, 13)), total]).toEqual([
    ['01T19', '02T08', '03T08'],
    10,
  ])
  // The request starts at midnight, so journeys that have already left can come back and must be
  // dropped afterwards.
  expect(calls.map(({ param }) => param)).toContainEqual(
    expect.objectContaining({ StartDate: '2026-05-01 00:00:00', PageSize: 10 }),
  )
})
