/*
 * Submits bookings through FlightConfirmation that each have something wrong, and checks the
 * message the user gets. The helper filled makes a booking that lacks nothing but the tick on the
 * terms, and refusal submits it and makes sure the backend was not asked. The message about the
 * terms therefore means that the other checks have passed.
 */
import { expect, test, vi } from 'vitest'
import type { FlightEntries } from '~/components/flights/booking/Booking'
import { showNotice } from '~/platform/dialog'
import { accountRecord } from '~/services/core/session/accountRecord'
import { backend, person } from '~tests/session'
import { bookingOf, changedOrder, employee, flight, holders, passenger } from './bookings.fixture'
import { FlightConfirmation } from './FlightConfirmation'
import type { FilledFlights } from './filledFlights'

// Replaces the functions of the module with mocks, so no dialog opens and refusal can read the
// text from the calls to showNotice.
vi.mock('~/platform/dialog')

const accepted = [{ TypeCode: 'ID', Name: '身份证' }]
const withPassport = [...accepted, { TypeCode: 'PP', Name: '护照' }]
const passport = { Name: 'PP', Value: 'E1' }

/** Taps on "提交", and answers why the booking is refused before the backend is asked. */
async function refusal(booking: FilledFlights) {
  // The list that backend returns is compared with an empty one after the submit: a fault must be
  // found before a request goes out.
  const calls = backend(() => undefined)
  await new FlightConfirmation(booking, accountRecord(person(), '')).submit()
  expect(calls).toEqual([])
  return vi.mocked(showNotice).mock.lastCall?.[0]
}

/**
 * Entries given by a test replace the defaults whole: a new employeeList takes the place of
 * employee 1 instead of adding to it. A ticketType of 1 makes the trip one abroad.
 */
function filled(changes: Partial<FlightEntries>, ticketType: 0 | 1 = 0): FilledFlights {
  const { props, entries } = bookingOf([flight()], { param: { ticketType } })
  return { props, entries: { ...entries, employeeList: [employee('1')], proofTypes: accepted, ...changes } }
}

const mobile = [{ Name: 'PHONE', Value: '13900000001' }]
/**
 * The shares are compared with the amount to pay: 445 twice is 890 and misses the 890.1 of one
 * traveller, while 890.1 twice is the 1780.2 of two.
 */
const share = (Amount: number) => ({
  CostCenterID: 1,
  CostCenterInfo: '',
  CurrencyID: 4 as const,
  Amount,
  Percentage: 50,
  SeqNr: 1,
})

// Some rows end at the terms on purpose, to show what is no fault: a birthday of 1900-01-01 counts
// as unknown and is not held against the age limits, and a missing list of documents does not
// block a trip at home. An empty list does block it, as does a service fee that is undefined. Two
// adults without a mobile number get the same message as two who share one.
test.each<[string, Parameters<typeof filled>[0], string]>([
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
  [
    'a traveller is too young for a company that limits the lower end alone',
    { passengers: [passenger('2', 'CHD')], ages: { lowest: 16, highest: null } },
    '抱歉，贵公司允许预订的年龄段为：16岁及以上，您所选乘机人年龄不在规定范围内。',
  ],
  [
    'all else is in order, though a traveller has no birthday',
    { employeeList: [employee('1', { Birthday: '1900-01-01T00:00:00' })], ages: { lowest: 16, highest: 70 } },
    '请阅读并同意条款',
  ],
  ['nobody knows the service fee', { serviceFeeConfig: undefined }, '未能取得服务费，请稍后重试'],
  [
    'all else is in order, though nobody knows which documents are accepted',
    { proofTypes: undefined, ages: { lowest: 16, highest: null } },
    '请阅读并同意条款',
  ],
  ['an infant travels', { passengers: [passenger('2', 'INF')] }, '2岁以下婴儿暂不支持在线预订，请致电客服400-000-0000'],
  [
    'a document asks for English names',
    {
      employeeList: [employee('1', { defaultCertificate: passport, PersonFirstNameEN: 'TOM' })],
      proofTypes: withPassport,
    },
    '请完善乘机人信息',
  ],
  [
    'a document asks an outside traveller for English names',
    {
      passengers: [passenger('2', 'ADT', { defaultCertificate: { ProofType: 'PP', Number: 'E2' }, LastNameEn: 'TOM' })],
      proofTypes: withPassport,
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
    'two adults have no mobile number',
    { employeeList: [employee('1', { Annts: [] })], passengers: [passenger('2', 'ADT', { Contacts: [] })] },
    '乘机人的手机号码出现重复，请检查修改后再提交订单',
  ],
  [
    'the terms are not accepted',
    { employeeList: [employee('1'), employee('2')], PSOCostCenters: [share(890.1), share(890.1)] },
    '请阅读并同意条款',
  ],
])('nothing is ordered while %s', async (_, changes, message) => {
  expect(await refusal(filled(changes))).toBe(message)
})

test('abroad nobody travels on a document that ends before the trip', async () => {
  const defaultCertificate = { ...passport, EndDate: '2027-03-17' }
  // Passports are not in the accepted list here, but the expiry is reported before that.
  const booking = filled({ employeeList: [employee('1', { defaultCertificate })] }, 1)
  expect(await refusal(booking)).toBe('乘机人的证件在行程结束前过期，请更新证件信息')
})

test('abroad nobody travels on an identity card, also where nobody knows which documents are accepted', async () => {
  // At home a missing list of documents lets the booking through; abroad the identity card is
  // turned down even so.
  expect(await refusal(filled({ proofTypes: undefined }, 1))).toBe('请完善乘机人信息')
})

/**
 * Has all that a trip abroad asks for, so each row below takes away a single thing.
 */
const traveller = { ...employee('1'), defaultCertificate: passport, PersonLastNameEN: 'A', PersonFirstNameEN: 'B' }
const unborn = '请补充乘机人的性别和出生日期'

// The first row changes nothing and gets as far as the terms, which proves the traveller complete.
// The last shows that 1900-01-01, let through at home, counts abroad as a birthday that is
// missing.
test.each<[string, Partial<typeof traveller>, string]>([
  ['nothing else', {}, '请阅读并同意条款'],
  ['the sex', { Sex: null as never }, unborn],
  ['the birthday', { Birthday: undefined }, unborn],
  ['a birthday in this century or the last', { Birthday: '1900-01-01T00:00:00' }, unborn],
])('abroad a traveller who lacks %s is told so before the order', async (_, changes, message) => {
  const employeeList = [{ ...traveller, ...changes }]
  expect(await refusal(filled({ employeeList, proofTypes: withPassport }, 1))).toBe(message)
})

test('the ticket of an infant is not changed here, nor paid for', async () => {
  const change = { toChange: true, orderDetail: changedOrder(2), employee: holders('ADT', 'INF') }
  const { props } = bookingOf([flight()], change)
  // No entries are passed: the travellers of a change are the holders of its tickets.
  expect(await refusal({ props })).toBe('2岁以下婴儿暂不支持在线预订，请致电客服400-000-0000')
})

test('a change whose fee the airline has left out is not ordered for nothing', async () => {
  const chosen = flight()
  // Null stands for a fee that was not given. It must stop the change, as counting it as zero
  // would order the change for nothing.
  Object.assign(chosen.selectedCabin ?? {}, { ReissueFee: null })
  const { props } = bookingOf([chosen], { toChange: true, orderDetail: changedOrder(1), employee: holders('ADT') })
  expect(await refusal({ props })).toBe('未能取得费用，请返回重新选择')
})
