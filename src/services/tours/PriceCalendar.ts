import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Asked } from '~/services/core/async/Asked'
import { mapReply } from '~/services/core/backend/reply'
import { addDays, type Day, laterDay, toDay } from '~/services/core/values/dates'
import type { RequestOf } from '~/services/methods'
import type { PriceCalendarEntry } from '~/services/methods/travel'
import { TourInfo } from './tours'

/** What a calendar is asked for: the record that is on sale, and the first day. */
export type CalendarRecord = Omit<RequestOf<'QelApi.ProductCatalog.CalendarByDate'>, 'EndDate'>

export type PricedDay = PriceCalendarEntry & { date: Day }

const STRIP_LENGTH = 8

/** The days from today on, in order, each with its cheapest entry. */
function readDays(entries: readonly PriceCalendarEntry[]): PricedDay[] {
  const today = toDay()
  return entries
    .map((entry) => ({ ...entry, date: toDay(entry.DayDate ?? '') }))
    .filter(({ date }) => date >= today)
    .sort((one, other) => one.date.localeCompare(other.date) || one.SalesPrice - other.SalesPrice)
    .filter(({ date }, index, days) => days[index - 1]?.date !== date)
}

/**
 * The prices and the stock of ninety days from the first possible one, the few of them that stand on the page, and the
 * chosen one.
 */
export class PriceCalendar {
  readonly asked = new Asked<PricedDay[]>()
  chosen: PricedDay | undefined = undefined
  /** Whether the user has chosen a day. */
  isOwn = false
  strip: readonly PricedDay[] = []
  readonly #use

  constructor(use: Pick<typeof TourInfo, 'calendar'> = TourInfo) {
    this.#use = use
    makeAutoObservable(this, { asked: false, chosen: observableRef, strip: observableRef }, { autoBind: true })
  }

  get days(): readonly PricedDay[] {
    return this.asked.value ?? []
  }

  /** The chosen day stays when the new calendar has it; one without days changes nothing on the page. */
  async load(record?: CalendarRecord): Promise<void> {
    const ask = async (asked: CalendarRecord) => {
      const EndDate = addDays(laterDay(toDay(), toDay(asked.StartDate ?? '')), 90)
      return mapReply(await this.#use.calendar({ ...asked, EndDate }), ({ CalendarList }) =>
        readDays(CalendarList ?? []),
      )
    }
    // Without a record the last one is asked for again.
    const days = await (record ? this.asked.ask(() => ask(record)) : this.asked.load())
    if (!days?.length) return
    runInAction(() => {
      this.chosen = days.find(({ date }) => date === this.chosen?.date) ?? days[0]
      const stripFrom = (first = '') => days.filter(({ date }) => date >= first).slice(0, STRIP_LENGTH)
      const kept = stripFrom(this.strip[0]?.date)
      this.strip = kept.some((day) => day === this.chosen) ? kept : stripFrom(this.chosen?.date)
    })
  }

  /** Chooses a day of the strip. */
  choose(day: PricedDay): void {
    this.chosen = day
    this.isOwn = true
  }

  /** Chooses a day of the whole calendar. The strip then begins with it, and leaves out what cannot be booked. */
  backDate(day: PricedDay): void {
    this.choose(day)
    this.strip = this.days
      .filter((each) => each === day || (each.date > day.date && each.StockQty !== 0 && each.PPSUCode))
      .slice(0, STRIP_LENGTH)
  }
}
