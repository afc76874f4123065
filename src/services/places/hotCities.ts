import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { settings } from '~/platform/settings'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { DestinationService } from '~/services/methods/places'
import { askDestinations } from './askDestinations'
import type { DestinationCity } from './DestinationCity'

/** What a destination is chosen for: it decides who is asked for cities and by which codes they go. */
export type DestinationType = 'flight' | 'hotel' | 'train' | 'travelProduct'

const kept = new ExpiredStorage()

/** The lists that name the cities: those for flights in Chinese, then in English. */
function schemesOf(type: DestinationType, isDomestic: boolean): string[] {
  const { hotFlightCitySchemes, hotHotelCitySchemes, hotTrainCitySchemes } = settings
  if (type === 'flight') return isDomestic ? hotFlightCitySchemes.slice(0, 2) : hotFlightCitySchemes.slice(2)
  const schemes = type === 'train' ? hotTrainCitySchemes : hotHotelCitySchemes
  return schemes.slice(isDomestic ? 0 : 1, isDomestic ? 1 : 2)
}

async function fetchData(scheme: string, isDomestic: boolean): Promise<Reply<DestinationCity[]>> {
  const url = `${settings.destinationUrl}service/fastDataSource`
  const reply = await askDestinations<DestinationService['hot'][number]>(url, { scheme })
  return mapReply(reply, (lists) => {
    const cities = lists.find(({ value }) => value?.length)?.value ?? []
    return cities
      .filter(({ value, text }) => value && text)
      .map(({ value, text }) => ({ cityCode: value, cityName: text, cityNameEn: text, isDomestic }))
  })
}

/** The cities most travelled to, in the country or abroad. They are asked for once a day. */
export async function hotCities(type: DestinationType, isDomestic: boolean): Promise<Reply<DestinationCity[]>> {
  const key = type + (isDomestic ? 'domestic' : 'intl')
  const known = kept.getItem<DestinationCity[]>(key, [{ cityCode: '', cityName: '' }])
  if (known?.length) return answered(known)

  const [chinese, english] = await Promise.all(schemesOf(type, isDomestic).map((each) => fetchData(each, isDomestic)))
  if (!chinese?.ok) return chinese ?? answered([])
  if (english && !english.ok) return english
  const cities = english
    ? chinese.value.flatMap((city) =>
        english.value
          .filter(({ cityCode }) => cityCode === city.cityCode)
          .map(({ cityName }) => ({ ...city, cityNameEn: cityName })),
      )
    : chinese.value
  // An empty list is a mishap of the service: kept, it would hide the cities for a day.
  if (cities.length > 0) kept.keepItem(key, cities, 86_400)
  return answered(cities)
}
