/*
 * Carries a booking to the backend: it works out the approval, looks for an earlier booking of the
 * same journey, and posts either a new order or a change of tickets. The functions share no state
 * and do not call each other, so their order is up to the caller; orderFlights does need the
 * approval handed in. Failures come back as a Reply for the caller to show.
 */
import type { Booking } from '~/components/flights/booking/Booking'
import { settings } from '~/platform/settings'
import { type BookingApproval, bookingApproval } from '~/services/booking/bookingApproval'
import { newSaleOrder } from '~/services/booking/salesOrder'
import { setPassengers } from '~/services/booking/setPassengers'
import { PaymentMethod, SettlementType } from '~/services/codes/payments'
import { answered, explained, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { PassengerJournal, PSOInfo, SalesOrderAddResult } from '~/services/methods/orders'
import type { SalesOrderUpdateRequest } from '~/services/methods/salesOrderRequest'
import { OrderInfo, salesOrderAddServer } from '~/services/orders/orders'
import { categoryOf, PassengerInfo } from '~/services/travellers/travellers'
import { airOrders } from './airOrders'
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
  // Built once and given to each traveller, since all of them fly the same legs. The cities are
  // compared by their IATA city code, not by airport.
  const Segments = booking.flightList.map((flight): PassengerJournal['Segments'][number] => ({
    DepartureDate: flight.DepartureDate,
    ArrivalDate: flight.ArrivalDate,
    DepartureCity: flight.Departure.cityIataCode,
    ArrivalCity: flight.Arrival.cityIataCode,
    ProductType: categoryOf(booking.ticketType),
  }))
  // A traveller without a certificate number is sent with null, because an undefined field would
  // vanish from the JSON.
  const reply = await PassengerInfo.checkPassengerJournal({
    Passengers: setPassengers(booking.employeeList, booking.passengers).map(({ PassengerName, CertNr = null }) => ({
      Name: PassengerName,
      CertNr,
      Segments,
    })),
  })
  // A missing list counts as no earlier booking, just like an empty one.
  return mapReply(reply, ({ PassengerOrders }) => (PassengerOrders ?? []).length > 0)
}

/** Posts the order of the booking as it is shown. */
export async function orderFlights(
  booking: Booking,
  user: AccountRecord,
  approval: BookingApproval,
): Promise<Reply<SalesOrderAddResult>> {
  // Asked before anything is posted: if this answer fails, its failure is returned and no order is
  // made.
  const authorised = await OrderInfo.getCompanyAuthPaymentByCompCode({ CompanyCode: user.CorpCode })
  if (!authorised.ok) return authorised

  // The same list serves the product orders and the Passengers of the sale order, so both speak of
  // the same people.
  const travellers = setPassengers(booking.employeeList, booking.passengers)
  const ordered = { booking, user, approval, travellers }
  // The tickets come first because the insurance orders are made from them.
  const tickets = airOrders(ordered)
  // The company's authorisation pays what it would otherwise pay monthly.
  const isAuthorised =
    authorised.value.CompanyAuthPayment?.IsEnable && booking.payment.PaymentMethodID === PaymentMethod.Monthly
  // Replaces the settlement of tickets and insurance alike, in copies. This happens after
  // insuranceOrders has run, which therefore still sees the tickets with their first settlement.
  const ProductSalesOrders = [...tickets, ...insuranceOrders(ordered, tickets)].map((order) =>
    isAuthorised ? { ...order, SettlementTypeID: SettlementType.Authorised } : order,
  )
  // The fields after the spread win over those of newSaleOrder, so the approval status is the one
  // that was handed in.
  const reply = await salesOrderAddServer({
    SaleOrder: {
      ...newSaleOrder(user, settings.flightOfficeCode, booking.booking, booking.props.param.BTANr),
      CustomerApproveStatusID: approval.CustomerApproveStatusID,
      Passengers: travellers,
      ProductSalesOrders,
    },
    IsUsePSOAssign: true,
    SalesPerson: user.SignedAccount,
    operationLogRemark: '新增订单(下单并订座)--src-stores-booking-index',
    operationLogBusinessType: '机票预定页面-新增订单(下单并订座)',
    operationLogAction: '下单',
  })
  // Only an unreachable backend gets this text, which asks the user to check the network; another
  // failure keeps its own, and a success passes through.
  return !reply.ok && reply.failure === 'unreachable' ? explained(reply, '提交订单失败，请检查网络后重试') : reply
}

/**
 * Shown both when the backend cannot be reached and when it answers without product orders.
 */
const changeFailed = '改签失败，请重试'

/** Posts one change of tickets: the product orders that it has made. An answer without any is no success. */
export async function changeTicket(request: SalesOrderUpdateRequest): Promise<Reply<PSOInfo[]>> {
  // The log fields stand after the spread and so replace any that the request brings along.
  const reply = await OrderInfo.updateSalesOrder({
    ...request,
    operationLogRemark: '退改签单(修改订单)--src-stores-booking-employee-edit',
    operationLogBusinessType: '机票预定页面-退改签单修改订单',
    operationLogAction: '修改订单',
  })
  if (!reply.ok) return reply.failure === 'unreachable' ? explained(reply, changeFailed) : reply
  // An empty list and a missing one are both refused, so a caller that gets a success has at least
  // one product order to go on with.
  return reply.value.PSOInfos?.length ? answered(reply.value.PSOInfos) : refused(changeFailed)
}
