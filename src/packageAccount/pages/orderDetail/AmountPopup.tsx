/*
 * Shows in a popup what an order's amount is made of: the total with the order date, then the
 * blocks that amountBlocks derives from the order and the store. A block gets a heading if it has
 * a title or a route; a note alone makes none.
 */
import { observer } from 'mobx-react-lite'
import { AmountRows, Route } from '~/components/afterSales/AmountRows'
import { Price } from '~/components/kit/display/Price'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { formatTime } from '~/services/core/values/dates'
import { amountBlocks } from './amountBlocks'
import styles from './sections.module.css'

export default observer(function AmountPopup({ store, onClose }: { store: OrderDetailStore; onClose: () => void }) {
  const { orderInfo: order } = store
  // There is nothing to break down without an order, and the lines below read OrderRise unchecked.
  if (!order) return null
  return (
    <FloatLayout defaultPopup title="订单金额明细 " onClose={onClose}>
      <p className={styles.between}>
        <span>
          金额：
          <Price value={order.OrderRise.TotalAmount} />
        </span>
        <time className={styles.caption}>{formatTime(order.OrderRise.OrderDate, 'MM-DD HH:mm')}</time>
      </p>
      {amountBlocks(order, store).map(({ title, route, note, rows }, place) => (
        <AmountRows
          key={place}
          rows={rows}
          title={
            (title || route) && (
              <>
                {title} {route && <Route {...route} />} {note}
              </>
            )
          }
        />
      ))}
    </FloatLayout>
  )
})
