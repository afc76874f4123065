import type { RequestNoteCondition } from '~/services/booking/convertCondition'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { HotelDetail, HotelRate, HotelRoomType, HotelSummary } from '~/services/methods/hotels'
import type { HotelPolicyRules } from '~/services/methods/policy'
import type { HotelFilter } from './search/filterOptions'
import type { Keyword } from './search/keywords'

/** Of a traveller the pages hand on no documents and no phone numbers. */
export interface HotelTraveller {
  PersonCode: string
  PersonName: string
  PolicyID?: number | null
  PolicyContent?: HotelPolicyRules
}

/** What goes along from the search to the order. */
export interface HotelTrip {
  param: HotelSearchCondition
  /** Nobody on a private trip. */
  employee: HotelTraveller[]
  isPrivate: boolean
  /** Of the application that is booked under: its days, its reason and its cost centre. */
  businessInfo?: Pick<RequestNoteCondition, 'info'> & {
    detail: Pick<RequestNoteCondition['detail'], 'StartDate' | 'EndDate'>
  }
}

export interface HotelListHandoff extends HotelTrip, Keyword {
  /** Hotels with an agreement come first. */
  isProtocol?: boolean
  condition?: Record<'prices' | 'starts', HotelFilter[]>
  priceRange?: readonly [low: number, high: number]
  /** The app that has opened the list inside its own. */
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
