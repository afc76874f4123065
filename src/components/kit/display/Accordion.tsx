import { type ReactNode, useEffect, useId, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './Accordion.module.css'

interface AccordionProps {
  title?: ReactNode
  /** At the right end of the head. */
  value?: ReactNode
  /** Takes the place of title, value and arrow. */
  renderHeader?: ReactNode
  /** A head without title, arrow and hairline: `renderPart` opens the panel, `htmlPart` stands beside it. */
  isPart?: boolean
  renderPart?: ReactNode
  htmlPart?: ReactNode
  /** The arrow also beside a `renderHeader`. */
  showArrow?: boolean
  /** A hairline under the head. */
  showBorder?: boolean
  /** Open when it is first drawn. */
  accordion?: boolean
  onChange?: (isOpen: boolean) => void
  className?: string
  /** Drawn only while it is open. */
  children?: ReactNode
}

/** A panel that opens and closes under its head. */
export function Accordion({
  title,
  value,
  renderHeader,
  isPart,
  renderPart,
  htmlPart,
  showArrow = !renderHeader,
  showBorder = true,
  accordion = false,
  onChange,
  className,
  children,
}: AccordionProps) {
  const [isOpen, setOpen] = useState(accordion)
  const id = useId()
  const panel = useRef<HTMLDivElement>(null)
  const isTapped = useRef(false)
  // A panel that opens at the foot of a list would otherwise lie out of sight.
  useEffect(() => {
    if (isOpen && isTapped.current) panel.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }, [isOpen])
  const toggle = {
    'aria-expanded': isOpen,
    onClick() {
      isTapped.current = true
      setOpen(!isOpen)
      onChange?.(!isOpen)
    },
  }
  return (
    <div ref={panel} className={className}>
      {isPart ? (
        <div className={styles.part}>
          <button type="button" {...toggle}>
            {renderPart}
          </button>
          {htmlPart}
        </div>
      ) : (
        <div className={classes(styles.head, showBorder && styles.bordered)}>
          <button type="button" className={styles.toggle} aria-labelledby={id} {...toggle} />
          <div id={id} className={classes(styles.content, renderHeader && styles.custom)}>
            {renderHeader ?? (
              <>
                <span>{title}</span>
                {value && <span className={styles.value}>{value}</span>}
              </>
            )}
          </div>
          {showArrow && <Iconfont icon={isOpen ? 'arrow-up' : 'arrow-down'} className={styles.arrow} />}
        </div>
      )}
      {isOpen && children}
    </div>
  )
}
