import type { FieldCheck } from '~/components/kit/forms/Form'
import { toDay } from '~/services/core/values/dates'
import { DatePicker } from './DatePicker'

interface BirthdayItemProps extends FieldCheck<string | null> {
  onChange: (date: string) => void
}

/** A form row for a birthday: never in the future, and the wheels begin among those who travel most. */
export const BirthdayItem = (row: BirthdayItemProps) => (
  <DatePicker {...row} label="出生日期" start="1990-01-01" maxDate={toDay()} />
)
