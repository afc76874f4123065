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
  /** The order waits for an approval, but its approvers may not have been written. */
  lacksApprovers?: true
  /** The product orders that a change of tickets has made. */
  PSOInfos?: MadeOrder['changes']
  Type?: 'Hotel'
}

/**
 * Leads users home who come back from the page on which a booking ends, for instance after paying: the pages of the
 * booking still lie under it.
 */
export function closeBooking(): void {
  onShow(() => reLaunch({ url: homePage }))
}

/** Ends the booking of a flight or a stay. */
export function openOrderSubmitted(submitted: Omit<BookStateInfo, 'BookStateID'>): void {
  closeBooking()
  const bookStateInfo: BookStateInfo = { ...submitted, BookStateID: OrderStatus.Submitted }
  QlpAPI.navigateTo('/pages/order/orderSubmit/orderSubmit', { bookStateInfo })
}
