import { makeAutoObservable } from 'mobx'
import type { ToolbarButton } from '~/components/kit/chrome/Toolbar'
import { currentPage, dropFromAddress, navigateTo, pageUrl, reLaunch } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { TrainTicketChoice } from '~/services/afterSales/changes/TrainTicketChoice'
import { OrderActions } from '~/services/afterSales/OrderActions'
import { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { cancelledThing } from '~/services/afterSales/order/cancellation'
import { isKeepable } from '~/services/afterSales/order/flightView'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { awaitsApproval } from '~/services/codes/orderStates'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { hasRight } from '~/services/core/session/permissions'
import { yuan } from '~/services/core/values/money'

export const NO_ORDER = '未传入orderID，请返回重进！'

type Popup = 'amount' | 'invoices' | 'refund' | 'change' | 'keep'

/** The page of one order: who may see it, which buttons it has, and what stands open over it. */
export class OrderDetail {
  popup: Popup | undefined = undefined
  readonly store: OrderDetailStore
  readonly actions: OrderActions
  readonly trains: TrainTicketChoice
  #token: string | undefined

  constructor(
    { orderID = '', bookID, token } = currentPage().query,
    store = new OrderDetailStore({ orderID, bookID }),
  ) {
    this.#token = token
    this.store = store
    this.actions = new OrderActions(store)
    this.trains = new TrainTicketChoice(store)
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Whether the train section offers change and refund. */
  get canRebookTrains(): boolean {
    return this.store.isBooker && !this.store.isOutdated && !hasRight('Order_trainNoTC')
  }

  get invoices(): { DNr: string }[] {
    return this.store.orderTitleInfo?.DocMgt ?? []
  }

  get buttons(): ToolbarButton[] {
    const { store, actions, trains, invoices } = this
    const { orderTitleInfo: order, isBooker, isAro, showCheckOut } = store
    // A change of the order may have arrived although its answer was lost: until the order can be read, nothing else is
    // offered.
    if (store.isOutdated && store.order.state === 'failed')
      return [{ text: '重新加载', primary: true, onClick: this.refresh }]
    if (!order || store.isOutdated) return []
    const isFree = trains.mode === undefined
    const isIssued = order.StatusID === OrderStatus.Ticketed
    const buttons: ToolbarButton[] = [
      { text: '我要退票', isShow: isBooker && store.ticketReturnInfo.length > 0, onClick: () => this.open('refund') },
      { text: '我要改签', isShow: isBooker && store.ticketChangeInfo.length > 0, onClick: () => this.open('change') },
      {
        text: '留用票申请',
        isShow: isBooker && isIssued && store.planeTicket.flat().some(isKeepable),
        onClick: () => this.open('keep'),
      },
      { text: '审批通过', primary: true, isShow: isAro && isFree, onClick: () => void actions.toApprovalOrder(true) },
      { text: '审批拒绝', isShow: isAro && isFree, onClick: () => void actions.toApprovalOrder(false) },
      {
        text: `取消${cancelledThing(actions.pendingFollowUps[0])}`,
        isShow: actions.cancelState && !showCheckOut && isFree,
        onClick: actions.cancelOrder,
      },
      { text: '提前离店', isShow: showCheckOut, onClick: this.checkOut },
      {
        text: '催TA一下',
        isShow: isBooker && awaitsApproval(order.StatusID) && !isAro && isFree,
        onClick: actions.toCallApproveUserPhone,
      },
      {
        text: '立即支付',
        // One change is paid at a time, while the order's balance is that of all.
        subtext: actions.unpaidChanges.length > 1 ? undefined : yuan(order.BalanceAmount),
        primary: true,
        isShow: order.IsPayable,
        onClick: actions.toPayOrder,
      },
      { text: '取消', isShow: !isFree, onClick: trains.cancelChangeRefund },
      { text: '立即改签', primary: true, isShow: trains.mode === 'change', onClick: trains.trainToChange },
      { text: '立即退票', primary: true, isShow: trains.mode === 'refund', onClick: trains.trainToRefund },
      {
        text: invoices.length > 0 ? '查看发票' : '申请发票',
        // Only one button is drawn as the next step: this one, unless the order can be paid.
        primary: isFree && !order.IsPayable,
        isShow: isBooker && (order.IsAbleInvoice || invoices.length > 0),
        onClick: this.toInvoice,
      },
    ]
    return buttons.filter(({ isShow }) => isShow)
  }

  /**
   * Reads the order each time the page is shown. A refund or change of flights that was begun stays open: the user may
   * have left only for a moment, such as to ask the airline.
   */
  getOrRefreshData(): void {
    const { orderID, bookID } = this.store
    const token = this.#token
    this.#token = undefined
    if (token) dropFromAddress('token')
    QlpTrack('订单详情')
    if (this.popup === 'amount' || this.popup === 'invoices') this.closePopup()
    this.trains.cancelChangeRefund()
    // Users who are not signed in come back to this order through either page; the plain way to the login would forget
    // it.
    if (!AccountInfo.getUserInfo(false))
      reLaunch({
        url: token
          ? pageUrl('/packageAccount/pages/transition/index', { orderID, bookID, token })
          : pageUrl('/pages/login/index', { autologin: true, orderID, bookID }),
      })
    else if (orderID) void this.store.getOrderDetail()
    else showToast({ title: NO_ORDER })
  }

  refresh(): void {
    this.trains.cancelChangeRefund()
    void this.store.refreshEvent()
  }

  open(popup: Popup): void {
    this.popup = popup
  }

  closePopup(): void {
    this.popup = undefined
  }

  openInvoice(DNr: string): void {
    navigateTo({ url: pageUrl('/packageAccount/pages/invoiceDetail/index', { DNr }) })
  }

  private toInvoice(): void {
    const [first, second] = this.invoices
    if (second) this.open('invoices')
    else if (first) this.openInvoice(first.DNr)
    else navigateTo({ url: pageUrl('/packageAccount/pages/invoiceList/index', { SOShortNr: this.store.orderID }) })
  }

  private checkOut(): void {
    navigateTo({ url: pageUrl('/pages/webview/aiagent/hotel-checkout', { orderId: this.store.orderID }) })
  }
}
