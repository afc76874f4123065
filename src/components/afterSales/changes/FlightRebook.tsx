/*
 * Draws the dialogs for returning or changing flight tickets, while a `Rebooking` keeps the state
 * and handles the taps. `getOldOrderInfo` is started after the first render, and nothing appears
 * until `begun` is set. From then on `RebookSteps` shows the form, joined by the check-in reminder
 * while the form's step is 'checkedIn'.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { AtModal } from '~/components/kit/popups/AtModal'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { wordOf } from './passengerRules'
import styles from './Rebook.module.css'
import { Rebooking } from './Rebooking'
import { RebookSteps } from './RebookSteps'

interface FlightRebookProps {
  store: OrderDetailStore
  /** What is asked for: a value of `AfterSalesKind`. */
  sta: number
  /**
   * Handed to `Rebooking` and not called here: both dialogs end through `rebooking.close`.
   */
  onClose: () => void
}

/** The steps that follow a tap on "我要退票" or "我要改签"; drawn while they last. */
export default observer(function FlightRebook({ store, sta, onClose }: FlightRebookProps) {
  // One `Rebooking` per mount, made from the first props; another `sta` needs a fresh mount, or
  // the wording would change without it.
  const [rebooking] = useState(() => new Rebooking(store, sta, onClose))
  useEffect(() => void rebooking.getOldOrderInfo(), [rebooking])
  const { begun, feeTexts, close } = rebooking
  if (!begun) return null
  const word = wordOf(sta)
  return (
    <>
      <RebookSteps
        form={begun.form}
        notice={`${word}订单需要取消登机牌或值机才可以办理，请确定您已经取消登机牌或值机。`}
        taken={rebooking.taken}
        confirmText={rebooking.confirmText}
        fee={
          feeTexts.length > 0 && (
            <p className={styles.fee}>
              退票费：<strong>{feeTexts.join('；')}</strong>
            </p>
          )
        }
        onChosen={rebooking.setTicketInfo}
        onConfirm={rebooking.sureEvent}
        onClose={close}
      />
      {begun.form.step === 'checkedIn' && (
        <AtModal
          title="值机提醒"
          content={`检测到您已办理值机，建议您先到原值机渠道取消值机后再进行${word}操作。如果您确认已取消值机或希望继续操作，请点击"继续操作"。`}
          confirmText="继续操作"
          onConfirm={rebooking.getCheckInState}
          onClose={close}
        />
      )}
    </>
  )
})
