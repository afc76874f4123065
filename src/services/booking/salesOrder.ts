import { settings } from '~/platform/settings'
import { ApproveStatus } from '~/services/codes/approvals'
import { FirstStatus } from '~/services/codes/FirstStatus'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { chinaTime } from '~/services/core/values/dates'
import type { AccountRecord } from '~/services/methods/account'
import type { ProductSalesOrder, SaleOrder } from '~/services/methods/salesOrderRequest'
import { getSourceTypeID, OrderInfo } from '~/services/orders/orders'
import { getPaymentMethodByID, type PaymentPair, PayWay } from '~/services/payments/paymentMethods'
import type { BookingContact } from './bookingForm'
import type { RequestNoteBinding } from './searchConditions'

/** Local time with the offset from UTC, as orders have it. */
export const orderTime = (): string => `${chinaTime(Date.now()).replace(' ', 'T')}+08:00`

const signedCompany = (user: AccountRecord) => user.MyInfo.Result.Information.SignedCompanyCode

/** The head of an order: who books, whom to contact, and the application that it goes under. */
export function newSaleOrder(
  user: AccountRecord,
  officeCode: string,
  { Remark, ...contact }: BookingContact,
  application?: RequestNoteBinding,
): SaleOrder {
  return {
    IsWait: false,
    OfficeCode: officeCode,
    BookerID: user.Account,
    BookerName: user.EmpName,
    ...contact,
    LastesDocStatusID: FirstStatus.Order,
    CustomerApproveStatusID: ApproveStatus.NotNeeded,
    OrderDate: orderTime(),
    SourceTypeID: getSourceTypeID(),
    CompanyCode: signedCompany(user),
    CustCompanyCode: user.CorpCode,
    PayCompanyCode: application?.PayCompanyCode,
    RecordID: application?.BTANr,
    TotalAmount: 0,
    CurrencyID: 4,
    StaffCode: settings.orderStaffCode,
    UserCode: settings.orderUserCode,
    Remark,
    Memo: null,
    SalesOrderRawData: { LatestStatusID: FirstStatus.RawOrder },
    SalesOrderAdvanceReceipts: null,
    SalesOrderTags: null,
    Watcher: null,
    CustContactInfo: contact,
  }
}

interface OrderedProduct {
  category: number
  payment: PaymentPair
  /** What the customer pays, and what the supplier gets of it. */
  amount: number
  /** Null where the vendor has not named it. */
  vendorAmount: number | null
  /** The supplier's code. */
  vendorCode: string
}

/** What every product order says; insurances need no more. */
export function newProductOrder(
  user: AccountRecord,
  { category, payment, amount, vendorAmount, vendorCode }: OrderedProduct,
): ProductSalesOrder {
  return {
    CustomerDocStatusID: OrderStatus.Submitted,
    ProductCategoryID: category,
    CompanyCode: signedCompany(user),
    StaffCode: settings.orderStaffCode,
    ...payment,
    TotalAmount: amount,
    ReceivedAmount: 0,
    BalanceAmount: 0,
    CashCouponAmount: 0,
    CurrencyID: 4,
    VendorTotalAmount: vendorAmount,
    MiddleVendorTotalAmount: vendorAmount,
    MiddleVendorInfo: {
      MiddleVendorCurrencyID: 4,
      MiddleVendorTotalAmount: vendorAmount,
      MiddleVendorCode: vendorCode,
    },
    InternalVendorInfo: {
      VendorTotalAmount: vendorAmount,
      VendorCurrencyID: 4,
      InternalVendorCode: signedCompany(user),
    },
    IP: null,
    LatestDocStatusID: FirstStatus.Product,
    LatestOperationStatusID: FirstStatus.Operation,
    CreateDate: orderTime(),
    IsProxyNote: false,
    IsSettlementNote: false,
  }
}

/**
 * The fields that flights, hotels and trains add: why somebody travels, and keys that the order system expects though
 * their values stand elsewhere.
 */
export const travelOrderFields = (isPrivate: boolean, purpose: string | null) =>
  ({
    UserCode: settings.orderUserCode,
    TransferOrderFormulaID: settings.transferFormulaId,
    TransferOrderFormulaNr: settings.transferFormulaNumber,
    TravelPurpose: isPrivate ? null : purpose,
    TravelNatureCode: isPrivate ? 'Private' : 'Public',
    IsApprove: false,
    IsAllowClose: false,
    IsAllowCustomerApprove: null,
    DeliveryMethodID: null,
    DeliveryAddress: null,
    IsContrPolicy: null,
    ContrReason: null,
    ContrContent: null,
    Discount: null,
    CustomerRefundAmount: null,
    ReschedulingTicketAmount: null,
    ReschedulingIntro: null,
    CostCenterID: null,
    CostCenterInfo: null,
    TicketPrice: null,
    Tax: null,
    PSOInsurance: null,
    InsuranceDetails: null,
    InsuranceExpenses: null,
    PSOTravelProducts: null,
    SalesOrderAdvanceCashCoupon: null,
  }) satisfies Partial<ProductSalesOrder>

/** The time limit for the payment: half an hour for an order that is paid now, otherwise none. */
export const paymentTimeLimit = (payment: PaymentPair): string | null =>
  getPaymentMethodByID(payment) === PayWay.Now ? chinaTime(Date.now() + 30 * 60_000) : null

/** Whether the company has authorised the service to take its payments. */
export const isPaymentAuthorised = async (user: AccountRecord): Promise<Reply<boolean>> =>
  mapReply(await OrderInfo.getCompanyAuthPaymentByCompCode({ CompanyCode: user.CorpCode }), ({ CompanyAuthPayment }) =>
    Boolean(CompanyAuthPayment?.IsEnable),
  )

/** The travellers of a product order that covers all of them: each is named by their place in the order's list. */
export const passengerIndexes = (travellers: readonly unknown[]) =>
  travellers.map((_, PassengerIndex) => ({ PassengerIndex }))
