/*
 * Runs the flight methods from end to end through a simulated visit: search, poll, list fares,
 * verify, and change a ticket. Small helpers fill in complete requests, so that each test states
 * just what matters to it. The codes and keys in one reply feed the next request, as they would in
 * a client. The world and the ask function are shared variables, renewed before each test, and
 * some tests replace them to sign in as another person.
 */
import { beforeEach, expect, test } from 'vitest'
import type { FlightSearch, SegmentQuery } from '~/services/methods/flights'
import { canFollowUp } from '../rules/lines'
import { enter, followUp } from '../rules/orders'
import { chinaTime } from '../values/clock'
import { visit } from '../visit'
import type { Line, Order } from '../world/orders'

let { world, ask } = visit()

// A new world for each test keeps jobs, orders and a shifted clock from leaking into the next one.
// The leading semicolon stops the parenthesis from being read as a call.
beforeEach(() => {
  ;({ world, ask } = visit())
})

/**
 * Asks for direct flights on a business trip unless the second argument says otherwise; it is
 * spread last and so wins over the defaults. The result is the job's id, not flights.
 */
const search = (legs: [from: string, to: string, day: string][], more: Partial<FlightSearch> = {}): string =>
  ask('QelApi.AirTickets.SimpleAir.Search', {
    Type: 'B',
    BerthType: null,
    IsOnBusiness: true,
    Routings: legs.map(([Departure, Arrival, DepartureDate]) => ({
      Departure,
      Arrival,
      DepartureDate,
      DepartureType: 1,
      ArrivalType: 1,
    })),
    OfficeIds: ['C01'],
    Passengers: [{ PassengerType: 'ADT', MemberCards: null }],
    IsBrand: true,
    User: { UserCode: null },
    OnlyDirectFlight: true,
    ...more,
  }).JobId

const query = (JobId: string, more: Partial<SegmentQuery> = {}): SegmentQuery => ({
  JobId,
  SelectedSegmentCodes: [],
  DepatureTimeRanges: [],
  ArrivalTimeRanges: [],
  Airlines: [],
  Agencies: [],
  PageSize: 20,
  OrderBy: 'Price',
  PageNum: 1,
  IsDes: false,
  IsTax: false,
  ...more,
})

/**
 * Polls until the job is finished. Ten tries are enough for the slowest job, which needs ten
 * polls. A job that has finished stays so, and later calls return on their first poll.
 */
function finish(JobId: string, more: Partial<SegmentQuery> = {}) {
  for (let poll = 0; poll < 10; poll += 1) {
    const page = ask('QelApi.AirTickets.SimpleAir.GetSegments', query(JobId, more))
    if (page.IsFinish) return page
  }
  throw new Error('The job does not end')
}

/**
 * Takes one segment code for each leg, in travel order, and returns the first 20 fares.
 */
function faresOf(JobId: string, ...SelectedSegmentCodes: string[]) {
  const { CabinPrices } = ask('QelApi.AirTickets.SimpleAir.GetCabinPrices', {
    JobId,
    SelectedSegmentCodes,
    OrderBy: 'Price',
    IsDes: false,
    PageSize: 20,
    PageNum: 1,
  })
  return CabinPrices
}

const verify = (FQKey: string, AgencyRay?: string) =>
  ask('QelApi.AirTickets.Shopping.VerifyPriceServing', {
    ABFareId: null,
    IsVerifyCabin: true,
    AgencyRay,
    FQKey,
    Currency: 'CNY',
    JourneyCode: null,
    IsVerifyPricing: true,
    PlatingCarrier: '',
    Segments: [],
    OfficeIds: [],
    IsBestBuy: false,
    Agency: '',
    AdultQty: 1,
    ChildQty: 1,
    IsVerifyRule: false,
  })

