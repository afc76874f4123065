/*
 * Drives TicketIssue with replaced outside calls and a fake clock. The tables cover what the page
 * offers in each state of an order and how it behaves when a request is accepted, refused or gets
 * no answer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { unknownOutcome } from '~/services/core/async/lookFor'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import type { OrderRise, SalesOrderDetail } from '~/services/methods/orders'
import { TicketIssue } from './TicketIssue'

// The clock stands ten minutes before the default time limit below, which is where the 600 seconds
// come from.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-06T12:00:00+08:00') }))
afterEach(() => void vi.useRealTimers())

/**
 * Unless told otherwise, the order belongs to the account U1, has its seat confirmed and is not
 * paid by the traveller.
 */
const detail = (fields: Partial<OrderRise> = {}): Reply<SalesOrderDetail> =>
  answered({
    OrderRise: {
      BookerID: 'U1',
      CustomerDocStatusID: 23,
      PaymentMethodID: 5,
      TicketTimeLimit: '2026-05-06 12:10:00',
      ...fields,
    },
  } as SalesOrderDetail)

async function open(fields?: Partial<OrderRise>, holdsSeats = false) {
  const use = {
    getOrder: vi.fn(async () => detail(fields)),
    readSupplierOrder: async () => answered({ holdsSeats, tickets: [] }),
    issue: vi.fn(async (): Promise<Reply<null>> => answered(null)),
    cancel: vi.fn(),
    paymentEvent: vi.fn(),
    showModal: vi.fn(),
    showToast: vi.fn(),
  }
  const page = new TicketIssue('27', 'U1', use)
  page.getOrderInfo()
  // Advancing by nothing lets the pending promises finish without reaching the next load after
  // five seconds.
  await vi.advanceTimersByTimeAsync(0)
  return { page, use }
}

// The columns are the order's fields, whether the supplier holds seats, the getters that must be
// true and the seconds left. The colleague's order keeps its 600 seconds although nothing is
// offered, because the countdown does not depend on who is looking.
test.each<[string, Partial<OrderRise>, boolean, string[], number]>([
  ['a held seat', {}, true, ['showCancel', 'canIssue'], 600],
  ['a time limit that has passed', { TicketTimeLimit: '2026-05-06 11:00:00' }, true, ['showCancel', 'canIssue'], 0],
  ['a seat of which only the supplier knows', { CustomerDocStatusID: 21 }, true, ['canIssue'], 0],
  ['a cancelled order whose seat is still held', { CustomerDocStatusID: 14 }, true, ['isOver'], 0],
  ['a place in the queue', { CustomerDocStatusID: 22, IsAllowClose: true }, false, ['showCancel'], 0],
  ['a place in the queue that has to be kept', { CustomerDocStatusID: 22, IsAllowClose: false }, false, [], 0],
  ['no seat', { CustomerDocStatusID: 15 }, false, ['showCancel', 'isOver'], 0],
  [
    'a traveller who pays',
    { PaymentMethodID: 1, SettlementTypeID: 11, IsPayable: true },
    true,
    ['showCancel', 'canPay'],
    0,
  ],
  ["a colleague's order", { BookerID: 'U2', IsPayable: true }, true, [], 600],
])('what is offered for %s', async (_, fields, holdsSeats, offered, seconds) => {
  const { page } = await open(fields, holdsSeats)
  expect((['showCancel', 'canIssue', 'canPay', 'isOver'] as const).filter((name) => page[name])).toEqual(offered)
  expect(page.timerData).toBe(seconds)
})

const issued = '申请出票成功,请等待出票'
const lost = unknownOutcome.message

// After the name come the reply to the request, what loading the order then gives, the toast, and
// the lock right after and five seconds later. In the last row nothing can be loaded at first, so
// the lock holds until a load succeeds.
test.each<[string, Reply<null>, Reply<SalesOrderDetail>, string, boolean, boolean]>([
  ['accepted', answered(null), detail(), issued, true, true],
  ['refused', refused('余额不足'), detail(), '余额不足', false, false],
  ['lost on its way', unreachable, detail(), lost, false, false],
  ['answered too late', unreachable, detail({ CustomerDocStatusID: 26 }), issued, true, true],
  ['lost with all that follows', unreachable, unreachable, lost, true, false],
])('a request to issue that is %s', async (_, reply, now, said, isLockedAtFirst, isLockedAfterLoad) => {
  const { page, use } = await open()
  use.issue.mockResolvedValue(reply)
  use.getOrder.mockResolvedValue(now)
  await page.confirmTicket()
  await vi.advanceTimersByTimeAsync(0)
  expect(use.showToast.mock.calls).toEqual([[{ title: said }]])
  expect(page.isLock).toBe(isLockedAtFirst)
  // From here the order loads with a confirmed seat again: that frees an unknown request but must
  // not free an accepted one.
  use.getOrder.mockResolvedValue(detail())
  await vi.advanceTimersByTimeAsync(5000)
  expect(page.isLock).toBe(isLockedAfterLoad)
})

// The cancellation gets no answer, so the order's own status decides: 14 counts as cancelled, 23
// leaves the outcome open.
test.each([
  [14, '取消成功'],
  [23, lost],
])('after a cancellation without an answer an order with status %i says %s', async (CustomerDocStatusID, said) => {
  const { page, use } = await open()
  use.showModal.mockResolvedValue(true)
  use.cancel.mockResolvedValue(unreachable)
  use.getOrder.mockResolvedValue(detail({ CustomerDocStatusID }))
  await page.cancelTicket()
  expect(use.showToast.mock.calls).toEqual([[{ title: said }]])
})

test('the bar waits at 90, and nothing is asked once the ticket is issued', async () => {
  const { page, use } = await open({ CustomerDocStatusID: 1 })
  // Starting at 10 and gaining at least 2 every two seconds, the bar needs at most 80 seconds to
  // reach 90.
  await vi.advanceTimersByTimeAsync(100_000)
  expect(page.progressPercent).toBe(90)
  use.getOrder.mockClear().mockResolvedValue(detail({ CustomerDocStatusID: 11 }))
  await vi.advanceTimersByTimeAsync(60_000)
  // Status 11 ends the following, so a whole minute brings one load only.
  expect(use.getOrder).toHaveBeenCalledOnce()
})
