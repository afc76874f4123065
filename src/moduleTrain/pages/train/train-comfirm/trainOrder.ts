/*
 * Turns a confirmed train booking into the request that places its order: one product order for
 * the tickets and, where insurance was chosen, one more for each train. Control enters at
 * `trainOrder`, which builds the head, then the ticket product, and hands that product to the
 * insurance step, because each insurance order refers to its ID. Journeys with and without a
 * transfer take the same path and part on `booking.transferDatas`, while `legsOf` supplies the
 * trains for both. Insurance lines name travellers by their place in `booking.employees`, so that
 * list must keep its order throughout the build.
 */
import dayjs from 'dayjs'
import { reasonText } from '~/components/trains/booking/TrainBooking'
import { settings } from '~/platform/settings'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { newProductOrder, newSaleOrder, passengerIndexes, travelOrderFields } from '~/services/booking/salesOrder'
import { BusinessMode, OrderKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { chinaNow } from '~/services/core/values/dates'
import { newGuid } from '~/services/core/values/Guid'
import { multiply, sum } from '~/services/core/values/money'
import type { AccountRecord } from '~/services/methods/account'
import type { InsuranceRate } from '~/services/methods/insurance'
import type {
  ProductSalesOrder,
  PSOTicket,
  PSOTrainDetail,
  SaleOrder,
  SaleOrderPassenger,
} from '~/services/methods/salesOrderRequest'
import { getPaymentMethodByID, type PaymentPair, PayWay } from '~/services/payments/paymentMethods'
import {
  hasAlternates,
  isWaiting,
  setTrainRowData,
  ticketTimeLimit,
  verdictOf,
} from '~/services/trains/booking/grabbing'
import { arrivalOf, type ChosenTrain, departureOf, legsOf, type TrainLeg } from '~/services/trains/booking/trainLegs'
import { chosenInsurance, getOtherFee, getTicketPrice } from '~/services/trains/booking/trainPrices'
import { globalData } from '~/services/trains/globalData'
import { getTrainPassengerAgeSection } from '~/services/trains/passengers/passengers'
import {
  birthdayOf,
  isEmployee,
  isIdentityCard,
  mainProof,
  mobileOf,
} from '~/services/trains/passengers/trainTravellers'
import type { StationMatch } from '~/services/trains/search/trainCityStore'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import type { RailwayAccount, TrainUserRecord } from '~/services/trains/userStore'

/** What is asked right before the order is built. */
export interface TrainFacts {
  /** The traveller's own railway account, where the tickets are bought through it. */
  railwayAccount?: RailwayAccount
  /** The insurance rates, one for each train; empty without insurance. */
  rates: InsuranceRate[]
  /** The stations with their cities, for a journey with a transfer, whose trains do not name them. */
  stations: readonly StationMatch[]
}

/**
 * The input the builders below share. When insurance is chosen, `rates` needs an entry at the
 * place of each train in `legsOf(booking)`; `stations` is read only for a journey with a transfer.
 */
export interface OrderedTrain extends TrainFacts {
  booking: ChosenTrain
  user: AccountRecord
  /** The booker as the train system knows them. */
  booker: Pick<TrainUserRecord, 'FullName' | 'CompanyCode'>
  /**
   * Besides filling the payment fields of each product, this decides whether a ticket carries a
   * payment deadline.
   */
  payment: PaymentPair
  /**
   * Copied unchanged to the head of the order and to the ticket product, so the two agree.
   */
  status: BookingApproval['CustomerApproveStatusID']
}

/**
 * Written as `ExtraFeeItemID` on the fee line that only an exempt purchase carries.
 */
const EXEMPT_FEE_ITEM = 2

/**
 * Makes fields that are sent as an explicit null instead of being left out. Where it is spread
 * before other fields, a later field of the same name wins; where it is spread after them, it
 * blanks them.
 */
const nulls = (...keys: string[]) => Object.fromEntries(keys.map((key) => [key, null]))

/**
 * Matches on the train code and joins the seats without a separator, so ['1A', '1B'] becomes
 * '1A1B'. Without a selection for this train the result is undefined, not an empty string.
 */
export const chosenSeats = ({ bunkSelections }: ChosenTrain, { train_code }: TrainLeg): string | undefined =>
  bunkSelections?.find(({ trainCode }) => trainCode === train_code)?.seats.join('')

/** A traveller's age class. With a masked identity number nobody can tell, and they count as an adult. */
function employeeBirthday(traveller: TrainTraveller) {
  const proof = mainProof(traveller)
  // A masked number has to be caught before the age is worked out; only an identity card is tested
  // for the asterisk, so other documents go by the birthday.
  return isIdentityCard(proof) && proof?.Value.includes('*')
    ? 'ADT'
    : getTrainPassengerAgeSection(birthdayOf(traveller))
}

/**
 * The document decides the name: holders of an identity card go by `PersonName`, others by surname
 * and given name in Latin letters, as in 'LI/MING'. Employees bring their department and company,
 * other travellers their nationality instead.
 */
function toPassenger(traveller: TrainTraveller): SaleOrderPassenger {
  const proof = mainProof(traveller)
  const hasCard = isIdentityCard(proof)
  return {
    PassengerCode: traveller.PersonCode,
    PassengerName: hasCard ? traveller.PersonName : `${traveller.PersonLastNameEN}/${traveller.PersonFirstNameEN}`,
    CertTypeCode: proof?.Name,
    CertNr: proof?.Value,
    Birthday: traveller.Birthday,
    Sex: traveller.Sex,
    ContactMobile: mobileOf(traveller),
    PassengerTypeCode: employeeBirthday(traveller),
    ...(isEmployee(traveller)
      ? {
          DepartmentCode: traveller.DepartmentCode,
          DepartmentCName: traveller.DepartmentName,
          CompanyCode: traveller.CompanyCode,
          CompanyCName: traveller.CompanyName,
        }
      : { Nation: traveller.Nationality }),
  }
}

/**
 * Keeps the order of `employees`, which the `PassengerIndex` of the insurance details counts on.
 * Filtering or sorting here would attach insurance to the wrong person.
 */
export const trainPassengers = ({ employees }: ChosenTrain) => employees.map(toPassenger)

const setPSOPassengers = ({ employees }: ChosenTrain) => passengerIndexes(employees)

/** The age class of the one line that stands for all travellers. */
const partyType = ({ employees }: ChosenTrain) =>
  employees.some((traveller) => employeeBirthday(traveller) === 'ADT') ? 'ADT' : 'CHD'

/**
 * The name has to match exactly. An unknown station gives an empty city instead of stopping the
 * order.
 */
export const cityOf = (station: string, stations: readonly StationMatch[]): string =>
  stations.find(({ n }) => n === station)?.cn ?? ''

/**
 * Makes one detail for each train, numbered from 1: a transfer gives segments 1 and 2, both with a
 * quantity of 2. With a transfer, cities are looked up by station and each train carries its own
 * seat price; otherwise the booking supplies both cities and the price.
 */
function setTrainDetail({ booking, stations }: OrderedTrain): PSOTrainDetail[] {
  const isTransfer = Boolean(booking.transferDatas)
  return legsOf(booking).map((leg, place, legs) => ({
    RouteName: `${leg.from_station}-${leg.arrive_station}`,
    SegmentNr: place + 1,
    SegmentQty: legs.length,
    OriginDate: leg.day,
    TrainNr: leg.train_code,
    CabinClass: leg.seat.type,
    ...nulls(
      'CabinCode',
      'DirectionSeqNr',
      'FirstTravelDate',
      'Email',
      'FareID',
      'PrintingOption',
      'RailProtectionPlan',
    ),
    Seat: chosenSeats(booking, leg),
    DepartureCity: isTransfer ? cityOf(leg.from_station, stations) : booking.form_city,
    DepartureTrainStationCode: leg.train_pro1,
    DepartureTrainStationName: leg.from_station,
    DepartureDate: departureOf(leg),
    ArrivalCity: isTransfer ? cityOf(leg.arrive_station, stations) : booking.arrivel_city,
    ArrivalTrainStationCode: leg.train_pro2,
    ArrivalTrainStationName: leg.arrive_station,
    ArrivalDate: arrivalOf(leg),
    ElapsedTime: leg.cost_time,
    Direction: 1,
    DisplayOrder: 0,
    ...(isTransfer ? { CurrencyID: 4, TicketPrice: Number(leg.seat.price) } : { TicketPrice: getTicketPrice(booking) }),
  }))
}

/** Who bears the costs, and whether and why the policy is broken. */
export function policyFields(booking: ChosenTrain) {
  // The reason is filled in only when the policy is broken, so one left over from an earlier
  // choice is not sent with a booking that complies. `TravelPolicyID` does not depend on the
  // verdict.
  const { cost, policy } = booking
  const { contentStatus, contentPolicy } = verdictOf(booking)
  return {
    CostCenterID: cost?.CostID,
    CostCenterInfo: cost?.CostName,
    IsContrPolicy: contentStatus,
    ContrContent: contentPolicy,
    ContrReason: contentStatus ? reasonText(policy) : '',
    TravelPolicyID: policy?.ID,
  }
}

/**
 * Only immediate payment gets a deadline, 30 minutes from the moment the order is built: built at
 * 10:00, it has to be paid by 10:30. Other ways of paying send null.
 */
const ticketOf = ({ booking, payment }: OrderedTrain): PSOTicket => ({
  ...policyFields(booking),
  PaymentTimeLimit: getPaymentMethodByID(payment) === PayWay.Now ? dayjs().add(30, 'minute').format() : null,
})

/**
 * The part of the ticket product that only a journey without a transfer has. The ticket is copied
 * before its time limit is added, so the object passed in stays as it was. Grabbing mode and the
 * purchase order with the alternates are decided separately, each by its own check.
 */
function singleTrip(booking: ChosenTrain, ticket: PSOTicket): Partial<ProductSalesOrder> {
  return {
    PriceSourceRawData: booking.datas?.queryKey,
    PriceRecord: booking.datas?.queryKey,
    PSOTicket: { ...ticket, TicketTimeLimit: ticketTimeLimit(booking) },
    BusinessModeID: isWaiting(booking) ? BusinessMode.Grabbing : undefined,
    PSOPurchaseOrder: hasAlternates(booking)
      ? { Action: 1, RawData: JSON.stringify(setTrainRowData(booking)) }
      : undefined,
  }
}

function setTransferProductSalesOrder(legs: readonly TrainLeg[], ticket: PSOTicket): Partial<ProductSalesOrder> {
  // A train within the policy adds nothing, and the place is taken before such trains drop out, so
  // a lone breach on the second train still reads '第二段:…'. Two breaches are joined by a semicolon.
  const breaches = legs.flatMap(({ seat }, place) =>
    seat.contentStatus ? `${place === 0 ? '第一段' : '第二段'}:${seat.contentPolicy ?? ''}` : [],
  )
  // The verdict from the single trains replaces the one `policyFields` put into the ticket, which
  // is why it follows the spread. The other ticket fields, the reason among them, are kept. Query
  // keys are joined by commas, and with none at all `PriceRecord` is undefined, not empty.
  return {
    PriceSourceRawData: '',
    PriceRecord: legs.flatMap(({ queryKey }) => queryKey || []).join(',') || undefined,
    PSOTicket: { ...ticket, IsContrPolicy: breaches.length > 0, ContrContent: breaches.join(';') },
    // The part that is shared between cost centres: none, for the form offers no sharing.
    PublicAmount: 0,
  }
}

const setPSOTrain = (leg: TrainLeg) => ({
  ...nulls('TrainTypeCode', 'TrainTypeName', 'ValidDate', 'ProductName', 'TrainUseCountrys', 'RailProtectionPlan'),
  ...nulls('NAdditionalRailDays', 'NAdditionalCarDays', 'NAdditionalCountries'),
  CabinClass: leg.seat.type,
  ProductCode: leg.train_code,
  ArrivalDate: arrivalOf(leg),
})

/**
 * The service fee is charged for each train and each traveller, while the vendor amounts leave it
 * out. With a price of 100, a fee of 5, two trains and three travellers, `fee` is 10, `amount` is
 * (100 + 10) × 3 = 330 and `vendorAmount` is 300.
 */
function setTrainExpense(booking: ChosenTrain) {
  const { employees } = booking
  const price = getTicketPrice(booking)
  const fee = multiply(getOtherFee(booking), legsOf(booking).length)
  const amount = multiply(sum([price, fee]), employees.length)
  const vendorAmount = multiply(price, employees.length)
  return {
    ...nulls('CabinClass', 'Tax', 'ExtraFee', 'VendorExtraFee', 'VendorTax', 'OTVendorExtraFee'),
    PassengerTypeCode: partyType(booking),
    TicketPrice: price,
    VendorTicketPrice: price,
    OTVendorTicketPrice: price,
    OtherFee: fee,
    Qty: employees.length,
    TotalAmount: amount,
    VendorOtherFee: 0,
    OTVendorOtherFee: 0,
    VendorTotalAmount: vendorAmount,
    OTVendorTotalAmount: vendorAmount,
    OTVendorTax: 0,
    CurrencyID: 4,
    VendorCurrencyID: 4,
    OTVendorCurrencyID: 4,
  } as const
}

/**
 * Builds the ticket product. The shared defaults are spread first and the named fields follow, so
 * the order of the spreads matters: a later key replaces an earlier one, even where its value is
 * undefined.
 */
function setProductSalesOrder(ordered: OrderedTrain): ProductSalesOrder {
  const { booking, user, payment, status, railwayAccount } = ordered
  const { items, isPrivate, transferDatas } = booking
  const legs = legsOf(booking)
  const isExempt = items.flag === globalData.ticketTypesEnums.EXEMPTVERIFIBUY
  // Worked out before the product, since its totals also go into `newProductOrder`; the product
  // and its expense line thus cannot show different amounts.
  const expense = setTrainExpense(booking)
  const { TotalAmount: amount, VendorTotalAmount: vendorAmount } = expense
  const vendorCode = settings.middleVendorCode
  return {
    ...newProductOrder(user, { category: ProductCategory.Train, payment, amount, vendorAmount, vendorCode }),
    ...travelOrderFields(isPrivate, null),
    ...(transferDatas ? setTransferProductSalesOrder(legs, ticketOf(ordered)) : singleTrip(booking, ticketOf(ordered))),
    ID: newGuid(),
    GDSCode: 'LT',
    SubProductCategoryID: isExempt ? TrainBuyWay.Exempt : TrainBuyWay.RailwayAccount,
    AutoFlowNr: settings.trainAutoFlowNumber,
    FlowRouteNr: settings.trainFlowRouteNumber,
    CheckCustomerDocStatus: '1',
    StaffCode: '',
    CustomerApproveStatusID: status,
    CustomerPSONr: booking.customerOrderNr,
    TravelPurpose: isPrivate ? '' : reasonText(booking.business),
    PreBookingDay: dayjs(booking.travel_time).diff(chinaNow(), 'day'),
    BigCustomerCode: null,
    TicketExpenses: null,
    PSOQuotePrices: null,
    PSOPassengers: setPSOPassengers(booking),
    PlatformInfo: railwayAccount && {
      PlatformID: 1,
      PlatformUserName: railwayAccount.AccountNr,
      PlatformPassword: railwayAccount.PWD,
    },
    PSOExtraFeeItems: isExempt
      ? [{ ExtraFeeItemID: EXEMPT_FEE_ITEM, ExtraFeeItemDisplayName: '免核验购票', Amount: getOtherFee(booking) }]
      : undefined,
    Train: {
      PSOTrain: transferDatas ? undefined : legs.map(setPSOTrain)[0],
      TrainDetails: setTrainDetail(ordered),
      TrainExpenses: [expense],
    },
  }
}

/**
 * The cover runs from the day of departure to the day of arrival. A night train that leaves on the
 * 16th and arrives on the 17th is insured for both days.
 */
const setPSOInsurance = (leg: TrainLeg, rate: InsuranceRate, price: number) => ({
  EffectiveStart: leg.day,
  EffectiveEnd: arrivalOf(leg, 'YYYY-MM-DD'),
  ProductCode: rate.ProductCode,
  ProductName: rate.ProductName,
  InsurancePlanCode: rate.PlanCode,
  InsurancePlanName: rate.PlanName,
  AdultPrice: price,
  InsuranceCompanyCode: rate.Provider,
  VendorInsuranceProductCode: rate.ProviderProductCode,
  VendorInsurancePlanCode: rate.ProviderPlanCode,
})

/**
 * Gives each traveller one line, indexed from 0 by their place in `employees`.
 */
const setInsuranceDetails = ({ employees }: ChosenTrain, leg: TrainLeg, price: number) =>
  employees.map((_, PassengerIndex) => ({
    PassengerIndex,
    DisplayOrder: 0 as const,
    InsuranceFlightDetails: [{ Action: 1, Amount: price, FlightNr: leg.train_code, TakeOffDate: departureOf(leg) }],
  }))

/**
 * Keeps what the travellers pay apart from what the insurance costs. At a price of 20, a cost of 8
 * and three travellers, the totals are 60 and 24.
 */
function setInsuranceExpenses(booking: ChosenTrain, rate: InsuranceRate, price: number) {
  const { employees } = booking
  const amount = multiply(price, employees.length)
  const vendorAmount = multiply(rate.Cost, employees.length)
  return {
    PassengerTypeCode: partyType(booking),
    UnitPrice: price,
    OtherFee: 0,
    Qty: employees.length,
    TotalAmount: amount,
    CurrencyID: 4,
    DisplayOrder: 0,
    VendorUnitPrice: rate.Cost,
    OTVendorUnitPrice: rate.Cost,
    VendorExtraFee: 0,
    OTVendorExtraFee: 0,
    VendorTotalAmount: vendorAmount,
    OTVendorTotalAmount: vendorAmount,
  } as const
}

/** The insurance orders: one for each train, for all travellers. */
function insuranceProducts(ordered: OrderedTrain, tickets: ProductSalesOrder): ProductSalesOrder[] {
  const { booking, user, payment, rates } = ordered
  const insurance = chosenInsurance(booking)
  // Without insurance the rates are empty, so this return has to come before they are read.
  if (!insurance) return []
  const { transferDatas } = booking
  const price = Number(insurance.ProductPrice)
  return legsOf(booking).map((leg, place) => {
    // Rates are paired with trains by position alone. The cast only satisfies the type checker: a
    // missing entry would throw as soon as its `Cost` is read.
    const rate = rates[place] as InsuranceRate
    const expense = setInsuranceExpenses(booking, rate, price)
    const { TotalAmount: amount, VendorTotalAmount: vendorAmount } = expense
    const vendorCode = settings.middleVendorCode
    // Kept in a variable because the product needs it twice, as its own ID and as the derivative
    // in `PSORelated`, which ties it to the ticket order.
    const ID = newGuid()
    return {
      ...newProductOrder(user, { category: ProductCategory.Insurance, payment, amount, vendorAmount, vendorCode }),
      ID,
      SubProductCategoryID: rate.SubProductCategoryID,
      PSOTypeID: OrderKind.Added,
      GDSCode: rate.GDSCode,
      StaffCode: '',
      VendorTotalAmount: undefined,
      MiddleVendorTotalAmount: 0,
      VendorCurrencyID: 4,
      TravelNatureCode: transferDatas ? undefined : tickets.TravelNatureCode,
      PSORelated: { Action: 1, OriginalID: tickets.ID ?? '', DerivativeID: ID },
      PSOTicket: ticketOf(ordered),
      Insurance: {
        PSOInsurance: { PassengerIndex: transferDatas ? undefined : 0, ...setPSOInsurance(leg, rate, price) },
        InsuranceDetails: setInsuranceDetails(booking, leg, price),
        InsuranceExpenses: [expense],
      },
    }
  })
}

/** The order of one train, or of two with a transfer between them. */
export function trainOrder(ordered: OrderedTrain): SaleOrder {
  const { booking, user, booker, status } = ordered
  const { contactPerson = '', contactMobile = '', contactEmail = '', remark = '', recordID } = booking
  const contact = { ContactPerson: contactPerson, ContactMobile: contactMobile, ContactEmail: contactEmail }
  // The contact is passed in here although the fields of the same name are set to null below; the
  // head has to be built from it first.
  const head = newSaleOrder(user, '', { ...contact, Remark: remark })
  // Has to exist before the insurance products, which take its ID and, without a transfer, its
  // `TravelNatureCode`.
  const tickets = setProductSalesOrder(ordered)
  // `RecordID` keeps only what stands before the first dot, so 'A12.3' becomes 'A12', while
  // `CustomerSONr` gets the whole value. Without a record the first is an empty string and the
  // second undefined.
  return {
    ...head,
    // Train orders name their contact in `CustContactInfo` alone, and no office, staff or user.
    ...nulls('ContactPerson', 'ContactMobile', 'ContactEmail'),
    BookerName: booker.FullName,
    CustCompanyCode: booker.CompanyCode,
    StaffCode: '',
    UserCode: '',
    PayCompanyCode: booking.payCompanyCode,
    RecordID: recordID?.split('.')[0] ?? '',
    SalesOrderRawData: { ...head.SalesOrderRawData, CustomerSONr: recordID },
    CustomerApproveStatusID: status,
    TotalAmount: tickets.TotalAmount,
    Passengers: trainPassengers(booking),
    ProductSalesOrders: [tickets, ...insuranceProducts(ordered, tickets)],
  }
}