test('a job runs for three polls; its pages together hold every flight once, by price', () => {
  const job = search([['BJS', 'SHA', '2026-05-20']])
  // The first of three polls: the job is still running but already shows every third row.
  const running = ask('QelApi.AirTickets.SimpleAir.GetSegments', query(job))
  expect(running.IsFinish).toBe(false)
  expect(running.Segments.length).toBeGreaterThan(0)

  const first = finish(job)
  expect(first.PageCount).toBeGreaterThan(1)
  // Reads every page of the finished job and joins the rows. Unique codes prove that no flight
  // stands on two pages, and the sorted prices prove that the order holds across page borders.
  const rows = Array.from({ length: first.PageCount }, (_, page) => finish(job, { PageNum: page + 1 }).Segments).flat()
  expect(new Set(rows.map(({ SegmentCode }) => SegmentCode)).size).toBe(rows.length)
  expect(rows.map(({ BasePrice }) => BasePrice)).toEqual(
    rows.map(({ BasePrice }) => BasePrice).toSorted((a, b) => a - b),
  )
  // A page of 99 holds all rows at once, so its length must equal that of the joined pages.
  expect(finish(job, { PageSize: 99 }).Segments).toHaveLength(rows.length)

  const morning = finish(job, { PageSize: 99, DepatureTimeRanges: [{ Start: '06:00', End: '12:00' }] }).Segments
  expect((morning ?? []).length).toBeGreaterThan(0)
  // The pattern admits the hours 00 to 11, so a departure at 12:00 sharp would fail.
  for (const { DepartureDate } of morning ?? []) expect(DepartureDate).toMatch(/^2026-05-20 (0|1[01])/)
})

test.each([
  ['two big cities', 'SHA', 'CTU', '2026-05-07'],
  ['a holiday', 'CAN', 'BJS', '2026-10-01'],
  ['a small city', 'WNZ', 'SIA', '2026-06-11'],
])('the first flight and its first fare verify cleanly and add up: %s', (_, from, to, day) => {
  const job = search([[from, to, day]])
  const [flight] = finish(job).Segments
  const [fare] = faresOf(job, flight?.SegmentCode ?? '')
  // The price in the flight list is that of the flight's first fare; the two come from different
  // calls and must agree.
  expect(fare?.BasePrice).toBe(flight?.BasePrice)
  expect(fare?.IsConformPolicy).toBe(true)

  const { Pricings, Segments } = verify(fare?.FQKey ?? '')
  const adult = Pricings.find((one) => one.PassengerType === 'ADT' && one.AgencyRay === fare?.AgencyRay)
  const ticket = adult?.Tickets[0]
  // The total is fare plus tax, so 800 and 70 must give 870, and the single taxes must add up to
  // the tax shown.
  expect(ticket?.Total).toBe((fare?.BasePrice ?? 0) + (fare?.Tax ?? 0))
  expect(ticket?.Taxs.reduce((sum, { Amount }) => sum + Amount, 0)).toBe(ticket?.Tax)
  expect(Segments[0]?.Legs[0]?.Seats).not.toBe('C')

  const { Segments: cheaper } = ask('QelApi.AirTickets.SimpleAir.CheckMinPricePolicy', {
    JobId: job,
    FQKey: fare?.FQKey,
  })
  // The flight checked is the cheapest of the list, so there is nothing cheaper to suggest.
  expect(cheaper).toEqual([])
})

test('flights meet their fate: gone, dearer by 60, full', () => {
  const job = search([['SHA', 'SZX', '2026-05-20']])
  const rows = finish(job, { PageSize: 99 }).Segments
  // The last digit of the flight number picks the fate: 7 is sold out on verifying, 8 costs 60
  // more than its listed price.
  const ending = (digit: string) => rows?.find(({ Flights }) => Flights[0]?.FlightNumber.endsWith(digit))
  const fareOf = (digit: string) => faresOf(job, ending(digit)?.SegmentCode ?? '')[0]
  expect(() => verify(fareOf('7')?.FQKey ?? '')).toThrow('已售完')

  const dearer = fareOf('8')
  const verified = verify(dearer?.FQKey ?? '')
  expect(verified.Pricings[0]?.Tickets[0]?.SalePrice).toBe((dearer?.BasePrice ?? 0) + 60)

  // A full flight still appears among the rows, with C for its seats, but offers no fares.
  const full = rows?.find(({ Flights }) => Flights[0]?.Seats === 'C')
  expect(faresOf(job, full?.SegmentCode ?? '')).toEqual([])

  // Fares hold for 30 minutes, so 31 minutes later even the key that came back from verifying has
  // expired.
  world.clock.offset += 31 * 60_000
  expect(() => verify(verified.FQKey)).toThrow('已过期')
})

