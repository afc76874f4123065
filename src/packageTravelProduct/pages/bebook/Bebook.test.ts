/*
 * Drives the booking form against a simulated backend and checks what it sends, what it tells the
 * user and what remains on the order. `open` sets up a world with a bought presale and a form that
 * is ready to submit. Tests then spoil a single answer with `once`, submit again from the same or
 * a new form, and compare the requests, order lines and reservations. Forms made by one `open`
 * share its world, which is how going on after a failure is tested.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { TravellingPassenger } from '~/components/travellers/records'
import { showModal } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { OrderStatus } from '~/services/codes/OrderStatus'
import type { PresaleBookingRequest } from '~/services/methods/travel'
import { openOrderResult } from '~/services/tours/booking/openOrderResult'
import type { ReservationHandoff } from '~/services/tours/booking/presalePurchase'
import { type Instead, once, refusal, tourWorld } from '~tests/tourWorld'
import { settle } from '../../../../standin/backend/rules/settle'
import type { Order } from '../../../../standin/backend/world/orders'
import { Bebook } from './Bebook'

vi.mock('~/platform/dialog')
// With `spy` the real toast code still runs and its calls are recorded, whereas the dialog above
// is replaced and answers only what a test sets.
vi.mock('~/platform/overlay', { spy: true })
vi.mock('~/services/tours/booking/openOrderResult')
afterEach(() => void vi.clearAllMocks())

/**
 * The title of the latest toast, or undefined when none was shown.
 */
const said = () => vi.mocked(showToast).mock.lastCall?.[0].title
/**
 * There is no English first name, so the form finds no complete English name for such a traveller.
 */
const traveller = (PersonName: string, document: string, PersonLastNameEN?: string) => ({
  ...{ PersonCode: PersonName, PersonName, PersonLastNameEN },
  Proofs: [{ Name: document, Value: '123456' }],
})

/** Opens the form for two of three bought pieces, on a Saturday that costs 80 more. */
async function open(changes: Partial<ReservationHandoff> = {}, instead?: Instead) {
  const { world, user, sent } = tourWorld('13800000003', instead)
  const order = [...world.orders.values()].find(({ saleMode }) => saleMode === 4) as Order
  const { guid: psoid = '', number: orderId = '' } = order.lines[0] ?? {}
  const asked = { psoid, orderId, shortNr: order.number, passengerInfoOption: '1', date: '2026-05-16', qty: 2 }
  // Opens one more form on the same purchase, as a user does who comes back later; `more` wins
  // over `changes`.
  const form = async (more: Partial<ReservationHandoff> = {}) => {
    const page = new Bebook({ ...asked, ...changes, ...more }, user)
    await page.book.load()
    page.toggleRule()
    // Only after `load`, since `qty` is at most 1 until the stock is known. A form for one person
    // thus gets one traveller.
    page.setPassengers([traveller('张三', 'ID'), traveller('李四', 'ID')].slice(0, page.qty))
    return page
  }
  return { page: await form(), form, world, order, sent }
}

test('the difference is the whole one, whatever price and pieces an address claims', async () => {
  const { page, sent, order } = await open({ price: 1, balanceQty: 99, qty: 50 } as Partial<ReservationHandoff>)
  // The wanted 50 is cut to the 3 pieces that the backend has left, not to the claimed 99.
  expect(page.qty).toBe(3)
  page.setQty(2)
  // Two submits at once must lead to one request: the arrays expected below have a single entry.
  // The amount is 2 × 80 = 160, whatever the claimed price of 1.
  await Promise.all([page.submit(), page.submit()])
  expect(sent('SalesOrderUpdateByPSOShortNr')).toMatchObject([
    {
      ProductSalesOrders: [
        {
          ...{ TotalAmount: 160, InternalVendorInfo: { VendorTotalAmount: 160 } },
          PSOPassengers: [{ PassengerIndex: 0 }, { PassengerIndex: 1 }],
          TravelProduct: { PSOTravelProducts: [{ TravelProductExpenses: [{ Qty: 2, UnitPrice: 80 }] }] },
        },
      ],
    },
  ])
  expect(sent('CreateBookingOrder')).toMatchObject([{ TravelProductID: '1004', DifferenceTotalAmount: 160 }])
  expect(order.messages.at(-1)?.text).toBe('5x预约')
})

