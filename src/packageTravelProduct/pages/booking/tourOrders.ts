/*
 * Turns the state of the booking form into the two request bodies that the tour can send.
 * saleOrder builds the order itself, with one line per expense from orderLine; groupBookingOrder
 * builds the request for a place in a group, which goes out before the order. Both only read the
 * store and send nothing. The numbers that come back for a held place are not set here: the caller
 * spreads them over the finished order.
 */
import { addressText } from '~/components/places/addresses/AddressBook'
import { settings } from '~/platform/settings'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { ApproveStatus } from '~/services/codes/approvals'
import { FirstStatus } from '~/services/codes/FirstStatus'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { convertProductType, ProductType } from '~/services/codes/productTypes'
import { chinaTime } from '~/services/core/values/dates'
import { multiply, sum } from '~/services/core/values/money'
import { advanceCashCoupons } from '~/services/coupons/coupons'
import type { PSOTravelProduct, SaleOrder } from '~/services/methods/salesOrderRequest'
import type { GroupBuyBookingOrder } from '~/services/methods/travel'
import type { PaymentPair } from '~/services/payments/paymentMethods'
import type { AddressDraft } from '~/services/places/deliveryAddresses'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import type { BookingExpense, GroupBuy } from '~/services/tours/travelProduct'
import type { TravelBookingStore } from './TravelBookingStore'

/**
 * saleOrder picks Courier as soon as the store has an address object, and None without one.
 * DeliveryAddress is filled only once an address has been chosen in it.
 */
const DeliveryMethod = { Courier: 1, None: 3 } as const

/** An order has one field for all that the courier needs; its contact may be somebody else. */
const recipient = (address: AddressDraft) => [addressText(address), address.Consignee, address.Phone].join(' ')

/** The order system expects the courier's fee in every line, although it is paid once. */
function orderLine({ item, contact }: TravelBookingStore, expense: BookingExpense): PSOTravelProduct {
  const { Qty, BasePrice, VendorBasePrice } = expense
  // The fee is added once per line, after the multiplication: a price of 100, a quantity of 2 and
  // a fee of 10 give 210. With two such lines each carries its own 10, so the lines add up to more
  // than the fee paid once.
  const total = (price: number) => sum([multiply(price, Qty), item.ExpressCharge])
  // A flash sale names the item's UnitCode twice, as PPSalesUnitCode and as SKUnitCode. A group
  // buy uses it for the first only, and other sales send the expense's VendorCode there.
  const isFlash = item.SaleModeID === ProductType.Spike
  return {
    ProductName: item.Name,
    ProductCode: item.Code,
    ProductTypeID: 1,
    StartDate: item.StartDate,
    EndDate: item.EndDate,
    PPSalesUnitCode: isFlash || item.GroupBuy ? item.UnitCode : expense.VendorCode,
    PPSalesUnitDisplayName: expense.Desc,
    SKUnitCode: isFlash ? item.UnitCode : '',
    PPSalesCollectionDisplayName: expense.CollectionName,
    Remark: contact.Remark,
    PassengerInfoOption: item.PassengerInfoOption,
    PUnitCode: expense.PUnitCode ?? item.PUnitCode,
    TravelProductDetails: [{ PassengerIndex: 0, Status: -1 }],
    TravelProductExpenses: [
      {
        CurrencyID: 4,
        Qty,
        UnitPrice: BasePrice,
        TotalAmount: total(BasePrice),
        VendorUnitPrice: VendorBasePrice,
        VendorTotalAmount: total(VendorBasePrice),
        OTVendorUnitPrice: VendorBasePrice,
        OTVendorTotalAmount: total(VendorBasePrice),
        ExtraFee: item.ExpressCharge,
      },
    ],
  }
}

