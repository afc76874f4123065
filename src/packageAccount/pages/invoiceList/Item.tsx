/*
 * Draws one order as a card whose head ticks all its product orders and whose rows tick one each.
 * Both kinds of line go through tick, which asks the shared InvoiceSelection for their look and
 * passes taps to its toggle. A tick on one card can therefore turn rows pale on another.
 */
import { observer } from 'mobx-react-lite'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { CategoryMark } from '~/components/orders/CategoryMark'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { PaymentMethod } from '~/services/codes/payments'
import { formatTime } from '~/services/core/values/dates'
import type { ProductOrderSummary } from '~/services/methods/orders'
import type { ListedOrder } from '~/services/orders/salesOrders'
import type { InvoiceSelection } from './InvoiceSelection'
import styles from './invoiceList.module.css'

/**
 * A code without an entry gives undefined, and React then draws an empty span.
 */
const payments: Record<number, string> = {
  [PaymentMethod.Monthly]: '月结',
  [PaymentMethod.Now]: '现付',
  [PaymentMethod.OnAccount]: '欠款',
}

const statusLooks: Record<number, string | undefined> = {
  [OrderStatus.Ticketed]: styles.issued,
  [OrderStatus.Refunded]: styles.refunded,
}

/** An order with its product orders to tick. */
export const Item = observer(({ order, selection }: { order: ListedOrder; selection: InvoiceSelection }) => {
  // The head hands over this whole array and a row hands over [row]. The fresh array does no harm,
  // because the selection compares the row objects inside it.
  const rows = order.ProductSalesOrders
  // A row that cannot be ticked still takes a tap, and then says why.
  const tick = (meant: ProductOrderSummary[]) => ({
    transparent: true,
    checked: selection.isChecked(meant),
    className: classes(meant.every(selection.isDisabled) && styles.pale),
    // The selection decides what a tap means. On a card with two ways of payment, the head ticks
    // only the rows that match its first enabled row. The line is pale only if every row it stands
    // for is disabled, so such a head keeps its normal look while one row can still be ticked.
    onChange: () => selection.toggle(meant),
  })
  // The foot names the way of payment of the first row, also when the rows differ. Its total is
  // that of the whole order, whatever is ticked.
  return (
    <Card rows>
      <CheckItem {...tick(rows)}>
        <p className={styles.line}>
          订单号:{order.SOShortNr}
          <span className={statusLooks[order.LatestDocStatusID ?? 0]}>{order.LatestDocStatusCName}</span>
        </p>
      </CheckItem>
      {rows.map((row) => (
        <CheckItem key={row.PSOShortNr} {...tick([row])}>
          <div className={styles.product}>
            <CategoryMark category={row.ProductCategoryID} />
            <div>
              <strong>{row.Intro}</strong>
              <p>产品单号：{row.PSOShortNr}</p>
              {row.FirstDepartureDate && <p>出发时间:{formatTime(row.FirstDepartureDate, 'MM月DD日 HH:mm')}</p>}
            </div>
          </div>
        </CheckItem>
      ))}
      <p className={classes(styles.line, styles.foot)}>
        <span>{payments[rows[0]?.PaymentMethodID ?? 0]}</span>
        <span>
          共计: <Price size="medium" value={order.TotalAmount} />
        </span>
      </p>
    </Card>
  )
})