// Without a surcharge the order step is passed over, so the order keeps its one line and the
// result page still opens.
test('a working day adds nothing to the order', async () => {
  const { page, order } = await open({ date: '2026-05-13' })
  await page.submit()
  expect([order.lines.length, vi.mocked(openOrderResult).mock.calls.length]).toEqual([1, 1])
})

// Rule 1 wants a Chinese name and an identity card, rule 2 an English name and a passport. The
// fourth row has the passport but only an English last name, which is not enough. An empty rule
// takes either document, and `HKB` is neither.
test.each([
  ['1', traveller('张三', 'PP'), '出行人信息必须是中文姓名+身份证'],
  ['1', traveller('Zhang', 'ID'), '出行人信息必须是中文姓名+身份证'],
  ['2', traveller('张三', 'ID', 'ZHANG'), '出行人信息必须是英文名+护照'],
  ['2', traveller('张三', 'PP', 'ZHANG'), '出行人信息必须是英文名+护照'],
  ['', traveller('张三', 'HKB'), '张三缺少身份证或护照信息，请先补充'],
])('under document rule "%s" nothing is sent for %j', async (passengerInfoOption, person, text) => {
  const { page, sent } = await open({ passengerInfoOption, qty: 1 })
  page.setPassengers([person])
  await page.submit()
  expect([said(), sent('ProductJournal')]).toEqual([text, []])
})

test.each([
  ['1', ['张三 ID 11', '李四 ID 21']],
  ['2', ['ZHANG/SAN PP 12', 'LI/SI PP 22']],
  ['', ['张三 ID 11', 'LI/SI PP 22']],
])('under document rule "%s" somebody and a guest who shows a passport travel as %j', async (rule, expected) => {
  const { page, sent } = await open({ passengerInfoOption: rule })
  const own = { PersonCode: 'P', PersonName: '张三', PersonLastNameEN: 'ZHANG', PersonFirstNameEN: 'SAN' }
  // The passport comes first on purpose for the empty rule: the identity card 11 is still chosen,
  // so the order of the list does not decide.
  const Proofs = ['PP', 'ID'].map((Name) => ({ Name, Value: Name === 'ID' ? '11' : '12' }))
  const [card, passport] = ['ID', 'PP'].map((ProofType, place) => ({ ProofType, Number: `2${place + 1}` }))
  const names = { FullName: '李四', LastNameEn: 'LI', FirstNameEn: 'SI' }
  const known = { PersonCode: 'G', AccountCode: 'U', Sex: 0, Contacts: null, Credentials: [card, passport] }
  page.setPassengers([{ ...own, Proofs }])
  await page.submit()
  expect(said()).toBe('请选择2个出行人')
  // The guest's chosen passport 22 is used where the rule accepts it. Under rule 1 it is not, and
  // the form falls back to card 21 among the credentials.
  page.setGuests([{ ...names, ...known, defaultCertificate: passport } as TravellingPassenger])
  await page.submit()
  const [request] = sent('CreateBookingOrder') as unknown as [PresaleBookingRequest]
  const posted = request.BookingPsgCerts.map((each) => [each.PassengerName, each.CertTypeCode, each.CertNr].join(' '))
  expect(posted).toEqual(expected)
})

// The stock step fails first, so no surcharge is written and the number of people can still be
// changed.
test.each([
  [[{ IsSuccess: false }], '添加预订单失败'],
  [null, '预订失败'],
])('a journal that answers %j leaves nothing to pay', async (JournalResults, text) => {
  const { page, order } = await open({}, once('ProductJournal', { body: { Code: 0, Result: { JournalResults } } }))
  await page.submit()
  expect([said(), order.lines.length, page.isQtyFixed]).toEqual([text, 1, false])
})

