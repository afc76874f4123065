import { beforeEach, expect, test, vi } from 'vitest'
import type { SearchBasis } from '~/components/booking/search/SearchBasis'
import { daysLeftOf } from '~/services/booking/daysLeftOf'
import { addDays, toDay } from '~/services/core/values/dates'
import type { RequestNote } from '~/services/methods/applications'
import { UserStore } from '~/services/trains/userStore'
import { backend, person, signedIn } from '~tests/session'
import { searchDays } from './searchRecords'
import { TrainIndex } from './TrainIndex'

const use = {
  convertCondition: vi.fn(),
  showNotice: vi.fn(async () => true),
  showToast: vi.fn(),
  openTrainPage: vi.fn(async () => true),
}

let lost = ''
beforeEach(() => {
  lost = ''
  vi.clearAllMocks()
  backend(({ method, param }) => {
    const User = { UserCode: param?.AccessToken === 'own' ? 'UP1' : 'UP2' }
    const Trains = [
      { TrainNumber: 'G9', DepartureStation: { CityName: '广州市' }, ArrivalStation: { StationName: '上海虹桥' } },
    ]
    const order = {
      OrderType: 3,
      EurailP2P: { Segments: [{ Trains }] },
      Passengers: [{ ID: 'A', PassengerCode: 'P1' }],
      TravelPurpose: '验收',
      CostCenterID: 5,
    }
    const Trade = { RecordID: 'N1', Orders: [order] }
    const ride = { Type: 'Train', Train: { Trips: [{ IsAccompanyingLeader: true }] } }
    const RequestNote = {
      StartDate: '2099-05-01',
      EndDate: '2099-05-03',
      RequestNoteJourneys: [{ JourneyContent: ride }],
    }
    const Result = {
      AccessToken: 'own',
      User,
      EmployeeInfos: [{ PersonCode: 'P1' }, { PersonCode: 'P1' }],
      Trade,
      RequestNote,
    }
    return lost && method.endsWith(lost) ? undefined : { body: { Code: 0, Result } }
  })
})

async function open(rights = ['Public'], query = '') {
  const user = signedIn(person({ rights: rights.map((right) => `BookingPermission_${right}`) }))
  location.hash = `#/moduleTrain/pages/train/index/index${query}`
  const page = new TrainIndex(user, { ...use, userStore: new UserStore() })
  await page.load()
  return page
}

test.each<[string[], string | undefined]>([
  [[], '抱歉，您没有权限预订该产品，请联系管理人员配置权限'],
  [['Public', 'PublicBingTrip'], '请选择您的出差申请单'],
  [['PublicBingTrip'], '请选择您的出差申请单'],
  [['Private'], undefined],
])('a user with the rights %j is told: %s', async (rights, notice) => {
  await (await open(rights)).handleSearch()
  expect(use.showNotice.mock.calls).toEqual(notice ? [[notice]] : [])
  expect(use.openTrainPage).toHaveBeenCalledTimes(notice ? 0 : 1)
})

test("somebody else's token leaves the address and signs nobody in", async () => {
  const page = await open(['Public'], '?token=foreign')
  expect(location.hash).not.toContain('foreign')
  expect(page.login.value).toMatchObject({ UserCode: 'UP1', token: 'own' })
})

test.each([
  ['QueryAccessToken', '网络异常，请稍后重试'],
  ['EmployeeByCondition', '出行人信息加载失败，请重试'],
])('while %s is lost no search begins', async (method, title) => {
  lost = method
  const page = await open()
  page.travellers.toggleMyself()
  await page.handleSearch()
  expect([use.showToast.mock.calls, use.openTrainPage.mock.calls]).toEqual([[[{ title }]], []])
  lost = ''
  await page.handleSearch()
  expect(page.login.state).toBe('ready')
  // The backend lists this employee twice.
  const employees = [expect.objectContaining({ PersonCode: 'P1' })]
  expect(use.openTrainPage.mock.calls).toEqual([[expect.anything(), expect.objectContaining({ employees })]])
})

test.each<[string, boolean, number | '', [number, number] | undefined, number]>([
  ['a ticket', true, 1, undefined, 1],
  ['a ticket of a train that has left', true, -2, undefined, 0],
  ['a ticket for a day that is not on sale', true, 30, undefined, 14],
  ['a ticket from before its application', true, 1, [3, 5], 3],
  ['a planned ride', false, 4, [2, 6], 4],
  ['a planned ride that can only be reserved', false, 30, [20, 40], 30],
  ['a planned ride without a day', false, '', [2, 6], 2],
])('the search for %s begins on its day, where that can be booked', (_, isChange, ride, days, opened) => {
  const on = (count: number) => addDays(toDay(), count)
  const application = days && ({ StartDate: on(days[0]), EndDate: on(days[1]) } as RequestNote)
  const basis = { application, window: daysLeftOf(application), isChange } as SearchBasis
  expect(searchDays(basis, ride === '' ? ride : `${on(ride)} 08:00:00`).travel_time).toBe(on(opened))
})

test('a change begins with city, reason and cost centre of its order', async () => {
  const { filter } = await open(['Public'], '?id=27&index=a')
  expect(filter).toMatchObject({ from_station: '广州', businessPurpose: '验收', costs: { CostID: 5 } })
})

test.each([
  ['', '2099-05-03'],
  ['RequestNoteByID', null],
  ['EmployeeByCondition', '2099-05-03'],
])('a ticket can be changed while %j is lost', async (method, maxDate) => {
  lost = method
  const page = await open(['Public'], '?id=27&index=a')
  const change = { changeTrainNumber: 'G9', changeOrder: { tradeID: '27' }, arrive_station: '上海虹桥' }
  const isAccompanyingLeader = maxDate !== null
  expect([page.opening.state, page.filter]).toMatchObject(['ready', { ...change, maxDate, isAccompanyingLeader }])
})
