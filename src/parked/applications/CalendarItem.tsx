/*
 * Shows the two ends of a journey as form rows that open one calendar. The caller owns the dates
 * and gets both at once through `onChange`; only the open flag is kept here. Closing the calendar
 * without a choice leaves the dates as they were.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { Calendar } from '~/components/kit/calendar/Calendar'
import type { CalendarSelection, DateChoiceOptions } from '~/components/kit/calendar/DateChoice'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { toDay } from '~/services/core/values/dates'

interface CalendarItemProps extends Pick<DateChoiceOptions, 'minDate' | 'maxDate' | 'isDefault'> {
  value?: CalendarSelection
  checkInLabel?: string
  checkOutLabel?: string
  isEditing?: boolean
  onChange: (dates: CalendarSelection) => void
}

/**
 * An absent date becomes an empty string, which counts as missing for the nights below.
 */
const day = (date?: string) => (date ? toDay(date) : '')

/** Two form rows for the first and the last day of a journey, which one calendar chooses together. */
export function CalendarItem({
  value = [],
  checkInLabel = '出发日期',
  checkOutLabel = '返程日期',
  isEditing = true,
  onChange,
  ...limits
}: CalendarItemProps) {
  const [isOpen, setOpen] = useState(false)
  const [first, last] = [day(value[0]), day(value[1])]
  // From the 1st to the 4th of a month gives 3; with either end missing it is 0. The second row
  // shows the count only if `isDefault` is explicitly false, not if it is left out.
  const nights = first && last ? dayjs(last).diff(first, 'day') : 0
  const row = { isEditing, placeholder: 'YYYY-MM-DD', onClick: () => setOpen(true) }
  return (
    <>
      <InfoItem {...row} label={checkInLabel} value={first} />
      <InfoItem
        {...row}
        label={checkOutLabel}
        value={last}
        note={limits.isDefault === false ? `${nights}晚` : undefined}
      />
      {isOpen && (
        <Calendar
          {...limits}
          dates={[first, last]}
          onChange={(dates) => {
            setOpen(false)
            onChange(dates)
          }}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
}
