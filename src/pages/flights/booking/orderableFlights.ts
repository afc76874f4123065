/*
 * Describes a flight booking, or a change of tickets, as an Orderable: a set of functions for
 * approval, duplicate check, search, sending and finishing. Whether `changed` is set decides the
 * path almost everywhere. A new booking becomes a single post holding all ticket and insurance
 * orders, while a change becomes one post for each request from changeRequests. Both report
 * MadeFlights, from which finish opens the closing page.
 */
import type { Booking } from '~/components/flights/booking/Booking'
import { settings } from '~/platform/settings'
import { bookedBefore } from '~/services/booking/bookedBefore'
import { type BookingApproval, bookingApproval } from '~/services/booking/bookingApproval'
import type { MadeOrder, Orderable, Post } from '~/services/booking/Confirmation'
import { findOrders } from '~/services/booking/findOrders'
import { openOrderSubmitted } from '~/services/booking/orderSubmitted'
import { isPaymentAuthorised, newSaleOrder } from '~/services/booking/salesOrder'
import { setPassengers } from '~/services/booking/setPassengers'
import { PaymentMethod, SettlementType } from '~/services/codes/payments'
import { unknownOutcome } from '~/services/core/async/lookFor'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { type ChangedOrder, dropFlightBooking } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { PassengerJournal } from '~/services/methods/orders'
import { OrderInfo, salesOrderAddServer } from '~/services/orders/orders'
import { categoryOf } from '~/services/travellers/travellers'
import { airOrders } from './airOrders'
import { changeRequests } from './changeOrders'
import { filledFlights } from './filledFlights'
import { findFlightChanges } from './findFlightChanges'
import { insuranceOrders } from './insuranceOrders'

interface MadeFlights extends MadeOrder {
  PaymentMethodID: number
  /** The amount of an order that was found after its answer was lost; otherwise the form's total holds. */
  TotalAmount?: number
}

interface Ordered {
  booking: Booking
  user: AccountRecord
  approval: BookingApproval
}

/**
 * A change has no filled-in form, so its people come from the ticket holders, by PassengerCode or
 * else PersonCode.
 */
const travellerCodes = ({ props, ticketHolders, entries }: Booking): string[] =>
  props.toChange
    ? ticketHolders.map(({ PassengerCode, PersonCode }) => PassengerCode ?? PersonCode)
    : [...entries.employeeList, ...entries.passengers].map(({ PersonCode }) => PersonCode)

const travellersOf = ({ entries }: Booking) => setPassengers(entries.employeeList, entries.passengers)

/**
 * The record by which bookedBefore looks for earlier orders: each traveller is listed with all
 * flights of the booking.
 */
function journals(booking: Booking): PassengerJournal[] {
  const Segments = booking.flightList.map((flight) => ({
    DepartureDate: flight.DepartureDate,
    ArrivalDate: flight.ArrivalDate,
    DepartureCity: flight.Departure.cityIataCode,
    ArrivalCity: flight.Arrival.cityIataCode,
    ProductType: categoryOf(booking.ticketType),
  }))
  // A traveller without a certificate number is sent with null, as the default replaces undefined.
  return travellersOf(booking).map(({ PassengerName, CertNr = null }) => ({ Name: PassengerName, CertNr, Segments }))
}

/** The order of the booking as it is shown. */
function newOrder({ booking, user, approval }: Ordered, isAuthorised: boolean): Post<MadeFlights> {
  const travellers = travellersOf(booking)
  const ordered = { booking, user, approval, travellers }
  // The ticket orders come first because insuranceOrders links each insurance to one of them by
  // ID.
  const tickets = airOrders(ordered)
  // An authorisation applies to every product order, insurances included, so the settlement type
  // is set after both lists are joined. Each order is copied for it, not altered.
  const SaleOrder = {
    ...newSaleOrder(user, settings.flightOfficeCode, booking.entries.booking, booking.props.param.BTANr),
    CustomerApproveStatusID: approval.CustomerApproveStatusID,
    Passengers: travellers,
    ProductSalesOrders: [...tickets, ...insuranceOrders(ordered, tickets)].map((order) =>
      isAuthorised ? { ...order, SettlementTypeID: SettlementType.Authorised } : order,
    ),
  }
  // The order is built before this function is returned, so calling it again sends the same
  // content with the same IDs.
  return async () => {
    const reply = await salesOrderAddServer({
      SaleOrder,
      IsUsePSOAssign: true,
      SalesPerson: user.SignedAccount,
      operationLogRemark: '新增订单(下单并订座)--src-stores-booking-index',
      operationLogBusinessType: '机票预定页面-新增订单(下单并订座)',
      operationLogAction: '下单',
    })
    const { PaymentMethodID } = booking.entries.payment
    return mapReply(reply, ({ ID, SOShortNr }) => ({ ID, SOShortNr, PaymentMethodID }))
  }
}

