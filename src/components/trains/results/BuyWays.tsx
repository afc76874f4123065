import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { buyWayNames, TrainBuyWay } from '~/services/codes/trainSeats'
import { multiply } from '~/services/core/values/money'
import { feeOf } from '~/services/trains/results/ServiceFees'
import type { TrainServiceFee } from '~/services/trains/trainBooking'
import styles from './BuyWays.module.css'

interface BuyWaysProps {
  ways: readonly TrainBuyWay[]
  /** What one traveller pays for the journey, whatever the number of its trains. */
  price: number
  /** The number of trains: the fee is paid for each. */
  trains?: number
  /** Missing while they are not known. */
  fees: readonly TrainServiceFee[] | undefined
  disabled?: boolean
  className?: string
  onBuy: (way: TrainBuyWay) => void
}

const words = {
  [TrainBuyWay.Exempt]: { icon: 'guarantee-shield', note: '无需核验手机，' },
  [TrainBuyWay.RailwayAccount]: { icon: 'person', note: '登录12306 | ' },
} as const

/** The ways in which a ticket can be bought, each with its fee. */
export const BuyWays = ({ ways, price, trains = 1, fees, disabled, className, onBuy }: BuyWaysProps) => (
  <div className={classes(styles.ways, className)}>
    {ways.map((way) => (
      <section key={way} className={styles.way} aria-label={buyWayNames[way]}>
        <div>
          <h3>
            <Iconfont icon={words[way].icon} size={16} /> {buyWayNames[way]}
          </h3>
          {words[way].note}
          <span className={styles.cost}>
            火车票<b>{`￥${price}${fees ? `+${multiply(feeOf(fees, way), trains)}` : ''}`}</b>/张
          </span>
        </div>
        <Button kind="row" disabled={disabled} onClick={() => onBuy(way)}>
          预订
        </Button>
      </section>
    ))}
  </div>
)
