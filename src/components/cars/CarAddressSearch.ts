import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { storage } from '~/platform/storage'
import { CarInfo } from '~/services/cars/cars'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'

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

export interface CarOpenCity {
  CityName: string
  CityId: string
}

interface MapAnswer {
  city: string
  MapAddressInfos: CarPlace[]
}

const shortName = (city: string) => city.replace('市', '')

export const distanceOf = ({ _distance, distanceDesc }: CarPlace): string | undefined =>
  _distance !== undefined && _distance < 1000 ? `${Math.trunc(_distance)}m` : distanceDesc

/** Cities with cars, as far as the user's travel policy goes. */
export async function readCarCities(): Promise<Reply<CarOpenCity[]>> {
  const kept = storage.get<CarOpenCity[]>(QlpCarApi.globalData.carCitys)
  let reply: Reply<CarOpenCity[]> = answered(kept ?? [])
  if (!kept?.length) {
    const answer = await CarInfo.queryCityList({ ContactPhone: sessionState.record?.Phone ?? '' })
    reply = mapReply(answer, ({ Data }) => (Data ?? []).flatMap(({ CityList }) => CityList ?? []))
    if (reply.ok) storage.keep(QlpCarApi.globalData.carCitys, reply.value)
  }
  const allowed = sessionState.record?.PolicyDetail?.PolicyContent?.PolicyCar?.CarCityLimit
  if (!allowed?.length) return reply
  return mapReply(reply, (cities) => cities.filter(({ CityName }) => allowed.some(({ Name }) => Name === CityName)))
}

/** Finds the ends of a ride: near a position, by a word, among those used before. */
export class CarAddressSearch {
  /** The searched city, as the map names it. */
  city = ''
  /** The user has turned to another one. */
  chosenCity = ''
  /** Nothing until they are known: then no place is added to them. */
  historys?: readonly CarPlace[] = undefined
  readonly #position: string
  #historyCity = ''

  constructor(latitude: number, longitude: number, city: string) {
    this.#position = `${latitude},${longitude}`
    makeAutoObservable(this, { historys: observableRef }, { autoBind: true })
    void this.#getHistory(city)
  }

  /** Places round the position, or in the middle of the chosen city. */
  near(): Promise<Reply<CarPlace[]>> {
    if (this.chosenCity) return this.search(this.chosenCity)
    return this.#ask('GetAddressByLocation', {})
  }

  async search(keyword: string): Promise<Reply<CarPlace[]>> {
    const { city } = this
    const reply = await this.#ask('GetAddressByKeyword', { keyword, city })
    return mapReply(reply, (places) => places.filter(({ CityName }) => CityName.includes(shortName(city))))
  }

  turnTo({ CityName }: CarOpenCity): void {
    this.city = CityName
    this.chosenCity = CityName
    void this.#getHistory(CityName)
  }

  /** Remembers a place for the next ride. Nobody waits for that. */
  remember({ Address, AddressDetail, CityName, Latitude, Longitude }: CarPlace): void {
    const isKnown = this.historys?.some((place) => place.Latitude === Latitude && place.Longitude === Longitude)
    if (!this.historys || isKnown) return
    const UserCode = sessionState.account ?? ''
    const place = { Address, AddressDetail, Latitude, Longitude }
    void CarInfo.saveHistory({ ...place, City: shortName(CityName), UserCode })
  }

  async clearHistory(): Promise<void> {
    const isSure = await showModal({ content: '确定要清空历史记录吗？', confirmText: '立即清空' })
    if (!isSure) return
    await CarInfo.historyDel({ UserCode: sessionState.account ?? '', City: this.#historyCity })
    await this.#getHistory(this.#historyCity)
  }

  async #getHistory(city: string): Promise<void> {
    const City = shortName(city)
    this.#historyCity = City
    const reply = await CarInfo.historyRecordAddress({ UserCode: sessionState.account ?? '', Size: 3, City })
    if (!reply.ok || City !== this.#historyCity) return
    runInAction(() => {
      this.historys = (reply.value.Address ?? []).map((place) => ({ ...place, CityName: place.City }))
    })
  }

  async #ask(method: string, asked: object): Promise<Reply<CarPlace[]>> {
    const { chosenCity } = this
    const reply = await QlpCarApi.invokeServerAsync<MapAnswer>(method, { location: this.#position, ...asked }, 'GET')
    if (reply.ok && chosenCity === this.chosenCity)
      runInAction(() => {
        this.city = reply.value.city
      })
    return mapReply(reply, ({ MapAddressInfos }) => MapAddressInfos ?? [])
  }
}
