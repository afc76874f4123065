/*
 * Checks which changes findFlightChanges reports, against a stubbed backend that answers with an
 * order holding a single changed trip. Each case overrides one field of a trip that otherwise
 * matches, so a failing case points to the condition that broke.
 */
import { expect, test } from 'vitest'
import { backend, signedIn } from '../../../../tests/session'
import { changedOrder, flight } from './bookings.fixture'
import { findFlightChanges } from './findFlightChanges'

// The columns are the case name, the fields laid over the matching trip, and the numbers expected.
test.each<[string, object, string[]]>([
  ['the change', {}, ['380.1']],
  ['the change, just asked for', { CustomerDocStatusID: 13 }, ['380.1']],
  ['a change that was withdrawn', { CustomerDocStatusID: 14 }, []],
  ['a change to another flight', { FlightNr: '5103' }, []],
  ['the change of another ticket', { ParentID: 'other' }, []],
])('the order has %s', async (_, trip, found) => {
  signedIn()
  const order = changedOrder(1)
  const chosen = flight()
  const segment = chosen.Segment.ClassAvail[0]?.Flight
  const change = {
    PSOID: 'new',
    PSOTypeID: 2,
    ParentID: order.Trade.Orders[0]?.InnerID.ID,
    CustomerDocStatusID: 18,
    FlightNr: segment?.FlightNumber,
    TakeOffDate: segment?.DepartureDate,
  }
  // The ids differ in case, 'new' and 'NEW', so the cases that find '380.1' also prove that the
  // two lists are joined regardless of case.
  const Result = {
    OrderRise: {},
    TicketTrip: [{ ...change, ...trip }],
    PassengerTicketNumber: [{ PSOID: 'NEW', PSOShortNr: '380.1' }],
  }
  backend(() => ({ body: { Code: 0, Result } }))
  const reply = await findFlightChanges({ flightList: [chosen] }, order)
  // A failed reply gives false here, which equals no array, so even the cases that expect an empty
  // list need a successful reply.
  expect(reply.ok && reply.value).toEqual(found)
})
