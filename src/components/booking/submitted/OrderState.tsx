import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './orderSubmit.module.css'

interface OrderStateProps {
  title: string
  remark?: ReactNode
  isTrouble?: boolean
  /** An icon in place of the tick. */
  icon?: IconSource
  color?: string
  /** The cards below the state. */
  children: ReactNode
}

/** The state of a new order, under a navy title bar, and its cards below. */
export const OrderState = ({
  title,
  remark,
  isTrouble,
  icon = 'done',
  color = '#579DF0',
  children,
}: OrderStateProps) => (
  <>
    <div className={styles.state}>
      <div>
        <h2>{title}</h2>
        <p>{remark}</p>
      </div>
      <span className={styles.glyph}>
        <Iconfont icon={isTrouble ? 'clear' : icon} size={28} color={isTrouble ? '#F08957' : color} />
      </span>
    </div>
    <Cards className={styles.facts}>{children}</Cards>
  </>
)

interface OrderFactsProps {
  number: string
  amount: number | undefined
  /** What the amount is, where it is not that of the whole order. */
  amountLabel?: string
  onOpen: () => void
  /** Offered where the state shown may be an old one. */
  onReload?: () => void
}

/** Number and amount of a new order, and the way to its page. */
export const OrderFacts = ({ number, amount, amountLabel = '订单总额', onOpen, onReload }: OrderFactsProps) => (
  <Card rows>
    <InfoItem label="订单号" text={number} />
    <InfoItem label={amountLabel}>
      <Price value={amount} size="medium" />
    </InfoItem>
    <div className={styles.links}>
      {onReload && (
        <Button kind="link" onClick={onReload}>
          重新加载
        </Button>
      )}
      <Button kind="link" onClick={onOpen}>
        查看订单详情
        <Iconfont size={12} />
      </Button>
    </div>
  </Card>
)
