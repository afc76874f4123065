import { classes } from '~/components/kit/classes'
import { Tag } from '~/components/kit/display/Tag'
import { TripType } from '~/services/codes/flightTrips'
import { weekdayOf } from '~/services/core/values/weekdays'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { FlightLine } from './FlightLine'
import { type FlightType, FlightVoyage } from './FlightVoyage'
import styles from './SelectedFlight.module.css'

interface SelectedFlightProps {
  data: FlightSelection
  flightType?: FlightType
  /** Which part of the trip it is; without it the flight follows the one above it. */
  leg?: string
  /** "03月-18日" instead of the whole date. */
  shortDate?: boolean
  /** A frame around it, where no card holds it. */
  showBorder?: boolean
  className?: string
}

/** "去" and "回", or the number of the flight on a trip of several legs. */
export const legLabel = (position: number, tripType: number): string =>
  tripType === TripType.MultiCity ? String(position + 1) : position === 0 ? '去' : '回'

/** A flight that has been chosen. */
export function SelectedFlight({ data, flightType, leg, shortDate, showBorder, className }: SelectedFlightProps) {
  const day = data.DepartureDate.slice(0, 10)
  return (
    <div className={classes(styles.flight, showBorder && styles.bordered, className)}>
      <div className={styles.head}>
        {leg && <Tag>{leg}</Tag>}
        <span>
          {shortDate ? `${day.slice(5, 7)}月-${day.slice(8)}日` : day} {weekdayOf(day)}
        </span>
      </div>
      <FlightVoyage data={data} flightType={flightType} showDuration />
      <FlightLine data={data} facts={[data.Equipment && `机型${data.Equipment}`, data.EquipmentInfo?.label]} />
    </div>
  )
}
