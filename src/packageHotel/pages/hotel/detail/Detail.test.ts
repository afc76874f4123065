/*
 * Checks the store behind the hotel page, from the search for room prices to the hand-over to the
 * booking form. The backend, the notices and the navigation are replaced by fakes that each test
 * can adjust, and open starts a store on them. Because prices arrive in several answers, the tests
 * move a fake clock forward to let the store ask again. Booking is checked by what reaches
 * openBooking or, when it is refused, by the last notice.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { HotelTrip, RoomRate } from '~/services/hotels/handOffs'
import { binding, breach, businessInfo, hotelRecord, listRow, rate, trip } from '~/services/hotels/stays.fixture'
import { signedIn } from '~tests/session'
import { Detail } from './Detail'
import { phoneNumbers, timeText } from './hotelFacilities'

/**
 * All rates come in a single room type, so the separate rooms that the tests expect are the
 * store's own grouping.
 */
const rooms = (Rates: RoomRate[], IsCompleted = true) => answered({ Result: { IsCompleted, RoomTypes: [{ Rates }] } })
const bed = (Des: string) => ({ BedList: [{ Des, Name: '' }] })

/**
 * By default everything succeeds and each question to the user is answered with yes. The checked
 * rate has its own code and price, R2 and 510, so a test can tell it from the rate that was
 * tapped.
 */
function backend(rates: RoomRate[], rights: string[] = []) {
  return {
    searchRoomPriceAvail: vi.fn().mockResolvedValue(rooms(rates)),
    getHotelDetail: vi.fn().mockResolvedValue(answered({ HotelDetails: [hotelRecord] })),
    getAttribution: vi.fn().mockResolvedValue(answered({ AttributionCode: 1 })),
    verifyRoomPrice: vi.fn().mockResolvedValue(answered({ Result: rate({ RateCode: 'R2', TotalAmount: 510 }) })),
    getRoomRateCode: vi.fn().mockResolvedValue(answered({ Result: { VendorHotelID: 'V1', TotalAmount: null } })),
    hasRight: (key: string) => rights.includes(key),
    showModal: vi.fn().mockResolvedValue(true),
    showNotice: vi.fn().mockResolvedValue(true),
    keepRecord: vi.fn(),
    openBooking: vi.fn(),
  }
}

async function open(use: ReturnType<typeof backend>, stay: HotelTrip = trip()): Promise<Detail> {
  const store = new Detail({ ...stay, rowData: listRow() }, use as never)
  store.start()
  // Moving the clock by 0 lets the first answers arrive without setting off the next round of
  // asking.
  await vi.advanceTimersByTimeAsync(0)
  return store
}

const bookFirst = (store: Detail) => store.book(store.rateList[0] as RoomRate)
/**
 * One text for each room, made of the codes of its rates in order: ['c', 'ab'] means two rooms,
 * the second with two rates.
 */
const codes = ({ roomInfoList }: Detail) =>
  roomInfoList.map(({ RoomList }) => RoomList.map(({ RateCode }) => RateCode).join(''))

beforeEach(() => {
  // At three in the morning the night that began on the 17th can still be booked, which the tests
  // of the small hours need.
  vi.useFakeTimers({ now: new Date('2027-03-18T03:00:00+08:00') })
  signedIn()
})

test('rooms stand by their lowest price, agreements first; a rate without a price is left out', async () => {
  const store = await open(
    backend([
      rate({ RateCode: 'a', AveragePrice: 300, IsProtocol: true, ...bed('1.8米大床') }),
      rate({ RateCode: 'b', AveragePrice: 250, ...bed('大床') }),
      rate({ RateCode: 'c', AveragePrice: 200, RoomName: '双床房', PayType: 'SelfPay', ...bed('双床') }),
      rate({ RateCode: 'd', TotalAmount: undefined }),
    ]),
  )
  // The room of c comes first with 200, before the other with its lowest price of 250. Within that
  // room a leads although it costs 300, because it is an agreement rate; d has no total and is
  // gone.
  expect(codes(store)).toEqual(['c', 'ab'])
  expect(store.roomInfoList[1]).toMatchObject({ AveragePrice: 250, IsProtocol: true })
  // The filter compares the whole name of the bed, so 1.8米大床 does not pass for 大床. Each new filter
  // replaces the one before: c appears next although it has twin beds.
  store.execSifteData({ 床型: '大床' })
  expect(codes(store)).toEqual(['b'])
  store.execSifteData({ 支付方式: '现付' })
  expect(codes(store)).toEqual(['c'])
  store.toggleQuickTag('床型')
  expect(codes(store)).toEqual(['ab'])
})

