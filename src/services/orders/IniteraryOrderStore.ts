import { makeAutoObservable, observableRef } from 'mobx'
import { ProductCategory } from '~/services/codes/productCategory'
import { PagedList } from '~/services/core/async/PagedList'
import { answered } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import {
  isComing,
  type Journey,
  type JourneyQuery,
  journeyKey,
  type Period,
  pastWindow,
  readJourneys,
  upcomingWindow,
} from './journeys'
import { PeriodChoice } from './PeriodChoice'

const { Hotel, Train, DomesticFlight, InternationalFlight, Ride } = ProductCategory

const allTypes = { label: '全部', categories: [Hotel, Train, DomesticFlight, InternationalFlight, Ride] }
const upcomingTypes = [
  allTypes,
  { label: '机票', categories: [DomesticFlight, InternationalFlight] },
  { label: '酒店', categories: [Hotel] },
  { label: '火车票', categories: [Train] },
]
const pastTypes = [...upcomingTypes, { label: '用车', categories: [Ride] }]

export type JourneyFilter = (typeof pastTypes)[number]

/** One tab of an itinerary: its own list, kind of product and period. */
interface Tab {
  title: string
  types: JourneyFilter[]
  type: JourneyFilter
  period?: Period
  list: PagedList<Journey>
}

/** The coming and the past journeys of the user, or of all who book in their department. */
export class IniteraryOrderStore {
  tabNum = 0
  tabs: Tab[]
  picker = new PeriodChoice(false)
  readonly ofCompany: boolean
  readonly #user

  constructor(user: AccountRecord, ofCompany = false) {
    this.#user = user
    this.ofCompany = ofCompany
    this.tabs = [
      { title: '待出行', types: upcomingTypes, type: allTypes, list: this.#listOf(0) },
      { title: '已出行', types: pastTypes, type: allTypes, list: this.#listOf(1) },
    ]
    makeAutoObservable(this, { tabs: observableRef, picker: observableRef, ofCompany: false }, { autoBind: true })
    void this.tab.list.reload()
  }

  get tab(): Tab {
    return this.tabs[this.tabNum] as Tab
  }

  selectTab(tabNum: number): void {
    this.tabNum = tabNum
    this.picker = new PeriodChoice(tabNum === 1)
    const { list } = this.tab
    if (list.rows.length === 0 && list.state !== 'loading') void list.reload()
  }

  selectType(type: JourneyFilter): void {
    if (!this.ofCompany || type !== this.tab.type) this.#change({ type })
  }

  /** The period of the picker becomes that of the shown tab. */
  getTravelByDate(): void {
    this.#change({ period: this.picker.period })
  }

  #change(change: Partial<Tab>): void {
    this.tabs = this.tabs.map((tab, index) => (index === this.tabNum ? { ...tab, ...change } : tab))
    void this.tab.list.restart()
  }

  #listOf(tabNum: number): PagedList<Journey> {
    let query: JourneyQuery
    return new PagedList({
      read: async (page) => {
        // A query without a department would ask for the whole company.
        if (this.ofCompany && !this.#user.DeptCode) return answered([])
        // Later pages keep the "now" of the first: a journey that began meanwhile would shift all rows by one.
        if (page === 1) query = this.#queryOf(tabNum)
        return readJourneys(query, page)
      },
      keyOf: journeyKey,
      isShown: tabNum === 0 ? isComing : undefined,
    })
  }

  #queryOf(tabNum: number): JourneyQuery {
    const { type, period } = this.tabs[tabNum] as Tab
    const { EmpCode, CorpCode, DeptCode } = this.#user
    const months = this.ofCompany ? 3 : 12
    return {
      ...(this.ofCompany
        ? { BookerCompanyCode: CorpCode, BookerDepartmentCode: DeptCode }
        : { PassengerCode: EmpCode }),
      ...(tabNum === 1 ? { ...pastWindow(months, period), IsDesc: true } : upcomingWindow(months, period)),
      ProductCategoryID: type.categories.join(','),
      PageSize: 10,
    }
  }
}
