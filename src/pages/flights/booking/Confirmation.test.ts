/*
 * Drives Confirmation through a booking or a change of tickets with stubs in place of the backend,
 * the dialogs and the page that follows. A test builds the page with confirming or changing,
 * submits it, and then checks which stubs were called and what the user was told. Both helpers go
 * through opened, which hands back the stubs next to the page. Answers are set as ok, refused or
 * unreachable replies, since Confirmation goes on differently after each of them.
 */
import { expect, test, vi } from 'vitest'
import { largeStorage } from '~/platform/largeStorage'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import { accountRecord } from '~/services/core/session/accountRecord'
import { paymentPair } from '~/services/payments/paymentMethods'
import { person } from '../../../../tests/session'
import { bookingOf, changedOrder, employee, flight, holders, passenger } from './bookings.fixture'
import { Confirmation } from './Confirmation'
import type { FilledBooking } from './FillIn'

const user = accountRecord(person(), '')
const accepted = [{ TypeCode: 'ID', Name: '身份证' }]
/**
 * With this status Confirmation writes the approvers after an order; with a status other than
 * ApproveStatus.Needed it would skip addApproveRouting, and the tests of that call would see
 * nothing.
 */
const needed: BookingApproval = { CustomerApproveStatusID: 25, Approves: [], Roles: [] }

/**
 * The stubs answer for a smooth order: not booked before, approval readable, order 7 made. Because
 * use is spread last, a test replaces just the answers it is about.
 */
function opened(booking: FilledBooking, use: object) {
  const outside = {
    approvalOf: vi.fn().mockResolvedValue(answered(needed)),
    isBookedAlready: vi.fn().mockResolvedValue(answered(false)),
    orderFlights: vi.fn().mockResolvedValue(answered({ ID: 7, SOShortNr: '2700001' })),
    changeTicket: vi.fn(),
    addApproveRouting: vi.fn().mockResolvedValue(answered(null)),
    openOrderSubmitted: vi.fn(),
    showModal: vi.fn().mockResolvedValue(true),
    // Notices run through the same showModal mock, looked up at the time of the call, so said
    // lists notices and questions together in the order they appeared. A test that replaces
    // showModal must therefore pass a mock too.
    showNotice: (content: string): Promise<boolean> => outside.showModal({ content }),
    getCustomerRules: vi.fn().mockResolvedValue(unreachable),
    ...use,
  }
  const page = new Confirmation(booking, user, outside)
  const said = () => outside.showModal.mock.calls.map(([{ content }]) => content)
  return { page, said, ...outside }
}

/**
 * Starts from one employee with an accepted document, so a test names only what differs. The terms
 * are left unticked: a test that wants to get past them calls setAgreement itself.
 */
function confirming(changes: Partial<FilledBooking['entries']> = {}, use: object = {}, ticketType: 0 | 1 = 0) {
  const { props, entries } = bookingOf([flight()], { param: { ticketType } })
  return opened(
    { props, entries: { ...entries, employeeList: [employee('1')], proofTypes: accepted, ...changes } },
    use,
  )
}

/**
 * A change is opened without entries, as its travellers come from the holders in props. The terms
 * are ticked here already, so they cannot be what stops a submit.
 */
function changing(employee: ReturnType<typeof holders>, use: object = {}) {
  const { props } = bookingOf([flight()], { toChange: true, orderDetail: changedOrder(2), employee })
  const change = opened({ props }, use)
  change.page.store.setAgreement(true)
  return change
}

const mobile = [{ Name: 'PHONE', Value: '13900000001' }]
/**
 * One traveller costs 890.1. Two shares of 445 make 890 and are refused, while two travellers cost
 * 1780.2, which two shares of 890.1 do match.
 */
const share = (Amount: number) => ({
  CostCenterID: 1,
  CostCenterInfo: '',
  CurrencyID: 4 as const,
  Amount,
  Percentage: 50,
  SeqNr: 1,
})