/** The order of the form as it stands. */
export function saleOrder(
  store: TravelBookingStore,
  { PaymentMethodID, SettlementTypeID }: PaymentPair,
  { CustomerApproveStatusID }: BookingApproval,
): SaleOrder {
  // Two amounts are in play. The outer order's TotalAmount is store.payable, while the product
  // order inside it, with its vendor amounts, takes getTotalPrice; the chosen coupons travel
  // beside it as a list of their own.
  const { item, user, address, getTotalPrice: total } = store
  // Remark is taken out because it has a field of its own on the order; CustContactInfo gets the
  // contact without it.
  const { Remark, ...contact } = store.contact
  const { Account, Information } = user.MyInfo.Result
  // One reading of the clock serves both times, so the payment limit lies exactly 30 minutes after
  // CreateDate: 10:00 gives 10:30. It is the moment the order is built, not the moment it is sent.
  const now = Date.now()
  // Spread into the outer order and into the product order, so that both name the same user,
  // company, payment and currency.
  const shared = {
    UserCode: user.Account,
    StaffCode: Account.PersonCode,
    CompanyCode: Information.SignedCompanyCode,
    PaymentMethodID,
    SettlementTypeID,
    CurrencyID: 4,
  } as const
  // The approval status stands at both levels, and they can differ: when isOwnAffair is set, the
  // product order is Exempt while the outer order keeps the status passed in.
  return {
    ...shared,
    TotalAmount: store.payable,
    Remark,
    BookerID: Account.AccountNo,
    BookerName: contact.ContactPerson,
    OfficeCode: settings.tourOfficeCode,
    SaleModeID: convertProductType(item.SaleModeID),
    SourceTypeID: QlpTravelApi.globalData.sourceTypeID,
    CustCompanyCode: user.CorpCode,
    CustomerApproveStatusID,
    SalesOrderRawData: { LatestStatusID: FirstStatus.RawTourOrder, SourceTypeID: 5 },
    Passengers: store.getPassengers(),
    CustContactInfo: contact,
    ProductSalesOrders: [
      {
        ...shared,
        ProductCategoryID: item.CategoryID,
        SubProductCategoryID: item.SubCategoryID,
        BusinessModeID: 2,
        IsServiceItem: false,
        OwnerUserCode: user.Account,
        CustomerApproveStatusID: store.isOwnAffair ? ApproveStatus.Exempt : CustomerApproveStatusID,
        CustomerDocStatusID: OrderStatus.Submitted,
        LatestDocStatusID: FirstStatus.Product,
        LatestOperationStatusID: FirstStatus.Operation,
        TotalAmount: total,
        ExpenseAmount: total,
        InternalVendorInfo: { VendorTotalAmount: total, VendorCurrencyID: 4, InternalVendorCode: shared.CompanyCode },
        MiddleVendorInfo: {
          MiddleVendorTotalAmount: total,
          MiddleVendorCurrencyID: 4,
          MiddleVendorCode: item.OwnerCode,
        },
        OriginalVendorCode: item.OriginalVendorCode,
        TravelProduct: { PSOTravelProducts: store.expenses.map((expense) => orderLine(store, expense)) },
        CreateDate: chinaTime(now),
        PSOTicket: { PaymentTimeLimit: chinaTime(now + 30 * 60_000) },
        ContactInfo: { PassengerIndex: 0 },
        DeliveryMethodID: address ? DeliveryMethod.Courier : DeliveryMethod.None,
        DeliveryAddress: address?.chosen && recipient(address.chosen),
        SalesOrderAdvanceCashCoupons: advanceCashCoupons(store.chosenCoupons).map((each) => ({
          ...each,
          OwnerTypeID: 2,
        })),
      },
    ],
  }
}

/** The minutes in a unit of time, by the unit's number; any other number means minutes. */
const minutesIn: Record<number, number> = { 68: 24 * 60, 69: 60 }

/** Takes a place in a running group, or opens a new one with the user as its head. */
export function groupBookingOrder(store: TravelBookingStore, group: GroupBuy, Qty: number): GroupBuyBookingOrder {
  // HeadPrice tells the two cases apart. When it is null the user joins a running group: the
  // member price counts and BookingTeamBuy is left out. A head price of 0 still opens a group,
  // since only null or undefined falls back to MemberPrice.
  const { item, user, getTotalPrice: total } = store
  const { ID, TeamBuyID, PersonQty, HeadPrice, MemberPrice } = group
  const BookerID = user.MyInfo.Result.Account.AccountNo
  const start = Date.now()
  // A duration of 2 in unit 68 is 2 × 1440 × 60,000 ms, which is two days; in unit 69 it is two
  // hours, and in another unit two minutes. submitGroup refuses a zero or missing duration or unit
  // before it calls this.
  const end = start + group.Duration * (minutesIn[group.DurationUMID] ?? 1) * 60_000
  // The contact comes first, so the fields below win over any of the same name. The outer amounts
  // are the store's total, but the detail's is price times quantity: a head price of 80 and a
  // quantity of 2 give 160.
  return {
    ...store.contact,
    Action: 1,
    BookingTypeID: 1,
    BTBID: group.BTBID,
    ID,
    TeamBuyID,
    BookerID,
    BookerName: store.contact.ContactPerson,
    PersonQty,
    ActualTotalAmount: total,
    TotalAmount: total,
    CurrencyID: 4,
    BookingOrderDetails: [
      {
        Action: 1,
        ProductID: item.OriginalID,
        TBPSalesUnitCode: group.SalesUnitCode,
        PPSalesUnitCode: item.UnitCode,
        Qty,
        CurrencyID: 4,
        TotalAmount: multiply(HeadPrice ?? MemberPrice, Qty),
        HeadPrice,
        SalesPrice: group.SalesPrice,
        MemberPrice,
        UseDate: group.UseDate,
      },
    ],
    ...(HeadPrice !== null && {
      BookingTeamBuy: {
        Action: 1,
        ID,
        TeamBuyID,
        TeamHeadUserCode: BookerID,
        StartDate: new Date(start).toISOString(),
        EndDate: new Date(end).toISOString(),
        TeamBuyPersonQty: group.TeamBuyPersonQty,
        PersonQty,
      },
    }),
  }
}
