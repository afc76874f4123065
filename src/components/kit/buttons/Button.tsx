import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Button.module.css'

interface ButtonProps {
  /**
   * "main" is the one next step of a screen and "second" what stands beside it: both fill the width they are given.
   * "row" and "row-second" repeat in rows and cards. "link" is blue text.
   */
  kind?: 'main' | 'second' | 'row' | 'row-second' | 'link'
  /** A little higher, for the button under a form. */
  large?: boolean
  /** Its work is under way: it shows a ring and takes no tap. */
  busy?: boolean
  disabled?: boolean
  /** A second, smaller line. */
  note?: ReactNode
  /** "submit" also answers the enter key of its form. */
  type?: 'button' | 'submit'
  className?: string
  onClick?: () => void
  children: ReactNode
}

const kinds = {
  main: styles.main,
  second: styles.second,
  row: styles.row,
  'row-second': styles.rowSecond,
  link: styles.link,
}

export function Button({
  kind = 'main',
  large,
  busy,
  disabled,
  note,
  type = 'button',
  className,
  onClick,
  children,
}: ButtonProps) {
  return (
    <button
      type={type}
      className={classes(styles.button, kinds[kind], large && styles.large, busy && styles.busy, className)}
      disabled={disabled || busy}
      aria-busy={busy}
      // A tap means this button, not the row or card around it.
      onClick={(event) => {
        event.stopPropagation()
        onClick?.()
      }}
    >
      <span className={classes(styles.label, note && styles.stacked)}>
        {children}
        {note && <small className={styles.note}>{note}</small>}
      </span>
    </button>
  )
}
