/*
 * Tests the hotel search form from opening it to handing the search to the list. Each test opens a
 * HotelIndex with mocked outside calls, a fixed position in Beijing and a fixed clock, fills it in
 * and taps on search. The result is either the notice that refused the search or the record for
 * the list. Much here depends on the clock and the time zone, so both are set before the page is
 * made.
 */
import { runInAction } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import type { RequestNoteCondition } from '~/services/booking/convertCondition'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { answered } from '~/services/core/backend/reply'
import type { HotelListHandoff } from '~/services/hotels/handOffs'
import { binding, businessInfo, trip } from '~/services/hotels/stays.fixture'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import { DestInfo } from '~/services/places/places'
import { language } from '~/services/texts/language'
import { person, signedIn } from '~tests/session'
import { HotelIndex } from './HotelIndex'
import { getHistoryItemText } from './HotelSearchStore'

const shanghai = { cityCode: 'CNSHA', cityName: '上海' }
const colleague = { PersonCode: 'P2', PersonName: '韩梅梅', PolicyID: 11, Annts: [{ Name: 'PHONE', Value: '139' }] }
const allRights = ['ProductBooking_Hotel', 'BookingPermission_Public', 'BookingPermission_Private']

/**
 * By default there is no journey and no area code. Tests that need one queue a single answer,
 * which the next call uses up.
 */
const use = {
  showNotice: vi.fn(async (_: string) => true),
  convertCondition: vi.fn(async (): Promise<RequestNoteCondition | undefined> => undefined),
  convertRegionCode: vi.fn(async (): Promise<string | undefined> => undefined),
  openList: vi.fn(async (_: HotelListHandoff) => true),
}
/**
 * The city at the front of the title is dropped in the name of the position: a later test expects
 * "朝阳区国贸".
 */
const LandMark = {
  Title: '北京市朝阳区国贸',
  CityCode: 'CNBJS',
  CityName: '北京',
  Location: { Latitude: 39, Longitude: 116 },
}

/**
 * The time is China's, whatever zone a test sets for the device.
 */
const at = (time: string) => vi.setSystemTime(new Date(`2027-03-18T${time}+08:00`))

/**
 * The user and the address must be in place before the page is made, as its constructor already
 * looks at both. Loading is awaited so that a journey has filled the form before a test goes on.
 */
async function open(rights = allRights, query = ''): Promise<HotelIndex> {
  const user = signedIn(person({ rights }))
  location.hash = `#/packageHotel/pages/hotel/index/index${query}`
  const position = new CurrentPosition({
    currentPosition: async () => ({ latitude: 39, longitude: 116 }),
    getLocationGeo: async () => answered({ Result: { LandMark } }),
  })
  const page = new HotelIndex(user, use, position)
  await page.opening.load()
  return page
}

/** Taps on search, and answers what the user is told, or else what the list is opened with. */
async function search(page: HotelIndex) {
  // Notices of earlier steps are cleared, or an old refusal would hide the result of this search.
  use.showNotice.mockClear()
  await page.pushToHotelList()
  return use.showNotice.mock.lastCall?.[0] ?? use.openList.mock.lastCall?.[0]
}

// Only Date is faked. Real timers keep running, which the waiting for a country further down
// relies on.
beforeEach(() => {
  vi.unstubAllEnvs()
  vi.clearAllMocks()
  vi.useFakeTimers({ toFake: ['Date'] })
  at('10:00:00')
})

// Each row gets further through the checks: the first two lack a right, the third has a journey
// without a usable number, and the last passes all rights and, being private, the count of
// travellers, so that the missing city is what remains.
test.each([
  [['ProductBooking_Hotel'], '', '抱歉,您没有权限预订该产品，请联系管理人员配置权限'],
  [['BookingPermission_Public'], '', '抱歉，您没有权限预定此产品'],
  [
    ['ProductBooking_Hotel', 'BookingPermission_PublicBingTrip'],
    '?requestNoteID=7&journeyID=0',
    '请选择您的出差申请单',
  ],
  [['ProductBooking_Hotel', 'BookingPermission_Private'], '', '请选择您出差的城市'],
])('the rights %s %s decide before the form does', async (rights, query, refusal) => {
  expect(await search(await open(rights, query))).toBe(refusal)
})

