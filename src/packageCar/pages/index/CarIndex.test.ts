/*
 * Tests the car home page by driving CarIndex and a real CarStore against a simulated backend that
 * answers from one table, `results`. The table is refilled with good answers before each test, and
 * a test changes entries to make questions fail. `open` signs a user in, builds the page and waits
 * for its opening questions; after that a test calls the page's methods as taps would and checks
 * the requests sent, the store and the current page. The table is read at each request, so a
 * change made halfway counts from the next question on, and one test can go through failure and
 * recovery.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { showNotice } from '~/platform/dialog'
import { currentPage, view } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { lastBooking } from '~/services/cars/booking/carBooking'
import type { SaleOrder } from '~/services/methods/salesOrderRequest'
import { backend, person, signedIn } from '~tests/session'
import { CarIndex } from './CarIndex'
import { CarStore } from './CarStore'

// Vitest lifts these calls above the imports, so the page's own modules get the mocks too, and the
// tests can read what would have been shown.
vi.mock('~/platform/dialog')
vi.mock('~/platform/overlay')

/**
 * The travellers are JSON text inside the record, and the end lies far ahead because an expired
 * application is turned down.
 */
const trip = {
  Type: 'Car',
  StartDate: '2024-12-30',
  EndDate: '2099-01-02',
  CustomerOrderNr: 'K7',
  DepartureName: '广州',
  AccompanyingPerson: JSON.stringify(
    ['A-1', 'B', 'C'].map((PersonCode) => ({ PersonCode, FullName: PersonCode, Phone: '139' })),
  ),
}
/**
 * The first journey has only a CarRental trip, the second the Car trip. Below they get the IDs 2
 * and 3, so journeyID 2 leads to the notice that there is no car trip.
 */
const contents = [[{ Type: 'CarRental' }], [trip]].map((Trips) => ({ Type: 'Other', Other: { Trips } }))
/**
 * Holds the same journeys twice: as bare contents, and as RequestNoteJourneys with their IDs.
 * StatusID 9 passes as approved; a test below sets 2 to have the application turned down.
 */
const note = {
  ID: 12,
  RNNr: 'RN12',
  StatusID: 9,
  EndDate: '2099-01-02',
  PayCompanyCode: 'C9',
  CostCenterID: 4,
  CostCenterInfo: '华南项目',
  JourneyContent: contents,
  RequestNoteJourneys: contents.map((JourneyContent, place) => ({ ID: place + 2, JourneyContent })),
}
/**
 * The mark follows the supplier, so supplier 1 gets M1 and supplier 3 gets M3.
 */
const offer = (SupplierId: string, TotalFee: number) => ({
  SupplierId,
  SupplierName: '某车',
  TotalFee,
  PriceMark: `M${SupplierId}`,
})
/**
 * The empty AddressDetail and the suffix 市, which the city list lacks, matter to the last test: it
 * expects the address as detail and CityId 20.
 */
const airport = { Address: '机场', AddressDetail: '', CityName: '广州市', Latitude: 23.4, Longitude: 113.3 }

/**
 * Recognised by identity: only this very object becomes a reply with Code 1, while another empty
 * object would be a successful result.
 */
const refusal = {}

/** The backend's results by the last part of the method's name; a missing one stands for a lost answer. */
let results: Record<string, unknown>

beforeEach(() => {
  vi.clearAllMocks()
  // A test that calls a car ends on the trip page, so the next one has to be put back on the car
  // page.
  view.redirectTo({ url: '/packageCar/pages/index/index' })
  results = {
    CarGetAddress: { data: { formatted_addresses: { recommend: '广州塔' }, ad_info: { city: '广州市' } } },
    QueryOrderList: { Data: null },
    QueryCityList: { Data: [{ CityList: [{ CityName: '广州', CityId: '20' }] }] },
    RequestNoteByUserCode: { RequestNotes: [note] },
    RequestNoteByID: { RequestNote: note },
    CheckPendingPayedCarRental: { CurrentDatePublicAmount: 0 },
    CarDriving: { routes: [{ polyline: [23.1, 113.3], distance: 9000, duration: 20 }] },
    QueryProductList: {
      orderId: 'E1',
      productPriceList: [{ VehicleId: 1, PriceList: [offer('1', 23.5), offer('3', 31)] }],
    },
    SearchKeyword: { Result: { HotelName: { Datas: [{ CityCode: 'CAN' }] } } },
    SalesOrderAddAutoFlow: { SOShortNr: 'S1', PSOInfos: [{ PSOShortNr: 'P1', PNR: 'R1' }] },
    OrderNrByNrGet: { SOShortNr: 'S0' },
  }
})

