import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { currentPosition } from '~/platform/host'
import type { DestinationCity } from './DestinationCity'
import { DestInfo } from './places'

/** Where the user is, as a destination: the nearest landmark and its city. */
export class CurrentPosition {
  currentPosition?: DestinationCity = undefined
  state: 'idle' | 'positioning' | 'found' | 'failed' = 'idle'
  readonly #use

  constructor(use = { currentPosition, getLocationGeo: DestInfo.getLocationGeo }) {
    this.#use = use
    makeAutoObservable(this, { currentPosition: observableRef }, { autoBind: true })
  }

  get positioning(): boolean {
    return this.state === 'positioning'
  }

  /**
   * Finds the position, for a second try as well: asks the phone, then the backend. A position found before stays until
   * there is a new one.
   */
  async getCurrentPosition(): Promise<void> {
    if (this.positioning) return
    this.state = 'positioning'
    const found = await this.#locate()
    runInAction(() => {
      this.state = found ? 'found' : 'failed'
      if (found) this.currentPosition = found
    })
  }

  async #locate(): Promise<DestinationCity | undefined> {
    const position = await this.#use.currentPosition()
    if (!position) return undefined
    const reply = await this.#use.getLocationGeo({
      Latitude: position.latitude,
      Longitude: position.longitude,
      CoordinateSystemType: 1,
      PageIndex: 1,
      PageSize: 6,
      Radius: 500,
      Policy: 1,
    })
    const landmark = reply.ok ? reply.value.Result?.LandMark : undefined
    if (!landmark?.Location) return undefined
    return {
      type: 'CurrentLocation',
      LocationName: landmark.Title,
      address: landmark.Title,
      Longitude: landmark.Location.Longitude,
      Latitude: landmark.Location.Latitude,
      cityCode: landmark.CityCode,
      cityName: landmark.CityName,
      isDomestic: true,
    }
  }
}