test('every place needs a traveller; a private trip takes none of them along, and no phone number is handed on', async () => {
  const page = await open()
  await page.setCity(shanghai)
  page.travellers.setStaffData([colleague])
  page.store.change({ RoomCount: 2, Adult: 2 })
  // Two rooms for two adults each are 4 places, and one colleague is chosen.
  expect(await search(page)).toBe('请选择4位员工')
  page.store.change({ RoomCount: 1, Adult: 1 })
  // The untouched form proposes tomorrow, the 19th. The first traveller's code goes into both
  // staff fields.
  expect(await search(page)).toMatchObject({
    param: { StaffCode: 'P2', StaffUserCode: 'P2', CheckInDate: '2027-03-19' },
  })
  // The colleague has a phone number in Annts, but just code, name and policy are copied for the
  // list.
  expect(JSON.stringify(use.openList.mock.lastCall)).not.toContain('PHONE')
  page.basis.setPrivate(true)
  // Without travellers the signed-in user, P1, is the guest.
  expect(await search(page)).toMatchObject({ employee: [], param: { StaffCode: 'P1' } })
})

test('in the small hours last night is proposed, needs an arrival, and is over after six', async () => {
  at('05:58:00')
  const page = await open()
  page.basis.setPrivate(true)
  await page.setCity(shanghai)
  expect(await search(page)).toBe('请选择预计到店时间')
  // Five minutes after 05:58 is 06:03, which is capped at 06:00.
  page.store.setArrivalTime(page.store.earliestArrival())
  expect(await search(page)).toMatchObject({
    param: { CheckInDate: '2027-03-17', isSmallhours: true, arriveInDate: '2027-03-18T06:00' },
  })
  // The form still holds the night of the 17th, but its mark is worked out anew for each search.
  // After six it is gone, and the 17th is a past day.
  at('06:01:00')
  expect(await search(page)).toBe('入住时间不能早于当前时间')
})

test('a form that was left open over midnight does not ask for an arrival that it has no row for', async () => {
  at('23:50:00')
  const page = await open()
  page.basis.setPrivate(true)
  await page.setCity(shanghai)
  // Chosen before midnight, the stay has no mark for the small hours. The search does not add one
  // afterwards, so at 00:10 the 18th is simply over.
  page.store.change({ CheckInDate: '2027-03-18', CheckOutDate: '2027-03-19' })
  vi.setSystemTime(new Date('2027-03-19T00:10:00+08:00'))
  expect(await search(page)).toBe('入住时间不能早于当前时间')
})

test.each([
  ['abroad it is tonight', 2, false],
  ['in China it is last night', 1, true],
])(
  'ten in the morning in Los Angeles is the small hours in China: %s that can still be booked',
  async (_, AttributionCode, isSmallhours) => {
    vi.stubEnv('TZ', 'America/Los_Angeles')
    // 01:00 on the 18th in China is 10:00 on the 17th in Los Angeles, so the 17th is right in both
    // rows for different reasons.
    at('01:00:00')
    vi.spyOn(DestInfo, 'getAttribution').mockResolvedValue(answered({ AttributionCode }))
    const page = await open()
    page.basis.setPrivate(true)
    await page.locate()
    // The store looks up the country without anyone awaiting it, so the test waits for the answer
    // to arrive.
    await vi.waitFor(() => expect(page.store.request.isAbroad).toBe(!isSmallhours))
    // The row in China would otherwise be refused for want of an arrival time.
    page.store.setArrivalTime('05:00')
    expect(await search(page)).toMatchObject({ param: { CheckInDate: '2027-03-17', isSmallhours } })
  },
)

