/*
 * Draws the head of the order page: status name and picture on a background, and below them the
 * notice with its one possible action. Both components observe the same store but look at
 * different parts of it. StatusHead judges from the order whether a notice is to be expected and
 * keeps room for it, while Notice draws only once the store's notice has content.
 */
import { observer } from 'mobx-react-lite'
import { settings } from '~/platform/settings'
import type { OrderActions } from '~/services/afterSales/OrderActions'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { Awaited } from '~/services/afterSales/order/OrderNotify'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { awaitsApproval, isBeingIssued } from '~/services/codes/orderStates'
import { ProductCategory } from '~/services/codes/productCategory'
import styles from './OrderDetail.module.css'

interface StatusHeadProps {
  store: OrderDetailStore
  actions: OrderActions
}

const Notice = observer(({ store, actions }: StatusHeadProps) => {
  const { hasNotify, notifyInfo, timeStr } = store.notice
  // The wrapper in StatusHead stays when nothing is drawn here, so the kept room does not collapse
  // while the notice is outstanding.
  if (!hasNotify || !notifyInfo) return null
  return (
    <div className={styles.notice} role="note">
      <p>{notifyInfo.Content}</p>
      {notifyInfo.BusinessStatus === Awaited.Approval && (
        <button type="button" onClick={actions.toCallApproveUserPhone}>
          <strong>催一下</strong>
        </button>
      )}
      {notifyInfo.BusinessStatus === Awaited.Payment && (
        <button type="button" onClick={actions.toPayOrder}>
          <strong>去支付</strong>
          <span role="timer">{timeStr}</span>
        </button>
      )}
    </div>
  )
})

/** Where the order stands, and what it waits for. */
export const StatusHead = observer(({ store, actions }: StatusHeadProps) => {
  const { orderTitleInfo: order, isBooker } = store
  const status = order?.StatusID
  // The notice under the status comes later than the order: where one is usual, its room is kept.
  const isTold = isBooker && order?.ProductCategoryID !== ProductCategory.Ride
  const expectsNotice =
    isTold && (awaitsApproval(status) || status === OrderStatus.AwaitingPayment || isBeingIssued(status))
  // Rejection is recognised by the displayed name, not by an ID: with '审批拒绝' the picture is
  // status116.png, otherwise a StatusID of 5 gives status5.png. A change to that wording would
  // bring back the picture of the plain status.
  const picture = order?.StatusName === '审批拒绝' ? 116 : status
  return (
    <div className={styles.head}>
      <div className={styles.ground} style={{ backgroundImage: `url("${settings.imageDomain}basicBg.png")` }} />
      <div className={styles.status}>
        {order && <h2>{order.StatusName}</h2>}
        {picture && <span style={{ backgroundImage: `url("${settings.imageDomain}status${picture}.png")` }} />}
      </div>
      <div className={expectsNotice ? styles.noticeRoom : undefined}>
        <Notice store={store} actions={actions} />
      </div>
    </div>
  )
})
