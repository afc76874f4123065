import { makeAutoObservable, observableRef } from 'mobx'
import type { PriceDetailLine, PricedBooking } from '~/components/booking/BookToolbar'
import type { ExtrasBooking } from '~/components/flights/extras/BookedExtras'
import type { InsuranceChoice } from '~/components/flights/insurance/insuranceLines'
import type { TravellingEmployee, TravellingPassenger } from '~/components/travellers/records'
import { type BookingContact, type BookingFormInfo, emptyForm, type ReasonOption } from '~/services/booking/bookingForm'
import { tripTypeOf } from '~/services/booking/flightConditions'
import { TicketType } from '~/services/codes/flightTrips'
import { sum } from '~/services/core/values/money'
import { type CouponRecord, couponAmount } from '~/services/coupons/coupons'
import type { ChangedOrder, FlightBookingHandoff, FlightTraveller } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { CertificateType, PassengerType, ServiceFeeConfig } from '~/services/methods/company'
import type { PSOCostCenter } from '~/services/methods/salesOrderRequest'
import { defaultPayment, type PaymentPair } from '~/services/payments/paymentMethods'
import { getPassengerAgeSection } from '~/services/travellers/travellers'
import { breachText } from './breachText'
import { changeLines, type FareGroup, fareGroups, getPriceDetailByType, serviceFee, totalOf } from './flightPrices'

/** What the user enters. It goes along from the form to the page that confirms it. */
export interface BookingEntries {
  info: BookingFormInfo
  /** Whom the order system turns to. */
  booking: BookingContact
  employeeList: readonly TravellingEmployee[]
  /** Those who are no employees. */
  passengers: readonly TravellingPassenger[]
  /** Null: the user has not been asked yet. An empty list: they want none. */
  productInsure: readonly InsuranceChoice[] | null
  serviceItems: ExtrasBooking['serviceItems']
  couponInfo: CouponRecord | null
  cashCouponInfoes: readonly CouponRecord[]
  /** Shares of the costs; without any one cost centre bears them all. */
  PSOCostCenters: readonly PSOCostCenter[]
}

/** What is asked of the company once, and must not change between what is shown and what is ordered. */
export interface BookingTerms {
  /** The documents that the product accepts; nothing where that is unknown. */
  proofTypes?: readonly CertificateType[]
  /** Service fees of the booking's category. Without them the price is unknown, and nothing can be ordered. */
  serviceFeeConfig?: readonly ServiceFeeConfig[]
  /** Only people of this age are booked for; a company may limit one end alone. */
  ages?: { lowest?: number | null; highest?: number | null }
  travelReasonList: readonly ReasonOption[]
  policyReasonList: readonly ReasonOption[]
}

/** A flight booking while it is filled in and confirmed: who travels, what has been entered, and what it costs. */
export class Booking implements BookingEntries, BookingTerms, PricedBooking, ExtrasBooking {
  readonly props: FlightBookingHandoff

  info: BookingFormInfo = emptyForm
  booking: BookingContact = { ContactPerson: '', ContactMobile: '', ContactEmail: '', Remark: '' }
  employeeList: readonly TravellingEmployee[] = []
  passengers: readonly TravellingPassenger[] = []
  productInsure: readonly InsuranceChoice[] | null = null
  serviceItems: ExtrasBooking['serviceItems'] = []
  couponInfo: CouponRecord | null = null
  cashCouponInfoes: readonly CouponRecord[] = []
  PSOCostCenters: readonly PSOCostCenter[] = []

  proofTypes: readonly CertificateType[] | undefined
  serviceFeeConfig: BookingTerms['serviceFeeConfig']
  ages: BookingTerms['ages']

  travelReasonList: readonly ReasonOption[] = []
  policyReasonList: readonly ReasonOption[] = []

  payment: PaymentPair
  /** The terms are accepted. */
  agreement = false

  constructor(props: FlightBookingHandoff) {
    this.props = props
    this.payment = defaultPayment(props.param.isPrivate)
    if (props.toChange && props.orderDetail) this.#takeOver(props.orderDetail)
    makeAutoObservable(
      this,
      {
        props: false,
        info: observableRef,
        booking: observableRef,
        employeeList: observableRef,
        passengers: observableRef,
        productInsure: observableRef,
        serviceItems: observableRef,
        couponInfo: observableRef,
        cashCouponInfoes: observableRef,
        PSOCostCenters: observableRef,
        proofTypes: observableRef,
        serviceFeeConfig: observableRef,
        ages: observableRef,
        travelReasonList: observableRef,
        policyReasonList: observableRef,
        payment: observableRef,
      },
      { autoBind: true },
    )
  }

