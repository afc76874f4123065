import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { useListEnd } from '~/components/kit/lists/useListEnd'
import type { Day } from '~/services/core/values/dates'
import { getWeek } from '~/services/core/values/weekdays'
import styles from './MonthList.module.css'
import type { CalendarMonth } from './months'

/** How a day looks. Without anything it is a plain number that can be tapped. */
export interface DayLook {
  /** In place of the day's number. */
  text?: ReactNode
  above?: ReactNode
  below?: ReactNode
  isClosed?: boolean
  isChosen?: boolean
  /** Within a chosen range. */
  isBetween?: boolean
}

interface MonthListProps {
  months: CalendarMonth[]
  lookOf: (day: Day) => DayLook
  /** This day is scrolled to when the calendar opens. */
  shown?: Day
  onChoose: (day: Day) => void
}

const weekdays = ['日', '一', '二', '三', '四', '五', '六']

/** The months below one another, for every calendar of the app: which days are open and what they carry is its own. */
export function MonthList({ months, lookOf, shown, onChoose }: MonthListProps) {
  const start = Math.max(
    0,
    months.findIndex(({ days }) => shown && days.includes(shown)),
  )
  const shownCell = useRef<HTMLButtonElement>(null)
  useLayoutEffect(() => {
    if (start > 0) shownCell.current?.closest('section')?.scrollIntoView()
    shownCell.current?.scrollIntoView({ block: 'nearest' })
  }, [])
  // A year has hundreds of cells: the later months are drawn when they come near.
  const [count, setCount] = useState(start + 3)
  const drawn = months.slice(0, count)
  const end = useListEnd(drawn, count < months.length ? () => setCount(count + 3) : undefined)

  const dayCell = (day: Day, index: number, blanks: number) => {
    const { text, above, below, isClosed, isChosen, isBetween } = lookOf(day)
    const [year, month, date] = day.split('-').map(Number)
    const weekday = (index + blanks) % 7
    return (
      <button
        key={day}
        ref={day === shown ? shownCell : undefined}
        type="button"
        className={classes(
          styles.day,
          weekday % 6 === 0 && styles.weekend,
          isChosen && styles.chosen,
          isBetween && styles.between,
        )}
        style={index === 0 && blanks > 0 ? { gridColumnStart: blanks + 1 } : undefined}
        aria-pressed={isChosen ?? false}
        disabled={isClosed}
        onClick={() => onChoose(day)}
      >
        <span className={styles.spoken}>{`${year}年${month}月${date}日 ${getWeek(weekday)}`}</span>
        {above && <small className={styles.above}>{above}</small>}
        <span aria-hidden="true">{text ?? date}</span>
        {below && <small className={styles.below}>{below}</small>}
      </button>
    )
  }

  return (
    <>
      <div className={styles.weekdays} aria-hidden="true">
        {weekdays.map((name) => (
          <span key={name}>{name}</span>
        ))}
      </div>
      {drawn.map(({ title, blanks, days }) => (
        <section key={title} aria-label={title} className={styles.month}>
          <h3 className={styles.title}>{title}</h3>
          <div className={styles.days}>{days.map((day, at) => dayCell(day, at, blanks))}</div>
        </section>
      ))}
      <div ref={end} />
    </>
  )
}