/** Tickets are changed one by one. What an answer without a new product order means is not known. */
function ticketChanges(ordered: Ordered, order: ChangedOrder): Post<MadeFlights>[] {
  const { TradeID: SOShortNr, PaymentMethodID } = order.Trade
  // changeRequests runs at once, while each request waits for its function to be called. An error
  // about a missing price therefore comes up before the first change is sent.
  return changeRequests({ ...ordered, order }).map((request) => async (): Promise<Reply<MadeFlights>> => {
    const reply = await OrderInfo.updateSalesOrder({
      ...request,
      operationLogRemark: '退改签单(修改订单)--src-stores-booking-employee-edit',
      operationLogBusinessType: '机票预定页面-退改签单修改订单',
      operationLogAction: '修改订单',
    })
    // A failure is passed on as it is. A success without PSOInfos is turned into an unknown
    // outcome, as it proves neither that the change was made nor that it was not.
    if (!reply.ok) return reply
    const changes = reply.value.PSOInfos
    return changes?.length ? answered({ SOShortNr, changes, PaymentMethodID }) : unknownOutcome
  })
}

async function findChanges(booking: Booking, order: ChangedOrder): Promise<Reply<MadeFlights[]>> {
  const { TradeID: SOShortNr, PaymentMethodID } = order.Trade
  // Gives changes found in the order the same shape as changes just made, one entry for each
  // number, so finish can treat both alike.
  return mapReply(await findFlightChanges(booking, order), (numbers) =>
    numbers.map((PSOShortNr) => ({ SOShortNr, changes: [{ PSOShortNr }], PaymentMethodID })),
  )
}

/** A flight booking, or a change of tickets, on its way to the order. */
export function orderableFlights(booking: Booking, user: AccountRecord): Orderable<MadeFlights, boolean> {
  const { param, toChange, orderDetail } = booking.props
  // Set only if the booking is a change and also carries the order to be changed; the functions
  // below test this value, not `toChange`.
  const changed = toChange ? orderDetail : undefined
  // Airline, number and departure of each flight make up the subject, together with the order
  // number for a change. The same flights booked anew and taken as a change thus have different
  // subjects.
  const flights = booking.flightList.map((each) => each.MarketingAirline + each.FlightNumber + each.DepartureDate)
  return {
    subject: [changed?.Trade.TradeID, flights].join(),
    travellers: travellerCodes(booking),
    isChange: Boolean(changed),
    // The entries are read when the function is called, not when the Orderable is made.
    approval: () =>
      bookingApproval(
        {
          category: categoryOf(booking.ticketType),
          isPrivate: !booking.isPublic,
          application: param.BTANr,
          costCentre: booking.entries.info.CostCenterID,
          isAgainstPolicy: booking.IsContrPolicy,
          payment: booking.entries.payment,
          travellers: travellerCodes(booking),
          hasOutsiders: booking.entries.passengers.length > 0,
        },
        user,
      ),
    duplicate: changed
      ? undefined
      : () => bookedBefore(journals(booking), () => ({ content: '该旅客的航班信息已经下单，是否继续下单?' })),
    // A change is searched for within its own order; a new booking has no order number yet and is
    // searched for by travellers and departures.
    find: () =>
      changed
        ? findChanges(booking, changed)
        : findOrders({
            category: categoryOf(booking.ticketType),
            travellers: travellersOf(booking).map((each) => each.PassengerName),
            departures: booking.flightList.map(({ DepartureDate }) => DepartureDate),
          }),
    // A company with an authorisation pays by it what it would otherwise pay monthly.
    prepare: async () =>
      !changed && booking.entries.payment.PaymentMethodID === PaymentMethod.Monthly
        ? isPaymentAuthorised(user)
        : answered(false),
    // `isAuthorised` is the answer of `prepare`. It matters only for a new booking, as `prepare`
    // answers false for a change.
    posts: (approval, isAuthorised) =>
      changed
        ? ticketChanges({ booking, user, approval }, changed)
        : [newOrder({ booking, user, approval }, isAuthorised)],
    // Drops both the booking handed to this page and the entries recorded from the form.
    dropRecords: () => [dropFlightBooking(), filledFlights.drop()],
    // Number, payment and amount are taken from the first entry, since the changes of one order
    // share them. If that entry has no TotalAmount, the booking's own total is used. The product
    // numbers of all entries are put together, so three changes are listed as three; for a new
    // booking PSOInfos stays undefined.
    finish({ made, ...approval }) {
      const [{ SOShortNr, PaymentMethodID, TotalAmount = booking.getTotalPrice }] = made
      openOrderSubmitted({
        ...approval,
        OrderNum: SOShortNr,
        TotalAmount,
        BookState: changed ? '改签申请提交成功' : '订单提交成功',
        PaymentMethodID,
        PSOInfos: changed && made.flatMap(({ changes = [] }) => changes),
      })
    },
  }
}
