/*
 * Draws journeys that `plannedTrips` has already put into words, one row each with its mark; the
 * index serves as key because they carry no identifier.
 */
import { ProductMark } from '~/components/kit/display/ProductMark'
import styles from './PlannedTripRows.module.css'
import type { PlannedTrip } from './plannedTrips'

export const PlannedTripRows = ({ trips }: { trips: readonly PlannedTrip[] }) => (
  <div className={styles.trips}>
    {trips.map(({ product, icon, cities, dates }, index) => (
      <div key={index} className={styles.trip}>
        <ProductMark colour={product} icon={icon} />
        <p>
          <strong>{cities}</strong>
          <span>{dates}</span>
        </p>
      </div>
    ))}
  </div>
)
