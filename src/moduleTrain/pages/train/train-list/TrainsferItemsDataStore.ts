import { makeAutoObservable, observableRef } from 'mobx'
import type { FilterChoice, FilterGroup } from '~/components/kit/filters/FilterSelection'
import { PolledSearch } from '~/services/core/async/PolledSearch'
import { readRows } from '~/services/core/backend/reply'
import type { RequestOf } from '~/services/methods'
import type { WithLists } from '~/services/methods/List'
import type { TransferItinerary } from '~/services/methods/trains'
import { readNumber } from '~/services/trains/results/seatCounts'
import type { TrainSearchFilter } from '~/services/trains/trainBooking'
import { qlpws } from '~/services/trains/trains'
import { optionsNamed, passes } from './filters'

export type TransferJourney = WithLists<TransferItinerary>

type Key = 'kind' | 'wait' | 'station'
type Query = RequestOf<'QelApi.Train.QueryLeftTicket'>
type Search = Pick<TrainSearchFilter, 'advancedTrain' | 'ordinaryTrain'>

const PAGE_SIZE = 10
const SAME_STATION = '同站换乘'
const [ORDINARY, FAST] = ['普通车', '高铁/动车']
const kinds: Record<string, string[]> = { [ORDINARY]: [...'ZKTLY'], [FAST]: [...'GCD'] }

/** The waits between two trains, in minutes; both bounds count. */
const waits: [label: string, least: number, most: number][] = [
  ['10-20分钟', 10, 20],
  ['20-40分钟', 20, 40],
  ['40-60分钟', 40, 60],
  ['60-90分钟', 60, 90],
  ['90-120分钟', 90, 120],
  ['2-4小时', 120, 240],
  ['4-8小时', 240, 480],
  ['大于8小时', 480, Number.POSITIVE_INFINITY],
]

const waitsOf = ({ change_time }: TransferJourney): string[] =>
  waits.filter(([, least, most]) => least <= change_time && change_time <= most).map(([label]) => label)

const readItinerary = (row: TransferItinerary): TransferJourney | undefined =>
  row.from_time && row.arrive_time
    ? {
        ...row,
        change_time: readNumber(row.change_time) || 0,
        legs: readRows(row.legs, (leg) => ({ ...leg, train_code: leg.train_code ?? '' })),
      }
    : undefined

/** Whether each train is of a kind: the first letter of its number tells. */
const isOfKind =
  ({ legs }: TransferJourney) =>
  (kind: string): boolean =>
    legs.every(({ train_code }) => kinds[kind]?.includes(train_code.charAt(0)))

/** The journeys of a day with one transfer. They come page after page, and are shown ten at a time. */
export class TrainsferItemsDataStore {
  connectingTrainList: readonly TransferJourney[] = []
  readonly search = new PolledSearch()
  chosen: FilterChoice<Key> = {}
  /** The waits and stations that any day has had so far: the filter offers all of them. */
  met: { waits: string[]; stations: string[] } = { waits: [], stations: [] }
  currentPage = 0
  /** Whether early trains come first; missing while the railway's order holds. */
  isEarlyToLate?: boolean = undefined
  readonly #wanted: Search
  readonly #query

  constructor(wanted: Search, query = qlpws.api.search.queryConnectingTrains) {
    this.#wanted = wanted
    this.#query = query
    makeAutoObservable(
      this,
      { search: false, connectingTrainList: observableRef, chosen: observableRef, met: observableRef },
      { autoBind: true },
    )
  }

  get passing(): TransferJourney[] {
    const { chosen, isEarlyToLate } = this
    const { advancedTrain, ordinaryTrain } = this.#wanted
    const searched = advancedTrain === ordinaryTrain ? [] : [advancedTrain ? FAST : ORDINARY]
    const ticked = chosen.kind?.filter((kind) => kind !== SAME_STATION)
    const passing = this.connectingTrainList.filter(
      (row) =>
        passes(searched, isOfKind(row)) &&
        passes(ticked, isOfKind(row)) &&
        (row.is_same_station || !chosen.kind?.includes(SAME_STATION)) &&
        passes(chosen.wait, (wait) => waitsOf(row).includes(wait)) &&
        passes(chosen.station, (station) => station === row.mid_station),
    )
    if (isEarlyToLate === undefined) return passing
    return passing.sort((a, b) => a.from_time.localeCompare(b.from_time) * (isEarlyToLate ? 1 : -1))
  }

  get connectingFilterData(): TransferJourney[] {
    // The foot of a list has room for one thing. After a failure that is the retry, so all journeys that have come are
    // shown.
    if (this.search.state === 'failed') return this.passing
    return this.passing.slice(0, (this.currentPage + 1) * PAGE_SIZE)
  }

  get hasMore(): boolean {
    return this.connectingFilterData.length < this.passing.length
  }

  get filterViewData(): FilterGroup<Key>[] {
    return [
      { label: '类型', sets: [{ key: 'kind', options: optionsNamed([...Object.keys(kinds), SAME_STATION]) }] },
      { label: '换乘时长', sets: [{ key: 'wait', options: optionsNamed(this.met.waits) }] },
      { label: '换乘车站', sets: [{ key: 'station', options: optionsNamed(this.met.stations) }] },
    ]
  }

  /** Begins with another day; the ticks on waits and stations stay. */
  fetch(query: Query): void {
    this.connectingTrainList = []
    this.sitefeData({ ...this.chosen, kind: [] })
    // A retry goes on with the page that has failed.
    let page_index = 0
    this.search.ask(
      () => this.#query({ ...query, page_index }),
      ({ return_code, train_data, has_next_page }) => {
        const page = return_code === '001' ? [] : readRows(train_data, readItinerary)
        this.append(page)
        page_index++
        return has_next_page && page.length > 0 ? undefined : 'ready'
      },
      { every: 0 },
    )
  }

  append(page: TransferJourney[]): void {
    this.connectingTrainList = [...this.connectingTrainList, ...page]
    const byWait = [...page].sort((a, b) => a.change_time - b.change_time)
    this.met = {
      waits: [...this.met.waits, ...byWait.flatMap(waitsOf)],
      stations: [...this.met.stations, ...page.map(({ mid_station }) => mid_station)],
    }
  }

  sitefeData(chosen: FilterChoice<Key>): void {
    this.chosen = chosen
    this.currentPage = 0
  }

  getNextSearch(): void {
    this.currentPage++
  }

  orderByDepartureDate(): void {
    this.isEarlyToLate = !this.isEarlyToLate
    this.currentPage = 0
  }
}
