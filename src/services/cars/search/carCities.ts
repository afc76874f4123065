import { storage } from '~/platform/storage'
import { CarInfo } from '~/services/cars/cars'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { aside } from '~/services/core/async/aside'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'

export interface CarOpenCity {
  CityName: string
  CityId: string
}

/** The name of a city as the suppliers have it: "广州", where the map says "广州市". */
export const shortCityName = (city: string | null | undefined): string => (city ?? '').replace('市', '')

/** All cities with cars. They are asked for once and then kept on the phone. */
export async function readOpenCities(): Promise<Reply<CarOpenCity[]>> {
  const kept = storage.getList<CarOpenCity>(QlpCarApi.globalData.carCitys, { CityName: '' })
  if (kept.length > 0) return answered(kept)
  const answer = await CarInfo.queryCityList({ ContactPhone: sessionState.record?.Phone ?? '' })
  const reply = mapReply(answer, ({ Data }) =>
    (Data ?? []).flatMap((region) => region?.CityList ?? []).filter((city) => city?.CityName),
  )
  if (reply.ok) storage.keep(QlpCarApi.globalData.carCitys, reply.value)
  return reply
}

/** The cities with cars among which the user's travel policy lets them choose. */
export async function readCarCities(): Promise<Reply<CarOpenCity[]>> {
  const reply = await readOpenCities()
  const allowed = sessionState.record?.PolicyDetail?.PolicyContent?.PolicyCar?.CarCityLimit
  if (!allowed?.length) return reply
  return mapReply(reply, (cities) => cities.filter(({ CityName }) => allowed.some(({ Name }) => Name === CityName)))
}

/** The order system's code of a city; empty where it is not found in time, which keeps nobody from a ride. */
export async function getCityCodeName(city: string): Promise<string> {
  const Keyword = shortCityName(city)
  if (!Keyword) return ''
  const found = await aside(CarInfo.searchKeyword({ Keyword }))
  return found?.Result?.HotelName?.Datas?.[0]?.CityCode || ''
}
