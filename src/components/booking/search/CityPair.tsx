import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './CityPair.module.css'

interface CityPairProps {
  /** The names of the two cities; nothing where none is chosen yet. */
  departure?: string
  arrival?: string
  /** The labels above the names; without them the two ends are named only while they are empty. */
  labels?: [departure: string, arrival: string]
  /** False only shows them. */
  isEditing?: boolean
  canSwap?: boolean
  onDeparture: () => void
  onArrival: () => void
  onSwap: () => void
}

/** From where to where: the largest thing on a search form. */
export function CityPair({
  departure,
  arrival,
  labels,
  isEditing = true,
  canSwap = true,
  onDeparture,
  onArrival,
  onSwap,
}: CityPairProps) {
  const city = (label: string, name = '', onClick: () => void) => (
    <button
      type="button"
      className={classes(styles.city, !name && styles.hint, name.length > 5 && styles.long)}
      aria-label={name ? `${label} ${name}` : undefined}
      disabled={!isEditing}
      onClick={onClick}
    >
      {labels && name && <small className={styles.label}>{label}</small>}
      {name || label}
    </button>
  )
  return (
    <div className={styles.pair}>
      {city(labels?.[0] ?? '出发城市', departure, onDeparture)}
      <IconButton
        className={styles.swap}
        icon="switch-company"
        size={22}
        label="互换出发和抵达城市"
        disabled={!canSwap}
        onClick={onSwap}
      />
      {city(labels?.[1] ?? '抵达城市', arrival, onArrival)}
    </div>
  )
}
