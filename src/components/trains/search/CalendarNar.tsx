import { useState } from 'react'
import { DateStrip } from '~/components/kit/calendar/DateStrip'
import { addDays, type Day, daysBetween, laterDay } from '~/services/core/values/dates'
import { bookableDays, type DayLimits } from '~/services/trains/trainTimes'
import { TrainCalendar } from './TrainCalendar'

interface CalendarNarProps {
  curDate: Day
  limits: DayLimits
  onChange: (date: Day) => void
}

function daysWithin(limits: DayLimits): Day[] {
  const [first, last] = bookableDays(limits)
  // There are dozens, and the page waits for them: they are counted without a calendar.
  return Array.from({ length: daysBetween(first, last) + 1 }, (_, day) =>
    new Date(Date.parse(first) + day * 86_400_000).toJSON().slice(0, 10),
  )
}

/**
 * All days that can be booked, side by side. The strip scrolls by itself only to a day that was chosen in the calendar,
 * which then stands third.
 */
export function CalendarNar({ curDate, limits: { minDate, maxDate, isChange }, onChange }: CalendarNarProps) {
  const [days] = useState(() => daysWithin({ minDate, maxDate, isChange }))
  const [inView, setInView] = useState(curDate)
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <DateStrip
        days={days}
        chosen={curDate}
        from={laterDay(addDays(inView, -2), days[0] ?? inView)}
        onChoose={onChange}
        onCalendar={() => setOpen(true)}
      />
      {isOpen && (
        <TrainCalendar
          {...{ minDate, maxDate, isChange }}
          activeDate={curDate}
          onClick={({ date }) => {
            setInView(date)
            onChange(date)
          }}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
}
