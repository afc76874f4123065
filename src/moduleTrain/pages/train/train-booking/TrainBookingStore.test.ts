/*
 * Tests the booking form from its first values to the step that opens the train page. Most cases
 * build a store on a fixture booking with replaced outgoing calls, change the form, and compare
 * the refusal, the toast or the resulting filter. The later ones try the helpers beside the store:
 * wishes for seats and berths, alternate trains and alternate seat classes.
 */
import { expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import { chinaNow } from '~/services/core/values/dates'
import type { TrainPolicyRules } from '~/services/methods/policy'
import { chosenTrain, seat, train, trainUser, traveller } from '~/services/trains/booking/bookings.fixture'
import { noAlternates } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { offeredInsurance } from '~/services/trains/booking/trainPrices'
import type { BunkSelectionEntry, ReservationAlternateData } from '~/services/trains/trainBooking'
import { person, signedIn } from '~tests/session'
import { AlternateTrains } from './AlternateTrains'
import { getAllSeats } from './alternateSeats'
import { getBunkSegments, handleSeatToggle, handleSleeperChange } from './seatWishes'
import { TrainBookingStore } from './TrainBookingStore'

/**
 * Makes a store whose requests, page changes and toasts are mocks. said gives the title of the
 * last toast, or undefined if there was none.
 */
function opened(more: Partial<ChosenTrain> = {}) {
  const use = { productConfigureGet: vi.fn(), openTrainPage: vi.fn(), showToast: vi.fn() }
  const store = new TrainBookingStore(chosenTrain(more), trainUser, use)
  return { store, ...use, said: () => use.showToast.mock.lastCall?.[0].title }
}

/**
 * The extra days move the birthday forward: 14 years and one day means that the traveller turns 14
 * tomorrow and still counts as 13, while 14 years alone means a birthday today.
 */
const aged = (years: number, days = 0) =>
  traveller(`${years}`, {}, chinaNow().subtract(years, 'year').add(days, 'day').format('YYYYMMDD'))
/**
 * The departure lies far enough back for the row that waits for tickets to be refused, while a
 * change of a ticket with the same train goes on.
 */
const leaving = { return_code: '000', train_data: { ...train('G1'), from_date: '2026-01-01' } }
/**
 * An own reason whose text is only a space counts as no reason, unless the trip is private.
 */
const ownReason = { ID: 0, ReasonContent: '自定义', Content: ' ' }

// Each row changes one part of a form that is otherwise complete and names the expected refusal.
// Undefined means that the form passes, so neighbouring rows show which condition lifts a rule,
// such as an adult who travels with a child of six.
test.each<[Partial<ChosenTrain>, string | undefined]>([
  [{ employees: [] }, '请选择出行人'],
  [{ employees: [traveller('1', { Proofs: [] })] }, '请完善乘客证件信息'],
  [{ contactPerson: '' }, '请输入联系人姓名'],
  [{ contactPerson: '', employees: [traveller('1', { Type: 1 })] }, undefined],
  [{ contactMobile: '1380000' }, '请输入正确的手机号码'],
  [{ business: ownReason }, '请选择出差原因'],
  [{ business: ownReason, isPrivate: true }, undefined],
  [{ employees: [aged(14, 1)] }, '未满14周岁的儿童应当随同成人旅客旅行'],
  [{ employees: [aged(14)] }, undefined],
  [{ employees: [aged(6), aged(30)] }, undefined],
  [{ employees: [traveller('1', { Annts: null })] }, '出差员工错误请检查员工信息：旅客1缺少手机号码'],
  [{ employees: [traveller('1', { Annts: null })], isChange: true }, undefined],
  [{ items: seat({ canHb: 1 }), datas: leaving }, '该车次即将发车，已过抢票截至时间，请选择其它日期或车次'],
  [{ items: seat({ canHb: 1 }), datas: leaving, isChange: true }, undefined],
])('the next step of form %#', async (entered, fault) => {
  const { store, openTrainPage } = opened()
  const refuse = vi.fn()
  store.booking.change(entered)
  await store.handleSubmit(refuse)
  // Both outcomes are compared together: a refused form must not open the train page, and an
  // accepted one must open it exactly once.
  expect([refuse.mock.lastCall?.[0], openTrainPage.mock.calls.length]).toEqual([fault, fault ? 0 : 1])
})

const TOO_LATE = '该车次即将发车，已过抢票截至时间，请选择其它日期或车次'
const named = (seatName: string) => ({ selectedSeats: [{ seatName, price: 900 }] })

// The columns are the alternates, the time of day in China, the refusal and the minutes sent with
// the order. A chosen 120 is kept at 20:00 but becomes 30 at 22:31, and without a choice 60 is
// sent. A further day that is still to come saves an order that would be too late today.
test.each<[string, Partial<ReservationAlternateData>, string, string | undefined, number | undefined]>([
  ['a chosen end', { deadlineMinute: 120 }, '20:00', undefined, 120],
  ['an end that has gone by', { deadlineMinute: 120 }, '22:31', undefined, 30],
  ['no end left', {}, '23:10', TOO_LATE, undefined],
  ['a later day', { selectedTravelTime: ['2027-05-02'] }, '23:10', undefined, 60],
  ['a day on which it has left', { selectedTravelTime: ['2027-04-30'] }, '20:00', TOO_LATE, undefined],
  [
    'nothing to try for',
    { selectedTrainList: [train('K10', { 硬座: 90 })] },
    '20:00',
    '所选备选车次没有二等座，请选择备选座席',
    undefined,
  ],
  [
    'a train that has the named class',
    { selectedTrainList: [train('G3', { 一等座: 90 })], ...named('一等座') },
    '20:00',
    undefined,
    60,
  ],
  ['a class against the policy', named('商务座'), '20:00', '很抱歉，该座位超出差标，不可预订！', undefined],
])('an order that waits for tickets, with %s', async (_, alternates, time, fault, deadlineMinute) => {
  // Only Date is replaced, so promises and timers in the submission still run. The offset in the
  // time fixes the moment whatever zone the machine is in.
  vi.useFakeTimers({ now: new Date(`2027-05-01T${time}:00+08:00`), toFake: ['Date'] })
  signedIn(person({ rights: ['ViolateNoBooking_train'] }))
  const trainSeats = train('G1', { 二等座: 553.5, 一等座: 900, 商务座: 1800 })
  const { store, openTrainPage } = opened({
    preData: true,
    items: seat({ canHb: 1 }),
    datas: { return_code: '000', train_data: trainSeats },
    userPolicy: { ExpreeTrainClassLimit: 'rz1' } as TrainPolicyRules,
  })
  store.changeAlternates(alternates)
  const refuse = vi.fn()
  await store.handleSubmit(refuse)
  // The real clock returns before the comparisons, because a failing one throws and would leave
  // the false date to the tests that follow.
  vi.useRealTimers()
  expect(refuse.mock.lastCall?.[0]).toBe(fault)
  // After a refusal the page was not opened, so the whole chain gives undefined, as those rows
  // expect.
  expect(openTrainPage.mock.lastCall?.[1].reservationAlternateData.deadlineMinute).toBe(deadlineMinute)
})

// The days on offer are where the application and the bookable span overlap: a longer application
// gives the same ten days as none, and a shorter one narrows them.
test.each<[Partial<ChosenTrain>, string, string]>([
  [{}, '2027-04-27', '2027-05-06'],
  [{ start: '2027-04-30T00:00:00', end: '2027-05-02T23:59:59' }, '2027-04-30', '2027-05-02'],
  [{ start: '2027-04-01', end: '2027-05-31' }, '2027-04-27', '2027-05-06'],
])('alternate days of %j', (application, minDate, maxDate) => {
  expect(opened(application).store.booking.filter).toMatchObject({ minDate, maxDate })
})

test('the purpose of an application stands as the own reason where the company has none like it', () => {
  // The first purpose matches no reason of the company and is kept as text under ID 0. The second
  // matches one and takes over its ID.
  expect(opened({ businessPurpose: '验收' }).store.booking.filter.business).toMatchObject({ ID: 0, Content: '验收' })
  expect(opened({ businessPurpose: '拜访客户' }).store.booking.filter.business).toMatchObject({ ID: 7 })
})

const settled = { CostID: 9, CostName: '验收费用', CompanyCode: 'C1' }
const colleague = traveller('1', { CostCenterID: 5, CostCenterName: '研发费用' })

// The application's costs come first, then the first traveller's and last the user's own. The
// second row proves that later travellers are not asked: the colleague has centre 5, yet the
// user's 3 is taken.
test.each<[string, Partial<ChosenTrain>, number]>([
  ['the first traveller', { employees: [colleague, traveller('2', { CostCenterID: 6 })] }, 5],
  ['the user where the first traveller has none', { employees: [traveller('2'), colleague] }, 3],
  ['the application', { employees: [colleague], costs: settled }, 9],
])('the form begins with the cost centre of %s', (_, chosen, CostID) => {
  expect(opened(chosen).store.booking.filter.cost).toMatchObject({ CostID })
})

test('a namesake is not added, and is told; another number of travellers chooses its seats anew', () => {
  const { store, said } = opened()
  const { booking } = store
  // Wishes are put on the form first, so that the test can see whether the later steps keep or
  // drop them.
  booking.change({ bunkSelections: getBunkSegments(booking.filter) })
  // The first of these shares the name of a traveller on the form and is left out. The second
  // replaces the one with its code, so there are still two travellers and the wishes stay.
  store.compontPassenger([traveller('3', { PersonName: '旅客1' }), traveller('2', { Birthday: '2000-01-01' })])
  expect(said()).toBe('已有同名乘客旅客1，同名乘客请分开下单')
  expect(booking.filter).toMatchObject({ employees: [{}, { Birthday: '2000-01-01' }], bunkSelections: [{}] })
  store.handlePassengerDel(['1'])
  // Now one traveller is left instead of two, so the wishes are dropped.
  expect(booking.filter).toMatchObject({ employees: [{ PersonCode: '2' }], bunkSelections: undefined })
})

const configured = (ProductCode: string, ProductPrice: number | null) => ({
  ProductConfigure: { Train: { ProductCode, ProductPrice, IfProductChecked: true } },
})

// The entry without a code and the one without a price are passed over, and B wins over C because
// it comes first. At 20 for each of two travellers it raises the total from 1127 to 1167. A
// refusal falls back on a known code without raising the total, while an unreachable backend
// offers nothing.
test.each([
  [
    answered({
      ProductConfigures: [configured('', 1), configured('A', null), configured('B', 20), configured('C', 9)],
    }),
    'B',
    1167,
  ],
  [answered({ ProductConfigures: null }), undefined, 1127],
  [refused('不行'), 'AXWYB', 1127],
  [unreachable, undefined, 1127],
])('only the first insurance that can be ordered is offered and counted (%#)', async (reply, code, total) => {
  const { store, productConfigureGet } = opened()
  productConfigureGet.mockResolvedValue(reply)
  await store.fetch()
  expect([offeredInsurance(store.booking.filter)?.ProductCode, store.booking.getTotalPrice]).toEqual([code, total])
})

const wishes = (train_code: string, code: string, type: string) =>
  getBunkSegments(
    chosenTrain({ items: seat({ code, type }), datas: { return_code: '', train_data: train(train_code) } }),
  )

// The train and the seat code together decide the mode. Even a ticket without a seat gets a seat
// plan on C1, while the hard seat on K1 leaves nothing to wish for.
test.each([
  ['G1', 'tdz', '特等座', 'business'],
  ['D1', 'dw1', '一等卧', 'seat'],
  ['C1', 'wz', '无座', 'seat'],
  ['K1', 'gwx', '高级软卧', 'softSleeper'],
  ['K1', 'yz', '硬座', undefined],
])('what can be wished for on %s in %s', (code, seatCode, type, mode) => {
  expect(wishes(code, seatCode, type)[0]?.mode).toBe(mode)
})

test('there are never more wishes than travellers', () => {
  const [seats, berths] = [...wishes('G1', 'rz2', '二等座'), ...wishes('K1', 'yw', '硬卧')] as [
    BunkSelectionEntry,
    BunkSelectionEntry,
  ]
  // With two travellers the third seat pushes out the oldest, so 1A and 1B become 1B and 2F. The
  // second 1B then takes that seat off again.
  expect(['1A', '1B', '2F', '1B'].reduce((entry, next) => handleSeatToggle(entry, next, 2), seats).seats).toEqual([
    '2F',
  ])
  // One lower berth is taken for three travellers, so the five upper ones asked for are cut to
  // two. The result names the upper berths first.
  expect(handleSleeperChange(handleSleeperChange(berths, 'lower', 1, 3), 'upper', 5, 3).seats).toEqual([
    '2上铺',
    '1下铺',
  ])
})

test('the nearest trains with tickets are recommended, also after a search by city, up to twenty combinations', () => {
  const showToast = vi.fn()
  // Only the number of days matters here, so any four texts will do.
  const selectedTravelTime = ['a', 'b', 'c', 'd']
  const model = new AlternateTrains(
    chosenTrain({ reservationAlternateData: { ...noAlternates, selectedTravelTime } }),
    { showToast },
  )
  const open = (code: string, time: string) => train(code, { 二等座: 1 }, time)
  model.trains.set([open('G2', '20:00'), open('G3', '23:20'), open('G1', '23:30'), train('G4'), open('G5', '23:40')])
  const codes = (trains: { train_code: string }[]) => trains.map(({ train_code }) => train_code).join()
  // G1 at 23:30 is the booked train and appears in neither list. G3 and G5 are both 10 minutes
  // away and keep their order, G2 is 210 minutes away, and G4 has no tickets.
  expect([codes(model.getRecommendedTrains), codes(model.getOtherTrains)]).toEqual(['G3,G5,G2', 'G4'])
  // Four trains are toggled where four further days leave room for three, so G4 is turned away
  // with the toast.
  for (const each of [...model.getRecommendedTrains, ...model.getOtherTrains]) model.toggle(each)
  expect(codes(model.chosen)).toBe('G3,G5,G2')
  expect(showToast).toHaveBeenCalledWith({ title: '最多可选3个备选车次（笛卡尔积不超过20）' })
})

// G1 and D2 belong to one group, so their shared class appears once, at 600 and not 553.5. The
// train with a plain number forms a group of its own.
test('a class is offered once for each kind of train, at its highest price', () => {
  expect(
    getAllSeats([train('G1', { 二等座: 553.5 }), train('D2', { 二等座: 600 }), train('1461', { 硬座: 90 })]),
  ).toMatchObject([
    { title: '选择高铁/动车座席', seats: [{ price: 600 }] },
    { title: '选择座席', seats: [{ seatName: '硬座' }] },
  ])
})
