import { useState } from 'react'
import { type DateMode, dateWheels, now, readDate, unitNames, writeDate } from './dates'
import { WheelSheet } from './WheelSheet'

interface DateSheetProps {
  title?: string
  mode?: DateMode
  /** The wheels start here; without a value now, or as near to it as is allowed. */
  value?: string | null
  /** Earliest and latest, as texts of the same kind as the value. */
  min?: string
  max?: string
  /** "YYYY-MM-DD", "YYYY-MM-DD HH:mm" or "HH:mm". */
  onChange: (text: string) => void
  onClose: () => void
}

/** Chooses a date or a time on wheels; drawn while it is open. */
export function DateSheet({ title, mode = 'date', value, min, max, onChange, onClose }: DateSheetProps) {
  const limits = { mode, min: readDate(min, mode), max: readDate(max, mode) }
  const [chosen, setChosen] = useState(() => readDate(value, mode) ?? now(mode))
  const { wheels, parts } = dateWheels(chosen, limits)
  return (
    <WheelSheet
      title={title}
      names={unitNames(mode)}
      wheels={wheels}
      value={parts}
      onTurn={setChosen}
      onConfirm={() => onChange(writeDate(parts, mode))}
      onClose={onClose}
    />
  )
}
