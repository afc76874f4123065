/*
 * Runs conversions of application journeys against a fake backend and a fake city search, and
 * checks the search, the travellers and the dates that come out. Each conversion test builds a
 * note, lets the backend answer with it, and names a journey by its place in the list, counted
 * from 1. Refusals and failures show up as dialogs in the document, while the pages that the
 * default booking opens are collected in a list. The clock, the address, that list and the
 * document are set anew before each test, because the code under test reads or changes them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { installNavigator, view } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { bookingTripByDefault } from '~/services/applications/bookingTripByDefault'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { JourneyContent, RequestNote, RouteTrip } from '~/services/methods/applications'
import { backend, person, signedIn } from '~tests/session'
import { convertCondition } from './convertCondition'

/**
 * Read at the moment of a city search, so a test can cut off the search alone while the backend
 * still answers.
 */
let isLost = false
vi.mock('~/services/places/suggestions', () => ({
  suggestCities: async (_: 'flight', typed: string) => {
    // The search for "PAR" finds the domestic PARX first, and "A" finds only places with other
    // codes. Both come out right only if the code is compared in full.
    const places = [
      { cityCode: 'PARX', isDomestic: true },
      { cityCode: 'PAR', isDomestic: false },
      { cityCode: 'PAR', airportCode: 'CDG', isDomestic: false },
      { cityCode: 'AX', isDomestic: false },
    ]
    const found = places.filter(({ cityCode, airportCode }) => `${cityCode} ${airportCode}`.includes(typed))
    return isLost ? unreachable : answered(found)
  },
}))

const travellers = (...codes: string[]) => JSON.stringify(codes.map((PersonCode) => ({ PersonCode })))
const trip = (from: string, to: string, DepartureDate: string): RouteTrip => ({
  DepartureCode: from,
  DepartureName: `${from}市`,
  ArrivalCode: to,
  ArrivalName: `${to}市`,
  DepartureDate,
  AccompanyingPerson: travellers('P1', 'P2'),
})
const air = (...Trips: RouteTrip[]): JourneyContent => ({ Type: 'Air', Air: { Trips } })
const stay: JourneyContent = {
  Type: 'Hotel',
  Hotel: {
    Trips: [
      {
        DistrictCode: 'SHA',
        DistrictName: '上海',
        CheckInDate: '2026-06-02T00:00:00',
        CheckOutDate: '2026-06-04T00:00:00',
        AccompanyingPerson: travellers('P1', 'P2', 'P3'),
        IsAccompanyingLeader: true,
      },
    ],
  },
}
/**
 * The rental with P9 stands first, so the codes in the opened address show which of the two trips
 * was taken.
 */
const car: JourneyContent = {
  Type: 'Other',
  Other: {
    Trips: [
      { ...trip('', '', ''), Type: 'CarRental', AccompanyingPerson: travellers('P9') },
      { ...trip('', '', ''), Type: 'Car' },
    ],
  },
}

/**
 * Journeys get the IDs 1, 2 and so on by position. The changes come last and replace any default.
 */
const noteOf = (contents: JourneyContent[], changes: Partial<RequestNote> = {}) =>
  ({
    ID: 5,
    RNNr: 'RN5',
    CompanyCode: 'C1',
    StatusID: 9,
    StartDate: '2026-06-01',
    EndDate: '2026-06-06T23:59:59',
    Participants: [{ StaffCode: 'P1' }],
    RequestNoteJourneys: contents.map((JourneyContent, index) => ({ ID: index + 1, JourneyContent })),
    ...changes,
  }) as RequestNote

/**
 * Echoes every employee code that is asked for, so the travellers in a result are exactly those
 * the conversion requested. Any other method gets the note. The returned list of calls lets a test
 * count the requests.
 */
const answer = (note: RequestNote) =>
  backend(({ method, param }) => {
    if (method !== 'QelApi.CRM.EmployeeByCondition') return { body: { Code: 0, Result: { RequestNote: note } } }
    const codes = String(param.PersonCode).split(',')
    return { body: { Code: 0, Result: { EmployeeInfos: codes.map((PersonCode) => ({ PersonCode })) } } }
  })

const user = { CorpCode: 'C1', EmpCode: 'P1' }
const dialogs = () => [...document.querySelectorAll('dialog')].map((dialog) => dialog.firstChild?.textContent)

