import '~/components/controls.css'
import SwipeAction from 'antd-mobile/es/components/swipe-action'
import type { ReactNode } from 'react'
import { classes } from '~/components/classes'
import { Icon, type IconSource } from '~/components/icons/Icon'
import styles from './AtSwipeAction.module.css'

interface AtSwipeActionProps {
  onDelete?: () => void
  onCopy?: () => void
  /** The row does not move. */
  disabled?: boolean
  /** The row is a card. */
  card?: boolean
  children: ReactNode
}

const action = (key: string, icon: IconSource, color: string, onClick: () => void) => ({
  key,
  color,
  onClick,
  text: (
    <span className={styles.action}>
      <Icon icon={icon} size={20} />
      {key}
    </span>
  ),
})

/** A row that moves aside and uncovers what can be done with it. */
export const AtSwipeAction = ({ onDelete, onCopy, disabled, card, children }: AtSwipeActionProps) => (
  <SwipeAction
    className={classes(styles.row, card && styles.card)}
    rightActions={
      disabled
        ? []
        : [
            ...(onCopy ? [action('复制', 'copy', 'var(--papers)', onCopy)] : []),
            ...(onDelete ? [action('删除', 'delete', 'var(--coral-strong)', onDelete)] : []),
          ]
    }
  >
    {children}
  </SwipeAction>
)
