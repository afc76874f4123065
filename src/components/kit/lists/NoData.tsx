import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './NoData.module.css'
import { StatePicture } from './StatePicture'

interface EmptyStateProps {
  text?: string
  /** One line without a picture, for a part of a card. */
  line?: boolean
  /** Another picture than the usual one. */
  imgUrl?: string
  /** A glyph in place of a picture. */
  icon?: IconSource
  className?: string
  /** What the user can do about it. */
  children?: ReactNode
}

/** Nothing is there, and that is no failure. It stands in the middle of the free space. */
export function NoData({ text = '暂无数据', line, imgUrl, icon, className, children }: EmptyStateProps) {
  if (line) return <p className={classes(styles.line, className)}>{text}</p>
  return (
    <div className={classes(styles.state, className)}>
      {imgUrl ? (
        <img className={styles.picture} src={imgUrl} alt="" />
      ) : icon ? (
        <Iconfont className={styles.glyph} icon={icon} size={60} />
      ) : (
        <StatePicture picture="search" />
      )}
      <p>{text}</p>
      {children && <div className={styles.actions}>{children}</div>}
    </div>
  )
}
