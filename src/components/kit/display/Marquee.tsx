import { type ReactNode, useEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Marquee.module.css'

interface MarqueeProps {
  /** Stands still before the text, in red. */
  notice?: ReactNode
  className?: string
  children: ReactNode
}

/** Pixels that pass in a second. */
const PACE = 45

/** One line that runs when it is longer than its place. */
export function Marquee({ notice, className, children }: MarqueeProps) {
  const view = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLSpanElement>(null)
  const [length, setLength] = useState(0)
  const [isSeen, setSeen] = useState(false)

  useEffect(() => {
    if (!view.current) return
    const watcher = new IntersectionObserver(([entry]) => setSeen(entry?.isIntersecting ?? false))
    watcher.observe(view.current)
    return () => watcher.disconnect()
  }, [])

  useEffect(() => {
    // A text that runs out of sight slows down the scrolling page.
    if (!isSeen) return setLength(0)
    // The text stands still for a second, so that its beginning can be read.
    const timer = setTimeout(() => {
      const width = content.current?.offsetWidth ?? 0
      setLength(width > (view.current?.offsetWidth ?? 0) ? width : 0)
    }, 1000)
    return () => clearTimeout(timer)
  }, [children, isSeen])

  return (
    <div className={classes(styles.box, className)}>
      {notice && <span className={styles.notice}>{notice}</span>}
      <div
        ref={view}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must be reached by keyboard
        tabIndex={0}
        className={classes(styles.view, length > 0 && styles.moving)}
      >
        <span ref={content} className={styles.content} style={{ animationDuration: `${length / PACE}s` }}>
          {children}
        </span>
      </div>
    </div>
  )
}
