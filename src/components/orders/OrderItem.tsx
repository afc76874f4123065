import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { BusinessMode } from '~/services/codes/orderKinds'
import { productCategory } from '~/services/codes/productCategory'
import { callServiceDesk, openServiceChat } from '~/services/messages/customerService'
import type { ProductOrderSummary } from '~/services/methods/orders'
import { type ListedOrder, OrderCard } from './OrderCard'
import styles from './OrderItem.module.css'

interface OrderItemProps {
  orderInfo: ListedOrder
  /** The card is there to be chosen: it leads nowhere else. */
  isSelection?: boolean
  /** A tap on the card; without it the order opens. */
  onClick?: (order: ListedOrder) => void
}

const cancelled = '已取消'

const nameOf = ({ Intro, DisplayName, BusinessModeID }: ProductOrderSummary) =>
  (Intro && Intro.length > 2 ? Intro.replaceAll('-', ' — ') : DisplayName) +
  (BusinessModeID === BusinessMode.Grabbing ? '(抢票)' : '')

/** An order in the lists of orders. */
export const OrderItem = observer(function OrderItem({ orderInfo, isSelection, onClick }: OrderItemProps) {
  const [card] = useState(() => new OrderCard(orderInfo))
  useEffect(() => void card.load(), [card])
  const { SOShortNr, TotalAmount, IsPayable, BookingStatus, ProductSalesOrders } = orderInfo
  const [first] = ProductSalesOrders
  const tap = onClick ? () => onClick(orderInfo) : isSelection ? undefined : card.open
  return (
    <Card
      whole
      showLine={false}
      title={<span className={styles.number}>订单编号：{SOShortNr}</span>}
      rightContent={first?.TravelNatureCode === 'Public' ? '因公订单' : '因私订单'}
      onClick={tap}
    >
      {ProductSalesOrders.map((product) => {
        const { PSOShortNr, ProductCategoryID, CustomerDocStatusID, CustomerDocStatusCName: status } = product
        const category = productCategory[ProductCategoryID]
        return (
          <div key={PSOShortNr} className={classes(styles.product, status === cancelled && styles.cancelled)}>
            <p className={styles.head}>
              {category && <Iconfont icon={category.icon as IconSource} size={18} />}
              <strong>{category?.name}</strong>
              <span
                className={classes(
                  styles.status,
                  CustomerDocStatusID === OrderStatus.AwaitingPayment && styles.payable,
                )}
              >
                {status}
              </span>
            </p>
            <p className={styles.name}>{nameOf(product)}</p>
            <p className={styles.date}>{card.dateOf(product)}</p>
          </div>
        )
      })}
      <div className={styles.sum}>
        {!isSelection && (
          <div className={styles.contact}>
            <Button kind="link" onClick={callServiceDesk}>
              <Iconfont icon="phone-hotline" />
              电话咨询
            </Button>
            <Button kind="link" onClick={() => void openServiceChat()}>
              <Iconfont icon="chat-service" />
              在线客服
            </Button>
          </div>
        )}
        <p>
          合计：
          <Price value={TotalAmount} size="medium" />
        </p>
      </div>
      <div className={styles.actions}>
        {card.canInvite && (
          <Button kind="row-second" onClick={card.invite}>
            喊人参团
          </Button>
        )}
        {BookingStatus === 1 && (
          <Button kind="row-second" onClick={card.reserve}>
            预约使用
          </Button>
        )}
        {!isSelection && (
          <Button kind="row-second" onClick={card.open}>
            查看订单
          </Button>
        )}
        {IsPayable && (
          <Button kind="row" onClick={() => void card.pay()}>
            现在支付
          </Button>
        )}
      </div>
    </Card>
  )
})
