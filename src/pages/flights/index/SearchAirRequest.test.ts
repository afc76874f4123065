/*
 * Checks the flight search behind the form: which trips are refused, how dates and legs move
 * together, what is sent and what the history keeps. Most tests build a store with `search`, act
 * on it and compare `request`, `problem` or the result of `dataTransfer`. The clock stands at 9
 * o'clock on 1 May 2026 in China unless a test moves it, and the expected days are counted from
 * there. Stores made in the tables exist before any test runs, so each belongs to one case only.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DateChoice } from '~/components/kit/calendar/DateChoice'
import type { ChangedOrder } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { firstDayFrom, getHistoryItemText, SearchAirRequest } from './SearchAirRequest'

/**
 * These values come back in the expectations: EmpCode as `clientCode` of a private trip, CorpCode
 * in `officeIds`, and PolicyID to decide who may travel with the user.
 */
const user = { EmpCode: 'P1', EmpName: '李雷', CorpCode: 'C1', PolicyDetail: { PolicyID: 1 } } as AccountRecord
const city = (cityCode: string, isDomestic = true): DestinationCity => ({ cityCode, cityName: cityCode, isDomestic })
/**
 * One city outside the country is enough to make a trip international, and flights from it follow
 * another first day.
 */
const [A, B, C, abroad] = [city('A'), city('B'), city('C'), city('LON', false)]

// The clock is also set here because the tables of cases are made before the first test begins.
const setClock = () => void vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') })
setClock()
beforeEach(setClock)
afterEach(() => void vi.unstubAllEnvs())

/**
 * All stores share this mock and its calls are not cleared, so a test can rely on the last call
 * but not on the number of calls.
 */
const said = vi.fn(async () => true)

/** A search with these legs, each [from, to, date]. */
function search(tripType: 0 | 1 | 2, ...legs: [DestinationCity, DestinationCity, string][]): SearchAirRequest {
  // Leg and place in the three lists must agree, as the store pairs them by index.
  const store = new SearchAirRequest(user, { showNotice: said })
  store.setRequest({
    ...store.request,
    tripType,
    departures: legs.map(([from]) => from),
    arrivals: legs.map(([, to]) => to),
    departureDates: legs.map(([, , date]) => date),
  })
  // `setRequest` has just raised days that are over, which would turn 30 April into 1 May. Writing
  // the dates again brings them back as given. Going from the first leg to the last matters too:
  // setting a leg can push the later ones, and their own dates then overwrite that.
  for (const [leg, [, , date]] of legs.entries()) store.setDepartureDates(leg, date)
  return store
}

/**
 * A leg without an arrival ends in a bare hyphen, as in "A-B B-".
 */
const route = ({ departures, arrivals }: { departures: DestinationCity[]; arrivals: DestinationCity[] }) =>
  departures.map(({ cityCode }, leg) => `${cityCode}-${arrivals[leg]?.cityCode ?? ''}`).join(' ')

// `problem` reports the first fault it meets, and within a leg the date is checked before equal
// cities. That is why the A to A case has a day to come. In the last case the second leg is wrong
// in both city and order, but a one-way trip has a `legCount` of 1.
test.each([
  ['today', search(0, [A, B, '2026-05-01']), undefined],
  ['yesterday', search(0, [A, B, '2026-04-30']), '出发时间不能早于当前时间'],
  ['no cities', search(0), '请选择出发城市'],
  ['nowhere to go', search(0, [A, A, '2026-05-02']), '出发和抵达城市不能相同'],
  ['back too early', search(1, [A, B, '2026-05-09'], [B, A, '2026-05-08']), '返程时间不能早于去程时间'],
  ['legs in disorder', search(2, [A, B, '2026-05-09'], [B, C, '2026-05-08']), '航段2的出发时间不能早于航段1'],
  ['a leg twice', search(2, [A, B, '2026-05-08'], [A, B, '2026-05-08']), '航段1与航段2不能相同'],
  ['hidden legs do not count', search(0, [A, B, '2026-05-09'], [A, A, '2026-05-02']), undefined],
])('%s', (_, store, problem) => {
  expect([store.validate(), store.problem]).toEqual([problem === undefined, problem])
  // A valid search shows no notice, so the last call would still be that of an earlier case.
  if (problem) expect(said).toHaveBeenLastCalledWith(problem)
})

