import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { NoData } from '~/components/kit/lists/NoData'
import { navigateTo, releaseBackKey, takeBackKey } from '~/platform/navigation'
import type { BookStateInfo } from '~/services/booking/orderSubmitted'
import { orderPage } from '~/services/core/navigation/orderPage'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { sessionState } from '~/services/core/session/sessionState'
import { OrderSubmit } from './OrderSubmit'
import styles from './orderSubmit.module.css'

interface OrderSubmitPageProps {
  /** What is said while the order is on its way; the seconds follow. */
  waiting: (info: BookStateInfo) => string
  /** Beside the amount to pay. */
  note?: string
}

const Submitted = observer(({ order, waiting, note }: OrderSubmitPageProps & { order: OrderSubmit }) => {
  const { info, isWaiting, isTrouble, payable } = order
  const openOrder = () =>
    navigateTo({
      url: orderPage({ SOShortNr: info.OrderNum, BookerID: sessionState.account }, { needRefresh: true }),
    })
  return (
    <>
      <div className={styles.state}>
        <div>
          <h2>{order.title}</h2>
          <p>{isWaiting ? `${waiting(info)}...${order.seconds}s` : order.remark}</p>
        </div>
        <span className={styles.glyph}>
          <Iconfont icon={isTrouble ? 'clear' : 'done'} size={28} color={isTrouble ? '#F08957' : '#579DF0'} />
        </span>
      </div>
      <Cards className={styles.facts}>
        <Card rows>
          <InfoItem label="订单号" text={info.OrderNum} />
          <InfoItem label="订单总额">
            <Price value={info.TotalAmount} size="medium" />
          </InfoItem>
          <div className={styles.links}>
            {order.stage === 'unknown' && (
              <Button kind="link" onClick={order.resolve}>
                重新加载
              </Button>
            )}
            <Button kind="link" onClick={openOrder}>
              查看订单详情
              <Iconfont size={12} />
            </Button>
          </div>
        </Card>
      </Cards>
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
  const [order] = useState(() => {
    const { bookStateInfo } = QlpAPI.getRouterParams<{ bookStateInfo: BookStateInfo }>()
    return bookStateInfo?.OrderNum ? new OrderSubmit(bookStateInfo, sessionState.account ?? '') : undefined
  })
  useEffect(() => {
    order?.start()
    return order?.stop
  }, [order])
  // The form that was sent lies below: going back there would only lead to a second order.
  useEffect(() => {
    if (order) takeBackKey(order.goHome)
    return releaseBackKey
  }, [order])
  return (
    <Page>
      <Navbar isDefault={!order} onBack={order?.goHome}>
        订单状态
      </Navbar>
      {order ? <Submitted order={order} {...texts} /> : <NoData text="未找到该订单" />}
    </Page>
  )
}