test('prices of other days never show, the days outlive a reload, and a failed search is told from an empty one', async () => {
  const use = backend([rate({ RateCode: 'new' })])
  let answerLate = (_: unknown) => {}
  use.searchRoomPriceAvail
    .mockResolvedValueOnce(rooms([rate({ RateCode: 'old' })], false))
    .mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  const store = await open(use)
  await vi.advanceTimersByTimeAsync(1000)
  // The second search is still unanswered here. The old prices must go at once, and only the new
  // date is expected in the kept record, not the new number of rooms.
  store.changeStay({ RoomCount: 2, CheckOutDate: '2027-03-19' })
  expect(use.keepRecord.mock.lastCall?.[0].param).toEqual({ ...trip().param, CheckOutDate: '2027-03-19' })
  expect(codes(store)).toEqual([])
  await vi.advanceTimersByTimeAsync(0)
  // The answer for the former dates arrives after the new one and must change nothing. The three
  // calls are the first search, its repetition and the search for the new dates.
  answerLate(rooms([rate({ RateCode: 'old' })]))
  await vi.advanceTimersByTimeAsync(5000)
  expect([codes(store), use.searchRoomPriceAvail.mock.calls.length]).toEqual([['new'], 3])

  use.searchRoomPriceAvail.mockResolvedValueOnce(unreachable)
  store.getHotelPriceAsyncId()
  await vi.advanceTimersByTimeAsync(0)
  expect(store.search).toMatchObject({ state: 'failed', message: unreachable.message })
})

// The first answer says that more is to come. A lost second answer ends in failure and an empty
// one ends the search, yet both keep the rate already found. An answer that leaves out IsCompleted
// counts as unfinished, so a third call follows and brings rate 2.
test.each([
  ['is lost', unreachable, 'failed', '1', 2],
  ['has no result', answered({}), 'ready', '1', 2],
  ['does not say that it is the last', answered({ Result: { RoomTypes: [] } }), 'ready', '12', 3],
])('after an answer that %s the asking for prices is %s', async (_, answer, state, found, asked) => {
  const [first, second] = ['1', '2'].map((RateCode) => rate({ RateCode }))
  const use = backend([first, second] as RoomRate[])
  use.searchRoomPriceAvail.mockResolvedValueOnce(rooms([first] as RoomRate[], false)).mockResolvedValueOnce(answer)
  const store = await open(use)
  await vi.advanceTimersByTimeAsync(5000)
  expect([store.search.state, codes(store).join(), use.searchRoomPriceAvail.mock.calls.length]).toEqual([
    state,
    found,
    asked,
  ])
})

/**
 * Whoever holds the first right may not book against the policy; the second, held as well, lets
 * them book if they pay the excess themselves.
 */
const [barred, selfPay] = ['ViolateNoBooking_hotel', 'ViolateNoBooking_hotelAllowSelfPay']
/**
 * Days in a row are shortened in the notice, so the second range reads 05-03~05-05, while a single
 * day stands alone.
 */
const peak = breach(50, { InRange: [['05-01'], ['05-03', '05-04', '05-05']] })
const companion = trip({ BTANr: { ...binding, IsAccompanyingLeader: true } })

// A text as the last value means a refusal with exactly that notice and no booking; an object
// lists what the booked rate must contain. An excess of stars has no price to pay, so the right to
// pay oneself does not help there.
test.each<[string, string[], Partial<RoomRate>, HotelTrip, object | string]>([
  ['who may break it', [selfPay], breach(50), trip(), { IsPolicyViolated: true }],
  [
    'who may not',
    [barred],
    peak,
    trip(),
    '很抱歉，该房型超出差标，不可预订！您的入住日期05-01，05-03~05-05违背差旅政策超过600元',
  ],
  ['who pays the excess', [barred, selfPay], breach(50), trip(), { IsHotelAllowSelfPay: true }],
  [
    'the same, for too many stars',
    [barred, selfPay],
    breach(0, { PriceLimit: 0 }),
    trip(),
    '很抱歉，该房型超出差标，不可预订！',
  ],
  ['a private guest', [barred], breach(50), trip({}, { isPrivate: true, employee: [] }), { IsPolicyViolated: false }],
  [
    'the companion of a leader',
    [barred, selfPay],
    breach(50),
    companion,
    { IsPolicyViolated: false, PolicyViolations: [] },
  ],
])('a rate against the policy for %s', async (_, rights, broken, stay, end) => {
  // The rate handed on is put together from several answers: code and price from the price check,
  // and V1 from the rate code. The null total in that last answer must not replace the 510.
  const use = backend([rate(broken)], rights)
  await bookFirst(await open(use, stay))
  if (typeof end === 'string') expect([use.showNotice.mock.lastCall, use.openBooking.mock.calls]).toEqual([[end], []])
  else
    expect(use.openBooking.mock.lastCall?.[0].data).toMatchObject({
      ...end,
      RateCode: 'R2',
      TotalAmount: 510,
      VendorHotelID: 'V1',
    })
})

/**
 * A stay for the night of the 17th with an arrival at five in the morning of the 18th.
 */
const night = trip({ CheckInDate: '2027-03-17', CheckOutDate: '2027-03-18', arriveInDate: '2027-03-18T05:00' })
const two = ['P1', 'P2'].map((PersonCode) => ({ PersonCode, PersonName: '' }))

