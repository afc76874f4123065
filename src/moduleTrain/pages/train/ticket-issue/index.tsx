/*
 * Shows an order while its seats are sought, confirmed and paid for. The order number from the
 * page's address makes one TicketIssue model, which starts reading the order at once and is closed
 * when the page goes. Content picks the view from that model: a failure with a retry, a skeleton,
 * or the order with its trains and a bottom bar of actions. The parts are observers, so each
 * renders again when the model's values it reads change, and the buttons call the model's methods.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { OrderState } from '~/components/booking/submitted/OrderState'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { ProgressBar } from '~/components/kit/display/ProgressBar'
import { Tips } from '~/components/kit/display/Tips'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { NoOrder, openOrders } from '~/components/trains/booking/NoOrder'
import { keepBackKey } from '~/platform/layers'
import { currentPage, reLaunch } from '~/platform/navigation'
import { sessionState } from '~/services/core/session/sessionState'
import { routeConfig } from '~/services/trains/routeConfig'
import { OrderedTrains } from './OrderedTrains'
import { TicketIssue } from './TicketIssue'
import styles from './ticketIssue.module.css'

interface PageProps {
  page: TicketIssue
}

/**
 * The countdown is read here and not in Content, so a tick by itself renders just this remark. At
 * zero the timer disappears and the hint stays.
 */
const Remark = observer(({ page: { timerData, hint } }: PageProps) => (
  <>
    {timerData > 0 && (
      <span className={styles.countdown} role="timer">
        自动出票倒计时<b>{timerData}</b>秒
      </span>
    )}
    {hint}
  </>
))

const Progress = observer(({ page }: PageProps) => (
  <Card>
    <ProgressBar showInfo percent={page.progressPercent} />
  </Card>
))

const Content = observer(({ page }: PageProps) => {
  const { bookInfo, followed } = page
  // An outage fills the page only while no order has been read. Once there is one, it stays
  // visible and a tip above it tells that its state may be old.
  if (!bookInfo && followed.isOutOfTouch) return <FailedState text={followed.message} onRetry={page.getOrderInfo} />
  if (!bookInfo)
    return (
      <OrderState title="加载中…" icon="seat-service">
        <Card>
          <Skeleton rows={3} avatar={false} />
        </Card>
      </OrderState>
    )
  // The order is certain to be there from here on, because both cases without it have returned.
  const { CustomerDocStatusCName, TotalAmount } = bookInfo.OrderRise
  return (
    <>
      <OrderState
        title={CustomerDocStatusCName}
        remark={<Remark page={page} />}
        icon="seat-service"
        isTrouble={page.hasFailed}
      >
        {followed.isOutOfTouch && <Tips tone="amber" text="订单状态暂时无法更新，正在重试…" />}
        {page.isSeeking && <Progress page={page} />}
        <OrderedTrains order={bookInfo} supplier={page.supplierOrderInfo} />
        {page.isOver && (
          <Button kind="second" onClick={() => reLaunch({ url: routeConfig.routes.Index() })}>
            重新预订
          </Button>
        )}
      </OrderState>
      <BottomBar
        start={
          <span className={styles.total}>
            总计 <Price value={TotalAmount} />
          </span>
        }
      >
        {page.showCancel && (
          <Button kind="second" onClick={page.cancelTicket}>
            取消订单
          </Button>
        )}
        {page.canIssue && (
          <Button className={classes(page.isLock && styles.locked)} onClick={page.confirmTicket}>
            立即出票
          </Button>
        )}
        {page.canPay && <Button onClick={page.pay}>立即支付</Button>}
      </BottomBar>
    </>
  )
})

export default HOC()(function TicketIssuePage() {
  const page = useModel(
    () => {
      const { orderID } = currentPage().query
      // Without an order number there is no model: the optional calls below then do nothing and
      // NoOrder is rendered.
      return orderID ? new TicketIssue(orderID, sessionState.account ?? '') : undefined
    },
    (made) => made?.getOrderInfo(),
  )
  // The method itself is returned, not its result, so React calls it as the cleanup when the page
  // is left or the model is replaced.
  useEffect(() => page?.close, [page])
  // The back key and the navbar's arrow both get openOrders, so that the two lead to the same
  // place.
  useEffect(() => keepBackKey(openOrders), [])
  return (
    <Page>
      <Navbar isDefault={false} onBack={openOrders}>
        确认座位
      </Navbar>
      {page ? <Content page={page} /> : <NoOrder />}
    </Page>
  )
})
