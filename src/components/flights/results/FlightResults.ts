import { makeAutoObservable, observableRef } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { PolledSearch } from '~/services/core/async/PolledSearch'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { convertData, type FlightSelection } from '~/services/flights/flightSelection'
import type { SegmentPage, SegmentQuery } from '~/services/methods/flights'
import { type FlightFilterChoice, filterFields } from './flightFilters'

/** `IsFinish` is missing where the answer had no result: then the search has ended. */
export type FoundFlights = Omit<SegmentPage, 'Segments'> & { flights: FlightSelection[] }

interface FlightResultsOptions {
  /** Begins a search at the backend and names it. */
  start: (onlyDirect: boolean) => Promise<Reply<{ JobId: string }>>
  /** What the search has found so far; without it the backend is asked. */
  read?: (query: SegmentQuery) => Promise<Reply<FoundFlights>>
  /** Connections are searched only where nothing flies direct. */
  directFirst?: boolean
  orderBy: SegmentQuery['OrderBy']
  /** The flights of this search that were chosen for earlier legs. */
  SelectedSegmentCodes?: string[]
}

/** After this many milliseconds the prices and seats of a list are asked for again. */
const FRESH = 30 * 60_000

/** How often a search that does not finish is asked before it counts as failed. */
const PATIENCE = 120

async function readFlights(query: SegmentQuery): Promise<Reply<FoundFlights>> {
  const reply = await ServingClient.execute('QelApi.AirTickets.SimpleAir.GetSegments', query)
  return mapReply(reply, ({ Segments, IsFinish, ...page }) => ({
    ...page,
    IsFinish: Segments === undefined ? IsFinish : Boolean(IsFinish),
    flights: convertData({ Segments: Segments ?? [] }),
  }))
}

const codeOf = ({ Segment }: FlightSelection) => Segment.SegmentCode

/** Known flights keep their place, whether an answer repeats them or not. */
function merge(known: readonly FlightSelection[], more: readonly FlightSelection[]): readonly FlightSelection[] {
  const codes = new Set(known.map(codeOf))
  return [...known, ...more.filter((flight) => !codes.has(codeOf(flight)))]
}

/**
 * The flights that a search finds, as far as the user has looked. The backend searches, sorts and filters; this asks
 * until it is finished, then page by page. Whatever still comes for an earlier question is dropped.
 */
export class FlightResults {
  flights: readonly FlightSelection[] = []
  readonly search = new PolledSearch()
  /** The page that was asked for last. */
  page = 1
  /** The shown flights still answer the question before; the new ones are on their way. */
  isStale = false
  /** The last answer: what to filter by, and which rules of the travel policy a choice can break. */
  found: Partial<FoundFlights> = {}
  chosen: FlightFilterChoice = {}
  orderBy: SegmentQuery['OrderBy']
  isDes = false
  isTaxIncluded = false
  /** What the next tap on a sort asks for: descending or not. */
  nextIsDes = { Price: true, DepatureTime: false }
  isDirectOnly: boolean
  /** The backend's name for the search; none until one has begun. */
  #jobID?: string
  /** When the first page of the search was complete. */
  #foundAt?: number
  readonly #options
  readonly #use

  constructor({ read = readFlights, ...options }: FlightResultsOptions, use = { showNotice }) {
    this.#options = { ...options, read }
    this.#use = use
    this.orderBy = options.orderBy
    this.isDirectOnly = Boolean(options.directFirst)
    makeAutoObservable(
      this,
      { search: false, flights: observableRef, found: observableRef, chosen: observableRef },
      { autoBind: true },
    )
  }

  get query(): SegmentQuery {
    return {
      JobId: this.#jobID ?? '',
      SelectedSegmentCodes: this.#options.SelectedSegmentCodes ?? [],
      ...filterFields(this.chosen),
      Agencies: [],
      PageSize: 20,
      PageNum: 1,
      OrderBy: this.orderBy,
      IsDes: this.isDes,
      IsTax: this.isTaxIncluded,
    }
  }