// Each case breaks one rule: a city outside the application, a date already past, one room left
// for two wanted, an arrival at 05:00 where 04:00 is the latest, and two travellers in too few
// rooms. The price check must not be called, as the stay alone settles the matter.
test.each<[string, Partial<RoomRate>, HotelTrip]>([
  ['出差城市范围内', {}, trip({ CityCode: 'CNBJS' }, { businessInfo })],
  ['入住时间不能早于', {}, trip({ CheckInDate: '2027-03-17' })],
  ['库存不足', { AvailableCount: 1 }, trip({ RoomCount: 2 })],
  ['最晚到店时间', { EarlyMorningRoom: true, LatestArrivalTime: '2027-03-18 04:00:00' }, night],
  ['住不下2位出差员工', {}, trip({}, { employee: two })],
])('a booking is refused before its price is checked: %s', async (words, more, stay) => {
  const use = backend([rate(more)])
  await bookFirst(await open(use, stay))
  expect(use.showNotice.mock.lastCall?.[0]).toContain(words)
  expect(use.verifyRoomPrice).not.toHaveBeenCalled()
})

test("last night's room is no longer sold at nine, though the page was opened before six", async () => {
  const use = backend([rate({ EarlyMorningRoom: true })])
  const store = await open(use, night)
  // Six hours pass between opening the page and tapping, so the date has to be checked again
  // against the clock at the moment of booking.
  vi.setSystemTime(new Date('2027-03-18T09:00:00+08:00'))
  await bookFirst(store)
  expect(use.showNotice.mock.lastCall?.[0]).toContain('入住时间不能早于')
})

test('a guest of the small hours is offered only rooms for that night, and cannot cancel one whose last moment for that is before the arrival', async () => {
  const CancelPolicy = {
    Cancelable: true,
    FreeCancelDate: '2027-03-18 04:00:00',
    PolicyIntro: '限时取消',
    PolicyDetails: [],
  }
  const store = await open(backend([rate(), rate({ EarlyMorningRoom: true, CancelPolicy })]), night)
  // The list must have exactly one entry, which shows that the ordinary rate was left out. Its
  // free cancellation ends at 04:00, an hour before the arrival, so both the flag and the text
  // change.
  expect(store.rateList).toMatchObject([{ CancelPolicy: { Cancelable: false, PolicyIntro: '不可取消' } }])
})

test("without the hotel's own record nothing is booked; it is asked for again, and a double tap books once", async () => {
  const use = backend([rate()])
  // The first failure meets the opening of the page and the second the first tap; the third
  // request succeeds, and two taps at once still open one form.
  use.getHotelDetail.mockResolvedValueOnce(unreachable).mockResolvedValueOnce(unreachable)
  const store = await open(use)
  await bookFirst(store)
  expect(use.showNotice.mock.lastCall?.[0]).toContain('酒店信息加载失败')
  await Promise.all([bookFirst(store), bookFirst(store)])
  expect(use.openBooking.mock.calls).toMatchObject([[{ detail: hotelRecord }]])
})

/**
 * The answer comes after three seconds of the fake clock, when the booking has already been
 * tapped.
 */
const late = (answer: unknown) => new Promise((resolve) => setTimeout(resolve, 3000, answer))

// The first function answers the request made on opening, the second value all later ones. An
// answer with a code decides, even one that is still on its way while a repeated request fails.
// Without any code the flag of the search counts, and a missing flag means within the country.
test.each<[string, () => unknown, unknown, boolean | undefined, boolean]>([
  ['lies abroad', () => unreachable, answered({ AttributionCode: 2 }), undefined, true],
  ['lies abroad, by an answer on its way', () => late(answered({ AttributionCode: 2 })), unreachable, undefined, true],
  ['lies within the country', () => unreachable, answered({ AttributionCode: 1 }), undefined, false],
  ['lies where nobody says, for a search abroad', () => unreachable, unreachable, true, true],
  ['lies where the answer does not say', () => unreachable, answered({}), undefined, false],
])('the form is told when the hotel %s', async (_, first, second, searched, isAbroad) => {
  const use = backend([rate()])
  use.getAttribution.mockImplementationOnce(first).mockResolvedValue(second)
  const store = await open(use, trip({ isAbroad: searched }))
  await vi.advanceTimersByTimeAsync(1000)
  // Not awaited, because the booking may wait for the late answer, which comes only when the clock
  // is moved on the next line.
  void bookFirst(store)
  await vi.advanceTimersByTimeAsync(3000)
  expect(use.openBooking.mock.lastCall?.[0].param.isAbroad).toBe(isAbroad)
})

test('times and telephone numbers as a hotel gives them', () => {
  const times = [
    ['14:00', '0'],
    ['', '12:00'],
    ['14:00', '18:00'],
    ['0', ''],
  ]
  // A time of 0 counts as not given, so a lone start reads as from then on, a lone end as until
  // then, and neither gives an empty text.
  expect(times.map(([Start = '', End = '']) => timeText({ Start, End }))).toEqual([
    '14:00以后',
    '12:00以前',
    '14:00 ~ 18:00',
    '',
  ])
  // Slashes and commas both divide numbers, spaces are cut off, and the empty piece after the last
  // comma is dropped.
  expect(phoneNumbers('021-1/021-2, 400,')).toEqual(['021-1', '021-2', '400'])
})
