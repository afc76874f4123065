/*
 * Drives CarIngIndex, and through it the ride's map, against a scripted backend under fake timers.
 * Each test opens a page with `open`, changes the scripted answers, and lets the polling pick them
 * up with `tick`. `answers` and `page` are shared by the tests: the first is built anew before
 * each one, the second is closed after it. The expectations look at the model's state, the
 * requests that were sent, and the mocked dialogs and toasts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { showModal, showNotice } from '~/platform/dialog'
import { currentPage } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { backend, signedIn } from '~tests/session'
import { CarIngIndex } from './CarIngIndex'

// Vitest lifts these calls above the imports, so the model gets the mocks too. An automatic mock
// returns undefined, which is why showNotice and showModal are given a promise before code waits
// for them.
vi.mock('~/platform/dialog')
vi.mock('~/platform/overlay')

/** The backend's results by the last part of the method's name; a missing one stands for a lost answer. */
let answers: Record<string, object | undefined>
/**
 * Assigned in `open`, so each test has to call that before it touches the page.
 */
let page: CarIngIndex

/**
 * Without an argument the answer succeeds but carries no Result, which is a different case from a
 * lost answer.
 */
const ok = (Result?: object) => ({ Code: 0, Result })
const place = (Latitude: number) => ({ Latitude, Longitude: 113 })
/**
 * `more` is spread last, so it can add fields to the detail or replace the default addresses.
 */
const ride = (status: string, more = {}) =>
  ok({ OrderDetail: { status, startAddress: place(23), endAddress: place(23.5), ...more } })
/**
 * Moves the driver due north: one degree of latitude is about 111,195 metres, so 51 metres add
 * about 0.00046 to 23.1. The longitude stays fixed, so the argument is the distance from
 * driverAt(0).
 */
const driverAt = (metres: number) => ok({ DriverLat: String(23.1 + metres / 111_195), DriverLng: '113.1' })

beforeEach(() => {
  // The timers are faked before any page exists, so that its polling runs on the clock that the
  // tests advance.
  vi.useFakeTimers()
  vi.mocked(showNotice).mockReset().mockResolvedValue(true)
  signedIn()
  // The order carries its message as JSON text. The note splits at its first two hyphens only: 12,
  // 3 and "A-1,B", whose own hyphen stays.
  const Content = JSON.stringify({ requestNote: '12-3-A-1,B' })
  answers = {
    SalesOrderByUserCodeGet: ok({ SalesOrder: { SalesOrderMessages: [{ MessageTypeID: 2, Content }] } }),
    QueryOrderDetail: ride('dispatched'),
    QueryDriverLocation: driverAt(0),
    CarDriving: ok({ routes: [{ polyline: [23.1, 113.1, -1000, -1000], distance: 1840, duration: 5 }] }),
  }
})

afterEach(() => {
  // Polling ends while the fake clock is still in place; only then do the real timers return.
  page.close()
  vi.useRealTimers()
})

/**
 * Opens a page and lets its first look finish. A method named in `hanging` gets a promise that
 * never settles. The returned function lists the parameters of all calls so far to one method,
 * including those made after `open` has returned.
 */
async function open(hanging: string[] = []) {
  const calls = backend(({ method }) => {
    const name = method.split('.').at(-1) ?? ''
    if (hanging.includes(name)) return new Promise(() => {})
    // Looked up at the time of the call, so a later change to `answers` reaches the next request.
    const body = answers[name]
    return body && { body }
  })
  page = new CarIngIndex({ id: 'S1', pnr: 'R1' })
  page.follow()
  await vi.advanceTimersByTimeAsync(100)
  return (name: string) => calls.filter(({ method }) => method.endsWith(name)).map(({ param }) => param)
}

/**
 * Changes answers first and then lets time pass; five seconds are one polling interval. A key
 * given as undefined overwrites the old answer and so makes that request go unanswered.
 */
async function tick(changes: typeof answers = {}, seconds = 5): Promise<void> {
  Object.assign(answers, changes)
  await vi.advanceTimersByTimeAsync(seconds * 1000)
}

