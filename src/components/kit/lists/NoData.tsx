import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './NoData.module.css'
import { StatePicture } from './StatePicture'

interface EmptyStateProps {
  text?: string
  className?: string
  /** What the user can do about it. */
  children?: ReactNode
}

/** Nothing is there, and that is no failure. It stands in the middle of the free space. */
export function NoData({ text = '暂无数据', className, children }: EmptyStateProps) {
  return (
    <div className={classes(styles.state, className)}>
      <StatePicture picture="search" />
      <p>{text}</p>
      {children && <div className={styles.actions}>{children}</div>}
    </div>
  )
}
