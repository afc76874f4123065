/*
 * Checks how `distanceOf` and `SearchStore` treat borderline distances, empty or nameless map
 * results, and repeated places in the history. Requests never leave the test: a stubbed `fetch` or
 * the `backend` helper answers them, and the latter also records the calls.
 */
import { expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { type CarPlace, distanceOf, SearchStore } from './SearchStore'

const place = (fields: Partial<CarPlace> = {}): CarPlace => ({
  Address: '人民广场',
  AddressDetail: '黄浦区',
  CityName: '上海市',
  Latitude: 31.2,
  Longitude: 121.4,
  ...fields,
})

// 999.6 is cut, not rounded, which would give 1000m. From 1000 on, and for null, the ready-made
// description is used.
test.each([
  [999.6, '999m'],
  [1000, '1公里'],
  [null as never, '1公里'],
])('a place %d metres away', (_distance, text) => {
  expect(distanceOf(place({ _distance, distanceDesc: '1公里' }))).toBe(text)
})

test.each([
  ['nothing', null, []],
  [
    'a place without a name',
    { city: '上海市', MapAddressInfos: [{ ...place(), Address: null }, place()] },
    ['人民广场'],
  ],
])('the map finds %s', async (_, data, names) => {
  signedIn()
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ code: 0, data })))
  const found = await new SearchStore(31, 121, '上海市').fetch_address()
  expect(found.ok && found.value.map(({ Address }) => Address)).toEqual(names)
})

test('a place is remembered once, and only when the earlier ones are known', async () => {
  signedIn()
  const calls = backend(({ method }) => ({
    body: {
      Code: 0,
      Result: method.endsWith('HistoryRecordAddress') ? { Address: [{ ...place(), City: '上海' }] } : null,
    },
  }))
  const saved = () => calls.filter(({ method }) => method.endsWith('SaveHistory')).map(({ param }) => param.City)
  const search = new SearchStore(31, 121, '上海市')
  // Called before the history has arrived, so it must not be saved; the poll below waits for that
  // arrival.
  search.remember(place({ Latitude: 30 }))
  await expect.poll(() => search.historys).toHaveLength(1)
  // Equals the place in the history, so of the three calls only the next should save.
  search.remember(place())
  search.remember(place({ Latitude: 30 }))
  expect(calls[0]?.param).toMatchObject({ Size: 3, City: '上海' })
  await expect.poll(saved).toEqual(['上海'])
})
