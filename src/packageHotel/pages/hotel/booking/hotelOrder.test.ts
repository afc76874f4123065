/*
 * Checks the sale order that hotelOrder builds from a filled-in Hotel store. Each test makes its
 * store with filled, changes it the way the form would, and reads the result through order, which
 * gives the head and its first product order. The cases cover guests and rooms, fees, the excess
 * over the policy with coupons, private stays, and rates that lack what an order needs. A store is
 * filled by begin before guests or coupons are changed, and the clock stands still because payment
 * limits are counted from now.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { emptyForm } from '~/services/booking/bookingForm'
import type { TripForm } from '~/services/booking/tripForm'
import { sessionState } from '~/services/core/session/sessionState'
import type { HotelTrip, RoomRate } from '~/services/hotels/handOffs'
import { binding, breach, hotelRecord, rate, trip } from '~/services/hotels/stays.fixture'
import type { AccountRecord } from '~/services/methods/account'
import { backend, person, signedIn } from '~tests/session'
import { Hotel } from './Hotel'
import { hotelOrder } from './hotelOrder'

/**
 * The code is made from the amount, so two coupons of the same amount in one test would also share
 * their code.
 */
const coupon = (CcpAmounts: number) => ({ CcpCode: `Q${CcpAmounts}`, PlanName: '', CcpAmounts })

/**
 * Each character of names becomes one traveller with the code P0, P1 and so on. The Latin names
 * are uneven on purpose of the tests: the first traveller has both parts, the second only a last
 * name, and a third has neither.
 */
function filled(room: Partial<RoomRate> = {}, stay: HotelTrip = trip(), names = '甲'): Hotel {
  const store = new Hotel({ ...stay, detail: hotelRecord, data: rate(room) })
  store.begin({
    employees: [...names].map((PersonName, place) => ({
      PersonCode: `P${place}`,
      PersonName,
      PersonLastNameEN: ['LI', 'HAN'][place],
      PersonFirstNameEN: ['LEI'][place],
      Annts: [{ Name: 'phone', Value: '139' }],
      Proofs: ['ID', 'PP'].map((Name) => ({ Name, Value: `${Name}-NUMBER` })),
    })),
    entries: {
      info: { ...emptyForm, CostCenterID: 3, CostCenterInfo: '销售', ContrReason: '满房', TravelPurpose: '验收' },
      booking: { ContactPerson: '韩梅梅', ContactMobile: '138', ContactEmail: '', Remark: ' ' },
    },
  } as TripForm)
  return store
}

function order(store: Hotel, isAuthorised = false) {
  const head = hotelOrder(store, sessionState.record as AccountRecord, 25, isAuthorised)
  return { head, line: head.ProductSalesOrders?.[0] }
}

beforeEach(() => {
  // The private stay below expects its payment limit at 10:30, half an hour after this moment.
  vi.useFakeTimers({ now: new Date('2027-03-01T10:00:00+08:00') })
  signedIn(person({ rights: ['Payment_Month'] }))
})

test('travellers fill room after room, and the order points to the first guest of each', () => {
  const store = filled({}, trip({ RoomCount: 2, Adult: 2 }), '甲乙丙')
  // This guest is typed in and not picked from the staff, so the order has no code and no
  // telephone number for them.
  store.changeGuest(1, 1, { checked: true, PersonLastNameEN: 'LIU', PersonFirstNameEN: 'TOVI' })
  // Taking 乙 out of the first room moves everyone after them up by one. The second room must then
  // point to passenger 1, not 2, because the index counts the guests in the rooms before it.
  store.removeGuest(0, 1)
  const { head, line } = order(store)
  expect(
    head.Passengers?.map(({ PassengerCode, PassengerName, ContactMobile }) => [
      PassengerCode,
      PassengerName,
      ContactMobile,
    ]),
  ).toEqual([
    ['P0', '甲', '139'],
    ['P2', '丙', '139'],
    [undefined, 'LIU/TOVI', null],
  ])
  expect(line?.PSOPassengers).toHaveLength(3)
  expect(line?.HotelDetails).toMatchObject([
    { DisplayPassengerName: '甲', HotelPassengerDetails: [{ PassengerIndex: 0 }] },
    { DisplayPassengerName: '丙,LIU/TOVI', HotelPassengerDetails: [{ PassengerIndex: 1 }] },
  ])
})

test('a hotel abroad gets Latin names, as far as the records have them whole, and asks typed guests for theirs', () => {
  const store = filled({}, trip({ RoomCount: 3, isAbroad: true }), '甲乙')
  // The added guest is typed, so Latin names are asked for at once. 甲 has LI and LEI and becomes
  // LI/LEI, while 乙 lacks a first name and keeps the Chinese one, unchecked.
  store.addGuest(0)
  expect(store.entries.roomInfos.map((guests) => guests.map(({ checked }) => checked))).toEqual([
    [true, true],
    [false],
    [true],
  ])
  expect(order(store).head.Passengers?.map(({ PassengerName }) => PassengerName)).toEqual(['LI/LEI', '', '乙', ''])
})

test.each([
  ['perNightroom', 600, '每间晚', [10, 10, 10, 10]],
  ['perBooking', 630, '每单', [10, 0, 0, 0]],
] as const)('a service fee %s', (ServiceFeeType, price, value, fees) => {
  // The total of 640 includes the fee. Two rooms for two nights carry 4 × 10 = 40, which leaves
  // 600 for the rooms; a single fee for the booking leaves 630. The supplier's 800.4 is 200.1 for
  // each of the four room nights.
  const store = filled({ ServiceFeeType, TotalAmount: 640 }, trip({ RoomCount: 2 }), '甲乙')
  const { line } = order(store)
  expect(store.getDetailData.slice(0, 2)).toMatchObject([{ price }, { price: 10, desc: { value } }])
  expect(
    line?.HotelDetails?.flatMap(({ HotelSubDetails }) => HotelSubDetails.map(({ ServiceFee }) => ServiceFee)),
  ).toEqual(fees)
  expect(line).toMatchObject({ TotalAmount: 640, VendorTotalAmount: 800.4 })
})

