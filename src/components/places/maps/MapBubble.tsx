import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Arrow } from '~/components/kit/icons/Arrow'
import type { GeoPoint } from '~/services/places/GeoPoint'
import styles from './MapBubble.module.css'
import { MapLabel } from './MapLabel'

interface MapBubbleProps {
  at: GeoPoint
  /** Screen pixels above the position, to clear a marker; with less than none it hangs under it. */
  lift: number
  title?: string
  onClick?: () => void
  children?: ReactNode
}

/** A white label that points at a marker. */
export function MapBubble({ at, lift, title, onClick, children }: MapBubbleProps) {
  const look = classes(styles.bubble, lift < 0 && styles.below)
  const words = (
    <span className={styles.words}>
      {title && <strong>{title}</strong>}
      {children && <span>{children}</span>}
    </span>
  )
  return (
    <MapLabel at={at} lift={lift} anchor={lift < 0 ? 'top' : 'bottom'} zIndex={1} staysInside>
      {onClick ? (
        <button type="button" className={look} onClick={onClick}>
          {words}
          <Arrow />
        </button>
      ) : (
        <div className={look}>{words}</div>
      )}
    </MapLabel>
  )
}
