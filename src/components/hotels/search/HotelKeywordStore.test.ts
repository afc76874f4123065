/*
 * Checks how typed text, found rows and hot keywords become the choice that a hotel search
 * receives, and how choices are remembered. Fake backend calls go in through the store's
 * constructor, and the tests then drive the store's methods directly, without any screen.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { signedIn } from '~tests/session'
import { HotelKeywordStore } from './HotelKeywordStore'

const city = { cityCode: 'CNSHA', cityName: '上海' }
const landmark = (CName: string) => ({ CName, Code: `L${CName}`, CityCode: 'CNBJS', CityName: '北京' })

/**
 * The cast lets a test hand over just the calls it reaches; another one would be undefined and
 * throw when called.
 */
function open(calls: object = {}) {
  signedIn()
  return new HotelKeywordStore(city, calls as never)
}

test('the enter key takes the landmark of the text that stands there, in its own city, or else the text', async () => {
  vi.useFakeTimers()
  const searchKeyword = vi.fn(async ({ Keyword }) =>
    answered({ Result: { District: { Datas: Keyword === '国贸' ? [landmark('国贸')] : null } } }),
  )
  const store = open({ searchKeyword })
  store.type(' 国贸 ')
  // Typing starts a timer of 300 ms, so this step sends the first request, and `confirm` finds its
  // rows ready.
  await vi.advanceTimersByTimeAsync(300)
  expect(await store.confirm()).toEqual({
    keyWords: '国贸',
    filter: { Businesses: ['L国贸'] },
    city: { cityCode: 'CNBJS', cityName: '北京' },
  })
  store.type('国贸三期')
  // Confirming before the 300 ms are over cancels the timer and asks at once, which is the second
  // request. It finds no landmark, so the text itself goes out with the form's city.
  expect(await store.confirm()).toEqual({ keyWords: '国贸三期', filter: { Keyword: '国贸三期', city }, city })
  // Runs a timer that is still waiting: a delayed search left behind by `confirm` would show up as
  // a third call.
  await vi.runOnlyPendingTimersAsync()
  expect(searchKeyword).toHaveBeenCalledTimes(2)
})

test('a hollow answer is asked for once more; the typed text comes first and brands last', async () => {
  const hits = { Brand: { Datas: [{ Name: '汀朔', BrandID: 'B1' }] }, District: { Datas: [landmark('汀朔路')] } }
  const searchKeyword = vi
    .fn()
    .mockResolvedValueOnce(answered({}))
    .mockResolvedValueOnce(answered({ Result: hits }))
  const store = open({ searchKeyword })
  store.type('汀朔')
  await store.searchFullTextDestn()
  expect(store.searchResult.rows.map(({ type }) => type)).toEqual(['Keyword', 'Location', 'Brand'])
})

test('a place and a hotel without a Chinese name are looked for by the English one', async () => {
  const named = (EName: string) => ({ ...landmark(''), ID: 'H1', EName })
  const hits = { District: { Datas: [named('Shibuya')] }, HotelName: { Datas: [named('Hotel Rivo')] } }
  const store = open({ searchKeyword: async () => answered({ Result: hits }) })
  store.type('s')
  await store.searchFullTextDestn()
  // The first row is the typed word itself and is skipped. `choiceOf` can be passed bare because
  // the store binds its methods.
  expect(store.searchResult.rows.slice(1).map(store.choiceOf)).toMatchObject([
    { keyWords: 'Shibuya', filter: { Businesses: ['L'] } },
    { keyWords: 'Hotel Rivo', filter: { HotelID: 'H1', Keyword: 'Hotel Rivo' } },
  ])
})

test('a bare word is looked for in Guangzhou while the form has no city', () => {
  expect(new HotelKeywordStore(undefined).choiceOf({ type: 'Keyword', row1: '汀朔' })).toMatchObject({
    filter: { Keyword: '汀朔' },
    city: { cityCode: 'CNCAN', cityName: '广州' },
  })
})

test('mixed hot keywords narrow the search by their type', async () => {
  // Type 6 has no kind, so six items give five filters. Groups and brands narrow by ID, businesses
  // and areas by Code.
  const HotKeywords = [1, 2, 3, 4, 5, 6].map((Type) => ({ Type, ID: 'id', Code: 'code', CName: '名' }))
  const store = open({ searchLog: async () => answered({ Result: { HotKeywords, Brands: null } }) })
  await store.searchLog()
  expect(store.hot.rows.flatMap(({ choices }) => choices.map(({ filter }) => filter))).toEqual(
    [{ Groups: ['id'] }, { Brands: ['id'] }, { Businesses: ['code'] }, { Regions: ['code'] }, { Keyword: '名' }].map(
      (filter) => ({ ...filter, city }),
    ),
  )
})

test('the history keeps the ten newest names, those of cities too', () => {
  const store = open()
  // Eleven different names: 子 pushes out 甲, then the second 丙 moves to the front instead of taking
  // another place.
  for (const cityName of '甲乙丙丁戊己庚辛壬癸子丙') store.saveHistory({ city: { cityCode: cityName, cityName } })
  expect(
    open()
      .historyList.map((choice) => choice.city?.cityName)
      .join(''),
  ).toBe('丙子癸壬辛庚己戊丁乙')
})