test('who takes a dear flight is shown cheaper ones that keep the rule', () => {
  const job = search([['BJS', 'CAN', '2026-05-20']])
  const rows = finish(job, { PageSize: 99 }).Segments
  const check = (code = '') =>
    ask('QelApi.AirTickets.SimpleAir.CheckMinPricePolicy', { JobId: job, SelectedSegmentCodes: [code] })
  // Rows are sorted by price, so the last one is the dearest and surely has cheaper rivals.
  const { Segments, BreachPolicies } = check(rows?.at(-1)?.SegmentCode)
  expect(BreachPolicies.map(({ SysKey, Value }) => [SysKey, Value])).toEqual([['TimeLowTicket', '120']])
  expect(Segments.length).toBeGreaterThan(0)
  // Each suggestion, checked in turn, must bring no further suggestion; otherwise the booker would
  // be sent from flight to flight.
  for (const { SegmentCode } of Segments) expect(check(SegmentCode).Segments).toEqual([])
})

test('a trip abroad is one job: later legs go on from the chosen flight, one fare covers all', () => {
  // With the direct-only flag undefined, connections are allowed too. Sorting by transfers then
  // puts a nonstop flight first, which the next check relies on.
  const job = search(
    [
      ['SHA', 'LON', '2026-06-01'],
      ['LON', 'SHA', '2026-06-08'],
    ],
    { Type: 'A', OnlyDirectFlight: undefined },
  )
  const there = finish(job, { OrderBy: 'TransferTimes' }).Segments?.[0]
  expect(there?.Flights).toHaveLength(1)
  // Sending the code of the chosen outward flight makes the same job answer with flights for the
  // second leg.
  const back = finish(job, { OrderBy: 'TransferTimes', SelectedSegmentCodes: [there?.SegmentCode ?? ''] }).Segments?.[0]
  expect([back?.Departure, back?.DepartureDate.slice(0, 10)]).toEqual([expect.stringMatching(/^L/), '2026-06-08'])
  const [fare] = faresOf(job, there?.SegmentCode ?? '', back?.SegmentCode ?? '')
  // The price shown for the way back already covers the whole trip, so it equals the fare for both
  // flights and is not added to the first.
  expect(fare?.BasePrice).toBe(back?.BasePrice)
  // The cabin holds one letter for each leg, joined by a plus sign.
  expect(fare?.Cabin.split('+')).toHaveLength(2)
  const { FQKey, Segments } = verify(fare?.FQKey ?? '')
  expect(Segments).toHaveLength(2)

  const asked = { FQKey, Agency: '', PCC: '', Passengers: [{ PassengerType: 'ADT' }, { PassengerType: 'CHD' }] }
  const extras = ask('QelApi.OpenAPI.Shopping.ServiceListServing', {
    ...asked,
    PNRNumber: '',
    AirlinePNRNumber: '',
    OrderNumber: '',
  })
  // Both flights are numbered through the whole trip, and the services of the second traveller
  // must point to these same ids.
  const legs = extras.Segments.flatMap(({ Legs }) => Legs.map(({ LegID }) => LegID))
  expect(legs).toHaveLength(2)
  expect(extras.Passengers).toHaveLength(2)
  for (const { LegID } of extras.Passengers[1]?.ServiceList ?? []) expect(legs).toContain(LegID)
  const seats = ask('QelApi.OpenAPI.Shopping.SeatMapsServing', { ...asked, Segments: [] }).Segments.flatMap(
    ({ Legs }) => Legs.flatMap(({ SeatMap }) => (SeatMap?.CabinCompartments ?? []).flatMap((cabin) => cabin.Seats)),
  )
  // Seat keys must differ across both flights, not just within one, as a key alone has to tell
  // which seat is meant.
  expect(new Set(seats.map(({ PassengerSeatKeys }) => PassengerSeatKeys[0]?.SeatKey)).size).toBe(seats.length)
})

