import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import type { Day } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import styles from './DateStrip.module.css'

/** What a day says besides its date. */
export interface TileLook {
  above?: ReactNode
  /** In place of the weekday. */
  weekday?: string
  below?: ReactNode
  /** Nothing is left on it; it can be tapped all the same. */
  isFull?: boolean
}

interface DateStripProps {
  days: Day[]
  chosen: Day | undefined
  /** Makes tiles of the days, for a strip inside a card. */
  lookOf?: (day: Day) => TileLook
  /** This day is scrolled to the left edge, and every new one after it. */
  from?: Day
  onChoose: (day: Day) => void
  /** The calendar at the right end. */
  onCalendar?: () => void
}

/** How many days are drawn from `from` on: two screens. The others follow when the user comes near them. */
const AHEAD = 14

/** Days side by side above a list, with the way to a calendar. */
export function DateStrip({ days, chosen, lookOf, from = '', onChoose, onCalendar }: DateStripProps) {
  const strip = useRef<HTMLDivElement>(null)
  const [isWhole, setWhole] = useState(false)
  const drawn = isWhole ? days : days.slice(0, Math.max(days.indexOf(from), 0) + AHEAD)
  useLayoutEffect(() => {
    const first = strip.current?.querySelector<HTMLElement>(`[data-day="${from}"]`)
    if (first) strip.current?.scrollTo({ left: first.offsetLeft - (lookOf ? first.offsetWidth : 0) })
  }, [from])
  const dayButton = (day: Day) => {
    const { above, weekday, below, isFull } = lookOf?.(day) ?? {}
    return (
      <button
        key={day}
        type="button"
        data-day={day}
        className={classes(styles.day, isFull && styles.full, day === chosen && styles.chosen)}
        aria-current={day === chosen ? 'date' : undefined}
        onClick={() => onChoose(day)}
      >
        {above && <span className={styles.above}>{above}</span>}
        <span className={styles.date}>{lookOf ? day.slice(5) : day.slice(5).replace('-', '.')}</span>
        {weekday || weekdayOf(day)}
        {below && <span>{below}</span>}
      </button>
    )
  }
  return (
    <nav className={classes(styles.bar, lookOf && styles.tiles)} aria-label="日期">
      <div
        ref={strip}
        className={styles.days}
        onScroll={({ currentTarget: { scrollLeft, clientWidth, scrollWidth } }) => {
          if (scrollLeft + 1.5 * clientWidth > scrollWidth) setWhole(true)
        }}
      >
        {drawn.map(dayButton)}
      </div>
      {onCalendar && (
        <IconButton className={styles.calendar} icon="calendar" size={20} label="选择日期" onClick={onCalendar} />
      )}
    </nav>
  )
}
