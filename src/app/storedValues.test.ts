/*
 * Feeds unusable stored values to the code that reads them, and checks that it falls back to an
 * empty result instead of throwing. The table pairs each storage key with a reader and the result
 * that means "nothing there". Two further tests cover searches whose dates cannot be read and a
 * storage that refuses writes. They all work on the real `localStorage` or the `storage` wrapper,
 * with a session and a silent backend set up before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { HotelKeywordStore } from '~/components/hotels/search/HotelKeywordStore'
import { DestinationSearchStore } from '~/components/places/DestinationSearchStore'
import { ProductSearch } from '~/components/tours/catalogue/ProductSearch'
import { HotelSearchStore } from '~/packageHotel/pages/hotel/index/HotelSearchStore'
import { SearchAirRequest } from '~/pages/flights/index/SearchAirRequest'
import { Login } from '~/pages/login/Login'
import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { storage } from '~/platform/storage'
import { LoginUtil } from '~/services/account/LoginUtil'
import { readOpenCities } from '~/services/cars/search/carCities'
import { HandOff } from '~/services/core/navigation/HandOff'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { storedCompanies } from '~/services/core/session/storedCompanies'
import { toDay } from '~/services/core/values/dates'
import { getRegion } from '~/services/places/getRegion'
import { hotCities } from '~/services/places/hotCities'
import { commonStore } from '~/services/tours/commonStore'
import { trainCityStore } from '~/services/trains/search/trainCityStore'
import { backend, person, signedIn } from '~tests/session'

// The pages before an update may have left anything under any key.
const leftBehind = ['', 'no JSON', 'null', '5', '"text"', '{}', '[null]', '["text"]', '[{}]', '{"data":[{}]}']
const city = { cityCode: 'SHA', cityName: '上海' }
/**
 * A complete search; the table spoils one field at a time, and either change must cost the entry
 * its place in the history.
 */
const flight = { tripType: 1, departures: [city], arrivals: [city], departureDates: ['2020-01-01', '2020-01-02'] }
const stay = { CityCode: 'CNSHA', DistrictCode: 'CNSHA', DistrictName: '上海', Adult: 1, RoomCount: 1 }

const user = () => AccountInfo.getUserInfo(false)
const flights = () => {
  const search = new SearchAirRequest({ CorpCode: 'C1' } as never)
  search.getHistory()
  return search.records.length
}
const hotels = () => {
  const search = new HotelSearchStore({ CorpCode: 'C1' })
  search.getHistory()
  return search.records.length
}

beforeEach(() => {
  signedIn()
  backend(() => undefined)
})

// `more` holds values that are well-formed JSON but wrong for that one key, such as a stay without
// its dates.
test.each<[key: string, read: () => unknown, nothing: unknown, more?: unknown[]]>([
  ['RELATECOMPANY', storedCompanies, []],
  ['QELACCOUNTINFOv1', user, undefined, [{ Account: 'U1', EmpCode: 'P1' }]],
  ['QELACCOUNTTOKEN', user, undefined],
  ['flight', () => new DestinationSearchStore('flight').history, []],
  ['searchHistoryV1', flights, 0, [[{ ...flight, arrivals: [] }], [{ ...flight, departureDates: null }]]],
  ['hotelQueryV3', hotels, 0, [[stay]]],
  ['hotels-key-words-history-v1', () => new HotelKeywordStore(undefined).historyList, []],
  ['_SEARCHHISTORY', trainCityStore.history, []],
  ['travel_search_history', () => new ProductSearch().history, []],
  ['cacheStore/Booking', () => new HandOff('Booking').read(), undefined],
  // These lists are asked for when none is kept; here nobody answers.
  ['_HOTCITY', async () => (await trainCityStore.fetch_hot_citys()).ok, false],
  ['_CARCITYS', async () => (await readOpenCities()).ok, false],
  ['flightdomestic', async () => (await hotCities('flight', true)).ok, false],
  ['RegionListV1', getRegion, undefined],
  ['categoryskey', () => commonStore.labels.load(), undefined, [{ company: 'C1', day: toDay(), labels: 'text' }]],
])('%s is usable whatever lies there', async (key, read, nothing, more = []) => {
  for (const text of [...leftBehind, ...more.map((value) => JSON.stringify(value))]) {
    // Written past the `storage` wrapper, because texts like "no JSON" have to arrive exactly as
    // they are.
    localStorage.setItem(key, text)
    // Some values count only while they have an end.
    new ExpiredStorage().updateExpiration(key, 60)
    // `await` lets plain and asynchronous readers share the table, and `text` names the failing
    // value in the report.
    expect(await read(), text).toEqual(nothing)
  }
})

test('a search without readable dates is made for today', () => {
  // Unlike a missing date, an unreadable one keeps the entry. Each list also holds one hopeless
  // entry, `{}` or `null`, so one record of two remains.
  storage.set('searchHistoryV1', [{ ...flight, departureDates: ['soon'] }, {}])
  storage.set('hotelQueryV3', [{ ...stay, CheckInDate: 'soon', CheckOutDate: '' }, null])
  expect([flights(), hotels()]).toEqual([1, 1])
})

test('with a full storage a signed-in user reaches the home page, and a new one signs in', async () => {
  storage.set('RELATECOMPANY', [{ PersonCode: 'P2' }])
  storage.set('searchHistoryV1', ['much'])
  // Taken before the spy replaces it, so that the mock can still write for real.
  const { set } = storage
  vi.spyOn(storage, 'set').mockImplementation((key, value) => {
    // Writes fail for as long as the search history exists, so signing in can succeed only once
    // that key has been cleared.
    if (storage.get('searchHistoryV1')) throw new DOMException('full', 'QuotaExceededError')
    set(key, value)
  })
  // `replaceState` sets the hash without raising `hashchange`, so the move seen below comes from
  // `start`.
  history.replaceState(null, '', '#/pages/login/index')
  await new Login().start()
  expect(location.hash).toBe('#/pages/QELindex/QELindex')
  // Earlier searches make room for the sign-in.
  expect(await LoginUtil.signIn(person({ code: 'P2' }))).toMatchObject({ ok: true })
})