  /** A change of tickets is paid, charged and explained as their order. */
  #takeOver({ Trade: { PaymentMethodID, SettlementTypeID, Orders } }: ChangedOrder) {
    const [line] = Orders
    this.payment = { PaymentMethodID, SettlementTypeID }
    if (!line) return
    const { CostCenterID, CostCenterInfo, TravelPurpose, ContrReason = null } = line
    this.info = { ...emptyForm, CostCenterID, CostCenterInfo, TravelPurpose, ContrReason }
  }

  /** The one way to change what was entered or asked: `change({ passengers })`. */
  change(values: Partial<BookingEntries & BookingTerms>) {
    Object.assign(this, values)
  }

  changeInfo(values: Partial<BookingFormInfo>) {
    this.info = { ...this.info, ...values }
  }

  changeContact(values: Partial<BookingContact>) {
    this.booking = { ...this.booking, ...values }
  }

  setPayment(payment: PaymentPair) {
    this.payment = payment
  }

  setAgreement(isAccepted: boolean) {
    this.agreement = isAccepted
  }

  /** All that goes along to the page that confirms the booking. */
  get entries(): BookingEntries & BookingTerms {
    const { info, booking, employeeList, passengers, productInsure, serviceItems, couponInfo, cashCouponInfoes } = this
    const { PSOCostCenters, proofTypes, serviceFeeConfig, ages, travelReasonList, policyReasonList } = this
    return {
      ...{ info, booking, employeeList, passengers, productInsure, serviceItems, couponInfo, cashCouponInfoes },
      ...{ PSOCostCenters, proofTypes, serviceFeeConfig, ages, travelReasonList, policyReasonList },
    }
  }

  get flightList(): readonly FlightSelection[] {
    return this.props.selectedFlights ?? []
  }

  /** 0 within the country. */
  get ticketType(): 0 | 1 {
    return this.props.param.ticketType
  }

  get isDomestic(): boolean {
    return this.ticketType === TicketType.Domestic
  }

  /** There and back is searched leg by leg within the country, and yet no trip of several. */
  get tripType(): 0 | 1 | 2 {
    const { departures, arrivals } = this.props.param
    return tripTypeOf(departures, arrivals)
  }

  /** A business trip. */
  get isPublic(): boolean {
    return !this.props.param.isPrivate
  }

  /** Passengers of the order whose tickets are changed, with their names and old tickets. */
  get ticketHolders(): readonly FlightTraveller[] {
    return this.props.toChange ? this.props.employee : []
  }

  /** The broken rules of the travel policy in words; nothing when the fares keep it. Private trips have no policy. */
  get ContrContent(): string {
    return this.isPublic ? breachText(this.flightList, this.isDomestic) : ''
  }

  get IsContrPolicy(): boolean {
    return this.ContrContent !== ''
  }

  /** Each traveller's kind, employees first. */
  get travellerTypes(): readonly PassengerType[] {
    if (this.props.toChange) return this.ticketHolders.map(({ Type }) => Type ?? 'ADT')
    return [
      ...this.employeeList.map(({ Birthday }) => getPassengerAgeSection(Birthday)),
      ...this.passengers.map(({ BirthDay }) => getPassengerAgeSection(BirthDay)),
    ]
  }

  get fareGroups(): readonly FareGroup[] {
    return fareGroups(this.flightList, this.isDomestic)
  }

  get getDetailData(): readonly PriceDetailLine[] {
    const { travellerTypes: types, isDomestic } = this
    if (this.props.toChange) return changeLines(this.flightList, isDomestic, types)
    const count = (type: PassengerType) => types.filter((each) => each === type).length
    const [adults, children] = [count('ADT'), count('CHD')]
    const insurance = this.productInsure ?? []
    const fee = serviceFee(this.fareGroups, isDomestic, types.length, this.serviceFeeConfig)
    const extras = sum(this.serviceItems.map(({ Amount }) => Amount))
    return [
      ...getPriceDetailByType(this.fareGroups, isDomestic, 'ADT', adults),
      ...(children > 0 ? getPriceDetailByType(this.fareGroups, isDomestic, 'CHD', children) : []),
      insurance.length > 0 &&
        adults > 0 && { title: '成人保险', price: sum(insurance.map(({ AdultPrice }) => AdultPrice)), number: adults },
      insurance.length > 0 &&
        children > 0 && {
          title: '儿童保险',
          price: sum(insurance.map(({ ChildPrice }) => ChildPrice)),
          number: children,
        },
      this.couponInfo && { title: '优惠券', price: -this.couponInfo.CcpAmounts, number: 1 },
      this.cashCouponInfoes.length > 0 && { title: '现金券', price: -couponAmount(this.cashCouponInfoes), number: 1 },
      this.serviceItems.length > 0 && { title: '附加服务', price: extras, number: 1 },
      fee !== 0 && { title: '服务费', price: fee, number: 1 },
    ].filter((line) => line !== false && line !== null)
  }

  get getTotalPrice(): number {
    // Without price lines the total is unknown, not 0.
    return this.getDetailData.length > 0 ? totalOf(this.getDetailData) : Number.NaN
  }
}
