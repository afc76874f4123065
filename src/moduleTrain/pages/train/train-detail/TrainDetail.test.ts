/*
 * Checks the page of a single train: how its seat classes are labelled, when buying is warned
 * about or refused, which fees appear, and where a purchase or a change of date leads. Each test
 * opens the page through `open`, which feeds it one canned train, and then reads its rows or the
 * calls recorded in `use`. The phone's clock is set two weeks before the server's, so a result
 * that relied on the phone's date would show.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { answered, unreachable } from '~/services/core/backend/reply'
import { readTerms } from '~/services/trains/results/trainOffer'
import { type TrainSearchFilter, trainHandOff } from '~/services/trains/trainBooking'
import { UserStore } from '~/services/trains/userStore'
import { backend, signedIn } from '~tests/session'
import { TrainDetail } from './TrainDetail'

/**
 * Shared by all tests; the recorded calls are cleared before each one, while the default answers
 * stay. A notice is confirmed and a modal declined unless a test says otherwise.
 */
const use = {
  queryTrainCode: vi.fn(),
  readTerms,
  userStore: new UserStore(),
  openTrainPage: vi.fn(async () => true),
  navigateBack: vi.fn(),
  showModal: vi.fn(async () => false),
  showNotice: vi.fn(async (_: string, __?: { title?: string }) => true),
  showToast: vi.fn(),
}

const query = { travel_time: '2026-05-16' }

/** Opens the page of a train that leaves at noon; the phone's own clock is days off. */
async function open({ seat = {}, train = {}, serviceTime = '2026-05-16 08:00:00', isChange = false } = {}) {
  const trainSeatDetails = [{ SeatName: '二等座', SeatCnt: '5', Price: '90.5', CanHb: '0', ...seat }]
  // `train` is spread last, so a case can replace any field, the departure time and the seats
  // included.
  const train_data = { from_date: '2026-05-16', from_time: '12:00', canBook: 1, trainSeatDetails, ...train }
  use.queryTrainCode.mockResolvedValue(answered({ return_code: '000', serviceTime, train_data }))
  const booking = {
    travel_time: '2026-05-16',
    isChange,
    isPrivate: true,
    employees: [],
  } as unknown as TrainSearchFilter
  const page = new TrainDetail(booking, query, use)
  await page.load()
  return page
}

const buy = (page: TrainDetail, way: TrainBuyWay = TrainBuyWay.Exempt) =>
  page.rows[0] && page.handleBuy(page.rows[0], way)

beforeEach(() => {
  // Only `Date` is faked, so promises and real timers still run while the pages load.
  vi.useFakeTimers({ now: new Date('2026-05-01T00:00:00Z'), toFake: ['Date'] })
  vi.clearAllMocks()
  signedIn()
  backend(() => undefined)
})

// Counts and flags come as numbers or as text, and both have to be understood. A sold-out class
// that allows waiting can be grabbed, but not while changing an order. In the last case sales open
// at 09:00, an hour after the server's time.
test.each<[Parameters<typeof open>[0], string | undefined, string, boolean]>([
  [{}, '仅剩5张', '预订', true],
  [{ seat: { SeatCnt: 21 } }, '充足', '预订', true],
  [{ seat: { SeatCnt: 10 } }, '有票', '预订', true],
  [{ seat: { SeatCnt: '无' } }, '无票', '无票', false],
  [{ seat: { SeatCnt: 0, CanHb: '1' } }, '候补', '抢票', true],
  [{ seat: { SeatCnt: 0, CanHb: 1 }, isChange: true }, '无票', '预订', false],
  [{ seat: { SeatCnt: 0 }, train: { canBook: '0', preSaleDateTime: '2026-05-16 09:00:00' } }, undefined, '抢票', true],
])('the class of %j', async (given, label, action, canBuy) => {
  const [row] = (await open(given)).rows
  expect([row?.label?.text, row?.action, row?.canBuy]).toEqual([label, action, canBuy])
})

test.each([0, null, ''])('a class for %j yuan is not offered', async (Price) => {
  expect((await open({ seat: { Price } })).rows).toEqual([])
})

