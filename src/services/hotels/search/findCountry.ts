import { runInAction } from 'mobx'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { aside } from '~/services/core/async/aside'
import { firstDay, toDay } from '~/services/core/values/dates'
import { DestInfo } from '~/services/places/places'
import { setIsSmallhours } from './stay'

/** The `AttributionCode` of a city within the country. */
export const MAINLAND = 1

/**
 * Learns whether the city of a search lies abroad. Only a phone that has not reached China's today asks: for all others
 * the same days can be booked everywhere.
 */
export async function findCountry(
  store: { request: HotelSearchCondition },
  getAttribution = DestInfo.getAttribution,
): Promise<void> {
  const { CityCode, isAbroad } = store.request
  if (!CityCode || isAbroad !== undefined || firstDay(true) === toDay()) return
  const found = await aside(getAttribution({ CityCode }))
  if (!found || store.request.CityCode !== CityCode) return
  runInAction(() => {
    store.request = setIsSmallhours({ ...store.request, isAbroad: found.AttributionCode !== MAINLAND })
  })
}
