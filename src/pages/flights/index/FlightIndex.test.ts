/*
 * Checks which page a flight search opens and what record it hands over, for free searches,
 * searches under an application and changes of tickets. Calls to the outside go to the mocks in
 * `use`, and `openFlightPage` notes each page in `opened`. A test sets the answers it needs, lets
 * `open` build the page from an address and the user's rights, then searches and compares. The
 * mocks and `opened` are shared by the tests, so calls and pages are cleared before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { installNavigator, view } from '~/platform/navigation'
import type { RequestNoteCondition } from '~/services/booking/convertCondition'
import { openPlannedSearch, type PlannedSearch } from '~/services/booking/plannedSearch'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { FlightBookingHandoff, TicketChange } from '~/services/flights/flightHandOff'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { person, signedIn } from '~tests/session'
import { FlightIndex } from './FlightIndex'

/**
 * The code serves as the name too. Passing false puts the city abroad, which sends the search to
 * `intlList`.
 */
const city = (cityCode: string, isDomestic = true): DestinationCity => ({ cityCode, cityName: cityCode, isDomestic })

const opened: [string, FlightBookingHandoff][] = []
/**
 * The written return types let a test answer with a condition or a ticket later, although the
 * first answer is undefined.
 */
const use = {
  showNotice: vi.fn(async () => true),
  convertCondition: vi.fn(async (): Promise<RequestNoteCondition | undefined> => undefined),
  readTicketChange: vi.fn(async (): Promise<TicketChange | undefined> => undefined),
  requestNoteByID: vi.fn(),
  openFlightPage: vi.fn(async (page: string, record: FlightBookingHandoff) => {
    opened.push([page, record])
    return true
  }),
}

/**
 * `address` is the query with its question mark. By default the user may book both public and
 * private trips, so a refusal comes from what was entered.
 */
async function open(
  address = '',
  rights = ['BookingPermission_Public', 'BookingPermission_Private'],
): Promise<FlightIndex> {
  const user = signedIn(person({ rights }))
  // Must come before the page is made: the constructor already decides from the address whether
  // there is something to open, and reads the search history at once if not.
  location.hash = `#/pages/flights/index/index${address}`
  const page = new FlightIndex(user, use)
  await page.opening.load()
  return page
}

function choose(page: FlightIndex, from: DestinationCity, to: DestinationCity): void {
  page.store.setDepartures(0, 0, from)
  page.store.setDepartures(0, 1, to)
}

beforeEach(() => {
  // Emptied in place, because the mock of `openFlightPage` holds on to this very array.
  opened.length = 0
  // Forgets the calls but not the answers set with `mockResolvedValue`, so a test that needs
  // another answer must set it itself.
  vi.clearAllMocks()
})

test('there and back within the country is searched leg by leg', async () => {
  const page = await open()
  choose(page, city('A'), city('B'))
  page.store.setTripType(1)
  page.toggleDirect()
  await page.search()
  // The trip is not private and has no traveller yet, so `search` shows the notice and opens
  // nothing.
  expect(use.showNotice).toHaveBeenLastCalledWith('请选择员工')
  page.store.travellers.toggleMyself()
  await page.search()
  const [[target, record] = []] = opened
  expect(target).toBe('domesticList')
  expect(record).toMatchObject({ sequence: 0, toChange: false, info: null, employee: [{ PersonCode: 'P1' }] })
  // Type 1 leaves as 2, because two departure dates make `search` turn a domestic trip into
  // separate legs. The second leg starts from B, though only the first was entered.
  expect(record?.param).toMatchObject({ tripType: 2, departures: [{ cityCode: 'A' }, { cityCode: 'B' }] })
  // The wish for direct flights is passed on only for trips abroad.
  expect(record?.param.transferTimes).toBeUndefined()

  // A new page without a purpose reads the history in its constructor. It finds type 1, not 2: the
  // change of type touches only the copy that is handed over.
  const { store } = new FlightIndex(signedIn(), use)
  expect(store.request).toMatchObject({ tripType: 1, isPrivate: false, departures: [city('A'), city('B')] })
})

test('a trip abroad may be limited to direct flights of one airline', async () => {
  const page = await open('', ['BookingPermission_Private'])
  choose(page, city('A'), city('LON', false))
  page.store.setTripType(1)
  page.toggleDirect()
  page.setAirline({ c: 'CA', n: '国航', ne: 'Air China' } as Parameters<FlightIndex['setAirline']>[0])
  await page.search()
  // The private trip needs no traveller, so `employee` may be empty. The type stays 1 here, since
  // the flights abroad are opened before the step that splits a trip into legs.
  expect(opened).toMatchObject([
    ['intlList', { employee: [], param: { tripType: 1, transferTimes: 0, airlines: ['CA'], isPrivate: true } }],
  ])
})

