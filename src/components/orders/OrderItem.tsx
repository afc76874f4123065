/*
 * Draws one order as a card with its products, sum and buttons. An `OrderCard` made from the same
 * order supplies titles, dates and permissions, and its `load` runs after the first render; as
 * observers, the rows redraw when the attempts arrive. Taps either go to the `onClick` of the
 * owner or leave for another page, in which case `onLeave` is told first.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useMemo } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { productCategory } from '~/services/codes/productCategory'
import { callServiceDesk, openServiceChat } from '~/services/messages/customerService'
import type { ListedOrder } from '~/services/orders/salesOrders'
import { CategoryMark } from './CategoryMark'
import { isCancelled, OrderCard } from './OrderCard'
import styles from './OrderItem.module.css'

interface OrderItemProps {
  orderInfo: ListedOrder
  /** The card is there to be chosen: it leads neither to the order nor to the service desk. */
  isSelection?: boolean
  /** The card stands among the orders of a whole department. */
  ofCompany?: boolean
  /** A tap on the card; without it the order opens. */
  onClick?: (order: ListedOrder) => void
  /** Called when the user leaves for a page that may change the order. */
  onLeave?: (order: ListedOrder) => void
}

/**
 * Takes no order, so both links reach the service desk in general and do not say which order is
 * meant.
 */
const Contact = () => (
  <div className={styles.contact}>
    <Iconfont icon="online-service" className={styles.desk} />
    <Button kind="link" onClick={callServiceDesk}>
      <Iconfont icon="phone-hotline" />
      电话咨询
    </Button>
    <Button kind="link" onClick={() => void openServiceChat()}>
      <Iconfont icon="chat-service" />
      在线客服
    </Button>
  </div>
)

/** An order in the lists of orders. */
export const OrderItem = observer(({ orderInfo, isSelection, ofCompany, onClick, onLeave }: OrderItemProps) => {
  // The card keeps its loaded attempts across renders. Another order object or another `ofCompany`
  // makes a new card, which loads again, so owners should not pass a fresh copy of the order on
  // each render.
  const card = useMemo(() => new OrderCard(orderInfo, ofCompany), [orderInfo, ofCompany])
  // The first render therefore shows the ordinary dates, and those of grabbed trains replace them
  // later.
  useEffect(() => void card.load(), [card])
  const { SOShortNr, TotalAmount, ProductSalesOrders } = orderInfo
  // Builds a handler; nothing happens during the render itself. The owner hears of the order
  // before the page changes, while the list can still take note. Opening and reserving go through
  // it, paying and inviting do not.
  const leaveBy = (way: () => void) => () => {
    onLeave?.(orderInfo)
    way()
  }
  // With `onClick` a tap goes to the owner. With `isSelection` but no `onClick` it does nothing,
  // so a card to be chosen does not open its order by accident.
  const number = (
    <button
      type="button"
      className={styles.number}
      onClick={onClick || isSelection ? () => onClick?.(orderInfo) : leaveBy(card.open)}
    >
      {ofCompany ? '订单号' : '订单编号'}：{SOShortNr}
    </button>
  )
  // The number stands inside the first product, or in a block of its own when the order has no
  // products, so it appears exactly once. The card and each product are greyed separately: one
  // cancelled product can stand in an order that is otherwise alive. Whether the order counts as
  // business or private travel is taken from its first product; without one it reads as private.
  return (
    <Card className={classes(styles.card, card.isCancelled && styles.cancelled)}>
      {ProductSalesOrders.length === 0 && <div className={styles.product}>{number}</div>}
      {ProductSalesOrders.map((product, index) => (
        <div key={product.PSOShortNr} className={classes(styles.product, isCancelled(product) && styles.cancelled)}>
          <p className={styles.head}>
            <CategoryMark category={product.ProductCategoryID} isGrey={isCancelled(product)} />
            {productCategory[product.ProductCategoryID]?.name}
            <span className={styles.status}>{product.CustomerDocStatusCName}</span>
          </p>
          {index === 0 && number}
          <h2 className={styles.name}>{card.titleOf(product)}</h2>
          <p className={styles.date}>{card.dateOf(product)}</p>
        </div>
      ))}
      {!isSelection && <Contact />}
      <p className={styles.sum}>
        {ProductSalesOrders[0]?.TravelNatureCode === 'Public' ? '因公订单' : '因私订单'}
        <span>
          {ofCompany ? '总额' : '合计'}：<Price value={TotalAmount} size="medium" className={styles.price} />
        </span>
      </p>
      <div className={styles.actions}>
        {card.canPay && (
          <Button kind="row" onClick={() => void card.pay()}>
            现在支付
          </Button>
        )}
        {card.canReserve && (
          <Button kind="row-second" onClick={leaveBy(card.reserve)}>
            预约使用
          </Button>
        )}
        {card.canInvite && (
          <Button kind="row-second" onClick={card.invite}>
            喊人参团
          </Button>
        )}
        {!isSelection && (
          <Button kind="row-second" onClick={leaveBy(card.open)}>
            查看订单
          </Button>
        )}
      </div>
    </Card>
  )
})
