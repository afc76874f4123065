import type { PSOInfo } from './methods/orders'
import { QlpAPI } from './QlpAPI'

/** What a booking tells the page on which it ends. */
export interface BookStateInfo {
  /** The order's number. */
  OrderNum: string
  TotalAmount: number
  /** The status, 1 for a booking that has just been made, and the title that goes with it. */
  BookStateID: number
  BookState: string
  /** 1 now, 5 monthly. */
  PaymentMethodID: number
  /** 25: the order waits for an approval. */
  CustomerApproveStatusID: number
  /** The product orders that a change of tickets has made. */
  PSOInfos?: PSOInfo[]
  Type?: 'Hotel'
}

/** Ends a booking: nobody comes back from there to its pages. */
export const openOrderSubmitted = (bookStateInfo: BookStateInfo): void =>
  QlpAPI.navigateTo('/pages/order/orderSubmit/orderSubmit', { bookStateInfo })
