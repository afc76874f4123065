/*
 * Gives the shared confirmation step what it needs to order a hotel stay: the approval to ask for,
 * the search for duplicates, the last check, the request itself and what follows it. The status
 * from the approval and the answer of prepare both flow into posts, which builds the order with
 * hotelOrder. What posts returns for the made order comes back in finish.
 */
import { bookedBefore } from '~/services/booking/bookedBefore'
import { bookingApproval } from '~/services/booking/bookingApproval'
import type { MadeOrder, Orderable } from '~/services/booking/Confirmation'
import { findOrders } from '~/services/booking/findOrders'
import { openOrderSubmitted } from '~/services/booking/orderSubmitted'
import { isPaymentAuthorised } from '~/services/booking/salesOrder'
import { ProductCategory } from '~/services/codes/productCategory'
import { mapReply, refused } from '~/services/core/backend/reply'
import { hotelDetailHandOff } from '~/services/hotels/handOffs'
import { isPastStay, stayIsOver } from '~/services/hotels/search/stay'
import type { AccountRecord } from '~/services/methods/account'
import { salesOrderAddServer } from '~/services/orders/orders'
import { guestName } from './guests'
import { filledStay, type Hotel } from './Hotel'
import { hotelOrder } from './hotelOrder'

/**
 * The payment details travel with the made order, because the page that opens afterwards shows
 * them and the reply itself is read only for its numbers.
 */
interface MadeStay extends MadeOrder {
  PaymentMethodID: number
  TotalAmount: number
}

/** A stay on its way to the order. */
export function orderableStay(stay: Hotel, user: AccountRecord): Orderable<MadeStay, boolean> {
  const { detail, param, isPrivate } = stay.props
  const { CheckInDate: DepartureDate, CheckOutDate: ArrivalDate, CityCode: DepartureCity } = param
  // The guests are listed once, when this object is made; a later change of the rooms would not
  // reach the checks below.
  const guests = stay.entries.roomInfos.flat()
  const Segments = [{ DepartureDate, ArrivalDate, DepartureCity, ProductType: ProductCategory.Hotel }]
  return {
    subject: [detail.HotelID, DepartureDate, ArrivalDate].join(),
    travellers: guests.map(guestName),
    // Guests typed in by hand have no PersonCode, and the empty array makes flatMap leave them
    // out.
    approval: () =>
      bookingApproval(
        {
          category: ProductCategory.Hotel,
          isPrivate,
          application: param.BTANr,
          costCentre: stay.entries.info.CostCenterID,
          isAgainstPolicy: stay.IsContrPolicy,
          payment: stay.entries.payment,
          travellers: guests.flatMap(({ PersonCode }) => PersonCode ?? []),
          hasOutsiders: false,
        },
        user,
      ),
    // No document numbers are at hand, so each guest is given by name with the same dates and
    // city.
    duplicate: () =>
      bookedBefore(
        guests.map((guest) => ({ Name: guestName(guest), CertNr: null, Segments })),
        () => ({ content: '该旅客的酒店信息已经下单，是否继续下单?' }),
      ),
    find: () =>
      findOrders({ category: ProductCategory.Hotel, travellers: guests.map(guestName), departures: [DepartureDate] }),
    // The first night may be over by now: the form may have been left open for hours.
    prepare: async () => (isPastStay(param) ? refused(stayIsOver) : isPaymentAuthorised(user)),
    // The order is built before the request function is returned, so a rate that cannot be ordered
    // throws before anything is sent.
    posts({ CustomerApproveStatusID }, isAuthorised) {
      const asked = {
        SaleOrder: hotelOrder(stay, user, CustomerApproveStatusID, isAuthorised),
        IsUsePSOAssign: true as const,
        operationLogRemark: '酒店新增订单--src-stores-booking-hotel',
        operationLogBusinessType: '酒店预定页面-新增订单',
        operationLogAction: '下单',
      }
      // This amount is what is due after coupons, not the TotalAmount of the order.
      const paid = { PaymentMethodID: stay.entries.payment.PaymentMethodID, TotalAmount: stay.getTotalPrice }
      return [
        async () => mapReply(await salesOrderAddServer(asked), ({ ID, SOShortNr }) => ({ ID, SOShortNr, ...paid })),
      ]
    },
    dropRecords: () => [hotelDetailHandOff.drop(), filledStay.drop()],
    finish: ({ made: [{ SOShortNr, PaymentMethodID, TotalAmount }], ...approval }) =>
      openOrderSubmitted({
        ...approval,
        OrderNum: SOShortNr,
        TotalAmount,
        BookState: '订单提交成功',
        PaymentMethodID,
        Type: 'Hotel',
      }),
  }
}
