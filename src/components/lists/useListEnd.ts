import { useCallback, useEffect, useRef, useState } from 'react'

/**
 * Calls `onNear` when the end of a list comes near, and again when new rows have not moved it out of reach. A question
 * that brought no rows is not repeated until the user has scrolled up and down again.
 */
export function useListEnd<T>(data: readonly T[], onNear?: () => void): (element: Element | null) => void {
  const [isNear, setNear] = useState(false)
  const asked = useRef<{ count: number; first?: T }>(undefined)
  const watcher = useRef<IntersectionObserver>(undefined)

  useEffect(() => {
    if (!isNear) asked.current = undefined
    else if (onNear && data.length > 0 && (asked.current?.count !== data.length || asked.current.first !== data[0])) {
      asked.current = { count: data.length, first: data[0] }
      onNear()
    }
  }, [isNear, data, data.length, onNear])

  return useCallback((element: Element | null) => {
    watcher.current?.disconnect()
    if (!element) return setNear(false)
    watcher.current = new IntersectionObserver(([entry]) => setNear(entry?.isIntersecting ?? false), {
      // Half a screen ahead, in whatever scrolls.
      root: scrollerOf(element) ?? document,
      rootMargin: '0px 0px 50% 0px',
    })
    watcher.current.observe(element)
  }, [])
}

/** The box that scrolls an element; nothing when the document does. */
export function scrollerOf(element: Element): Element | null {
  for (let box = element.parentElement; box && box !== document.body; box = box.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(box).overflowY)) return box
  }
  return null
}
