import type { ReactNode } from 'react'
import { BackBar } from '~/components/kit/chrome/BackBar'
import { classes } from '~/components/kit/classes'
import styles from './MapScreen.module.css'

interface MapScreenProps {
  /** The name of the page for those who cannot see it: it has no title bar. */
  title: string
  /** A `MapH5`. */
  map: ReactNode
  /** Drawn over the map, beside the back button. */
  banner?: ReactNode
  /** Called instead of closing the page. */
  onBack?: () => void
  /** A `MapPanel`, or a panel of the page's own. */
  children?: ReactNode
}

/** A screen that is a map with a panel under it. The map gets the room that the panel leaves. */
export const MapScreen = ({ title, map, banner, onBack, children }: MapScreenProps) => (
  <main className={styles.screen} aria-label={title}>
    <div className={styles.top}>
      <BackBar className={styles.back} onBack={onBack} />
      {banner && <div className={styles.banner}>{banner}</div>}
    </div>
    <div className={styles.map}>{map}</div>
    {children}
  </main>
)

export const MapPanel = ({ className, children }: { className?: string; children: ReactNode }) => (
  <section className={classes(styles.panel, className)}>{children}</section>
)

/** What a banner says: a picture or a figure, a heading, and a line under it. */
export const MapBanner = ({ start, title, children }: { start: ReactNode; title: string; children?: ReactNode }) => (
  <>
    <div className={styles.start}>{start}</div>
    <div className={styles.words}>
      <h2>{title}</h2>
      <p>{children}</p>
    </div>
  </>
)