// The train leaves at 12:00. The second time is 10:00 in China, two hours ahead, and brings a
// reminder; at 11:40:00, exactly 20 minutes ahead, buying still works, and one second later it is
// refused. In the last case 11:30 plus 11 minutes on the page makes 11:41, so time spent there
// counts.
test.each<[string, number, string[], number]>([
  ['2026-05-16 09:59:00', 0, [], 1],
  ['2026-05-16T02:00:00Z', 0, ['温馨提示'], 1],
  ['2026-05-16 11:40:00', 0, ['温馨提示'], 1],
  ['2026-05-16 11:40:01', 0, ['提示'], 0],
  ['2026-05-16 11:30:00', 11, ['提示'], 0],
])('asked at %s and bought %i minutes later', async (serviceTime, minutes, notices, opened) => {
  const page = await open({ serviceTime })
  vi.advanceTimersByTime(minutes * 60_000)
  await buy(page)
  expect(use.showNotice.mock.calls.map(([, options]) => options?.title)).toEqual(notices)
  expect(use.openTrainPage).toHaveBeenCalledTimes(opened)
})

/**
 * Holds the fee in both forms; the cases below expect the 7 of `ServiceFeeV2` to win over the 3.
 */
const both = { ServiceFee: { ServicePrice: 3 }, ServiceFeeV2: [{ BuyWay: 907, ServicePrice: 7 }] }

// Answers are used up in order, one for each request, so a 7 after 'lost' or 'silent' proves a
// second request. The 10 occurs in no answer: it is what the page falls back on.
test.each<[(object | 'lost' | 'silent' | 'late')[], number[]]>([
  [[{ ServiceFee: { ServicePrice: '3' } }], [10, 3]],
  [[both], [7]],
  [['lost', both], [7]],
  [['silent', both], [7]],
  [['silent', 'lost'], [10]],
  [['late', 'silent'], [7]],
])('the fees after the answers %j, for which no seat waits', async (answers, fees) => {
  // Fakes `setTimeout` as well, so the six seconds of waiting pass at once.
  vi.useFakeTimers()
  backend(async () => {
    const answer = answers.shift()
    if (answer === 'silent') return new Promise(() => {})
    if (answer === 'late') await new Promise((resolve) => setTimeout(resolve, 6000))
    const ProductExtraContent = answer === 'late' ? both : answer
    return answer === 'lost'
      ? undefined
      : { body: { Code: 0, Result: { ProductConfigures: [{ ProductExtraContent }] } } }
  })
  const page = await open()
  expect(page.rows).toHaveLength(1)
  const settled = vi.fn()
  void page.fees.settle().then(settled)
  await vi.advanceTimersByTimeAsync(6000)
  expect(settled).toHaveBeenCalledWith(fees.map((ServicePrice) => expect.objectContaining({ ServicePrice })))
})

test.each<[string, object | undefined, RegExp]>([
  ['none', {}, /login\/index\/index\?backUrl=.*train-booking$/],
  ['one that cannot be read, which the form asks for again', undefined, /^[^?]*train-booking$/],
  ['an account', { Accounts: [{ AccountNo: '', PlatformAcounts: [{ AccountNr: 'rail' }] }] }, /^[^?]*train-booking$/],
])('a purchase through the own railway account, with %s', async (_, Result, url) => {
  const page = await open()
  // Set only after the page is open, so it answers the request for the accounts. An undefined
  // result stands for a request that failed.
  backend(() => Result && { body: { Code: 0, Result } })
  await buy(page, TrainBuyWay.RailwayAccount)
  expect(use.openTrainPage.mock.calls).toEqual([
    [expect.stringMatching(url), expect.objectContaining({ subProductCategoryID: 907 })],
  ])
})

test('another day is still chosen when the phone loads the page again', async () => {
  await (await open()).setDate('2026-05-17')
  const booking = (await trainHandOff.read()) as TrainSearchFilter
  // The query still names the 16th, so the date has to come from the stored booking.
  expect(new TrainDetail(booking, query, use).filter.travel_time).toBe('2026-05-17')
})

test('another day shows nothing of the one before; without tickets it offers the way back', async () => {
  const page = await open()
  use.queryTrainCode.mockResolvedValueOnce(unreachable).mockResolvedValueOnce(answered({ return_code: '001' }))
  // Not awaited yet, so that the next line sees the page before any answer arrives.
  const failing = page.setDate('2026-05-17')
  expect(page.rows).toEqual([])
  await failing
  // A failed request only sets the state; the modal is kept for a day that truly has no tickets.
  expect([page.offer.state, use.showModal.mock.calls]).toEqual(['failed', []])
  await page.fetch()
  expect(use.showModal).toHaveBeenCalledWith(expect.objectContaining({ content: '2026-05-17日车次暂无票源' }))
  expect(use.navigateBack).toHaveBeenCalled()
})
