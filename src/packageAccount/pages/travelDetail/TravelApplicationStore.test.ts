/*
 * Tests the store of one application against a fake backend: which search an application turns
 * into, who may decide on it, and what closing it leaves behind. open prepares the state for each
 * case by reading application 7, so the cases begin with a record already in the store. Messages
 * go to a mock instead of a dialog, which lets the tests compare their exact text.
 */
import { expect, test, vi } from 'vitest'
import type { BusinessTripApplication } from '~/services/methods/applications'
import { backend, signedIn } from '~tests/session'
import { TravelApplicationStore } from './TravelApplicationStore'

const flight = (
  TripType: string,
  [DepartureCityCode, ArrivalCityCode]: string,
  [DepartureDate, ArrivalDate]: string[],
  ProductCategoryID = 8,
) => ({
  Content: { ProductCategoryID, Segment: { TripType, DepartureCityCode, ArrivalCityCode, DepartureDate, ArrivalDate } },
})
const day = '2021-11-17T00:00:00'
const stay = { Content: { ProductCategoryID: 2, Hotel: { CheckInDate: day, CheckOutDate: day } } }
const stayIn = (DepartureCityCode: string) => ({ Content: { ProductCategoryID: 2, Hotel: { DepartureCityCode } } })
/**
 * One entry per letter, so 'AAB' stands for three stops, with the repeated A kept.
 */
const cities = (codes: string) => [...codes].map((cityCode) => ({ cityCode }))
const [first, second, third] = ['2021-11-17', '2021-11-18', '2021-11-20']

/**
 * values override the defaults of the application, and writeCode is the answer to requests that
 * neither read the application nor look up employees.
 */
async function open(values: object, writeCode = 0) {
  const user = signedIn()
  const Detail = { ID: 7, ApplicantUserCode: 'UP1', StatusID: 1, ...values } as BusinessTripApplication
  // Out of order and with P1 twice on purpose: the expected staff is P1 then P2, so both the
  // ordering and the removal of duplicates are tested.
  const EmployeeInfos = ['P2', 'P1', 'P1'].map((PersonCode) => ({ PersonCode }))
  backend(({ method }) => {
    if (method.endsWith('ByID')) return { body: { Code: 0, Detail, Result: { Detail } } }
    if (method.endsWith('EmployeeByCondition')) return { body: { Code: 0, Result: { EmployeeInfos } } }
    return { body: { Code: writeCode, Msg: '不允许' } }
  })
  const tell = vi.fn()
  const store = new TravelApplicationStore(user, tell)
  await store.businessTripApplicationByID(7)
  return { store, tell, Detail }
}

// In the third row the return flight A-B counts as two legs after A-L, which gives departures A,
// A, B and arrivals L, B, A. A lone one-way flight on the 17th gets a second date five days later,
// the 22nd. In the last row a stay that begins and ends on the 17th is searched until the 18th,
// with two rooms for the two different travellers.
test.each([
  [[flight('RT', 'AB', [first, third]), stay], 'Segment', { tripType: 1, departureDates: [first, third] }],
  [
    [flight('OW', 'AB', [first, second]), flight('OW', 'BC', [third])],
    'Segment',
    { tripType: 2, ticketType: 0, departureDates: [first, third] },
  ],
  [
    [flight('OW', 'AL', [first], 9), flight('RT', 'AB', [second, third])],
    'Segment',
    {
      tripType: 2,
      ticketType: 1,
      departures: cities('AAB'),
      arrivals: cities('LBA'),
      departureDates: [first, second, third],
      allowedCities: [
        { cityCode: 'A', isDomestic: true },
        { cityCode: 'B', isDomestic: true },
        { cityCode: 'L', isDomestic: false },
      ],
    },
  ],
  [[flight('OW', 'AB', [first])], 'Segment', { tripType: 0, departureDates: [first, '2021-11-22'] }],
  [[stayIn('A'), stayIn('B'), stayIn('A')], 'Hotel', { CityCode: 'A', allowedCities: cities('AB') }],
  [[flight('OW', 'AB', [first]), stay], 'Hotel', { CheckInDate: first, CheckOutDate: second, RoomCount: 2 }],
] as const)('search %# under an application', async (Contents, kind, search) => {
  const { store, Detail } = await open({ Contents })
  expect(await store.convertCondition(Detail, kind)).toMatchObject({
    store: search,
    staffData: [{ PersonCode: 'P1' }, { PersonCode: 'P2' }],
  })
})

// The first row does have a stay to search for, so it is refused for its applicant alone; the
// second belongs to the user but has no contents.
test.each([
  [{ ApplicantUserCode: 'UP2', Contents: [stay] }, '该申请单不属于当前登录的用户'],
  [{ Contents: null }, '未找到对应的行程内容'],
])('no search begins under %o', async (values, said) => {
  const { store, tell, Detail } = await open(values)
  expect(await store.convertCondition(Detail, 'Hotel')).toBeUndefined()
  expect(tell.mock.calls).toEqual([[said]])
})

// Row by row: an undecided approver may decide, one who has decided may not, a closed application
// (6) stops even an undecided approver, and another user's pending entry does not count.
test.each([
  [{ UserCode: 'UP1', StatusID: 2 }, 1, true],
  [{ UserCode: 'UP1', StatusID: 3 }, 1, false],
  [{ UserCode: 'UP1', StatusID: 1 }, 6, false],
  [{ UserCode: 'UP2', StatusID: 1 }, 1, false],
])('with the approver %o and the status %i the user may decide: %s', async (approver, StatusID, may) => {
  const { store } = await open({ AApproveUser: [approver], StatusID })
  expect(store.allowApproval).toBe(may)
})

// Status 6 is shown only when the backend accepts the change. After a refusal the record still has
// the 1 it was read with, and the backend's own message is told.
test.each([
  [0, 6, '此审批已被关闭'],
  [2, 1, '不允许'],
])('closing that is answered with code %i leaves status %i', async (code, status, said) => {
  const { store, tell } = await open({}, code)
  await store.BTAUpdateStatus(7, 6)
  expect([store.detail?.StatusID, tell.mock.calls]).toEqual([status, [[said]]])
})
