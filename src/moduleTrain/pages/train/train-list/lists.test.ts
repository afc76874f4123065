/*
 * Tests the two stores behind the train list with made-up answers in place of the backend. The
 * first tests check which rows the search flags and ticks leave, how orders build on each other
 * and how seat counts read. The others control when and how answers arrive, to check that stale
 * ones are dropped and that paging resumes where it failed. Each store gets its search flags and
 * an ask function, and nothing is asked until `fetch`.
 */
import { expect, test, vi } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { TrainLeftTicket, TransferItinerary } from '~/services/methods/trains'
import { TrainItemsDataStore } from './TrainItemsDataStore'
import { TrainsferItemsDataStore } from './TrainsferItemsDataStore'

const query = { from_station: '甲', arrive_station: '乙', travel_time: '2026-05-16' }
const search = { isChange: false, advancedTrain: false, ordinaryTrain: false }

/** An answer that comes late, after that of the next question. */
const late = (reply: unknown) => new Promise((resolve) => setTimeout(resolve, 0, reply))

/**
 * `route` holds one letter for each station: 'AX' runs from A to X.
 */
const train = (train_code: string, from_time: string, route: string, more = {}) =>
  ({
    train_code,
    from_time,
    arrive_time: '20:00',
    from_station: route[0],
    arrive_station: route[1],
    ...more,
  }) as TrainLeftTicket

/**
 * Each entry stands for one text: '10' gives 10张 even as a string, 11 gives 有, 0 gives 无, and a
 * missing count gives (停售). The last, 3 with `CanHb`, gives 候补, but 3张 when a ticket is being
 * changed.
 */
const counts = [{ SeatCnt: '10' }, { SeatCnt: 11 }, { SeatCnt: 0 }, {}, { SeatCnt: 3, CanHb: 1 }]
/**
 * A seat without a name yields no item, which is why the expected texts number five and not six.
 */
const nameless = { SeatCnt: 7 }
const seats = [...counts.map((count) => ({ SeatName: '二等座', ...count })), nameless]
/**
 * G5 has no departure time and turns up in none of the expected results, not even with an empty
 * filter.
 */
const trains = [
  train('G1', '06:00', 'AX', { rz2: '90.5', rz1: 150, rz1_num: '2', canBook: 1, trainSeatDetails: seats }),
  train('K2', '00:10', 'BX', { yz: 40, yz_num: 0 }),
  train('D3', '12:00', 'AY', { rz2: 60, rz2_num: 21 }),
  train('1461', '23:00', 'CZ', { yz: 60, yz_num: 5 }),
  train('G5', '', 'AX'),
]

async function direct(changes = {}) {
  const store = new TrainItemsDataStore({ ...search, ...changes }, async () =>
    answered({ return_code: '000', train_data: trains }),
  )
  await store.fetch(query)
  return store
}
const codes = ({ filterData }: TrainItemsDataStore) => filterData.map(({ train_code }) => train_code).join()

// Both flags together restrict nothing. The hours include both ends: 06:00 counts as 凌晨 and as 上午,
// and 12:00 is still 上午. Ticked kinds are alternatives. One station ticked on each side must match
// on both, so A and X leave only G1; with A, C and Y ticked, G1 and 1461 stay although neither
// goes to Y.
test.each<[object, TrainItemsDataStore['chosen'], string]>([
  [{ advancedTrain: true }, {}, 'G1,D3'],
  [{ ordinaryTrain: true }, {}, 'K2,1461'],
  [{ ordinaryTrain: true, advancedTrain: true }, {}, 'G1,K2,D3,1461'],
  [{}, { leaves: ['凌晨 (24:00-06:00)'] }, 'G1,K2'],
  [{}, { leaves: ['上午 (06:00-12:00)'] }, 'G1,D3'],
  [{}, { kind: ['普通 (Z,K,T)', '动车 (D)'] }, 'K2,D3'],
  [{}, { from: ['A'], to: ['X'] }, 'G1'],
  [{}, { from: ['A', 'C'], to: ['Y'] }, 'G1,D3,1461'],
])('direct trains searched with %j and filtered by %j', async (changes, chosen, expected) => {
  const store = await direct(changes)
  store.sitefeData(chosen)
  expect(codes(store)).toBe(expected)
})

// The first call puts the latest departure first. 1461 and D3 both cost 60, so they keep the order
// that sort gave them, 23:00 before 12:00. K2 counts as 0 because its only priced class has no
// seats left.
test('each order works on the one before', async () => {
  const store = await direct()
  store.orderByDepartureDate()
  expect(codes(store)).toBe('1461,D3,G1,K2')
  store.orderByPrice()
  expect(codes(store)).toBe('K2,1461,D3,G1')
  expect(store.filterData.map(({ minPrice }) => minPrice)).toEqual([0, 60, 60, 90.5])
})

