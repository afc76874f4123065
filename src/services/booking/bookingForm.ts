import type { CostCenterRecord } from '~/services/methods/company'
import type { Reason } from '~/services/methods/policy'

/** What a booking form asks about the trip. */
export interface BookingFormInfo {
  /** `OWN_REASON` stands for a reason in the user's own words, here and below. */
  TravelPurposeID: number | null
  TravelPurpose: string | null
  /** Why the travel policy is broken. */
  ContrReasonID: number | null
  ContrReason: string | null
  /** The reason for this fare, asked for where a fare demands one. */
  BookingReason: string | null
  CostCenterID: CostCenterRecord['CostID'] | null
  CostCenterInfo: string | null
}

export const emptyForm: Readonly<BookingFormInfo> = {
  TravelPurposeID: null,
  TravelPurpose: null,
  ContrReasonID: null,
  ContrReason: null,
  BookingReason: null,
  CostCenterID: null,
  CostCenterInfo: null,
}

/** The person whom the order system contacts about the order. */
export interface BookingContact {
  ContactPerson: string
  ContactMobile: string
  ContactEmail: string
  Remark: string
}

/** An entry of a picker of reasons. */
export interface ReasonOption {
  value: number
  label: string
}

export const OWN_REASON = -2

/** The company's reasons, and last the way to write another one. */
export const reasonOptions = (reasons: readonly Reason[]): ReasonOption[] => [
  ...reasons.flatMap(({ ID, ReasonContent }) => (ReasonContent ? { value: ID, label: ReasonContent } : [])),
  { value: OWN_REASON, label: '自定义' },
]

/** What a business-trip application has settled for the bookings under it. */
export interface SettledForm {
  reason?: string | null
  costCenterID?: BookingFormInfo['CostCenterID']
  /** The cost centre's name in the application. */
  costCenterInfo?: BookingFormInfo['CostCenterInfo']
}
