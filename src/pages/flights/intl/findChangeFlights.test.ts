/*
 * Checks how the reply to a change request becomes the flights of one leg, with the backend call
 * replaced by a spy that answers at once. The summary holds a flight of each leg and one that fits
 * no leg by its city codes.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { xServer } from '~/services/core/backend/xServer'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import { findChangeFlights } from './findChangeFlights'

const city = (cityCode: string) => ({ cityCode })
/**
 * All flights cost the same, so sorting by price leaves them in the order of the reply.
 */
const flight = (from: string, to: string) => ({
  Key: `${from}-${to}`,
  Price: 3000,
  Tax: 400,
  AgencyCode: 'LH',
  Departure: city(from),
  Arrival: city(to),
  Segment: { ClassAvail: [{ Flight: { FlightCOS: 'K' } }] },
  BerthList: [{ FQKey: 'F1', Price: 3000, ReissueAmt: 500, TicketPricing: [{ PassengerType: 'ADT' }] }],
})

test('a leg lists no flights of the other legs, and fares that say little take the rest from their flight', async () => {
  const airSummary = [flight('SHA', 'PAR'), flight('PAR', 'SHA'), flight('ORY', 'SHA')]
  vi.spyOn(xServer, 'execute').mockResolvedValue(answered({ airSummary }) as never)
  const [there, back] = [city('SHA'), city('PAR')]
  // With sequence 1 the wanted leg is PAR to SHA. SHA to PAR fits leg 0 and is dropped; ORY to SHA
  // fits neither leg and stays.
  const param = { departures: [there, back], arrivals: [back, there], departureDates: ['2026-05-01', '2026-05-09'] }
  const reply = await findChangeFlights({ sequence: 1, param } as FlightBookingHandoff, 'C1')
  const flights = reply.ok ? reply.value : []
  expect(flights.map(({ Key }) => Key)).toEqual(['PAR-SHA', 'ORY-SHA'])
  // The fare itself names no agency, class or tax: LH, K and 400 come from its flight.
  expect(flights[0]?.BerthList).toMatchObject([
    { Agency: 'LH', Cabin: 'K', Tax: 400, ReissueAmt: 500, TicketPricings: [{ PassengerType: 'ADT' }] },
  ])
})
