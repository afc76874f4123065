import type { ReactNode } from 'react'
import styles from './Stopover.module.css'

/** Between two flights or trains of one journey: where one changes, and how long one waits there. */
export const Stopover = ({ children }: { children: ReactNode }) => <p className={styles.stopover}>{children}</p>
