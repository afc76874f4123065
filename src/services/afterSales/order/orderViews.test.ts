/*
 * Checks how the records of an order become the flights, insurance, trains and hotel stays that
 * are shown. A case builds an order from samples, naming just the fields it is about, so its
 * result also rests on the samples' defaults. Flight cases, apart from the one on waiting times,
 * first run setPlaneInfo and then hand its legs to the functions for labels, prices, fees and
 * validity. The trips and constants shared between cases are only read or spread into new objects,
 * so the cases do not depend on their order.
 */
import { describe, expect, test } from 'vitest'
import { momentOf } from '~/services/core/values/dates'
import type { HotelRoom, HotelRoomFee, OrderInsurance } from '~/services/methods/orderSections'
import { fee, order, type Sample, ticket, train, traveller, trip } from '~tests/orderSamples'
import {
  filterTaskTime,
  followUpAmount,
  priceOf,
  setPlaneInfo,
  shownFees,
  ticketLegLabel,
  validFlights,
} from './flightView'
import { canCheckOut, setHotelInfo } from './hotelView'
import { setInsuranceInfo } from './setInsuranceInfo'
import { setTrainInfo } from './trainView'

/**
 * Flattening drops the grouping that setPlaneInfo returns but keeps its sequence, so expected
 * lists below also pin the order of the legs.
 */
const legsOf = (sample: Sample) => setPlaneInfo(order(sample)).flat()
const back = { DepartureCityName: '上海', ArrivalCityName: '北京', TakeOffDate: '2026-06-05 08:00:00' }
const via = { SegmentQty: 2, FlightTypeID: 2 }
/**
 * The second flight comes first here, so whoever uses this also needs setPlaneInfo to sort by
 * segment.
 */
const connection = [
  trip({ ...via, SegmentNr: 2, DirectionSeqNr: 2, DepartureAirportName: '天河', TakeOffDate: '2026-06-02 12:05:00' }),
  trip({ ...via, ArrivalCityName: '武汉' }),
]

