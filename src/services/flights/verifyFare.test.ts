/*
 * Runs `verifyFare` with a stub in place of the backend call and checks what each type of
 * passenger pays and how many flights are full. `offer` builds the fare and its two flights,
 * `sold` and `seats` build the prices and legs of the answer, and `verify` brings both together.
 * Offered prices differ from answered ones, so a result shows where it came from.
 */
import { expect, test } from 'vitest'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { answered, type Reply } from '~/services/core/backend/reply'
import type { VerifiedPrice } from '~/services/methods/flights'
import type { FareOffer } from './fareOffers'
import type { CabinFare, FlightSelection } from './flightSelection'
import { verifyFare } from './verifyFare'

const flight = (FlightNumber: string, DepartureDate: string) =>
  ({
    MarketingAirline: 'CA',
    Segment: {
      ClassAvail: [
        {
          Flight: {
            MarketingAirline: 'CA',
            FlightNumber,
            DepartureDate,
            DepartureInfo: { airportCode: 'PVG' },
            ArrivalInfo: { airportCode: 'CDG' },
            Seats: 'A',
          },
        },
      ],
    },
  }) as FlightSelection

const pricing = (PassengerType: string, price: number) => ({
  PassengerType,
  BasePrice: price,
  SourceBasePrice: price,
  Tax: 50,
  TicketFee: 0,
  Commission: 0,
})
/**
 * The two flights name different agencies on purpose. Only the last one agrees with the fare's
 * `own`, so a lookup that went by the first flight would show up as a wrong price.
 */
const offer = (...TicketPricings: object[]): FareOffer => ({
  fare: { FQKey: 'offered', AgencyRay: 'own', Price: 800, Tax: 50, FlightCOS: 'K+L', TicketPricings } as CabinFare,
  flights: [
    { ...flight('1', '2026-05-20 08:00:00'), AgencyCode: 'first' },
    { ...flight('2', '2026-05-27 09:30:00'), AgencyCode: 'own' },
  ],
})

/**
 * `Agency` and `AgencyRay` are set alike, so that one name serves both lookups: within the country
 * a price is matched by `AgencyRay`, abroad by `Agency` first.
 */
const sold = (PassengerType: string, AgencyRay: string, SalePrice: number) => ({
  PassengerType,
  Agency: AgencyRay,
  AgencyRay,
  PCC: `office ${AgencyRay}`,
  Tickets: [{ SalePrice, BasePrice: SalePrice, SourceBasePrice: SalePrice, Tax: 50, Total: SalePrice + 50, RmkCms: 5 }],
})
const seats = (number: string, DepartureDate: string, Seats: string) => ({
  Legs: [{ Airline: 'CA', FlightNumber: number, DepartureDate, Seats }],
})
const answer = (Pricings: object[] | null, Segments: object[] | null = null) =>
  answered({ FQKey: 'verified', Pricings, Segments } as unknown as VerifiedPrice)

const verify = (offered: FareOffer, reply: Reply<VerifiedPrice>, ticketType: 0 | 1) =>
  verifyFare(offered, { ticketType, officeIds: [] as string[] } as FlightSearchCondition, async () => reply)

// The last column lists the prices paid, or is undefined where the fare is refused. Within the
// country an adult price has to come from the fare's own supplier; abroad any supplier will do
// when the agency of the last flight has none. A missing child price falls back to the offered 450
// within the country, but to the adult's 810 abroad.
test.each<[string, 0 | 1, object[] | null, string[] | undefined]>([
  [
    'the supplier of the fare, wherever it stands',
    0,
    [sold('ADT', 'other', 700), sold('ADT', 'own', 810), sold('ADT', 'third', 830), sold('CHD', 'own', 400)],
    ['ADT 810', 'CHD 400'],
  ],
  ['nobody but other suppliers', 0, [sold('ADT', 'other', 810), sold('CHD', 'own', 400)], undefined],
  ['null for no prices', 0, null, undefined],
  ['null for no tickets', 0, [{ ...sold('ADT', 'own', 810), Tickets: null }], undefined],
  ['no children: they pay what was offered', 0, [sold('ADT', 'own', 810)], ['ADT 810', 'CHD 450']],
  [
    'no total',
    0,
    [{ ...sold('ADT', 'own', 810), Tickets: [{ SalePrice: 810, SourceBasePrice: 810, Tax: 50 }] }],
    undefined,
  ],
  [
    'neither fee nor fare of the source',
    0,
    [
      {
        ...sold('ADT', 'own', 810),
        Tickets: [{ SalePrice: 810, BasePrice: 810, TicketFee: null, Tax: 50, Total: 860 }],
      },
    ],
    ['ADT 810', 'CHD 450'],
  ],
  [
    'abroad the agency of the last flight, wherever it stands',
    1,
    [sold('ADT', 'first', 700), sold('ADT', 'own', 810), sold('CHD', 'first', 400), sold('CHD', 'own', 500)],
    ['ADT 810', 'CHD 500'],
  ],
  ['abroad another supplier', 1, [sold('ADT', 'other', 810), sold('CHD', 'other', 500)], ['ADT 810', 'CHD 500']],
  ['abroad no children: they pay like adults', 1, [sold('ADT', 'own', 810)], ['ADT 810', 'CHD 810']],
])('what is paid when the answer has %s', async (_, ticketType, pricings, expected) => {
  const reply = await verify(offer(pricing('ADT', 800), pricing('CHD', 450)), answer(pricings), ticketType)
  // A refused reply yields an empty list, so `first` is undefined and matches the rows that expect
  // no price.
  const [first] = reply.ok ? reply.value.flights : []
  expect(first?.Pricings?.map(({ PassengerType, SalePrice }) => `${PassengerType} ${SalePrice}`)).toEqual(expected)
  if (first) {
    // The order adds these up.
    expect(first.Pricings?.[0]).toMatchObject({ TicketFee: 0, BasePrice: 810, SourceBasePrice: 810 })
    expect(first).toMatchObject({
      AgencyCode: 'own',
      Price: 810,
      TotalPrice: 860,
      Key: 'verified',
      selectedCabin: { FQKey: 'verified' },
    })
    // The fare's cabins `K+L` are shared out among the flights in order, so the first flight gets
    // K.
    expect(first.Segment.ClassAvail[0]?.Flight.FlightCOS).toBe('K')
  }
})

// Both flights are offered with seats `A`, so a count above 0 can only come from the answer. `A`
// and `3` leave seats, while `0` and `C` count as full.
test.each([
  ['A', '3', 0],
  ['A', 'C', 1],
  ['0', 'C', 2],
])('seats left after verification: %s and %s', async (there, back, full) => {
  // These times have a "T" where the offer has a blank. They still meet, because flights are
  // matched by airline, number and time to the minute, with the "T" replaced.
  const segments = [seats('1', '2026-05-20T08:00:00', there), seats('2', '2026-05-27T09:30:00', back)]
  const reply = await verify(offer(pricing('ADT', 800)), answer([sold('ADT', 'own', 800)], segments), 1)
  // A refused reply would give false here, which equals none of the expected counts, so the test
  // fails instead of passing unnoticed.
  expect(reply.ok && reply.value.fullFlights).toBe(full)
})
