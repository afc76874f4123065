/*
 * Checks what is sent for a train booking: the sale order of `trainOrder` and the request of
 * `changeRequest`. Apart from the change of tickets, the tests go through `order`, which builds a
 * booking from the fixture, adds the facts that are otherwise gathered before sending, and
 * compares the sum of the products with the price on the page. Each test varies a few fields and
 * looks at what follows from them. The clock is fixed, because time limits, departed trains and
 * ages depend on it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { accountRecord } from '~/services/core/session/accountRecord'
import { sum } from '~/services/core/values/money'
import type { TrainInsurance } from '~/services/methods/company'
import type { InsuranceRate } from '~/services/methods/insurance'
import type { TrainPolicyRules } from '~/services/methods/policy'
import { PayWay, paymentPair } from '~/services/payments/paymentMethods'
import { chosenTrain, seat, train, trainUser, traveller } from '~/services/trains/booking/bookings.fixture'
import { noAlternates } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { priceLines, totalPrice } from '~/services/trains/booking/trainPrices'
import type { ReservationAlternateData, TransferDatas } from '~/services/trains/trainBooking'
import type { TrainChangeOrder } from '~/services/trains/userStore'
import { person } from '~tests/session'
import { changeRequest } from './changeRequest'
import { type OrderedTrain, trainOrder } from './trainOrder'

// `Date` alone is faked, so timers run as usual. At this noon 27 April is past and 1 May still
// ahead.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2027-04-28T12:00:00+08:00'), toFake: ['Date'] }))

/**
 * The tickets held before a change. A test picks one by its number: G9 costs 600, G7 is there to
 * be passed over, and G8 is missing on purpose.
 */
const Trains = [
  { TrainNumber: 'G7', TicketPrice: 90, CabinLevel: '一等座' },
  { TrainNumber: 'G9', TicketPrice: 600, CabinLevel: '商务座' },
]
const changeOrder = {
  order: { PNR: 'E1', OrderID: '380', EurailP2P: { OriginalVendorOrderID: 'bill', Segments: [{ Trains }] } },
} as unknown as TrainChangeOrder

const rate = { Cost: 1.1, ProductCode: 'TRN' } as InsuranceRate
/**
 * The insurance costs 20 for each traveller and leg. The rate above it is a separate figure and
 * does not enter the price on the page.
 */
const insured = {
  configures: [{ ProductConfigure: { Train: { IfProductChecked: true, ProductPrice: 20 } as TrainInsurance } }],
}

/** Builds an order, and checks that it costs what the bar of the page shows. */
function order(more: Partial<ChosenTrain>, facts: Partial<OrderedTrain> = {}) {
  // Fields in `more` replace those of the fixture, and `facts` those below. Two rates are given so
  // that a journey of two legs has one for each.
  const booking = chosenTrain(more)
  const head = trainOrder({
    booking,
    user: accountRecord(person(), ''),
    booker: trainUser,
    payment: paymentPair(PayWay.Month),
    status: 0,
    rates: [rate, rate],
    stations: [{ n: '北京南', cn: '北京', c: '', py: '' }],
    ...facts,
  })
  const products = head.ProductSalesOrders ?? []
  // Holds for each order built here, so a fee or an insurance that one side forgets fails
  // whichever test meets it.
  expect(sum(products.map(({ TotalAmount }) => TotalAmount))).toBe(totalPrice(booking))
  return { head, tickets: products[0], insurances: products.slice(1), total: totalPrice(booking) }
}

test('an insured night train under an application, with seats', () => {
  const bunkSelections = [{ trainCode: 'G1', seats: ['1A', '1C'] }] as ChosenTrain['bunkSelections']
  const business = { ID: 0, ReasonContent: '自定义', Content: '验收' }
  const { head, tickets, insurances, total } = order({ ...insured, recordID: 'N123.1', bunkSelections, business })
  // Two tickets of 553.5 make 1107, two fees of 10 make 1127, and two insurances of 20 make 1167.
  // The head of the order holds the 1127, without the insurance.
  expect(total).toBe(1167)
  expect(head).toMatchObject({
    TotalAmount: 1127,
    RecordID: 'N123',
    OfficeCode: '',
    ContactPerson: null,
    BookerName: '李雷',
  })
  // The head keeps the part of the application's number before the dot, and the raw data the whole
  // of it.
  expect(head.SalesOrderRawData.CustomerSONr).toBe('N123.1')
  expect(tickets).toMatchObject({
    SubProductCategoryID: 908,
    TravelPurpose: '验收',
    PriceRecord: 'key',
    PSOExtraFeeItems: [{ Amount: 10 }],
    PlatformInfo: undefined,
    BusinessModeID: undefined,
    PSOTicket: { ContrReason: '', PaymentTimeLimit: null, TicketTimeLimit: undefined },
    Train: { TrainDetails: [{ Seat: '1A1C', DepartureDate: '2027-05-01T23:30', ArrivalDate: '2027-05-02 01:00' }] },
  })
  // The insurance is a product of its own that points to the ticket by its ID. It ends on 2 May,
  // because the train arrives after midnight.
  expect(insurances).toMatchObject([
    {
      TotalAmount: 40,
      PSORelated: { OriginalID: tickets?.ID },
      Insurance: { PSOInsurance: { EffectiveEnd: '2027-05-02' } },
    },
  ])
})

