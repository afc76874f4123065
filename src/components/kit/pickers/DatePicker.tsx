import { useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { DateSheet } from './DateSheet'
import { readDate, writeDate } from './dates'

interface DatePickerProps extends FieldCheck<string | null> {
  label?: string
  required?: boolean
  /** "datetime" also asks for the time. */
  mode?: 'date' | 'datetime'
  /** Without it "请选择" and the label. */
  placeholder?: string
  minDate?: string
  maxDate?: string
  /** Where the wheels stand while there is no date; without it at the earliest or today. */
  start?: string
  /** The name under which a submitted form finds the shown text. */
  name?: string
  disabled?: boolean
  align?: 'left' | 'right'
  /** "YYYY-MM-DD", or "YYYY-MM-DD HH:mm". */
  onChange?: (date: string) => void
}

/** A row that chooses a date. Without `onChange` it keeps the date by itself. */
export function DatePicker({ mode = 'date', minDate, maxDate, start, name, value, onChange, ...row }: DatePickerProps) {
  const [isOpen, setOpen] = useState(false)
  const [kept, setKept] = useState<string>()
  const shown = kept ?? value
  const parts = readDate(shown, mode)
  const text = parts ? writeDate(parts, mode) : ''
  return (
    <>
      <InfoItem {...row} isEditing value={shown} text={text} onClick={() => setOpen(true)} />
      {name && <input type="hidden" name={name} value={text} />}
      {isOpen && (
        <DateSheet
          title={row.label}
          mode={mode}
          value={shown || start || minDate}
          min={minDate}
          max={maxDate}
          onChange={onChange ?? setKept}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
}
