import { reLaunch } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { homePage } from '~/services/core/routes'
import type { MadeOrder } from './Confirmation'

/** What a booking tells the page on which it ends. */
export interface BookStateInfo {
  /** The order's number. */
  OrderNum: string
  TotalAmount: number
  /** The order's status, and the title that goes with it. */
  BookStateID: number
  BookState: string
  PaymentMethodID: number
  CustomerApproveStatusID: number
  /** It waits for an approval, and nobody knows that its approvers were written. */
  lacksApprovers?: true
  /** The product orders that a change of tickets has made. */
  PSOInfos?: MadeOrder['changes']
  Type?: 'Hotel'
}

/** The pages of a booking stay under the one on which it ends: whoever comes back to them, as after paying, is led home. */
export function closeBooking(): void {
  onShow(() => reLaunch({ url: homePage }))
}

/** Ends the booking of a flight or a stay. */
export function openOrderSubmitted(submitted: Omit<BookStateInfo, 'BookStateID'>): void {
  closeBooking()
  const bookStateInfo: BookStateInfo = { ...submitted, BookStateID: OrderStatus.Submitted }
  QlpAPI.navigateTo('/pages/order/orderSubmit/orderSubmit', { bookStateInfo })
}
