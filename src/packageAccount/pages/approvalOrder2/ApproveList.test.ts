/*
 * Checks how TaskParts joins two lists that load independently: what is shown when one or both
 * fail, what a decision does to the order rows, and when late applications may be drawn. The fake
 * backend tells the two systems apart by the end of the method name. The tests on lateness run on
 * fake timers, since the outcome turns on the ten seconds that TaskParts is willing to wait.
 */
import { expect, test, vi } from 'vitest'
import { loadingTitle } from '~/platform/overlay'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { backend, signedIn } from '~tests/session'
import { TaskParts } from './ApproveList'

const tasks = { PendingApproveList: [{ ID: 611, DocID: 61, BusinessNoteNr: 'RN61' }] }
const orders = { SalesOrders: [{ SOShortNr: '27' }, { SOShortNr: '28' }], RowCount: 2 }

/** Opens the lists before two systems that give these answers; one without an answer is out of reach. */
function open(answers: { tasks?: object; orders?: object }) {
  signedIn()
  // The answers are looked up at each request, so a test can change them after the lists have
  // opened.
  backend(({ method }) => {
    const Result = method.endsWith('QueryPending') ? answers.tasks : answers.orders
    return Result && { body: { Code: 0, Result } }
  })
  // The constructor starts loading by itself, which is why the tests wait for the lists and never
  // call reload.
  return new TaskParts(4, new Set(['requestNote', 'order']))
}

test.each([
  ['both answer', { tasks, orders }, 1, 2, undefined],
  ['the applications do not come', { orders }, 0, 2, undefined],
  ['the orders do not come', { tasks }, 1, 0, undefined],
  ['neither comes', {}, 0, 0, '网络异常，请稍后重试'],
])('an approver sees what there is when %s', async (_, answers, noteCount, orderCount, failure) => {
  const parts = open(answers)
  await vi.waitFor(() => expect([parts.applications?.state, parts.orders?.state]).not.toContain('loading'))
  expect([parts.applications?.rows.length, parts.orders?.rows.length]).toEqual([noteCount, orderCount])
  // Orders may be drawn in all four cases, as applications that failed hold them back no longer. A
  // failure is reported only when both parts failed without rows.
  expect([parts.areOrdersNext, parts.failure]).toEqual([true, failure])
})

// An empty answer removes order 27 in any case. Without an answer the decision counts: if it
// failed, the row stays; if it was taken, the row goes.
test.each<[string, boolean, object | undefined, string]>([
  ['that failed, on an order that waits no more', false, { SalesOrders: [], RowCount: 0 }, '28'],
  ['that failed, on an order that cannot be read', false, undefined, '27,28'],
  ['that was taken, on an order that cannot be read', true, undefined, '28'],
])('the orders after a decision %s', async (_, isDecided, now, left) => {
  const answers: { tasks: object; orders?: object } = { tasks, orders }
  const parts = open(answers)
  await vi.waitFor(() => expect(parts.orders?.rows).toHaveLength(2))
  answers.orders = now
  await parts.readAgain({ SOShortNr: '27' } as ListedOrder, isDecided)
  expect(parts.orders?.rows.map(({ SOShortNr }) => SOShortNr).join()).toBe(left)
})

test('applications that come late move no order, and are there at the tap', async () => {
  vi.useFakeTimers()
  signedIn()
  backend(async ({ method }) => {
    const isLate = method.endsWith('QueryPending')
    if (isLate) await new Promise((resolve) => setTimeout(resolve, 12_000))
    return { body: { Code: 0, Result: isLate ? tasks : orders } }
  })
  const parts = new TaskParts(4, new Set(['requestNote', 'order']))
  // After 9 seconds the wait is still on, so the orders are held back but nothing counts as late
  // yet.
  await vi.advanceTimersByTimeAsync(9000)
  expect([parts.areOrdersNext, parts.areApplicationsLate]).toEqual([false, false])
  // The wait ended at 10 seconds and the applications came at 12. They still count as late at 15,
  // because only drawApplications or a reload clears the mark.
  await vi.advanceTimersByTimeAsync(6000)
  expect([parts.areOrdersNext, parts.areApplicationsLate]).toEqual([true, true])
  await parts.drawApplications()
  expect([parts.areApplicationsLate, parts.applications?.rows.length]).toEqual([false, 1])
})

test.each([
  ['come', 5000, false],
  ['take too long', 15_000, true],
])('the orders stay when applications that had failed are asked for again, and %s', async (_, delay, isLate) => {
  vi.useFakeTimers()
  signedIn()
  let isBack = false
  backend(async ({ method }) => {
    if (!method.endsWith('QueryPending')) return { body: { Code: 0, Result: orders } }
    if (!isBack) return undefined
    await new Promise((resolve) => setTimeout(resolve, delay))
    return { body: { Code: 0, Result: tasks } }
  })
  const parts = new TaskParts(4, new Set(['requestNote', 'order']))
  // This second lets the first request for applications fail, since drawApplications asks again
  // only from the failed state.
  await vi.advanceTimersByTimeAsync(1000)
  isBack = true
  void parts.drawApplications()
  // Checked before any answer can arrive: the mark is set at once, so the orders keep their place
  // during the new request.
  expect([parts.areOrdersNext, parts.areApplicationsLate, loadingTitle()]).toEqual([true, true, '加载中...'])
  await vi.advanceTimersByTimeAsync(20_000)
  // An answer after 5 seconds falls within the wait and clears the mark. One after 15 comes when
  // the wait is over, so the mark stays although the loading sign has gone.
  expect([parts.areOrdersNext, parts.areApplicationsLate, loadingTitle()]).toEqual([true, isLate, undefined])
})
