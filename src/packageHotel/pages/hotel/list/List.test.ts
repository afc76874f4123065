/*
 * Tests the hotel list through its page, with a backend that answers when the test says so. Each
 * search is stored in asked with its own answer function; open starts the first one, find answers
 * one and lets the results settle. Timers are faked, so the waits between repeated searches pass
 * at once. The tests then compare the rows, the search state and the number of requests, where one
 * request too many counts as a failure just like a wrong row.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { HotelListHandoff } from '~/services/hotels/handOffs'
import { type HotelFilter, standardOptions, standardPriceRange } from '~/services/hotels/search/filterOptions'
import { listRow, trip } from '~/services/hotels/stays.fixture'
import type { HotelListSearch } from '~/services/methods/hotels'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import { HotelList } from './HotelList'

/**
 * The prices stand in the wrong order on purpose of the checks below, which expect the cheap one
 * first. The key 1200- has no upper end. A rating of 4.5 lies between the two levels and so gets
 * the label of 4.
 */
const SummaryInfo = {
  Businesses: [{ Key: 'A1', Label: '外滩', LocationTypeID: 11 }],
  Prices: [
    { Key: '1200-', Label: '贵' },
    { Key: '0-150', Label: '廉' },
  ],
  Stars: [{ Key: '4', Label: '豪华型' }],
  Brands: null,
  Ratings: [
    { Key: 4.7, Label: '超棒:4.7分' },
    { Key: 4, Label: '不错:4分' },
  ],
}
/**
 * The place with LocationTypeID 11 belongs to kind 11, whose parent 1 gives the name of the tab.
 */
const LocationTypes = [
  { ID: 1, ParentID: 0, CName: '商业区' },
  { ID: 11, ParentID: 1, CName: '商圈' },
]

/** The searches that have gone out, each with the way to answer it. */
let asked: { request: HotelListSearch; answer: (reply: Reply<unknown>) => void }[] = []
const last = () => asked.at(-1)?.request

/**
 * Opens the page and sends its first search, so asked holds one entry on return. Without a
 * position, the page makes its own.
 */
function open(more: Partial<HotelListHandoff> = {}, position?: CurrentPosition) {
  // Just the two calls that these tests reach are given. That is why days are changed on the list:
  // setDates of the page would also need keepRecord.
  const use = {
    searchHotelList: (request: HotelListSearch) => new Promise((answer) => asked.push({ request, answer })),
    getAllLocationTypeMTR: async () => answered({ LocationTypes }),
  }
  const page = new HotelList({ ...trip(), ...more }, use as never, position)
  page.store.getHotelList()
  return { page, list: page.store }
}

/**
 * Answers a search, by default the latest. Each letter of ids is a hotel and each letter of brands
 * a brand, so 'ba' gives two rows, b first. TotalCount follows the number of letters unless a test
 * wants more pages.
 */
async function find(
  ids: string,
  { IsCompleted = true, TotalCount = ids.length, search = -1, brands = '', Prices = SummaryInfo.Prices } = {},
) {
  const HotelList = [...ids].map((id) => listRow(id, { Rating: 4.5, Distance: 1 }))
  const Brands = [...brands].map((brand) => ({ Key: brand, Label: brand }))
  const Result = { SummaryInfo: { ...SummaryInfo, Prices, Brands }, HotelList, IsCompleted, TotalCount }
  asked.at(search)?.answer(answered({ Result }))
  // Moving the clock by zero lets the promises that hang on the answer run before the test goes
  // on.
  await vi.advanceTimersByTimeAsync(0)
}

const labels = (list: HotelList['store'], group: 'Brands' | 'Price') =>
  list
    .optionsOf(group)
    .map(({ label }) => label)
    .join('')

/**
 * Joins the hotel IDs in list order, so one string checks both content and order.
 */
const shown = ({ data }: HotelList['store']) => data.map(({ HotelID }) => HotelID).join('')

beforeEach(() => {
  asked = []
  vi.useFakeTimers()
})

test('the first page shows every answer at once, a later one only its last, and a failed page is asked again', async () => {
  const { list } = open()
  expect(last()).toMatchObject({ PageNo: 0, OnlyDirect: 2, HotelIDs: [], Filter: { Protocol: { IsProtocol: false } } })
  expect(last()).not.toHaveProperty('DistrictCode')
  await find('a', { IsCompleted: false })
  expect(list.data).toMatchObject([{ HotelID: 'a', RatingDes: '不错', StarDes: '豪华型' }])
  const [first] = list.data
  // The first answer was incomplete, so the same page is asked again after this wait. Its final
  // answer has 2 of 4 hotels, which leaves the state at ready.
  await vi.advanceTimersByTimeAsync(2000)
  await find('ba', { TotalCount: 4 })
  expect(list.data[1], 'the same row is not drawn again').toBe(first)
  expect([shown(list), list.search.state, asked.length]).toEqual(['ba', 'ready', 2])

  list.searchHotelList()
  asked.at(-1)?.answer(unreachable)
  // No request goes out by itself after a failure: the count stays at 3 until searchHotelList is
  // called again.
  await vi.advanceTimersByTimeAsync(5000)
  expect([shown(list), list.search.state, asked.length]).toEqual(['ba', 'failed', 3])
  list.searchHotelList()
  await find('c', { IsCompleted: false, TotalCount: 4 })
  // The incomplete answer of the second page is held back. The final one brings a, c and d; a is
  // already listed, so the result is bacd, 4 of 4.
  expect([shown(list), last()?.PageNo]).toEqual(['ba', 1])
  await vi.advanceTimersByTimeAsync(2000)
  await find('acd', { TotalCount: 4 })
  expect([shown(list), list.search.state]).toEqual(['bacd', 'finished'])
})

