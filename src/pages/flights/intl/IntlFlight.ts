import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { getLegTitle } from '~/components/flights/legTitle'
import { FlightResults } from '~/components/flights/results/FlightResults'
import { listedFlights } from '~/components/flights/results/listedFlights'
import { answered, mapReply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { type FlightBookingHandoff, openFlightPage } from '~/services/flights/flightHandOff'
import { flightSearch, searchAbroad } from '~/services/flights/flightSearches'
import { type FlightSelection, isDirect } from '~/services/flights/flightSelection'
import { type CheaperFlights, cheaperAround, lowestPriceRule } from '~/services/flights/lowestPrice'
import { getSituation } from '~/services/places/getSituation'
import { findChangeFlights } from './findChangeFlights'

type Alternatives = Pick<CheaperFlights, 'flights' | 'rules'>

/** The flights of one leg of a trip abroad. All legs belong to one search, which knows what was chosen before. */
export class IntlFlight {
  /** The chosen flight breaks the policy: what the user can take in its place. */
  against?: Alternatives & { chosen: FlightSelection }
  /** The tax tab is marked from the start, until the user sorts by something else. */
  isTaxMarked = true
  /** The segments whose details are unfolded: they stay so when the search puts its flights in order. */
  readonly unfolded = new Set<string>()
  /** What travellers to the leg's end have to know. The list is long enough without it. */
  situation?: string
  readonly results: FlightResults
  readonly #booking
  readonly #use

  constructor(booking: FlightBookingHandoff, use = { searchAbroad, findChangeFlights, openFlightPage, getSituation }) {
    this.#booking = booking
    this.#use = use
    this.results = this.#newResults()
    makeAutoObservable(this, { results: false, unfolded: false, against: observableRef }, { autoBind: true })
  }

  get title(): string {
    return getLegTitle(this.#booking.param, this.#booking.sequence)
  }

  get isChange(): boolean {
    return this.#booking.toChange
  }

  /** One fare covers all legs, and the list says so: nobody shall add up their prices. */
  get isPricedWhole(): boolean {
    return !this.isChange && this.#booking.param.departureDates.length > 1 && this.results.flights.length > 0
  }

  /** The flights of the legs before. */
  get earlier(): FlightSelection[] {
    return this.#booking.selectedFlights?.slice(0, this.#booking.sequence) ?? []
  }

  async getSituationList(): Promise<void> {
    const { param, sequence } = this.#booking
    const situation = await this.#use.getSituation(param.arrivals[sequence]?.cityCode)
    runInAction(() => {
      this.situation = situation
    })
  }

  sortBy(orderBy: FlightResults['orderBy']): void {
    this.isTaxMarked = false
    this.results.sortBy(orderBy)
  }

  orderByIncludingTax(): void {
    this.isTaxMarked = true
    this.results.toggleTax()
  }

  async choose(flight: FlightSelection): Promise<void> {
    const chosen = { ...flight, selectedCabin: flight.BerthList?.[0] }
    const { flights, rules } = this.#alternativesTo(chosen)
    if (this.#booking.param.isPrivate || flights.length === 0) return this.#jumpToNextStep(chosen)
    this.against = { flights, rules, chosen }
  }

  /** Another flight, or the one that was chosen. */
  async answerAgainst(flight = this.against?.chosen): Promise<void> {
    this.closeAgainst()
    if (flight) await this.#jumpToNextStep(flight)
  }

  closeAgainst(): void {
    this.against = undefined
  }

  /** What keeps the rules that a choice breaks: cheaper flights around it, else direct ones. */
  #alternativesTo(chosen: FlightSelection): Alternatives {
    const { flights, found } = this.results
    const priceRule = lowestPriceRule(found.policy ?? [])
    const directRule = found.policy?.find(({ SysKey, Value }) => SysKey === 'OnlyDirectFlight' && Value === '1')
    const candidates = directRule
      ? flights.filter(isDirect).map((flight) => ({ ...flight, selectedCabin: flight.BerthList?.at(-1) }))
      : flights
    const cheaper = cheaperAround(candidates, chosen, chosen.selectedCabin?.Price ?? 0, priceRule)
    const isTooLong = directRule && !isDirect(chosen)
    return {
      flights: cheaper.length > 0 || !isTooLong ? cheaper : [...candidates],
      rules: [...(priceRule && cheaper.length > 0 ? [priceRule] : []), ...(isTooLong ? [directRule] : [])],
    }
  }

  #newResults(): FlightResults {
    const { toChange, jobID, param } = this.#booking
    const orderBy = 'TransferTimes'
    if (toChange) {
      // They come all at once, and no search stays at the backend.
      let flights: FlightSelection[] = []
      return new FlightResults({
        start: async () =>
          mapReply(await this.#use.findChangeFlights(this.#booking, sessionState.record?.CorpCode ?? ''), (found) => {
            flights = found
            return { JobId: '' }
          }),
        read: async (query) => listedFlights(flights, query),
        orderBy,
      })
    }
    if (jobID) {
      const SelectedSegmentCodes = this.earlier.map(({ Segment }) => Segment.SegmentCode)
      return new FlightResults({ start: async () => answered({ JobId: jobID }), SelectedSegmentCodes, orderBy })
    }
    return new FlightResults({
      start: () =>
        this.#use.searchAbroad({
          ...flightSearch(param, [0]),
          Type: 'A',
          IsBrand: false,
          TransferTimes: param.transferTimes,
          Airlines: param.airlines,
        }),
      orderBy,
    })
  }

  async #jumpToNextStep(flight: FlightSelection): Promise<void> {
    const { query } = this.results
    const sequence = this.#booking.sequence + 1
    const isLast = sequence >= this.#booking.param.departureDates.length
    await this.#use.openFlightPage(isLast ? 'intlFares' : 'intlList', {
      ...this.#booking,
      sequence,
      selectedFlights: [...this.earlier, flight],
      queryParam: query,
      jobID: query.JobId || undefined,
    })
  }
}
