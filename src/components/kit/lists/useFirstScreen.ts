import { useEffect, useState } from 'react'

/**
 * The rows to draw now. Those of the first screen are painted before the others are drawn, which follow at once: users
 * wait only for the first ones. A list that opens at a row further down is drawn as a whole.
 */
export function useFirstScreen<T>(data: readonly T[], screen: number, isRevealing: boolean): readonly T[] {
  const [isPainted, setPainted] = useState(isRevealing)
  const isEmpty = data.length === 0

  useEffect(() => {
    if (isEmpty) return setPainted(isRevealing)
    let timer: ReturnType<typeof setTimeout>
    const frame = requestAnimationFrame(() => {
      timer = setTimeout(() => setPainted(true))
    })
    return () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
    }
  }, [isEmpty, isRevealing])

  return isPainted || data.length <= screen ? data : data.slice(0, screen)
}
