import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './Chip.module.css'

interface ChipProps {
  /** Without it the chip is no choice: it only does something. */
  isChosen?: boolean
  className?: string
  onClick: () => void
  children: ReactNode
}

/** A short choice that is switched on and off with a tap. */
export const Chip = ({ isChosen, className, onClick, children }: ChipProps) => (
  <button type="button" className={classes(styles.chip, className)} aria-pressed={isChosen} onClick={onClick}>
    {isChosen && <Iconfont icon="check" />}
    {children}
  </button>
)

interface ChipsProps {
  /** One line that scrolls sideways; else the chips wrap. */
  scroll?: boolean
  className?: string
  children: ReactNode
}

export const Chips = ({ scroll, className, children }: ChipsProps) => (
  <div className={classes(styles.chips, scroll && styles.scroll, className)}>{children}</div>
)
