import type { ReactNode, RefObject } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Row.module.css'

interface RowProps {
  place?: RefObject<HTMLDivElement | null>
  label?: ReactNode
  /** The id of the control that the label belongs to; without one the row is a group under this name. */
  htmlFor?: string
  id?: string
  required?: boolean
  /** The label stands above the value instead of beside it. */
  column?: boolean
  align?: 'left' | 'right'
  fault?: string
  /** Behind the label. */
  tip?: ReactNode
  /** Under the row. */
  below?: ReactNode
  children: ReactNode
}

/** The frame of every form row: label, value, what is wrong with it. Cards draw the lines between rows. */
export function Row({ place, label, htmlFor, id, required, column, align, fault, tip, below, children }: RowProps) {
  const className = classes(styles.label, column && styles.above)
  // The name of the value: the tip beside it has one of its own.
  const caption = (
    <span id={id} className={required ? styles.required : undefined}>
      {label}
    </span>
  )
  return (
    <div ref={place} className={styles.row}>
      {label &&
        (htmlFor ? (
          <label className={className} htmlFor={htmlFor}>
            {caption}
            {tip}
          </label>
        ) : (
          <span className={className}>
            {caption}
            {tip}
          </span>
        ))}
      <div className={classes(styles.value, align === 'left' && styles.left)}>{children}</div>
      {fault && <p className={styles.fault}>{fault}</p>}
      {below && <div className={styles.below}>{below}</div>}
    </div>
  )
}
