import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazyContent } from '~/components/kit/popups/lazyContent'
import styles from './Calendar.module.css'
import { type CalendarSelection, DateChoice, type DateChoiceOptions } from './DateChoice'

const CalendarDays = lazyContent(() => import('./CalendarDays'))

interface CalendarProps extends DateChoiceOptions {
  /** The whole choice: one day, or both ends. The owner takes it and stops drawing the calendar. */
  onChange: (dates: CalendarSelection) => void
  /** Nothing has changed. */
  onClose: () => void
}

/** Chooses a day, or a range when `dates` has two entries. Draw it while it is open. */
export const Calendar = observer(({ onChange, onClose, ...options }: CalendarProps) => {
  const [choice] = useState(() => new DateChoice(options))
  return (
    <FloatLayout
      halfPopup
      title={choice.title}
      headfix={
        choice.isLastNight && (
          <p className={styles.tip} role="note">
            当前已过0点，已选择今天凌晨06:00前入住，中午离店，如需调整，请重新选择日期!
          </p>
        )
      }
      onClose={onClose}
    >
      <CalendarDays choice={choice} onChange={onChange} />
    </FloatLayout>
  )
})