// From China the first day is that of China wherever the phone is; from abroad it is, in these
// cases, the day on the phone.
test.each([
  ['Asia/Shanghai', '2026-05-01', '2026-05-01'],
  ['America/Los_Angeles', '2026-05-01', '2026-04-30'],
  ['Europe/London', '2026-05-01', '2026-04-30'],
  ['Pacific/Auckland', '2026-05-01', '2026-05-01'],
])('on a phone in %s flights from China can be booked from %s on, others from %s', (zone, atHome, elsewhere) => {
  vi.stubEnv('TZ', zone)
  // At this moment it is 15:30 on 30 April in Los Angeles and 23:30 in London, but already 1 May
  // in Shanghai and Auckland.
  vi.setSystemTime(new Date('2026-05-01T06:30:00+08:00'))
  for (const [departure, first] of [
    [A, atHome],
    [abroad, elsewhere],
  ] as const) {
    // The days must ascend, since `find` returns the first one that is open.
    const days = ['2026-04-29', '2026-04-30', '2026-05-01']
    const { isOpen } = new DateChoice({ today: firstDayFrom(departure) })
    expect(days.find(isOpen)).toBe(first)
    const store = new SearchAirRequest(user, { showNotice: said })
    // The proposed date is 20 days after 1 May in all four zones, even where the phone still shows
    // 30 April.
    expect(store.request.departureDates[0]).toBe('2026-05-21')
    // 29 April is over in every zone, so `setRequest` has to raise it to the same day on which the
    // calendar opens.
    store.setRequest({ ...store.request, departures: [departure], arrivals: [B], departureDates: ['2026-04-29'] })
    expect([store.request.departureDates, store.problem]).toEqual([[first], undefined])
  }
})

test('where an application has ended in China but not in America, no flight moves to the day after it', () => {
  vi.stubEnv('TZ', 'America/Los_Angeles')
  const store = new SearchAirRequest(user, { showNotice: said })
  // In Los Angeles it is 18:00 on 30 April, so a flight from abroad can still leave that day,
  // while one from China can leave on 1 May at the earliest.
  store.limitDate = '2026-04-30T23:59:59'
  const days = { departures: [A, abroad], arrivals: [abroad, A], departureDates: ['2026-04-27', '2026-04-30'] }
  store.setRequest({ ...store.request, ...days })
  // The first leg goes from 27 April to 30 April and not to 1 May, because the earlier of the last
  // day of the application and the first bookable day is the one that counts.
  expect(store.request.departureDates).toEqual(['2026-04-30', '2026-04-30'])
  expect(store.problem).toBe('出发时间不能早于当前时间')
  // Swapping touches no date: 30 April is too early from A but valid from the city abroad.
  store.swapCities(0)
  expect(store.problem).toBeUndefined()
})

// A later date moves only when it has become earlier than the changed one, and then to five days
// after it: 25 May stays behind 24 May, but 30 May makes it 4 June. With the limit, 5 June would
// give 10 June, which is cut to 7 June.
test('a changed date pushes later ones, no further than the application lasts', () => {
  const store = search(2, [A, B, '2026-05-20'], [B, C, '2026-05-25'])
  store.setDepartureDates(0, '2026-05-24')
  expect(store.request.departureDates).toEqual(['2026-05-24', '2026-05-25'])
  store.setDepartureDates(0, '2026-05-30')
  expect(store.request.departureDates).toEqual(['2026-05-30', '2026-06-04'])
  store.limitDate = '2026-06-07T23:59:59'
  store.setDepartureDates(0, '2026-06-05')
  expect(store.request.departureDates).toEqual(['2026-06-05', '2026-06-07'])
})

