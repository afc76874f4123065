import { arrivalDay, nightsOf, type Stay } from '~/services/hotels/search/stay'
import styles from './StayDays.module.css'

interface StayDaysProps {
  stay: Stay
  /** What the two ends of a stay in the small hours are called. */
  night: [arrival: string, departure: string]
  /** A text behind the first day. */
  unit?: string
}

/** The first and the last day of a stay, and its nights between them. */
export function StayDays({ stay, night, unit }: StayDaysProps) {
  const [arrival, departure] = stay.isSmallhours ? night : ['入住', '离店']
  return (
    <span className={styles.days}>
      <span>
        <b>
          {arrivalDay(stay).slice(5)}
          {unit}
        </b>{' '}
        {arrival}
      </span>
      <span className={styles.nights}>{nightsOf(stay)}晚</span>
      <span>
        <b>{stay.CheckOutDate.slice(5)}</b> {departure}
      </span>
    </span>
  )
}
