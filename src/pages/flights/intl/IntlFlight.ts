import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { getLegTitle } from '~/components/flights/legTitle'
import { FlightResults } from '~/components/flights/results/FlightResults'
import { listedFlights } from '~/components/flights/results/listedFlights'
import { isFreeOfPolicy } from '~/services/booking/flightConditions'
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
  /** Set when the chosen flight breaks the policy: that flight, and others that the user can take in its place. */
  against?: Alternatives & { chosen: FlightSelection }
  /** Whether the tab for taxes is marked: from the start, until the user sorts by something else. */
  isTaxMarked = true
  /** The flights whose details are unfolded. They stay so when new results change the order of the list. */
  readonly unfolded = new Set<string>()
  /** What travellers to the destination of this leg have to know; read after the list, which does not wait for it. */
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

  /** Whether one fare covers all legs. The list then says so, since its prices must not be added up. */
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
    if (isFreeOfPolicy(this.#booking.param) || flights.length === 0) return this.#jumpToNextStep(chosen)
    this.against = { flights, rules, chosen }
  }

  /** Goes on with another flight, or with the first choice when none is given. */
  async answerAgainst(flight = this.against?.chosen): Promise<void> {
    this.closeAgainst()
    if (flight) await this.#jumpToNextStep(flight)
  }

  closeAgainst(): void {
    this.against = undefined
  }

  /** The flights that keep the rules which the chosen one breaks: cheaper ones around it, else direct ones. */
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
      // The flights for a change come all at once, and the backend keeps no search of them that could be asked again.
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