test('legs are built one after the other', () => {
  const store = new SearchAirRequest(user, { showNotice: said })
  store.setTripType(2)
  store.setDepartures(0, 0, A)
  store.setDepartures(0, 1, B)
  store.addLeg()
  expect(route(store.request)).toBe('A-B B-')
  // The second leg has no arrival yet, so `addLeg` stops at `validate` and leaves the legs as they
  // are.
  store.addLeg()
  expect(store.problem).toBe('请选择抵达城市')
  store.setDepartures(1, 1, abroad)
  expect([store.ticketType, store.request.berthType, store.cabinVal.length]).toEqual([1, 'Y', 4])
  // Leg 1 has to begin where leg 0 ends, so a new arrival of leg 0 also replaces the departure of
  // leg 1.
  store.setDepartures(0, 1, C)
  expect(route(store.request)).toBe('A-C C-LON')
  store.removeLeg(1)
  // A new request starts with two dates and `addLeg` added a third, so two remain for a single
  // leg. The trip is domestic again, which brings back the fifth cabin entry, ALL.
  expect([route(store.request), store.request.departureDates.length]).toEqual(['A-C', 2])
  expect([store.ticketType, store.request.berthType, store.cabinVal.length]).toEqual([0, 'ALL', 5])
})

test('a leg is removed with its day and its number', () => {
  const store = search(2, [A, B, '2026-05-05'], [B, C, '2026-05-07'], [C, A, '2026-05-09'])
  const numbers = ['K1', 'K2', 'K3'].map((CustomerPSONr) => ({ CustomerPSONr }))
  store.setRequest({ ...store.request, customerPSONr: numbers })
  // Places shift after a removal: taking out leg 1 first leaves A to B at place 0 and C to A at
  // place 1. With the last removal the form adds a spare date, but `dataTransfer` sends one date
  // for the one leg.
  store.removeLeg(1)
  store.removeLeg(0)
  const { departureDates, customerPSONr } = store.dataTransfer()
  expect([route(store.request), departureDates, customerPSONr]).toEqual(['C-A', ['2026-05-09'], numbers.slice(2)])
})

const colleagues = ['P2', 'P3'].map((PersonCode) => ({ PersonCode, PersonName: PersonCode }))

// The columns after the store are the private flag, the legs, the client code, and the adults and
// children. A return trip derives its way back from the first leg, so C to C is not sent. Within
// the country it is one adult and one child although two colleagues travel; abroad the colleagues
// are counted, and a private trip counts one.
test.each([
  ['one way', search(0, [A, B, '2026-05-08'], [B, C, '2026-05-09']), false, 'A-B', 'P2', 1, 1],
  ['there and back', search(1, [A, B, '2026-05-08'], [C, C, '2026-05-09']), false, 'A-B B-A', 'P2', 1, 1],
  ['abroad', search(2, [A, B, '2026-05-08'], [B, abroad, '2026-05-09']), false, 'A-B B-LON', 'P2', 2, 0],
  ['abroad, private', search(0, [A, abroad, '2026-05-08']), true, 'A-LON', 'P1', 1, 0],
])('what is sent: %s', (_, store, isPrivate, legs, clientCode, adultQty, childQty) => {
  store.travellers.setStaffData(colleagues)
  store.setPrivate(isPrivate)
  const sent = store.dataTransfer()
  expect(sent).toMatchObject({ clientCode, adultQty, childQty, officeIds: ['C1'], isPrivate })
  expect([route(sent), sent.departureDates.length]).toEqual([legs, legs.split(' ').length])
})

test('the user joins those who travel under the same policy', () => {
  const { travellers } = search(0)
  travellers.setStaffData([
    { PersonCode: 'P2', PersonName: '韩梅梅', PolicyID: 1 },
    { PersonCode: 'P3', PersonName: '王芳', PolicyID: 2 },
  ])
  // Joining drops the colleague of policy 2, and leaving again does not bring that colleague back.
  travellers.toggleMyself()
  expect([travellers.forMyself, travellers.names]).toEqual([true, '李雷、韩梅梅'])
  travellers.toggleMyself()
  expect([travellers.forMyself, travellers.names]).toEqual([false, '韩梅梅'])
})

