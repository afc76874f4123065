import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { CarInfo } from '~/services/cars/cars'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { aside } from '~/services/core/async/aside'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'

export interface CarOpenCity {
  CityName: string
  CityId: string
}

const KEY = QlpCarApi.globalData.carCitys
const kept = new ExpiredStorage()

/** The name of a city as the suppliers have it: "广州", where the map says "广州市". */
export const shortCityName = (city: string | null | undefined): string => (city ?? '').replace('市', '')

/** All cities with cars. They are asked for once a day. */
export async function readOpenCities(): Promise<Reply<CarOpenCity[]>> {
  // A list without an end is that of an earlier version: cities that have got cars since are missing in it.
  const known = kept.getTimeLeft(KEY) ? kept.getItem<CarOpenCity[]>(KEY, [{ CityName: '' }]) : undefined
  if (known?.length) return answered(known)
  const answer = await CarInfo.queryCityList({ ContactPhone: sessionState.record?.Phone ?? '' })
  const reply = mapReply(answer, ({ Data }) =>
    (Data ?? []).flatMap((region) => region?.CityList ?? []).filter((city) => city?.CityName),
  )
  if (reply.ok) kept.keepItem(KEY, reply.value, 86_400)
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
