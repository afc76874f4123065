/*
 * Lays out a price calendar month by month on a screen of its own. AskedView hands the loaded days
 * to months(), which indexes those in stock by date, and MonthList then asks lookOf how to draw
 * each date. Picking one gives the whole PricedDay back to the caller; nothing is chosen or closed
 * here.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { type DayLook, MonthList } from '~/components/kit/calendar/MonthList'
import { monthsFrom } from '~/components/kit/calendar/months'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { amountText } from '~/services/core/values/money'
import type { PriceCalendar, PricedDay } from '~/services/tours/PriceCalendar'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import styles from './Calendar.module.css'

interface CalendarProps {
  calendar: PriceCalendar
  /** The prices are what a day costs on top of a presale purchase. */
  isPresale?: boolean
  /** The day that is marked. */
  chosen?: PricedDay
  handleChooseDate: (day: PricedDay) => void
  onBack: () => void
}

/**
 * A surcharge is shown just for a day in stock that costs more than 0, so 0 or a sold-out day
 * gives an empty string, which callers can drop.
 */
export const surchargeOf = ({ SalesPrice, StockQty }: PricedDay): string =>
  SalesPrice > 0 && StockQty !== 0 ? `补¥${SalesPrice}` : ''

/** All days of a price calendar, each with its price and its stock. */
export const Calendar = observer(({ calendar, isPresale, chosen, handleChooseDate, onBack }: CalendarProps) => {
  function months(days: PricedDay[]) {
    const [first, last] = [days[0], days.at(-1)]
    if (!first || !last) return <NoData text="暂无可订日期" />
    // Sold-out days are left out, so they are drawn closed just like dates the calendar lacks,
    // even when one of them is the chosen day.
    const open = new Map(days.filter(({ StockQty }) => StockQty !== 0).map((day) => [day.date, day]))
    const lookOf = (date: string): DayLook => {
      const day = open.get(date)
      if (!day) return { isClosed: true }
      const price = isPresale ? surchargeOf(day) : `${amountText(day.SalesPrice)}起`
      const lines = [price, QlpTravelApi.getStockDisplay(day.StockQty)].filter(Boolean)
      return { below: day.PPSUCode && lines.join('\n'), isChosen: date === chosen?.date }
    }
    // Counts the months touched, relying on the days being in date order. From 31 January to 1
    // March, the difference from 1 January is 2, plus 1 makes 3. Without startOf the difference
    // would be 1, and March would be lost.
    const count = dayjs(last.date).diff(dayjs(first.date).startOf('month'), 'month') + 1
    return (
      <MonthList
        months={monthsFrom(first.date, count, 'YYYY年M月')}
        lookOf={lookOf}
        shown={chosen?.date}
        onChoose={(date) => handleChooseDate(open.get(date) as PricedDay)}
      />
    )
  }
  return (
    <PopupPage title="选择日期" className={styles.months} onBack={onBack}>
      <AskedView asked={calendar.asked}>{months}</AskedView>
    </PopupPage>
  )
})
