import { makeAutoObservable, runInAction } from 'mobx'
import type { PriceDetailLine, PricedBooking } from '~/components/booking/BookToolbar'
import type { BusinessBooking } from '~/components/booking/form/PolicyCard'
import { type BookingEntries, chosenCoupons, type FilledIn, newEntries } from '~/services/booking/bookingEntries'
import type { BookingFormInfo } from '~/services/booking/bookingForm'
import type { TripForm } from '~/services/booking/tripForm'
import { TicketType } from '~/services/codes/flightTrips'
import { HandOff } from '~/services/core/navigation/HandOff'
import { multiply, subtract, sum } from '~/services/core/values/money'
import { couponAmount } from '~/services/coupons/coupons'
import type { HotelDetailHandoff, RoomRate } from '~/services/hotels/handOffs'
import { nightLines } from '~/services/hotels/rateTexts'
import { nightsOf } from '~/services/hotels/search/stay'
import type { EmployeeRecord } from '~/services/methods/company'
import { CertificateInfo } from '~/services/travellers/travellers'
import { type CertificateRecord, getDefaultCertificate, nameCertificates } from '~/services/travellers/tripCertificate'
import { blankGuest, type HotelGuest, type Rooms, setRoomInfos } from './guests'
import { type OtherRequestOption, otherRequests } from './otherRequests'

/** What the form of a stay holds. */
export interface HotelEntries extends BookingEntries {
  roomInfos: Rooms
  /** The traveller pays what the stay costs above the policy's limit. */
  beyondPolicy: boolean
  /** Wishes to the hotel: the order takes them, though the form has no rows for them. */
  otherDemand: readonly OtherRequestOption[]
  otherRequirements: string
}

export const filledStay = new HandOff<FilledIn<HotelDetailHandoff, HotelEntries>>('Booking')

/** The service fee of a whole stay, which its amount includes. */
export const getServiceFee = ({ ServiceFee, ServiceFeeType }: RoomRate, nights: number, rooms: number): number =>
  multiply(ServiceFee ?? 0, ServiceFeeType === 'perNightroom' ? nights * rooms : 1)

/**
 * The excess: what the stay costs above the policy's limits for the city and for the high season, for all rooms.
 * Missing where a limit is broken and the rate does not say by how much.
 */
export function getExceedFee({ data, param, isPrivate }: HotelDetailHandoff): number | undefined {
  const limits = isPrivate ? [] : (data.PolicyViolations ?? []).filter(({ PriceLimit }) => PriceLimit > 0)
  const broken = [limits.find(({ OutOfRange }) => OutOfRange), limits.find(({ InRange }) => InRange?.length)]
  const amounts = broken.map((limit) => (limit ? (limit.Excess ?? Number.NaN) : 0))
  return amounts.some(Number.isNaN) ? undefined : multiply(sum(amounts), param.RoomCount)
}

/** A stay while it is filled in and confirmed: who sleeps in which room, what has been entered, and what it costs. */
export class Hotel implements BusinessBooking, PricedBooking {
  readonly props: HotelDetailHandoff
  entries: HotelEntries
  /** The travellers with their documents, which stay here: neither the confirmation nor the order takes them. */
  employeeList: readonly (EmployeeRecord & { defaultCertificate?: CertificateRecord | null })[] = []

  constructor(props: HotelDetailHandoff, entries?: HotelEntries) {
    this.props = props
    this.entries = {
      ...newEntries(props.isPrivate),
      roomInfos: [],
      beyondPolicy: Boolean(props.data.IsHotelAllowSelfPay),
      otherDemand: otherRequests,
      otherRequirements: '',
      ...entries,
    }
    makeAutoObservable(this, { props: false }, { autoBind: true, deep: false })
  }

  get dayQty(): number {
    return nightsOf(this.props.param)
  }

  get excess(): number {
    return getExceedFee(this.props) ?? 0
  }

  get IsContrPolicy(): boolean {
    return !this.props.isPrivate && (Boolean(this.props.data.IsPolicyViolated) || this.excess > 0)
  }

  get getTotalPrice(): number {
    return Math.max(0, subtract([this.props.data.TotalAmount, couponAmount(chosenCoupons(this.entries))]))
  }

  /** The traveller's part when they pay the excess: never more than is due. */
  get getSpotFee(): number {
    return Math.min(this.excess, this.getTotalPrice)
  }

  /** The company's part. Together with the traveller's it makes the amount due. */
  get getDividePrice(): number {
    return subtract([this.getTotalPrice, this.entries.beyondPolicy ? this.getSpotFee : 0])
  }

  get getDetailData(): PriceDetailLine[] {
    const { data, param } = this.props
    const { couponInfo, cashCouponInfoes } = this.entries
    return [
      { title: data.RoomName, price: subtract([data.TotalAmount, getServiceFee(data, this.dayQty, param.RoomCount)]) },
      {
        title: '服务费',
        price: data.ServiceFee ?? 0,
        desc: { value: data.ServiceFeeType === 'perBooking' ? '每单' : '每间晚' },
      },
      ...nightLines(data),
      ...(couponInfo ? [{ title: '优惠券', price: -couponInfo.CcpAmounts, number: 1 }] : []),
      ...(cashCouponInfoes.length > 0 ? [{ title: '现金券', price: -couponAmount(cashCouponInfoes), number: 1 }] : []),
    ]
  }

  /** Fills the form with what it begins with: the travellers are put in their rooms. */
  begin({ employees, entries }: TripForm): void {
    const { RoomCount, Adult, isAbroad } = this.props.param
    this.employeeList = employees
    this.change({ ...entries, roomInfos: setRoomInfos(employees, RoomCount, Adult, isAbroad) })
  }

  /**
   * Names the travellers' documents and picks the one that each would show: rather a passport, for a stay counts as
   * abroad.
   */
  async setCertificateName(): Promise<void> {
    if (this.employeeList.length === 0) return
    const reply = await CertificateInfo.getList({})
    const types = (reply.ok && reply.value.ProofTypes) || []
    runInAction(() => {
      this.employeeList = this.employeeList.map((employee) => {
        const Proofs = nameCertificates(employee.Proofs, types)
        return {
          ...employee,
          Proofs,
          defaultCertificate: getDefaultCertificate(Proofs, TicketType.International, types),
        }
      })
    })
  }

  change(values: Partial<HotelEntries>): void {
    this.entries = { ...this.entries, ...values }
  }

  changeInfo(values: Partial<BookingFormInfo>): void {
    this.change({ info: { ...this.entries.info, ...values } })
  }

  /**
   * Changes whether the traveller pays the excess. It stays so where the booking was allowed only on that condition.
   */
  toggleBeyondPolicy(): void {
    this.change({ beyondPolicy: Boolean(this.props.data.IsHotelAllowSelfPay) || !this.entries.beyondPolicy })
  }

  changeGuest(room: number, place: number, values: Partial<HotelGuest>): void {
    this.#changeRoom(room, (guests) => guests.map((guest, at) => (at === place ? { ...guest, ...values } : guest)))
  }

  addGuest(room: number): void {
    this.#changeRoom(room, (guests) => [...guests, blankGuest(this.props.param.isAbroad)].slice(0, 2))
  }

  removeGuest(room: number, place: number): void {
    this.#changeRoom(room, (guests) => guests.filter((_, at) => at === 0 || at !== place))
  }

  #changeRoom(room: number, change: (guests: readonly HotelGuest[]) => HotelGuest[]): void {
    this.change({ roomInfos: this.entries.roomInfos.map((guests, at) => (at === room ? change(guests) : guests)) })
  }
}
