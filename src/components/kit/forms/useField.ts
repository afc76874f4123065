import { type RefObject, useEffect, useRef, useState } from 'react'
import type { CheckedRow } from './Form'

/** Registers a row with its form. The message stands at the row until its value changes. */
export function useField(row: CheckedRow): { place: RefObject<HTMLDivElement | null>; fault: string } {
  const place = useRef<HTMLDivElement>(null)
  const latest = useRef(row)
  latest.current = row
  const [fault, setFault] = useState({ message: '', value: row.value })
  const { form } = row

  useEffect(
    () =>
      form?.register({
        element: () => place.current,
        row: () => latest.current,
        showFault: (message) => setFault({ message, value: latest.current.value }),
      }),
    [form],
  )

  return { place, fault: fault.value === row.value ? fault.message : '' }
}
