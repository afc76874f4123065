import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { RequestNoteChoice } from '~/components/applications/RequestNoteChoice'
import { TravelNatureItemStore } from '~/components/booking/search/TravelNatureItemStore'
import type { CalendarSelection } from '~/components/kit/calendar/DateChoice'
import { showNotice } from '~/platform/dialog'
import { currentPage } from '~/platform/navigation'
import type { readApplication } from '~/services/applications/applications'
import type { convertCondition } from '~/services/booking/convertCondition'
import { TicketType, TripType } from '~/services/codes/flightTrips'
import { unreachable } from '~/services/core/backend/reply'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { hasRight } from '~/services/core/session/permissions'
import { chinaNow } from '~/services/core/values/dates'
import {
  type ChangedOrder,
  type FlightBookingHandoff,
  type FlightTraveller,
  openFlightPage,
  readTicketChange,
} from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { RequestNote } from '~/services/methods/applications'
import type { Airline } from '~/services/places/suggestions'
import { flightTexts } from '~/services/texts/flightTexts'
import { SearchAirRequest } from './SearchAirRequest'

// Most searches have nothing to do with applications: that code is fetched by those that have.
const outside = {
  convertCondition: async (...asked: Parameters<typeof convertCondition>) =>
    (await import('~/services/booking/convertCondition')).convertCondition(...asked),
  readTicketChange,
  requestNoteByID: async (...asked: Parameters<typeof readApplication>) =>
    (await import('~/services/applications/applications')).readApplication(...asked),
  showNotice,
  openFlightPage,
}

/** The passengers of an order, each once, as travellers of a search. */
const passengersOf = ({ Trade }: ChangedOrder): FlightTraveller[] => [
  ...new Map(
    Trade.Orders.flatMap(({ Passengers }) => Passengers ?? []).map((passenger) => [
      passenger.ID,
      { ...passenger, PersonName: passenger.Name },
    ]),
  ).values(),
]

/**
 * The search for flights: freely, for a journey of an approved application, or for other flights than those of an order.
 */
export class FlightIndex {
  /** What the page was opened for is read first. */
  stage: 'loading' | 'ready' | 'failed' = this.#purpose ? 'loading' : 'ready'
  failure = ''
  /** The application that is booked under. */
  businessInfo: FlightBookingHandoff['businessInfo']
  /** The order whose tickets are changed. */
  orderDetail?: ChangedOrder
  isDirect = false
  airline?: Airline
  /** The leg whose date is being chosen. */
  datedLeg?: number
  readonly store: SearchAirRequest
  /** Under which application he books: its journeys lead on from here. */
  notes?: RequestNoteChoice = undefined
  /** The user may book neither on business nor privately. */
  #isBarred = false
  readonly #user: AccountRecord
  readonly #use

  constructor(user = AccountInfo.getUserInfo() as AccountRecord, use = outside) {
    this.#user = user
    this.#use = use
    this.store = new SearchAirRequest(user, use)
    makeAutoObservable(
      this,
      {
        store: false,
        notes: observableRef,
        businessInfo: observableRef,
        orderDetail: observableRef,
        airline: observableRef,
      },
      { autoBind: true },
    )
    if (!this.#purpose) this.#startFree()
  }

  get toChange(): boolean {
    return this.orderDetail !== undefined
  }

  /** Nothing binds the search. */
  get isFree(): boolean {
    return !this.businessInfo && !this.toChange
  }

  /** For whom a bound search is made: it has no row for its travellers. */
  get caption(): string | undefined {
    const { names } = this.store.travellers
    if (this.toChange) return `为${names}改签，请选择新的出发日期`
    return this.businessInfo && `按出差申请单为${names}预订`
  }

  /** Business trips of this user need an approved application. */
  get requestNoteMode(): boolean {
    return this.isFree && !this.store.request.isPrivate && hasRight('BookingPermission_PublicBingTrip')
  }

  get canEditCities(): boolean {
    return !this.toChange && (this.isFree || !hasRight('BusinessTripOrder_PersonAndTripRedirect'))
  }

  get canAddLeg(): boolean {
    const { request, legCount } = this.store
    return this.isFree && request.tripType === TripType.MultiCity && legCount < 8
  }

  /** What the calendar starts from: both ends of a trip there and back, else the day of one leg. */
  get dates(): CalendarSelection {
    const { tripType, departureDates } = this.store.request
    return tripType === TripType.Return
      ? departureDates.slice(0, 2)
      : departureDates.slice(this.datedLeg, (this.datedLeg ?? 0) + 1)
  }

  /** The days within which the application allows to travel. */
  get window(): { minDate?: string; maxDate?: string } {
    const { StartDate, EndDate } = this.businessInfo?.detail ?? {}
    if (!StartDate || !EndDate) return {}
    const start = dayjs(StartDate)
    return { minDate: (start.isBefore(chinaNow()) ? chinaNow() : start).format('YYYY-MM-DD'), maxDate: EndDate }
  }

  get #purpose(): 'change' | 'journey' | undefined {
    if (QlpAPI.getRouterParams<{ key: string }>().key) return 'change'
    const { requestNoteID, journeyID } = currentPage().query
    return requestNoteID && journeyID ? 'journey' : undefined
  }