test('who may travel only under an application is asked for it, unless the trip is private', async () => {
  const page = await open('?requestNoteID=5&journeyID=999', ['BookingPermission_PublicBingTrip'])
  // The mocked condition is undefined, so no journey is found. That is no failure: the page opens
  // ready and unbound, and the refusal then asks for an application.
  expect([page.opening.state, page.basis.isFree]).toEqual(['ready', true])
  expect(page.refusal).toBe('请选择您的出差申请单')
  page.store.setPrivate(true)
  expect(page.refusal).toBeUndefined()
  expect((await open('', [])).refusal).toBe('抱歉,您没有权限预订该产品，请联系管理人员配置权限')
})

const note = { ID: 5, StartDate: '2026-04-20T00:00:00', EndDate: '2026-05-09T23:59:59' }

test('an application bounds cities and dates and goes with the search', async () => {
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') })
  use.convertCondition.mockResolvedValue({
    request: {
      tripType: 0,
      departures: [city('A')],
      arrivals: [city('B')],
      allowedCities: [city('A'), city('B')],
      departureDates: ['2026-05-05', '2026-05-09'],
    },
    content: { Type: 'Air' },
    staffData: [{ PersonCode: 'P2', PersonName: '韩梅梅' }],
    BTANr: { ID: '5', JourneyID: '1' },
    detail: note,
    info: { costCenterID: 3, reason: '拜访客户' },
  } as unknown as RequestNoteCondition)
  const page = await open('?requestNoteID=5&journeyID=1', ['BookingPermission_PublicBingTrip'])
  // The application began on 20 April, but today is 1 May, so the days start today and end with
  // the application.
  expect(page.basis.window).toEqual({ minDate: '2026-05-01', maxDate: note.EndDate })
  expect([page.basis.validateCities('B'), page.basis.validateCities('C')]).toEqual([true, false])
  expect(use.showNotice).toHaveBeenCalledWith('您所选的目的地与申请单行程不符合')
  await page.search()
  // The application gives two dates, 5 and 9 May, but a one-way trip hands over only the first.
  expect(opened).toMatchObject([
    [
      'domesticList',
      {
        param: { BTANr: { JourneyID: '1' }, clientCode: 'P2', departureDates: ['2026-05-05'] },
        info: { costCenterID: 3 },
        businessInfo: { detail: note },
      },
    ],
  ])
  page.store.setDepartures(0, 1, city('B', false))
  await page.search()
  expect(opened[1]).toMatchObject(['intlList', { param: { BTANr: { JourneyID: '1' } }, info: { costCenterID: 3 } }])
})

test('an older application goes with the search as a whole, also of who may travel only under one', async () => {
  // Only `Date` is faked, so timers keep running while the page opens.
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00'), toFake: ['Date'] })
  let address = ''
  installNavigator({ ...view, reLaunch: () => {}, navigateTo: ({ url }) => (address = url) })
  signedIn()
  const planned = {
    store: {
      tripType: 0,
      departures: [city('A')],
      arrivals: [city('B')],
      allowedCities: [city('A'), city('B')],
      departureDates: ['2026-05-05'],
    },
    BTANr: { ID: 7, BTANr: 'BTA7' },
    staffData: [{ PersonCode: 'P1', PersonName: '李雷' }],
    info: { costCenterID: 3, reason: '季度例会' },
  } as unknown as PlannedSearch
  await openPlannedSearch('/pages/flights/index/index', planned)
  // The navigator above caught the address instead of going there; its query is what tells the
  // page that a planned search is waiting.
  const page = await open(address.slice(address.indexOf('?')), ['BookingPermission_PublicBingTrip'])
  expect([page.refusal, page.basis.isFree, page.caption]).toEqual([undefined, false, '按出差申请单为李雷预订'])
  expect(page.basis.validateCities('C')).toBe(false)
  await page.search()
  expect(opened).toMatchObject([
    ['domesticList', { param: { BTANr: planned.BTANr, isPrivate: false }, info: planned.info }],
  ])
  // Of a flight abroad it does not tell which city lies at home: no later search begins with that.
  choose(page, city('A', false), city('LON', false))
  await page.search()
  expect(opened[1]?.[0]).toBe('intlList')
  // Two searches were made but one record remains: the one abroad was not saved.
  expect(page.store.records).toMatchObject([{ departures: [city('A'), city('B')] }])
})

