import type { ReactNode } from 'react'
import styles from './Timeline.module.css'

/** Steps that have happened, each an `li`, joined by a line; the last one stands out. */
export const Timeline = ({ children }: { children: ReactNode }) => <ol className={styles.steps}>{children}</ol>
