/*
 * Checks the store behind the last page before a train order: the ways of paying it offers and
 * presets, what keeps an order from being sent, and when the approval is asked for. Each test
 * starts with `opened`, which signs somebody in, answers the backend from a list of accounts,
 * builds the store and waits for its first load. The tests then read the state of the store, or
 * count the recorded calls by their method names.
 */
import { expect, test, vi } from 'vitest'
import { showNotice } from '~/platform/dialog'
import { chosenTrain, seat, trainUser } from '~/services/trains/booking/bookings.fixture'
import { noAlternates } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { backend, person, signedIn } from '~tests/session'
import { TrainComfirmStore } from './TrainComfirmStore'

vi.mock('~/platform/dialog')

const account = (AccountTypeID: number, AvailableBalance: number | string) => ({ AccountTypeID, AvailableBalance })
/**
 * The two accounts of type 2 are added up: 3000 and 2000 give the 5000 shown for monthly payment.
 * The 80 of type 1 is the balance of the cash account.
 */
const accounts = [account(1, 80), account(2, 3000), account(2, 2000)]
const allWays = ['Payment_Now', 'Payment_Month', 'Payment_Balance']

/**
 * `undefined` for the accounts leaves that call without an answer, so the ways of paying never
 * load. An empty list is a proper answer whose result is null.
 */
async function opened(rights: string[], LedgerAccountCashs: object[] | undefined, more: Partial<ChosenTrain> = {}) {
  const user = signedIn(person({ rights }))
  const calls = backend(({ method }) => {
    if (!method.endsWith('LedgerAccountCashGet')) return { body: { Code: 0, Result: {} } }
    return (
      LedgerAccountCashs && { body: { Code: 0, Result: LedgerAccountCashs.length > 0 ? { LedgerAccountCashs } : null } }
    )
  })
  const permission = rights.map((SysKey) => ({ SysKey, ResourcePropertyID: 1 }))
  const store = new TrainComfirmStore(chosenTrain(more), { ...trainUser, permission }, user)
  await store.fetch()
  return { store, calls }
}

// The last column is the preset pair. A balance that is no number hides the whole sum, and without
// a cash account its row is left out.
test.each<[string[], object[], Partial<ChosenTrain>, string[], string]>([
  [allWays, accounts, {}, ['现金账户(账户余额：￥80)', '月结(企业额度剩余：￥5000)', '现付'], '5/11'],
  [['Payment_Month', 'NoQueryBalanceAmount'], accounts, {}, ['月结(企业额度剩余：￥*****)'], '5/11'],
  [['Payment_Month'], [account(2, '***'), account(2, 1)], {}, ['月结(企业额度剩余：￥****)'], '5/11'],
  [['Payment_Now', 'Payment_Balance'], accounts, {}, ['现金账户(账户余额：￥80)', '现付'], '1/8'],
  [['Payment_Balance'], [account(2, 1)], {}, [], '1/11'],
  [allWays, [], {}, ['月结(企业额度剩余：￥0)', '现付'], '5/11'],
  [allWays, accounts, { isPrivate: true }, ['现付'], '1/11'],
])('the ways of paying of somebody with %j', async (rights, ledgers, booking, rows, pair) => {
  const { store } = await opened(rights, ledgers, booking)
  expect(store.ledgers.value?.options.map(({ name, text = '' }) => name + text)).toEqual(rows)
  // The ids are joined in the order in which the object holds them.
  expect(Object.values(store.payment).join('/')).toBe(pair)
})

// The first case stops at the missing accounts. The others have them, so it is the preparation of
// the order that refuses. The insurance query gets an empty result, which holds no rate.
test.each<[string, object[] | undefined, Partial<ChosenTrain>, RegExp]>([
  ['the accounts of the company', undefined, {}, /^支付方式尚未加载/],
  ['a railway account', accounts, { isPrivate: true, items: seat({ flag: 3 }) }, /^尚未登录12306账号/],
  [
    'the rate of the insurance',
    accounts,
    { isPrivate: true, configures: [{ ProductConfigure: { Train: { IfProductChecked: true } as never } }] },
    /^保险费率获取失败/,
  ],
  [
    'a day on which the train is still to leave',
    accounts,
    {
      isPrivate: true,
      preData: true,
      reservationAlternateData: { ...noAlternates, selectedTravelTime: ['2026-01-01'] },
    },
    /已过/,
  ],
])('without %s nothing is ordered, and the page says why', async (_, ledgers, booking, reason) => {
  const { store, calls } = await opened(allWays, ledgers, booking)
  await store.handleSubmit()
  expect(vi.mocked(showNotice).mock.lastCall?.[0]).toMatch(reason)
  // A notice alone would not prove that nothing was sent.
  expect(calls.filter(({ method }) => method.endsWith('AddAutoFlow'))).toEqual([])
})

test.each([{ isPrivate: true }, { isAccompanyingLeader: true }])('%j never needs an approval', async (booking) => {
  const { store, calls } = await opened(allWays, accounts, booking)
  // `setPayment` starts an approval without waiting for it; the call below gives the test one to
  // await.
  store.setPayment({ PaymentMethodID: 1, SettlementTypeID: 11 })
  await store.confirmation.tryApproval()
  expect(store.confirmation.approval?.CustomerApproveStatusID).toBe(0)
  expect(calls.filter(({ method }) => method.includes('Approve'))).toEqual([])
})

// In the last row no cash account comes back. The payment assumed before the load no longer holds,
// so the approval is asked for a second time.
test.each<[string[], object[] | undefined, number]>([
  [allWays, undefined, 1],
  [allWays, accounts, 1],
  [['Payment_Balance'], [account(2, 1)], 2],
])(
  'for %j the approval is asked beside the accounts, and again where they change the payment',
  async (rights, ledgers, times) => {
    const { calls } = await opened(rights, ledgers)
    expect(calls.filter(({ method }) => method.endsWith('CusApproveUserByUserCode'))).toHaveLength(times)
  },
)
