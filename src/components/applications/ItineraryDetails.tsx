import type { ReactNode } from 'react'
import { Icon } from '~/components/icons/Icon'
import { EmptyState } from '~/components/lists/EmptyState'
import type { RequestNoteJourney } from '~/services/methods/applications'
import { hasRight } from '~/services/permissions'
import styles from './ItineraryDetails.module.css'
import { type JourneyRow, type JourneyType, journeyIcons, journeyRows } from './journeyRows'

interface ItineraryDetailsProps {
  requestNoteJourneys: readonly RequestNoteJourney[]
  /** Only the journeys of this kind. */
  type?: JourneyType
  /** Under a journey: who travels, the way to book it. */
  renderJourney?: (row: JourneyRow) => ReactNode
}

/** The journeys of a business-trip application. */
export function ItineraryDetails({ requestNoteJourneys, type, renderJourney }: ItineraryDetailsProps) {
  const rows = journeyRows(requestNoteJourneys, { type, canUseCars: hasRight('ProductBooking_UseCar') })
  if (rows.length === 0 && type) return <EmptyState />
  return (
    <ul className={styles.journeys}>
      {rows.map((row) => (
        <li key={row.title}>
          <h3 className={styles.title}>{row.title}</h3>
          <p className={styles.facts}>
            <Icon {...journeyIcons[row.type]} size={18} />
            <span>{row.label}</span>
            {row.text}
          </p>
          {renderJourney?.(row)}
        </li>
      ))}
    </ul>
  )
}
