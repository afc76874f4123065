import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Transfer.module.css'

interface TransferProps {
  /** On the line: "停", "转", an icon. */
  text?: ReactNode
  upper?: ReactNode
  lower?: string
  className?: string
}

/** The arrow from departure to arrival; it fills the room between the two times. */
export function Transfer({ text, upper, lower, className }: TransferProps) {
  return (
    <div className={classes(styles.transfer, className)}>
      <div className={styles.side}>{upper}</div>
      <div className={styles.line}>
        <span className={styles.text}>{text}</span>
        <span className={styles.head} />
      </div>
      <div className={styles.side}>{lower}</div>
    </div>
  )
}
