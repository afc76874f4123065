import type { ReactNode } from 'react'
import { Arrow } from '~/components/kit/icons/Arrow'
import type { GeoPoint } from '~/services/places/GeoPoint'
import styles from './MapBubble.module.css'
import { MapLabel } from './MapLabel'

interface MapBubbleProps {
  at: GeoPoint
  /** Screen pixels above the position, to clear a marker. */
  lift: number
  title?: string
  onClick?: () => void
  children?: ReactNode
}

/** A white label that points at a marker. */
export function MapBubble({ at, lift, title, onClick, children }: MapBubbleProps) {
  const words = (
    <span className={styles.words}>
      {title && <strong>{title}</strong>}
      {children && <span>{children}</span>}
    </span>
  )
  return (
    <MapLabel at={at} lift={lift} zIndex={1} staysInside>
      {onClick ? (
        <button type="button" className={styles.bubble} onClick={onClick}>
          {words}
          <Arrow />
        </button>
      ) : (
        <div className={styles.bubble}>{words}</div>
      )}
    </MapLabel>
  )
}
