/*
 * Lists the journeys of an application, optionally of one kind, and adds booking controls to each
 * when `isReserved` is set. journeyRows turns the record into rows, which JourneyHead and
 * JourneyBooking then share.
 */
import { NoData } from '~/components/kit/lists/NoData'
import type { JourneyType } from '~/services/applications/bookingTripByDefault'
import { hasRight } from '~/services/core/session/permissions'
import type { RequestNote } from '~/services/methods/applications'
import styles from './ItineraryDetails.module.css'
import { JourneyBooking, type JourneyBookingProps } from './JourneyBooking'
import { JourneyMark } from './JourneyMark'
import { type JourneyRow, journeyRows } from './journeyRows'

/**
 * `navigateType` is only passed on to JourneyBooking, so it has no effect without `isReserved`.
 */
interface ItineraryDetailsProps extends Pick<JourneyBookingProps, 'navigateType'> {
  detail: RequestNote
  /** Only the journeys of this kind. */
  type?: JourneyType
  /** Each journey can be booked for those who are ticked. */
  isReserved?: boolean
}

const names: Record<JourneyType, string> = { Air: '机票', Hotel: '酒店', Train: '火车', Car: '用车' }

/** What a journey is and where it leads. */
export const JourneyHead = ({ type, title, label, text }: JourneyRow) => (
  <div className={styles.head}>
    <JourneyMark type={type} />
    <div>
      <h3 className={styles.title}>{title}</h3>
      <p className={styles.facts}>
        <span className={styles.label}>{label}</span> {text}
      </p>
    </div>
  </div>
)

/** The journeys of a business-trip application. */
export function ItineraryDetails({ detail, type, isReserved, navigateType }: ItineraryDetailsProps) {
  // The same right that shows the car tab in the booking bar is handed to journeyRows here.
  const canUseCars = hasRight('ProductBooking_UseCar')
  const rows = journeyRows(detail.RequestNoteJourneys ?? [], { type, canUseCars })
  // The text names the kind asked for: 'Air' gives 该申请单没有机票行程, no kind gives 该申请单没有行程.
  if (rows.length === 0) return <NoData text={`该申请单没有${type ? names[type] : ''}行程`} />
  // Rows are keyed by title, so titles must differ within one list.
  return (
    <ul className={styles.journeys}>
      {rows.map((row) => (
        <li key={row.title}>
          <JourneyHead {...row} />
          {isReserved && <JourneyBooking row={row} detail={detail} navigateType={navigateType} />}
        </li>
      ))}
    </ul>
  )
}
