import type { CouponRecord } from '~/services/coupons/coupons'
import type { PSOCostCenter } from '~/services/methods/salesOrderRequest'
import { defaultPayment, type PaymentPair } from '~/services/payments/paymentMethods'
import { type BookingContact, type BookingFormInfo, emptyForm, type ReasonOption } from './bookingForm'

/**
 * What the form of a flight or a stay holds, and leaves to the page that confirms it. Products add their own entries. A
 * store replaces its entries at every change, so they have to be read at the moment when they are sent.
 */
export interface BookingEntries {
  info: BookingFormInfo
  /** The person whom the order system contacts about the order. */
  booking: BookingContact
  couponInfo: CouponRecord | null
  cashCouponInfoes: readonly CouponRecord[]
  /** Shares of the costs; without any one cost centre bears them all. */
  PSOCostCenters: readonly PSOCostCenter[]
  payment: PaymentPair
  /** The reasons that the company offers. */
  travelReasonList: readonly ReasonOption[]
  policyReasonList: readonly ReasonOption[]
}

/**
 * What a form leaves to be confirmed. What was chosen before it stands beside the entries, so that nothing is confirmed for
 * another trip. A booking without a form has no entries.
 */
export interface FilledIn<Props, Entries extends BookingEntries> {
  props: Props
  entries?: Entries
}

export const newEntries = (isPrivate: boolean): BookingEntries => ({
  info: emptyForm,
  booking: { ContactPerson: '', ContactMobile: '', ContactEmail: '', Remark: '' },
  couponInfo: null,
  cashCouponInfoes: [],
  PSOCostCenters: [],
  payment: defaultPayment(isPrivate),
  travelReasonList: [],
  policyReasonList: [],
})

/** The cash coupons, then the discount coupon. */
export const chosenCoupons = ({ cashCouponInfoes, couponInfo }: BookingEntries): CouponRecord[] =>
  couponInfo ? [...cashCouponInfoes, couponInfo] : [...cashCouponInfoes]
