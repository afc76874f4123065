import dayjs from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { Log } from '~/services/core/logs/Log'
import { addDays, type Day, toDay } from '~/services/core/values/dates'
import { type CalendarMonth, monthsOfWindow } from './months'

/** One day, or a start and an end. While a range is being chosen its end is empty. */
export type CalendarSelection = Day[]

export interface DateChoiceOptions {
  /** What is chosen now: two entries ask for a range. */
  dates?: CalendarSelection
  /** Given where it is not China's. */
  today?: Day
  /** The earliest and the latest day; without them a year from today. */
  minDate?: string
  maxDate?: string
  /** What the start and the end of a range are called. */
  labels?: [start: string, end: string]
  /** False: start and end are different days, as the nights of a stay need it. */
  isDefault?: boolean
  /** It is shortly after midnight, and guests who arrive now take a room for the night that began yesterday. */
  isInSmallhours?: boolean
}

/** Chooses a day, or a start and then an end, within a window. The window is taken when the choice begins. */
export class DateChoice {
  dates: CalendarSelection
  /** The day that is over and can still be booked; it is shown as today's small hours. */
  readonly yesterday?: Day
  readonly months: CalendarMonth[]
  readonly today: Day
  readonly #earliest: Day
  readonly #latest: Day
  readonly #labels: [start: string, end: string]
  readonly #needsNight: boolean
  readonly #use

  constructor(options: DateChoiceOptions, use = { logAdd: Log.logAdd }) {
    const { dates = [], minDate, maxDate, labels = ['去程', '返程'], isDefault = true, isInSmallhours } = options
    this.today = options.today ?? toDay()
    const first = minDate ? toDay(minDate) : this.today
    const last = maxDate ? toDay(maxDate) : toDay(dayjs(this.today).add(1, 'year').subtract(1, 'day'))
    const yesterday = addDays(this.today, -1)
    this.dates = dates
    this.yesterday = isInSmallhours ? yesterday : undefined
    this.months = monthsOfWindow(isInSmallhours ? yesterday : first, last)
    this.#earliest = isInSmallhours && first <= this.today && this.today <= last ? yesterday : first
    this.#latest = last
    this.#labels = labels
    this.#needsNight = !isDefault
    this.#use = use
    makeAutoObservable(
      this,
      { dates: observableRef, today: false, yesterday: false, months: false },
      { autoBind: true },
    )
  }

  get isRange(): boolean {
    return this.dates.length === 2
  }

  get awaitsEnd(): boolean {
    return this.isRange && this.dates[0] !== '' && this.dates[1] === ''
  }

  get title(): string {
    return this.isRange ? `请选择${this.#labels[this.awaitsEnd ? 1 : 0]}时间` : '选择日期'
  }

  /** The stay from yesterday to today is chosen, which surprises users who do not think of midnight. */
  get isLastNight(): boolean {
    return this.dates[0] === this.yesterday && this.dates[1] === this.today
  }

  /** Whether a day can be chosen next. */
  isOpen(day: Day): boolean {
    if (day < this.#earliest || day > this.#latest) return false
    const [start = ''] = this.dates
    if (this.awaitsEnd) return this.#needsNight ? day > start : day >= start
    // A stay that began on the last day could not end.
    return !(this.isRange && this.#needsNight) || day < this.#latest
  }

  isChosen(day: Day): boolean {
    return this.dates.includes(day)
  }

  isBetween(day: Day): boolean {
    const [start = '', end = ''] = this.dates
    return start !== '' && start < day && day < end
  }

  /** Which end of the range a day is. */
  noteOf(day: Day): string {
    if (day === this.yesterday) return this.isOpen(day) || this.isChosen(day) ? '今天凌晨' : ''
    if (!this.isRange) return ''
    const [start, end] = this.dates
    if (day === start) return day === end ? '去/返' : this.#labels[0]
    if (day !== end) return ''
    return this.yesterday && day === this.today ? '今天中午' : this.#labels[1]
  }

  /** Takes a tapped day, and answers the selection once it is complete. */
  choose(day: Day): CalendarSelection | undefined {
    if (!this.isOpen(day)) return undefined
    const [start = ''] = this.dates
    if (!this.isRange) this.dates = [day]
    else this.dates = this.awaitsEnd ? [start, day] : [day, '']
    if (this.awaitsEnd) return undefined
    this.#use.logAdd('选择日期', '查询', '无', this.dates)
    return this.dates
  }
}