test('where nothing flies direct there are connections, and each can be found again by its code', () => {
  const legs: [string, string, string][] = [['WNZ', 'LZH', '2026-05-20']]
  // The helper asks for direct flights by default, and this pair of cities has none.
  expect(finish(search(legs)).Segments).toEqual([])
  const job = search(legs, { OnlyDirectFlight: false })
  const { Segments } = finish(job)
  expect((Segments ?? []).length).toBeGreaterThan(2)
  for (const { Flights } of Segments ?? []) {
    expect(Flights.length).toBe(2)
    // The times are text with the largest unit first, so comparing them as strings compares them
    // in time.
    expect((Flights[0]?.ArrivalDate ?? '') < (Flights[1]?.DepartureDate ?? '')).toBe(true)
  }
  expect(faresOf(job, Segments?.[0]?.SegmentCode ?? '')[0]?.BasePrice).toBe(Segments?.[0]?.BasePrice)
})

test('a ticket is changed to flights of its airline, for its fee and the difference in price', () => {
  // Takes the flight lines that still allow a follow-up, since others could not be changed.
  const lines = [...world.orders.values()].flatMap((order) =>
    order.lines.filter((line) => line.flight && canFollowUp(world, order, line, 0)),
  )
  const line = lines.find(({ category }) => category === 8)
  const [segment] = line?.flight?.segments ?? []
  // Builds the request from the stored line, so that airports, airline and time match the ticket.
  // Just the involuntary flag varies.
  const request = (IsInvoluntary: boolean) =>
    ask('QelApi.AirTickets.SimpleAir.SimpleAirReshop', {
      OnlyDirectFlight: true,
      IsInvoluntary,
      PNRNumber: line?.locator,
      Segments: [
        {
          IsChange: true,
          ChangeDepartureDate: '2026-07-01',
          Legs: [
            {
              FlightID: line?.guid,
              Departure: segment?.from,
              Arrival: segment?.to,
              DepartureDate: chinaTime(segment?.off ?? 0),
              Airline: segment?.airline,
              FlightNumber: segment?.number,
              Cabin: 'K',
            },
          ],
        },
      ],
    } as never).JobId
  const fares = (job: string) => {
    const [flight] = finish(job).Segments
    expect(flight?.Flights[0]?.MarketingAirline).toBe(segment?.airline)
    return faresOf(job, flight?.SegmentCode ?? '')
  }
  // Stored amounts are in hundredths, prices in the replies in whole units: 84000 is a paid fare
  // of 840.
  const paid = (line?.fares[0]?.ticket ?? 0) / 100
  for (const { BasePrice, DifferFare = 0, ReissueFee = 0, ReissueAmt } of fares(request(false))) {
    // With 840 paid, a new fare of 950 costs 110 more, while one of 700 costs 0 and pays nothing
    // back. The fee comes on top in both cases.
    expect(DifferFare).toBe(Math.max(0, BasePrice - paid))
    expect(ReissueFee).toBeGreaterThan(0)
    expect(ReissueAmt).toBe(DifferFare + ReissueFee)
  }
  // A change the traveller did not cause is free for every fare.
  expect(fares(request(true)).map(({ ReissueAmt }) => ReissueAmt)).toEqual(fares(request(true)).map(() => 0))
})

