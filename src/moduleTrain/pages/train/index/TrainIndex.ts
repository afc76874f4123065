import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import {
  basisCalls,
  isOpenedForJourney,
  SearchBasis,
  type SearchProduct,
} from '~/components/booking/search/SearchBasis'
import { TravellerChoice } from '~/components/booking/search/TravellerChoice'
import { currentPage, dropFromAddress } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { answered, explained, type Reply, refused, together, unreachable } from '~/services/core/backend/reply'
import { type Day, toDay } from '~/services/core/values/dates'
import { firstOfEach } from '~/services/core/values/lists'
import type { AccountRecord } from '~/services/methods/account'
import { employeeStore } from '~/services/trains/passengers/employeeStore'
import { passengerEditEnums } from '~/services/trains/passengers/passengers'
import { routeConfig } from '~/services/trains/routeConfig'
import { type StationHistoryEntry, withoutCitySuffix } from '~/services/trains/search/trainCityStore'
import {
  openTrainPage,
  type TrainSearchFilter,
  type TrainTraveller,
  trainHandOff,
} from '~/services/trains/trainBooking'
import { lastDayOnSale } from '~/services/trains/trainTimes'
import { type TrainUserRecord, userStore } from '~/services/trains/userStore'
import { journeyFields, newSearch, readChange, searchDays } from './searchRecords'

const outside = { ...basisCalls, openTrainPage, showToast, userStore }

const trains: SearchProduct = {
  type: 'Train',
  labels: ['因公', '因私'],
  businessRights: ['BookingPermission_Public'],
  barredText: '抱歉，您没有权限预订该产品，请联系管理人员配置权限',
}

const NOT_ON_SALE = '出差日期火车票未开售'
const NO_TRAVELLERS = '出行人信息加载失败，请重试'

/** The station where the ride begins (0) or ends (1). */
export type StationType = 0 | 1

/** The search for trains: freely, for a journey of an approved application, or for another train than that of a ticket. */
export class TrainIndex {
  filter = newSearch()
  /** Reads the application or the ticket that the page was opened for, before anything can be entered. */
  readonly opening = new Asked(() => this.#open().catch(() => unreachable))
  /** Signs the user in to the train system. The form can be filled in meanwhile; a search waits for it. */
  readonly login = new Asked(() => this.#signIn())
  readonly travellers: TravellerChoice
  readonly basis: SearchBasis
  readonly #submission: Submission
  readonly #query = currentPage().query
  readonly #user: AccountRecord
  readonly #use
  #signingIn?: Promise<Reply<TrainUserRecord>>

  constructor(user: AccountRecord, use = outside) {
    this.#user = user
    this.#use = use
    this.#submission = new Submission((title) => use.showToast({ title }))
    this.travellers = new TravellerChoice(user, { separator: ',', unticksOnPick: true })
    this.basis = new SearchBasis(trains, this, use)
    makeAutoObservable(
      this,
      { filter: observableRef, opening: false, login: false, travellers: false, basis: false },
      { autoBind: true },
    )
    if (this.#query.token) dropFromAddress('token')
    if (!this.#query.id && !isOpenedForJourney()) this.opening.set(true)
  }

  get isPrivate(): boolean {
    return this.filter.isPrivate
  }

  get hasTravellerRow(): boolean {
    return this.basis.isFree && !this.isPrivate && this.basis.nature.options.length > 0
  }

  /** Names the travellers of a search that an application or a ticket binds. */
  get caption(): string | undefined {
    const { isChange, employees, changeTrainNumber } = this.filter
    if (isChange) return `为${employees.map(({ PersonName }) => PersonName).join(',')}改签，原车次${changeTrainNumber}`
    return this.basis.journey && `按出差申请单为${this.travellers.names}预订`
  }

  /**
   * What the station picker begins with, and the cities that it offers, where an application or a ticket binds the
   * search.
   */
  boundsOf(side: StationType): { start?: string; cities?: string[] } {
    const { isChange, from_station, arrive_station, form_city, arrivel_city } = this.filter
    if (isChange) return { start: side === 0 ? from_station : arrive_station }
    if (!this.basis.journey) return {}
    const journeys = this.basis.journey.detail.RequestNoteJourneys ?? []
    const trips = journeys.flatMap(({ JourneyContent }) => JourneyContent?.Train?.Trips ?? [])
    const cities = new Set(trips.map((trip) => (side === 0 ? trip.DepartureName : trip.ArrivalName)))
    return { start: withoutCitySuffix(side === 0 ? form_city : arrivel_city), cities: [...cities] }
  }

  async load(): Promise<void> {
    this.#use.userStore.user12306 = undefined
    void trainHandOff.drop().catch(() => undefined)
    await Promise.all([this.login.load(), this.opening.load()])
  }

  /** One sign-in serves all callers that wait for it; after a failure the next call tries anew. */
  #signIn(): Promise<Reply<TrainUserRecord>> {
    this.#signingIn ??= this.#tokenLogin().then((reply) => {
      if (reply.ok) runInAction(() => this.login.set(reply.value))
      else this.#signingIn = undefined
      return reply
    })
    return this.#signingIn
  }

  async #tokenLogin(): Promise<Reply<TrainUserRecord>> {
    const { tokenLogin, signIn } = this.#use.userStore
    const given = this.#query.token ? await tokenLogin(this.#query.token) : undefined
    return given?.ok ? given : signIn()
  }