test.each([
  [false, '10张 有 无 (停售) 候补'],
  [true, '10张 有 无 (停售) 3张'],
])('what is left, for a change: %s', async (isChange, texts) => {
  const [first] = (await direct({ isChange })).filterData
  expect(first?.seats?.map(({ text }) => text).join(' ')).toBe(texts)
})

// The first answer holds trains but arrives after the second, which has none. Were it still
// accepted, the list would not be empty.
test('the answer for an earlier day is dropped', async () => {
  const ask = vi
    .fn()
    .mockImplementationOnce(() => late(answered({ return_code: '000', train_data: trains })))
    .mockResolvedValue(answered({ return_code: '001' }))
  const store = new TrainItemsDataStore(search, ask)
  const first = store.fetch(query)
  await store.fetch(query)
  await first
  expect(store.filterData).toEqual([])
})

/**
 * Each letter of `kinds` makes one leg, and the whole string doubles as the station of the change,
 * so results can be read by that name.
 */
const journey = (kinds: string, change_time = 30, is_same_station = true) =>
  ({
    from_time: '2026-05-16 08:00:00',
    arrive_time: '2026-05-16 18:00:00',
    mid_station: kinds,
    change_time,
    is_same_station,
    legs: [...kinds].map((kind) => ({ train_code: `${kind}1` })),
  }) as TransferItinerary
const page = (train_data: TransferItinerary[], has_next_page = false) =>
  answered({ return_code: '000', has_next_page, train_data })
const stations = (store: TrainsferItemsDataStore) =>
  store.connectingFilterData.map(({ mid_station }) => mid_station).join()
/**
 * The store's `fetch` is not awaited in these tests, so this polls until the state has left
 * 'loading'.
 */
const ended = ({ search }: TrainsferItemsDataStore) => vi.waitFor(() => expect(search.state).not.toBe('loading'))

// Here the ticks 普通车 and 同站换乘 must both hold, which rules out KZ. A wait of 20 minutes falls under
// 10-20分钟 and 500 exceeds 8 hours, while the 8 minutes of KK match no option. The options stay the
// same three whatever is searched or ticked, so they don't depend on the rows left visible.
test.each<[object, TrainsferItemsDataStore['chosen'], string]>([
  [{ advancedTrain: true }, {}, 'GG,GD'],
  [{ ordinaryTrain: true }, {}, 'KK,KZ'],
  [{}, { kind: ['高铁/动车'] }, 'GG,GD'],
  [{}, { kind: ['普通车', '同站换乘'] }, 'KK'],
  [{}, { wait: ['10-20分钟', '大于8小时'] }, 'GG,KZ'],
  [{}, { station: ['GD'] }, 'GD'],
])('journeys with a transfer searched with %j and filtered by %j', async (changes, chosen, expected) => {
  const rows = [journey('KK', 8), journey('GG', 20), journey('GD'), journey('KZ', 500, false)]
  const store = new TrainsferItemsDataStore({ ...search, ...changes }, async () => page(rows))
  store.fetch(query)
  await ended(store)
  store.sitefeData(chosen)
  expect(stations(store)).toBe(expected)
  expect(store.filterViewData[1]?.sets[0]?.options.map(({ label }) => label)).toEqual([
    '10-20分钟',
    '20-40分钟',
    '大于8小时',
  ])
})

// Page 0 brings GG and page 1 fails, so the retry asks for page 1 again and not for page 0. Page 2
// is empty and ends the search, although it claims that more follows.
test('what has come stays when a later page fails, and the retry asks for the rest', async () => {
  const ask = vi
    .fn()
    .mockResolvedValueOnce(page([journey('GG')], true))
    .mockResolvedValueOnce(unreachable)
  const store = new TrainsferItemsDataStore(search, ask)
  store.fetch(query)
  await ended(store)
  expect([store.search.state, stations(store)]).toEqual(['failed', 'GG'])
  ask.mockResolvedValueOnce(page([journey('DD')], true)).mockResolvedValueOnce(page([], true))
  store.search.retry()
  await ended(store)
  expect([store.search.state, stations(store)]).toEqual(['ready', 'GG,DD'])
  expect(ask.mock.calls.map(([{ page_index }]) => page_index)).toEqual([0, 1, 1, 2])
})

// The late first answer promises another page. Had it been accepted, GG would be listed or a third
// question asked.
test('the pages of two days never mix', async () => {
  const first = late(page([journey('GG')], true))
  const ask = vi
    .fn()
    .mockReturnValueOnce(first)
    .mockResolvedValue(page([journey('DD')]))
  const store = new TrainsferItemsDataStore(search, ask)
  store.fetch(query)
  store.fetch(query)
  await first
  await ended(store)
  expect([stations(store), ask.mock.calls.length]).toEqual(['DD', 2])
})
