import { makeAutoObservable, observableRef } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Submission } from '~/services/core/async/Submission'
import { ServingClient } from '~/services/core/backend/ServingClient'
import type { RequestOf } from '~/services/methods'
import type { StationStop } from '~/services/methods/trains'

export interface TrainRide {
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
  readonly #known = new Map<string, readonly StationStop[]>()
  readonly #submission = new Submission((title) => this.#use.showToast({ title, duration: 3000 }))
  readonly #use: { ask: typeof ask; showToast: typeof showToast }

  constructor(use = { ask, showToast }) {
    this.#use = use
    makeAutoObservable(this, { stops: observableRef }, { autoBind: true })
  }

  /** `given` are stops that the caller already has. */
  async open(ride: TrainRide, given: readonly StationStop[] = []) {
    const name = JSON.stringify(ride)
    const known = given.length > 0 ? given : this.#known.get(name)
    if (known?.length) return this.show(known)
    const reply = await this.#submission.run('站点数据加载中...', () => this.#use.ask(ride))
    if (!reply) return
    const stops = reply.value.train_stationinfo ?? []
    this.#known.set(name, stops)
    this.show(stops)
  }

  show(stops: readonly StationStop[]) {
    this.stops = stops
    this.isOpen = true
  }

  close() {
    this.isOpen = false
  }
}

interface MarkedStop extends StationStop {
  /** The traveller passes it, or gets on or off there. */
  isOnRide: boolean
  isEnd: boolean
  /** The line before and after the stop belongs to the ride. */
  isReached: boolean
  isLeft: boolean
}

/**
 * Marks the traveller's part of the way. When they get on at a station that is not among the stops it begins at the
 * first one; when they get off at such a station nothing is marked.
 */
export function markRide(stops: readonly StationStop[], fromStation?: string, toStation?: string): MarkedStop[] {
  const names = stops.map(({ name }) => name)
  const [from, to] = [names.indexOf(fromStation ?? ''), names.indexOf(toStation ?? '')]
  return stops.map((stop, place) => ({
    ...stop,
    isEnd: place === from || place === to,
    isOnRide: from <= place && place <= to,
    isReached: from < place && place <= to,
    isLeft: from <= place && place < to,
  }))
}
