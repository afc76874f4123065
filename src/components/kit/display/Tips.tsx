import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Arrow } from '~/components/kit/icons/Arrow'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './Tips.module.css'

interface TipsProps {
  text?: ReactNode
  /** Blue informs, amber warns and lets the user go on, red says what is wrong. */
  tone?: 'blue' | 'amber' | 'red'
  /** Takes the place of the information mark. */
  icon?: IconSource
  /** Takes the place of the text. */
  children?: ReactNode
  /** From edge to edge, under a title bar. */
  wide?: boolean
  /** At the right end, such as an `IconButton` that explains. */
  extra?: ReactNode
  /** The whole strip leads on. */
  onClick?: () => void
  /** Something has failed that can be asked for again. */
  onRetry?: () => void
  showClose?: boolean
  /** Without it the bar hides itself. */
  onClose?: () => void
  className?: string
}

/** A strip that says one thing. */
export function Tips(props: TipsProps) {
  const { text, tone = 'blue', icon = 'info', children, wide, extra, className } = props
  const { onClick, onRetry, showClose, onClose } = props
  const [isClosed, setClosed] = useState(false)
  if (isClosed) return null
  const looks = classes(styles.tips, styles[tone], wide && styles.wide, className)
  const Text = onClick ? 'span' : 'div'
  const content = (
    <>
      {!extra && <Iconfont icon={icon} size={18} className={styles.mark} />}
      <Text className={styles.text}>{children ?? text}</Text>
    </>
  )
  if (onClick)
    return (
      <button type="button" className={looks} onClick={onClick}>
        {content}
        <Arrow />
      </button>
    )
  return (
    <div className={looks} role={onRetry ? 'alert' : 'note'}>
      {content}
      {extra}
      {onRetry && (
        <Button kind="link" className={styles.retry} onClick={onRetry}>
          重试
        </Button>
      )}
      {showClose && (
        <IconButton icon="close" size={16} label="关闭" onClick={() => (onClose ? onClose() : setClosed(true))} />
      )}
    </div>
  )
}
