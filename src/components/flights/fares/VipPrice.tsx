import { classes } from '~/components/kit/classes'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import { settings } from '~/platform/settings'
import styles from './VipPrice.module.css'

interface VipPriceProps {
  /** The company's VIP grade, from 1 to 3. */
  grade?: number
  price: number | string
  /** What the grade saves. */
  content?: string
  className?: string
}

/** What a fare costs companies of a higher grade. */
export const VipPrice = ({ grade = 0, price, content, className }: VipPriceProps) => (
  <span className={classes(styles.vip, className)}>
    (<img className={styles.grade} src={`${settings.imageDomain}vip${grade}.png`} alt={`VIP${grade}`} />¥{price}
    <DescribeModal content={content} />)
  </span>
)
