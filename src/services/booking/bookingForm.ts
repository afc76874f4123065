import type { CostCenterRecord } from '~/services/methods/company'
import type { Reason } from '~/services/methods/policy'

/** What a booking form asks about the trip. */
export interface BookingFormInfo {
  /** `OWN_REASON` for one in the user's own words, here and below. */
  TravelPurposeID: number | null
  TravelPurpose: string | null
  /** Why the travel policy is broken. */
  ContrReasonID: number | null
  ContrReason: string | null
  /** Asked where a chosen fare demands it. */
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

/** Whom the order system turns to. */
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

/** What an application has settled for the bookings under it. */
export interface SettledForm {
  reason?: string | null
  costCenterID?: BookingFormInfo['CostCenterID']
  /** What the application calls it. */
  costCenterInfo?: BookingFormInfo['CostCenterInfo']
}