  async #open(): Promise<Reply<true>> {
    const { id, index = '', trainnumber } = this.#query
    if (id) return this.#openChange(id, index, Number(trainnumber) || 0)
    const journey = await this.basis.open(this.#user)
    if (!journey) return answered(true)
    this.travellers.setStaffData(journey.staffData)
    const ride = journey.content.Train?.Trips?.[0]?.DepartureDate
    this.#change({ ...journeyFields(journey), ...searchDays(this.basis, ride) })
    if (this.filter.travel_time > lastDayOnSale()) void this.#use.showNotice(NOT_ON_SALE)
    return answered(true)
  }

  async #openChange(tradeID: string, index: string, train: number): Promise<Reply<true>> {
    const user = await this.#signIn()
    if (!user.ok) return user
    const order = await this.#use.userStore.getTrainChangeOrder(tradeID, index)
    const change = order.ok ? await readChange(order.value, train) : order
    if (!change.ok) return change
    this.basis.openChange(change.value.application)
    this.#change({ ...change.value.fields, ...searchDays(this.basis, change.value.day) })
    return answered(true)
  }

  #change(fields: Partial<TrainSearchFilter>): void {
    runInAction(() => {
      this.filter = { ...this.filter, ...fields }
    })
  }

  setPrivate(isPrivate: boolean): void {
    this.#change({ isPrivate })
  }

  setDate(travel_time: Day): void {
    this.#change({ travel_time })
  }

  setStation(side: StationType, { station, cityName }: StationHistoryEntry): void {
    this.#change(
      side === 0 ? { from_station: station, form_city: cityName } : { arrive_station: station, arrivel_city: cityName },
    )
  }

  swap(): void {
    const { from_station, form_city, arrive_station, arrivel_city } = this.filter
    this.setStation(0, { station: arrive_station, cityName: arrivel_city })
    this.setStation(1, { station: from_station, cityName: form_city })
  }

  toggleKind(kind: 'ordinaryTrain' | 'advancedTrain'): void {
    this.#change({ [kind]: !this.filter[kind] })
  }

  async handleSearch(): Promise<void> {
    if (this.opening.value === undefined || this.#refuse()) return
    const { filter } = this
    const read = await this.#submission.run(this.login.state === 'ready' ? '加载中…' : '数据同步中...', () =>
      together({ user: this.#signIn(), employees: this.#readEmployees() }),
    )
    if (read)
      await this.#use.openTrainPage(routeConfig.routes.TrainList(), { ...filter, employees: read.value.employees })
  }

  /** Tells the user why the search cannot begin; false when it can. */
  #refuse(): boolean {
    const { basis, filter, travellers } = this
    const { showNotice, showToast } = this.#use
    if (basis.barred) void showNotice(basis.barred)
    else if (filter.travel_time < toDay()) showToast({ title: '出发时间不能早于当前时间' })
    else if (basis.refusal) void showNotice(basis.refusal)
    else if (filter.isChange && filter.travel_time > lastDayOnSale()) void showNotice(NOT_ON_SALE)
    else if (this.hasTravellerRow && travellers.staffData.length === 0) showToast({ title: '请选择员工' })
    else return false
    return true
  }

  async #readEmployees(): Promise<Reply<TrainTraveller[]>> {
    if (this.filter.isChange) return answered(this.filter.employees)
    if (this.isPrivate) return answered([])
    const codes = this.travellers.staffData.map(({ PersonCode }) => PersonCode)
    const reply = await employeeStore.get_employees(codes.join(','))
    if (!reply.ok) return explained(reply, NO_TRAVELLERS)
    const isWhole = codes.every((code) => reply.value.some(({ PersonCode }) => PersonCode === code))
    if (!isWhole) return refused(NO_TRAVELLERS)
    const employees = firstOfEach(reply.value, ({ PersonCode }) => PersonCode)
    return answered(employees.map((employee) => ({ ...employee, Type: passengerEditEnums.PASSENGEREDIT })))
  }
}
