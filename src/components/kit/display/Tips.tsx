import { type ReactNode, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './Tips.module.css'

interface TipsProps {
  text?: ReactNode
  /** Blue informs, amber warns and lets the user go on, red says what is wrong. */
  tone?: 'blue' | 'amber' | 'red'
  /** Takes the place of the text. */
  children?: ReactNode
  /** From edge to edge, under a title bar. */
  wide?: boolean
  /** At the right end, such as an `IconButton` that explains. */
  extra?: ReactNode
  showClose?: boolean
  /** Without it the bar hides itself. */
  onClose?: () => void
  className?: string
}

/** A strip that says one thing. */
export function Tips({ text, tone = 'blue', children, wide, extra, showClose, onClose, className }: TipsProps) {
  const [isClosed, setClosed] = useState(false)
  if (isClosed) return null
  return (
    <div className={classes(styles.tips, styles[tone], wide && styles.wide, className)} role="note">
      {!extra && <Iconfont icon="info" size={18} className={styles.mark} />}
      <div className={styles.text}>{children ?? text}</div>
      {extra}
      {showClose && (
        <IconButton icon="close" size={16} label="关闭" onClick={() => (onClose ? onClose() : setClosed(true))} />
      )}
    </div>
  )
}