test('who has flown out abroad is charged for the change of the way home alone', () => {
  const line = [...world.orders.values()]
    .flatMap(({ lines }) => lines)
    .find(({ category, kind, flight }) => category === 9 && kind === 1 && flight?.segments.length === 2) as Line
  // Names just the second flight of the line, so the way out stays as it was flown.
  const { from: Departure, to: Arrival, off = 0, airline: Airline } = line.flight?.segments[1] ?? {}
  const { airSummary } = ask('TicketAir.Shopping.airReShop', {
    Type: 'A',
    PNRNumber: line.locator,
    Segments: [{ Legs: [{ Departure, Arrival, DepartureDate: chinaTime(off), Airline, Cabin: 'K' }] }],
  } as never)
  const [fare] = airSummary?.[0]?.BerthList ?? []
  // Dividing by 200 turns hundredths into whole units and halves them, as one of two ways is
  // changed. From 600000 the way back is worth 3000, so a new fare of 4000 differs by 1000.
  expect(fare?.DifferFare).toBe((fare?.BasePrice ?? 0) - (line.fares[0]?.ticket ?? 0) / 200)
})

test('both ways of a ticket, one of them changed, are together worth what was paid', () => {
  ;({ world, ask } = visit('13800000004'))
  const order = [...world.orders.values()].find(
    ({ booker, lines: [line] }) => booker === 'U1004' && line?.flight?.segments.length === 2,
  ) as Order
  const [first] = order.lines as [Line]
  const { AirTicket } = first.posted
  // Posts a change of the second flight alone. It costs 100 without tax, and the id is cleared so
  // that it is entered as a new line.
  followUp(world, order, first, {
    ...first.posted,
    ID: undefined,
    PSOTypeID: 2,
    AirTicket: {
      TicketDetails: AirTicket?.TicketDetails.slice(1) ?? [],
      TicketExpenses: (AirTicket?.TicketExpenses ?? []).map((fare) => ({ ...fare, TicketPrice: 100, Tax: 0 })),
    },
  })
  enter(world, order, order.lines[1] as Line, 11)
  const worth = order.lines.map(({ number, flight }) => {
    const asked = { OrderNo: number, TicketNumber: flight?.tickets[0]?.number ?? '', ETicketType: 8 }
    const { NetRefund = 0, Deduction = 0 } = ask('QelApi.AirTickets.AirRefundFeeCompute', asked).ReissueResult
      .RefundInfo
    // The deduction is added back to the refund, which gives the full worth of the line before any
    // refund fee.
    return NetRefund + Deduction
  })
  const paid = ((first.fares[0]?.ticket ?? 0) + (first.fares[0]?.tax ?? 0)) / 100
  // With 2000 paid, the old line keeps 1000 for its unchanged way, and the new line holds the
  // other 1000 plus the 100 paid for the change.
  expect(worth).toEqual([paid / 2, paid / 2 + 100])
})

test('a child is changed alone, by its fare, though the parent has the same order line', () => {
  ;({ world, ask } = visit('13800000003'))
  // Looks for one line that carries two fares, the parent's first and the child's second.
  const [line] = [...world.orders.values()].flatMap(({ lines }) =>
    lines.filter(({ flight, fares, category }) => flight && category === 8 && fares.length === 2),
  ) as [Line]
  const { AirTicket } = line.posted
  // The first fare is cut off, so the child's fare is the one thing that tells who is changed; the
  // posted passenger index is 0 all the same.
  const change = {
    ...line.posted,
    PSOTypeID: 2,
    CustomerDocStatusID: 13,
    PSOPassengers: [{ PassengerIndex: 0 }],
    PSORelated: { OriginalID: line.guid },
    AirTicket: { ...AirTicket, TicketExpenses: AirTicket?.TicketExpenses.slice(1) },
  }
  ask('QelApi.Tundral.SalesOrderUpdateByPSOShortNr', { ProductSalesOrders: [change] } as never)
  // The shared line is split: one line for traveller 0 and two for traveller 1, the old ticket and
  // its change.
  expect(world.findLine(line.guid)?.order.lines.map(({ travellers }) => travellers)).toEqual([[0], [1], [1]])
})
