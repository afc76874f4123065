/*
 * Shows an order right after it was sent, from the booking info in the router parameters.
 * `OrderSubmitPage` makes one `OrderSubmit`, starts it on mount and stops it on unmount;
 * `Submitted` observes it and redraws as the countdown runs and the answer arrives. Without an
 * order number there is no model, and the page only says that no order was found.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Price } from '~/components/kit/display/Price'
import { NoData } from '~/components/kit/lists/NoData'
import { keepBackKey } from '~/platform/layers'
import { navigateTo } from '~/platform/navigation'
import type { BookStateInfo } from '~/services/booking/orderSubmitted'
import { orderPage } from '~/services/core/navigation/orderPage'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { sessionState } from '~/services/core/session/sessionState'
import { OrderFacts, OrderState } from './OrderState'
import { OrderSubmit } from './OrderSubmit'
import styles from './orderSubmit.module.css'

interface OrderSubmitPageProps {
  /** What is said while the order is on its way; the seconds follow. */
  waiting: (info: BookStateInfo) => string
  /** A note beside the amount to pay. */
  note?: string
}

/**
 * Has to be an observer: the page around it is none and merely passes the model on, so changes of
 * the order redraw only this part.
 */
const Submitted = observer(({ order, waiting, note }: OrderSubmitPageProps & { order: OrderSubmit }) => {
  // While the first wait lasts no state has been read, so `payable` is 0 and both the price and
  // the pay button stay away.
  const { info, isWaiting, isTrouble, payable } = order
  const openOrder = () =>
    navigateTo({
      url: orderPage({ SOShortNr: info.OrderNum, BookerID: sessionState.account }, { needRefresh: true }),
    })
  // Reloading is offered only in the stage 'unknown'. It sets the stage to 'asking', so the
  // waiting text comes back, with a count that stays at 1s or above.
  return (
    <>
      <OrderState
        title={order.title}
        remark={isWaiting ? `${waiting(info)}...${order.seconds}s` : order.remark}
        isTrouble={isTrouble}
      >
        <OrderFacts
          number={info.OrderNum}
          amount={info.TotalAmount}
          amountLabel={info.PSOInfos && '改签费用'}
          onOpen={openOrder}
          onReload={order.stage === 'unknown' ? order.resolve : undefined}
        />
      </OrderState>
      <BottomBar
        start={
          payable > 0 && (
            <span>
              <Price value={payable} unit="元" />
              {note && <small className={styles.note}>{note}</small>}
            </span>
          )
        }
      >
        <Button kind="second" onClick={order.goHome}>
          返回首页
        </Button>
        {payable > 0 && <Button onClick={order.pay}>去支付</Button>}
      </BottomBar>
    </>
  )
})

/** The end of a booking: number, amount, and what becomes of the order. */
export function OrderSubmitPage(texts: OrderSubmitPageProps) {
  // The initialiser runs on mount only; a model made on each render would lose its countdown and
  // its answer.
  const [order] = useState(() => {
    const { bookStateInfo } = QlpAPI.getRouterParams<{ bookStateInfo: BookStateInfo }>()
    return bookStateInfo?.OrderNum ? new OrderSubmit(bookStateInfo, sessionState.account ?? '') : undefined
  })
  useEffect(() => {
    order?.start()
    // `stop` can be handed over bare because the model binds its methods. It also drops the
    // pending reaction, so a closed page does not start asking when the countdown ends.
    return order?.stop
  }, [order])
  // The form that was sent lies below: going back there would only lead to a second order.
  useEffect(() => (order ? keepBackKey(order.goHome) : undefined), [order])
  return (
    <Page>
      <Navbar isDefault={!order} onBack={order?.goHome}>
        订单状态
      </Navbar>
      {order ? <Submitted order={order} {...texts} /> : <NoData text="未找到该订单" />}
    </Page>
  )
}
