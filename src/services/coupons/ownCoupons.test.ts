/*
 * Drives the user's own coupon list against a replaced backend: counting by tab, activating with
 * good and bad codes, and recovering when the answer to an activation is lost. Methods whose name
 * contains "Receives" read the list; the other calls are activations.
 */
import { expect, test, vi } from 'vitest'
import type { AccountRecord } from '~/services/methods/account'
import { backend } from '~tests/session'
import { Coupons, countUnusedCoupons } from './ownCoupons'

const record = { Account: 'U1', CorpCode: 'C1', Phone: '13800000001' } as AccountRecord
const coupon = (cashcoupon: string, statusid: number, CouponQty = 1) => ({ cashcoupon, statusid, CouponQty })
/**
 * A and B make 2 + 3 = 5 unused coupons. D has a status that belongs to no tab, so the expired tab
 * counts 0.
 */
const CashCoupons = [coupon('A', 1, 2), coupon('B', 1, 3), coupon('C', 2), coupon('D', 4)]
const titles = (coupons: Coupons) => coupons.tabs.map(({ title }) => title)

test('coupons stand under what became of them, also after they are read again', async () => {
  backend(() => ({ body: { Code: 0, Result: { CashCoupons } } }))
  const coupons = new Coupons('cash', record)
  await coupons.load()
  // The second reading must replace the first, or the counts would double.
  await coupons.load()
  expect(titles(coupons)).toEqual(['未使用(5张)', '已使用(1张)', '已过期(0张)'])
  coupons.selectTab(1)
  expect(coupons.couponInfos.map(({ CcpCode }) => CcpCode)).toEqual(['C'])
  expect(await countUnusedCoupons('discount', record)).toMatchObject({ ok: true, value: 5 })
})

// Each row gives kind, code, the backend's answer and the message shown; without an answer no call
// may be made at all.
test.each([
  ['cash', '123456789', undefined, '请输入并确认10位数券码无误再点击激活！'],
  ['discount', '', undefined, '请输入方案号再点击激活！'],
  ['cash', '1234567890', { Code: 0, Result: { Code: 1, Msg: '券码已被使用' } }, '券码已被使用'],
  ['cash', '1234567890', { Code: -1, Msg: '系统繁忙' }, '系统繁忙'],
  ['cash', '1234567890', { Code: 0, Result: { Code: 0 } }, '现金券激活成功'],
  ['discount', 'F1', { Code: 0, Result: { Code: 0 } }, '优惠券激活成功'],
] as const)('activating a %s coupon "%s" answered with %o says %s', async (kind, code, answer, said) => {
  const calls = backend(({ method }) => ({
    body: method.includes('Receives') ? { Code: 0, Result: { CashCoupons } } : answer,
  }))
  const coupons = new Coupons(kind, record)
  coupons.setCouponCode(code)
  await coupons.activate()
  await vi.waitFor(() => expect(document.querySelector('[role=status]')?.textContent).toBe(said))
  // Only a success reads the coupons again.
  expect(calls).toHaveLength(answer === undefined ? 0 : said.endsWith('激活成功') ? 2 : 1)
  // The typed code survives a failure, so that the user can correct it.
  expect(coupons.couponCode).toBe(said.endsWith('激活成功') ? '' : code)
})

// The discount row's new coupon has another number than the one typed, so only a grown count can
// reveal it.
test.each([
  ['cash', 'abcdefghi1', 'ABCDEFGHI1'],
  ['discount', 'F1', 'N7'],
] as const)('a %s coupon "%s" whose answer is lost is found as %s', async (kind, code, cashcoupon) => {
  let own = CashCoupons
  const calls = backend(({ method }) => {
    if (method.includes('Receives')) return { body: { Code: 0, Result: { CashCoupons: own } } }
    // The coupon is added before the answer gets lost: the activation did take effect.
    own = [...CashCoupons, coupon(cashcoupon, 1)]
    return undefined
  })
  const coupons = new Coupons(kind, record)
  // Gives the count of 7 with which the later reading, 8, is compared; without it nothing could be
  // confirmed.
  await coupons.load()
  coupons.setCouponCode(code)
  await coupons.activate()
  expect([coupons.couponCode, titles(coupons)[0]]).toEqual(['', '未使用(6张)'])
  // The activation must not be sent again, as the list already proves it.
  expect(calls.filter(({ method }) => !method.includes('Receives'))).toHaveLength(1)
})
