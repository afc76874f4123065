import type { Booking } from '~/components/flightBooking/Booking'
import { settings } from '~/platform/settings'
import { type BookingApproval, bookingApproval } from '~/services/bookingApproval'
import type { ChangedOrder } from '~/services/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { PassengerJournal, PSOInfo, SalesOrderAddResult } from '~/services/methods/orders'
import { orderPassengers } from '~/services/orderPassengers'
import { OrderInfo, salesOrderAddServer } from '~/services/orders'
import { answered, mapReply, type Reply } from '~/services/reply'
import { newSaleOrder } from '~/services/salesOrder'
import { categoryOf, PassengerInfo } from '~/services/travellers'
import { airOrders } from './airOrders'
import { changeRequests } from './changeOrders'
import { insuranceOrders } from './insuranceOrders'

/** The approval that the booking needs as it stands. */
export const approvalOf = (booking: Booking, user: AccountRecord): Promise<Reply<BookingApproval>> =>
  bookingApproval(
    {
      category: categoryOf(booking.ticketType),
      isPrivate: !booking.isPublic,
      application: booking.props.param.BTANr,
      costCentre: booking.info.CostCenterID,
      isAgainstPolicy: booking.IsContrPolicy,
      payment: booking.payment,
      travellers: booking.props.toChange
        ? booking.ticketHolders.map(({ PassengerCode, PersonCode }) => PassengerCode ?? PersonCode)
        : [...booking.employeeList, ...booking.passengers].map(({ PersonCode }) => PersonCode),
      hasOutsiders: booking.passengers.length > 0,
    },
    user,
  )

/** Whether one of the travellers has booked the same journey before. */
export async function isBookedAlready(booking: Booking): Promise<Reply<boolean>> {
  const Segments = booking.flightList.map((flight): PassengerJournal['Segments'][number] => ({
    DepartureDate: flight.DepartureDate,
    ArrivalDate: flight.ArrivalDate,
    DepartureCity: flight.Departure.cityIataCode,
    ArrivalCity: flight.Arrival.cityIataCode,
    ProductType: categoryOf(booking.ticketType),
  }))
  const reply = await PassengerInfo.checkPassengerJournal({
    Passengers: orderPassengers(booking.employeeList, booking.passengers).map(({ PassengerName, CertNr = null }) => ({
      Name: PassengerName,
      CertNr,
      Segments,
    })),
  })
  return mapReply(reply, ({ PassengerOrders }) => (PassengerOrders ?? []).length > 0)
}

export interface MadeOrder {
  order: SalesOrderAddResult
  approval: BookingApproval
}

/** Makes the order. Nothing is posted before its approval is known. */
export async function orderFlights(booking: Booking, user: AccountRecord): Promise<Reply<MadeOrder>> {
  const approval = await approvalOf(booking, user)
  if (!approval.ok) return approval
  const authorised = await OrderInfo.getCompanyAuthPaymentByCompCode({ CompanyCode: user.CorpCode })
  if (!authorised.ok) return authorised

  const travellers = orderPassengers(booking.employeeList, booking.passengers)
  const ordered = { booking, user, approval: approval.value, travellers }
  const tickets = airOrders(ordered)
  // The company's authorisation pays what it would otherwise pay monthly.
  const isAuthorised = authorised.value.CompanyAuthPayment?.IsEnable && booking.payment.PaymentMethodID === 5
  const ProductSalesOrders = [...tickets, ...insuranceOrders(ordered, tickets)].map((order) =>
    isAuthorised ? { ...order, SettlementTypeID: 9 } : order,
  )
  const reply = await salesOrderAddServer({
    SaleOrder: {
      ...newSaleOrder(user, settings.flightOfficeCode, booking.booking, booking.props.param.BTANr),
      CustomerApproveStatusID: approval.value.CustomerApproveStatusID,
      Passengers: travellers,
      ProductSalesOrders,
    },
    IsUsePSOAssign: true,
    SalesPerson: user.SignedAccount,
    operationLogRemark: '新增订单(下单并订座)--src-stores-booking-index',
    operationLogBusinessType: '机票预定页面-新增订单(下单并订座)',
    operationLogAction: '下单',
  })
  if (!reply.ok && reply.failure === 'unreachable') return { ...reply, message: '提交订单失败，请检查网络后重试' }
  return mapReply(reply, (order) => ({ order, approval: approval.value }))
}

export interface MadeChange {
  changes: PSOInfo[]
  approval: BookingApproval
}

/**
 * Posts the changes of an order's tickets one by one. `sent` keeps what has gone through: after a failure the next try
 * posts only the rest.
 */
export async function changeTickets(
  booking: Booking,
  user: AccountRecord,
  order: ChangedOrder,
  sent: PSOInfo[][],
): Promise<Reply<MadeChange>> {
  const approval = await approvalOf(booking, user)
  if (!approval.ok) return approval
  const requests = changeRequests({ booking, user, order, approval: approval.value })
  for (const request of requests.slice(sent.length)) {
    const reply = await OrderInfo.updateSalesOrder({
      ...request,
      operationLogRemark: '退改签单(修改订单)--src-stores-booking-employee-edit',
      operationLogBusinessType: '机票预定页面-退改签单修改订单',
      operationLogAction: '修改订单',
    })
    if (!reply.ok) {
      if (reply.failure === 'signed-out') return reply
      const done = sent.length > 0 ? `${requests.length}张机票中有${sent.length}张已提交改签，重试只提交其余的。` : ''
      return {
        ...reply,
        message: (reply.failure === 'refused' ? reply.message : '改签失败，请重试') + (done && `\n${done}`),
      }
    }
    sent.push(reply.value.PSOInfos ?? [])
  }
  return answered({ changes: sent.flat(), approval: approval.value })
}
