/** `statusid` of a user's coupon. */
export const CouponStatus = { Unused: 1, Used: 2, Expired: 3 } as const

/** `cashcoupontypeid` of a cash coupon; the other types are discounts. */
export const CASH_COUPON = 6
