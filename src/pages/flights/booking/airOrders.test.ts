/*
 * Checks that the product orders made from a flight booking agree with the price on the form. Each
 * row builds a booking from fixtures, orders it once with service fees alone, then again with
 * coupons, insurance and service items added. The first pass looks at how travellers and segments
 * are split over the orders; the second at whether all amounts still add up and each insurance
 * points to the right ticket. A separate test covers the travel policy.
 */
import { expect, test } from 'vitest'
import type { FlightEntries } from '~/components/flights/booking/Booking'
import type { InsuranceChoice } from '~/components/flights/insurance/insuranceLines'
import { setPassengers } from '~/services/booking/setPassengers'
import { accountRecord } from '~/services/core/session/accountRecord'
import { sum } from '~/services/core/values/money'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { person } from '~tests/session'
import { airOrders } from './airOrders'
import { bookingOf, employee, flight, passenger } from './bookings.fixture'
import { insuranceOrders } from './insuranceOrders'

const user = accountRecord(person(), '')
const approval = { CustomerApproveStatusID: 13 as const, Approves: [], Roles: [] }

/**
 * FlightIndex counts from 0 over the whole trip, so place must be the position of the first flight
 * given. A domestic trip has one insurance choice per flight, insured(1, [each]) for the second; a
 * trip abroad has one choice for all flights, starting at 0.
 */
const insured = (place: number, flights: FlightSelection[]) =>
  ({
    ProductName: '标准保障',
    AdultPrice: 30.1,
    ChildPrice: 20,
    VendorUnitPrice: 10,
    Flight: flights.map((each, index) => ({ ...each, FlightIndex: place + index })),
  }) as InsuranceChoice

const coupon = { CcpCode: 'K1', PlanName: '立减', CcpAmounts: 50.5 }
const fees = [{ DataSource: '1E', ProductCategoryID: 8, ServicePrice: 10.1 }]

/** The travellers and segment numbers of each ticket order, such as "0: 1/2 2/2". */
type Tickets = string[]

