/*
 * Runs the order store against a scripted backend and checks the queries it sends. `open` signs a
 * user in, builds the store and returns it with two helpers: `queries` picks the order queries out
 * of the recorded calls, and `loaded` waits until the shown list has settled. Store methods start
 * their loading without returning it, so the tests wait before they look at queries or act again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import type { AccountRecord } from '~/services/methods/account'
import { type Answer, type Asked, backend, person, signedIn } from '~tests/session'
import { MyOrderStore } from './MyOrderStore'

/**
 * Two months back from the frozen day, as whole days: the window that a tab asks for by itself.
 */
const recent = { StartDate: '2026-03-20T00:00:00', EndDate: '2026-05-20T23:59:59' }
const ok = (Result: object): Answer => ({ body: { Code: 0, Result } })

// Without fake timers this replaces the date alone; real timers keep running, which `vi.waitFor`
// needs for its polling.
beforeEach(() => void vi.setSystemTime('2026-05-20T10:30:00+08:00'))
afterEach(() => void vi.useRealTimers())

/** The page of a user who may see their own department D1 and D2; each query finds three orders, one on a page. */
function open(answer: (asked: Asked) => Answer | undefined = () => undefined) {
  signedIn(person({ rights: ['Order_Organization', 'Order_Custom'] }))
  const user = sessionState.record as AccountRecord
  // Listed with D2 first, so that a test can tell the user's own department being moved to the
  // front from mere input order.
  const AccessOUs = ['D2', 'D1'].map((OUCode) => ({ OUCode, ResourcePropertyID: 1 }))
  // Whatever `answer` leaves undefined gets an order page. Its one row is named after the page, S1
  // or S2, so rows of successive pages differ, and a `RowCount` of 3 leaves more to load.
  const calls = backend(
    (asked) => answer(asked) ?? ok({ RowCount: 3, SalesOrders: [{ SOShortNr: `S${asked.param?.PageCount}` }] }),
  )
  const store = new MyOrderStore({ ...user, Permission: { ...user.Permission, AccessOUs } } as AccountRecord)
  // Loading the applications or departments also reaches the backend; the method name keeps those
  // calls out of the counts.
  const queries = () => calls.filter(({ method }) => method.endsWith('OrderByConditionGet')).map(({ param }) => param)
  const loaded = () => vi.waitFor(() => expect(store.orderInfos?.state).not.toBe('loading'))
  return { store, queries, loaded }
}

// The second `selectTab` finds rows and returns early, hence one query. `NaN` matches no entry of
// `listTabs` and falls back to the first tab.
test.each([
  [0, {}],
  [1, { CustomerDocStatusID: 29, IsBookableRequestNote: true }],
  [2, { CustomerDocStatusID: 2 }],
  [3, { CustomerDocStatusID: 3 }],
  [4, { CustomerDocStatusID: 29 }],
  [Number.NaN, {}],
])('tab %s asks for its orders once', async (tab, own) => {
  const { store, queries, loaded } = open()
  store.selectTab(tab)
  await loaded()
  store.selectTab(tab)
  await loaded()
  expect(queries()).toEqual([{ BookerID: 'UP1', PageCount: 1, PageSize: 10, ...recent, PaymentMethodID: null, ...own }])
})

