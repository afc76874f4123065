/*
 * Shows the two days of a trip as one button and opens a range calendar on a tap; the parent owns
 * the dates, and only the open flag is kept here.
 */
import { useState } from 'react'
import type { Day } from '~/services/core/values/dates'
import { daysBetween, monthAndDay } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import { Calendar } from './Calendar'
import styles from './CalendarItem.module.css'
import type { CalendarSelection } from './DateChoice'

interface CalendarItemProps {
  /**
   * Two entries put the calendar in range mode, so onChange gets a start and an end.
   */
  dates: [outbound: Day, back: Day]
  onChange: (dates: CalendarSelection) => void
}

/** The two days of a round trip and how far they lie apart; a tap changes both. */
export function CalendarItem({ dates, onChange }: CalendarItemProps) {
  const [isOpen, setOpen] = useState(false)
  const [outbound, back] = dates
  const end = (label: string, day: Day) => (
    <span className={styles.end}>
      <small>{label}</small>
      <span>
        {monthAndDay(day)} {weekdayOf(day)}
      </span>
    </span>
  )
  return (
    <>
      <button type="button" className={styles.item} onClick={() => setOpen(true)}>
        {end('去程', outbound)}
        <span className={styles.length}>{daysBetween(outbound, back) || 0}天</span>
        {end('返程', back)}
      </button>
      {isOpen && (
        <Calendar
          dates={dates}
          onChange={(chosen) => {
            // Closing unmounts the calendar, so the next tap builds a new choice from the dates
            // the parent holds then.
            setOpen(false)
            onChange(chosen)
          }}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
}
