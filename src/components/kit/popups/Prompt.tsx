import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { pixels } from '~/platform/units'
import { Opener } from './Opener'
import styles from './Prompt.module.css'

interface PromptProps {
  /** What opens the box; without it a blue information mark. */
  render?: ReactNode
  /** Says what the box explains, where the opener is only a mark. */
  label?: string
  className?: string
  /** The explanation. */
  children: ReactNode
}

/** A small explanation that a tap unfolds right where it is asked for; a tap elsewhere folds it. */
export function Prompt({ render, label = '说明', className, children }: PromptProps) {
  const [isOpen, setOpen] = useState(false)
  const place = useRef<HTMLSpanElement>(null)
  const box = useRef<HTMLDivElement>(null)

  useEffect(() => {
    if (!isOpen) return
    const fold = (event: Event) => {
      const isInside = event.target instanceof Node && place.current?.contains(event.target)
      if (event instanceof KeyboardEvent ? event.key === 'Escape' : !isInside) setOpen(false)
    }
    document.addEventListener('click', fold, true)
    document.addEventListener('keydown', fold)
    return () => {
      document.removeEventListener('click', fold, true)
      document.removeEventListener('keydown', fold)
    }
  }, [isOpen])

  // Centred under the mark, but never beyond the edge of the screen.
  useLayoutEffect(() => {
    if (!isOpen || !place.current || !box.current) return
    const edge = pixels(24)
    const mark = place.current.getBoundingClientRect()
    const width = box.current.offsetWidth
    const middle = mark.left + mark.width / 2
    const left = Math.min(Math.max(middle - width / 2, edge), document.documentElement.clientWidth - edge - width)
    box.current.style.left = `${left - mark.left}px`
    box.current.style.setProperty('--tip', `${middle - left}px`)
  }, [isOpen])

  return (
    <span ref={place} className={classes(styles.prompt, className)}>
      <Opener
        className={render ? undefined : styles.mark}
        label={label}
        isOpen={isOpen}
        onOpen={() => setOpen(!isOpen)}
      >
        {render}
      </Opener>
      {isOpen && (
        <div ref={box} role="note" className={styles.box}>
          {children}
        </div>
      )}
    </span>
  )
}
