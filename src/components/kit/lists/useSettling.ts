import { useLayoutEffect, useRef } from 'react'

/** A tap so many milliseconds after the rows have changed their places was meant for another one. */
const SETTLING = 500

/**
 * Tells whether a tap comes right after a row has taken the place of another. More rows behind them change nothing.
 * Without `keyOf` the rows keep their places.
 */
export function useSettling<T>(
  rows: readonly T[],
  keyOf?: (row: T | undefined) => unknown,
): (tap: { timeStamp: number }) => boolean {
  const last = useRef({ rows, movedAt: Number.NEGATIVE_INFINITY })
  useLayoutEffect(() => {
    const { rows: before } = last.current
    const isMoved = keyOf && rows.length > 0 && before.some((row, place) => keyOf(row) !== keyOf(rows[place]))
    last.current = { rows, movedAt: isMoved ? performance.now() : last.current.movedAt }
  }, [rows, keyOf])
  return ({ timeStamp }) => timeStamp - last.current.movedAt < SETTLING
}
