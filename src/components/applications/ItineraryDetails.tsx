import { Icon } from '~/components/icons/Icon'
import { EmptyState } from '~/components/lists/EmptyState'
import type { JourneyType } from '~/services/bookingTripByDefault'
import type { RequestNote } from '~/services/methods/applications'
import { hasRight } from '~/services/permissions'
import styles from './ItineraryDetails.module.css'
import { JourneyBooking, type JourneyBookingProps } from './JourneyBooking'
import { journeyIcons, journeyRows } from './journeyRows'

interface ItineraryDetailsProps extends Pick<JourneyBookingProps, 'navigateType'> {
  detail: RequestNote
  /** Only the journeys of this kind. */
  type?: JourneyType
  /** Each journey can be booked for those who are ticked. */
  isReserved?: boolean
}

/** The journeys of a business-trip application. */
export function ItineraryDetails({ detail, type, isReserved, navigateType }: ItineraryDetailsProps) {
  const canUseCars = hasRight('ProductBooking_UseCar')
  const rows = journeyRows(detail.RequestNoteJourneys ?? [], { type, canUseCars })
  if (rows.length === 0) return <EmptyState />
  return (
    <ul className={styles.journeys}>
      {rows.map((row) => (
        <li key={row.title}>
          <h3 className={styles.title}>{row.title}</h3>
          <p className={styles.facts}>
            <Icon {...journeyIcons[row.type]} size={18} />
            <span className={styles.label}>{row.label}</span>
            {row.text}
          </p>
          {isReserved && <JourneyBooking row={row} detail={detail} navigateType={navigateType} />}
        </li>
      ))}
    </ul>
  )
}