test.each<[string, FlightSelection[], Partial<FlightEntries>, 0 | 1, Tickets, number]>([
  [
    'two adults on a direct flight',
    [flight()],
    { employeeList: [employee('1'), employee('2')] },
    0,
    ['0: 1/1', '1: 1/1'],
    1800.4,
  ],
  [
    'there and back, all travellers of the first flight first',
    [flight(), flight()],
    { employeeList: [employee('1')], passengers: [passenger('2', 'CHD')] },
    0,
    ['0: 1/1', '1: 1/1', '0: 1/1', '1: 1/1'],
    2640.7,
  ],
  ['a connection at one fare', [flight({ parts: 2 })], { employeeList: [employee('1')] }, 0, ['0: 1/2 2/2'], 900.2],
  [
    'a connection within a longer trip',
    [flight(), flight({ parts: 2 }), flight()],
    { employeeList: [employee('1')] },
    0,
    ['0: 1/1', '0: 1/2 2/2', '0: 1/1'],
    2700.6,
  ],
  [
    'one fare for there and back',
    [flight({ IsPreferential: true }), flight({ IsPreferential: true })],
    { employeeList: [employee('1')] },
    0,
    ['0: 1/2 2/2'],
    900.2,
  ],
  [
    'a trip abroad for a family, whose fee is asked once',
    [flight({ parts: 2 }), flight()],
    { employeeList: [employee('1')], passengers: [passenger('2'), passenger('3', 'CHD'), passenger('4', 'INF')] },
    1,
    ['0,1,2,3: 1/3 2/3 3/3'],
    2200.35,
  ],
])('%s', (_, flights, travellers, ticketType, tickets, amount) => {
  // The fixture starts with an empty list of service fees, so the travellers and the real fees are
  // entered by the change that follows.
  const booking = bookingOf(flights, { param: { ticketType, customerPSONr: [{ CustomerPSONr: 'K1' }] } })
  const isDomestic = ticketType === 0
  booking.change({ ...travellers, serviceFeeConfig: fees })
  // A function, because the orders have to be built anew after the booking changes. The insurance
  // orders take the very air orders of the same call: each call gives its orders new IDs, and
  // links to those of another call would find nothing.
  const ordered = () => {
    const people = setPassengers(booking.entries.employeeList, booking.entries.passengers)
    const context = { booking, user, approval, travellers: people }
    const air = airOrders(context)
    return { air, insurances: insuranceOrders(context, air) }
  }
  const { air } = ordered()
  expect(
    air.map(
      ({ PSOPassengers, AirTicket }) =>
        `${PSOPassengers?.map(({ PassengerIndex }) => PassengerIndex)}: ${AirTicket?.TicketDetails.map(({ SegmentNr, SegmentQty }) => `${SegmentNr}/${SegmentQty}`).join(' ')}`,
    ),
  ).toEqual(tickets)
  expect(air.every(({ CustomerPSONr }) => CustomerPSONr === 'K1')).toBe(true)
  expect(air.every(({ BigCustomerCode }) => BigCustomerCode === 'LT88')).toBe(true)
  expect(booking.getTotalPrice).toBe(amount)

  // The order costs what the form shows, with everything that can go along.
  booking.change({
    couponInfo: coupon,
    cashCouponInfoes: [coupon],
    productInsure: isDomestic ? flights.map((each, place) => insured(place, [each])) : [insured(0, flights)],
    serviceItems: isDomestic ? [] : [{ Amount: 120.3 } as never],
  })
  // These orders are compared with a total that the booking works out again after the change.
  const full = ordered()
  const coupons = full.air.flatMap(({ SalesOrderAdvanceCashCoupons }) => SalesOrderAdvanceCashCoupons ?? [])
  // Service items stand beside TotalAmount in an order and are added here, while coupons lower the
  // price and are taken off.
  expect(
    sum([
      ...[...full.air, ...full.insurances].map(({ TotalAmount }) => TotalAmount),
      ...full.air.flatMap(({ AirTicket }) => AirTicket?.ServiceItemFees?.map(({ Amount }) => Amount) ?? []),
      ...coupons.map(({ CashCouponAmount }) => -CashCouponAmount),
    ]),
  ).toBe(booking.getTotalPrice)
  for (const { AirTicket, TotalAmount } of full.air)
    expect(sum(AirTicket?.TicketExpenses.map((line) => line.TotalAmount) ?? [])).toBe(TotalAmount)
  // Every insurance goes with the ticket of its traveller and flight.
  for (const { PSORelated, Insurance } of full.insurances) {
    // An insurance refers to its ticket by the order's ID. The ticket found must have the same
    // first traveller, and its Direction, which counts from 1, must match the insurance's
    // FlightIndex plus one.
    const ticket = full.air.find(({ ID }) => ID === PSORelated?.OriginalID)
    const [first] = Insurance?.InsuranceDetails ?? []
    expect(ticket?.PSOPassengers?.[0]?.PassengerIndex).toBe(first?.PassengerIndex)
    expect(ticket?.AirTicket?.TicketDetails.map(({ Direction }) => Direction)).toContain(
      Number(first?.InsuranceFlightDetails[0]?.FlightIndex) + 1,
    )
  }
})

test('a broken rule breaks the policy, also where nobody has named it', () => {
  const abroad = flight()
  // The cabin is altered in place. Each call of flight makes its own cabin, so other tests don't
  // see this.
  Object.assign(abroad.selectedCabin ?? {}, { BreachPolicy: [{ Id: 1 }] })
  // The same flight breaks the policy on a business trip but not on a private one.
  const broken = (isPrivate: boolean) => bookingOf([abroad], { param: { ticketType: 1, isPrivate } }).IsContrPolicy
  expect([broken(false), broken(true)]).toEqual([true, false])
})
