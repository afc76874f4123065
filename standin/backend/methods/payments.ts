/*
 * Answers questions about a company's balances and runs the coupons from activation to removal. A
 * coupon without an owner is free to be activated; from then on it appears in its owner's list
 * and, while it is valid and unused, among those offered for an order. Its status is not stored
 * but derived by `stateOf` from its order and its end. Amounts pass through `yuan` on their way
 * out.
 */
import type { CouponActivation } from '~/services/methods/payments'
import { CASH_COUPON, CouponStatus } from '../../../src/services/codes/coupons'
import { AccountType } from '../../../src/services/codes/payments'
import { chinaTime } from '../values/clock'
import { page } from '../values/lists'
import { yuan } from '../values/money'
import type { Coupon, Person, World } from '../world/World'
import { answer } from './answer'

answer('QelApi.PayCenter.LedgerAccountCashGet', ({ OwnerCode, AccountTypeID }, { world, caller, ok, refuse }) => {
  const company = world.companies.get(OwnerCode)
  // An unknown company and one that is not the caller's get the same refusal.
  if (!company || company.code !== caller.company) return refuse('无权查看该公司的账户')
  // Both balances are always listed; the single `AvailableBalance` is filled only when the request
  // names an account type.
  const balances = { [AccountType.Cash]: yuan(company.cash), [AccountType.Credit]: yuan(company.credit) }
  return ok({
    LedgerAccountCashs: [
      { AccountTypeID: AccountType.Cash, AvailableBalance: balances[AccountType.Cash] },
      { AccountTypeID: AccountType.Credit, AvailableBalance: balances[AccountType.Credit] },
    ],
    AvailableBalance: AccountTypeID && balances[AccountTypeID],
  })
})

answer('QelApi.CRM.CompanyAuthPaymentByCompCode', ({ CompanyCode }, { world, ok }) =>
  ok(
    { CompanyAuthPayment: world.companies.get(CompanyCode)?.hasAuthorisedPayment ? { IsEnable: true } : undefined },
    { isAlsoBeside: true },
  ),
)

answer('QelApi.CRM.CompanyMonthyApprove', (_, { ok }) => ok(null, { message: '申请已提交' }))

/**
 * Use is tested before the end date, so a used coupon stays used after it has run out. One whose
 * end is exactly now still counts as unused.
 */
const stateOf = (world: World, coupon: Coupon) =>
  coupon.order ? CouponStatus.Used : coupon.until < world.now ? CouponStatus.Expired : CouponStatus.Unused

answer('QelApi.Coupon.ReceivesCashCouponByUserCode', (asked, { world, caller, ok }) => {
  // Without a list of types every kind is returned, while an empty list returns none. Used and
  // expired coupons are included and told apart by `statusid`.
  const found = [...world.coupons.values()].filter(
    ({ owner, kind }) => owner === caller.userCode && (asked.CashCouponTypeIDs?.includes(kind) ?? true),
  )
  const rows = page(found, asked.PageSize, asked.PageCount).map((coupon) => ({
    cashcoupon: coupon.code,
    cashcoupontypeid: coupon.kind,
    statusid: stateOf(world, coupon),
    fixedprice: yuan(coupon.amount),
    totalamount: yuan(coupon.amount),
    CcpAmounts: yuan(coupon.amount),
    effectivestart: chinaTime(coupon.from),
    effectiveend: chinaTime(coupon.until),
    ExpirationDate: chinaTime(coupon.until),
    displayname: coupon.name,
    PlanName: coupon.name,
    remark: coupon.remark,
    PlanDescription: coupon.remark,
    CouponQty: 1,
  }))
  return ok({ CashCoupons: rows }, { rowCount: found.length, isAlsoBeside: true })
})

// Offers the coupons that can be applied now: owned by the caller, unused, and already begun. A
// cash coupon fits every product, while another kind needs a product of its category in the order.
// Unlike in the listing above, a missing list of types yields nothing.
answer('QelApi.Coupon.RcashCouponByOrder', ({ cashcoupontypeids, RcashCouponProducts }, { world, caller, ok }) =>
  ok({
    RcashCoupons: [...world.coupons.values()]
      .filter(
        (coupon) =>
          coupon.owner === caller.userCode &&
          cashcoupontypeids?.includes(coupon.kind) &&
          (coupon.kind === CASH_COUPON ||
            RcashCouponProducts.some(({ productcategoryid }) => productcategoryid === coupon.category)) &&
          stateOf(world, coupon) === CouponStatus.Unused &&
          coupon.from <= world.now,
      )
      .map((coupon) => ({
        cashcouponnr: coupon.code,
        cashcoupontypeid: coupon.kind,
        amount: yuan(coupon.amount),
        CcpAmounts: yuan(coupon.amount),
        CouponQty: 1,
        startdate: chinaTime(coupon.from),
        enddate: chinaTime(coupon.until),
        sharecode: '',
        name: coupon.name,
        remark: coupon.remark,
      })),
  }),
)

/** A refusal lies within `Result`. */
function activate(world: World, owner: Person, code: string | undefined): CouponActivation {
  // Input is trimmed and put in upper case, so " ab12 " finds AB12; the map's keys therefore have
  // to be in upper case.
  const coupon = world.coupons.get(code?.trim().toUpperCase() ?? '')
  if (!coupon) return { Code: -1, Msg: '优惠券不存在' }
  // Ownership is tested before expiry, so a coupon that is both taken and expired is reported as
  // taken, even to its owner. The owner is set only after all checks, and a refusal changes
  // nothing.
  if (coupon.owner) return { Code: -1, Msg: '优惠券已被激活' }
  if (coupon.until < world.now) return { Code: -1, Msg: '优惠券已过期' }
  coupon.owner = owner.userCode
  return { Code: 0, Msg: '激活成功' }
}
answer('QelApi.Coupon.RechargeCashCoupon', ({ CashCouponNr }, { world, caller, ok }) =>
  ok(activate(world, caller, CashCouponNr)),
)
answer('QelApi.Coupon.CrecievecashCoupon', ({ coupon }, { world, caller, ok }) =>
  ok(activate(world, caller, coupon[0]?.fnr)),
)

answer('QelApi.Coupon.CcpInfoStatusUpdate', ({ CcpCode }, { world, caller, ok, refuse }) => {
  const coupon = world.coupons.get(CcpCode)
  if (coupon?.owner !== caller.userCode) return refuse('优惠券不存在')
  // The coupon leaves the world altogether, whatever its state, so its code can't be activated
  // again.
  world.coupons.delete(CcpCode)
  return ok(null)
})