// Both breaches count together: 80 + 50 = 130 for one room, and 260 for two.
test('the excess is that of the city and of the high season, for all rooms', () => {
  const PolicyViolations = [
    ...breach(80).PolicyViolations,
    ...breach(50, { InRange: [['2027-03-18']] }).PolicyViolations,
  ]
  expect(filled({ PolicyViolations }, trip({ RoomCount: 2 }))).toMatchObject({ excess: 260, IsContrPolicy: true })
})

test.each([
  ['coupons are taken off once', [20, 10], 440, 340, 100],
  ['this part is never more than is due', [400], 70, 0, 70],
  ['coupons worth more than the room', [600], 0, 0, 0],
])('the traveller pays the excess: %s', (_, cash, due, PublicAmount, PrivateAmount) => {
  // With cash coupons of 20 and 10 and the other coupon of 30, 500 comes down to 440; the
  // traveller bears the excess of 100 and the company 340. With 400 + 30 only 70 is due, so the
  // traveller's part stops at 70 and the company pays 0. The order's own TotalAmount stays 500 in
  // each case.
  const store = filled(breach(100))
  store.change({ couponInfo: coupon(30), cashCouponInfoes: cash.map(coupon) })
  // Until the traveller agrees to pay the excess, and with no split between cost centres, the
  // order names no shares at all.
  expect(order(store).line).not.toHaveProperty('PublicAmount')
  store.toggleBeyondPolicy()
  const { line } = order(store)
  expect(store.getTotalPrice).toBe(due)
  expect(line).toMatchObject({
    TotalAmount: 500,
    PublicAmount,
    PrivateAmount,
    PSOCostCenters: [{ CostCenterID: 3, Amount: PublicAmount }],
  })
  expect(line?.SalesOrderAdvanceCashCoupons?.map(({ CashCouponAmount }) => CashCouponAmount)).toEqual([...cash, 30])
  expect(line?.PSOTicket).toMatchObject({ IsContrPolicy: true, ContrReason: '满房', ContrContent: '超过600元' })
})

test('the head names booker, application and wishes; an authorisation settles the order', () => {
  const CancelPolicy = {
    Cancelable: true,
    FreeCancelDate: '2027-03-18 18:00:00',
    PolicyIntro: '',
    PolicyDetails: ['甲', '乙'],
  }
  const store = filled({ CancelPolicy }, trip({ BTANr: binding, customerPSONr: [{ CustomerPSONr: 'K1' }] }))
  // The values 0 and 3 pick the two wishes expected in the remark. The booking's own remark is a
  // blank and must leave no stray comma before them.
  store.change({
    otherDemand: store.entries.otherDemand.map((wish) => ({ ...wish, checked: [0, 3].includes(wish.value) })),
  })
  const { head, line } = order(store, true)
  expect(head).toMatchObject({
    BookerName: '韩梅梅',
    ContactPerson: 'Lei/Li',
    CustContactInfo: { ContactPerson: '韩梅梅' },
    RecordID: 'RN7',
    PayCompanyCode: 'C9',
    SalesOrderRawData: { LatestStatusID: 3, CustomerSONr: 'RN7' },
    Remark: '禁烟/No-Smoking,高层楼/Higher-Floor',
  })
  expect(line).toMatchObject({
    PaymentMethodID: 5,
    SettlementTypeID: 9,
    CustomerPSONr: 'K1',
    CustomerApproveStatusID: 25,
  })
  // The form does hold a reason for a breach, but this rate breaks no policy, so the reason must
  // not reach the ticket.
  expect(line?.PSOTicket).toMatchObject({
    EI: '甲#乙',
    RefundTicketTimeLimit: '2027-03-18 18:00',
    PaymentTimeLimit: null,
    ContrReason: null,
  })
})

test('the documents of the travellers stay on the form', async () => {
  backend(() => ({ body: { Code: 0, Result: { ProofTypes: [{ TypeCode: 'PP', Name: '护照' }] } } }))
  const store = filled()
  await store.setCertificateName()
  expect(store.employeeList[0]?.defaultCertificate).toMatchObject({ CertificateName: '护照', Value: 'PP-NUMBER' })
  // The store keeps the document numbers in employeeList for display; neither the entries nor the
  // order may carry them.
  expect(JSON.stringify([store.entries, order(store)])).not.toContain('NUMBER')
})

test('a private stay is paid within half an hour and knows no policy', () => {
  const { line } = order(filled(breach(100), trip({}, { isPrivate: true, employee: [] }), ''))
  expect(line).toMatchObject({
    TravelNatureCode: 'Private',
    TravelPurpose: null,
    PaymentMethodID: 1,
    SettlementTypeID: 11,
  })
  expect(line?.PSOTicket).toMatchObject({
    TravelPolicyID: null,
    IsContrPolicy: null,
    EI: null,
    PaymentTimeLimit: '2027-03-01 10:30:00',
  })
})

// The first rate has no price to work out the supplier's amount from, the second has no nights,
// and the third has an unknown excess, which must not pass for 0. Filling the store happens inside
// the checked function too, so an error thrown there would also satisfy the test.
test.each([
  { VendorAveragePriceExchange: undefined },
  { NightlyRateList: [] },
  { ...breach(0, { OutOfRange: true, Excess: null }), IsHotelAllowSelfPay: true },
])('no order is built of a rate with %o', (lacking) => {
  expect(() => order(filled(lacking))).toThrow()
})
