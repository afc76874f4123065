import { expect, test } from 'vitest'
import { chinaNow } from '~/services/core/values/dates'
import { backend, signedIn } from '~tests/session'
import { findOrder } from './findOrder'

const MINUTE = 60_000
const trip = { category: 8, travellers: ['李雷', '韩梅'], departures: ['2027-03-05T07:00:00', '2027-03-08T19:30:00'] }

const ticket = (PassengerName: string, FirstDepartureDate: string, more: object = {}) => ({
  ProductCategoryID: 8,
  CustomerDocStatusID: 2,
  FirstDepartureDate,
  PSOPassengers: [{ PassengerName }],
  ...more,
})
const tickets = ['李雷', '韩梅'].map((name) => ticket(name, '2027-03-05T07:00:00'))
const order = (more: object = {}, minutesAgo = 0) => ({
  SOShortNr: '27',
  BookerID: 'UP1',
  OrderDate: chinaNow(Date.now() - minutesAgo * MINUTE).format('YYYY-MM-DDTHH:mm:ss'),
  ProductSalesOrders: [...tickets, { ProductCategoryID: 4, PSOPassengers: [{ PassengerName: '李雷' }] }],
  ...more,
})
const holding = (...ProductSalesOrders: object[]) => order({ ProductSalesOrders })

test.each<[string, object[], boolean]>([
  ['the order of the trip', [order()], true],
  ['two of them', [order(), order({ SOShortNr: '28' })], false],
  ['one from before', [order({}, 10)], false],
  ['one of somebody else', [order({ BookerID: 'U7' })], false],
  ['one for only one of them', [holding(ticket('李雷', '2027-03-05T07:00:00'))], false],
  ['one for another flight of the day', [holding(...tickets, ticket('李雷', '2027-03-05T09:00:00'))], false],
  [
    'one for the way back alone',
    [holding(...['李雷', '韩梅'].map((name) => ticket(name, '2027-03-08T19:30:00')))],
    false,
  ],
  [
    'one that was cancelled',
    [holding(...tickets, ticket('李雷', '2027-03-05T07:00:00', { CustomerDocStatusID: 14 }))],
    false,
  ],
  ['none', [], false],
])('after a lost answer %s counts only when it is certain', async (_, SalesOrders, isFound) => {
  signedIn()
  backend(({ method }) => ({
    body: { Code: 0, Result: method.endsWith('SimTradeGet') ? { Trade: { InnerID: { ID: '5' } } } : { SalesOrders } },
  }))
  const reply = await findOrder(trip, Date.now() - 5 * MINUTE)
  expect(reply).toMatchObject({ ok: true, value: isFound ? { ID: '5', SOShortNr: '27' } : undefined })
})
