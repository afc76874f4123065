/*
 * Shows the result of a ride that has been paid. The page wrapper gets paidRide as its source, and
 * the component receives the record as its booking. From there the button leads on to the order's
 * page.
 */
import styles from '~/components/cars/older/older.module.css'
import { savedRide } from '~/components/cars/older/olderParts'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { withRecord } from '~/components/shell/withRecord'
import { redirectTo } from '~/platform/navigation'
import { payNow } from '~/services/cars/booking/carPayWays'
import { orderPage } from '~/services/core/navigation/orderPage'

/**
 * Carries over what savedRide has and replaces its read, so this page sees the payment merged into
 * the ride.
 */
const paidRide = {
  ...savedRide,
  // Without a saved ride, or without a payment on it, the result is falsy instead of a half-filled
  // record. The payment is spread last and wins: a ride with total 30 and paid.total 28.5 reads as
  // 28.5.
  async read() {
    const ride = await savedRide.read()
    return ride?.paid && { ...ride, ...ride.paid }
  },
}

/**
 * The total is compared with undefined, so an amount of 0 is still shown. A payWay other than
 * payNow.pay is worded as 月结, so a further way of paying needs its own wording here.
 */
export default withRecord('支付完成', paidRide, function PaySuccess({ booking: { qlpOrder, payWay, total } }) {
  return (
    <Page>
      <Navbar>支付完成</Navbar>
      <Cards>
        <Card>
          <div className={styles.result}>
            <Iconfont icon="done" size={56} color="var(--green)" />
            <h2>支付成功</h2>
            {total !== undefined && <strong>￥{total}</strong>}
            <p className={styles.note}>（订单已通过{payWay === payNow.pay ? '现金' : '月结'}方式支付成功）</p>
          </div>
          <Button onClick={() => redirectTo({ url: orderPage({ SOShortNr: qlpOrder }) })}>查看订单</Button>
        </Card>
      </Cards>
    </Page>
  )
})
