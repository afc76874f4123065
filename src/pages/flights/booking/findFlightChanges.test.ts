import { expect, test } from 'vitest'
import type { SalesOrderUpdateRequest } from '~/services/methods/salesOrderRequest'
import { backend, signedIn } from '../../../../tests/session'
import { findFlightChange } from './findFlightChange'

const asked = {
  OriginalSOShortNr: '270',
  ProductSalesOrders: [
    { PSORelated: { OriginalID: 'OLD' }, TicketDetails: [{ FlightNr: '5101', TakeOffDate: '2027-05-01 08:00:00' }] },
  ],
} as unknown as SalesOrderUpdateRequest

test.each<[string, object, string | undefined]>([
  ['the change', {}, '380.1'],
  ['a change from before', { CreateDate: '2027-04-01 11:59:00' }, undefined],
  ['a change to another flight', { FlightNr: '5103' }, undefined],
  ['the change of another ticket', { ParentID: 'other' }, undefined],
])('after a lost answer the order has %s', async (_, trip, found) => {
  signedIn()
  const change = { PSOID: 'new', PSOTypeID: 2, ParentID: 'old', CreateDate: '2027-04-01 12:01:00', FlightNr: '5101' }
  const Result = {
    OrderRise: {},
    TicketTrip: [{ ...change, TakeOffDate: '2027-05-01T08:00:00', ...trip }],
    PassengerTicketNumber: [{ PSOID: 'NEW', PSOShortNr: '380.1' }],
  }
  backend(() => ({ body: { Code: 0, Result } }))
  const reply = await findFlightChange(asked, Date.parse('2027-04-01T12:00:00+08:00'))
  expect(reply.ok && reply.value).toBe(found)
})
