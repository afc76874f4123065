/*
 * Runs the ticket store and NewTicket against a fake backend, and checks both the parameters that
 * are sent and the message the user gets.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { ServiceTicketStore } from '~/services/afterSales/serviceTickets/ServiceTicketStore'
import { backend, signedIn } from '~tests/session'
import { NewTicket } from './edit/NewTicket'

test('a list goes on with the filter of its first page', async () => {
  signedIn()
  // 45 rows at 20 a page make three pages, so there is still something for loadMore to ask for
  // after the first.
  const calls = backend(({ param }) => ({
    body: { Code: 0, Result: { TrafficOrders: [{ ID: param.PageCount }], RowCount: 45 } },
  }))
  const store = new ServiceTicketStore()
  await store.reload()
  // Edited between page 1 and page 2: page 2 must still go out with null, and only the reload
  // carries the 2.
  store.edit({ LatestStatusID: 2 })
  await store.trafficOrders.loadMore()
  await store.reload()
  const all = { OrderNr: null, BusinessTypeID: null, LatestStatusID: null, PageSize: 20, UserCode: 'UP1' }
  expect(calls.map(({ param }) => param)).toEqual([
    { ...all, PageCount: 1 },
    { ...all, PageCount: 2 },
    { ...all, PageCount: 1, LatestStatusID: 2 },
  ])
})

const older = { ID: 1, Remark: '太慢', BusinessTypeID: 2, OrderNr: '' }

// Both lists hold a row that equals the draft. Only ID 2 was absent before the send, so only that
// row proves that the ticket arrived.
test.each([
  ['has arrived', [older, { ...older, ID: 2 }], '提交成功'],
  ['has only an older twin', [older], '未收到结果，可能已经成功，请先查看再重试'],
])('a ticket whose answer was lost and that %s', async (_, now, said) => {
  vi.setSystemTime('2024-05-01T14:03:21+08:00')
  onTestFinished(() => void vi.useRealTimers())
  signedIn()
  let TrafficOrders = [older]
  // An Add changes what later reads return and then gives no answer, as if the ticket was stored
  // and the reply lost.
  const calls = backend(({ method }) => {
    if (!method.endsWith('Add')) return { body: { Code: 0, Result: { TrafficOrders } } }
    TrafficOrders = now
    return undefined
  })
  const showNotice = vi.fn(async () => true)
  const ticket = new NewTicket({ showNotice, navigateBack: vi.fn() })
  ticket.edit({ businessTypeID: 2, remark: '太慢' })
  await ticket.submit()
  expect(showNotice.mock.calls).toEqual([[said]])
  // The expected array has one entry, so this also fails if the ticket was sent twice.
  expect(calls.filter(({ method }) => method.endsWith('Add'))).toMatchObject([
    {
      param: {
        DueDate: '2024-05-08T14:03:21+08:00',
        ContactPerson: '李雷',
        TTOOtherInfos: [{ OrderNr: null }],
      },
    },
  ])
})
