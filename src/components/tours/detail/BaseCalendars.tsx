/*
 * Draws the card on which a day is picked, in two forms set by isDefault: by price for an ordinary
 * purchase, or by stock and surcharge for using a presale purchase. The strip and the full
 * calendar both work on the PriceCalendar passed in, which holds the chosen day; this card itself
 * keeps just whether the full calendar is open. A pick from either is given to that object first
 * and then reported through onChange, so the owner's handler runs after the calendar was told.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { DateStrip, type TileLook } from '~/components/kit/calendar/DateStrip'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { yuan } from '~/services/core/values/money'
import type { PriceCalendar, PricedDay } from '~/services/tours/PriceCalendar'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import styles from './BaseCalendars.module.css'
import { Calendar, surchargeOf } from './Calendar'

interface BaseCalendarsProps {
  /** The calendar, which the owner of this card loads. */
  calendar: PriceCalendar
  /** False: the days on which a presale purchase can be used. */
  isDefault?: boolean
  /** The calendar has taken the day already. */
  onChange?: (day: PricedDay) => void
  /** Called by the button after a failure, in place of asking for the calendar again. */
  onRetry?: () => void
}

/**
 * The price stays visible on a day without stock; isFull alone marks it as sold out.
 */
const priced = ({ SalesPrice, StockQty }: PricedDay): TileLook => ({
  below: `${yuan(SalesPrice)}起`,
  isFull: StockQty === 0,
})

/**
 * A day with SalesPrice 50 and StockQty 3 shows 补¥50 above and its stock below. With StockQty 0
 * the surcharge is an empty string and 已约满 stands below.
 */
const forUse = (day: PricedDay): TileLook => ({
  above: surchargeOf(day),
  weekday: day.Week,
  below: day.StockQty === 0 ? '已约满' : QlpTravelApi.getStockDisplay(day.StockQty),
  isFull: day.StockQty === 0,
})

/** The card on which the day is chosen: a few side by side, and the way to all. */
export const BaseCalendars = observer(({ calendar, isDefault = true, onChange, onRetry }: BaseCalendarsProps) => {
  const [calendarVisible, setCalendarVisible] = useState(false)
  const { strip, chosen, asked } = calendar
  const open = () => setCalendarVisible(true)
  // The cast holds because the dates asked for are those the strip was given. A date from outside
  // the strip would yield undefined.
  const dayOf = (date: string) => strip.find((day) => day.date === date) as PricedDay

  function days() {
    if (asked.state === 'failed')
      return <FailedState text={asked.message} onRetry={onRetry ?? (() => calendar.load())} />
    // A missing chosen day means two things: once the answer is ready there is no day to offer,
    // and before that the skeleton holds the place. Failure has to be tested first, or it would
    // look like endless loading.
    if (!chosen) return asked.state === 'ready' ? <NoData line text="暂无可订日期" /> : <Skeleton avatar={false} />
    return (
      <div className={styles.strip}>
        <DateStrip
          days={strip.map(({ date }) => date)}
          chosen={chosen.date}
          from={chosen.date}
          lookOf={(date) => (isDefault ? priced : forUse)(dayOf(date))}
          onChoose={(date) => {
            calendar.choose(dayOf(date))
            onChange?.(dayOf(date))
          }}
          onCalendar={isDefault ? undefined : open}
        />
      </div>
    )
  }

  const terms = (
    <DescribePopup
      title="使用条款"
      content="使用条款使用条款使用条款使用条款使用条款"
      renderContent={
        <>
          <Iconfont icon="info" /> 使用条款
        </>
      }
    />
  )
  return (
    <Card
      title={isDefault ? '选择日期' : '预约使用日期'}
      showBorder={false}
      rightContent={isDefault ? <Iconfont /> : terms}
      onClick={isDefault ? open : undefined}
    >
      {days()}
      {calendarVisible && (
        <Calendar
          calendar={calendar}
          isPresale={!isDefault}
          chosen={chosen}
          handleChooseDate={(day) => {
            setCalendarVisible(false)
            // The full calendar can return a day that is not in the strip, so the day object
            // itself is passed on here and not looked up with dayOf.
            calendar.backDate(day)
            onChange?.(day)
          }}
          onBack={() => setCalendarVisible(false)}
        />
      )}
    </Card>
  )
})