test('a page of known hotels is passed over, a second one ends the list, and an answer that says nothing takes no rows away', async () => {
  const { list } = open()
  await find('ab', { TotalCount: 90 })
  list.searchHotelList()
  await find('ba', { TotalCount: 90 })
  // Page 1 brought nothing new, so page 2 was asked without another call.
  expect(last()?.PageNo).toBe(2)
  await find('c', { TotalCount: 90 })
  list.searchHotelList()
  await find('c', { TotalCount: 90 })
  // Two pages in a row with nothing but known hotels end the list, although 90 were announced.
  await find('c', { TotalCount: 90 })
  expect([shown(list), list.search.state, asked.length]).toEqual(['abc', 'finished', 5])

  list.sort('orderByLowPrice')
  await find('a', { IsCompleted: false })
  await vi.advanceTimersByTimeAsync(2000)
  // An answer without a result ends the repeated asking and keeps the row that is already there.
  asked.at(-1)?.answer(answered({}))
  await vi.advanceTimersByTimeAsync(5000)
  expect([shown(list), list.search.state, asked.length]).toEqual(['a', 'ready', 7])
})

test('a filter that is tapped while prices are collected takes no other filter away, nor do days without a room', async () => {
  const { list } = open({ condition: standardOptions })
  await find('')
  list.setDates({ CheckInDate: '2027-03-19', CheckOutDate: '2027-03-20' })
  await find('a', { IsCompleted: false, brands: 'xy' })
  list.toggleChecked(list.optionsOf('Brands')[0] as HotelFilter)
  // The narrowed answer names brand x alone, yet y must stay on offer.
  await find('a', { brands: 'x' })
  expect(labels(list, 'Brands')).toBe('xy')
  list.execSifteData([])
  await find('ab', { brands: 'xyz' })
  list.execSifteData()
  await find('a', { brands: 'x' })
  expect(labels(list, 'Brands')).toBe('xyz')
})

test('a new search ends the one before, and so does the end of the page', async () => {
  const { list } = open()
  list.sort('orderByLowPrice')
  expect(last()?.Sort).toEqual({ SortType: 'Price', Ascending: false })
  await find('b', { IsCompleted: false })
  // A late answer to the replaced search: hotel a must not appear.
  await find('a', { search: 0, IsCompleted: false })
  list.search.stop()
  // Hotel b came with an incomplete answer, so without the stop another request would go out in
  // this time.
  await vi.advanceTimersByTimeAsync(10_000)
  expect([shown(list), asked.length]).toEqual(['b', 2])
})

test('ticks add to the keyword, one price range counts, and another city begins without them', async () => {
  const { list } = open({ filter: { Businesses: ['A0'] }, condition: standardOptions })
  await find('a')
  const tabs = () => list.locations.map(({ key, source }) => [key, source.length])
  expect(tabs(), 'without the kinds of places').toEqual([['酒店位置', 1]])
  await vi.advanceTimersByTimeAsync(1000)
  expect(tabs()).toEqual([['商业区', 1]])
  // Ticks up to two options of each group. Places and stars add up, A0 of the keyword included,
  // whereas the second price range replaces the first and leaves 200 to 450.
  for (const group of ['Businesses', 'Stars', 'Price'] as const)
    for (const option of list.optionsOf(group).slice(0, 2)) list.toggleChecked(option)
  expect(last()?.Filter).toMatchObject({
    Businesses: ['A0', 'A1'],
    Stars: [5, 4],
    Price: { MinPrice: 200, MaxPrice: 450 },
  })
  // 1200 is the top of the slider and means no upper limit, so the request carries the largest
  // 32-bit integer while the label keeps 1200.
  list.setPriceRange([300, 1200])
  expect(last()?.Filter?.Price).toEqual({ MinPrice: 300, MaxPrice: 2147483647 })
  expect([list.priceRange, list.chosen?.at(-1)?.label]).toEqual([[300, 1200], '300-1200元'])

  list.setSearchReq({ cityCode: 'CNBJS', cityName: '北京' })
  expect([last()?.CityCode, last()?.Filter]).toEqual(['CNBJS', {}])
  await find('b')
  expect(list.optionsOf('Price').map(({ value }) => value)).toEqual([
    { MinPrice: 0, MaxPrice: 150 },
    { MinPrice: 1200, MaxPrice: 2147483647 },
  ])
})

