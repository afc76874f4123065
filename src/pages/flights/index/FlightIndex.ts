import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { basisCalls, isOpenedForJourney, SearchBasis } from '~/components/booking/search/SearchBasis'
import type { CalendarSelection } from '~/components/kit/calendar/DateChoice'
import { accompaniesLeader } from '~/services/applications/accompaniesLeader'
import type { readApplication } from '~/services/applications/applications'
import { isOver } from '~/services/applications/isOver'
import { daysLeftOf } from '~/services/booking/daysLeftOf'
import { isPlannedSearch, readPlannedSearch } from '~/services/booking/plannedSearch'
import type { RequestNoteBinding } from '~/services/booking/searchConditions'
import { TicketType, TripType } from '~/services/codes/flightTrips'
import { Asked } from '~/services/core/async/Asked'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import {
  type ChangedOrder,
  type FlightBookingHandoff,
  type FlightTraveller,
  openFlightPage,
  readTicketChange,
} from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { RequestNote } from '~/services/methods/applications'
import type { SuggestedAirline } from '~/services/places/suggestions'
import { flightTexts } from '~/services/texts/flightTexts'
import { firstDayFrom, SearchAirRequest } from './SearchAirRequest'

const outside = {
  ...basisCalls,
  readTicketChange,
  requestNoteByID: async (...asked: Parameters<typeof readApplication>) =>
    (await import('~/services/applications/applications')).readApplication(...asked),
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
  /** Reads the application or the ticket that the page was opened for, before anything can be entered. */
  readonly opening = new Asked(() => this.#open().catch(() => unreachable))
  /** The order whose tickets are changed. */
  orderDetail?: ChangedOrder
  isDirect = false
  airline?: SuggestedAirline
  /** The leg whose date is being chosen. */
  datedLeg?: number
  readonly store: SearchAirRequest
  readonly basis: SearchBasis
  /** Ties a change to the application of its order. */
  #changed?: RequestNoteBinding
  readonly #user: AccountRecord
  readonly #use

  constructor(user: AccountRecord, use = outside) {
    this.#user = user
    this.#use = use
    this.store = new SearchAirRequest(user, use)
    this.basis = new SearchBasis({ type: 'Air' }, this.store, use)
    makeAutoObservable(
      this,
      {
        opening: false,
        store: false,
        basis: false,
        orderDetail: observableRef,
        airline: observableRef,
      },
      { autoBind: true },
    )
    if (this.#purpose) return
    this.store.getHistory()
    this.opening.set(true)
  }

  get toChange(): boolean {
    return this.orderDetail !== undefined
  }

  /** The application under which the flights are booked. */
  get businessInfo(): FlightBookingHandoff['businessInfo'] {
    const { journey, application } = this.basis
    return journey ?? (application && { detail: application })
  }

  /** Names the travellers of a search that an application or a ticket binds: it has no row for them. */
  get caption(): string | undefined {
    const { names } = this.store.travellers
    if (this.toChange) return `为${names}改签，请选择新的出发日期`
    return this.basis.bound && `按出差申请单为${names}预订`
  }

  get canAddLeg(): boolean {
    const { request, legCount } = this.store
    return this.basis.isFree && request.tripType === TripType.MultiCity && legCount < 8
  }

  /** The days that are marked when the calendar opens: both ends of a trip there and back, else the day of one leg. */
  get dates(): CalendarSelection {
    const { tripType, departureDates } = this.store.request
    return tripType === TripType.Return
      ? departureDates.slice(0, 2)
      : departureDates.slice(this.datedLeg, (this.datedLeg ?? 0) + 1)
  }

  /** The days that can be chosen when the calendar opens. */
  get window() {
    const today = firstDayFrom(this.store.request.departures[this.datedLeg ?? 0])
    return { today, ...daysLeftOf(this.basis.application, today) }
  }

  get #purpose(): 'change' | 'journey' | 'planned' | undefined {
    if (QlpAPI.getRouterParams<{ key: string }>().key) return 'change'
    if (isPlannedSearch()) return 'planned'
    return isOpenedForJourney() ? 'journey' : undefined
  }

  async #open(): Promise<Reply<true>> {
    const purpose = this.#purpose
    if (purpose === 'change') return this.#loadChange()
    const planned = await readPlannedSearch()
    const found = await this.basis.open(this.#user, planned)
    runInAction(() => {
      if (found?.request && 'departures' in found.request) {
        this.store.limitDate = found.detail.EndDate
        this.store.setRequest(found.request)
        this.store.travellers.setStaffData(found.staffData)
      } else if (purpose) this.store.getHistory()
      if (planned && 'departures' in planned.store) {
        this.store.setCurrentHistory(planned.store)
        this.store.travellers.setStaffData(planned.staffData)
      }
    })
    return answered(true)
  }

  async #loadChange(): Promise<Reply<true>> {
    const change = await this.#use.readTicketChange()
    if (!change) return refused('改签信息已失效，请返回订单重新改签')
    const { orderDetail, reason, voluntarily } = change
    const { RecordID } = orderDetail.Trade
    let note: RequestNote | undefined
    if (RecordID) {
      const reply = await this.#use.requestNoteByID({ RNNr: RecordID })
      // When the application no longer exists, it does not limit the days; when it could not be read, it still may.
      if (!reply.ok && reply.failure !== 'refused') return reply
      note = reply.ok ? reply.value.RequestNote : undefined
    }
    this.#changed = RecordID ? { ID: RecordID, IsAccompanyingLeader: accompaniesLeader(note, 'Air') } : undefined
    runInAction(() => {
      this.store.initCondition(orderDetail)
      // Its days bind only who wants the change: the airline's next flight may leave after them. Once they are over they
      // bind nobody: a ticket that was kept can still be used.
      const isAbroad = this.store.request.departures[0]?.isDomestic === false
      const bounds = voluntarily && note && !isOver(note, isAbroad) ? note : undefined
      this.orderDetail = {
        ...orderDetail,
        Trade: { ...orderDetail.Trade, IsInvoluntary: voluntarily },
        Reason: reason,
        StartDate: bounds?.StartDate,
        EndDate: bounds?.EndDate,
      }
      this.basis.openChange(bounds)
      this.store.limitDate = bounds?.EndDate
      this.store.travellers.setStaffData(passengersOf(orderDetail))
    })
    return answered(true)
  }

  toggleDirect(): void {
    this.isDirect = !this.isDirect
  }

  setAirline(airline?: SuggestedAirline): void {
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

  /** Why this user cannot search now, whatever was entered; missing when they can. */
  get refusal(): string | undefined {
    const { request, travellers } = this.store
    const isWithoutTravellers = !request.isPrivate && travellers.staffData.length === 0
    return this.basis.refusal ?? (isWithoutTravellers ? flightTexts.flights_alert_employeeSelect : undefined)
  }

  async search(): Promise<void> {
    const { refusal, store, businessInfo, orderDetail, toChange } = this
    if (refusal) {
      await this.#use.showNotice(refusal)
      return
    }
    if (!store.validate()) return
    const { BTANr = this.#changed, info = null } = this.basis.bound ?? {}
    const param = { ...store.dataTransfer(), BTANr }
    const record = { sequence: 0, orderDetail, toChange, employee: store.employee, info }
    const isAbroad = param.ticketType === TicketType.International
    // Of flights abroad an application of the older kind does not tell which city lies at home: the next search, which
    // begins with the last one, would take every city for one abroad.
    const isPlannedAbroad = isAbroad && isPlannedSearch() && !this.basis.isFree
    if (!toChange && !isPlannedAbroad) store.saveHistory()
    if (isAbroad) {
      if (this.isDirect) param.transferTimes = 0
      if (this.airline) param.airlines = [this.airline.c]
      await this.#use.openFlightPage('intlList', { ...record, param })
      return
    }
    // A trip there and back is searched as two legs, one after the other.
    if (param.departureDates.length === 2) param.tripType = TripType.MultiCity
    await this.#use.openFlightPage('domesticList', { ...record, param, businessInfo })
  }
}
