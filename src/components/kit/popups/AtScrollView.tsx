import { type ReactNode, useEffect, useRef } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './AtScrollView.module.css'

interface AtScrollViewProps {
  className?: string
  /** The content stands still. */
  isOverLay?: boolean
  /** The id of an element; each new one is scrolled to. */
  scrollIntoView?: string
  scrollWithAnimation?: boolean
  /** How far the content is scrolled, in pixels. */
  onScroll?: (scrollTop: number) => void
  /** The end is close. */
  onScrollToLower?: () => void
  children: ReactNode
}

/** A part that scrolls by itself between fixed ones, as in a full-screen popup. On a page the document scrolls. */
export function AtScrollView({
  className,
  isOverLay,
  scrollIntoView,
  scrollWithAnimation,
  onScroll,
  onScrollToLower,
  children,
}: AtScrollViewProps) {
  const wasAtEnd = useRef(false)

  useEffect(() => {
    if (!scrollIntoView) return
    const behavior = scrollWithAnimation ? 'smooth' : 'instant'
    document.getElementById(scrollIntoView)?.scrollIntoView({ behavior })
  }, [scrollIntoView, scrollWithAnimation])

  return (
    <div
      // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must be reached by keyboard
      tabIndex={0}
      className={classes(styles.view, isOverLay && styles.still, className)}
      onScroll={({ currentTarget: { scrollTop, scrollHeight, clientHeight } }) => {
        onScroll?.(scrollTop)
        const isAtEnd = scrollHeight - scrollTop - clientHeight <= 50
        if (isAtEnd && !wasAtEnd.current) onScrollToLower?.()
        wasAtEnd.current = isAtEnd
      }}
    >
      {children}
    </div>
  )
}
