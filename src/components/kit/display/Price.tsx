import { classes } from '~/components/kit/classes'
import { amountText } from '~/services/core/values/money'
import styles from './Price.module.css'

interface PriceProps {
  /** In yuan, shown as it is given; a negative amount is a reduction. */
  value: number | string | null | undefined
  /** 44 and 34 units; "text" is as large as the text around it. */
  size?: 'large' | 'medium' | 'text'
  /** What follows in small and grey, such as "起" or "/成人". */
  unit?: string
  className?: string
}

/** An amount that decides something, such as a fare. Other amounts are plain text. */
export function Price({ value, size = 'large', unit, className }: PriceProps) {
  const text = amountText(value)
  const isReduction = /^-\d/.test(text)
  return (
    <span className={classes(styles.price, styles[size], className)}>
      {isReduction && '-'}
      <span className={styles.sign}>¥</span>
      {isReduction ? text.slice(1) : text}
      {unit && <span className={styles.unit}>{unit}</span>}
    </span>
  )
}
