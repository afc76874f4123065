import { addressOf, leaveFor, withQuery } from '~/platform/navigation'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { orderPage } from '~/services/core/navigation/orderPage'
import { chinaNow } from '~/services/core/values/dates'

export interface PaymentRequest {
  /** An order's number, or that of one of its product orders, which holds a ".". */
  ordernr: string
  isPSOShortNr?: boolean
  /** The order, when `ordernr` is a product order. */
  SOShortNr?: string
  /** The user code of whoever pays. */
  accountnr: string
  BookerID: string
  /** The amount to pay, only for a ride, whose costs the company may share: anything else is paid as the order says. */
  amount?: number
  /** Whether the order's costs are shared between cost centres. */
  split?: boolean
  payText?: string
  /** The screen that pays: "list", "detail" or "ticket-issue". */
  from?: string
}

/** Leaves the app for the pay centre, which leads back to the order. A message says when there is nothing to pay. */
export async function paymentEvent({
  ordernr,
  isPSOShortNr = ordernr.indexOf('.') > 0,
  SOShortNr,
  accountnr,
  BookerID,
  amount,
  split,
  payText = '',
  from = '',
}: PaymentRequest): Promise<void> {
  showLoading({ title: '获取支付状态...' })
  const reply = await ServingClient.execute(
    'QelApi.Tundral.QelNewSalesOrderDetailTrain',
    isPSOShortNr ? { PSOShortNr: ordernr } : { SOShortNr: ordernr },
  )
  hideLoading()
  const order = reply.ok ? reply.value.OrderRise : undefined
  if (!order) {
    // An ended session shows a message of its own.
    const isSaid = !reply.ok && reply.failure === 'signed-out'
    if (!isSaid) showToast({ title: '支付状态获取失败，请稍后重试', duration: 3000 })
    return
  }
  if (!order.IsPayable) {
    showToast({ title: '订单无法支付，请刷新看看最新状态！', duration: 3000 })
    return
  }
  const back = orderPage({ SOShortNr: (isPSOShortNr && SOShortNr) || ordernr, BookerID }, { payid: from })
  leaveFor(
    withQuery(`${settings.payUrl}Pay/GetPay`, {
      OrderId: ordernr,
      PayLoginAccount: accountnr,
      PayMoney: amount ?? order.BalanceAmount,
      txnTime: chinaNow().format('YYYYMMDDHHmmss'),
      ClientID: accountnr,
      PayText: payText,
      PayType: 0,
      PayCurrency: 'CNY',
      PayBankCode: '',
      PayReturnVersion: 2,
      IsChangePayInfo: false,
      PaySource: 'quillop',
      split: split || undefined,
      returnurl: addressOf(back),
    }),
  )
}