test('a private trip through the railway account, paid now', () => {
  const { tickets } = order(
    { isPrivate: true, items: seat({ flag: 3 }), subProductCategoryID: 907 },
    { railwayAccount: { AccountNr: 'rail', PWD: 'secret' }, payment: paymentPair(PayWay.Now) },
  )
  // 1107 is twice 553.5: no fee is added to this private trip. Paying now sets a time limit with
  // its offset from UTC, where monthly payment leaves null.
  expect(tickets).toMatchObject({
    SubProductCategoryID: 907,
    TotalAmount: 1107,
    TravelPurpose: '',
    TravelNatureCode: 'Private',
    PlatformInfo: { PlatformUserName: 'rail', PlatformPassword: 'secret' },
    PSOTicket: { PaymentTimeLimit: expect.stringMatching(/T.*[+-]\d\d:\d\d$/) },
  })
})

test('the age of an order is 18, that of the screen 15; a passport goes with English names', () => {
  // Born on the last day of the year 17 years back, so still 16 on the fixed day in April: a child
  // for the order, an adult for the screen.
  const sixteen = `${new Date().getFullYear() - 17}1231`
  // The same date of birth stands in this masked number, yet the order is expected to count its
  // holder as an adult.
  const masked = { Proofs: [{ Name: 'ID', Value: `110101${sixteen}****` }] }
  const abroad = {
    Type: 1 as const,
    Proofs: [{ Name: 'PP', Value: 'E1' }],
    PersonLastNameEN: 'LI',
    PersonFirstNameEN: 'LEI',
  }
  const employees = [traveller('1', {}, sixteen), traveller('2', masked), traveller('3', abroad)]
  expect(order({ employees }).head.Passengers).toMatchObject([
    { PassengerTypeCode: 'CHD', ContactMobile: '13900000001' },
    { PassengerTypeCode: 'ADT' },
    { PassengerName: 'LI/LEI', CertTypeCode: 'PP' },
  ])
  // All three are priced as adults on the screen, though the order sends the first as a child.
  expect(priceLines(chosenTrain({ employees }))[0]).toEqual({ title: '火车票(成人)', price: 553.5, number: 3 })
})

test('two trains: fee and insurance count for each, the breach is named by its leg', () => {
  // The second train leaves a day later and is the one that breaks the policy.
  const legs = [
    { ...train('G1'), seat: seat({ price: 100 }), queryKey: 'a' },
    { ...train('D2'), from_date: '2027-05-02', seat: seat({ price: 50, contentStatus: true, contentPolicy: '超标' }) },
  ]
  const transferDatas = { datas: legs } as unknown as TransferDatas
  const { head, tickets, insurances } = order({
    ...insured,
    datas: undefined,
    transferDatas,
    items: seat({ price: 150 }),
  })
  // The legs cost 100 + 50, so two travellers pay 300. The fee of 10 counts for each train and
  // traveller, which adds 40 and makes 340; the insurance stays outside.
  expect(head.TotalAmount).toBe(340)
  // `OtherFee` is 20, the fees of both trains for one traveller. The breach is named 第二段 after the
  // leg it belongs to.
  expect(tickets).toMatchObject({
    PriceRecord: 'a',
    PSOExtraFeeItems: [{ Amount: 10 }],
    PSOTicket: { IsContrPolicy: true, ContrContent: '第二段:超标' },
    Train: {
      PSOTrain: undefined,
      TrainExpenses: [{ OtherFee: 20 }],
      TrainDetails: [
        { DepartureCity: '北京', TicketPrice: 100 },
        { SegmentNr: 2, DepartureDate: '2027-05-02T23:30' },
      ],
    },
  })
  // Each leg has its own insurance, which starts on the day of that leg.
  expect(insurances.map(({ Insurance }) => Insurance?.PSOInsurance.EffectiveStart)).toEqual([
    '2027-05-01',
    '2027-05-02',
  ])
})

/**
 * The prices here are 0, so the amounts expected below have to come from the trains themselves.
 */
const classes = (...names: string[]) => names.map((seatName) => ({ seatName, price: 0 }))
const all = (code: string, dearest: number) => train(code, { 一等座: 800, 商务座: dearest, 无座: 500 })

