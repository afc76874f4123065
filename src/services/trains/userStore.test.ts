/*
 * Checks how a user is signed in, handed to the next page and used to fetch railway accounts and
 * orders, with the backend's answers set by `answer`. Before each test a store signs in with the
 * token "first", which also leaves the user in the hand-off storage. A second `UserStore` plays
 * the next page: it shares no memory with the first and knows only what `restore` reads. Calling
 * `answer` again within a test changes what later requests get.
 */
import { beforeEach, expect, test } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { UserStore } from './userStore'

/**
 * Keyed by the last part of the method path. Several entries carry something that the store has to
 * drop or pass over: the right `Payment_Now`, the older railway account and the platform password.
 */
const results: Record<string, unknown> = {
  QueryAccessToken: { User: { UserCode: 'UP1', CompanyCode: 'C1' } },
  SysTravelReasonGetList: { Reasons: [{ ID: 4, ReasonContent: '拜访客户' }] },
  SysPolicyReasonGetList: { Reasons: null },
  AccessPermissionByRoleIDGet: { DataList: [{ PropKey: 'Payment_Now' }, { PropKey: 'BookingFor_Custom' }] },
  AccountGetList: { Accounts: [{ AccountNo: 'UP1', PlatformAcounts: [{ AccountNr: 'old' }, { AccountNr: 'new' }] }] },
  SimTradeGet: {
    Trade: { Orders: [{ OrderType: 3, PlatformInfo: { PlatformUserName: 'li', PlatformPassword: 'secret' } }] },
  },
}

/** The backend's answers by method. Null stands for a lost answer, false for a refusal. */
const answer = (changes: Record<string, unknown> = {}) =>
  backend(({ method }) => {
    // "QelApi.CRM.QueryAccessToken" looks up `QueryAccessToken`. The changes are spread last and
    // so win over the defaults.
    const Result = { ...results, ...changes }[method.split('.').at(-1) ?? '']
    // Null has to be told apart before the truth test, or a lost answer would turn into a refusal.
    // An empty object counts as success with nothing in it, and a method without an entry is
    // refused.
    return Result === null ? undefined : { body: Result ? { Code: 0, Result } : { Code: 1, Msg: '拒绝' } }
  })

let store: UserStore
beforeEach(async () => {
  signedIn()
  answer()
  store = new UserStore()
  await store.tokenLogin('first')
})

// `toMatchObject` compares the length of arrays too, so the single entry in `Permissions` proves
// that the other right was filtered out.
test('the user reaches the next page with their reasons and rights', async () => {
  const custom = { ID: 0, ReasonContent: '自定义', Content: '' }
  expect(await new UserStore().restore()).toMatchObject({
    token: 'first',
    reasons: [{ ID: 4 }, custom],
    policys: [custom],
    Permissions: [{ PropKey: 'BookingFor_Custom' }],
  })
})

// The last column tells whether the sign-in succeeds. A token without a matching user ends it,
// whereas reasons and rights are read through `aside`, and losing them leaves the user signed in.
test.each<[string, Record<string, unknown>, boolean]>([
  ['a token that has run out', { QueryAccessToken: {} }, false],
  ["somebody else's token", { QueryAccessToken: { User: { UserCode: 'UP2' } } }, false],
  ['a lost list of reasons', { SysPolicyReasonGetList: null }, true],
  ['refused rights', { AccessPermissionByRoleIDGet: false }, true],
])('after %s somebody is signed in: %s', async (_, changes, isIn) => {
  answer(changes)
  expect((await store.tokenLogin('second')).ok).toBe(isIn)
  const token = isIn ? 'second' : undefined
  // After a failure the earlier user "first" must be gone as well, both from this store and from
  // the storage.
  expect([store.userInfo?.token, (await new UserStore().restore())?.token]).toEqual([token, token])
})

test('a user whose code is written in other letter case reaches the next page, too, with the railway account', async () => {
  answer({ QueryAccessToken: { User: { UserCode: 'up1', CompanyCode: 'C1' } } })
  await store.tokenLogin('second')
  const next = new UserStore()
  expect(await next.restore()).toMatchObject({ token: 'second' })
  expect(await next.getUserItems12306()).toMatchObject({ value: { AccountNr: 'new' } })
})

test('the railway account is the one saved last; none is not the same as unknown', async () => {
  answer({ AccountGetList: null })
  expect((await store.getUserItems12306()).ok).toBe(false)
  answer({ AccountGetList: { Accounts: null } })
  expect(await store.getUserItems12306()).toMatchObject({ value: null })
  // The null found before was not remembered, so this store asks again; the account found now is
  // kept, and two reads make one call.
  const calls = answer()
  await store.getUserItems12306()
  expect(await store.getUserItems12306()).toMatchObject({ value: { AccountNr: 'new' } })
  expect(calls).toHaveLength(1)
})

test('the order to change comes without its password, and only when it has a train', async () => {
  // The default order lists no passengers, so none matches "a" and the first train order is taken.
  const changed = await store.getTrainChangeOrder('SO1', 'a')
  expect(changed).toMatchObject({ ok: true, value: { order: { PlatformInfo: { PlatformUserName: 'li' } } } })
  expect(JSON.stringify(changed)).not.toContain('secret')
  const holding = (...ids: string[]) => ({ OrderType: 3, OrderID: ids.join(), Passengers: ids.map((ID) => ({ ID })) })
  // The order of B and C comes first but lacks "a"; the second is chosen, as ids match whatever
  // their letter case.
  answer({ SimTradeGet: { Trade: { Orders: [holding('B', 'C'), holding('A')] } } })
  expect(await store.getTrainChangeOrder('SO1', 'a')).toMatchObject({ value: { order: { OrderID: 'A' } } })
  answer({ SimTradeGet: { Trade: { Orders: [{ OrderType: 8 }] } } })
  expect(await store.getTrainChangeOrder('SO2', 'a')).toMatchObject({ ok: false, message: '是否改签?获取订单失败' })
})
