import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './BottomBar.module.css'
import { bottomEdge } from './Page'

interface BottomBarProps {
  /** At the left: the amount to pay, a count. */
  start?: ReactNode
  className?: string
  /** The buttons, the main one last. A single one without `start` fills the bar. */
  children: ReactNode
}

/** Stays at the bottom edge of its `Page` or sheet; the content above it scrolls clear of it. */
export function BottomBar({ start, className, children }: BottomBarProps) {
  return (
    <footer className={classes(bottomEdge, styles.bar, className)}>
      {start && <div className={styles.start}>{start}</div>}
      {children}
    </footer>
  )
}