/**
 * Opens the page for a user with these rights, with `query` as its address. `asked` filters the
 * calls when it is called, so it also finds requests made after the opening. `estimate` sets the
 * airport as arrival, which makes the page ask for offers.
 */
async function open({ rights = ['Payment_Month', 'Payment_Now'], query = {} } = {}) {
  const who = person({ rights })
  const CostDetail = { CostID: 3, CostName: '销售部' }
  const user = signedIn({ ...who, CostDetail, Information: { ...who.Information, Sex: 'F' } })
  // Null is an answer too: it goes out with Code 0 and an empty Result, unlike undefined, which
  // gives no reply.
  const calls = backend(({ method }) => {
    const Result = results[method.split('.').at(-1) ?? '']
    if (Result === undefined) return undefined
    return { body: Result === refusal ? { Code: 1, Msg: '系统繁忙' } : { Code: 0, Result } }
  })
  const position = async () => ({ latitude: 23.1, longitude: 113.3 })
  const page = new CarIndex(user, new CarStore(user, { getCurrentLocation: position, getLocationAsync: position }))
  await page.open(query)
  const asked = (name: string) => calls.filter(({ method }) => method.endsWith(name)).map(({ param }) => param)
  const estimate = () => page.onAddressBack('arrival', airport, '广州市')
  return { page, asked, estimate, order: () => asked('SalesOrderAddAutoFlow')[0]?.SaleOrder as SaleOrder }
}

const lastToast = () => vi.mocked(showToast).mock.lastCall?.[0].title

test('the order holds every ticked offer once, and a lost message does not keep the user from the ride', async () => {
  const { page, estimate, order, asked } = await open()
  await estimate()
  // The estimate ticks only the offer of 23.5. Ticking the whole class adds the one of 31, which
  // makes the total 54.5 and the range 23.5~31.
  for (const each of page.estimate.carData ?? []) page.estimate.toggleClass(each)
  // The second submit starts before the first has an answer, like a double tap.
  await Promise.all([page.onSubmit(), page.onSubmit()])
  expect(asked('SalesOrderAddAutoFlow')).toHaveLength(1)
  expect(order()).toMatchObject({ TotalAmount: 54.5, RecordID: null, Passengers: [{ PassengerCode: 'P1', Sex: 'F' }] })
  expect(order().ProductSalesOrders).toMatchObject([
    {
      PNR: 'E1',
      PriceRecord: 'M1,M3',
      TravelPurpose: '商务出行',
      PSOTicket: { CostCenterID: 3, CostCenterInfo: '销售部' },
      RentCar: {
        PSOCarRentals: [23.5, 31].map((UnitPrice) => ({ UnitPrice, PickUpLocation: '广州塔', ReturnCityCode: 'CAN' })),
      },
    },
  ])
  // Both ends lie in 广州市, so its code is looked up once, without the suffix.
  expect(asked('SearchKeyword')).toEqual([{ Keyword: '广州' }])
  // The table has no entry for this message, so its answer is lost and the page must move on all
  // the same. The absent application drops out of the JSON.
  expect(asked('MessageAdd')[0]?.Content).toBe('{"distance":9000,"duration":20,"estimateFee":"23.5~31"}')
  expect(currentPage().query).toEqual({ id: 'S1', pnr: 'R1' })
})

