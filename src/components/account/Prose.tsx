import type { ReactNode } from 'react'
import styles from './Prose.module.css'

/** A text to read, on white: a title `h2`, headings `h3` and paragraphs, whose line breaks are kept. */
export const Prose = ({ children }: { children: ReactNode }) => <article className={styles.prose}>{children}</article>
