import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import styles from './NoData.module.css'
import { StatePicture } from './StatePicture'

interface FailedStateProps {
  /** Why: the failed reply's `message`, if there is one. */
  text?: string
  picture?: 'network' | 'timeout'
  /** Asks again. */
  onRetry?: () => void
  className?: string
  /** Another way on. */
  children?: ReactNode
}

/** Something could not be loaded: an empty answer looks different. */
export function FailedState({
  text = '网络不给力',
  picture = 'network',
  onRetry,
  className,
  children,
}: FailedStateProps) {
  return (
    <div className={classes(styles.state, className)} role="alert">
      <StatePicture picture={picture} />
      <p>{text}</p>
      {onRetry && (
        <Button kind="row-second" className={styles.actions} onClick={onRetry}>
          重新加载
        </Button>
      )}
      {children && <div className={styles.actions}>{children}</div>}
    </div>
  )
}