test('after an order without an answer no second one goes out until the backend says that there is no ride', async () => {
  const { page, estimate, asked } = await open()
  await estimate()
  // Now neither the order nor the question about rides in progress gets an answer. The second
  // submit must therefore stop without sending, since a ride may be under way.
  Object.assign(results, { SalesOrderAddAutoFlow: undefined, QueryOrderList: undefined })
  await page.onSubmit()
  await page.onSubmit()
  expect(lastToast()).toContain('无法确认是否已叫车')
  results.QueryOrderList = {
    Data: [
      { OrderId: 'R9', Status: 'canceled' },
      { OrderId: 'R0', Status: 'dispatching' },
    ],
  }
  // The ride is there before its order has a number.
  const { OrderNrByNrGet } = results
  // Without an order number `tripOf` fails for R0, and `#findCalled` reports the matter as
  // unconfirmed rather than as no ride.
  results.OrderNrByNrGet = null
  await page.onSubmit()
  expect(lastToast()).toContain('无法确认是否已叫车')
  results.OrderNrByNrGet = OrderNrByNrGet
  await page.onSubmit()
  // The cancelled R9 is passed over, and R0 opens under its order S0 without another order.
  expect(asked('SalesOrderAddAutoFlow')).toHaveLength(1)
  expect(currentPage().query).toEqual({ id: 'S0', pnr: 'R0' })
})

test('an answer that names no order may have made one: the next try looks for the ride first', async () => {
  const { page, estimate, asked } = await open()
  await estimate()
  // The reply succeeds but lacks SOShortNr, so it counts as doubtful, not as refused.
  results.SalesOrderAddAutoFlow = { PSOInfos: null }
  await page.onSubmit()
  results.QueryOrderList = { Data: [{ OrderId: 'R0', Status: 'dispatching' }] }
  await page.onSubmit()
  expect(asked('SalesOrderAddAutoFlow')).toHaveLength(1)
  expect(currentPage().query).toEqual({ id: 'S0', pnr: 'R0' })
})

test('a refused order leaves no doubt: the next try asks for no ride, and goes out', async () => {
  const { page, estimate, asked } = await open()
  await estimate()
  const { SalesOrderAddAutoFlow } = results
  // The question about rides would get no answer, so if the second try asked it, no second order
  // would go out and the count below would stay at 1.
  Object.assign(results, { SalesOrderAddAutoFlow: refusal, QueryOrderList: undefined })
  await page.onSubmit()
  results.SalesOrderAddAutoFlow = SalesOrderAddAutoFlow
  await page.onSubmit()
  expect(asked('SalesOrderAddAutoFlow')).toHaveLength(2)
  expect(currentPage().query).toEqual({ id: 'S1', pnr: 'R1' })
})

test.each([
  ['nothing', null],
  ['a refusal', refusal],
  ['no answer', undefined],
])('a car is called with %s for every question at the side', async (_, result) => {
  const { QueryCityList, QueryProductList, SalesOrderAddAutoFlow } = results
  for (const name in results) results[name] = result
  // Puts back what a call cannot do without. The amount used today is null, which lets the
  // estimate go on, whereas a refusal or a lost answer would stop it, as the next test shows.
  Object.assign(results, { QueryCityList, QueryProductList, SalesOrderAddAutoFlow, CheckPendingPayedCarRental: null })
  const { page, estimate } = await open()
  // The lookup of the user's address fails here too, so the departure is chosen by hand. With no
  // arrival yet, this asks for no offers.
  await page.onAddressBack('departure', airport, '广州市')
  await estimate()
  expect(page.store.offers).toMatchObject([{ TotalFee: 23.5 }])
  await page.onSubmit()
  expect(currentPage().query).toEqual({ id: 'S1', pnr: 'R1' })
})

test.each([refusal, undefined])('no car is offered while nobody knows what is owed or used today', async (result) => {
  results.CheckPendingPayedCarRental = result
  const { estimate, asked } = await open()
  await estimate()
  // An unknown amount must not pass for zero, so the estimate ends before it asks for prices.
  expect(asked('QueryProductList')).toEqual([])
})

