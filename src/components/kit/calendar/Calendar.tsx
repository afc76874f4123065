import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazyContent } from '~/components/kit/popups/lazyContent'
import { type CalendarSelection, DateChoice, type DateChoiceOptions } from './DateChoice'
import { SmallHoursNote } from './SmallHoursNote'

const CalendarDays = lazyContent(() => import('./CalendarDays'))

interface CalendarProps extends DateChoiceOptions {
  /** The whole choice: one day, or both ends. The owner takes it and stops drawing the calendar. */
  onChange: (dates: CalendarSelection) => void
  /** The calendar was closed without a choice. */
  onClose: () => void
}

/** Chooses a day, or a range when `dates` has two entries. Draw it while it is open. */
export const Calendar = observer(({ onChange, onClose, ...options }: CalendarProps) => {
  const [choice] = useState(() => new DateChoice(options))
  return (
    <FloatLayout
      halfPopup
      title={choice.title}
      headfix={choice.isLastNight && <SmallHoursNote wide />}
      onClose={onClose}
    >
      <CalendarDays choice={choice} onChange={onChange} />
    </FloatLayout>
  )
})
