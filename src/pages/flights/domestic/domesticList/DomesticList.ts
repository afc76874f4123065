import { makeAutoObservable, observableRef } from 'mobx'
import { FlightResults } from '~/components/flights/results/FlightResults'
import { showModal } from '~/platform/dialog'
import { isFreeOfPolicy } from '~/services/booking/flightConditions'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { xServer } from '~/services/core/backend/xServer'
import { type FlightBookingHandoff, keepSearchedDates, openFlightPage } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { cheaperAround, lowestPriceRule } from '~/services/flights/lowestPrice'
import type { BreachPolicyItem } from '~/services/methods/flights'
import { language } from '~/services/texts/language'

export type Side = 'go' | 'back'

/** The answer's code when the flights have changed since they were found. */
const CHANGED = 2

/** Both flights of a round trip side by side: the way back is searched for the chosen way there. */
export class DomesticList {
  param: FlightBookingHandoff['param']
  chosen: { readonly [Direction in Side]?: FlightSelection } = {}
  /** Set when the chosen flight breaks the policy: that flight, and others that the user can take in its place. */
  against?: { side: Side; chosen: FlightSelection; flights: FlightSelection[]; rule: BreachPolicyItem }
  readonly columns: { readonly [Direction in Side]: FlightResults }
  #sessionId = ''
  readonly #booking
  readonly #use

  constructor(
    booking: FlightBookingHandoff,
    use = { execute: xServer.execute, showModal, openFlightPage, keepSearchedDates },
  ) {
    this.#booking = booking
    this.#use = use
    this.param = booking.param
    this.columns = {
      go: new FlightResults({ start: (direct) => this.#searchQelRTGo(direct), directFirst: true, orderBy: 'Price' }),
      back: new FlightResults({ start: () => this.#SearchQelRTBack(), orderBy: 'Price' }),
    }
    makeAutoObservable(
      this,
      { columns: false, param: observableRef, chosen: observableRef, against: observableRef },
      { autoBind: true },
    )
  }

  /** The price of the round trip: the fare of the way back covers both flights. */
  get getTotalAmount(): number {
    return (this.chosen.go && this.chosen.back?.Price) ?? 0
  }

  search(): void {
    this.columns.back.search.stop()
    this.chosen = {}
    this.columns.go.searchFlight()
  }

  stop(): void {
    this.columns.go.search.stop()
    this.columns.back.search.stop()
  }

  setRTDepartureDate(departureDates: string[]): void {
    this.param = { ...this.param, departureDates }
    void this.#use.keepSearchedDates(this.#booking, departureDates)
    this.search()
  }

  /** The rules that the cheapest fare of a flight breaks, in words. */
  breachOf(side: Side, flight: FlightSelection): string {
    const [fare] = flight.BerthList ?? []
    if (!fare) return ''
    const rule = this.#ruleOf(side)
    const isDear = cheaperAround(this.columns[side].flights, flight, fare.Price, rule).length > 0
    const broken = (fare.BreachPolicies ?? []).filter(({ SysKey }) => SysKey !== rule?.SysKey)
    return [...broken, ...(rule && isDear ? [rule] : [])].map(({ Text, Name }) => Text || Name).join('\n')
  }

  /** The ticked sizes of aircraft; only their flights are listed. */
  get aircraft(): readonly string[] {
    return this.columns.go.chosen.AircraftLabels ?? []
  }

  /** Ticks or unticks a size of aircraft, for both directions. */
  toggleAircraft(label: string): void {
    const { aircraft } = this
    const AircraftLabels = aircraft.includes(label) ? aircraft.filter((other) => other !== label) : [...aircraft, label]
    for (const column of [this.columns.go, this.columns.back])
      column.execSifteData({ ...column.chosen, AircraftLabels })
  }

  isChosen(side: Side, { Segment }: FlightSelection): boolean {
    return this.chosen[side]?.Segment.SegmentCode === Segment.SegmentCode
  }

  choose(side: Side, flight: FlightSelection): void {
    if (this.isChosen(side, flight)) return
    const rule = this.#ruleOf(side)
    const flights = cheaperAround(this.columns[side].flights, flight, flight.Price, rule)
    if (rule && flights.length > 0 && !isFreeOfPolicy(this.param))
      this.against = { side, chosen: flight, flights, rule }
    else this.#take(side, flight)
  }

  /** Takes another flight, or the first choice when none is given; its fares then do not ask again. */
  answerAgainst(
    flight: FlightSelection | undefined = this.against && { ...this.against.chosen, isInsisted: true },
  ): void {
    if (this.against && flight) this.#take(this.against.side, flight)
    this.closeAgainst()
  }

  closeAgainst(): void {
    this.against = undefined
  }

  async next(): Promise<void> {
    const { go, back } = this.chosen
    if (!go || !back) return
    const { query } = this.columns.go
    await this.#use.openFlightPage('domesticFares', {
      ...this.#booking,
      sequence: 0,
      param: this.param,
      selectedFlights: [go, back],
      queryParam: query,
      jobID: query.JobId,
    })
  }

  #ruleOf(side: Side): BreachPolicyItem | undefined {
    return lowestPriceRule(this.columns[side].found.policy ?? [])
  }

  #take(side: Side, flight: FlightSelection): void {
    if (side === 'back') this.chosen = { ...this.chosen, back: flight }
    else {
      this.chosen = { go: flight }
      const { back } = this.columns
      back.searchFlight()
      if (this.aircraft.length > 0) back.execSifteData({ AircraftLabels: this.aircraft })
    }
  }

  async #searchQelRTGo(onlyDirectFlight: boolean): Promise<Reply<{ JobId: string }>> {
    const reply = await this.#use.execute('TicketAir.Shopping.searchQelRTGo', {
      ...this.param,
      Language: language.get() === 'EN' ? 'EN-US' : null,
      onlyDirectFlight,
    })
    if (reply.ok) this.#sessionId = reply.value.SessionId
    return reply
  }

  async #SearchQelRTBack(): Promise<Reply<{ JobId: string }>> {
    const reply = await this.#use.execute('TicketAir.Shopping.searchQelRTBack', {
      SessionId: this.#sessionId,
      GoSegmentCode: this.chosen.go?.Segment.SegmentCode,
    })
    if (!reply.ok && reply.code === CHANGED) void this.#reSearch()
    return mapReply(reply, ({ JobId = '' }) => ({ JobId }))
  }

  async #reSearch(): Promise<void> {
    if (await this.#use.showModal({ content: '航班有变，为您重新查询' })) this.search()
  }
}