test('suppliers may use the same mark: each offer is ticked and called by itself', async () => {
  const same = ['1', '3'].map((SupplierId, place) => ({ ...offer(SupplierId, 20 + place), PriceMark: 'M' }))
  results.QueryProductList = { orderId: 'E1', productPriceList: [{ VehicleId: 1, PriceList: same }] }
  const { page, estimate } = await open()
  await estimate()
  const [first, second] = page.estimate.carData?.[0]?.PriceList ?? []
  if (!first || !second) throw new Error('An offer is missing')
  // Matching by mark alone would show both as ticked.
  expect([first, second].map(page.estimate.isChosen)).toEqual([true, false])
  page.estimate.toggle(second)
  expect(page.store.offers.map(({ TotalFee }) => TotalFee)).toEqual([20, 21])
})

test('failures at the opening cost neither the way of paying nor the estimate', async () => {
  const whole = results
  // Leaves only the address lookup, which supplies the departure; all other questions of the
  // opening and of the first estimate go unanswered.
  results = { CarGetAddress: whole.CarGetAddress }
  const { page, estimate } = await open()
  await estimate()
  expect(lastToast()).toBe('网络异常，请稍后重试')
  // The page is not opened again, so the second estimate has to make up for what the opening
  // missed.
  results = whole
  await estimate()
  expect(page.store.payWay?.name).toBe('月结')
  expect(page.store.offers).toMatchObject([{ TotalFee: 23.5 }])
})

test('an application chosen on the page is ordered like one from the address, and can be taken back', async () => {
  const { page, estimate, order, asked } = await open({ rights: ['Payment_Month'] })
  const [offered] = page.requestNoteList.value ?? []
  if (!offered) throw new Error('No application is offered')
  expect(offered.DateFormat).toBe('2024年12月30日-2099年01月02日')
  await page.chooseApplication(offered)
  page.store.change({ payWay: page.store.payWays[1] })
  await estimate()
  await page.onSubmit()
  expect(order()).toMatchObject({ RecordID: 'RN12', PayCompanyCode: 'C9', PaymentMethodID: 1 })
  // The cost centre is the application's 4, not the user's own 3 as in the first test.
  expect(order().ProductSalesOrders?.[0]).toMatchObject({
    TravelNatureCode: 'Public',
    CustomerPSONr: 'K7',
    PSOTicket: { CostCenterID: 4, CostCenterInfo: '华南项目' },
  })
  // Application, journey and travellers are joined by hyphens, and the code A-1 keeps its own.
  expect(asked('MessageAdd')[0]?.RequestNote).toBe('12-3-A-1,B,C')

  await page.chooseAddress('departure')
  expect([page.popup, page.estimate.carData]).toEqual(['departure', undefined])
  // The application is chosen already, so this call takes it back and the booker travels alone
  // again.
  await page.chooseApplication(offered)
  expect(page.store.filter.staff).toMatchObject([{ PersonName: '李雷' }])
  expect(page.store.payWay?.name).toBe('月结')
})

// Each row gives changes to the application, additions to the address, the expected travellers and
// the notice, left out where none may appear. Z belongs to no traveller and is passed over; where
// the application cannot be used, the booker P1 stays.
test.each<[string, object, object, string[], string?]>([
  ['names two of three', {}, { personCodes: 'B,C,Z' }, ['B', 'C']],
  ['is not approved', { StatusID: 2 }, {}, ['P1'], '该出差申请单未通过审批或已过期，不能预订'],
  ['has no car on that journey', {}, { journeyID: '2' }, ['P1'], '该出差申请单没有用车行程'],
])('the application in the address %s', async (_, changes, query, travellers, said) => {
  results.RequestNoteByID = { RequestNote: { ...note, ...changes } }
  const { page } = await open({ query: { requestNoteID: '12', journeyID: '3', ...query } })
  expect(page.store.filter.staff.map(({ PersonCode }) => PersonCode)).toEqual(travellers)
  expect(vi.mocked(showNotice).mock.lastCall?.[0]).toBe(said)
})

test('an application whose car trip names no days is listed with its own', async () => {
  const Trips = [{ ...trip, StartDate: undefined, EndDate: undefined }]
  const JourneyContent = [{ Type: 'Other', Other: { Trips } }]
  // With no days on the trip, the label takes the start set here and the end from `note`.
  results.RequestNoteByUserCode = { RequestNotes: [{ ...note, StartDate: '2098-12-30', JourneyContent }] }
  const { page } = await open()
  expect(page.requestNoteList.value?.[0]?.DateFormat).toBe('2098年12月30日-2099年01月02日')
})