describe('flights', () => {
  test('a connection is one trip whose fares are added for each traveller, also for namesakes in another order', () => {
    // The tickets run a, b for the first flight and b, a for the second, and both travellers have
    // one name. Matching by position or by name would give the adult a child's fare; only
    // PassengerInfoID tells them apart.
    const [first, second] = legsOf({
      Passenger: [
        traveller('a', { PassengerName: '李明' }),
        traveller('b', { PassengerName: '李明', PassengerTypeCode: 'CHD' }),
      ],
      TicketTrip: connection,
      PassengerTicketNumber: [
        ticket(),
        ticket({ PassengerInfoID: 'b' }),
        ticket({ PassengerInfoID: 'b', Segments: 2 }),
        ticket({ Segments: 2 }),
      ],
      LegFee: [
        fee(),
        fee({ PassengerTypeCode: 'CHD', TicketPrice: 500 }),
        fee({ SegmentNr: 2, TicketPrice: 200 }),
        fee({ SegmentNr: 2, PassengerTypeCode: 'CHD', TicketPrice: 100 }),
      ],
    })
    // The first flight lands in 武汉, yet its leg must show 上海, the end of the whole connection.
    expect(first).toMatchObject({ SegmentNr: 1, ArrivalCityName: '上海', canShowTrip: true, showPassengerInfo: false })
    // The wait counts back from 12:05 on 2 June: 1 day, 2 hours and 5 minutes earlier is 10:00 on
    // 1 June, when the sample's first flight has to land.
    expect(second).toMatchObject({
      canShowTrip: false,
      TransitAirportName: '天河',
      TransitTime: '1天2h5m',
      Discount: '不打',
    })
    // The price is asked of the second leg but covers both flights. For the child 500 and 200 less
    // 100 is not it: the fares 500 and 100 make 600, and the other 100 comes from the fees'
    // defaults.
    expect(['ADT', 'CHD'].map((type) => second && priceOf(second, type)?.price)).toEqual([1300, 700])
  })

  // In the last case below, c2 is a connection whose flights are numbered 2 and 3 although its
  // SegmentQty is 2. Labels therefore cannot assume that the numbers of a change start at 1.
  const change = { ...via, PSOTypeID: 2, ParentID: 'P1' }
  test.each<[string, Sample['TicketTrip'], string[]]>([
    [
      'a return fare',
      [trip({ SegmentQty: 2 }), trip({ ...back, SegmentQty: 2, SegmentNr: 2, Direction: 2 })],
      ['去程', '回程'],
    ],
    ['a way back of its own', [trip({ ...back, PSOID: 'p2', MergeNr: 2 }), trip()], ['回程', '去程']],
    ['a connection', connection, ['去程', '去程中转']],
    [
      'three flights',
      [1, 2, 3].map((nr) => trip({ SegmentQty: 3, SegmentNr: nr, Direction: nr })),
      ['第 1 程', '第 2 程', '第 3 程'],
    ],
    [
      'two changes of one ticket',
      [
        trip({ ...change, PSOID: 'c1', SegmentQty: 1, FlightTypeID: 1 }),
        trip({ ...change, ...back, PSOID: 'c2', SegmentNr: 2, ArrivalCityName: '武汉' }),
        trip({ ...change, ...back, PSOID: 'c2', SegmentNr: 3, DirectionSeqNr: 2 }),
        trip({ Level: 2 }),
      ],
      ['去程', '回程', '回程中转', '去程'],
    ],
  ])('%s is headed by its ways', (_, TicketTrip, labels) => {
    // The arrow passes the leg alone; map would otherwise hand over the index as a second
    // argument.
    expect(legsOf({ TicketTrip }).map((leg) => ticketLegLabel(leg))).toEqual(labels)
  })

  test.each([
    ['issued', 11, 18, [true, false]],
    ['being made', 17, 11, [false, true]],
    ['refused', 7, 11, [false, true]],
  ])('a change that is %s and its ticket: which is current', (_, status, ticketStatus, current) => {
    const TicketTrip = [
      trip({ PSOID: 'c1', ParentID: 'P1', PSOTypeID: 2, CustomerDocStatusID: status }),
      trip({ Level: 2, CustomerDocStatusID: ticketStatus }),
    ]
    expect(legsOf({ TicketTrip }).map(({ Highlight }) => Highlight)).toEqual(current)
  })

  test('while the way back is being changed its old flight is current, and the changed way out stays so', () => {
    const change = { PSOTypeID: 2, ParentID: 'P1' }
    const TicketTrip = [
      trip({ Level: 2, SegmentQty: 2 }),
      trip({ ...change, PSOID: 'c1' }),
      trip({ ...back, ...change, PSOID: 'c2', CustomerDocStatusID: 17 }),
      trip({ ...back, Level: 2, SegmentQty: 2, SegmentNr: 2, Direction: 2 }),
    ]
    const current = legsOf({ TicketTrip }).filter(({ Highlight }) => Highlight)
    // Both flights of the ticket have the id p1, so the departure city is added to tell the way
    // out from the way back.
    expect(current.map(({ PSOID, DepartureCityName }) => PSOID + DepartureCityName)).toEqual(['p1上海', 'c1北京'])
  })

  const asked = { ParentID: 'P1', PSOID: 'c1' }
  const [wayOut, wayBack] = [{ SegmentQty: 2 }, { ...back, SegmentQty: 2, SegmentNr: 2, Direction: 2 }]
  // Each row holds the trips, the flights expected to remain and, if it is not 11, the status of
  // the order. A change counts only once it is through; until then the flight beneath it does. In
  // the chain c2, c1, p1 one change waits and the other was refused, so the result falls through
  // both to p1. Status 47 removes a flight only if another is left: p1 gives way to p2, but stays
  // when it is alone.
  test.each<[string, Sample['TicketTrip'], string[], number?]>([
    ['nothing, not even ticketed', [trip({ CustomerDocStatusID: 2 })], ['p1北京']],
    [
      'a change that is through',
      [trip({ ...asked, PSOTypeID: 2 }), trip({ Level: 2, CustomerDocStatusID: 18 })],
      ['c1北京'],
    ],
    ['a change that waits', [trip({ ...asked, PSOTypeID: 2, CustomerDocStatusID: 2 }), trip({ Level: 2 })], ['p1北京']],
    [
      'a change that is to be paid',
      [trip({ ...asked, PSOTypeID: 2, CustomerDocStatusID: 3 }), trip({ Level: 2 })],
      ['p1北京'],
    ],
    [
      'a refund under way',
      [trip({ ...asked, PSOTypeID: 4, IsRefund: true, CustomerDocStatusID: 51 }), trip({ Level: 2 })],
      ['p1北京'],
    ],
    [
      'a refund that is through',
      [
        trip({ ...asked, PSOTypeID: 4, IsRefund: true, CustomerDocStatusID: 50 }),
        trip({ Level: 2, CustomerDocStatusID: 20 }),
      ],
      [],
    ],
    [
      'a changed way back and a way out that is being changed',
      [
        trip({ ...asked, PSOTypeID: 2, CustomerDocStatusID: 13 }),
        trip({ ...wayOut, Level: 2 }),
        trip({ ...asked, ...back, PSOTypeID: 2, PSOID: 'c2' }),
        trip({ ...wayBack, Level: 2 }),
      ],
      ['p1北京', 'c2上海'],
    ],
    [
      'a refused change, and another that was asked for after it,',
      [
        trip({ ...asked, PSOTypeID: 2, CustomerDocStatusID: 2, PSOID: 'c2', ParentID: 'c1' }),
        trip({ ...asked, PSOTypeID: 2, Level: 2, CustomerDocStatusID: 7 }),
        trip({ Level: 3 }),
      ],
      ['p1北京'],
    ],
    [
      'a ticket that was kept, and gave the order its status,',
      [trip({ CustomerDocStatusID: 47 }), trip({ PSOID: 'p2' })],
      ['p2北京'],
      47,
    ],
    ['all tickets were kept', [trip({ CustomerDocStatusID: 47 })], ['p1北京'], 47],
  ])('after %s the travellers can rely on these flights', (_, TicketTrip, valid, CustomerDocStatusID = 11) => {
    const Passenger = [traveller('a'), traveller('b')]
    const sample = order({ TicketTrip, Passenger, OrderRise: { CustomerDocStatusID } })
    // Here validFlights gets one group at a time, whereas the next two tests give it the flat
    // list.
    const flights = setPlaneInfo(sample).flatMap(validFlights)
    expect(flights.map(({ PSOID, DepartureCityName }) => PSOID + DepartureCityName)).toEqual(valid)
  })

  test('the only traveller keeps a ticket and changes the way back: the order has the status of the change', () => {
    // The change appears only in the status of the order, not as a trip. The flight must stay
    // although its own 47 differs from the order's 13.
    const sample = { TicketTrip: [trip({ CustomerDocStatusID: 47 })], OrderRise: { CustomerDocStatusID: 13 } }
    expect(validFlights(legsOf(sample))).toHaveLength(1)
  })

  test.each([15, 47])('a flight that only one of two colleagues has lost (%i) counts for the other', (lost) => {
    const Passenger = [traveller(`${lost}`), traveller('11')]
    // The status doubles as the traveller's id, which ties each ticket to its traveller.
    const PassengerTicketNumber = [lost, 11].map((StatusID) => ticket({ StatusID, PassengerInfoID: `${StatusID}` }))
    const legs = legsOf({ Passenger, TicketTrip: [trip({ CustomerDocStatusID: lost })], PassengerTicketNumber })
    // The trip itself carries the lost status, so the tickets have to decide. The nested list
    // means one flight with one traveller left on it.
    expect(validFlights(legs).map(({ Passenger }) => Passenger.map(({ StatusID }) => StatusID))).toEqual([[11]])
  })

  test.each([
    ['counted for each flight', { TotalAmount: 2100, PassengerQty: 4 }, [2000, 2]],
    ['with a service fee', { TotalAmount: 2200, PassengerQty: 2, OtherFee: 50 }, [1000, 2]],
    ['with the total of both', { TotalAmount: 2100, PassengerQty: 2 }, [1000, 2]],
  ])('the fare of a connection for two, %s, is one row for two', (_, amounts, shown) => {
    // In the first case the quantity 4 is two travellers times two flights, so the row must still
    // say 2, with 2000 for each. The second flight's fee may not add a row.
    const sample = order({
      Passenger: [traveller('a'), traveller('b')],
      TicketTrip: connection,
      PassengerTicketNumber: [ticket(), ticket({ PassengerInfoID: 'b' })],
      LegFee: [fee({ FlightTypeID: 2, ...amounts }), fee({ FlightTypeID: 2, SegmentNr: 2 })],
    })
    const rows = shownFees(sample, setPlaneInfo(sample).flat())
    expect(rows.map((row) => [row.fee.TicketPrice, row.fee.PassengerQty])).toEqual([shown])
  })

  test.each([
    ['a change', 2, { TotalAmount: 1000 }, 2000],
    ['a refund', 4, { TotalAmount: -900, Tax: -50 }, 1700],
  ])('%s there and back costs what both ways do, also with a connection', (_, PSOTypeID, amounts, expected) => {
    const own = { PSOTypeID, PSOID: 'c1', ParentID: 'P1', SegmentQty: 3 }
    const followUp = [
      trip(own),
      trip({ ...own, ...back, SegmentNr: 2, Direction: 2, FlightTypeID: 2 }),
      trip({ ...own, SegmentNr: 3, Direction: 2, DirectionSeqNr: 2, FlightTypeID: 2 }),
    ]
    // All three flights carry the full amounts, but the two of the connection count once. For the
    // change that is 2 × 1000, not 3000; for the refund 2 × (900 - 50) = 1700, shown without the
    // minus sign.
    const legs = legsOf({
      TicketTrip: [...followUp, trip({ Level: 2 })],
      LegFee: [1, 2, 3].map((SegmentNr) => fee({ SegmentNr, ...amounts })),
    })
    expect(legs[0] && followUpAmount(legs[0], legs)).toBe(expected)
  })

  test('a flight without a fare has no price, not one of 0', () => {
    const [leg] = legsOf({ TicketTrip: [trip()], PassengerTicketNumber: [ticket()] })
    expect(leg && priceOf(leg, 'ADT')).toMatchObject({ price: undefined })
  })

  test.each([
    ['12:00:00', '2h'],
    ['10:00:40', ''],
    ['09:10:00', ''],
  ])('a wait from ten until %s', (end, text) => {
    // Less than a minute, or an end before the start, gives an empty text rather than "0m" or a
    // negative time.
    expect(filterTaskTime('2026-06-01 10:00:00', `2026-06-01 ${end}`)).toBe(text)
  })
})

