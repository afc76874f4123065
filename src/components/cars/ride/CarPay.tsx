/*
 * Asks in a popup how a ride is to be paid and hands the chosen sum to `paymentEvent`. The ride's
 * payment method decides whether the company's share can be ticked on or off, and that tick
 * switches the sum between the traveller's own part and the whole fare.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tips } from '~/components/kit/display/Tips'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { carPolicy, costLimit } from '~/services/cars/booking/carLimits'
import { monthly } from '~/services/cars/booking/carPayWays'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import type { CarPendingPayment } from '~/services/cars/ride/rides'
import { sessionState } from '~/services/core/session/sessionState'
import { subtract } from '~/services/core/values/money'
import { paymentEvent } from '~/services/payments/paymentEvent'
import styles from './CarPay.module.css'

/**
 * Words the policy's limit for the company line: a daily limit also tells what is left after
 * `used`, a limit per ride only its amount. Without a limit the note is empty.
 */
function limitNote(used: number): string {
  const limit = costLimit(carPolicy(), used)
  if (!limit) return ''
  return limit.isDaily
    ? `（每天用车上限：${limit.amount}元，剩余:${limit.leftText}元)`
    : `（单次用车上限：${limit.amount}元)`
}

/** Pays a ride: the traveller's own part, or the whole fare. Draw it while it is open. */
export function CarPay({ data, close }: { data: CarPendingPayment; close: () => void }) {
  // For other payment methods the tick box is not drawn and `isCompanyPay` stays false, so the
  // whole fare is due.
  const isShared = data.PaymentMethodID === monthly.pay
  const [isCompanyPay, setCompanyPay] = useState(isShared)
  // What is shown is what the pay centre is asked for.
  const ownPart = data.PrivateAmount ?? subtract([data.TotalAmount, data.PublicAmount ?? 0])
  // With a total of 80, a public part of 50 and no PrivateAmount, 30 is due while ticked and 80
  // once unticked. A PrivateAmount of 0 counts as given, and a missing public part as 0.
  const amount = isCompanyPay ? ownPart : data.TotalAmount

  function pay(): void {
    const account = sessionState.account ?? ''
    // Nothing waits for the payment here, and the popup stays open until its owner reacts to
    // `close`.
    void paymentEvent({ accountnr: account, ordernr: data.SOShortNr, amount, BookerID: account, split: false })
  }

  return (
    <FloatLayout
      defaultPopup
      title="选择支付方式"
      onClose={close}
      renderFooter={
        <BottomBar>
          <Button onClick={pay}>立即支付</Button>
        </BottomBar>
      }
    >
      <p className={styles.amount} aria-live="polite">
        <small>￥</small>
        {amount}
      </p>
      {isShared && (
        <>
          <Tips text="支付方式支付超出金额可组合支付" />
          <h3 className={styles.heading}>企业支付</h3>
          <CheckItem position="right" transparent checked={isCompanyPay} onChange={() => setCompanyPay(!isCompanyPay)}>
            <div className={styles.company}>
              <img src={`${QlpCarApi.globalData.imageDomain}qiyePay.png`} alt="" />
              <div>
                企业支付
                <p>{limitNote(data.CurrentDatePublicAmount)}</p>
              </div>
            </div>
          </CheckItem>
        </>
      )}
    </FloatLayout>
  )
}
