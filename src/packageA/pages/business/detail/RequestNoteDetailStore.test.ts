/*
 * Runs the detail store against a faked backend and checks who may cancel or decide, what a
 * cancellation sends, and what stays on display when an answer is missing. `loaded` signs in,
 * answers by method name and hands back the store after its first read, together with the recorded
 * calls. Some tests call `backend` again afterwards, so that later requests meet other answers
 * than the first read did. A cancellation is started without awaiting it, because its promise
 * waits for the click on the dialog that follows.
 */
import { autorun } from 'mobx'
import { expect, onTestFinished, test } from 'vitest'
import type { RequestNote } from '~/services/methods/applications'
import { backend, signedIn } from '~tests/session'
import { RequestNoteDetailStore } from './RequestNoteDetailStore'

const ORDERS = 'QelApi.Tundral.QelSalesOrderByConditionGet'
const WRITE = 'QelApi.Qel.Cost.RequestNoteCUD'

const note = { ID: 61, RNNr: 'RN61', UserCode: 'UP1', StatusID: 2, StatusName: '审批中' } as RequestNote

/** The application as its page has read it, with the given number of orders under it. */
async function loaded(fields: Partial<RequestNote> = {}, orders: number | 'unread' = 0, refusal?: string) {
  signedIn()
  const calls = backend(({ method }) => {
    if (method === ORDERS) {
      // Returning nothing plays a request without an answer. A refusal is different: it has a
      // body, with a negative Code and a message.
      if (orders === 'unread') return undefined
      const SalesOrders = Array.from({ length: orders }, (_, index) => ({ SOShortNr: String(index) }))
      return { body: { Code: 0, Result: { SalesOrders, RowCount: orders } } }
    }
    if (method === WRITE) return { body: refusal ? { Code: -1, Msg: refusal } : { Code: 0, Result: { ID: 61 } } }
    return {
      body: {
        Code: 0,
        Result: { RequestNote: { ...note, ...fields }, Flows: [], OperableState: { AllowApprove: true } },
      },
    }
  })
  const store = new RequestNoteDetailStore('61')
  await store.load()
  // Counts when it is called, so requests made after loading are included.
  const count = (method: string) => calls.filter((call) => call.method === method).length
  return { store, count, calls }
}

test.each<[string, Partial<RequestNote>, number | 'unread', boolean]>([
  ['its owner, without orders', {}, 0, true],
  ['its owner, once something was booked', {}, 1, false],
  ['its owner, when the orders cannot be read', {}, 'unread', false],
  ['its owner, when it came from another system', { SourceRNNr: 'X1' }, 0, false],
  ['its owner, when it is cancelled', { StatusID: 12 }, 0, false],
  ['somebody else', { UserCode: 'U7' }, 0, false],
])('an application is cancelled by %s', async (_, fields, orders, canCancel) => {
  const { store } = await loaded(fields, orders)
  expect(store.canCancel).toBe(canCancel)
  // The backend allows approval in all these cases, so ownership alone decides: UP1 is the
  // signed-in owner and may not, U7 makes the user somebody else, who may.
  expect(store.canDecide).toBe(fields.UserCode === 'U7')
})

test('without a number the orders are not asked for: they would be the user’s others', async () => {
  const { store, count } = await loaded({ RNNr: undefined })
  expect(count(ORDERS)).toBe(0)
  expect(store.canCancel).toBe(true)
})

test('a refused cancellation says why and leaves the application as it was', async () => {
  const { store, count } = await loaded({}, 0, '该申请单下已有订单，不能取消')
  const cancelled = store.cancel()
  document.querySelector<HTMLButtonElement>('dialog button:last-child')?.click()
  await cancelled
  expect(document.querySelector('dialog')?.textContent).toContain('已有订单')
  expect(store.detail?.StatusName).toBe('审批中')
  expect(count(WRITE)).toBe(1)
  // Closes the refusal, since the other tests look for their buttons in whatever dialog is in the
  // document.
  document.querySelector<HTMLButtonElement>('dialog button')?.click()
})

test('a cancellation whose answer was lost has worked when the application is cancelled', async () => {
  const { store } = await loaded()
  // The write now gets no answer while the application reads as cancelled, so success can be
  // learnt only by reading it again.
  backend(({ method }) =>
    method === WRITE ? undefined : { body: { Code: 0, Result: { RequestNote: { ...note, StatusID: 12 } } } },
  )
  const cancelled = store.cancel()
  ;[...document.querySelectorAll<HTMLButtonElement>('dialog button')].at(-1)?.click()
  await cancelled
  expect([store.detail?.StatusID, document.querySelector('dialog')?.textContent]).toEqual([12, undefined])
})

test('a cancellation sends the budget lines back, and a list that was null as an empty one', async () => {
  // The cast lets a null list through, which the type does not allow but the test needs.
  const fields = { ExpenseCategoryDetails: [{ Amount: 300 }], RequestNoteJourneys: null }
  const { store, calls } = await loaded(fields as unknown as RequestNote)
  const cancelled = store.cancel()
  ;[...document.querySelectorAll<HTMLButtonElement>('dialog button')].at(-1)?.click()
  await cancelled
  expect(calls.find(({ method }) => method === WRITE)?.param).toMatchObject({
    StatusID: 12,
    Action: 2,
    RNExpenseCategoryDetails: [{ Amount: 300, Action: 0 }],
    RequestNoteJourneys: [],
  })
})

test('read again without an answer it stays, unless it was decided on', async () => {
  const { store } = await loaded({ UserCode: 'U7' })
  // MobX caches a computed value only while something observes it. Without this autorun `detail`
  // would be worked out anew at each access, and the comparison by content could not keep the old
  // object.
  onTestFinished(autorun(() => store.detail))
  const { detail } = store
  await store.load()
  // The page keeps the ticked travellers only as long as the record is the same object.
  expect(store.detail).toBe(detail)
  // From here nothing is answered. A plain `load` keeps the old record, whereas `readChanged`
  // clears it first and is left with the error message alone.
  backend(() => undefined)
  await store.load()
  expect(store.canDecide).toBe(true)
  await store.readChanged()
  expect([store.detail, store.canDecide, store.record.message]).toEqual([undefined, false, '网络异常，请稍后重试'])
})
