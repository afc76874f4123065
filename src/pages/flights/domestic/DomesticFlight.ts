import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { getLegTitle } from '~/components/flights/legTitle'
import { FlightResults } from '~/components/flights/results/FlightResults'
import { isFreeOfPolicy, laterDate } from '~/services/booking/flightConditions'
import { sessionState } from '~/services/core/session/sessionState'
import { daysBetween, toDay } from '~/services/core/values/dates'
import { type FlightBookingHandoff, keepSearchedDates, openFlightPage } from '~/services/flights/flightHandOff'
import { flightSearch, searchChange, searchDomestic } from '~/services/flights/flightSearches'
import { type FlightSelection, isDirect } from '~/services/flights/flightSelection'
import { judgeByDepartureDate } from '~/services/flights/judgeByDepartureDate'
import { type CheaperFlights, getTimeLowTicket } from '~/services/flights/lowestPrice'
import { getAirTicketReShopReq } from '~/services/flights/ticketReshop'

/** The milliseconds that a tap on a flight waits for the price check at the most: its fares ask again. */
const PATIENCE = 10_000

/** The flights of one leg of a domestic trip, and the way of a chosen one to its fares. */
export class DomesticFlight {
  param: FlightBookingHandoff['param']
  /** Set when the chosen flight breaks the policy: that flight, and others that the user can take in its place. */
  against?: CheaperFlights & { chosen: FlightSelection }
  readonly results: FlightResults
  readonly #booking
  readonly #use

  constructor(
    booking: FlightBookingHandoff,
    use = { searchDomestic, searchChange, getTimeLowTicket, judgeByDepartureDate, openFlightPage, keepSearchedDates },
  ) {
    this.#booking = booking
    this.#use = use
    this.param = booking.param
    this.results = new FlightResults({
      start: (onlyDirect) => this.#start(onlyDirect),
      directFirst: true,
      orderBy: 'Price',
    })
    makeAutoObservable(this, { results: false, param: observableRef, against: observableRef }, { autoBind: true })
  }

  get title(): string {
    return getLegTitle(this.param, this.#booking.sequence)
  }

  get date(): string {
    return this.param.departureDates[this.#booking.sequence] ?? ''
  }

  /** The days that can be chosen for this leg: not before the leg before it, and within the days of the application. */
  get limits(): { minDate?: string; maxDate?: string } {
    const { businessInfo, sequence } = this.#booking
    const { StartDate, EndDate } = businessInfo?.detail ?? {}
    const starts = [toDay(), toDay(StartDate ?? ''), toDay(this.param.departureDates[sequence - 1] ?? '')]
    return { minDate: starts.sort().at(-1), maxDate: EndDate ?? undefined }
  }

  get hasBanner(): boolean {
    return !this.#booking.toChange && !isFreeOfPolicy(this.param)
  }

  /** The flights of the legs before, each with its place in the trip. */
  get earlier(): { leg: string; flight: FlightSelection }[] {
    const { selectedFlights = [], sequence } = this.#booking
    const isLong = this.param.departureDates.length > 2
    return selectedFlights
      .slice(0, sequence)
      .map((flight, leg) => ({ flight, leg: isLong ? String(leg + 1) : leg === 0 ? '去程' : '回程' }))
  }

  get hasOnlyConnections(): boolean {
    const { flights, isDirectOnly } = this.results
    return !isDirectOnly && flights.length > 0 && !flights.some(isDirect)
  }

  /**
   * Looks at another day. Later legs stay on the days of the search, whatever was looked at before; one that would leave
   * before the leg ahead of it follows that as many days later as in the search.
   */
  setDepartureDate(date: string): void {
    const { sequence, param, searchedDates: searched = param.departureDates } = this.#booking
    const departureDates = [...searched]
    departureDates[sequence] = date
    for (let leg = sequence + 1; leg < searched.length; leg++) {
      const ahead = departureDates[leg - 1] ?? ''
      if ((searched[leg] ?? '') >= ahead) continue
      departureDates[leg] = laterDate(ahead, daysBetween(searched[leg - 1], searched[leg]), this.limits.maxDate)
    }
    this.param = { ...this.param, departureDates }
    void this.#use.keepSearchedDates({ ...this.#booking, searchedDates: searched }, departureDates)
    this.results.searchFlight()
  }

  async choose(flight: FlightSelection): Promise<void> {
    const cheaper = isFreeOfPolicy(this.param)
      ? undefined
      : await this.#use.getTimeLowTicket(
          { JobId: this.results.query.JobId, SelectedSegmentCodes: [flight.Segment.SegmentCode] },
          PATIENCE,
        )
    if (!cheaper) return this.#jumpToNextStep(flight)
    runInAction(() => {
      this.against = { ...cheaper, chosen: flight }
    })
  }

  /** Goes on with another flight, or with the first choice when none is given; its fares then do not ask again. */
  async answerAgainst(
    flight: FlightSelection | undefined = this.against && { ...this.against.chosen, isInsisted: true },
  ): Promise<void> {
    this.closeAgainst()
    if (flight) await this.#jumpToNextStep(flight)
  }

  closeAgainst(): void {
    this.against = undefined
  }

  #start(onlyDirect: boolean) {
    const { sequence, toChange, orderDetail } = this.#booking
    const { param } = this
    if (toChange) {
      const company = sessionState.record?.CorpCode ?? ''
      return this.#use.searchChange(getAirTicketReShopReq({ orderDetail, param, sequence }, company, onlyDirect))
    }
    const search = flightSearch(param, [sequence, sequence + 1])
    return this.#use.searchDomestic({ ...search, Type: 'B', IsBrand: true, OnlyDirectFlight: onlyDirect })
  }

  async #jumpToNextStep(flight: FlightSelection): Promise<void> {
    if (!(await this.#use.judgeByDepartureDate(flight, this.earlier.at(-1)?.flight))) return
    const { query } = this.results
    await this.#use.openFlightPage('domesticFares', {
      ...this.#booking,
      searchedDates: undefined,
      param: this.param,
      selectedFlights: [...this.earlier.map((leg) => leg.flight), flight],
      queryParam: query,
      jobID: query.JobId,
    })
  }
}
