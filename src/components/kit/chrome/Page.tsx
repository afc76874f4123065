import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Page.module.css'

interface PageProps {
  className?: string
  /** From top to bottom: a `Navbar`, `Cards` or other content, a `BottomBar`. */
  children: ReactNode
}

/** A whole screen. The document scrolls; title bar and bottom bar stay in sight. */
export function Page({ className, children }: PageProps) {
  return <div className={classes(styles.page, className)}>{children}</div>
}

/** Cards below one another, with the distances of the design. */
export function Cards({ className, children }: PageProps) {
  return <div className={classes(styles.cards, className)}>{children}</div>
}

/** The class of every bar that stays at the bottom of its page or sheet. */
export const bottomEdge = styles.bottomEdge
