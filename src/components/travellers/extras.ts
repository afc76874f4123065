import type { PassengerType } from '~/services/methods/company'
import type { FlightLeg } from '~/services/methods/flights'

/** A traveller as the extras of a flight need them. Employees and outside travellers name their fields differently. */
export interface ExtrasTraveller {
  PersonCode?: string
  PersonName?: string
  FullName?: string
  PersonLastNameEN?: string | null
  PersonFirstNameEN?: string | null
  LastNameEn?: string | null
  FirstNameEn?: string | null
  Birthday?: string | null
  BirthDay?: string | null
  ServiceItem?: TravellerExtras
}

/** A booked flight; the last one of a booking has the key of the fare. */
export interface ExtrasFlight {
  AgencyCode: string
  FQKey?: string
  PCC?: string
  Segment: { ClassAvail: { Flight: FlightLeg }[] }
}

interface ExtrasLine {
  /** The traveller's place among all of the booking, employees first. */
  PassengerIndex: number
  /** The flight's place among all of the booking. */
  FlightIndex: number
  Action: 0
  CurrencyID: 4
  Remark: string
  Amount: number
}

export interface ServiceLine extends ExtrasLine {
  ServiceKey: string
  ServiceTypeName: string
  ServiceTypeCode: string
  ServiceName: string
}

export interface SeatLine extends ExtrasLine {
  SeatKey: string
  SeatRowNumber: number
  SeatColumnCode: string
}

/** The extras and seats that one traveller has chosen beside the ticket, as the order takes them. */
export interface TravellerExtras {
  FirstName: string
  FamilyName: string
  PassengerType: PassengerType
  PassengerIndex: number
  ServiceList: ServiceLine[]
  Seats: SeatLine[]
}
