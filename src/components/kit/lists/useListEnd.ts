import { type RefObject, useEffect, useRef, useState } from 'react'

/**
 * Calls `onNear` when the end of a list comes near, and again when new rows have not moved it out of reach. A question
 * that brought no rows is not repeated until the user has scrolled up and down again. The answer marks the end.
 */
export function useListEnd<T>(data: readonly T[], onNear?: () => void): RefObject<HTMLDivElement | null> {
  const end = useRef<HTMLDivElement>(null)
  // How many rows there were when the end came near: with more of them it has to come near again.
  const [nearAt, setNearAt] = useState<number>()
  const isNear = nearAt === data.length
  const asked = useRef<{ count: number; first?: T }>(undefined)
  const [isWatched, setWatched] = useState(false)
  if (onNear && !isWatched) setWatched(true)
  const hasRows = data.length > 0

  useEffect(() => {
    if (!end.current || !isWatched || !hasRows) return
    const watcher = new IntersectionObserver(([entry]) => setNearAt(entry?.isIntersecting ? data.length : undefined), {
      // Half a screen ahead, in whatever scrolls.
      root: scrollerOf(end.current) ?? document,
      rootMargin: '0px 0px 50% 0px',
    })
    watcher.observe(end.current)
    return () => {
      watcher.disconnect()
      setNearAt(undefined)
    }
  }, [isWatched, hasRows, data.length])

  useEffect(() => {
    if (!isNear) asked.current = undefined
    else if (onNear && hasRows && (asked.current?.count !== data.length || asked.current.first !== data[0])) {
      asked.current = { count: data.length, first: data[0] }
      onNear()
    }
  }, [isNear, hasRows, data, data.length, onNear])

  return end
}

/** The box that scrolls an element; nothing when the document does. */
export function scrollerOf(element: Element): Element | null {
  for (let box = element.parentElement; box && box !== document.body; box = box.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(box).overflowY)) return box
  }
  return null
}
