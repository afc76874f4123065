/*
 * Checks which trips of an order count as a standing change for the booking: the plain trip does,
 * and each further row spoils one condition, be it the state, the train, the kind of trip or the
 * travellers, so that nothing is found.
 */
import { expect, test } from 'vitest'
import { chosenTrain } from '~/services/trains/booking/bookings.fixture'
import { backend, signedIn } from '~tests/session'
import { findTrainChanges } from './findTrainChanges'

test.each<[string, object, string[], string[]]>([
  ['the change', {}, ['a', 'b'], ['380.1']],
  ['a change that was withdrawn', { CustomerDocStatusID: 14 }, ['a', 'b'], []],
  ['a change to another train', { TrainNr: 'G9' }, ['a', 'b'], []],
  ['the first ticket', { PSOTypeID: 1 }, ['a', 'b'], []],
  ['the change of a companion', {}, ['a'], []],
])('the order has %s', async (_, trip, holders, found) => {
  signedIn()
  // `trip` is spread last, so a row overrides the default. Both tickets carry 380.1, yet it is
  // expected once.
  const Result = {
    OrderRise: {},
    Passenger: ['a', 'b'].map((ID, place) => ({ ID, PassengerName: `旅客${place + 1}` })),
    TrainTrip: [{ PSOID: '7', PSOTypeID: 2, TrainNr: 'G1', CustomerDocStatusID: 13, ...trip }],
    TrainPassenger: holders.map((PassengerInfoID) => ({ PSOID: '7', PSOShortNr: '380.1', PassengerInfoID })),
  }
  backend(() => ({ body: { Code: 0, Result } }))
  const reply = await findTrainChanges('270', chosenTrain())
  expect(reply.ok && reply.value).toEqual(found)
})
