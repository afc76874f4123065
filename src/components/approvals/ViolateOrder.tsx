import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { navigateTo, redirectTo } from '~/platform/navigation'
import { decideOrder } from '~/services/approvals/decisions'
import { orderPage } from '~/services/core/navigation/orderPage'
import type { ProductOrderSummary, SalesOrder } from '~/services/methods/orders'
import { DecisionButtons } from './DecisionButtons'
import { approvalTitle, awaitedOrder, fareLines, productOf } from './orderApproval'
import styles from './RequestNotes.module.css'

export interface ViolateOrderProps {
  item: SalesOrder
  /** The order's products of one category. */
  orders: readonly ProductOrderSummary[]
  /** A decision has failed: the order has to be read again. */
  onOutdated?: () => void
}

/** An order that needs, or had, an approval. */
export function ViolateOrder({ item, orders, onOutdated }: ViolateOrderProps) {
  const { SOShortNr, BookerID, BookerName, StatusName, TotalAmount } = item
  const product = productOf(orders)
  const awaited = awaitedOrder(SOShortNr, orders)
  const reason = orders[0]?.ContrReason
  return (
    <Card
      whole
      title={approvalTitle(orders)}
      // An approver can decide right in the list, so the card says whose it is.
      text={BookerName}
      rightContent={StatusName && <Tag tone={awaited ? 'amber' : undefined}>{StatusName}</Tag>}
      onClick={() =>
        navigateTo({
          url: orderPage({ SOShortNr, BookerID }),
        })
      }
    >
      <p className={styles.product}>
        {product && <Iconfont icon={product.icon} color={product.color} size={18} />}
        {product?.name}产品
      </p>
      {product?.describe && (
        <ul className={styles.rows}>
          {orders.map((order, index) => (
            <li key={order.PSOShortNr}>
              {product.describe?.({ ...order, Intro: order.Intro ?? '' }, index + 1).map((line) => (
                <p key={line}>{line}</p>
              ))}
            </li>
          ))}
        </ul>
      )}
      {reason && <p className={styles.reason}>违背原因: {reason}</p>}
      <div className={styles.total}>
        <ul>
          {fareLines(orders).map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ul>
        <span>
          总价: <Price value={TotalAmount} size="medium" />
        </span>
      </div>
      {awaited && (
        <div className={styles.decision}>
          <DecisionButtons
            adoptText="同意"
            agreeText="同意"
            subject={`${BookerName ?? ''}提交的出差订单`}
            write={(result, remark) => decideOrder(awaited, result === 'Agree', remark)}
            onSubmit={() => redirectTo({ url: '/packageAccount/pages/approvalOrder2/approvalOrder2?tabIndex=1' })}
            onFail={onOutdated}
          />
        </div>
      )}
    </Card>
  )
}
