import { makeAutoObservable, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { AddressHistory } from '~/services/cars/search/AddressHistory'
import { type CarOpenCity, shortCityName } from '~/services/cars/search/carCities'
import { mapReply, type Reply } from '~/services/core/backend/reply'

/** Where a ride can begin or end. */
export interface CarPlace {
  Address: string
  AddressDetail: string
  CityName: string
  Latitude: number
  Longitude: number
  /** Metres from the position that was asked about; places used before have none. */
  _distance?: number
  distanceDesc?: string
}

interface MapAnswer {
  city: string
  MapAddressInfos: CarPlace[] | null
}

export const distanceOf = ({ _distance, distanceDesc }: CarPlace): string | undefined =>
  typeof _distance === 'number' && _distance < 1000 ? `${Math.trunc(_distance)}m` : distanceDesc

/** Only places with an address are offered: without one a driver would not find them. */
const namedPlaces = (places: readonly CarPlace[] | null | undefined) => (places ?? []).filter(({ Address }) => Address)

/** Finds the ends of a ride: near a position, by a word, among those used before. */
export class SearchStore {
  /** The searched city, as the map names it. */
  city = ''
  /** The city that the user has chosen in its place; empty until then. */
  chosenCity = ''
  readonly #history = new AddressHistory()
  readonly #position: string
  #historyCity = ''

  constructor(latitude: number, longitude: number, city: string) {
    this.#position = `${latitude},${longitude}`
    makeAutoObservable(this, {}, { autoBind: true })
    this.#getHistory(city)
  }

  /** The last places in the searched city. */
  get historys(): CarPlace[] {
    return namedPlaces((this.#history.historys ?? []).map((place) => ({ ...place, CityName: place.City })))
  }

  /** Places round the position, or in the middle of the chosen city. */
  fetch_address(): Promise<Reply<CarPlace[]>> {
    if (this.chosenCity) return this.fetch_search_address(this.chosenCity)
    return this.#ask('GetAddressByLocation', {})
  }

  async fetch_search_address(keyword: string): Promise<Reply<CarPlace[]>> {
    const { city } = this
    const reply = await this.#ask('GetAddressByKeyword', { keyword, city })
    return mapReply(reply, (places) => places.filter(({ CityName }) => CityName?.includes(shortCityName(city))))
  }

  turnTo({ CityName }: CarOpenCity): void {
    this.city = CityName
    this.chosenCity = CityName
    this.#getHistory(CityName)
  }

  /** Remembers a place for the next ride. Nobody waits for that. */
  remember({ Address, AddressDetail, CityName, Latitude, Longitude }: CarPlace): void {
    this.#history.saveHistory({ Address, AddressDetail, City: CityName, Latitude, Longitude })
  }

  async clearHistory(): Promise<void> {
    const isSure = await showModal({ content: '确定要清空历史记录吗？', confirmText: '立即清空' })
    if (isSure) await this.#history.delHistory(this.#historyCity)
  }

  #getHistory(city: string): void {
    this.#historyCity = shortCityName(city)
    void this.#history.getHistory({ Size: 3, City: this.#historyCity })
  }

  async #ask(method: string, asked: object): Promise<Reply<CarPlace[]>> {
    const { chosenCity } = this
    const values = { location: this.#position, ...asked }
    const reply = await QlpCarApi.invokeServerAsync<MapAnswer | undefined>(method, values, 'GET')
    if (reply.ok && chosenCity === this.chosenCity)
      runInAction(() => {
        this.city = reply.value?.city || this.city
      })
    return mapReply(reply, (found) => namedPlaces(found?.MapAddressInfos))
  }
}
