/*
 * Builds the flights, travellers, changed orders and bookings that the tests of this folder start
 * from. The makers return new objects on each call, so a test may alter what it gets. Most take
 * overrides that replace the defaults, and bookingOf joins the pieces into a real Booking. The
 * expected amounts in the tests are worked out from the prices here, so a new price or tax means
 * new totals there.
 */
import { Booking } from '~/components/flights/booking/Booking'
import type { TravellingEmployee, TravellingPassenger } from '~/components/travellers/records'
import type { ChangedOrder, FlightBookingHandoff, FlightTraveller } from '~/services/flights/flightHandOff'
import type { FlightSelection, VerifiedPricing } from '~/services/flights/flightSelection'
import type { FlightLeg } from '~/services/methods/flights'

/**
 * YQ and CN are the two taxes, and every total is the price plus both: 800.1 with 40 and 50 gives
 * a Tax of 90 and a Total of 890.1. Ticket fee and commission are 0, so they don't move any
 * amount.
 */
const pricing = (PassengerType: 'ADT' | 'CHD', price: number, YQ: number, CN: number): VerifiedPricing => ({
  PassengerType,
  Price: price,
  BasePrice: price,
  SourceBasePrice: price,
  SalePrice: price,
  Tax: YQ + CN,
  Taxs: [
    { TaxCode: 'CN', Amount: CN },
    { TaxCode: 'YQ', Amount: YQ },
  ],
  TicketFee: 0,
  Commission: 0,
  NonAgreedPrice: price,
  Total: price + YQ + CN,
  VendorTotalAmount: price + YQ + CN,
  TotalPrice: price + YQ + CN,
  SourceTax: YQ + CN,
  SourceTotalPrice: price + YQ + CN,
})

/**
 * A chosen flight with the given number of parts, at 800.1 yuan for adults and 400.05 for children, with 90 and 10 of
 * taxes.
 */
export function flight({ parts = 1, ...more }: Partial<FlightSelection> & { parts?: number } = {}): FlightSelection {
  // Each part of a connection points to this one object, so the parts have equal times and
  // airports and a change to one shows in all.
  const part = {
    DepartureInfo: { airportCode: 'PEK', cityIataCode: 'BJS' },
    ArrivalInfo: { airportCode: 'SHA', cityIataCode: 'SHA' },
    DepartureDate: '2027-03-18 08:00:00',
    ArrivalDate: '2027-03-18 10:05:00',
    MarketingAirline: 'MU',
    FlightNumber: '5101',
    ElapsedTime: '2h5m',
    FlightCOS: 'K',
    Cabin: 'Y',
  } as FlightLeg
  // The overrides come last and replace whole fields: a selectedCabin given by a test has to bring
  // everything it needs. The cabin's own prices, 900 and 450, differ on purpose from those in
  // Pricings, so a test shows which were used. A change of ticket costs 80.2 + 100 = 180.2.
  return {
    ...part,
    Departure: part.DepartureInfo,
    Arrival: part.ArrivalInfo,
    AgencyCode: '1E',
    AgencyRay: 'MV1E',
    Pricings: [pricing('ADT', 800.1, 40, 50), pricing('CHD', 400.05, 10, 0)],
    selectedCabin: {
      Cabin: 'Y',
      FQKey: 'fare',
      BigCustomerCode: 'LT88',
      TicketPricings: [pricing('ADT', 900, 40, 50), pricing('CHD', 450, 10, 0)],
      ReissueFee: 80.2,
      DifferFare: 100,
      DiscountRate: 8,
    },
    Segment: { ClassAvail: Array.from({ length: parts }, () => ({ Agency: '1E', Flight: part })) },
    IsPreferential: false,
    ...more,
  } as FlightSelection
}

/**
 * The child turns six in the current year and the infant is born today, so both keep their type
 * whenever the tests run.
 */
const birthdays = {
  ADT: '1990-05-01',
  CHD: `${new Date().getFullYear() - 6}-01-01`,
  INF: new Date().toISOString().slice(0, 10),
}

/**
 * The code is also the end of the phone number. Travellers in one booking need different codes, as
 * bookingFault refuses adults with the same number.
 */
export const employee = (PersonCode: string, more: Partial<TravellingEmployee> = {}): TravellingEmployee => ({
  PersonCode,
  PersonName: `员工${PersonCode}`,
  Sex: 1,
  Birthday: birthdays.ADT,
  CompanyCode: 'C1',
  DepartmentCode: 'D1',
  DepartmentName: '市场部',
  Proofs: [],
  Annts: [{ Name: 'PHONE', Value: `1390000000${PersonCode}` }],
  defaultCertificate: { Name: 'ID', Value: `11010119900501${PersonCode}` },
  ...more,
})

/**
 * Shares its phone numbers with employee, so employee('1') goes with passenger('2'), not with
 * another '1'.
 */
export const passenger = (
  PersonCode: string,
  type: keyof typeof birthdays = 'ADT',
  more: Partial<TravellingPassenger> = {},
): TravellingPassenger => ({
  PersonCode,
  AccountCode: 'U1',
  FullName: `旅客${PersonCode}`,
  Sex: 0,
  BirthDay: birthdays[type],
  Contacts: [{ AnntType: 'PHONE', Annt: `1390000000${PersonCode}` }],
  Credentials: [],
  defaultCertificate: { ProofType: 'ID', Number: `11010119900501${PersonCode}` },
  ...more,
})

/** An order with the given number of lines, whose tickets are changed. */
export const changedOrder = (lines: number): ChangedOrder =>
  ({
    Trade: {
      TradeID: '2700001',
      PaymentMethodID: 5,
      SettlementTypeID: 11,
      IsInvoluntary: true,
      Orders: Array.from({ length: lines }, (_, place) => ({
        OrderID: `38${place}`,
        InnerID: { ID: `line-${place}` },
        PSOPassengers: [{ PassengerIndex: 0 }, { PassengerIndex: 1 }],
        CostCenterID: 2,
        CostCenterInfo: '华南销售费用',
        TravelPurpose: '拜访客户',
      })),
    },
    Reason: '行程变化',
  }) as unknown as ChangedOrder

/**
 * The codes follow the position: holders('ADT', 'CHD') gives P0 and P1.
 */
export const holders = (...types: (keyof typeof birthdays)[]) =>
  types.map((Type, place) => ({ PersonCode: `P${place}`, PersonName: '', Type }) as FlightTraveller)

interface BookingFixture extends Partial<Omit<FlightBookingHandoff, 'param'>> {
  param?: Partial<FlightBookingHandoff['param']>
}

/** A booking without service fees. */
export function bookingOf(selectedFlights: FlightSelection[], { param, ...more }: BookingFixture = {}): Booking {
  // A test names only the parameters it cares about; without any the trip is domestic and for
  // business.
  const booking = new Booking({
    sequence: selectedFlights.length,
    employee: [],
    toChange: false,
    selectedFlights,
    param: { tripType: 0, ticketType: 0, isPrivate: false, ...param } as FlightBookingHandoff['param'],
    ...more,
  })
  // An empty list means that no fee is due. Left unset, it would count as a failed request, and
  // bookingFault would stop a new booking.
  booking.change({ serviceFeeConfig: [] })
  return booking
}
