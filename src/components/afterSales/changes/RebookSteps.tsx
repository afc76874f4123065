/*
 * Turns the `step` of a `RebookForm` into popups: notice, choice of flight, choice of travellers,
 * and the confirmation with question and reason. Moves between the popups go straight to the form;
 * the owner hears only of the travellers chosen, the final yes and the closing. The owner
 * therefore has to advance the form after `onChosen`, as `Rebooking.setTicketInfo` does once the
 * check-in and, for a refund, the fees have been looked up.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { RadioItem } from '~/components/kit/forms/RadioItem'
import { useTyping } from '~/components/kit/forms/typing'
import { AtModal } from '~/components/kit/popups/AtModal'
import type { TicketLine } from '~/services/afterSales/order/flightView'
import { type LabelledLeg, LegLine, LegSheet } from './LegSheet'
import { OrderPassenger } from './OrderPassenger'
import { wordOf } from './passengerRules'
import styles from './Rebook.module.css'
import type { RebookForm } from './RebookForm'

interface RebookStepsProps {
  form: RebookForm
  notice: string
  /** The texts of the button under the flights, and of the one that sends. */
  nextText?: string
  confirmText?: string
  /** The flights that the request will take. */
  taken: readonly LabelledLeg[]
  /** What the request costs, above the buttons of the confirmation. */
  fee?: ReactNode
  /**
   * Does not move the form by itself: the traveller picker stays until the owner calls
   * `showConfirmation`.
   */
  onChosen: (lines: TicketLine[]) => void
  onConfirm: () => void
  onClose: () => void
}

/**
 * Closing it leads back to the travellers instead of ending the request. The flights come from
 * `taken`, not from `form.marked`, because a refund may take more flights than were tapped.
 */
const Confirmation = observer(({ form, taken, fee, confirmText, onConfirm }: RebookStepsProps) => {
  const word = wordOf(form.request.sta)
  // The text lives in the form, so it is there for `sureEvent` to read when the user confirms.
  const typing = useTyping(form.reason, form.setReason)
  const hint = `请输入您要${word}的原因`
  return (
    <AtModal wide confirmText={confirmText} renderFooter={fee} onConfirm={onConfirm} onClose={form.showPassengers}>
      <div className={styles.form}>
        {taken.map((leg) => (
          <LegLine key={leg.SegmentNr} leg={leg} />
        ))}
        {form.chosen.map(({ PassengerInfoID, PassengerName, TicketNrDisplay }) => (
          <p key={PassengerInfoID} className={styles.traveller}>
            {PassengerName} <span className={styles.caption}>票号: {TicketNrDisplay}</span>
          </p>
        ))}
        <p className={styles.question}>
          {`是否自愿${word}（因航班变动、取消或其它不可抗力因素原因而${word}的请选择“非自愿${word}”，其他皆选择“自愿${word}”）`}
        </p>
        <RadioItem
          value={form.isVoluntary}
          list={[
            { value: true, label: `自愿${word}` },
            { value: false, label: `非自愿${word}` },
          ]}
          onChange={({ value }) => form.setVoluntary(value)}
        />
        <textarea className={styles.reason} placeholder={hint} aria-label={hint} {...typing} />
      </div>
    </AtModal>
  )
})

/** Draws a `RebookForm`: one popup after the other, the last ones over the travellers. */
export const RebookSteps = observer((props: RebookStepsProps) => {
  const { form, notice, nextText, onChosen, onClose } = props
  const { step, leg, request } = form
  if (step === 'notice') return <AtModal title="提示" content={notice} onConfirm={form.showLegs} onClose={onClose} />
  // Without a marked flight there are no travellers to offer, so the flights are shown whatever
  // the step says.
  if (step === 'legs' || !leg)
    return (
      <LegSheet
        title={`选择${wordOf(request.sta)}航班`}
        rows={form.legs}
        marked={form.marked}
        legsOf={(row) => [row]}
        nextText={nextText}
        onTap={form.tap}
        onNext={form.showPassengers}
        onClose={onClose}
      />
    )
  // The picker stays mounted beneath the confirmation: its ticks are local state and would be lost
  // if it were drawn anew on the way back. In the step `checkedIn` this component draws the picker
  // alone.
  return (
    <>
      <OrderPassenger {...request} passengers={leg.Passenger} onCancel={onClose} onConfirm={onChosen} />
      {step === 'confirmation' && <Confirmation {...props} />}
    </>
  )
})
