/*
 * Puts together the order page: status head, cards, buttons and popups around one OrderDetail
 * model. The page component creates the model, has it load and reload, and closes its store at the
 * end; the components below only observe it and call its methods. Content chooses between a
 * missing ID, a failed load, a skeleton and the order. Popups shows the one sheet that
 * `page.popup` names, which the cards and buttons open through the model.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { OrderApproveTimeline } from '~/components/approvals/OrderApproveTimeline'
import { FixedBtn } from '~/components/kit/buttons/FixedBtn'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { Optional } from '~/components/kit/Optional'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useModel } from '~/components/kit/useModel'
import { keepBackKey } from '~/platform/layers'
import { currentPage, pageUrl, type Query, reLaunch } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import type { Order } from '~/services/afterSales/orderRecord'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { CarBlock } from './CarBlock'
import { FlightBlock, LatestFollowUp } from './FlightBlock'
import { HotelInfo } from './HotelInfo'
import { Contact, CostShares, PurchasedServices, ServiceDesk, Summary } from './OrderCards'
import { NO_ORDER, OrderDetail } from './OrderDetail'
import styles from './OrderDetail.module.css'
import { StatusHead } from './StatusHead'
import { TrainInfo } from './TrainInfo'

/**
 * These sheets are loaded through `import()`, which keeps their code out of the page's first load.
 * A static import of one of them here would undo that.
 */
const AmountPopup = lazySheet(() => import('./AmountPopup'))
const FlightRebook = lazySheet(() => import('~/components/afterSales/changes/FlightRebook'))
const ReservedOrder = lazySheet(() => import('~/components/afterSales/changes/ReservedOrder'))

const Approval = observer(({ page: { store } }: { page: OrderDetail }) => {
  // The failure is shown only when there is no earlier value. After a failed reload the timeline
  // already read stays on the screen.
  const { routing, CusApproveRoutings, orderTitleInfo, bookingUser } = store
  // An approval that could not be read is told: approvers would wait for buttons that never come.
  if (routing.state === 'failed' && !routing.value)
    return (
      <Card title="审批信息">
        <FailedState text={routing.message} onRetry={routing.load} />
      </Card>
    )
  // An order without approval steps gets no card, not an empty one.
  if (CusApproveRoutings.length === 0) return null
  return (
    <Card title="审批信息">
      <OrderApproveTimeline
        {...{ CusApproveRoutings }}
        CreateTime={orderTitleInfo?.CreateTime}
        BookingUser={bookingUser}
      />
    </Card>
  )
})

const Sections = observer(({ page, order }: { page: OrderDetail; order: Order }) => {
  const { store } = page
  // The order of the keys is the order on the screen, as string keys keep the order in which they
  // are written, and each name also serves as the React key. Every section is created for every
  // order; one that has nothing to show must return null itself, as TrainInfo does without trains.
  const sections = {
    followUp: <LatestFollowUp store={store} />,
    summary: <Summary store={store} onShowAmount={() => page.open('amount')} />,
    service: <ServiceDesk />,
    flights: <FlightBlock store={store} />,
    trains: <TrainInfo store={store} choice={page.trains} canRebook={page.canRebookTrains} />,
    hotel: <HotelInfo store={store} />,
    car: <CarBlock store={store} />,
    purchased: <PurchasedServices store={store} />,
    costs: <CostShares order={order} />,
    contact: <Contact store={store} />,
    approval: <Approval page={page} />,
  }
  return (
    <Cards className={styles.cards}>
      {Object.entries(sections).map(([name, section]) => (
        <Optional key={name} of={order}>
          {section}
        </Optional>
      ))}
    </Cards>
  )
})

/**
 * `refresh` is taken off the page and handed on as a bare function, so it must not depend on being
 * called as `page.refresh()`. The model is read inside the observer, which redraws the bar when
 * the buttons or the ticking mode change.
 */
