import type { RequestNoteCondition } from '~/services/booking/convertCondition'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { HotelDetail, HotelRate, HotelRoomType, HotelSummary } from '~/services/methods/hotels'
import type { HotelPolicyRules } from '~/services/methods/policy'
import type { HotelFilter } from './search/filterOptions'
import type { Keyword } from './search/keywords'

/** A traveller as the hotel pages hand them on: without documents and phone numbers. */
export interface HotelTraveller {
  PersonCode: string
  PersonName: string
  PolicyID?: number | null
  PolicyContent?: HotelPolicyRules
}

/** What the hotel pages hand on from the search to the order. */
export interface HotelTrip {
  param: HotelSearchCondition
  /** The travellers; nobody on a private trip. */
  employee: HotelTraveller[]
  isPrivate: boolean
  /** What the application that is booked under has settled: its days, its reason and its cost centre. */
  businessInfo?: Pick<RequestNoteCondition, 'info'> & {
    detail: Pick<RequestNoteCondition['detail'], 'StartDate' | 'EndDate'>
  }
}

export interface HotelListHandoff extends HotelTrip, Keyword {
  /** Whether hotels with which the company has an agreement come first. */
  isProtocol?: boolean
  condition?: Record<'prices' | 'starts', HotelFilter[]>
  priceRange?: readonly [low: number, high: number]
  /** The name of another app that has opened the hotel list within itself. */
  platform?: string
}

export interface HotelListRow extends HotelSummary {
  /** The rating and the class in words. */
  RatingDes?: string
  StarDes?: string
  NearDistrict?: string
}

export interface SelectedHotelHandoff extends HotelTrip {
  rowData: HotelListRow
}

/** A rate with the facts of its room. */
export interface RoomRate extends HotelRate {
  RoomInfo?: HotelRoomType['RoomInfo']
  /** The traveller has agreed to pay what lies above the policy's limit. */
  IsHotelAllowSelfPay?: boolean
}

export interface HotelDetailHandoff extends HotelTrip {
  detail: HotelDetail
  data: RoomRate
}

export const hotelListHandOff = new HandOff<HotelListHandoff>('HotelList')
export const selectedHotelHandOff = new HandOff<SelectedHotelHandoff>('SelectedHotelItem')
export const hotelDetailHandOff = new HandOff<HotelDetailHandoff>('HotelDetail')
