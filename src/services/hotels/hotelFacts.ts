import { toFixed } from '~/services/core/values/money'
import type { HotelSummary } from '~/services/methods/hotels'

/** The classes of hotels by their `Star`. */
export const hotelStarData = ['未评级', '实惠型', '经济型', '舒适型', '豪华型', '尊贵型']

/** The official rating in words; only five stars and more are mentioned. */
export function listedStarText(ListedStar: string | number | undefined): string | undefined {
  const numeral = Number(ListedStar) > 4 && '零一二三四五六七八九'[Number(ListedStar)]
  return numeral ? `${numeral}星级` : undefined
}

export const serviceCodes = { wifi: ['204', '205'], pool: ['163', '268'], parking: ['195', '197', '198'] }

/** The names of those services of which a hotel has a code, in the order in which they are given. */
export const servicesAmong = (
  codes: readonly (string | number)[],
  names: [name: string, codes: readonly string[]][],
): string[] => names.filter(([, own]) => codes.some((code) => own.includes(String(code).trim()))).map(([text]) => text)

/** How far a hotel is from the user, else from the nearest place of note; empty where neither is known. */
export function distanceText({
  Distance = 0,
  NearBusinessName,
  NearBusinessDistance,
}: Pick<HotelSummary, 'Distance' | 'NearBusinessName' | 'NearBusinessDistance'>): string {
  if (Distance > 0) return `距您当前位置约${toFixed(Distance, 1)}公里`
  if (!NearBusinessName || typeof NearBusinessDistance !== 'number') return ''
  return `距${NearBusinessName}直线约${toFixed(NearBusinessDistance, 1)}公里`
}
