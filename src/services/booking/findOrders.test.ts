/*
 * Feeds `findOrders` a faked list of sales orders per case and compares the order numbers that
 * come back. Each rejected order departs from the matching one in a single respect, so every such
 * case pins one condition of the filter.
 */
import { expect, test } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { findOrders } from './findOrders'

const trip = { category: 8, travellers: ['李雷', '韩梅'], departures: ['2027-03-05T07:00:00', '2027-03-08T19:30:00'] }

const ticket = (PassengerName: string, FirstDepartureDate: string, more: object = {}) => ({
  ProductCategoryID: 8,
  CustomerDocStatusID: 2,
  FirstDepartureDate,
  PSOPassengers: [{ PassengerName }],
  ...more,
})
/**
 * Both tickets are for the outbound trip only. The order still matches, because its times need
 * only be among the planned ones and include the earliest.
 */
const tickets = ['李雷', '韩梅'].map((name) => ticket(name, '2027-03-05T07:00:00'))
/**
 * The product of category 4 names one traveller, but it is filtered out before the names are
 * compared.
 */
const order = (more: object = {}) => ({
  SOShortNr: '27',
  BookerID: 'UP1',
  ProductSalesOrders: [...tickets, { ProductCategoryID: 4, PSOPassengers: [{ PassengerName: '李雷' }] }],
  ...more,
})
const holding = (...ProductSalesOrders: object[]) => order({ ProductSalesOrders })

test.each<[string, object[], string[]]>([
  ['the order of the trip', [order()], ['27']],
  ['two of them', [order(), order({ SOShortNr: '28' })], ['27', '28']],
  ['one of somebody else', [order({ BookerID: 'U7' })], []],
  ['one for only one of them', [holding(ticket('李雷', '2027-03-05T07:00:00'))], []],
  ['one for another flight of the day', [holding(...tickets, ticket('李雷', '2027-03-05T09:00:00'))], []],
  ['one for the way back alone', [holding(...['李雷', '韩梅'].map((name) => ticket(name, '2027-03-08T19:30:00')))], []],
  [
    'one that found no seat',
    [holding(...tickets, ticket('李雷', '2027-03-05T07:00:00', { CustomerDocStatusID: 15 }))],
    [],
  ],
  ['one being given back', [holding(...tickets.map((each) => ({ ...each, CustomerDocStatusID: 13 })))], []],
])('like the trip is %s', async (_, SalesOrders, numbers) => {
  signedIn()
  backend(() => ({ body: { Code: 0, Result: { SalesOrders } } }))
  const reply = await findOrders(trip)
  // A failed reply gives false here, which equals no list, so a case that expects an empty one
  // cannot pass through a failure.
  expect(reply.ok && reply.value.map(({ SOShortNr }) => SOShortNr)).toEqual(numbers)
})
