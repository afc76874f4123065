import { expect, test } from 'vitest'
import { chosenTrain } from '~/services/trains/booking/bookings.fixture'
import { backend, signedIn } from '~tests/session'
import { findTrainChange } from './findTrainChange'

test.each<[string, object, string[], string | undefined]>([
  ['the change', {}, ['a', 'b'], '380.1'],
  ['a change from before', { CreateDate: '2027-04-01 11:59:00' }, ['a', 'b'], undefined],
  ['a change to another train', { TrainNr: 'G9' }, ['a', 'b'], undefined],
  ['the first ticket', { PSOTypeID: 1 }, ['a', 'b'], undefined],
  ['the change of a companion', {}, ['a'], undefined],
])('after a lost answer the order has %s', async (_, trip, holders, found) => {
  signedIn()
  const Result = {
    OrderRise: {},
    Passenger: ['a', 'b'].map((ID, place) => ({ ID, PassengerName: `旅客${place + 1}` })),
    TrainTrip: [{ PSOID: '7', PSOTypeID: 2, TrainNr: 'G1', CreateDate: '2027-04-01 12:01:00', ...trip }],
    TrainPassenger: holders.map((PassengerInfoID) => ({ PSOID: '7', PSOShortNr: '380.1', PassengerInfoID })),
  }
  backend(() => ({ body: { Code: 0, Result } }))
  const reply = await findTrainChange('270', chosenTrain(), Date.parse('2027-04-01T12:00:00+08:00'))
  expect(reply.ok && reply.value).toBe(found)
})
