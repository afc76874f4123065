import { facade } from '~/services/core/backend/facade'

/** A company's accounts, and coupons. An order is paid by `paymentEvent`. */
export const PaymentInfo = facade({
  getLedgerAccountCash: 'QelApi.PayCenter.LedgerAccountCashGet',
  rcashCouponByOrder: 'QelApi.Coupon.RcashCouponByOrder',
  receivesCashCouponByUserCode: 'QelApi.Coupon.ReceivesCashCouponByUserCode',
  rechargeCashCoupon: 'QelApi.Coupon.RechargeCashCoupon',
  crecievecashCoupon: 'QelApi.Coupon.CrecievecashCoupon',
  updateCcpInfoStatus: 'QelApi.Coupon.CcpInfoStatusUpdate',
  getCouponByCondition: 'QelApi.Tundral.CouponByCondition',
  getCcpByBookId: 'QelApi.PayCenter.CcpByBookIdGet',
})
