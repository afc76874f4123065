/*
 * Turns a filled-in hotel stay, the account that books it and its approval status into the sale
 * order that is sent to the backend. hotelOrder makes the head and the passengers, and
 * setProductSalesOrder makes the one product order, joining the common fields with the hotel part,
 * the ticket, the coupons and the shares of the cost. The stay is only read. Passengers, passenger
 * references and rooms all rely on the same flattened order of roomInfos, so a change of that
 * order in one place must be made in the others. Rates without nights, or without a known excess
 * when the traveller pays it, end in an error instead of an order.
 */
import { settings } from '~/platform/settings'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { chosenCoupons } from '~/services/booking/bookingEntries'
import {
  newProductOrder,
  newSaleOrder,
  passengerIndexes,
  paymentTimeLimit,
  travelOrderFields,
} from '~/services/booking/salesOrder'
import { SettlementType } from '~/services/codes/payments'
import { ProductCategory } from '~/services/codes/productCategory'
import { formatTime } from '~/services/core/values/dates'
import { sum } from '~/services/core/values/money'
import { advanceCashCoupons } from '~/services/coupons/coupons'
import type { RoomRate } from '~/services/hotels/handOffs'
import { violationText } from '~/services/hotels/rateTexts'
import type { AccountRecord } from '~/services/methods/account'
import type { ProductSalesOrder, PSOTicket, SaleOrder, SaleOrderPassenger } from '~/services/methods/salesOrderRequest'
import { guestName } from './guests'
import { getExceedFee, type Hotel } from './Hotel'
import { hotelPart, vendorTotal } from './hotelPart'

/**
 * Taken from the approval's own type, so that a change of the possible statuses there shows up
 * here when types are checked.
 */
type Status = BookingApproval['CustomerApproveStatusID']

/** The guests as the order has them: a hotel is told names, and no documents. */
export const setPassengers = ({ entries, props }: Hotel): SaleOrderPassenger[] =>
  entries.roomInfos.flat().map((guest) => ({
    PassengerCode: guest.PersonCode,
    PassengerName: guestName(guest),
    CertTypeCode: 'ID',
    CertNr: null,
    Sex: 0,
    ContactMobile: guest.Phone || null,
    PassengerTypeCode: 'ADT',
    Nation: props.param.Nationality || 'CN',
  }))

/**
 * IsContrPolicy has three states: null for a private stay, to which no policy applies, and
 * otherwise true or false. A reason typed into the form goes along only while the stay breaks the
 * policy. The cancellation rules are joined into one text, so 甲 and 乙 become 甲#乙, and an empty
 * time limit becomes null.
 */
function ticketOf({ props: { data, employee, isPrivate }, entries, IsContrPolicy }: Hotel): PSOTicket {
  const { info, payment } = entries
  return {
    TravelPolicyID: employee[0]?.PolicyID ?? null,
    CostCenterID: info.CostCenterID,
    CostCenterInfo: info.CostCenterInfo,
    JourneyType: null,
    IsContrPolicy: isPrivate ? null : IsContrPolicy,
    ContrReason: IsContrPolicy ? info.ContrReason : null,
    ContrContent: IsContrPolicy ? violationText(data) : null,
    EI: data.CancelPolicy?.PolicyDetails?.join('#') ?? null,
    RefundTicketTimeLimit: formatTime(data.CancelPolicy?.FreeCancelDate, 'YYYY-MM-DD HH:mm') || null,
    CoreFareid: null,
    CustomerCode: null,
    PaymentTimeLimit: paymentTimeLimit(payment),
  }
}

/** The shares of the cost centres, the company and the traveller; empty where one cost centre bears all. */
function sharesOf(stay: Hotel): Pick<ProductSalesOrder, 'PSOCostCenters' | 'PublicAmount' | 'PrivateAmount'> {
  const { info, PSOCostCenters, beyondPolicy } = stay.entries
  const { CostCenterID, CostCenterInfo } = info
  // The list is copied so that the order does not hold the store's own array; the rows in it are
  // still the same objects. Below, a row without an amount counts as NaN and not as 0, so a
  // forgotten amount cannot look like a valid sum.
  const shares = [...PSOCostCenters]
  if (!beyondPolicy)
    return shares.length > 0
      ? { PSOCostCenters: shares, PublicAmount: sum(shares.map(({ Amount }) => Amount ?? Number.NaN)) }
      : {}
  // If an unknown excess counted as 0, the company would pay the traveller's part.
  if (getExceedFee(stay.props) === undefined) throw new Error('The rate names no excess')
  // This is the company's part once the traveller pays the excess: with 440 due and an excess of
  // 100 it is 340, and getSpotFee gives the other 100. Without a split, the chosen cost centre
  // gets one row that bears the whole of the company's part.
  const Amount = stay.getDividePrice
  return {
    PSOCostCenters:
      shares.length > 0 ? shares : [{ CostCenterID, CostCenterInfo, CurrencyID: 4, Amount, Percentage: 100, SeqNr: 1 }],
    PublicAmount: Amount,
    PrivateAmount: stay.getSpotFee,
  }
}