test('the insured are named once each, with their blanks, also one whose name begins another', () => {
  const Insurance = ['被保人：张伟明', '被保人：张伟', '被保人:LI LEI\r\n', '被保人：张伟', '无'].map(
    (Content) => ({ Content, ProductName: '航意险' }) as OrderInsurance,
  )
  // A search for 张伟 in the text so far would find it inside 张伟明 and leave it out. Both kinds of
  // colon are accepted, the line break after LI LEI goes while its inner blank stays, and 无 adds
  // no name. Without the m flag, $ matches only the very end.
  expect(setInsuranceInfo(order({ Insurance }))?.Content).toMatch(/\n被保人:张伟明 张伟 LI LEI$/)
})

test('the price of a policy is not multiplied by the policies of another product', () => {
  const Insurance = ['航意险', '延误险', '航意险'].map((ProductName) => ({ ProductName }) as OrderInsurance)
  expect(setInsuranceInfo(order({ Insurance }))?.policies).toBe(2)
})

test('trains of one kind stand in the order in which they are taken', () => {
  // The train of the second kind has no SegmentNr of its own and shares number 1 with a train of
  // the first, so the kind must be compared before the number.
  const TrainTrip = [2, 3, 1].map((SegmentNr) => train({ SegmentNr }))
  const trains = setTrainInfo(order({ TrainTrip: [...TrainTrip, train({ PSOTypeID: 2 })] }))
  expect(trains.map(({ PSOTypeID, SegmentNr }) => `${PSOTypeID}/${SegmentNr}`)).toEqual(['1/1', '1/2', '1/3', '2/1'])
})

