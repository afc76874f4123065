import { useState } from 'react'
import { Log } from '~/services/core/logs/Log'
import { addDays, type Day, toDay } from '~/services/core/values/dates'
import { Calendar } from './Calendar'
import { DateStrip } from './DateStrip'

interface CalendarFilterProps {
  /** The chosen day. */
  date: Day
  /** No days beyond them are offered. */
  minDate?: string
  maxDate?: string
  onChange: (date: Day) => void
}

/** Eight days, the chosen one third: earlier when the days before it are over. */
function daysAround(date: Day): Day[] {
  const [first = toDay()] = [addDays(date, -2), addDays(date, -1), date].filter((day) => day >= toDay())
  return Array.from({ length: 8 }, (_, index) => addDays(first, index))
}

/** The strip of days above the flights of one: the next days are a tap away, all others in the calendar. */
export function CalendarFilter({ date, minDate, maxDate, onChange }: CalendarFilterProps) {
  const [isOpen, setOpen] = useState(false)
  const days = daysAround(date).filter(
    (day) => (!minDate || toDay(minDate) <= day) && (!maxDate || day <= toDay(maxDate)),
  )
  return (
    <>
      <DateStrip
        days={days}
        chosen={date}
        from={days[0]}
        onChoose={(day) => {
          Log.logAdd('选择日期', '查询', '无', day)
          onChange(day)
        }}
        onCalendar={() => setOpen(true)}
      />
      {isOpen && (
        <Calendar
          dates={[date]}
          minDate={minDate}
          maxDate={maxDate}
          onChange={([day = date]) => {
            setOpen(false)
            onChange(day)
          }}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
}
