import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './JourneyEnds.module.css'

interface End {
  /** Stands above the time. */
  day?: string
  time: string
  /** Behind the time: "+1" on the next day. */
  offset?: string
  place?: ReactNode
}

interface JourneyEndsProps {
  ends: [from: End, to: End]
  /** The ends are days, which are longer than times. */
  areDays?: boolean
  className?: string
  /** The line between the two. */
  children: ReactNode
}

const Time = ({ time, offset }: End) => (
  <time>
    {time}
    {offset && <sup>{offset}</sup>}
  </time>
)

/** When and where a flight, a ride or a stay begins and ends. */
export const JourneyEnds = ({ ends: [from, to], areDays, className, children }: JourneyEndsProps) => (
  <div className={className}>
    {from.day && (
      <p className={styles.pair}>
        <span>{from.day}</span>
        <span>{to.day}</span>
      </p>
    )}
    <div className={classes(styles.times, areDays && styles.days)}>
      <Time {...from} />
      {children}
      <Time {...to} />
    </div>
    <p className={styles.pair}>
      <span>{from.place}</span>
      <span>{to.place}</span>
    </p>
  </div>
)
