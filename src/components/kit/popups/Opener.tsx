import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './Opener.module.css'

interface OpenerProps {
  /** Says what it explains, where only a mark is shown. */
  label?: string
  isOpen?: boolean
  className?: string
  onOpen: () => void
  /** Without it an information mark. */
  children?: ReactNode
}

/** Opens an explanation from within a text or a row. The row or card around it does not feel the tap. */
export const Opener = ({ label = '说明', isOpen, className, onOpen, children }: OpenerProps) => (
  <button
    type="button"
    className={classes(styles.opener, className)}
    aria-label={children ? undefined : label}
    aria-expanded={isOpen}
    onClick={(event) => {
      event.stopPropagation()
      onOpen()
    }}
  >
    {children ?? <Iconfont icon="info" />}
  </button>
)
