import { useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { DateSheet } from './DateSheet'
import { readDate } from './dates'
import { SlotRow } from './SlotRow'

interface DateRangeProps extends FieldCheck<string[]> {
  label?: string
  required?: boolean
  /** One text, or a start and an end: "YYYY-MM-DD", with the mode "time" "HH:mm". An empty one shows a hint. */
  value: string[]
  mode?: 'date' | 'time'
  /** The earliest and the latest date offered. */
  start?: string
  end?: string
  /** False only shows the dates. */
  isEditing?: boolean
  disabled?: boolean
  align?: 'left' | 'right'
  /** The whole new list. */
  onChange?: (value: string[]) => void
}

/** A row of one date or of two that belong together. */
export function DateRange({ mode = 'date', start = '1900-01-01', end, onChange, ...row }: DateRangeProps) {
  const { label = '', value } = row
  const [opened, setOpened] = useState<number>()
  const hints = value.length > 1 ? ['开始时间', '结束时间'] : [`请选择${label}`]
  const isDate = mode === 'date'
  return (
    <>
      <SlotRow
        {...row}
        slots={value.map((text, index) => ({ text: readDate(text, mode) && text, hint: hints[index] ?? '' }))}
        onOpen={setOpened}
      />
      {opened !== undefined && (
        <DateSheet
          title={value.length > 1 ? hints[opened] : label}
          mode={mode}
          // The wheels of an empty end begin at its start.
          value={value[opened] || value[0]}
          min={isDate ? start : undefined}
          max={isDate ? end : undefined}
          onChange={(text) => onChange?.(value.map((old, index) => (index === opened ? text : old)))}
          onClose={() => setOpened(undefined)}
        />
      )}
    </>
  )
}
