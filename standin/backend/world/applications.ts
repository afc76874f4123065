import type { BusinessTripApplication, RequestNote } from '~/services/methods/applications'
import type { Time } from '../values/clock'
import type { ApprovalStep } from './orders'

/** A business-trip application: the posted record, and what became of it. */
export interface Application {
  id: number
  number: string
  applicant: string
  made: Time
  /** Its latest way to the approvers. */
  sent: Time
  /** One of `ApplicationStatus`. */
  status: number
  note: RequestNote
  levels: ApprovalStep[]
}

/** An application of the older kind is kept as it travels: only its approvers ever change it. */
export type OlderApplication = BusinessTripApplication
