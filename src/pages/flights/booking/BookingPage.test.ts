/*
 * Drives BookingPage from its checks through the order to the approvers, with mocks for all it
 * calls outside. The page is built with entries, so it counts as one to be confirmed, and load
 * asks for the approval where it would else fetch the form. By default the mocks let an order
 * through once the terms are accepted; a test changes the entries or the answers that matter to it
 * and reads the dialogs through said.
 */
import { expect, test, vi } from 'vitest'
import { accountRecord } from '~/services/accountRecord'
import type { BookingApproval } from '~/services/bookingApproval'
import { paymentPair } from '~/services/paymentMethods'
import { answered, refused, unreachable } from '~/services/reply'
import { person } from '../../../../tests/session'
import { BookingPage } from './BookingPage'
import { bookingOf, employee, flight, passenger } from './bookings.fixture'

const user = accountRecord(person(), '')
const accepted = [{ TypeCode: 'ID', Name: '身份证' }]
/**
 * Status 25 is the one for which the page writes approvers, so the default order goes through
 * addApproveRouting.
 */
const needed: BookingApproval = { CustomerApproveStatusID: 25, Approves: [], Roles: [] }

/**
 * The changes replace entries of the form, use replaces mocks, and ticketType goes into the
 * parameters of the hand-off.
 */
function confirming(changes: Partial<BookingPage['store']['entries']> = {}, use: object = {}, ticketType: 0 | 1 = 0) {
  const { props, entries } = bookingOf([flight()], { param: { ticketType } })
  // showModal answers true, so a question put to the user counts as agreed unless a test says
  // otherwise.
  const outside = {
    loadForm: vi.fn(),
    approvalOf: vi.fn().mockResolvedValue(answered(needed)),
    isBookedAlready: vi.fn().mockResolvedValue(answered(false)),
    orderFlights: vi.fn().mockResolvedValue(answered({ order: { ID: 7, SOShortNr: '2700001' }, approval: needed })),
    changeTickets: vi.fn(),
    addApproveRouting: vi.fn().mockResolvedValue(answered(null)),
    openOrderSubmitted: vi.fn(),
    showModal: vi.fn().mockResolvedValue(true),
    getCustomerRules: vi.fn().mockResolvedValue(unreachable),
    ...use,
  }
  const filled = { ...entries, employeeList: [employee('1')], proofTypes: accepted, ...changes }
  const page = new BookingPage({ props, entries: filled }, user, outside)
  // The calls are read when said is called, so it has to come after the step under test.
  const said = () => outside.showModal.mock.calls.map(([{ content }]) => content)
  return { page, said, ...outside }
}

const mobile = [{ Name: 'PHONE', Value: '13900000001' }]
/**
 * One traveller costs 890.1. Two shares of 445 make 890 and fall short of it, while two of 890.1
 * fit two travellers.
 */
const share = (Amount: number) => ({
  CostCenterID: 1,
  CostCenterInfo: '',
  CurrencyID: 4 as const,
  Amount,
  Percentage: 50,
  SeqNr: 1,
})

// The terms are not accepted in any row. The faults of the form are still the ones told, because
// submit looks for them first; the last row has no such fault and so comes to the terms.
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
  // isBookedAlready is the first request on the way to an order, so without it nothing was sent.
  expect(isBookedAlready).not.toHaveBeenCalled()
})

test('abroad nobody travels on a document that ends before the trip', async () => {
  const passport = { Name: 'PP', Value: 'E1', EndDate: '2027-03-17' }
  const { page, said } = confirming({ employeeList: [employee('1', { defaultCertificate: passport })] }, {}, 1)
  await page.submit()
  expect(said()).toEqual(['乘机人的证件在行程结束前过期，请更新证件信息'])
})

test('a tap orders once, names the approvers and ends the booking', async () => {
  const { page, said, orderFlights, addApproveRouting, openOrderSubmitted } = confirming()
  page.store.setAgreement(true)
  // The second tap comes while the first still waits for isBookedAlready. It must get nothing back
  // from the submission and stop there, or there would be two orders.
  await Promise.all([page.submit(), page.submit()])
  expect(orderFlights).toHaveBeenCalledTimes(1)
  // The undefined stands where a change of tickets passes its PSOID; a new order passes its own
  // ID, 7, instead.
  expect(addApproveRouting).toHaveBeenCalledExactlyOnceWith([], [], 7, undefined, '2700001')
  // The approval status comes from the answer of orderFlights, as load was not called here to ask
  // for one before.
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

test('who has booked the journey before is asked', async () => {
  // The false of showModal is the user declining to order again.
  const asking = {
    isBookedAlready: vi.fn().mockResolvedValue(answered(true)),
    showModal: vi.fn().mockResolvedValue(false),
  }
  const { page, said, orderFlights } = confirming({}, asking)
  page.store.setAgreement(true)
  await page.submit()
  expect(said()).toEqual(['该旅客的航班信息已经下单，是否继续下单?'])
  expect(orderFlights).not.toHaveBeenCalled()
})

test('an order whose approvers are refused says so and writes them again', async () => {
  // The refusal leads to a question, which the mocked dialog answers with yes, so the approvers
  // are written a second time. That time no answer comes, and the page does not try again: the
  // first levels might then stand there twice.
  const addApproveRouting = vi.fn().mockResolvedValueOnce(refused('没有审批人')).mockResolvedValue(unreachable)
  const { page, said, openOrderSubmitted } = confirming({}, { addApproveRouting })
  page.store.setAgreement(true)
  await page.submit()
  expect(said()).toEqual([
    '订单2700001已提交，但审批人未能写入：没有审批人',
    '订单2700001已提交，但未收到审批人的写入结果，请稍后在订单详情中查看审批进度。',
  ])
  // The order exists whatever became of its approvers, so the booking still ends, and just once
  // despite the second attempt.
  expect(openOrderSubmitted).toHaveBeenCalledTimes(1)
})

test('another way of paying asks anew who approves; an earlier answer does not count', async () => {
  const answers: ((approval: BookingApproval) => void)[] = []
  // Each request stays open until the test calls its entry in answers, which lets the later one be
  // answered first.
  const approvalOf = vi.fn(() => new Promise((resolve) => answers.push((approval) => resolve(answered(approval)))))
  const { page } = confirming({}, { approvalOf })
  await page.load()
  page.setPaymentType(1)
  expect(page.store.payment).toEqual(paymentPair(1))
  // The request of setPaymentType is answered before that of load. The late answer with status 25
  // is no longer current and must not replace 13.
  answers[1]?.({ ...needed, CustomerApproveStatusID: 13 })
  answers[0]?.(needed)
  await vi.waitFor(() => expect(page.store.approval?.CustomerApproveStatusID).toBe(13))
})
