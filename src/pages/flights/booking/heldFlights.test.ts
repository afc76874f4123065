/*
 * Checks the price, tax and total that heldFlights works out for old tickets, whether the
 * travellers are spread over several order lines or share one. The fixtures vary only in order
 * type, flight number and expenses, which are what these sums depend on here.
 */
import { expect, test } from 'vitest'
import type { ChangedOrder } from '~/services/flights/flightHandOff'
import { heldFlights } from './heldFlights'

/**
 * Departure time and airline are fixed, so two lines with the same FlightNumber count as one
 * flight and their costs are merged.
 */
const line = (OrderType: 8 | 9, FlightNumber: string, ...Expenses: object[]) => ({
  OrderType,
  Ticket: {
    Expenses,
    Segments: [
      {
        Flights: [
          {
            DepartureTime: '2026-05-20 08:00:00',
            MarketingAirline: { Code: 'MU' },
            FlightNumber,
            DepartureAirport: { AirportCode: 'SHA' },
            ArrivalAirport: { AirportCode: 'PEK' },
          },
        ],
      },
    ],
  },
})
/**
 * The total is 820 a head although price and tax make 810. The gap of 10 shows which way a total
 * was reached.
 */
const paid = (PassengerQty: number) => ({ TicketPrice: 720, Tax: 90, TotalAmount: 820 * PassengerQty, PassengerQty })

// Two travellers within the country give 1640, taken from TotalAmount; abroad they give 1620,
// which is 1440 plus 180. Without expenses all three amounts are NaN, which toEqual treats as
// equal to NaN.
test.each([
  ['travellers with a line each', [line(8, 'MU5101', paid(1)), line(8, 'MU5101', paid(1))], [[1440, 180, 1640]]],
  ['travellers of one line', [line(8, 'MU5101', paid(2))], [[1440, 180, 1640]]],
  [
    'two flights',
    [line(8, 'MU5101', paid(1)), line(8, 'MU5102', paid(1))],
    [
      [720, 90, 820],
      [720, 90, 820],
    ],
  ],
  ['a ticket abroad', [line(9, 'MU553', paid(2))], [[1440, 180, 1620]]],
  ['a ticket that does not say its price', [line(8, 'MU5101')], [[Number.NaN, Number.NaN, Number.NaN]]],
])('old flights show what all their tickets have cost: %s', (_, Orders, expected) => {
  const flights = heldFlights({ Trade: { Orders } } as unknown as ChangedOrder)
  expect(flights.map(({ Price, Tax, TotalPrice }) => [Price, Tax, TotalPrice])).toEqual(expected)
})
