import { makeAutoObservable } from 'mobx'
import type { PriceDetailLine, PricedBooking } from '~/components/booking/BookToolbar'
import type { BusinessBooking } from '~/components/booking/form/PolicyCard'
import type { ExtrasBooking } from '~/components/flights/extras/BookedExtras'
import { Insurance } from '~/components/flights/insurance/Insurance'
import type { InsuranceChoice, InsuranceProduct } from '~/components/flights/insurance/insuranceLines'
import type { TravellingEmployee, TravellingPassenger } from '~/components/travellers/records'
import { type BookingEntries, newEntries } from '~/services/booking/bookingEntries'
import { type BookingFormInfo, emptyForm } from '~/services/booking/bookingForm'
import { tripTypeOf } from '~/services/booking/flightConditions'
import { TicketType } from '~/services/codes/flightTrips'
import { sum } from '~/services/core/values/money'
import { couponAmount } from '~/services/coupons/coupons'
import type { ChangedOrder, FlightBookingHandoff, FlightTraveller } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { CertificateType, PassengerType, ServiceFeeConfig } from '~/services/methods/company'
import { getPassengerAgeSection } from '~/services/travellers/travellers'
import { breachText } from './breachText'
import { changeLines, type FareGroup, fareGroups, getPriceDetailByType, linesTotal, serviceFee } from './flightPrices'

/** What the form of a flight booking holds. */
export interface FlightEntries extends BookingEntries {
  employeeList: readonly TravellingEmployee[]
  /** The travellers who are no employees. */
  passengers: readonly TravellingPassenger[]
  /** Null: the user has not been asked yet. An empty list: they want none. */
  productInsure: readonly InsuranceChoice[] | null
  /** The insurances that were offered, as they are ticked. */
  insurances?: readonly InsuranceProduct[]
  serviceItems: ExtrasBooking['entries']['serviceItems']

  // The rest is asked of the company once, and must not change between what is shown and what is ordered.
  /** The documents that the product accepts; nothing where that is unknown. */
  proofTypes?: readonly CertificateType[]
  /** Service fees of the booking's category. Without them the price is unknown, and nothing can be ordered. */
  serviceFeeConfig?: readonly ServiceFeeConfig[]
  /** Only people of this age are booked for; a company may limit one end alone. */
  ages?: { lowest?: number | null; highest?: number | null }
}

/** What a change of tickets takes over from its order: payment, cost centre and reasons. */
function takenOver({ Trade: { PaymentMethodID, SettlementTypeID, Orders } }: ChangedOrder): Partial<BookingEntries> {
  const payment = { PaymentMethodID, SettlementTypeID }
  const [line] = Orders
  if (!line) return { payment }
  const { CostCenterID, CostCenterInfo, TravelPurpose, ContrReason = null } = line
  return { payment, info: { ...emptyForm, CostCenterID, CostCenterInfo, TravelPurpose, ContrReason } }
}

/** A flight booking while it is filled in and confirmed: who travels, what has been entered, and what it costs. */
export class Booking implements BusinessBooking, PricedBooking, ExtrasBooking {
  readonly props: FlightBookingHandoff
  entries: FlightEntries
  /** The terms are accepted. */
  agreement = false
  readonly insurance: Insurance

  constructor(props: FlightBookingHandoff, entries?: FlightEntries) {
    this.props = props
    this.entries = {
      ...newEntries(props.param.isPrivate),
      employeeList: [],
      passengers: [],
      productInsure: null,
      serviceItems: [],
      ...(props.toChange && props.orderDetail && takenOver(props.orderDetail)),
      ...entries,
    }
    this.insurance = new Insurance({ ...props, offered: this.entries.insurances })
    makeAutoObservable(this, { props: false, insurance: false }, { autoBind: true, deep: false })
  }

  /** The one way to change what was entered or asked: `change({ passengers })`. */
  change(values: Partial<FlightEntries>) {
    this.entries = { ...this.entries, ...values }
  }

  changeInfo(values: Partial<BookingFormInfo>) {
    this.change({ info: { ...this.entries.info, ...values } })
  }

  /** Asks which insurances there are. What the company has ticked for its travellers goes with the booking. */
  async loadInsurance(): Promise<void> {
    // The form may be loaded again meanwhile: a second answer would undo what the user has ticked after the first.
    if (this.insurance.isLoading) return
    await this.insurance.load(this.entries.productInsure)
    if (this.insurance.products.some(({ checked }) => checked)) this.insure()
  }

  /** The insurances that are ticked go with the booking. */
  insure(): void {
    const { products, getInsuranceResult } = this.insurance
    this.change({ insurances: products, productInsure: getInsuranceResult() })
  }

  setAgreement(isAccepted: boolean) {
    this.agreement = isAccepted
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

  /**
   * The shape of the trip. Within the country there and back is searched leg by leg, and still does not count as a trip
   * of several legs.
   */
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

  /** The broken rules of the travel policy in words, as far as they have any. Private trips have no policy. */
  get ContrContent(): string {
    return this.isPublic ? breachText(this.flightList, this.isDomestic) : ''
  }

  get IsContrPolicy(): boolean {
    return this.isPublic && this.flightList.some(({ selectedCabin }) => selectedCabin?.BreachPolicy?.length)
  }

  /** Each traveller's kind, employees first. */
  get travellerTypes(): readonly PassengerType[] {
    if (this.props.toChange) return this.ticketHolders.map(({ Type }) => Type ?? 'ADT')
    return [
      ...this.entries.employeeList.map(({ Birthday }) => getPassengerAgeSection(Birthday)),
      ...this.entries.passengers.map(({ BirthDay }) => getPassengerAgeSection(BirthDay)),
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
    const { productInsure, serviceItems, couponInfo, cashCouponInfoes, serviceFeeConfig } = this.entries
    const insurance = productInsure ?? []
    const fee = serviceFee(this.fareGroups, isDomestic, types.length, serviceFeeConfig)
    const extras = sum(serviceItems.map(({ Amount }) => Amount))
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
      couponInfo && { title: '优惠券', price: -couponInfo.CcpAmounts, number: 1 },
      cashCouponInfoes.length > 0 && { title: '现金券', price: -couponAmount(cashCouponInfoes), number: 1 },
      serviceItems.length > 0 && { title: '附加服务', price: extras, number: 1 },
      fee !== 0 && { title: '服务费', price: fee, number: 1 },
    ].filter((line) => line !== false && line !== null)
  }

  get getTotalPrice(): number {
    // Without price lines the total is unknown, not 0.
    return this.getDetailData.length > 0 ? linesTotal(this.getDetailData) : Number.NaN
  }
}
