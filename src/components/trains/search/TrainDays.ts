import { makeAutoObservable, observableRef } from 'mobx'
import { showToast } from '~/platform/overlay'
import { type Day, daysBetween, toDay } from '~/services/core/values/dates'
import { bookableDays, type DayLimits, lastDayOnSale, MOST_TRIES } from '~/services/trains/trainTimes'

export interface TrainCalendarDay {
  date: Day
  isNowDate: boolean
  isSalable: boolean
  /** The sale for this day has not opened: a ticket can only be reserved. */
  isReservable: boolean
  isDisable: boolean
  /** The misspelling is part of the name. */
  isSlected: boolean
}

export interface TrainDaysOptions extends DayLimits {
  /** The day of travel. */
  activeDate?: Day
  /** Alternate days are chosen around the day of travel. */
  isMultiple?: boolean
  /** The alternate days that were chosen before. */
  selectedTravelTime?: readonly Day[]
  /** The number of alternate trains that were chosen. */
  selectedTrainCount?: number
}

const MOST_ALTERNATES = 4
const NEAR_DAYS = 5

/** Which days a train calendar offers, and the alternate ones that are chosen in it. */
export class TrainDays {
  /** The alternate days in their order, without the day of travel. */
  alterDate: readonly Day[]
  readonly activeDate: Day
  readonly #options: TrainDaysOptions
  readonly #bookable: [first: Day, last: Day]
  readonly #today = toDay()
  readonly #lastOnSale = lastDayOnSale()
  readonly #use

  constructor(options: TrainDaysOptions, use = { showToast }) {
    this.#options = options
    this.#bookable = bookableDays(options)
    this.#use = use
    this.activeDate = options.activeDate ?? this.#today
    this.alterDate = options.selectedTravelTime ?? []
    makeAutoObservable(this, { alterDate: observableRef }, { autoBind: true })
  }

  dayOf(date: Day): TrainCalendarDay {
    const [first, last] = this.#bookable
    const isOpen = first <= date && date <= last
    const isFar = this.#options.isMultiple && Math.abs(daysBetween(this.activeDate, date)) > NEAR_DAYS
    return {
      date,
      isNowDate: date === this.#today,
      isSalable: isOpen && date <= this.#lastOnSale,
      isReservable: isOpen && date > this.#lastOnSale,
      isDisable: !isOpen || Boolean(isFar),
      isSlected: (isOpen && date === this.activeDate) || this.alterDate.includes(date),
    }
  }

  handleAlterDate(date: Day): void {
    if (date === this.activeDate) return
    const others = this.alterDate.filter((other) => other !== date)
    const most = Math.floor(MOST_TRIES / ((this.#options.selectedTrainCount || 1) + 1)) - 1
    if (others.length < this.alterDate.length) this.alterDate = others
    else if (others.length >= most) this.#use.showToast({ title: `最多可选${most}个备选日期（笛卡尔积不超过20）` })
    else if (others.length >= MOST_ALTERNATES) this.#use.showToast({ title: '最多可选5天' })
    else this.alterDate = [...others, date].sort()
  }
}