test('the history holds a search once and brings past days up to date; a position does not outlive its city', async () => {
  const page = await open()
  page.basis.setPrivate(true)
  await page.setCity(shanghai)
  await search(page)
  await search(page)
  await page.locate()
  expect(page.store.request).toMatchObject({
    DistrictCode: 'CNBJS',
    CurrentLocationName: '朝阳区国贸',
    Coordinate: { Latitude: 39 },
  })
  // Going back to Shanghai must drop the coordinates of Beijing.
  page.resetSearchReq({ city: shanghai, keyWords: '外滩', filter: { Businesses: ['A1'] } })
  expect(page.store.request).toMatchObject({ CityCode: 'CNSHA', DistrictCode: 'CNSHA', Coordinate: undefined })
  // A choice replaces the whole keyword, so one without words clears the former words, even in the
  // same city.
  page.resetSearchReq({ city: shanghai })
  expect(page.store.keyword.keyWords).toBeUndefined()

  // The stay of 19 to 20 March is over by May and becomes one night from today. Two equal searches
  // left a single record.
  vi.setSystemTime(new Date('2027-05-01T10:00:00+08:00'))
  const records = (await open()).store.records
  expect(records.map(getHistoryItemText)).toEqual(['上海 5.1-5.2'])
  runInAction(() => language.set('EN'))
  expect(records.map(getHistoryItemText)).toEqual(['CNSHA 5.1-5.2'])
  // The language is shared by all tests, so it is set back.
  runInAction(() => language.set('ZH'))
})

/**
 * An approved journey as the opening receives it, with one colleague as its traveller.
 */
const journeyOf = (param: Partial<HotelSearchCondition>) =>
  ({
    ...businessInfo,
    request: trip(param).param,
    content: { Type: 'Hotel' },
    BTANr: binding,
    staffData: [colleague],
  }) as never

// The columns are the time on 18 March in China, the first and last day approved, and the day on
// which the stay should begin. At 01:00 a stay from the 16th to the 18th has just the night of the
// 17th left, which is still running; at 10:00 nothing is left and the dates stay as they were. In
// Los Angeles it is still the 17th.
test.each([
  ['begins today once it has begun', '10:00', '16', '20', '18'],
  ['is what remains after midnight, too', '01:00', '16', '20', '18'],
  ['is the night that runs, where no other is left', '01:00', '16', '18', '17'],
  ['gets no night that nobody has approved', '10:00', '16', '18', '16'],
  ['has tonight still to come in America', '01:00', '17', '20', '17', 'America/Los_Angeles'],
])('a planned stay %s', async (_, time, from, until, begins, zone = 'Asia/Shanghai') => {
  vi.stubEnv('TZ', zone)
  at(`${time}:00`)
  vi.spyOn(DestInfo, 'getAttribution').mockResolvedValue(answered({ AttributionCode: 2 }))
  const [CheckInDate, CheckOutDate] = [`2027-03-${from}`, `2027-03-${until}`]
  use.convertCondition.mockResolvedValueOnce(journeyOf({ CheckInDate, CheckOutDate }))
  const { request } = (await open(allRights, '?requestNoteID=7&journeyID=8')).store
  // The check-out is expected unchanged in every row: a stay is shortened from its start alone.
  expect([request.CheckInDate, request.CheckOutDate]).toEqual([`2027-03-${begins}`, CheckOutDate])
})

// An area whose code is not found is still searched by its name, with null in the place of the
// code.
test.each([
  ['310115', { keyWords: '浦东新区', filter: { Regions: ['310115'] } }],
  [undefined, { keyWords: '浦东新区', filter: { Regions: [null] } }],
])('the area of an application has the code %s; a position elsewhere is refused', async (code, keyword) => {
  use.convertCondition.mockResolvedValueOnce(journeyOf({ RegionName: '浦东新区', allowedCities: [shanghai] }))
  use.convertRegionCode.mockResolvedValueOnce(code)
  const page = await open(allRights, '?requestNoteID=7&journeyID=8')
  expect(page.store.keyword).toEqual(keyword)
  // The position is in Beijing and the trip in Shanghai, so the form keeps its city.
  await page.locate()
  expect(use.showNotice.mock.lastCall?.[0]).toContain('您的定位没有在您选择的出差城市范围内')
  expect(await search(page)).toMatchObject({ businessInfo, param: { CityCode: 'CNSHA', BTANr: binding } })
  // The next search is free of the application.
  expect(JSON.stringify((await open()).store.request)).not.toMatch(/BTANr|allowedCities/)
})