// A refusal ends the first submit and takes a second one. A lost answer is made good within the
// first, because the step looks up what it has made.
test.each([
  ['SalesOrderUpdateByPSOShortNr', refusal, 2],
  ['SalesOrderUpdateByPSOShortNr', 'lost', 1],
  ['CreateBookingOrder', refusal, 2],
  ['CreateBookingOrder', 'lost', 1],
] as const)('with %s ending in %j each step is written once, in %i attempts', async (method, answer, attempts) => {
  const { page, world, order } = await open({}, once(method, answer))
  await page.submit()
  expect(openOrderResult).toHaveBeenCalledTimes(2 - attempts)
  // Has no effect, as the stock is already taken for two; the reservation below still has a
  // quantity of 2.
  page.setQty(1)
  if (attempts > 1) await page.submit()
  expect(world.tours.reservations).toMatchObject([{ quantity: 2, isConfirmed: true }])
  // Lines are kept in hundredths, so 160 is 160_00. The first line is the purchase itself and is
  // skipped.
  expect(order.lines.slice(1).map(({ amount }) => amount)).toEqual([160_00])
  expect(openOrderResult).toHaveBeenCalledOnce()
})

test.each<[string, Partial<ReservationHandoff>, minutes: number, isWanted: boolean, question: string[], due: number[]]>(
  [
    ['of the same day goes on there', {}, 0, true, [], [160]],
    ['half an hour later writes the surcharge that has lapsed anew', {}, 31, true, [], [0, 160]],
    ['of another day asks, and is sent', { date: '2026-05-17' }, 0, true, ['日期'], [160, 160]],
    ['of another day asks, and is not sent', { date: '2026-05-17' }, 0, false, ['日期'], [160]],
    ['for another number of people asks', { qty: 1 }, 0, true, ['人数'], [160, 80]],
  ],
)('after a refused reservation a new form %s', async (_, changes, minutes, isWanted, question, due) => {
  const { page, form, world, order } = await open({}, once('CreateBookingOrder', refusal))
  vi.mocked(showModal).mockResolvedValue(isWanted)
  await page.submit()
  // The clock moves before `settle` and before the new form opens. After 31 minutes the first
  // surcharge counts as cancelled, which gives 0 and then a new 160.
  vi.setSystemTime(Date.now() + minutes * 60_000)
  settle(world)
  await (await form(changes)).submit()
  const asked = vi.mocked(showModal).mock.calls.map(([{ content }]) => content)
  expect(asked).toEqual(question.map((what) => `该订单已有一笔差价，改约其他${what}需另付差价，是否继续？`))
  const surcharges = order.lines
    .slice(1)
    .map(({ amount, status }) => (status === OrderStatus.Cancelled ? 0 : amount / 100))
  expect(surcharges).toEqual(due)
  // Unconfirmed reservations left by the refused try are filtered out; just the new form's own may
  // be confirmed.
  expect(world.tours.reservations.filter(({ isConfirmed }) => isConfirmed)).toHaveLength(isWanted ? 1 : 0)
})

// The 502 leaves open whether the surcharge was written. The first submit sends it; the second,
// and the one of the new form, each ask and get a no, hence one request and two questions.
test('a surcharge that may still arrive is written again only after a yes, also by a new form', async () => {
  const { page, form, sent } = await open({}, once('SalesOrderUpdateByPSOShortNr', { status: 502 }))
  vi.mocked(showModal).mockResolvedValue(false)
  for (const each of [page, page, await form()]) await each.submit()
  expect([sent('SalesOrderUpdateByPSOShortNr').length, vi.mocked(showModal).mock.calls.length]).toEqual([1, 2])
})
