import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Optional } from '~/components/kit/Optional'
import { navigateTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { decideOrder } from '~/services/approvals/decisions'
import { orderPage } from '~/services/core/navigation/orderPage'
import { joined } from '~/services/core/values/wording'
import type { ProductOrderSummary, SalesOrder } from '~/services/methods/orders'
import { DecisionButtons } from './DecisionButtons'
import { approvalTitle, awaitedOrder, fareLines, productOf } from './orderApproval'
import styles from './RequestNotes.module.css'

export interface ViolateOrderProps {
  item: SalesOrder
  /** The order's products of one category. */
  orders: readonly ProductOrderSummary[]
  /** A decision was taken or has failed: the order has to be read again. */
  onOutdated?: (isDecided: boolean) => Promise<void>
}

interface ProductsProps extends Pick<ViolateOrderProps, 'item' | 'orders'> {
  /** The number of the change that waits for a decision. */
  change?: string
}

/** "旅客：张伟 李雷", if the list names them. */
function travellersText({ PSOPassengers }: ProductOrderSummary): string {
  const names = joined(' ', ...(PSOPassengers ?? []).map(({ PassengerName }) => PassengerName))
  return names && `旅客：${names}`
}

const Travellers = ({ of }: { of: ProductOrderSummary }) => {
  const text = travellersText(of)
  return text ? <p>{text}</p> : null
}

function Products({ item, orders, change }: ProductsProps) {
  const product = productOf(orders)
  const reason = orders[0]?.ContrReason
  return (
    <>
      <p className={styles.product}>
        {product && <Iconfont icon={product.icon} color={product.color} size={18} />}
        {product?.name}产品
      </p>
      {product?.describe && (
        <ul className={styles.rows}>
          {orders.map((order, index) => (
            <li key={order.PSOShortNr}>
              {product.describe?.({ ...order, Intro: order.Intro ?? '' }, index + 1, item.SaleModeID).map((line) => (
                <p key={line}>{line}</p>
              ))}
              {/* Colleagues may change to one flight: their changes differ in nothing else. */}
              {order.PSOShortNr === change && <Travellers of={order} />}
            </li>
          ))}
        </ul>
      )}
      {reason && <p className={styles.reason}>违背原因: {reason}</p>}
    </>
  )
}

const Fares = ({ orders }: Pick<ViolateOrderProps, 'orders'>) => (
  <ul>
    {fareLines(orders).map((line) => (
      <li key={line}>{line}</li>
    ))}
  </ul>
)

/** An order that needs, or had, an approval. */
export function ViolateOrder({ item, orders: products, onOutdated }: ViolateOrderProps) {
  const { SOShortNr, BookerID, BookerName, StatusName, TotalAmount } = item
  const awaited = awaitedOrder(SOShortNr, products)
  // Each change is decided by itself: of several that wait the card shows the one that its buttons are about.
  const number = awaited && 'PSOShortNr' in awaited ? awaited.PSOShortNr : undefined
  const orders = products.filter((each) => !number || each.PSOShortNr === number || !each.IsAllowCustomerApprove)
  const travellers = products.filter((each) => each.PSOShortNr === number).map(travellersText)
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
      {/* Whatever cannot be drawn of an order, it can be decided on. */}
      <Optional of={item}>
        <Products item={item} orders={orders} change={number} />
      </Optional>
      <div className={styles.total}>
        <Optional of={item}>
          <Fares orders={orders} />
        </Optional>
        <span>
          总价: <Price value={TotalAmount} size="medium" />
        </span>
      </div>
      {awaited && (
        <div className={styles.decision}>
          <DecisionButtons
            // What was typed about one change is not said about the next.
            key={number}
            adoptText="同意"
            agreeText="同意"
            subject={joined('，', `${BookerName ?? ''}提交的出差订单`, ...travellers)}
            write={async (result, remark) => {
              const reply = await decideOrder(awaited, result === 'Agree', remark)
              // The mask stands until the card has gone: nobody decides twice, and none below moves under a finger.
              if (reply.ok) await onOutdated?.(true)
              return reply
            }}
            onSubmit={(result) => showToast({ title: `订单审批${result === 'Agree' ? '通过' : '拒绝'}` })}
            onFail={() => void onOutdated?.(false)}
          />
        </div>
      )}
    </Card>
  )
}