test('the last ten searches are kept, and the next visit begins with the newest', () => {
  // Twelve saves cover eleven days. Day 10 falls out when day 20 is saved, and the second save of
  // day 11 moves it to the front instead of adding an entry.
  for (const day of [10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 11]) search(0, [A, B, `2026-05-${day}`]).saveHistory()
  vi.setSystemTime(new Date('2026-05-12T09:00:00+08:00'))
  const store = search(0)
  store.setPrivate(true)
  store.getHistory()
  expect(store.records.map(({ departureDates }) => departureDates[0]?.slice(-2)).join(' ')).toBe(
    '11 20 19 18 17 16 15 14 13 12',
  )
  // The entry holds 11 May, not private, cabin Y. Filling the form raises the day to 12 May, keeps
  // the private choice of the page and sets ALL for a domestic trip.
  expect(store.dataTransfer()).toMatchObject({ departureDates: ['2026-05-12'], isPrivate: true, berthType: 'ALL' })
})

// The third date belongs to no leg. It is stored with the entry, but trips are compared by their
// real legs, so the second save replaces the first.
test('a date that the form only keeps in reserve makes no second entry, and is not shown', () => {
  const store = search(2, [A, B, '2026-05-05'], [B, C, '2026-05-10'])
  for (const spare of ['2026-05-15', '2026-05-16']) {
    store.setDepartureDates(2, spare)
    store.saveHistory()
  }
  expect(store.records.map(getHistoryItemText)).toEqual(['多航段 A-B-C 5.5-5.10'])
})

// Equal neighbours among the names are merged, so A, B, B, C reads A-B-C. A return trip names its
// cities once but shows both days.
test.each([
  [search(0, [A, B, '2026-05-05'], [B, A, '2026-05-10']), '单程 A-B 5.5'],
  [search(1, [A, B, '2026-05-05'], [B, A, '2026-05-10']), '往返 A-B 5.5-5.10'],
  [search(2, [A, B, '2026-05-05'], [B, C, '2026-05-10']), '多航段 A-B-C 5.5-5.10'],
])('%# an earlier search in one line', (store, text) => expect(getHistoryItemText(store.request)).toBe(text))

const segment = (from: string, to: string, DepartureDate: string) => ({
  DepartureCity: { CityCode: from, CityName: from },
  ArrivalCity: { CityCode: to, CityName: to },
  DepartureDate,
})

// With OrderType 9 the cities do not count as domestic, hence `ticketType` 1. Both colleagues are
// counted in the private case too, because a change keeps its travellers.
test.each([
  ['there and back', 'A', 'Public', 1, false],
  ['on to another city', 'C', 'Private', 2, true],
])('other flights for the tickets of an order: %s', (_, last, TravelNatureCode, tripType, isPrivate) => {
  const Segments = [segment('A', 'B', '2026-05-05T08:00:00'), segment('B', last, '2026-05-09T08:00:00')]
  const store = search(0)
  store.initCondition({ Trade: { Orders: [{ OrderType: 9, TravelNatureCode, Ticket: { Segments } }] } } as ChangedOrder)
  store.travellers.setStaffData(colleagues)
  expect(store.dataTransfer()).toMatchObject({ tripType, isPrivate, ticketType: 1, adultQty: 2 })
  expect(store.request.departureDates).toEqual(['2026-05-05', '2026-05-09'])
  // A kept ticket can still be changed when its day is over.
  vi.setSystemTime(new Date('2026-05-07T12:00:00+08:00'))
  // On 7 May the flight of 5 May is raised to that day, while 9 May is still to come and stays.
  store.initCondition({ Trade: { Orders: [{ OrderType: 9, TravelNatureCode, Ticket: { Segments } }] } } as ChangedOrder)
  expect(store.request.departureDates).toEqual(['2026-05-07', '2026-05-09'])
})
