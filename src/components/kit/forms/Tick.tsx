import { classes } from '~/components/kit/classes'
import styles from './Tick.module.css'

interface TickProps {
  checked?: boolean
  disabled?: boolean
  /** One of several: a dot in place of the tick. */
  radio?: boolean
  className?: string
}

/** The mark of everything that can be chosen. It only shows: the control is what stands around it. */
export const Tick = ({ checked, disabled, radio, className }: TickProps) => (
  <span
    aria-hidden="true"
    className={classes(
      styles.tick,
      checked && (radio ? styles.dot : styles.checked),
      disabled && styles.disabled,
      className,
    )}
  />
)
