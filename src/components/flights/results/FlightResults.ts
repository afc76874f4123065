import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { Latest } from '~/services/core/async/Latest'
import { poll } from '~/services/core/async/poll'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { convertData, type FlightSelection } from '~/services/flights/flightSelection'
import type { SegmentPage, SegmentQuery } from '~/services/methods/flights'
import { type FlightFilterChoice, filterFields } from './flightFilters'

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
  return mapReply(reply, ({ Segments, IsFinish = true, ...page }) => ({
    ...page,
    IsFinish,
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
  state: 'searching' | 'loading' | 'ready' | 'finished' | 'failed' = 'searching'
  /** Why flights did not come. */
  message = ''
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
  #page = 0
  #foundAt = 0
  #stopPoll = () => {}
  #again: () => unknown = () => this.searchFlight()
  readonly #question = new Latest()
  readonly #options
  readonly #use

  constructor({ read = readFlights, ...options }: FlightResultsOptions, use = { showNotice }) {
    this.#options = { ...options, read }
    this.#use = use
    this.orderBy = options.orderBy
    this.isDirectOnly = Boolean(options.directFirst)
    makeAutoObservable(
      this,
      { flights: observableRef, found: observableRef, chosen: observableRef },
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

  get isFiltered(): boolean {
    return Object.values<readonly string[] | undefined>(this.chosen).some((values) => values?.length)
  }

  /** Searches anew, without filters: the day has changed, or the page opens. */
  searchFlight(): Promise<void> {
    this.flights = []
    this.isStale = false
    this.chosen = {}
    this.isDirectOnly = Boolean(this.#options.directFirst)
    return this.#begin()
  }

  /** Stops the search: answers that still come are dropped. */
  stop(): void {
    this.#stopPoll()
    this.#question.cancel()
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
    if (this.state === 'ready') this.#ask(this.#page + 1)
  }

  /** The user comes back to the list: after a long time it has other prices, and the search may be forgotten. */
  refresh(): void {
    if (this.#page > 0 && Date.now() - this.#foundAt > FRESH) this.#reload()
  }

  /** Asks again what has failed. */
  retry(): void {
    void this.#again()
  }

  #reload(): void {
    this.isStale = this.flights.length > 0
    this.#ask(1)
  }

  #fail(message: string, again: () => unknown): void {
    this.#end('failed')
    this.message = message
    this.#again = again
  }

  /** Ends a question that brought no flights: those of the question before must not pass for its answer. */
  #end(state: 'failed' | 'finished'): void {
    if (this.isStale) this.flights = []
    this.isStale = false
    this.state = state
  }

  async #begin(): Promise<void> {
    this.stop()
    const isCurrent = this.#question.begin()
    this.state = 'searching'
    this.#jobID = undefined
    this.#page = 0
    const reply = await this.#options.start(this.isDirectOnly)
    if (!isCurrent()) return
    runInAction(() => {
      if (!reply.ok) return this.#fail(reply.message, () => this.#begin())
      this.#jobID = reply.value.JobId
      this.#ask(1)
    })
  }

  #ask(page: number): void {
    this.stop()
    const isCurrent = this.#question.begin()
    const again = () => this.#ask(page)
    this.state = page === 1 ? 'searching' : 'loading'
    const before = page === 1 ? [] : this.flights
    let running = before
    this.#stopPoll = poll(
      async () => {
        const reply = await this.#options.read({ ...this.query, PageNum: page })
        if (!isCurrent()) return true
        return runInAction(() => {
          if (!reply.ok) this.#fail(reply.message, again)
          else if (reply.value.IsFinish) this.#finish(page, before, reply.value)
          else {
            running = merge(running, reply.value.flights)
            this.#show(running, reply.value)
            return false
          }
          return true
        })
      },
      {
        every: 1000,
        limit: PATIENCE,
        onLimit: () => runInAction(() => this.#fail('航班查询超时，请重试', again)),
        onFailure: ({ message }) => runInAction(() => this.#fail(message, again)),
      },
    )
  }

  /** What a running search has found so far; nothing yet is no reason to clear the list. */
  #show(flights: readonly FlightSelection[], found: FoundFlights): void {
    this.found = found
    if (flights.length === 0) return
    this.flights = flights
    this.isStale = false
  }

  #finish(page: number, before: readonly FlightSelection[], found: FoundFlights): void {
    const { flights, PageCount = 0, SearchMsg } = found
    const isFirst = this.#page === 0
    // The backend forgets a search after a while, and says no more than that there is nothing.
    if (SearchMsg && flights.length === 0 && !isFirst) return void this.#begin()
    if (SearchMsg && !this.isDirectOnly) {
      this.#end('finished')
      void this.#use.showNotice(SearchMsg)
      return
    }
    if (flights.length === 0 && page === 1 && this.isDirectOnly && !this.isFiltered) {
      this.isDirectOnly = false
      return void this.#begin()
    }
    this.found = found
    if (page === 1) this.#foundAt = Date.now()
    this.flights = page === 1 ? flights : merge(before, flights)
    this.isStale = false
    this.#page = page
    this.state = flights.length === 0 || (PageCount > 0 && page >= PageCount) ? 'finished' : 'ready'
  }
}
