/*
 * Turns a called ride and the user's account into the order record, without sending it. The common
 * head comes from `carOrderHead` and the rentals from `carRentals`, which is awaited; the way of
 * paying, the application and the travellers fill in the rest around a single product.
 */
import { settings } from '~/platform/settings'
import type { CarRequestNoteRef } from '~/services/cars/booking/carBooking'
import { carOrderHead, carProductFields, carRentals, type OrderedRide, sexOf } from '~/services/cars/booking/carOrder'
import { type CarPayWay, payNow } from '~/services/cars/booking/carPayWays'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { sum } from '~/services/core/values/money'
import type { AccountRecord } from '~/services/methods/account'
import type { SaleOrder } from '~/services/methods/salesOrderRequest'
import { getSourceTypeID } from '~/services/orders/orders'

export interface CalledRide extends OrderedRide {
  payWay: CarPayWay
  /** What the company bears at the most. */
  publicAmount: number
  /** The policy's code for what its rides are for. */
  scene: string
  /**
   * Its presence alone makes the travel nature 'Public', whatever the way of paying. It also
   * brings the order number, the paying company and the cost centre.
   */
  requestNote?: CarRequestNoteRef
}

/** The `SubProductCategoryID` of a ride that is called. */
const HAILED = 824

/** The order of a ride. Its total is the sum of all offers, although only one of them will be driven. */
export async function saleOrder(user: AccountRecord, ride: CalledRide): Promise<SaleOrder> {
  const { payWay, staff, requestNote } = ride
  const head = carOrderHead(user, ride)
  // Offers of 25 and 30 give 55, and the same figure goes into the order and into its product.
  const TotalAmount = sum(ride.offers.map(({ TotalFee }) => TotalFee))
  const CustomerPSONr = requestNote?.customerOrderNr ?? null
  // Stands in for the cost centre when the application names none. It may be absent itself, and
  // then both fields stay undefined.
  const cost = user.MyInfo.Result.CostDetail
  const rentals = await carRentals(ride)
  // The head is spread first so that the fields below win over it. `SalesOrderRawData` is spread
  // once more, since setting it outright would lose what the head has put there. `PublicAmount` is
  // 0 for a ride the user pays now, even if a limit of 50 was answered; that test compares
  // objects, so `payWay` must be the shared `payNow` itself and not a copy.
  return {
    ...head,
    PaymentMethodID: payWay.pay,
    PayCompanyCode: requestNote?.payCompanyCode ?? null,
    RecordID: requestNote?.pnr ?? null,
    SourceTypeID: getSourceTypeID(),
    TotalAmount,
    SalesOrderRawData: { ...head.SalesOrderRawData, CustomerPSONr },
    Passengers: staff.map((traveller) => ({
      PassengerName: traveller.PersonName,
      PassengerCode: traveller.PersonCode,
      Sex: sexOf(traveller),
      ContactMobile: traveller.AccountPhone,
      PassengerTypeCode: 'ADT',
    })),
    SalesOrderMessages: [{ Action: 1, MessageTypeID: 1, OperationID: user.Account }],
    ProductSalesOrders: [
      {
        ...carProductFields(ride, head.CompanyCode, settings.middleVendorCode),
        SubProductCategoryID: HAILED,
        CompanyCode: head.CompanyCode,
        PaymentMethodID: payWay.pay,
        SettlementTypeID: payWay.setTypeId,
        PublicAmount: payWay === payNow ? 0 : ride.publicAmount,
        TravelPurpose: QlpCarApi.sceneTypeName(ride.scene),
        TravelNatureCode: requestNote ? 'Public' : payWay.travelNatureCode,
        CustomerPSONr,
        TotalAmount,
        RentCar: { PSOCarRentals: rentals.map((rental) => ({ ...rental, NumberOfPeople: staff.length })) },
        PSOTicket: requestNote?.costCentre ?? { CostCenterID: cost?.CostID, CostCenterInfo: cost?.CostName },
      },
    ],
  }
}
