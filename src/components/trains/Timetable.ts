import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import type { RequestOf } from '~/services/methods'
import type { StationStop } from '~/services/methods/trains'
import { ServingClient } from '~/services/ServingClient'

export interface Ride {
  train_code: string
  fromStation: string
  toStation: string
}

const ask = (ride: RequestOf<'QelApi.Train.QueryStopStation'>) =>
  ServingClient.execute('QelApi.Train.QueryStopStation', ride)

/** The stops of one train, asked when they are first wanted; another train or another ride is asked anew. */
export class Timetable {
  isOpen = false
  stops: readonly StationStop[] = []
  #known = ''
  readonly #use

  constructor(use = { ask, showLoading, hideLoading, showToast }) {
    this.#use = use
    makeAutoObservable(this, { stops: observableRef }, { autoBind: true })
  }

  /** `given` are stops that the caller already has. */
  async open(ride: Ride, given: readonly StationStop[] = []) {
    const name = JSON.stringify(ride)
    if (given.length > 0 || this.#known === name) return this.show(given.length > 0 ? given : this.stops)
    this.#use.showLoading({ title: '站点数据加载中...' })
    const reply = await this.#use.ask(ride)
    this.#use.hideLoading()
    if (!reply.ok) return this.#use.showToast({ title: reply.message, duration: 3000 })
    this.#known = name
    runInAction(() => this.show(reply.value.train_stationinfo ?? []))
  }

  show(stops: readonly StationStop[]) {
    this.stops = stops
    this.isOpen = true
  }

  close() {
    this.isOpen = false
  }
}

export interface MarkedStop extends StationStop {
  /** The traveller passes it, or gets on or off there. */
  isOnRide: boolean
  isEnd: boolean
  /** The line before and after the stop belongs to the ride. */
  isReached: boolean
  isLeft: boolean
}

/** Marks the traveller's part of the way; nothing when one of his stations is no stop of the train. */
export function markRide(stops: readonly StationStop[], fromStation?: string, toStation?: string): MarkedStop[] {
  const names = stops.map(({ name }) => name)
  const [from, to] = [names.indexOf(fromStation ?? ''), names.indexOf(toStation ?? '')]
  const isKnown = from >= 0 && to >= 0
  return stops.map((stop, place) => ({
    ...stop,
    isEnd: place === from || place === to,
    isOnRide: isKnown && from <= place && place <= to,
    isReached: isKnown && from < place && place <= to,
    isLeft: isKnown && from <= place && place < to,
  }))
}