// The order number is trimmed and overrules the other filters, so name and product go out as null.
// Editing to S8 confirms nothing: page 2 still asks for S7. The confirmed payment method 5 differs
// from the earlier null, which empties the tab lists, so tab 2 loads again.
test('a search goes on with what was confirmed; a tab, known or new, ends it and keeps the way of paying', async () => {
  const { store, queries, loaded } = open()
  store.selectTab(2)
  await loaded()
  store.screenOrder({
    ...store.condition,
    SOShortNr: ' S7 ',
    PassengerName: '李',
    ProductCategoryID: 2,
    PaymentMethodID: 5,
  })
  await loaded()
  store.editCondition({ ...store.condition, SOShortNr: 'S8', PaymentMethodID: 1 })
  await store.orderInfos?.loadMore()
  store.selectTab(2)
  await loaded()
  const search = { BookerID: 'UP1', PageSize: 10, IsBookableRequestNote: false }
  const byNumber = { ...search, SOShortNr: 'S7', PassengerName: null, BookerName: null, ProductCategoryID: null }
  expect(queries().slice(1, 3)).toEqual([1, 2].map((PageCount) => ({ ...byNumber, PageCount })))
  expect(queries()[3]).toMatchObject({ CustomerDocStatusID: 2, PaymentMethodID: 5 })
  expect(store.condition).toMatchObject({ SOShortNr: null, ProductCategoryID: null, PaymentMethodID: 5 })
})

// The application without a number is dropped from the choices. The empty `RecordID`, which stands
// for all, is still sent, and the second page repeats the query of the first.
test.each(['RN1', ''])('the orders of the application "%s" go on with that number, without dates', async (RecordID) => {
  const { store, queries, loaded } = open(({ method }) =>
    method.endsWith('ByUserCode') ? ok({ RequestNotes: [{ RNNr: 'RN1' }, { RNNr: '' }] }) : undefined,
  )
  store.selectTab(1)
  await vi.waitFor(() => expect(store.selectorNum).toEqual(['RN1']))
  store.selectBookableRequestNote(RecordID)
  await loaded()
  await store.orderInfos?.loadMore()
  expect(queries().at(-1)).toEqual({
    BookerID: 'UP1',
    PageCount: 2,
    PageSize: 10,
    IsBookableRequestNote: true,
    RecordID,
  })
})

// The booking status comes from a second call that starts after the rows are in, so the rows must
// be awaited until it is merged. S1 is not asked about and keeps `undefined`.
test('presales learn whether they can be reserved', async () => {
  const { store } = open(({ method }) =>
    method.includes('Presale')
      ? ok({ BookingOrders: [{ SOShortNr: 'S2', Status: 1 }] })
      : ok({ RowCount: 2, SalesOrders: [{ SOShortNr: 'S1' }, { SOShortNr: 'S2', SaleModeID: 4 }] }),
  )
  store.selectTab(0)
  await vi.waitFor(() => expect(store.orderInfos?.rows.map((order) => order.BookingStatus)).toEqual([undefined, 1]))
})

// The list joins the codes without a trailing comma, while the search sends the filter's value,
// which has one. D9 is not among the user's departments and drops out; d2 matches regardless of
// case and goes out as D2. With no code left there is no list, and nothing is asked.
test.each([
  ['D1,D2,', ['D1,D2', 'D1,D2,']],
  ['D9,d2,', ['D2', 'D2,']],
  ['D9,', []],
  ['', []],
])('the address names "%s": list and search ask for %j', async (depCodes, asked) => {
  const { store, queries, loaded } = open()
  store.getCompanyOrder(depCodes)
  if (store.orderInfos) store.screenCompanyOrder(store.condition)
  await loaded()
  expect(queries().map((query) => query.BookerDepartmentCode)).toEqual(asked)
  for (const query of queries()) expect([query.BookerCompanyCode, query.BookerID]).toEqual(['C1', undefined])
})

// D3 is known to the company but not open to this user, so it is left out.
test('the filter offers each department that the user may see once, their own first', async () => {
  const Deparments = ['D3', 'D2', 'D1'].map((DepartmentCode) => ({ DepartmentCode, NameCn: `${DepartmentCode}部` }))
  const { store } = open(({ method }) => (method.endsWith('DeparmentGetList') ? ok({ Deparments }) : undefined))
  store.getCompanyOrder('D1,D2,')
  await vi.waitFor(() => expect(store.departmentInfos.map(({ label }) => label)).toEqual(['全部部门', 'D1部', 'D2部']))
})