let opened: string[] = []
beforeEach(() => {
  // Only the date is faked. The timers stay real, since waiting for a dialog needs them.
  vi.useFakeTimers({ now: new Date(2026, 5, 1, 9), toFake: ['Date'] })
  // The conversion reads personCodes from the page's address; codes left by another test would
  // narrow the travellers.
  location.hash = '#/pages/flights/index/index'
  opened = []
  isLost = false
  // Redirects keep working on the real address, which the test of the lost connection reads.
  installNavigator({ ...view, reLaunch: () => undefined, navigateTo: ({ url }) => opened.push(url) })
  document.body.replaceChildren()
})

// A single trip gets a second date five days on, but not past the application's end: 3 June gives
// 8 June, cut to 6 June, while 30 May gives 4 June.
test.each<[string, RouteTrip[], number, string[]]>([
  ['one trip', [trip('A', 'B', '2026-06-03')], 0, ['2026-06-03', '2026-06-06']],
  ['one early trip', [trip('A', 'B', '2026-05-30')], 0, ['2026-05-30', '2026-06-04']],
  [
    'a trip there and back',
    [trip('A', 'B', '2026-06-02'), trip('B', 'A', '2026-06-04')],
    1,
    ['2026-06-02', '2026-06-04'],
  ],
  [
    'a trip that goes on',
    [trip('A', 'B', '2026-06-02'), trip('B', 'C', '2026-06-04')],
    2,
    ['2026-06-02', '2026-06-04'],
  ],
])('%s is searched as it was applied for', async (_, trips, tripType, departureDates) => {
  // The second journey is not searched, yet its cities B and D must be among the allowed ones,
  // each city once.
  answer(noteOf([air(...trips), air(trip('B', 'D', '2026-06-05'))]))
  const condition = await convertCondition('5', '1', user)
  expect(condition?.request).toMatchObject({ tripType, departureDates })
  expect(condition?.request?.allowedCities?.map(({ cityCode }) => cityCode)).toEqual([
    ...new Set([...trips.flatMap((each) => [each.DepartureCode, each.ArrivalCode]), 'B', 'D']),
  ])
})

// One end abroad is enough for an international search. CDG is known only as an airport code, so
// that must be compared as well as the city code.
test.each([
  ['A', 'B', 0, 'ALL'],
  ['A', 'PAR', 1, 'Y'],
  ['CDG', 'A', 1, 'Y'],
])('the flight from %s to %s is searched at home or abroad', async (from, to, ticketType, berthType) => {
  answer(noteOf([air(trip(from, to, '2026-06-03')), air(trip('A', 'CDG', '2026-06-05'))]))
  const request = (await convertCondition('5', '1', user))?.request
  expect(request).toMatchObject({ ticketType, berthType })
  expect(request?.allowedCities).toContainEqual(expect.objectContaining({ cityCode: 'A', isDomestic: true }))
  expect(request?.allowedCities).toContainEqual(expect.objectContaining({ cityCode: 'CDG', isDomestic: false }))
})

test('a stay takes a room for each traveller, and may bound the dates of the application', async () => {
  settings.hotelDateCompanies = ['C2']
  // C1 is not bound by the stay, so its application keeps its own end on 6 June although the guest
  // leaves on the 4th.
  answer(noteOf([air(trip('A', 'B', '2026-06-02')), stay]))
  const condition = await convertCondition('5', '2', user)
  expect(condition).toMatchObject({
    request: { RoomCount: 3, CheckInDate: '2026-06-02', CheckOutDate: '2026-06-04', DistrictCode: 'SHA' },
    BTANr: { ID: '5', BTANr: 'RN5', JourneyID: '2', IsAccompanyingLeader: true },
    detail: { EndDate: '2026-06-06T23:59:59' },
  })
  answer(noteOf([stay], { CompanyCode: 'C2' }))
  expect(await convertCondition('5', '1', user)).toMatchObject({
    detail: { StartDate: '2026-06-02', EndDate: '2026-06-04' },
  })
})

// Check-out equals check-in on 2 June, so it moves to 3 June, and the application's end has to
// move along to contain that night.
test('a trip of a single day has a night that ends on the next morning', async () => {
  const [trip] = stay.Hotel?.Trips ?? []
  const oneDay = { ...stay, Hotel: { Trips: [{ ...trip, CheckOutDate: trip?.CheckInDate }] } } as JourneyContent
  answer(noteOf([oneDay], { StartDate: '2026-06-02', EndDate: '2026-06-02T23:59:59' }))
  expect(await convertCondition('5', '1', user)).toMatchObject({
    request: { CheckInDate: '2026-06-02', CheckOutDate: '2026-06-03' },
    detail: { StartDate: '2026-06-02', EndDate: '2026-06-03' },
  })
})