/**
 * The first argument fills RawData, the second ReturnRawData, the reverse of the order in which
 * the fields are written.
 */
const setPSOPurchaseOrder = (RawData: null, ReturnRawData: string): ProductSalesOrder['PSOPurchaseOrder'] => ({
  ReturnRawData,
  RawData,
  FomartType: 1,
  VPriceVersion: 0,
})

/**
 * The currency is text here, while the other currency fields of the order are numbers.
 */
const setPSORawData = ({ RoomName, GrossPercent }: RoomRate): ProductSalesOrder['PSORawData'] => ({
  OTAgentRebates: [{ DisplayType: RoomName, Percentage: GrossPercent, CurrencyID: '4' }],
})

/**
 * Gives one reference for each guest, not for each room; it must see the guests in the same order
 * as setPassengers.
 */
const setPSOPassengers = ({ entries }: Hotel) => passengerIndexes(entries.roomInfos.flat())

/**
 * The order of the spreads matters: a later field replaces an earlier one of the same name. The
 * common fields therefore come first, and sharesOf comes late and may add nothing.
 */
function setProductSalesOrder(stay: Hotel, user: AccountRecord, status: Status): ProductSalesOrder {
  const { data, param, isPrivate } = stay.props
  // The order carries this part twice, spread among its own fields and whole under Hotel. Both
  // share the same nested objects, so a later change to one would show in the other.
  const part = hotelPart(stay)
  return {
    ...newProductOrder(user, {
      category: ProductCategory.Hotel,
      payment: stay.entries.payment,
      amount: data.TotalAmount,
      vendorAmount: vendorTotal(stay),
      vendorCode: data.AgencyRay,
    }),
    ...travelOrderFields(isPrivate, stay.entries.info.TravelPurpose),
    GDSCode: data.Vendor,
    SubProductCategoryID: 703,
    BusinessModeID: 2,
    CompanyCode: user.CorpCode,
    CustomerApproveStatusID: status,
    PriceRecord: data.RateCode,
    VendorCurrencyID: 4,
    MiddleVendorCurrencyID: 4,
    BigCustomerCode: data.BigCustomerCode,
    DeliveryMethodID: 3,
    PreBookingDay: null,
    ServerCacheID: settings.hotelServerCacheId,
    PSOTicket: ticketOf(stay),
    TicketExpenses: null,
    PSOQuotePrices: null,
    PSOPurchaseOrder: setPSOPurchaseOrder(null, data.RateCode),
    ...part,
    Hotel: part,
    SalesOrderAdvanceCashCoupons: advanceCashCoupons(chosenCoupons(stay.entries)),
    ...sharesOf(stay),
    CustomerPSONr: param.customerPSONr?.[0]?.CustomerPSONr,
    PSORawData: setPSORawData(data),
    PSOPassengers: setPSOPassengers(stay),
  }
}

/** The order of a stay as it is shown. A company's authorisation settles it, whichever way of paying was chosen. */
export function hotelOrder(stay: Hotel, user: AccountRecord, status: Status, isAuthorised: boolean): SaleOrder {
  const { booking, otherDemand, otherRequirements } = stay.entries
  // The application is an object whose field of the same name holds its number, hence BTANr?.BTANr
  // further down.
  const { BTANr } = stay.props.param
  const head = newSaleOrder(user, settings.hotelOfficeCode, booking, BTANr)
  // Labels go into the remark word for word. Blank texts are dropped before joining, so an empty
  // remark with two wishes gives just the two labels and one comma.
  const wishes = otherDemand.filter(({ checked }) => checked).map(({ label }) => label)
  // For an authorised order the settlement type is replaced after everything else is built, while
  // the chosen PaymentMethodID stays as it is.
  const order = setProductSalesOrder(stay, user, status)
  return {
    ...head,
    BookerName: booking.ContactPerson,
    ContactPerson: user.FirstNameEn && user.LastNameEn ? `${user.FirstNameEn}/${user.LastNameEn}` : null,
    CustomerApproveStatusID: status,
    Remark: [booking.Remark, ...wishes, otherRequirements].filter((text) => text.trim()).join(','),
    SalesOrderRawData: { ...head.SalesOrderRawData, CustomerSONr: BTANr?.BTANr },
    Passengers: setPassengers(stay),
    ProductSalesOrders: [isAuthorised ? { ...order, SettlementTypeID: SettlementType.Authorised } : order],
  }
}
