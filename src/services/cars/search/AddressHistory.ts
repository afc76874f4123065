import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { CarInfo } from '~/services/cars/cars'
import { Latest } from '~/services/core/async/Latest'
import { sessionState } from '~/services/core/session/sessionState'
import type { CarHistoryAddress } from '~/services/methods/cars'
import { shortCityName } from './carCities'

const user = () => ({ UserCode: sessionState.account ?? '' })
const placeOf = ({ Latitude, Longitude }: CarHistoryAddress) => [Number(Latitude), Number(Longitude)].join()

/** The places where the user's rides began and ended, as the backend keeps them for each city. */
export class AddressHistory {
  /** Nothing until the places are loaded: before that none is added. */
  historys?: readonly CarHistoryAddress[] = undefined
  readonly #latest = new Latest()

  constructor() {
    makeAutoObservable(this, { historys: observableRef }, { autoBind: true })
  }

  async getHistory(filter: { Size?: number; City?: string } = {}): Promise<void> {
    const isCurrent = this.#latest.begin()
    const reply = await CarInfo.historyRecordAddress({ ...user(), ...filter })
    if (!reply.ok || !isCurrent()) return
    runInAction(() => {
      this.historys = reply.value.Address ?? []
    })
  }

  /** Adds a place. Nobody has to wait for this. */
  saveHistory(address: CarHistoryAddress): void {
    if (!this.historys || this.historys.some((known) => placeOf(known) === placeOf(address))) return
    void CarInfo.saveHistory({ ...address, City: shortCityName(address.City), ...user() })
  }

  /** Deletes the places of a city. They stay on the screen when that fails. */
  async delHistory(City: string): Promise<void> {
    const reply = await CarInfo.historyDel({ ...user(), City })
    if (!reply.ok) return
    runInAction(() => {
      this.historys = []
    })
  }
}