  async load(): Promise<void> {
    const purpose = this.#purpose
    if (purpose) this.stage = 'loading'
    const failure = await this.#read(purpose).catch(() => unreachable.message)
    runInAction(() => {
      this.stage = failure ? 'failed' : 'ready'
      this.failure = failure ?? ''
    })
  }

  /** Answers why it has failed. */
  async #read(purpose?: 'change' | 'journey'): Promise<string | undefined> {
    if (purpose === 'change') return this.#loadChange()
    if (purpose === 'journey') await this.#loadJourney()
    if (this.isFree && hasRight('BookingPermission_PublicBingTrip')) {
      const { RequestNoteChoice } = await import('~/components/applications/RequestNoteChoice')
      runInAction(() => {
        this.notes = new RequestNoteChoice()
      })
    }
    return undefined
  }

  async #loadChange(): Promise<string | undefined> {
    const change = await this.#use.readTicketChange()
    if (!change) return '改签信息已失效，请返回订单重新改签'
    const { orderDetail, reason, voluntarily } = change
    const { RecordID } = orderDetail.Trade
    let note: RequestNote | undefined
    if (RecordID) {
      const reply = await this.#use.requestNoteByID({ RNNr: RecordID })
      if (!reply.ok) return reply.message
      note = reply.value.RequestNote
    }
    runInAction(() => {
      this.orderDetail = {
        ...orderDetail,
        Trade: { ...orderDetail.Trade, IsInvoluntary: voluntarily },
        Reason: reason,
        StartDate: note?.StartDate,
        EndDate: note?.EndDate,
      }
      this.#bind(note && { detail: note })
      this.store.travellers.setStaffData(passengersOf(orderDetail))
      this.store.initCondition(orderDetail)
    })
    return undefined
  }

  /** When there is no such journey, the search stays free, and the user's rights say what it needs. */
  async #loadJourney(): Promise<void> {
    const { requestNoteID = '', journeyID = '' } = currentPage().query
    const found = await this.#use.convertCondition(requestNoteID, journeyID, this.#user)
    const request = found?.request
    runInAction(() => {
      if (!found || !request || !('departures' in request)) return this.#startFree()
      this.#bind(found)
      this.store.setRequest(request, false)
      this.store.travellers.setStaffData(found.staffData)
    })
  }

  #bind(info: FlightBookingHandoff['businessInfo']): void {
    this.businessInfo = info
    this.store.limitDate = info?.detail.EndDate
  }

  /** As the switch between business and private trips begins, and with the latest search: the form is drawn once. */
  #startFree(): void {
    const { isPrivate, options } = new TravelNatureItemStore()
    this.#isBarred = options.length === 0
    this.store.setPrivate(isPrivate)
    this.store.getHistory()
  }

  toggleDirect(): void {
    this.isDirect = !this.isDirect
  }

  setAirline(airline?: Airline): void {
    this.airline = airline
  }

  openCalendar(leg: number): void {
    this.datedLeg = leg
  }

  closeCalendar(): void {
    this.datedLeg = undefined
  }

  setDates([first = '', second]: CalendarSelection): void {
    this.store.setDepartureDates(this.datedLeg ?? 0, first, second)
    this.datedLeg = undefined
  }

  /** An application leads to its own cities only. */
  validateCities(code: string): boolean {
    const allowed = this.store.request.allowedCities
    const isAllowed = !allowed || allowed.some(({ cityCode }) => cityCode === code)
    if (!isAllowed) void this.#use.showNotice('您所选的目的地与申请单行程不符合')
    return isAllowed
  }

  /** Why this user cannot search now, whatever he has entered. */
  get refusal(): string | undefined {
    const { request, travellers } = this.store
    if (this.#isBarred) return '抱歉,您没有权限预订该产品，请联系管理人员配置权限'
    if (this.requestNoteMode) return this.notes?.refusal ?? '请选择您的出差申请单'
    const isWithoutTravellers = !request.isPrivate && travellers.staffData.length === 0
    return isWithoutTravellers ? flightTexts.flights_alert_employeeSelect : undefined
  }

  async search(): Promise<void> {
    const { refusal, store, businessInfo, orderDetail, toChange } = this
    if (refusal) {
      await this.#use.showNotice(refusal)
      return
    }
    if (!store.validate()) return
    const param = { ...store.dataTransfer(), BTANr: businessInfo?.BTANr }
    const record = { sequence: 0, orderDetail, toChange, employee: store.employee }
    if (!toChange) store.saveHistory()
    if (param.ticketType === TicketType.International) {
      if (this.isDirect) param.transferTimes = 0
      if (this.airline) param.airlines = [this.airline.c]
      await this.#use.openFlightPage('intlList', { ...record, param })
      return
    }
    // There and back is searched as two legs, one after the other.
    if (param.departureDates.length === 2) param.tripType = TripType.MultiCity
    const info = businessInfo?.info ?? null
    await this.#use.openFlightPage('domesticList', { ...record, param, info, businessInfo })
  }
}
