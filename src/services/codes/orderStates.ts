import { OrderStatus } from './OrderStatus'

type Stage = 'approval' | 'seat' | 'issuing' | 'issued' | 'settled' | 'failed' | 'open'

/** What each status means for the user. A new one does not compile until it has its stage. */
const stages: Record<OrderStatus, Stage> = {
  [OrderStatus.Submitted]: 'open',
  [OrderStatus.AwaitingApproval]: 'approval',
  [OrderStatus.AwaitingPayment]: 'open',
  [OrderStatus.PaidOffline]: 'open',
  [OrderStatus.AwaitingTicket]: 'open',
  [OrderStatus.Approved]: 'open',
  [OrderStatus.ApprovalRefused]: 'failed',
  [OrderStatus.PaymentFailed]: 'open',
  [OrderStatus.PaymentSucceeded]: 'open',
  [OrderStatus.ManualTicketing]: 'open',
  [OrderStatus.Ticketed]: 'issued',
  [OrderStatus.CancellationRequested]: 'open',
  [OrderStatus.RefundOrChangeRequested]: 'open',
  [OrderStatus.Cancelled]: 'failed',
  [OrderStatus.SeatFailed]: 'failed',
  [OrderStatus.BookingSubmitted]: 'open',
  [OrderStatus.Changing]: 'open',
  [OrderStatus.Changed]: 'settled',
  [OrderStatus.RefundingMoney]: 'open',
  [OrderStatus.MoneyRefunded]: 'settled',
  [OrderStatus.AwaitingSeat]: 'seat',
  [OrderStatus.Waitlisted]: 'seat',
  [OrderStatus.SeatConfirmed]: 'seat',
  [OrderStatus.QuoteToConfirm]: 'open',
  [OrderStatus.QuoteConfirmed]: 'open',
  [OrderStatus.Ticketing]: 'issuing',
  [OrderStatus.DepositPaid]: 'open',
  [OrderStatus.Paid]: 'issuing',
  [OrderStatus.Completed]: 'issued',
  [OrderStatus.InsuranceToSubmit]: 'open',
  [OrderStatus.InsuranceSubmitted]: 'settled',
  [OrderStatus.ClaimRequested]: 'open',
  [OrderStatus.ClaimSettled]: 'open',
  [OrderStatus.DocumentsToSubmit]: 'open',
  [OrderStatus.DocumentsSubmitted]: 'open',
  [OrderStatus.SentForVisa]: 'open',
  [OrderStatus.VisaGranted]: 'open',
  [OrderStatus.VisaRefused]: 'open',
  [OrderStatus.Delivering]: 'open',
  [OrderStatus.Delivered]: 'open',
  [OrderStatus.QuoteFailed]: 'open',
  [OrderStatus.RentalSubmitted]: 'open',
  [OrderStatus.RentalToSubmit]: 'open',
  [OrderStatus.Draft]: 'open',
  [OrderStatus.Cancelling]: 'open',
  [OrderStatus.InApproval]: 'approval',
  [OrderStatus.TicketKept]: 'issued',
  [OrderStatus.ChangeFailed]: 'failed',
  [OrderStatus.RefundFailed]: 'failed',
  [OrderStatus.Refunded]: 'settled',
  [OrderStatus.Refunding]: 'open',
  [OrderStatus.DeductedFromEmployee]: 'open',
  [OrderStatus.ReservingSeat]: 'open',
  [OrderStatus.TicketingToConfirm]: 'open',
  [OrderStatus.TicketingConfirmed]: 'open',
  [OrderStatus.InsuranceRefunded]: 'settled',
  [OrderStatus.AwaitingCustomerPayment]: 'open',
  [OrderStatus.DocumentsReceived]: 'open',
  [OrderStatus.DocumentsInReview]: 'open',
  [OrderStatus.DocumentsReturned]: 'open',
  [OrderStatus.VisaIssued]: 'open',
  [OrderStatus.MoneyRefundFailed]: 'open',
  [OrderStatus.SecondConfirmation]: 'open',
  [OrderStatus.DoubleTag]: 'open',
}

const isAt =
  (...meant: Stage[]) =>
  (status: number | undefined): boolean =>
    meant.includes(stages[status as OrderStatus])

export const awaitsApproval = isAt('approval')

/** Whether the railway still looks for a seat, or holds one until the ticket is paid. */
export const awaitsSeat = isAt('seat')

/** Whether a payment is due: a train's seats are held until then. */
export const awaitsPayment = (status: number | undefined): boolean =>
  status === OrderStatus.AwaitingPayment || status === OrderStatus.SeatConfirmed

/** Whether somebody has to pay, for the first time or again. */
export const isUnpaid = (status: number | undefined): boolean =>
  awaitsPayment(status) || status === OrderStatus.PaymentFailed

const beforeIssue: (number | undefined)[] = [
  OrderStatus.AwaitingCustomerPayment,
  OrderStatus.QuoteConfirmed,
  OrderStatus.Approved,
  OrderStatus.AwaitingTicket,
  OrderStatus.Submitted,
]

/** Whether a payment may be due, where the order as a whole can be paid. */
export const mayBeUnpaid = (status: number | undefined): boolean => beforeIssue.includes(status)

export const isBeingIssued = isAt('issuing')

/** Whether the tickets or rooms can be used, changed or refunded. */
export const isIssued = isAt('issued')

/** Whether nothing came of the order, the change or the refund. */
export const hasFailed = isAt('failed')

/** Whether the status will not change any more by itself. */
export const hasEnded = isAt('issued', 'settled', 'failed')

const withdrawn: readonly (number | undefined)[] = [
  OrderStatus.CancellationRequested,
  OrderStatus.RefundOrChangeRequested,
  OrderStatus.RefundingMoney,
  OrderStatus.MoneyRefunded,
  OrderStatus.Cancelling,
  OrderStatus.Refunded,
  OrderStatus.Refunding,
]

/** Whether a booked product has failed, was cancelled or given back, or is on the way there. */
export const isGone = (status: number | undefined): boolean => hasFailed(status) || withdrawn.includes(status)

/** The same of the change of a ticket, which begins as one that is asked for. */
export const isChangeGone = (status: number | undefined): boolean =>
  isGone(status) && status !== OrderStatus.RefundOrChangeRequested
