import { type RefObject, useEffect, useRef } from 'react'
import { scrollerOf } from './useListEnd'

/** The first row of which more than half is below an edge. A long list draws only some, and numbers them. */
function rowBelow(list: Element, edge: number): number | undefined {
  const rows = [...list.querySelectorAll<HTMLElement>(':scope > ul > li:not([aria-hidden])')]
  const place = rows.findIndex((row) => {
    const { top, height } = row.getBoundingClientRect()
    return top + height / 2 >= edge
  })
  return place < 0 ? undefined : Number(rows[place]?.dataset.index ?? place)
}

/** Tells which row stands at the top when the user has stopped scrolling. The answer marks the list. */
export function useTopRow(onTopRow?: (index: number) => void, reveal?: object): RefObject<HTMLDivElement | null> {
  const list = useRef<HTMLDivElement>(null)
  const report = useRef(onTopRow)
  report.current = onTopRow
  const isWatched = onTopRow !== undefined

  useEffect(() => {
    const rows = list.current
    if (!rows || !isWatched) return
    const box = scrollerOf(rows)
    const scrolled = () => box?.scrollTop ?? scrollY
    // A revealed row near the end cannot reach the top: that is no reason to report another one.
    let resting = scrolled()
    let timer: ReturnType<typeof setTimeout>
    const look = () => {
      if (scrolled() === resting) return
      resting = scrolled()
      const index = rowBelow(rows, box?.getBoundingClientRect().top ?? 0)
      if (index !== undefined) report.current?.(index)
    }
    const wait = () => {
      clearTimeout(timer)
      timer = setTimeout(look, 300)
    }
    const scroller = box ?? window
    scroller.addEventListener('scroll', wait, { passive: true })
    return () => {
      clearTimeout(timer)
      scroller.removeEventListener('scroll', wait)
    }
  }, [isWatched, reveal])

  return list
}
