import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './BlockItem.module.css'
import { Tick } from './Tick'

interface BlockItemProps {
  label?: ReactNode
  /** Takes the place of the label. */
  children?: ReactNode
  isSelected?: boolean
  /** False: grey, and takes no tap. */
  operable?: boolean
  /** The tick that shows the selection. */
  showIcon?: boolean
  /** The picture or icon before the label. */
  showMark?: boolean
  imgUrl?: string
  icon?: IconSource
  /** At the right end, without controls of its own. */
  extraContent?: ReactNode
  /** The popup around the row opens at it. */
  autoFocus?: boolean
  className?: string
  onSelect?: () => void
}

/** A row of a list from which something is chosen. */
export function BlockItem({
  label,
  children,
  isSelected = false,
  operable = true,
  showIcon = true,
  showMark = true,
  imgUrl,
  icon = 'org-unit',
  extraContent,
  autoFocus,
  className,
  onSelect,
}: BlockItemProps) {
  return (
    <button
      type="button"
      className={classes(styles.block, className)}
      aria-pressed={showIcon ? isSelected : undefined}
      disabled={!operable}
      data-autofocus={autoFocus || undefined}
      onClick={onSelect}
    >
      {showIcon && <Tick checked={isSelected} disabled={!operable} />}
      {showMark &&
        (imgUrl ? (
          <img className={styles.picture} src={imgUrl} alt="" />
        ) : (
          <Iconfont className={styles.mark} icon={icon} size={18} />
        ))}
      <span className={styles.label}>{children ?? label}</span>
      {extraContent && <span className={styles.extra}>{extraContent}</span>}
    </button>
  )
}
