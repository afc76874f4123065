/*
 * Builds orders from airport codes and checks the change request made from them, once within the
 * country and once abroad. `routes` shortens the posted segments to text, so that a test can
 * compare their grouping, order and dates in one go.
 */
import { expect, test } from 'vitest'
import type { FlightBookingHandoff } from './flightHandOff'
import { getAirTicketReShopReq } from './ticketReshop'

const flight = (from: string, to: string) => ({
  DepartureAirport: { AirportCode: from },
  ArrivalAirport: { AirportCode: to },
  MarketingAirline: { Code: 'MU' },
  CarrierAirline: { Code: 'FM' },
})
/**
 * Joins neighbouring stops into flights: SHA, CAN, PEK become SHA-CAN and CAN-PEK. `place` counts
 * from the second stop but indexes the full list, so it points at the stop before.
 */
const segment = (...stops: string[]) => ({ Flights: stops.slice(1).map((to, place) => flight(stops[place] ?? '', to)) })
const order = (id: string, Name: string, ...Segments: object[]) => ({
  InnerID: { ID: id },
  Passengers: [
    { Name, Type: 'ADT', PassengerCode: 'P1' },
    { Name: 'LEE', Type: 'ADT' },
  ],
  Ticket: { PNR: 'ABC123', Segments },
})

const booking = (ticketType: 0 | 1, sequence: number, Trade: object) =>
  ({
    sequence,
    param: { ticketType, departureDates: ['2026-05-01', '2026-05-09'] },
    orderDetail: { Trade },
  }) as FlightBookingHandoff

/** Sums up the posted segments: "SHA-CAN-PEK 05-01" for each. */
const routes = ({ Segments }: ReturnType<typeof getAirTicketReShopReq>) =>
  Segments.map(
    ({ Legs, ChangeDepartureDate }) =>
      `${[Legs[0]?.Departure, ...Legs.map(({ Arrival }) => Arrival)].join('-')} ${ChangeDepartureDate?.slice(5)}`,
  )

test('the tickets of a domestic order: two travellers on one flight ask once, for the day of the leg', () => {
  const there = segment('SHA', 'CAN', 'PEK')
  // Both orders hold the same segment, which has to collapse into one. Sequence 1 picks the second
  // order, hence its ID, its first passenger and the second date.
  const Orders = [order('1', '张三', there), order('2', '欧阳/娜娜', there)]
  const request = getAirTicketReShopReq(booking(0, 1, { Orders, IsInvoluntary: false }), 'C1', true)
  expect(routes(request)).toEqual(['SHA-CAN-PEK 05-09'])
  expect(request).toMatchObject({
    Type: 'B',
    IsInvoluntary: true,
    OnlyDirectFlight: true,
    Passengers: [{ FamilyName: '欧阳', FirstName: '娜娜' }],
    User: { UserCode: 'P1' },
  })
  expect(request.Segments[0]?.Legs[0]?.FlightID).toBe('2')
})

test('a ticket abroad: each flight on the day of its own leg, in the ticket’s order whichever leg is asked', () => {
  // A single order holds both legs, so sequence 1 finds no order of its own and falls back to this
  // one. Dates go by segment: both flights of the first get 05-01, the return 05-09.
  const Orders = [order('1', '张三', segment('SHA', 'DOH', 'PAR'), segment('PAR', 'SHA'))]
  const request = getAirTicketReShopReq(booking(1, 1, { Orders, IsInvoluntary: false }), 'C1')
  expect(routes(request)).toEqual(['SHA-DOH 05-01', 'DOH-PAR 05-01', 'PAR-SHA 05-09'])
  expect(request).toMatchObject({
    Type: 'A',
    IsInvoluntary: false,
    Passengers: [
      { FamilyName: '张', FirstName: '三' },
      { FamilyName: 'LEE', FirstName: '' },
    ],
  })
  expect(request).not.toHaveProperty('User')
})
