import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderStatusTable } from '../../../src/services/codes/orderStatusNames'

const names = new Map(OrderStatusTable.map(({ ID, CName }) => [ID, CName]))

/** What the backend calls the status of an order, an order line or a ticket. */
export const statusName = (status: number): string => names.get(status) ?? ''

const { Ticketed, Changed, MoneyRefunded, Completed, TicketKept, Refunded } = OrderStatus
const booked = [Ticketed, Changed, MoneyRefunded, Completed, TicketKept, Refunded]

/** The queries of the lists name groups. */
const groups: Record<number, number[]> = {
  [OrderStatus.AwaitingApproval]: [OrderStatus.AwaitingApproval, OrderStatus.InApproval],
  [OrderStatus.AwaitingPayment]: [OrderStatus.AwaitingPayment, OrderStatus.AwaitingCustomerPayment],
  [Ticketed]: booked,
  [Completed]: booked,
}
export const statusGroup = (status: number): number[] => groups[status] ?? [status]
