import { makeAutoObservable, observableRef } from 'mobx'
import type { FilterChoice, FilterGroup } from '~/components/kit/filters/FilterSelection'
import { Asked } from '~/services/core/async/Asked'
import { explained, mapReply, readRows } from '~/services/core/backend/reply'
import type { RequestOf } from '~/services/methods'
import type { TrainLeftTicket } from '~/services/methods/trains'
import { countedClasses, countOf, leftText, readNumber } from '~/services/trains/results/seatCounts'
import { trainFilterNumberType, trainFilterTime } from '~/services/trains/results/trainFilters'
import type { TrainSearchFilter } from '~/services/trains/trainBooking'
import { qlpws } from '~/services/trains/trains'
import { optionsNamed, passes } from './filters'

/** A seat class in a row of the list. */
export interface SeatItem {
  name: string
  text: string
  hasTickets: boolean
}

export interface ListedTrain extends TrainLeftTicket {
  /** The train's lowest fare; 0 when it is sold out. */
  minPrice: number
  /** The train's seat classes; missing before its sale has opened. */
  seats?: SeatItem[]
}

type Key = 'leaves' | 'arrives' | 'kind' | 'from' | 'to'
type Sort = { by: 'from_time' | 'minPrice'; isDescending: boolean }
type Search = Pick<TrainSearchFilter, 'isChange' | 'advancedTrain' | 'ordinaryTrain'>

const fareFields = ['rz2', 'rz1', 'tdz', 'swz', 'yz', 'yw', 'ywx', 'rw', 'rwx', 'gw', 'wz'] as const

/** The lowest fare of all classes, even of one without tickets; 0 when the whole train is sold out. */
function lowestFare(train: TrainLeftTicket): number {
  const fares = fareFields.map((field) => readNumber(train[field])).filter((fare) => fare > 0)
  const hasTickets = countedClasses.some(([field]) => countOf(train[field]))
  return hasTickets && fares.length > 0 ? Math.min(...fares) : 0
}

function readTrain(
  train: TrainLeftTicket,
  { isChange, advancedTrain, ordinaryTrain }: Search,
): ListedTrain | undefined {
  const isOtherKind = advancedTrain !== ordinaryTrain && /[GDC]/.test(train.train_code) !== advancedTrain
  if (isOtherKind || !train.train_code || !train.from_time || !train.arrive_time) return undefined
  const seats = readRows(train.trainSeatDetails, ({ SeatName, SeatCnt, CanHb }) => {
    if (!SeatName) return undefined
    const count = countOf(SeatCnt)
    const left = count === undefined ? '(停售)' : leftText(count)
    return { name: SeatName, text: !isChange && Number(CanHb) === 1 ? '候补' : left, hasTickets: Boolean(count) }
  })
  return { ...train, minPrice: lowestFare(train), seats: Number(train.canBook) === 1 ? seats : undefined }
}

/**
 * Whether a time lies in a window of the filter, whose bounds both count. The window that begins at "24:00" takes the
 * small hours.
 */
const isWithin = (time: string) => (window: string) =>
  trainFilterTime.some(
    ({ desc, value: [from, until] }) => desc === window && time <= until && (from > until || from <= time),
  )

const isOfKind = (code: string) => (kind: string) =>
  trainFilterNumberType.some(({ desc, value }) => desc === kind && value?.includes(code.charAt(0)))

/**
 * With one station ticked at each end, a train must serve both; with any other choice one of the ticked stations is
 * enough.
 */
function callsAt({ from_station, arrive_station }: ListedTrain, { from = [], to = [] }: FilterChoice<Key>): boolean {
  const [leaves, arrives] = [from.includes(from_station), to.includes(arrive_station)]
  if (from.length === 1 && to.length === 1) return leaves && arrives
  return from.length + to.length === 0 || leaves || arrives
}

const sorted = (trains: ListedTrain[], { by, isDescending }: Sort) =>
  [...trains].sort((a, b) => (Number(a[by] > b[by]) - Number(a[by] < b[by])) * (isDescending ? -1 : 1))

/** The trains of a day that need no change, as the user filters and sorts them. */
export class TrainItemsDataStore {
  readonly trainList = new Asked<ListedTrain[]>()
  chosen: FilterChoice<Key> = {}
  /**
   * The orders that were tapped, one after the other: each sorts what the one before has left. Without any the
   * railway's order holds.
   */
  sorts: readonly Sort[] = []
  /** The direction in which the next tap on each order sorts. */
  isEarlyToLate = false
  isHighToLow = false
  hasSortedByPrice = false
  readonly #search: Search
  readonly #queryTrains

  constructor(search: Search, queryTrains = qlpws.api.search.queryTrains) {
    this.#search = search
    this.#queryTrains = queryTrains
    makeAutoObservable(this, { trainList: false, chosen: observableRef, sorts: observableRef }, { autoBind: true })
  }

  get filterData(): ListedTrain[] {
    const { chosen } = this
    const passing = (this.trainList.value ?? []).filter(
      (train) =>
        passes(chosen.leaves, isWithin(train.from_time)) &&
        passes(chosen.arrives, isWithin(train.arrive_time)) &&
        passes(chosen.kind, isOfKind(train.train_code)) &&
        callsAt(train, chosen),
    )
    return this.sorts.reduce(sorted, passing)
  }

  /** The stations and times on offer. A ticked station stays among them also on a day without its trains. */
  get filterViewData(): FilterGroup<Key>[] {
    const trains = this.trainList.value ?? []
    const windows = optionsNamed(trainFilterTime.map(({ desc }) => desc))
    const kinds = optionsNamed(trainFilterNumberType.flatMap(({ desc, value }) => (value ? desc : [])))
    const from = optionsNamed([...trains.map(({ from_station }) => from_station), ...(this.chosen.from ?? [])])
    const to = optionsNamed([...trains.map(({ arrive_station }) => arrive_station), ...(this.chosen.to ?? [])])
    return [
      {
        label: '起抵时间',
        sets: [
          { key: 'leaves', label: '出发时间', options: windows },
          { key: 'arrives', label: '抵达时间', options: windows },
        ],
      },
      { label: '车次类型', sets: [{ key: 'kind', options: kinds }] },
      {
        label: '起抵车站',
        sets: [
          { key: 'from', label: '出发站', options: from },
          { key: 'to', label: '抵达站', options: to },
        ],
      },
    ]
  }

  /** The fares were last sorted with the dearest first. */
  get wasDearestFirst(): boolean {
    return this.hasSortedByPrice && !this.isHighToLow
  }

  /** Asks for the trains of a day. Those on screen stay until the answer has come. */
  async fetch(query: RequestOf<'QelApi.Train.QueryLeftTicket'>): Promise<void> {
    this.sorts = []
    await this.trainList.ask(async () => {
      const reply = await this.#queryTrains(query)
      if (!reply.ok) return explained(reply, '车次查询失败，请重试')
      return mapReply(reply, ({ return_code, train_data }) =>
        return_code === '001' ? [] : readRows(train_data, (train) => readTrain(train, this.#search)),
      )
    })
  }

  sitefeData(chosen: FilterChoice<Key>): void {
    this.chosen = chosen
    this.sorts = []
  }

  orderByDepartureDate(): void {
    this.sorts = [...this.sorts, { by: 'from_time', isDescending: !this.isEarlyToLate }]
    this.isEarlyToLate = !this.isEarlyToLate
  }

  orderByPrice(): void {
    this.sorts = [...this.sorts, { by: 'minPrice', isDescending: this.isHighToLow }]
    this.isHighToLow = !this.isHighToLow
    this.hasSortedByPrice = true
  }
}
