import type { CSSProperties } from 'react'
import { classes } from '~/components/kit/classes'
import { units } from '~/platform/units'
import styles from './Skeleton.module.css'

/** Design units, or a share such as "40%". */
type Length = number | string

interface SkeletonProps {
  rows?: number
  /** "column": picture and lines below one another, centred, without an action. */
  type?: 'row' | 'column'
  /** The coming rows begin with a picture. */
  avatar?: boolean
  avatarSize?: number
  avatarShape?: 'round' | 'square'
  /** The coming rows end with a button or a price. */
  action?: boolean
  /** Grey lines in each row. */
  lines?: number
  /** Of the lines: one for all, or one for each. */
  rowWidth?: Length | readonly Length[]
  rowHeight?: Length | readonly Length[]
  /** "elastic": the lines shrink and grow; else all of it pales. */
  animateName?: 'blink' | 'elastic'
  className?: string
}

function lengthOf(given: Length | readonly Length[] | undefined, line: number): string | undefined {
  const length = typeof given === 'object' ? given[line] : given
  return typeof length === 'number' ? units(length) : length
}

/** Rows to come, drawn as grey bars in their shape. */
export function Skeleton(props: SkeletonProps) {
  const { rows = 1, type = 'row', avatar = true, avatarSize, avatarShape, action = true, lines = 2 } = props
  const { rowWidth, rowHeight, animateName, className } = props
  const side: CSSProperties | undefined = avatarSize
    ? { width: units(avatarSize), height: units(avatarSize) }
    : undefined
  return (
    <div
      className={classes(styles.skeleton, animateName === 'elastic' && styles.elastic, className)}
      role="status"
      aria-label="加载中"
    >
      {Array.from({ length: rows }, (_, row) => (
        <div key={row} className={classes(styles.row, type === 'column' && styles.column)}>
          {avatar && (
            <span className={classes(styles.avatar, avatarShape === 'square' && styles.square)} style={side} />
          )}
          <span className={styles.content}>
            {Array.from({ length: lines }, (_, line) => (
              <span
                key={line}
                className={styles.bar}
                style={{ width: lengthOf(rowWidth, line), height: lengthOf(rowHeight, line) }}
              />
            ))}
          </span>
          {action && type === 'row' && <span className={styles.action} />}
        </div>
      ))}
    </div>
  )
}
