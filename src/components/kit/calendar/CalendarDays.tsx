/*
 * Turns a DateChoice into the look of each day in a month list and hands taps back to it; as an
 * observer it redraws when a tap changes the dates.
 */
import { observer } from 'mobx-react-lite'
import { isDoubleTap } from '~/platform/layers'
import type { CalendarSelection, DateChoice } from './DateChoice'
import { holidayOf } from './holidays'
import { MonthList } from './MonthList'

interface CalendarDaysProps {
  choice: DateChoice
  onChange: (dates: CalendarSelection) => void
}

export default observer(({ choice, onChange }: CalendarDaysProps) => (
  <MonthList
    months={choice.months}
    shown={choice.dates[0] || choice.today}
    lookOf={(day) => ({
      text: day === choice.yesterday ? Number(choice.today.slice(-2)) : undefined,
      above: choice.noteOf(day) || (day === choice.today && '今天'),
      below: holidayOf(day),
      isClosed: !choice.isOpen(day),
      isChosen: choice.isChosen(day),
      isBetween: choice.isBetween(day),
    })}
    onChoose={(day) => {
      // There and back on one day takes two taps; a double tap is meant as one.
      if (day === choice.dates[0] && isDoubleTap()) return
      // A closed day or the first end of a range gives undefined, so onChange gets complete
      // selections only.
      const dates = choice.choose(day)
      if (dates) onChange(dates)
    }}
  />
))
