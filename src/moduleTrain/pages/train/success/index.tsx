/*
 * Shows how a freshly submitted train order is getting on. The address yields a TrainOrderStore,
 * or nothing if it names no order; the store loads the order repeatedly and Status redraws with
 * each result. Loading begins with the page, resumes whenever the page is shown again and has to
 * be stopped when it goes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { OrderFacts, OrderState } from '~/components/booking/submitted/OrderState'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Tips } from '~/components/kit/display/Tips'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { goHome, NoOrder, openOrders } from '~/components/trains/booking/NoOrder'
import { keepBackKey } from '~/platform/layers'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { sessionState } from '~/services/core/session/sessionState'
import { TrainOrderStore } from './TrainOrderStore'

const Status = observer(({ store }: { store: TrainOrderStore }) => {
  const { trade, line } = store
  // Without an order, a lost connection fills the page and offers a retry. Once there is an order
  // it stays visible, and the same loss adds only a tip and a reload.
  if (!trade.order)
    return trade.isOutOfTouch ? <FailedState text={trade.message} onRetry={trade.start} /> : <Loading page />
  // The order has arrived but holds no matching line, for example because changeId fits none of
  // its lines.
  if (!line) return <NoData text="未找到该订单" />
  return (
    <OrderState title={line.StatusName} remark={store.getRemark()} isTrouble={store.hasFailed}>
      <OrderFacts
        number={trade.order.TradeID}
        amount={store.amount}
        amountLabel={store.amountLabel}
        onOpen={() => store.openOrder()}
        onReload={trade.isOutOfTouch ? trade.start : undefined}
      />
      {trade.isOutOfTouch && <Tips tone="amber" text="订单状态暂时无法更新，请检查网络" />}
    </OrderState>
  )
})

function storeOfAddress(): TrainOrderStore | undefined {
  const { query } = currentPage()
  // An absent value can arrive as the word "null". Without this step id=null would count as an
  // order number, and changeId=null would search for a change instead of the ticket.
  const [tradeID, changeId] = [query.id, query.changeId].map((value) => (value === 'null' ? '' : value))
  // For lacksApprovers the mere presence of the key counts, whatever its value.
  return tradeID
    ? new TrainOrderStore({
        tradeID,
        changeId,
        lacksApprovers: 'lacksApprovers' in query,
        BookerID: sessionState.account ?? '',
      })
    : undefined
}

export default HOC()(function Success() {
  // The address may give no store, hence the optional call.
  const store = useModel(storeOfAddress, (made) => made?.trade.start())
  useEffect(() => {
    QlpTrack('火车票-订单状态')
    if (!store) return
    // The order may have been paid or cancelled on its own page.
    const forget = onShow(store.trade.start)
    // The listener goes first and the loading after it, so nothing is left that could start the
    // store again.
    return () => {
      forget()
      store.trade.stop()
    }
  }, [store])
  // The arrow returns what keepBackKey gives, which React takes as the cleanup. The back key thus
  // leads to the orders, as the bar's back button does.
  useEffect(() => keepBackKey(openOrders), [])
  return (
    <Page>
      <Navbar isDefault={!store?.line} onBack={openOrders}>
        订单状态
      </Navbar>
      {store ? (
        <>
          <Status store={store} />
          <BottomBar>
            <Button kind="second" onClick={goHome}>
              返回首页
            </Button>
          </BottomBar>
        </>
      ) : (
        <NoOrder />
      )}
    </Page>
  )
})