// The distance counts from where the last route was read, not from the last position: 49 metres
// ask for nothing, while 51 do, although the car moved only 2 metres in between. The empty
// position leaves the known one in place. The new status then asks a third time from the same
// spot.
test('the route is asked for again only after more than 50 metres or a new status, and the view stays', async () => {
  const asked = await open()
  // Kept to compare by identity later: a new array, even with equal points, would move the view.
  const { includes } = page.map
  expect(page.map.markers[1]).toMatchObject({ id: 'car', callout: { content: '距离起点 1.8公里，预计5分钟' } })
  await tick({ QueryDriverLocation: driverAt(49) })
  await tick({ QueryDriverLocation: ok({ DriverLat: '', DriverLng: '' }) })
  expect(asked('CarDriving')).toHaveLength(1)
  await tick({ QueryDriverLocation: driverAt(51) })
  await tick({ QueryOrderDetail: ride('driverStartService') })
  expect(asked('CarDriving').map(({ heading }) => heading)).toEqual([
    '',
    expect.closeTo(222.6, 1),
    expect.closeTo(222.6, 1),
  ])
  expect(page.map.includes).toBe(includes)
})

// For such a ride the start address does not stand in for a missing driver position, so the map
// draws start and end. Once a position is known, the car takes the place of the end pin.
test('a ride for later shows its whole way until the driver has a position', async () => {
  Object.assign(answers, {
    QueryOrderDetail: ride('dispatched', { bookingType: '预约' }),
    QueryDriverLocation: undefined,
  })
  await open()
  const shown = () => [page.getIsBookingTypeStatus, ...page.map.markers.map(({ id }) => id)]
  expect(shown()).toEqual([true, 'start', 'end'])
  await tick({ QueryDriverLocation: driverAt(0) })
  expect(shown()).toEqual([false, 'start', 'car'])
})

// Seven looks: one on opening, one lost, three at endService and two at completed. A settling
// status needs twelve sightings in a row, a final one only two, and the count starts again when
// the status changes.
test('a lost answer keeps the ride on the screen; after its end the asking stops', async () => {
  const asked = await open()
  await tick({ QueryOrderDetail: undefined })
  expect([page.stage, page.isOffline]).toEqual(['toPickup', true])
  await tick({ QueryOrderDetail: ride('endService') }, 15)
  await tick(
    { QueryOrderDetail: ride('completed'), SalesOrderByUserCodeGet: ok({ SalesOrder: { IsPayable: true } }) },
    60,
  )
  expect(page.qlp_Order?.IsPayable).toBe(true)
  expect(asked('QueryOrderDetail')).toHaveLength(7)
})

// Either failure leaves qlp_Order empty, and that is what makes the next look ask for the order
// again.
test.each<[string, object | undefined]>([
  ['lost', undefined],
  ['refused', { Code: 1 }],
])('a ride is followed while the answer about its order is %s, and the order is asked for again', async (_, answer) => {
  const { SalesOrderByUserCodeGet } = answers
  answers.SalesOrderByUserCodeGet = answer
  await open()
  expect(page.stage).toBe('toPickup')
  await tick({ SalesOrderByUserCodeGet })
  expect(page.orderMessage.requestNote).toBe('12-3-A-1,B')
})

// The first look waits for the order no longer than PATIENCE. Later looks share the order question
// that is still open, and the map skips its turn while it is asking. An answer without a ride
// counts as lost, not as refused, so the page does not give up.
test('the ride is looked at every five seconds while its order and its map hang, and these are asked once', async () => {
  const asked = await open(['SalesOrderByUserCodeGet', 'QueryDriverLocation'])
  await tick()
  await tick({ QueryOrderDetail: ok() })
  expect([page.stage, page.isGivenUp]).toEqual(['toPickup', false])
  await tick({ QueryOrderDetail: ride('inService') })
  expect(page.stage).toBe('inCar')
  const counts = ['QueryOrderDetail', 'SalesOrderByUserCodeGet', 'QueryDriverLocation'].map(
    (name) => asked(name).length,
  )
  expect(counts).toEqual([3, 1, 1])
})