test('narrowed searches add up their filters, and the prices named last stand alone; a ticked class stays ticked', async () => {
  const filter = { Latitude: 31, Longitude: 121 }
  const { list } = open({ keyWords: '外滩', filter, condition: standardOptions, priceRange: standardPriceRange })
  await find('a', { brands: 'x', Prices: [] })
  // This search gets brand y after x, and both remain. Its empty price list leaves the five
  // standard ranges in place.
  list.toggleChecked(list.optionsOf('Stars')[1] as HotelFilter)
  await find('a', { brands: 'y', Prices: [] })
  expect([labels(list, 'Brands'), list.optionsOf('Price').length, list.locations.length]).toEqual(['xy', 5, 1])

  list.execSifteData()
  await find('')
  await find('a')
  expect(list.optionsOf('Stars').map(list.isChecked), 'among the neighbours of a full hotel').toEqual([true])
  list.execSifteData()
  await find('a', { Prices: [{ Key: '0-200', Label: '低' }] })
  expect(labels(list, 'Price')).toBe('低')
})

test('the prices of the search page can be chosen before the first hotels have come', async () => {
  const { list } = open({ condition: standardOptions, priceRange: standardPriceRange })
  expect([list.priceRange, list.optionsOf('Stars').length]).toEqual([[0, 1200], 6])
  // The range is set while the first search is still open, and must survive the answer that brings
  // prices of its own.
  list.setPriceRange([200, 1200])
  await find('a')
  expect([last()?.Filter?.Price, list.priceRange]).toEqual([{ MinPrice: 200, MaxPrice: 2147483647 }, [200, 1200]])
})

test('a full hotel leads once to its neighbours, and nothing of it stays under the next keyword', async () => {
  const filter = { HotelID: 'H1', Keyword: '汀朔', Latitude: 31, Longitude: 121 }
  const { list } = open({ keyWords: '汀朔', filter, condition: standardOptions })
  expect(last()).toMatchObject({ HotelIDs: ['H1'], ShoppingRealTime: true, Filter: { Keyword: null } })
  await find('')
  // The empty answer for H1 leads to a search within a radius of 2 around its coordinates. When
  // that is empty too, the list is finished after two requests.
  expect(last()).toMatchObject({ HotelIDs: [], Coordinate: { Latitude: 31, Longitude: 121, Radius: 2 } })
  await find('')
  expect([list.search.state, asked.length]).toEqual(['finished', 2])

  list.execSifteData()
  await find('a', { brands: 'x' })
  expect([labels(list, 'Brands'), labels(list, 'Price')]).toEqual(['x', '廉贵'])
  // The distance is left out: it is measured from the full hotel, not from the user.
  expect(list.data).toMatchObject([{ Distance: 0 }])
  // The text is the same but the choice names no hotel, so neither the old coordinates nor H1 may
  // be left anywhere in the request.
  list.setKeyword({ keyWords: '汀朔', filter: { Brands: ['B1'] } })
  expect(JSON.stringify(last())).not.toMatch(/Latitude|H1/)
})

test('the map keeps its hotel through a new search, stays when the user is not found, and leaves the list as it was', async () => {
  // The mock finds a position once and gives undefined after that, which makes the second attempt
  // fail.
  const currentPosition = vi.fn().mockResolvedValueOnce({ latitude: 1, longitude: 1 })
  const LandMark = { Title: '外滩', CityCode: 'CNSHA', CityName: '上海', Location: { Latitude: 32, Longitude: 122 } }
  const position = new CurrentPosition({
    currentPosition,
    getLocationGeo: async () => answered({ Result: { LandMark } }),
  })
  const { page } = open({ ...trip({ Coordinate: { Latitude: 31, Longitude: 121 } }), isProtocol: true }, position)
  expect(last()).toMatchObject({ Sort: { SortType: 'Distance' }, Coordinate: { Radius: 100 } })
  // The map has to be open first, as geolocation starts no search while it is hidden.
  page.openMap()
  await find('abc')
  page.select(1)
  await page.geolocation()
  await find('cab')
  // The search uses latitude 32 of the landmark, not the raw 1. The selected hotel b has moved
  // from index 1 to 2.
  expect([last()?.Coordinate?.Latitude, page.currentIndex]).toEqual([32, 2])

  const searches = asked.length
  await page.geolocation()
  expect([asked.length, document.body.textContent]).toEqual([searches, '定位失败'])
  // Closing the map searches around the coordinates of the trip again, not around the position
  // found on the map.
  page.closeMap()
  expect(last()?.Coordinate).toEqual({ Latitude: 31, Longitude: 121, Radius: 100 })
})