  /** Whether a whole list is on its way, not only its next page. */
  get isSearching(): boolean {
    return this.search.state === 'loading' && this.page === 1
  }

  get isFiltered(): boolean {
    return Object.values<readonly string[] | undefined>(this.chosen).some((values) => values?.length)
  }

  /** Searches anew, without filters: the day has changed, or the page opens. */
  searchFlight(): void {
    this.flights = []
    this.isStale = false
    this.chosen = {}
    this.isDirectOnly = Boolean(this.#options.directFirst)
    this.#begin()
  }

  /** Sorts the flights. By price and by time the direction turns with each tap, unless one is asked for. */
  sortBy(orderBy: SegmentQuery['OrderBy'], isDes = orderBy !== 'TransferTimes' && this.nextIsDes[orderBy]): void {
    if (this.flights.length === 0) return
    this.orderBy = orderBy
    this.isDes = isDes
    if (orderBy !== 'TransferTimes') this.nextIsDes[orderBy] = !isDes
    this.#reload()
  }

  toggleTax(): void {
    if (this.flights.length === 0) return
    this.isTaxIncluded = !this.isTaxIncluded
    this.#reload()
  }

  execSifteData(chosen: FlightFilterChoice): void {
    this.chosen = chosen
    if (this.#jobID !== undefined) this.#reload()
  }

  /** The next page. */
  loadMore(): void {
    if (this.search.state === 'ready') this.#ask(this.page + 1)
  }

  /** The user comes back to the list: after a long time it has other prices, and the search may be forgotten. */
  refresh(): void {
    if (this.#foundAt && Date.now() - this.#foundAt > FRESH) this.#reload()
  }

  #reload(): void {
    this.isStale = this.flights.length > 0
    this.#ask(1)
  }

  /** The question has brought no flights: those of the question before must not pass for its answer. */
  private dropStale(): void {
    if (this.isStale) this.flights = []
    this.isStale = false
  }

  #begin(): undefined {
    this.page = 1
    this.#jobID = undefined
    this.#foundAt = undefined
    this.search.ask(
      () => this.#options.start(this.isDirectOnly),
      ({ JobId }) => {
        this.#jobID = JobId
        return this.#ask(1)
      },
      { onFailure: this.dropStale },
    )
  }

  #ask(page: number): undefined {
    this.page = page
    const before = page === 1 ? [] : this.flights
    let running = before
    this.search.ask(
      () => this.#options.read({ ...this.query, PageNum: page }),
      (found) => {
        if (found.IsFinish) return this.#finish(before, found)
        if (found.IsFinish === undefined)
          return this.#finish(before, { ...this.found, SearchMsg: undefined, ...found, flights: [...running] })
        running = merge(running, found.flights)
        return this.#show(running, found)
      },
      { limit: PATIENCE, limitText: '航班查询超时，请重试', onFailure: this.dropStale },
    )
  }

  /** What a running search has found so far; nothing yet is no reason to clear the list. */
  #show(flights: readonly FlightSelection[], found: FoundFlights): undefined {
    this.found = found
    if (flights.length === 0) return
    this.flights = flights
    this.isStale = false
  }

  #finish(before: readonly FlightSelection[], found: FoundFlights): 'ready' | 'finished' | undefined {
    const { flights, PageCount = 0, SearchMsg } = found
    // The backend forgets a search after a while, and says no more than that there is nothing.
    if (SearchMsg && flights.length === 0 && this.#foundAt) return this.#begin()
    if (SearchMsg && !this.isDirectOnly) {
      this.dropStale()
      void this.#use.showNotice(SearchMsg)
      return 'finished'
    }
    if (flights.length === 0 && this.page === 1 && this.isDirectOnly && !this.isFiltered) {
      this.isDirectOnly = false
      return this.#begin()
    }
    this.found = found
    if (this.page === 1) this.#foundAt = Date.now()
    this.flights = merge(before, flights)
    this.isStale = false
    return flights.length === 0 || (PageCount > 0 && this.page >= PageCount) ? 'finished' : 'ready'
  }
}
