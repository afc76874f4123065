import { type RefObject, useRef, useState } from 'react'

/** Pixels that a finger must travel before it counts as a drag. */
const SLACK = 8

/**
 * A panel that a finger pulls up to the whole screen and down again. The list in it scrolls only while it is up, and
 * gives the finger back to the panel at its top.
 */
export function useRaisedPanel(list: RefObject<HTMLElement | null>) {
  const [isRaised, setRaised] = useState(false)
  /** The panel's height while a finger holds it. */
  const [height, setHeight] = useState<number>()
  const drag = useRef<{ startY: number; startHeight: number; moveY: number }>(undefined)

  function onTouchStart({ currentTarget, target, touches }: TouchEvent): void {
    const isScrolling = isRaised && list.current?.contains(target as Node) && list.current.scrollTop > 0
    const startHeight = (currentTarget as HTMLElement).offsetHeight
    drag.current = isScrolling ? undefined : { startY: touches[0]?.clientY ?? 0, startHeight, moveY: 0 }
  }

  function onTouchMove({ touches }: TouchEvent): void {
    if (!drag.current) return
    const moveY = (touches[0]?.clientY ?? 0) - drag.current.startY
    if (height === undefined && Math.abs(moveY) < SLACK) return
    if (height === undefined && isRaised && moveY < 0) drag.current = undefined
    else {
      drag.current.moveY = moveY
      setHeight(drag.current.startHeight - moveY)
    }
  }

  function onTouchEnd(): void {
    const moveY = drag.current?.moveY ?? 0
    if (Math.abs(moveY) > 4 * SLACK) setRaised(moveY < 0)
    drag.current = undefined
    setHeight(undefined)
  }

  const onWheel = ({ deltaY }: WheelEvent) => deltaY > 0 && setRaised(true)

  return {
    isRaised,
    setRaised,
    height,
    handlers: { onTouchStart, onTouchMove, onTouchEnd, onTouchCancel: onTouchEnd, onWheel },
  }
}
