/*
 * Works out whether a presale purchase can be used on a given day and at what surcharge, and
 * builds the backend requests for it. readReservable joins the purchase, its product, the day's
 * price and, where needed, the way of payment into an Offer, and the first refusal on that path
 * ends it. With what the user enters, the Offer becomes a Reservation, from which journalEntry,
 * differenceOrder and bookingRequest are made without further reading of order data.
 */
import type { BookingContact } from '~/services/booking/bookingForm'
import { passengerIndexes } from '~/services/booking/salesOrder'
import { FirstStatus } from '~/services/codes/FirstStatus'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { OrderKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { answered, mapReply, type Reply, refused, together } from '~/services/core/backend/reply'
import { newGuid } from '~/services/core/values/Guid'
import { multiply } from '~/services/core/values/money'
import type { PriceDifferenceRequest } from '~/services/methods/salesOrderRequest'
import type {
  PresaleBookingProduct,
  PresaleBookingRequest,
  ProductDetail,
  ProductJournalEntry,
} from '~/services/methods/travel'
import { OrderInfo } from '~/services/orders/orders'
import type { PaymentPair } from '~/services/payments/paymentMethods'
import { daysOfUse, type ReservationHandoff, reserveBooking } from '~/services/tours/booking/presalePurchase'
import { PriceCalendar } from '~/services/tours/PriceCalendar'
import { ownCode, readProduct } from '~/services/tours/tours'

/** A purchase and the day that is wanted for it, as the backend knows them. */
export interface Offer extends Omit<ReservationHandoff, 'qty'> {
  /**
   * The purchase as reserveBooking returns it; its BalanceQty is what is left to reserve.
   */
  unit: PresaleBookingProduct
  product: ProductDetail
  subName: string
  /** The day's surcharge for one person. */
  price: number
  /** How the surcharge is paid: like the purchase; missing where the day costs no more. */
  payment?: PaymentPair
}

/**
 * bookingRequest spreads these fields straight into the request, so a field added here is sent to
 * the backend too.
 */
export type Reserver = Omit<BookingContact, 'Remark'>

/** An offer with all that the user has entered. */
export interface Reservation extends Offer {
  /**
   * Multiplies the surcharge and is sent as both the pieces and the persons of the booking.
   */
  qty: number
  contact: Reserver
  travellers: Pick<PresaleBookingRequest['BookingPsgCerts'][number], 'PassengerName' | 'CertTypeCode' | 'CertNr'>[]
}

export const dayIsFull = '亲，当前日期已无可预约库存，请选择其他日期预约使用～'

/**
 * Finds the surcharge of one day. A failed calendar is refused with its own message, so that it is
 * not mistaken for a day without stock.
 */
async function priceOn(unit: PresaleBookingProduct, date: string): Promise<Reply<number>> {
  const calendar = new PriceCalendar()
  await calendar.load(daysOfUse(unit, date))
  if (calendar.asked.state === 'failed') return refused(calendar.asked.message)
  // The dates are compared as text, so the wanted date must be written just as the calendar writes
  // it.
  const day = calendar.days.find((each) => each.date === date)
  if (!day) return refused(dayIsFull)
  // A missing price becomes NaN and is refused; plain Number(null) would give 0 and make the day
  // free of charge. A price of 35 stays 35, and -20 becomes 0, so a cheaper day pays nothing back.
  const price = Number(day.SalesPrice ?? Number.NaN)
  return Number.isFinite(price) ? answered(Math.max(price, 0)) : refused('未能获取该日期的差价，请稍后重试')
}

const paymentOf = async (SOShortNr: string): Promise<Reply<PaymentPair>> =>
  mapReply(
    await OrderInfo.getQelSalesOrderDetail({ SOShortNr }),
    ({ OrderRise: { PaymentMethodID, SettlementTypeID } }) => ({ PaymentMethodID, SettlementTypeID }),
  )

export async function readReservable(asked: ReservationHandoff): Promise<Reply<Offer>> {
  const { psoid, orderId, shortNr, date, passengerInfoOption } = asked
  // Comes first because both the product code and the days to ask for are taken from its answer.
  const bought = await reserveBooking(psoid)
  if (!bought.ok) return bought
  const unit = bought.value
  // Written as a negation so that a missing or unreadable balance is refused as well as 0.
  if (!(unit.BalanceQty > 0)) return refused('该订单已没有可预约的份数')
  // Neither read needs the other, so both are started at once.
  const read = await together({
    product: readProduct({ ProductCode: unit.ProductCode }),
    price: priceOn(unit, date),
  })
  if (!read.ok) return read
  const { product, price } = read.value
  // The purchase's order is read only for a day with a surcharge; otherwise a failure there would
  // block a booking that has nothing to pay.
  const payment = price > 0 ? await paymentOf(shortNr) : answered(undefined)
  if (!payment.ok) return payment
  return answered({
    psoid,
    orderId,
    shortNr,
    date,
    passengerInfoOption,
    unit,
    product,
    price,
    subName: unit.PPSalesCollectionDisplayName || unit.PPSalesUnitDisplayName,
    payment: payment.value,
  })
}

export const journalEntry = ({ unit, date, qty, orderId }: Reservation): ProductJournalEntry => ({
  PPSalesUnitCode: unit.PPSalesUnitCode,
  PSPSUCode: unit.PUnitCode,
  TravelDate: date,
  SourceTypeID: 1,
  Qty: qty,
  RecordNr: orderId,
  UserCode: ownCode(),
  CustomerCode: ownCode(),
  Direction: 2,
})

/**
 * Builds the added order that collects the surcharge. The caller supplies the ID because it
 * appears twice: as the order's own and as the DerivativeID that ties it to the purchase.
 */
export function differenceOrder(reservation: Reservation, payment: PaymentPair, ID: string): PriceDifferenceRequest {
  const { psoid, date, price, qty, travellers } = reservation
  // The same total goes to the customer, the internal vendor and the middle vendor: 35 for each of
  // 3 persons gives 105 in all three.
  const total = multiply(price, qty)
  const places = passengerIndexes(travellers)
  return {
    OriginalPSOShortNr: reservation.orderId,
    ProductSalesOrders: [
      {
        ...payment,
        Action: 1,
        ID,
        ProductCategoryID: ProductCategory.Tour,
        PSOTypeID: OrderKind.Added,
        LatestDocStatusID: FirstStatus.Product,
        LatestOperationStatusID: FirstStatus.Operation,
        CustomerDocStatusID: OrderStatus.AwaitingPayment,
        CurrencyID: 4,
        TotalAmount: total,
        Intro: [reservation.subName, date, price].join('-'),
        DisplayName: [reservation.unit.PPSalesUnitDisplayName, date, price].join('-'),
        InternalVendorInfo: { VendorTotalAmount: total, VendorCurrencyID: 4 },
        MiddleVendorInfo: {
          MiddleVendorCode: reservation.product.VendorCode,
          MiddleVendorCurrencyID: 4,
          MiddleVendorTotalAmount: total,
        },
        PSOPassengers: places,
        PSORelated: { Action: 1, OriginalID: psoid, DerivativeID: ID },
        TravelProduct: {
          PSOTravelProducts: [
            {
              StartDate: date,
              TravelProductExpenses: [{ Action: 1, Qty: qty, UnitPrice: price }],
              TravelProductDetail: places.map((place) => ({ ...place, PSOID: psoid, StatusID: -1 })),
            },
          ],
        },
      },
    ],
  }
}

/**
 * Names the fields one by one instead of spreading the reservation, which also holds the unit and
 * the payment. Each call gives the travellers new ids, so two requests built from one reservation
 * differ.
 */
export const bookingRequest = ({ product, price, qty, ...reservation }: Reservation): PresaleBookingRequest => ({
  ...reservation.contact,
  PSOID: reservation.psoid,
  TravelProductID: product.ID,
  UseDate: reservation.date,
  BookingQty: qty,
  PersonQty: qty,
  VendorCode: product.VendorCode,
  DifferenceUnitPrice: price,
  DifferenceTotalAmount: multiply(price, qty),
  CurrencyID: 4,
  SOShortNr: reservation.orderId,
  ShortNr: reservation.shortNr,
  BookingPsgCerts: reservation.travellers.map((traveller) => ({
    ...traveller,
    PassengerTypeCode: 'ADT',
    PassengerInfoID: newGuid(),
  })),
})