// The terms are unticked in every row, yet their message appears in the last one alone: submit
// looks at the agreement after bookingFault has found nothing.
test.each<[string, Parameters<typeof confirming>[0], string]>([
  ['nobody travels', { employeeList: [] }, '请选择乘机人'],
  ['shares do not make the amount', { PSOCostCenters: [share(445), share(445)] }, '订单应付金额与分摊金额不一致'],
  ['a document is missing', { employeeList: [employee('1', { defaultCertificate: null })] }, '请完善证件信息'],
  [
    'a document has no number',
    { employeeList: [employee('1', { defaultCertificate: { Name: 'ID', Value: '' } })] },
    '请完善证件信息',
  ],
  [
    'a traveller is too young for the company',
    { passengers: [passenger('2', 'CHD')], ages: { lowest: 18, highest: 60 } },
    '抱歉，贵公司允许预订的年龄段为：18-60岁，您所选乘机人年龄不在规定范围内。',
  ],
  ['an infant travels', { passengers: [passenger('2', 'INF')] }, '2岁以下婴儿暂不支持在线预订，请致电客服400-000-0000'],
  [
    'a document asks for English names',
    {
      employeeList: [employee('1', { defaultCertificate: { Name: 'PP', Value: 'E1' } })],
      proofTypes: [...accepted, { TypeCode: 'PP', Name: '护照' }],
    },
    '请完善乘机人信息',
  ],
  ['the product does not accept the document', { proofTypes: [] }, '请完善乘机人信息'],
  [
    'two adults have one mobile number',
    { employeeList: [employee('1', { Annts: mobile }), employee('2', { Annts: mobile })] },
    '乘机人的手机号码出现重复，请检查修改后再提交订单',
  ],
  [
    'the terms are not accepted',
    { employeeList: [employee('1'), employee('2')], PSOCostCenters: [share(890.1), share(890.1)] },
    '请阅读并同意条款',
  ],
])('nothing is ordered while %s', async (_, changes, message) => {
  const { page, said, isBookedAlready } = confirming(changes)
  await page.submit()
  expect(said()).toEqual([message])
  // This is the first request of an order, so if it was not made, nothing later was posted either.
  expect(isBookedAlready).not.toHaveBeenCalled()
})

test('abroad nobody travels on a document that ends before the trip', async () => {
  const passport = { Name: 'PP', Value: 'E1', EndDate: '2027-03-17' }
  // The passport is not among the accepted documents here, and still the expiry is what the user
  // hears of: that fault is reported first.
  const { page, said } = confirming({ employeeList: [employee('1', { defaultCertificate: passport })] }, {}, 1)
  await page.submit()
  expect(said()).toEqual(['乘机人的证件在行程结束前过期，请更新证件信息'])
})

test('a tap orders once, names the approvers and ends the booking', async () => {
  const { page, said, orderFlights, addApproveRouting, openOrderSubmitted } = confirming()
  page.store.setAgreement(true)
  // The first call sets #isSending before it waits for anything, so the second, made in the same
  // tick, returns at once.
  await Promise.all([page.submit(), page.submit()])
  expect(orderFlights).toHaveBeenCalledTimes(1)
  // A new order is routed by its ID, 7, and has no PSOID; a change does the reverse.
  expect(addApproveRouting).toHaveBeenCalledExactlyOnceWith([], [], 7, undefined, '2700001')
  expect(openOrderSubmitted).toHaveBeenCalledExactlyOnceWith({
    BookState: '订单提交成功',
    OrderNum: '2700001',
    TotalAmount: 890.1,
    BookStateID: 1,
    PaymentMethodID: 5,
    CustomerApproveStatusID: 25,
  })
  expect(said()).toEqual([])
})

test('an order that is made is never made again, and is shown also when the storage fails', async () => {
  vi.spyOn(largeStorage, 'remove').mockRejectedValue(new Error('closed'))
  const { page, orderFlights, openOrderSubmitted, addApproveRouting } = confirming()
  // Submits again while the approvers are being written. The order exists by then but #made is not
  // set yet, so it is #isSending that turns this call away.
  addApproveRouting.mockImplementation(async () => {
    await page.submit()
    return answered(null)
  })
  page.store.setAgreement(true)
  await page.submit()
  await page.submit()
  expect(orderFlights).toHaveBeenCalledTimes(1)
  // Once by the submit that made the order and once by the one after it, which finds #made and
  // shows the same result again.
  expect(openOrderSubmitted).toHaveBeenCalledTimes(2)
})

// Both flows ask for the approval before they post, so one refusal must stop either. The wrapper
// drops the first argument to give changing the signature of confirming.
test.each([
  ['an order', confirming],
  ['a change', (_: object, use: object) => changing(holders('ADT'), use)],
])('%s whose approval cannot be read is not posted', async (_, open) => {
  const { page, said, orderFlights, changeTicket } = open({}, { approvalOf: async () => refused('审批规则获取失败') })
  page.store.setAgreement(true)
  await page.submit()
  expect([said(), orderFlights.mock.calls, changeTicket.mock.calls]).toEqual([['审批规则获取失败'], [], []])
})

