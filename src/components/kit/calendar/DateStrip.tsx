import { useLayoutEffect, useRef } from 'react'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import type { Day } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import styles from './DateStrip.module.css'

interface DateStripProps {
  days: Day[]
  chosen: Day
  /** This day is scrolled to the left edge, and every new one after it. */
  from?: Day
  onChoose: (day: Day) => void
  /** The calendar at the right end. */
  onCalendar: () => void
}

/** Days side by side above a list, with the way to a calendar. */
export function DateStrip({ days, chosen, from, onChoose, onCalendar }: DateStripProps) {
  const strip = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const first = strip.current?.querySelector<HTMLElement>(`[data-day="${from}"]`)
    if (first) strip.current?.scrollTo({ left: first.offsetLeft })
  }, [from])
  return (
    <nav className={styles.bar} aria-label="日期">
      <div ref={strip} className={styles.days}>
        {days.map((day) => (
          <button
            key={day}
            type="button"
            data-day={day}
            className={classes(styles.day, day === chosen && styles.chosen)}
            aria-current={day === chosen ? 'date' : undefined}
            onClick={() => onChoose(day)}
          >
            <span className={styles.date}>{day.slice(5).replace('-', '.')}</span>
            {weekdayOf(day)}
          </button>
        ))}
      </div>
      <IconButton className={styles.calendar} icon="calendar" size={20} label="选择日期" onClick={onCalendar} />
    </nav>
  )
}
