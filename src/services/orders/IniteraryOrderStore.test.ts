import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import type { AccountRecord } from '~/services/methods/account'
import { backend, signedIn } from '~tests/session'
import { IniteraryOrderStore, type JourneyFilter } from './IniteraryOrderStore'

const now = '2026-05-20 10:30:00'
const today = '2026-05-20 00:00:00'
beforeEach(() => void vi.setSystemTime('2026-05-20T10:30:00+08:00'))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

function open(ofCompany = false) {
  signedIn()
  const calls = backend(({ param }) => ({
    body: { Code: 0, Result: { RowCount: 3, CustomerJourneyInfos: [{ SOShortNr: `S${param.PageCount}` }] } },
  }))
  const store = new IniteraryOrderStore(sessionState.record as AccountRecord, ofCompany)
  const loaded = () => vi.waitFor(() => expect(store.tab.list.state).toBe('ready'))
  return { store, calls, loaded }
}

test.each([
  [false, { PassengerCode: 'P1' }, '2027-05-20 23:59:59', '2025-05-20 10:30:00'],
  [true, { BookerCompanyCode: 'C1', BookerDepartmentCode: 'D1' }, '2026-08-20 23:59:59', '2026-02-20 10:30:00'],
])('of the company %s: each tab is asked for once', async (ofCompany, whose, until, since) => {
  const { store, calls, loaded } = open(ofCompany)
  for (const tab of [1, 0, 1]) {
    store.selectTab(tab)
    await loaded()
  }
  const common = { ...whose, PageCount: 1, PageSize: 10, ProductCategoryID: '2,3,8,9,809', IsPassengerOutTicket: true }
  expect(calls.map(({ param }) => param)).toEqual([
    { ...common, StartDate: today, EndDate: until },
    { ...common, StartDate: since, EndDate: now, IsDesc: true },
  ])
})

test.each([
  [0, [2026], today, '2026-12-31 23:59:59'],
  [0, [2026, 3], '2026-07-01 00:00:00', '2026-09-30 23:59:59'],
  [1, [2026], '2026-01-01 00:00:00', now],
  [1, [2026, 1], '2026-01-01 00:00:00', '2026-03-31 23:59:59'],
])(
  'tab %s with the period %j keeps it for another type and for later pages',
  async (tab, value, StartDate, EndDate) => {
    const { store, calls, loaded } = open()
    store.selectTab(tab)
    store.picker.onColumnChange(value)
    store.getTravelByDate()
    store.selectType(store.tab.types[1] as JourneyFilter)
    await loaded()
    vi.setSystemTime('2026-05-20T11:00:00+08:00')
    await store.tab.list.loadMore()
    expect(calls.at(-1)?.param).toMatchObject({ StartDate, EndDate, ProductCategoryID: '8,9', PageCount: 2 })

    store.selectTab(1 - tab)
    expect([store.tab.type.label, store.tab.period, store.picker.value]).toEqual(['全部', undefined, [2026, 0, 0]])
  },
)

test.each([
  ['Asia/Shanghai', 'hotel'],
  ['America/Los_Angeles', 'hotel flight'],
])('of the day in %s only %s is still to come', async (zone, coming) => {
  vi.stubEnv('TZ', zone)
  signedIn()
  const rows = [
    { SOShortNr: 'train', ProductCategoryID: 3, DepartureDate: '2026-05-19T08:00:00' },
    { SOShortNr: 'hotel', ProductCategoryID: 2, DepartureDate: '2026-05-19T00:00:00' },
    { SOShortNr: 'flight', ProductCategoryID: 9, DepartureDate: '2026-05-19T21:00:00' },
    // In Los Angeles it has landed by an earlier clock than it took off in Shanghai.
    {
      SOShortNr: 'flown',
      ProductCategoryID: 9,
      DepartureDate: '2026-05-19T21:00:00',
      ArrivalDate: '2026-05-19T18:00:00',
    },
  ]
  const calls = backend(() => ({ body: { Code: 0, Result: { RowCount: 4, CustomerJourneyInfos: rows } } }))
  const { tab } = new IniteraryOrderStore(sessionState.record as AccountRecord)
  await vi.waitFor(() => expect(tab.list.state).toBe('finished'))
  expect(tab.list.rows.map(({ SOShortNr }) => SOShortNr).join(' ')).toBe(coming)
  expect(calls[0]?.param.StartDate).toBe(zone === 'Asia/Shanghai' ? today : '2026-05-19 00:00:00')
})

test('who belongs to no department is not shown the journeys of the whole company', async () => {
  signedIn()
  const calls = backend(() => ({ body: { Code: 0, Result: {} } }))
  const { tab } = new IniteraryOrderStore({ ...(sessionState.record as AccountRecord), DeptCode: '' }, true)
  await vi.waitFor(() => expect(tab.list.state).not.toBe('loading'))
  expect([tab.list.rows, calls]).toEqual([[], []])
})