const change = {
  toChange: true,
  reason: '会议改期',
  voluntarily: true,
  orderDetail: {
    Trade: {
      RecordID: 'RN5',
      Orders: [
        {
          OrderType: 8,
          TravelNatureCode: 'Private',
          Passengers: [
            { ID: '1', PersonCode: 'P2', Name: '韩梅梅' },
            { ID: '1', PersonCode: 'P2', Name: '韩梅梅' },
          ],
          Ticket: {
            Segments: [
              {
                DepartureCity: { CityCode: 'A', CityName: 'A' },
                ArrivalCity: { CityCode: 'B', CityName: 'B' },
                DepartureDate: '2026-05-05T08:00:00',
              },
            ],
          },
        },
      ],
    },
  },
} as unknown as TicketChange
/**
 * The `key` inside `request` is what marks the page as opened for a change.
 */
const changeAddress = `?request=${encodeURIComponent('{"key":"OrderInfo"}')}`

test('a change of tickets starts from the order, for its travellers, and leaves no history', async () => {
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') })
  use.readTicketChange.mockResolvedValue(change)
  // The first reading fails and later ones succeed, so loading again must recover. An unreachable
  // application stops the opening, because it may still limit the days.
  use.requestNoteByID.mockResolvedValueOnce(unreachable).mockResolvedValue(answered({ RequestNote: note }))
  const page = await open(changeAddress)
  expect([page.opening.state, page.opening.message]).toEqual(['failed', unreachable.message])
  await page.opening.load()
  expect([page.opening.state, page.basis.canEditCities]).toEqual(['ready', false])
  await page.search()
  expect(opened).toMatchObject([
    [
      'domesticList',
      {
        toChange: true,
        employee: [{ PersonCode: 'P2', PersonName: '韩梅梅' }],
        orderDetail: { Reason: '会议改期', StartDate: note.StartDate, Trade: { IsInvoluntary: true } },
        param: { isPrivate: true, tripType: 0, BTANr: { ID: 'RN5', IsAccompanyingLeader: false } },
      },
    ],
  ])
  // The order lists the passenger with ID 1 twice; `passengersOf` keys them by ID, so one
  // traveller is left.
  expect(opened[0]?.[1].employee).toHaveLength(1)
  expect(localStorage.getItem('searchHistoryV1')).toBeNull()
})

/**
 * Makes one journey with a trip for each argument: `flight(true, false)` has two trips, the first
 * with a leader.
 */
const flight = (...withLeader: boolean[]) => ({
  JourneyContent: {
    Type: 'Air',
    Air: { Trips: withLeader.map((IsAccompanyingLeader) => ({ IsAccompanyingLeader })) },
  },
})
const stay = { JourneyContent: { Type: 'Hotel', Hotel: { Trips: [{}] } } }

// Each row gives whether the change is wanted, the journeys, the expected leader flag and, if it
// differs, the last day. One trip with a leader is enough for a journey, but a second journey
// without any turns the flag to false. Hotel stays do not count, and a stay alone gives false. In
// the last row the application ended on 30 April, the day before the faked today, so it sets no
// last day although the change is wanted.
test.each([
  [true, [flight(true), flight(true, false), stay], true],
  [true, [flight(true), flight(false)], false],
  [false, [flight(true)], true],
  [false, [stay], false],
  [true, [flight(true)], true, '2026-04-30T23:59:59'],
])('a wanted change: %s, under %j', async (voluntarily, journeys, IsAccompanyingLeader, lastDay = note.EndDate) => {
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') })
  use.readTicketChange.mockResolvedValue({ ...change, voluntarily })
  const RequestNote = { ...note, EndDate: lastDay, RequestNoteJourneys: journeys }
  use.requestNoteByID.mockResolvedValue(answered({ RequestNote }))
  const page = await open(changeAddress)
  // The airline's next flight may leave after the last day, and a kept ticket may be used when that has passed.
  const EndDate = voluntarily && lastDay === note.EndDate ? lastDay : undefined
  expect([page.window.maxDate, page.store.limitDate]).toEqual([EndDate, EndDate])
  await page.search()
  expect(opened[0]?.[1].param.BTANr).toEqual({ ID: 'RN5', IsAccompanyingLeader })
  expect(opened[0]?.[1].businessInfo?.detail.EndDate).toBe(EndDate)
})

test('a change of an order without an application is tied to none', async () => {
  const [order] = change.orderDetail.Trade.Orders
  // Leaves out `RecordID`, so no application is asked for, whatever `requestNoteByID` would still
  // answer from the tests before.
  use.readTicketChange.mockResolvedValue({ ...change, orderDetail: { Trade: { Orders: [order] } } } as TicketChange)
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') })
  await (await open(changeAddress)).search()
  expect(opened[0]?.[1].param.BTANr).toBeUndefined()
})

test('a change whose record is gone says so', async () => {
  // Set explicitly, since the ticket answered in an earlier test would otherwise still be
  // returned.
  use.readTicketChange.mockResolvedValue(undefined)
  expect((await open(changeAddress)).opening).toMatchObject({
    state: 'failed',
    message: '改签信息已失效，请返回订单重新改签',
  })
})
