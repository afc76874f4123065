import { classes } from '~/components/kit/classes'
import styles from './Skeleton.module.css'

interface SkeletonProps {
  rows?: number
  /** The coming rows begin with a picture. */
  avatar?: boolean
  /** The coming rows end with a button or a price. */
  action?: boolean
  /** Grey lines in each row. */
  lines?: number
  className?: string
}

/** Rows to come, drawn as grey bars in their shape. */
export function Skeleton({ rows = 1, avatar = true, action = true, lines = 2, className }: SkeletonProps) {
  return (
    <div className={classes(styles.skeleton, className)} role="status" aria-label="加载中">
      {Array.from({ length: rows }, (_, row) => (
        <div key={row} className={styles.row}>
          {avatar && <span className={styles.avatar} />}
          <span className={styles.content}>
            {Array.from({ length: lines }, (_, line) => (
              <span key={line} className={styles.bar} />
            ))}
          </span>
          {action && <span className={styles.action} />}
        </div>
      ))}
    </div>
  )
}
