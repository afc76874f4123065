/*
 * Shows a popup of months in which train days are picked, one or several. A `TrainDays` model made
 * from the options says how each date looks and holds the alternate days. With `isMultiple` a tap
 * only changes that model, and the popup stays until the footer button hands the days over;
 * otherwise the first tap closes it and reports the day.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { MonthList } from '~/components/kit/calendar/MonthList'
import { monthsOfWindow } from '~/components/kit/calendar/months'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { type Day, toDay } from '~/services/core/values/dates'
import { lastReservableDay } from '~/services/trains/trainTimes'
import { type TrainCalendarDay, TrainDays, type TrainDaysOptions } from './TrainDays'

interface TrainCalendarProps extends TrainDaysOptions {
  /** One day is chosen; the calendar has already asked its owner to close it. */
  onClick?: (day: TrainCalendarDay) => void
  /** The same for alternate days. */
  onConfirm?: (dates: Day[]) => void
  onClose: () => void
}

export default observer(({ onClick, onConfirm, onClose, ...options }: TrainCalendarProps) => {
  const [days] = useState(() => new TrainDays(options))
  // Worked out once per mounting. A month stays only if its first listed day is not after the last
  // reservable one: if that falls in mid-June, July is dropped.
  const [months] = useState(() => {
    const last = lastReservableDay()
    return monthsOfWindow(toDay(), last).filter(({ days: [first = ''] }) => first <= last)
  })
  // The footer counts one more than the alternate days: with two of them it shows 3, while two are
  // handed over here.
  const confirm = () => {
    onClose()
    // A copy, so that the owner does not hold the model's own list.
    onConfirm?.([...days.alterDate])
  }
  return (
    <FloatLayout
      halfPopup
      title="选择日期"
      renderFooter={
        options.isMultiple && (
          <Toolbar
            renderContent={
              <span>
                已选：<b>{days.alterDate.length + 1}</b>个日期
              </span>
            }
            buttonList={[{ text: '确定', primary: true, onClick: confirm }]}
          />
        )
      }
      onClose={onClose}
    >
      <MonthList
        months={months}
        shown={days.activeDate}
        lookOf={(date) => {
          const { isNowDate, isReservable, isDisable, isSlected } = days.dayOf(date)
          return {
            text: isNowDate ? '今天' : undefined,
            below: isReservable && '预约',
            isClosed: isDisable,
            isChosen: isSlected,
          }
        }}
        onChoose={(date) => {
          if (options.isMultiple) return days.handleAlterDate(date)
          onClose()
          onClick?.(days.dayOf(date))
        }}
      />
    </FloatLayout>
  )
})
