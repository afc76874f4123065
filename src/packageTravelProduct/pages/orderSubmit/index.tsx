/*
 * Shows the result of an order that was just made, with the next steps open to the user: pay,
 * reserve a day, invite others or go home. TravelOrderStore reads the order and, for a group
 * purchase, the group after it; status, deadline and invitation are derived from the two. Result
 * draws the state and NextSteps the bar of buttons. The order is read again when the page is
 * shown, when the countdown ends and on a retry.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { OrderFacts, OrderState } from '~/components/booking/submitted/OrderState'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CountDown } from '~/components/kit/display/CountDown'
import { Price } from '~/components/kit/display/Price'
import { Tips } from '~/components/kit/display/Tips'
import { AskedView } from '~/components/kit/lists/AskedView'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { ShareTeam } from '~/components/tours/ShareTeam'
import { keepBackKey } from '~/platform/layers'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import styles from './orderSubmit.module.css'
import { type ReadTrade, TravelOrderStore } from './TravelOrderStore'

/**
 * The keys are the themes a status entry can name; Result spreads the entry found here into
 * OrderState as icon and color.
 */
const themes = {
  success: { icon: 'done', color: '#50b33c' },
  fail: { icon: 'clear', color: '#f64849' },
  warning: { icon: 'status-warning', color: '#faa919' },
} as const

/**
 * The trade is passed beside the store because AskedView hands it over once it is loaded, which
 * spares both components a check for undefined.
 */
interface ResultProps {
  store: TravelOrderStore
  trade: ReadTrade
}

/**
 * The price, the countdown and the pay button depend on IsPayable. The surcharge of a reserved day
 * has no deadline, so it can be paid without a countdown. The countdown starts from the backend's
 * time, so that a wrong clock on the device need not distort it, and its key remounts it when the
 * deadline changes. While payment is due, reserving steps back to a second button and paying is
 * the main one.
 */
const NextSteps = observer(({ store, trade }: ResultProps) => {
  const { deadline, canReserve } = store
  const { IsPayable } = trade
  return (
    <BottomBar start={IsPayable && <Price value={trade.BalanceAmount} unit="元" />}>
      {IsPayable && deadline && (
        <p className={styles.deadline}>
          提示：超时未支付，系统将自动关闭订单
          <CountDown
            key={deadline}
            className={styles.left}
            start={trade.serviceDate}
            end={deadline}
            format="{m}′{s}″"
            isCard={false}
            timeOut={store.getOrder}
          />
        </p>
      )}
      <Button kind="second" onClick={store.goHome}>
        返回首页
      </Button>
      {canReserve && (
        <Button kind={IsPayable ? 'second' : 'main'} onClick={store.reserve}>
          预约使用
        </Button>
      )}
      {IsPayable && <Button onClick={store.pay}>去支付</Button>}
    </BottomBar>
  )
})

/**
 * The group is read after the order and can fail alone. The order is then still shown, and
 * onReload offers getOrder, which reads both again; in other states there is no such offer. The
 * invitation appears while a place in the group has a status that allows inviting.
 */
const Result = observer(({ store, trade }: ResultProps) => {
  const { status, invitation } = store
  if (!status) return null
  return (
    <>
      <OrderState {...themes[status.theme]} title={status.title} remark={status.subtitle}>
        <OrderFacts
          number={trade.TradeID}
          amount={trade.TotalAmount}
          onOpen={store.openOrder}
          onReload={store.group.state === 'failed' ? store.getOrder : undefined}
        />
        {trade.IsPayable && <Tips tone="amber" text="温馨提示：请您注意支付安全，勿将本订单款项支付给任何个人账户。" />}
        {invitation && (
          <Card>
            <ShareTeam book={invitation} />
          </Card>
        )}
      </OrderState>
      <NextSteps store={store} trade={trade} />
    </>
  )
})

export default HOC()(function TravelProductOrderSubmit() {
  // Starts getOrder and not trade.load, because the group can be asked for only once the order has
  // told its sale mode and booking number.
  const store = useModel(
    () => new TravelOrderStore(currentPage().query),
    (made) => made.getOrder(),
  )
  // Paying or reserving may have changed the order while this page was hidden, so status and
  // buttons would otherwise be out of date.
  useEffect(() => onShow(store.getOrder), [store])
  // The form that was sent is still open under this page: going back there would only lead to a second order.
  useEffect(() => keepBackKey(store.goHome), [store])
  // Stays true during later readings as long as the trade keeps its value, so the navigation bar
  // depends on there being an order to show, not on whether a request is running.
  const isShown = store.trade.value !== undefined
  return (
    <Page>
      <Navbar isDefault={!isShown} isFirst homeBtnClick={store.goHome}>
        订单结果
      </Navbar>
      <AskedView keepsValue asked={store.trade} onRetry={store.getOrder}>
        {(trade) => <Result store={store} trade={trade} />}
      </AskedView>
    </Page>
  )
})
