import type { ReactNode } from 'react'
import styles from './RuledTitle.module.css'

/** A small heading between two lines, inside a card. */
export const RuledTitle = ({ children }: { children: ReactNode }) => <h2 className={styles.title}>{children}</h2>