describe('a stay', () => {
  // The stay has the id p1 and its rooms P1: they are matched only if sameId ignores case.
  // Otherwise the stay would have no rooms.
  const stay = order({
    HotelRoom: [{ PSOID: 'p1', CheckInDate: '2026-06-01T14:00:00', CheckOutDate: '2026-06-04T12:00:00' } as HotelRoom],
    HotelRoomFee: ['A', 'B', 'B', 'C'].map((HotelDetailID) => ({ HotelDetailID, PSOID: 'P1' }) as HotelRoomFee),
  })

  test('has each room once, the last first', () => {
    // Without a hotel record the rooms must still come out: A, B, B, C loses the repeated night
    // and is then reversed.
    expect(setHotelInfo(stay)[0]?.HotelRoomFee.map(({ HotelDetailID }) => HotelDetailID)).toEqual(['C', 'B', 'A'])
  })

  test('can be left early from its second day until its end', () => {
    // Check-in is at 14:00 on 1 June, so leaving early starts after 14:00 on 2 June, a full day
    // later and not at midnight. It ends at check-out, 12:00 on 4 June. The middle time also needs
    // the sample order to be ticketed.
    const times = ['2026-06-01 15:00', '2026-06-02 14:01', '2026-06-04 12:01']
    expect(times.map((time) => canCheckOut(stay, momentOf(time)))).toEqual([false, true, false])
  })
})
