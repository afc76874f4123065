/*
 * Builds the parts of a sales order for a ride and sends it. The head, the product fields and the
 * rental lines are all made from one OrderedRide, so the estimate's id stands in the head as
 * CustomerSONr and in the product as PNR. Only carRentals has to wait, for the city codes; the
 * rest is plain copying. Nothing reaches a driver until the finished order is handed to
 * postCarOrder.
 */
import { settings } from '~/platform/settings'
import { orderTime, passengerIndexes } from '~/services/booking/salesOrder'
import { CarInfo } from '~/services/cars/cars'
import { getCityCodeName, shortCityName } from '~/services/cars/search/carCities'
import { ApproveStatus } from '~/services/codes/approvals'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { ProductCategory } from '~/services/codes/productCategory'
import type { AccountRecord } from '~/services/methods/account'
import type { CarOffer } from '~/services/methods/cars'
import type { OrderContact, PSOCarRental, SaleOrder } from '~/services/methods/salesOrderRequest'
import { type CarPoint, type CarStaff, LEAVE_NOW } from './carBooking'

// The orders of the current and of the older car pages have these parts in common.

export interface OrderedRide {
  /** The id of the estimate. */
  orderId: string
  departure: Pick<CarPoint, 'address' | 'city'>
  arrival: Pick<CarPoint, 'address' | 'city'>
  /**
   * Either LEAVE_NOW or a written time; it must go through pickUpTime before it enters an order.
   */
  departureDate: string
  /** All these offers are called; the first driver who accepts gets the ride. */
  offers: readonly CarOffer[]
  staff: readonly CarStaff[]
}

/**
 * LEAVE_NOW is a word for the screen, so it becomes a real time only when the order is built; a
 * chosen time passes unchanged.
 */
export const pickUpTime = (departureDate: string): string => (departureDate === LEAVE_NOW ? orderTime() : departureDate)

/**
 * The text comparison makes 0 and "0" alike. Whatever else comes, a missing value included, counts
 * as "M".
 */
export const sexOf = ({ Sex }: Pick<CarStaff, 'Sex'>): 'F' | 'M' => (String(Sex) === '0' ? 'F' : 'M')

/**
 * The contact is the user who books, who need not be among the travellers.
 */
export const contactOf = (user: AccountRecord): OrderContact => ({
  ContactPerson: user.EmpName,
  ContactEmail: user.Email,
  ContactMobile: user.Phone,
  ContactTel: user.Tel,
  ContactSex: user.Sex,
})

/** The head of a ride's order, which needs no approval. */
export const carOrderHead = (user: AccountRecord, { orderId }: OrderedRide) =>
  ({
    BookerID: user.Account,
    BookerName: user.EmpName,
    UserCode: settings.orderUserCode,
    StaffCode: settings.orderStaffCode,
    OwnerUserCode: settings.orderUserCode,
    OfficeCode: settings.carOfficeCode,
    CustomerApproveStatusID: ApproveStatus.NotNeeded,
    LatestDocStatusID: 2,
    OrderDate: orderTime(),
    CompanyCode: user.MyInfo.Result.Information.SignedCompanyCode,
    CustCompanyCode: user.CorpCode,
    CustContactInfo: contactOf(user),
    SalesOrderRawData: { LatestStatusID: 2, CustomerSONr: orderId, CreateDate: orderTime() },
  }) satisfies Partial<SaleOrder>

/**
 * PriceRecord names the called offers in their given order: the marks "a" and "b" become "a,b".
 * The fares are not here but in the lines of carRentals.
 */
export const carProductFields = (
  { orderId, offers }: OrderedRide,
  InternalVendorCode: string,
  MiddleVendorCode: string,
) =>
  ({
    GDSCode: settings.carGdsCode,
    PNR: orderId,
    ProductCategoryID: ProductCategory.Ride,
    CustomerDocStatusID: OrderStatus.AwaitingSeat,
    CurrencyID: 4,
    PriceRecord: offers.map(({ PriceMark }) => PriceMark).join(','),
    InternalVendorInfo: { VendorTotalAmount: 0, VendorCurrencyID: 4, InternalVendorCode },
    MiddleVendorInfo: { MiddleVendorCurrencyID: 4, MiddleVendorTotalAmount: 0, MiddleVendorCode },
  }) as const

/** The order's lines, one for each offer. The codes of the two cities are asked for. */
export async function carRentals(ride: OrderedRide, Qty = 1): Promise<PSOCarRental[]> {
  const { departure, arrival } = ride
  // Not awaited yet, so that the same promise can serve both ends of the ride and a second city is
  // asked for at the same time.
  const start = getCityCodeName(departure.city)
  // The short names are compared because a city may come with or without "市".
  const isSameCity = shortCityName(departure.city) === shortCityName(arrival.city)
  // If either code fails to arrive, the whole call rejects and no lines are made.
  const [PickUpCityCode, ReturnCityCode] = await Promise.all([
    start,
    isSameCity ? start : getCityCodeName(arrival.city),
  ])
  // The lines share place, time and travellers, and differ in supplier, price mark and fare.
  // Offers at 20 and 30 give two lines with 20 and 30, not a sum; without offers the list is
  // empty.
  return ride.offers.map(({ SupplierName, PriceMark, TotalFee }) => ({
    BrandName: SupplierName,
    ExpenseCode: PriceMark,
    PickUpModeID: 2,
    PickUpDate: pickUpTime(ride.departureDate),
    PickUpCityCode,
    PickUpLocation: departure.address,
    ReturnCityCode,
    ReturnLocation: arrival.address,
    UnitPrice: TotalFee,
    UseCarTypeID: 1,
    ProductName: '用车',
    CarRentalExpenses: [{ Qty, UnitPrice: TotalFee, TotalAmount: TotalFee, CurrencyID: 4, ExtraFee: 0 }],
    CarRentalDetails: passengerIndexes(ride.staff),
  }))
}

/** Sends the order, which calls the drivers. */
export const postCarOrder = (order: SaleOrder) =>
  CarInfo.createQLPOrder({
    IsBook: true,
    SaleOrder: order,
    operationLogRemark: 'src-stores-car-map',
    operationLogBusinessType: '叫车下单',
    operationLogAction: '下单',
  })