test('each changed ticket gets its approvers at once; after a refusal only the rest is posted', async () => {
  const { page, said, changeTicket, addApproveRouting, openOrderSubmitted } = changing(holders('ADT', 'ADT'))
  // The first submit uses up two answers: ticket 380 goes through and 381 is refused. The second
  // skips the one change already kept and starts at 381, which gets the third answer.
  changeTicket
    .mockResolvedValueOnce(answered([{ PSOID: 1 }]))
    .mockResolvedValueOnce(refused('余额不足'))
    .mockResolvedValueOnce(answered([{ PSOID: 3 }]))
  // The fourth argument is the PSOID, which tells the changed tickets apart.
  const routed = () => addApproveRouting.mock.calls.map((call) => call[3])
  await page.submit()
  expect([said(), routed()]).toEqual([['余额不足\n2张机票中有1张已提交改签，重试只提交其余的。'], [1]])
  await page.submit()
  expect(changeTicket.mock.calls.map(([request]) => request.OriginalPSOShortNr)).toEqual(['380', '381', '381'])
  expect(routed()).toEqual([1, 3])
  // The submit that was refused ended before #finish, so the result opens once, with the tickets
  // of both tries.
  expect(openOrderSubmitted.mock.calls).toMatchObject([
    [{ TotalAmount: 360.4, PSOInfos: [{ PSOID: 1 }, { PSOID: 3 }] }],
  ])
})

test('a change that was never answered is posted again only when the user insists', async () => {
  const { page, changeTicket, showModal } = changing(holders('ADT'))
  changeTicket.mockResolvedValue(unreachable)
  await page.submit()
  // Set after the first submit, so that the next dialog is the question whether to post again, and
  // the user declines it.
  showModal.mockResolvedValue(false)
  await page.submit()
  expect(showModal.mock.lastCall).toMatchObject([{ title: '上一次提交可能已经成功' }])
  expect(changeTicket).toHaveBeenCalledTimes(1)
})

test('the ticket of an infant is not changed here, nor paid for', async () => {
  const { page, said, changeTicket } = changing(holders('ADT', 'INF'))
  await page.submit()
  expect([said(), changeTicket.mock.calls]).toEqual([['2岁以下婴儿暂不支持在线预订，请致电客服400-000-0000'], []])
})

test('who has booked the journey before is asked', async () => {
  const asking = {
    isBookedAlready: vi.fn().mockResolvedValue(answered(true)),
    showModal: vi.fn().mockResolvedValue(false),
  }
  // Declining ends the order before the approval is read, so orderFlights is not reached.
  const { page, said, orderFlights } = confirming({}, asking)
  page.store.setAgreement(true)
  await page.submit()
  expect(said()).toEqual(['该旅客的航班信息已经下单，是否继续下单?'])
  expect(orderFlights).not.toHaveBeenCalled()
})

test('an order whose approvers are refused says so and writes them again', async () => {
  // The refusal leads to a question, which the default showModal accepts, so the approvers are
  // written again. That second try goes unanswered and is not offered anew, since approvers
  // written twice would have to approve twice.
  const addApproveRouting = vi.fn().mockResolvedValueOnce(refused('没有审批人')).mockResolvedValue(unreachable)
  const { page, said, openOrderSubmitted } = confirming({}, { addApproveRouting })
  page.store.setAgreement(true)
  await page.submit()
  expect(said()).toEqual([
    '订单2700001已提交，但审批人未能写入：没有审批人',
    '订单2700001已提交，但未收到审批人的写入结果，请稍后在订单详情中查看审批进度。',
  ])
  expect(openOrderSubmitted.mock.calls).toMatchObject([[{ lacksApprovers: true }]])
})

test('another way of paying asks anew who approves; an earlier answer does not count', async () => {
  const answers: ((approval: BookingApproval) => void)[] = []
  // Keeps each answer back until the test gives it, so the two trials can be answered in reverse
  // order.
  const approvalOf = vi.fn(() => new Promise((resolve) => answers.push((approval) => resolve(answered(approval)))))
  const { page } = confirming({}, { approvalOf })
  void page.load()
  page.setPaymentType(1)
  expect(page.store.payment).toEqual(paymentPair(1))
  // The later question is answered first, with 13. The earlier one then brings 25, which must be
  // dropped because a newer trial has begun.
  answers[1]?.({ ...needed, CustomerApproveStatusID: 13 })
  answers[0]?.(needed)
  await vi.waitFor(() => expect(page.approval?.CustomerApproveStatusID).toBe(13))
})