test('only who makes the trip can be booked for', async () => {
  answer(noteOf([air(trip('A', 'B', '2026-06-02'))]))
  // P7 is not on the journey and P1 is not asked for, which leaves P2.
  location.hash = '#/pages/flights/index/index?personCodes=P2,P7'
  const condition = await convertCondition('5', '1', user)
  expect(condition?.staffData.map(({ PersonCode }) => PersonCode)).toEqual(['P2'])
})

test.each<[string, Partial<RequestNote>, string, string]>([
  ['an unknown journey', {}, '7', '未找到对应的行程内容'],
  ['an application that waits', { StatusID: 2 }, '1', '该出差申请单未通过审批或已过期，不能预订'],
  ['one that is over', { EndDate: '2026-05-31T23:59:59' }, '1', '该出差申请单未通过审批或已过期，不能预订'],
])('%s cannot be booked', async (_, changes, journeyID, text) => {
  const calls = answer(noteOf([air(trip('A', 'B', '2026-06-02'))], changes))
  // Not awaited, because the conversion ends only after the notice is closed.
  void convertCondition('5', journeyID, user)
  await vi.waitFor(() => expect(dialogs()).toEqual([text]))
  // The refusal comes after reading the application, before any employees are requested.
  expect(calls).toHaveLength(1)
})

test('an application that has ended in China, but not in America, books no trains', async () => {
  // The clock was set before the zone changes, so the instant stays the same. It has to be 1 June
  // in China and still 31 May in Los Angeles.
  vi.stubEnv('TZ', 'America/Los_Angeles')
  const train = { Type: 'Train', Train: { Trips: [trip('A', 'B', '2026-05-31')] } } as JourneyContent
  answer(noteOf([air(trip('A', 'B', '2026-05-31')), train], { EndDate: '2026-05-31T23:59:59' }))
  expect(await convertCondition('5', '1', user)).toBeDefined()
  void convertCondition('5', '2', user)
  await vi.waitFor(() => expect(dialogs()).toEqual(['该出差申请单未通过审批或已过期，不能预订']))
  vi.unstubAllEnvs()
})

// The same body answers every request. The third one therefore holds the employees too, so that
// only the city search fails.
test.each([
  ['an answer', undefined],
  ['an application in it', { body: { Code: 0, Result: { RequestNote: null } } }],
  [
    'knowing where its cities lie',
    {
      body: {
        Code: 0,
        Result: { RequestNote: noteOf([air(trip('A', 'B', '2026-06-02'))]), EmployeeInfos: [{ PersonCode: 'P1' }] },
      },
    },
  ],
])('without %s the user returns to the application', async (_, answer) => {
  isLost = true
  backend(() => answer)
  const answered = convertCondition('a&b', '1', user)
  await vi.waitFor(() => expect(dialogs()).toEqual(['网络异常，请返回出差申请单详情页检查网络后重新预订']))
  // The redirect waits until the notice is closed.
  document.querySelector<HTMLElement>('dialog button')?.click()
  expect(await answered).toBeUndefined()
  expect(location.hash).toBe('#/packageA/pages/business/detail/detail?id=a%26b')
})

// P1 travels on the second journey; P3 travels on neither and gets the first.
test.each([
  ['P1', 2],
  ['P3', 1],
])('%s books the own journey, else the first', (code, journeyID) => {
  signedIn(person({ code }))
  const of = (...codes: string[]) => air({ ...trip('A', 'B', '2026-06-02'), AccompanyingPerson: travellers(...codes) })
  void bookingTripByDefault(noteOf([of('P2'), of('P1')]), { type: 'Air' })
  expect(opened[0]).toContain(`journeyID=${journeyID}&`)
})

test.each<['Air' | 'Hotel' | 'Train' | 'Car', string[]]>([
  ['Air', ['/pages/flights/index/index?requestNoteID=5&journeyID=1&personCodes=P1%2CP2']],
  ['Car', ['/packageCar/pages/index/index?requestNoteID=5&journeyID=2&personCodes=P1%2CP2']],
  ['Train', []],
])('the tab "%s" opens the first journey of its kind', async (type, urls) => {
  // Checked without waiting: the page or the notice has to open before the function first awaits
  // anything.
  void bookingTripByDefault(noteOf([air(trip('A', 'B', '2026-06-02')), car]), { type })
  expect(opened).toEqual(urls)
  expect(dialogs()).toEqual(urls.length > 0 ? [] : ['您的申请单不支持预订该产品'])
})
