import { beforeEach, expect, test, vi } from 'vitest'
import { UserStore } from '~/services/trains/userStore'
import { backend, person, signedIn } from '~tests/session'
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
      { TrainNumber: 'G9', DepartureStation: { CityName: '北京' }, ArrivalStation: { StationName: '上海虹桥' } },
    ]
    const order = {
      OrderType: 3,
      EurailP2P: { Segments: [{ Trains }] },
      Passengers: [{ ID: 'A', PassengerCode: 'P1' }],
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
