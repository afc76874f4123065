/*
 * Checks which coupons an order ends up taking and what activating a code tells the user. Most
 * tests build a store through one helper whose backend calls and notice are mocks, load the list,
 * tap or activate, then read the codes of the chosen coupons. The last test sends through the real
 * activation call over a mocked backend instead. Loading comes before any look at the choice,
 * since chosen coupons are filtered out of the loaded rows.
 */
import { expect, test, vi } from 'vitest'
import { unknownOutcome } from '~/services/core/async/lookFor'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { activateCoupon, type CouponKind, type CouponRecord } from '~/services/coupons/coupons'
import type { CouponActivation } from '~/services/methods/payments'
import { backend } from '~tests/session'
import { CouponStore } from './CouponStore'

const coupon = (CcpCode: string): CouponRecord => ({ CcpCode, PlanName: '立减券', CcpAmounts: 20 })
const product = { productcategoryid: 8 }

/**
 * Returns the mocks beside the store, so that a test can count calls or change a reply later. The
 * loaded list is A, B and C whatever the kind. Unless a test passes a reply, an activation finds
 * the backend unreachable.
 */
function open(kind: CouponKind, chosen: string[], activation: Reply<CouponActivation> = unreachable) {
  const use = {
    orderCoupons: vi.fn(async (): Promise<Reply<CouponRecord[]>> => answered(['A', 'B', 'C'].map(coupon))),
    activateCoupon: vi.fn(async () => activation),
    showNotice: vi.fn(async (_: string) => true),
  }
  return { use, choice: new CouponStore(kind, product, chosen.map(coupon), use) }
}
/**
 * Gives the codes in the order of the loaded rows, not in the order of the taps.
 */
const codes = (choice: CouponStore) => choice.chosen.map(({ CcpCode }) => CcpCode)

// Each row holds the kind, the codes the order had, the taps and the codes expected. A discount
// tap replaces the former tick, and tapping the ticked one leaves none. Cash coupons add up: C,
// then taps on A, B and A, tick C and B, which read as B, C in list order.
test.each<[CouponKind, string[], string[], string[]]>([
  ['discount', ['B'], [], ['B']],
  ['discount', ['B'], ['C'], ['C']],
  ['discount', ['B'], ['B'], []],
  ['cash', ['C'], ['A', 'B', 'A'], ['B', 'C']],
  // No longer good for this order.
  ['cash', ['Z'], [], []],
])('%s: an order with %o takes after taps on %o %o', async (kind, before, taps, after) => {
  const { choice } = open(kind, before)
  await choice.load()
  for (const tap of taps) choice.toggle(coupon(tap))
  expect(codes(choice)).toEqual(after)
})

// The number is how many activations are sent. Nine characters are stopped before sending, while
// ten letters pass because only the length counts. A refusal that carries a message is told in
// general words, but a message inside an answer is shown as it came.
test.each<[CouponKind, string, Reply<CouponActivation>, number, string]>([
  ['discount', '', unreachable, 0, '请输入方案号激活'],
  ['cash', '123456789', unreachable, 0, '请输入10位数券码激活'],
  ['cash', 'ABCDEFGHIJ', answered({ Code: 0, Msg: '激活成功' }), 1, '激活成功'],
  ['discount', '12', answered({ Code: -1, Msg: '优惠券不存在' }), 1, '优惠券不存在'],
  ['discount', '12', refused('系统繁忙'), 1, '激活失败，请重试'],
  ['discount', '12', unknownOutcome, 1, unknownOutcome.message],
])('%s coupon "%s" answered with %o', async (kind, code, activation, sent, said) => {
  const { choice, use } = open(kind, ['A'], activation)
  await choice.load()
  // Moves the ticks away from those the order came with, so that a reload falling back to the
  // order's own choice would show.
  choice.toggle(coupon('B'))
  const ticked = codes(choice)
  choice.setCode(code)
  await choice.activate()
  expect(use.activateCoupon).toHaveBeenCalledTimes(sent)
  expect(use.showNotice.mock.calls.map(([content]) => content)).toEqual([said])
  // The list is read again and keeps its ticks.
  expect(use.orderCoupons).toHaveBeenCalledTimes(1 + sent)
  expect(codes(choice)).toEqual(ticked)
})

// Only an answer with Code 0 moves the tick from B to A, the first row. The blank code is trimmed
// to nothing and refused before it is sent, and a Code of -1 counts as a refusal too.
test.each<[string, Reply<CouponActivation>, number, string[]]>([
  [' ', unreachable, 0, ['B']],
  ['12', answered({ Code: -1, Msg: '优惠券不存在' }), 1, ['B']],
  ['12', answered({ Code: 0, Msg: '' }), 1, ['A']],
])(
  'a tour sends the code "%s" of any length, and after %o alone takes the first coupon',
  async (code, reply, sent, after) => {
    // Only the mocks are taken: the helper's own store is for a product that is no tour.
    const { use } = open('cash', [], reply)
    const choice = new CouponStore('cash', { id: 'Tour', productcategoryid: 796 }, [coupon('B')], use)
    await choice.load()
    choice.setCode(code)
    await choice.activate()
    expect([use.activateCoupon.mock.calls.length, codes(choice)]).toEqual([sent, after])
  },
)

test('a list that cannot be read again stays', async () => {
  const { choice, use } = open('cash', ['A'])
  await choice.load()
  // Changes the reply for the second load only, as the first has already filled the rows.
  use.orderCoupons.mockResolvedValue(refused('系统繁忙'))
  await choice.load()
  expect([choice.coupons.state, choice.coupons.message, codes(choice)]).toEqual(['failed', '系统繁忙', ['A']])
})

test('a cash coupon that was activated without an answer is found by the next tap, not refused', async () => {
  let isOnline = false
  // While offline the handler gives no reply, so the first tap cannot know its outcome. Once
  // online, a second sending would be told that the coupon is already activated, whereas the
  // user's list holds it.
  const calls = backend(({ method }) => {
    if (!isOnline) return undefined
    if (method.includes('Recharge')) return { body: { Code: 0, Result: { Code: -1, Msg: '优惠券已被激活' } } }
    return {
      body: { Code: 0, Result: { CashCoupons: [{ cashcoupon: 'CASH246810', statusid: 1, cashcoupontypeid: 6 }] } },
    }
  })
  const { use } = open('cash', [])
  const choice = new CouponStore('cash', product, [], { ...use, activateCoupon })
  // Typed once for both taps: setting the code again would start a new SentOnce and lose the
  // memory of the first sending.
  choice.setCode('CASH246810')
  await choice.activate()
  isOnline = true
  await choice.activate()
  expect(use.showNotice.mock.calls).toEqual([[unknownOutcome.message], ['激活成功']])
  // One sending over both taps shows that the second tap found the coupon without sending the code
  // again.
  expect(calls.filter(({ method }) => method.includes('Recharge'))).toHaveLength(1)
})