const application = { requestNoteID: '12', journeyID: '3', personCodes: 'A-1,B' }

// Only endings that lead to a new estimate hand id and pnr on. In the last case the order carries
// no messages, so the query lacks the application; its ending closes the page first, which keeps
// the status of the ride from raising a second dialog.
test.each<[string, typeof answers, string, object]>([
  ['no driver', { QueryOrderDetail: ride('inavlid') }, '重新呼叫', { id: 'S1', pnr: 'R1', ...application }],
  ['a refused ride', { QueryOrderDetail: { Code: 1 } }, '返回首页', application],
  [
    'a new price',
    { SalesOrderByUserCodeGet: ok({ SalesOrder: { CustomerDocStatusID: 15 } }), QueryOrderDetail: ride('inavlid') },
    '重新叫车',
    { id: 'S1', pnr: 'R1' },
  ],
])('%s: one dialog, and the way back', async (_, changes, confirmText, query) => {
  Object.assign(answers, changes)
  await open()
  // Gives the polling time for another look, which would show up as a second dialog.
  await tick()
  expect(vi.mocked(showNotice).mock.calls.map(([, options]) => options)).toEqual([{ confirmText }])
  expect(currentPage()).toEqual({ path: '/packageCar/pages/index/index', query })
})

const fee = '订单取消手续费用为5元,是否确认取消'
const unknownFee = '取消费用未知，是否确认取消'

// `forced` lists the force flag of each YCCancelOrder call: the first only asks for the terms. A
// fee of 0 or an unknown one goes on with a forced call, a fee of 5 with TDSalesOrderCancel
// instead. A refusal that names no fee ends the attempt.
test.each<[string, object, question: string | undefined, forced: boolean[], paid: number, title: string]>([
  ['without a fee', ok({ CancelAmount: 0 }), undefined, [false, true], 0, '取消成功'],
  ['with a fee', ok({ CancelAmount: 5 }), fee, [false], 1, '取消成功'],
  [
    'whose fee comes with a refusal',
    { Code: 1, Msg: '需要手续费', Result: { CancelAmount: 5 } },
    fee,
    [false],
    1,
    '取消成功',
  ],
  ['without a result', ok(), unknownFee, [false, true], 0, '取消成功'],
  ['whose result is empty', ok({}), unknownFee, [false, true], 0, '取消成功'],
  ['that is refused', { Code: 1, Msg: '行程已开始' }, undefined, [false], 0, '行程已开始'],
])('a cancellation %s', async (_, YCCancelOrder, question, forced, paid, title) => {
  Object.assign(answers, { YCCancelOrder, TDSalesOrderCancel: ok() })
  // Mocks keep their calls from one test to the next, so the reset is needed to count the
  // questions of this case alone.
  vi.mocked(showModal).mockReset().mockResolvedValue(true)
  const asked = await open()
  await page.cancelOrder()
  expect(vi.mocked(showModal).mock.calls.map(([{ content }]) => content)).toEqual(question ? [question] : [])
  expect(asked('YCCancelOrder').map(({ force }) => force)).toEqual(forced)
  expect(asked('TDSalesOrderCancel')).toHaveLength(paid)
  expect(showToast).toHaveBeenLastCalledWith({ title })
})

// With the answer to the cancellation lost, the ride is read once more, and its status decides
// between success and the request to check first.
test.each([
  ['canceled', '取消成功'],
  ['dispatched', '未收到结果，可能已经成功，请先查看再重试'],
])('after a lost answer the ride says whether it was cancelled: %s', async (status, title) => {
  Object.assign(answers, { YCCancelOrder: ok({ CancelAmount: 5 }), TDSalesOrderCancel: undefined })
  vi.mocked(showModal).mockResolvedValue(true)
  await open()
  // Set after opening, so that the page starts with a running ride and only the reading after the
  // cancellation sees this status.
  answers.QueryOrderDetail = ride(status)
  await page.cancelOrder()
  expect(showToast).toHaveBeenLastCalledWith({ title })
})
