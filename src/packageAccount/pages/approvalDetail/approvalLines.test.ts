/*
 * Checks how linesOf splits the fees of one flight among three product orders.
 */
import { expect, test } from 'vitest'
import { fee, order, ticket, traveller, trip } from '~tests/orderSamples'
import { linesOf } from './approvalLines'

test('each line of a flight for several names what its own travellers pay', () => {
  const detail = order({
    Passenger: [traveller('a'), traveller('b'), traveller('c'), traveller('d', { PassengerTypeCode: 'CHD' })],
    TicketTrip: [trip()],
    PassengerTicketNumber: [
      ticket(),
      ticket({ PassengerInfoID: 'b' }),
      ticket({ PassengerInfoID: 'c', PSOShortNr: 'B' }),
      ticket({ PassengerInfoID: 'd', PSOShortNr: 'C' }),
    ],
    LegFee: [fee({ PassengerQty: 3, TotalAmount: 100 }), fee({ PassengerTypeCode: 'CHD', TotalAmount: 20 })],
  })
  // Three adults share 100: A covers two of them and gets 66.67, B covers one and gets 33.33. The
  // child's fee of 20 is kept apart and falls to C alone.
  expect(linesOf(detail).map(({ OrderID, TotalAmount }) => [OrderID, TotalAmount])).toEqual([
    ['A', 66.67],
    ['B', 33.33],
    ['C', 20],
  ])
})