// The columns are the alternates, the number of combinations tried, the price and the time limit.
// The limit lies an hour before the departure at 23:30, or 20 minutes with `deadlineMinute`, and
// follows the last day chosen. In the last case 3 trains, 3 classes and 4 days make 36; without 27
// April, which is past, 27 remain, more than the 20 that are sent. The price is still the dearest,
// the 1700 of G5.
test.each<[string, Partial<ReservationAlternateData>, number | undefined, number, string]>([
  ['no alternate', {}, undefined, 553.5, '2027-05-01 22:30'],
  ['a dearer class', { selectedSeats: classes('一等座'), deadlineMinute: 20 }, 1, 900, '2027-05-01 23:10'],
  ['later days', { selectedTravelTime: ['2027-05-02', '2027-05-03'] }, 2, 553.5, '2027-05-03 22:30'],
  [
    'trains without the classes: the booked one, or nothing',
    {
      selectedSeats: classes('商务座', '一等座'),
      selectedTrainList: [train('G3', { 二等座: 500 }), train('K4', { 硬座: 90 })],
    },
    1,
    500,
    '2027-05-01 22:30',
  ],
  [
    'more than twenty combinations beside those that have left',
    {
      selectedTrainList: [all('G3', 1500), all('G4', 1600), all('G5', 1700)],
      selectedSeats: classes('商务座', '一等座', '无座'),
      selectedTravelTime: ['2027-04-27', '2027-04-28', '2027-04-29', '2027-04-30'],
    },
    20,
    1700,
    '2027-05-01 22:30',
  ],
])('an order that waits for tickets, with %s', (_, alternates, rows, price, until) => {
  const reservationAlternateData = { ...noAlternates, ...alternates }
  const { tickets } = order({ preData: true, items: seat({ canHb: 1 }), reservationAlternateData })
  const tried = tickets?.PSOPurchaseOrder?.RawData
  // An order without alternates has no list, so `tried` is `undefined` and matches the first row.
  expect(tried && JSON.parse(tried).length).toBe(rows)
  expect(tickets).toMatchObject({
    BusinessModeID: 5,
    PSOTicket: { TicketTimeLimit: until },
    Train: { TrainExpenses: [{ TicketPrice: price }] },
  })
})

// In the last case the soft berth for 1600 is dearer than business class for 1500, so the limit
// for berths is named and not the one for fast trains.
test.each<[string, Partial<ReservationAlternateData>, string | undefined]>([
  ['the booked class alone', { selectedTravelTime: ['2027-05-02'] }, undefined],
  ['a class that is allowed', { selectedSeats: classes('一等座') }, undefined],
  ['a dearer one', { selectedSeats: classes('一等座', '商务座') }, '快车等座最高限制:一等座'],
  [
    'the dearest of two',
    { selectedSeats: classes('商务座', '软卧'), selectedTrainList: [all('G3', 1500), train('K4', { 软卧: 1600 })] },
    '卧铺最高限制:硬卧',
  ],
])('an order that waits for %s is judged by all that it tries for', (_, alternates, ContrContent) => {
  const userPolicy = { ExpreeTrainClassLimit: 'rz1', BerthClassLimit: 'yw' } as TrainPolicyRules
  const { tickets } = order({
    preData: true,
    datas: { return_code: '000', train_data: train('G1', { 二等座: 553.5, 一等座: 900, 商务座: 1800 }) },
    userPolicy,
    policy: { ID: 4, ReasonContent: '时间紧' },
    reservationAlternateData: { ...noAlternates, ...alternates },
  })
  // The booking carries a reason in each case, but the order takes it over where there is a
  // breach.
  const ContrReason = ContrContent ? '时间紧' : ''
  expect(tickets?.PSOTicket).toMatchObject({ IsContrPolicy: Boolean(ContrContent), ContrContent, ContrReason })
})

// The held ticket cost 600. A cheaper train gives 0 and no refund; 900.1 gives 300.1.
test.each([
  [553.5, 0],
  [900.1, 300.1],
])('a change to a ticket of %d costs %d more for each', (price, difference) => {
  const change = { isChange: true, changeOrder, changeTrainNumber: 'G9' }
  // Insurance is switched on here to show that it adds nothing: the total of a change is the
  // difference times the two travellers.
  const booking = chosenTrain({ ...insured, ...change, items: seat({ price }) })
  expect(changeRequest({ booking, payment: paymentPair(PayWay.Month), status: 0 }, changeOrder)).toMatchObject({
    seat_type: '0',
    change_seat_type: '3',
    chooseSeats: undefined,
    PSOPolicy: undefined,
    ticketinfo: [{ user_name: '旅客1', old_ticket_no: 'bill' }, {}],
    ExpenseInfos: [{ Qty: 2, TicketPrice: difference, FulltickePrice: price, TotalAmount: totalPrice(booking) }],
  })
})

test('a missing price is no price of 0', () => {
  // `Number(null)` is 0, so a missing price that went through unnoticed would send the tickets out
  // as free.
  expect(() => order({ items: seat({ price: null as never }) })).toThrow()
  // G8 is not among the held trains. Without the old price no difference can be told, and NaN
  // shows this where 0 would look like a free change.
  expect(totalPrice(chosenTrain({ isChange: true, changeOrder, changeTrainNumber: 'G8' }))).toBeNaN()
})