const Buttons = observer(({ page: { buttons, trains, refresh } }: { page: OrderDetail }) => (
  <div className={buttons.length > 0 ? styles.lower : styles.end}>
    {/* While tickets are being ticked this button would lie over them. */}
    {!trains.mode && <FixedBtn quiet icon="refresh" label="刷新" onClick={refresh} />}
    {buttons.length > 0 && <Toolbar buttonList={buttons} />}
  </div>
))

/**
 * At most one popup is open, as a single value selects it. Each sheet gets the same `closePopup`,
 * detached from the page like `refresh`. Refund and change of flights share one sheet and differ
 * only in `sta`. A value without a case here draws nothing.
 */
const Popups = observer(({ page }: { page: OrderDetail }) => {
  const { store, closePopup: onClose } = page
  switch (page.popup) {
    case 'amount':
      return <AmountPopup {...{ store, onClose }} />
    case 'refund':
      return <FlightRebook sta={AfterSalesKind.Refund} {...{ store, onClose }} />
    case 'change':
      return <FlightRebook sta={AfterSalesKind.Change} {...{ store, onClose }} />
    case 'keep':
      return <ReservedOrder {...{ store, onClose }} />
    case 'invoices':
      return (
        <FloatLayout defaultPopup title="发票列表" onClose={onClose}>
          {page.invoices.map(({ DNr }) => (
            <InfoItem key={DNr} label="发票" isEditing value={DNr} onClick={() => page.openInvoice(DNr)} />
          ))}
        </FloatLayout>
      )
    default:
      return null
  }
})

const Content = observer(({ page }: { page: OrderDetail }) => {
  const { store } = page
  const { orderID, orderInfo, order } = store
  // The ID is checked first: without one, neither a retry nor a skeleton would make sense.
  if (!orderID) return <NoData text={NO_ORDER} />
  // Failure replaces the page only while no order has been read. When a later refresh fails,
  // `orderInfo` is still there and the order stays visible.
  if (!orderInfo && order.state === 'failed') return <FailedState text={order.message} onRetry={store.getOrderDetail} />
  return (
    <>
      <StatusHead store={store} actions={page.actions} />
      {orderInfo ? (
        <>
          <Sections page={page} order={orderInfo} />
          <Buttons page={page} />
          <Popups page={page} />
        </>
      ) : (
        <Cards className={styles.cards}>
          <Card>
            <Skeleton rows={4} avatar={false} action={false} />
          </Card>
        </Cards>
      )}
    </>
  )
})

const orderList = pageUrl('/packageAccount/pages/myOrder/myOrder', { orderType: 0, isFirst: true })

/**
 * Going back leads to a fresh list when the pay centre has led here: its bill lies right below this page, and under that
 * maybe the form on which the order was made.
 */
const leaveOf = ({ payid }: Query): (() => void) | undefined =>
  payid === undefined ? undefined : () => reLaunch({ url: orderList })

export default function OrderDetailPage() {
  // The second callback has the new model fetch its data. Later loads go through the same method,
  // called when the page is shown again.
  const page = useModel(
    () => new OrderDetail(),
    (made) => made.getOrRefreshData(),
  )
  // The address is read once, in the state initialiser, so a later change of the current page
  // cannot alter where back leads. It also keeps `leave` the same function across renders, so the
  // effect below does not run again. Any `payid`, even an empty one, counts; only a missing one
  // leaves the default way back.
  const [leave] = useState(() => leaveOf(currentPage().query))
  // The back key and the arrow in the Navbar share `leave`, so both lead to the same place. What
  // `keepBackKey` returns becomes the effect's cleanup.
  useEffect(() => leave && keepBackKey(leave), [leave])
  // Coming back to the page, for instance from paying, reloads the order. On leaving, the listener
  // is stopped before the store is closed, so that no new load starts on a closed store.
  useEffect(() => {
    const stop = onShow(page.getOrRefreshData)
    return () => {
      stop()
      page.store.close()
    }
  }, [page])
  return (
    <Page>
      <Navbar isDefault={false} showHome onBack={leave}>
        订单详情
      </Navbar>
      <Content page={page} />
    </Page>
  )
}
