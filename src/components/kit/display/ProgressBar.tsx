/*
 * Draws a percentage as a filled track, with an optional figure beside it.
 */
import styles from './ProgressBar.module.css'

interface ProgressBarProps {
  percent: number
  /** The figure beside the bar. */
  showInfo?: boolean
  /** Stands before the figure, such as "已抢". */
  infoText?: string
}

/**
 * `percent` is not clamped, so callers keep it within 0 to 100. A non-empty `infoText` shows the
 * figure even without `showInfo`: "已抢40%".
 */
export const ProgressBar = ({ percent, showInfo, infoText = '' }: ProgressBarProps) => (
  <div className={styles.progress}>
    <div
      className={styles.track}
      role="progressbar"
      aria-valuenow={percent}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-label={infoText || '进度'}
    >
      <div className={styles.done} style={{ width: `${percent}%` }} />
    </div>
    {(showInfo || infoText) && (
      <span>
        {infoText}
        {percent}%
      </span>
    )}
  </div>
)
