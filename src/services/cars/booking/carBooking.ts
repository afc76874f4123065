import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { CarOffer } from '~/services/methods/cars'
import type { EmployeeRecord } from '~/services/methods/company'
import type { PSOTicket } from '~/services/methods/salesOrderRequest'
import type { GeoPoint } from '~/services/places/GeoPoint'
import type { CarPayWay } from './carPayWays'

export const LEAVE_NOW = '现在出发'

/** The start or the destination of the ride that is being booked. */
export interface CarPoint extends GeoPoint {
  /** The name of the place; empty, like the city, where the map knows none for the position. */
  address: string
  detail?: string
  /** With or without "市". */
  city: string
}

/** A traveller, with no more than the order needs, because the booking is stored on the phone. */
export interface CarStaff {
  PersonCode: string
  PersonName: string
  /** 0 female, 1 male. */
  Sex?: number | string
  AccountPhone?: string
}

/** What leads to a car journey of an application, in the address of the car home page. */
export interface RequestNoteBookingLink {
  requestNoteID: string
  journeyID?: string
  /** The person codes, joined by commas; without them everybody who makes the trip. */
  personCodes?: string
}

/** The application under which a ride is booked. */
export interface CarRequestNoteRef extends Required<RequestNoteBookingLink> {
  /** The application's number. */
  pnr: string
  customerOrderNr?: string
  payCompanyCode?: string
  /** The cost centre to which the application's trips are charged, where it has one. */
  costCentre?: Pick<PSOTicket, 'CostCenterID' | 'CostCenterInfo'>
  /** The cities of its car trip, joined by commas. */
  departureName: string
}

/** An offer under one class of the estimate. */
export interface CarPriceRow extends CarOffer {
  /** The class under which the offer is listed, 0 for the preferred one; the same offer may stand under two. */
  MVehicleId: number
  /** The offer's own class. */
  VehicleId: number
  IsFeeExceeding: boolean
  FeeExceedingTitle: string
  /** Whether the policy lets the company be billed for this ride. */
  CarFeeIsReserve: boolean
}

/** Whether two rows are the same offer. The price mark alone does not tell: two suppliers may use the same one. */
export const isSameOffer = (one: CarPriceRow, other: CarPriceRow): boolean =>
  one.SupplierId === other.SupplierId && one.VehicleId === other.VehicleId && one.PriceMark === other.PriceMark

/** What has been chosen for one ride. */
export interface CarBookingFilter {
  departure?: CarPoint
  arrival?: CarPoint
  /** The city in which the phone was found. */
  locationCity: string
  /** `LEAVE_NOW`, or "YYYY-MM-DD HH:mm". */
  departureDate: string
  staff: readonly CarStaff[]
  /** The way of paying that the user has chosen; it holds only while it is offered. */
  payWay?: CarPayWay
  requestNote?: CarRequestNoteRef
  /** Whether the user says that the ride leads from or to an airport or a station, where the policy has no limits. */
  isTrainTicket: boolean
  /** The id of the estimate under which the order is made. */
  orderId: string
  priceMarks: readonly CarPriceRow[]
}

/** The booking of the last order, from which the same ride is called again. */
export const lastBooking = new HandOff<CarBookingFilter>(QlpCarApi.globalData.carFilter)

export const getPhone = (contacts: EmployeeRecord['Annts'] | undefined, fallback?: string): string | undefined =>
  contacts?.find(({ Name }) => Name === 'Phone' || Name === 'PHONE')?.Value ?? fallback

export const bookerAsStaff = ({ EmpCode, EmpName, Sex, Phone }: AccountRecord): CarStaff => ({
  PersonCode: EmpCode,
  PersonName: EmpName,
  Sex: Sex === 'F' ? 0 : 1,
  AccountPhone: Phone,
})

export const employeeAsStaff = (employee: CarStaff & Partial<Pick<EmployeeRecord, 'Annts'>>): CarStaff => ({
  PersonCode: employee.PersonCode,
  PersonName: employee.PersonName,
  Sex: employee.Sex,
  AccountPhone: getPhone(employee.Annts, employee.AccountPhone),
})

export const staffNames = (staff: readonly Pick<CarStaff, 'PersonName'>[]): string =>
  staff.map(({ PersonName }) => PersonName).join(',')

/** The fares of some offers as a text: the one fare, or the lowest and the highest. */
export function fareRange(offers: readonly CarOffer[], between = '~'): string {
  const fees = offers.map(({ TotalFee }) => TotalFee)
  return fees.length > 1 ? [Math.min(...fees), Math.max(...fees)].join(between) : String(fees[0] ?? 0)
}
