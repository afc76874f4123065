import type { EmployeeProof } from '~/services/methods/account'
import type { CertificateType, EmployeeRecord, PassengerCredential, PassengerRecord } from '~/services/methods/company'
import type { ExtrasFlight, TravellerExtras } from './extras'

/** What the cards of travellers must know of a booking. */
export interface TravellersTrip {
  /** 0 within the country. */
  ticketType: number
  /** The documents that the product accepts; nothing where they are not known. */
  proofTypes?: readonly CertificateType[]
  /** The booked flights. Extras name a leg by its place among all legs of these. */
  flightList?: readonly Pick<ExtrasFlight, 'Segment'>[]
}

/** What a booking adds to the people who travel on it. */
interface Travelling<Certificate> {
  /** The document for this trip. */
  defaultCertificate?: Certificate | null
  /** What was chosen beside the ticket. */
  ServiceItem?: TravellerExtras
}

export type NamedProof = EmployeeProof & { CertificateName?: string | null }

export interface TravellingEmployee extends EmployeeRecord, Travelling<NamedProof> {}
export interface TravellingPassenger extends PassengerRecord, Travelling<PassengerCredential> {}
