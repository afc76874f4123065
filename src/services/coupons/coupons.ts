import { CASH_COUPON, CouponStatus } from '~/services/codes/coupons'
import type { SentOnce } from '~/services/core/async/SentOnce'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { formatTime, momentOf, toDay } from '~/services/core/values/dates'
import { sum } from '~/services/core/values/money'
import type { CashCoupon, CouponActivation, CouponProduct, OrderCoupon } from '~/services/methods/payments'
import type { SalesOrderAdvanceCashCoupon } from '~/services/methods/salesOrderRequest'
import { getSourceTypeID } from '~/services/orders/orders'
import { PaymentInfo } from '~/services/payments/payments'

/** An order takes any number of cash coupons and one discount coupon. */
export type CouponKind = 'cash' | 'discount'

/** A coupon as cards show it and bookings keep it. */
export interface CouponRecord {
  /** The coupon's number. */
  CcpCode: string
  PlanName: string
  /** The amount in yuan. */
  CcpAmounts: number
  CcpGetDate?: string
  ExpirationDate?: string
  /** The words that stand in the place of a missing date. */
  expiryLabel?: string
  PlanDescription?: string
  ShareCode?: string
  /** The share code that an order names for the coupon. */
  UseShareCode?: string
  /** For how many coupons of this kind the record stands. */
  CouponQty?: number
  /** 1 unused, 2 used, 3 expired. */
  UseStatus?: 1 | 2 | 3
}

/** What is about to be booked: some coupons are good for certain routes, airlines or hotels only. */
export type BookedProduct = Partial<CouponProduct> & Pick<CouponProduct, 'productcategoryid'>

/** Travel products have a few rules and words of their own for coupons. */
export const isTour = (product?: BookedProduct): boolean => product?.id === 'Tour'

/** A tour's coupon also says when it is not valid yet, or ends today. */
function tourValidity({ startdate, enddate }: OrderCoupon): Partial<CouponRecord> {
  const midnight = momentOf(`${toDay()} 00:00:00`)
  if (momentOf(startdate) > midnight) return { expiryLabel: `${toDay(startdate)}生效` }
  if (momentOf(enddate) === midnight) return { expiryLabel: '今日到期' }
  if (enddate) return { ExpirationDate: enddate }
  return { expiryLabel: startdate ? `${formatTime(startdate, 'YYYY.MM.DD')}起` : '' }
}

/** The user's coupons of a kind that an order of this product takes. */
export async function orderCoupons(kind: CouponKind, product?: BookedProduct): Promise<Reply<CouponRecord[]>> {
  if (!product) return getCcpByBookId(kind)
  const { Account = '', CorpCode = '' } = AccountInfo.getUserInfo() ?? {}
  const types = kind === 'cash' ? [CASH_COUPON] : [1, 2, 3, 4, 5]
  const forTour = isTour(product)
  const reply = await PaymentInfo.rcashCouponByOrder({
    RcashCouponProducts: [{ usercode: Account, companycode: CorpCode, sourcetypeid: getSourceTypeID(), ...product }],
    ...(forTour ? { CashCouponTypeIDs: types } : { cashcoupontypeids: types }),
  })
  return mapReply(reply, ({ RcashCoupons }) =>
    (RcashCoupons ?? [])
      .filter(({ cashcouponnr, amount }) => cashcouponnr && (forTour ? amount > 0 : (amount ?? null) !== null))
      .map((coupon) => ({
        CcpCode: coupon.cashcouponnr,
        PlanName: coupon.name,
        CcpAmounts: coupon.amount,
        CcpGetDate: coupon.startdate,
        ...(forTour ? { ...tourValidity(coupon), CouponQty: coupon.CouponQty } : { ExpirationDate: coupon.enddate }),
        PlanDescription: coupon.remark,
        ShareCode: coupon.sharecode,
      })),
  )
}

/** A coupon of the account's own list. */
export const toCouponRecord = (coupon: CashCoupon): CouponRecord => ({
  CcpCode: coupon.cashcoupon,
  PlanName: coupon.PlanName || coupon.displayname,
  CcpAmounts: coupon.CcpAmounts || coupon.totalamount || coupon.fixedprice || 0,
  ExpirationDate: coupon.ExpirationDate || coupon.effectiveend,
  expiryLabel: coupon.expiryLabel,
  PlanDescription: coupon.PlanDescription || coupon.remark,
  CouponQty: coupon.CouponQty ?? 1,
  UseStatus: coupon.statusid,
})

/** All the user's unused coupons of a kind: for a choice that knows no product. */
async function getCcpByBookId(kind: CouponKind): Promise<Reply<CouponRecord[]>> {
  const { Account = '', CorpCode = '' } = AccountInfo.getUserInfo() ?? {}
  const reply = await PaymentInfo.receivesCashCouponByUserCode({
    UserCode: Account,
    CompanyCode: CorpCode,
    PageSize: 1000,
  })
  return mapReply(reply, ({ CashCoupons }) =>
    readRows(CashCoupons, (coupon) =>
      coupon.statusid === CouponStatus.Unused && (coupon.cashcoupontypeid === CASH_COUPON) === (kind === 'cash')
        ? toCouponRecord(coupon)
        : undefined,
    ),
  )
}

export const isCoupon = ({ CcpCode }: CouponRecord, code: string): boolean =>
  CcpCode.toUpperCase() === code.trim().toUpperCase()

/**
 * A cash coupon has a code of ten characters, a discount coupon the number of its plan. A refusal lies in the result.
 * `once` belongs to the code that was typed.
 */
export const activateCoupon = (
  kind: CouponKind,
  code: string,
  { Account }: { Account: string },
  once: SentOnce,
): Promise<Reply<CouponActivation>> =>
  once.send(
    undefined,
    () =>
      kind === 'cash'
        ? PaymentInfo.rechargeCashCoupon({ CashCouponNr: code, OUSubTypeCode: 'US0', OwnerCode: Account })
        : PaymentInfo.crecievecashCoupon({ coupon: [{ fnr: code, usercode: Account, ousubtypecode: 'US0' }] }),
    async () =>
      mapReply(await getCcpByBookId(kind), (own) =>
        own.some((coupon) => isCoupon(coupon, code)) ? { Code: 0, Msg: '激活成功' } : undefined,
      ),
  )

/** What the coupons take off an order. */
export const couponAmount = (coupons: readonly CouponRecord[]): number =>
  sum(coupons.map(({ CcpAmounts }) => CcpAmounts))

/** The coupons as a new order names them. */
export const advanceCashCoupons = (coupons: readonly CouponRecord[]): SalesOrderAdvanceCashCoupon[] =>
  coupons.map(({ CcpCode, UseShareCode, CcpAmounts }) => ({
    CurrencyID: 4,
    CashCouponNr: CcpCode,
    ShareCode: UseShareCode,
    CashCouponAmount: CcpAmounts,
    CashCouponPrice: CcpAmounts,
  }))
