/*
 * Opens the calendar in several set-ups and shows the day filters and the date field beside it. A
 * button names an entry of the table, that entry supplies the calendar's props, and the chosen
 * days are kept under the same name.
 */
import { type ComponentProps, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Calendar } from '~/components/kit/calendar/Calendar'
import { CalendarFilter } from '~/components/kit/calendar/CalendarFilter'
import { CalendarItem } from '~/components/kit/calendar/CalendarItem'
import { addDays, toDay } from '~/services/core/values/dates'
import { Row, Sample } from './frame/Sample'

/**
 * Counts from today: day(-1) is yesterday, day(0) today.
 */
const day = (count: number) => addDays(toDay(), count)

/**
 * Worked out once on loading, so the days do not move on if the page stays open past midnight. In
 * the last entry the preset day 8 lies within its limits of 7 and 12.
 */
const calendars: Record<string, Partial<ComponentProps<typeof Calendar>>> = {
  'One day': { dates: [day(5)] },
  'A range': { dates: [day(5), day(9)] },
  'Nights of a stay': { dates: [day(5), day(6)], labels: ['入住', '退房'], isDefault: false },
  'After midnight': { dates: [day(-1), day(0)], labels: ['入住', '退房'], isDefault: false, isInSmallhours: true },
  'Days of an application': { dates: [day(8)], minDate: day(7), maxDate: day(12) },
}

export default function Calendars() {
  const [open, setOpen] = useState('')
  // Holds only calendars in which something was chosen; the others fall back to the dates of their
  // entry.
  const [chosen, setChosen] = useState<Record<string, string[]>>({})
  const [date, setDate] = useState(day(5))
  const [pair, setPair] = useState<[string, string]>([day(5), day(9)])
  // Undefined for a name that is not in the table, and then no calendar is mounted.
  const given = calendars[open]
  return (
    <>
      <Sample name="Calendar">
        <Row>
          {Object.keys(calendars).map((name) => (
            <Button key={name} kind="row-second" onClick={() => setOpen(name)}>
              {name}
            </Button>
          ))}
        </Row>
        {Object.entries(chosen).map(([name, dates]) => (
          <p key={name}>{`${name}: ${dates.join(' - ')}`}</p>
        ))}
        {given && (
          <Calendar
            {...given}
            dates={chosen[open] ?? given.dates}
            onChange={(dates) => {
              // Copies the record so that React sees a change and the choices of the other
              // calendars survive. The name in open is still that of the calendar just used, as
              // setOpen takes effect only with the next render.
              setChosen({ ...chosen, [open]: dates })
              setOpen('')
            }}
            onClose={() => setOpen('')}
          />
        )}
      </Sample>
      <Sample name="CalendarFilter" bare>
        <CalendarFilter date={date} onChange={setDate} />
      </Sample>
      <Sample name="CalendarFilter within an application" bare>
        <CalendarFilter date={day(1)} minDate={day(0)} maxDate={day(3)} onChange={() => {}} />
      </Sample>
      <Sample name="CalendarItem" bare>
        <CalendarItem dates={pair} onChange={([from = '', to = '']) => setPair([from, to])} />
      </Sample>
    </>
  )
}