const man = { PersonCode: 'B', Sex: 1, Annts: [{ Name: 'PHONE', Value: '137' }] }
const woman = { PersonCode: 'C', Sex: 0, Annts: [{ Name: 'PHONE', Value: '136' }] }

// B keeps the 139 from the application although the company's record says 137. C has an empty
// number there, so 136 and the sex F come from the record; without one, C goes out as M with no
// number.
test.each<[string, unknown, string]>([
  ['has them', { EmployeeInfos: [man, woman] }, 'B M 139, C F 136'],
  ['refuses them', refusal, 'B M 139, C M '],
  ['does not answer', undefined, 'B M 139, C M '],
])('phone numbers that an application lacks, where the company %s', async (_, records, passengers) => {
  const people = [{ PersonCode: 'P1' }, { PersonCode: 'B', Phone: '139' }, { PersonCode: 'C', Phone: '' }]
  const Trips = [{ ...trip, AccompanyingPerson: JSON.stringify(people) }]
  const journey = { ID: 3, JourneyContent: { Type: 'Other', Other: { Trips } } }
  results.RequestNoteByID = { RequestNote: { ...note, RequestNoteJourneys: [journey] } }
  results.EmployeeByCondition = records
  const { page, estimate, order, asked } = await open({ query: { requestNoteID: '12' } })
  expect(asked('EmployeeByCondition')).toMatchObject([{ NoteID: '12', PersonCode: 'B,C' }])
  await estimate()
  await page.onSubmit()
  const [, ...colleagues] = order().Passengers ?? []
  const shown = colleagues.map((each) => `${each.PassengerCode} ${each.Sex} ${each.ContactMobile ?? ''}`)
  expect(shown.join(', ')).toBe(passengers)
})

// The columns are the rights, the ways of paying without an application and those under one.
// RentNoPayment empties the first list. RentApplyNoPayment removes 现付 under an application when 月结
// remains, but leaves it when it is the only way. The order of the rights does not affect the
// order of the ways.
test.each([
  ['Payment_Balance Payment_Now Payment_Month', '月结 现付 预充值', '月结 现付 预充值'],
  ['Payment_Now RentNoPayment', '', '现付'],
  ['Payment_Now Payment_Month RentApplyNoPayment', '月结 现付', '月结'],
  ['Payment_Now RentApplyNoPayment', '现付', '现付'],
])('the rights %s offer "%s", under an application "%s"', async (rights, ...ways) => {
  // Place 0 opens the page without an application and place 1 with one, so the place also picks
  // the expected column.
  for (const [place, query] of [{}, { requestNoteID: '12' }].entries()) {
    const { page } = await open({ rights: rights.split(' '), query })
    expect(page.store.payWays.map(({ name }) => name).join(' ')).toBe(ways[place])
  }
})

test('calling again restores points and travellers, without their documents, and only a way that is offered', async () => {
  const first = await open()
  const colleague = {
    PersonCode: 'P2',
    PersonName: '韩梅',
    Proofs: [{ Value: '4401' }],
    Annts: [{ Name: 'PHONE', Value: '137' }],
  }
  first.page.chooseStaff([colleague])
  await first.estimate()
  await first.page.onSubmit()
  // 4401 is the colleague's document number; submitting stores the booking, and the number must
  // not be in it.
  expect(JSON.stringify(await lastBooking.read())).not.toContain('4401')

  // The id and pnr in the address make the page read the stored booking. This user lacks the right
  // to 月结, the earlier way of paying, so the page falls back to 现付.
  const { page, asked } = await open({ rights: ['Payment_Now'], query: { id: 'S1', pnr: 'R1' } })
  expect(page.store.filter.staff).toEqual([{ PersonCode: 'P2', PersonName: '韩梅', AccountPhone: '137' }])
  expect(page.store.payWay?.name).toBe('现付')
  // No estimate is called here: opening the page asks for the prices of the restored ride by
  // itself.
  expect(asked('QueryProductList')).toMatchObject([
    { ArriveAddress: { Address: '机场', AddressDetail: '机场', CityId: '20' } },
  ])
})
