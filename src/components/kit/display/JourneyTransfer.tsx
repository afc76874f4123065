import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './JourneyTransfer.module.css'

interface JourneyTransferProps {
  type?: 'Air' | 'Hotel' | 'Train'
  /** In the middle of the line: the nights of a stay, the number of a train. */
  text?: string
  /** In place of the text. */
  icon?: IconSource
  upper?: string
  lower?: string
  className?: string
  /** A tap on what stands in the middle. */
  onClick?: () => void
}

/** The line between two points of a trip; it fills the room between them. A row of flight results has `Transfer`. */
export function JourneyTransfer({ type = 'Air', text, icon, upper, lower, className, onClick }: JourneyTransferProps) {
  const label = icon ? <Iconfont icon={icon} /> : text
  // Where one side has a text the other gets an empty line, so that the line stays at the height of the times.
  const hasSides = upper || lower
  return (
    <div className={classes(styles.transfer, className)}>
      {hasSides && <span className={styles.side}>{upper}</span>}
      <div className={classes(styles.line, styles[type])}>
        {onClick ? (
          <button
            type="button"
            className={styles.label}
            // A tap means the label, not the card around the line.
            onClick={(event) => {
              event.stopPropagation()
              onClick()
            }}
          >
            {label}
          </button>
        ) : (
          label && <span className={styles.label}>{label}</span>
        )}
        {type === 'Train' && <span className={styles.head} />}
      </div>
      {hasSides && <span className={styles.side}>{lower}</span>}
    </div>
  )
}
