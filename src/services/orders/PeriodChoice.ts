/*
 * Turns three wheels, for year, quarter and month, into a period with a first and a last day.
 * `onColumnChange` stores the position in `value`; `columnsData` and `period` are both derived
 * from it through `#periodOf`, which cuts the period at today. The same cut decides which quarters
 * and months are offered, so the wheels and the resulting period agree.
 */
import dayjs from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { toDay } from '~/services/core/values/dates'
import type { Period } from './journeys'

const quarters = ['第一季度', '第二季度', '第三季度', '第四季度']
/** The first entry on the wheels of quarters and months: none in particular. */
const WHOLE = 0

/** A year, a quarter of it or a month of that, of the time to come or of the past: no period reaches across today. */
export class PeriodChoice {
  /**
   * Replace the tuple, never write into it: only the reference is observed.
   */
  value: [year: number, quarter: number, month: number]
  readonly #isPast
  /**
   * Fixed at construction, so that wheels and period keep to the same day even past midnight.
   */
  readonly #today

  constructor(isPast: boolean, today = toDay()) {
    this.#isPast = isPast
    this.#today = today
    this.value = [dayjs(today).year(), WHOLE, WHOLE]
    makeAutoObservable(this, { value: observableRef }, { autoBind: true })
  }

  get columnsData(): { value: number; label: string }[][] {
    const [year, quarter] = this.value
    const thisYear = dayjs(this.#today).year()
    // The current year comes first; past years run backwards from it, coming ones forwards.
    const years = Array.from({ length: this.#isPast ? 10 : 5 }, (_, step) => thisYear + (this.#isPast ? -step : step))
    const wholeYear = year !== thisYear ? '全部' : this.#isPast ? '本年到现在' : '现在到本年底'
    const wholeQuarter = quarter === WHOLE ? '' : year === thisYear ? '到本季度底' : '全部'
    const months = quarter === WHOLE ? [] : [quarter * 3 - 2, quarter * 3 - 1, quarter * 3]
    // A part wholly on the wrong side of today comes out of the cut with its start after its end.
    // On 2026-05-20 the first quarter to come would run from 2026-05-20 to 2026-03-31, so it is
    // not offered.
    const hasDays = ({ start, end }: Period) => start <= end
    return [
      years.map((value) => ({ value, label: String(value) })),
      [
        { value: WHOLE, label: wholeYear },
        ...quarters
          .map((label, index) => ({ value: index + 1, label }))
          .filter(({ value }) => hasDays(this.#periodOf(year, value, WHOLE))),
      ],
      [
        { value: WHOLE, label: wholeQuarter },
        ...months
          .filter((month) => hasDays(this.#periodOf(year, quarter, month)))
          .map((value) => ({ value, label: `${year}年${value}月` })),
      ],
    ]
  }

  get period(): Period {
    return this.#periodOf(...this.value)
  }

  /** A wheel that is turned sets back those to its right. */
  onColumnChange([year = this.value[0], quarter = WHOLE, month = WHOLE]: number[]): void {
    // Compared with the old value before it is replaced. The month survives only if year and
    // quarter both stay.
    if (year !== this.value[0]) this.value = [year, WHOLE, WHOLE]
    else this.value = [year, quarter, quarter === this.value[1] ? month : WHOLE]
  }

  #periodOf(year: number, quarter: number, month: number): Period {
    // Quarter 2 gives months 4 to 6. A month outranks the quarter, which is then not looked at.
    const [first, last] =
      month !== WHOLE ? [month, month] : quarter !== WHOLE ? [quarter * 3 - 2, quarter * 3] : [1, 12]
    // `Date` counts months from 0, and `endOf` finds the last day, leap years included.
    const start = toDay(new Date(year, first - 1))
    const end = toDay(dayjs(new Date(year, last - 1)).endOf('month'))
    const today = this.#today
    if (this.#isPast && end > today) return { start, end: today }
    if (!this.#isPast && start < today) return { start: today, end }
    return { start, end }
  }
}
